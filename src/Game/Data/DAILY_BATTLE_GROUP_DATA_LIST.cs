namespace Vimra.Game;

/// <summary>A kind of daily battle for one side.</summary>
public sealed class DAILY_BATTLE_GROUP_DATA
{
    public int GroupId;
    public DAILY_BATTLE_GROUP_DATA_LIST.DailyType Type;

    [Column("Side_Type")]
    public SideType Side;

    /// <summary>The content that must be open for these battles.</summary>
    public UNLOCK_CONTENTS Content =>
        Side == SideType.LightSide ? UNLOCK_CONTENTS.DailyLight : UNLOCK_CONTENTS.DailyDark;

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    [Column("ChargeID")]
    public int ChargerId;

    /// <summary>Whether the battles can be flown on each weekday, from Monday to Sunday.</summary>
    [Column("Is_Mon", Slot = 1)]
    [Column("Is_Tue", Slot = 2)]
    [Column("Is_Wed", Slot = 3)]
    [Column("Is_Thu", Slot = 4)]
    [Column("Is_Fri", Slot = 5)]
    [Column("Is_Sat", Slot = 6)]
    [Column("Is_Sun", Slot = 7)]
    public bool[] IsOpenDay = new bool[7];

    /// <summary>Whether the battles can be flown on the day of a time.</summary>
    public bool IsOpenOn(DateTime time) => IsOpenDay.ElementAtOrDefault(DAILY_BATTLE_STAGE_DATA_LIST.DayOf(time));

    [Column("Image")]
    public string Img = "";
    public string Icon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strDailyBattleGroup"/>.</summary>
    [Column("String")]
    public int StringId;

    /// <summary>The name of the battle in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(StringId, PLAY_DATA.ins.strDailyBattleGroup, isName: true);
}

/// <summary>The daily battles by kind.</summary>
public sealed class DAILY_BATTLE_GROUP_DATA_LIST : DataClassParent
{
    /// <summary>The kinds of daily battles, by what they bring.</summary>
    public enum DailyType
    {
        None,
        Daily_Credit,
        Daily_Parts,

        /// <summary>Flight logs, which give experience to ships.</summary>
        Daily_SxpItem,
        max,
    }

    public OrderedDictionary<int, DAILY_BATTLE_GROUP_DATA> dic = [];
    public OrderedDictionary<SideType, List<DAILY_BATTLE_GROUP_DATA>> dicSide = [];

    protected override void Load()
    {
        dic = TableReader.Read("DailyBattleGroupData", (DAILY_BATTLE_GROUP_DATA group) => group.GroupId);
        dicSide = dic.Values.InGroups(group => group.Side);
    }
}

public partial class PLAY_DATA
{
    [Table(80)]
    public DAILY_BATTLE_GROUP_DATA_LIST dataDailyBattleGroup = new();
}
