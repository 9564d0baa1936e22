namespace Vimra.Game;

/// <summary>A skill of a ship group that can be raised.</summary>
public class SHIP_SKILL_DATA
{
    public int Id;
    public int ShipGroupId;

    /// <summary>The account keeps the skill's level under this id.</summary>
    public int SkillId;

    /// <summary>
    /// The kind of skill: 1 special skill, 2 change, 3 normal shot, 4 and 5 the two skills, 6 to 9 the passive ones.
    /// </summary>
    public int SkillKind;

    /// <summary>The number under which the skill's levels stand within the ship group.</summary>
    public int SkillType;

    /// <summary>The stat that each value of a level raises.</summary>
    [Column("StatCode")]
    public SHIP_SKILL_LEVEL_DATA_LIST.STATCODE[] StatCodes = [];

    public int Is_ShipGetUnlock;

    [Column("StringId")]
    public int StingId;
    public int Icon;
    public int ProjectileIcon;
}

/// <summary>The skills of all ships, by id and by ship group.</summary>
public class SHIP_SKILL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHIP_SKILL_DATA> dic = [];
    public OrderedDictionary<int, List<SHIP_SKILL_DATA>> m_DicGroup = [];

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
