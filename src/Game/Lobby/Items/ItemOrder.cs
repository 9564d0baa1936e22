namespace Vimra.Game;

/// <summary>The orders of a list of items, as its drop-down list shows them.</summary>
public enum ItemOrder
{
    MostFirst,
    FewestFirst,
}

public static class ItemOrders
{
    /// <summary>The keys of the names of all orders.</summary>
    public static readonly string[] Names = ["SM_Inven_LargeCount", "SM_Inven_SmallCount"];

    /// <summary>
    /// Sorts stacks of items: new ones first, then those of which the player has the most or the fewest in all stacks together.
    /// </summary>
    public static IEnumerable<P_ItemData> Sort(this ItemOrder order, IReadOnlyCollection<P_ItemData> stacks)
    {
        var totals = stacks
            .GroupBy(static it => it.RecordID)
            .ToDictionary(static it => it.Key, static it => it.Sum(static stack => (long)stack.Stack));
        int way = order == ItemOrder.FewestFirst ? 1 : -1;
        return stacks
            .OrderBy(static it => !it.newItem)
            .ThenBy(it => way * totals[it.RecordID])
            .ThenBy(it => way * it.Stack)
            .ThenBy(it => way * Utility.ToId(it.RecordID))
            .ThenBy(static it => it.ItemID, StringComparer.Ordinal);
    }
}
