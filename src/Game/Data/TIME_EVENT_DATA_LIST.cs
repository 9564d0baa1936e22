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

    /// <summary>More experience for ships.</summary>
    ShipSXPUp,
    CreditUp,

    /// <summary>Less fuel for each flight.</summary>
    PTDown,
    RewardUp,

    /// <summary>More league points.</summary>
    CPUp,
    Max,
}

/// <summary>A bonus for a while. Entries of the four arrays with the same index belong together.</summary>
public class TIME_EVENT_DATA
{
    public int Id;

    /// <summary>Not read by the game.</summary>
    [Column("Type")]
    public int type;

    /// <summary>The minutes for which the bonus holds.</summary>
    [Column("EventTime")]
    public int eventTime;

    /// <summary>The part of the game in which each bonus holds.</summary>
    [NoColumn]
    public HotTimeEventType[] conditionCodes = [];

    /// <summary>The side, and two narrower limits that depend on the part of the game, joined by '_'; 0 for any.</summary>
    [NoColumn]
    public string[] conditionValues = [];

    /// <summary>The value that each bonus changes.</summary>
    [NoColumn]
    public HotTimeEventCodeType[] eventCodes = [];

    /// <summary>The percentage of each change.</summary>
    [NoColumn]
    public int[] eventValues = [];

    /// <summary>Whether the server runs the bonus.</summary>
    [Column("IsEvent")]
    public bool isEvent;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strTimeEvent"/>.</summary>
    [Column("String")]
    public int stringId;
}

/// <summary>The bonuses that the server can run for a while.</summary>
public sealed class TIME_EVENT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TIME_EVENT_DATA> dic = [];

    protected override void Load()
    {
        dic = [];
        foreach (var row in TableReader.Read("TimeEventData", (Cells row) => row.Id).Values)
        {
            row.Finish();
            dic.Add(row.Id, row);
        }
    }

    /// <summary>A row as it stands in the table, with the columns of each bonus together.</summary>
    sealed class Cells : TIME_EVENT_DATA
    {
        [Numbered]
        public Bonus[] Bonuses = [];

        public void Finish()
        {
            foreach (var bonus in Bonuses)
            {
                // Both kinds go by name, so that a cell of 0 stands for nothing.
                var condition = MemberNames.Named<HotTimeEventType>(bonus.Condition);
                var code = MemberNames.Named<HotTimeEventCodeType>(bonus.EventCode);
                if (condition is null || code is null)
                    continue;
                conditionCodes = [.. conditionCodes, condition.Value];
                conditionValues = [.. conditionValues, bonus.ConditionValue];
                eventCodes = [.. eventCodes, code.Value];
                eventValues = [.. eventValues, bonus.EventValue];
            }
        }
    }

    /// <summary>The columns of one bonus.</summary>
    public sealed class Bonus
    {
        public string Condition = "";
        public string ConditionValue = "";
        public string EventCode = "";
        public int EventValue;
    }
}

public partial class PLAY_DATA
{
    [Table(63)]
    public TIME_EVENT_DATA_LIST dataTimeEvent = new();
}
