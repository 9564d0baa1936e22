using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// How skills begin and end.
public partial class ShipSkill
{
    /// <summary>Starts a skill. Returns false if it can't start now, or has no function of its own.</summary>
    /// <param name="valueTarget">The target, for skills that only shoot; null for none.</param>
    /// <param name="aim_type">One of <see cref="Aims"/>.</param>
    /// <param name="org_skill">The skill whose levels count; -1 for itself.</param>
    /// <param name="is_check">Whether this only asks, as <see cref="CanStartSkill(int)"/> does.</param>
    /// <param name="shot_index">The muzzle, for skills that only shoot.</param>
    public bool SetSkill(
        int skill_id,
        FieldShip? valueTarget = null,
        int aim_type = Aims.WithPilot,
        int org_skill = -1,
        bool is_check = false,
        int shot_index = 0
    )
    {
        if (is_check)
            return CanStartSkill(skill_id);
        return SkillOf(skill_id) is { } skill && SetSkill(skill, valueTarget, aim_type, org_skill, shot_index);
    }

    /// <summary>Whether a skill has a function that could start now.</summary>
    public bool CanStartSkill(int skill_id) => SkillOf(skill_id) is { } skill && CanStartSkill(skill);

    public bool CanStartSkill(SKILL_DATA skill) => FunctionOf(skill) is { } function && !IsRunning(function);

    public bool SetSkill(
        SKILL_DATA value_data,
        FieldShip? valueTarget = null,
        int aim_type = Aims.WithPilot,
        int org_skill = -1,
        int shot_index = 0
    )
    {
        var fnc = FunctionOf(value_data);
        if (fnc is not null && IsRunning(fnc))
            return false;
        var start = new SkillStarting(
            fnc,
            value_data,
            valueTarget.OrNull(),
            aim_type,
            org_skill == -1 ? value_data.id : org_skill,
            fnc is null ? shot_index : 0
        );
        if (value_data.HasWarningLine)
            StartRoutine(warning.With(start));
        else
            SkillStart(start, hasWarned: false);
        return fnc is not null;
    }

    /// <summary>Ends all that the ship's skills are doing.</summary>
    /// <param name="isListReset">Whether linked skills that are still to come are forgotten, too.</param>
    public void HideSkillFunction(bool isListReset)
    {
        if (PlayManager.ins == null)
            return;
        if (isListReset)
            listSkillNext.Clear();
        // Each skill gives back in its finally what it took.
        StopRoutines();
        m_DoingFuncTimes.Clear();
        ClearBulletDebuffs();
        ResetSkillData();
        m_SkillAction = null;
        HideFrontShield();
        EndEngineBooster();
        m_EffectObjLoop.OrNull()?.Hide(isShowEndEffect: true);
        m_EffectObjLoop = null;
    }

    // Rows of the table of effects.
    const int VimraStartEffect = 222;
    const int WarningLineEffect = 224;

    /// <summary>A row of the table of sounds.</summary>
    const int AimedAtSound = 90007;

    // Seconds that a ship stays after its last skill.
    const float LastSkillLonger = 3.5f;

    /// <summary>For each kind of skills that takes time, the steps of this ship.</summary>
    internal readonly List<SkillKind.Run> RunningKinds;

    /// <summary>The time at which each running function ends, by the id of its row.</summary>
    readonly Dictionary<int, double> m_DoingFuncTimes = new(8);

    // The steps around a skill: its warning line, its start, its animation for some seconds, and its view of the battle.
    readonly RoutinePool<SkillStarting> warning;
    readonly RoutinePool<SkillUse> starting;
    readonly RoutinePool<float> moving;
    readonly RoutinePool<(float Time, int Index)> viewing;

    /// <summary>A skill that is about to start.</summary>
    /// <param name="Function">The skill's function; null for skills that only shoot.</param>
    /// <param name="Aim">One of <see cref="Aims"/>.</param>
    /// <param name="OrgSkill">The skill whose levels count.</param>
    /// <param name="Muzzle">The index of the muzzle, for skills that only shoot.</param>
    readonly record struct SkillStarting(
        SKILLFUNCTION_DATA? Function,
        SKILL_DATA Skill,
        FieldShip? Target,
        int Aim,
        int OrgSkill,
        int Muzzle
    );

    /// <summary>The row of a skill; null if there is none, which is logged once.</summary>
    static SKILL_DATA? SkillOf(int id)
    {
        if (PLAY_DATA.ins.dataSkill.dic.TryGetValue(id, out var skill))
            return skill;
        if (id > 0)
            Log.Once(LogKind.Warning, $"There is no skill {id}.");
        return null;
    }

