namespace Vimra.Game;

/// <summary>A battle on record.</summary>
public sealed class BATTLE_RECORD_STAGE_DATA : STAGE_DATA_BASE
{
    /// <summary>A value of <see cref="Difficulty"/>.</summary>
    public int LevelType;

    /// <summary>The fuel that the stage takes.</summary>
    public int NeedPlayToken;
    public int Reward_Account_Exp;
    public int Reward_Credit;

    /// <summary>The paint that is shown with the stage, a row of <see cref="PLAY_DATA.dataShipDecal"/>.</summary>
    public int DecalID;

    /// <summary>The place behind the stage's page, a file in the folder of the lobby's places.</summary>
    public string BGImage = "";

    [NoColumn]
    public string BGIcon = "";

    /// <summary>1 if a companion may come along.</summary>
    public int Is_Friend;

    /// <summary>The place of its group within the tab, from 1.</summary>
    [NoColumn]
    public int StageOder;
}

/// <summary>The battles on record.</summary>
public sealed class BATTLE_RECORD_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, BATTLE_RECORD_STAGE_DATA> dic = [];
    public OrderedDictionary<int, List<BATTLE_RECORD_STAGE_DATA>> dicGroup = [];

    /// <summary>The stages of each tab.</summary>
    public OrderedDictionary<int, List<BATTLE_RECORD_STAGE_DATA>> dicTabGroup = [];

    /// <summary>The stages that the clear of a stage opens.</summary>
    public OrderedDictionary<int, List<int>> dicUnlockStage = [];

    protected override void Load() => Load(PLAY_DATA.ins.dataBattleRecrodGroup);

    internal void Load(BATTLE_RECORD_GROUP_DATA_LIST groups)
    {
        dic = COMMON_STAGE_DATA.Read<BATTLE_RECORD_STAGE_DATA>("BattleRecordStageData");
        dicGroup = dic.Values.InGroups(stage => stage.StageGroupID);
        dicTabGroup = dic
            .Values.Where(stage => groups.m_GroupDic.ContainsKey(stage.StageGroupID))
            .InGroups(stage => groups.m_GroupDic[stage.StageGroupID].TabId);
        dicUnlockStage = dic.Values.InGroups(stage => stage.UnlockStage, stage => stage.Id);
        foreach (var stages in dicTabGroup.Values)
            SetOrder(stages);
    }

    /// <summary>Sets the place of each stage: the number of groups up to it.</summary>
    static void SetOrder(List<BATTLE_RECORD_STAGE_DATA> stages)
    {
        var groups = new HashSet<int>();
        foreach (var stage in stages)
        {
            groups.Add(stage.StageGroupID);
            stage.StageOder = groups.Count;
        }
    }
}

public partial class PLAY_DATA
{
    [Table(101)]
    public BATTLE_RECORD_STAGE_DATA_LIST dataBattleRecrodStage = new();
}
