namespace Vimra.Game;

/// <summary>One battle-record stage.</summary>
public sealed class P_BattleRecordStageData : P_StageBase;

/// <summary>One tab of the battle records.</summary>
public sealed class P_BattleRecordTabData : P_StageGroupBase<P_BattleRecordStageData>
{
    /// <summary>The day counters of the groups, by group id.</summary>
    public OrderedDictionary<string, DailyData> GroupList = [];

    public sealed class DailyData
    {
        /// <summary>The group's entries used today; 0 again once they are bought back.</summary>
        public int DailyPlayCount;

        /// <summary>The number of times that today's entries were bought back.</summary>
        public int DailyCharge;
    }
}

public sealed class C2S_BattleRecordTabData
{
    /// <summary>The tab id.</summary>
    public string RecordID = "";
}

public sealed class S2C_BattleRecordTabData
{
    public P_BattleRecordTabData? BattleRecordTabData;
}

public sealed class C2S_BattleRecordStageStart
{
    /// <summary>The battle-record stage id.</summary>
    public string RecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];

    /// <summary>The battle companion's user id.</summary>
    public string? PartyUserID;

    /// <summary>Where the companion came from.</summary>
    public EPartyType PartyType;
}

public sealed class S2C_BattleRecordStageStart
{
    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";
    public P_PartyUserData? PartyUserData;
}

public sealed class C2S_BattleRecordStageEnd : C2S_StageEndBase;

public sealed class S2C_BattleRecordStageEnd : S2C_StageEndBase<P_BattleRecordStageData>
{
    /// <summary>The stage's battle-record group id.</summary>
    public string GroupID = "";

    /// <summary>The new day counters of the group.</summary>
    public P_BattleRecordTabData.DailyData? GroupData;
    public P_RewardedData? Pay;
}

public sealed class C2S_BattleRecordSkip
{
    /// <summary>The battle-record stage id of the quick flights.</summary>
    public string RecordID = "";

    /// <summary>The number of quick flights.</summary>
    public int Count;
}

public sealed class S2C_BattleRecordSkip : S2C_BattleSkipBase
{
    public P_BattleRecordStageData? StageData;

    /// <summary>The stage's group id.</summary>
    public string GroupID = "";

    /// <summary>The new day counters of the group.</summary>
    public P_BattleRecordTabData.DailyData? GroupData;

    /// <summary>The bonuses that applied, by their kind.</summary>
    public OrderedDictionary<string, float> EventInfoList = [];
}

public sealed class C2S_ChargeBattleRecord
{
    /// <summary>The battle-record group whose plays are bought back.</summary>
    public string GroupID = "";
}

public sealed class S2C_ChargeBattleRecord
{
    public P_RewardedData? Pay;
    public string GroupID = "";

    /// <summary>The new day counters of the group.</summary>
    public P_BattleRecordTabData.DailyData? GroupData;
}

/// <summary>The player's state in one daily-battle group.</summary>
public sealed partial class P_DailyBattle
{
    /// <summary>The daily-battle group id.</summary>
    public string GroupID = "";

    /// <summary>One entry per era: index 0 early, index 1 late.</summary>
    public DBStage[] Detail = [new(), new()];

    public sealed class DBStage
    {
        /// <summary>The furthest daily-battle stage cleared in the era.</summary>
        public int StageID;

        /// <summary>The rewards of a quick flight, by stage id.</summary>
        public OrderedDictionary<string, P_RewardData[]> PreReward = [];
    }
}

public sealed class C2S_DailyBattleStart
{
    /// <summary>The daily-battle stage id.</summary>
    public string RecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];
}

public sealed class S2C_DailyBattleStart
{
    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";
}

public sealed class C2S_DailyBattleEnd : C2S_StageEndBase;

public sealed class S2C_DailyBattleEnd : S2C_StageEndBase
{
    /// <summary>The group's new state, kept under the stage's group id when cleared.</summary>
    public P_DailyBattle? DailyData;
}

public sealed class C2S_DailyBattle
{
    /// <summary>The daily-battle stage id of the quick flight.</summary>
    public string RecordID = "";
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
    /// <summary>The daily-battle group whose plays are bought back.</summary>
    public string RecordID = "";
}

public sealed class S2C_DailyBattleCharge
{
    public P_RewardedData? Pay;
    public P_DailyBattle? DailyData;
}

/// <summary>One epic stage.</summary>
public sealed class P_EpicStageData : P_StageBase;

/// <summary>An epic stage group that the player has entered, kept in the account by group id.</summary>
public sealed class P_EpicStageGroupData : P_StageGroupBase<P_EpicStageData>
{
    public int DailyPlayCount;
    public int DailyCharge;
}

public sealed class C2S_EpicStageStart
{
    /// <summary>The epic stage id.</summary>
    public string RecordID = "";
}

public sealed class S2C_EpicStageStart
{
    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";
}

public sealed class C2S_EpicStageEnd : C2S_StageEndBase;

public sealed class S2C_EpicStageEnd : S2C_StageEndBase<P_EpicStageData>
{
    /// <summary>The group's new state, also after a defeat.</summary>
    public P_EpicStageGroupData? StageGroupStateData;
}

public sealed class C2S_ChargeEpicStage
{
    /// <summary>The epic stage group id whose plays are bought back.</summary>
    public string GroupID = "";
}

public sealed class S2C_ChargeEpicStage
{
    public P_RewardedData? Pay;
    public P_EpicStageGroupData? EpicStageGroupData;
}

public sealed class C2S_LicenseStageStart
{
    /// <summary>The licence stage id.</summary>
    public string RecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];
}

public sealed class S2C_LicenseStageStart
{
    /// <summary>The id of the stage to play.</summary>
    public string RecordID = "";
}

public sealed class C2S_LicenseStageEnd : P_StageEnd
{
    public bool Clear;
}

public sealed class S2C_LicenseStageEnd : S2C_StageEndBase
{
    /// <summary>Every licence earned.</summary>
    public List<string> LicenseList = [];

    /// <summary>The account's new licence stage progress.</summary>
    public OrderedDictionary<string, string> LicenseStageList = [];
}
