using Vimra.Engine;

namespace Vimra.Game;

// The player's playing time of today, in seconds of game time. The server stores it, too.
public partial class PLAY_DATA
{
    public int accumulatedSeconds;

    /// <summary>The game time at which <see cref="accumulatedSeconds"/> was set.</summary>
    public float accumulatedLoginStartTime;

    public int GetAccumulatedTime() => accumulatedSeconds + (int)(Time.Now - accumulatedLoginStartTime);

    public void SaveAccumulatedTime(int time)
    {
        CountFrom(time);
        m_LocalData.SaveAccumulatedTime(time);
    }

    /// <summary>Resets the playing time on a new day.</summary>
    public void CheckPlayTimeDay()
    {
        if (m_LocalData.m_AccumulatedTimeData?.DailyResetSave() == true)
            SaveAccumulatedTime(0);
    }

    void CountFrom(int time)
    {
        accumulatedSeconds = time;
        accumulatedLoginStartTime = (float)Time.Now;
    }
}
