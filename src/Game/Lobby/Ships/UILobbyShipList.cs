using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The player's ships in a row at the foot of a screen. There is one row, which each screen borrows: it says what the list is for and
/// where it lies. What that means stands in its <see cref="ShipListMode"/>.
/// </summary>
[One]
public sealed class UILobbyShipList : UILobbyCardListBase
{
    /// <summary>What a list of ships is for. The order of each is kept under its name.</summary>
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

    /// <summary>Sides and order, above the cards where the screen has room for them.</summary>
    public UILobbyShipCardListAlign Align;
    public Rect rectAlign;

    /// <summary>Says that there are none.</summary>
    public Text objNoneShip;

    /// <summary>The ships, also while the row is hidden.</summary>
    public readonly ShipRows Rows = new();

    public LIST_MODE ListMode => Rows.ListMode;

    /// <summary>The id of the chosen ship; 0 for none.</summary>
    public int m_Select => Rows.Chosen;

    /// <summary>The ids of the ships in their order.</summary>
    public IEnumerable<int> ShowShipIndex => Rows.List.Select(static it => it.tData.id);

    /// <summary>Lays the list into a screen. It fills the holder, with the cards at its foot.</summary>
    /// <param name="side">The flagship's when it is left out.</param>
    /// <param name="changed">Told the ship that is chosen since the player has taken another side or order.</param>
    public void SetDataList(LIST_MODE mode, Rect holder, SideType side = SideType.Max, Action<int>? changed = null)
    {
        fncChange = null;
        Node.SetParent(holder.Node, keepPlace: false);
        obj.SetActive(true);
        Fill(mode, side);
        bool hasRoom = Rect.Height >= groupList.Rect.Height + rectAlign.Height;
        rectAlign.Node.SetActive(hasRoom);
        // The collection has no other way to all of its groups.
        btnSlideOrTab.OrNull()?.SetActive(hasRoom || Rows.Mode.Collections is not null);
        SetShipPosNotMove();
        fncChange = changed;
    }

    /// <summary>Takes the ships without showing them, for a screen that shows the grid alone.</summary>
    public void Fill(LIST_MODE mode, SideType side)
    {
        if (side == SideType.Max)
        {
            var taught = mode is LIST_MODE.SHIP_INFO or LIST_MODE.MY_INFO
                ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ShipListMode.TaughtShip)
                : null;
            side = taught?.type_side ?? Utility.FlagShip?.Row.type_side ?? SideType.LightSide;
        }
        Align.Show(mode, side);
        Rows.Sort(Align.fncSort);
        Rows.Fill(mode, side);
        Rows.ChooseFirst();
        Draw(keepsPlace: false);
    }

    /// <summary>Another side, as the player would choose it.</summary>
    public void ChangeSide(SideType side)
    {
        if (side == Rows.m_SideType)
            return;
        Rows.Fill(ListMode, side);
        Begin();
    }

    /// <summary>Draws the ships as the account has them now, where the player has scrolled to.</summary>
    public void RefreshShipListItemData()
    {
        Rows.Fill(ListMode, Rows.m_SideType);
        Draw(keepsPlace: true);
    }

    /// <summary>The same, and another ship is the chosen one, such as the next grade of the one before.</summary>
    public void ResetData(int ship)
    {
        Rows.Fill(ListMode, Rows.m_SideType);
        Rows.Choose(ship);
        Draw(keepsPlace: true);
        Align.UpdateSideBtn();
    }

    /// <summary>Draws the marks of the ships again.</summary>
    public void RefreshList()
    {
        Rows.Mark();
        grid.VisibleCellAllUpdate();
    }

    /// <summary>Chooses a ship for the screen, which isn't told, and brings it to the middle.</summary>
    public void OnItemSelect_ShipID(int ship, bool isAni)
    {
        Rows.Choose(ship);
        grid.VisibleCellAllUpdate();
        MoveScroll(ship, isAni);
    }

    /// <summary>Shows the chosen ship at once.</summary>
    public void SetShipPosNotMove() => MoveScroll(m_Select, false);

    public void MoveScroll(int ship, bool isAni) =>
        grid.SetPosition(Math.Max(0, Rows.PlaceOf(ship)), isAni ? ScrollSeconds : 0, isMiddle: true);

    /// <summary>Closes it, when its screen does without it for a while.</summary>
    public void Return() => obj.SetActive(false);

    /// <summary>The grid has closed: the player may have chosen another ship, side or order there.</summary>
    internal void Follow()
    {
        if (!IsShown)
            return;
        Align.Show(ListMode, Rows.m_SideType);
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

    protected override void ShowGridList() => LobbyManager.ins.uiShipGridList.Show(ListMode, Rows.m_SideType, m_Select);

    const float ScrollSeconds = 0.25f;

    Action<int>? fncChange;

    void ClickItem(UIShipListItem cell)
    {
        var ship = (UIShipListItemData)cell.m_Data;
        if (Rows.Press(ship))
            OnItemSelect_ShipID(ship.tData.id, true);
        else
            RefreshList();
    }

    void SetSortMode(Comparison<UIShipListItemData> order)
    {
        Rows.Sort(order);
        Begin();
    }

    /// <summary>The list begins anew, and its screen follows.</summary>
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
        Align.UpdateSortListActive(Rows.IsOneEra);
        objNoneShip.SetActive(Rows.List.Count == 0);
        objNoneShip.Value = Text.Strings(Rows.Mode.Empty);
        grid.SetCell(Rows.Mode.Cell);
        grid.ChangeItem(Rows.List, keepsPlace);
    }
}
