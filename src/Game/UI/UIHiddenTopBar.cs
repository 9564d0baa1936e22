using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The time of day and what is left in the battery: a game that fills the screen hides the system's own.</summary>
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
        var now = Time.Local;
        if (now.Ticks / TimeSpan.TicksPerMinute == minute)
            return;
        minute = now.Ticks / TimeSpan.TicksPerMinute;
        m_NowTime.Value = Utility.Fill(
            Text.Strings(now.Hour < 12 ? "SM_Time_Morning" : "SM_Time_Afternoon"),
            $"{now:hh:mm}"
        );
    }

    const float Patience = 5;

    // The one that is shown, counted from the calendar's first.
    long minute;

    IEnumerator<Wait> CheckBattery()
    {
        while (true)
        {
            var level = Device.Battery;
            m_BetteryLevel.SetActive(level is not null);
            // In decimals: as floats, 0.53 makes 52%.
            m_BetteryLevel.Value = $"{(int)((decimal)(level ?? 0) * 100)}%";
            yield return Wait.Seconds(Patience);
        }
    }
}
