using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The skills of a ship as small signs. A press explains one; those that it hasn't learnt yet are dim.</summary>
public sealed class UIShipSkills : Component
{
    public ButtonObject[] m_SkillIconBtns = [];
    public Image[] m_SkillIcons = [];
    public Node[] m_SkillNoAct = [];

    /// <summary>Gets a skill, its level and the ship when its sign is pressed.</summary>
    public Action<SHIP_SKILL_DATA, int, int>? Pressed;

    /// <param name="own">What its owner has of it.</param>
    public void SetShip(SHIP_DATA ship, P_ShipData? own)
    {
        var skills = PLAY_DATA.ins.dataShipSkill.m_DicGroup.GetValueOrDefault(ship.ShipGroupId) ?? [];
        for (int i = 0; i < m_SkillIconBtns.Length; i++)
        {
            m_SkillIconBtns[i].SetActive(i < skills.Count);
            if (i >= skills.Count)
                continue;
            var skill = skills[i];
            int level = own?.SkillList.GetValueOrDefault($"{skill.SkillId}") ?? 0;
            m_SkillIcons[i].Sprite = UIModelThumbs.Current?.GetShipSkillIcon(
                PLAY_DATA.ins.resShipSkillIcons.NameOf(skill.Icon)
            );
            m_SkillNoAct[i].SetActive(level == 0);
            m_SkillIconBtns[i].fncOnClick = _ => Pressed?.Invoke(skill, level, ship.id);
        }
    }
}
