using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>How enemies grow in the league and on the planets, and what the league's groups earn.</summary>
static class EnemyScalingTables
{
    const int MaxEnemyLevel = 100;
    const int Leagues = 6;
    const int RunSteps = 40;
    const int PlanetSteps = 30;

    static readonly int[] Sides = [1, 2];
    static readonly int[] Eras = [1, 2];

    public static IEnumerable<ComputedTable> All() =>
        [LeagueLevels(), LeagueAbilities(), LeagueGroupRewards(), PlanetLevels(), PlanetAbilities()];

    /// <summary>A run begins easily, and each of its stages is a level harder than the one before.</summary>
    static ComputedTable LeagueLevels()
    {
        var table = new ComputedTable(
            "ChallengeEnemyLevelData",
            "Id,Side,LeagueType,StepLevel,EnemyLevel_Sequel,H_EnemyLevel_Sequel,E_EnemyLevel_Sequel,"
                + "EnemyLevel_Classic,H_EnemyLevel_Classic,E_EnemyLevel_Classic,ShuttleGauge_Value"
        );
        foreach (int side in Sides)
            for (int league = 1; league <= Leagues; league++)
            for (int step = 1; step <= RunSteps; step++)
            {
                // Enemies that draw walls are of the second era, "Sequel".
                table.Row([
                    side * 10000 + league * 100 + step,
                    side,
                    league,
                    step,
                    .. Levels(Walls[side - 1]),
                    .. Levels(Start),
                    5,
                ]);

                IEnumerable<object> Levels(double share) =>
                    Recommended(league)
                        .Select(power =>
                            (object)Math.Min(MaxEnemyLevel, EnemyTables.StrengthFor(power * share) + step - 1)
                        );
            }
        return table;
    }

    // Shares of the power that the league recommends, for the enemies of a run's first stage, and for those that draw walls, by
    // side.
    const double Start = 0.8;
    static readonly double[] Walls = [1.25, 1.5];

    /// <summary>The power that a league recommends for a normal, a hard and an extreme run.</summary>
    static int[] Recommended(int league)
    {
        string[][] rows =
        [
            .. Files
                .ReadText(Path.Combine(ProjectFolder.Content, "tables", "ChallengeLeagueData.csv"))
                .ReplaceLineEndings("\n")
                .Split('\n')
                .Select(line => line.Split(',')),
        ];
        int first = Array.IndexOf(rows[0], "RecommendAP_Normal"),
            number = Array.IndexOf(rows[0], "LeagueType");
        return [.. rows.First(row => row[number] == $"{league}")[first..(first + 3)].Select(int.Parse)];
    }

    static ComputedTable LeagueAbilities()
    {
        var table = new ComputedTable(
            "ChallangeEnemyAbilityData",
            "Level,hp,shield,power,vimra_point,score_point,crash_power,wingmanAttack_Time,wingmanAttack_DPS,EraType,type_side"
        );
        foreach (var side in Sides)
        foreach (var era in Eras)
            for (var level = 1; level <= MaxEnemyLevel; level++)
            {
                var strength = Strength(level);
                table.Row(
                    level,
                    strength,
                    strength,
                    strength,
                    100,
                    1000 + 20 * level,
                    strength,
                    1000,
                    strength,
                    era,
                    side
                );
            }
        return table;
    }

    static ComputedTable LeagueGroupRewards()
    {
        var table = new ComputedTable(
            "ChallengeGroupRewardData",
            "Id,Side,LeagueType,RankMin,RankMax,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2,String"
        );
        // An id that ends in 1, 2 or 3 means that place alone. About ten of the game's own pilots fly in a league.
        (int End, int Min, int Max, int Share)[] places = [(1, 1, 1, 10), (4, 2, 3, 7), (5, 4, 8, 5), (6, 9, 100, 3)];
        foreach (var side in Sides)
            for (var league = 1; league <= Leagues; league++)
                foreach (var (end, min, max, share) in places)
                    table.Row(
                        side * 1000 + league * 10 + end,
                        side,
                        league,
                        min,
                        max,
                        "ChallengePoint",
                        0,
                        league * share * 5,
                        "Money",
                        0,
                        league * share * 500,
                        Array.FindIndex(places, it => it.End == end) + 1
                    );
        return table;
    }

    // Shares of the recommended power for enemies on planets, and for those that draw walls there.
    const double Siege = 0.96,
        SiegeWalls = 1.6;

    /// <summary>
    /// The power that a planet asks for after so many missions of a season. From the 16th on it rises faster, up to what a
    /// finished fleet can do.
    /// </summary>
    static int PlanetPower(int cleared) => 4000 + 400 * Math.Min(cleared, 25) + 600 * Math.Clamp(cleared - 15, 0, 10);

    static ComputedTable PlanetLevels()
    {
        var table = new ComputedTable(
            "PlanetSupportEnemyLevelData",
            "Id,SideType,MissionClearCount,EnemyLevel_Sequel,EnemyLevel_Classic,RecommendAP"
        );
        foreach (var side in Sides)
            for (var cleared = 0; cleared <= PlanetSteps; cleared++)
            {
                int power = PlanetPower(cleared);
                table.Row(
                    side * 100 + cleared,
                    side,
                    cleared,
                    EnemyTables.StrengthFor(power * SiegeWalls),
                    EnemyTables.StrengthFor(power * Siege),
                    power
                );
            }
        return table;
    }

    static ComputedTable PlanetAbilities()
    {
        var table = new ComputedTable(
            "PlanetSupportEnemyAbilityData",
            "EnemyLevel,SideType,EraType,hp,shield,power,vimra_point,score_point,crash_power"
        );
        foreach (var side in Sides)
        foreach (var era in Eras)
            for (var level = 1; level <= MaxEnemyLevel; level++)
            {
                var strength = Strength(level);
                table.Row(level, side, era, strength, strength, strength, 100, 1000 + 20 * level, strength);
            }
        return table;
    }

    // The game compares two levels, so only the ratio of their values counts.
    static int Strength(int level) => (int)Math.Round(EnemyTables.PowerFor(level));
}
