using Vimra.Engine;

namespace Vimra.Game;

public partial class LobbyManager
{
    public LobbyShips lobbyShips = null!;
    public UILobbySideChange uiSideChange = null!;

    /// <summary>Lights the flagship's hangar and lets the ship come.</summary>
    public void ShowHangar()
    {
        lobbyShips.Init();
        lobbyShips.hangar.Init();
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(Utility.ToId(NetworkManager.ins.userData.FlagShip));
    }
}
