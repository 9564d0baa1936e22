namespace Vimra.Game;

/// <summary>
/// The three ships of test flights. The options of this device keep them, by their places in the table of ships.
/// </summary>
static class TestSquad
{
    public const int Size = 3;

    /// <summary>The place of a ship in the table; -1 for none.</summary>
    public static int At(int place) =>
        UIOption.FirstSet.TryGetValue(Key(place), out float row) ? (int)MathF.Round(row) : Usual(place);

    public static void Set(int place, int row) => UIOption.FirstSet[Key(place)] = row;

    /// <summary>Stores the squad on the device, and returns the ids of its ships for the next flight.</summary>
    public static int[] Choose()
    {
        int[] rows = [.. Enumerable.Range(0, Size).Select(At)];
        for (int place = 0; place < Size; place++)
            Set(place, rows[place]);
        UIOption.SaveDataStore();
        return [.. rows.Select(static row => PLAY_DATA.ins.dataShip.list.ElementAtOrDefault(row)?.id ?? -1)];
    }

    /// <summary>The first ships of the table, one of each kind.</summary>
    static int Usual(int place)
    {
        var all = PLAY_DATA.ins.dataShip.list;
        return all.IndexOf(all.DistinctBy(static it => it.ShipGroupId).ElementAtOrDefault(place)!);
    }

    static string Key(int place) => $"TOOL_SEL_{place}";
}
