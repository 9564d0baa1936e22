namespace Vimra.Game;

/// <summary>One ship's state at the end of a battle.</summary>
public sealed class C2S_ShipData
{
    /// <summary>Whether the ship led a squad.</summary>
    public bool leader;

    /// <summary>The squad index, 0 to 2: a leader's own index, a wingman's index divided by 2.</summary>
    public int group;

    /// <summary>The ship's hit points at the end, truncated.</summary>
    public int hp;

    /// <summary>The ship's shield at the end, truncated.</summary>
    public int shield;

    /// <summary>How often the special skill was used while this leader flew.</summary>
    public int useSpecial;

    /// <summary>How often this leader came in by a ship change.</summary>
    public int useTag;
}

/// <summary>The battle report of every mode's end request.</summary>
public class P_StageEnd
{
    /// <summary>The stage that was played; in a <see cref="C2S_PlanetSupportMissionStageEnd"/> the planet record id.</summary>
    public string RecordID = "";
    public OrderedDictionary<string, C2S_ShipData> ShipList = [];

    /// <summary>The numbers of destroyed enemies, by enemy id.</summary>
    public OrderedDictionary<string, int> DestroyList = [];

    /// <summary>The numbers of probed landmarks, by landmark id.</summary>
    public OrderedDictionary<string, int> ProbeList = [];

    /// <summary>The numbers of enemies that the lead has rammed, by enemy id.</summary>
    public OrderedDictionary<string, int> CrashList = [];

    /// <summary>The numbers of items picked up, by group and type of their <see cref="ITEM_DROP_DATA"/>, joined by "_".</summary>
    public OrderedDictionary<string, int> DropItemList = [];

    /// <summary>The hits on the lead by guns in an enemy's tail (0) and by missiles (1).</summary>
    public int[] AttackedList = [];

    /// <summary>The percent that the defended target has left; 0 in stages without one.</summary>
    public int DefenceHP;

    /// <summary>The seconds flown: the stage's time limit without what is left of it.</summary>
    public float playTime;
    public int Score;

    /// <summary>The number of combo steps reached.</summary>
    public int ComboStep;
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

    /// <summary>The stage id; in a <see cref="S2C_PlanetSupportMissionStageEnd"/> the planet record id.</summary>
    public string RecordID = "";

    /// <summary><see cref="ClearedFirst"/> or <see cref="ClearedAgain"/>; 0 if the flight was lost.</summary>
    public int Clear;

    /// <summary>The money bonus in percent that the combo steps earned.</summary>
    public int ComboMoneyPercent;

    /// <summary>The stage missions rewarded for the first time in this battle.</summary>
    public List<string> MissionRewardedIDList = [];

    /// <summary>The rewards of the missions in <see cref="MissionRewardedIDList"/>.</summary>
    public List<P_RewardedData> MissionRewardedList = [];

    /// <summary>The rewards of the flight itself.</summary>
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The extra rewards of the battle.</summary>
    public List<P_RewardedData> ExRewardedList = [];

    /// <summary>The rewards of probed targets.</summary>
    public List<P_RewardedData> ProbeRewardedList = [];

    /// <summary>The items picked up in the battle.</summary>
    public List<P_RewardedData> DropItemRewardedList = [];
    public int GuildContrib;
    public int GuildExp;

    /// <summary>The companion who flew along.</summary>
    public P_PartyUserData? PartyUserData;

    /// <summary>When the companion can come along again.</summary>
    public DateTime FriendCoolEndTime;

    /// <summary>The points earned through the companion: guild points for a ship of the guild, else social points.</summary>
    public P_RewardedData? SocialPoint;

    /// <summary>The bonuses that applied, by their kind.</summary>
    public OrderedDictionary<string, float> EventInfoList = [];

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
    /// <summary>The stage id.</summary>
    public string RecordID = "";

    /// <summary>Whether the stage was cleared at least once.</summary>
    public bool Clear;

    /// <summary>Whether each stage mission was cleared, in the stage's order of missions.</summary>
    public List<bool> MissionList = [];
}

