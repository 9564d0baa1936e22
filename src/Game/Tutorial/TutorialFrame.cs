using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Something that a guide shows over an element of the screen. It closes in on the element, and follows it from then on.
/// </summary>
public abstract class TutorialFrame : Component
{
    public Node m_Obj;
    public Rect m_Rect;

    /// <summary>The part that shrinks while it is pressed.</summary>
    public Node? m_ObjAni;

    /// <summary>How much larger than the element it is at first, in canvas units.</summary>
    public float m_EffectSize;
    public float m_EffectTime;

    /// <summary>The name by which a later step finds it.</summary>
    [NotCopied]
    public string ID = "";

    public bool IsFree => !m_Obj.IsActive;

    /// <summary>Shows it over an element, in the element's size or the given one.</summary>
    public void Show(Rect rect, string id, Vector2 size = default)
    {
        target = rect;
        ID = id;
        own = size;
        m_Obj.SetActive(true);
        Follow();
    }

    public void Hide()
    {
        target = null;
        m_Obj.SetActive(false);
    }

    public void DownAni() => Shrink(ButtonObject.pressVec, 0.3f);

    public void UpAni() => Shrink(Vector3.One, 0.45f);

    // The element can still be moving when the guide begins.
    protected override void OnLateUpdate() => Follow();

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

    Rect? target;
    Vector2 own;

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
        m_Rect.Size = own == default ? new(area.Width, area.Height) : own;
        m_Rect.Node.Position = new(area.Middle, m_Rect.Node.Position.Z);
    }

    void Shrink(Vector3 to, float seconds)
    {
        if (m_ObjAni.OrNull() is not { IsShown: true } part)
            return;
        Tween.Cancel(part);
        Tween.Scale(part, to, seconds, Ease.OutQuart);
    }
}
