using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ship on show while the places of the squads are filled: its values, skills and buff, and its place.</summary>
public sealed class UIShipChoiceInfo : Component
{
    public Text txtShipInfoShip;
    public Text txtShipInfoPilot;
    public Stars stars;
    public Text txtShipInfoAP;
    public Text txtLV;
    public Node objSubLeader;
    public Text txtSubLeader;
    public Image imgSubLeader;
    public UIShipSkills skills;
    public SquadBuffLine leaderBuff;

    /// <param name="place">The place in the squads that is named; -1 for none.</param>
    public void Show(SHIP_DATA ship, P_ShipData own, int place, Sortie sortie)
    {
        txtShipInfoShip.Value = ship.ShipName;
        txtShipInfoPilot.Value = $"{Utility.GetShipClassName(ship.Class)} · {ship.PilotName}";
        stars.SetShip(ship);
        skills.SetShip(ship, own);
        leaderBuff.SetData(ship.id, ship.id, sortie);
        txtShipInfoAP.Value = $"{own.AP:#,0}";
        txtLV.Value = $"{own.Level}";
        objSubLeader.SetActive(place >= 0);
        if (place < 0)
            return;
        bool isLeader = place == Squads.LeaderOf(place);
        txtSubLeader.Value = UILobbyShipSelectSlot.NameOf(place);
        txtSubLeader.Color = imgSubLeader.Color = Color.Named(isLeader ? "accent" : "soft");
        imgSubLeader.SpriteName = isLeader ? "icon/star" : "icon/wingmen";
    }

    protected override void OnCreated() => skills.Pressed = UILobbyShipSelect.ClickSkillDetail;
}
