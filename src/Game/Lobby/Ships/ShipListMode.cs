namespace Vimra.Game;

/// <summary>
/// The settings of a list of ships: which ships it has, how they are marked, and what a press does. The strip and the grid share
/// them. A screen adds its own in <c>Init()</c>: <c>LobbyManager.ins.ShipLists[mode] = new() { … }</c>.
/// </summary>
public sealed class ShipListMode
{
    /// <summary>The file of the cell, whose class is <see cref="UIShipListItem"/> or derived from it.</summary>
    public string Cell { get; init; } = "ships/cell";

    /// <summary>The owner of the ships; the player by default.</summary>
    public Func<P_UserBase> Account { get; init; } = static () => NetworkManager.ins.userData;

    /// <summary>The ships of a side; by default all that the account has.</summary>
    public Func<SideType, IEnumerable<SHIP_DATA>>? Ships { get; init; }

    /// <summary>
    /// Adds marks to a ship that the account doesn't know, such as chosen or busy. Called whenever the list is drawn again.
    /// </summary>
    public Action<UIShipListItemData>? Mark { get; init; }

    /// <summary>
    /// The ship that is chosen when the list opens or shows another side. By default, or if the result is null, that is the first
    /// owned ship.
    /// </summary>
    public Func<SideType, int?>? First { get; init; }

    /// <summary>Called when the player presses a ship that isn't the chosen one. True if it becomes the chosen one.</summary>
    public Func<UIShipListItemData, bool>? Click { get; init; }

    /// <summary>
    /// Whether several ships can be chosen. Then none is highlighted, and Click is called for chosen ships, too.
    /// </summary>
    public Func<bool> IsMany { get; init; } = static () => false;

    /// <summary>Whether ships know their tapes, and have marks if they are new, can be built or can be upgraded.</summary>
    public bool HasNews { get; init; }

    /// <summary>Whether the player can change the side.</summary>
    public bool HasSides { get; init; }

    /// <summary>Whether a side's button has a dot.</summary>
    public Func<SideType, bool>? SideNews { get; init; }

    /// <summary>The fixed order of the list; null if the player chooses it.</summary>
    public UILobbyShipCardListAlign.SortMode? Order { get; init; }

    /// <summary>
    /// The order in which the list opens each time, until the player chooses another one; null for the player's last choice.
    /// </summary>
    public UILobbyShipCardListAlign.SortMode? OpensIn { get; init; }

    /// <summary>Whether the orders by era are left out, because all ships are of one.</summary>
    public Func<bool>? HidesEras { get; init; }

    /// <summary>The key of the text for an empty list.</summary>
    public string Empty { get; init; } = PLAY_DATA.SM_SideShipNotHave;

    /// <summary>What only the grid needs.</summary>
    public ShipGridMode Grid { get; init; } = new();

    /// <summary>The collections that the grid shows instead of single ships; null for single ships.</summary>
    public ShipCollections? Collections { get; init; }

    internal IEnumerable<SHIP_DATA> ShipsOf(SideType side) => Ships?.Invoke(side) ?? Account().ShipsOf(side);

    /// <summary>The ship that a running guide is about; 0 for none.</summary>
    public static int TaughtShip =>
        Service<IPractice>.Found is { m_IsUITutorial: true } guide ? guide.GetTutorialShipId() : 0;
}

/// <summary>The settings of the grid of ships that the strip doesn't have.</summary>
public sealed class ShipGridMode
{
    /// <summary>The file of the cell, if the grid has one with more room below each ship; null for that of the strip.</summary>
    public string? Cell { get; init; }

    /// <summary>The title; "Ships" by default.</summary>
    public Func<string>? Title { get; init; }

    /// <summary>The era whose ships alone are in the list; 0 for ships of all eras.</summary>
    public Func<int>? Era { get; init; }

    /// <summary>The ship whose details open below its row; null for a grid without details.</summary>
    public Func<int>? Viewed { get; init; }

    /// <summary>
    /// The screen's button that takes the chosen ship. The grid covers it, so <see cref="UIShipListItemChange"/> has another one.
    /// </summary>
    public ButtonObject? Take { get; init; }

    /// <summary>Whether a press on a ship closes the grid.</summary>
    public bool ClosesOnPress { get; init; }

    /// <summary>Called when the player opens the grid from the row of ships.</summary>
    public Action? Opened { get; init; }

    /// <summary>Called when the grid has closed, unless the player leaves the whole screen.</summary>
    public Action? Closed { get; init; }
}

/// <summary>Collections of ships or boost cards in the grid.</summary>
/// <param name="Of">The collections of a side.</param>
/// <param name="Click">
/// Called when the player presses a collection, after the grid has closed. The number is the row id of the pressed ship or card, or
/// 0 for the collection's head.
/// </param>
public sealed record ShipCollections(
    Func<SideType, IEnumerable<UICollectionGroupData>> Of,
    Action<UICollectionGroupData, int> Click
);
