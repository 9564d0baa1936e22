using Vimra.Engine;

namespace Vimra.Game;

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
        requestPause = TimeSpan.Zero;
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
        if (BeginAndEndBonuses(now))
            NetworkManager.Screens.Publish(ScreenEvent.HotTime);
    }

    /// <summary>The bonuses of one type, or of all with <c>Max</c>, also those that have not begun.</summary>
    public List<ConditionCodeInfo> GetEventData(HotTimeEventType type = HotTimeEventType.Max) =>
        events.FindAll(it => type == HotTimeEventType.Max || it.eventType == type);

    /// <summary>Whether a bonus of this type runs, on whatever side.</summary>
    public bool IsCheckStartEvent(HotTimeEventType type) => Any(type, static _ => true);

    /// <summary>Whether any bonus runs.</summary>
    public bool IsLobbyEventLabel() => events.Exists(static it => it.isStartEvent);

    /// <summary>Whether a bonus of this type runs on a side.</summary>
    public bool IsSideEventLabel(HotTimeEventType type, SideType side) => Any(type, it => it.IsFor(side));

    /// <summary>Whether such a bonus runs, for types without levels or contents.</summary>
    public bool IsEventCodeLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side) =>
        !HasContents(type) && Any(type, it => it.codeType == code && it.IsFor(side));

    /// <summary>Whether such a bonus runs in the campaign.</summary>
    /// <param name="level">A value of <see cref="Difficulty"/>.</param>
    public bool IsEventCodeLabel(HotTimeEventCodeType code, SideType side, int level) =>
        IsEventCodeLabel(HotTimeEventType.CampaignEvent, code, side, level);

    /// <summary>Whether such a bonus runs in daily battles or battle records.</summary>
    /// <param name="content">The kind of daily battle, or of record, from 1.</param>
    public bool IsEventCodeLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        content <= LastContent(type) && Any(type, it => it.codeType == code && it.IsFor(side, content));

    /// <summary>Whether such a bonus runs in an operation, either for all operations or for this kind alone.</summary>
    public bool IsOperationLabel(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        IsEventCodeLabel(HotTimeEventType.BattleOperationEvent, code, side)
        || IsEventCodeLabel(type, code, side, content);

    /// <summary>Whether any bonus runs for one level or content of a type.</summary>
    public bool IsContentsEventLabel(HotTimeEventType type, SideType side, int content) =>
        content <= LastContent(type) && Any(type, it => it.IsFor(side, content));

    /// <summary>Whether any daily battle has a bonus.</summary>
    public bool IsContentsEventLabel(SideType side)
    {
        for (int content = 1; content <= LastContent(HotTimeEventType.DailyBattleEvent); content++)
            if (IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, side, content))
                return true;
        return false;
    }

    /// <summary>
    /// The size of a bonus, even before it begins; -1 if none is announced. The first one counts, the repeating event before the
    /// others.
    /// </summary>
    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side) =>
        ValueOfFirst(type, code, it => it.IsFor(side));

    /// <inheritdoc cref="GetEventCodeValue(HotTimeEventType, HotTimeEventCodeType, SideType)"/>
    /// <param name="content">The level, or the kind of battle or record.</param>
    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int content) =>
        ValueOfFirst(type, code, it => it.IsFor(side, content));

    /// <inheritdoc cref="GetEventCodeValue(HotTimeEventType, HotTimeEventCodeType, SideType)"/>
    /// <param name="level">From 1. The table counts levels from 0.</param>
    public int GetEventCodeValue(HotTimeEventType type, HotTimeEventCodeType code, SideType side, int era, int level) =>
        ValueOfFirst(type, code, it => it.IsFor(side, era, level - 1));

    /// <summary>The price of an entry while a bonus lowers it to this percentage, rounded up.</summary>
    public static int Reduced(int price, int percent) => price + (int)MathF.Ceiling((percent * 0.01f - 1) * price);

    const int DailyBattleKinds = 3;

    // Stands in the place of the last content for types without levels or contents.
    const int NoContents = -1;

    // The pauses between requests for the next repeating event. Each is twice as long as the last one.
    static readonly TimeSpan shortestWait = TimeSpan.FromSeconds(10);
    static readonly TimeSpan longestWait = TimeSpan.FromMinutes(10);

    readonly List<ConditionCodeInfo> events = [];

    // The repeating event as it was announced; null before that.
    P_HotTimeEventData? repeatPacket;

    // All other announced events that aren't over.
    List<P_HotTimeEventData> listPacket = [];

    // When the clock is looked at again, in real seconds.
    double nextTime;

    // The pause before the next request, if the last one has brought nothing new.
    TimeSpan requestPause;
    DateTime lastRequest;

    bool Any(HotTimeEventType type, Predicate<ConditionCodeInfo> fits) =>
        events.Exists(it => it.isStartEvent && it.eventType == type && fits(it));

    int ValueOfFirst(HotTimeEventType type, HotTimeEventCodeType code, Predicate<ConditionCodeInfo> fits) =>
        events.Find(it => it.eventType == type && it.codeType == code && fits(it))?.codeValue ?? -1;

    /// <summary>Whether bonuses of a type can be for one of several levels or contents.</summary>
    static bool HasContents(HotTimeEventType type) => LastContent(type) != NoContents;

    /// <summary>The last level or content of a type. They count from 1.</summary>
    static int LastContent(HotTimeEventType type) =>
        type switch
        {
            HotTimeEventType.CampaignEvent => Difficulty.Extreme,
            HotTimeEventType.DailyBattleEvent => DailyBattleKinds,
            HotTimeEventType.BattleRecordEvent => PLAY_DATA.ins.dataBattleRecordTab.tabType.Count,
            _ => NoContents,
        };

    void SetInfo()
    {
        events.Clear();
        foreach (var it in repeatPacket is null ? listPacket : listPacket.Prepend(repeatPacket))
            events.AddRange(ConditionCodeInfo.Of(it));
        BeginAndEndBonuses(NetworkManager.ins.GetCurrentTime());
        NetworkManager.Screens.Publish(ScreenEvent.HotTime);
    }

    /// <summary>Begins and removes bonuses by the server's clock. True if any has begun or ended.</summary>
    bool BeginAndEndBonuses(DateTime now)
    {
        // Loops, as this runs each second, and lambdas would leave garbage.
        bool isChanged = false;
        for (int i = events.Count - 1; i >= 0; i--)
        {
            var it = events[i];
            if (it.endTime <= now)
            {
                events.RemoveAt(i);
                isChanged = true;
            }
            else if (!it.isStartEvent && it.beginTime <= now)
                isChanged = it.isStartEvent = true;
        }
        for (int i = listPacket.Count - 1; i >= 0; i--)
            if (listPacket[i].EndDate <= now)
                listPacket.RemoveAt(i);
        return isChanged;
    }

    /// <summary>Asks for the next repeating event, each time after a longer pause.</summary>
    void AskForNext(DateTime now)
    {
        if (now < lastRequest + requestPause)
            return;
        lastRequest = now;
        requestPause =
            requestPause == TimeSpan.Zero ? shortestWait
            : requestPause * 2 < longestWait ? requestPause * 2
            : longestWait;
        NetworkManager.ins.SendRenewalSystemData();
    }
}

public partial class PLAY_DATA
{
    public readonly HotTimeEvent hotTimeEvent = new();
}
