using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One bonus of an announced event: where it holds, and what it changes.</summary>
public sealed class ConditionCodeInfo(TIME_EVENT_DATA row, int index, P_HotTimeEventData event_)
{
    public readonly int id = row.Id;
    public readonly DateTime beginTime = event_.BeginDate;
    public readonly DateTime endTime = event_.EndDate;
    public readonly HotTimeEventType eventType = row.conditionCodes[index];
    public readonly HotTimeEventCodeType codeType = row.eventCodes[index];

    /// <summary>The size of the bonus. Its unit depends on <see cref="codeType"/>.</summary>
    public readonly int codeValue = row.eventValues[index];
    public bool isStartEvent;

    // The side, then the level or content, then a third condition. 0 stands for any, a missing value for none.
    readonly int[] values =
    [
        .. row.conditionValues[index].Split('_', StringSplitOptions.RemoveEmptyEntries).Select(Utility.ToId),
    ];

    public SideType cdnValue1 => values.Length > 0 ? (SideType)values[0] : SideType.Max;
    public int cdnValue2 => values.Length > 1 ? values[1] : -1;
    public int cdnValue3 => values.Length > 2 ? values[2] : -1;

    /// <summary>All bonuses of an announced event.</summary>
    public static IEnumerable<ConditionCodeInfo> Of(P_HotTimeEventData event_) =>
        PLAY_DATA.ins.dataTimeEvent.dic.TryGetValue(Utility.ToId(event_.EventRecordID), out var row)
            ? Enumerable.Range(0, row.conditionCodes.Length).Select(i => new ConditionCodeInfo(row, i, event_))
            : [];

    public bool IsFor(SideType side) => cdnValue1 is SideType.All || cdnValue1 == side;

    public bool IsFor(SideType side, int second) => IsFor(side) && (cdnValue2 == 0 || cdnValue2 == second);

    internal bool IsFor(SideType side, int second, int third) =>
        IsFor(side, second) && (cdnValue3 == 0 || cdnValue3 == third);
}

/// <summary>
/// Bonuses that run for a while. The server announces and applies them; this class tells the screens what to show. A bonus runs
/// from its <c>beginTime</c> until just before its <c>endTime</c>.
/// </summary>
public sealed class HotTimeEvent
{
    /// <summary>Takes the repeating event.</summary>
    public void SetData(P_HotTimeEventData value)
    {
        repeatPacket = value;
        askAgain = TimeSpan.Zero;
        SetInfo();
    }

    /// <summary>Takes all other events.</summary>
    public void SetData(List<P_HotTimeEventData> value)
    {
        listPacket = value;
        SetInfo();
    }

    /// <summary>Starts and ends bonuses by the server's clock. The lobby calls it every frame; it looks once a second.</summary>
    public void UpdateRenewalData()
    {
        if (repeatPacket is null && listPacket.Count == 0 || Time.RealNow < nextTime)
            return;
        nextTime = Time.RealNow + 1;
        var now = NetworkManager.ins.GetCurrentTime();
        if (repeatPacket?.EndDate < now)
            AskForNext(now);
        if (Age(now))
            NetworkManager.Screens.Publish(ScreenEvent.HotTime);
    }

    /// <summary>The bonuses of one type, or of all with <c>Max</c>, also those that have not begun.</summary>
    public List<ConditionCodeInfo> GetEventData(HotTimeEventType type = HotTimeEventType.Max) =>
        events.FindAll(it => type == HotTimeEventType.Max || it.eventType == type);

    public bool IsCheckStartEvent(HotTimeEventType type) => Any(type, static _ => true);

    /// <summary>Whether any bonus runs.</summary>
    public bool IsLobbyEventLabel() => events.Exists(static it => it.isStartEvent);

    public bool IsSideEventLabel(HotTimeEventType type, SideType side) => Any(type, it => it.IsFor(side));

