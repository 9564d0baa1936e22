namespace Vimra.Game;

/// <summary>One ship's state at the end of a battle.</summary>
public sealed class C2S_ShipData
{
    public bool leader; // ship led a squad
    public int group; // squad index, 0 to 2: a leader's own index, a wingman's index divided by 2
    public int hp; // ship's hit points at the end, truncated
    public int shield; // ship's shield at the end, truncated
    public int useSpecial; // times the special skill was used while this leader flew
    public int useTag; // times this leader came in by a ship change
}

/// <summary>The battle report of every mode's end request.</summary>
public class P_StageEnd
{
    public string RecordID = ""; // stage that was played
    public OrderedDictionary<string, C2S_ShipData> ShipList = [];
    public OrderedDictionary<string, int> DestroyList = []; // battle's count of destroyed targets per mission key
    public OrderedDictionary<string, int> ProbeList = []; // battle's count of probed targets per mission key
    public OrderedDictionary<string, int> CrashList = []; // battle's count of crashed targets per mission key
    public OrderedDictionary<string, int> DropItemList = []; // items picked up in the battle: count by item record id
    public int[] AttackedList = []; // hits on the lead by guns in an enemy's tail (0) and by missiles (1)
    public int DefenceHP; // percent that the defended target has left; 0 in stages without one
    public float playTime; // seconds: the stage's time limit without what is left of it
    public int Score;
    public int ComboStep; // combo steps reached
}

public class C2S_StageEndBase : P_StageEnd
{
    public bool Clear;
}

/// <summary>The part of every mode's end reply that reports the battle's rewards.</summary>
public class S2C_StageEndBase
{
    /// <summary>The value of <see cref="Clear"/> for a stage that had been cleared before.</summary>
    public const int ClearedAgain = 1;

    /// <summary>The value of <see cref="Clear"/> for a stage that is cleared for the first time.</summary>
    public const int ClearedFirst = 2;

    public string RecordID = ""; // stage id
    public int Clear; // one of the values above; 0 if the flight was lost
    public int ComboMoneyPercent; // money bonus in percent that the combo steps earned
    public List<string> MissionRewardedIDList = []; // stage missions rewarded for the first time in this battle
    public List<P_RewardedData> MissionRewardedList = []; // their rewards
    public List<P_RewardedData> RewardedList = []; // what the flight itself pays
    public List<P_RewardedData> ExRewardedList = []; // extra rewards of the battle
    public List<P_RewardedData> ProbeRewardedList = []; // rewards of probed targets
    public List<P_RewardedData> DropItemRewardedList = []; // items picked up in the battle
    public int GuildContrib;
    public int GuildExp;
    public P_PartyUserData? PartyUserData; // companion who flew along
    public DateTime FriendCoolEndTime; // when the companion can come along again
    public P_RewardedData? SocialPoint; // social points earned through the companion
    public OrderedDictionary<string, float> EventInfoList = []; // bonuses that applied, by their kind

    /// <summary>The player's state in the stage; null in modes that keep none.</summary>
    public virtual P_StageBase? State => null;

    /// <summary>Reports that the flight has cleared the stage.</summary>
    public void SetClear(bool isFirst) => Clear = isFirst ? ClearedFirst : ClearedAgain;
}

/// <summary>The end reply of a mode that keeps the player's state in its stages.</summary>
public abstract class S2C_StageEndBase<TState> : S2C_StageEndBase
    where TState : P_StageBase
{
    public TState? StageData;

    public sealed override P_StageBase? State => StageData;
}

/// <summary>One stage's state for the player.</summary>
public class P_StageBase
{
    public string RecordID = ""; // stage id
    public bool Clear; // cleared at least once
    public List<bool> MissionList = []; // cleared flag of each stage mission, in the stage's mission order
}

public sealed class P_StageData : P_StageBase
{
    public int DailyPlayCount;
    public int DailyCharge; // extra plays bought today
}

/// <summary>A group of stages.</summary>
public class P_StageGroupBase<T>
{
    public string RecordID = ""; // stage group id
    public OrderedDictionary<string, T> StageList = []; // stage states by stage id
    public DateTime NextResetTime; // when the group's day counters reset
}

public sealed class P_StageGroupData : P_StageGroupBase<P_StageData>
{
    public HashSet<int> RewardedList = []; // steps whose reward was taken, from 0
}

/// <summary>The campaign progress of one stage group, kept in the account by stage group id.</summary>
public sealed class P_StageGroupStateData
{
    public int TotalClear; // stages of the group cleared
    public int TotalStar; // stars earned in the group
    public string? LastStageRecordID; // id of the furthest stage cleared
}

public sealed class C2S_StageStart
{
    public string RecordID = ""; // stage id
    public List<string> ShipList = []; // squad ship list
    public string? PartyUserID; // battle companion's user id
    public EPartyType PartyType; // where the companion came from
}

public sealed class S2C_StageStart
{
    public string RecordID = ""; // stage id to play
    public P_PartyUserData? PartyUserData; // companion granted for the battle
}

public sealed class C2S_StageEnd : C2S_StageEndBase;

public sealed class S2C_StageEnd : S2C_StageEndBase<P_StageData>
{
    public P_StageGroupStateData? StageGroupStateData; // group's new progress (applied when cleared)
    public P_RewardedData? Pay;
}

public sealed class C2S_StageGroupData
{
    public string RecordID = ""; // stage group id
}

public sealed class S2C_StageGroupData
{
    public P_StageGroupData? StageGroupData;
}

public sealed class C2S_StageGroupReward
{
    public string GroupID = ""; // stage group id
    public int RewardStep; // star reward step asked for
}

public sealed class S2C_StageGroupReward
{
    public P_RewardedData? RewardedData;
    public P_StageGroupData? StageGroupData; // group with the step marked
}

public sealed class C2S_ChargeStage
{
    public string RecordID = ""; // stage id whose daily plays are bought back
}

public sealed class S2C_ChargeStage
{
    public P_RewardedData? Pay;
    public P_StageData? StageData; // stage with its new counters
}

public sealed class C2S_BattleSkip
{
    public string RecordID = ""; // stage id of the quick flights
    public int Count; // number of quick flights
}

/// <summary>The part that the replies to all quick flights share.</summary>
public abstract class S2C_BattleSkipBase
{
    public string RecordID = ""; // stage id
    public List<P_RewardedData> Pay = [];
    public List<List<P_RewardedData>> RewardedList = []; // one reward list per run
    public List<List<P_RewardedData>> ExRewardedList = []; // one extra-reward list per run, in the same order
    public int GuildContrib;
    public int GuildExp;
}

public sealed class S2C_BattleSkip : S2C_BattleSkipBase
{
    public P_StageData? StageData;
    public OrderedDictionary<string, float> EventInfoList = []; // bonuses that applied, by their kind
}
