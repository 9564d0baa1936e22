using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The events with missions, which are repeated every four weeks. Missions bring points, and these bring further rewards.
/// </summary>
static class MissionEventAnswers
{
    public static void Begin(RequestContext context) => Renew(context);

    public static void NewDay(RequestContext context) => Renew(context);

    /// <summary>Gives the events the days again that they have in the player's calendar.</summary>
    public static void TurnBack(RequestContext context)
    {
        foreach (var running in context.Data.MissionEventList.Values)
            if (Tables.dataEvent.dic.TryGetValue(Utility.ToId(running.EventRecordID), out var row))
            {
                var today = MakeEvent(row, context);
                running.BeginDate = today.BeginDate;
                running.EndDate = today.EndDate;
                running.EndRewardDate = today.EndRewardDate;
            }
        Renew(context);
    }

    public static void Count(RequestContext context, QUEST_DATA_LIST.CODE what, int count)
    {
        // A flight that began in time still counts if the event ends before it.
        var when = context.FlownSince ?? context.Now;
        foreach (var running in context.Data.MissionEventList.Values.Where(it => it.EndDate > when))
        {
            var moved = running.MissionList.FindAll(it => !it.Rewarded && Row(it)?.MissionCode == what);
            foreach (var mission in moved)
                mission.Count += count;
            if (moved.Count > 0)
                Tell(context);
        }
    }

    /// <summary>Finishes the missions that ask for improvements when there are none left.</summary>
    public static void After(RequestContext context)
    {
        foreach (var running in context.Data.MissionEventList.Values.Where(it => it.EndDate > context.Now))
        foreach (var mission in running.MissionList)
            if (
                Row(mission) is { } row
                && mission.Count < row.MissionCodeCount
                && Shipyard.IsBeyond(row.MissionCode, context.Data)
            )
            {
                mission.Count = row.MissionCodeCount;
                Tell(context);
            }
    }

    /// <summary>Gives the rewards of missions. The request names them by their indices.</summary>
    public static S2C_MissionEventReward Answer(C2S_MissionEventReward request, RequestContext context)
    {
        var reply = new S2C_MissionEventReward();
        foreach (var (id, places) in request.MissionList)
        {
            var running = Find(context, id);
            foreach (int place in places ?? [])
            {
                if (running.MissionList.ElementAtOrDefault(place) is not { } mission || Row(mission) is not { } row)
                    throw new Refusal(Result.SE_DataMismatchQuest);
                Refusal.Unless(!mission.Rewarded, Result.SE_AlreadyRewardedQuest);
                Refusal.Unless(mission.Count >= row.MissionCodeCount, Result.SE_NotFinishedQuest);
                mission.Rewarded = true;
                running.Gage += row.MissionExp;
                foreach (var reward in row.m_Rewards)
                    reply.RewardedList.AddRange(context.Give(reward.RewardType, reward.RecordId, reward.Stack));
            }
            reply.MissionEventList.Add(running);
        }
        return reply;
    }

    public static S2C_MissionEventGageReward Answer(C2S_MissionEventGageReward request, RequestContext context)
    {
        var running = Find(context, request.EventID);
        var step = running.GageRewardList.ElementAtOrDefault(request.GageIndex);
        Refusal.Unless(step?.NeedGage <= running.Gage, Result.SE_ShortEventPoint);
        Refusal.Unless(!step.Rewarded, Result.SE_AlreadyRewarded);
        step.Rewarded = true;
        return new S2C_MissionEventGageReward
        {
            RewardedList = [.. step.RewardList.SelectMany(context.Give)],
            MissionEventData = running,
        };
    }

    /// <summary>Whether an event lasts for a week only.</summary>
    public static bool IsOfWeek(P_MissionEventData running) =>
        Tables.dataEvent.dic.TryGetValue(Utility.ToId(running.EventRecordID), out var row) && WeekOf(row) > 0;

    // The event's row names the last reward for points. The ids of the others are this id and one more digit; their condition is
    // the number of points.
    const int StepsPerEvent = 10;

    // The ids of missions begin with the week of their event: 1 to 99 in week 0, 101 to 199 in week 1.
    const int MissionsPerWeek = 100;

    const int DaysOfWeek = 7;

    /// <summary>The week in which an event begins, counted from 0. In week 0 the event begins that lasts as long as all.</summary>
    static int WeekOf(EVENT_DATA row) => row.TypeValue;

    static EVENT_MISSION_DATA? Row(P_MissionData mission) =>
        Tables.dataEventMission.dic.GetValueOrDefault(Utility.ToId(mission.RecordID));

    static P_MissionEventData Find(RequestContext context, string? id) =>
        context.Data.MissionEventList.TryGetValue(id ?? "", out var running) && running.EndRewardDate > context.Now
            ? running
            : throw new Refusal(Result.SE_DataMismatchQuest);

    /// <summary>Sends all events, because one action can count for several.</summary>
    static void Tell(RequestContext context) =>
        context.Push(RenewalType.RenewalMissionEventList, context.Data.MissionEventList.Values);

    /// <summary>Drops events that don't run today, and begins those that are due.</summary>
    static void Renew(RequestContext context)
    {
        var all = context.Data.MissionEventList;
        var now = context.Now;
        string[] over =
        [
            .. all.Values.Where(it => it.BeginDate > now || it.EndRewardDate <= now).Select(static it => it.EventID),
        ];
        foreach (string id in over)
            all.Remove(id);
        if (over.Length > 0)
            context.Push(RenewalType.RenewalDeleteMissionEventList, over);
        foreach (var row in Tables.dataEvent.dic.Values)
            // Each runs once at a time, also if the clock has gone back and with it the day on which events begin.
            if (
                row.type == EVENT_DATA_LIST.EVENT_TYPE.MissionType
                && all.Values.All(it => it.EventRecordID != $"{row.Id}")
                && MakeEvent(row, context) is var next
                && next.BeginDate <= now
                && now < next.EndDate
            )
            {
                all.Add(next.EventID, next);
                Tell(context);
            }
    }

    /// <summary>An event with its missions and rewards, at its time among the present events.</summary>
    static P_MissionEventData MakeEvent(EVENT_DATA row, RequestContext context)
    {
        int week = WeekOf(row);
        var begin = context.EventBegin.AddDays(week * DaysOfWeek);
        var end = week > 0 ? begin.AddDays(DaysOfWeek) : context.EventClose;
        EVENT_MISSION_DATA[] missions =
        [
            .. Tables.dataEventMission.dic.Values.Where(it => it.Id / MissionsPerWeek == week),
        ];
        var next = new P_MissionEventData
        {
            BeginDate = begin,
            EndDate = end,
            EndRewardDate = end.AddDays(RequestContext.RewardDays),
            // With the row: the day on which another event once began can come again after the clock has gone back.
            EventID = $"m{row.Id}-{begin:yyyyMMdd}",
            EventRecordID = $"{row.Id}",
            MissionList = [.. missions.Select(static it => new P_MissionData { RecordID = $"{it.Id}" })],
        };
        int most = missions.Sum(static it => it.MissionExp);
        foreach (var (id, reward) in Tables.dataEventReward.dic)
            if (id == row.RewardID || id / StepsPerEvent == row.RewardID)
                next.GageRewardList.Add(
                    new P_MissionEventData.GageReward
                    {
                        NeedGage = id == row.RewardID ? most : reward.ConditionValue,
                        RewardList = [P_RewardData.Of(reward.RewardType, reward.Value, reward.Stack)],
                    }
                );
        next.GageRewardList.Sort(static (one, other) => one.NeedGage.CompareTo(other.NeedGage));
        return next;
    }
}
