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
        var table = new ComputedTable("AccountLevelData");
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
                ("Level", level),
                ("NeedExp", needed),
                ("PlayToken_Max", 60 + 2 * (level - 1)),
                ("PlayToken_Give", 20),
                ("Friend_Max", Math.Min(50, 20 + level)),
                ("ScoutCount", 2 + level / 12),
                ("LogEventKey", level % 10 == 0 ? $"Account_level_{level}" : "0")
            );
        }
        return table;
    }

    // The rates are thousandths of the ship's standard values, added to what it has at level 1.
    static ComputedTable Ship()
    {
        var table = new ComputedTable("ShipLevelData");
        for (var level = 1; level <= MaxLevel; level++)
        {
            var grade = (level - 1) / LevelsPerGrade + 1;
            var gained = level - 1;
            table.Row(
                ("Level", level),
                ("NeedExp", 80 * level + 60 * grade * grade),
                ("Con_Grade", grade),
                ("rate_power", 30 * gained),
                ("rate_hp", 40 * gained),
                ("rate_shield", 35 * gained),
                ("rate_vimra", 5 * gained),
                ("Beam_DelayDownPer", 2 * gained)
            );
        }
        return table;
    }

    // Level 0 is the daily reward, the others are the achievement track.
    static ComputedTable Quest()
    {
        var table = new ComputedTable("QuestLevelData");
        Add(level: 0, needed: 100, track: Daily, ("Cash", 0, 15), ("Cash", 0, 15));
        for (var level = 1; level <= MaxAchievementLevel; level++)
        {
            var reward = (level % 5) switch
            {
                1 => ("Money", 0, 2000 + 500 * level),
                2 => ("Item", ItemIds.SmallLog, 3 + level / 5),
                3 => ("PlayToken", 0, 30),
                4 => ("Item", ItemIds.Plating + 1, 2 + level / 5),
                _ => ("Cash", 0, 20 + 2 * level),
            };
            // All achievements together lead a little further than to the last level.
            Add(level, 24 + 3 * (level - 1) / 2, Achievements, reward, ("Money", 0, 1000 + 200 * level));
        }
        return table;

        void Add(
            int level,
            int needed,
            int track,
            (string Type, int Item, int Count) reward,
            (string Type, int Item, int Count) forMembers
        ) =>
            table.Row(
                ("Level", level),
                ("NeedExp", needed),
                ("QuestType", track),
                ("RewardType", reward.Type),
                ("RecordId", reward.Item),
                ("Stack", reward.Count),
                ("MS_RewardType", forMembers.Type),
                ("MS_RecordId", forMembers.Item),
                ("MS_Stack", forMembers.Count)
            );
    }

    // Values of QuestType.
    const int Daily = 1,
        Achievements = 2;
}
