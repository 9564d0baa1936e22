namespace Vimra.Game;

/// <summary>The steps of permanent events whose popups have opened, so that none opens twice.</summary>
public sealed class LocalReservationEventData
{
    /// <summary>True for each announced condition, by the event's id and the value of the condition.</summary>
    public Dictionary<int, Dictionary<int, bool>> openCheckData = [];

    /// <summary>Notes that an event has been announced for one of its conditions. Only events that always run count.</summary>
    /// <param name="value">The value of the condition.</param>
    public void Save(int eventID, int value)
    {
        if (PLAY_DATA.ins.dataEvent.dicAlways.ContainsKey(eventID))
            openCheckData.GetOrAdd(eventID)[value] = true;
    }

    /// <summary>Whether the event has been announced for this condition.</summary>
    public bool IsOpen(int eventId, int conditionValue) =>
        openCheckData.GetValueOrDefault(eventId)?.GetValueOrDefault(conditionValue) ?? false;
}
