using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The strip of the player's ships at the foot of a screen. All screens share it: each chooses the kind of list and its place.
/// The settings are in <see cref="ShipListMode"/>.
/// </summary>
[SceneSingleton]
public sealed class UILobbyShipList : UILobbyCardListBase
{
    /// <summary>The kinds of lists. The player's order is stored under these names.</summary>
    public enum LIST_MODE
    {
        SHIP_SELECT,
        SHIP_INFO,
        MY_INFO,
        SCOUT_SELECT,
        ARCHIVE,
        CHALLENGE,
        PRESET,
        SCOUT_LIST,
        COLLECTION,
        COLLECTION_BOOST,
        GUILD_SHARE,
        EVENT_STAGE,
        SHIP_INFO_FRIEND,
        PLANET_SUPPORT_STAGE,
        PLANET_SUPPORT_EQUIP,
        MAX,
    }

    /// <summary>The buttons for side and order. Hidden if the screen has no room for them.</summary>
    public UILobbyShipCardListAlign Align;
    public Rect rectAlign;

    /// <summary>Shown if the list is empty.</summary>
    public Text objNoneShip;

    /// <summary>The ships of the list, which the grid also uses while the strip is hidden.</summary>
    public readonly ShipRows Rows = new();

    public LIST_MODE ListMode => Rows.ListMode;

    /// <summary>The id of the chosen ship; 0 for none.</summary>
    public int m_Select => Rows.Chosen;

    /// <summary>The ids of the ships in their order.</summary>
    public IEnumerable<int> ShowShipIndex => Rows.List.Select(static it => it.tData.id);

    /// <summary>Shows the strip on a screen. It fills the holder, with the cards at its foot.</summary>
    /// <param name="side">The side; the flagship's by default.</param>
    /// <param name="changed">Called with the id of the chosen ship, after the player has changed the side or the order.</param>
    public void SetDataList(LIST_MODE mode, Rect holder, SideType side = SideType.Max, Action<int>? changed = null)
    {
        fncChange = null;
        Node.SetParent(holder.Node, keepPlace: false);
        obj.SetActive(true);
        Fill(mode, side);
        // Below the cards of the collection stand tapes.
        SetHeight(Rows.Mode.Collections is null ? CardsHeight : CardsHeight + TapesHeight);
        bool hasRoom = Rect.Height >= groupList.Rect.Height + rectAlign.Height;
        rectAlign.Node.SetActive(hasRoom);
        // Collections need the handle, because all of them can be reached only through the grid.
        btnSlideOrTab.OrNull()?.SetActive(hasRoom || Rows.Mode.Collections is not null);
        SetShipPosNotMove();
        fncChange = changed;
    }

    /// <summary>Fills the list without showing the strip, for screens that show only the grid.</summary>
    public void Fill(LIST_MODE mode, SideType side)
    {
        if (side == SideType.Max)
        {
            var taught = mode is LIST_MODE.SHIP_INFO or LIST_MODE.MY_INFO
                ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ShipListMode.TaughtShip)
                : null;
            side = taught?.type_side ?? Utility.FlagShipSide;
        }
        Align.Show(mode, side);
        Rows.Sort(Align.fncSort);
        Rows.Fill(mode, side);
        Rows.ChooseFirst();
        Draw(keepsPlace: false);
    }

    /// <summary>Changes the side, as if the player had done it.</summary>
    public void ChangeSide(SideType side)
    {
        if (side == Rows.m_SideType)
            return;
        Rows.Fill(ListMode, side);
        Begin();
    }

    /// <summary>Updates the ships from the account. The list keeps its position.</summary>
    public void RefreshShipListItemData()
    {
        Rows.Fill(ListMode, Rows.m_SideType);
        Draw(keepsPlace: true);
        Align.UpdateSideBtn();
    }

    /// <summary>Updates the ships from the account and chooses another one, such as the next grade of the ship before.</summary>
    public void ResetData(int ship)
    {
        Rows.Fill(ListMode, Rows.m_SideType);
        Rows.Choose(ship);
        Draw(keepsPlace: true);
        Align.UpdateSideBtn();
    }

    /// <summary>Updates the marks of the ships.</summary>
    public void RefreshList()
    {
        Rows.Mark();
        grid.VisibleCellAllUpdate();
    }

    /// <summary>Chooses a ship and scrolls to it, without calling the screen.</summary>
    public void OnItemSelect_ShipID(int ship, bool isAni)
    {
        Rows.Choose(ship);
        grid.VisibleCellAllUpdate();
        MoveScroll(ship, isAni);
    }

    /// <summary>Scrolls to the chosen ship at once.</summary>
    public void SetShipPosNotMove() => MoveScroll(m_Select, isAni: false);

    public void MoveScroll(int ship, bool isAni) =>
        grid.SetPosition(Math.Max(0, Rows.PlaceOf(ship)), isAni ? ScrollSeconds : 0, isMiddle: true);

    /// <summary>Hides the strip.</summary>
    public void Return() => obj.SetActive(false);

    /// <summary>Updates the strip after the grid has closed, because ship, side or order may have changed there.</summary>
    internal void Follow()
    {
        // Pages of the hangar hide the strip, but it comes back with them.
        Align.Show(ListMode, Rows.m_SideType);
        if (!IsShown)
            return;
        Draw(keepsPlace: true);
        SetShipPosNotMove();
        grid.PlayIntro();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        obj.SetActive(false);
        grid.Made = it => ((UIShipListItem)it).fncBtnClick = ClickItem;
        Align.Init(ChangeSide, SetSortMode);
        Align.WhyNot = Rows.WhyNot;
    }

    protected override void ShowGridList()
    {
        Rows.Mode.Grid.Opened?.Invoke();
        LobbyManager.ins.uiShipGridList.Show(ListMode, Rows.m_SideType, m_Select);
    }

    const float ScrollSeconds = 0.25f;
    const float CardsHeight = 260;
    const float TapesHeight = 40;

    Action<int>? fncChange;

    void ClickItem(UIShipListItem cell)
    {
        var ship = (UIShipListItemData)cell.m_Data;
        if (Rows.Press(ship))
            OnItemSelect_ShipID(ship.tData.id, isAni: true);
        else
            RefreshList();
    }

    void SetSortMode(Comparison<UIShipListItemData> order)
    {
        Rows.Sort(order);
        Begin();
    }

    /// <summary>Begins the list with its first ship, and tells the screen.</summary>
    void Begin()
    {
        Rows.ChooseFirst();
        Draw(keepsPlace: false);
        SetShipPosNotMove();
        grid.PlayIntro();
        fncChange?.Invoke(m_Select);
    }

    void Draw(bool keepsPlace)
    {
        Align.UpdateSortListActive(Rows.Mode.HidesEras?.Invoke() == true);
        objNoneShip.SetActive(Rows.List.Count == 0);
        objNoneShip.Value = Text.Strings(Rows.Mode.Empty);
        grid.SetCell(Rows.Mode.Cell);
        grid.ChangeItem(Rows.List, keepsPlace);
    }
}
