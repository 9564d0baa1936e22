/*
 * Checks the two steps that lead to the strength of an enemy: side and number of cleared missions
 * give a level for the era, and side, era and level give the row with the hull. HullOverPlanet
 * writes both tables and takes both steps, so each test only names the planet's state.
 */
namespace Vimra.Game.Tests;

/// <summary>The tables that tell how strong enemies over planets in need are.</summary>
public sealed class PlanetEnemyTableTests : TableTest
{
    const int Classic = 1;
    const int Sequel = 2;

    /// <summary>The hull of enemies over a planet of Solace; null if the tables have none for them.</summary>
    float? HullOverPlanet(SideType side, int era, int cleared)
    {
        // The column of the Sequel stands before that of the Classic era, although its number is
        // the higher one.
        Tables["PlanetSupportEnemyLevelData"] = """
            Id,SideType,MissionClearCount,EnemyLevel_Sequel,EnemyLevel_Classic,RecommendAP
            1,1,0,5,1,100
            2,1,1,6,2,200
            3,1,2,7,3,300
            4,1,3,8,4,400
            """;
        Tables["PlanetSupportEnemyAbilityData"] = $"""
            EnemyLevel,SideType,EraType,hp
            1,1,{Classic},10
            2,1,{Classic},11
            3,1,{Classic},12
            4,1,{Classic},13
            5,1,{Sequel},20
            """;
        var levels = Load<PLANET_SUPPORT_ENEMY_LEVEL_DATA_LIST>();
        return levels.GetAbilityData(side, era, cleared, Load<PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST>())?.hp;
    }

    /// <summary>
    /// Counts outside the table use its nearest end: -1 the first row and 9 the last. With 2
    /// cleared, row 3 gives Classic level 3 and so a hull of 12.
    /// </summary>
    [Theory]
    [InlineData(-1, 10)]
    [InlineData(0, 10)]
    [InlineData(2, 12)]
    [InlineData(3, 13)]
    [InlineData(9, 13)]
    public void Enemies_over_a_planet_grow_with_the_help_it_has_had(int cleared, float hull) =>
        Assert.Equal(hull, HullOverPlanet(SideType.LightSide, Classic, cleared));

    /// <summary>
    /// Row 1 gives level 5 in the Sequel column, hence 20. Era 3 has no levels and the dark side no
    /// rows, and both end in null.
    /// </summary>
    [Fact]
    public void Each_era_has_enemies_of_its_own_over_planets()
    {
        Assert.Equal(20, HullOverPlanet(SideType.LightSide, Sequel, cleared: 0));
        Assert.Null(HullOverPlanet(SideType.LightSide, era: 3, cleared: 2));
        Assert.Null(HullOverPlanet(SideType.DarkSide, Classic, cleared: 0));
    }
}