    /// <summary>The function of a skill; null for skills that only shoot.</summary>
    static SKILLFUNCTION_DATA? FunctionOf(SKILL_DATA skill) =>
        PLAY_DATA.ins.dataSkillFnc.dic.GetValueOrDefault(skill.function_id);

    /// <summary>Whether the time of a function isn't over yet.</summary>
    bool IsRunning(SKILLFUNCTION_DATA function) =>
        m_DoingFuncTimes.TryGetValue(function.Id, out double end) && end > GetTime();

    /// <summary>Whether this is the special skill of a ship that the player leads.</summary>
    bool IsVimraSkill(SKILL_DATA skill) =>
        data.type == PLAYER_TYPE.Player && this is Player { data_ship: { } row } && row.vimra_skill == skill.id;

    /// <summary>
    /// Shows a line that warns of the attack, then starts the skill. If the ship is destroyed meanwhile, the skill doesn't start.
    /// </summary>
    IEnumerable<Wait> PrecursorLine(RoutinePool<SkillStarting> its)
    {
        var start = its.Argument;
        var skill = start.Skill;
        float time = skill.SignAlarm_Time * 0.001f;
        var muzzle = GetMuzzles(skill) is [var first, ..] ? first : tranBody;
        var line = ShownEffect.Request(this, WarningLineEffect, muzzle);
        Routine? mark = null;
        bool isDue = false;
        try
        {
            yield return line.Arrival;
            line.Effect.OrNull()?.m_WarringLine.OrNull()?.Show(time, this, muzzle, skill.AttackPoint_Xaxis, skill);
            SoundManager.PlayAt(AimedAtSound, muzzle.Position);
            mark = Warn(start);
            for (double due = GetTime() + time; GetTime() < due; )
            {
                if (IsDown)
                    yield break;
                yield return Wait.Frame;
            }
            isDue = true;
        }
        finally
        {
            line.End();
            if (!isDue)
                mark?.Stop();
        }
        // The shot leaves from the muzzle that the line has shown.
        SkillStart(start with { Muzzle = 0 }, hasWarned: true);
    }

    /// <summary>Marks a dangerous attack for the player. Returns null if there is nothing to mark.</summary>
    Routine? Warn(SkillStarting start)
    {
        if (!start.Skill.IsDangerous)
            return null;
        uiHP.OrNull()?.ShowDangerAlarm();
        var alarm = PlayManager.ins.mgrUI.uiDangerAlarm;
        if (start.Skill.dis_follow == 0)
            return alarm.Set_WarningUI(start.Skill, bullet: null);
        return start is { Skill.dis_follow: > 0, Function: { } fnc }
            ? alarm.Set_FollowAim(fnc.GetTime(data, start.OrgSkill))
            : null;
    }

    /// <summary>Starts a skill now: it shoots, or its function runs.</summary>
    /// <param name="hasWarned">Whether the player has been warned of it already.</param>
    void SkillStart(SkillStarting start, bool hasWarned)
    {
        if (start.Function is not { } fnc)
        {
            ShootOnce(start);
            SetLinkSkill(start.Skill);
            return;
        }
        float time = fnc.GetTime(data, start.OrgSkill);
        if (time != 0)
            HoldGuns(fnc, time);
        if (!hasWarned)
            Warn(start);
        float lastTime = fnc.GetLastSPTime(data, start.OrgSkill);
        if (m_IsLastSkillMode == LastSkillGranted && IsVimraSkill(start.Skill) && lastTime != -1)
        {
            m_DoingFuncTimes[fnc.Id] = GetTime() + lastTime + LastSkillLonger;
            m_IsLastSkillMode = LastSkillRuns;
        }
        else
            m_DoingFuncTimes[fnc.Id] = GetTime() + time;
        StartRoutine(starting.With(new(fnc, start.Skill, start.OrgSkill)));
    }

    /// <summary>Fires a skill that does nothing but shoot.</summary>
    void ShootOnce(SkillStarting start)
    {
        int muzzles = start.Skill.type switch
        {
            SKILL_DATA.NextGun => modelinterface.OrNull()?.tranBullet.Length ?? 0,
            SKILL_DATA.NextLauncher => modelinterface.OrNull()?.tranMissile.Length ?? 0,
            _ => 0,
        };
        var shot = ShotOf(start.Skill, start.OrgSkill);
        shot.bullet_index = muzzles > 0 ? start.Muzzle % muzzles : start.Muzzle;
        PlayManager.ins.mgrBullet.Shot(this, data, shot, start.Target, debuff: null, start.Aim);
    }

