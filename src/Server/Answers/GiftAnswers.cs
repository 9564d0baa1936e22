using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.ATTEND_DATA_LIST;

namespace Vimra.Server;

/// <summary>Gifts for logging in, for time in the game and for power.</summary>
static class GiftAnswers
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
            context
                .Mail(
                    row.MailType,
                    new P_RewardData
                    {
                        Type = gift.RewardType,
                        RecordID = gift.RecordId,
                        Stack = gift.Stack,
                    }
                )
                .Extra = $"{day}";
        return new S2C_AttendReward { RecordID = calendar.RecordID, AttendList = context.Data.AttendList };
    }

    /// <summary>Tells the lobby at which hours fuel is given away: around noon, and in the evening.</summary>
    public static void Announce(RequestContext context) =>
        context.Push(RenewalType.RenewalLoginTimeEvent, HoursOf(context));

    public static S2C_LoginTimeEventReward Answer(C2S_LoginTimeEventReward request, RequestContext context)
    {
        var open = HoursOf(context)
            .TimeList.Find(it =>
                CDefine.CheckLoginTimeEvent(context.Now, it.BeginHour, it.EndHour, context.Data.LoginTimeEventDate)
            );
        Refusal.Unless(open is not null, Result.SE_MismatchLoginTimeEventDate);
        context.Data.LoginTimeEventDate = context.Now;
        return new S2C_LoginTimeEventReward
        {
            LoginTimeEventDate = context.Now,
            RewardedList = [.. open.RewardList.SelectMany(context.Give)],
        };
    }

    public static S2C_PlayTime Answer(C2S_PlayTime request, RequestContext context)
    {
        context.TakePlayTime(request.PlayTime);
        return new S2C_PlayTime { PlayTime = context.Data.DailyData.PlayTime };
    }

    public static S2C_PlayTimeReward Answer(C2S_PlayTimeReward request, RequestContext context)
    {
        context.TakePlayTime(request.PlayTime);
        var today = context.Data.DailyData;
        var reply = new S2C_PlayTimeReward { PlayTimeReward = today.PlayTimeReward };
        foreach (int id in request.ID)
        {
            if (!Tables.dataTimeReward.dic.TryGetValue(id, out var row))
                throw new Refusal(Result.SE_TableMismatch);
            Refusal.Unless(today.PlayTime >= row.RewardTime, Result.SE_MismatchLoginTimeEventDate);
            Refusal.Unless(today.PlayTimeReward.Add(id), Result.SE_AlreadyRewarded);
            reply.RewardList.AddRange(context.Give(row.rewardType, row.RecordId, row.Stack));
        }
        return reply;
    }

    /// <summary>Gives a reward for power. The steps of a side are taken one after the other.</summary>
    public static S2C_APReward Answer(C2S_APReward request, RequestContext context)
    {
        var track = context.Data.APRewardData;
        var step = Tables
            .dataAPRewards.dic.Values.SelectMany(static it => it)
            .FirstOrDefault(it => Is(it, request.RecordID));
        Refusal.Unless(step is not null, Result.SE_TableMismatch);
        var steps = Tables.dataAPRewards.dic[step.SideType];
        int last = steps.FindIndex(it => Is(it, track.GetLastReward(step.SideType)));
        Refusal.Unless(steps.IndexOf(step) == Math.Max(0, last) + 1, Result.SE_MismatchAPRewardStep);
        Refusal.Unless(context.Data.BoardData.GetScore(BoardType.MaxAP, step.SideType) >= step.AP, Result.SE_ShortAP);
        track.SetLastReward(step.SideType, request.RecordID);
        var type = step.APRewardType switch
        {
            AP_REWARDS_DATA_LIST.APREWARD_TYPE.Ship => RewardType.Ship,
            AP_REWARDS_DATA_LIST.APREWARD_TYPE.BoostCard => RewardType.BoostCard,
            _ => RewardType.Item,
        };
        return new S2C_APReward { RewardedList = context.Give(type, step.RecordId, step.Stack), APRewardData = track };
    }

    static P_LoginTimeEventData HoursOf(RequestContext context)
    {
        // The player's noon lies at another hour of the server's clock in each time zone.
        int ahead = (int)Math.Round((Time.Local - Time.Utc).TotalHours);
        return new()
        {
            BeginDate = context.Month,
            EndDate = context.Month.AddYears(1),
            TimeList = [Between(11, 14), Between(18, 22)],
        };

        P_LoginTimeEventData.TimeData Between(int begin, int end) =>
            new()
            {
                BeginHour = (begin - ahead + 24) % 24,
                EndHour = (end - ahead + 24) % 24,
                RewardList = [P_RewardData.Of(RewardType.PlayToken, 0, 20)],
            };
    }

    static bool Is(AP_REWARDS_DATA step, string? id) => step.Id != 0 && $"{step.Id}" == id;

    static List<ATTEND_REWARD_DATA> DaysOf(string id) =>
        Tables.dataAttendReward.m_Dic.GetValueOrDefault(Utility.ToId(id)) ?? [];

    // The days of absence after which a player gets a calendar as a welcome, and the days for which it stays.
    const int Absence = 7;
    const int WelcomeDays = 30;

    // The day of the four weeks of events on which their calendar begins, and the days for which it stays.
    const int EventDay = 10;
    const int EventDays = 15;

    /// <summary>
    /// Opens the calendars that are due: one each month, one with the events, one for new players, which stays until it is full,
    /// and one for players who come back after a while.
    /// </summary>
    static void OpenCalendars(RequestContext context)
    {
        foreach (var row in Tables.dataAttend.m_Dic.Values)
        {
            bool isOpen = context.Data.AttendList.TryGetValue($"{row.Id}", out var calendar);
            if (isOpen && calendar!.EndDate <= context.Now)
                context.Data.AttendList.Remove($"{row.Id}");
            else if (isOpen)
                continue;
            var end = row.AttendCode switch
            {
                AttendCode.NewUser when !isOpen => context.Now.AddYears(10),
                AttendCode.ReturnUser
                    when context.LastDay != default && context.Today - context.LastDay >= TimeSpan.FromDays(Absence) =>
                    context.Now.AddDays(WelcomeDays),
                _ => EndOf(row.AttendCode, context),
            };
            if (end is { } until)
                context.Data.AttendList[$"{row.Id}"] = new P_AttendData
                {
                    RecordID = $"{row.Id}",
                    RewardRecordID = $"{row.RewardId}",
                    EndDate = until,
                    NextReceiveDate = context.LastDay == default ? context.Tomorrow : context.Now,
                };
        }
    }

    /// <summary>The end of the month's calendar, or of that with the events; null for others, and while it isn't open.</summary>
    static DateTime? EndOf(AttendCode calendar, RequestContext context) =>
        calendar switch
        {
            AttendCode.MonthlyAttend => context.Month.AddMonths(1),
            AttendCode.EventAttend
                when context.EventBegin.AddDays(EventDay) is var begin
                    && begin <= context.Now
                    && context.Now < begin.AddDays(EventDays) => begin.AddDays(EventDays),
            _ => null,
        };
}

sealed partial class RequestContext
{
    /// <summary>
    /// Takes the client's count of seconds in the game today. It only grows, and not faster than the time since the last report
    /// at the highest speed of a battle.
    /// </summary>
    public void TakePlayTime(int seconds)
    {
        var since = new[] { Account.PlayTimeTold, Data.CreateDate, Today + DayBegin }.Max();
        int passed = Math.Max(0, (int)(Now - since).TotalSeconds);
        int before = Data.DailyData.PlayTime;
        Data.DailyData.PlayTime = Math.Clamp(seconds, before, before + TopSpeed * passed);
        Account.PlayTimeTold = Now;
    }

    const int TopSpeed = 2;
}

sealed partial class Account
{
    public DateTime PlayTimeTold;
}
