namespace Vimra.Game;

/// <summary>A level of a ship's skill, with its conditions and the values that it raises.</summary>
public class SHIP_SKILL_LEVEL_DATA
{
    public int Id;
    public int ShipGroupId;

    /// <summary>The skill, a <see cref="SHIP_SKILL_DATA.SkillType"/>.</summary>
    public int SkillType;

    /// <summary>For the people who write the table: the place among the rows of the skill counts.</summary>
    public int Level;

    /// <summary>The credits for the next level.</summary>
    public int Cost;

    /// <summary>The ship's level that the next level takes.</summary>
    public int Condition_ShipLevel;

    /// <summary>The ship's grade that the next level takes.</summary>
    public int Condition_Grade;

    /// <summary>The mission of the ship whose reward must have been taken for the next level; below 1 for none.</summary>
    public int Condition_MissionId;

    /// <summary>The amount that the level adds to each of the skill's <see cref="SHIP_SKILL_DATA.StatCodes"/>.</summary>
    [Column("Value")]
    public int[] Values = [];

    /// <summary>Whether a ship meets the conditions for the next level, or for learning the skill if this is the first.</summary>
    public bool IsOpenFor(SHIP_DATA ship, P_ShipData own) => !Unmet(ship, own).Any();

    /// <summary>The conditions that a ship doesn't meet: the key of a text, with the value that it takes.</summary>
    public IEnumerable<(string Text, int Value)> Unmet(SHIP_DATA ship, P_ShipData own)
    {
        if (ship.Grade < Condition_Grade)
            yield return ("SM_LimitShipGrade", Condition_Grade);
        if (own.Level < Condition_ShipLevel)
            yield return ("SM_LimitShipLevel", Condition_ShipLevel);
        if (Condition_MissionId > 0 && !own.RewardedMissionList.Contains($"{Condition_MissionId}"))
            yield return ("SM_LimitShipMission", Condition_MissionId);
    }
}

/// <summary>All levels, by ship group and skill type. The first one of a list is level 1.</summary>
public partial class SHIP_SKILL_LEVEL_DATA_LIST : DataClassParent
{
    /// <summary>By ship group, then by skill type.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<SHIP_SKILL_LEVEL_DATA>>> m_Dic = [];

    /// <summary>The levels of a skill; null if the table has none.</summary>
    public List<SHIP_SKILL_LEVEL_DATA>? LevelsOf(SHIP_SKILL_DATA skill) =>
        m_Dic.GetValueOrDefault(skill.ShipGroupId)?.GetValueOrDefault(skill.SkillType);

    /// <summary>The values of a skill at a level; empty if there is no such level, such as 0.</summary>
    public int[] ValuesAt(SHIP_SKILL_DATA skill, int level) =>
        LevelsOf(skill)?.ElementAtOrDefault(level - 1)?.Values ?? [];

    /// <summary>
    /// The row with the cost and conditions of a skill's next level, or of learning the skill; null at the highest level.
    /// </summary>
    /// <param name="level">The skill's level; 0 if the ship hasn't learnt it.</param>
    public SHIP_SKILL_LEVEL_DATA? StepAfter(SHIP_SKILL_DATA skill, int level)
    {
        var levels = LevelsOf(skill);
        // Each row has what the next level asks for. The first one also tells how the skill is learnt.
        return level < levels?.Count ? levels[Math.Max(level, 1) - 1] : null;
    }

    protected override void Load()
    {
        m_Dic = [];
        foreach (var level in TableReader.Read<SHIP_SKILL_LEVEL_DATA>("ShipSkillLevelData"))
            m_Dic.GetOrAdd(level.ShipGroupId).GetOrAdd(level.SkillType).Add(level);
    }

    /// <summary>
    /// Puts the values of a level into the skill's text, as players read them. Without such a level the text stays.
    /// </summary>
    public string GetValueString(string str, SHIP_SKILL_DATA skill, int lv)
    {
        int[] values = ValuesAt(skill, lv);
        for (int i = 0; i < values.Length; i++)
        {
            float divisor = i < skill.StatCodes.Length ? Divisor(skill, skill.StatCodes[i]) : 0;
            str = str.Replace($"{{{i}}}", Utility.Shown(divisor == 0 ? values[i] : values[i] / divisor));
        }
        return str;
    }

    /// <summary>The number by which a value is divided for players; 0 to leave it.</summary>
    static float Divisor(SHIP_SKILL_DATA skill, STATCODE code)
    {
        if (!PLAY_DATA.ins.dataSkillUpgradeCode.dic.TryGetValue(code, out var ofCode))
            return 0;
        // Only the values of buffs differ from buff to buff.
        var buff =
            ofCode.Count > 1 && code is STATCODE.Add_Buff_Value1 or STATCODE.Add_Buff_Value2
                ? BuffOf(skill)?.BuffCode ?? BUFF_DATA_LIST.BUFF_CODE.None
                : BUFF_DATA_LIST.BUFF_CODE.None;
        return ofCode.TryGetValue(buff, out var row) || ofCode.TryGetValue(BUFF_DATA_LIST.BUFF_CODE.None, out row)
            ? row.Dividing_value
            : 0;
    }

    /// <summary>The buff that a skill of a ship gives or is.</summary>
    static BUFF_DATA? BuffOf(SHIP_SKILL_DATA skill)
    {
        var data = PLAY_DATA.ins;
        if (data.dataShip.GetShipDataToGroupID(skill.ShipGroupId) is not { } ship)
            return null;
        int id = ship.GetSkillId(skill.SkillKind);
        if (!skill.IsPassive)
            id =
                data.dataSkill.dic.TryGetValue(id, out var shot)
                && data.dataSkillFnc.dic.TryGetValue(shot.function_id, out var function)
                && function.Types is [SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.SkillBuffDataID, ..]
                    ? function.Values[0]
                    : 0;
        return data.dataBuff.m_Dic.GetValueOrDefault(id);
    }
}

public partial class PLAY_DATA
{
    [Table(29)]
    public SHIP_SKILL_LEVEL_DATA_LIST dataShipSkillLevel = new();
}
