using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Turrets that charge a beam or send missiles. Those with guns need no more than their guns.
public partial class SetupObject
{
    /// <summary>The flash when the light turns into a beam: a row of the table of effects.</summary>
    const int BeamChange = 159;

    /// <summary>The distance before the turret at which a beam begins.</summary>
    const float BeamStart = 10;

    /// <summary>Seconds from the mark of one target to that of the next.</summary>
    const float AimDelay = 0.1f;

    /// <summary>The light in each muzzle while a beam is charged.</summary>
    readonly List<ShownEffect> lights = new(4);

    /// <summary>Gathers light in the muzzles, burns a beam that follows its target, and rests. Then it all begins anew.</summary>
    IEnumerable<Wait> ChargeBeam()
    {
        float casting = Seconds(SKILLFNC_VALUE_TYPE.CastingTime);
        float interval = Seconds(SKILLFNC_VALUE_TYPE.DotTime);
        var shot = new SHOT_DATA { data = m_Skill, org_id = m_OrgSkill };
        var (key, light) = BulletManager.ChargeBeamOf(data);
        Bullet? beam = null;
        try
        {
            while (true)
            {
                double end = GetTime() + function.Time;
                foreach (var muzzle in model.OrNull()?.tranBullet ?? [])
                    lights.Add(ShownEffect.Request(this, light, muzzle));
                yield return Wait.Seconds(casting, this);
                var place = tran.Position + m_Movement * BeamStart;
                PlayManager.ins.mgrEffect.ShowEffectBundle(
                    Utility.GetEffectName(BeamChange),
                    place,
                    result: null,
                    tran
                );
                beam = PlayManager.ins.mgrBullet.GetBullet(key);
                if (beam != null)
                {
                    bool isBlocked = Value(SKILLFNC_VALUE_TYPE.Piercing) != 0;
                    beam.ShowBeam(this, tran, place, m_Movement, shot, end, interval, isBlocked);
                    beam.PlayShotSound();
                }
                for (; GetTime() < end; SetTarget())
                    yield return Wait.Frame;
                EndBeam();
                yield return Wait.Seconds(m_SeupObjectData!.setup_skill_CallTime, this);
            }
        }
        finally
        {
            EndBeam();
        }

        void EndBeam()
        {
            foreach (var it in lights)
                it.End();
            lights.Clear();
            // The beam may have ended by itself, and its object fly for another ship.
            if (beam != null && beam.fieldAgent == this)
                beam.Hide(isCancel: false);
            beam = null;
        }
    }

    /// <summary>Fires missiles in the way that the skill's function names, again and again.</summary>
    IEnumerable<Wait> MissileTarget()
    {
        if (function.Func is not (FUNCTION.MissileGuidedBomb or FUNCTION.MultiGuidedMissileStep))
            Log.Once(
                LogKind.Warning,
                $"Turrets with the skill {m_Skill.id} fire nothing: they can't do {function.Func}."
            );
        var timer = new IntervalTimer(this);
        while (true)
        {
            SetTarget();
            if (function.Func == FUNCTION.MissileGuidedBomb)
                MissileGuidedBomb();
            else if (function.Func == FUNCTION.MultiGuidedMissileStep)
                StartRoutine(volley);
            yield return timer.After(m_SeupObjectData!.setup_skill_CallTime);
        }
    }

    /// <summary>Fires one missile that bursts over an area.</summary>
    void MissileGuidedBomb()
    {
        if (Launch(new SHOT_DATA { data = m_Skill, org_id = m_OrgSkill }) is not { } missile)
            return;
        int first = 0;
        Guide(missile, m_Target.OrNull() ?? NextAhead(ref first));
        if (function.TargetIgnoreYaxis && m_Skill.dis_follow == 0 && data.is_player)
            missile.tran.Rotation = Rotations.FromEuler(tran.Euler.X, 0, tran.Euler.Z);
        ShipSkill.Arm(missile, function, Area);
    }

    /// <summary>
    /// Fires groups of missiles that bow out to the sides: one at each enemy ahead, then the rest without a target.
    /// </summary>
    IEnumerable<Wait> MultiGuideMissileStep()
    {
        int count = Value(SKILLFNC_VALUE_TYPE.FireCount);
        int groups = Value(SKILLFNC_VALUE_TYPE.FireGroupCount);
        var shot = new SHOT_DATA { data = m_Skill, org_id = m_OrgSkill };
        bool curvesLeft = false;
        for (int group = 0; group < groups; group++)
        {
            for (int fired = 0, next = 0; fired < count; fired++)
            {
                var target = NextAhead(ref next);
                if (Launch(shot) is { } missile)
                {
                    Guide(missile, target);
                    ShipSkill.SendInCurve(missile, m_Skill.speed, curvesLeft);
                }
                target.OrNull()?.uiHP.OrNull()?.ShowAim(fired * AimDelay);
                curvesLeft = !curvesLeft;
                yield return Wait.Seconds(ShipSkill.DrawPause(), this);
            }
            yield return Wait.Seconds(Seconds(SKILLFNC_VALUE_TYPE.FireGroupIntervalTime), this);
        }
    }

    /// <summary>Fires one missile, with the debuffs of the skill. Returns null if none can fly.</summary>
    Bullet? Launch(SHOT_DATA shot)
    {
        var missile = PlayManager.ins.mgrBullet.ShotMissile(this, shot, m_Target);
        if (missile != null)
            missile.m_DeBuffList = ShipSkill.GetEnemyBuffList(function);
        return missile.OrNull();
    }

    /// <summary>Lets a missile follow a target, if there is one.</summary>
    void Guide(Bullet missile, FieldShip? target)
    {
        if (target != null)
            missile.SetTarget(target, m_Skill.dis_follow, value_follow_time: 0);
    }

    /// <summary>The next enemy ahead; null for none. Objects of enemies aim at the lead.</summary>
    /// <param name="next">The index from which to look for this one, and afterwards for another.</param>
    FieldShip? NextAhead(ref int next) =>
        data.is_player
            ? BattleSides.NextAhead(this, static (it, enemy) => it.IsAhead(enemy), ref next)
            : PlayManager.ins.player;
}
