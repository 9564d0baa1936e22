/*
 * Checks that values in tables of levels go the right way from each level to the next. The list of
 * ladders is data: Ladders turns each entry into a test case, and the test groups the table's
 * rows, sorts them by level and compares neighbours. Joined supplies the rows, and Worth turns
 * cells into numbers, which for groups of rewards are average credits from the rewards lookup. To
 * cover another table it is enough to add a ladder.
 */
using System.Globalization;
using static Vimra.Packer.Tests.Csv;

namespace Vimra.Packer.Tests;

/// <summary>Tables whose rows are levels: of flights, enemies, ships and what belongs to them.</summary>
public sealed class LevelsTests
{
    /// <summary>The rows of a table that are levels of the same thing, such as the grades of a ship.</summary>
    public sealed record Ladder(string Table, string Level)
    {
        /// <summary>The columns that tell what has the levels; none if the whole table is one ladder.</summary>
        public string[] Of = [];

        /// <summary>The columns whose values rise with each level.</summary>
        public string[] Rises = [];

        /// <summary>The columns whose values never fall.</summary>
        public string[] NeverFalls = [];

        /// <summary>
        /// Names the ladder in test cases and messages, as in "ShipData by Grade". The text that a
        /// record makes by itself would show its arrays only as their type.
        /// </summary>
        public override string ToString() => $"{Table} by {Level}";
    }

    /// <summary>
    /// Every column named here must exist in the table or, for stages, in that of their chapters.
    /// Level, Rises and NeverFalls must hold numbers, or groups of rewards if the name ends in
    /// RewardGroupId; Of may hold any text. A table can have several ladders: StageData is compared
    /// across LevelType for one stage, and across the stages of one chapter.
    /// </summary>
    static readonly Ladder[] ladders =
    [
        new("StageData", "LevelType")
        {
            // Rows that agree in all of these are one stage, and differ in its LevelType.
            Of = ["EraType", "SideType", "PreviousStage"],
            Rises = ["RecommendAP", "NeedPlayToken"],
            NeverFalls =
            [
                "Reward_Account_Exp",
                "Reward_Ship_Exp",
                "Reward_Credit",
                "First_RewardGroupId",
                "RewardGroupId",
            ],
        },
        new("StageData", "Id")
        {
            Of = ["StageGroupID"],
            Rises = ["PreviousStage"],
            NeverFalls = ["RecommendAP", "Reward_Ship_Exp", "Reward_Credit"],
        },
        new("BattleRecordStageData", "LevelType")
        {
            Of = ["GroupID"],
            Rises = ["RecommendAP", "NeedPlayToken"],
            NeverFalls = ["Reward_Account_Exp", "Reward_Credit", "RewardGroupId"],
        },
        new("DailyBattleStageData", "Level")
        {
            Of = ["GroupId", "Era_Type"],
            Rises = ["RecommendAP", "NeedPlayToken"],
            NeverFalls = ["Reward_Account_Exp", "RewardGroupId", "GuildExp", "ContributionExp"],
        },
        new("EpicStageData", "LevelType")
        {
            Of = ["StageGroup"],
            Rises = ["RecommendAP"],
            NeverFalls = ["First_RewardGroupId", "RewardGroupId"],
        },
        new("EventStageData", "Id")
        {
            Of = ["EventStageGroupID"],
            Rises = ["RecommendAP", "EventPoint"],
            NeverFalls =
            [
                "LevelType",
                "NeedEventTicket",
                "Reward_Account_Exp",
                "RewardGroupId",
                "GuildExp",
                "ContributionExp",
            ],
        },
        new("LicenseStageData", "Id") { Of = ["LicenseID"], Rises = ["RecommendAP"] },
        new("ChallengeLeagueData", "LeagueType")
        {
            Of = ["Side"],
            Rises = ["Score", "RecommendAP_Normal", "RecommendAP_Hard", "RecommendAP_Extreme", "Stack1"],
            NeverFalls = ["GetBonusScorePer"],
        },
        new("ChallengeGroupRewardData", "LeagueType") { Of = ["Side", "RankMin"], Rises = ["Stack1", "Stack2"] },
        new("ChallengeEnemyLevelData", "StepLevel")
        {
            Of = ["Side", "LeagueType"],
            Rises = ["EnemyLevel_Sequel", "EnemyLevel_Classic"],
        },
        new("ChallengeEnemyLevelData", "LeagueType")
        {
            Of = ["Side", "StepLevel"],
            Rises = ["EnemyLevel_Sequel", "EnemyLevel_Classic"],
        },
        new("ChallangeEnemyAbilityData", "Level")
        {
            Of = ["type_side", "EraType"],
            Rises = ["hp", "shield", "power", "crash_power"],
        },
        new("PlanetSupportEnemyLevelData", "MissionClearCount")
        {
            Of = ["SideType"],
            Rises = ["Id"],
            NeverFalls = ["EnemyLevel_Sequel", "EnemyLevel_Classic", "RecommendAP"],
        },
        new("PlanetSupportEnemyAbilityData", "EnemyLevel")
        {
            Of = ["SideType", "EraType"],
            Rises = ["hp", "shield", "power", "crash_power"],
        },
        new("EnemyData01", "Level")
        {
            Of = ["name", "model", "AI", "Grade", "type_side", "EraType"],
            Rises = ["hp"],
            NeverFalls = ["shield", "power", "crash_power"],
        },
        new("ShipData", "Grade")
        {
            Of = ["name"],
            Rises = ["hpmax", "shieldmax", "power", "Cost", "Condition_ShipLevel"],
            NeverFalls = ["BoostSlot"],
        },
        new("ShipLevelData", "Level")
        {
            Rises = ["NeedExp", "rate_power", "rate_hp", "rate_shield"],
            NeverFalls = ["Con_Grade"],
        },
        new("ShipPartsData", "Level")
        {
            Of = ["ShipGroupId", "TabId"],
            Rises = ["Cost", "StatVaule1", "LimitShipLevel"],
            NeverFalls = ["LimitGradeLevel"],
        },
        new("ShipSkillLevelData", "Level")
        {
            Of = ["ShipGroupId", "SkillType"],
            Rises = ["Cost", "Value1", "Condition_ShipLevel"],
            NeverFalls = ["Condition_Grade"],
        },
        new("BoostCardData", "Grade")
        {
            Of = ["BoostGroup"],
            Rises = ["ChangePoint"],
            NeverFalls = ["Value1"],
        },
        new("AccountLevelData", "Level") { Rises = ["PlayToken_Max"], NeverFalls = ["Friend_Max", "ScoutCount"] },
    ];

