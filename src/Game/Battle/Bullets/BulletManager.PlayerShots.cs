using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game;

// Shots of the player's side.
public partial class BulletManager
{
    /// <summary>Fires one bullet of the player's side. Returns null if the bullet can't fly.</summary>
    /// <param name="valueTarget">The target; null for that of the crosshair.</param>
    /// <param name="isshoteffect">Whether the muzzle flashes.</param>
    /// <param name="bullet_type">
    /// The kind of muzzles: <see cref="Guns"/>, <see cref="Launchers"/> or <see cref="Turrets"/>.
    /// </param>
    /// <param name="is_add_shot">Whether this is the second bullet of a double shot, after which no other one comes.</param>
    /// <param name="tranStart">
    /// The place where the bullet starts; null for the muzzle that the shot's <c>bullet_index</c> names.
    /// </param>
    public Bullet? ShotPlayerBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        FieldShip? valueTarget,
        bool isshoteffect,
        int bullet_type,
        bool is_add_shot,
        Node? tranStart
    )
    {
        if (shot.data is not { } row)
            return null;
        var target = valueTarget.OrNull();
        if (ship is Player player)
        {
            player.boost?.UpdateEventValue(CODE_EVENT.B_Event_MyAttack, row.bullet_type);
            target = AimOf(player, shot, target);
        }
        if (GetBullet(row.model.StartsWith(BEAM) ? shot.GetBulletModel() : row.model).OrNull() is not { } bullet)
            return null;
        var muzzle = tranStart.OrNull() ?? MuzzleOf(ship, bullet_type, shot.bullet_index);
        if (bullet_type == Turrets)
            (ship as ShipSkill)?.UpdateShotTurret(target);
        bullet.ShowPlayer(air, shot, muzzle);
        if (bullet.IsRefused)
            return null;
        bullet.tran.LocalRotation = Quaternion.Identity;
        AimPlayerShot(bullet, ship, shot, row, target, muzzle);
        if (bullet_type == Guns && ship is Player { IsWingman: false })
            CountShot(target != null && row.dis_follow == 0);
        if (target != null && IsLedAstray(row, target, out var astray))
            bullet.tran.LookAt(astray);
        bullet.SetActive(true);
        if (isshoteffect)
            PlayManager.ins.mgrEffect.ShowEffectBundle(
                Utility.GetShotEffect(air),
                bullet.tran.Position,
                result: null,
                muzzle
            );
        bullet.fieldAgent = ship;
        bullet.PlayShotSound();
        if (shot.IsNormal && !is_add_shot)
            DoubleShot(bullet, new(ship, air, shot, target, bullet_type));
        return bullet;
    }

    /// <summary>
    /// The place at which the lead aims without a target: far ahead, in the direction that points up on the screen.
    /// </summary>
    /// <param name="vec">Gets the place.</param>
    /// <param name="vPlayer">Not used: all ships aim in parallel with the lead.</param>
    public void SetNoneTargetTarget(ref Vector3 vec, FieldShip? vPlayer)
    {
        var eye = PlayManager.ins.mgrCam.camStage;
        var place = Lead.tran.Position;
        var pixel = eye.ToScreen(place);
        var way = MeetsHeight(eye.Ray(new Vector2(pixel.X, pixel.Y + 10 * Canvas.Scale)), place.Y, out var ahead)
            ? ahead - place
            : Vector3.UnitZ;
        vec = place + way * FarAhead;
    }

    /// <summary>A distance beyond all that can be met.</summary>
    const float FarAhead = 5000;

    // Values of the option BULLET_IS_TYPE: the same muzzle fires twice, or the next one fires too.
    const int SameMuzzle = 1;
    const int NextMuzzle = 2;

    /// <summary>Counts the shots of guns, and those with a target, for developers.</summary>
    static void CountShot(bool isAimed)
    {
        var info = PlayManager.ins.mgrUI.change;
        info.BeamShot++;
        info.BeamShotAim += isAimed ? 1 : 0;
    }

    /// <summary>Counts the hits of these shots.</summary>
    internal static void CountHit(Bullet bullet)
    {
        if (
            bullet.fieldAgent.OrNull() is Player { IsWingman: false }
            && BulletTypeOf(bullet.shotData.data!.type) == Guns
        )
            PlayManager.ins.mgrUI.change.BeamHit++;
    }

    /// <summary>
    /// The target of a shot. Normal shots fly at the given one, else at that of the crosshair. Skills always take that of the
    /// crosshair.
    /// </summary>
    static FieldShip? AimOf(Player ship, SHOT_DATA shot, FieldShip? given)
    {
        var ui = PlayManager.ins.mgrUI;
        bool isOwn = ship.IsWingman && PLAY_DATA.ins.IsOn(OP_KEY.IS_SQUAD_AIM);
        var aim = isOwn && ui.uiAimArea.aimSquard is { Length: > 1 } wings ? wings[ship.WingIndex % 2] : ui.aim;
        return shot.IsNormal
            ? given == null
                ? aim.targetEnemy.OrNull()
                : given
            : aim.targetEnemy2.OrNull();
    }

    /// <summary>Turns a bullet to its target, or straight ahead without one.</summary>
    void AimPlayerShot(Bullet bullet, FieldShip ship, SHOT_DATA shot, SKILL_DATA row, FieldShip? target, Node muzzle)
    {
        if (target == null)
        {
            AimAhead(bullet, ship, muzzle);
            return;
        }
        bullet.aimedAt = target;
        if (row.dis_follow != 0)
        {
            bullet.SetTarget(target, row.dis_follow, value_follow_time: 0);
            if (target.obj.IsActive)
                target.uiHP.OrNull()?.ShowAim(delay: 0);
            return;
        }
        bool isHeld =
            target is Enemy { m_IsEMP: true } or Enemy { m_CrowdControlState: not Enemy.CrowdControlState.None };
        var place =
            isHeld || !PLAY_DATA.ins.IsOn(OP_KEY.AIM_AUTO_IS) ? target.GetTargetPos() : AimBefore(bullet, target);
        if (PLAY_DATA.ins.IsOn(OP_KEY.IS_PLAYER_RANDOM_TARGET))
            target.SetTargetRandomPos(ref place);
        bullet.tran.LookAt(place);
        if (ship == Lead && shot.IsNormal)
            MoveCrosshair(place);
    }

    /// <summary>Turns a bullet without a target ahead: as its muzzle points, or up on the screen.</summary>
    void AimAhead(Bullet bullet, FieldShip ship, Node muzzle)
    {
        var battle = PlayManager.ins;
        if (PLAY_DATA.ins.IsOn(OP_KEY.AIM_3D_IS))
            bullet.tran.Rotation = muzzle.Rotation;
        else if (battle.mgrStage.PlaceWithRoad is null && ship is Player)
        {
            var place = Vector3.Zero;
            SetNoneTargetTarget(ref place, Lead);
            bullet.tran.LookAt(place);
        }
    }

    /// <summary>The place where a ship will be when the shot arrives. A skill may slow down only one of the two.</summary>
    static Vector3 AimBefore(Bullet bullet, FieldShip target)
    {
        var from = bullet.tran.Position;
        var place = target.GetTargetPos();
        var ahead = target.tran.Forward;
        float distance = Vector3.Distance(from, place);
        if (IsOnRoad(target))
            return At(PlayManager.ins.mgrStage.flow_speed * distance / bullet.speed);
        float speed = target.data.move_speed + target.data.add_move_speed + target.m_CrowdControlReleaseSpeed;
        // The metres that the target flies for each of the shot.
        float rate = speed * target.GetSmoothDeltaTime() / (bullet.speed * bullet.GetSmoothDeltaTime());
        float way = distance * rate;
        // The nearer the target comes meanwhile, the sooner it is hit.
        return At(way - MathF.Abs(Vector3.Distance(from, At(way)) - distance) * rate);

        Vector3 At(float way) => float.IsFinite(way) ? place + ahead * way : place;
    }

    /// <summary>Whether the ship is a gun on the ground of a road, which comes nearer with it.</summary>
    static bool IsOnRoad(FieldShip ship) =>
        ship is Enemy { show_data.act_type: ACT_TYPE.Vorlance } && PlayManager.ins.mgrStage.PlaceWithRoad is not null;

    /// <summary>Moves the crosshair's mark of the last shot to a place in the battle.</summary>
    void MoveCrosshair(Vector3 place)
    {
        var aim = PlayManager.ins.mgrUI.aim;
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        aim.vecTargetPos = place with { Z = 0 } - aim.tran.LocalPosition;
    }

    /// <summary>The second bullet of a double shot. It flies at the target of the first one.</summary>
    /// <param name="Muzzles">The kind of muzzles: <see cref="Guns"/>, <see cref="Launchers"/> or <see cref="Turrets"/>.</param>
    readonly record struct SecondBullet(FieldShip Ship, AIR_DATA Air, SHOT_DATA Shot, FieldShip? Target, int Muzzles);

    /// <summary>Fires the second bullet of a double shot, if the option asks for one.</summary>
    void DoubleShot(Bullet first, SecondBullet second)
    {
        int kind = ToCount(PLAY_DATA.ins.GetOption(OP_KEY.BULLET_IS_TYPE));
        if (kind == NextMuzzle)
        {
            // The next shot goes on after this muzzle.
            second.Shot.bullet_index++;
            FireSecond(second, second.Shot.bullet_index, hasFlash: true);
        }
        else if (kind == SameMuzzle)
        {
            // Both bullets fly side by side.
            first.tran.Position += Vector3.UnitX;
            int muzzle = second.Shot.bullet_index;
            float delay = PLAY_DATA.ins.GetOption(OP_KEY.BULLET_ADD_DELAY);
            if (delay > 0)
                StartRoutine(
                    DoAddShot(second.Ship, second.Air, second.Shot, second.Target, second.Muzzles, muzzle, delay)
                );
            else
                FireBeside(second, muzzle, hasFlash: false);
        }
    }

    /// <summary>Fires the second bullet.</summary>
    /// <param name="muzzle">The index of the muzzle among those of its kind.</param>
    Bullet? FireSecond(SecondBullet it, int muzzle, bool hasFlash) =>
        ShotPlayerBullet(
            it.Ship,
            it.Air,
            it.Shot,
            it.Target,
            hasFlash,
            it.Muzzles,
            is_add_shot: true,
            MuzzleOf(it.Ship, it.Muzzles, muzzle)
        );

    /// <summary>Fires the second bullet beside the first one.</summary>
    void FireBeside(SecondBullet it, int muzzle, bool hasFlash)
    {
        var bullet = FireSecond(it, muzzle, hasFlash);
        if (bullet is not null)
            bullet.tran.Position -= Vector3.UnitX;
    }

    /// <summary>Fires the second bullet some seconds later, from the muzzle that the first one had.</summary>
    IEnumerator<Wait> DoAddShot(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        FieldShip? valueTarget,
        int bullet_type,
        int muzzle,
        float delay
    )
    {
        yield return Wait.Seconds(delay);
        if (ship != null && ship.obj.IsActive && ship.data.hp > 0)
            FireBeside(new(ship, air, shot, valueTarget, bullet_type), muzzle, hasFlash: true);
    }
}
