/*
 * Loads the tables of the league and checks how its rows are grouped by side, sorted by league,
 * and read into factors, draws and recommended powers. Most tests share the rows of LoadLeagues,
 * which stand out of order and have gaps on purpose. The last test writes tables of its own for
 * the enemies.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The tables of the league.</summary>
public sealed class LeagueTableTests : TableTest
{
    // The leagues of Solace, from the lowest. Row 9 belongs to no side.
    const int Bronze = 1;
    const int Silver = 2;
    const int Gold = 3;

    CHALLENGE_LEAGUE_DATA_LIST LoadLeagues()
    {
        // Gold stands first and Silver last among the leagues, so a correct order can't simply
        // come from the table.
        Tables["ChallengeLeagueData"] = $"""
            Id,Side,LeagueType,Score,GetBonusScorePer,CallShuttleVolunteerId,RecommendAP_Hard,RewardType1
            {Gold},1,3,5000,150,7,20,Cash
            {Bronze},1,1,0,0,,,0
            {Silver},1,2,100,,7_8,,0
            9,0,1,0,,,,
            """;
        return Load<CHALLENGE_LEAGUE_DATA_LIST>();
    }

    [Fact]
    public void Leagues_of_a_side_are_listed_upwards_and_downwards()
    {
        var leagues = LoadLeagues();
        Assert.Equal(Gold, leagues.leagueDataDown[SideType.LightSide][0].Id);
        Assert.Equal(Bronze, leagues.leagueDataDown[SideType.LightSide][1].Id);
        Assert.Equal(Silver, leagues.leagueDataUp[SideType.LightSide][1].Id);
        // A side without leagues has an empty list, not a missing key.
        Assert.Empty(leagues.leagueDataUp[SideType.DarkSide]);
        Assert.Null(leagues.GetData(SideType.All, 1));
    }

    /// <summary>
    /// The score itself is enough: 5000 reaches the league that asks for 5000, and 4999 doesn't.
    /// </summary>
    [Theory]
    [InlineData(3, 4999, false)]
    [InlineData(3, 5000, true)]
    [InlineData(4, 9999, false)] // there is no such league
    public void A_league_is_reached_by_its_score(int league, int score, bool isReached) =>
        Assert.Equal(isReached, LoadLeagues().IsCheckLeagueUp(SideType.LightSide, league, score));

    /// <summary>
    /// The cell is a percentage, so 150 becomes 1.5. Both 0 and an empty cell become 1, since a
    /// factor of 0 would wipe out the score.
    /// </summary>
    [Theory]
    [InlineData(Gold, 1.5f)]
    [InlineData(Silver, 1)]
    [InlineData(Bronze, 1)]
    public void A_league_without_a_bonus_counts_scores_as_they_are(int league, float factor) =>
        Assert.Equal(factor, LoadLeagues().dic[league].GetBonusScorePer);

    [Theory]
    [InlineData(Gold, 7)]
    [InlineData(Silver, 7, 8)]
    [InlineData(Bronze, 0)]
    public void One_of_the_waves_of_helpers_is_drawn(int league, params int[] waves)
    {
        // The check accepts each listed wave, so it doesn't depend on which one the dice pick.
        // "7_8" offers two, and an empty cell yields 0.
        var dice = new Dice(1);
        Assert.Contains(LoadLeagues().dic[league].GetCallShuttleVolunteerId(ref dice), waves);
    }

    /// <summary>
    /// The table has only the column for Hard, which fills the middle place. The columns that are
    /// missing count as 0.
    /// </summary>
    [Fact]
    public void A_league_recommends_a_power_for_each_difficulty() =>
        Assert.Equal([0, 20, 0], LoadLeagues().dic[Gold].RecommendAP);

    [Fact]
    public void League_enemies_are_found_by_side_league_and_step()
    {
        // The plain Classic column fills the first place and the one with E_ the third, with 0
        // left between them for the missing column.
        Tables["ChallengeEnemyLevelData"] = """
            Id,Side,LeagueType,StepLevel,EnemyLevel_Classic,E_EnemyLevel_Classic
            1,2,3,7,10,30
            """;
        Tables["ChallangeEnemyAbilityData"] = "Level,hp,EraType,type_side\n30,99,2,1";
        Assert.Equal(
            [10, 0, 30],
            Load<CHALLENGE_ENEMY_LEVEL_DATA_LIST>().m_Dic[(SideType.DarkSide, 3, 7)].EnemyLevel_Classic
        );
        // The key is side, era, level, which is not the order of the columns.
        Assert.Equal(99, Load<CHALLENGE_ENEMY_ABILITY_DATA_LIST>().m_Dic[(SideType.LightSide, 2, 30)].hp);
    }
}
