namespace Vimra.Game;

/// <summary>One battle-record stage.</summary>
public sealed class P_BattleRecordStageData : P_StageBase;

/// <summary>One tab of the battle records.</summary>
public sealed class P_BattleRecordTabData : P_StageGroupBase<P_BattleRecordStageData>
{
    public OrderedDictionary<string, DailyData> GroupList = []; // by group id

    public sealed class DailyData
    {
        public int DailyPlayCount; // plays of the group today
        public int DailyCharge; // extra plays bought today
    }
}

public sealed class C2S_BattleRecordTabData
{
    public string RecordID = ""; // tab id
}

public sealed class S2C_BattleRecordTabData
{
    public P_BattleRecordTabData? BattleRecordTabData;
}

public sealed class C2S_BattleRecordStageStart
{
    public string RecordID = ""; // battle-record stage id
    public List<string> ShipList = []; // squad ship list
    public string? PartyUserID; // battle companion's user id
    public EPartyType PartyType; // where the companion came from
}

public sealed class S2C_BattleRecordStageStart
{
    public string RecordID = ""; // stage id to play
    public P_PartyUserData? PartyUserData;
}

public sealed class C2S_BattleRecordStageEnd : C2S_StageEndBase;

public sealed class S2C_BattleRecordStageEnd : S2C_StageEndBase<P_BattleRecordStageData>
{
    public string GroupID = ""; // stage's battle-record group id
    public P_BattleRecordTabData.DailyData? GroupData; // that group's new day counters
    public P_RewardedData? Pay;
}

public sealed class C2S_BattleRecordSkip
{
    public string RecordID = ""; // battle-record stage id of the quick flights
    public int Count; // number of quick flights
}

public sealed class S2C_BattleRecordSkip : S2C_BattleSkipBase
{
    public P_BattleRecordStageData? StageData;
    public string GroupID = ""; // stage's group id
    public P_BattleRecordTabData.DailyData? GroupData; // group's new counters
    public OrderedDictionary<string, float> EventInfoList = []; // bonuses that applied, by their kind
}

public sealed class C2S_ChargeBattleRecord
{
    public string GroupID = ""; // battle-record group whose plays are bought back
}

public sealed class S2C_ChargeBattleRecord
{
    public P_RewardedData? Pay;
    public string GroupID = "";
    public P_BattleRecordTabData.DailyData? GroupData; // group's new counters
}

/// <summary>Today's daily battle of one daily-battle group.</summary>
public sealed partial class P_DailyBattle
{
    public string GroupID = ""; // daily-battle group id
    public DBStage[] Detail = [new(), new()]; // one entry per era: index 0 early, index 1 late

    public sealed class DBStage
    {
        public int StageID; // furthest daily-battle stage cleared in that era
        public OrderedDictionary<string, P_RewardData[]> PreReward = []; // by stage id, what a quick flight there gives
    }
}

public sealed class C2S_DailyBattleStart
{
    public string RecordID = ""; // daily-battle stage id
    public List<string> ShipList = []; // squad ship list
}

public sealed class S2C_DailyBattleStart
{
    public string RecordID = ""; // stage id to play
}

public sealed class C2S_DailyBattleEnd : C2S_StageEndBase;

public sealed class S2C_DailyBattleEnd : S2C_StageEndBase
{
    public P_DailyBattle? DailyData; // group's new state, kept under the stage's group id when cleared
}

public sealed class C2S_DailyBattle
{
    public string RecordID = ""; // daily-battle stage id of the quick flight
}

public sealed class S2C_DailyBattle
{
    public List<P_RewardedData> ExRewardedList = [];
    public List<P_RewardedData> RewardedList = [];
    public int GuildContrib;
    public int GuildExp;
    public P_DailyBattle? DailyData;
}

public sealed class C2S_DailyBattleCharge
{
    public string RecordID = ""; // daily-battle group whose plays are bought back
}

public sealed class S2C_DailyBattleCharge
{
    public P_RewardedData? Pay;
    public P_DailyBattle? DailyData;
}

/// <summary>One epic stage.</summary>
public sealed class P_EpicStageData : P_StageBase;

/// <summary>An unlocked epic stage group, kept in the account by group id.</summary>
public sealed class P_EpicStageGroupData : P_StageGroupBase<P_EpicStageData>
{
    public int DailyPlayCount;
    public int DailyCharge;
}

public sealed class C2S_EpicStageStart
{
    public string RecordID = ""; // epic stage id
}

public sealed class S2C_EpicStageStart
{
    public string RecordID = ""; // stage id to play
}

public sealed class C2S_EpicStageEnd : C2S_StageEndBase;

public sealed class S2C_EpicStageEnd : S2C_StageEndBase<P_EpicStageData>
{
    public P_EpicStageGroupData? StageGroupStateData; // group's new state, kept when cleared
}

public sealed class C2S_ChargeEpicStage
{
    public string GroupID = ""; // epic stage group id whose plays are bought back
}

public sealed class S2C_ChargeEpicStage
{
    public P_RewardedData? Pay;
    public P_EpicStageGroupData? EpicStageGroupData;
}

public sealed class C2S_LicenseStageStart
{
    public string RecordID = ""; // licence stage id
    public List<string> ShipList = []; // squad ship list
}

public sealed class S2C_LicenseStageStart
{
    public string RecordID = ""; // stage id to play
}

public sealed class C2S_LicenseStageEnd : P_StageEnd
{
    public bool Clear;
}

public sealed class S2C_LicenseStageEnd : S2C_StageEndBase
{
    public List<string> LicenseList = []; // every licence earned
    public OrderedDictionary<string, string> LicenseStageList = []; // account's new licence stage progress
}
