using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The frame around the element that a guide is about. Inside it, the screen isn't darkened.</summary>
public sealed class UITutorialRect : TutorialFrame
{
    public Rect m_Mask;

    /// <param name="data">The step, whose text is the path of the element.</param>
    /// <param name="isEffect">Whether the frame closes in on the element.</param>
    /// <param name="look">The row with the size of the frame; null for that of the element.</param>
    public void SetTargetRect(Rect rect, TutorialProgressData data, bool isEffect, TUTORIAL_UI_DATA? look = null)
    {
        Show(rect, data.m_Value, look is null ? default : new(look.uiPositionX, look.uiPositionY));
        if (isEffect)
            CloseIn(m_Mask);
        else
            m_Mask.SizeDelta = Vector2.Zero;
    }
}
