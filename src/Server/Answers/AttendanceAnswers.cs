using Vimra.Game;
using static Vimra.Game.ATTEND_DATA_LIST;

namespace Vimra.Server;

/// <summary>The calendars, whose gifts are taken day by day.</summary>
static class AttendanceAnswers
{
    /// <summary>Opens the first calendars. A new player's first gift waits for the next day.</summary>
    public static void Begin(RequestContext context) => OpenCalendars(context);

    public static void NewDay(RequestContext context)
    {
        OpenCalendars(context);
        context.Push(RenewalType.RenewalAttendList, context.Data.AttendList);
    }

    /// <summary>Gives the calendars their own ends again, and lets the next gifts come with the next day.</summary>
    public static void TurnBack(RequestContext context)
    {
        var nextDay = context.Account.Day > context.Today ? context.Tomorrow.AddDays(1) : context.Tomorrow;
        foreach (var calendar in context.Data.AttendList.Values)
        {
            if (calendar.NextReceiveDate > nextDay)
                calendar.NextReceiveDate = nextDay;
            var kind = Tables.dataAttend.m_Dic.GetValueOrDefault(Utility.ToId(calendar.RecordID))?.AttendCode;
            if (kind is AttendCode.MonthlyAttend or AttendCode.EventAttend)
                calendar.EndDate = EndOf(kind.Value, context) ?? context.Now;
        }
        OpenCalendars(context);
    }

    /// <summary>Takes a day of a calendar. Its gift comes by mail.</summary>
    public static S2C_AttendReward Answer(C2S_AttendReward request, RequestContext context)
    {
        if (
            !context.Data.AttendList.TryGetValue(request.RecordID, out var calendar)
            || !Tables.dataAttend.m_Dic.TryGetValue(Utility.ToId(calendar.RecordID), out var row)
        )
            throw new Refusal(Result.SE_DataMismatchAttend);
        var days = DaysOf(calendar.RewardRecordID);
        Refusal.Unless(
            calendar.Index < days.Count && calendar.NextReceiveDate <= context.Now,
            Result.SE_AlreadyRewarded
        );
        // A day only counts once, however many calendars run.
        if (!context.Data.AttendList.Values.Any(it => it.Index > 0 && it.NextReceiveDate > context.Now))
            context.Count(QUEST_DATA_LIST.CODE.LoginCount);
        int day = calendar.Index++;
        var gift = days[day];
        calendar.NextReceiveDate = context.Tomorrow;
        if (gift.RewardType != RewardType.None)
        {
            var reward = new P_RewardData
            {
                Type = gift.RewardType,
                RecordID = gift.RecordId,
                Stack = gift.Stack,
            };
            context.Mail(row.MailType, reward).Extra = $"{day}";
        }
        return new S2C_AttendReward { RecordID = calendar.RecordID, AttendList = context.Data.AttendList };
    }

    // The days of absence after which a player gets a calendar as a welcome.
    const int DaysOfAbsence = 7;

    // The days for which that calendar stays.
    const int WelcomeDays = 30;

    // The days from the beginning of the events until their calendar begins.
    const int DaysBeforeCalendar = 10;

    // The days for which the calendar of the events stays.
    const int CalendarDays = 15;

    static List<ATTEND_REWARD_DATA> DaysOf(string id) =>
        Tables.dataAttendReward.m_Dic.GetValueOrDefault(Utility.ToId(id)) ?? [];

    /// <summary>
    /// Opens the calendars that are due: one each month, one with the events, one for new players, which stays until it is full,
    /// and one for players who come back after a while.
    /// </summary>
    static void OpenCalendars(RequestContext context)
    {
        var calendars = context.Data.AttendList;
        bool isBack = context.LastDay != default && context.Today - context.LastDay >= TimeSpan.FromDays(DaysOfAbsence);
        foreach (var row in Tables.dataAttend.m_Dic.Values)
        {
            string id = $"{row.Id}";
            var last = calendars.GetValueOrDefault(id);
            if (last?.EndDate > context.Now)
                continue;
            calendars.Remove(id);
            var end = row.AttendCode switch
            {
                // Long enough for everybody.
                AttendCode.NewUser when last is null => context.Now.AddYears(10),
                AttendCode.ReturnUser when isBack => context.Now.AddDays(WelcomeDays),
                _ => EndOf(row.AttendCode, context),
            };
            if (end is { } until)
                calendars[id] = new P_AttendData
                {
                    RecordID = id,
                    RewardRecordID = $"{row.RewardId}",
                    EndDate = until,
                    NextReceiveDate = context.LastDay == default ? context.Tomorrow : context.Now,
                };
        }
    }

    /// <summary>The end of the month's calendar, or of that with the events; null for others, and while it isn't open.</summary>
    static DateTime? EndOf(AttendCode calendar, RequestContext context)
    {
        if (calendar == AttendCode.MonthlyAttend)
            return context.Month.AddMonths(1);
        if (calendar != AttendCode.EventAttend)
            return null;
        var begin = context.EventBegin.AddDays(DaysBeforeCalendar);
        var end = begin.AddDays(CalendarDays);
        return begin <= context.Now && context.Now < end ? end : null;
    }
}
