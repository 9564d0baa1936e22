namespace Vimra.Game;

// The cleared stages. The server names the furthest one; all before it count as cleared, too.
public partial class PLAY_DATA
{
    /// <summary>The ids of cleared stages of the campaigns.</summary>
    public readonly HashSet<int> m_ClearStage = [];
    public readonly HashSet<int> clearDailyBattleStage = [];
    public readonly HashSet<int> clearEventStage = [];

    /// <summary>
    /// The stage last started in a campaign, to come back to; <see cref="ClearedSince"/> if a stage has been cleared since, -1
    /// while the next one is being prepared.
    /// </summary>
    public readonly Dictionary<(int Campaign, SideType Side, int Level), int> END_STAGE_ID = [];

    /// <summary>The entry of <see cref="END_STAGE_ID"/> for the level of a campaign that was flown last.</summary>
    public readonly Dictionary<(int Campaign, SideType Side), int> CUR_END_STAGE_ID = [];

    public const int ClearedSince = 0;

    /// <summary>The state of the campaigns' chapters, as sent by the server.</summary>
    public readonly Dictionary<int, P_StageGroupData> m_StageGroupData = [];

    /// <summary>The state of the battle records' tabs, as sent by the server.</summary>
    public readonly Dictionary<int, P_BattleRecordTabData> m_BattleRecordData = [];

    /// <summary>The state of stage events by their ids, as sent by the server.</summary>
    public readonly Dictionary<string, P_EventStageGroupData> dicEventStageGroupData = [];

    public void SetClearStage(int stageid)
    {
        if (!dataStage.dic.TryGetValue(stageid, out var cleared))
            return;
        foreach (var stage in dataStage.dicGroup[cleared.StageGroupID])
            if (stage.PreviousStage <= cleared.PreviousStage && m_ClearStage.Add(stage.Id))
                SetEndStage(stage.StageGroupID, ClearedSince);
    }

    /// <summary>Marks a daily battle as cleared, and those with lower ids before it.</summary>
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

    /// <summary>Sets the stage to come back to in its campaign.</summary>
    public void SetEndStage(int stageGroup, int stage)
    {
        if (!dataStageGroup.m_GroupDic.TryGetValue(stageGroup, out var group))
            return;
        END_STAGE_ID[(group.CampaignID, group.SideType, group.LevelType)] = stage;
        CUR_END_STAGE_ID[(group.CampaignID, group.SideType)] = stage;
    }
}