public sealed class P_StageData : P_StageBase
{
    public int DailyPlayCount;

    /// <summary>The number of times that today's entries were bought back.</summary>
    public int DailyCharge;
}

/// <summary>A group of stages.</summary>
public class P_StageGroupBase<T>
{
    /// <summary>The stage group id; in a <see cref="P_BattleRecordTabData"/> the tab id.</summary>
    public string RecordID = "";

    /// <summary>The stage states, by stage id.</summary>
    public OrderedDictionary<string, T> StageList = [];

    /// <summary>When the group's day counters reset.</summary>
    public DateTime NextResetTime;
}

public sealed class P_StageGroupData : P_StageGroupBase<P_StageData>
{
    /// <summary>The steps whose reward was taken, from 0.</summary>
    public HashSet<int> RewardedList = [];
}

/// <summary>The campaign progress of one stage group, kept in the account by stage group id.</summary>
public sealed class P_StageGroupStateData
{
    /// <summary>The number of the group's stages that were cleared.</summary>
    public int TotalClear;

    /// <summary>The number of stars earned in the group.</summary>
    public int TotalStar;

    /// <summary>The id of the furthest stage cleared.</summary>
    public string? LastStageRecordID;
}

public sealed class C2S_StageStart
{
    /// <summary>The stage id.</summary>
    public string RecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];

    /// <summary>The battle companion's user id.</summary>
    public string? PartyUserID;

    /// <summary>Where the companion came from.</summary>
    public EPartyType PartyType;
}

public sealed class S2C_StageStart
{
    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";

    /// <summary>The companion granted for the battle.</summary>
    public P_PartyUserData? PartyUserData;
}

public sealed class C2S_StageEnd : C2S_StageEndBase;

public sealed class S2C_StageEnd : S2C_StageEndBase<P_StageData>
{
    /// <summary>The group's new progress, which is applied when the stage was cleared.</summary>
    public P_StageGroupStateData? StageGroupStateData;
    public P_RewardedData? Pay;
}

public sealed class C2S_StageGroupData
{
    /// <summary>The stage group id.</summary>
    public string RecordID = "";
}

public sealed class S2C_StageGroupData
{
    public P_StageGroupData? StageGroupData;
}

public sealed class C2S_StageGroupReward
{
    /// <summary>The stage group id.</summary>
    public string GroupID = "";

    /// <summary>The star reward step asked for.</summary>
    public int RewardStep;
}

public sealed class S2C_StageGroupReward
{
    public P_RewardedData? RewardedData;

    /// <summary>The group with the step marked.</summary>
    public P_StageGroupData? StageGroupData;
}

public sealed class C2S_ChargeStage
{
    /// <summary>The stage id whose daily plays are bought back.</summary>
    public string RecordID = "";
}

public sealed class S2C_ChargeStage
{
    public P_RewardedData? Pay;

    /// <summary>The stage with its new counters.</summary>
    public P_StageData? StageData;
}

public sealed class C2S_BattleSkip
{
    /// <summary>The stage id of the quick flights.</summary>
    public string RecordID = "";

    /// <summary>The number of quick flights.</summary>
    public int Count;
}

/// <summary>The part that the replies to all quick flights share.</summary>
public abstract class S2C_BattleSkipBase
{
    /// <summary>The stage id.</summary>
    public string RecordID = "";
    public List<P_RewardedData> Pay = [];

    /// <summary>One reward list per run.</summary>
    public List<List<P_RewardedData>> RewardedList = [];

    /// <summary>One extra-reward list per run, in the same order.</summary>
    public List<List<P_RewardedData>> ExRewardedList = [];
    public int GuildContrib;
    public int GuildExp;
}

public sealed class S2C_BattleSkip : S2C_BattleSkipBase
{
    public P_StageData? StageData;

    /// <summary>The bonuses that applied, by their kind.</summary>
    public OrderedDictionary<string, float> EventInfoList = [];
}
