using Vimra.Game;

namespace Vimra.Server;

/// <summary>Errands, called scouts in the code: ships fly off on their own and come back with rewards.</summary>
static class ScoutAnswers
{
    public static S2C_Scout Answer(C2S_Scout request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.Scout);
        var data = context.Data;
        var scout = Find(request.RecordID);
        Refusal.Unless(IsOffered(scout, context), Result.SE_DataMismatchScout);
        Refusal.Unless(!data.ScoutGroupData.ScoutList.ContainsKey($"{scout.Id}"), Result.SE_MaxScoutPlay);
        int most = Tables.lvAccount.dic.GetValueOrDefault(data.Level)?.ScoutCount ?? 1;
        Refusal.Unless(Tables.dataScout.CountAway(scout.Side_Type, data) < most, Result.SE_MaxScoutPlay);
        var ships = Crew(request.ShipList, scout, data);
        var companion = context.Companion(request.PartyUserID, request.PartyType, RecommendType.Scout);
        Refusal.Unless(
            ScoutCrew.IsMet(
                scout,
                [.. ships.Append(companion?.UserData?.FlagShip).Select(ScoutShip.Of).OfType<ScoutShip>()]
            ),
            Result.SE_MismatchScoutCondition
        );
        Refusal.Unless(companion is null || !IsAway(companion, context), Result.SE_MismatchPartyCoolTime);
        int saved = ScoutCrew.MinutesSaved(scout, ships);
        var end = context.Now.AddMinutes(scout.ScoutTime - saved);
        data.ScoutGroupData.ScoutList[$"{scout.Id}"] = new P_ScoutData { EndDate = end, PartyUserData = companion };
        foreach (var ship in ships)
        {
            ship.ScoutRecordID = $"{scout.Id}";
            ship.ScoutEndDate = end;
        }
        // The client reads the rests again and again, and must not offer a companion who is away.
        if (companion is { PartyType: not EPartyType.Recomm, UserData: { } card })
            context.RestsOf(companion.PartyType, RecommendType.Scout)[card._id] = end;
        context.Note(GameRecord.Scouts, 1);
        return new S2C_Scout
        {
            Pay = context.Pay(RewardType.PlayToken, scout.NeedPlayToken),
            ScoutGroupData = data.ScoutGroupData,
            ShipList = ships,
            FriendCoolEndTime = end,
            ReduceMin = saved,
        };
    }

    /// <summary>Gives the rewards of an errand. One that is still under way ends at once, for crystals.</summary>
    public static S2C_ScoutReward Answer(C2S_ScoutReward request, RequestContext context)
    {
        var data = context.Data;
        var scout = Find(request.RecordID);
        // In the guide no ships were sent, and only the client knows of this errand.
        if (
            scout.Id == ScoutCrew.GuideErrand
            && !context.Account.KnowsScouting
            && Tables.ContentsOpen(UNLOCK_CONTENTS.Scout, data)
            && data.ScoutGroupData.ScoutList.TryAdd($"{scout.Id}", new P_ScoutData { EndDate = context.Now })
        )
            context.Note(GameRecord.Scouts, 1);
        Refusal.Unless(
            data.ScoutGroupData.ScoutList.Remove($"{scout.Id}", out var flight),
            Result.SE_DataMismatchScout
        );
        int cost = ScoutCrew.CostOf(scout, flight.EndDate - context.Now);
        Refusal.Unless(request.Cost >= cost, Result.SE_MismatchCost);
        data.ScoutGroupData.SpecialScoutList.Remove($"{scout.Id}");
        context.Account.KnowsScouting |= scout.Id == ScoutCrew.GuideErrand;
        List<P_ShipData> ships = [.. data.ShipList.Values.Where(it => it.ScoutRecordID == $"{scout.Id}")];
        foreach (var ship in ships)
        {
            ship.ScoutRecordID = null;
            ship.ScoutEndDate = default;
        }
        context.Count(QUEST_DATA_LIST.CODE.ScoutClear);
        if (cost > 0)
            context.Count(QUEST_DATA_LIST.CODE.ScoutImmediatelyCount);
        var bonuses = new Bonuses(context, HotTimeEventType.ScoutEvent, scout.Side_Type);
        var reply = new S2C_ScoutReward
        {
            Pay = context.Pay(RewardType.Cash, cost),
            ScoutGroupData = data.ScoutGroupData,
            ShipList = ships,
            RewardedList =
            [
                .. bonuses.Give(RewardType.Money, scout.Reward_Credit, HotTimeEventCodeType.CreditUp),
                .. bonuses.Give(RewardType.Exp, scout.Reward_Account_Exp, HotTimeEventCodeType.AccountEXPUp),
            ],
            ExRewardedList = bonuses.DrawAll(scout.RewardGroupId),
            PartyUserData = flight.PartyUserData,
        };
        (reply.GuildExp, reply.GuildContrib) = context.ServeGuild(scout.Grade, scout.Grade);
        reply.EventInfoList = bonuses.Applied;
        if (flight.PartyUserData is null)
            return reply;
        reply.PartyRewardedList = context.DrawAll(scout.Friend_RewardGroupId);
        (reply.SocialPoint, _) = context.RewardCompanion(flight.PartyUserData, RecommendType.Scout);
        return reply;
    }

    static SCOUT_DATA Find(string? id) =>
        Tables.dataScout.dic.GetValueOrDefault(Utility.ToId(id)) ?? throw new Refusal(Result.SE_DataMismatchScout);

    /// <summary>Whether the player can choose an errand now. That of the guide never can be chosen.</summary>
    static bool IsOffered(SCOUT_DATA scout, RequestContext context) =>
        scout.IsSpecial
            ? context.Data.ScoutGroupData.SpecialScoutList.GetValueOrDefault($"{scout.Id}") > context.Now
            : scout.MinAccountLv <= context.Data.Level
                && context.Data.Level <= scout.MaxAccountLv
                && scout.Id != ScoutCrew.GuideErrand;

    /// <summary>Whether a companion is on another errand of the player's.</summary>
    static bool IsAway(P_PartyUserData companion, RequestContext context) =>
        context.Data.ScoutGroupData.ScoutList.Values.Any(it =>
            it.EndDate > context.Now && it.PartyUserData?.UserData?._id == companion.UserData?._id
        );

    /// <summary>The ships of a request. Refuses those that the player doesn't have, that are away, or of the other side.</summary>
    static List<P_ShipData> Crew(List<string> ids, SCOUT_DATA scout, P_UserData data)
    {
        Refusal.Unless(
            ids.Count is > 0 and <= ScoutCrew.MostShips && ids.Distinct().Count() == ids.Count,
            Result.SE_MismatchScoutCondition
        );
        return
        [
            .. ids.Select(it =>
                data.ShipList.TryGetValue(it ?? "", out var ship)
                && string.IsNullOrEmpty(ship.ScoutRecordID)
                && Shipyard.RowOf(ship).type_side == scout.Side_Type
                    ? ship
                    : throw new Refusal(Result.SE_NotFoundShip)
            ),
        ];
    }
}

sealed partial class Account
{
    /// <summary>Whether the player has taken the rewards of the first errand, which belongs to a guide.</summary>
    public bool KnowsScouting;
}
