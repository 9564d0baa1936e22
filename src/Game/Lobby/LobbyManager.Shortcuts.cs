using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>A place to which shortcuts lead. The screen that opens there adds it to the lobby.</summary>
public sealed class ShortcutPlace
{
    public required Action<Shortcut> Open;

    /// <summary>Why the place can't open now; empty if it can. Asked before anything closes.</summary>
    public Func<Shortcut, string> WhyNot = static _ => "";

    /// <summary>Whether the place is only a popup over the current window.</summary>
    public Predicate<Shortcut> IsPopup = static _ => false;
}

public partial class LobbyManager
{
    /// <summary>The places of shortcuts. Screens add theirs when they are built.</summary>
    public readonly Dictionary<RaderCode, ShortcutPlace> Places = [];

    /// <summary>The places of shortcuts to events, by the event's type.</summary>
    public readonly Dictionary<EVENT_DATA_LIST.EVENT_TYPE, ShortcutPlace> EventPlaces = [];

    public ShortcutPlace? PlaceOf(Shortcut to) =>
        to.Code != RaderCode.EventMove ? Places.GetValueOrDefault(to.Code)
        : to.Event is { } row ? EventPlaces.GetValueOrDefault(row.type)
        : null;
}
