namespace Vimra.Game;

/// <summary>How a shot is aimed: the values of each <c>aim_type</c>. The rows of enemies name 0 to 2.</summary>
static class Aims
{
    /// <summary>Where the pilot aims. All ships of the player shoot so.</summary>
    public const int WithPilot = -1;

    /// <summary>At the nearest enemy, as volunteers do.</summary>
    public const int AtNearest = -2;

    /// <summary>Straight ahead of the ship.</summary>
    public const int Ahead = 0;
    public const int AtTarget = 1;

    /// <summary>At the height of the target, but not to the side.</summary>
    public const int AtHeight = 2;

    /// <summary>At the lead, as guided shots turn at the end of their path.</summary>
    public const int AtLead = 3;

    /// <summary>At a place near the lead that the enemy has drawn.</summary>
    public const int NearLead = 11;

    /// <summary>At a place around the gun that the enemy has drawn.</summary>
    public const int AroundGun = 12;

    /// <summary>Where the ship's barrage falls.</summary>
    public const int AtBarrage = 100;

    /// <summary>Whether a shot is aimed at a place, and so needs no target.</summary>
    public static bool IsAtPlace(int aim_type) => aim_type is NearLead or AroundGun;
}
