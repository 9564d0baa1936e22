namespace Vimra.Game;

/// <summary>The way in which a stat of ships is shown.</summary>
public sealed class STAT_OPTION_DATA
{
    public const int Percent = 1;
    public const int Seconds = 2;

    public StatCode Code;

    /// <summary>Not 0 when the details of a ship list it.</summary>
    public int Is_View;

    /// <summary>The group of stats in which the details list it.</summary>
    [Column("Stat_Type")]
    public STAT_OPTION_DATA_LIST.SubType StatType;

    /// <summary>The unit: <see cref="Percent"/>, <see cref="Seconds"/>, or 0 for a plain number.</summary>
    public int Value_Type;

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resUIIcons"/>; below 1 for none.</summary>
    public int Icon;
}

/// <summary>How the stats of ships are shown.</summary>
public sealed class STAT_OPTION_DATA_LIST : DataClassParent
{
    /// <summary>The word for seconds, a row of <see cref="PLAY_DATA.strUI"/>.</summary>
    internal const int WordForSeconds = 28;

    public enum SubType
    {
        none,
        attack,
        shield,
        special,
        max,
    }

    public OrderedDictionary<StatCode, STAT_OPTION_DATA> dic = [];
    public List<STAT_OPTION_DATA> list = [];

    /// <summary>The stats that the details of a ship list, by group.</summary>
    public OrderedDictionary<SubType, List<STAT_OPTION_DATA>> dicSubType = [];

    protected override void Load()
    {
        dic = TableReader.Read("StatOptionData", (STAT_OPTION_DATA row) => row.Code);
        list = [.. dic.Values];
        dicSubType = list.Where(row => row.StatType != SubType.none && row.Is_View != 0).InGroups(row => row.StatType);
    }

    /// <summary>A value with its unit.</summary>
    /// <param name="type">A value of <see cref="STAT_OPTION_DATA.Value_Type"/>.</param>
    public static string GetString(string str, int type) =>
        type switch
        {
            STAT_OPTION_DATA.Percent => $"{str} %",
            STAT_OPTION_DATA.Seconds => str + PLAY_DATA.ins.setUI.GetUIString(WordForSeconds),
            _ => str,
        };
}

public partial class PLAY_DATA
{
    [Table(43)]
    public STAT_OPTION_DATA_LIST dataStatOption = new();
}
