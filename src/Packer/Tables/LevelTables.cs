namespace Vimra.Packer;

/// <summary>The levels of the account, of ships and of the achievement track: what each asks for and gives.</summary>
static class LevelTables
{
    const int MaxLevel = 50;
    const int LevelsPerGrade = 10;
    const int MaxAchievementLevel = 30;

    public static IEnumerable<ComputedTable> All() => [Account(), Ship(), Quest()];

    static ComputedTable Account()
    {
        var table = new ComputedTable(
            "AccountLevelData",
            "Level,NeedExp,PlayToken_Max,PlayToken_Give,Friend_Max,ScoutCount,LogEventKey"
        );
        for (var level = 1; level <= MaxLevel; level++)
        {
            // One stage for the first level, which opens the shop, and about 26 extreme ones for the last step. The top asks for
            // nothing.
            var needed = level switch
            {
                1 => 60,
                MaxLevel => 0,
                _ => 100 + 60 * (level - 1) + 2 * (level - 1) * (level - 1),
            };
            table.Row(
                level,
                needed,
                60 + 2 * (level - 1),
                20,
                Math.Min(50, 20 + level),
                2 + level / 12,
                level % 10 == 0 ? $"Account_level_{level}" : "0"
            );
        }
        return table;
    }

    // The rates are thousandths of the ship's standard values, added to what it has at level 1.
    static ComputedTable Ship()
    {
        var table = new ComputedTable(
            "ShipLevelData",
            "Level,NeedExp,Con_Grade,rate_power,rate_hp,rate_shield,rate_vimra,Beam_DelayDownPer"
        );
        for (var level = 1; level <= MaxLevel; level++)
        {
            var grade = (level - 1) / LevelsPerGrade + 1;
            var gained = level - 1;
            table.Row(
                level,
                80 * level + 60 * grade * grade,
                grade,
                30 * gained,
                40 * gained,
                35 * gained,
                5 * gained,
                2 * gained
            );
        }
        return table;
    }

    // Level 0 is the daily reward, the others are the achievement track.
    static ComputedTable Quest()
    {
        var table = new ComputedTable(
            "QuestLevelData",
            "Level,NeedExp,QuestType,RewardType,RecordId,Stack,MS_RewardType,MS_RecordId,MS_Stack"
        );
        table.Row(0, 100, 1, "Cash", 0, 15, "Cash", 0, 15);
        for (var level = 1; level <= MaxAchievementLevel; level++)
        {
            var (type, item, count) = (level % 5) switch
            {
                1 => ("Money", 0, 2000 + 500 * level),
                2 => ("Item", 5101, 3 + level / 5),
                3 => ("PlayToken", 0, 30),
                4 => ("Item", 3102, 2 + level / 5),
                _ => ("Cash", 0, 20 + 2 * level),
            };
            // All achievements together lead a little further than to the last level.
            table.Row(level, 24 + 3 * (level - 1) / 2, 2, type, item, count, "Money", 0, 1000 + 200 * level);
        }
        return table;
    }
}
