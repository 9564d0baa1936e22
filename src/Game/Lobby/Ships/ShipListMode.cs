namespace Vimra.Game;

/// <summary>
/// What a list of ships is for: which there are, how they are marked, and what a press does. The strip and the grid read the same. A
/// screen joins with its own in <c>Init()</c>: <c>LobbyManager.ins.ShipLists[mode] = new() { … }</c>.
/// </summary>
public sealed class ShipListMode
{
    /// <summary>The file of the cell; one of <see cref="UIShipListItem"/> or of a class that derives from it.</summary>
    public string Cell = "ships/cell";

    /// <summary>Whose ships they are; the player's own when it is left out.</summary>
    public Func<P_UserBase> Account = static () => NetworkManager.ins.userData;

    /// <summary>The ships of a side; all that the account has of it when it is left out.</summary>
    public Func<SideType, IEnumerable<SHIP_DATA>>? Ships;

    /// <summary>Tells more of a ship than the account does, such as that it is chosen or busy. Asked again whenever the list is drawn anew.</summary>
    public Action<UIShipListItemData>? Mark;

    /// <summary>The ship that is chosen when the list opens or shows another side. Where it has none, and where it is left out, that is the first
    /// one that is owned.</summary>
    public Func<SideType, int?>? First;

    /// <summary>A press on a ship that isn't the chosen one. True when it becomes that.</summary>
    public Func<UIShipListItemData, bool>? Click;

    /// <summary>Several ships can be chosen: none stands out, and a press on a chosen one counts too.</summary>
    public bool IsMany;

    /// <summary>Tells which ships are new, can be built, or can be done something for.</summary>
    public bool HasNews;

    /// <summary>The player can change the side.</summary>
    public bool HasSides;

    /// <summary>Something waits for a side: its button gets a dot.</summary>
    public Func<SideType, bool>? SideNews;

    /// <summary>The order that the list always has; the player's choice when it is left out.</summary>
    public UILobbyShipCardListAlign.SortMode? Order;

    /// <summary>The order in which it opens each time, until the player takes another one.</summary>
    public UILobbyShipCardListAlign.SortMode? OpensIn;

    /// <summary>What the grid is called, where "Ships" doesn't say enough.</summary>
    public Func<string>? Title;

    /// <summary>The key of what an empty list says.</summary>
    public string Empty = PLAY_DATA.SM_SideShipNotHave;

    /// <summary>A press in the grid leads back to the screen.</summary>
    public bool ClosesGrid;

    /// <summary>The ship that is looked at in the grid: room for more about it opens below its row.</summary>
    public Func<int>? Viewed;

    /// <summary>The grid shows these instead of single ships.</summary>
    public Func<SideType, IEnumerable<UICollectionGroupData>>? Collections;

    /// <summary>A press on a collection, which closes the grid: on one of its ships or cards, by the id of the row, or on its head, with 0.</summary>
    public Action<UICollectionGroupData, int>? CollectionClick;

    /// <summary>The grid has closed. The player may go straight to the main menu: then nobody is told.</summary>
    public Action? GridClosed;

    internal IEnumerable<SHIP_DATA> ShipsOf(SideType side) =>
        Ships?.Invoke(side) ?? Owned(Account()).Where(it => it.type_side == side);

    /// <summary>The ship of which a guide speaks while it plays; 0 for none.</summary>
    public static int TaughtShip =>
        Partner<IPractice>.Found is { m_IsUITutorial: true } guide ? guide.GetTutorialShipId() : 0;

    /// <summary>The flagship of an account, for the list of its side; none for the other side's.</summary>
    public static int? FlagShipOf(P_UserBase account, SideType side) =>
        Owned(account).FirstOrDefault(it => $"{it.id}" == account.FlagShip && it.type_side == side)?.id;

    /// <summary>The ships of an account, in its order.</summary>
    public static IEnumerable<SHIP_DATA> Owned(P_UserBase account) =>
        account
            .ShipList.Keys.Select(static it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<SHIP_DATA>();
}