    /// <summary>Whether such a bonus runs, for types without levels or contents.</summary>
    public bool IsEventCodeLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side) =>
        Contents(type) < 0 && Any(type, it => it.codeType == code && it.IsFor(side));

    /// <summary>Whether such a bonus runs in the campaign.</summary>
    /// <param name="level">A value of <see cref="Difficulty"/>.</param>
    public bool IsEventCodeLabel(HotTimeEventCodeType code, SideType side, int level) =>
        IsEventCodeLabel(HotTimeEventType.CampaignEvent, code, side, level);

    /// <summary>Whether such a bonus runs in daily battles or battle records.</summary>
    /// <param name="content">The kind of daily battle, or of record, from 1.</param>
    public bool IsEventCodeLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        content <= Contents(type) && Any(type, it => it.codeType == code && it.IsFor(side, content));

    /// <summary>Whether such a bonus runs in an operation, either for all operations or for this kind alone.</summary>
    public bool IsOperationLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        IsEventCodeLabel(HotTimeEventType.BattleOperationEvent, code, side)
        || IsEventCodeLabel(type, code, side, content);

    public bool IsContentsEventLabel(HotTimeEventType type, SideType side, int content) =>
        content <= Contents(type) && Any(type, it => it.IsFor(side, content));

    /// <summary>Whether any daily battle has a bonus.</summary>
    public bool IsContentsEventLabel(SideType side)
    {
        for (int content = 1; content <= Contents(HotTimeEventType.DailyBattleEvent); content++)
            if (IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, side, content))
                return true;
        return false;
    }

    // The size of a bonus, even before it begins; -1 if none is announced. The first one counts, the repeating event before the
    // others.
    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side) =>
        First(type, code, it => it.IsFor(side));

    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        First(type, code, it => it.IsFor(side, content));

    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int era, int level) =>
        First(type, code, it => it.IsFor(side, era, level - 1));

    /// <summary>The price of an entry while a bonus lowers it to this percentage, rounded up.</summary>
    public static int Reduced(int price, int percent) => price + (int)MathF.Ceiling((percent * 0.01f - 1) * price);

    static readonly TimeSpan shortestWait = TimeSpan.FromSeconds(10);
    static readonly TimeSpan longestWait = TimeSpan.FromMinutes(10);

    readonly List<ConditionCodeInfo> events = [];
    P_HotTimeEventData? repeatPacket;
    List<P_HotTimeEventData> listPacket = [];
    double nextTime;

    // The pause before the next request, if the last one has brought nothing new.
    TimeSpan askAgain;
    DateTime lastRequest;

    bool Any(HotTimeEventType type, Predicate<ConditionCodeInfo> fits) =>
        events.Exists(it => it.isStartEvent && it.eventType == type && fits(it));

    int First(HotTimeEventType type, HotTimeEventCodeType code, Predicate<ConditionCodeInfo> fits) =>
        events.Find(it => it.eventType == type && it.codeType == code && fits(it))?.codeValue ?? -1;

    /// <summary>The number of levels or contents of a type; -1 if it has none.</summary>
    static int Contents(HotTimeEventType type) =>
        type switch
        {
            HotTimeEventType.CampaignEvent or HotTimeEventType.DailyBattleEvent => 3,
            HotTimeEventType.BattleRecordEvent => PLAY_DATA.ins.dataBattleRecordTab.tabType.Count,
            _ => -1,
        };

    void SetInfo()
    {
        events.Clear();
        foreach (var it in repeatPacket is null ? listPacket : listPacket.Prepend(repeatPacket))
            events.AddRange(ConditionCodeInfo.Of(it));
        Age(NetworkManager.ins.GetCurrentTime());
        NetworkManager.Screens.Publish(ScreenEvent.HotTime);
    }

    /// <summary>Begins and removes bonuses by the server's clock. True if any has begun or ended.</summary>
    bool Age(DateTime now)
    {
        bool changed = false;
        for (int i = events.Count - 1; i >= 0; i--)
            if (events[i] is var it && it.endTime <= now)
            {
                events.RemoveAt(i);
                changed = true;
            }
            else if (!it.isStartEvent && it.beginTime <= now)
                changed = it.isStartEvent = true;
        for (int i = listPacket.Count - 1; i >= 0; i--)
            if (listPacket[i].EndDate <= now)
                listPacket.RemoveAt(i);
        return changed;
    }

    /// <summary>Asks for the next repeating event, each time after a longer pause.</summary>
    void AskForNext(DateTime now)
    {
        if (now < lastRequest + askAgain)
            return;
        lastRequest = now;
        askAgain =
            askAgain == TimeSpan.Zero ? shortestWait
            : askAgain * 2 < longestWait ? askAgain * 2
            : longestWait;
        NetworkManager.ins.SendRenewalSystemData();
    }
}

public partial class PLAY_DATA
{
    public readonly HotTimeEvent hotTimeEvent = new();
}
