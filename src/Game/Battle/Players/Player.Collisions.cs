namespace Vimra.Game;

/// <summary>What a ship runs into: shots, other ships, items.</summary>
public partial class Player
{
    [ToBuild]
    public void UpdateCollision() { }

    [ToBuild]
    public void UpdateCollisionCrash() { }
}
