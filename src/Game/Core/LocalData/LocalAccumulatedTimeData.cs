namespace Vimra.Game;

/// <summary>The playing time of today in seconds, as last saved.</summary>
public sealed class LocalAccumulatedTimeData
{
    public int accumulatedSeconds;
    public DateTime resetDailyTime;

    /// <summary>Resets the time if a new day has begun.</summary>
    /// <returns>Whether a new day has begun.</returns>
    public bool DailyResetSave()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        if (PLAY_DATA.ins.IsSameDay(resetDailyTime, now))
            return false;
        accumulatedSeconds = 0;
        resetDailyTime = now;
        return true;
    }
}
