using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row of signs that is as wide as those that are shown.</summary>
public sealed class UIHorizontalRange : Component
{
    public Rect[] m_ItemTrans = [];
    public Rect? m_HLayoutGroupTran;
    public float m_Gap = 4;

    public void UpdatePostion()
    {
        float width = 0;
        foreach (var it in m_ItemTrans)
            if (it.Node.IsActive)
                width += it.Width + (width > 0 ? m_Gap : 0);
        if (m_HLayoutGroupTran != null)
            m_HLayoutGroupTran.Width = width;
    }
}
