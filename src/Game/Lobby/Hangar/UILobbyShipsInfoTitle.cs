using System.Numerics;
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

    /// <summary>The place of the pilot's small picture. Hidden while the large one is shown.</summary>
    public Node objPilot;
    public Text viewShipClass;
    public Image viewShipClassIcon;

    /// <summary>The mark of side and era.</summary>
    public Image imgMark;
    public Text txtBP;
    public Stars objStars;

    /// <summary>The ship's level, shown only while another player is visited.</summary>
    public Text txtLevel;

    public ButtonObject btnView;

    public void Init() => btnView.btn.Click.Add(Hangar.ClickView);

    public void SetInfo(SHIP_DATA ship)
    {
        var data = PLAY_DATA.ins;
        subTxtShipName.Value = Utility.GetString(ship.StringId, data.strShip, isName: true);
        subTxtPilotName.Value = Utility.GetString(ship.StringId, data.strShip, isCode: true);
        imgPilot.Sprite = UIModelThumbs.Current?.GetSpritePilot(data.resPilotIcons.NameOf(ship.UserIcon));
        viewShipClass.Value = Utility.GetShipClassName(ship.Class);
        int level = Hangar.userData.ShipList.GetValueOrDefault($"{ship.id}")?.Level ?? 1;
        txtLevel.Value = $"· {Utility.Fill(Text.Strings("SM_Level"), level)}";
        viewShipClassIcon.SpriteName = PLAY_DATA.ICON_CLASS_S.ElementAtOrDefault(ship.Class) ?? "";
        imgMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        objStars.SetShip(ship);
    }

    /// <summary>Places the title above the ship, or below it with the ship's level.</summary>
    public void Place(bool isLow)
    {
        var offset = new Vector2(0, isLow ? -Lower : 0);
        (Rect.OffsetMin, Rect.OffsetMax) = (offset, offset);
        txtLevel.SetActive(isLow);
    }

    /// <summary>Counts from the power on show to that of the current ship.</summary>
    /// <param name="speed">The seconds that the counting takes; 0 for none.</param>
    public void RefreshAPprint(float speed)
    {
        int target = Hangar.Value?.total_ship_ap ?? 0;
        txtBP.CountTo(printBP, target, speed, value => $"{printBP = (int)value:#,0}");
    }

    const float Lower = 612;

    int printBP;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;
}
