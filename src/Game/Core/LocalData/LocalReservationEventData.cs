namespace Vimra.Game;

/// <summary>The steps of permanent events that have been announced.</summary>
public sealed class LocalReservationEventData
{
    public Dictionary<int, Dictionary<int, bool>> openCheckData = [];

    public void Save(int eventID, int value)
    {
        if (PLAY_DATA.ins.dataEvent.dicAlways.ContainsKey(eventID))
            openCheckData.GetOrAdd(eventID)[value] = true;
    }

    public bool IsOpen(int eventId, int conditionValue) =>
        openCheckData.GetValueOrDefault(eventId)?.GetValueOrDefault(conditionValue) ?? false;
}
