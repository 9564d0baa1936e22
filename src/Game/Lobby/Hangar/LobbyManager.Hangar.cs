using Vimra.Engine;

namespace Vimra.Game;

public partial class LobbyManager
{
    public LobbyShips lobbyShips = null!;
    public LobbyShipIntro shipIntro = null!;
    public UILobbySideChange uiSideChange = null!;

    /// <summary>Lights the flagship's hangar and lets the ship come.</summary>
    public void ShowHangar()
    {
        lobbyShips.Init();
        lobbyShips.hangar.Init();
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(Utility.ToId(NetworkManager.ins.userData.FlagShip));
    }

    /// <summary>Puts the flagship in its place, looked at as the main menu does.</summary>
    public void PlaceFlagShip(SHIP_DATA ship)
    {
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(ship.id);
    }

    /// <summary>Shows the hangar, or leaves it out while a screen covers it.</summary>
    public void ShowStage(bool isShown)
    {
        lobbyShips.TurnOnShipModel(isShown);
        if (isShown)
            lobbyShips.MoveLobby();
    }
}