    /// <summary>
    /// Cases are passed as a number and a text, which xUnit can serialize, so a test runner can
    /// list and run each ladder by itself.
    /// </summary>
    public static TheoryData<int, string> Ladders
    {
        get
        {
            var all = new TheoryData<int, string>();
            for (int i = 0; i < ladders.Length; i++)
                all.Add(i, $"{ladders[i]}");
            return all;
        }
    }

    /// <param name="index">The place of the ladder in the list.</param>
    /// <param name="name">Tells which ladder it is if a test fails.</param>
    [Theory]
    [MemberData(nameof(Ladders))]
    public void A_higher_level_asks_for_more_and_brings_no_less(int index, string name)
    {
        var ladder = ladders[index];
        string level = ladder.Level;
        // Rows with equal values in all columns of Of form one group; if Of is empty, every key is
        // the empty text and the whole table is one group. Levels are sorted as numbers, because
        // as text 10 would come before 9.
        var groups = Joined(ladder.Table)
            .GroupBy(row => string.Join(' ', ladder.Of.Select(it => row[it])))
            .Select(it => (Of: it.Key, Levels: it.OrderBy(row => Worth(level, row[level])).ToArray()))
            .ToArray();
        // With a wrong column in Of each row could end up alone in its group, and the check below
        // would pass with nothing to compare.
        Assert.True(groups.Any(static it => it.Levels.Length > 1), $"There are no levels in {name}.");
        // Zip pairs each level with the next: 1, 2, 3 gives (1, 2) and (2, 3). A fall is a fault
        // in every column, but standing still only in Rises: 100 after 100 is reported for
        // RecommendAP and accepted for Reward_Credit of StageData. Two rows with the same level in
        // a group are compared as well, so a doubled row fails wherever Rises has a column.
        Assert.Empty(
            from it in groups
            from step in it.Levels.Zip(it.Levels.Skip(1))
            from column in ladder.Rises.Concat(ladder.NeverFalls)
            let rise = Worth(column, step.Second[column]) - Worth(column, step.First[column])
            where rise < 0 || rise == 0 && ladder.Rises.Contains(column)
            select $"{it.Of}, {level} {step.Second[level]}: {column} {step.Second[column]}"
        );
    }

