using Vimra.Engine;

namespace Vimra.Game;

// The levels of the stages. There are up to three, which are unlocked one after the other.
public sealed partial class UILobbyEventStage
{
    public UILobbyButton btnLevel;

    /// <summary>The list of levels, and the background that closes it.</summary>
    public ButtonObject btnLevelList;

    /// <summary>The buttons in the list, from the lowest level on.</summary>
    public ButtonObject[] btnLevelLists;

    /// <summary>The marks on these buttons, of which that of the chosen level is shown.</summary>
    public Node[] m_LODListBtnsSelect;

    public void ClickLevelBtn()
    {
        for (int i = 0; i < btnLevelLists.Length; i++)
        {
            btnLevelLists[i].SetActive(i < PLAY_DATA.ins.dataEventStage.levelType);
            btnLevelLists[i].txt!.Color = i < maxLevel ? Utility.GetLodColor(i + 1) : Color.Named("dim");
            // A level that has been unlocked but not looked at is marked as new.
            btnLevelLists[i].objAni!.SetActive(i < maxLevel && i >= openLevel);
            m_LODListBtnsSelect[i].SetActive(i + 1 == selectLevel);
        }
        btnLevelList.SetActive(true);
        LobbyManager.ins.uiTop.AddBack(ClickLevelList);
    }

    public void ClickLevelList()
    {
        btnLevelList.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(ClickLevelList);
    }

    public void ClickLevelListInsideBtn(ButtonObject button)
    {
        int level = Array.IndexOf(btnLevelLists, button) + 1;
        ClickLevelList();
        if (level > maxLevel || level == selectLevel || EventStageBoard.Running is not var (state, group))
            return;
        openLevel = Math.Max(openLevel, level);
        PLAY_DATA.ins.SetEventStageLevelUnLock(state.EventID, group.SideType, level);
        Open(level);
    }

    // Levels are counted from 1.
    int selectLevel = 1;

    /// <summary>The highest level that the player has looked at.</summary>
    int openLevel = 1;

    /// <summary>The highest unlocked level.</summary>
    int maxLevel = 1;

    void SetLevels(P_EventStageGroupData state, EVENT_STAGE_GROUP_DATA group)
    {
        maxLevel = openLevel = 1;
        foreach (var (level, stages) in PLAY_DATA.ins.dataEventStage.dicGroup.GetValueOrDefault(group.GroupId) ?? [])
        {
            if (!Utility.IsUnLockEventStage(stages[0].Id))
                break;
            maxLevel = level;
            if (PLAY_DATA.ins.IsEventStageLevelUnlock(state.EventID, group.SideType, level))
                openLevel = level;
        }
    }

    /// <returns>False if the event has no stages.</returns>
    bool SetStageData(int level)
    {
        if (
            EventStageBoard.Running is not var (_, group)
            || !PLAY_DATA.ins.dataEventStage.dicGroup.TryGetValue(group.GroupId, out var levels)
            || !(levels.TryGetValue(level, out var stages) || levels.TryGetValue(1, out stages))
        )
            return false;
        selectLevel = stages[0].LevelType;
        rows = [.. stages.Select(static (it, i) => new UIEventStageListData(it, i))];
        btnLevel.txt!.Value = Utility.GetLodName(selectLevel);
        btnLevel.txt.Color = Utility.GetLodColor(selectLevel);
        btnLevel.objBubble.OrNull()?.SetActive(openLevel < maxLevel);
        return true;
    }
}
