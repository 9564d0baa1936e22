using System.Numerics;

namespace Vimra.Game;

// What the player's skills do to its flight.
public partial class Enemy
{
    [ToBuild]
    public void SetGravityField(Vector3 gravityfieldpos, float time, List<Enemy> checkcollist) { }

    [ToBuild]
    public void SetVimraWave(Vector3 pos, float speed, Quaternion rot, Player player) { }

    [ToBuild]
    public void SetVimraStasis(Player player) { }

    [ToBuild]
    public void SetVimraStasisBoom(Vector3 pos) { }

    [ToBuild]
    public void SetEMPApply(float applytime) { }

    /// <summary>Takes its will.</summary>
    /// <param name="isOuttro">It flies off, instead of ending where it is.</param>
    [ToBuild]
    public void SetHushveilState(bool isOuttro, FieldShip agent) { }
}
