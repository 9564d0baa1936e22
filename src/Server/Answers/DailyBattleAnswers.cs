/*
 * Runs daily battles, either flown as a start and an end or settled at once as a quick flight.
 * Both ways pass CheckEntry first, and Enter then books the entries and the fuel. The start only
 * checks the fuel and stores its price with the battle; the end takes it. A first clear also draws
 * a preview of rewards, which unlocks quick flights and is what the next one pays out. Progress is
 * kept per group and era in the account, while today's entries are in DailyData.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Daily battles: each kind on its weekdays, with a few entries.</summary>
static class DailyBattleAnswers
{
    public static S2C_DailyBattleStart Answer(C2S_DailyBattleStart request, RequestContext context)
    {
        var (stage, group) = Find(request.RecordID);
        CheckEntry(context, stage, group);
        // Bonuses can change the price, so the check uses the changed price and not the stage's
        // plain NeedPlayToken.
        int fuel = BonusesFor(context, group).Fuel(stage.NeedPlayToken);
        Refusal.Unless(context.Data.PlayToken >= fuel, Result.SE_ShortPlayToken);
        context.CheckSquad(request.ShipList, new DailyBattleSortie(stage) { Account = context.Data });
        // The price is stored with the battle, so the end takes what was checked here, even if
        // other bonuses apply by then.
        context.BeginBattle(PLAY_DATA.PLAYMODE.DAILY_BATTLE, stage.Id, request.ShipList).Fuel = fuel;
        return new S2C_DailyBattleStart { RecordID = $"{stage.Id}" };
    }

    public static S2C_DailyBattleEnd Answer(C2S_DailyBattleEnd request, RequestContext context)
    {
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.DAILY_BATTLE, request, request.Clear);
        // The stage comes from the stored battle, not from the request, so the rewards belong to
        // the battle that was begun.
        var (stage, group) = Find($"{battle.Stage}");
        var state = StateOf(context, group);
        // Enter runs before the test for a clear, so a lost battle also goes through the booking
        // of entries and fuel. The reply holds the state object itself, and changes made to it
        // below are still sent.
        var reply = new S2C_DailyBattleEnd
        {
            RecordID = $"{stage.Id}",
            RewardedList = Enter(context, group, context.EntriesFlown, battle.Fuel),
            DailyData = state,
        };
        if (!request.Clear)
            return reply;
        var era = state.GetEraData(stage.Era);
        // This must be read before StageID is raised. With StageID 4, clearing stage 5 is a first
        // clear and sets 5; clearing 5 again isn't, and clearing 3 later leaves 5 in place.
        reply.SetClear(isFirst: era.StageID < stage.Id);
        era.StageID = Math.Max(era.StageID, stage.Id);
        var bonuses = BonusesFor(context, group);
        reply.RewardedList.AddRange(Experience(stage, bonuses));
        reply.ExRewardedList = bonuses.DrawAll(stage.RewardGroupId);
        reply.EventInfoList = bonuses.Applied;
        context.Collect(stage, request, reply);
        (reply.GuildExp, reply.GuildContrib) = context.ServeGuild(stage.GuildExp, stage.ContributionExp);
        // TryAdd keeps a preview that is already there, so flying the battle again doesn't replace
        // the goods that the player has been shown.
        era.PreReward.TryAdd($"{stage.Id}", Preview(context, stage));
        return reply;
    }

    /// <summary>Gives the rewards of a quick flight in a cleared battle. The player has seen before what it will bring.</summary>
    public static S2C_DailyBattle Answer(C2S_DailyBattle request, RequestContext context)
    {
        var (stage, group) = Find(request.RecordID);
        CheckEntry(context, stage, group);
        var state = StateOf(context, group);
        var era = state.GetEraData(stage.Era);
        // In this class a preview is first stored after a clear, so a missing one means that the
        // stage hasn't been cleared.
        if (!era.PreReward.TryGetValue($"{stage.Id}", out var rewards))
            throw new Refusal(Result.SE_NotStageClear);
        // This comes after the checks above, so a request that they refuse doesn't end a running
        // battle.
        context.GiveUpBattle();
        var bonuses = BonusesFor(context, group);
        var goods = Enter(context, group, entries: 1, bonuses.Fuel(stage.NeedPlayToken));
        goods.AddRange(Experience(stage, bonuses));
        // The old preview is already held in rewards, so it can be replaced here by the one for
        // the next flight.
        era.PreReward[$"{stage.Id}"] = Preview(context, stage);
        var (exp, contribution) = context.ServeGuild(stage.GuildExp, stage.ContributionExp);
        // The goods of the preview are given as often as DrawCount says, without a new draw: with
        // a count of 2, the same goods come twice.
        return new S2C_DailyBattle
        {
            GuildExp = exp,
            GuildContrib = contribution,
            RewardedList = goods,
            ExRewardedList =
            [
                .. Enumerable.Repeat(rewards, bonuses.DrawCount()).SelectMany(static it => it).SelectMany(context.Give),
            ],
            DailyData = state,
        };
    }

    public static S2C_DailyBattleCharge Answer(C2S_DailyBattleCharge request, RequestContext context)
    {
        if (!Tables.dataDailyBattleGroup.dic.TryGetValue(Utility.ToId(request.RecordID), out var group))
            throw new Refusal(Result.SE_DataMismatchStage);
        var today = context.Data.DailyData;
        // Charges and plays are both keyed by the group's id, so a refill concerns one group and
        // not the other daily battles.
        var paid = context.RefillEntries(
            group.ChargerId,
            $"{group.GroupId}",
            today.DailyBattleChargeList,
            today.DailyBattlePlayList
        );
        return new S2C_DailyBattleCharge { Pay = paid, DailyData = StateOf(context, group) };
    }

    /// <summary>
    /// Both the stage and its group must be in the tables; callers can use the pair without null
    /// checks.
    /// </summary>
    static (DAILY_BATTLE_STAGE_DATA, DAILY_BATTLE_GROUP_DATA) Find(string? id) =>
        Tables.dataDailyBattleStage.dic.TryGetValue(Utility.ToId(id), out var stage)
        && Tables.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group)
            ? (stage, group)
            : throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>
    /// Guards both the start and the quick flight, and changes no counts itself.
    /// </summary>
    static void CheckEntry(RequestContext context, DAILY_BATTLE_STAGE_DATA stage, DAILY_BATTLE_GROUP_DATA group)
    {
        Refusal.Unless(Tables.ContentsOpen(group.Content, context.Data), Result.SE_NotOpenedStageGroup);
        Refusal.Unless(group.IsOpenOn(context.Now), Result.SE_MismatchWeekDay);
        // StageID is the highest stage cleared in this era, so ids must rise in the order of
        // unlocking. A stage whose UnlockStage is 0 is open from the beginning.
        Refusal.Unless(
            StateOf(context, group).GetEraData(stage.Era).StageID >= stage.UnlockStage,
            Result.SE_NotPrevStageClear
        );
        // With an EnterCount of 3, counts 0 to 2 pass and 3 is refused.
        Refusal.Unless(
            context.Data.DailyData.GetDailyBattlePlayCount($"{group.GroupId}") < group.EnterCount,
            Result.SE_MaxStagePlay
        );
    }

    /// <summary>Counts a flight and takes its fuel. The result tells the new amount of fuel.</summary>
    /// <param name="entries">The entries of today that the flight uses.</param>
    static List<P_RewardedData> Enter(RequestContext context, DAILY_BATTLE_GROUP_DATA group, int entries, int price)
    {
        var plays = context.Data.DailyData.DailyBattlePlayList;
        plays[$"{group.GroupId}"] = plays.GetValueOrDefault($"{group.GroupId}") + entries;
        context.Push(RenewalType.RenewalDailyData, context.Data.DailyData);
        context.Count(QUEST_DATA_LIST.CODE.DailyBattlePlay);
        var fuel = context.Pay(RewardType.PlayToken, price);
        // The entry goes out among the rewards, where the price must not look like an amount
        // gained.
        fuel.Stack = 0;
        return [fuel];
    }

    static List<P_RewardedData> Experience(DAILY_BATTLE_STAGE_DATA stage, Bonuses bonuses) =>
        bonuses.Give(RewardType.Exp, stage.RewardAccountExp, HotTimeEventCodeType.AccountEXPUp);

    /// <summary>
    /// The group's side and type are passed on to select the bonuses, so the price and the rewards
    /// of a group are worked out from the same selection.
    /// </summary>
    static Bonuses BonusesFor(RequestContext context, DAILY_BATTLE_GROUP_DATA group) =>
        new(context, HotTimeEventType.DailyBattleEvent, group.Side, (int)group.Type);

    /// <summary>The player's state in a group of battles. It is created on the first call.</summary>
    static P_DailyBattle StateOf(RequestContext context, DAILY_BATTLE_GROUP_DATA group)
    {
        // The state hangs on the account and not on DailyData, apart from today's counts of plays
        // and charges.
        var state = context.Account.DailyBattle.GetOrAdd($"{group.GroupId}");
        state.GroupID = $"{group.GroupId}";
        return state;
    }

    /// <summary>Draws what the next quick flight will bring, so that the player can see it before.</summary>
    static P_RewardData[] Preview(RequestContext context, DAILY_BATTLE_STAGE_DATA stage) =>
        [.. stage.RewardGroupId.Split('_').Select(it => context.Roll(Utility.ToId(it))).OfType<P_RewardData>()];
}
