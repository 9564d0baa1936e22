namespace Vimra.Game;

/// <summary>How long was played today, in seconds, as last written.</summary>
public sealed class LocalAccumulatedTimeData
{
    public int accumulatedSeconds;
    public DateTime resetDailyTime;

    /// <summary>Begins to count anew with a new day.</summary>
    /// <returns>Whether one has begun.</returns>
    public bool DailyResetSave()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        if (PLAY_DATA.ins.IsSameDay(resetDailyTime, now))
            return false;
        (accumulatedSeconds, resetDailyTime) = (0, now);
        return true;
    }
}
