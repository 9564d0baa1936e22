using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// All ships of a side over the screen that needs them, four in a row. It shows what <see cref="UILobbyShipList"/> has, for the same
/// <see cref="ShipListMode"/>. Back leads to the screen again.
/// </summary>
[One]
public sealed partial class UILobbyShipGridList : UILobbyPopupBase
{
    public Text txtShips;
    public Text txtCount;
    public Text txtOf;

    /// <summary>Whose ships they are, where the player can't change that.</summary>
    public Text txtSideShips;
    public UILobbyShipCardListAlign Align;
    public UIReuseGrid grid;
    public UILabel objNoneShip;
    public PullHandle btnSlideOrTab;

    /// <summary>The chosen ship, behind the last row.</summary>
    public UIShipSummary summary;

    /// <summary>Tells all about it.</summary>
    public ButtonObject btnDetail;

    /// <summary>The list, with its order above it.</summary>
    public Group groupLayout;

    /// <summary>Above the order: what a screen puts there, such as the squads that are filled. It is its own to fill and to clear.</summary>
    public Rect rectSettingParent;

    /// <summary>Below the row of the ship that is looked at: what a screen tells of it.</summary>
    public Rect rectSettingInfo;

    /// <summary>It lies over windows, and is none.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public LIST_MODE List_Type => Rows.ListMode;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIShipListItem)it).fncBtnClick = ClickItem;
        Align.Init(ChangeSide, DropDownIndexChange);
        Align.WhyNot = Rows.WhyNot;
        hasDetails = Partner<IShipDetail>.Found is not null;
        btnDetail.fncOnClick = _ =>
        {
            if (Rows.ChosenRow is { } ship)
                Partner<IShipDetail>.Found?.Show(ship.tData, isOwned: ship.Own is not null);
        };
        btnSlideOrTab.Pulling = UpdateLayout;
        btnSlideOrTab.Pulled = Hide;
        InitCollections();
        NetworkManager.Screens.Join(ScreenCall.Ships, this, FollowAccount);
    }

    /// <param name="ship">The chosen one; the list's own where there is none.</param>
    public void Show(LIST_MODE mode, SideType side, int ship = 0)
    {
        Crossfade.Begin();
        SetRenderTextrueBg();
        if (!IsOpen)
            LobbyManager.ins.uiTop.AddBack(Hide);
        obj.SetActive(true);
        List.Fill(mode, side);
        if (ship > 0)
            Rows.Choose(ship);
        Align.Show(mode, Rows.m_SideType);
        UpdateLayout();
        ShowBase();
    }

    /// <summary>Draws the marks of the ships again, and makes room below the one that is looked at.</summary>
    public void RefreshListSelScrollLine()
    {
        Rows.Mark();
        txtShips.Value = Title;
        ShowSummary();
        SetSelScrollLine();
        grid.VisibleCellAllUpdate();
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        var top = LobbyManager.ins.uiTop;
        Crossfade.Begin();
        obj.SetActive(false);
        Align.HideDropDown();
        top.FncBackList_LastestRemove(Hide);
        List.Follow();
        if (!top.IS_HOME)
            Rows.Mode.GridClosed?.Invoke();
    }

    // What the horizon covers.
    const float Foot = 136;

    // Between the row of a ship and what is told of it, and behind that.
    const float InfoGap = 20;
    const float ScrollSeconds = 0.39f;

    bool hasDetails;

    static UILobbyShipList List => LobbyManager.ins.uiShipList;

    static ShipRows Rows => List.Rows;

    /// <summary>The player looks at ships here before he takes them.</summary>
    static bool IsShipSelectInfoView => Rows.Mode.Viewed is not null;

    static string Title => Rows.Mode.Title?.Invoke() ?? Text.Strings("SM_Ships");

    /// <summary>Where ships are looked at before they are taken, the squads stand above the list.</summary>
    /// <param name="pulled">How far the handle is pulled, from 0 to 1.</param>
    void UpdateLayout(float pulled = 0)
    {
        bool isLower = IsShipSelectInfoView;
        rectSettingParent.Node.SetActive(isLower);
        float down = btnSlideOrTab.GAP * pulled;
        groupLayout.Rect.OffsetMin = new(0, down);
        groupLayout.Rect.OffsetMax = new(0, down - (isLower ? rectSettingParent.Height + 16 : 0));
    }

    void ShowBase(bool keepsPlace = false)
    {
        txtShips.Value = Title;
        if (DrawCollections())
            return;
        // Without buttons for the sides there is room for the number beside the order.
        bool hasSides = Rows.Mode.HasSides;
        txtCount.Value = hasSides ? $"{Rows.List.Count(static it => it.Own is not null)}" : "";
        txtOf.Value = hasSides ? $"/{Rows.List.Count}" : "";
        txtSideShips.Value = hasSides ? "" : $"{Utility.GetSideText(Rows.m_SideType, 0, false)} · {Rows.List.Count}";
        objNoneShip.obj.SetActive(Rows.List.Count == 0);
        objNoneShip.txt.Value = Text.Strings(Rows.Mode.Empty);
        ShowSummary();
        Align.UpdateSortListActive(Rows.IsOneEra);
        grid.SetCell(Rows.Mode.Cell);
        grid.ChangeItem(Rows.List, keepsPlace);
        SetSelScrollLine();
        if (!keepsPlace)
            grid.PlayIntro();
    }

    /// <summary>The account has other ships now, or others can be done something for.</summary>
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

    void ShowSummary()
    {
        var ship = IsShipSelectInfoView ? null : Rows.ChosenRow;
        summary.SetActive(ship is not null);
        btnDetail.SetActive(ship is not null && hasDetails);
        if (ship is not null)
            summary.SetData(ship.tData, ship.Own, Rows.Mode.Account());
        grid.m_Gap.Y = Foot + (ship is null ? 0 : summary.Rect.Height + grid.m_Space.Y);
    }

    void SetSelScrollLine()
    {
        int at = Rows.Mode.Viewed is { } viewed ? Rows.PlaceOf(viewed()) : -1;
        rectSettingInfo.Node.SetActive(at >= 0);
        float from = grid.OpenRoom(at, rectSettingInfo.Height + 8);
        if (at < 0)
            return;
        rectSettingInfo.Anchored = rectSettingInfo.Anchored with { Y = -from - InfoGap };
        grid.BringIntoSight(at, ScrollSeconds);
    }

    void ClickItem(UIShipListItem cell)
    {
        Rows.Press((UIShipListItemData)cell.m_Data);
        if (Rows.Mode.ClosesGrid)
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
