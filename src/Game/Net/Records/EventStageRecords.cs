namespace Vimra.Game;

/// <summary>The running event-stage event.</summary>
public sealed class P_StageEventData : P_EventBase
{
    /// <summary>Until when rewards can still be taken after EndDate.</summary>
    public DateTime EndRewardDate;
    public string EventID = "";
    public string EventRecordID = "";
}

/// <summary>One event stage.</summary>
public sealed class P_EventStageData : P_StageBase;

/// <summary>The player's state in one event stage group, kept by the client by EventID.</summary>
public sealed class P_EventStageGroupData
{
    /// <summary>The start of the group.</summary>
    public DateTime BeginDate;

    /// <summary>The end of play.</summary>
    public DateTime EndDate;

    /// <summary>Until when rewards can be taken.</summary>
    public DateTime EndRewardDate;
    public string EventID = "";
    public string EventStageGroupID = "";

    /// <summary>The event tickets on hand.</summary>
    public int EventTicket;

    /// <summary>When the next ticket is added.</summary>
    public DateTime NextEventTicketTime;

    /// <summary>The event reward group id.</summary>
    public int RewardGroup = 1;
    public int EventPoint;

    /// <summary>The record ids of the event rewards taken.</summary>
    public HashSet<string> RewardedList = [];

    /// <summary>The stage states, by event stage id.</summary>
    public OrderedDictionary<string, P_EventStageData> StageList = [];
}

public sealed class C2S_EventStageGroupData
{
    public string EventID = "";
}

public sealed class S2C_EventStageGroupData
{
    public P_EventStageGroupData? EventStageGroupData;
}

public sealed class C2S_EventStageStart
{
    public string EventID = "";

    /// <summary>The event stage id.</summary>
    public string RecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];
}

public sealed class S2C_EventStageStart
{
    /// <summary>The event id, which is kept for the end request.</summary>
    public string EventID = "";

    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";
}

public sealed class C2S_EventStageEnd : C2S_StageEndBase
{
    /// <summary>The event id, which was kept from the start reply.</summary>
    public string EventID = "";
}

public sealed class S2C_EventStageEnd : S2C_StageEndBase<P_EventStageData>
{
    public string EventID = "";
    public P_RewardedData? Pay;
    public int AddEventPoint;

    /// <summary>The further points earned by bonus ships.</summary>
    public int AddBonusEventPoint;
}

public sealed class C2S_EventStageSkip
{
    public string EventID = "";

    /// <summary>The event stage id of the quick flights.</summary>
    public string RecordID = "";

    /// <summary>The record ids of the owned ships of the group's bonus ship groups.</summary>
    public HashSet<string> ShipList = [];

    /// <summary>The number of quick flights.</summary>
    public int Count;
}

public sealed class S2C_EventStageSkip : S2C_BattleSkipBase
{
    public string EventID = "";
    public P_EventStageData? StageData;
    public int AddEventPoint;

    /// <summary>The bonus-ship points earned.</summary>
    public int AddBonusEventPoint;
}

public sealed class C2S_EventStageGroupReward
{
    public string EventID = "";

    /// <summary>The record ids of the event rewards to take.</summary>
    public List<string> RewardRecordIDList = [];
}

public sealed class S2C_EventStageGroupReward
{
    public string EventID = "";
    public List<P_RewardedData> RewardedList = [];
    public P_EventStageGroupData? StageGroupData;
}

public sealed class C2S_ChargeEventStage
{
    public string EventID = "";

    /// <summary>The event stage id whose daily plays are bought back.</summary>
    public string RecordID = "";
}

public sealed class S2C_ChargeEventStage
{
    public string EventID = "";
    public P_RewardedData? Pay;
}

public sealed class C2S_ChargeEventTicket
{
    /// <summary>The event id whose tickets are bought.</summary>
    public string EventID = "";
}

public sealed class S2C_ChargeEventTicket
{
    public string EventID = "";
    public P_RewardedData? Pay;

    /// <summary>The tickets granted (type EventTicket).</summary>
    public P_RewardedData? RewardedData;
    public int DailyEventTicketCharge;
}
