using EVENT_TYPE = Vimra.Game.EVENT_DATA_LIST.EVENT_TYPE;

namespace Vimra.Game;

/// <summary>The entries of the event list that the player hasn't seen, and when each kind of event was last looked at.</summary>
public sealed class LocalEventListDailyResetAlramData
{
    public Dictionary<EventShortcutType, Dictionary<string, bool>> lobbyNewEvent = [];
    public Dictionary<EVENT_TYPE, DateTime> resetAlramTime = [];

    /// <summary>Adds marks for new entries and removes those of ended ones. Known entries keep their marks.</summary>
    public void NewEventSave(IReadOnlyList<P_EventShortcutData> data)
    {
        var running = data.Where(static it => it.Type < EventShortcutType.Max)
            .Select(static it => (it.Type, Id: it.Type == EventShortcutType.None ? it.RaderID : it.Value))
            .ToHashSet();
        foreach (var (type, marks) in lobbyNewEvent)
        foreach (string id in marks.Keys)
            if (!running.Contains((type, id)))
                NewEventRemove(type, id);
        foreach (var (type, id) in running)
            NewEventSave(type, id);
    }

    /// <summary>Marks a new entry.</summary>
    public void NewEventSave(EventShortcutType type, string recordID) =>
        lobbyNewEvent.GetOrAdd(type).TryAdd(recordID, true);

    /// <summary>Marks all entries as seen.</summary>
    public void NewEventSave()
    {
        foreach (var marks in lobbyNewEvent.Values)
        foreach (string id in marks.Keys)
            marks[id] = false;
    }

    /// <summary>Removes an ended entry.</summary>
    public void NewEventRemove(EventShortcutType type, string recordID)
    {
        if (lobbyNewEvent.TryGetValue(type, out var marks) && marks.Remove(recordID) && marks.Count == 0)
            lobbyNewEvent.Remove(type);
    }

    public bool IsNewEventAlram() => lobbyNewEvent.Values.Any(static it => it.ContainsValue(true));

    /// <summary>Whether the player hasn't looked at this kind of event today.</summary>
    public bool IsAlram(EVENT_TYPE type) =>
        !PLAY_DATA.ins.IsSameDay(resetAlramTime.GetValueOrDefault(type), NetworkManager.ins.GetCurrentTime());

    /// <summary>Notes that the player has looked at a kind of event.</summary>
    /// <returns>Whether it was the first time today.</returns>
    public bool Save(EVENT_TYPE type)
    {
        if (!IsAlram(type))
            return false;
        resetAlramTime[type] = NetworkManager.ins.GetCurrentTime();
        return true;
    }
}
