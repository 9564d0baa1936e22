using Vimra.Engine;

namespace Vimra.Game;

public partial class LobbyManager
{
    public LobbyShips lobbyShips;

    /// <summary>The hangar's screen: one ship and its upgrades.</summary>
    public UILobbyShipsInfo uiLobbyShipsInfo;

    /// <summary>Turns flight logs into levels of a ship.</summary>
    public UIExpUse uiLobbyHangarLevelupPopup;

    /// <summary>Shows what a new grade has brought.</summary>
    public UILobbyShipRankUp uiLobbyShipRankUp;

    /// <summary>The place in space that some screens show instead of the hangar.</summary>
    public LobbySpaceControl space;

    /// <summary>Plays short scenes of the ship in the hangar.</summary>
    public LobbyShipIntro shipIntro;

    /// <summary>Gives the screens the colours of a side.</summary>
    public UILobbySideChange uiSideChange;

    /// <summary>The place from which the lobby's sounds are heard.</summary>
    public LobbyStage stage;

    /// <summary>All details of a ship.</summary>
    public UIPopupShipDetail uiPopupShipDetail;

    /// <summary>All details of a skill.</summary>
    public UIPopupSkillDetail uiPopupSkillDetail;

    /// <summary>The buff that a ship gives as a lead, at each of its grades.</summary>
    public UILeaderBuffInfoPopup uiLeaderBuffInfoPopup;

    /// <summary>The skills of a boost card in full.</summary>
    public UIBoostCardSkillDetailPopup uiBoostCardSkillDetailPopup;

    /// <summary>
    /// A blurred picture of the hangar without its ship. It is taken once for each hall; null until the hangar has been visible.
    /// </summary>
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

    /// <summary>Drops the blurred picture, because another hall is shown now.</summary>
    public void UIBackReset()
    {
        blurredHangar = null;
        lobbyShips.cam.Get<BlurRenderTexture>()?.ResetTextrue();
    }

    /// <summary>Shows the flagship in its hall.</summary>
    public void ShowHangar()
    {
        lobbyShips.Init();
        lobbyShips.hangar.Init();
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(Utility.FlagShip?.Row.id ?? 0);
    }

    /// <summary>Puts the flagship into the hangar, seen from where the main menu looks.</summary>
    public void PlaceFlagShip(SHIP_DATA ship)
    {
        lobbyShips.MoveLobby();
        lobbyShips.SetShip(ship.id);
    }

    /// <summary>Shows the hangar, or hides it while a screen covers it.</summary>
    public void ShowStage(bool isShown)
    {
        lobbyShips.TurnOnShipModel(isShown);
        if (isShown)
            lobbyShips.MoveLobby();
    }

    Sprite? blurredHangar;
}
