using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The base of the frames, effects, texts and pictures that a guide lays over an element. They follow the element.
/// </summary>
public abstract class TutorialFrame : Component
{
    public Node m_Obj;
    public Rect m_Rect;

    /// <summary>The part that shrinks while the element is pressed.</summary>
    public Node? m_ObjAni;

    /// <summary>How much wider and higher than the element the frame is at first, in canvas units.</summary>
    public float m_EffectSize;

    /// <summary>The seconds in which the frame closes in on the element.</summary>
    public float m_EffectTime;

    /// <summary>The name by which a later step finds the frame again.</summary>
    [NotCopied]
    public string ID = "";

    /// <summary>Whether the frame lies over no element at present.</summary>
    public bool IsFree => !m_Obj.IsActive;

    /// <summary>Shows the frame over an element.</summary>
    /// <param name="size">The size of the frame; 0 by 0 to be as large as the element.</param>
    public void Show(Rect rect, string id, Vector2 size = default)
    {
        target = rect;
        ID = id;
        fixedSize = size;
        m_Obj.SetActive(true);
        Follow();
    }

    public void Hide()
    {
        target = null;
        m_Obj.SetActive(false);
    }

    /// <summary>Called when the element is pressed.</summary>
    public void DownAni() => Scale(ButtonObject.pressVec, DownSeconds);

    /// <summary>Called when the element is released.</summary>
    public void UpAni() => Scale(Vector3.One, UpSeconds);

    // The element can still be moving when the guide begins.
    protected override void OnLateUpdate() => Follow();

    /// <summary>Moves an edge from outside to the frame's own size.</summary>
    protected void CloseIn(Rect edge)
    {
        Tween.Cancel(edge.Node);
        Tween.Value(
            edge.Node,
            m_EffectSize,
            0,
            m_EffectTime,
            edge,
            static (edge, more) => edge.SizeDelta = new(more),
            Ease.OutQuart
        );
    }

    const float DownSeconds = 0.3f;
    const float UpSeconds = 0.45f;

    // The element below the frame.
    Rect? target;

    // The size of the frame; 0 by 0 if it takes that of the element.
    Vector2 fixedSize;

    void Follow()
    {
        if (!m_Obj.IsActive)
            return;
        if (target == null)
        {
            Hide();
            return;
        }
        var area = Canvas.AreaOf(target);
        m_Rect.Pivot = new(0.5f);
        m_Rect.Size = fixedSize == default ? new(area.Width, area.Height) : fixedSize;
        m_Rect.Node.Position = new(area.Middle, m_Rect.Node.Position.Z);
    }

    void Scale(Vector3 to, float seconds)
    {
        if (m_ObjAni.OrNull() is not { IsShown: true } part)
            return;
        Tween.Cancel(part);
        Tween.Scale(part, to, seconds, Ease.OutQuart);
    }
}
