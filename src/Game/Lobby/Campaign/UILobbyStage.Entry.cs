/*
 * Leads from the chosen stage to the choice of ships or to quick flights. SetBottomButtons reads
 * the entry for the stage and enables both buttons; while there is no entry, clicks on them do
 * nothing. A click has to pass the checks for the entry and for the play limit before it goes on.
 * After entries are bought or quick flights are done, SetBottomButtons serves as the way to read
 * the entry anew.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The price of an entry, and the ways to get what is missing.
public sealed partial class UILobbyStage
{
    public Text txtPlayCount;
    public ButtonObject m_BattleBtn;
    public PriceTag price;
    public ButtonObject m_QuickBattleBtn;
    public QuickBattle quick;
    public UIBattleSkipUsePopup uiBattleSkipUsePopup;
    public UIBattleSkipRewardPopup uiBattleSkipRewardPopup;

    /// <summary>
    /// The checks run in order, and the first that fails ends the click. ClickStart is also handed
    /// to CheckMaxPlay, so it can't rely on this method and tests for a chosen stage itself.
    /// </summary>
    public void OnClickBattle()
    {
        if (
            entry is not null
            && LobbyManager.ins.uiCharge.CheckEntry(entry, Here, BuyEntries)
            && UILobbyMaxValue.CheckMaxPlay(ClickStart)
        )
            ClickStart();
    }

    /// <summary>Starts quick flights, which need all stars of the stage.</summary>
    public void OnClickQuickBattle()
    {
        // Missing stars don't end the click here; the key of their text goes to CheckEntry, whose
        // answer counts.
        string whyNot = HasAllStars ? "" : "SM_StageMissionALLClear";
        if (
            entry is not null
            && LobbyManager.ins.uiCharge.CheckEntry(entry.ForQuickFlights, Here, BuyEntries, whyNot)
            && UILobbyMaxValue.CheckMaxPlay(ClickQuickBattle)
        )
            ClickQuickBattle();
    }

    /// <summary>Opens the choice of ships.</summary>
    public void ClickStart()
    {
        if (
            m_SelectStageData is not { } row
            || LobbyManager.ins.Find(WindowsName.Lobby_StageShipSelect) is not UILobbyShipSelect next
        )
            return;
        // With stage 3 open but not cleared and stage 4 locked, starting 3 stores its id, while a
        // replay of stage 2 stores 0.
        bool isFurthest = !row.IsClear && m_StageGrid.MaxCellData > 0 && row == FurthestOpen();
        PLAY_DATA.ins.PLAY_START_LAST_STAGE = isFurthest ? Chosen.Id : 0;
        // The stage counts as the last one only when its flight begins.
        PLAY_DATA.ins.SetEndStage(row.m_StageData.StageGroupID, stage: -1);
        LobbyManager.ins.uiTop.GoOn(() => next.Show(new CampaignSortie(row.m_StageData)));
    }

    // The entry to the chosen stage; null until the server has sent the chapter.
    StageEntryFacts? entry;

    bool HasAllStars => StageMission.HasAll(m_SelectStageData?.m_PStageData);

    BeforWindow Here => new(CURRENT_POPUP, Chosen.Id, m_ShipSelect);

    /// <summary>
    /// Throws if no stage is chosen. The click handlers get here only with an entry, which
    /// SetBottomButtons sets from a chosen stage.
    /// </summary>
    STAGE_DATA Chosen => m_SelectStageData!.m_StageData;

    /// <summary>The highest unlocked stage, which is the first one in the list; null if all are locked.</summary>
    UIStageListData? FurthestOpen()
    {
        for (int i = 0; i < m_StageGrid.MaxCellData; i++)
            if (m_StageGrid.GetCellData(i) is UIStageListData { IsOpen: true } row)
                return row;
        return null;
    }

    void SetActiveBattleBtn(bool isOn) => m_BattleBtn.btn.IsInteractable = m_QuickBattleBtn.btn.IsInteractable = isOn;

    void BuyEntries() => NetworkManager.ins.SendChargeStage(Chosen.Id, SetBottomButtons);

    void ClickQuickBattle()
    {
        // Kept now, so that the flights go to the stage the popup was opened for, even if the
        // choice changes meanwhile.
        int stage = Chosen.Id;
        uiBattleSkipUsePopup.Show(entry!, count => StartQuickBattle(count, stage), BackAddBeforeWindow);
        // Takes the whole click handler, not this method, so that a new day goes through the
        // checks again.
        uiBattleSkipUsePopup.RenewOnNewDay(OnClickQuickBattle);
    }

    void StartQuickBattle(int count, int stage) =>
        NetworkManager.ins.SendBattleSkip(
            count,
            stage,
            (reply, next) =>
            {
                SetBottomButtons();
                uiBattleSkipRewardPopup.SetBattleSkipReward(reply, next);
            }
        );

    void SetBottomButtons()
    {
        // Also handed to server requests as a callback, so the screen may be closed by then; the
        // old entry then stays.
        if (!IsOpen || m_SelectStageData is not { } row)
            return;
        entry = PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN).EntryTo(row.m_StageData.Id)!;
        quick.SetData(entry, HasAllStars, txtPlayCount, price, m_BattleBtn);
        txtPlayCount.Color = Color.Named(entry.EntriesLeft > 0 ? "soft" : "danger");
        SetActiveBattleBtn(true);
        ActiveHotTimeEvent();
    }

    bool IsActiveHotTimeEvent(HotTimeEventCodeType code) =>
        PLAY_DATA.ins.hotTimeEvent.IsEventCodeLabel(code, m_Side, m_LOD);

    void ActiveHotTimeEvent()
    {
        bool isAnyRaised = BonusMarks.Show(
            IsActiveHotTimeEvent,
            m_GoodsMoneyText,
            m_GoodsAuccoutExpText,
            objRewardEvent
        );
        // Reads the entry, so it must be set before this call. A price that differs from the full
        // one, such as 5 instead of 10, shows the button even without a raised bonus.
        btnHotTimeEvent.SetActive(isAnyRaised || entry!.Price != entry.FullPrice);
    }
}
