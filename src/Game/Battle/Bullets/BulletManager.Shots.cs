using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.AIR_DATA;
using static Vimra.Game.SKILL_DATA;

namespace Vimra.Game;

// Firing: the muzzles of a shot, and its target.
public partial class BulletManager
{
    // Values of bullet_type: the kinds of a ship's muzzles. Not to be confused with the patterns of SKILL_DATA, which tell
    // how many of them fire.
    internal const int Guns = 0;
    internal const int Launchers = 1;
    internal const int Turrets = 2;

    /// <summary>The guns, for missiles that leave them without a flash and aren't counted as shots of guns.</summary>
    internal const int GunsWithoutFlash = 3;

    /// <summary>Fires one shot of a ship, from the muzzles that its skill asks for.</summary>
    /// <param name="aim_type">One of <see cref="Aims"/>.</param>
    /// <param name="createBullet">Called with the last bullet, if the shot came from guns.</param>
    public void Shot(
        ShipSkill ship,
        AIR_DATA air,
        SHOT_DATA value,
        FieldShip? valueTarget,
        List<int>? debuff,
        int aim_type,
        Action<Bullet>? createBullet = null
    )
    {
        if (valueTarget != null && !(valueTarget.obj.IsActive && valueTarget.objBody.IsActive))
            return;
        int pattern = PatternOf(value, ship.normal_type_edit);
        var last = Fire(ship, air, value, valueTarget, aim_type, pattern, debuff);
        if (last is not null && pattern != EveryOther && BulletTypeOf(pattern) == Guns)
            createBullet?.Invoke(last);
    }

    /// <summary>Fires one shot of a placed object.</summary>
    public void SetupObjectShot(
        SetupObject ship,
        AIR_DATA air,
        SHOT_DATA value,
        FieldShip? valueTarget,
        int aim_type
    ) => Fire(ship, air, value, valueTarget, aim_type, PatternOf(value, ship.normal_type_edit), debuff: null);

