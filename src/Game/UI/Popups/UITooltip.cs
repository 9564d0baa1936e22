using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A few words beside what was pressed, such as why it can't be used yet. The next press closes it.</summary>
public sealed partial class UITooltip : Component
{
    /// <summary>The ground on which the words stand.</summary>
    public Rect m_TextBgTran;
    public Text m_Text;

    /// <summary>The arrow that points to the pressed place.</summary>
    public Node m_ObjTran;

    public void ShowTooltip(string text)
    {
        if (text.Length == 0)
            return;
        m_Text.Value = text;
        Place(Canvas.FromScreen(Input.TouchStart));
        m_TextBgTran.SetActive(true);
        opened = Time.Frame;
    }

    /// <summary>Tells why something that was pressed does nothing.</summary>
    public void Refuse(string why)
    {
        SoundManager.Instance.RefusePress();
        ShowTooltip(why);
    }

    /// <summary>Refuses with a system text, by its key.</summary>
    public void ShowTooltipSystem(string key) => Refuse(Text.Strings(key));

    public void Hide() => m_TextBgTran.SetActive(false);

    protected override void OnCreated()
    {
        Hide();
        BackKey.Add(int.MaxValue, HideFirst);
    }

    protected override void OnDestroyed() => BackKey.Remove(HideFirst);

    protected override void OnUpdate()
    {
        // A quick press begins and ends in the frame in which it opens the tooltip.
        if (Input.TouchBegan && opened != Time.Frame)
            Hide();
    }

    const float WidestText = 520;

    // The room between the words and the edges of their ground, on both sides together.
    static readonly Vector2 frame = new(48, 36);

    // The least distance of the tooltip from the sides of the screen, and from its top, where the bar stays free.
    const float SideGap = 16;
    const float TopGap = 88;

    // The distance from the press to the tooltip.
    const float PressGap = 44;

    // The least distance of the arrow from the corners.
    const float ArrowGap = 24;

    long opened;

    // Closes the tooltip, and lets the back key go on to the screen.
    bool HideFirst()
    {
        Hide();
        return false;
    }

    void Place(Vector2 press)
    {
        // A unit more, so that no fraction breaks the line.
        float width = Math.Min(m_Text.PreferredWidth + 1, WidestText);
        m_Text.Rect.Size = new Vector2(width, m_Text.HeightIn(width));
        m_TextBgTran.Size = m_Text.Rect.Size + frame;
        var half = m_TextBgTran.Size / 2;
        // Above the finger, unless there is no room.
        bool isAbove = press.Y + PressGap + half.Y * 2 < Canvas.DesignSize.Y / 2 - TopGap;
        float furthest = Canvas.DesignSize.X / 2 - SideGap - half.X;
        m_TextBgTran.Anchored = new Vector2(
            Math.Clamp(press.X, -furthest, furthest),
            press.Y + (isAbove ? PressGap + half.Y : -PressGap - half.Y)
        );
        m_ObjTran.LocalPosition = new Vector3(
            Math.Clamp(press.X - m_TextBgTran.Anchored.X, -half.X + ArrowGap, half.X - ArrowGap),
            isAbove ? -half.Y : half.Y,
            0
        );
        m_ObjTran.LocalEuler = new Vector3(0, 0, isAbove ? 0 : 180);
    }
}
