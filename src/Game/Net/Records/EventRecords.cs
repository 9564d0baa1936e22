namespace Vimra.Game;

public enum EventShortcutType
{
    None,
    EventType,
    AttendType,
    Max,
}

public enum PopupOption
{
    None,
    Daily,
    Week,
    Month,
}

public sealed class P_HotTimeEventData : P_EventBase
{
    public string EventRecordID = ""; // row of the table of bonuses
}

public sealed class P_PickUpEventData : P_EventBase
{
    public string EventRecordID = "";
    public string ShopRecordID = ""; // shop record id whose goods are picked up
}

public sealed class P_GachaShopEventData : P_EventBase
{
    public int GroupID; // group of goods for case points that are on sale
}

/// <summary>One entry of the lobby's event list.</summary>
public sealed class P_EventShortcutData : P_EventBase
{
    public int Order; // sort key
    public EventShortcutType Type; // what the entry opens
    public string Value = ""; // target's id (an event record id or a calendar's record id)
    public string RaderID = ""; // shortcut row opened from the entry
    public OrderedDictionary<string, LanguageData> LanguageList = []; // texts by language code

    public sealed class LanguageData
    {
        public string Message = "";
        public string ImageURL = "";
    }
}

/// <summary>A mission event, kept in the account by EventID.</summary>
public sealed partial class P_MissionEventData : P_EventBase
{
    public DateTime EndRewardDate; // end of reward taking
    public string EventID = "";
    public int Version; // not read by the client
    public string EventRecordID = "";
    public List<P_MissionData> MissionList = [];
    public List<GageReward> GageRewardList = []; // gauge rewards in order
    public int Gage; // points on the event's gauge

    public sealed class GageReward
    {
        public int NeedGage; // gauge points needed
        public List<P_RewardData> RewardList = [];
        public bool Rewarded; // taken
    }
}

/// <summary>The definition of a consumption event.</summary>
public sealed class P_ResourceEvent : P_EventBase
{
    public int ID; // consumption event id used by the requests
    public int EventID;
    public DateTime GetRewardEnd; // end of reward taking
    public RewardType CostRes; // resource whose spending counts
    public ResEvtReward Personal = new(); // personal reward rule
    public ResEvtReward Total = new(); // reward rule for the count of all players
    public int TotRewRate; // not read by the client
    public string RewImg = ""; // picture name of the reward
    public OrderedDictionary<string, string> SpecialImg = []; // pictures of special days, by date ("yyyy-MM-dd")
    public PopupOption PopOp; // how often the event's popup opens by itself

    public sealed class ResEvtReward
    {
        public int PerCnt; // amount of spending per reward
        public P_RewardData? Base; // reward on ordinary days
        public OrderedDictionary<string, P_RewardData> Special = []; // reward on special days, keyed like SpecialImg
    }
}

/// <summary>Progress in a consumption event.</summary>
public class P_ResEventBase
{
    public long CntPerDay; // player's spending today
    public long CntPeriod; // player's spending in the event

    /// <summary>The part of CntPeriod for which the player has taken rewards.</summary>
    public long PreReward;

    /// <summary>The part of CntTotal for which the player has taken rewards.</summary>
    public long PreRewardTotal;
}

public class P_ResEventData : P_ResEventBase
{
    public long CntTotal; // spending of all players
}

public sealed class C2S_MissionEventReward
{
    public OrderedDictionary<string, List<int>> MissionList = []; // by EventID, the places in its MissionList to reward
}

public sealed class S2C_MissionEventReward
{
    public List<P_RewardedData> RewardedList = [];
    public List<P_MissionEventData> MissionEventList = []; // events now, merged by EventID
}

public sealed class C2S_MissionEventGageReward
{
    public string EventID = "";
    public int GageIndex; // position of the gauge reward in GageRewardList
}

public sealed class S2C_MissionEventGageReward
{
    public List<P_RewardedData> RewardedList = [];
    public P_MissionEventData? MissionEventData;
}

public sealed class C2S_ResEvent
{
    public int ID; // consumption event id
}

public sealed class S2C_ResEvent
{
    public int ID;
    public List<P_ResEventUser> Chart = []; // chart of top spenders
    public P_ResEventData? Data;
}

public sealed class C2S_ResEventReward
{
    public int ID; // consumption event id
    public bool Personal; // take the personal reward (true) or the shared one (false)
}

public sealed class S2C_ResEventReward : P_ResEventData
{
    public int ID;
    public List<P_RewardedData> RewardList = [];
    public bool Personal; // which reward was taken
}

public sealed class C2S_AlwaysEventReward
{
    public string EventRecordID = ""; // record id of an always-on event
}

public sealed class S2C_AlwaysEventReward
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> AlwaysEventHistory = [];
}

public sealed class P_ResEventUser
{
    public string Name = "";
    public string CC = ""; // country code
}
