using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;

namespace Vimra.Game;

// The special skill, which the player fires, and the tag skill, with which a ship begins after a change of ships.
public partial class Player
{
    /// <summary>Whether the ship fires its tag skill as soon as it comes in.</summary>
    public bool m_IsReadyTagSkill;

    /// <summary>The time of the last tag skill, by the ship's clock; 0 for none.</summary>
    public double m_TagSkillTime;

    /// <summary>Fires the special skill, and the bonus skill with it soon after a change of ships.</summary>
    public bool SetVimra()
    {
        if (is_intro || m_IsDeathDirection || m_IsLastSkillMode != NoLastSkill || !CanStartSkill(data_ship.vimra_skill))
            return false;
        bool hasBonus = CheckBonusSkillPossible();
        if (hasBonus)
            Battle.mgrUI.skillMSG.idxBonus = data_ship.bonus_skill;
        Battle.mgrUI.skillMSG.ShowPilotCutIn(data_ship.vimra_skill, m_Target, isSpecial: !hasBonus);
        return true;
    }

    public bool CheckBonusSkillPossible() =>
        data_ship.bonus_skill >= 1
        && m_TagSkillTime > 0
        && GetTime() - m_TagSkillTime < data_ship.bonus_skill_apply_time;

    /// <summary>Fires the tag skill if it is ready, once.</summary>
    /// <param name="isTag">
    /// Whether the skill comes with a change of ships. Only then does the result of the battle count it.
    /// </param>
    public void StartTagSkill(bool isTag)
    {
        if (!m_IsReadyTagSkill)
            return;
        m_IsReadyTagSkill = false;
        bool isLead = pos_index < Battle.list_player.Length;
        if (isLead && isTag)
            Battle.UseTag[pos_index]++;
        if (!SetSkill(data_ship.change_skill, m_Target))
            return;
        if (isLead)
        {
            SoundManager.Instance.UIPlaySound(TagSound);
            Battle.mgrStage.AddMissionCount(CODE.TagSkillUseCount, Utility.Interned($"{data_ship.ShipGroupId}"));
            CheckTagSkack();
        }
        m_TagSkillTime = GetTime();
    }

    /// <summary>Adds a skill of a boost card. Ships without a bar on the display have no cards.</summary>
    public void AddBoostcard(BOOSTCARD_SKILL_DATA skillData, int idx_boost) =>
        boost?.AddBoostcardData(skillData, idx_boost);

    /// <summary>Ends the ship's skills, drops its targets and ends a stun.</summary>
    public void SkillReset()
    {
        m_Target = m_TargetSub = null;
        HideSkillFunction(isListReset: true);
        EndEMP();
    }

    const int TagSound = 90034;
}
