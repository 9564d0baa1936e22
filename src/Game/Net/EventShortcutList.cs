namespace Vimra.Game;

/// <summary>The lobby's list of events: each entry leads to an event, a calendar or another screen.</summary>
public sealed partial class EventShortcutList : EventDateTimeBase<P_EventShortcutData>
{
    /// <summary>Whether the event has a single reward, and the player has taken it.</summary>
    public static bool IsReservationEventRewarded(int eventID) =>
        PLAY_DATA.ins.dataEvent.dic.GetValueOrDefault(eventID)?.type
            is EVENT_DATA_LIST.EVENT_TYPE.ReservationType
                or EVENT_DATA_LIST.EVENT_TYPE.FirstCashType
        && NetworkManager.ins.ExtraData.AlwaysEventHistory.Contains($"{eventID}");

    /// <summary>
    /// Leaves out events that the player is done with. An entry of type <c>None</c> that leads to such an event also takes along
    /// the entries behind it, up to the next one of this type.
    /// </summary>
    protected override IEnumerable<P_EventShortcutData> LeaveOutDone(IEnumerable<P_EventShortcutData> announced)
    {
        bool isDone = false;
        foreach (var it in announced)
        {
            if (it.Type == EventShortcutType.None)
                isDone = LeadsToDoneEvent(it.RaderID);
            if (
                !isDone
                && !(it.Type == EventShortcutType.EventType && IsReservationEventRewarded(Utility.ToId(it.Value)))
            )
                yield return it;
        }
    }

    protected override IEnumerable<P_EventShortcutData> Arrange(IEnumerable<P_EventShortcutData> running) =>
        running.OrderBy(static it => it.Order);

    protected override int DoneCount => NetworkManager.ins.ExtraData.AlwaysEventHistory.Count;

    protected override void OnChanged() => PLAY_DATA.ins.m_LocalData.m_EventListData?.NewEventSave(Running);

    static bool LeadsToDoneEvent(string shortcut)
    {
        if (!PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(Utility.ToId(shortcut), out var row))
            return false;
        for (int i = 0; i < row.RaderCode.Length; i++)
            if (
                row.RaderCode[i] == RADER_DATA_LIST.RaderCode.EventMove
                && IsReservationEventRewarded(Utility.ToId(row.RaderValue[i]))
            )
                return true;
        return false;
    }
}

public partial class PLAY_DATA
{
    public readonly EventShortcutList eventShortcutList = new();
}
