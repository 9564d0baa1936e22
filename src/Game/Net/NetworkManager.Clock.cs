using Vimra.Engine;

namespace Vimra.Game;

// The server's clock. All timers of the lobby go by it, never by the device's own.
public sealed partial class NetworkManager
{
    /// <summary>The server's time at the moment <see cref="SetTime"/>.</summary>
    public DateTime ServerTime;

    /// <summary>The time by <see cref="Clock"/> at which the server last told its own; no date before that.</summary>
    public DateTime SetTime;

    /// <summary>Measures the time since the server last told its own. Tests put their own clock here.</summary>
    public Func<DateTime> Clock = static () => Time.Utc;

    /// <summary>The server's time now, computed from the last one that it has sent.</summary>
    public DateTime GetCurrentTime() => SetTime == default ? Clock() : ServerTime + (Clock() - SetTime);

    /// <summary>The game's day. It begins some hours after midnight.</summary>
    public DateTime GetToday() =>
        GetCurrentTime().AddHours(-PLAY_DATA.ins.dataSystem.GetValue("DailyResetTime", 0)).Date;

    /// <summary>Asks the server for its time.</summary>
    /// <param name="done">Runs after the next reply, also if somebody else asks for it meanwhile.</param>
    public void SendServerTime(Action? done = null)
    {
        timeReceived += done;
        Send<S2C_ServerTime>(
            new C2S_ServerTime(),
            reply =>
            {
                SetServerTime(reply.UtcNow);
                Once.Call(ref timeReceived);
            }
        );
    }

    // Runs once with the next reply.
    Action? timeReceived;

    [Renewal(RenewalType.RenewalServerTime)]
    void SetServerTime(DateTime now)
    {
        ServerTime = now;
        SetTime = Clock();
    }
}
