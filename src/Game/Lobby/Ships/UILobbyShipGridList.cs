using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// All ships of a side, four in a row, over the screen that needs them. The grid has the same ships and the same
/// <see cref="ShipListMode"/> as <see cref="UILobbyShipList"/>. Back leads to the screen again.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyShipGridList : UILobbyOverlay
{
    public Text txtShips;
    public Text txtCount;
    public Text txtOf;

    /// <summary>The name of the side, shown if the player can't change it.</summary>
    public Text txtSideShips;

    /// <summary>The sign of the era, shown if only its ships are in the list.</summary>
    public Image uiEraBonus;
    public UILobbyShipCardListAlign Align;
    public UIReuseGrid grid;
    public UILabel objNoneShip;
    public PullHandle btnSlideOrTab;

    /// <summary>Everything above the foot. It stands higher while the top bar is hidden.</summary>
    public Rect rectAll;

    /// <summary>The list and the buttons above it.</summary>
    public Group groupLayout;

    /// <summary>The room above the list for parts of the screen, such as the squads. The screen fills and clears it.</summary>
    public Rect rectSettingParent;

    /// <summary>The room below the row of the ship on show, for the details that the screen adds.</summary>
    public Rect rectSettingInfo;

    public LIST_MODE List_Type => Rows.ListMode;

    public override void Init()
    {
        base.Init();
        grid.Made = it =>
        {
            var cell = (UIShipListItem)it;
            cell.fncBtnClick = ClickItem;
            // The grid stays open while the player is asked whether to build the ship.
            cell.ship.fncGetClick = _ => Rows.Press((UIShipListItemData)cell.m_Data);
            if (cell is UIShipListItemChange change)
                change.Take = static () => Rows.Mode.Grid.Take;
        };
        Align.Init(ChangeSide, DropDownIndexChange);
        Align.WhyNot = Rows.WhyNot;
        btnSlideOrTab.Pulling = UpdateLayout;
        btnSlideOrTab.Pulled = Hide;
        InitCollections();
        // The strip changes, too, while the grid is closed.
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, FollowAccount, alsoHidden: true);
    }

    /// <param name="ship">The chosen ship; 0 to let the list choose.</param>
    public void Show(LIST_MODE mode, SideType side, int ship = 0)
    {
        Open(hidesTop: mode is not (LIST_MODE.MY_INFO or LIST_MODE.GUILD_SHARE));
        rectAll.OffsetMax = new(0, LobbyManager.ins.uiTop.objTop.IsActive ? 0 : TopHeight);
        List.Fill(mode, side);
        if (ship > 0)
            Rows.Choose(ship);
        Align.Show(mode, Rows.m_SideType);
        UpdateLayout();
        ShowBase();
    }

    /// <summary>Updates the marks of the ships, and opens the room below the row of the ship on show.</summary>
    public void RefreshListSelScrollLine()
    {
        Rows.Mark();
        txtShips.Value = Title;
        SetSelScrollLine();
        grid.VisibleCellAllUpdate();
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        Align.HideDropDown();
        List.Follow();
        if (!LobbyManager.ins.uiTop.IS_HOME)
            Rows.Mode.Grid.Closed?.Invoke();
    }

    // The height of the top bar.
    const float TopHeight = 60;

    // The gap between the squads and the list.
    const float SettingGap = 16;

    // The gap between a ship's row and its details, and the room that they need beyond their own height.
    const float InfoGap = 20;
    const float InfoMargin = 8;
    const float ScrollSeconds = 0.39f;

    static UILobbyShipList List => LobbyManager.ins.uiShipList;

    static ShipRows Rows => List.Rows;

    /// <summary>Whether the player sees a ship's details here before choosing it.</summary>
    static bool IsShipSelectInfoView => Rows.Mode.Grid.Viewed is not null;

    static string Title => Rows.Mode.Grid.Title?.Invoke() ?? Text.Strings("SM_Ships");

    /// <summary>Places the list, below the room for the squads if there is one.</summary>
    /// <param name="pulled">How far the handle is pulled, from 0 to 1.</param>
    void UpdateLayout(float pulled = 0)
    {
        bool isLower = IsShipSelectInfoView;
        rectSettingParent.Node.SetActive(isLower);
        float down = btnSlideOrTab.GAP * pulled;
        groupLayout.Rect.OffsetMin = new(0, down);
        groupLayout.Rect.OffsetMax = new(0, down - (isLower ? rectSettingParent.Height + SettingGap : 0));
    }

    /// <summary>Fills the grid and the line above it.</summary>
    void ShowBase(bool keepsPlace = false)
    {
        txtShips.Value = Title;
        if (DrawCollections())
            return;
        // Without the buttons for the sides, the ships' side and era stand there. A number beside them would read like a stage's.
        bool hasSides = Rows.Mode.HasSides;
        txtCount.Value = hasSides ? $"{Rows.List.Count(static it => it.Own is not null)}" : "";
        txtOf.Value = hasSides ? $"/{Rows.List.Count}" : "";
        int era = Rows.Mode.Grid.Era?.Invoke() ?? 0;
        string whose =
            era > 0
                ? Utility.GetEraName(era, Rows.m_SideType)
                : Utility.GetSideText(Rows.m_SideType, era, is_check_setting: false);
        txtSideShips.Value = hasSides ? "" : whose;
        uiEraBonus.SetActive(era > 0);
        uiEraBonus.Sprite = UIModelThumbs.Current?.GetSpriteSideMark(era, Rows.m_SideType);
        objNoneShip.obj.SetActive(Rows.List.Count == 0 && IsShipSelectInfoView);
        objNoneShip.txt.Value = Text.Strings(Rows.Mode.Empty);
        Align.UpdateSortListActive(Rows.Mode.HidesEras?.Invoke() == true);
        grid.SetCell(Rows.Mode.Grid.Cell ?? Rows.Mode.Cell);
        grid.ChangeItem(Rows.List, keepsPlace);
        SetSelScrollLine();
        if (!keepsPlace)
            grid.PlayIntro();
    }

    /// <summary>Updates the list after a change of the player's ships.</summary>
    void FollowAccount()
    {
        if (!IsOpen && !List.IsShown)
            return;
        List.RefreshShipListItemData();
        if (!IsOpen)
            return;
        Align.UpdateSideBtn();
        ShowBase(keepsPlace: true);
    }

    /// <summary>Opens the room for details below the row of the ship on show, or closes it if there is none.</summary>
    void SetSelScrollLine()
    {
        int at = Rows.Mode.Grid.Viewed is { } viewed ? Rows.PlaceOf(viewed()) : -1;
        rectSettingInfo.Node.SetActive(at >= 0);
        float from = grid.OpenRoom(at, rectSettingInfo.Height + InfoMargin);
        if (at < 0)
            return;
        rectSettingInfo.Anchored = rectSettingInfo.Anchored with { Y = -from - InfoGap };
        grid.BringIntoSight(at, ScrollSeconds);
    }

    void ClickItem(UIShipListItem cell)
    {
        Rows.Press((UIShipListItemData)cell.m_Data);
        if (Rows.Mode.Grid.ClosesOnPress)
            Hide();
        else
            RefreshListSelScrollLine();
    }

    void ChangeSide(SideType side)
    {
        List.ChangeSide(side);
        ShowBase();
    }

    void DropDownIndexChange(Comparison<UIShipListItemData> order)
    {
        Rows.Sort(order);
        ShowBase();
    }
}
