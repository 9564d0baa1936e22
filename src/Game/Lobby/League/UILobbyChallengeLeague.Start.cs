using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The steps before a flight: checks the flights left and the room for rewards, then asks for the difficulty and the ships.
public sealed partial class UILobbyChallengeLeague
{
    public ButtonObject btnBattleStart;
    public Text txtEnterCount;

    /// <summary>The flights left today, including bought ones.</summary>
    public static int PlaysLeft(SideType side)
    {
        var season = Leagues.GetSeasonData(side);
        int free = PLAY_DATA.ins.dataChallenge.GetLeagueUpIndexData(side, season.LeagueType)?.EnterCount ?? 0;
        return Math.Max(0, free + season.BuyTicket - season.DailyPlayCount);
    }

    public void ClickBattleStart()
    {
        if (Leagues.IngData.isContinue())
            // An interrupted run would be lost if the player began a new one.
            screen.uiChallengeContinuePopup.Show();
        else if (Entry is { State: StageEntry.NeedsEntries } entry)
            ClickPlayCount(entry);
        else if (PlaysLeft(sideType) < 1)
            LobbyManager.ins.popup.Show(
                Text.Strings(Entry.Charge is { ChargeLimitCount: > 0 } ? "SM_ChargeNot" : "SM_ChargeNotUsed"),
                null
            );
        else if (
            LobbyManager.ins.uiCharge.CheckEntry(Entry, Here, static () => { })
            && UILobbyMaxValue.CheckMaxChallengePlay(GoOn)
        )
            GoOn();

        void GoOn()
        {
            if (UILobbyMaxValue.CheckMaxPlay(ShowChallengeLodSelectPopup))
                ShowChallengeLodSelectPopup();
        }
    }

    void RefreshPlayCount()
    {
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), PlaysLeft(sideType));
        btnBattleStart.Get<ButtonLook>()!.IsClosed = Entry.State >= StageEntry.Closed && !Leagues.IngData.isContinue();
    }

    BeforWindow Here => new(WindowsName.Lobby_Challenge_League, sideType);

    StageEntryFacts Entry =>
        new()
        {
            IsUnlocked = true,
            IsKnown = true,
            EnterCount = PlaysLeft(sideType) + Season.DailyPlayCount,
            Played = Season.DailyPlayCount,
            Charge = PLAY_DATA.ins.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.Challenge),
            Charged = Season.DailyCharge,
        };

    /// <summary>Offers one more flight for today.</summary>
    void ClickPlayCount(StageEntryFacts entry)
    {
        var charges = LobbyManager.ins.uiCharge;
        var row = entry.Charge!;
        var side = sideType;
        charges.uiLobbyStagePopup.SetStagePlayCountCharge(
            entry,
            entry.EntriesLeft + row.ChargeReward,
            () =>
                charges.Charge(
                    row,
                    entry.Charged + 1,
                    () => NetworkManager.ins.SendChargeChallenge(side),
                    () => PLAY_DATA.ins.AddBeforeWindowMove(Here)
                )
        );
    }

    void ShowChallengeLodSelectPopup() => m_UILobbyChallengeLodSelectPopup.Show(sideType, SelectChallengeLod);

    void SelectChallengeLod(int idx)
    {
        PLAY_DATA.ins.m_ChallengeLod = idx;
        GoShipSelectPage();
    }

    void GoShipSelectPage()
    {
        // If the season is over, a message comes in a moment, and leads to the entry.
        if (!NetworkManager.ins.ChallengeSystemData.IsOpen(Now))
            return;
        var side = sideType;
        LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new LeagueSortie(side)));
    }
}
