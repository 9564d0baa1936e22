/*
 * Sells the goods of the shop table and later hands out what some of them earn over time. A
 * purchase is checked, paid, counted by CountPurchase and then passed to Deliver, which records
 * it, mails it or gives it at once; cases are drawn by DrawTen or DrawNew. The player's ShopData
 * holds the state between requests: counts for the limits, the history, subscriptions, bought
 * level packs and the ids of rewards taken. NewDay clears the counts that have run out and mails
 * the subscription days that have come. RequestContext tells from the same data whether a
 * membership is running.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The shop: cases, packages, memberships and currencies, with their limits.</summary>
static partial class ShopAnswers
{
    /// <summary>
    /// Needs LastDay to be still the player's earlier day, as the weekly and monthly counts are
    /// cleared only if that day lies in another week or month than today.
    /// </summary>
    public static void NewDay(RequestContext context)
    {
        var shop = context.Data.ShopData;
        shop.DailyChargeList.Clear();
        // WeekOf adds 3 because day 0 was a Thursday: Sunday, day 3, gives 6 / 7 = 0, and Monday,
        // day 4, gives 7 / 7 = 1. So the number changes from Sunday to Monday.
        if (WeekOf(context.LastDay) != WeekOf(context.Today))
            shop.WeeklyChargeList.Clear();
        // The year is compared as well, or a player who comes back after exactly twelve months
        // would keep the old counts.
        if ((context.LastDay.Year, context.LastDay.Month) != (context.Today.Year, context.Today.Month))
            shop.MonthlyChargeList.Clear();
        foreach (var held in shop.SubscribeList.Values)
            SendDays(context, held);
        // Comes last, after the counts are cleared and SendDays has moved the subscriptions on.
        context.Push(RenewalType.RenewalShopData, shop);
    }

    public static S2C_BuyShop Answer(C2S_BuyShop request, RequestContext context)
    {
        var goods = Tables.dataShop.dic.GetValueOrDefault(Utility.ToId(request.RecordID));
        // Goods that aren't in the table fail the pattern. Those marked IsLimit also need a sale
        // that is running now.
        Refusal.Unless(
            goods is { IsSell: not 0 } && (!goods.IsLimit || SaleAnswers.IsOpen(context, goods)),
            Result.SE_DataMismatchShop
        );
        // Ten at once is for cases only. Other goods are sold one by one, and Deliver relies on
        // this when it gives their bonus without multiplying it.
        Refusal.Unless(request.Count == 1 || request.Count == TenDraws && IsCase(goods), Result.SE_PacketError);
        Refusal.Unless(IsOpen(context, goods), Result.SE_ShortLevel);
        var price = GoodsPrice.Of(goods, context.Data);
        Refusal.Unless(price.IsForSale, Result.SE_DataMismatchShop);
        // The limit holds for purchases, not for tickets.
        bool isByTicket = !string.IsNullOrEmpty(request.ShopTicketRecordID);
        // Left is null for goods without a limit. With 5 left, opening ten is refused as a whole,
        // not cut down to 5.
        Refusal.Unless(isByTicket || price.Left is null || price.Left >= request.Count, Result.SE_MaxBuyCount);
        // Payment happens while the reply is built, after the checks above. Change10 starts as
        // NoPromised, by which DrawTen knows that no promised reward has come yet.
        var reply = new S2C_BuyShop
        {
            RecordID = $"{goods.Id}",
            Side = request.Side,
            Change10 = NoPromised,
            Pay = isByTicket
                ? PayTicket(context, goods, request)
                : context.Pay(price.CoinType, price.Total(request.Count)),
        };
        // Must be asked before CountPurchase, which enters the goods in the history and would make
        // each purchase look like a repeated one.
        bool isFirst = !context.Data.ShopData.History.ContainsKey(reply.RecordID);
        // Must come before Deliver: IsFirstOpened expects the opened case to be in the history
        // already and compares the sum with 1.
        CountPurchase(context, goods, request.Count, isByTicket);
        Deliver(context, goods, request.Count, isFirst, reply);
        reply.ShopData = context.Data.ShopData;
        return reply;
    }

    public static S2C_CrystalReward Answer(C2S_CrystalReward request, RequestContext context) =>
        new()
        {
            RewardedList = RewardGauge(context, request.RecordID),
            CrystalRewardList = context.Data.ShopData.CrystalRewardList,
        };

    /// <summary>
    /// The steps are rewarded in the order of the request. An id that appears twice is refused the
    /// second time, as the first has put it in the set.
    /// </summary>
    public static S2C_CrystalRewardAll Answer(C2S_CrystalRewardAll request, RequestContext context) =>
        new()
        {
            RewardedList = [.. request.RecordIDList.SelectMany(it => RewardGauge(context, it))],
            CrystalRewardList = context.Data.ShopData.CrystalRewardList,
        };

    public static S2C_LevelPackReward Answer(C2S_LevelPackReward request, RequestContext context) =>
        new()
        {
            RecordID = request.RecordID,
            RewardedList = RewardLevel(context, request.RecordID),
            ShopData = context.Data.ShopData,
        };

    public static S2C_LevelPackRewardAll Answer(C2S_LevelPackRewardAll request, RequestContext context) =>
        new()
        {
            RecordIDList = request.RecordIDList,
            RewardedList = RequestContext.AddUp([.. request.RecordIDList.SelectMany(it => RewardLevel(context, it))]),
            ShopData = context.Data.ShopData,
        };

    /// <summary>
    /// Gives the daily gift of a membership that is still running; at the very moment of EndDate it
    /// is over.
    /// </summary>
    public static S2C_MemberShipDailyReward Answer(C2S_MemberShipDailyReward request, RequestContext context)
    {
        string id = request.ShopRecordID;
        Refusal.Unless(
            context.Data.ShopData.SubscribeList.TryGetValue(id, out var held) && held.EndDate > context.Now,
            Result.SE_NotFoundMemberShip
        );
        // MembershipOf gives null for a subscription, which shares the list with memberships but
        // sends its rewards by mail, so it is refused here.
        var pack = RequestContext.MembershipOf(held);
        Refusal.Unless(pack is not null, Result.SE_NotFoundMemberShip);
        // Add marks the day's gift as taken and fails if it was marked before. It follows the
        // other checks, so a refused request doesn't use up the gift.
        Refusal.Unless(context.Data.DailyData.MemberShipReward.Add(id), Result.SE_AlreadyRewarded);
        held.RewardedDate = context.Now;
        context.Push(RenewalType.RenewalDailyData, context.Data.DailyData);
        return new S2C_MemberShipDailyReward
        {
            ShopRecordID = id,
            RewardedList =
            [
                .. pack.DailyRewardDatas.SelectMany(it => context.GiveWhole(it.RewardType, it.RecordId, it.Stack)),
            ],
        };
    }

    /// <summary>
    /// Whether the player has come far enough for these goods. The first case is always open, as only its guide offers it.
    /// </summary>
    static bool IsOpen(RequestContext context, SHOP_DATA goods) =>
        goods.Id == GuideCaseId
        || Tables.ContentsOpen(goods.UnlockId, UNLOCK_VIEW_TYPE.shop, context.Data)
            && (goods.RewardType != RewardType.LevelPackData || context.Data.Level >= UILevelPackCheck.LevelOf(goods));

    // The number of a week since 1970, which began on a Thursday. Weeks begin on Monday.
    static int WeekOf(DateTime day) => (int)((day - DateTime.UnixEpoch).TotalDays + 3) / 7;

    /// <summary>Takes tickets of a kind that the case accepts, one for each time that it is opened.</summary>
    static P_RewardedData PayTicket(RequestContext context, SHOP_DATA goods, C2S_BuyShop request)
    {
        var ticket = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(request.ShopTicketRecordID));
        // The Value of a ticket is read as its GachaTicketType, and the case must list that type.
        // An id that isn't in the table and an item that is no ticket get the same refusal.
        Refusal.Unless(
            ticket is not null
                && ITEM_DATA_LIST.IsCaseTicket(ticket.MainType, ticket.SubType)
                && goods.GachaTypes.Contains((GachaTicketType)ticket.Value),
            Result.SE_DataMismatchItem
        );
        // Ten openings take ten tickets.
        return context.PayItem(ticket.id, request.Count);
    }

    /// <summary>Notes a purchase in the player's history, and in the counts for the limit of the goods.</summary>
    /// <param name="isByTicket">Whether a ticket has paid. Limits hold for purchases only.</param>
    static void CountPurchase(RequestContext context, SHOP_DATA goods, int count, bool isByTicket = false)
    {
        var shop = context.Data.ShopData;
        string id = $"{goods.Id}";
        // The arm for tickets stands first, so that it wins over the reset types. Goods without a
        // daily, weekly or monthly reset have no count to keep here.
        var limits = goods.ResetType switch
        {
            _ when isByTicket => null,
            ShopResetType.Daily => shop.DailyChargeList,
            ShopResetType.Weekly => shop.WeeklyChargeList,
            ShopResetType.Monthly => shop.MonthlyChargeList,
            _ => null,
        };
        // Without a limit list the whole assignment is skipped, its right side included. A daily
        // count of 2 becomes 3 with one more purchase; goods not bought yet start from 0.
        limits?[id] = limits.GetValueOrDefault(id) + count;
        // The history counts openings by ticket too, as it serves to find first purchases and
        // first cases rather than limits.
        shop.History[id] = shop.History.GetValueOrDefault(id) + count;
    }

    /// <summary>Gives the player the goods, or mails them.</summary>
    /// <param name="isFirst">Whether the player buys them for the first time, which may bring a bonus.</param>
    static void Deliver(RequestContext context, SHOP_DATA goods, int count, bool isFirst, S2C_BuyShop reply)
    {
        switch (goods.RewardType)
        {
            // Buying a level pack only unlocks it. RewardLevel gives its rewards later, when the
            // player claims a level. A pack that is in the list already is refused.
            case RewardType.LevelPackData:
                Refusal.Unless(context.Data.ShopData.LevelPackList.Add(goods.RecordId), Result.SE_AlreadyPurchased);
                return;
            case RewardType.MemberShip or RewardType.Subscribe:
                Subscribe(context, goods, reply);
                return;
        }
        // An empty text or 0 means that the goods aren't mailed. Mailed goods leave here, so the
        // check for room and the bonuses below concern only what is given directly.
        if (goods.MailType is not ("" or "0"))
        {
            var reward = P_RewardData.Of(goods.RewardType, goods.RecordId, goods.Stack * count);
            context.Mail(goods.MailType, reward).Extra = $"{goods.Id}";
            return;
        }
        // A guide's present is never refused.
        if (goods != GuideCase)
            context.CheckRoom(goods.RewardType, (long)goods.Stack * count, goods.RecordId);
        // Ten openings go to DrawTen only if the case promises something. A single opening that is
        // the player's first goes to DrawNew. What remains, ten without a promise among it, is
        // given in one go.
        if (count == TenDraws && Promised(goods) is { Count: > 0 } promised)
            DrawTen(context, goods, promised, reply);
        else if (count == 1 && IsCase(goods) && IsFirstOpened(context))
            reply.RewardedList = DrawNew(context, goods);
        else
            reply.RewardedList = context.Give(goods.RewardType, goods.RecordId, (long)goods.Stack * count);
        // Added to the list that the branches above have filled or replaced, so it has to come
        // after them.
        if (isFirst)
            reply.RewardedList.AddRange(
                context.Give(goods.FirstBonus_RewardType, goods.FirstBonus_RecordId, goods.FirstBonus_Stack)
            );
        // For cases the bonus fields are read by AddCaseExtras, which multiplies the points by the
        // count. Giving the bonus here as well would pay it twice.
        if (IsCase(goods))
            AddCaseExtras(context, goods, count, reply);
        else
            reply.RewardedList.AddRange(context.Give(goods.Bonus_RewardType, goods.Bonus_RecordId, goods.Bonus_Stack));
    }

    /// <summary>Begins a subscription or a membership. Refuses one that the player has already.</summary>
    static void Subscribe(RequestContext context, SHOP_DATA goods, S2C_BuyShop reply)
    {
        var held = context.Data.ShopData.SubscribeList;
        // Goods whose time has ended can be bought again. The new entry replaces the old one as a
        // whole, so the steps already sent aren't carried over.
        Refusal.Unless(
            !held.TryGetValue($"{goods.Id}", out var old) || old.EndDate <= context.Now,
            Result.SE_AlreadySubscribing
        );
        // A subscription lasts as many days as its group has rows. A membership has none, and
        // takes its length from the system table, or 30 days if that has no entry.
        int days = goods.RewardType == RewardType.Subscribe ? DaysOf(goods.RecordId).Count : 0;
        var bought = held[$"{goods.Id}"] = new P_SubscribeData
        {
            RecordID = $"{goods.Id}",
            SubscribeGroupID = $"{goods.RecordId}",
            BuyDate = context.Now,
            EndDate = context.Now.AddDays(days > 0 ? days : Tables.dataSystem.GetInt("MemberShipDays", 30)),
        };
        // The first day of a subscription is mailed at once, because SendDays counts the day of
        // purchase. A membership instead gives the one-time reward of its pack, if the table has
        // it.
        if (goods.RewardType == RewardType.Subscribe)
            SendDays(context, bought);
        else if (Tables.dataMemberShipPack.dic.TryGetValue(goods.RecordId, out var pack))
            reply.RewardedList = context.Give(pack.RewardType, pack.RecordId, pack.Stack);
    }

    static List<SUBSCRIBE_DATA> DaysOf(int group) => Tables.dataSubscribe.groupDic.GetValueOrDefault(group) ?? [];

    /// <summary>
    /// Mails the days of a subscription that have come, also those on which the player was away. Memberships have none: their
    /// gift waits in the shop.
    /// </summary>
    static void SendDays(RequestContext context, P_SubscribeData held)
    {
        var goods = Tables.dataShop.dic.GetValueOrDefault(Utility.ToId(held.RecordID));
        // Goods that have left the shop table give null here and send nothing either.
        if (goods?.RewardType != RewardType.Subscribe)
            return;
        // The day of purchase counts as the first: bought on Monday, a subscription has 3 + 1 = 4
        // days on Thursday.
        int come = (context.Today - RequestContext.DayOf(held.BuyDate)).Days + 1;
        // Take limits the days to those that have come, and Skip leaves out those already sent.
        // With 4 come and Step at 1, days 2 to 4 are mailed. The other way round, Skip and then
        // Take would send days too early. After the last row nothing is left.
        foreach (var day in DaysOf(goods.RecordId).Take(come).Skip(held.Step).ToList())
            SendDay(context, held, goods, day);
    }

    static void SendDay(RequestContext context, P_SubscribeData held, SHOP_DATA goods, SUBSCRIBE_DATA day)
    {
        // Goes up by one with each mail, so that it equals the number of days sent, which SendDays
        // skips.
        held.Step++;
        held.RewardedDate = context.Now;
        // Type, record and stack of a reward share one position in three lists, so these must have
        // matching lengths.
        P_RewardData[] rewards =
        [
            .. day.RewardType.Select((type, i) => P_RewardData.Of(type, day.RecordId[i], day.Stack[i])),
        ];
        var extra = new P_MailData.P_MailExtraSubscribe { RecordID = held.RecordID, Day = day.Subscribe_Day };
        context.Mail(goods.MailType, rewards).Extra = Json.Write(extra);
    }

    /// <summary>Gives the reward of a step of the gauge that spent crystals fill.</summary>
    static List<P_RewardedData> RewardGauge(RequestContext context, string id)
    {
        var shop = context.Data.ShopData;
        // Compared as text, so only the exact form of the table's id matches. An unknown or null
        // id finds nothing and is refused below.
        var step = Tables.dataCrystalReward.list.Find(it => $"{it.Id}" == id);
        Refusal.Unless(step is not null && shop.Gage >= step.Condition_Count, Result.SE_ShortShopGage);
        // Follows the check of the gauge, so that a step asked for too early isn't marked as
        // taken.
        Refusal.Unless(shop.CrystalRewardList.Add(id), Result.SE_AlreadyRewarded);
        return
        [
            .. Tables
                .dataCrystalReward.dicRewards[step.Id]
                .SelectMany(it => context.GiveWhole(it.Type, Utility.ToId(it.RecordID), it.Stack)),
        ];
    }

    /// <summary>Gives the reward of a level pack for one of its levels.</summary>
    static List<P_RewardedData> RewardLevel(RequestContext context, string id)
    {
        var shop = context.Data.ShopData;
        var step = Tables.dataLevelPack.dic.GetValueOrDefault(Utility.ToId(id));
        // LevelPackList holds the RecordId of each pack that Deliver has unlocked, and the GroupId
        // of a step refers to it. Steps of a pack that wasn't bought are refused.
        Refusal.Unless(step is not null && shop.LevelPackList.Contains(step.GroupId), Result.SE_DataMismatchShop);
        Refusal.Unless(context.Data.Level >= step.Level, Result.SE_ShortLevel);
        // Marked only after pack and level are checked, so a level claimed too early can still be
        // claimed later.
        Refusal.Unless(shop.LevelPackRewardList.Add(id), Result.SE_AlreadyRewarded);
        return [.. step.rewardDatas.SelectMany(it => context.GiveWhole(it.rewardType, it.recordId, it.stack))];
    }
}

sealed partial class RequestContext
{
    /// <summary>Whether the player has a membership with a second reward for quests.</summary>
    public bool IsMember =>
        Data.ShopData.SubscribeList.Values.Any(it => it.EndDate > Now && MembershipOf(it)?.Is_QuestReward == true);

    /// <summary>The benefits of a membership; null for a subscription.</summary>
    public static MEMBER_SHIP_PACK_DATA? MembershipOf(P_SubscribeData held) =>
        Tables.dataShop.dic.GetValueOrDefault(Utility.ToId(held.RecordID))
            is { RewardType: RewardType.MemberShip } goods
            ? Tables.dataMemberShipPack.dic.GetValueOrDefault(goods.RecordId)
            : null;
}
