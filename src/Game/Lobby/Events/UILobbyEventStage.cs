using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen with the stages of an event, side by side, and the details of the chosen one.</summary>
public sealed partial class UILobbyEventStage : UILobbyPopupBase
{
    public Text txtEventTitle;

    /// <summary>The side whose ships fly the event.</summary>
    public Image imgSide;
    public UIEventStageDateTime uiEventTime;
    public UIReuseGrid gridStage;
    public UIEventStageTitleBtn btnStageTitle;
    public ButtonObject btnLeft;
    public ButtonObject btnRight;
    public Image objStageUnlockEffect;

    /// <summary>Blocks presses while something new is shown.</summary>
    public Node objBlank;

    // The details of the chosen stage.
    public Group objDetailHide;
    public Text txtStageTitle;
    public Text txtStageApValue;
    public StagePower txtStageApBgs;
    public StageMission[] StageMissions;
    public UIItemRow gridRewadItem;

    /// <summary>Shown if only one of the rewards comes.</summary>
    public Node txtReward;
    public Text txtPoints;
    public Text txtExp;
    public UIEventStageBonusAW[] bonusAWs;
    public UIEventStageBonusPopup uiEventStageBonusPopup;
    public Text txtEventPoint;
    public ButtonObject btnReward;

    public UIEventStageListData? curStageData { get; private set; }

