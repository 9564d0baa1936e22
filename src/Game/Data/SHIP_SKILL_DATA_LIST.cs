namespace Vimra.Game;

/// <summary>A skill of a ship group that can be raised.</summary>
public class SHIP_SKILL_DATA
{
    /// <summary>The kind of the special skill.</summary>
    public const int Special = 1;

    /// <summary>The kind of the skill with which a ship takes over as the lead.</summary>
    public const int Change = 2;

    /// <summary>The kind of the guns.</summary>
    public const int Guns = 3;

    /// <summary>The kind of the second weapon.</summary>
    public const int Skill1 = 4;

    /// <summary>The kind of the third weapon.</summary>
    public const int Skill2 = 5;

    /// <summary>The kind of the first of four passive skills.</summary>
    public const int FirstPassive = 6;

    /// <summary>The kind of the last passive skill.</summary>
    public const int LastPassive = 9;

    public int Id;
    public int ShipGroupId;

    /// <summary>The account keeps the skill's level under this id.</summary>
    public int SkillId;

    /// <summary>One of the kinds above. <see cref="SHIP_DATA.GetSkillId"/> finds the ship's skill of each.</summary>
    public int SkillKind;

    /// <summary>The number under which the skill's levels stand within the ship group.</summary>
    public int SkillType;

    /// <summary>The stat that each value of a level raises.</summary>
    [Column("StatCode")]
    public SHIP_SKILL_LEVEL_DATA_LIST.STATCODE[] StatCodes = [];

    /// <summary>Not 0 if the ship comes with the skill. Others are learnt once their conditions are met.</summary>
    public int Is_ShipGetUnlock;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strShipSkill"/>.</summary>
    [Column("StringId")]
    public int StingId;

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resShipSkillIcons"/>.</summary>
    public int Icon;

    /// <summary>The sign of the shot, a row of <see cref="PLAY_DATA.resShipSkillIcons"/>; 0 for none.</summary>
    public int ProjectileIcon;

    /// <summary>Whether the skill is a buff that the ship always has.</summary>
    public bool IsPassive => SkillKind >= FirstPassive;
}

/// <summary>The skills of all ships, by id and by ship group.</summary>
public class SHIP_SKILL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHIP_SKILL_DATA> dic = [];
    public OrderedDictionary<int, List<SHIP_SKILL_DATA>> m_DicGroup = [];

    /// <summary>The skills of a group of ships; empty if it has none.</summary>
    public List<SHIP_SKILL_DATA> SkillsOf(int shipGroup) => m_DicGroup.GetValueOrDefault(shipGroup) ?? [];

    protected override void Load()
    {
        dic = TableReader.Read("ShipSkillData", (SHIP_SKILL_DATA row) => row.Id);
        m_DicGroup = dic.Values.InGroups(it => it.ShipGroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(30, InFirstRun = true)]
    public SHIP_SKILL_DATA_LIST dataShipSkill = new();
}
