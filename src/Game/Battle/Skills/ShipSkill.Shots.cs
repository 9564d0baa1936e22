using Vimra.Engine;

namespace Vimra.Game;

public partial class ShipSkill
{
    [Fresh]
    public LaserBombData? m_LaserBombData;

    /// <summary>The ship's beams hurt only by their blast.</summary>
    [Fresh]
    public bool m_IsOnlyHitBombRadius;

    /// <summary>Once a frame: guns whose time has come fire.</summary>
    /// <param name="aim_type">How an enemy aims; -1 for player ships.</param>
    [ToBuild]
    public void UpdateBulletShot(
        AIR_DATA valueData,
        FieldShip? valueTarget,
        int aim_type,
        FieldShip? valueTargetSub
    ) { }

    /// <summary>The first shot of each gun comes one delay from now.</summary>
    [ToBuild]
    public void SetShotTimeFirst() { }

    /// <summary>Turns the turret to a target.</summary>
    [ToBuild]
    public void UpdateShotTurret(FieldShip? valueTarget) { }
}
