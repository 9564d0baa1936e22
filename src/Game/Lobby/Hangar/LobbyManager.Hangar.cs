using Vimra.Engine;

namespace Vimra.Game;

public partial class LobbyManager
{
    public LobbyShips lobbyShips;

    /// <summary>One ship and what can be done for it.</summary>
    public UILobbyShipsInfo uiLobbyShipsInfo;
    public UIExpUse uiLobbyHangarLevelupPopup;

    /// <summary>Tells what a new grade has brought.</summary>
    public UILobbyShipRankUp uiLobbyShipRankUp;

    /// <summary>What is seen behind a screen instead of the hangar.</summary>
    public LobbySpaceControl space;
    public LobbyShipIntro shipIntro;
    public UILobbySideChange uiSideChange;
    public LobbyStage stage;

    /// <summary>All that is known of a ship.</summary>
    public UIPopupShipDetail uiPopupShipDetail;

    // What ships, their skills and their cards do.
    public UIPopupSkillDetail uiPopupSkillDetail;
    public UILeaderBuffInfoPopup uiLeaderBuffInfoPopup;
    public UIBoostCardSkillDetailPopup uiBoostCardSkillDetailPopup;

    /// <summary>The hangar without its ship, out of focus. It is taken once, and none until the hangar has been seen.</summary>
    public Sprite? BlurredHangar
    {
        get
        {
            if (
                blurredHangar is null
                && lobbyShips.IsShown
                && lobbyShips.hangar.IsReady
                && lobbyShips.TakeEmptyHall() is { } picture
            )
                blurredHangar = new Sprite("hangar out of focus", picture);
            return blurredHangar;
        }
    }

    /// <summary>Another hangar lies behind the screens from now on.</summary>
    public void UIBackReset()
    {
        blurredHangar = null;
        lobbyShips.cam.Get<BlurRenderTexture>()?.ResetTextrue();
    }

    /// <summary>Lights the flagship's hangar and lets the ship come.</summary>
    public void ShowHangar()
    {
        lobbyShips.Init();
        lobbyShips.hangar.Init();
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(Utility.FlagShip?.Row.id ?? 0);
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

    Sprite? blurredHangar;
}
