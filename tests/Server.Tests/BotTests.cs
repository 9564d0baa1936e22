/*
 * Checks the progress of bots in level, experience, rankings, guilds and planets, and what players
 * see of it in recommendations and on pages. Some tests ask a server after a login; others create
 * the bots with Bots.CreateMissing and move them on with Bots.Live or FlightAnswers.Live. As
 * chance plays a part in their lives, many checks give a range instead of one value. Progress is
 * measured by comparing sums or scores from before and after a jump in time.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How the game's own pilots, the bots, get on, and how players see them.</summary>
public sealed class BotTests : BotTest
{
    [Fact]
    public void A_new_player_meets_bots_of_higher_levels_who_were_there_lately()
    {
        LogIn();
        var others = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList;
        Assert.NotEmpty(others);
        Assert.All(
            others,
            static it =>
            {
                Assert.NotEmpty(it.Name);
                Assert.True(it.Level > 1);
                Assert.True(it.FlagShip!.AP > 0);
                // The last login must not lie in the future, nor more than four days back.
                Assert.InRange(Now - it.LoginDate, TimeSpan.Zero, TimeSpan.FromDays(4));
            }
        );
    }

    /// <summary>
    /// Both replies have to agree: the pilot who is recommended for a flight must also be in the
    /// list from which friends are asked.
    /// </summary>
    [Fact]
    public void The_stranger_who_flies_along_can_be_asked_to_become_a_friend()
    {
        LogIn();
        var stranger = Ask<S2C_RecommendData>(new C2S_RecommendData { Side = SideType.DarkSide }).RecommendData!;
        Assert.Contains(
            Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList,
            it => it._id == stranger.UserData!._id
        );
    }

    [Theory]
    [InlineData(BoardType.ArcWingGrade)]
    [InlineData(BoardType.CampaignMission)]
    [InlineData(BoardType.MaxAP)]
    public void Bots_fill_the_rankings_with_different_scores(BoardType board)
    {
        LogIn();
        var ranking = Ask<S2C_Ranking>(new C2S_Ranking { Board = board }).RankingList;
        // Bots with the same score count once, so at least eight different scores must stand in
        // the ranking.
        Assert.InRange(ranking.Select(static it => it.Score).Distinct().Count(), 8, 100);
    }

    /// <summary>
    /// A login does two things here: it corrects dates that a wrong clock has set, and it lets the
    /// bots live. The second is made to fail, and the work of the first must remain.
    /// </summary>
    [Fact]
    public void An_error_of_bots_at_a_login_keeps_the_dates_that_were_corrected_after_a_wrong_clock()
    {
        var then = Now.AddYears(1);
        Server.Clock = () => then;
        LogIn();
        string ship = Hub.userData.FlagShip;
        // The scouting ends three hours after the wrong time, a year ahead. Corrected, it must end
        // three hours after Now.
        Prepare(it => it.Data.ShipList[ship].ScoutEndDate = then.AddHours(3));
        RestartServer();
        // The constructor of BotTest has set this on the server before the restart, so it is set
        // again for the one that runs now.
        Server.HasBots = true;
        // A row that is null makes the bots fail at the login. ExpectedErrors announces that one
        // error, so that it doesn't count against the test.
        Tables.dataPilot.dic[int.MaxValue] = null!;
        ExpectedErrors = 1;
        LogIn();
        Assert.Equal(Now.AddHours(3), Hub.userData.ShipList[ship].ScoutEndDate);
    }

    [Fact]
    public void Pages_of_bots_have_a_message_and_the_experience_of_their_level()
    {
        LogIn();
        var pages = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())
            .RecommendFriendList.Select(it =>
                Ask<S2C_VisitUser>(new C2S_VisitUser { UserID = it._id, VisitType = C2S_VisitUser.Type.User }).UserData!
            )
            .ToList();
        // Players can't write anything but letters, digits and spaces there either.
        Assert.All(
            pages,
            static it =>
                Assert.True(it.Message.Length > 0 && !Utility.CheckSpecialStringAfterRemovingSpaces(it.Message))
        );
        // Experience starts at 0 in each level and stays below what the next one needs: if a level
        // needs 100, it runs from 0 to 99.
        Assert.All(pages, it => Assert.InRange(it.Exp, 0, Tables.lvAccount.dic[it.Level].NeedExp - 1));
        // Without this, pages that all show 0 would pass the check above.
        Assert.Contains(pages, static it => it.Exp > 0);
    }

    [Fact]
    public void Bots_lose_experience_only_for_a_new_level()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        // Nobody has logged in, so the accounts are those of the bots alone.
        foreach (var pilot in accounts.All())
            for (int visit = 0; visit < 100; visit++)
            {
                var (level, exp) = (pilot.Data.Level, pilot.Data.Exp);
                FlightAnswers.Live(new RequestContext(accounts, pilot, Now), new Random(visit));
                // Experience may fall only when the level has risen in the same visit, because it
                // then begins anew. At the same level it stays or grows.
                Assert.True(pilot.Data.Level > level || pilot.Data.Exp >= exp);
                Assert.InRange(pilot.Data.Exp, 0, Tables.lvAccount.dic[pilot.Data.Level].NeedExp - 1);
            }
    }

    [Fact]
    public void Visits_of_bots_are_never_in_the_future_and_follow_their_table()
    {
        foreach (var row in Tables.dataPilot.dic.Values)
        {
            var seen = new HashSet<DateTime>();
            // Asks for the last visit at each hour of 20 days, 480 times for each row. The answer
            // stays the same until the next visit, so the number of different dates is the number
            // of visits.
            for (var now = Now; now < Now.AddDays(20); now = now.AddHours(1))
            {
                var last = Bots.LastVisit(row, now);
                Assert.InRange(now - last, TimeSpan.Zero, TimeSpan.FromDays(5));
                seen.Add(last);
            }
            // The table sets the upper end: a row with Visits = 2 allows 40 dates in 20 days.
            Assert.InRange(seen.Count, 8, 20 * row.Visits);
        }
    }

    [Fact]
    public void Bots_and_their_guilds_make_progress_while_no_player_is_there()
    {
        LogIn();
        var before = Levels();
        // Nobody logs in for 90 days, so the second login must make up for all that time.
        SetClock(Now.AddDays(90));
        LogIn();
        var after = Levels();
        // As far as with a player who looks in each day: each gains a fifth, rounded up to whole levels.
        Assert.InRange(after.Pilots, before.Pilots * 1.1, before.Pilots * 1.25);
        // Experience of guilds is summed over accounts, so a guild counts once for each of its
        // members; accounts without a guild add 0.
        Assert.InRange(after.Guilds, before.Guilds + 500, before.Guilds + 5000);

        (int Pilots, int Guilds) Levels()
        {
            // Opens the accounts anew at each call, so that the second sum shows the state after
            // the second login.
            var all = OpenAccounts().All();
            return (
                all.Where(static it => it.PilotID > 0).Sum(static it => it.Data.Level),
                all.Sum(static it => it.Guild?.Data.Exp ?? 0)
            );
        }
    }

    [Theory]
    [InlineData(BoardType.ArcWingGrade)]
    [InlineData(BoardType.AchievementLV)]
    public void Many_bots_get_on_in_the_rankings_also_after_months(BoardType board)
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        // The first 90 days only bring the bots on their way. What is compared is the time from
        // day 90 to day 180, when progress could have come to a halt.
        Bots.Live(accounts, Now.AddDays(90), int.MaxValue);
        var before = Scores();
        Bots.Live(accounts, Now.AddDays(180), int.MaxValue);
        // Scores are paired by their place in the list, so this needs accounts.All() to keep its
        // order between the two calls.
        int risen = Scores().Zip(before).Count(static it => it.First > it.Second);
        Assert.InRange(risen, before.Length / 3, before.Length);

        // Adds up the scores of both sides for each account. The result is a new array, so the
        // scores in "before" don't change while the bots live on.
        float[] Scores() =>
            [
                .. accounts
                    .All()
                    .Select(it =>
                        it.Data.BoardData.GetScore(board, SideType.LightSide)
                        + it.Data.BoardData.GetScore(board, SideType.DarkSide)
                    ),
            ];
    }

    [Fact]
    public void Some_bots_help_the_planets()
    {
        for (int day = 0; day < 6; day++)
        {
            SetClock(Now.AddDays(day));
            LogIn();
        }
        var planets = Ask<S2C_PlanetSupportGlobalData>(new C2S_PlanetSupportGlobalData()).PlanetGlobalList;
        Assert.All(planets, static it => Assert.True(it.LightSidePoint > 0));
        Assert.All(planets, static it => Assert.True(it.DarkSidePoint > 0));
        // One entry in any ranking of any planet is enough, while the points above are demanded of
        // each planet on both sides.
        Assert.NotEmpty(planets.SelectMany(static it => it.LightRankingList.Concat(it.DarkRankingList)));
    }
}
