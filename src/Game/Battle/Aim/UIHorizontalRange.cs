using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row of signs that is as wide as those that are shown.</summary>
public sealed class UIHorizontalRange : Component
{
    public Rect[] m_ItemTrans = [];
    public Rect? m_HLayoutGroupTran;
    public float m_Gap = 4;

    [ToBuild]
    public void UpdatePostion() { }
}
