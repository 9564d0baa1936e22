using Vimra.Engine;

namespace Vimra.Game;

// The regular sign of life to the server.
public sealed partial class PlayManager
{
    /// <summary>Starts the signs of life. They end with the battle, or with <see cref="DeletePing"/>.</summary>
    public void SetPing()
    {
        DeletePing();
        co_ping = StartRoutine(DoPing());
    }

    public void DeletePing()
    {
        co_ping?.Stop();
        co_ping = null;
    }

    // Seconds between two signs of life, by the real clock, because a battle may be paused for longer than a session lasts.
    const double PingSeconds = 60;

    Routine? co_ping;

    static IEnumerator<Wait> DoPing()
    {
        // The first flight of all comes before the first login.
        if (NetworkManager.ins is not { AuthUrl.Length: > 0 } hub)
            yield break;
        while (true)
        {
            yield return Wait.For(NetworkConnector.ins!.Post(hub.AuthUrl + "/ping", "GET"u8.ToArray()));
            double next = Time.RealNow + PingSeconds;
            yield return Wait.Until(() => Time.RealNow >= next);
        }
    }
}
