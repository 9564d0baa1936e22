/*
 * Checks when a ranking of the league is fetched, kept or renewed, first on LeagueRankingCache
 * itself and then through the UILobbyChallenge screen. IsAskedFor and Renews work alike: they
 * empty Server.Got, act, and answer the request if one came, so that none is left open for the
 * next call. Time passes only where a test moves ServerTime. The later tests deal with answers
 * that come late, get lost or bring letters along, and with the player's own line on the page.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The rankings of the league: when they are asked for, and the page that shows them.</summary>
public sealed class LeagueRankingTests : LeagueTest
{
    /// <summary>
    /// The test framework makes a new object for each test case, so the cache starts empty every
    /// time.
    /// </summary>
    readonly LeagueRankingCache cache = new();

    /// <summary>Looks at the ranking of a side, and tells whether the server was asked for it.</summary>
    bool IsAskedFor(SideType side)
    {
        S2C_ChallengeRanking? ranking = null;
        // Requests of earlier calls must go, or the count below would include them.
        Server.Got.Clear();
        cache.Get(ChallengeRankingType.Season, side, it => ranking = it);
        Step();
        bool isAsked = Server.Got.Count > 0;
        if (isAsked)
            Answer(new S2C_ChallengeRanking { Side = side });
        // The callback must have run in both cases: from the kept ranking when nothing was asked,
        // or after the answer above. The side shows that it got the right one.
        Assert.Equal(side, ranking?.Side);
        return isAsked;
    }

    /// <summary>
    /// At 299 seconds the ranking is still kept, at exactly 300 it is asked for again. The look at
    /// 299 seconds doesn't prolong the time, which counts from the answer.
    /// </summary>
    [Fact]
    public void A_ranking_is_kept_for_five_minutes()
    {
        Assert.True(IsAskedFor(SideType.LightSide));
        Assert.False(IsAskedFor(SideType.LightSide));
        ServerTime = ServerTime.AddSeconds(299);
        Assert.False(IsAskedFor(SideType.LightSide));
        ServerTime = ServerTime.AddSeconds(1);
        Assert.True(IsAskedFor(SideType.LightSide));
    }

    /// <summary>
    /// Fetching the dark side in between must not push out the ranking of the light side.
    /// </summary>
    [Fact]
    public void The_ranking_of_each_side_is_kept_by_itself()
    {
        Assert.True(IsAskedFor(SideType.LightSide));
        Assert.True(IsAskedFor(SideType.DarkSide));
        Assert.False(IsAskedFor(SideType.LightSide));
    }

    /// <summary>
    /// No time passes here, so only Clear can be the reason for the second request.
    /// </summary>
    [Fact]
    public void Kept_rankings_can_be_forgotten()
    {
        Assert.True(IsAskedFor(SideType.DarkSide));
        cache.Clear();
        Assert.True(IsAskedFor(SideType.DarkSide));
    }

    UILobbyChallenge JoinLeague()
    {
        Lobby.uiGuildSmallPopup = Make<UIGuildSmallPopup>("guild/notice");
        return Join<UILobbyChallenge>("league/challenge");
    }

    /// <summary>Opens the page of a side, which brings its ranking.</summary>
    void OpenSide(UILobbyChallenge league)
    {
        // Hide comes first so that the side is opened afresh even if its page is still showing
        // from an earlier call.
        league.Hide();
        league.Show();
        league.ClickSide(SideType.LightSide);
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide });
    }

    /// <summary>Presses the button that renews the ranking, and tells whether the server was asked.</summary>
    bool Renews(UILobbyChallenge league)
    {
        Server.Got.Clear();
        league.leaguePage.ClickRefresh();
        Step();
        if (Server.Got.Count == 0)
            return false;
        // The answer completes the renewal, so that a later press is judged by the rest time and
        // not by a request still under way.
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide });
        return true;
    }

    /// <summary>
    /// The ranking that came with the page starts no rest, but the first renewal does: the next
    /// press is refused until five minutes have passed.
    /// </summary>
    [Fact]
    public void The_first_ranking_can_be_renewed_at_once_and_then_rests_for_five_minutes()
    {
        var league = JoinLeague();
        OpenSide(league);
        Assert.True(Renews(league));
        Assert.False(Renews(league));
        ServerTime = ServerTime.AddMinutes(5);
        Assert.True(Renews(league));
    }

    /// <summary>
    /// The hour ends the rest of the first renewal. The refusal that follows can therefore only
    /// come from the ranking that OpenSide has just brought, which in the test above would have
    /// started no rest.
    /// </summary>
    [Fact]
    public void Once_the_player_has_renewed_a_ranking_those_that_the_page_brings_rest_too()
    {
        var league = JoinLeague();
        OpenSide(league);
        Renews(league);
        ServerTime = ServerTime.AddHours(1);
        OpenSide(league);
        Assert.False(Renews(league));
        ServerTime = ServerTime.AddMinutes(5);
        Assert.True(Renews(league));
    }

    /// <summary>
    /// The answers ask for a new list of letters. The group numbers are stored at once, but the
    /// callbacks wait until the letters are there.
    /// </summary>
    [Fact]
    public void The_letters_of_a_season_come_before_its_rankings()
    {
        var heard = new List<int>();
        foreach (var side in (SideType[])[SideType.DarkSide, SideType.LightSide])
            cache.Get(ChallengeRankingType.SeasonGroup, side, _ => heard.Add(Hub.MailList.Count));
        // Answers are matched to requests in the order of asking, so 7 goes to the dark side and 8
        // to the light one.
        foreach (int group in (int[])[7, 8])
            Answer(new S2C_ChallengeRanking { GroupNO = group, RenewalMailList = true });
        Assert.Empty(heard);
        Assert.Equal(7, Leagues.DarkSeason.GroupNO);
        Assert.Equal(8, Leagues.LightSeason.GroupNO);
        for (int i = 0; i < 2; i++)
            Answer(new S2C_MailList { MailList = [new()] });
        // Each callback noted the number of letters when it ran; 1 means that the new letter had
        // already arrived.
        Assert.Equal([1, 1], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_side_can_be_opened_again_after_going_back_while_its_ranking_was_on_its_way(bool isLost)
    {
        var league = Join<UILobbyChallenge>("league/challenge");
        league.Show();
        league.ClickSide(SideType.LightSide);
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide });
        league.leaguePage.ClickRefresh();
        ServerTime = ServerTime.AddHours(1);
        league.leaguePage.ClickRefresh();
        // The player goes back before the renewed ranking has come, and opens the side again.
        league.Show();
        league.ClickSide(SideType.LightSide);
        Step();
        if (isLost)
            Server.Refuse("SE_DBError");
        else
            Server.Agree(new S2C_ChallengeRanking { Side = SideType.LightSide });
        Step(2);
        // Only a ranking that arrives opens the page, but objBlank must be off in both cases, also
        // after the refusal.
        Assert.Equal(!isLost, league.leaguePage.IsOpen);
        Assert.False(league.objBlank.IsActive);
    }

    [Fact]
    public void A_ranking_that_comes_when_its_lobby_has_gone_opens_no_page_in_the_next_one()
    {
        var league = Join<UILobbyChallenge>("league/challenge");
        league.Show();
        league.ClickSide(SideType.LightSide);
        Step();
        // The request is already on its way when the screen is destroyed, so its answer finds no
        // page to open and the lobby must stay on its main menu.
        World.Destroy(league.Node);
        Lobby.uiTop.ForgetWay();
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide });
        Assert.Equal(BeforWindow.WindowsName.Lobby_Main, Lobby.uiTop.CURRENT_POPUP);
    }

    // The player's best score of a day
    const int Best = 900;

    /// <summary>
    /// With 900 today equals the best score and the line uses the words of BestToday; with 300 it
    /// uses those of Today.
    /// </summary>
    [Theory]
    [InlineData(Best, UILobbyChallengeLeague.BestToday)]
    [InlineData(300, UILobbyChallengeLeague.Today)]
    public void The_players_own_line_tells_the_score_of_today_unless_it_is_the_best_one(int today, int words)
    {
        var screen = Join<UILobbyChallenge>("league/challenge");
        Hub.userData.ShipList["11"] = new();
        Leagues.LightBattle.CurScore = today;
        screen.ChallengeShow(SideType.LightSide);
        var own = new P_RankingData
        {
            UserID = "me",
            Ranking = 2,
            Score = Best,
        };
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide, MyRankingData = own });
        // The figure is today's score in both cases. With 300 the line says 300, although the
        // ranking entry carries 900. The text stands in the field for the guild's name.
        Assert.Equal(
            Utility.Fill(Data.setUI.GetUIString(words), $"{today:#,0}"),
            screen.leaguePage.myRanking.txtGuildName.Value
        );
    }
}
