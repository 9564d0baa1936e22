using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The popup that asks whether an interrupted run in the league goes on.</summary>
public sealed class LeagueRunOfferTests : LeagueTest
{
    [Fact]
    public void A_run_is_ended_once_the_server_agrees()
    {
        var popup = OfferRun();
        popup.OnClickCancel();
        Sent<C2S_ChallengeStop>();
        // The request alone must not close the popup; it stays open until the server's reply
        // arrives.
        Assert.True(popup.IsOpen);
        Answer(new S2C_ChallengeStop());
        Assert.False(popup.IsOpen);
        AssertGiftsWereOffered();
    }

    [Fact]
    public void A_run_does_not_go_on_once_its_season_is_over()
    {
        var popup = OfferRun();
        // The season of LeagueTest ends two days after the starting time, so three days later it
        // is over.
        ServerTime = ServerTime.AddDays(3);
        popup.OnClickContinue();
        Assert.False(popup.IsOpen);
        Assert.Equal("SM_ChallengeSeasonFinish", Told);
        AssertGiftsWereOffered();
    }

    [Fact]
    public void A_run_is_no_longer_offered_when_its_report_arrives_late()
    {
        var popup = OfferRun();
        // A blank record takes the place of the run, and the League event makes the open popup
        // look at it again.
        Leagues.IngData = new();
        NetworkManager.Screens.Publish(ScreenEvent.League);
        Assert.False(popup.IsOpen);
        AssertGiftsWereOffered();
    }

    [Fact]
    public void An_interrupted_run_goes_on_at_its_step_and_level_with_its_squad()
    {
        // All places of a squad are open.
        Data.dataUnlockContents.dicCode.Clear();
        foreach (var id in (string[])["11", "21", "31", "41"])
            Hub.userData.ShipList[id] = new() { RecordID = id, GroupID = id[0] - '0' };
        var run = Leagues.IngData;
        run.Stage = Data.dataChallengeBattleListData.m_Dic.Keys.First();
        run.Step = 4;
        run.SelLev = 2;
        run.Side = SideType.LightSide;
        run.SquadList = ["21", "11"];
        var popup = Make<UIChallengeContinuePopup>("league/continue");
        popup.Show();
        popup.OnClickContinue();
        Step();
        Assert.False(popup.IsOpen);
        // Going on works from the data at hand and sends no request, unlike giving the run up.
        Assert.Empty(Server.Got);
        Assert.Equal("", Told);
        var flight = Data.Flight;
        Assert.Equal(run.Stage, flight.RunStage);
        Assert.Equal(4, flight.RunStep);
        // The run counts its level from one and m_ChallengeLod from zero, so SelLev 2 arrives as
        // 1.
        Assert.Equal(1, Data.m_ChallengeLod);
        Assert.Equal(SideType.LightSide, flight.Side);
        // The squad's order decides the places: the first id, 21, leads and the second, 11, is its
        // wingman.
        Assert.Equal(21, flight.Leaders[0]);
        Assert.Equal(11, flight.Wingmen[0]);
        // Every ship of that side can be called for help.
        Assert.Equal([11, 21, 41], flight.Callable);
    }

    /// <summary>Opens the popup for a run of the light side. The gifts of the day wait for its end.</summary>
    UIChallengeContinuePopup OfferRun()
    {
        var popup = Make<UIChallengeContinuePopup>("league/continue");
        new Node("gifts").Add<Gifts>();
        Leagues.IngData.Stage = Data.dataChallengeBattleListData.m_Dic.Keys.First();
        Leagues.IngData.Side = SideType.LightSide;
        popup.Show();
        return popup;
    }

    static void AssertGiftsWereOffered() => Assert.Equal(1, ((Gifts)Service<IAttendance>.Found!).Asked);

    sealed class Gifts : Component, IAttendance
    {
        public int Asked;

        public bool IsDue => true;

        public bool IsOpen => false;

        /// <summary>
        /// Only counts the call and leaves end uncalled, so nothing that waits for the gifts to
        /// finish goes on.
        /// </summary>
        public void CheckAttend(Action end) => Asked++;
    }
}
