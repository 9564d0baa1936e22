using Vimra.Game;

namespace Vimra.Server;

/// <summary>What the profile counts, by its place in the account's list.</summary>
enum GameRecord
{
    Scouts,
    Destroyed = 2,

    /// <summary>In battle.</summary>
    Seconds,
    Fuel,
    Crystals,
    Credits,
    LightRank = 8,
    DarkRank,
}

sealed partial class Visit
{
    public void Note(GameRecord record, int amount) => Set(record, Recorded(record) + amount);

    /// <summary>A place: the lowest number is the best. 0 is none.</summary>
    public void NoteBest(GameRecord record, int place)
    {
        int best = Recorded(record);
        if (best == 0 || place < best)
            Set(record, place);
    }

    int Recorded(GameRecord record) => Data.GameRecordList.ElementAtOrDefault((int)record);

    void Set(GameRecord record, int value)
    {
        while (Data.GameRecordList.Count <= (int)GameRecord.DarkRank)
            Data.GameRecordList.Add(0);
        Data.GameRecordList[(int)record] = value;
        Push(RenewalType.RenewalGameRecordList, Data.GameRecordList);
    }
}
