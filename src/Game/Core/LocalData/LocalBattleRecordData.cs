using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The stages of the battle records that are open but haven't been looked at, by tab and group.</summary>
public sealed class LocalBattleRecordData
{
    public Dictionary<int, Dictionary<int, List<int>>> m_NewStage = [];

    /// <summary>
    /// Marks the stages that open with a campaign stage as new. Call it before the stage counts as cleared, so that only the
    /// first time marks them.
    /// </summary>
    public void Save(int unLockStageID)
    {
        var data = PLAY_DATA.ins;
        if (
            Utility.IsClearStage(unLockStageID)
            || !data.dataBattleRecrodStage.dicUnlockStage.TryGetValue(unLockStageID, out var opened)
        )
            return;
        foreach (int id in opened)
            if (
                data.dataBattleRecrodStage.dic.TryGetValue(id, out var stage)
                && data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
                && data.dataBattleRecordTab.m_Dic.ContainsKey(group.TabId)
            )
            {
                var stages = m_NewStage.GetOrAdd(group.TabId).GetOrAdd(group.GroupId);
                if (!stages.Contains(id))
                    stages.Add(id);
            }
    }

    /// <summary>Removes the mark of a stage that the player has seen.</summary>
    /// <returns>Whether the stage was new.</returns>
    public bool DeleteStage(int tabId, int groupID, int stageID)
    {
        if (IsNewStageLevel(tabId, groupID) is not { } stages || !stages.Remove(stageID))
            return false;
        if (stages.Count == 0)
            m_NewStage[tabId].Remove(groupID);
        return true;
    }

    public bool IsNew() => m_NewStage.Keys.Any(IsNewTab) || IsNewEpic();

    public bool IsNew(SideType sideType) =>
        m_NewStage.Keys.Any(id =>
            PLAY_DATA.ins.dataBattleRecordTab.m_Dic.GetValueOrDefault(id)?.sideType == sideType && IsNewTab(id)
        ) || IsNewEpic(sideType);

    /// <summary>Whether a tab has new stages. In a locked tab they wait until the player can look at them.</summary>
    public bool IsNewTab(int tabID) =>
        m_NewStage.TryGetValue(tabID, out var groups)
        && groups.Values.Any(static it => it.Count > 0)
        && PLAY_DATA.ins.dataBattleRecordTab.m_Dic.TryGetValue(tabID, out var tab)
        && BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab);

    /// <summary>The new stages of a group; null if there are none.</summary>
    public List<int>? IsNewStageLevel(int tabID, int groupID) =>
        m_NewStage.GetValueOrDefault(tabID)?.GetValueOrDefault(groupID);

    /// <summary>Whether the next epic battle is open and its opening hasn't been shown yet.</summary>
    /// <param name="side">The side of the battle; null for both.</param>
    public bool IsNewEpic(SideType? side = null)
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        // The first epic tab decides for both sides, although each side has one of its own.
        var tab = data.dataBattleRecordTab.m_Dic.Values.FirstOrDefault(static it => it.type == BattleRecordType.Epic);
        if (tab is null || !BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab))
            return false;
        var next = data.dataEpicStage.dic.Values.FirstOrDefault(it =>
            it.LevelType == Difficulty.Normal
            && !account.EpicStageGroupList.ContainsKey($"{it.StageGroupID}")
            && data.m_ClearStage.Contains(it.UnlockStage)
            && (side is null || data.dataEpicGroup.dic.GetValueOrDefault(it.StageGroupID)?.Side_Type == side)
        );
        return next is not null && !Preferences.Has(EpicViewKey(next.StageGroupID));
    }

    /// <summary>The key of the setting that is there once the opening of an epic battle has been shown.</summary>
    public static string EpicViewKey(int group) => $"{NetworkManager.ins.userData._id}_EpicEffectView_{group}";
}
