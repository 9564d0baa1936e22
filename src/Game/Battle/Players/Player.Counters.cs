using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

// The counters of skills during a battle, and the start of the special skill.
public partial class Player
{
    /// <summary>Looks up which events the tag skill and the special skill count, and up to how many.</summary>
    public void CheckStackSkill(SHIP_DATA shipdata)
    {
        foreach (var (skill, kind, most) in Counting(shipdata.change_skill))
        {
            data.m_ChangeSkillId = skill;
            data.m_ChangeSkill = kind;
            data.m_ChangeSkillMax = most;
        }
        foreach (var (skill, kind, most) in Counting(shipdata.vimra_skill))
        {
            data.m_VimraSkillId = skill;
            data.m_VimraSkill = kind;
            data.m_VimraSkillMax = most;
        }
    }

    public void CheckHitCount() => Count(FUNCTION.IsHitCount);

    public void CheckKillCount() => Count(FUNCTION.KillCount);

    // These counters go one beyond their maximum.
    public void CheckDebrisCount() => Count(FUNCTION.DebrisCount, 1);

    public void CheckDebrisStack() => Stack(FUNCTION.DebrisStack);

    public void CheckTagSkack() => Stack(FUNCTION.TagStack);

    /// <summary>Adds a skill of a boost card. Ships without a bar on the display have no cards.</summary>
    public void AddBoostcard(BOOSTCARD_SKILL_DATA skillData, int idx_boost) =>
        boost?.AddBoostcardData(skillData, idx_boost);

    /// <summary>Fires the special skill, and the bonus skill with it soon after a change of ships.</summary>
    public bool SetVimra()
    {
        if (is_intro || m_IsDeathDirection || m_IsLastSkillMode != NoLastSkill || !CanStartSkill(data_ship.vimra_skill))
            return false;
        bool hasBonus = CheckBonusSkillPossible();
        if (hasBonus)
            Play.mgrUI.skillMSG.idxBonus = data_ship.bonus_skill;
        Play.mgrUI.skillMSG.ShowPilotCutIn(data_ship.vimra_skill, m_Target, !hasBonus);
        return true;
    }

    public bool CheckBonusSkillPossible() =>
        data_ship.bonus_skill >= 1
        && m_TagSkillTime > 0
        && GetTime() - m_TagSkillTime < data_ship.bonus_skill_apply_time;

    // If several buffs give the same bonus, only the highest counts.
    public void SetMissileDamageDownPer(float val) => m_MissileDamageDownPer = MathF.Max(m_MissileDamageDownPer, val);

    public void SetFromEliteDamageDownPer(float val) =>
        m_FromEliteDamageDownPer = MathF.Max(m_FromEliteDamageDownPer, val);

    public void SetLastAllySPUpPer(float val) => m_LastAllySPUpPer = MathF.Max(m_LastAllySPUpPer, val);

    public void SetLastAllyRecoveryPer(float val) => m_LastAllyRecoveryPer = MathF.Max(m_LastAllyRecoveryPer, val);

    public void SetLaserDamageDownPer(float val) => m_LaserDamageDownPer = MathF.Max(m_LaserDamageDownPer, val);

    public void SetKillDebrisUpPer(float val) => m_KillDebrisUpPer = MathF.Max(m_KillDebrisUpPer, val);

    public void SetKillScorePer(float val) => m_KillScorePer = val;

    /// <summary>The points that the ship's passive skill adds to the score of a kill.</summary>
    public float GetSkillScore(float val) => MathF.Round(m_KillScorePer * val);

    /// <summary>The distance at which a weapon finds targets: index 0 and 1 for the guns, 2 for missiles.</summary>
    public int GetTargetDistanceMax(int index)
    {
        float more =
            m_IsTargetDistanceMaxAll ? m_AddTargetDistanceMaxAll
            : index <= 1 ? m_AddTargetDistanceMaxLaser
            : 0;
        return (int)(data.TargetDistanceMax * more + data.TargetDistanceMax);
    }

    /// <param name="isSet">True when a buff begins; false when it ends, with val negative.</param>
    public void SetTargetDistanceMaxAll(float val, bool isSet)
    {
        m_AddTargetDistanceMaxAll += val;
        allRangeBuffs = Math.Max(allRangeBuffs + (isSet ? 1 : -1), 0);
        m_IsTargetDistanceMaxAll = allRangeBuffs > 0;
    }

    public void SetTargetDistanceMaxLaser(float val) => m_AddTargetDistanceMaxLaser += val;

    public void SetItemMagneticDegreePer(float val) => m_AddItemMagneticDegreePer += val;

    int allRangeBuffs;

    /// <summary>
    /// Finds, in a skill and those linked to it, the ones that count an event, and how many they count at most.
    /// </summary>
    List<(int Skill, FUNCTION Kind, int Most)> Counting(int first)
    {
        var tables = PLAY_DATA.ins;
        var found = new List<(int, FUNCTION, int)>();
        if (!tables.dataSkill.dic.TryGetValue(first, out var skill))
            return found;
        for (int left = skill.LinkCount; ; left--)
        {
            if (
                tables.dataSkillFnc.dic.TryGetValue(skill.function_id, out var acts)
                && acts.Func
                    is FUNCTION.TagStack
                        or FUNCTION.KillCount
                        or FUNCTION.IsHitCount
                        or FUNCTION.DebrisCount
                        or FUNCTION.DebrisStack
            )
                found.Add(
                    (
                        skill.id,
                        acts.Func,
                        GetSkillFncValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.MaxStackCount, acts, skill.id)
                    )
                );
            if (left <= 0 || !tables.dataSkill.dic.TryGetValue(skill.LinkSkill_Id, out skill))
                return found;
        }
    }

    void Count(FUNCTION kind, int beyond = 0)
    {
        if (data.m_ChangeSkill == kind && data.m_ChangeSkillCount < data.m_ChangeSkillMax + beyond)
            data.m_ChangeSkillCount++;
        if (data.m_VimraSkill == kind && data.m_VimraSkillCount < data.m_VimraSkillMax + beyond)
            data.m_VimraSkillCount++;
    }

    void Stack(FUNCTION kind)
    {
        if (data.m_ChangeSkill == kind && data.m_ChangeSkillStack <= data.m_ChangeSkillMax)
            data.m_ChangeSkillStack++;
        if (data.m_VimraSkill == kind && data.m_VimraSkillStack <= data.m_VimraSkillMax)
            data.m_VimraSkillStack++;
    }
}
