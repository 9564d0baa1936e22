using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How long the player has played today, in seconds of game time. The server shares the number.</summary>
public partial class PLAY_DATA
{
    public int accumulatedSeconds;

    /// <summary>The game clock when <see cref="accumulatedSeconds"/> was right.</summary>
    public float accumulatedLoginStartTime;

    public int GetAccumulatedTime() => accumulatedSeconds + (int)(Time.Now - accumulatedLoginStartTime);

    public void SaveAccumulatedTime(int time)
    {
        CountFrom(time);
        m_LocalData.SaveAccumulatedTime(time);
    }

    /// <summary>With a new day the time begins anew.</summary>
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
