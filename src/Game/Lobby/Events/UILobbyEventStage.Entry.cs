using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The price of a flight, and the ways to get what is missing.
public sealed partial class UILobbyEventStage
{
    public Text txtPlayCount;
    public ButtonObject btnBattle;
    public PriceTag price;
    public ButtonObject btnQuickBattle;
    public QuickBattle quick;
    public UIBattleSkipUsePopup uiBattleSkipUsePopup;
    public UIBattleSkipRewardPopup uiBattleSkipRewardPopup;

    public void ClickBattle()
    {
        if (CheckFlight("") && UILobbyMaxValue.CheckMaxPlay(BattleStart))
            BattleStart();
    }

    /// <summary>Starts quick flights, which need all stars of the stage.</summary>
    public void ClickQuickBattle()
    {
        if (CheckFlight(HasAllStars ? "" : "SM_StageMissionALLClear") && UILobbyMaxValue.CheckMaxPlay(ShowQuickBattle))
            ShowQuickBattle();
    }

    // The entries and the price of the chosen stage; null before one is chosen.
    StageEntryFacts? entry;

    bool HasAllStars => StageMission.HasAll(curStageData?.pData);

    /// <summary>Whether the player can fly now. Otherwise tells why not, or offers what is missing.</summary>
    /// <param name="whyNot">The key of the text that tells why the flight isn't allowed; empty if it is.</param>
    bool CheckFlight(string whyNot)
    {
        if (entry is null || EventStageBoard.Running is not var (state, group))
            return false;
        if (!EventStageBoard.AllowsFlights(state))
        {
            EndStages();
            return false;
        }
        if (Utility.IsShowShipEmpty(group.SideType))
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_EventStage_ShipHaveNot"), null);
            return false;
        }
        return LobbyManager.ins.uiCharge.CheckEntry(entry, new(CURRENT_POPUP), BuyEntries, whyNot);
    }

    /// <summary>Opens the choice of ships.</summary>
    void BattleStart()
    {
        if (
            curStageData is not { } row
            || LobbyManager.ins.Find(WindowsName.Lobby_StageShipSelect) is not UILobbyShipSelect next
        )
            return;
        bool isFurthest = row == rows.FindLast(static it => it.IsUnlock);
        PLAY_DATA.ins.PLAY_START_LAST_EVENT_STAGE = isFurthest ? row.stageData.Id : 0;
        LobbyManager.ins.uiTop.GoOn(() => next.Show(new EventSortie(row.stageData)));
    }

    void BuyEntries()
    {
        if (EventStageBoard.Running is var (state, _))
            NetworkManager.ins.SendChargeEventStage(state.EventID, $"{curStageData!.stageData.Id}", SetBottomBtn);
    }

    void ShowQuickBattle()
    {
        string stage = $"{curStageData!.stageData.Id}";
        uiBattleSkipUsePopup.Show(entry!, count => StartQuickBattle(count, stage), BackAddBeforeWindow);
        uiBattleSkipUsePopup.RenewOnNewDay(ClickQuickBattle);
    }

    void StartQuickBattle(int count, string stage)
    {
        if (EventStageBoard.Running is not var (state, group))
            return;
        NetworkManager.ins.SendEventStageSkip(
            state.EventID,
            stage,
            count,
            PLAY_DATA.ins.dataEventStageShipBonus.GetShipBonusGroupIds(group.ShipBonusGroupId),
            (reply, next) =>
            {
                uiBattleSkipRewardPopup.SetBattleSkipReward(reply, next);
                uiBattleSkipRewardPopup.SetBonusShipInfo(group.ShipBonusGroupId);
            }
        );
    }

    void SetActiveBattleBtn(bool isOn) => btnBattle.btn.IsInteractable = btnQuickBattle.btn.IsInteractable = isOn;

    void SetBottomBtn()
    {
        if (!IsOpen || curStageData is not { } row)
            return;
        entry = PlayMode.Of(PLAY_DATA.PLAYMODE.EVENT_STAGE).EntryTo(row.stageData.Id)!;
        quick.SetData(entry, HasAllStars, txtPlayCount, price, btnBattle);
        txtPlayCount.Color = Color.Named(entry.EntriesLeft > 0 ? "soft" : "danger");
        SetActiveBattleBtn(true);
    }
}
