using Vimra.Game;

namespace Vimra.Server;

/// <summary>The event that rewards spent fuel. The game's own pilots count for the common reward, too.</summary>
static class SpendingAnswers
{
    public static void Announce(RequestContext context)
    {
        if (Running(context) is not { } running)
            return;
        context.Push(RenewalType.RenewalResEventList, new[] { running });
    }

    public static void Count(RequestContext context, QUEST_DATA_LIST.CODE what, int count)
    {
        if (what != QUEST_DATA_LIST.CODE.PTConsume || context.Now > context.EventClose)
            return;
        var spent = State(context);
        spent.CntPerDay += count;
        spent.CntPeriod += count;
    }

    public static S2C_ResEvent Answer(C2S_ResEvent request, RequestContext context)
    {
        Refusal.Unless(Running(context)?.ID == request.ID, Result.SE_NotFoundResEvent);
        var spent = State(context);
        return new S2C_ResEvent
        {
            ID = request.ID,
            Data = spent,
            Chart =
            [
                .. context
                    .Others()
                    .Prepend(context.Account)
                    .OrderByDescending(it => SpentBy(it, context))
                    .Take(Listed)
                    .Select(static it => new P_ResEventUser { Name = it.Data.Name, CC = it.Data.CountryCode }),
            ],
        };
    }

    public static S2C_ResEventReward Answer(C2S_ResEventReward request, RequestContext context)
    {
        var running = Running(context);
        Refusal.Unless(running is not null && running.ID == request.ID, Result.SE_NotFoundResEvent);
        var spent = State(context);
        var rule = request.Personal ? running.Personal : running.Total;
        long open = request.Personal ? spent.CntPeriod - spent.PreReward : spent.CntTotal - spent.PreRewardTotal;
        Refusal.Unless(open >= rule.PerCnt, Result.SE_AlreadyRewarded);
        if (request.Personal)
            spent.PreReward += rule.PerCnt;
        else
            spent.PreRewardTotal += rule.PerCnt;
        var gift = rule.Base!;
        return new S2C_ResEventReward
        {
            ID = request.ID,
            Personal = request.Personal,
            CntPerDay = spent.CntPerDay,
            CntPeriod = spent.CntPeriod,
            CntTotal = spent.CntTotal,
            PreReward = spent.PreReward,
            PreRewardTotal = spent.PreRewardTotal,
            RewardList = context.Give(gift.Type, Utility.ToId(gift.RecordID), gift.Stack),
        };
    }

    /// <summary>The player's progress in the running event, by its id. The replies of the chat bring it.</summary>
    public static OrderedDictionary<string, P_ResEventData> Counts(RequestContext context) =>
        Running(context) is { } running ? new() { [$"{running.ID}"] = State(context) } : [];

    // The number of players on the list of those who have spent most.
    const int Listed = 5;

    // The fuel that one of the game's own pilots spends on each visit.
    const int FuelAVisit = 120;

    static P_ResourceEvent? Running(RequestContext context)
    {
        var row = Tables.dataEvent.dic.Values.FirstOrDefault(static it =>
            it.type == EVENT_DATA_LIST.EVENT_TYPE.ConsumeType
        );
        return row is null
            ? null
            : new P_ResourceEvent
            {
                // Only one such event runs at a time.
                ID = 1,
                EventID = row.Id,
                BeginDate = context.EventBegin,
                EndDate = context.EventClose,
                GetRewardEnd = context.EventEnd,
                CostRes = RewardType.PlayToken,
                RewImg = "cases/caseown/caseall",
                PopOp = PopupOption.Daily,
                Personal = { PerCnt = 100, Base = P_RewardData.Of(RewardType.Money, 0, 3000) },
                Total = { PerCnt = 15000, Base = P_RewardData.Of(RewardType.Cash, 0, 10) },
            };
    }

    /// <summary>The player's spending. It begins anew with each event, and its count for the day with each day.</summary>
    static P_ResEventData State(RequestContext context)
    {
        if (context.Account.Spent is not { } spent || spent.Since != context.EventBegin)
            context.Account.Spent = spent = new() { Since = context.EventBegin };
        if (spent.Day != context.Today)
        {
            spent.Counts.CntPerDay = 0;
            spent.Day = context.Today;
        }
        // The sum falls when the next event of another player begins, or with a deleted account. The progress stays then.
        long all = spent.Counts.CntPeriod + context.Others().Sum(it => SpentBy(it, context));
        spent.Counts.CntTotal = Math.Max(spent.Counts.CntTotal, all);
        return spent.Counts;
    }

    /// <summary>
    /// The fuel that an account has spent: one of the game's own pilots since the player's event began, another player in the
    /// last event of their own.
    /// </summary>
    static long SpentBy(Account account, RequestContext context)
    {
        if (account.Pilot is not { } pilot)
            return account.Spent?.Counts.CntPeriod ?? 0;
        var until = context.Now < context.EventClose ? context.Now : context.EventClose;
        return (long)((until - context.EventBegin).TotalDays * pilot.Visits * FuelAVisit);
    }
}

sealed partial class Account
{
    /// <summary>The player's spending in the last event; null before the first one.</summary>
    public Spending? Spent;
}

/// <summary>The spending of a player since an event began.</summary>
sealed class Spending
{
    public P_ResEventData Counts = new();

    /// <summary>The beginning of the event.</summary>
    public DateTime Since;

    /// <summary>The game's day to which the count of today belongs.</summary>
    public DateTime Day;
}
