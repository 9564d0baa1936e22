using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The skills of a ship as small signs. A press explains one.</summary>
public sealed class UIShipSkills : Component
{
    public UILobbyShipSkillIcon[] m_SkillIcons = [];
    public ButtonObject[] m_SkillIconBtns = [];

    /// <summary>Called with a skill, its level and the ship's id when its sign is pressed.</summary>
    public Action<SHIP_SKILL_DATA, int, int>? Pressed;

    /// <param name="own">The owner's data of the ship; null if there is none.</param>
    public void SetShip(SHIP_DATA ship, P_ShipData? own)
    {
        var skills = PLAY_DATA.ins.dataShipSkill.SkillsOf(ship.ShipGroupId);
        for (int i = 0; i < m_SkillIcons.Length; i++)
        {
            m_SkillIcons[i].SetActive(i < skills.Count);
            if (i >= skills.Count)
                continue;
            var skill = skills[i];
            int level = own?.SkillList.GetValueOrDefault($"{skill.SkillId}") ?? 0;
            m_SkillIcons[i].SetData(skill, isLearnt: level > 0);
            m_SkillIconBtns[i].fncOnClick = _ => Pressed?.Invoke(skill, level, ship.id);
        }
    }
}

/// <summary>The sign of one skill.</summary>
public sealed class UILobbyShipSkillIcon : Component
{
    public Image imgIcon;

    /// <summary>Dims a skill that the ship hasn't learnt yet.</summary>
    public Node objBlack;

    public void SetData(SHIP_SKILL_DATA skill, bool isLearnt)
    {
        imgIcon.Sprite = UIModelThumbs.SkillIcon(skill.Icon);
        objBlack.SetActive(!isLearnt);
    }
}
