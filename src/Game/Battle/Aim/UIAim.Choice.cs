using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.AIR_DATA;

namespace Vimra.Game;

// Tells which enemies can be targets, and which one is the best.
public sealed partial class UIAim
{
    /// <summary>Whether a ship may aim at another one.</summary>
    /// <param name="isList">Whether the distance and the band don't matter.</param>
    /// <param name="skill">The use of the target: <see cref="Center"/>, <see cref="Normal"/> or <see cref="Skill"/>.</param>
    public bool CheckAim(FieldShip? value, FieldShip? ship, bool isList, int skill) =>
        value != null
        && ship != null
        && IsTarget(value, ship)
        && (isList || ship is Player player && CheckLenth(player, value, skill));

    /// <summary>
    /// The best target: of the enemies in reach, the one nearest to the middle. For skills, the shots' target gives way to the
    /// next enemy in the list, and is taken only if no other one comes after it.
    /// </summary>
    /// <param name="skill">The use of the target: <see cref="Center"/>, <see cref="Normal"/> or <see cref="Skill"/>.</param>
    public FieldShip? GetTargetEnemy(Player value, int skill)
    {
        var from = value.GetTargetPos();
        FieldShip? best = null;
        foreach (var it in listEnemy)
        {
            if (it == null || it.IsHollow || !CheckLenth(value, it, skill))
                continue;
            if (skill == Skill && best == targetEnemy)
                best = null;
            if (IsBetter(it, best, from))
                best = it;
        }
        return best == null && skill != Normal ? targetEnemy.OrNull() : best;
    }

    /// <summary>The target of a ship that helps the lead. Such ships see what the lead sees.</summary>
    public FieldShip? GetTargetSummon(Player value, int skill) => GetTargetEnemy(value, skill);

    /// <summary>The target of turrets and the like, which shoot all around.</summary>
    /// <param name="skill">Has no effect, as there is no band for such objects.</param>
    public FieldShip? GetSetupObjectTargetEnemy(SetupObject value, int skill) =>
        Nearest(
            value,
            value.m_SeupObjectData?.TargetDistanceMin ?? 0,
            value.m_SeupObjectData?.TargetDistanceMax ?? 0,
            static it => it is not SetupObject
        );

    /// <summary>The target of an ion mace: small enemies and objects alone.</summary>
    /// <param name="skill">Has no effect, as there is no band for such objects.</param>
    /// <param name="length">The reach of the mace.</param>
    public FieldShip? GetSetupObjectIonMaceTargetEnemy(SetupObject value, int skill, float length) =>
        Nearest(
            value,
            0,
            length,
            static it => it is Enemy { data_enemy.Grade: 0 } || it is SetupObject && !it.IsHollow
        );

    FieldShip? Nearest(SetupObject from, float min, float max, Func<FieldShip, bool> fits)
    {
        var place = from.GetTargetPos();
        FieldShip? best = null;
        foreach (var it in listEnemy)
            if (it != null && fits(it) && IsBetter(it, best, place))
            {
                float far = Vector3.Distance(it.GetTargetPos(), place);
                if (far >= min && far <= max)
                    best = it;
            }
        return best;
    }

    /// <summary>
    /// Whether a target is better than another one: nearer to the middle, or nearer to the ship if both are in one line.
    /// </summary>
    static bool IsBetter(FieldShip it, FieldShip? best, Vector3 from)
    {
        var place = it.GetTargetPos();
        if (best == null)
            return place.Z > from.Z;
        var other = best.GetTargetPos();
        float aside = MathF.Abs(place.X - from.X);
        float bestAside = MathF.Abs(other.X - from.X);
        return aside < bestAside || place.X == other.X && place.Z < other.Z;
    }

    static bool IsTarget(FieldShip value, FieldShip ship) =>
        value.IsShown
        && value.data.type switch
        {
            PLAYER_TYPE.Enemy => IsEnemyTarget((Enemy)value, ship),
            PLAYER_TYPE.SetupObject => value is SetupObject { m_ObjectStep: SetupObject.ObjectStep.Battle } thing
                && thing.modelinterface != null
                && thing.GetTargetPos().Z >= ship.GetTargetPos().Z,
            PLAYER_TYPE.Item => false,
            _ => true,
        };

    /// <summary>Whether an enemy can be a target. A part of a boss is judged by the whole.</summary>
    static bool IsEnemyTarget(Enemy value, FieldShip ship)
    {
        var whole = value.Whole;
        return value.IsOnField
            && Battle.mgrEnemy.CheckEnemyBase(whole)
            && whole.data_enemy is { IsVolunteer: false, IsItem: false }
            && whole.show_data is not { act_type: ACT_TYPE.Item }
            && Battle.mgrEnemy.CheckEnemyEdge(whole)
            && whole.GetTargetPos().Z >= ship.GetTargetPos().Z
            && whole.getAct() is not (Enemy.ACT.NONE or Enemy.ACT.STANBY or Enemy.ACT.WAIT)
            && whole is { m_HushveilState: false, is_target_doing: true, is_intro: false };
    }

    /// <summary>Whether a target is in reach of a ship, and in the band of this use.</summary>
    static bool CheckLenth(Player ship, FieldShip value, int skill)
    {
        var place = value.GetTargetPos();
        var from = ship.GetTargetPos();
        float far = Vector3.Distance(place, from);
        // While there is a boss, ships aim at any distance.
        if (Battle.mgrBoss.emgBoss == null && (far < ship.data.TargetDistanceMin || far > Reach(ship, skill)))
            return false;
        if (far < HoldDistance || place.Z < from.Z)
            return false;
        if (IsInWorld)
            return skill == Center || IsIn(ship, place.X, skill);
        Battle.mgrCon.ConvertVecScreen(ref place);
        return IsIn(ship, place.X, skill);
    }

    static bool IsIn(Player ship, float x, int skill) =>
        skill switch
        {
            Center => x >= ship.min_x0 && x <= ship.max_x0,
            Skill => x >= ship.min_x2 && x <= ship.max_x2,
            _ => x >= ship.min_x && x <= ship.max_x,
        };

    static float Reach(Player ship, int skill)
    {
        float ofStage = Battle.mgrBullet.PlayerTargetDistance;
        return BattleRules.Now.HasOneReach ? ofStage : MathF.Max(ship.GetTargetDistanceMax(skill), ofStage);
    }
}
