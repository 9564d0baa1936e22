using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Skills that fire one missile. The bullet is told what happens where it ends.
public partial class ShipSkill
{
    /// <summary>The results of ShotOf, by the skill and the one whose levels count.</summary>
    static readonly Dictionary<(SKILL_DATA Skill, int OrgSkill), SHOT_DATA> shots = [];

    /// <summary>Fires a missile that bursts over an area.</summary>
    [SkillKind(FUNCTION.MissileBomb, FUNCTION.MissileBombIon)]
    void MissileBomb(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        LaunchBomb(fnc, skill, org_skill, part: 1, huntsBosses: true, isStraight: true);

    /// <summary>Fires a missile that leaves a quake where it bursts.</summary>
    [SkillKind(FUNCTION.QuakeburstCharge)]
    void QuakeburstCharge(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        LaunchBomb(fnc, skill, org_skill, part: 1, huntsBosses: true);

    /// <summary>Fires a missile that leaves a burning net.</summary>
    [SkillKind(FUNCTION.MissileBombNet)]
    void MissileBombNet(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        LaunchBomb(fnc, skill, org_skill, part: 0.5f, huntsBosses: true);

    /// <summary>Fires a missile that stuns the opponents where it bursts.</summary>
    [SkillKind(FUNCTION.MissileEMP)]
    void MissileEMP(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        LaunchBomb(fnc, skill, org_skill, part: 0.5f);

    /// <summary>Fires a missile that leaves a field. The field draws enemies together, but does no damage itself.</summary>
    [SkillKind(FUNCTION.MissileGField)]
    void MissileGField(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        LaunchBomb(fnc, skill, org_skill, part: 0);

    /// <summary>Fires a missile that bursts into a cone.</summary>
    [SkillKind(FUNCTION.MissileShotGun)]
    void MissileShotGun(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (LaunchBomb(fnc, skill, org_skill, part: 0.5f) is not { } missile)
            return;
        missile.m_Angle = GetSkillFncValue(SKILLFNC_VALUE_TYPE.AreaAngle, fnc, org_skill);
        missile.m_CheckRotation = MathF.Cos(float.DegreesToRadians(missile.m_Angle));
    }

    /// <summary>
    /// Fires a guided missile that bursts over an area: at the ship's target if that is ahead, else at another.
    /// </summary>
    [SkillKind(FUNCTION.MissileGuidedBomb)]
    void MissileGuidedBomb(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (Launch(ShotOf(skill, org_skill)) is not { } missile)
            return;
        Arm(missile, fnc, GetArea(fnc, org_skill));
        int first = 0;
        Guide(
            missile,
            fnc,
            skill,
            org_skill,
            IsAhead(m_Target) ? m_Target
                : IsPlayerSide ? NextAhead(ref first)
                : Lead
        );
        if (fnc.TargetIgnoreYaxis && IsPlayerSide && skill.dis_follow == 0)
            FlyStraight(missile);
    }

    /// <summary>Fires a homing missile of an enemy: at the ship's target if that is ahead, else at the lead.</summary>
    [SkillKind(FUNCTION.MissileHomingBomb)]
    void MissileHomingBomb(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (Launch(ShotOf(skill, org_skill)) is { } missile)
            Guide(missile, fnc, skill, org_skill, IsAhead(m_Target) ? m_Target : Lead);
    }

    /// <summary>Whether a ship is a boss.</summary>
    static bool IsGreat(FieldShip? ship) => ship.OrNull() is Enemy { data_enemy.IsGreat: true };

    /// <summary>The effect with which the missiles of a skill burst; empty for the usual one.</summary>
    static string GetBombEffect(SKILLFUNCTION_DATA fnc) =>
        Utility.GetEffectName(fnc.GetValue(SKILLFNC_VALUE_TYPE.BombEffect));

    /// <summary>
    /// A shot for a skill that needs no times of its own. All ships share it, because enemies draw whole patterns with such
    /// shots.
    /// </summary>
    internal static SHOT_DATA ShotOf(SKILL_DATA skill, int org_skill)
    {
        if (!shots.TryGetValue((skill, org_skill), out var shot))
            shots[(skill, org_skill)] = shot = new SHOT_DATA { data = skill, org_id = org_skill };
        shot.bullet_index = 0;
        return shot;
    }

    /// <summary>The muzzles over which the missiles of a volley are spread.</summary>
    Node[] GetMuzzles(SKILL_DATA skill) =>
        modelinterface.OrNull() is not { } model ? []
        : skill.type is SKILL_DATA.AllLaunchers or SKILL_DATA.NextLauncher ? model.tranMissile
        : model.tranBullet;

    /// <summary>Tells a missile how it bursts where it ends.</summary>
    /// <param name="radius">The radius of the burst.</param>
    internal static void Arm(Bullet missile, SKILLFUNCTION_DATA fnc, float radius)
    {
        missile.bomb_radius = radius;
        missile.m_DeBuffList = GetEnemyBuffList(fnc);
        missile.m_Func = fnc.Func;
        missile.m_Explosion = GetBombEffect(fnc);
    }

    /// <summary>Fires one missile of a skill. Returns null if none can fly.</summary>
    Bullet? Launch(SHOT_DATA shot) => PlayManager.ins.mgrBullet.ShotMissile(this, shot, m_Target.OrNull()).OrNull();

    /// <summary>Fires a missile that flies as far as the skill reaches, and bursts there.</summary>
    /// <param name="part">The share of the skill's area that the burst covers.</param>
    /// <param name="huntsBosses">Whether the missile flies on until it meets the boss that the ship aims at.</param>
    /// <param name="isStraight">Whether the missile leaves straight ahead even if it finds targets by itself.</param>
    Bullet? LaunchBomb(
        SKILLFUNCTION_DATA fnc,
        SKILL_DATA skill,
        int org_skill,
        float part,
        bool huntsBosses = false,
        bool isStraight = false
    )
    {
        if (Launch(ShotOf(skill, org_skill)) is not { } missile)
            return null;
        missile.shot_degree = GetEnd(missile, GetReach(fnc, org_skill));
        Arm(missile, fnc, GetArea(fnc, org_skill) * part);
        missile.m_IsNoHit = fnc.GetValue(SKILLFNC_VALUE_TYPE.NoHitPiercing) == 0;
        var target = m_Target.OrNull();
        bool canFlyStraight = fnc.TargetIgnoreYaxis && IsPlayerSide && (isStraight || skill.dis_follow == 0);
        // A hunter keeps its direction to a boss or a placed object.
        bool keepsDirection = huntsBosses && target is not null && (target is not Enemy || IsGreat(target));
        if (canFlyStraight && !keepsDirection)
            FlyStraight(missile);
        if (huntsBosses && IsGreat(target))
        {
            missile.m_IsTargetBoss = true;
            missile.shot_degree = 0;
        }
        return missile;
    }

    /// <summary>
    /// The depth of the field at which a missile bursts. Ships of the player are at its beginning, enemies start their missiles
    /// somewhere in it.
    /// </summary>
    float GetEnd(Bullet missile, float reach) =>
        IsPlayerSide || reach == 0 || PlayManager.ins.mgrBullet.IsBossFlight
            ? reach
            : missile.tran.LocalPosition.Z + MathF.CopySign(reach, missile.tran.Forward.Z);

    /// <summary>Lets a missile follow a target, if there is one.</summary>
    void Guide(Bullet missile, SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill, FieldShip? target)
    {
        missile.m_GuidedRotSpeedRatio = GetTurning(fnc);
        if (target != null)
            missile.SetTarget(
                target,
                skill.dis_follow,
                GetSkillFncValue(SKILLFNC_VALUE_TYPE.HomingLimitTime, fnc, org_skill)
            );
    }

    /// <summary>How fast the missiles of a skill turn; 1 is the usual speed.</summary>
    static float GetTurning(SKILLFUNCTION_DATA fnc) =>
        fnc.GetValue(SKILLFNC_VALUE_TYPE.HomingSpeedRatio) is var percent and not 0 ? percent * 0.01f : 1;

    /// <summary>Turns a missile where the ship points, but never to the side.</summary>
    void FlyStraight(Bullet missile)
    {
        var turned = tran.Euler;
        missile.tran.Rotation = Rotations.FromEuler(turned.X, 0, turned.Z);
    }
}
