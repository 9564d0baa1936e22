using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The movements of a ship in battle, by the rows of the animation table.</summary>
public sealed class ShipAnimation
{
    public const string MOVE_SIDE = "MoveSide";
    public const string OUT_LEFT = "Normal_Exchange_LeftOut";
    public const string OUT_RIGHT = "Normal_Exchange_RightOut";
    public const string IN_LEFT = "Normal_Exchange_LeftIn";
    public const string IN_RIGHT = "Normal_Exchange_RightIn";
    public const string FT_SQUARD_IN_LEFT = "join_L";
    public const string FT_SQUARD_IN_RIGHT = "join_R";
    public const string WING_OPEN = "WingOpen";
    public const string WING_CLOSE = "WingClose";

    public ShipSkill ship = null!;

    [ToBuild]
    public void Init(ShipSkill value) { }

    [ToBuild]
    public void Reset() { }

    /// <summary>Whether a movement plays that ends by itself.</summary>
    [ToBuild]
    public bool isPlayAni() => default;

    [ToBuild]
    public void UpdateAni() { }

    /// <summary>Plays a row of the table.</summary>
    /// <param name="valueTime">How long one that repeats goes on.</param>
    /// <returns>How long it takes, in seconds.</returns>
    [ToBuild]
    public float SetAnimation(int value, float valueTime) => default;

    /// <summary>The ship jerks away from where a blow came from.</summary>
    /// <param name="value">How the blow acts.</param>
    [ToBuild]
    public void SetHitAnimation(Node tranT, int value) { }
}
