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
    /// <summary>The row in the table of bonuses.</summary>
    public string EventRecordID = "";
}

public sealed class P_PickUpEventData : P_EventBase
{
    public string EventRecordID = "";

    /// <summary>The shop record id of the goods on sale.</summary>
    public string ShopRecordID = "";
}

public sealed class P_GachaShopEventData : P_EventBase
{
    /// <summary>The group of goods for case points that are on sale.</summary>
    public int GroupID;
}

/// <summary>One entry of the lobby's event list.</summary>
public sealed class P_EventShortcutData : P_EventBase
{
    /// <summary>The sort key.</summary>
    public int Order;

    /// <summary>The kind of target that the entry opens.</summary>
    public EventShortcutType Type;

    /// <summary>The target's id: an event record id or a calendar's record id.</summary>
    public string Value = "";

    /// <summary>The shortcut row opened from the entry.</summary>
    public string RaderID = "";

    /// <summary>The texts, by language code.</summary>
    public OrderedDictionary<string, LanguageData> LanguageList = [];

    public sealed class LanguageData
    {
        public string Message = "";
        public string ImageURL = "";
    }
}

/// <summary>A mission event, kept in the account by EventID.</summary>
public sealed partial class P_MissionEventData : P_EventBase
{
    /// <summary>Until when rewards can be taken.</summary>
    public DateTime EndRewardDate;
    public string EventID = "";

    /// <summary>Not read by the client.</summary>
    public int Version;
    public string EventRecordID = "";
    public List<P_MissionData> MissionList = [];

    /// <summary>The gauge rewards in order.</summary>
    public List<GageReward> GageRewardList = [];

    /// <summary>The points on the event's gauge.</summary>
    public int Gage;

    public sealed class GageReward
    {
        /// <summary>The gauge points needed.</summary>
        public int NeedGage;
        public List<P_RewardData> RewardList = [];

        /// <summary>Whether the reward was taken.</summary>
        public bool Rewarded;
    }
}

/// <summary>The definition of a consumption event.</summary>
public sealed class P_ResourceEvent : P_EventBase
{
    /// <summary>The consumption event id used by the requests.</summary>
    public int ID;
    public int EventID;

    /// <summary>Until when rewards can be taken.</summary>
    public DateTime GetRewardEnd;

    /// <summary>The resource whose spending counts.</summary>
    public RewardType CostRes;

    /// <summary>The personal reward rule.</summary>
    public ResEvtReward Personal = new();

    /// <summary>The reward rule for the count of all players.</summary>
    public ResEvtReward Total = new();

    /// <summary>Not read by the client.</summary>
    public int TotRewRate;

    /// <summary>The name of the reward's picture.</summary>
    public string RewImg = "";

    /// <summary>The pictures of special days, by date ("yyyy-MM-dd").</summary>
    public OrderedDictionary<string, string> SpecialImg = [];

    /// <summary>The time for which the player can keep the event's popup away; None if that isn't possible.</summary>
    public PopupOption PopOp;

    public sealed class ResEvtReward
    {
        /// <summary>The amount of spending per reward.</summary>
        public int PerCnt;

        /// <summary>The reward on ordinary days.</summary>
        public P_RewardData? Base;

        /// <summary>The reward on special days, by date as in <see cref="SpecialImg"/>.</summary>
        public OrderedDictionary<string, P_RewardData> Special = [];
    }
}

/// <summary>Progress in a consumption event.</summary>
public class P_ResEventBase
{
    /// <summary>The player's spending today.</summary>
    public long CntPerDay;

    /// <summary>The player's spending in the event.</summary>
    public long CntPeriod;

    /// <summary>The part of CntPeriod for which the player has taken rewards.</summary>
    public long PreReward;

    /// <summary>The part of CntTotal for which the player has taken rewards.</summary>
    public long PreRewardTotal;
}

public class P_ResEventData : P_ResEventBase
{
    /// <summary>The spending of all players.</summary>
    public long CntTotal;
}

public sealed class C2S_MissionEventReward
{
    /// <summary>The missions to reward, as places in their event's <c>MissionList</c>, by <c>EventID</c>.</summary>
    public OrderedDictionary<string, List<int>> MissionList = [];
}

public sealed class S2C_MissionEventReward
{
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The events as they are now, merged by <c>EventID</c>.</summary>
    public List<P_MissionEventData> MissionEventList = [];
}

public sealed class C2S_MissionEventGageReward
{
    public string EventID = "";

    /// <summary>The position of the gauge reward in <see cref="P_MissionEventData.GageRewardList"/>.</summary>
    public int GageIndex;
}

public sealed class S2C_MissionEventGageReward
{
    public List<P_RewardedData> RewardedList = [];
    public P_MissionEventData? MissionEventData;
}

public sealed class C2S_ResEvent
{
    /// <summary>The consumption event id.</summary>
    public int ID;
}

public sealed class S2C_ResEvent
{
    public int ID;

    /// <summary>The chart of top spenders.</summary>
    public List<P_ResEventUser> Chart = [];
    public P_ResEventData? Data;
}

public sealed class C2S_ResEventReward
{
    /// <summary>The consumption event id.</summary>
    public int ID;

    /// <summary>Whether to take the personal reward; false for the shared one.</summary>
    public bool Personal;
}

public sealed class S2C_ResEventReward : P_ResEventData
{
    public int ID;
    public List<P_RewardedData> RewardList = [];

    /// <summary>Whether the personal reward was taken; false for the shared one.</summary>
    public bool Personal;
}

public sealed class C2S_AlwaysEventReward
{
    /// <summary>The record id of an always-on event.</summary>
    public string EventRecordID = "";
}

public sealed class S2C_AlwaysEventReward
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> AlwaysEventHistory = [];
}

public sealed class P_ResEventUser
{
    public string Name = "";

    /// <summary>The country code.</summary>
    public string CC = "";
}
