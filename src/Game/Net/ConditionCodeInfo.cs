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

    /// <summary>Whether the bonus has begun. <see cref="HotTimeEvent"/> sets it by the server's clock.</summary>
    public bool isStartEvent;

    // The side, then the level or content, then a third condition. 0 stands for any, a missing value for none.
    readonly int[] values =
    [
        .. row.conditionValues[index].Split('_', StringSplitOptions.RemoveEmptyEntries).Select(Utility.ToId),
    ];

    /// <summary>The side for which the bonus holds.</summary>
    public SideType cdnValue1 => values.Length > 0 ? (SideType)values[0] : SideType.Max;

    /// <summary>The level or content for which the bonus holds; 0 for any, -1 if there is no such condition.</summary>
    public int cdnValue2 => values.Length > 1 ? values[1] : -1;

    /// <summary>The third condition, such as the level of an era; 0 for any, -1 if there is none.</summary>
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
