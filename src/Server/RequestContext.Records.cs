using Vimra.Game;

namespace Vimra.Server;

// The figures in the player's profile.
sealed partial class RequestContext
{
    /// <summary>Adds to one of the figures.</summary>
    public void Note(GameRecord record, int amount) => Set(record, Recorded(record) + amount);

    /// <summary>Stores a rank if it is the best so far: 1 is the best one, 0 stands for none.</summary>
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
