using Vimra.Game;

namespace Vimra.Server;

/// <summary>Battle records. Each is opened by a stage of the campaign, and each group has its entries a day.</summary>
static class BattleRecordAnswers
{
    public static void NewDay(Visit visit)
    {
        foreach (var tab in visit.Account.BattleRecords.Values)
            tab.GroupList.Clear();
    }

    public static S2C_BattleRecordTabData Answer(C2S_BattleRecordTabData request, Visit visit)
    {
        int id = Utility.ToId(request.RecordID);
        Refusal.Unless(Tables.dataBattleRecordTab.m_Dic.ContainsKey(id), Result.SE_DataMismatchStage);
        return new S2C_BattleRecordTabData { BattleRecordTabData = Tab(visit, id) };
    }

    public static S2C_BattleRecordStageStart Answer(C2S_BattleRecordStageStart request, Visit visit)
    {
        var (stage, group, tab) = Find(request.RecordID);
        Refusal.Unless(IsOpen(visit, stage, tab), Result.SE_NotPrevStageClear);
        visit.CheckSquad(request.ShipList, new BattleRecordSortie(stage) { Account = visit.Data });
        Refusal.Unless(EntriesLeft(visit, group) > 0, Result.SE_MaxStagePlay);
        int fuel = BonusesFor(visit, tab).Fuel(stage.NeedPlayToken);
        Refusal.Unless(visit.Data.PlayToken >= fuel, Result.SE_ShortPlayToken);
        var companion = stage.Is_Friend != 0 ? visit.Companion(request.PartyUserID, request.PartyType) : null;
        visit.BeginBattle(PLAY_DATA.PLAYMODE.BATTLE_RECORD, stage.Id, request.ShipList, companion).Fuel = fuel;
        return new S2C_BattleRecordStageStart { RecordID = $"{stage.Id}", PartyUserData = companion };
    }

    public static S2C_BattleRecordStageEnd Answer(C2S_BattleRecordStageEnd request, Visit visit)
    {
        var battle = visit.EndBattle(PLAY_DATA.PLAYMODE.BATTLE_RECORD, request, request.Clear);
        var (stage, group, tab) = Find($"{battle.Stage}");
        var today = Today(visit, group);
        today.DailyPlayCount += visit.EntriesFlown;
        visit.Count(QUEST_DATA_LIST.CODE.BattleRecordPlay);
        var reply = new S2C_BattleRecordStageEnd
        {
            RecordID = $"{stage.Id}",
            StageData = Visit.StateOf(Tab(visit, group.TabId).StageList, stage),
            GroupID = $"{group.GroupId}",
            GroupData = today,
            Pay = visit.Pay(RewardType.PlayToken, battle.Fuel),
        };
        // After a defeat the companion stays for another try.
        if (!request.Clear)
            return reply;
        reply.PartyUserData = battle.Companion;
        (reply.SocialPoint, reply.FriendCoolEndTime) = visit.Thank(battle.Companion);
        reply.Clear = reply.StageData.Clear ? 1 : 2;
        reply.StageData.Clear = true;
        visit.RewardStars(stage, request, reply.StageData, reply);
        var bonuses = BonusesFor(visit, tab);
        (reply.RewardedList, reply.ExRewardedList) = Reward(visit, stage, bonuses);
        reply.EventInfoList = bonuses.Applied;
        visit.Collect(stage, request, reply);
        return reply;
    }

    public static S2C_BattleRecordSkip Answer(C2S_BattleRecordSkip request, Visit visit)
    {
        var (stage, group, tab) = Find(request.RecordID);
        var state = Visit.StateOf(Tab(visit, group.TabId).StageList, stage);
        Refusal.Unless(EntriesLeft(visit, group) >= request.Count, Result.SE_MaxStagePlay);
        var today = Today(visit, group);
        var bonuses = BonusesFor(visit, tab);
        var reply = new S2C_BattleRecordSkip
        {
            RecordID = $"{stage.Id}",
            StageData = state,
            GroupID = $"{group.GroupId}",
            GroupData = today,
            Pay = visit.PaySkip(state, bonuses.Fuel(stage.NeedPlayToken), request.Count),
            EventInfoList = bonuses.Applied,
        };
        today.DailyPlayCount += request.Count;
        visit.Count(QUEST_DATA_LIST.CODE.BattleRecordPlay, request.Count);
        for (int i = 0; i < request.Count; i++)
        {
            var (goods, items) = Reward(visit, stage, bonuses);
            reply.RewardedList.Add(goods);
            reply.ExRewardedList.Add(items);
        }
        return reply;
    }

    public static S2C_ChargeBattleRecord Answer(C2S_ChargeBattleRecord request, Visit visit)
    {
        if (!Tables.dataBattleRecrodGroup.m_GroupDic.TryGetValue(Utility.ToId(request.GroupID), out var group))
            throw new Refusal(Result.SE_DataMismatchStage);
        var today = Today(visit, group);
        return new S2C_ChargeBattleRecord
        {
            Pay = visit.BuyEntries(group.ChargerId, ref today.DailyCharge, ref today.DailyPlayCount),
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
    static bool IsOpen(Visit visit, BATTLE_RECORD_STAGE_DATA stage, BATTLE_RECORD_TAB_DATA tab) =>
        BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab, visit.Data) && Utility.IsClearStage(stage.UnlockStage, visit.Data);

    static P_BattleRecordTabData Tab(Visit visit, int id)
    {
        var tab = visit.Account.BattleRecords.GetOrAdd($"{id}");
        (tab.RecordID, tab.NextResetTime) = ($"{id}", visit.Tomorrow);
        return tab;
    }

    static P_BattleRecordTabData.DailyData Today(Visit visit, BATTLE_RECORD_GROUP_DATA group) =>
        Tab(visit, group.TabId).GroupList.GetOrAdd($"{group.GroupId}");

    static int EntriesLeft(Visit visit, BATTLE_RECORD_GROUP_DATA group) =>
        group.EnterCount - Today(visit, group).DailyPlayCount;

    static Bonuses BonusesFor(Visit visit, BATTLE_RECORD_TAB_DATA tab) =>
        new(visit, HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type);

    static (List<P_RewardedData>, List<P_RewardedData>) Reward(
        Visit visit,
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
