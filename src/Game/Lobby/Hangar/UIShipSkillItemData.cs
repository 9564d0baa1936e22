using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A skill of a ship, at its current level.</summary>
public sealed class UIShipSkillItemData
{
    /// <summary>The record id of the ship as text.</summary>
    public string m_ShipIndex => own.RecordID;

    public readonly SHIP_SKILL_DATA m_ShipSkillData;

    /// <summary>The skill's level; 0 if the ship hasn't learnt it.</summary>
    public readonly int m_SkillLevel;

    /// <summary>The cost and conditions of the next level, or of learning the skill; null at the highest level.</summary>
    public readonly SHIP_SKILL_LEVEL_DATA? Step;

    public readonly SHIP_DATA Ship;

    public UIShipSkillItemData(P_ShipData own, SHIP_DATA ship, SHIP_SKILL_DATA skill)
    {
        this.own = own;
        Ship = ship;
        m_ShipSkillData = skill;
        m_SkillLevel = own.SkillList.GetValueOrDefault($"{skill.SkillId}");
        Step = PLAY_DATA.ins.dataShipSkillLevel.StepAfter(skill, m_SkillLevel);
    }

    public STRING_DATA? Texts => PLAY_DATA.ins.strShipSkill.dic.GetValueOrDefault(m_ShipSkillData.StingId);

    public Sprite? Icon => UIModelThumbs.SkillIcon(m_ShipSkillData.Icon);

    /// <summary>Whether the player can raise the skill now. Another player's ship may have the same id as an own one.</summary>
    public bool IsUpgrade =>
        NetworkManager.ins.userData.ShipList.GetValueOrDefault(m_ShipIndex) == own
        && PLAY_DATA.ins.alram.GetShipUpgradeInfo(m_ShipIndex)?.IsShipSkillUpgrade(m_ShipSkillData) == true;

    /// <summary>The skill as the account has it now; null if the player doesn't have the ship any more.</summary>
    public UIShipSkillItemData? Renewed() =>
        NetworkManager.ins.userData.ShipList.TryGetValue(m_ShipIndex, out var now)
            ? new UIShipSkillItemData(now, Ship, m_ShipSkillData)
            : null;

    /// <summary>Why the skill can't have its next level, apart from credits.</summary>
    public IEnumerable<string> WhyNot() =>
        Step?.Unmet(Ship, own).Select(static it => Utility.Fill(Text.Strings(it.Text), it.Value)) ?? [];

    readonly P_ShipData own;
}
