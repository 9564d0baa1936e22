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

    /// <summary>Whether today's daily point reward was taken.</summary>
    public bool DailyQuestRewarded;
    public int AcheivementLevel = 1;

    /// <summary>The achievement experience within the level.</summary>
    public int AcheivementExp;

    /// <summary>The achievement levels whose reward was taken.</summary>
    public HashSet<int> AcheivementRewardedList = [];
    public OrderedDictionary<string, P_QuestData> QuestList = [];
}

/// <summary>An attendance calendar, kept in the account by its record id.</summary>
public sealed class P_AttendData
{
    /// <summary>The calendar's record id.</summary>
    public string RecordID = "";

    /// <summary>The id of the calendar's group of rewards, one for each day.</summary>
    public string RewardRecordID = "";

    /// <summary>The number of days taken so far.</summary>
    public int Index;

    /// <summary>When the calendar ends.</summary>
    public DateTime EndDate;

    /// <summary>The event that the calendar belongs to, if any.</summary>
    public string EventID = "";

    /// <summary>When the next day's reward can be taken.</summary>
    public DateTime NextReceiveDate;
}

/// <summary>The rewards for power that were taken, kept in the account's APRewardData.</summary>
public sealed partial class P_APRewardData
{
    /// <summary>The record id of the last light-side step rewarded; empty for none.</summary>
    public string Light = "";

    /// <summary>The record id of the last dark-side step rewarded; empty for none.</summary>
    public string Dark = "";
}

/// <summary>The timed login event.</summary>
public sealed class P_LoginTimeEventData : P_EventBase
{
    /// <summary>The day's reward slots.</summary>
    public List<TimeData> TimeList = [];

    /// <summary>One slot.</summary>
    public sealed class TimeData
    {
        /// <summary>The hour of the server-clock day (0 to 23) when the slot opens.</summary>
        public int BeginHour;

        /// <summary>The hour when the slot closes.</summary>
        public int EndHour;
        public List<P_RewardData> RewardList = [];
    }
}

public sealed class C2S_QuestReward
{
    /// <summary>The record ids of the quests to reward: one, or all that are done.</summary>
    public List<string> RecordIDList = [];
}

public sealed class S2C_QuestReward
{
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The membership's extra rewards.</summary>
    public List<P_RewardedData> MemberShipRewardedList = [];
    public int DailyQuestPoint;
    public int AcheivementLevel;
    public int AcheivementExp;

    /// <summary>The quests that changed or were added, merged by <c>RecordID</c>.</summary>
    public List<P_QuestData> QuestList = [];

    /// <summary>The record ids of the quests to drop.</summary>
    public List<string> RemoveQuestList = [];
    public int GuildContrib;
    public int GuildExp;
}

public sealed class C2S_QuestLevelReward
{
    /// <summary><see cref="QuestType.Daily"/> to take today's daily point reward.</summary>
    public QuestType Type;

    /// <summary>The levels to reward, with <see cref="QuestType.Achievement"/>.</summary>
    public List<int>? AcheivementLevelList;
}

public sealed class S2C_QuestLevelReward
{
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The membership's extra rewards.</summary>
    public List<P_RewardedData> MemberShipRewardedList = [];
    public int DailyQuestPoint;

    /// <summary>Whether today's daily point reward was taken.</summary>
    public bool DailyQuestRewarded;
    public int AcheivementLevel;
    public int AcheivementExp;

    /// <summary>The achievement levels rewarded.</summary>
    public HashSet<int> AcheivementRewardedList = [];
}

public sealed class C2S_AttendReward
{
    /// <summary>The calendar's record id.</summary>
    public string RecordID = "";
}

public sealed class S2C_AttendReward
{
    public string RecordID = "";
    public OrderedDictionary<string, P_AttendData> AttendList = [];
}

public sealed class C2S_APReward
{
    /// <summary>The record id of a step in the rewards for power.</summary>
    public string RecordID = "";
}

public sealed class S2C_APReward
{
    public List<P_RewardedData> RewardedList = [];
    public P_APRewardData? APRewardData;
}

public sealed class C2S_PlayTimeReward
{
    /// <summary>The ids of the play-time rewards to take.</summary>
    public List<int> ID = [];

    /// <summary>The play time of today in seconds.</summary>
    public int PlayTime;
}

public sealed class S2C_PlayTimeReward
{
    public List<P_RewardedData> RewardList = [];

    /// <summary>The ids of the play-time rewards taken today.</summary>
    public HashSet<int> PlayTimeReward = [];
}

public sealed class C2S_LoginTimeEventReward;

public sealed class S2C_LoginTimeEventReward
{
    public DateTime LoginTimeEventDate;
    public List<P_RewardedData> RewardedList = [];
}
