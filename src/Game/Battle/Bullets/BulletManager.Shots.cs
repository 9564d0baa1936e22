using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Firing.
public partial class BulletManager
{
    /// <summary>One shot of a ship, from the muzzles that its skill asks for.</summary>
    /// <param name="aim_type">-1 for ships of the player, -2 for volunteers, the others as enemies aim.</param>
    /// <param name="createBullet">Told of the last bullet of a gun.</param>
    [ToBuild]
    public void Shot(
        ShipSkill ship,
        AIR_DATA air,
        SHOT_DATA value,
        FieldShip? valueTarget,
        List<int>? debuff,
        int aim_type,
        Action<Bullet>? createBullet = null
    ) { }

    [ToBuild]
    public void SetupObjectShot(
        SetupObject ship,
        AIR_DATA air,
        SHOT_DATA value,
        FieldShip? valueTarget,
        int aim_type
    ) { }

    /// <param name="bullet_type">0 guns, 1 launchers, 2 turrets.</param>
    [ToBuild]
    public Bullet? ShotBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        int bullet_type,
        int aim_type,
        FieldShip? valueTarget
    ) => default;

    [ToBuild]
    public Bullet? ShotPlayerBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        FieldShip? valueTarget,
        bool isshoteffect,
        int bullet_type,
        bool is_add_shot,
        Node? tranStart
    ) => default;

    [ToBuild]
    public Bullet? ShotEnemyBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        int aim_type,
        FieldShip? target,
        int bullet_type,
        Node? tranStart
    ) => default;

    /// <summary>A shot that no ship fires.</summary>
    [ToBuild]
    public Bullet? ShotBullet(SHOT_DATA shot, Vector3 pos, int power, FieldShip? target) => default;

    /// <summary>Where the leading ship aims when it has no target.</summary>
    [ToBuild]
    public void SetNoneTargetTarget(ref Vector3 vec, FieldShip? vPlayer) { }
}
