using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

// The part that asks the platform for news of the account while the player is in the game.
public sealed partial class GamePlatformControlManager
{
    /// <summary>Whether the player has been told that the account is locked. Reset when the game starts again.</summary>
    public bool m_IsBanUser;

    /// <summary>Handles a message of the platform.</summary>
    /// <param name="category">One of those in <see cref="PLATFORM_EVENT"/>. Others are ignored.</param>
    public void GameplatformObserverHandler(string category, string data)
    {
        switch (category)
        {
            case PLATFORM_EVENT.AccountState when Json.TryRead(data, out OBSERVER_DATA told):
                CheckHeartbeat(told);
                break;
            case PLATFORM_EVENT.SessionEnded:
                SendAway("CE_PUSH_APP_KICKOUT");
                break;
            case PLATFORM_EVENT.UsedElsewhere:
                SendAway("CE_PUSH_TRANSFER_KICKOUT");
                break;
        }
    }

    // The seconds between two requests for news of the account.
    const double BeatSeconds = 15;

    Routine? beats;

    /// <summary>The session that has been ended. No more requests are sent for it.</summary>
    string endedSession = "";

    /// <summary>Asks for news of the account again and again, until the player logs out.</summary>
    void Watch()
    {
        beats?.Stop();
        beats = StartRoutine(Beat());
    }

    IEnumerator<Wait> Beat()
    {
        while (IsLogin())
        {
            double next = Time.RealNow + BeatSeconds;
            yield return Wait.Until(() => Time.RealNow >= next);
            if (
                NetworkManager.ins is not { AuthUrl.Length: > 0, SessionToken: { Length: > 0 } token } hub
                || token == endedSession
            )
                continue;
            var session = new HEARTBEAT { UserID = hub.UserID ?? "", Token = token };
            var exchange = NetworkConnector.ins.Post(
                hub.AuthUrl + "/heartbeat",
                Encoding.UTF8.GetBytes(Json.Write(session))
            );
            yield return Wait.Until(() => exchange.IsDone || Time.RealNow >= next + TIMEOUT);
            if (!exchange.IsDone)
                exchange.Abort();
            // After a new login meanwhile, the answer belongs to an old session.
            else if (exchange.IsGood && hub.SessionToken == token)
                Handle(exchange.Text);
        }
    }

    void Handle(string news)
    {
        if (Json.TryRead(news, out PLATFORM_EVENTS told))
            foreach (var it in told.events)
                GameplatformObserverHandler(it.category, it.data);
    }

    void CheckHeartbeat(OBSERVER_DATA told)
    {
        string? reason = (PlatformError)told.code switch
        {
            PlatformError.INVALID_MEMBER => "CE_INVALID_MEMBER",
            PlatformError.BANNED_MEMBER => "CE_BANNED_MEMBER",
            _ => null,
        };
        if (reason is not null && !m_IsBanUser)
            m_IsBanUser = SendAway(reason);
    }

    /// <summary>Tells why the session has ended, then opens the login. Returns false if no message can be shown now.</summary>
    bool SendAway(string reason)
    {
        var connector = NetworkConnector.ins;
        if (connector.popup is null or EngineObject { IsDestroyed: true })
            return false;
        endedSession = NetworkManager.ins.SessionToken;
        NetworkManager.Screens.Publish(ScreenEvent.SentAway);
        connector.popup.Show(SYSTEM_UI_STRING.OfError(reason), connector.ReLogin);
        return true;
    }
}
