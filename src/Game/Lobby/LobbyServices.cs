namespace Vimra.Game;

// The interfaces through which the lobby uses features. A feature that doesn't exist is left out.

/// <summary>The guides that lead new players through the lobby's windows.</summary>
public interface ILobbyTutorials
{
    /// <summary>Whether a guide is under way or due. The lobby then opens nothing by itself.</summary>
    bool IsTutorial { get; }

    /// <summary>Whether a guide is on the screen or continues in the next scene.</summary>
    bool IsUnderWay { get; }

    /// <summary>Called when a window has opened: starts the first guide that is due there.</summary>
    void StartTutorial(BeforWindow.WindowsName window);
}

/// <summary>Hands out the daily gifts, page by page, when the main menu opens.</summary>
public interface IAttendance
{
    bool IsOpen { get; }

    /// <summary>Whether a gift is due that can be taken.</summary>
    bool IsDue { get; }

    /// <param name="end">Called once at the end, also if nothing was due.</param>
    void CheckAttend(Action end);
}

/// <summary>A popup that the main menu shows by itself, such as an event or an offer. Such popups follow each other.</summary>
public interface ILobbyNews
{
    /// <summary>The place among the popups; the lowest comes first.</summary>
    int Order { get; }

    /// <summary>Whether the popup belongs to a running event. It is then shown only once for each visit.</summary>
    bool IsEvent { get; }

    /// <summary>Shows the popup if it is due, and returns whether it was.</summary>
    /// <param name="closed">Called when the player has closed the popup, so that the next one follows.</param>
    bool ShowNext(Action closed);

    /// <summary>Shows the popup if it comes even before a guide that is due, and returns whether it did.</summary>
    bool ShowFirst(Action closed) => false;
}
