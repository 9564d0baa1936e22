/*
 * Lets a player fight battle records, skip ones already mastered, and buy more entries for a
 * group. Find follows a stage to its group and tab, and refuses ids that don't lead all the way.
 * Starting only checks the conditions and remembers the fuel price in the battle; ending it books
 * the entry, takes that fuel and gives the rewards. Skipping does all of this in one request. The
 * state is kept in the account by tab: the stages' results stay, while the groups' daily counts
 * are dropped when a new day begins.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Battle records. Each is opened by a stage of the campaign, and each group has its entries a day.</summary>
static class BattleRecordAnswers
{
    /// <summary>
    /// Only the daily counts go. StageList stays, so clears and stars outlast the day, and Today
    /// creates the groups again when they are needed.
    /// </summary>
    public static void NewDay(RequestContext context)
    {
        foreach (var tab in context.Account.BattleRecords.Values)
            tab.GroupList.Clear();
    }

    /// <summary>
    /// The id is looked up in the table first, because Tab creates an entry for whatever id it
    /// gets, and an unknown one would stay in the account.
    /// </summary>
    public static S2C_BattleRecordTabData Answer(C2S_BattleRecordTabData request, RequestContext context)
    {
        int id = Utility.ToId(request.RecordID);
        Refusal.Unless(Tables.dataBattleRecordTab.m_Dic.ContainsKey(id), Result.SE_DataMismatchStage);
        return new S2C_BattleRecordTabData { BattleRecordTabData = Tab(context, id) };
    }

    /// <summary>
    /// Takes neither fuel nor an entry. Both are only checked here and booked when the battle ends.
    /// </summary>
    public static S2C_BattleRecordStageStart Answer(C2S_BattleRecordStageStart request, RequestContext context)
    {
        var (stage, group, tab) = Find(request.RecordID);
        Refusal.Unless(IsOpen(context, stage, tab), Result.SE_NotPrevStageClear);
        context.CheckSquad(request.ShipList, new BattleRecordSortie(stage) { Account = context.Data });
        Refusal.Unless(EntriesLeft(context, group) > 0, Result.SE_MaxStagePlay);
        int fuel = BonusesFor(context, tab).Fuel(stage.NeedPlayToken);
        Refusal.Unless(context.Data.PlayToken >= fuel, Result.SE_ShortPlayToken);
        var companion = stage.Is_Friend != 0 ? context.Companion(request.PartyUserID, request.PartyType) : null;
        // The price is kept with the battle, so the end charges what was checked here, even if a
        // bonus on fuel has begun or run out in between.
        context.BeginBattle(PLAY_DATA.PLAYMODE.BATTLE_RECORD, stage.Id, request.ShipList, companion).Fuel = fuel;
        return new S2C_BattleRecordStageStart { RecordID = $"{stage.Id}", PartyUserData = companion };
    }

    /// <summary>
    /// The entry, the quest count and the fuel are booked before the result is looked at, so a
    /// defeat costs them too. Rewards and stars need a clear.
    /// </summary>
    public static S2C_BattleRecordStageEnd Answer(C2S_BattleRecordStageEnd request, RequestContext context)
    {
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.BATTLE_RECORD, request, request.Clear);
        // The stage is the one the battle was begun with, not one named by the request.
        var (stage, group, tab) = Find($"{battle.Stage}");
        var today = Today(context, group);
        today.DailyPlayCount += context.EntriesFlown;
        context.Count(QUEST_DATA_LIST.CODE.BattleRecordPlay);
        var paid = context.Pay(RewardType.PlayToken, battle.Fuel);
        var reply = new S2C_BattleRecordStageEnd
        {
            RecordID = $"{stage.Id}",
            StageData = RequestContext.StateOf(Tab(context, group.TabId).StageList, stage),
            GroupID = $"{group.GroupId}",
            GroupData = today,
            Pay = paid,
        };
        // After a defeat the companion stays for another try.
        if (!request.Clear)
            return reply;
        reply.PartyUserData = battle.Companion;
        (reply.SocialPoint, reply.FriendCoolEndTime) = context.RewardCompanion(battle.Companion);
        // Must come before Clear is set below, or a first clear would be reported as a repeated
        // one.
        reply.SetClear(isFirst: !reply.StageData.Clear);
        reply.StageData.Clear = true;
        context.RewardStars(stage, request, reply.StageData, reply);
        var bonuses = BonusesFor(context, tab);
        (reply.RewardedList, reply.ExRewardedList) = Reward(context, stage, bonuses);
        reply.EventInfoList = bonuses.Applied;
        context.Collect(stage, request, reply);
        return reply;
    }

    /// <summary>
    /// Clears a stage several times without a battle. All refusals come before the count is raised,
    /// so a refused request uses up no entries.
    /// </summary>
    public static S2C_BattleRecordSkip Answer(C2S_BattleRecordSkip request, RequestContext context)
    {
        var (stage, group, tab) = Find(request.RecordID);
        var state = RequestContext.StateOf(Tab(context, group.TabId).StageList, stage);
        // With 3 entries a day and 1 used, 2 are left: a count of 2 passes, 3 is refused.
        Refusal.Unless(EntriesLeft(context, group) >= request.Count, Result.SE_MaxStagePlay);
        var today = Today(context, group);
        var bonuses = BonusesFor(context, tab);
        // Refuses stages without all their stars, too. Only then is anything booked.
        var paid = context.PaySkip(state, bonuses.Fuel(stage.NeedPlayToken), request.Count);
        var reply = new S2C_BattleRecordSkip
        {
            RecordID = $"{stage.Id}",
            StageData = state,
            GroupID = $"{group.GroupId}",
            GroupData = today,
            Pay = paid,
            EventInfoList = bonuses.Applied,
        };
        // The reply already holds this same object as GroupData, so the client sees the raised
        // count.
        today.DailyPlayCount += request.Count;
        context.Count(QUEST_DATA_LIST.CODE.BattleRecordPlay, request.Count);
        // Each run draws its own rewards. Both lists get one element per run, so the same index
        // means the same run.
        for (int i = 0; i < request.Count; i++)
        {
            var (goods, items) = Reward(context, stage, bonuses);
            reply.RewardedList.Add(goods);
            reply.ExRewardedList.Add(items);
        }
        return reply;
    }

    public static S2C_ChargeBattleRecord Answer(C2S_ChargeBattleRecord request, RequestContext context)
    {
        if (!Tables.dataBattleRecrodGroup.m_GroupDic.TryGetValue(Utility.ToId(request.GroupID), out var group))
            throw new Refusal(Result.SE_DataMismatchStage);
        var today = Today(context, group);
        // Both counts are passed by reference, so the refill changes the stored state of the
        // group, which GroupData then shows.
        return new S2C_ChargeBattleRecord
        {
            Pay = context.RefillEntries(group.ChargerId, ref today.DailyCharge, ref today.DailyPlayCount),
            GroupID = $"{group.GroupId}",
            GroupData = today,
        };
    }

    static (BATTLE_RECORD_STAGE_DATA, BATTLE_RECORD_GROUP_DATA, BATTLE_RECORD_TAB_DATA) Find(string? id) =>
        Tables.dataBattleRecrodStage.dic.TryGetValue(Utility.ToId(id), out var stage)
        && Tables.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
        && Tables.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab)
            ? (stage, group, tab)
            : throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>Whether a battle record is open: its tab is, and the player has cleared its stage in the campaign.</summary>
    static bool IsOpen(RequestContext context, BATTLE_RECORD_STAGE_DATA stage, BATTLE_RECORD_TAB_DATA tab) =>
        BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab, context.Data) && Utility.IsClearStage(stage.UnlockStage, context.Data);

    /// <summary>The player's state in a tab. It is created on the first call.</summary>
    static P_BattleRecordTabData Tab(RequestContext context, int id)
    {
        // The reset time is set on each call, as a tab stored on an earlier day would still carry
        // a time that has passed.
        var tab = context.Account.BattleRecords.GetOrAdd($"{id}");
        tab.RecordID = $"{id}";
        tab.NextResetTime = context.Tomorrow;
        return tab;
    }

    /// <summary>The counts of today of a group. They are created on the first call.</summary>
    static P_BattleRecordTabData.DailyData Today(RequestContext context, BATTLE_RECORD_GROUP_DATA group) =>
        Tab(context, group.TabId).GroupList.GetOrAdd($"{group.GroupId}");

    /// <summary>
    /// Works from the stored count of today: a group with 3 entries and a DailyPlayCount of 2 has 1
    /// left.
    /// </summary>
    static int EntriesLeft(RequestContext context, BATTLE_RECORD_GROUP_DATA group) =>
        group.EnterCount - Today(context, group).DailyPlayCount;

    /// <summary>
    /// Start, end and skip all get their bonuses here, so that the fuel price and the rewards
    /// follow the same side and type of tab.
    /// </summary>
    static Bonuses BonusesFor(RequestContext context, BATTLE_RECORD_TAB_DATA tab) =>
        new(context, HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type);

    /// <summary>Gives the rewards of a cleared stage: credits and experience, then items.</summary>
    static (List<P_RewardedData> Goods, List<P_RewardedData> Items) Reward(
        RequestContext context,
        BATTLE_RECORD_STAGE_DATA stage,
        Bonuses bonuses
    ) =>
        (
            [
                .. bonuses.Give(RewardType.Money, stage.Reward_Credit, HotTimeEventCodeType.CreditUp),
                .. bonuses.Give(RewardType.Exp, stage.Reward_Account_Exp, HotTimeEventCodeType.AccountEXPUp),
            ],
            bonuses.DrawAll(stage.RewardGroupId)
        );
}

sealed partial class Account
{
    /// <summary>The player's battle records, by tab id.</summary>
    public OrderedDictionary<string, P_BattleRecordTabData> BattleRecords = [];
}
