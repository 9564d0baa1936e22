/*
 * Fills a panel with one ship's picture, texts and strength; SetData overwrites all the fields on
 * each call, so the same panel can show one ship after another.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A short overview of a ship.</summary>
public sealed class UIShipSummary : Component
{
    public Image imgShip;
    public Text txtShipName;
    public Text txtPilotName;
    public Stars stars;
    public Text txtEra;
    public Text txtAP;
    public Text txtHull;
    public Text txtShield;

    /// <summary>The description of the ship.</summary>
    public Text txtInfo;

    /// <param name="own">The ship as its owner has it; null if the owner doesn't have it.</param>
    public void SetData(SHIP_DATA ship, P_ShipData? own, P_UserBase owner)
    {
        var data = PLAY_DATA.ins;
        string paint = data.dataShip.GetShipIcon(Utility.ToId(own?.Decal));
        // An empty icon name, not null, means that no paint was found; the picture then comes from
        // the ship's group.
        imgShip.SpriteName = paint.Length > 0 ? paint : data.dataShip.GetShipOriginalIcon(ship.ShipGroupId);
        // The same StringId gives three texts: the name here, the code with isCode, and the
        // description without a flag.
        txtShipName.Value = Utility.GetString(ship.StringId, data.strShip, isName: true);
        txtPilotName.Value =
            $"{Utility.GetShipClassName(ship.Class)} · {Utility.GetString(ship.StringId, data.strShip, isCode: true)}";
        stars.SetShip(ship);
        txtEra.Value = Utility.GetEraName(ship.Era_Type, ship.type_side);
        // The stored value serves only for the player's own data; if it's missing, or for another
        // owner, the power is calculated here.
        var power =
            owner == NetworkManager.ins.userData && data.dataTotalAPValue.GetUserShipValue(ship.id) is { } known
                ? known
                : new ShipAPValue(
                    ship,
                    own,
                    null,
                    ShipOwner.Of(owner, ship.type_side, ShipOwner.SkillsOf(owner.GuildName))
                );
        // Digits are grouped in the current culture: 12345 reads 12,345 in English, and 0 stays 0.
        txtAP.Value = $"{power.total_ship_ap:#,0}";
        txtHull.Value = $"{power.total_ship_hp:#,0}";
        txtShield.Value = $"{power.total_ship_shield:#,0}";
        txtInfo.Value = Utility.GetString(ship.StringId, data.strShip);
    }
}
