using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// What an entry costs, and what can be done when it can't be paid.
public sealed partial class UILobbyStage
{
    public Text txtPlayCount;
    public ButtonObject m_BattleBtn;
    public PriceTag price;
    public ButtonObject m_QuickBattleBtn;
    public UIBattleSkipUsePopup uiBattleSkipUsePopup;
    public UIBattleSkipRewardPopup uiBattleSkipRewardPopup;

    public void OnClickBattle()
    {
        if (m_SelectStageData is null || !UILobbyMaxValue.CheckInven(null, new BeforWindow(CURRENT_POPUP, Chosen.Id)))
            return;
        if (entry != StageEntry.Open)
            OfferEntry();
        else if (UILobbyMaxValue.CheckMaxPlay(ClickStart))
            ClickStart();
    }

    /// <summary>Ships that have earned all stars know the way by themselves.</summary>
    public void OnClickQuickBattle()
    {
        if (m_SelectStageData is null || !UILobbyMaxValue.CheckInven(null, new BeforWindow(CURRENT_POPUP, Chosen.Id)))
            return;
        if (!HasAllStars)
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_StageMissionALLClear");
        else if (entry is not (StageEntry.Open or StageEntry.NeedsFuel))
            OfferEntry();
        else if (UILobbyMaxValue.CheckMaxPlay(ClickQuickBattle))
            ClickQuickBattle();
    }

    /// <summary>On to the choice of ships.</summary>
    public void ClickStart()
    {
        if (
            m_SelectStageData is not { } row
            || LobbyManager.ins.Find(WindowsName.Lobby_StageShipSelect) is not UILobbyShipSelect next
        )
            return;
        bool isFurthest = m_StageGrid.MaxCellData > 0 && row == FurthestOpen();
        PLAY_DATA.ins.PLAY_START_LAST_STAGE = isFurthest ? Chosen.Id : 0;
        LobbyManager.ins.uiTop.GoOn(() => next.Show(new CampaignSortie(row.m_StageData)));
    }

    StageEntry entry = StageEntry.Closed;

    /// <summary>What an entry takes, after a bonus.</summary>
    int resultPlayToken;

    bool HasAllStars =>
        m_SelectStageData?.m_PStageData?.MissionList is { Count: > 0 } earned && earned.TrueForAll(static it => it);

    STAGE_DATA Chosen => m_SelectStageData!.m_StageData;

    UIStageListData? FurthestOpen()
    {
        for (int i = 0; i < m_StageGrid.MaxCellData; i++)
            if (m_StageGrid.GetCellData(i) is UIStageListData { IsOpen: true } row)
                return row;
        return null;
    }

    void SetActiveBattleBtn(bool isOn) => m_BattleBtn.btn.IsInteractable = m_QuickBattleBtn.btn.IsInteractable = isOn;

    void ClickQuickBattle()
    {
        var row = m_SelectStageData!;
        uiBattleSkipUsePopup.Show(
            resultPlayToken,
            row.m_StageData.EnterCount - (row.m_PStageData?.DailyPlayCount ?? 0),
            RewardType.PlayToken,
            count =>
                NetworkManager.ins.SendBattleSkip(
                    count,
                    row.m_StageData.Id,
                    (reply, next) =>
                    {
                        SetBottomButtons();
                        uiBattleSkipRewardPopup.SetBattleSkipReward(reply, next);
                    }
                ),
            BackAddBeforeWindow
        );
    }

