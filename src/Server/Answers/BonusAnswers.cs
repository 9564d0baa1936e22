using Vimra.Game;

namespace Vimra.Server;

/// <summary>Temporary bonuses. Four times a day the next one of the table begins, and runs for as long as its row says.</summary>
static class BonusAnswers
{
    /// <summary>
    /// Sends the present bonus and those of the next day, but none that can't bring the player anything. The lobby begins and ends
    /// them by itself.
    /// </summary>
    public static void Announce(RequestContext context) =>
        context.Push(
            RenewalType.RenewalHotTimeEventList,
            Array.FindAll(Around(context.Now), it => IsOfUse(it, context.Data))
        );

    internal static P_HotTimeEventData[] Around(DateTime now)
    {
        TIME_EVENT_DATA[] all = [.. Tables.dataTimeEvent.dic.Values.Where(static it => it.isEvent)];
        int turn = Math.Max(0, (int)((now - first) / pause));
        return all.Length == 0 ? [] : [.. Enumerable.Range(turn, TurnsADay + 1).Select(it => Turn(it, all))];
    }

    const int TurnsADay = 4;
    static readonly TimeSpan pause = TimeSpan.FromDays(1) / TurnsADay;
    static readonly DateTime first = new(2026, 1, 5, 1, 0, 0, DateTimeKind.Utc);

    /// <summary>Whether a bonus raises anything but the experience of an account that has its last level.</summary>
    static bool IsOfUse(P_HotTimeEventData bonus, P_UserData data) =>
        !Tables.lvAccount.IsTop(data.Level)
        || Array.Exists(
            Tables.dataTimeEvent.dic[Utility.ToId(bonus.EventRecordID)].eventCodes,
            static it => it != HotTimeEventCodeType.AccountEXPUp
        );

    static P_HotTimeEventData Turn(int number, TIME_EVENT_DATA[] all)
    {
        var row = all[number % all.Length];
        var begin = first + number * pause;
        return new P_HotTimeEventData
        {
            EventRecordID = $"{row.Id}",
            BeginDate = begin,
            EndDate = begin.AddMinutes(row.eventTime),
        };
    }
}

/// <summary>The bonuses that run for one kind of content, and those of them that an answer has applied.</summary>
/// <param name="second">The level or the kind of battle; null where there is only one.</param>
sealed class Bonuses(RequestContext context, HotTimeEventType type, SideType side, int? second = null)
{
    /// <summary>The applied bonuses with their sizes, for the reply.</summary>
    public readonly OrderedDictionary<string, float> Applied = [];

    /// <summary>An amount, raised by its bonus if one runs.</summary>
    public int Raise(int amount, HotTimeEventCodeType code) =>
        Find(code) is { } percent ? (int)(amount * (100L + percent) / 100) : amount;

    /// <summary>Gives an amount with its bonus. The first reward also tells the amount without it.</summary>
    /// <param name="more">Percent that come on top of this, for example for a combo.</param>
    public List<P_RewardedData> Give(RewardType type, int amount, HotTimeEventCodeType code, int more = 0)
    {
        int raised = Raise(amount, code) * (100 + more) / 100;
        var given = context.Give(type, 0, raised);
        if (raised > amount && given is [var first, ..])
            first.Orig = new P_RewardData { Type = type, Stack = amount };
        return given;
    }

    /// <summary>Draws a reward from each group, as often as the bonuses allow.</summary>
    public List<P_RewardedData> DrawAll(string groups) =>
        [.. Enumerable.Range(0, Times).SelectMany(_ => context.DrawAll(groups))];

    /// <summary>The number of times that rewards are drawn: more than once if a bonus runs.</summary>
    public int Times => 1 + (Find(HotTimeEventCodeType.RewardUp) ?? 0) / 100;

    public int Fuel(int price) =>
        Find(HotTimeEventCodeType.PTDown) is { } percent ? HotTimeEvent.Reduced(price, percent) : price;

    int? Find(HotTimeEventCodeType code)
    {
        var found = running.Find(it => it.codeType == code);
        if (found is not null)
            Applied[$"{code}"] = found.codeValue;
        return found?.codeValue;
    }

    // Bonuses for all operations come before those of one kind. Those that ran when the flight began still count at its end.
    readonly List<ConditionCodeInfo> running =
    [
        .. BonusAnswers
            .Around(context.FlownSince ?? context.Now)
            .Where(it => it.BeginDate <= context.Now && (context.FlownSince ?? context.Now) < it.EndDate)
            .SelectMany(static it => ConditionCodeInfo.Of(it))
            .Where(it =>
                it.eventType == type && (second is { } value ? it.IsFor(side, value) : it.IsFor(side))
                || it.eventType == HotTimeEventType.BattleOperationEvent
                    && type is HotTimeEventType.BattleRecordEvent or HotTimeEventType.DailyBattleEvent
                    && it.IsFor(side)
            )
            .OrderBy(it => it.eventType == type),
    ];
}
