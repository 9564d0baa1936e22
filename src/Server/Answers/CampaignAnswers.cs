/*
 * Runs the campaign, from opening chapters to paying out flights. A battle takes two requests: the
 * start checks stage, squad, entries and fuel and notes the price, and the end pays it, counts the
 * entry and gives the rewards. Quick flights pay and are rewarded within one request, through the
 * same Reward. The account's Chapters hold the state of single stages, while StageGroupStateList
 * holds the progress of whole chapters. Advance brings the second up to date from the first and
 * then calls OpenChapters, as a cleared stage may meet the condition of another chapter.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The campaign: its chapters open one after the other, each stage costs fuel and has its entries a day.</summary>
static class CampaignAnswers
{
    /// <summary>
    /// Chapters whose condition is met already get their state here, without waiting for a stage to
    /// be cleared.
    /// </summary>
    public static void Begin(RequestContext context) => OpenChapters(context);

    /// <summary>
    /// Only the two daily counters go back to 0. Cleared stages, stars and claimed chapter rewards
    /// stay.
    /// </summary>
    public static void NewDay(RequestContext context)
    {
        foreach (var chapter in context.Account.Chapters.Values)
        foreach (var stage in chapter.StageList.Values)
        {
            stage.DailyPlayCount = 0;
            stage.DailyCharge = 0;
        }
    }

    public static S2C_StageGroupData Answer(C2S_StageGroupData request, RequestContext context)
    {
        int id = Utility.ToId(request.RecordID);
        // Has to come before Chapter, which creates a state for whatever id it is given.
        Refusal.Unless(Tables.dataStageGroup.m_GroupDic.ContainsKey(id), Result.SE_DataMismatchStage);
        return new S2C_StageGroupData { StageGroupData = Chapter(context, id) };
    }

    public static S2C_StageStart Answer(C2S_StageStart request, RequestContext context)
    {
        var stage = Find(request.RecordID);
        Refusal.Unless(Utility.IsUnLockStage(stage.Id, context.Data), Result.SE_NotPrevStageClear);
        context.CheckSquad(request.ShipList, new CampaignSortie(stage) { Account = context.Data });
        Refusal.Unless(EntriesLeft(context, stage) > 0, Result.SE_MaxStagePlay);
        int fuel = BonusesFor(context, stage).Fuel(stage.NeedPlayToken);
        // Only checks that the fuel is there. It is paid when the battle ends.
        Refusal.Unless(context.Data.PlayToken >= fuel, Result.SE_ShortPlayToken);
        // On a stage that allows no companion, the one named in the request is ignored.
        var companion = stage.Is_Friend != 0 ? context.Companion(request.PartyUserID, request.PartyType) : null;
        // The price is kept with the battle, so the end charges what was checked here, even if a
        // fuel bonus has begun or ended in between.
        context.BeginBattle(PLAY_DATA.PLAYMODE.CAMPAIGN, stage.Id, request.ShipList, companion).Fuel = fuel;
        return new S2C_StageStart { RecordID = $"{stage.Id}", PartyUserData = companion };
    }

    /// <summary>Ends a battle. It costs its fuel even if it was lost, and the ships then get a part of the experience.</summary>
    public static S2C_StageEnd Answer(C2S_StageEnd request, RequestContext context)
    {
        // Stage, squad, fuel and companion are taken from the battle noted at the start, not from
        // this request.
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.CAMPAIGN, request, request.Clear);
        var stage = Tables.dataStage.dic[battle.Stage];
        var reply = new S2C_StageEnd
        {
            RecordID = $"{stage.Id}",
            StageData = State(context, stage),
            PartyUserData = battle.Companion,
            Pay = context.Pay(RewardType.PlayToken, battle.Fuel),
        };
        // Counted before the branch for a loss, so a lost battle uses up entries too. StageData is
        // the stored state itself, not just a part of the reply.
        reply.StageData.DailyPlayCount += context.EntriesFlown;
        if (!request.Clear)
        {
            // The result is rounded down: 250 experience at 30 percent give 75, and 99 at 50
            // percent give 49. A loss ends here, without stars, items or progress.
            long percent = Tables.dataSystem.GetInt("StageLoseRewardExp", 0);
            reply.RewardedList = context.TrainShips(battle.Squad, (int)(stage.Reward_Ship_Exp * percent / 100));
            return reply;
        }
        // Must be read before Advance sets Clear. Afterwards each win would look like a repeat,
        // and the rewards of the first clear would not be drawn.
        bool isFirst = !reply.StageData.Clear;
        reply.SetClear(isFirst);
        context.RewardStars(stage, request, reply.StageData, reply);
        // The name of the setting ends in the combo step: step 3 reads ComboScoreBonusPerGrade3.
        reply.ComboMoneyPercent = Tables.dataSystem.GetInt($"ComboScoreBonusPerGrade{request.ComboStep}", 0);
        var bonuses = BonusesFor(context, stage);
        (reply.RewardedList, reply.ExRewardedList) = Reward(
            context,
            stage,
            bonuses,
            battle.Squad,
            isFirst,
            reply.ComboMoneyPercent
        );
        // Holds the bonuses that Reward asked for and found running. One on fuel isn't among them,
        // as the start worked out the price with a Bonuses of its own.
        reply.EventInfoList = bonuses.Applied;
        context.Collect(stage, request, reply);
        (reply.SocialPoint, reply.FriendCoolEndTime) = context.RewardCompanion(battle.Companion);
        // Comes after RewardStars, because Advance counts the stars anew from the stored stages.
        reply.StageGroupStateData = Advance(context, stage);
        context.Count(QUEST_DATA_LIST.CODE.StageClear);
        return reply;
    }

    /// <summary>Gives the rewards of quick flights. The stage must have all its stars.</summary>
    public static S2C_BattleSkip Answer(C2S_BattleSkip request, RequestContext context)
    {
        var stage = Find(request.RecordID);
        var state = State(context, stage);
        // All flights together must fit into what is left of the day. With an EnterCount of 5 and
        // 3 flown, a Count of 2 passes and 3 is refused.
        Refusal.Unless(EntriesLeft(context, stage) >= request.Count, Result.SE_MaxStagePlay);
        // One instance serves the price and all rounds, so they share the same running bonuses and
        // are reported together.
        var bonuses = BonusesFor(context, stage);
        var reply = new S2C_BattleSkip
        {
            RecordID = $"{stage.Id}",
            StageData = state,
            Pay = context.PaySkip(state, bonuses.Fuel(stage.NeedPlayToken), request.Count),
            EventInfoList = bonuses.Applied,
        };
        state.DailyPlayCount += request.Count;
        context.Count(QUEST_DATA_LIST.CODE.StageClear, request.Count);
        for (int i = 0; i < request.Count; i++)
        {
            // Each round draws its items anew and adds one entry to both lists, so equal positions
            // belong to the same flight. The squad is empty, as no ships are sent, and the items
            // are those of a repeated clear.
            var (goods, items) = Reward(context, stage, bonuses, squad: [], isFirst: false);
            reply.RewardedList.Add(goods);
            reply.ExRewardedList.Add(items);
        }
        return reply;
    }

    public static S2C_ChargeStage Answer(C2S_ChargeStage request, RequestContext context)
    {
        var stage = Find(request.RecordID);
        var state = State(context, stage);
        // The counters are passed by reference, so the refill changes the stored state, which is
        // also what the reply shows.
        return new S2C_ChargeStage
        {
            Pay = context.RefillEntries(stage.ChargeID, ref state.DailyCharge, ref state.DailyPlayCount),
            StageData = state,
        };
    }

    /// <summary>Gives a reward for a chapter's stars; <c>RewardStep</c> counts from 0.</summary>
    public static S2C_StageGroupReward Answer(C2S_StageGroupReward request, RequestContext context)
    {
        int id = Utility.ToId(request.GroupID);
        Refusal.Unless(Tables.dataStageGroup.m_GroupDic.TryGetValue(id, out var row), Result.SE_DataMismatchStage);
        // A step outside the list, negative ones included, gives null and is refused.
        var step = row.m_Rewards.ElementAtOrDefault(request.RewardStep);
        Refusal.Unless(step is not null, Result.SE_MaxStageGroupReward);
        var chapter = Chapter(context, id);
        // Stars are compared, not spent. With 10 stars, steps that need 5 and 10 can both be
        // claimed, in any order, but not one that needs 15.
        Refusal.Unless(StarsOf(chapter) >= step.StageGroupReward, Result.SE_ShortStar);
        // Add returns false for a step that is in the set already, so this line both checks the
        // claim and notes it. It follows the other checks so that a refused claim isn't noted.
        Refusal.Unless(chapter.RewardedList.Add(request.RewardStep), Result.SE_AlreadyRewardedStageGroup);
        return new S2C_StageGroupReward
        {
            RewardedData = context.Give(step.RewardType, step.RecordId, step.Stack).FirstOrDefault(),
            StageGroupData = chapter,
        };
    }

    /// <summary>Opens every chapter whose condition is met.</summary>
    public static void OpenChapters(RequestContext context)
    {
        var states = context.Data.StageGroupStateList;
        // The loop only adds states, so a higher count afterwards means that a chapter has opened.
        // Otherwise nothing is pushed.
        int before = states.Count;
        foreach (var chapter in Tables.dataStageGroup.m_GroupDic.Values)
            if (
                !states.ContainsKey($"{chapter.StageGroupID}")
                && Utility.IsUnLockContent(
                    chapter.UnlockCode,
                    chapter.UnlockValue,
                    chapter.UnlockAccountLv,
                    context.Data
                )
            )
                states.Add($"{chapter.StageGroupID}", new() { LastStageRecordID = "" });
        // An answer may open chapters several times, and only the last push is sent: it holds all that have not been begun.
        if (states.Count > before)
            context.Push(
                RenewalType.RenewalStageGroupList,
                new OrderedDictionary<string, P_StageGroupStateData>(
                    states.Where(static it => it.Value.LastStageRecordID is null or "")
                )
            );
    }

    /// <summary>Clears all stages of a chapter, with all their stars.</summary>
    public static void ClearChapter(RequestContext context, STAGE_GROUP_DATA chapter)
    {
        // ClearStage limits the number to the missions that a stage has. A chapter without stages
        // in the table is left as it is.
        foreach (var stage in Tables.dataStage.dicGroup.GetValueOrDefault(chapter.StageGroupID) ?? [])
            ClearStage(context, stage, int.MaxValue);
    }

    /// <summary>Clears a stage with this number of its stars.</summary>
    public static void ClearStage(RequestContext context, STAGE_DATA stage, int stars)
    {
        var state = State(context, stage);
        // Fills the stars from the first one on and takes none away: with 3 missions, a value of 2
        // sets the first two, and a third that was won before stays. With 0 the stage still counts
        // as cleared.
        for (int i = 0; i < Math.Min(stars, state.MissionList.Count); i++)
            state.MissionList[i] = true;
        Advance(context, stage);
    }

    static STAGE_DATA Find(string? id) =>
        Tables.dataStage.dic.GetValueOrDefault(Utility.ToId(id)) ?? throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>
    /// The running bonuses are looked up when the instance is made, and its list of applied ones
    /// starts empty. An answer that reports them has to use one instance throughout.
    /// </summary>
    static Bonuses BonusesFor(RequestContext context, STAGE_DATA stage)
    {
        var chapter = Tables.dataStageGroup.m_GroupDic[stage.StageGroupID];
        return new(context, HotTimeEventType.CampaignEvent, chapter.SideType, chapter.LevelType);
    }

    /// <summary>The player's state in a chapter. It is created on the first call.</summary>
    static P_StageGroupData Chapter(RequestContext context, int id)
    {
        var chapter = context.Account.Chapters.GetOrAdd($"{id}");
        chapter.RecordID = $"{id}";
        // Set on each call and not only at creation, since the stored time would be out of date on
        // a later day.
        chapter.NextResetTime = context.Tomorrow;
        return chapter;
    }

    /// <summary>
    /// Creates the chapter's state too if there is none. Callers change the returned object
    /// directly, and this is how entries and stars are stored.
    /// </summary>
    static P_StageData State(RequestContext context, STAGE_DATA stage) =>
        RequestContext.StateOf(Chapter(context, stage.StageGroupID).StageList, stage);

    static int EntriesLeft(RequestContext context, STAGE_DATA stage) =>
        stage.EnterCount - State(context, stage).DailyPlayCount;

    /// <summary>The stars that the player has won in a chapter.</summary>
    static int StarsOf(P_StageGroupData chapter) =>
        chapter.StageList.Values.Sum(it => it.MissionList.Count(won => won));

    /// <summary>Gives the rewards of a cleared stage: credits and experience, then items.</summary>
    static (List<P_RewardedData> Goods, List<P_RewardedData> Items) Reward(
        RequestContext context,
        STAGE_DATA stage,
        Bonuses bonuses,
        List<string> squad,
        bool isFirst,
        int moneyBonus = 0
    )
    {
        // The combo's percentage comes on top of the raised credits: 1000 with a bonus of 50
        // percent become 1500, and a moneyBonus of 10 makes that 1650. It doesn't affect
        // experience.
        List<P_RewardedData> goods =
        [
            .. bonuses.Give(RewardType.Money, stage.Reward_Credit, HotTimeEventCodeType.CreditUp, moneyBonus),
            .. bonuses.Give(RewardType.Exp, stage.Reward_Account_Exp, HotTimeEventCodeType.AccountEXPUp),
            .. context.TrainShips(squad, bonuses.Raise(stage.Reward_Ship_Exp, HotTimeEventCodeType.ShipSXPUp)),
        ];
        // The group for the first clear replaces the usual one and isn't added to it. A RewardUp
        // of 100 draws twice, while one of 50 still draws once.
        return (goods, bonuses.DrawAll(isFirst ? stage.First_RewardGroupId : stage.RewardGroupId));
    }

    /// <summary>Notes a cleared stage in the chapter's progress, and opens the chapters that have waited for it.</summary>
    static P_StageGroupStateData Advance(RequestContext context, STAGE_DATA stage)
    {
        var chapter = Chapter(context, stage.StageGroupID);
        // The stage needs an entry in StageList by now, or the lookup throws. Callers make sure of
        // it by calling State first.
        chapter.StageList[$"{stage.Id}"].Clear = true;
        var progress = context.Data.StageGroupStateList.GetOrAdd($"{stage.StageGroupID}");
        // The last stage only moves forward. Flying an earlier stage again leaves it alone, and so
        // does an equal position.
        if (Utility.GetLastStagePre(stage.StageGroupID, context.Data) < stage.PreviousStage)
            progress.LastStageRecordID = $"{stage.Id}";
        // Both totals are counted from the stages instead of being raised, so clearing a stage
        // again doesn't count it twice.
        progress.TotalClear = chapter.StageList.Values.Count(it => it.Clear);
        progress.TotalStar = StarsOf(chapter);
        // Comes last, so that the conditions of other chapters are tested against the progress
        // just written.
        OpenChapters(context);
        return progress;
    }
}

sealed partial class Account
{
    /// <summary>The stages of the campaign, by chapter.</summary>
    public OrderedDictionary<string, P_StageGroupData> Chapters = [];
}
