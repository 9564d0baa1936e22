using Vimra.Game;

namespace Vimra.Server;

/// <summary>Scouting: ships fly off on their own and come back with something.</summary>
static class ScoutAnswers
{
    public static S2C_Scout Answer(C2S_Scout request, Visit visit)
    {
        visit.CheckOpen(UNLOCK_CONTENTS.Scout);
        var data = visit.Data;
        var scout = Find(request.RecordID);
        Refusal.Unless(IsOffered(scout, visit), Result.SE_DataMismatchScout);
        Refusal.Unless(!data.ScoutGroupData.ScoutList.ContainsKey($"{scout.Id}"), Result.SE_MaxScoutPlay);
        int most = Tables.lvAccount.dic.GetValueOrDefault(data.Level)?.ScoutCount ?? 1;
        Refusal.Unless(data.ScoutGroupData.ScoutList.Count < most, Result.SE_MaxScoutPlay);
        var ships = Crew(request.ShipList, scout, data);
        Refusal.Unless(Fits(scout, ships), Result.SE_MismatchScoutCondition);
        var companion = visit.Companion(request.PartyUserID, request.PartyType, RecommendType.Scout);
        Refusal.Unless(
            companion is null
                || !data.ScoutGroupData.ScoutList.Values.Any(it =>
                    it.PartyUserData?.UserData?._id == companion.UserData?._id
                ),
            Result.SE_MismatchPartyCoolTime
        );
        int saved = companion is null ? 0 : scout.ScoutTime / 10;
        var end = visit.Now.AddMinutes(scout.ScoutTime - saved);
        data.ScoutGroupData.ScoutList[$"{scout.Id}"] = new P_ScoutData { EndDate = end, PartyUserData = companion };
        foreach (var ship in ships)
            (ship.ScoutRecordID, ship.ScoutEndDate) = ($"{scout.Id}", end);
        visit.Note(GameRecord.Scouts, 1);
        return new S2C_Scout
        {
            Pay = visit.Pay(RewardType.PlayToken, scout.NeedPlayToken),
            ScoutGroupData = data.ScoutGroupData,
            ShipList = ships,
            FriendCoolEndTime = end,
            ReduceMin = saved,
        };
    }

    /// <summary>Takes what a scout has brought. One that is still away comes back at once for crystals.</summary>
    public static S2C_ScoutReward Answer(C2S_ScoutReward request, Visit visit)
    {
        var data = visit.Data;
        var scout = Find(request.RecordID);
        Refusal.Unless(
            data.ScoutGroupData.ScoutList.Remove($"{scout.Id}", out var flight),
            Result.SE_DataMismatchScout
        );
        int cost = CostOf(flight!.EndDate - visit.Now);
        Refusal.Unless(request.Cost >= cost, Result.SE_MismatchCost);
        data.ScoutGroupData.SpecialScoutList.Remove($"{scout.Id}");
        List<P_ShipData> ships = [.. data.ShipList.Values.Where(it => it.ScoutRecordID == $"{scout.Id}")];
        foreach (var ship in ships)
            (ship.ScoutRecordID, ship.ScoutEndDate) = (null, default);
        visit.Count(QUEST_DATA_LIST.CODE.ScoutClear);
        if (cost > 0)
            visit.Count(QUEST_DATA_LIST.CODE.ScoutImmediatelyCount);
        var reply = new S2C_ScoutReward
        {
            Pay = visit.Pay(RewardType.Cash, cost),
            ScoutGroupData = data.ScoutGroupData,
            ShipList = ships,
            RewardedList =
            [
                .. visit.Give(RewardType.Money, 0, scout.Reward_Credit),
                .. visit.Give(RewardType.Exp, 0, scout.Reward_Account_Exp),
            ],
            ExRewardedList = visit.DrawAll(scout.RewardGroupId),
            PartyUserData = flight.PartyUserData,
        };
        if (flight.PartyUserData is null)
            return reply;
        reply.PartyRewardedList = visit.DrawAll(scout.Friend_RewardGroupId);
        (reply.SocialPoint, _) = visit.Thank(flight.PartyUserData, RecommendType.Scout);
        return reply;
    }

    static SCOUT_DATA Find(string? id) =>
        Tables.dataScout.dic.GetValueOrDefault(Utility.ToId(id)) ?? throw new Refusal(Result.SE_DataMismatchScout);

    static bool IsOffered(SCOUT_DATA scout, Visit visit) =>
        scout.Scout_Type == 2
            ? visit.Data.ScoutGroupData.SpecialScoutList.GetValueOrDefault($"{scout.Id}") > visit.Now
            : scout.MinAccountLv <= visit.Data.Level && visit.Data.Level <= scout.MaxAccountLv;

    static List<P_ShipData> Crew(List<string> ids, SCOUT_DATA scout, P_UserData data)
    {
        Refusal.Unless(ids.Count > 0 && ids.Distinct().Count() == ids.Count, Result.SE_MismatchScoutCondition);
        return
        [
            .. ids.Select(it =>
                data.ShipList.TryGetValue(it ?? "", out var ship)
                && string.IsNullOrEmpty(ship.ScoutRecordID)
                && Row(ship).type_side == scout.Side_Type
                    ? ship
                    : throw new Refusal(Result.SE_NotFoundShip)
            ),
        ];
    }

    static SHIP_DATA Row(P_ShipData ship) => Tables.dataShip.dic[Utility.ToId(ship.RecordID)];

    static bool Fits(SCOUT_DATA scout, List<P_ShipData> ships)
    {
        for (int i = 0; i < scout.ShipCondition.Length; i++)
        {
            int value = scout.Value[i];
            int count = scout.ShipCondition[i] switch
            {
                SCOUT_DATA_LIST.SHIP_CONDITION.Ship => ships.Count(it => it.GroupID == value),
                SCOUT_DATA_LIST.SHIP_CONDITION.Area => ships.Count(it => Row(it).Era_Type == value),
                SCOUT_DATA_LIST.SHIP_CONDITION.ShipGrade => ships.Count(it => Row(it).Grade >= value),
                SCOUT_DATA_LIST.SHIP_CONDITION.ShipLevel => ships.Count(it => it.Level >= value),
                SCOUT_DATA_LIST.SHIP_CONDITION.ShipCount => ships.Count,
                _ => int.MaxValue,
            };
            if (count < scout.Count[i])
                return false;
        }
        return true;
    }

    /// <summary>Every ten minutes that are left cost the same.</summary>
    static int CostOf(TimeSpan left) =>
        left <= TimeSpan.Zero ? 0 : (int)(Math.Ceiling(left.TotalMinutes / 10) * Value("ScoutCashComplete", 10));
}
