using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Gifts for playing at certain hours, for time in the game and for power.</summary>
static class GiftAnswers
{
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
        // The first step of a side is its start, without a reward. A player who has taken none stands there.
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

    const int FuelAsGift = 20;

    /// <summary>The hours at which fuel is given away, by the server's clock.</summary>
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
                RewardList = [P_RewardData.Of(RewardType.PlayToken, 0, FuelAsGift)],
            };
    }

    static bool Is(AP_REWARDS_DATA step, string? id) => step.Id != 0 && $"{step.Id}" == id;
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

    // The seconds of the game that pass in a real one at most.
    const int TopSpeed = 2;
}

sealed partial class Account
{
    /// <summary>The time of the client's last report about its time in the game.</summary>
    public DateTime PlayTimeTold;
}
