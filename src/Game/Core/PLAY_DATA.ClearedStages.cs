namespace Vimra.Game;

/// <summary>Which stages count as cleared. The server names the furthest one; those before it follow.</summary>
public partial class PLAY_DATA
{
    public readonly HashSet<int> m_ClearStage = [];
    public readonly HashSet<int> clearDailyBattleStage = [];
    public readonly HashSet<int> clearEventStage = [];

    /// <summary>The stage last started in a chapter, to come back to. 0 once one of the chapter has been cleared since.</summary>
    public readonly Dictionary<(int Campaign, SideType Side, int Level), int> END_STAGE_ID = [];

    /// <summary>The same for the level last started.</summary>
    public readonly Dictionary<(int Campaign, SideType Side), int> CUR_END_STAGE_ID = [];

    // Stages, groups and tabs whose state the server has sent.
    public readonly Dictionary<int, P_StageGroupData> m_StageGroupData = [];
    public readonly Dictionary<int, P_BattleRecordTabData> m_BattleRecordData = [];
    public readonly Dictionary<string, P_EventStageGroupData> dicEventStageGroupData = [];

    public void SetClearStage(int stageid)
    {
        if (!dataStage.dic.TryGetValue(stageid, out var cleared))
            return;
        foreach (var stage in dataStage.dicGroup[cleared.StageGroupID])
            if (stage.PreviousStage <= cleared.PreviousStage && m_ClearStage.Add(stage.Id))
                SetEndStage(stage.StageGroupID, 0);
    }

    /// <summary>Daily battles go by their ids.</summary>
    public void SetClearDailyBattleStage(int stageId)
    {
        if (dataDailyBattleStage.dic.TryGetValue(stageId, out var cleared))
            foreach (var stage in dataDailyBattleStage.dicEraGroup[cleared.Era][cleared.StageGroupID])
                if (stage.Id <= stageId)
                    clearDailyBattleStage.Add(stage.Id);
    }

    public void SetClearEventStage(int stageId)
    {
        if (dataEventStage.dic.TryGetValue(stageId, out var cleared))
            foreach (var stage in dataEventStage.dicGroup[cleared.EventStageGroupID][cleared.LevelType])
                if (stage.PreviousStage <= cleared.PreviousStage)
                    clearEventStage.Add(stage.Id);
    }

    /// <summary>Marks the stage to come back to in its chapter.</summary>
    public void SetEndStage(int stageGroup, int stage)
    {
        if (!dataStageGroup.m_GroupDic.TryGetValue(stageGroup, out var group))
            return;
        END_STAGE_ID[(group.CampaignID, group.SideType, group.LevelType)] = stage;
        CUR_END_STAGE_ID[(group.CampaignID, group.SideType)] = stage;
    }
}
