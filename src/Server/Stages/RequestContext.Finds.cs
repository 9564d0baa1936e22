using Vimra.Game;

namespace Vimra.Server;

// Gives what players have found in a battle: items that enemies leave behind, and landmarks.
sealed partial class RequestContext
{
    /// <summary>Gives the items and landmarks that were found in a battle.</summary>
    public void Collect(COMMON_STAGE_DATA stage, P_StageEnd report, S2C_StageEndBase reply)
    {
        reply.DropItemRewardedList = PickUp(report);
        reply.ProbeRewardedList = [.. Searched(stage, report).SelectMany(Draw)];
    }

    /// <summary>The groups of rewards of the landmarks that were searched in a battle.</summary>
    public static IEnumerable<int> Searched(COMMON_STAGE_DATA stage, P_StageEnd report)
    {
        if (!Tables.dataMap.dic.TryGetValue(stage.MapId, out var map))
            return [];
        return Tables
            .dataLandMark.dicList.GetValueOrDefault(map.ProbeLandMarkGroupId, [])
            .SelectMany(it => Enumerable.Repeat(it.RewardGroupId, report.ProbeList.GetValueOrDefault($"{it.Id}")))
            // No more landmarks than the map shows in one battle.
            .Take(map.ProbeLandMarkCount);
    }

    /// <summary>Gives the items that destroyed enemies have left behind, at most one for each.</summary>
    public List<P_RewardedData> PickUp(P_StageEnd report)
    {
        int left = report.DestroyList.Values.Sum();
        var sums = new Dictionary<(RewardType Type, int Record), int>();
        foreach (var (key, count) in report.DropItemList)
            for (int i = 0; i < count && left > 0; i++, left--)
                if (DropOf(key) is { } row && TypeOf(row) is var type and not RewardType.None)
                    sums[(type, row.RecordId)] =
                        sums.GetValueOrDefault((type, row.RecordId))
                        + Dice.Next(row.MinStack, Math.Max(row.MinStack, row.MaxStack) + 1);
        return [.. sums.SelectMany(it => Give(it.Key.Type, it.Key.Record, it.Value))];
    }

    static RewardType TypeOf(ITEM_DROP_DATA row) =>
        row.Reward switch
        {
            ITEM_DROP_DATA.RewardType.Money => RewardType.Money,
            ITEM_DROP_DATA.RewardType.Item => RewardType.Item,
            _ => RewardType.None,
        };

    /// <summary>Draws a row for an item in a report, which names a group and a type.</summary>
    ITEM_DROP_DATA? DropOf(string key)
    {
        var rows = Tables.dataItemDrop.dic.Values.Where(it => $"{it.GroupId}_{it.Type}" == key).ToArray();
        return rows.Length == 0 ? null : rows[Dice.Next(rows.Length)];
    }
}
