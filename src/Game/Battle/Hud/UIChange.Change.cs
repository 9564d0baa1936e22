namespace Vimra.Game;

/// <summary>Another lead comes to the front.</summary>
public partial class UIChange
{
    /// <returns>Whether it could.</returns>
    [ToBuild]
    public bool Change(int idx) => default;
}
