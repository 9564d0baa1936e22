namespace Vimra.Game;

/// <summary>The number by which a value is divided before players read it.</summary>
public class SKILL_UPGRADE_CODE_DATA
{
    public int Id;

    /// <summary>The stat whose value is divided.</summary>
    public SHIP_SKILL_LEVEL_DATA_LIST.STATCODE SkillUpgradeCode;

    /// <summary>The only buff for which the number holds; None for all others.</summary>
    public BUFF_DATA_LIST.BUFF_CODE BuffCode;
    public float Dividing_value;
}

/// <summary>The divisors of skill levels and buffs.</summary>
public class SKILL_UPGRADE_CODE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<
        SHIP_SKILL_LEVEL_DATA_LIST.STATCODE,
        OrderedDictionary<BUFF_DATA_LIST.BUFF_CODE, SKILL_UPGRADE_CODE_DATA>
    > dic = [];

    /// <summary>The divisors of a buff's two values; 0 where there is none.</summary>
    public Dictionary<BUFF_DATA_LIST.BUFF_CODE, float[]> m_DicBuffValus = [];

    protected override void Load()
    {
        dic = [];
        m_DicBuffValus = [];
        foreach (var row in TableReader.Read<SKILL_UPGRADE_CODE_DATA>("SkillUpgradeCodeValueData"))
        {
            if (!dic.GetOrAdd(row.SkillUpgradeCode).TryAdd(row.BuffCode, row))
            {
                TableReader.Report(
                    "SkillUpgradeCodeValueData",
                    0,
                    "",
                    $"There is a second row {row.SkillUpgradeCode}, {row.BuffCode}."
                );
                continue;
            }
            int value = row.SkillUpgradeCode switch
            {
                SHIP_SKILL_LEVEL_DATA_LIST.STATCODE.Add_Buff_Value1 => 0,
                SHIP_SKILL_LEVEL_DATA_LIST.STATCODE.Add_Buff_Value2 => 1,
                _ => -1,
            };
            if (value < 0 || row.BuffCode == BUFF_DATA_LIST.BUFF_CODE.None)
                continue;
            if (!m_DicBuffValus.TryGetValue(row.BuffCode, out var divisors))
                m_DicBuffValus.Add(row.BuffCode, divisors = new float[2]);
            divisors[value] = row.Dividing_value;
        }
    }

    /// <summary>A value of a buff as players read it.</summary>
    /// <param name="place">0 for its first value, 1 for the second.</param>
    public string Shown(BUFF_DATA_LIST.BUFF_CODE code, float value, int place = 0) =>
        Utility.Shown(
            m_DicBuffValus.TryGetValue(code, out var divisors) && divisors[place] != 0 ? value / divisors[place] : value
        );
}

public partial class PLAY_DATA
{
    [Table(46, InFirstRun = true)]
    public SKILL_UPGRADE_CODE_DATA_LIST dataSkillUpgradeCode = new();
}
