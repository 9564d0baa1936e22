using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fills the places of a squad: the squad above, all ships of the side below, and the one that is looked at between.</summary>
public sealed class UILobbyShipChoice : Component
{
    public Text txtTitle;
    public UILobbyShipSelectSquad squad;
    public UIReuseGrid grid;

    // The ship that is looked at.
    public Text txtShipInfoShip;
    public Text txtShipInfoPilot;
    public Stars stars;
    public Text txtShipInfoAP;
    public Text txtHull;
    public Text txtShield;
    public ButtonObject btnEquip;
    public ButtonObject btnRelease;

    public void Init(UILobbyShipSelect value)
    {
        screen = value;
        squad.Init(value);
        for (int i = 0; i < squad.slot.Length; i++)
        {
            int at = i;
            squad.slot[i].btnSel.fncOnClick = _ => Choose(Squads.LeaderOf(place) + at);
        }
        grid.Made = it => ((UIShipListItem)it).fncBtnClick = cell => Look(cell.m_Data.tData);
        Node.SetActive(false);
    }

    public void Show(int at)
    {
        before = [.. screen.Squads.Ships];
        Crossfade.Begin();
        Node.SetActive(true);
        LobbyManager.ins.uiTop.ChangeBottom(false);
        var ships = NetworkManager
            .ins.userData.ShipList.Keys.Select(it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<SHIP_DATA>()
            .Where(it => it.type_side == screen.sideType)
            .OrderByDescending(static it => Squads.Own(it.id)!.AP);
        grid.ChangeItem(ships.Select(static it => new UIShipListItemData(it, Squads.Own(it.id))));
        Choose(at);
    }

    public void OnClickEquip()
    {
        if (looked is not { } ship)
            return;
        if (!screen.Squads.Put(place, ship.id))
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_SquadLeaderNotChoice"));
            return;
        }
        SoundManager.Instance.OrNull()?.UIPlaySound(TakeSound);
        int next = screen.Squads.NextEmpty(place);
        Choose(next >= 0 && Squads.LeaderOf(next) == Squads.LeaderOf(place) ? next : place);
    }

    public void OnClickRelease()
    {
        if (looked is not { } ship || screen.Squads.PlaceOf(ship.id) is not (>= 0 and var at))
            return;
        screen.Squads.Remove(at);
        SoundManager.Instance.OrNull()?.UIPlaySound(LeaveSound);
        Choose(at);
    }

    public void OnClickReset()
    {
        screen.Squads.Remove(Squads.LeaderOf(place));
        Choose(Squads.LeaderOf(place));
    }

    public void OnClickCancel()
    {
        screen.Squads.Fill(before);
        OnClickOK();
    }

    public void OnClickOK()
    {
        Crossfade.Begin();
        Node.SetActive(false);
        LobbyManager.ins.uiTop.ChangeBottom(true);
        screen.View(screen.Squads.Ships[place] == Squads.Empty ? Squads.LeaderOf(place) : place);
    }

    const int TakeSound = 90003;
    const int LeaveSound = 90004;

    static readonly string[] placeNames = ["SM_ShipSlot_Leader", "SM_ShipSlot_Left", "SM_ShipSlot_Right"];

    UILobbyShipSelect screen = null!;
    int place;
    int[] before = [];
    SHIP_DATA? looked;

    void Choose(int at)
    {
        if (!Squads.IsUsable(at))
            return;
        place = at;
        txtTitle.Value = Text.Strings(placeNames[at % Squads.Size]);
        int ship = screen.Squads.Ships[at];
        if (ship == Squads.Empty)
            ship = FirstFree();
        Look(PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship));
    }

    int FirstFree()
    {
        for (int i = 0; i < grid.MaxCellData; i++)
            if (grid.GetCellData(i) is UIShipCardData row && screen.Squads.PlaceOf(row.tData.id) < 0)
                return row.tData.id;
        return Squads.Empty;
    }

    void Look(SHIP_DATA? ship)
    {
        looked = ship;
        bool flies = ship is not null && screen.Squads.PlaceOf(ship.id) >= 0,
            isHere = ship is not null && screen.Squads.Ships[place] == ship.id;
        squad.Refresh(place / Squads.Size, place, ship is null || flies ? 0 : (int)(Squads.Own(ship.id)?.AP ?? 0));
        for (int i = 0; i < grid.MaxCellData; i++)
            if (grid.GetCellData(i) is UIShipListItemData row)
            {
                row.IsSelect = row.tData == ship;
                row.SetShipSelectData([.. screen.Squads.Ships], screen.Sortie.StageEra, screen.playMode);
            }
        grid.VisibleCellAllUpdate();
        btnEquip.SetActive(ship is not null && !isHere);
        btnRelease.SetActive(isHere);
        if (ship is null)
            return;
        txtShipInfoShip.Value = Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isName: true);
        txtShipInfoPilot.Value = $"{Utility.GetShipClassName(ship.Class)} · {UILobbyShipSelect.PilotOf(ship)}";
        stars.Count = ship.Grade;
        txtShipInfoAP.Value = $"{Squads.Own(ship.id)?.AP ?? 0:#,0}";
        txtHull.Value = $"{ship.hpmax:#,0}";
        txtShield.Value = $"{ship.shieldmax:#,0}";
    }
}
