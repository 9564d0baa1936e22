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
        var table = new ComputedTable("ChallengeEnemyLevelData");
        foreach (int side in Sides)
            for (int league = 1; league <= Leagues; league++)
            {
                int[] powers = Recommended(league);
                for (int step = 1; step <= RunSteps; step++)
                    table.Row([
                        ("Id", side * 10000 + league * 100 + step),
                        ("Side", side),
                        ("LeagueType", league),
                        ("StepLevel", step),
                        // Enemies that draw walls are of the second era.
                        .. LevelsOfRuns("EnemyLevel_Sequel", powers, step, RunWallShares[side - 1]),
                        .. LevelsOfRuns("EnemyLevel_Classic", powers, step, RunShare),
                        ("ShuttleGauge_Value", 5),
                    ]);
            }
        return table;
    }

    // The columns of a normal, a hard and an extreme run begin so.
    static readonly string[] Runs = ["", "H_", "E_"];

    // Shares of the power that the league recommends: for the enemies of a run's first stage, and by side for those that draw
    // walls.
    const double RunShare = 0.8;
    static readonly double[] RunWallShares = [1.25, 1.5];

    /// <summary>The levels of enemies in a normal, a hard and an extreme run.</summary>
    /// <param name="powers">The power that the league recommends for each of the runs.</param>
    /// <param name="share">The share of that power for which the enemies are made in the first stage.</param>
    static IEnumerable<(string, object)> LevelsOfRuns(string column, int[] powers, int step, double share) =>
        Runs.Zip(
            powers,
            (run, power) =>
                (run + column, (object)Math.Min(MaxEnemyLevel, EnemyTables.StrengthFor(power * share) + step - 1))
        );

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
        var table = new ComputedTable("ChallangeEnemyAbilityData");
        foreach (var side in Sides)
        foreach (var era in Eras)
            for (var level = 1; level <= MaxEnemyLevel; level++)
                table.Row([
                    ("Level", level),
                    .. AbilitiesAt(level),
                    ("wingmanAttack_Time", 1000),
                    ("wingmanAttack_DPS", Strength(level)),
                    ("EraType", era),
                    ("type_side", side),
                ]);
        return table;
    }

    static ComputedTable LeagueGroupRewards()
    {
        var table = new ComputedTable("ChallengeGroupRewardData");
        // An id that ends in 1, 2 or 3 means that place alone. About ten of the game's own pilots fly in a league.
        (int End, int Min, int Max, int Share)[] places =
        [
            (End: 1, Min: 1, Max: 1, Share: 10),
            (End: 4, Min: 2, Max: 3, Share: 7),
            (End: 5, Min: 4, Max: 8, Share: 5),
            (End: 6, Min: 9, Max: 100, Share: 3),
        ];
        foreach (var side in Sides)
            for (var league = 1; league <= Leagues; league++)
                foreach (var (i, (end, min, max, share)) in places.Index())
                    table.Row(
                        ("Id", side * 1000 + league * 10 + end),
                        ("Side", side),
                        ("LeagueType", league),
                        ("RankMin", min),
                        ("RankMax", max),
                        ("RewardType1", "ChallengePoint"),
                        ("RecordId1", 0),
                        ("Stack1", league * share * 5),
                        ("RewardType2", "Money"),
                        ("RecordId2", 0),
                        ("Stack2", league * share * 500),
                        ("String", i + 1)
                    );
        return table;
    }

    // Shares of the recommended power for enemies on planets, and for those that draw walls there.
    const double PlanetShare = 0.96,
        PlanetWallShare = 1.6;

    /// <summary>
    /// The power that a planet asks for after so many missions of a season. From the 16th on it rises faster, up to what a
    /// finished fleet can do.
    /// </summary>
    static int PlanetPower(int cleared) => 4000 + 400 * Math.Min(cleared, 25) + 600 * Math.Clamp(cleared - 15, 0, 10);

    static ComputedTable PlanetLevels()
    {
        var table = new ComputedTable("PlanetSupportEnemyLevelData");
        foreach (var side in Sides)
            for (var cleared = 0; cleared <= PlanetSteps; cleared++)
            {
                int power = PlanetPower(cleared);
                table.Row(
                    ("Id", side * 100 + cleared),
                    ("SideType", side),
                    ("MissionClearCount", cleared),
                    ("EnemyLevel_Sequel", EnemyTables.StrengthFor(power * PlanetWallShare)),
                    ("EnemyLevel_Classic", EnemyTables.StrengthFor(power * PlanetShare)),
                    ("RecommendAP", power)
                );
            }
        return table;
    }

    static ComputedTable PlanetAbilities()
    {
        var table = new ComputedTable("PlanetSupportEnemyAbilityData");
        foreach (var side in Sides)
        foreach (var era in Eras)
            for (var level = 1; level <= MaxEnemyLevel; level++)
                table.Row([("EnemyLevel", level), ("SideType", side), ("EraType", era), .. AbilitiesAt(level)]);
        return table;
    }

    /// <summary>What the league and the planets have in common about enemies of a level.</summary>
    static (string, object)[] AbilitiesAt(int level)
    {
        int strength = Strength(level);
        return
        [
            ("hp", strength),
            ("shield", strength),
            ("power", strength),
            ("vimra_point", 100),
            ("score_point", 1000 + 20 * level),
            ("crash_power", strength),
        ];
    }

    // The game compares two levels, so only the ratio of their values counts.
    static int Strength(int level) => (int)Math.Round(EnemyTables.PowerFor(level));
}
