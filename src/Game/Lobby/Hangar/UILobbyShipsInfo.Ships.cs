using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>The hangar's other ships: in the strip below the one on show, in the grid, and beside it on the pages.</summary>
public sealed partial class UILobbyShipsInfo
{
    public Node objCardList;
    public Rect m_RectCardList;
    public UIBothSideShipsInfo uiBothSideShipsInfo;

    /// <summary>Opens all ships, beside the strip and on the pages.</summary>
    public ButtonObject btnAll;
    public PullHandle btnSlideCardList;

    /// <summary>How many there are.</summary>
    public Text txtAll;

    public void ClickShipGridList() =>
        LobbyManager.ins.uiShipGridList.Show(ListMode, Ship?.type_side ?? List.Rows.m_SideType, m_ShipSelect);

    /// <summary>Shows a ship that the player has pressed, or asks whether to build it. True when it is the one on show now.</summary>
    public bool OnChangeSelect_ShipID(int shipID)
    {
        if (userData.ShipList.ContainsKey($"{shipID}"))
        {
            SetSelect(shipID);
            return true;
        }
        // What the card says may be out of date.
        if (!is_friend && PLAY_DATA.ins.dataShip.dic.TryGetValue(shipID, out var ship) && CanBuild(ship))
            LobbyManager.ins.popup.ShowSelect(Text.Strings(PLAY_DATA.SM_STGet), () => ShipGet(ship), "SM_Ship_Build");
        return false;
    }

    static UILobbyShipList List => LobbyManager.ins.uiShipList;

    LIST_MODE ListMode => is_friend ? LIST_MODE.SHIP_INFO_FRIEND : LIST_MODE.SHIP_INFO;

    void InitShips()
    {
        var lists = LobbyManager.ins.ShipLists;
        lists[LIST_MODE.SHIP_INFO] = new()
        {
            Ships = static side => [.. Buildable(side), .. OwnedOf(NetworkManager.ins.userData, side)],
            Click = it => OnChangeSelect_ShipID(it.tData.id),
            HasSides = true,
            SideNews = PLAY_DATA.ins.alram.IsShipUpgrade,
            HasNews = true,
            ClosesGrid = true,
            GridClosed = ReturnToPage,
        };
        lists[LIST_MODE.SHIP_INFO_FRIEND] = new()
        {
            Account = () => userData,
            First = side => ShipListMode.FlagShipOf(userData, side),
            Click = it => OnChangeSelect_ShipID(it.tData.id),
            HasSides = true,
            ClosesGrid = true,
            GridClosed = ShowHall,
        };
        uiBothSideShipsInfo.Init(ship => Choose(ship));
        btnAll.btn.Click.Add(ClickShipGridList);
        btnSlideCardList.Pulled = ClickShipGridList;
    }

    /// <summary>The hall is there again, and the ship as the open page shows it.</summary>
    void ReturnToPage()
    {
        ShowHall();
        Refresh();
    }

    /// <summary>Lays the strip below the ship, and finds the ship to begin with: the one that was asked for, or the side's first.</summary>
    void RefreshShipList()
    {
        var asked = FirstShip();
        var side = asked?.type_side ?? (m_StartSideType is SideType.All ? SideType.Max : m_StartSideType);
        List.SetDataList(ListMode, is_friend ? objHost.rectShips : m_RectCardList, side, changed: SetSelect);
        m_ShipSelect = asked?.id ?? (List.m_Select > 0 ? List.m_Select : None);
        List.OnItemSelect_ShipID(m_ShipSelect, false);
        ShowCount();
    }

    /// <summary>Those before and after the one on show, as the strip has them.</summary>
    void SetBothSideShipInfo() =>
        uiBothSideShipsInfo.SetData(
            [.. List.Rows.List.Where(static it => it.Own is not null).Select(static it => it.tData.id)],
            m_ShipSelect
        );

    /// <summary>The one that was asked for, in the grade that it has by now.</summary>
    SHIP_DATA? FirstShip()
    {
        bool isAsked = startShip != None || is_friend || m_StartSideType is not SideType.All;
        int group = PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(isAsked ? startShip : ShipListMode.TaughtShip);
        return ShipListMode.Owned(userData).FirstOrDefault(it => it.ShipGroupId == group);
    }

    void ShowCount() => txtAll.Value = $"{List.Rows.List.Count(static it => it.Own is not null)}";

    /// <summary>From outside the strip, which follows.</summary>
    void Choose(int ship)
    {
        SetSelect(ship);
        List.OnItemSelect_ShipID(ship, true);
    }

    /// <summary>The strip as the account has it now. Its ship may have another record since.</summary>
    void RefreshShips()
    {
        List.ResetData(m_ShipSelect);
        ShowCount();
    }

    /// <summary>The player has seen the new ships of this side.</summary>
    void ForgetNewShips()
    {
        if (!is_friend)
            NetworkManager.ins.newShip.GetValueOrDefault(List.Rows.m_SideType)?.Clear();
    }

    void ShipGet(SHIP_DATA ship) =>
        NetworkManager.ins.SendUserShipUpgrade(
            ship.ShipGroupId,
            Utility.GetItemCount($"{ship.TapeDriveItemId}"),
            ShowBuilt
        );

    static bool CanBuild(SHIP_DATA ship) => Buildable(ship.type_side).Contains(ship);

    /// <summary>Ships that the player doesn't have, and has tapes enough for.</summary>
    static IEnumerable<SHIP_DATA> Buildable(SideType side)
    {
        var table = PLAY_DATA.ins.dataShip;
        table.CheckGetShip(NetworkManager.ins.userData);
        return table.listGet.Select(group => table.dicGroup[group]).Where(it => it.type_side == side);
    }

    static IEnumerable<SHIP_DATA> OwnedOf(P_UserBase account, SideType side) =>
        ShipListMode.Owned(account).Where(it => it.type_side == side);
}
