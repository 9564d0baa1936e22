namespace Vimra.Game;

/// <summary>Rewards whose kinds, records and amounts stand in three arrays.</summary>
static class RewardColumns
{
    /// <summary>Leaves out the places without a reward and gives the three arrays one length.</summary>
    public static void LineUp(ref RewardType[] types, ref int[] records, ref int[] stacks)
    {
        var allTypes = types;
        var allRecords = records;
        var allStacks = stacks;
        int[] given = [.. Enumerable.Range(0, types.Length).Where(i => allTypes[i] != RewardType.None)];
        types = [.. given.Select(i => allTypes[i])];
        records = [.. given.Select(i => allRecords.ElementAtOrDefault(i))];
        stacks = [.. given.Select(i => allStacks.ElementAtOrDefault(i))];
    }
}
