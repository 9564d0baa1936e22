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
        SoundManager.Instance.OrNull()?.RefusePress();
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

    const float Most = 520;
    const float Edge = 16;

    // The top bar stays free.
    const float Top = 88;
    const float Lift = 44;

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
        float width = Math.Min(m_Text.PreferredWidth + 1, Most);
        m_Text.Rect.Size = new Vector2(width, m_Text.HeightIn(width));
        m_TextBgTran.Size = m_Text.Rect.Size + new Vector2(48, 36);
        var half = m_TextBgTran.Size / 2;
        // Above the finger, unless there is no room.
        bool isAbove = press.Y + Lift + half.Y * 2 < Canvas.DesignSize.Y / 2 - Top;
        float most = Canvas.DesignSize.X / 2 - Edge - half.X;
        m_TextBgTran.Anchored = new Vector2(
            Math.Clamp(press.X, -most, most),
            press.Y + (isAbove ? Lift + half.Y : -Lift - half.Y)
        );
        m_ObjTran.LocalPosition = new Vector3(
            Math.Clamp(press.X - m_TextBgTran.Anchored.X, -half.X + 24, half.X - 24),
            isAbove ? -half.Y : half.Y,
            0
        );
        m_ObjTran.LocalEuler = new Vector3(0, 0, isAbove ? 0 : 180);
    }
}
