using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

// What the platform has to say of the account while its player is in the game.
public sealed partial class GamePlatformControlManager
{
    /// <summary>The player knows that the account is locked, until the game starts anew.</summary>
    public bool m_IsBanUser;

    /// <summary>Takes what the platform tells: its kind, and the text that comes with it.</summary>
    public void GameplatformObserverHandler(string category, string data)
    {
        switch (category)
        {
            case "observerHeartbeat" when Json.TryRead(data, out OBSERVER_DATA told):
                CheckHeartbeat(told);
                break;
            case "serverPushAppKickout":
                SendAway("CE_PUSH_APP_KICKOUT");
                break;
            case "serverPushTransferKickout":
                SendAway("CE_PUSH_TRANSFER_KICKOUT");
                break;
        }
    }

    // Seconds between two questions whether anything has happened to the account.
    const double BeatSeconds = 15;

    Routine? beats;

    /// <summary>The session whose player has been told that it is over: there is nothing more to ask.</summary>
    string endedSession = "";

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
            // Whoever has logged in anew meanwhile has another session.
            else if (
                exchange.IsGood
                && hub.SessionToken == token
                && Json.TryRead(exchange.Text, out PLATFORM_EVENTS told)
            )
                foreach (var it in told.events)
                    GameplatformObserverHandler(it.category, it.data);
        }
    }

    void CheckHeartbeat(OBSERVER_DATA told)
    {
        string? reason = told.code switch
        {
            6 => "CE_INVALID_MEMBER",
            7 => "CE_BANNED_MEMBER",
            _ => null,
        };
        if (reason is not null && !m_IsBanUser)
            m_IsBanUser = SendAway(reason);
    }

    /// <summary>Tells why the game can't go on, and leads to the login. False while nobody can be told.</summary>
    bool SendAway(string reason)
    {
        var connector = NetworkConnector.ins;
        if (connector.popup is null or EngineObject { IsDestroyed: true })
            return false;
        endedSession = NetworkManager.ins.SessionToken;
        NetworkManager.Screens.Tell(ScreenCall.SentAway);
        connector.popup.Show(SYSTEM_UI_STRING.OfError(reason), connector.ReLogin);
        return true;
    }
}
