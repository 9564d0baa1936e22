namespace Vimra.Game;

/// <summary>The running event-stage event.</summary>
public sealed class P_StageEventData : P_EventBase
{
    public DateTime EndRewardDate; // until when rewards can still be taken after EndDate
    public string EventID = "";
    public string EventRecordID = "";
}

/// <summary>One event stage.</summary>
public sealed class P_EventStageData : P_StageBase;

/// <summary>The player's state in one event stage group, kept by the client by EventID.</summary>
public sealed class P_EventStageGroupData
{
    public DateTime BeginDate; // start of the group
    public DateTime EndDate; // end of play
    public DateTime EndRewardDate; // end of reward taking
    public string EventID = "";
    public string EventStageGroupID = "";
    public int EventTicket; // event tickets on hand
    public DateTime NextEventTicketTime; // when the next ticket is added
    public int RewardGroup = 1; // event reward group id
    public int EventPoint;
    public HashSet<string> RewardedList = []; // event reward record ids taken
    public OrderedDictionary<string, P_EventStageData> StageList = []; // stage states by event stage id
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
    public string RecordID = ""; // event stage id
    public List<string> ShipList = []; // squad ship list
}

public sealed class S2C_EventStageStart
{
    public string EventID = ""; // event id, kept for the end request
    public string RecordID = ""; // stage id to play
}

public sealed class C2S_EventStageEnd : C2S_StageEndBase
{
    public string EventID = ""; // event id kept from the start reply
}

public sealed class S2C_EventStageEnd : S2C_StageEndBase<P_EventStageData>
{
    public string EventID = "";
    public P_RewardedData? Pay;
    public int AddEventPoint;
    public int AddBonusEventPoint; // further points earned by bonus ships
}

public sealed class C2S_EventStageSkip
{
    public string EventID = "";
    public string RecordID = ""; // event stage id of the quick flights
    public HashSet<string> ShipList = []; // record ids of the owned ships of the group's bonus ship groups
    public int Count; // number of quick flights
}

public sealed class S2C_EventStageSkip : S2C_BattleSkipBase
{
    public string EventID = "";
    public P_EventStageData? StageData;
    public int AddEventPoint;
    public int AddBonusEventPoint; // bonus-ship points earned
}

public sealed class C2S_EventStageGroupReward
{
    public string EventID = "";
    public List<string> RewardRecordIDList = []; // event reward record ids to take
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
    public string RecordID = ""; // event stage id whose daily plays are bought back
}

public sealed class S2C_ChargeEventStage
{
    public string EventID = "";
    public P_RewardedData? Pay;
}

public sealed class C2S_ChargeEventTicket
{
    public string EventID = ""; // event id whose tickets are bought
}

public sealed class S2C_ChargeEventTicket
{
    public string EventID = "";
    public P_RewardedData? Pay;
    public P_RewardedData? RewardedData; // tickets granted (type EventTicket)
    public int DailyEventTicketCharge;
}
