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
    public void Note(GameRecord record, int amount)
    {
        while (Data.GameRecordList.Count <= (int)GameRecord.DarkRank)
            Data.GameRecordList.Add(0);
        Data.GameRecordList[(int)record] += amount;
        Push(RenewalType.RenewalGameRecordList, Data.GameRecordList);
    }
}
