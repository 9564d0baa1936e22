using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A squad in the overview of all three.</summary>
public sealed class UIShipSelectFullModeSlot : Component
{
    public Text txtAPdesc;
    public UILobbyShipSelectSlot[] cards = [];

    /// <summary>The button on the chosen place that changes its ship.</summary>
    public ButtonObject[] btnSelects = [];
    public SquadPower uiSquadAP;

    /// <summary>The details of the ship on the chosen place, if that is in this squad.</summary>
    public Node objShipInfo;
    public Text txtShip;
    public Text txtPilot;
    public Text txtAPValue;
    public ButtonObject btnDetail;

    /// <param name="squad">The index of the squad.</param>
    /// <param name="select">Called with the pressed place.</param>
    /// <param name="change">Called when the player wants to change the chosen place.</param>
    public void Init(int squad, Action<int> select, Action change)
    {
        slotIndex = squad;
        txtAPdesc.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), slotIndex + 1);
        for (int i = 0; i < cards.Length; i++)
        {
            int place = Squads.PlaceOf(squad, i);
            cards[i].btnSel.fncOnClick = _ => select(place);
            btnSelects[i].fncOnClick = _ => change();
        }
    }

    /// <param name="selected">The chosen place; -1 for none.</param>
    public void Show(Squads squads, int selected, Sortie sortie)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            int place = Squads.PlaceOf(slotIndex, i);
            cards[i].SetSlotData(squads, place, selected, sortie);
            btnSelects[i].SetActive(place == selected);
            btnSelects[i].txt!.Value = Text.Strings(
                squads.Ships[place] == Squads.Empty ? "SM_Ship_Fill" : "SM_Ship_Change"
            );
        }
        uiSquadAP.SetActive(sortie.TellsPower);
        uiSquadAP.Show(squads, slotIndex, sortie);
        bool isHere = selected >= 0 && Squads.SquadOf(selected) == slotIndex;
        SHIP_DATA? ship = isHere ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(squads.Ships[selected]) : null;
        objShipInfo.SetActive(ship is not null);
        if (ship is null)
            return;
        btnDetail.fncOnClick = _ => LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true);
        txtShip.Value = ship.ShipName;
        txtPilot.Value = ship.PilotName;
        txtAPValue.Value = $"{Squads.GetShipAP(ship.id, era: 0).Own:#,0}";
    }

    /// <summary>The index of the squad.</summary>
    int slotIndex;
}
