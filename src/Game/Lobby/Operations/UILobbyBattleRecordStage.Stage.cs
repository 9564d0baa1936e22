/*
 * Shows the chosen difficulty of a battle and starts flights in it. SetStage stores the stage, and
 * RefreshStageData redraws level, rewards and missions, then calls SetBottomBtn, which fetches the
 * entry facts and updates the buttons. Both kinds of start go through CheckEntry and CheckMaxPlay
 * before they act. The code shares tabData, groupData and stageData with the rest of the class;
 * Show clears the last two and the entry, so handlers that can run before the results arrive must
 * cope with null.
 */
using Vimra.Engine;

namespace Vimra.Game;

// The chosen difficulty: its missions, its rewards, and the start of the battle.
public sealed partial class UILobbyBattleRecordStage
{
    public UILobbyButton btnLevel;

    /// <summary>The list of difficulties, and the background that closes it.</summary>
    public ButtonObject btnLevelListParent;
    /// <summary>
    /// Index i belongs to difficulty i + 1. ClickListBtn uses the same index for
    /// m_LODListBtnsSelect, which must be at least as long.
    /// </summary>
    public ButtonObject[] btnLevelList = [];
    public Node[] m_LODListBtnsSelect = [];
    public Text txtRecommendAP;
    public StagePower objLevel;
    /// <summary>
    /// ShowMissions uses one index for these and for objNowComplete, which must be at least as
    /// long.
    /// </summary>
    public StageMission[] StageMissions = [];

    /// <summary>The grounds behind the missions that the last flight has fulfilled.</summary>
    public Node[] objNowComplete = [];
    public Node objRewardEvent;
    public UIRewardGoods txtCredit;
    public UIRewardGoods txtExp;
    public Text txtReward;
    public UIItemRow rewards;
    public Text txtPlayCount;
    public ButtonObject btnQuickBattle;
    public QuickBattle quick;
    public ButtonObject btnBattleStart;
    public PriceTag price;
    public UIBattleSkipUsePopup uiBattleSkipUsePopup;
    public UIBattleSkipRewardPopup uiBattleSkipRewardPopup;

    public void ClickListBtn()
    {
        for (int i = 0; i < btnLevelList.Length; i++)
        {
            // Difficulties count from 1 and the buttons from 0, so button 0 asks for difficulty 1.
            // A difficulty that the battle lacks gives null and is dimmed like a locked one.
            var stage = groupData?.GetStage(i + 1);
            btnLevelList[i].txt!.Color = stage is { m_IsLock: false } ? Utility.GetLodColor(i + 1) : Color.Named("dim");
            btnLevelList[i].objAni!.SetActive(stage is { m_IsNew: true });
            // Without the null check, a missing stage would equal a stageData that is still null
            // and be marked as chosen.
            m_LODListBtnsSelect[i].SetActive(stage is not null && stage == stageData);
        }
        btnLevelListParent.SetActive(true);
        // Lets the back step close the list. ClickLevelListParent takes the entry out again, so
        // every way of closing the list has to go through it.
        LobbyManager.ins.uiTop.AddBack(ClickLevelListParent);
    }

    /// <summary>
    /// Show and Hide call this as well, even if the list isn't open.
    /// </summary>
    public void ClickLevelListParent()
    {
        btnLevelListParent.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(ClickLevelListParent);
    }

    /// <param name="lv">A value of <see cref="Difficulty"/>.</param>
    public void ClickLevelList(int lv)
    {
        // A locked difficulty is refused before the list closes, so the player can pick another
        // one at once.
        if (groupData?.GetStage(lv) is { m_IsLock: true } closed)
        {
            LobbyManager.ins.uiTooltip.Refuse(closed.WhyClosed);
            return;
        }
        ClickLevelListParent();
        if (groupData?.GetStage(lv) is not { } stage || stage == stageData)
            return;
        SetStage(stage);
        // Repaints the ship but keeps the place, unlike SetBack. SetObject reads stageData, so
        // SetStage comes first.
        LobbyManager.ins.space.SetObjectSpace(SetObject);
    }

    public void ClickBattleStart()
    {
        // The checks stop at the first that fails: the lock of the battle, the entry, then
        // CheckMaxPlay. While entry is null, a click on an unlocked battle does nothing.
        if (groupData is { m_IsLock: true } closed)
            LobbyManager.ins.uiTooltip.Refuse(closed.WhyClosed);
        else if (
            entry is not null
            && LobbyManager.ins.uiCharge.CheckEntry(entry, Here, BuyEntries)
            && UILobbyMaxValue.CheckMaxPlay(ClickStart)
        )
            ClickStart();
    }

    /// <summary>Starts quick flights, which need all stars of the battle.</summary>
    public void ClickQuickBattle()
    {
        // Missing stars don't end the method here; the key of the reason goes to CheckEntry along
        // with the entry for quick flights.
        string whyNot = HasAllStars ? "" : "SM_StageMissionALLClear";
        if (
            entry is not null
            && LobbyManager.ins.uiCharge.CheckEntry(entry.ForQuickFlights, Here, BuyEntries, whyNot)
            && UILobbyMaxValue.CheckMaxPlay(QuickBattle)
        )
            QuickBattle();
    }

    // The entry to the chosen difficulty; null until the server has sent the player's results.
    StageEntryFacts? entry;

    /// <summary>
    /// A stage without missions never qualifies, although 0 equals 0. With three missions, 2
    /// cleared gives false and 3 gives true.
    /// </summary>
    bool HasAllStars =>
        stageData is { m_MaxMissionCount: > 0 } stage && stage.m_ClearMissionCount == stage.m_MaxMissionCount;

