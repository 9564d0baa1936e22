namespace Vimra.Game;

// What the lobby's frame asks of features that may still be missing. They are found by what they can do.

/// <summary>Leads new players through the lobby's windows.</summary>
public interface ILobbyTutorials
{
    /// <summary>One plays or is due: the lobby keeps back what it would bring up by itself.</summary>
    bool IsTutorial { get; }

    /// <summary>One is on the screen, or goes on in the next scene.</summary>
    bool IsPlaying => IsTutorial;

    /// <summary>A window has opened: the first tutorial that is due there begins.</summary>
    void StartTutorial(BeforWindow.WindowsName window);
}

/// <summary>Hands out what is due each day, page by page, when the main menu opens.</summary>
public interface IAttendance
{
    bool IsOpen { get; }

    /// <param name="end">Runs once, also when nothing was due.</param>
    void CheckAttend(Action end);
}

/// <summary>A popup that the main menu finds and shows by itself, such as an event or an offer. One comes after the other.</summary>
public interface ILobbyNews
{
    /// <summary>The lowest comes first.</summary>
    int Order { get; }

    /// <summary>It belongs to a running event: once a visit is enough.</summary>
    bool IsEvent { get; }

    /// <summary>Shows what is due. False when there is nothing.</summary>
    /// <param name="closed">Runs when the player has closed it: the next one follows.</param>
    bool ShowNext(Action closed);

    /// <summary>The same for what comes even before a tutorial that is due.</summary>
    bool ShowFirst(Action closed) => false;
}

/// <summary>Tells all that is known of a ship, in a popup.</summary>
public interface IShipDetail
{
    void Show(SHIP_DATA ship, bool isOwned);
}

/// <summary>Shows what some kind of goods has brought, such as a case that opens. The shop asks each such screen in turn.</summary>
public interface IPurchaseShow
{
    /// <returns>False for goods that others show.</returns>
    bool ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply);
}