    [Theory]
    [InlineData("ChallengeLeagueData", "RecommendAP_Normal", "RecommendAP_Hard", "RecommendAP_Extreme")]
    [InlineData("ChallengeEnemyLevelData", "EnemyLevel_Sequel", "H_EnemyLevel_Sequel", "E_EnemyLevel_Sequel")]
    [InlineData("ChallengeEnemyLevelData", "EnemyLevel_Classic", "H_EnemyLevel_Classic", "E_EnemyLevel_Classic")]
    public void The_league_has_harder_enemies_the_harder_it_is_flown(string table, params string[] columns) =>
        Assert.All(
            Rows(texts[table]),
            row =>
            {
                double[] values = [.. columns.Select(it => Worth(it, row[it]))];
                // Equal only if the values rise strictly: 10, 20, 20 loses a value to Distinct,
                // and 10, 30, 20 changes its order.
                Assert.Equal(values.Distinct().Order(), values);
            }
        );

    // The credits that a crystal is worth at least.
    const int Crystal = 100;

    /// <summary>
    /// Static fields are set in the order in which they are written. ReadRewards uses this one to
    /// fill rewards, so it has to stay above that field.
    /// </summary>
    static readonly Dictionary<string, string> texts = TableCheck.Content;

    /// <summary>The rows of a table; those of the campaign's stages together with those of their chapters.</summary>
    static IEnumerable<Dictionary<string, string>> Joined(string table)
    {
        // ToDictionary throws if two chapters have the same id.
        var chapters = Rows(texts["StageGroupData"]).ToDictionary(static it => it["StageGroupID"]);
        // Where chapter and stage share a column, as they do StageGroupID, DistinctBy keeps the
        // first, which is the chapter's. Without it the new dictionary would throw on the doubled
        // key. Rows of tables without that column pass unchanged, and a stage whose chapter
        // doesn't exist throws.
        return Rows(texts[table])
            .Select(row =>
                row.TryGetValue("StageGroupID", out string? chapter)
                    ? new(chapters[chapter].Concat(row).DistinctBy(static it => it.Key))
                    : row
            );
    }

    /// <summary>A cell's number; for groups of rewards the credits that they bring on average, if all is sold.</summary>
    static double Worth(string column, string cell)
    {
        // Matches First_RewardGroupId too. Other cells must be plain numbers, read with a decimal
        // point whatever the culture of the machine.
        if (!column.EndsWith("RewardGroupId"))
            return double.Parse(cell, CultureInfo.InvariantCulture);
        // A cell can name several groups, such as 12_15. All of them are given, so their averages
        // are added.
        return cell.Split('_')
            .Sum(group =>
            {
                var all = rewards[group].ToArray();
                // The average is weighted by rate: 100 credits at rate 3 and 500 at rate 1 give
                // (300 + 500) / 4 = 200. The cast comes before the division, so fractions are
                // kept.
                return (double)all.Sum(static it => it.Rate * it.Credits) / all.Sum(static it => it.Rate);
            });
    }

    /// <summary>How often each reward of a group comes, and the credits that it is worth.</summary>
    static readonly ILookup<string, (int Rate, int Credits)> rewards = ReadRewards();

    static ILookup<string, (int Rate, int Credits)> ReadRewards()
    {
        // Looked up by RecordId below; a reward with an item that isn't in ItemData throws.
        var prices = Rows(texts["ItemData"])
            .ToDictionary(static it => it["Id"], static it => int.Parse(it["Sell_Price"]));
        // Credits are the stack times the worth of one piece: 5 of Cash give 5 * 100 = 500.
        // Rewards of other types are worth 0, but stay in the group because their rate lowers its
        // average.
        return Rows(texts["RewardData"])
            .ToLookup(
                static it => it["GroupId"],
                it =>
                    (
                        int.Parse(it["Rate"]),
                        int.Parse(it["Stack"])
                            * it["RewardType"] switch
                            {
                                "Money" => 1,
                                "Cash" => Crystal,
                                "Item" => prices[it["RecordId"]],
                                _ => 0,
                            }
                    )
            );
    }
}