    /// <summary>Fires one bullet of either side. Enemies also warn of dangerous ones.</summary>
    /// <param name="bullet_type">
    /// The kind of muzzles: <see cref="Guns"/>, <see cref="Launchers"/> or <see cref="Turrets"/>.
    /// </param>
    /// <param name="aim_type">
    /// One of <see cref="Aims"/>. It also tells the side: only the player's ships aim with their pilot.
    /// </param>
    public Bullet? ShotBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        int bullet_type,
        int aim_type,
        FieldShip? valueTarget
    )
    {
        if (aim_type == Aims.WithPilot)
            return ShotPlayerBullet(
                ship,
                air,
                shot,
                valueTarget,
                isshoteffect: true,
                bullet_type,
                is_add_shot: false,
                tranStart: null
            );
        var bullet = ShotEnemyBullet(ship, air, shot, aim_type, valueTarget, bullet_type, tranStart: null);
        if (bullet is not null && shot.data is { IsDangerous: true } row && ship.data.type == PLAYER_TYPE.Enemy)
            Warn(ship, row, bullet);
        return bullet;
    }

    /// <summary>Fires a shot that belongs to no ship.</summary>
    public Bullet? ShotBullet(SHOT_DATA shot, Vector3 pos, int power, FieldShip? target)
    {
        if (GetBullet(shot.data?.model ?? "").OrNull() is not { } bullet)
            return null;
        bullet.tran.Position = pos;
        FaceSquad(bullet);
        if (target != null && target.tran.Position.Z < pos.Z)
            bullet.tran.LookAt(target.GetTargetPos());
        bullet.ShowNone(shot, pos, bullet.tran.Euler, power);
        bullet.SetActive(true);
        return bullet;
    }

    /// <summary>Fires one missile of a skill, without a flash at its muzzle. Returns null if none can fly.</summary>
    /// <param name="target">
    /// The target of an enemy's missile; null for the lead. The player's side aims with the crosshair.
    /// </param>
    internal Bullet? ShotMissile(FieldShip ship, SHOT_DATA shot, FieldShip? target)
    {
        int bullet_type = MissileTypeOf(shot.data!);
        return ship.data.is_player
            ? ShotPlayerBullet(
                ship,
                ship.data,
                shot,
                valueTarget: null,
                isshoteffect: false,
                bullet_type,
                is_add_shot: false,
                tranStart: null
            )
            : ShotEnemyBullet(ship, ship.data, shot, Aims.AtTarget, target, bullet_type, tranStart: null);
    }

    /// <summary>The pattern of a shot: that of its skill, unless the ship has another one for a while.</summary>
    /// <param name="edit">The ship's normal_type_edit; -1 for none.</param>
    static int PatternOf(SHOT_DATA shot, int edit) => edit == -1 ? shot.data?.type ?? 0 : edit;

    /// <summary>The kind of muzzles that a pattern fires.</summary>
    static int BulletTypeOf(int pattern) =>
        pattern switch
        {
            AllLaunchers or NextLauncher => Launchers,
            AllTurrets or NextTurret => Turrets,
            _ => Guns,
        };

    /// <summary>
    /// The kind of muzzles that the missiles of a skill leave from. They are sorted otherwise than normal shots: type 2 fires
    /// from launchers here, not from guns.
    /// </summary>
    static int MissileTypeOf(SKILL_DATA skill) =>
        skill.type switch
        {
            AllGuns => Guns,
            NextGun or AllLaunchers or NextLauncher => Launchers,
            AllTurrets => Turrets,
            _ => GunsWithoutFlash,
        };

    /// <summary>The muzzles of a kind. Placed objects have only guns.</summary>
    static Node[] MuzzlesOf(FieldShip ship, int bullet_type)
    {
        if (ship is SetupObject)
            return ship.modelinterface.OrNull()?.tranBullet ?? [];
        if (ship.shipModel.OrNull() is not { } model)
            return [];
        return bullet_type switch
        {
            Launchers => model.tranMissile,
            Turrets => model.tranTurrets,
            _ => model.tranBullet,
        };
    }

    /// <summary>The muzzle for a shot, or the body if the ship has none of this kind.</summary>
    static Node MuzzleOf(FieldShip ship, int bullet_type, int index)
    {
        var muzzles = MuzzlesOf(ship, bullet_type);
        return muzzles.Length == 0 ? ship.tranBody : muzzles[index < muzzles.Length ? index : 0];
    }

    /// <summary>Fires all muzzles of a pattern. Returns the last bullet.</summary>
    Bullet? Fire(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        FieldShip? target,
        int aim_type,
        int pattern,
        List<int>? debuff
    )
    {
        int bullet_type = BulletTypeOf(pattern);
        int count = Math.Max(MuzzlesOf(ship, bullet_type).Length, 1);
        switch (pattern)
        {
            case EveryOther when count > 1:
                // The last gun of one volley tells which guns fire in the next.
                return FireVolley(first: shot.bullet_index % 2 == 1 ? 0 : 1, step: 2);
            case EveryOther or AllGuns or AllLaunchers or AllTurrets:
                var last = FireVolley(first: 0, step: 1);
                shot.bullet_index = 0;
                return last;
            default:
                var bullet = FireFrom(shot.bullet_index < count ? shot.bullet_index : 0);
                shot.bullet_index++;
                return bullet;
        }

        Bullet? FireVolley(int first, int step)
        {
            Bullet? last = null;
            int muzzle = first;
            for (; muzzle < count; muzzle += step)
                last = FireFrom(muzzle);
            // A double shot may have moved on to the next muzzle.
            shot.bullet_index = muzzle - step;
            return last;
        }

        Bullet? FireFrom(int muzzle)
        {
            // The bullet leaves from the muzzle that the shot names.
            shot.bullet_index = muzzle;
            if (ShotBullet(ship, air, shot, bullet_type, aim_type, target) is not { } bullet)
                return null;
            if (bullet_type == Guns)
                StrengthenGunShot(bullet, ship);
            if (debuff is { Count: > 0 })
                bullet.m_DeBuffList = debuff;
            return bullet;
        }
    }

    /// <summary>Gives a bullet of a gun what the ship's skills add: it pierces ships, or bursts.</summary>
    static void StrengthenGunShot(Bullet bullet, FieldShip ship)
    {
        bullet.m_PiercingCnt = ship.data.m_LaserMaxPiercingCount;
        if (ship is not ShipSkill { m_LaserBombData: { } blast })
            return;
        bullet.m_IsOnlyHitBombRadius = true;
        bullet.bomb_radius = blast.m_Bombradius;
        bullet.m_RatePower = blast.m_RatePower;
        bullet.m_Explosion = blast.m_Explosion;
    }

    /// <summary>Warns the player of a dangerous shot.</summary>
    static void Warn(FieldShip ship, SKILL_DATA row, Bullet bullet)
    {
        if (ship.uiHP.OrNull() is not { } mark || row.HasWarningLine)
            return;
        mark.ShowDangerAlarm();
        var alarm = PlayManager.ins.mgrUI.uiDangerAlarm;
        if (row.dis_follow != 0)
            alarm.Set_FollowAim(bullet);
        else
            alarm.Set_WarningUI(row, bullet);
    }

    /// <summary>Turns shots that start ahead of the lead towards the squad.</summary>
    void FaceSquad(Bullet bullet) =>
        bullet.tran.LocalRotation =
            bullet.tran.Position.Z > Lead.tran.Position.Z ? Rotations.About(Vector3.UnitY, 180) : Quaternion.Identity;

    /// <summary>Whether a skill of the target makes this shot miss by some height, and the place that it flies to then.</summary>
    static bool IsLedAstray(SKILL_DATA row, FieldShip ship, out Vector3 place)
    {
        place = default;
        var data = ship.data;
        // Only beams, missiles and shots with tails miss; others have the type 0.
        if (!data.m_IsTargetMiss || row.bullet_type == 0)
            return false;
        float off = PlayManager.Dice.Next() < 0.5f ? data.m_TargetMissPer1 : data.m_TargetMissPer2;
        place = ship.tran.Position + new Vector3(0, off, 0);
        return true;
    }
}
