namespace Vimra.Game;

/// <summary>A stage of the campaign.</summary>
public sealed class STAGE_DATA : STAGE_DATA_BASE
{
    /// <summary>The fuel that the stage takes.</summary>
    public int NeedPlayToken;

    /// <summary>The number of the stage within the group, from 1.</summary>
    public int PreviousStage;
    public int Reward_Account_Exp;
    public int Reward_Ship_Exp;

    [NoColumn]
    public int Reward_Tekko_Exp;
    public int Reward_Credit;
    public int Is_Historical;

    /// <summary>Ship groups that may fly here, joined by '_'; empty for all of the group's side.</summary>
    [ZeroIsNone]
    public string UseShipGroupID = "";

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries.</summary>
    public int ChargeID;
    public string First_RewardGroupId = "";
    public string First_RewardIcon = "";
    public string ShipRewardIcon = "";
    public string BGImage = "";
    public string BGIcon = "";

    /// <summary>1 when a companion may come along.</summary>
    public int Is_Friend;
    public string LogEventKey_enter = "";
    public string LogEventKey_clear = "";
    public int EraType;
}

/// <summary>The stages of all campaigns.</summary>
public sealed class STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, STAGE_DATA> dic = [];

    /// <summary>The stages of each group.</summary>
    public OrderedDictionary<int, List<STAGE_DATA>> dicGroup = [];

    /// <summary>The number of stages of each side.</summary>
    public Dictionary<SideType, int> dicSideStageCnt = [];

    /// <summary>The number of stars that can be earned on each side.</summary>
    public Dictionary<SideType, int> dicSideMissionCnt = [];

    protected override void Load() => Load(PLAY_DATA.ins.dataStageGroup);

    internal void Load(STAGE_GROUP_DATA_LIST groups)
    {
        dic = COMMON_STAGE_DATA.Read<STAGE_DATA>("StageData");
        dicGroup = dic.Values.InGroups(stage => stage.StageGroupID);
        dicSideStageCnt = [];
        dicSideMissionCnt = [];
        foreach (var (id, stages) in dicGroup)
            if (groups.m_GroupDic.TryGetValue(id, out var group))
                Count(group.SideType, stages);
    }

    void Count(SideType side, List<STAGE_DATA> stages)
    {
        int missions = stages.Sum(stage => stage.MissionIds.Length);
        dicSideStageCnt[side] = dicSideStageCnt.GetValueOrDefault(side) + stages.Count;
        dicSideMissionCnt[side] = dicSideMissionCnt.GetValueOrDefault(side) + missions;
    }
}

public partial class PLAY_DATA
{
    [Table(96)]
    public STAGE_DATA_LIST dataStage = new();
}
