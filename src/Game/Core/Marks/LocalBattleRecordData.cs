using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Which stages of the battle records have opened and not been looked at yet, by their tab and group.</summary>
public sealed class LocalBattleRecordData
{
    public Dictionary<int, Dictionary<int, List<int>>> m_NewStage = [];

    /// <summary>Marks what opens with a campaign stage. It is called before the stage counts as cleared, so only the first time does it.</summary>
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

    /// <summary>The player has seen the stage.</summary>
    /// <returns>Whether it was new.</returns>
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
            PLAY_DATA.ins.dataBattleRecordTab.m_Dic.TryGetValue(id, out var tab)
            && tab.sideType == sideType
            && IsNewTab(id)
        ) || IsNewEpic(sideType);

    public bool IsNewTab(int tabID) =>
        m_NewStage.TryGetValue(tabID, out var groups) && groups.Values.Any(static it => it.Count > 0);

    /// <summary>The new stages of a group; none without any.</summary>
    public List<int>? IsNewStageLevel(int tabID, int groupID) =>
        m_NewStage.GetValueOrDefault(tabID)?.GetValueOrDefault(groupID);

    /// <summary>Whether the next epic battle has opened and its picture has not been shown yet.</summary>
    /// <param name="side">Either side where none is given.</param>
    public bool IsNewEpic(SideType? side = null)
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        var tab = data.dataBattleRecordTab.m_Dic.Values.FirstOrDefault(static it => it.type == BattleRecordType.Epic);
        if (tab is null || !BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab))
            return false;
        var next = data.dataEpicStage.dic.Values.FirstOrDefault(it =>
            it.LevelType == 1
            && !account.EpicStageGroupList.ContainsKey($"{it.StageGroupID}")
            && data.m_ClearStage.Contains(it.UnlockStage)
            && (side is null || data.dataEpicGroup.dic.GetValueOrDefault(it.StageGroupID)?.Side_Type == side)
        );
        return next is not null && !Preferences.Has(EpicViewKey(next.StageGroupID));
    }

    /// <summary>The setting that tells that an epic battle's opening has been shown.</summary>
    public static string EpicViewKey(int group) => $"{NetworkManager.ins.userData._id}_EpicEffectView_{group}";
}