    /// <summary>
    /// Entries are bought for the whole battle, not for one difficulty. SetBottomBtn then fetches
    /// the new count.
    /// </summary>
    void BuyEntries() => NetworkManager.ins.SendChargeBattleRecord(groupData!.m_TableData.GroupId, SetBottomBtn);

    void ClickStart()
    {
        // Stores the choice before leaving, because Fill and SetGroup read it to reopen the same
        // battle and difficulty.
        SetEndStage();
        LobbyManager.ins.uiTop.GoOn(() =>
            LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new BattleRecordSortie(stageData!.m_tData))
        );
    }

    void QuickBattle()
    {
        // The id is taken now, so the request keeps to this stage even if stageData changes while
        // the popup is open.
        int stage = stageData!.m_tData.Id;
        uiBattleSkipUsePopup.Show(entry!, count => StartQuickBattle(count, stage), BackAddBeforeWindow);
        // Passes ClickQuickBattle rather than QuickBattle, so that a renewal goes through the
        // entry checks again.
        uiBattleSkipUsePopup.RenewOnNewDay(ClickQuickBattle);
    }

    void StartQuickBattle(int value, int id)
    {
        NetworkManager.ins.SendBattleRecordSkip(
            value,
            id,
            (reply, next) =>
            {
                SetBottomBtn();
                uiBattleSkipRewardPopup.SetBattleSkipReward(reply, next);
            }
        );
        SetEndStage();
    }

    /// <summary>Stores the battle and its difficulty, with which the screen opens next.</summary>
    void SetEndStage() =>
        PLAY_DATA.ins.CUR_BATTLE_RECORD_STAGE_ID[(tabData!.sideType, tabData.type)] = new(
            groupData!.m_TableData.GroupId,
            stageData!.m_tData.LevelType
        );

    void SetStage(BattlRecordStage stage)
    {
        stageData = stage;
        RefreshStageData();
    }

    void RefreshStageData()
    {
        var stage = stageData!;
        var row = stage.m_tData;
        // Alarms are published only if DeleteStage reports a removal. Missing local data counts as
        // none.
        if (PLAY_DATA.ins.m_LocalData.m_BattleRecordData?.DeleteStage(tabData!.TabId, row.StageGroupID, row.Id) == true)
            NetworkManager.Screens.Publish(ScreenEvent.Alarms);
        btnLevel.txt!.Value = Utility.GetLodName(row.LevelType);
        btnLevel.txt.Color = Utility.GetLodColor(row.LevelType);
        btnLevel.objBubble.OrNull()?.SetActive(groupData!.m_IsNew);
        stageGroupList.VisibleCellAllUpdate();
        // The format groups the digits and still prints a zero: 12500 becomes 12,500 in English
        // notation, and 0 stays 0.
        txtRecommendAP.Value = $"{row.RecommentAP:#,0}";
        objLevel.SetData(row.RecommentAP, tabData!.sideType);
        txtCredit.txt.Value = $"{row.Reward_Credit:#,0}";
        txtExp.ShowExperience(row.Reward_Account_Exp);
        txtReward.Value = Text.Strings(PLAY_DATA.ins.dataReward.HeadingOf(row.RewardGroupId));
        rewards.SetItems(PLAY_DATA.ins.dataReward.Preview(row.RewardGroupId));
        ShowMissions(stage);
        SetBottomBtn();
    }

    /// <summary>Shows the missions, and marks those that the last flight has fulfilled.</summary>
    void ShowMissions(BattlRecordStage stage)
    {
        var fresh = NetworkManager.ins.newBattleRecordStageMission;
        int id = stage.m_tData.Id;
        var stars = StageMission.Fill(StageMissions, stage.m_tData, stage.m_pData, fresh.GetValueOrDefault(id));
        // Empties the results of all stages, not just this one, so a later call finds nothing left
        // to mark until new results are added. It has to follow Fill, which needs them.
        fresh.Clear();
        for (int i = 0; i < StageMissions.Length; i++)
        {
            // The set holds mission indexes: with 0 and 2 in it, the first and third grounds light
            // up.
            objNowComplete[i].SetActive(stars.Contains(i));
            if (stars.Contains(i))
                StageMissions[i].SetClear(true);
        }
    }

    void SetBottomBtn()
    {
        // Screen events and late replies also call this while the screen is closed.
        if (!IsOpen)
            return;
        // Show calls this right after it has cleared stageData, which disables both buttons until
        // a stage is set.
        btnBattleStart.btn.IsInteractable = btnQuickBattle.btn.IsInteractable = stageData is not null;
        if (stageData is not { m_tData: var row })
            return;
        // Fetched anew on each call, since purchases and quick flights change the entries left.
        entry = PlayMode.Of(PLAY_DATA.PLAYMODE.BATTLE_RECORD).EntryTo(row.Id)!;
        quick.SetData(entry, HasAllStars, txtPlayCount, price, btnBattleStart);
        txtPlayCount.Color = entry.EntriesLeft > 0 ? Color.Accent : Color.Named("danger");
        ActiveHotTimeEvent();
    }

    void ActiveHotTimeEvent() => BonusMarks.Show(IsActiveHotTimeEvent, txtCredit, txtExp, objRewardEvent);

    /// <summary>
    /// Asks by the side and type of the tab, so the chosen difficulty plays no part.
    /// </summary>
    bool IsActiveHotTimeEvent(HotTimeEventCodeType codeType) =>
        PLAY_DATA.ins.hotTimeEvent.IsOperationLabel(
            HotTimeEventType.BattleRecordEvent,
            codeType,
            tabData!.sideType,
            (int)tabData.type
        );
}
