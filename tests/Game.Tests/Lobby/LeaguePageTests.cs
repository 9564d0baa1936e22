using Vimra.Packer;
using static Vimra.Game.UILobbyChallengeRewardPopup.ChallengeRewardType;

namespace Vimra.Game.Tests;

/// <summary>Squads, places and rewards on the league's pages.</summary>
public sealed class LeaguePageTests : NetTest
{
    // Each ship is given by its id, its squad from 0 and its flight; a star marks a leader.
    [Theory]
    [InlineData("1:0:1* 2:0:1 3:0:1 4:1:1", 1, "213/4../...")]
    [InlineData("1:0:1* 2:0:1 3:0:1 4:0:1", 1, "213/.../...")] // nobody flies fourth
    [InlineData("1:0:1* 2:0:1* 3:2:2*", 1, ".2./.../...")]
    [InlineData("1:0:1* 2:0:1* 3:2:2*", 2, ".../.../.3.")]
    [InlineData("1:0:0 2:0:0 3:0:0 4:0:0", 1, ".1./.2./.3.")] // old records know leaders only
    [InlineData("1:0:0 2:0:0", 2, ".../.../...")]
    [InlineData("1:7:1* 2:-1:1", 1, ".../.../...")]
    public void Squads_stand_as_they_have_flown(string flown, int round, string expected)
    {
        var ships = flown
            .Split(' ')
            .Select(static it => (Parts: it.TrimEnd('*').Split(':'), IsLeader: it.EndsWith('*')))
            .Select(static it => new P_ShipChall
            {
                RecordID = it.Parts[0],
                Group = int.Parse(it.Parts[1]),
                Round = int.Parse(it.Parts[2]),
                Leader = it.IsLeader,
            });
        Assert.Equal(
            expected,
            string.Join(
                '/',
                LeagueSquad
                    .Of(ships, round)
                    .Select(static squad => string.Concat(squad.Select(static it => it?.RecordID ?? ".")))
            )
        );
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(5, 2)] // two rows hold it: the first one counts
    [InlineData(9, 3)]
    [InlineData(10, -1)]
    public void A_place_belongs_to_the_first_row_that_holds_it(int place, int expected)
    {
        Tables["ChallengeRankerRewardData"] = """
            Id,Side,RankMin,RankMax
            1,1,1,1
            2,1,2,5
            3,1,5,9
            """;
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(
            expected,
            PLAY_DATA.ins.dataChallenge.GetRankingRewardIndexData(SideType.LightSide, place)?.Id ?? -1
        );
        Assert.Null(PLAY_DATA.ins.dataChallenge.GetRankingRewardIndexData(SideType.DarkSide, place));
    }

    [Fact]
    public void Players_with_enough_points_have_the_icon_of_the_next_league()
    {
        Tables["ChallengeLeagueData"] = """
            Id,Side,LeagueType,Score,Icon
            1,1,1,0,a
            2,1,2,500,b
            """;
        PLAY_DATA.ins.LoadTables();
        var group = new S2C_ChallengeRanking
        {
            Side = SideType.LightSide,
            RankingList = [.. new[] { 700, 500, 499, 0 }.Select(static it => new P_RankingData { Score = it })],
        };
        Assert.Equal(["icon_b", "icon_b", "", ""], Marks(1));
        // There is no league above the last one.
        Assert.Equal(["", "", "", ""], Marks(2));

        IEnumerable<string> Marks(int league) =>
            UILobbyChallengeLeague.RowsOf(group, league).Select(static it => it.leagueUpIconName);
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
            Assert.Equal(
                leagues.Select(static it => it.Score).Distinct().Order(),
                leagues.Select(static it => it.Score)
            );
            Assert.All(leagues, it => Assert.NotEmpty(data.GetRewardData(side, SeasonGroup, it.LeagueType)));
            Assert.NotEmpty(data.GetRewardData(side, Season, -1));
        }
    }
}
