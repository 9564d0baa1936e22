/*
 * Checks the popups of the league, the number of flights left, and the requests that opening a
 * side or reading its letters sends. A test first sets the player's state on Leagues, Hub or Data,
 * then makes a screen, shows it and reads its texts and active nodes. OpenNews, OpenGroup and
 * ClickSideWithLightShip prepare the states that several tests share. Requests are checked through
 * Server.Got or the Sent helpers, once the screen has had its steps or answers.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What the league tells in its popups, and what it asks the server for.</summary>
public sealed class LeaguePopupTests : LeagueTest
{
    /// <summary>
    /// The result is 3 + bought - flown, but not below zero: 3 + 2 - 3 leaves 2, and nine flights
    /// without a purchase leave 0 instead of -6.
    /// </summary>
    [Theory]
    // The league gives three flights a day.
    [InlineData(0, 0, 3)]
    [InlineData(3, 0, 0)]
    [InlineData(3, 2, 2)]
    [InlineData(9, 0, 0)]
    public void Flights_that_were_bought_come_on_top_of_those_of_the_day(int flown, int bought, int left)
    {
        Leagues.DarkSeason.DailyPlayCount = flown;
        Leagues.DarkSeason.BuyTicket = bought;
        Assert.Equal(left, UILobbyChallengeLeague.PlaysLeft(SideType.DarkSide));
        // The light side keeps its three flights, because flights and tickets are counted for each
        // side by itself.
        Assert.Equal(3, UILobbyChallengeLeague.PlaysLeft(SideType.LightSide));
    }

    [Fact]
    public void The_main_menu_tells_the_season_also_after_the_page_of_a_side()
    {
        var league = Make<UILobbyChallenge>("league/challenge");
        Lobby.Join(league);
        league.Show();
        league.ClickSide(SideType.LightSide);
        Step();
        Answer(new S2C_ChallengeRanking { Side = SideType.LightSide });
        Assert.True(league.leaguePage.IsOpen);
        league.Hide();
        // Hide is called while the page of the side is still open, and the sign must have the end
        // of the season even then.
        Assert.Equal(Hub.ChallengeSystemData.SeasonEndDate, league.Sign.End);
    }

    [Fact]
    public void Each_level_tells_its_power_and_bonus()
    {
        // The league has to be set before Show, which fills in the texts that are read below.
        Leagues.DarkSeason.LeagueType = 3;
        var popup = Make<UILobbyChallengeLodSelectPopup>("league/lod-select");
        popup.Show(SideType.DarkSide, static _ => { });
        Assert.Equal(["4,600", "7,000", "11,000"], popup.m_RecommendValTexts.Select(FigureOf));
        Assert.Equal(["0", "20", "50"], popup.m_BonusPointValTexts.Select(FigureOf));

        // The texts have words around their figure.
        static string FigureOf(Text text) =>
            string.Concat(text.Value.Where(static it => char.IsAsciiDigit(it) || it == ','));
    }

    /// <summary>
    /// The callback must get the index of the pressed button, and get it once: a second call would
    /// make the list longer than [level]. The press also closes the popup.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_level_that_is_pressed_is_the_one_that_is_flown(int level)
    {
        Leagues.DarkSeason.LeagueType = 3;
        var popup = Make<UILobbyChallengeLodSelectPopup>("league/lod-select");
        List<int> chosen = [];
        popup.Show(SideType.DarkSide, chosen.Add);
        popup.m_LodBtns[level].fncOnClick!(popup.m_LodBtns[level]);
        Assert.Equal([level], chosen);
        Assert.False(popup.IsOpen);
    }

    /// <summary>Opens the news of the light side after a season in which it rose twice, and the dark side once.</summary>
    UIChallengeNoticePopup OpenNews()
    {
        // Letters 1, 2 and 4 belong to the light side. Letter 3 is there to show that news of the
        // dark side is neither told nor marked as read.
        Hub.MailList =
        [
            Rise(1, SideType.LightSide, league: 2),
            Rise(2, SideType.LightSide, league: 3),
            Rise(3, SideType.DarkSide, league: 5),
            Letter(
                4,
                "Challenge_Rank",
                new P_MailData.P_MailExtraChallengeSeason { Side = SideType.LightSide, Ranking = 2 }
            ),
        ];
        // The season's league agrees with the last rise, from league 2 to 3.
        Leagues.LightSeason.LeagueType = 3;
        var popup = Make<UIChallengeNoticePopup>("league/notice");
        popup.ShowNews(SideType.LightSide);
        return popup;

        P_MailData Rise(int id, SideType side, int league) =>
            Letter(
                id,
                "Challenge_LeagueUp",
                new P_MailData.P_MailExtraChallengeLeagueUP { Side = side, LeagueType = league }
            );

        // Each letter is dated as many minutes after the server's time as its id says, so the
        // order of the ids is also the order of the dates.
        P_MailData Letter(int id, string type, object extra) =>
            new()
            {
                MailID = $"{id}",
                MailType = type,
                Date = ServerTime.AddMinutes(id),
                Extra = Json.Write(extra),
            };
    }

    /// <summary>
    /// The pages follow in a fixed order: league, place, group, closed. The two rises share one
    /// page that names league 3, so the first NextShow already leads to the reward.
    /// </summary>
    [Fact]
    public void After_a_season_a_side_tells_its_league_its_place_and_its_new_group()
    {
        var popup = OpenNews();
        Assert.Equal(Data.dataChallenge.NameOf(SideType.LightSide, 3), popup.leagueUpPopup.txtLeague.Value);
        popup.NextShow();
        Assert.True(popup.rewardPopup.Node.IsActive);
        Assert.Equal("2", popup.rewardPopup.txtHightRank.Value);
        popup.NextShow();
        Assert.True(popup.groupAssignPopup.Node.IsActive);
        popup.NextShow();
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void Letters_about_a_season_count_as_read_except_those_of_the_other_side()
    {
        var popup = OpenNews();
        // The loop ends only when NextShow closes the popup after its last page.
        while (popup.IsOpen)
            popup.NextShow();
        // One answer for each of the three letters of the light side. The answers bring the same
        // list back, so the letters stay as they were.
        for (int i = 0; i < 3; i++)
            Answer(new S2C_ReadMail { MailList = Hub.MailList });
        Assert.Equal(["1", "2", "4"], AllSent<C2S_ReadMail>().Select(static it => it.MailID));
    }

    /// <summary>
    /// The second league asks for 2,500,000 points. With 2,400,000 the row tells the missing
    /// 100,000; with none missing it tells of the rise instead of a zero.
    /// </summary>
    [Theory]
    [InlineData(0, "2,500,000")]
    [InlineData(2_400_000, "100,000")]
    [InlineData(2_500_000, "SM_ChallengeRises")]
    public void Of_all_leagues_the_next_one_tells_how_far_it_is(int score, string told)
    {
        const int OwnLeague = 1;
        // The pattern is cut down to its bare figure and other keys come back as they are, so the
        // test depends on no translated words.
        Text.Strings = static key => key == "SM_ChallengeToGo" ? "{0}" : key;
        // One row is used again for three leagues, as in a scrolling list. UpdateData must
        // therefore also hide txtToGo: a text left on from league 2 would appear under league 3
        // and break Assert.Single.
        var row = Make<UILobbyChallengeRewardItem>("league/reward-item");
        Dictionary<int, string> shown = [];
        foreach (var it in Data.dataChallengeLeaue.leagueDataDown[SideType.LightSide].Take(3))
        {
            row.UpdateData(new LeagueGift(it, OwnLeague, score));
            if (row.txtToGo.Node.IsActive)
                shown[it.LeagueType] = row.txtToGo.Value;
        }
        Assert.Equal(KeyValuePair.Create(OwnLeague + 1, told), Assert.Single(shown));
    }

    /// <summary>
    /// The only ship added counts for the light side. The click on the dark side must tell the
    /// player so and send nothing.
    /// </summary>
    [Fact]
    public void The_page_of_a_side_needs_a_ship_of_that_side()
    {
        ClickSideWithLightShip(SideType.DarkSide);
        Assert.Equal(PLAY_DATA.SM_SideShipNotHave, Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_page_of_a_side_needs_a_season()
    {
        // The side clicked is that of the ship, so a missing ship can't be what stops the request;
        // only the changed time can.
        ServerTime = ServerTime.AddDays(3);
        ClickSideWithLightShip(SideType.LightSide);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_page_of_a_side_asks_for_the_ranking_of_its_group()
    {
        ClickSideWithLightShip(SideType.LightSide);
        var sent = Sent<C2S_ChallengeRanking>();
        // The page wants the player's own group, not the ranking of the whole season.
        Assert.Equal(ChallengeRankingType.SeasonGroup, sent.Type);
        Assert.Equal(SideType.LightSide, sent.Side);
    }

    void ClickSideWithLightShip(SideType side)
    {
        // The ship has to be there before the click. The step afterwards gives a request time to
        // reach Server.Got, without which an empty list would prove nothing.
        Hub.userData.ShipList["11"] = new();
        Make<UILobbyChallenge>("league/challenge").ClickSide(side);
        Step();
    }

    /// <summary>
    /// A place in the season's ranking only decides which text is used; the number shown is that of
    /// the open list, so season place 2 gives "place 4". A score of 0 counts as not having flown:
    /// no place, and a dash for the score.
    /// </summary>
    [Theory]
    // The cases give the place in the ranking of this season, 0 for none, the score, and the place in the list that was open.
    [InlineData(0, 500, 4, "SM_ChallengeThisSeason", "500")]
    [InlineData(2, 500, 4, "place 4", "500")]
    [InlineData(2, 0, 4, "", "-")]
    public void A_pilot_of_the_league_tells_place_and_score(int season, int score, int place, string told, string best)
    {
        Text.Strings = static key => key == "SM_ChallengeGroupReward" ? "place {0}" : key;
        var popup = Make<UIChallengeUserMorePopup>("league/user-more");
        var bea = new P_UserVisitData { _id = "bea", Name = "Bea" };
        bea.ChallengeData.DarkSeason.Score = P_BoardData.FromScore(score);
        popup.Show(
            new S2C_VisitUser
            {
                UserData = bea,
                Side = SideType.DarkSide,
                Ranking = place,
                ChallengeRanking = season,
            }
        );
        Assert.Equal("Bea", popup.txtNickname.Value);
        Assert.Equal(told, popup.txtRanking.Value);
        Assert.Equal(best, popup.txtBestScore.Value);
    }

    /// <summary>Opens the rewards of a group of the second league, at the player's place.</summary>
    /// <param name="place">The place; -1 before the first flight.</param>
    UIChallengeLeagueRewardPopup OpenGroup(int place)
    {
        // The rows of the next league hold 900 for places 1 to 10, so a popup that looked one
        // league too high would show 900 instead of 300 or 100.
        const int League = 2;
        // These rows replace those of the loaded tables and must be in place before ShowGroup
        // looks for the player's place.
        var rewards = Data.dataChallengeGroupReward.groupData[SideType.DarkSide];
        rewards[League] = [Reward(1, 1, 500), Reward(2, 3, 300), Reward(4, 10, 100)];
        rewards[League + 1] = [Reward(1, 10, 900)];
        var popup = Make<UIChallengeLeagueRewardPopup>("league/league-reward");
        popup.ShowGroup(SideType.DarkSide, League, place);
        return popup;

        static CHALLENGE_GROUP_REWARD_DATA Reward(int from, int to, int crystals) =>
            new()
            {
                RankMin = from,
                RankMax = to,
                RewardType1 = RewardType.Cash,
                Stack1 = crystals,
            };
    }

    /// <summary>
    /// Place 2 is the first of the row 2 to 3, and 4 the first of the row 4 to 10, so the lower end
    /// of a row belongs to it.
    /// </summary>
    [Theory]
    [InlineData(2, "300")]
    [InlineData(4, "100")]
    public void A_place_in_the_group_shows_the_reward_that_it_would_bring(int place, string crystals)
    {
        var popup = OpenGroup(place);
        Assert.True(popup.objReward.IsActive);
        Assert.False(popup.objNoneReward.IsActive);
        Assert.Equal(crystals, popup.rewardItems[0].txtCount.Value);
    }

    /// <summary>
    /// No row holds -1, so the popup shows its node for no reward in place of the reward.
    /// </summary>
    [Fact]
    public void Without_a_place_in_the_group_there_is_no_reward()
    {
        var popup = OpenGroup(place: -1);
        Assert.False(popup.objReward.IsActive);
        Assert.True(popup.objNoneReward.IsActive);
    }
}
