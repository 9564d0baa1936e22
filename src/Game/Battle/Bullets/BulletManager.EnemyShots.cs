using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Shots of enemies and volunteers.
public partial class BulletManager
{
    /// <summary>Fires one bullet of an enemy. Returns null if the bullet can't fly, or a volunteer finds no enemy.</summary>
    /// <param name="aim_type">One of <see cref="Aims"/>.</param>
    /// <param name="target">The target; null for the lead.</param>
    /// <param name="bullet_type">
    /// The kind of muzzles: <see cref="Guns"/>, <see cref="Launchers"/> or <see cref="Turrets"/>.
    /// </param>
    /// <param name="tranStart">
    /// The place where the bullet starts; null for the muzzle that the shot's <c>bullet_index</c> names.
    /// </param>
    public Bullet? ShotEnemyBullet(
        FieldShip ship,
        AIR_DATA air,
        SHOT_DATA shot,
        int aim_type,
        FieldShip? target,
        int bullet_type,
        Node? tranStart
    )
    {
        if (shot.data is not { } row || GetBullet(ModelOf(row, air)).OrNull() is not { } bullet)
            return null;
        var muzzle = tranStart.OrNull() ?? MuzzleOf(ship, bullet_type, shot.bullet_index);
        bullet.tran.Position = muzzle.Position;
        FaceSquad(bullet);
        bullet.ShowEnemy(ship, air, shot, muzzle, aim_type);
        if (bullet.IsRefused)
            return null;
        if (aim_type == Aims.AtNearest)
        {
            // Volunteers fight for the player.
            bullet.is_player = true;
            if (!AimAtNearest(bullet))
            {
                bullet.ActiveFalse();
                return null;
            }
        }
        else
            AimEnemyShot(bullet, ship, row, aim_type, target.OrNull());
        bullet.SetActive(true);
        if (ship is Enemy enemy && !Aims.IsAtPlace(aim_type) && bullet_type == Guns)
            ShowFlash(enemy, air, muzzle);
        bullet.fieldAgent = ship;
        bullet.PlayShotSound();
        return bullet;
    }

    // The size of the flash in halves of the ship's width, and the largest one, so that a volley doesn't hide the ship.
    const float FlashOfShip = 0.4f;
    const float LargestFlash = 4;

    /// <summary>The model of a shot. Plain beams have the colour of the ship's side.</summary>
    static string ModelOf(SKILL_DATA row, AIR_DATA air) =>
        row.model != BEAM ? row.model
        : air.type_side == SideType.DarkSide ? BEAM_GREEN
        : BEAM_RED;

    /// <summary>Turns a bullet to where its enemy aims, and lets it follow its target if the skill wants that.</summary>
    /// <param name="given">The target; null for the lead.</param>
    void AimEnemyShot(Bullet bullet, FieldShip ship, SKILL_DATA row, int aim_type, FieldShip? given)
    {
        if (Aims.IsAtPlace(aim_type))
        {
            bullet.tran.LookAt(ship.vecTarget);
            return;
        }
        if (AimedPlace(bullet.tran.Position, ship, row, aim_type, given) is { } place)
            bullet.tran.LookAt(place);
        if (row.dis_follow != 0 && !row.IsAttackPoint_Xaxis)
            bullet.SetTarget(given == null ? Lead : given, row.dis_follow, value_follow_time: 0);
    }

    /// <summary>The place that an enemy aims at; null to let the bullet fly as it is. The first rule that fits counts.</summary>
    Vector3? AimedPlace(Vector3 from, FieldShip ship, SKILL_DATA row, int aim_type, FieldShip? given)
    {
        var target = given == null ? Lead : given;
        if (IsLedAstray(row, target, out var astray))
            return astray;
        // Such shots are meant to pass above or below the lead.
        if (row.enemy_target_fake)
            return Lead.tran.Position + new Vector3(0, row.enemy_target_fake_pixel, 0);
        if (aim_type == Aims.AtBarrage && given == null)
            return PlayManager.ins.mgrUI.concentratedAttackController.dic_targetPos.GetValueOrDefault(ship);
        if (aim_type == Aims.Ahead)
            return from + ship.tran.Forward * 10;
        // Shots never turn back to a target that their enemy has passed.
        if (from.Z <= target.tran.Position.Z)
            return null;
        var place = target.GetTargetPos();
        if (aim_type == Aims.AtHeight)
            return place with { X = from.X };
        if (given != null && aim_type == Aims.AtTarget && PLAY_DATA.ins.IsOn(OP_KEY.IS_ENEMY_RANDOM_TARGET))
            Lead.SetTargetRandomPos(ref place);
        return place;
    }

    /// <summary>Turns the shot of a volunteer to the nearest enemy ahead. Returns false if there is none.</summary>
    bool AimAtNearest(Bullet bullet)
    {
        var enemies = PlayManager.ins.mgrEnemy;
        var from = bullet.tran.Position;
        float nearest = float.MaxValue;
        Enemy? best = null;
        foreach (var enemy in enemies.list)
            if (
                enemies.CheckEnemy(enemy)
                && enemy.tran.Position.Z >= from.Z
                && Vector3.DistanceSquared(enemy.tran.Position, from) is var distance
                && distance <= nearest
            )
            {
                nearest = distance;
                best = enemy;
            }
        if (best == null)
            return false;
        bullet.tran.LookAt(best.GetTargetPos());
        return true;
    }

    /// <summary>Shows the flash at the muzzle. That of volunteers is the one of their side.</summary>
    void ShowFlash(Enemy enemy, AIR_DATA air, Node muzzle)
    {
        string flash = enemy.data_enemy!.IsVolunteer
            ? Utility.GetShotEffect(air)
            : Utility.GetEffectTypeToString(Bullet.EFFECT_TYPE.EffectShotWhite);
        PlayManager.ins.mgrEffect.ShowEffectBundle(flash, muzzle.Position, enemy, FitFlash, muzzle);
    }

    /// <summary>Gives the flash a size that fits the enemy.</summary>
    static void FitFlash(Enemy enemy, EffectObject? effect)
    {
        if (effect == null || enemy == null)
            return;
        // The flash is attached to the muzzle, which has the enemy's size already.
        float size = MathF.Min(enemy.widthCol * FlashOfShip, LargestFlash);
        effect.SetShotEffectScale(size / MathF.Max(effect.tran.Parent?.Scale.X ?? 1, 0.01f));
    }
}
