/*
 * Checks the pilots that the server shows beside the real players, in recommended friends,
 * rankings and the help for planets. Two tests look at them through requests of a logged-in
 * player, while one asks People.LastVisit directly, hour by hour.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The pilots of the house.</summary>
public sealed class PeopleTests : ServerTest
{
    /// <summary>
    /// The test framework creates an instance for each test, so this is set before the first login
    /// of each.
    /// </summary>
    public PeopleTests() => Server.HasPeople = true;

    [Fact]
    public void A_new_player_meets_others_who_have_come_further_and_have_looked_in()
    {
        LogIn();
        var others = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList;
        Assert.NotEmpty(others);
        Assert.All(others, static it => Assert.True(it is { Level: > 1, FlagShip.AP: > 0, Name.Length: > 0 }));
        Assert.All(others, static it => Assert.InRange(Now - it.LoginDate, TimeSpan.Zero, TimeSpan.FromDays(4)));
        foreach (var board in new[] { BoardType.ArcWingGrade, BoardType.CampaignMission, BoardType.MaxAP })
        {
            var ranking = Ask<S2C_Ranking>(new C2S_Ranking { Board = board })!;
            // Counts different scores, so a long board on which all share one score fails.
            Assert.InRange(ranking.RankingList.Select(static it => it.Score).Distinct().Count(), 8, 100);
        }
    }

    [Fact]
    public void Their_day_is_the_same_whoever_looks_and_they_are_never_ahead_of_the_clock()
    {
        foreach (var row in Tables.dataPilot.dic.Values)
        {
            var seen = new HashSet<DateTime>();
            for (var now = Now; now < Now.AddDays(20); now = now.AddHours(1))
            {
                var last = People.LastVisit(row, now);
                Assert.InRange(now - last, TimeSpan.Zero, TimeSpan.FromDays(5));
                seen.Add(last);
            }
            // Looks between two visits give the same time, which the set holds once. With 2 visits
            // a day, the 480 hourly looks may find at most 40 times.
            Assert.InRange(seen.Count, 8, 20 * row.Visits);
        }
    }

    [Fact]
    public void Some_of_them_help_the_planets()
    {
        LogIn();
        for (int day = 1; day < 6; day++)
        {
            var now = Now.AddDays(day);
            // The variable belongs to one pass of the loop, so each clock stands still on its own
            // day, from 1 to 5.
            Server.Clock = () => now;
            LogIn();
        }
        var planets = Ask<S2C_PlanetSupportGlobalData>(new C2S_PlanetSupportGlobalData())!.PlanetGlobalList;
        Assert.All(planets, static it => Assert.True(it.LightSidePoint > 0 && it.DarkSidePoint > 0));
        Assert.NotEmpty(planets.SelectMany(static it => it.LightRankingList.Concat(it.DarkRankingList)));
    }
}
