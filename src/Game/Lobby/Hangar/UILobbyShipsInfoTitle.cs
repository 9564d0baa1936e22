using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Name, class, pilot, grade and power of the hangar's ship, at the same place on all pages. A press opens all details.
/// </summary>
public sealed class UILobbyShipsInfoTitle : Component
{
    public Text subTxtShipName;
    public Text subTxtPilotName;
    public Image imgPilot;

    /// <summary>The place of the pilot's small picture, which pages show in place of the large one.</summary>
    public Node objPilot;
    public Text viewShipClass;
    public Image viewShipClassIcon;

    /// <summary>The mark of side and era.</summary>
    public Image imgMark;
    public Text txtBP;
    public Stars objStars;

    /// <summary>The name of the player who is visited; empty at home.</summary>
    public Text txtFriendNickName;

    public ButtonObject btnView;

    public void Init() => btnView.btn.Click.Add(Hangar.ClickView);

    public void SetInfo(SHIP_DATA ship)
    {
        subTxtShipName.Value = ship.ShipName;
        subTxtPilotName.Value = ship.PilotName;
        imgPilot.Sprite = UIModelThumbs.PilotIcon(ship.UserIcon);
        viewShipClass.Value = Utility.GetShipClassName(ship.Class);
        txtFriendNickName.Value = Hangar.is_friend ? Hangar.userData.Name : "";
        objPilot.SetActive(Hangar.m_Mode != UILobbyShipsInfo.ShipsCenterViewMode.Info);
        viewShipClassIcon.SpriteName = Utility.GetShipClassSmallIcon(ship.Class);
        imgMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        objStars.SetShip(ship);
    }

    /// <summary>Counts from the power on show to that of the current ship.</summary>
    /// <param name="speed">The seconds that the counting takes; 0 for none.</param>
    public void RefreshAPprint(float speed)
    {
        int target = Hangar.Value?.total_ship_ap ?? 0;
        txtBP.CountTo(printBP, target, speed, Write);

        string Write(long value)
        {
            printBP = (int)value;
            return $"{value:#,0}";
        }
    }

    int printBP;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;
}