    void SetBottomButtons()
    {
        if (!IsOpen || m_SelectStageData is not { } row)
            return;
        var (data, hub, stage) = (PLAY_DATA.ins, NetworkManager.ins, row.m_StageData);
        int fuel = stage.NeedPlayToken,
            bonus = data.hotTimeEvent.GetEventCodeValue(
                HotTimeEventType.CampaignEvent,
                HotTimeEventCodeType.PTDown,
                m_Side,
                m_CampaignIndex,
                m_LOD
            );
        if (bonus >= 0)
            fuel = HotTimeEvent.Reduced(fuel, bonus);
        resultPlayToken = fuel;
        var known = row.m_PStageData;
        int left = stage.EnterCount - (known?.DailyPlayCount ?? 0);
        entry = new StageEntryFacts
        {
            IsUnlocked = row.IsOpen,
            IsKnown = known is not null,
            EntriesLeft = left,
            CanBuyEntries = ChargeRow() is { } charge && (known?.DailyCharge ?? 0) < charge.ChargeLimitCount,
            HasFuel = hub.CurrentPlayToken >= fuel,
            CanBuyFuel =
                data.dataCharge.dic.TryGetValue(CHARGE_DATA_LIST.PlayToken, out var token)
                && hub.userData.DailyData.PlayTokenCharge < token.ChargeLimitCount,
        }.State;
        txtPlayCount.Value =
            !row.IsOpen ? ""
            : entry >= StageEntry.Closed && left < 1 ? Text.Strings("SM_EnterChargeNot")
            : Utility.Fill(Text.Strings("SM_EnterCount"), Math.Max(0, left));
        var quick = Color.Named(HasAllStars && entry < StageEntry.Closed ? "paper" : "dim");
        m_QuickBattleBtn.txt!.Color = quick;
        m_QuickBattleBtn.objAniNew!.Get<Image>()!.Color = quick;
        m_QuickBattleBtn.objAniNew.Get<Image>()!.SpriteName = HasAllStars ? "icon/next" : "icon/lock";
        price.SetData(RewardType.PlayToken, fuel, stage.NeedPlayToken);
        m_BattleBtn.GetBelow<Group>()?.Alpha = entry >= StageEntry.Closed ? 0.5f : 1;
        SetActiveBattleBtn(true);
        ShowBonuses(bonus >= 0 && fuel != stage.NeedPlayToken);
    }

    void ShowBonuses(bool isCheaper)
    {
        bool Runs(HotTimeEventCodeType code) => PLAY_DATA.ins.hotTimeEvent.IsEventCodeLabel(code, m_Side, m_LOD);
        objRewardEvent.SetActive(Runs(HotTimeEventCodeType.RewardUp));
        m_GoodsMoneyText.objEvent.OrNull()?.SetActive(Runs(HotTimeEventCodeType.CreditUp));
        m_GoodsAuccoutExpText.objEvent.OrNull()?.SetActive(Runs(HotTimeEventCodeType.AccountEXPUp));
        btnHotTimeEvent.SetActive(
            isCheaper
                || Runs(HotTimeEventCodeType.RewardUp)
                || Runs(HotTimeEventCodeType.CreditUp)
                || Runs(HotTimeEventCodeType.AccountEXPUp)
        );
    }

    CHARGE_DATA? ChargeRow() => PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(Chosen.ChargeID);

    /// <summary>Offers what is missing, or tells why there is nothing to offer.</summary>
    void OfferEntry()
    {
        var lobby = LobbyManager.ins;
        switch (entry)
        {
            case StageEntry.NeedsFuel:
                lobby.uiCharge.Show(RewardType.PlayToken, BackAddBeforeWindow);
                return;
            case StageEntry.NeedsEntries:
                OfferEntries(ChargeRow()!);
                return;
        }
        var why = new List<string>();
        if (!m_SelectStageData!.IsOpen)
            why.Add(Text.Strings(PLAY_DATA.SM_RaderMoveNot));
        if (entry.HasFlag(StageEntry.NoEntries))
            why.Add(Text.Strings("SM_DailyInitializationNot"));
        if (entry.HasFlag(StageEntry.NoFuel))
            why.Add(Text.Strings(ChargeRow() is { ChargeLimitCount: > 0 } ? "SM_ChargeNot" : "SM_ChargeNotUsed"));
        lobby.uiTooltip.Refuse(string.Join('\n', why));
    }

    void OfferEntries(CHARGE_DATA charge)
    {
        var (lobby, stage) = (LobbyManager.ins, Chosen.Id);
        int done = m_SelectStageData!.m_PStageData?.DailyCharge ?? 0;
        lobby.uiCharge.uiLobbyStagePopup.SetCharge(
            charge,
            RewardType.None,
            Text.Strings("SM_ECLackCharge"),
            Utility.Fill(Text.Strings("SM_ChargeCount"), charge.ChargeLimitCount - done),
            0,
            done + 1,
            () =>
                lobby.uiCharge.Charge(
                    charge,
                    done + 1,
                    () => NetworkManager.ins.SendChargeStage(stage, SetBottomButtons),
                    BackAddBeforeWindow
                )
        );
    }
}
