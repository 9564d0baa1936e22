using Vimra.Game;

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
            // The first level, which opens the shop, takes one stage, and the last step about 26 extreme ones. Nothing follows the
            // top level.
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

    /// <summary>The rates are thousandths of the ship's standard values, added to what it has at level 1.</summary>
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

    /// <summary>Level 0 is the daily reward, the others are the achievement track.</summary>
    static ComputedTable Quest()
    {
        var table = new ComputedTable("QuestLevelData");
        Add(level: 0, needed: 100, track: Daily, new(RewardType.Cash, 15), forMembers: new(RewardType.Cash, 15));
        for (var level = 1; level <= MaxAchievementLevel; level++)
        {
            Reward reward = (level % 5) switch
            {
                1 => new(RewardType.Money, 2000 + 500 * level),
                2 => new(RewardType.Item, 3 + level / 5, ItemIds.SmallLog),
                3 => new(RewardType.PlayToken, 30),
                4 => new(RewardType.Item, 2 + level / 5, ItemIds.Plating + 1),
                _ => new(RewardType.Cash, 20 + 2 * level),
            };
            // All achievements together lead a little further than to the last level.
            int needed = 24 + 3 * (level - 1) / 2;
            Add(level, needed, Achievements, reward, forMembers: new(RewardType.Money, 1000 + 200 * level));
        }
        return table;

        void Add(int level, int needed, int track, Reward reward, Reward forMembers) =>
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

    /// <param name="Item">The row of ItemData, for items; 0 for currencies.</param>
    readonly record struct Reward(RewardType Type, int Count, int Item = 0);

    // Values of QuestType.
    const int Daily = 1,
        Achievements = 2;
}
