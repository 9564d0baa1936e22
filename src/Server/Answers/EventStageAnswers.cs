/*
 * Runs the flights, point rewards and ticket purchases of the running event against one stored
 * state per player. The request handlers first go through State, which refuses an event that isn't
 * running, starts a new state when the event has changed, and refills tickets before anything
 * reads them. A flight spans two requests: the start only checks and begins a battle, and the end
 * takes the tickets and books the points. A skip does both at once. Points then open rewards group
 * by group. The lobby's event list takes its dates from Running as well.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The stages of an event, which is repeated every four weeks. They cost tickets and earn points. In the last days of the event
/// only rewards can be taken.
/// </summary>
static class EventStageAnswers
{
    /// <summary>Tells the lobby of the running event.</summary>
    public static void Announce(RequestContext context)
    {
        // Running gives null when the tables hold no stage event, and then nothing is pushed.
        if (Running(context) is { } running)
            context.Push(RenewalType.RenewalStageEvent, running);
    }

    /// <summary>
    /// Looking at the event is enough to change the account: State creates or replaces the stored
    /// state and refills tickets before it is returned.
    /// </summary>
    public static S2C_EventStageGroupData Answer(C2S_EventStageGroupData request, RequestContext context) =>
        new() { EventStageGroupData = State(context, request.EventID).State };

    /// <summary>
    /// Takes no tickets and counts no entry, as PayTickets runs when the battle ends. The stage's
    /// id goes into the battle, from where the end reads it back.
    /// </summary>
    public static S2C_EventStageStart Answer(C2S_EventStageStart request, RequestContext context)
    {
        var (state, group) = State(context, request.EventID);
        var stage = Find(group, request.RecordID);
        CheckOpen(context, state, stage, count: 1);
        context.CheckSquad(request.ShipList, new EventSortie(stage) { Account = context.Data });
        context.BeginBattle(PLAY_DATA.PLAYMODE.EVENT_STAGE, stage.Id, request.ShipList);
        return new S2C_EventStageStart { EventID = state.EventID, RecordID = $"{stage.Id}" };
    }

    public static S2C_EventStageEnd Answer(C2S_EventStageEnd request, RequestContext context)
    {
        // The stage and the squad come from the battle that was begun, not from this request, so
        // the rewards below belong to what was checked at the start.
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.EVENT_STAGE, request, request.Clear);
        var (state, group) = State(context, request.EventID);
        var stage = Find(group, $"{battle.Stage}");
        var reply = new S2C_EventStageEnd
        {
            RecordID = $"{stage.Id}",
            EventID = state.EventID,
            StageData = RequestContext.StateOf(state.StageList, stage),
            Pay = PayTickets(context, state, stage, count: 1, context.EntriesFlown),
        };
        // A lost battle ends here. Its tickets are already paid and its entries counted, since
        // PayTickets ran while the reply was built, but it earns no points or rewards.
        if (!request.Clear)
            return reply;
        // Has to come before Clear is set in the next line, or no clear would count as the first
        // one.
        reply.SetClear(isFirst: !reply.StageData.Clear);
        reply.StageData.Clear = true;
        context.RewardStars(stage, request, reply.StageData, reply);
        reply.RewardedList = context.Give(RewardType.Exp, 0, stage.Reward_Account_Exp);
        reply.ExRewardedList = context.DrawAll(stage.RewardGroupId);
        (reply.GuildExp, reply.GuildContrib) = context.ServeGuild(stage.GuildExp, stage.ContributionExp);
        context.Collect(stage, request, reply);
        reply.AddEventPoint = stage.EventPoint;
        // The bonus is a percentage of the stage's points, rounded down: with 50 points and ships
        // that add up to 15, 50 * 15 / 100 gives 7.
        reply.AddBonusEventPoint = Bonus(group, stage, battle.Squad);
        state.EventPoint += reply.AddEventPoint + reply.AddBonusEventPoint;
        return reply;
    }

    /// <summary>
    /// Flies a stage several times without a battle. All flights must be possible together:
    /// CheckOpen weighs the whole count against entries and tickets before anything is paid.
    /// </summary>
    public static S2C_EventStageSkip Answer(C2S_EventStageSkip request, RequestContext context)
    {
        var (state, group) = State(context, request.EventID);
        var stage = Find(group, request.RecordID);
        CheckOpen(context, state, stage, request.Count);
        var played = RequestContext.StateOf(state.StageList, stage);
        context.CheckSkip(played, request.Count);
        // No battle vouches for these ships, so those that the player doesn't own are left out and
        // bring no bonus.
        var ships = request.ShipList.Where(context.Data.ShipList.ContainsKey);
        // The bonus is rounded for one flight and then multiplied, so that skipping pays as much
        // as flying: a bonus of 7 gives 21 for three flights, even if the exact share was 7.5.
        var reply = new S2C_EventStageSkip
        {
            EventID = state.EventID,
            RecordID = $"{stage.Id}",
            StageData = played,
            Pay = [PayTickets(context, state, stage, request.Count, entries: request.Count)],
            AddEventPoint = stage.EventPoint * request.Count,
            AddBonusEventPoint = Bonus(group, stage, ships) * request.Count,
        };
        (reply.GuildExp, reply.GuildContrib) = context.ServeGuild(
            stage.GuildExp * request.Count,
            stage.ContributionExp * request.Count
        );
        // Each flight draws its own rewards and gets its own entry in both lists, unlike points
        // and guild values, which are simply multiplied.
        for (int i = 0; i < request.Count; i++)
        {
            reply.RewardedList.Add(context.Give(RewardType.Exp, 0, stage.Reward_Account_Exp));
            reply.ExRewardedList.Add(context.DrawAll(stage.RewardGroupId));
        }
        state.EventPoint += reply.AddEventPoint + reply.AddBonusEventPoint;
        return reply;
    }

    /// <summary>
    /// Gives rewards for points. When all rewards of a group are taken, the next group begins; the last one is repeated.
    /// </summary>
    public static S2C_EventStageGroupReward Answer(C2S_EventStageGroupReward request, RequestContext context)
    {
        var (state, group) = State(context, request.EventID);
        var reply = new S2C_EventStageGroupReward { EventID = state.EventID, StageGroupData = state };
        foreach (string id in request.RewardRecordIDList)
        {
            var row = Tables.dataEventStageReward.dic.GetValueOrDefault(Utility.ToId(id));
            // An unknown id has no row, and null equals no group, so it is refused here like a
            // reward of another group.
            Refusal.Unless(row?.GroupID == state.RewardGroup, Result.SE_MismatchEventRewardGroup);
            // Con_EventPoint is a threshold, not a price: taking a single reward leaves the points
            // as they are.
            Refusal.Unless(state.EventPoint >= row.Con_EventPoint, Result.SE_ShortEventPoint);
            // Add is false for an id that is already in the set, which also catches one that is
            // listed twice in the same request.
            Refusal.Unless(state.RewardedList.Add(id), Result.SE_AlreadyRewardedEventStage);
            reply.RewardedList.AddRange(context.Give(row.RewardType, row.Value, row.Stack));
        }
        var all = Tables.dataEventStageReward.dic.Values.Where(it => it.GroupID == state.RewardGroup).ToArray();
        if (state.RewardedList.Count == all.Length)
        {
            // With groups 1, 2, 3 and group 3 finished, the index is 2 and next is 3, which
            // Math.Min below brings back to 2, so group 3 begins again. A group that isn't in the
            // list gives -1 + 1, the first one.
            int next = Array.IndexOf(group.RewardGroupIds, state.RewardGroup) + 1;
            // Only now are points used up, by the highest threshold; the rest counts for the next
            // group. With thresholds 100, 300 and 500, a player with 620 points keeps 120.
            state.EventPoint -= all.Max(static it => it.Con_EventPoint);
            state.RewardGroup = group.RewardGroupIds[Math.Min(next, group.RewardGroupIds.Length - 1)];
            state.RewardedList.Clear();
        }
        return reply;
    }

    public static S2C_ChargeEventStage Answer(C2S_ChargeEventStage request, RequestContext context)
    {
        var (state, group) = State(context, request.EventID);
        var stage = Find(group, request.RecordID);
        // More entries are only of use for flights, so they can't be bought once only rewards are
        // left to take.
        CheckTime(context, state);
        var today = context.Data.DailyData;
        var paid = context.RefillEntries(
            stage.ChargeID,
            $"{stage.Id}",
            today.EventStageChargeList,
            today.EventStagePlayList
        );
        return new S2C_ChargeEventStage { EventID = state.EventID, Pay = paid };
    }

    public static S2C_ChargeEventTicket Answer(C2S_ChargeEventTicket request, RequestContext context)
    {
        var (state, _) = State(context, request.EventID);
        CheckTime(context, state);
        var charge = Tables.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.EventTicket);
        // Passed by reference, so the purchase is counted in the daily data, and the reply below
        // reports the new number.
        var paid = context.BuyCharge(charge, ref context.Data.DailyData.EventTicketCharge);
        // Compares the tickets before the purchase is added, so a pack may exceed the limit: with
        // a limit of 10, a player with 9 can still buy 5 and has 14.
        Refusal.Unless(state.EventTicket < Tables.dataSystem.GetMaxEventTicket(), Result.SE_MaxEventTicket);
        state.EventTicket += charge.ChargeReward;
        return new S2C_ChargeEventTicket
        {
            EventID = state.EventID,
            Pay = paid,
            RewardedData = TicketEntry(state, charge.ChargeReward),
            DailyEventTicketCharge = context.Data.DailyData.EventTicketCharge,
        };
    }

    /// <summary>
    /// Builds a new object on each call from the context's dates. The event's id is its first day,
    /// so each repetition gets another id although the table row stays the same. EndDate closes the
    /// flights, EndRewardDate the rewards.
    /// </summary>
    internal static P_StageEventData? Running(RequestContext context)
    {
        var row = Tables.dataEvent.dicEventStageGroup.Values.FirstOrDefault();
        return row is null
            ? null
            : new P_StageEventData
            {
                BeginDate = context.EventBegin,
                EndDate = context.EventClose,
                EndRewardDate = context.EventEnd,
                EventID = $"{context.EventBegin:yyyyMMdd}",
                EventRecordID = $"{row.Id}",
            };
    }

    /// <summary>Whether the player has earned rewards of the running event that aren't taken yet.</summary>
    internal static bool HasRewards(RequestContext context, P_StageEventData running) =>
        context.Account.EventStages is { } state
        && state.EventID == running.EventID
        && Tables.IsHaveEventStageReward(state);

    /// <summary>The player's state in the running event. It replaces that in the last one.</summary>
    static (P_EventStageGroupData State, EVENT_STAGE_GROUP_DATA Group) State(RequestContext context, string? id)
    {
        // A client that still shows the last event sends its old id and is refused here, before
        // the stored state is touched.
        if (
            Running(context) is not { } running
            || running.EventID != id
            || !Tables.dataEvent.dic.TryGetValue(Utility.ToId(running.EventRecordID), out var row)
            || !Tables.dataEventStageGroup.dic.TryGetValue(row.TypeValue, out var group)
        )
            throw new Refusal(Result.SE_MismatchEventStage);
        // A new event drops the points, cleared stages and taken rewards of the last one, and
        // starts with full tickets and the first reward group.
        if (context.Account.EventStages is not { } state || state.EventID != id)
            context.Account.EventStages = state = new P_EventStageGroupData
            {
                EventID = running.EventID,
                EventStageGroupID = $"{group.GroupId}",
                EventTicket = MostTickets,
                NextEventTicketTime = context.Now,
                RewardGroup = group.RewardGroupIds.FirstOrDefault(),
            };
        // After the machine's clock was ahead, stored dates have moved back with it.
        state.BeginDate = running.BeginDate;
        // CheckTime compares with this stored date, so it must be renewed before the state is
        // returned.
        state.EndDate = running.EndDate;
        state.EndRewardDate = running.EndRewardDate;
        // Done on each access, so the ticket checks and payments that follow work with the current
        // number.
        context.Refill(
            ref state.EventTicket,
            ref state.NextEventTicketTime,
            MostTickets,
            Tables.dataSystem.GetInt("EventTicketRecoveryTime", 3600000)
        );
        return (state, group);
    }

    /// <summary>
    /// The limit for refilling and the stock at the start of an event. Bought tickets have their
    /// own limit, GetMaxEventTicket.
    /// </summary>
    static int MostTickets => Tables.dataSystem.GetInt("EventTicketRecoveryMax", 5);

    /// <summary>
    /// The stage must belong to the group of the running event; the id of another event's stage is
    /// refused although the table has it.
    /// </summary>
    static EVENT_STAGE_DATA Find(EVENT_STAGE_GROUP_DATA group, string? id) =>
        Tables.dataEventStage.dic.TryGetValue(Utility.ToId(id), out var stage)
        && stage.EventStageGroupID == group.GroupId
            ? stage
            : throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>Refuses flights, and all that is only of use for them, in the last days of the event.</summary>
    static void CheckTime(RequestContext context, P_EventStageGroupData state) =>
        Refusal.Unless(context.Now <= state.EndDate, Result.SE_MismatchEventStage);

    /// <summary>
    /// Only checks and changes nothing; PayTickets does the booking.
    /// </summary>
    static void CheckOpen(RequestContext context, P_EventStageGroupData state, EVENT_STAGE_DATA stage, int count)
    {
        context.CheckOpen(UNLOCK_CONTENTS.EventStage);
        CheckTime(context, state);
        // An UnlockStage of 0 means that no other stage has to be cleared first. A stage that was
        // never flown has no entry in the list and counts as not cleared.
        Refusal.Unless(
            stage.UnlockStage == 0 || state.StageList.GetValueOrDefault($"{stage.UnlockStage}")?.Clear == true,
            Result.SE_NotPrevStageClear
        );
        var today = context.Data.DailyData;
        // Today's entries and the wanted flights must fit together: with an EnterCount of 3 and 2
        // already used, one more passes and two are refused.
        Refusal.Unless(today.GetEventStagePlayCount($"{stage.Id}") + count <= stage.EnterCount, Result.SE_MaxStagePlay);
        Refusal.Unless(state.EventTicket >= stage.NeedEventTicket * count, Result.SE_ShortEventTicket);
    }

    /// <summary>Takes the tickets for flights, and counts them.</summary>
    /// <param name="count">The number of flights.</param>
    /// <param name="entries">The entries of today that they use.</param>
    static P_RewardedData PayTickets(
        RequestContext context,
        P_EventStageGroupData state,
        EVENT_STAGE_DATA stage,
        int count,
        int entries
    )
    {
        int price = stage.NeedEventTicket * count;
        // Checked again because the end of a battle doesn't go through CheckOpen, and the tickets
        // may have been spent since the start.
        Refusal.Unless(state.EventTicket >= price, Result.SE_ShortEventTicket);
        state.EventTicket -= price;
        var plays = context.Data.DailyData.EventStagePlayList;
        // Entries may differ from flights, so the daily limit grows by entries, while the quest
        // below counts flights. The push comes after this so that it carries the new number.
        plays[$"{stage.Id}"] = plays.GetValueOrDefault($"{stage.Id}") + entries;
        context.Push(RenewalType.RenewalDailyData, context.Data.DailyData);
        context.Count(QUEST_DATA_LIST.CODE.EventStagePlay, count);
        return TicketEntry(state, price);
    }

    /// <summary>The entry of a reply for tickets that were bought or spent, with the new state.</summary>
    static P_RewardedData TicketEntry(P_EventStageGroupData state, int count) =>
        new()
        {
            Type = RewardType.EventTicket,
            Stack = count,
            Object = Json.Write(
                new EventTicketReward
                {
                    EventTicket = state.EventTicket,
                    NextEventTicketTime = state.NextEventTicketTime,
                }
            ),
        };

    /// <summary>The additional points for ships that the event prefers.</summary>
    static int Bonus(EVENT_STAGE_GROUP_DATA group, EVENT_STAGE_DATA stage, IEnumerable<string> ships) =>
        stage.EventPoint
        * ships.Sum(it => Tables.dataEventStageShipBonus.GetShipBonusRecordId(group.ShipBonusGroupId, Utility.ToId(it)))
        / 100;
}

sealed partial class Account
{
    /// <summary>The player's state in the last event that the player has looked at; null before the first one.</summary>
    public P_EventStageGroupData? EventStages;
}