    public override void Init()
    {
        base.Init();
        gridStage.Made = it => ((UIEventStageListItem)it).fncClick = ClickStage;
        gridStage.m_CenterAutoSelect = it => Select(((UIEventStageListItem)it).m_Data);
        gridStage.m_CenterMoveStart = () => SetActiveBattleBtn(false);
        btnStageTitle.Step = StepBy;
        uiEventTime.Ended = EndStages;
        NetworkManager.Screens.Subscribe(ScreenEvent.EventStages, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, SetBottomBtn);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, SetBottomBtn);
    }

    /// <summary>Opens the screen with the highest unlocked stage.</summary>
    public override void Show()
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        curStageData = null;
        Refresh();
    }

    /// <summary>Returns to the stages, unless the event has ended during the battle.</summary>
    public override bool ReturnFromBattle() => EventStageBoard.Running is not null && base.ReturnFromBattle();

    public override void Hide()
    {
        StopRoutines();
        ClickLevelList();
        objBlank.SetActive(false);
        uiEventStageBonusPopup.Hide();
        NetworkManager.ins.newEventStageMission.Clear();
        LobbyManager.ins.space.Hide(CURRENT_POPUP);
        base.Hide();
    }

    public void ClickStageLeft() => StepBy(-1);

    public void ClickStageRight() => StepBy(1);

    public void ClickBonusAW()
    {
        if (EventStageBoard.Running is var (_, group))
            uiEventStageBonusPopup.Show(group.ShipBonusGroupId);
    }

    public void ClickReward() =>
        LobbyManager.ins.uiTop.GoOn(static () => LobbyManager.ins.Find<UILobbyEventStageReward>()!.Show());

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyEventStageGroup>()?.Show();

    // The seconds in which the list moves to another stage.
    const float StepSeconds = 0.4f;
    const float FadeSeconds = 0.3f;

    List<UIEventStageListData> rows = [];

    /// <summary>The stage whose unlocking is still to be shown; null for none.</summary>
    UIEventStageListData? newStage;

    /// <summary>
    /// Returns to the event's first page when no flight is possible any more. Gifts can still be collected there.
    /// </summary>
    void EndStages()
    {
        ClickLevelList();
        UIPopupBase.HideAll();
        LobbyManager.ins.popup.Show(Text.Strings("SM_EventStage_EventEnd"), () => LobbyManager.ins.uiTop.ClickBack());
    }

    /// <summary>Updates the screen, or closes it if the event has been withdrawn.</summary>
    void Refresh()
    {
        if (!IsOpen)
            return;
        if (EventStageBoard.Running is var (state, group))
        {
            uiEventTime.SetData(state);
            if (curStageData is null)
                Begin(state, group);
            gridStage.VisibleCellAllUpdate();
            SetEventPointReward(state);
            SetBottomBtn();
        }
        else
            UILobbyEventStageGroup.TellEnd(isKnown: curStageData is not null);
    }

    /// <summary>Fills the screen when the event's data has come.</summary>
    void Begin(P_EventStageGroupData state, EVENT_STAGE_GROUP_DATA group)
    {
        LobbyManager.ins.uiSideChange.SetSide(group.SideType);
        txtEventTitle.Value = group.Name;
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, group.SideType);
        UIEventStageBonusAW.Fill(bonusAWs, group.ShipBonusGroupId);
        SetLevels(state, group);
        Open(openLevel);
        // The event may have ended during a flight, or while the player chose the ships.
        if (!EventStageBoard.AllowsFlights(state))
            EndStages();
    }

    /// <summary>
    /// Shows the stages of a level, with the highest unlocked one in the middle. If the last flight has just unlocked that, its
    /// own stage comes first.
    /// </summary>
    void Open(int level)
    {
        if (!SetStageData(level))
            return;
        // The stage of the last flight, if it was the highest one then; 0 otherwise.
        int started = PLAY_DATA.ins.PLAY_START_LAST_EVENT_STAGE;
        PLAY_DATA.ins.PLAY_START_LAST_EVENT_STAGE = 0;
        newStage = null;
        int furthest = Math.Max(0, rows.FindLastIndex(static it => it.IsUnlock));
        var first = rows[furthest];
        if (started > 0 && furthest > 0 && rows[furthest - 1].stageData.Id == started)
        {
            first = rows[furthest - 1];
            newStage = rows[furthest];
            newStage.IsNewStage = true;
        }
        curStageData = null;
        gridStage.ChangeItem(rows);
        gridStage.SetPosition(rows.IndexOf(first), isMiddle: true);
        Select(first);
    }

    /// <summary>Moves the pressed stage into the middle, where it is chosen.</summary>
    void ClickStage(UIEventStageListItem cell)
    {
        if (cell.m_Data == curStageData)
            return;
        MoveTo(cell.Index);
    }

    /// <summary>Moves to a neighbour of the chosen stage, also while the list still rolls.</summary>
    void StepBy(int stages)
    {
        // The event's data may still be loading.
        if (curStageData is not null)
            MoveTo(curStageData.stageCount + stages);
    }

    /// <summary>Scrolls to a stage, which is chosen when it has come to the middle.</summary>
    void MoveTo(int index)
    {
        SetActiveBattleBtn(false);
        gridStage.SetPosition(index, StepSeconds, isMiddle: true);
    }

    void Select(UIEventStageListData row)
    {
        if (row == curStageData)
        {
            SetActiveBattleBtn(true);
            return;
        }
        curStageData?.IsSelect = false;
        curStageData = row;
        row.IsSelect = true;
        gridStage.VisibleCellAllUpdate();
        LobbyManager.ins.space.ShowSpace(CURRENT_POPUP, row.stageData.BGImage);
        SetDetail();
    }

    void SetDetail()
    {
        var row = curStageData!;
        var stage = row.stageData;
        objDetailHide.Alpha = 0;
        Tween.Cancel(objDetailHide.Node);
        Tween.Alpha(objDetailHide, 1, FadeSeconds, Ease.OutQuart);
        btnLeft.SetActive(row.stageCount > 0);
        btnRight.SetActive(row.stageCount < rows.Count - 1);
        txtStageTitle.Value = row.Name;
        btnStageTitle.SetData(
            rows.ElementAtOrDefault(row.stageCount - 1)?.Name ?? "",
            rows.ElementAtOrDefault(row.stageCount + 1)?.Name ?? ""
        );
        txtStageApValue.Value = $"{stage.RecommentAP:#,0}";
        txtStageApBgs.SetData(
            stage.RecommentAP,
            PLAY_DATA.ins.dataEventStageGroup.dic[stage.EventStageGroupID].SideType
        );
        gridRewadItem.SetItems(PLAY_DATA.ins.dataReward.Preview(stage.RewardGroupId));
        txtReward.SetActive(!PLAY_DATA.ins.dataReward.IsSure(stage.RewardGroupId));
        txtPoints.Value = Utility.Fill(Text.Strings("SM_Event_PlusPoints"), stage.EventPoint);
        txtExp.Value = Utility.Fill(Text.Strings("SM_Quest_PlusExp"), stage.Reward_Account_Exp);
        txtExp.SetActive(!PLAY_DATA.ins.lvAccount.IsTop(NetworkManager.ins.userData.Level));
        if (EventStageBoard.Running is var (state, _))
            SetEventPointReward(state);
        SetBottomBtn();
        var stars = StageMission.Fill(
            StageMissions,
            stage,
            row.pData,
            NetworkManager.ins.newEventStageMission.GetValueOrDefault(stage.Id)
        );
        if (stars.Count > 0 || newStage is not null)
            StartRoutine(Co_NewMissionStar(stars));
    }

    void SetEventPointReward(P_EventStageGroupData state)
    {
        txtEventPoint.Value = Utility.Fill(Text.Strings("SM_Event_PointsHeld"), $"{state.EventPoint:#,0}");
        btnReward.objAni.OrNull()?.SetActive(PLAY_DATA.ins.IsHaveEventStageReward());
    }

    /// <summary>Lights new stars up, then shows the unlocking of the next stage.</summary>
    /// <param name="stars">The indexes of the stars that have just been earned.</param>
    IEnumerator<Wait> Co_NewMissionStar(List<int> stars)
    {
        var next = newStage;
        newStage = null;
        objBlank.SetActive(true);
        yield return Wait.For(StartRoutine(StageMission.LightUp(StageMissions, stars, isStageNext: next is not null)));
        NetworkManager.ins.newEventStageMission.Clear();
        if (next is not null)
            yield return Wait.For(StartRoutine(ShowUnlocking(next)));
        objBlank.SetActive(false);
    }

    /// <summary>Scrolls to a stage and shows its unlocking.</summary>
    IEnumerator<Wait> ShowUnlocking(UIEventStageListData next)
    {
        MoveTo(rows.IndexOf(next));
        yield return Wait.Seconds(StepSeconds);
        next.IsNewStage = false;
        if (gridStage.GetScrollViewCell(next) is UIEventStageListItem cell)
        {
            StageWorld.Flash(objStageUnlockEffect, cell.rectSelect.Node.Position);
            cell.UnLockTween();
        }
        SetBottomBtn();
    }
}
