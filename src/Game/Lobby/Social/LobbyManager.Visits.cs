using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The page of a pilot: the player, or another player who is visited.</summary>
public interface IPilotPage
{
    void Show(P_UserVisitData host);
}

// Visits to other players. Back leads to the screen from which the visit began.
public partial class LobbyManager
{
    /// <summary>Opens another player's ships.</summary>
    /// <param name="asker">The component that asks. If it is hidden when the answer comes, the visit doesn't open.</param>
    public void VisitHangar(Component asker, string id) =>
        Visit(asker, id, NetworkManager.ins.SendFriendHangar, ShowHangarOf);

    /// <summary>Opens another player's page.</summary>
    /// <inheritdoc cref="VisitHangar"/>
    public void VisitPage(Component asker, string id) =>
        Visit(asker, id, NetworkManager.ins.SendFriendVisit, static host => Service<IPilotPage>.Found?.Show(host));

    /// <summary>The players visited since the lobby opened, so that the server isn't asked again.</summary>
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
