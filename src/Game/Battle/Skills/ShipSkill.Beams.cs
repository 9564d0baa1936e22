using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Beams, turrets, and modes in which the ship's own guns shoot otherwise.
public partial class ShipSkill
{
    /// <summary>The blasts of the ship's beams; null while they don't burst.</summary>
    [NotCopied]
    public LaserBombData? m_LaserBombData;

    /// <summary>Whether the ship's beams burst where they strike.</summary>
    public bool m_IsOnlyHitBombRadius => m_LaserBombData is not null;

    // How far before the ship a beam begins.
    const float BeamStart = 30;

    // Seconds from one search of the turret for a target to the next.
    const float TurretLooks = 0.1f;

    /// <summary>The light in each muzzle before and during a beam.</summary>
    readonly List<ShownEffect> chargeLights = new(4);

    /// <summary>
    /// Gathers light in the muzzles, then burns a beam before the ship. Beams of enemies turn after their target.
    /// </summary>
    [SkillKind(FUNCTION.ChargeBeam)]
    IEnumerable<Wait> ChargeBeam(RoutinePool<SkillUse> its)
    {
        var use = its.Argument;
        var (fnc, skill, org_skill) = use;
        double end = GetTime() + fnc.GetTime(data, org_skill);
        float casting = GetSeconds(SKILLFNC_VALUE_TYPE.CastingTime, fnc, org_skill);
        var (key, light) = BulletManager.ChargeBeamOf(data);
        GatherLight(skill, light);
        Bullet? beam = null;
        double beamEnd = 0;
        SoundHandle sound = default;
        try
        {
            if (casting > 0)
                yield return Wait.Seconds(casting, this);
            beam = PlayManager.ins.mgrBullet.GetBullet(key).OrNull();
            if (beam != null)
            {
                // The clock of the beam may differ from that of the ship.
                beamEnd = beam.GetTime() + end - GetTime();
                sound = BurnBeam(beam, use, beamEnd);
            }
            while (GetTime() < end)
            {
                // The light reaches on to where the beam begins.
                if (beam != null)
                    foreach (var it in chargeLights)
                        it.Effect.OrNull()?.LeadTo(BeamPlace);
                yield return Wait.Frame;
            }
        }
        finally
        {
            EndLights();
            sound.OrNull()?.Hide();
            // The beam may have ended by itself, and its object fly for another ship.
            if (beam != null && beam.fieldAgent == this && beam.hide_time == beamEnd)
                beam.Hide(isCancel: false);
            ReleaseGuns();
        }
    }

    /// <summary>Shows the light that gathers in the muzzles before a beam.</summary>
    /// <param name="light">The row of the effect.</param>
    void GatherLight(SKILL_DATA skill, int light)
    {
        chargeLights.Clear();
        foreach (var muzzle in GetMuzzles(skill))
            chargeLights.Add(ShownEffect.RequestLasting(this, light, muzzle));
    }

    /// <summary>Hides the light in the muzzles.</summary>
    void EndLights()
    {
        foreach (var it in chargeLights)
        {
            it.Effect.OrNull()?.LeadTo(place: null);
            it.End();
        }
    }

    /// <summary>Launches the beam of a skill, and returns its sound.</summary>
    /// <param name="until">The time at which the beam ends, by its own clock.</param>
    SoundHandle BurnBeam(Bullet beam, SkillUse use, double until)
    {
        var (fnc, skill, org_skill) = use;
        beam.ShowBeam(
            this,
            tranAct,
            BeamPlace,
            tran.Forward,
            ShotOf(skill, org_skill),
            until,
            interval: GetSeconds(SKILLFNC_VALUE_TYPE.DotTime, fnc, org_skill),
            isBlocked: GetSkillFncValue(SKILLFNC_VALUE_TYPE.Piercing, fnc, org_skill) != 0
        );
        beam.m_DeBuffList = GetEnemyBuffList(fnc);
        if (!IsPlayerSide)
            beam.LookAtTarget();
        return beam.PlayShotSound();
    }

    /// <summary>Lets a turret look for targets and shoot by itself.</summary>
    [SkillKind(FUNCTION.IonCannonTurret)]
    IEnumerable<Wait> DoIonBeam(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        double end = GetTime() + fnc.GetTime(data, org_skill);
        float across = GetSkillFncValue(SKILLFNC_VALUE_TYPE.AimArea, fnc, org_skill);
        float reach = GetSkillFncValue(SKILLFNC_VALUE_TYPE.TargetDistance, fnc, org_skill);
        var enemies = PlayManager.ins.mgrEnemy;
        var shot = new SHOT_DATA { data = skill, org_id = org_skill };
        var debuffs = GetEnemyBuffList(fnc);
        for (Enemy? target = null; GetTime() <= end; )
        {
            if (!enemies.CheckTargetEnemy(target, across, reach))
                target = enemies.GetTargetEnemy(across, reach);
            if (target != null && DoShotData(data, shot, Aims.WithPilot, target, debuffs, NoGun))
            {
                target.uiHP.OrNull()?.ShowAimTurret();
                UpdateShotTurret(target);
            }
            yield return Wait.Seconds(TurretLooks, this);
        }
    }

    /// <summary>Lets the guns fire in another pattern.</summary>
    [SkillKind(FUNCTION.NormalTypeChange)]
    IEnumerable<Wait> NormalType(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        normal_type_edit = GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireType, fnc, org_skill);
        SoundStronger();
        SetBulletDeBufList(fnc, org_skill);
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            normal_type_edit = -1;
        }
    }

    /// <summary>Lets the ship's beams burst where they hit.</summary>
    [SkillKind(FUNCTION.LaserBomb, FUNCTION.NormalSkillSpeedUpLaserBomb)]
    IEnumerable<Wait> LaserBomb(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        m_LaserBombData = new LaserBombData
        {
            m_Bombradius = GetArea(fnc, org_skill),
            m_RatePower = GetPercent(SKILLFNC_VALUE_TYPE.DamageAreaRatePower, fnc, org_skill),
            m_Explosion = GetBombEffect(fnc),
        };
        SetBulletDeBufList(fnc, org_skill);
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            m_LaserBombData = null;
        }
    }

    /// <summary>Lets the ship's beams go through several enemies.</summary>
    [SkillKind(FUNCTION.LaserPiercing)]
    IEnumerable<Wait> LaserPiercing(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        data.m_LaserMaxPiercingCount = GetSkillFncValue(SKILLFNC_VALUE_TYPE.MaxPiercingCount, fnc, org_skill);
        SetBulletDeBufList(fnc, org_skill);
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            data.m_LaserMaxPiercingCount = 0;
        }
    }

    /// <summary>Fires a bullet that fires another skill on its way.</summary>
    [SkillKind(FUNCTION.MoveLinkSkill)]
    void DoMoveLinkSkill(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        Launch(ShotOf(skill, org_skill))
            ?.MoveLinkSkill(
                GetSkillFncValue(SKILLFNC_VALUE_TYPE.Distance, fnc, org_skill),
                GetSkillFncValue(SKILLFNC_VALUE_TYPE.Skill_ID, fnc, org_skill),
                this
            );

    /// <summary>The place at which a beam begins.</summary>
    Vector3 BeamPlace => tranAct.Position + tranAct.Forward * BeamStart;
}
