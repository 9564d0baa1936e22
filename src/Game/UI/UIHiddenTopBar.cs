using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The time of day and the battery's level, because a game that fills the screen hides the system's own.</summary>
public sealed class UIHiddenTopBar : Component
{
    public Text m_NowTime;

    /// <summary>Hidden on a machine without a battery.</summary>
    public Text m_BetteryLevel;

    protected override void OnEnabled()
    {
        minute = 0;
        StartRoutine(CheckBattery());
    }

    protected override void OnLateUpdate()
    {
        long before = minute;
        minute = Time.Utc.Ticks / TimeSpan.TicksPerMinute;
        if (minute == before)
            return;
        // A laptop that has slept may have travelled, and .NET reads the time zone only once.
        if (minute != before + 1)
            TimeZoneInfo.ClearCachedData();
        var now = Time.Local;
        m_NowTime.Value = Utility.Fill(
            Text.Strings(now.Hour < 12 ? "SM_Time_Morning" : "SM_Time_Afternoon"),
            $"{now:hh:mm}"
        );
    }

    const float BatteryCheckSeconds = 5;

    // The minute on screen, counted from the year 1.
    long minute;

    IEnumerator<Wait> CheckBattery()
    {
        while (true)
        {
            var level = Device.Battery;
            m_BetteryLevel.SetActive(level is not null);
            // As a float, 0.53 would make 52%.
            m_BetteryLevel.Value = $"{(int)((decimal)(level ?? 0) * 100)}%";
            yield return Wait.Seconds(BatteryCheckSeconds);
        }
    }
}
