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

    /// <summary>The bonus whose turn it is at a time, and those of the day after. It may be over already.</summary>
    internal static P_HotTimeEventData[] Around(DateTime now)
    {
        TIME_EVENT_DATA[] all = [.. Tables.dataTimeEvent.dic.Values.Where(static it => it.isEvent)];
        int turn = Math.Max(0, (int)((now - first) / pause));
        return all.Length == 0 ? [] : [.. Enumerable.Range(turn, TurnsADay + 1).Select(it => Turn(it, all))];
    }

    const int TurnsADay = 4;

    // The time from the beginning of a turn to that of the next one.
    static readonly TimeSpan pause = TimeSpan.FromDays(1) / TurnsADay;

    // The first turn of all. The later ones are counted from it.
    static readonly DateTime first = new(2026, 1, 5, 1, 0, 0, DateTimeKind.Utc);

    /// <summary>Whether a bonus raises anything but the experience of an account that has its last level.</summary>
    static bool IsOfUse(P_HotTimeEventData bonus, P_UserData data) =>
        !Tables.lvAccount.IsTop(data.Level)
        || Array.Exists(
            Tables.dataTimeEvent.dic[Utility.ToId(bonus.EventRecordID)].eventCodes,
            static it => it != HotTimeEventCodeType.AccountEXPUp
        );

    /// <summary>The bonus of a turn. The rows of the table take turns.</summary>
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
