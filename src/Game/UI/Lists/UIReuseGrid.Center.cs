using Vimra.Engine;

namespace Vimra.Game;

// A list as a wheel: it comes to rest with a row in the middle, and that one is chosen.
public sealed partial class UIReuseGrid : IWheeled
{
    /// <summary>Whether the list is a wheel.</summary>
    public bool m_IsCenter;

    /// <summary>
    /// Called with the cell of the row that has been chosen: by the player, by <see cref="SetPosition"/>, or because the rows
    /// have changed. Once a frame at most.
    /// </summary>
    public Action<UIReuseScrollViewCell>? m_CenterAutoSelect;

    /// <summary>Called when a finger begins to move the wheel. No row is chosen until it rests again.</summary>
    public Action? m_CenterMoveStart;

    /// <summary>Canvas units a second. The wheel snaps to a row once it is slower than this.</summary>
    public float m_VelocityRevise = 200;

    /// <summary>Whether the rows of a wheel become smaller towards the ends.</summary>
    public bool m_IsScale;

    /// <summary>The least scale of a row, at the ends of a wheel with <see cref="m_IsScale"/>.</summary>
    public float m_ScaleMin = 0.8f;

    /// <summary>The scale of the row in the middle of such a wheel.</summary>
    public float m_Scaling = 1;

    /// <summary>Whether the other rows of a wheel stand further away from the chosen one.</summary>
    public bool m_IsPosScale;

    /// <summary>
    /// Sets how far rows stand away at most in a wheel with <see cref="m_IsPosScale"/>: 0.85 is 15% of their size.
    /// </summary>
    public float m_PosScaleMin = 0.85f;

    /// <summary>Sets how near the middle of such a wheel rows begin to stand away. A smaller value moves them sooner.</summary>
    public float m_PosScaling = 1;

    /// <summary>Whether the rows of a list that runs sideways stand on a bow, wheel or not.</summary>
    public bool IsCurve;

    /// <summary>The height of the bow in its middle.</summary>
    public float curveH = 40;

    /// <summary>The radians by which the bow turns with each canvas unit.</summary>
    public float curveSpeed = 0.004f;

    /// <summary>The chosen row; -1 for none.</summary>
    public int GetCenterSelect() => chosen is null ? -1 : PlaceOf(chosen, chosenIndex);

    // A notch of the mouse wheel moves the list by one row, however high the rows are.
    bool IWheeled.Wheeled(float notches)
    {
        if (!m_IsCenter || rows.Count == 0 || !view.Enabled)
            return false;
        SetPosition((sentTo ?? RowInMiddle()) - Math.Sign(notches), SnapSeconds);
        return true;
    }

    const float SnapSeconds = 0.25f;

    /// <summary>The chosen row; null for none.</summary>
    object? chosen;

    /// <summary>The index that the row had when it was chosen.</summary>
    int chosenIndex;

    /// <summary>The row to which the wheel was sent; null once it has come to rest.</summary>
    int? sentTo;

    /// <summary>The room before the first row and after the last one, so that they reach the middle, too.</summary>
    float BesideMiddle(int row) => (ViewLength - (rows.Count > 0 ? LengthOf(row) : Along(size))) / 2;

    /// <summary>How far the list has scrolled when a row is in the middle.</summary>
    float MiddleOf(int index)
    {
        int line = index / m_Column;
        return (lineStarts[line] + EndOf(line) - ViewLength) / 2;
    }

    /// <summary>Brings the nearest row to the middle once the wheel is slow enough, and chooses it.</summary>
    void ComeToRest()
    {
        if (rows.Count == 0 || !view.Enabled || view.IsDragging || gliding is { IsRunning: true })
            return;
        if (MathF.Abs(Along(view.Velocity)) > m_VelocityRevise)
            return;
        int near = RowInMiddle();
        if (MathF.Abs(MiddleOf(near) - Scrolled) > 0.5f)
            Glide(MiddleOf(near), SnapSeconds);
        Choose(near);
    }

    int RowInMiddle()
    {
        int row = Math.Clamp(LineAt(Scrolled + ViewLength / 2) * m_Column, 0, rows.Count - 1),
            next = Math.Min(row + m_Column, rows.Count - 1);
        // The point may lie in the gap behind a row.
        return MathF.Abs(MiddleOf(next) - Scrolled) < MathF.Abs(MiddleOf(row) - Scrolled) ? next : row;
    }

    /// <summary>Takes the choice back while a finger moves the wheel.</summary>
    void StartDrag()
    {
        if (!m_IsCenter)
            return;
        chosen = null;
        sentTo = null;
        foreach (var it in cells)
            it.SetSelect(false);
        m_CenterMoveStart?.Invoke();
    }

    void Choose(int index)
    {
        // Compared by index, because two rows may be equal texts. A wheel that was sent away and back has arrived, too.
        if (GetCenterSelect() == index && sentTo is null)
            return;
        sentTo = null;
        chosen = rows[index];
        chosenIndex = index;
        foreach (var it in cells)
            it.SetSelect(it.Index == index);
        if (CellOf(index).OrNull() is { } middle)
            m_CenterAutoSelect?.Invoke(middle);
    }

    /// <summary>Scales and moves the rows by their distance from the middle.</summary>
    void ShowMiddle()
    {
        bool isBow = IsCurve && IsSideways && m_Column == 1;
        if (!isBow && !m_IsCenter)
            return;
        float half = ViewLength / 2;
        foreach (var it in cells)
        {
            if (it.Index < 0)
                continue;
            float away = MiddleOf(it.Index) + shift.X - Scrolled;
            float near = (half - MathF.Abs(away)) / half;
            if (isBow)
                it.Aside = it.Aside with { Y = MathF.Cos(away * curveSpeed) * curveH };
            if (m_IsCenter && m_IsScale)
                it.SetScale(MathF.Max(m_ScaleMin, near * m_Scaling));
            if (m_IsCenter && m_IsPosScale)
                it.SetPosScale(
                    1 - MathF.Max(m_PosScaleMin, near * m_PosScaling),
                    !IsSideways,
                    away >= 0 == (IsSideways || m_IsReverse)
                );
        }
    }
}
