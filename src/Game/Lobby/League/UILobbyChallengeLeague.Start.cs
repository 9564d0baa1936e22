using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The way to a flight: is one left, is there room for what it brings, how hard shall it be, who flies.
public sealed partial class UILobbyChallengeLeague
{
    public Text txtEnterCount;

    /// <summary>Flights that are left today, with those that were bought.</summary>
    public static int PlaysLeft(SideType side)
    {
        var season = Leagues.GetSeasonData(side);
        int free = PLAY_DATA.ins.dataChallenge.GetLeagueUpIndexData(side, season.LeagueType)?.EnterCount ?? 0;
        return Math.Max(0, free + season.BuyTicket - season.DailyPlayCount);
    }

    public void ClickBattleStart()
    {
        if (Leagues.IngData.isContinue())
            // A battle that could not go on: whoever began anew would lose that run.
            screen.uiChallengeContinuePopup.Show();
        else if (Entry is { State: StageEntry.NeedsEntries } entry)
            ClickPlayCount(entry);
        else if (PlaysLeft(sideType) < 1)
            LobbyManager.ins.uiTooltip.Refuse(
                Text.Strings(Entry.Charge is { ChargeLimitCount: > 0 } ? "SM_ChargeNot" : "SM_ChargeNotUsed")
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

    void RefreshPlayCount() => txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), PlaysLeft(sideType));

    BeforWindow Here => new(WindowsName.Lobby_Challenge_League, sideType);

    StageEntryFacts Entry =>
        new()
        {
            IsUnlocked = true,
            IsKnown = true,
            EnterCount = PlaysLeft(sideType) + Season.DailyPlayCount,
            Played = Season.DailyPlayCount,
            Charge = PLAY_DATA.ins.dataCharge.dic.GetValueOrDefault("Challenge"),
            Charged = Season.DailyCharge,
        };

    /// <summary>Offers one more flight for today.</summary>
    void ClickPlayCount(StageEntryFacts entry)
    {
        var (charges, row, side) = (LobbyManager.ins.uiCharge, entry.Charge!, sideType);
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
        // Without a season the page is about to close by itself.
        if (!NetworkManager.ins.ChallengeSystemData.IsOpen(Now))
            return;
        var side = sideType;
        LobbyManager.ins.uiTop.Arrive(() => LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new LeagueSortie(side)));
    }
}