    /// <summary>Holds back the guns that may not fire while the skill runs.</summary>
    void HoldGuns(SKILLFUNCTION_DATA fnc, float time)
    {
        for (int gun = 0; gun < Math.Min(fnc.is_Skill.Length, shotData.Count); gun++)
        {
            shotData[gun].is_do = fnc.is_Skill[gun];
            if (!fnc.is_Skill[gun])
                normal_time_add = GetTime() + time;
        }
    }

    /// <summary>
    /// Starts the function of a skill, after what comes before it, and then all that a skill brings besides. For a last skill,
    /// this goes on until the function has ended.
    /// </summary>
    IEnumerable<Wait> CoSkillStart(RoutinePool<SkillUse> its)
    {
        var use = its.Argument;
        var (fnc, skill, org_skill) = use;
        bool isVimra = IsVimraSkill(skill);
        bool isLast = isVimra && m_IsLastSkillMode != NoLastSkill;
        m_IsInvincible = true;
        try
        {
            if (isLast)
                yield return Wait.For(StartRoutine(Resurrection(fnc)));
            int delay = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Op_SkillStartDelay, fnc, org_skill);
            if (delay > 0)
                yield return Wait.Seconds(delay * 0.001f, this);
        }
        finally
        {
            m_IsInvincible = false;
        }
        if (isVimra)
            ShowVimraStart();
        if (isLast)
            StartRoutine(shielding.With(UntilHidden));
        float aniTime = shipAni?.SetAnimation(skill.Ani_Id, fnc.GetTime(data, org_skill)) ?? 0;
        if (isVimra && aniTime != 0 && !m_IsPlaySkillAni)
            StartRoutine(moving.With(aniTime));

        var running = SkillKind.Of(fnc.Func)?.Start(this, use) ?? default;

        Once.Call(ref m_SkillAction);
        OtherSkillFnc(fnc, skill, org_skill);
        ResetUsedCounts();
        SetLinkSkill(skill);

        if (!isLast || m_IsLastSkillMode != LastSkillGranted)
            yield break;
        yield return Wait.For(running);
        m_IsLastSkillMode = LastSkillRuns;
    }

    /// <summary>Lets the counts begin anew that the buffs of a skill have used up.</summary>
    void ResetUsedCounts()
    {
        if (data.m_ChangeSkillCountInit)
        {
            data.m_ChangeSkillCountInit = false;
            data.m_ChangeSkillCount = 0;
        }
        if (data.m_VimraSkillCountInit)
        {
            data.m_VimraSkillCountInit = false;
            data.m_VimraSkillCount = 0;
        }
    }

    /// <summary>Shows light that gathers about the lead, and removes every shot of the enemies.</summary>
    static void ShowVimraStart()
    {
        var battle = PlayManager.ins;
        if (battle.player.OrNull() is { } lead)
            ShownEffect.Request(lead, VimraStartEffect, lead.tran);
        battle.mgrBullet.BombEnemyBullet();
    }

    /// <summary>Tells for some seconds that the ship plays the animation of its special skill.</summary>
    IEnumerable<Wait> PlaySkillAni(RoutinePool<float> its)
    {
        m_IsPlaySkillAni = true;
        try
        {
            yield return Wait.Seconds(its.Argument);
        }
        finally
        {
            m_IsPlaySkillAni = false;
        }
    }

    /// <summary>Does what a skill brings besides: buffs for the ship itself, and another view.</summary>
    void OtherSkillFnc(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        float time = fnc.GetTime(data, org_skill);
        bool isStronger = false;
        for (int i = 0; i < fnc.Types.Length; i++)
            switch (fnc.Types[i])
            {
                case SKILLFNC_VALUE_TYPE.SkillBuffDataID
                    when PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(fnc.Values[i], out var buff)
                        && buff.ApplyTo != BUFF_DATA_LIST.ApplyToEnemies:
                    AddBuffListCheck(buff, data, skill, org_skill, damagepower: 0, power2: -1, isApplyTo: false);
                    isStronger = true;
                    break;
                case SKILLFNC_VALUE_TYPE.Op_CameraDataID:
                    SetChangeCamera(time, fnc.Values[i]);
                    break;
            }
        if (isStronger && IsPlayerSide)
            PlayManager.ins.m_PlayerSpecialSkill.SetBreakThroughCriticalPoint(data_air.id, skill, time);
    }

    /// <summary>Forgets the functions whose time is over, so that they can start again.</summary>
    void EndSkills(double now)
    {
        foreach (var (function, end) in m_DoingFuncTimes)
            if (end <= now)
                m_DoingFuncTimes.Remove(function);
    }
}
