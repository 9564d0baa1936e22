namespace Vimra.Game;

/// <summary>What a ship runs into: shots, other ships, items.</summary>
public partial class Player
{
    [ToBuild]
    public void UpdateCollision() { }

    [ToBuild]
    public void UpdateCollisionCrash() { }

    /// <summary>It has an item, by touching it or because the item came: it gets what that brings, and the item is gone.</summary>
    [ToBuild]
    public void TakeItem(Enemy item) { }
}
