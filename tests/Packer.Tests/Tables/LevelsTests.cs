using System.Globalization;
using static Vimra.Packer.Tests.Csv;

namespace Vimra.Packer.Tests;

/// <summary>Tables whose rows are levels: of flights, enemies, ships and what belongs to them.</summary>
public sealed class LevelsTests
{
    /// <param name="of">The columns that tell what has the levels.</param>
    /// <param name="more">The columns whose values rise with each level.</param>
    /// <param name="noLess">The columns whose values never fall.</param>
    [Theory]
    [InlineData(
        "StageData",
        "EraType SideType PreviousStage",
        "LevelType",
        "RecommendAP NeedPlayToken",
        "Reward_Account_Exp Reward_Ship_Exp Reward_Credit First_RewardGroupId RewardGroupId"
    )]
    [InlineData("StageData", "StageGroupID", "Id", "PreviousStage", "RecommendAP Reward_Ship_Exp Reward_Credit")]
    [InlineData(
        "BattleRecordStageData",
        "GroupID",
        "LevelType",
        "RecommendAP NeedPlayToken",
        "Reward_Account_Exp Reward_Credit RewardGroupId"
    )]
    [InlineData(
        "DailyBattleStageData",
        "GroupId Era_Type",
        "Level",
        "RecommendAP NeedPlayToken",
        "Reward_Account_Exp RewardGroupId GuildExp ContributionExp"
    )]
    [InlineData("EpicStageData", "StageGroup", "LevelType", "RecommendAP", "First_RewardGroupId RewardGroupId")]
    [InlineData(
        "EventStageData",
        "EventStageGroupID",
        "Id",
        "RecommendAP EventPoint",
        "LevelType NeedEventTicket Reward_Account_Exp RewardGroupId GuildExp ContributionExp"
    )]
    [InlineData("LicenseStageData", "LicenseID", "Id", "RecommendAP", "")]
    [InlineData(
        "ChallengeLeagueData",
        "Side",
        "LeagueType",
        "Score RecommendAP_Normal RecommendAP_Hard RecommendAP_Extreme Stack1",
        "GetBonusScorePer"
    )]
    [InlineData("ChallengeGroupRewardData", "Side RankMin", "LeagueType", "Stack1 Stack2", "")]
    [InlineData("ChallengeEnemyLevelData", "Side LeagueType", "StepLevel", "EnemyLevel_Sequel EnemyLevel_Classic", "")]
    [InlineData("ChallengeEnemyLevelData", "Side StepLevel", "LeagueType", "EnemyLevel_Sequel EnemyLevel_Classic", "")]
    [InlineData("ChallangeEnemyAbilityData", "type_side EraType", "Level", "hp shield power crash_power", "")]
    [InlineData(
        "PlanetSupportEnemyLevelData",
        "SideType",
        "MissionClearCount",
        "Id",
        "EnemyLevel_Sequel EnemyLevel_Classic RecommendAP"
    )]
    [InlineData("PlanetSupportEnemyAbilityData", "SideType EraType", "EnemyLevel", "hp shield power crash_power", "")]
    [InlineData("EnemyData01", "name model AI Grade type_side EraType", "Level", "hp", "shield power crash_power")]
    [InlineData("ShipData", "name", "Grade", "hpmax shieldmax power Cost Condition_ShipLevel", "BoostSlot")]
    [InlineData("ShipLevelData", "", "Level", "NeedExp rate_power rate_hp rate_shield", "Con_Grade")]
    [InlineData("ShipPartsData", "ShipGroupId TabId", "Level", "Cost StatVaule1 LimitShipLevel", "LimitGradeLevel")]
    [InlineData(
        "ShipSkillLevelData",
        "ShipGroupId SkillType",
        "Level",
        "Cost Value1 Condition_ShipLevel",
        "Condition_Grade"
    )]
    [InlineData("BoostCardData", "BoostGroup", "Grade", "ChangePoint", "Value1")]
    [InlineData("AccountLevelData", "", "Level", "PlayToken_Max", "Friend_Max ScoutCount")]
    public void A_higher_level_asks_for_more_and_brings_no_less(
        string table,
        string of,
        string level,
        string more,
        string noLess
    )
    {
        var ladders = Joined(table)
            .GroupBy(row =>
                string.Join(' ', of.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(it => row[it]))
            )
            .Select(it => (Of: it.Key, Levels: it.OrderBy(row => Worth(level, row[level])).ToArray()))
            .ToArray();
        Assert.Contains(ladders, static it => it.Levels.Length > 1);
        Assert.Empty(
            from ladder in ladders
            from step in ladder.Levels.Zip(ladder.Levels.Skip(1))
            from column in $"{more} {noLess}".Split(' ', StringSplitOptions.RemoveEmptyEntries)
            let rise = Worth(column, step.Second[column]) - Worth(column, step.First[column])
            where rise < 0 || rise == 0 && more.Split(' ').Contains(column)
            select $"{ladder.Of}, {level} {step.Second[level]}: {column} {step.Second[column]}"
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
                Assert.Equal(values.Distinct().Order(), values);
            }
        );

    // The credits that a crystal is worth at least.
    const int Crystal = 100;

    static readonly Dictionary<string, string> texts = TableCheck.Content;

    /// <summary>The rows of a table; those of the campaign's stages together with those of their chapters.</summary>
    static IEnumerable<Dictionary<string, string>> Joined(string table)
    {
        var chapters = Rows(texts["StageGroupData"]).ToDictionary(static it => it["StageGroupID"]);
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
        if (!column.EndsWith("RewardGroupId"))
            return double.Parse(cell, CultureInfo.InvariantCulture);
        return cell.Split('_')
            .Sum(group =>
            {
                var all = rewards[group].ToArray();
                return (double)all.Sum(static it => it.Rate * it.Credits) / all.Sum(static it => it.Rate);
            });
    }

    /// <summary>How often each reward of a group comes, and the credits that it is worth.</summary>
    static readonly ILookup<string, (int Rate, int Credits)> rewards = ReadRewards();

    static ILookup<string, (int Rate, int Credits)> ReadRewards()
    {
        var prices = Rows(texts["ItemData"])
            .ToDictionary(static it => it["Id"], static it => int.Parse(it["Sell_Price"]));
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
