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
        (target, ID, own) = (rect, id, size);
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

/// <summary>The frame around the element that a guide is about. Inside it, the screen isn't darkened.</summary>
public sealed class UITutorialRect : TutorialFrame
{
    public Rect m_Mask;

    /// <param name="isEffect">Whether the frame closes in on the element.</param>
    public void SetTargetRect(Rect rect, TutorialProgressData data, bool isEffect, TUTORIAL_UI_DATA? look = null)
    {
        Show(rect, data.m_Value, look is null ? default : new(look.uiPositionX, look.uiPositionY));
        if (isEffect)
            CloseIn(m_Mask);
        else
            m_Mask.SizeDelta = Vector2.Zero;
    }
}

/// <summary>An effect that draws attention to an element. There can be several kinds; 0 is none.</summary>
public sealed class UITutorialEffect : TutorialFrame
{
    public Node[] m_ObjEffect = [];
    public Rect[] m_RectEffect = [];

    public void SetTargetEffect(Rect rect, string id, int effectType)
    {
        if (effectType < 1 || effectType > m_ObjEffect.Length)
            return;
        Show(rect, id);
        for (int i = 0; i < m_ObjEffect.Length; i++)
            m_ObjEffect[i].SetActive(i == effectType - 1);
        CloseIn(m_RectEffect[effectType - 1]);
    }
}

/// <summary>The name of an element, on one side of its frame.</summary>
public sealed class UITutorialDesc : TutorialFrame
{
    public Rect m_RectDesc;
    public Text m_TxtDesc;

    /// <summary>The lines from the text to the element, in the order of <see cref="TutorialDescDir"/>.</summary>
    public Node[] m_ObjArrows = [];

    /// <summary>The distance from the edge of the element to the middle of the text, in canvas units.</summary>
    public Vector2 m_Pixel;

    public void SetDece(Rect rect, string id, TUTORIAL_UI_DATA look)
    {
        if (look.descDir == TutorialDescDir.None)
            return;
        Show(rect, id, new(look.uiPositionX, look.uiPositionY));
        m_TxtDesc.Value = Utility.GetString(look.stringId, PLAY_DATA.ins.strTutorialUI, isName: false);
        for (int i = 0; i < m_ObjArrows.Length; i++)
            m_ObjArrows[i].SetActive(i == (int)look.descDir - 1);
        var away = m_Rect.Size / 2 + m_Pixel;
        (m_RectDesc.Anchored, m_TxtDesc.AlignX, m_TxtDesc.AlignY) = look.descDir switch
        {
            TutorialDescDir.Right => (new Vector2(away.X + look.uiTextX, look.uiTextY), AlignX.Left, AlignY.Middle),
            TutorialDescDir.Left => (new(-away.X - look.uiTextX, look.uiTextY), AlignX.Right, AlignY.Middle),
            TutorialDescDir.Down => (new(look.uiTextX, -away.Y - look.uiTextY), AlignX.Middle, AlignY.Top),
            _ => (new(look.uiTextX, away.Y + look.uiTextY), AlignX.Middle, AlignY.Bottom),
        };
        KeepInPicture();
    }

    // Moves the text inside the screen. Its line still leads to the element.
    void KeepInPicture()
    {
        var area = Canvas.AreaOf(m_RectDesc);
        float side = Canvas.DesignSize.X / 2 - Margin;
        float over = MathF.Max(0, area.Right - side) + MathF.Min(0, area.X + side);
        m_RectDesc.Anchored -= new Vector2(over, 0);
        foreach (var line in m_ObjArrows)
            line.Rect.Anchored += new Vector2(over - moved, 0);
        moved = over;
    }

    const float Margin = 16;

    // How far the lines have been moved from their place, in canvas units.
    float moved;
}

/// <summary>A picture over the element that a guide is about.</summary>
public sealed class UITutorialImage : TutorialFrame
{
    public SpriteImageLoader m_Img;

    public void SetImage(Rect rect, string id, TUTORIAL_UI_DATA look)
    {
        Show(rect, id, new(look.uiPositionX, look.uiPositionY));
        m_Img.rect.Anchored = new(look.uiImageX, look.uiImageY);
        m_Img.Load(ResourceManager.TEXTURE_LOBBY_PATH, $"{look.image}.png", SpriteImageLoader.NativeSize, null);
    }
}

/// <summary>Blocks presses on everything behind a guide, except for the element that the player may try.</summary>
public sealed class UITutorialBack : PressArea
{
    [NotCopied]
    public Rect? open;

    protected override bool Contains(Vector2 local) =>
        base.Contains(local)
        && !(open.OrNull() is { Node.IsShown: true } shown && Canvas.AreaOf(shown).Contains(ToCanvas(local)));

    Vector2 ToCanvas(Vector2 local)
    {
        var point = Node.ToWorld(new(local, 0));
        return new(point.X, point.Y);
    }
}
