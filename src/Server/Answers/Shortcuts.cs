namespace Vimra.Server;

/// <summary>The ids of the shortcuts to which notices, banners and the event list lead: rows of the table of shortcuts.</summary>
static class Shortcuts
{
    /// <summary>The list of all events.</summary>
    public const string EventList = "120";

    public const string Membership = "125";

    /// <summary>The shop for case points.</summary>
    public const string CasePoints = "130";

    /// <summary>The events with missions.</summary>
    public const string Missions = "131";

    /// <summary>The event with stages.</summary>
    public const string Stages = "132";
}
