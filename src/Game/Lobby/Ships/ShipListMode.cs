namespace Vimra.Game;

/// <summary>
/// The settings of a list of ships: which ships it has, how they are marked, and what a press does. The strip and the grid share
/// them. A screen adds its own in <c>Init()</c>: <c>LobbyManager.ins.ShipLists[mode] = new() { … }</c>.
/// </summary>
public sealed class ShipListMode
{
    /// <summary>The file of the cell, whose class is <see cref="UIShipListItem"/> or derived from it.</summary>
    public string Cell = "ships/cell";

    /// <summary>The file of the cell in the grid, which has more room below each ship; null for <see cref="Cell"/>.</summary>
    public string? GridCell;

    /// <summary>The owner of the ships; the player by default.</summary>
    public Func<P_UserBase> Account = static () => NetworkManager.ins.userData;

    /// <summary>The ships of a side; by default all that the account has.</summary>
    public Func<SideType, IEnumerable<SHIP_DATA>>? Ships;

    /// <summary>
    /// Adds marks to a ship that the account doesn't know, such as chosen or busy. Called whenever the list is drawn again.
    /// </summary>
    public Action<UIShipListItemData>? Mark;

    /// <summary>
    /// The ship that is chosen when the list opens or shows another side. By default, or if the result is null, that is the first
    /// owned ship.
    /// </summary>
    public Func<SideType, int?>? First;

    /// <summary>Called when the player presses a ship that isn't the chosen one. True if it becomes the chosen one.</summary>
    public Func<UIShipListItemData, bool>? Click;

    /// <summary>
    /// Whether several ships can be chosen. Then none is highlighted, and Click is called for chosen ships, too.
    /// </summary>
    public bool IsMany;

    /// <summary>Whether ships have marks if they are new, can be built or can be upgraded.</summary>
    public bool HasNews;

    /// <summary>Whether the player can change the side.</summary>
    public bool HasSides;

    /// <summary>Whether a side's button has a dot.</summary>
    public Func<SideType, bool>? SideNews;

    /// <summary>The fixed order of the list; null if the player chooses it.</summary>
    public UILobbyShipCardListAlign.SortMode? Order;

    /// <summary>
    /// The order in which the list opens each time, until the player chooses another one; null for the player's last choice.
    /// </summary>
    public UILobbyShipCardListAlign.SortMode? OpensIn;

    /// <summary>The title of the grid; "Ships" by default.</summary>
    public Func<string>? Title;

    /// <summary>The era whose ships alone are in the list, shown in the grid; 0 for ships of all eras.</summary>
    public Func<int>? Era;

    /// <summary>Whether the orders by era are left out, because all ships are of one.</summary>
    public Func<bool>? HidesEras;

    /// <summary>The key of the text for an empty list.</summary>
    public string Empty = PLAY_DATA.SM_SideShipNotHave;

    /// <summary>
    /// The screen's button that takes the chosen ship. The grid covers it, so <see cref="UIShipListItemChange"/> has another one.
    /// </summary>
    public ButtonObject? Take;

    /// <summary>Whether a press on a ship closes the grid.</summary>
    public bool ClosesGrid;

    /// <summary>The ship whose details open below its row in the grid; null for a grid without details.</summary>
    public Func<int>? Viewed;

    /// <summary>The collections that the grid shows instead of single ships.</summary>
    public Func<SideType, IEnumerable<UICollectionGroupData>>? Collections;

    /// <summary>
    /// Called when the player presses a collection, after the grid has closed. The number is the row id of the pressed ship or
    /// card, or 0 for the collection's head.
    /// </summary>
    public Action<UICollectionGroupData, int>? CollectionClick;

    /// <summary>Called when the player opens the grid from the row of ships.</summary>
    public Action? GridOpened;

    /// <summary>Called when the grid has closed, unless the player leaves the whole screen.</summary>
    public Action? GridClosed;

    internal IEnumerable<SHIP_DATA> ShipsOf(SideType side) =>
        Ships?.Invoke(side) ?? Owned(Account()).Where(it => it.type_side == side);

    /// <summary>The ship that a running guide is about; 0 for none.</summary>
    public static int TaughtShip =>
        Service<IPractice>.Found is { m_IsUITutorial: true } guide ? guide.GetTutorialShipId() : 0;

    /// <summary>The id of an account's flagship if it belongs to a side; null otherwise.</summary>
    public static int? FlagShipOf(P_UserBase account, SideType side) =>
        Owned(account).FirstOrDefault(it => $"{it.id}" == account.FlagShip && it.type_side == side)?.id;

    /// <summary>The ships of an account, in the account's order.</summary>
    public static IEnumerable<SHIP_DATA> Owned(P_UserBase account) =>
        account
            .ShipList.Keys.Select(static it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<SHIP_DATA>();
}
