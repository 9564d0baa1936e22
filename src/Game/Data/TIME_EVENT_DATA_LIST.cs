namespace Vimra.Game;

/// <summary>The parts of the game in which a bonus for a while can hold.</summary>
public enum HotTimeEventType
{
    CampaignEvent,
    ScoutEvent,
    EpicEvent,
    BattleRecordEvent,
    ChallengeEvent,
    DailyBattleEvent,
    BattleOperationEvent,
    Max,
}

/// <summary>The values that a bonus for a while can change.</summary>
public enum HotTimeEventCodeType
{
    AccountEXPUp,
    ShipSXPUp,
    CreditUp,
    PTDown,
    RewardUp,
    CPUp,
    Max,
}

/// <summary>A bonus for a while. Entries of the four arrays with the same index belong together.</summary>
public sealed class TIME_EVENT_DATA
{
    public int Id;

    [Column("Type")]
    public int type;

    [Column("EventTime")]
    public int eventTime;

    [NoColumn]
    public HotTimeEventType[] conditionCodes = [];

    /// <summary>Up to three numbers, joined by '_'.</summary>
    [NoColumn]
    public string[] conditionValues = [];

    [NoColumn]
    public HotTimeEventCodeType[] eventCodes = [];

    [NoColumn]
    public int[] eventValues = [];

    [Column("IsEvent")]
    public bool isEvent;

    [Column("String")]
    public int stringId;

    [Numbered]
    public Entry[] Entries = [];

    /// <summary>One bonus, as the table has it. A name of "0" stands for nothing, although both enums have a member 0.</summary>
    public sealed class Entry
    {
        public string Condition = "";
        public string ConditionValue = "";
        public string EventCode = "";
        public int EventValue;

        internal bool IsComplete => Named<HotTimeEventType>(Condition) && Named<HotTimeEventCodeType>(EventCode);

        static bool Named<T>(string name)
            where T : struct, Enum => name != "Max" && Enum.GetNames<T>().Contains(name);
    }

    internal void ReadEntries()
    {
        Entry[] all = [.. Entries.Where(entry => entry.IsComplete)];
        conditionCodes = [.. all.Select(entry => Enum.Parse<HotTimeEventType>(entry.Condition))];
        conditionValues = [.. all.Select(entry => entry.ConditionValue)];
        eventCodes = [.. all.Select(entry => Enum.Parse<HotTimeEventCodeType>(entry.EventCode))];
        eventValues = [.. all.Select(entry => entry.EventValue)];
    }
}

/// <summary>The bonuses that the server can run for a while.</summary>
public sealed class TIME_EVENT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TIME_EVENT_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("TimeEventData", (TIME_EVENT_DATA row) => row.Id);
        foreach (var row in dic.Values)
            row.ReadEntries();
    }
}

public partial class PLAY_DATA
{
    [Table(63)]
    public TIME_EVENT_DATA_LIST dataTimeEvent = new();
}
