using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

// The choice of another ship: in the strip below the ship, in the grid of all ships, and at both sides of the pages.
public sealed partial class UILobbyShipsInfo
{
    public Node objCardList;

    /// <summary>The room for the strip, which all screens share.</summary>
    public Rect m_RectCardList;
    public UIBothSideShipsInfo uiBothSideShipsInfo;

    /// <summary>Opens the grid from the pages, which have no strip.</summary>
    public PullHandle btnSlideCardList;

    /// <summary>The tabs, which fade while the handle is pulled.</summary>
    public Group groupTabs;

    public void ClickShipGridList() =>
        LobbyManager.ins.uiShipGridList.Show(ListMode, Ship?.type_side ?? List.Rows.m_SideType, m_ShipSelect);

    /// <summary>Shows a ship that the player has pressed, or asks whether to build it. True if it is shown now.</summary>
    public bool OnChangeSelect_ShipID(int shipID)
    {
        if (userData.ShipList.ContainsKey($"{shipID}"))
        {
            SetSelect(shipID);
            return true;
        }
        // The card may be out of date, so CanBuild checks again.
        if (!is_friend && PLAY_DATA.ins.dataShip.dic.TryGetValue(shipID, out var ship) && CanBuild(ship))
            LobbyManager.ins.popup.ShowSelect(Text.Strings(PLAY_DATA.SM_STGet), () => ShipGet(ship));
        return false;
    }

    static UILobbyShipList List => LobbyManager.ins.uiShipList;

    LIST_MODE ListMode => is_friend ? LIST_MODE.SHIP_INFO_FRIEND : LIST_MODE.SHIP_INFO;

    void InitShips()
    {
        var lists = LobbyManager.ins.ShipLists;
        lists[LIST_MODE.SHIP_INFO] = new()
        {
            Ships = static side => [.. Buildable(side), .. NetworkManager.ins.userData.ShipsOf(side)],
            Click = it => OnChangeSelect_ShipID(it.tData.id),
            HasSides = true,
            SideNews = PLAY_DATA.ins.alram.IsShipUpgrade,
            HasNews = true,
            Grid = new()
            {
                Cell = "ships/cell-tapes",
                ClosesOnPress = true,
                Closed = ReturnToPage,
            },
        };
        lists[LIST_MODE.SHIP_INFO_FRIEND] = new()
        {
            Account = () => userData,
            First = side => userData.FlagShipOf(side),
            Click = it => OnChangeSelect_ShipID(it.tData.id),
            HasSides = true,
            HasNews = true,
            Grid = new()
            {
                Cell = "ships/cell-tapes",
                ClosesOnPress = true,
                Closed = ReturnToPage,
            },
        };
        uiBothSideShipsInfo.Init(ship =>
        {
            if (OnChangeSelect_ShipID(ship))
                List.OnItemSelect_ShipID(ship, isAni: true);
        });
        var rest = btnSlideCardList.Rect.Anchored;
        btnSlideCardList.Pulling = Pull;
        btnSlideCardList.Pulled = () =>
        {
            ClickShipGridList();
            Pull(share: 0);
        };

        void Pull(float share)
        {
            btnSlideCardList.Rect.Anchored = rest + new Vector2(0, btnSlideCardList.GAP * share);
            groupTabs.Alpha = 1 - share;
        }
    }

    /// <summary>Shows the hall and the open page again after the grid has closed.</summary>
    void ReturnToPage()
    {
        ForgetNewShips();
        ShowHall();
        // While a page hides the strip, it doesn't follow the grid by itself.
        RefreshShips();
        List.SetShipPosNotMove();
        Refresh();
    }

    /// <summary>
    /// Fills the strip below the ship, and chooses the first ship: the one that was asked for, or the side's first.
    /// </summary>
    void RefreshShipList()
    {
        var firstShip = FirstShip();
        // Max stands for the flagship's side.
        var side = firstShip?.type_side ?? (m_StartSideType is SideType.All ? SideType.Max : m_StartSideType);
        List.SetDataList(ListMode, m_RectCardList, side, changed: SetSelect);
        m_ShipSelect = firstShip?.id ?? (List.m_Select > 0 ? List.m_Select : None);
        List.OnItemSelect_ShipID(m_ShipSelect, isAni: false);
    }

    /// <summary>Shows the previous and the next ship of the strip.</summary>
    void SetBothSideShipInfo() => uiBothSideShipsInfo.SetData([.. List.ShowShipIndex], m_ShipSelect);

    /// <summary>
    /// The ship that was asked for, in its current grade, or the one that a running guide is about; null to let the strip choose.
    /// </summary>
    SHIP_DATA? FirstShip()
    {
        // If only a side was asked for, startShip is None. That has no group, so the strip chooses.
        bool isAsked = startShip != None || is_friend || m_StartSideType is not SideType.All;
        int group = PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(isAsked ? startShip : ShipListMode.TaughtShip);
        return userData.AllShips().FirstOrDefault(it => it.ShipGroupId == group);
    }

    /// <summary>Shows a ship that was chosen outside the strip, and marks it there.</summary>
    void Choose(int ship)
    {
        SetSelect(ship);
        List.OnItemSelect_ShipID(ship, isAni: true);
    }

    /// <summary>Updates the strip from the account. After an upgrade the ship can have another record id.</summary>
    void RefreshShips() => List.ResetData(m_ShipSelect);

    /// <summary>Removes the marks of new ships on this side, because the player has seen them.</summary>
    void ForgetNewShips()
    {
        if (!is_friend)
            NetworkManager.ins.newShip.GetValueOrDefault(List.Rows.m_SideType)?.Clear();
    }

    /// <summary>Builds a ship that the player doesn't have.</summary>
    void ShipGet(SHIP_DATA ship) =>
        NetworkManager.ins.SendUserShipUpgrade(ship.ShipGroupId, Utility.GetItemCount(ship.TapeDriveItemId), ShowBuilt);

    static bool CanBuild(SHIP_DATA ship) => Buildable(ship.type_side).Contains(ship);

    /// <summary>The ships that the player doesn't have, but has enough tapes for.</summary>
    static IEnumerable<SHIP_DATA> Buildable(SideType side)
    {
        var table = PLAY_DATA.ins.dataShip;
        table.CheckGetShip(NetworkManager.ins.userData);
        return table.listGet.Select(group => table.dicGroup[group]).Where(it => it.type_side == side);
    }
}
