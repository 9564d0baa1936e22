/*
 * Lists the battle groups of one tab and leads from there to the stage screen. Show(tab) stores
 * the tab, fills the grid from the data at hand, and requests the player's results if they aren't
 * known; the reply then redraws the visible cells. A click on a cell goes through m_ClickItem to
 * OnClickStageList, which opens the group's last stage or refuses with the reason. Init wires the
 * cells and registers the shortcut, so it has to run before either can work.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The list of all battles of a kind. Shortcuts to a locked battle lead here, too.</summary>
public sealed class UILobbyBattleRecordGroup : UILobbyPopupBase
{
    public Text txtTitle;
    public Text txtDesc;
    public UIReuseGrid grid;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIBattleRecordGroupItem)it).m_ClickItem = OnClickStageList;
        // The number of a shortcut is a stage id, not the id of a tab or a group.
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.BattleRecordMove_List] = new()
        {
            Open = to => ShowBattleRecoredIndex(to.Number),
        };
    }

    /// <summary>
    /// Reopens the tab shown last. Before the first one it takes the first tab of the table, so the
    /// table must not be empty.
    /// </summary>
    public override void Show() => Show(tabData ?? PLAY_DATA.ins.dataBattleRecordTab.m_Dic.Values.First());

    public void Show(BATTLE_RECORD_TAB_DATA tab)
    {
        tabData = tab;
        LobbyManager.ins.uiSideChange.SetSide(tab.sideType);
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        txtTitle.Value = tab.Name;
        txtDesc.Value = Utility.GetString(tab.StringId, PLAY_DATA.ins.strBattleRecordTab);
        SetList();
        grid.PlayIntro();
        // The request doesn't hold up the list: the cells are already there, and RefreshList
        // updates them when the reply comes.
        if (!new UIBattleRecordListData(tab).IsKnown)
            NetworkManager.ins.SendBattleRecrodTabData(tab.TabId, RefreshList, isWaitedFor: false);
    }

    public override void Restore(BeforWindow from)
    {
        // Expects the tab id that BackAddBeforeWindow stored. Without arguments, or with an id
        // that the table lacks, the parameterless Show decides.
        if (from.args is [int id, ..] && PLAY_DATA.ins.dataBattleRecordTab.m_Dic.TryGetValue(id, out var tab))
            Show(tab);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, tabData?.TabId ?? 0));

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show(tabData?.sideType ?? SideType.LightSide);

    BATTLE_RECORD_TAB_DATA? tabData;

    /// <summary>Opens a battle. If it is locked, opens this list instead and tells how to unlock it.</summary>
    void ShowBattleRecoredIndex(int stageId)
    {
        // Find gives null if the stage, its group or its tab is missing from the tables. The menu
        // opens then.
        if (UILobbyBattleRecordStage.Find(stageId) is not var (stage, tab))
        {
            LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show();
            return;
        }
        var group = UIBattleRecordGroupData.Of(tab).Find(it => it.m_TableData.GroupId == stage.StageGroupID)!;
        if (!group.m_IsLock)
        {
            LobbyManager.ins.Find<UILobbyBattleRecordStage>()?.Show(tab, stage);
            return;
        }
        // The list has to open first, so that it is on screen when the refusal appears. The group
        // is locked here, so OnClickStageList takes its refusing branch.
        Show(tab);
        OnClickStageList(group);
    }

    void SetList() => grid.ChangeItem(UIBattleRecordGroupData.Of(tabData!));

    void RefreshList()
    {
        // The reply can come after the player has left the screen.
        if (IsOpen)
            grid.VisibleCellAllUpdate();
    }

    static void OnClickStageList(UIBattleRecordGroupData group)
    {
        var lobby = LobbyManager.ins;
        // An open group without a last stage ignores the click.
        if (group.m_IsLock)
            lobby.uiTooltip.Refuse(group.WhyClosed);
        else if (group.GetLastStage() is { } stage)
            lobby.uiTop.Arrive(() => lobby.Find<UILobbyBattleRecordStage>()?.Show(group.m_Tab, stage.m_tData));
    }
}

/// <summary>A battle in the list.</summary>
public sealed class UIBattleRecordGroupItem : UIReuseScrollViewCell<UIBattleRecordGroupData>
{
    public SpriteImageLoader m_Img;
    public Text m_TxtShip;
    public Text m_TxtPilot;
    public Image m_ImgEraMark;
    public Node m_ObjNew;
    public Node m_ObjMission;
    public Text m_TxtMissionCount;
    public Slider m_SliderMission;
    public Node m_ObjComplete;
    public Node m_ObjLock;
    public Text txtLock;
    public Node next;

    [NotCopied]
    public Action<UIBattleRecordGroupData>? m_ClickItem;

    public override void ResetData()
    {
        var group = m_Data;
        int done = group.m_ClearMissionCount;
        int all = group.m_MaxMissionCount;
        // A group without missions has 0 of 0 and must not count as complete, hence the check of
        // all.
        bool isOpen = !group.m_IsLock,
            isComplete = all > 0 && done == all;
        m_Img.LoadOperation(group.m_TableData.Image);
        m_Img.img!.Color = Color.White.WithAlpha(isOpen ? 1 : LockedAlpha);
        m_TxtShip.Value = group.Name;
        m_TxtShip.Color = Color.Named(isOpen ? "paper" : "soft");
        m_TxtPilot.Value = Utility.GetString(group.m_TableData.StringId, PLAY_DATA.ins.strBattleRecordGroup);
        m_ImgEraMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(
            group.m_TableData.EraType,
            group.m_Tab.sideType
        );
        m_ObjNew.SetActive(group.m_IsNew);
        // Of the mission, complete and lock nodes exactly one is active: lock if closed, otherwise
        // complete or mission.
        m_ObjMission.SetActive(isOpen && !isComplete);
        m_TxtMissionCount.Value = $"{done}/{all}";
        // The cast keeps the fraction, so 3 of 12 gives 0.25 instead of 0. Without missions the
        // division is skipped, as 0/0 would give NaN.
        m_SliderMission.Value = all > 0 ? (float)done / all : 0;
        m_ObjComplete.SetActive(isOpen && isComplete);
        m_ObjLock.SetActive(!isOpen);
        txtLock.Value = isOpen ? "" : group.WhyClosed;
        next.SetActive(isOpen);
    }

    public void OnClickItem() => m_ClickItem?.Invoke(m_Data);

    const float LockedAlpha = 0.5f;
}
