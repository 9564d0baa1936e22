using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the player's own page, or that of somebody who is visited.</summary>
public interface IPilotPage
{
    void Show(P_UserVisitData host);
}

/// <summary>Visits to other players, from whatever screen names them. Back leads there again.</summary>
public partial class LobbyManager
{
    /// <summary>To somebody's ships.</summary>
    /// <param name="asker">Where the player has asked. Who has gone on since stays where they are.</param>
    public void VisitHangar(Component asker, string id) =>
        Visit(asker, id, NetworkManager.ins.SendFriendHangar, ShowHangarOf);

    /// <summary>To somebody's own page.</summary>
    /// <inheritdoc cref="VisitHangar"/>
    public void VisitPage(Component asker, string id) =>
        Visit(asker, id, NetworkManager.ins.SendFriendVisit, static host => Partner<IPilotPage>.Found?.Show(host));

    /// <summary>Who has been visited since the lobby opened: the server isn't asked again.</summary>
    readonly Dictionary<string, P_UserVisitData> dicUserDetail = [];

    void Visit(Component asker, string id, Action<string, Action<P_UserVisitData>> ask, Action<P_UserVisitData> show)
    {
        if (dicUserDetail.TryGetValue(id, out var known))
            uiTop.GoOn(() => show(known));
        else
            ask(
                id,
                host =>
                {
                    dicUserDetail[id] = host;
                    if (asker is { IsDestroyed: false, IsShown: true })
                        uiTop.GoOn(() => show(host));
                }
            );
    }

    void ShowHangarOf(P_UserVisitData host) => uiLobbyShipsInfo.Show(host);
}
