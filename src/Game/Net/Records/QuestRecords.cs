namespace Vimra.Game;

public enum QuestType
{
    Daily = 1,
    Achievement,
    Max,
}

/// <summary>One quest.</summary>
public sealed class P_QuestData : P_MissionData
{
    public int GroupID;
}

/// <summary>The account's quests.</summary>
public sealed class P_QuestGroupData
{
    public int DailyQuestPoint;
    public bool DailyQuestRewarded; // today's daily point reward was taken
    public int AcheivementLevel = 1;
    public int AcheivementExp; // achievement experience within the level
    public HashSet<int> AcheivementRewardedList = []; // achievement levels whose reward was taken
    public OrderedDictionary<string, P_QuestData> QuestList = [];
}

/// <summary>An attendance calendar, kept in the account by its record id.</summary>
public sealed class P_AttendData
{
    public string RecordID = ""; // calendar's record id
    public string RewardRecordID = ""; // id of the calendar's group of rewards, one for each day
    public int Index; // days taken so far
    public DateTime EndDate; // when the calendar ends
    public string EventID = ""; // event the calendar belongs to, if any
    public DateTime NextReceiveDate; // when the next day's reward can be taken
}

/// <summary>The rewards for power that were taken, kept in the account's APRewardData.</summary>
public sealed partial class P_APRewardData
{
    public string Light = ""; // record id of the last light-side step rewarded, empty when none
    public string Dark = ""; // record id of the last dark-side step rewarded
}

/// <summary>The timed login event.</summary>
public sealed class P_LoginTimeEventData : P_EventBase
{
    public List<TimeData> TimeList = []; // day's reward slots

    /// <summary>One slot.</summary>
    public sealed class TimeData
    {
        public int BeginHour; // hour of the server-clock day (0 to 23) when the slot opens
        public int EndHour; // hour when it closes
        public List<P_RewardData> RewardList = [];
    }
}

public sealed class C2S_QuestReward
{
    public List<string> RecordIDList = []; // quest record ids to reward (one, or all that are done)
}

public sealed class S2C_QuestReward
{
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> MemberShipRewardedList = []; // membership's extra rewards
    public int DailyQuestPoint;
    public int AcheivementLevel;
    public int AcheivementExp;
    public List<P_QuestData> QuestList = []; // quests that changed or were added, merged by RecordID
    public List<string> RemoveQuestList = []; // quest record ids to drop
    public int GuildContrib;
    public int GuildExp;
}

public sealed class C2S_QuestLevelReward
{
    public QuestType Type; // Daily: take today's daily point reward
    public List<int>? AcheivementLevelList; // with Achievement, the levels to reward
}

public sealed class S2C_QuestLevelReward
{
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> MemberShipRewardedList = []; // membership's extra rewards
    public int DailyQuestPoint;
    public bool DailyQuestRewarded; // today's daily point reward taken
    public int AcheivementLevel;
    public int AcheivementExp;
    public HashSet<int> AcheivementRewardedList = []; // achievement levels rewarded
}

public sealed class C2S_AttendReward
{
    public string RecordID = ""; // calendar's record id
}

public sealed class S2C_AttendReward
{
    public string RecordID = "";
    public OrderedDictionary<string, P_AttendData> AttendList = [];
}

public sealed class C2S_APReward
{
    public string RecordID = ""; // record id of a step in the rewards for power
}

public sealed class S2C_APReward
{
    public List<P_RewardedData> RewardedList = [];
    public P_APRewardData? APRewardData;
}

public sealed class C2S_PlayTimeReward
{
    public List<int> ID = []; // play-time reward ids to take
    public int PlayTime; // accumulated play time in seconds
}

public sealed class S2C_PlayTimeReward
{
    public List<P_RewardedData> RewardList = [];
    public HashSet<int> PlayTimeReward = []; // play-time reward ids taken today
}

public sealed class C2S_LoginTimeEventReward;

public sealed class S2C_LoginTimeEventReward
{
    public DateTime LoginTimeEventDate;
    public List<P_RewardedData> RewardedList = [];
}
