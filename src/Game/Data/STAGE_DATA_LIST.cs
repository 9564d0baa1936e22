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

    /// <summary>Always 0: the table has no such column.</summary>
    [NoColumn]
    public int Reward_Tekko_Exp;
    public int Reward_Credit;

    /// <summary>Not read by the game.</summary>
    public int Is_Historical;

    /// <summary>Ship groups that may fly here, joined by '_'; empty for all of the group's side.</summary>
    [ZeroIsNone]
    public string UseShipGroupID = "";

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries.</summary>
    public int ChargeID;

    /// <summary>The groups of rewards for the first clear, joined by '_'.</summary>
    public string First_RewardGroupId = "";

    /// <summary>The picture on the stage of what the first clear brings.</summary>
    public string First_RewardIcon = "";

    /// <summary>The picture on the stage of what later clears bring.</summary>
    public string ShipRewardIcon = "";

    /// <summary>The place behind the stage's page, a file in the folder of the lobby's places.</summary>
    public string BGImage = "";
    public string BGIcon = "";

    /// <summary>1 if a companion may come along.</summary>
    public int Is_Friend;

    /// <summary>The milestone that the platform is told when the stage is first flown; empty or "0" for none.</summary>
    public string LogEventKey_enter = "";

    /// <summary>The milestone that the platform is told when the stage is first cleared; empty or "0" for none.</summary>
    public string LogEventKey_clear = "";

    /// <summary>The era whose ships are stronger here, one of <see cref="Eras"/>; 0 for none.</summary>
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
