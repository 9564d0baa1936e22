namespace Vimra.Game;

/// <summary>The three ships of test flights. The options of this device keep them, by their places in the table of ships.</summary>
static class TestSquad
{
    public const int Size = 3;

    /// <summary>The place of a ship in the table; -1 for none.</summary>
    public static int At(UIOption option, int place) =>
        option.SAVE_DATA.list[0].TryGetValue(Key(place), out float row) ? (int)MathF.Round(row) : Usual(place);

    public static void Set(UIOption option, int place, int row) => option.SAVE_DATA.list[0][Key(place)] = row;

    /// <summary>Puts them into the squad that flies next.</summary>
    public static void Choose(UIOption option)
    {
        var data = PLAY_DATA.ins;
        for (int place = 0; place < Size; place++)
        {
            int row = At(option, place);
            if (data.dataShip.list.ElementAtOrDefault(row) is { } ship)
                data.PLAY_SHIP[place] = ship.id;
            else if (row < 0)
                data.PLAY_SHIP[place] = -1;
            Set(option, place, row);
        }
        option.SaveDataStore();
    }

    /// <summary>The first ships of the table, one of each kind.</summary>
    static int Usual(int place)
    {
        var all = PLAY_DATA.ins.dataShip.list;
        return all.IndexOf(all.DistinctBy(static it => it.ShipGroupId).ElementAtOrDefault(place)!);
    }

    static string Key(int place) => $"TOOL_SEL_{place}";
}
