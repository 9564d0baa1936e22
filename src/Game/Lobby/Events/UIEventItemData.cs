using Vimra.Engine;
using static Vimra.Game.EVENT_DATA_LIST;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>An entry in the list of events, with its texts, its times and its marks.</summary>
public sealed class UIEventItemData
{
    public required P_EventShortcutData pData;

    /// <summary>The event's row; null for a calendar or another screen.</summary>
    public EVENT_DATA? eventData;

    /// <summary>The id of the running event with missions; empty for other entries.</summary>
    public string EventID = "";
    public DateTime beginDate;
    public DateTime endDate;

    /// <summary>The time until which rewards can be collected.</summary>
    public DateTime endDelayTime;

    public string Name = "";
    public string Comment = "";
    public string ImageURL = "";

    /// <summary>Whether the event has a beginning and an end.</summary>
    public bool HasTime;

    /// <summary>Whether the event is over. Its rewards may still be available.</summary>
    public bool IsEventEnd => HasTime && endDate < Now;

    /// <summary>Whether the event can't be opened now.</summary>
    public bool IsEnd => HasTime && (beginDate > Now || endDelayTime < Now);

    /// <summary>Whether the time until the end is told. The event for spent fuel only tells that it is over.</summary>
    public bool ShowsTimeLeft => HasTime && eventData?.type != EVENT_TYPE.ConsumeType;

    /// <summary>Whether there is something to collect, or the event hasn't been opened today.</summary>
    public bool IsBubble => PLAY_DATA.ins.eventShortcutList.MarksOf(pData).IsAny;

    /// <summary>Whether the player hasn't seen the event in the list on this device.</summary>
    public bool IsNew =>
        PLAY_DATA
            .ins.m_LocalData.m_EventListData?.lobbyNewEvent.GetValueOrDefault(pData.Type)
            ?.GetValueOrDefault(pData.Type == EventShortcutType.None ? pData.RaderID : pData.Value) == true;

    /// <summary>The shortcut to the event.</summary>
    public Shortcut Way
    {
        get
        {
            var row = PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(Utility.ToId(pData.RaderID));
            var (code, value) =
                pData.Type == EventShortcutType.AttendType ? (RaderCode.AttendMove, pData.Value)
                : row is null ? (RaderCode.EventMove, pData.Value)
                : (row.RaderCode[0], row.RaderValue[0]);
            return new(
                code,
                value,
                EventID,
                BeforWindow.WindowsName.Lobby_EventList,
                Select: eventData is { type: EVENT_TYPE.PickUPType } ? eventData.TypeValue : -1
            );
        }
    }

    /// <summary>Tells that an event is over, and whether there is still something to collect.</summary>
    public static string EndText(bool canTake) => Text.Strings(canTake ? "SM_Event_EndedCollect" : "SM_Event_Ended");

    /// <param name="listed">The running events with missions that other entries already stand for, because several can run at
    /// once. This one is added.</param>
    /// <returns>The entry; null if it isn't for this player.</returns>
    public static UIEventItemData? Of(P_EventShortcutData it, HashSet<string> listed)
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        var language = Utility.InPlayersLanguage(it.LanguageList);
        var item = new UIEventItemData
        {
            pData = it,
            Name = language?.Message ?? "",
            ImageURL = language?.ImageURL ?? "",
        };
        switch (it.Type)
        {
            case EventShortcutType.AttendType:
                if (!account.AttendList.ContainsKey(it.Value))
                    return null;
                if (data.dataAttend.m_Dic.TryGetValue(Utility.ToId(it.Value), out var board))
                    item.SetText(board.StringId, data.strAttend);
                return item;
            case EventShortcutType.None:
                return LeadsToOldCalendar(it.RaderID) ? null : item;
            default:
                return item.SetEvent(listed) ? item : null;
        }
    }

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    /// <summary>Fills the entry from the event's row and from the running event.</summary>
    /// <returns>False if the event isn't available to the player.</returns>
    bool SetEvent(HashSet<string> listed)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataEvent.dic.TryGetValue(Utility.ToId(pData.Value), out eventData))
            return true;
        SetText(eventData.StringId, data.strEvent);
        switch (eventData.type)
        {
            case EVENT_TYPE.MissionType:
                var missions = NetworkManager.ins.userData.MissionEventList.Values.FirstOrDefault(it =>
                    it.EventRecordID == pData.Value && it.IsClaimable && !listed.Contains(it.EventID)
                );
                if (missions is not null)
                    listed.Add(missions.EventID);
                EventID = missions?.EventID ?? "";
                SetTime(missions?.BeginDate, missions?.EndDate, missions?.EndRewardDate);
                return true;
            case EVENT_TYPE.PickUPType:
                var sale = data.pickUpEvent.Find(eventData.TypeValue);
                SetTime(sale?.BeginDate, sale?.EndDate, sale?.EndDate);
                return sale is not null && IsSeen(UNLOCK_CONTENTS.Shop);
            case EVENT_TYPE.EventStageGroupType:
                var stages = data.GetEventStageGroupData();
                SetTime(stages?.BeginDate, stages?.EndDate, stages?.EndRewardDate);
                return IsSeen(UNLOCK_CONTENTS.EventStage);
            case EVENT_TYPE.ConsumeType:
                var spent = data.consumptionEvent.GetEventData(eventData.Id)?.pResource;
                SetTime(spent?.BeginDate, spent?.EndDate, spent?.GetRewardEnd);
                return true;
            default:
                return true;
        }
    }

    /// <summary>
    /// Sets the times of the running event. Without them, as for an event that has been withdrawn, it counts as over.
    /// </summary>
    void SetTime(DateTime? begin, DateTime? end, DateTime? endOfRewards)
    {
        HasTime = true;
        if (begin is null || end is null || endOfRewards is not { } last)
            return;
        beginDate = begin.Value;
        endDate = end.Value;
        endDelayTime =
            eventData?.type is EVENT_TYPE.MissionType or EVENT_TYPE.EventStageGroupType
                ? PLAY_DATA.EndOfRewards(endDate, last)
            : last > endDate ? last
            : endDate;
    }

    void SetText(int id, STRING_DATA_LIST texts)
    {
        string name = Utility.GetString(id, texts, isName: true);
        Name = name.Length > 0 ? name : Name;
        Comment = Utility.GetString(id, texts);
    }

    /// <summary>Whether a feature is unlocked, or locked but announced.</summary>
    static bool IsSeen(UNLOCK_CONTENTS contents) =>
        PLAY_DATA.ins.ContentsOpen(contents) || PLAY_DATA.ins.ContentsView(contents);

    /// <summary>Whether a shortcut leads to a calendar that the player no longer has.</summary>
    static bool LeadsToOldCalendar(string shortcut) =>
        PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(Utility.ToId(shortcut), out var row)
        && row.RaderCode.Zip(row.RaderValue)
            .Any(static it =>
                it.First == RaderCode.AttendMove && !NetworkManager.ins.userData.AttendList.ContainsKey(it.Second)
            );
}
