using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The name of an element, on one side of its frame.</summary>
public sealed class UITutorialDesc : TutorialFrame
{
    public Rect m_RectDesc;
    public Text m_TxtDesc;

    /// <summary>The lines from the text to the element, in the order of <see cref="TutorialDescDir"/> without None.</summary>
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
            m_ObjArrows[i].SetActive((TutorialDescDir)(i + 1) == look.descDir);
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

    // The least distance from the text to the sides of the screen, in canvas units.
    const float Margin = 16;

    // How far the lines have been moved from their place, in canvas units.
    float moved;

    /// <summary>Moves the text inside the screen. Its line still leads to the element.</summary>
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
}
