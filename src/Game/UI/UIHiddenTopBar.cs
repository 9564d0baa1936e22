using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The time of day and what is left in the battery: a game that fills the screen hides the system's own.</summary>
public sealed class UIHiddenTopBar : Component
{
    public Text m_NowTime = null!;

    /// <summary>Empty on a machine without a battery.</summary>
    public Text m_BetteryLevel = null!;

    protected override void OnEnabled()
    {
        minute = -1;
        StartRoutine(CheckBattery());
    }

    protected override void OnLateUpdate()
    {
        var now = DateTime.Now;
        if (now.Minute == minute)
            return;
        minute = now.Minute;
        m_NowTime.Value = $"{now:tt hh:mm}";
    }

    const float Patience = 5;

    int minute;

    IEnumerator<Wait> CheckBattery()
    {
        while (true)
        {
            m_BetteryLevel.Value = Device.Battery is { } level ? $"{(int)(level * 100)}%" : "";
            yield return Wait.Seconds(Patience);
        }
    }
}
