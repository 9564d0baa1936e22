/*
 * Checks how LeagueSquad.Of places the ships of one flight, how the challenge data find the reward
 * row of a place, and how a league row gets the icon of the league above. The squad tests build
 * records with Ship and compare the strings that Squads makes of them, three letters for each
 * squad. The table tests first write their text into Tables and then call LoadTables, since a
 * change made after loading would not reach PLAY_DATA. The last test loads the tables of
 * TableCheck instead and checks rules that their rows have to keep.
 */
using Vimra.Packer;
using static Vimra.Game.UILobbyChallengeRewardPopup.ChallengeRewardType;

namespace Vimra.Game.Tests;

/// <summary>Squads, places and rewards on the league's pages.</summary>
public sealed class LeaguePageTests : NetTest
{
    /// <summary>
    /// The id becomes the text that Squads prints, so it should stay a single digit: an id of 12
    /// would look like two places.
    /// </summary>
    static P_ShipChall Ship(int id, int squad, int flight, bool leads = false) =>
        new()
        {
            RecordID = $"{id}",
            Group = squad,
            Round = flight,
            Leader = leads,
        };

    /// <summary>The three squads of a flight, each with its places from left to right and a point where nobody flies.</summary>
    static IEnumerable<string> Squads(int flight, params P_ShipChall[] flown) =>
        LeagueSquad
            .Of(flown, flight)
            .Select(static squad => string.Concat(squad.Select(static it => it?.RecordID ?? ".")));

    /// <summary>
    /// Ship 1 leads and takes the middle, 2 goes to its left and 3 to its right: "213". Ship 4
    /// doesn't lead, so it takes the left place of its squad and the middle stays empty: "4..".
    /// </summary>
    [Fact]
    public void The_leader_of_a_squad_stands_in_its_middle() =>
        Assert.Equal(
            ["213", "4..", "..."],
            Squads(
                1,
                Ship(1, squad: 0, flight: 1, leads: true),
                Ship(2, squad: 0, flight: 1),
                Ship(3, squad: 0, flight: 1),
                Ship(4, squad: 1, flight: 1)
            )
        );

    /// <summary>
    /// Ships 2, 3 and 4 want the two places beside the leader. Ship 4 comes last and is dropped; it
    /// doesn't move on to the next squad.
    /// </summary>
    [Fact]
    public void A_squad_has_room_for_three_ships() =>
        Assert.Equal(
            ["213", "...", "..."],
            Squads(
                1,
                [
                    Ship(1, squad: 0, flight: 1, leads: true),
                    .. Enumerable.Range(2, 3).Select(static id => Ship(id, squad: 0, flight: 1)),
                ]
            )
        );

    /// <summary>
    /// Ship 2 replaces ship 1 in the middle, and ship 1 gets no side place in return.
    /// </summary>
    [Fact]
    public void Of_two_leaders_the_last_one_counts() =>
        Assert.Equal(
            [".2.", "...", "..."],
            Squads(1, Ship(1, squad: 0, flight: 1, leads: true), Ship(2, squad: 0, flight: 1, leads: true))
        );

    [Fact]
    public void Each_flight_has_its_own_squads()
    {
        P_ShipChall[] flown = [Ship(1, squad: 0, flight: 1, leads: true), Ship(2, squad: 2, flight: 2, leads: true)];
        Assert.Equal([".1.", "...", "..."], Squads(1, flown));
        Assert.Equal(["...", "...", ".2."], Squads(2, flown));
    }

    /// <summary>
    /// All four ships name squad 0 and none is marked as leader, yet with flight 0 the first three
    /// in the list become the middles of squads 0, 1 and 2. The fourth is dropped, and the ships
    /// show up under flight 1 only.
    /// </summary>
    [Fact]
    public void Old_records_without_a_flight_know_the_three_leaders_only()
    {
        P_ShipChall[] flown = [.. Enumerable.Range(1, 4).Select(static id => Ship(id, squad: 0, flight: 0))];
        Assert.Equal([".1.", ".2.", ".3."], Squads(1, flown));
        Assert.Equal(["...", "...", "..."], Squads(2, flown));
    }

    /// <summary>
    /// Squads count from 0 to 2, so both 7 and -1 must be skipped without an index error.
    /// </summary>
    [Fact]
    public void Ships_of_unknown_squads_are_left_out() =>
        Assert.Equal(
            ["...", "...", "..."],
            Squads(1, Ship(1, squad: 7, flight: 1, leads: true), Ship(2, squad: -1, flight: 1))
        );

    /// <summary>
    /// Both ends of a row count as inside: place 9 still finds row 3, while 0 and 10 find none.
    /// </summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(5, 2)] // two rows hold it
    [InlineData(9, 3)]
    [InlineData(10, null)]
    public void A_place_belongs_to_the_first_row_that_holds_it(int place, int? row)
    {
        Tables["ChallengeRankerRewardData"] = """
            Id,Side,RankMin,RankMax
            1,1,1,1
            2,1,2,5
            3,1,5,9
            """;
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(row, PLAY_DATA.ins.dataChallenge.GetRankingRewardIndexData(SideType.LightSide, place)?.Id);
        // The table has rows of side 1 only, so the dark side finds nothing at any of these
        // places.
        Assert.Null(PLAY_DATA.ins.dataChallenge.GetRankingRewardIndexData(SideType.DarkSide, place));
    }

    // The second league asks for 500 points, and there is none above it.
    [Theory]
    [InlineData(1, 700, "icon_b")]
    [InlineData(1, 500, "icon_b")]
    [InlineData(1, 499, "")]
    [InlineData(2, 700, "")]
    public void Players_with_enough_points_have_the_icon_of_the_next_league(int league, int score, string icon)
    {
        Tables["ChallengeLeagueData"] = """
            Id,Side,LeagueType,Score,Icon
            1,1,1,0,a
            2,1,2,500,b
            """;
        PLAY_DATA.ins.LoadTables();
        var group = new S2C_ChallengeRanking { Side = SideType.LightSide, RankingList = [new() { Score = score }] };
        // The table holds "b" and the row tells "icon_b", so the prefix is added on the way.
        // Exactly 500 points are enough.
        Assert.Equal(icon, UILobbyChallengeLeague.RowsOf(group, league).Single().leagueUpIconName);
    }

    [Fact]
    public void Each_league_asks_for_more_and_has_gifts_for_its_group()
    {
        foreach (var (name, text) in TableCheck.Content)
            Tables[name] = text;
        PLAY_DATA.ins.LoadTables();
        var data = PLAY_DATA.ins.dataChallenge;
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            var leagues = PLAY_DATA.ins.dataChallengeLeaue.leagueDataDown[side];
            Assert.Equal(Enumerable.Range(1, 6), leagues.Select(static it => it.LeagueType));
            // Distinct and Order leave the scores unchanged only if they rise strictly. Scores of
            // 0, 500, 500 would shrink to 0, 500 and fail.
            Assert.Equal(
                leagues.Select(static it => it.Score).Distinct().Order(),
                leagues.Select(static it => it.Score)
            );
            Assert.All(leagues, it => Assert.NotEmpty(data.GetRewardData(side, SeasonGroup, it.LeagueType)));
            // Rewards of the whole season are looked up with -1 in place of a league.
            Assert.NotEmpty(data.GetRewardData(side, Season, -1));
        }
    }
}
