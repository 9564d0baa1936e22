using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Makes a row as wide as the signs that are shown in it, so that they stand in the middle.</summary>
public sealed class UIHorizontalRange : Component
{
    /// <summary>The signs, shown or not.</summary>
    public Rect[] m_ItemTrans = [];

    /// <summary>The row. Its <see cref="Stack"/> places the signs, but must not set the width itself.</summary>
    public Rect? m_HLayoutGroupTran;

    /// <summary>The gap between two signs, which the row's <see cref="Stack"/> must have, too.</summary>
    public float m_Gap;

    /// <summary>Sets the width anew. Call this when a sign was shown or hidden.</summary>
    public void UpdatePostion()
    {
        float width = 0;
        foreach (var it in m_ItemTrans)
            if (it.Node.IsActive)
                width += it.Width + (width > 0 ? m_Gap : 0);
        if (m_HLayoutGroupTran != null)
            m_HLayoutGroupTran.Width = width;
    }

    protected override void OnEnabled() => UpdatePostion();
}
