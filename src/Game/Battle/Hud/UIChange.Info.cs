namespace Vimra.Game;

/// <summary>Figures of the battle, for developers.</summary>
public partial class UIChange
{
    /// <summary>0 for what is seen of the ship, 1 for what it comes from, 2 for its passive effects.</summary>
    public int m_InfoMode;

    [ToBuild]
    public void UpdateInfoPrint() { }
}
