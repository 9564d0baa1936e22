using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>The shop: cases, packages, memberships and currencies, with their limits.</summary>
static class ShopAnswers
{
    public static void NewDay(RequestContext context)
    {
        var shop = context.Data.ShopData;
        shop.DailyChargeList.Clear();
        if (WeekOf(context.LastDay) != WeekOf(context.Today))
            shop.WeeklyChargeList.Clear();
        if ((context.LastDay.Year, context.LastDay.Month) != (context.Today.Year, context.Today.Month))
            shop.MonthlyChargeList.Clear();
        foreach (var held in shop.SubscribeList.Values)
            SendDays(context, held);
        context.Push(RenewalType.RenewalShopData, shop);
    }

    public static S2C_BuyShop Answer(C2S_BuyShop request, RequestContext context)
    {
        var goods = Tables.dataShop.dic.GetValueOrDefault(Utility.ToId(request.RecordID));
        Refusal.Unless(
            goods is { IsSell: not 0 } && (!goods.IsLimit || SaleAnswers.IsOpen(context, goods)),
            Result.SE_DataMismatchShop
        );
        Refusal.Unless(request.Count == 1 || request.Count == TenDraws && IsCase(goods), Result.SE_PacketError);
        Refusal.Unless(IsOpen(context, goods), Result.SE_ShortLevel);
        var price = GoodsPrice.Of(goods, context.Data);
        Refusal.Unless(price.IsForSale, Result.SE_DataMismatchShop);
        // The limit holds for purchases, not for tickets.
        bool isByTicket = !string.IsNullOrEmpty(request.ShopTicketRecordID);
        Refusal.Unless(isByTicket || price.Left is null || price.Left >= request.Count, Result.SE_MaxBuyCount);
        var reply = new S2C_BuyShop
        {
            RecordID = $"{goods.Id}",
            Side = request.Side,
            Change10 = NoPromised,
            Pay = isByTicket
                ? PayTicket(context, goods, request)
                : context.Pay(price.CoinType, price.Total(request.Count)),
        };
        bool isFirst = !context.Data.ShopData.History.ContainsKey(reply.RecordID);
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

    public static S2C_MemberShipDailyReward Answer(C2S_MemberShipDailyReward request, RequestContext context)
    {
        string id = request.ShopRecordID;
        Refusal.Unless(
            context.Data.ShopData.SubscribeList.TryGetValue(id, out var held) && held.EndDate > context.Now,
            Result.SE_NotFoundMemberShip
        );
        var pack = RequestContext.MembershipOf(held);
        Refusal.Unless(pack is not null, Result.SE_NotFoundMemberShip);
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

    /// <summary>Lets one of the game's own pilots open ten cases now and then. Only the rare things in them are kept.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        if (dice.Next(CaseVisits) > 0)
            return;
        SHOP_DATA[] cases =
        [
            .. Tables.dataShop.dic.Values.Where(it =>
                IsCase(it)
                && it is { Sell_CoinType: RewardType.Cash, IsLimit: false }
                && it != Present
                && IsOpen(context, it)
            ),
        ];
        var group = GroupOf(cases[dice.Next(cases.Length)].RecordId);
        P_RewardData[] rare =
        [
            .. Enumerable
                .Range(0, TenDraws)
                .Select(_ => context.Roll(group)!)
                .Where(static it => RareFindNews.IsRare(it.Type, Utility.ToId(it.RecordID))),
        ];
        RareFindNews.Spread(context, rare.SelectMany(context.Give));
    }

    const int TenDraws = 10;

    // The value of Change10 as long as no promised reward has been drawn.
    const int NoPromised = -1;

    // A pilot opens cases on one of so many visits. Together the pilots find something rare on most days, but not on all.
    const int CaseVisits = 6;

    static bool IsCase(SHOP_DATA goods) => goods.TabId == ShopTabType.LuckyBox;

    /// <summary>
    /// Whether the player has come far enough for these goods. The first case is always open, as only its guide offers it.
    /// </summary>
    static bool IsOpen(RequestContext context, SHOP_DATA goods) =>
        goods.Id == FirstCaseId
        || Tables.ContentsOpen(goods.UnlockId, UNLOCK_VIEW_TYPE.shop, context.Data)
            && (goods.RewardType != RewardType.LevelPackData || context.Data.Level >= UILevelPackCheck.LevelOf(goods));

    // Weeks begin on Monday.
    static int WeekOf(DateTime day) => (int)((day - DateTime.UnixEpoch).TotalDays + 3) / 7;

    /// <summary>Takes tickets of a kind that the case accepts, one for each time that it is opened.</summary>
    static P_RewardedData PayTicket(RequestContext context, SHOP_DATA goods, C2S_BuyShop request)
    {
        var ticket = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(request.ShopTicketRecordID));
        Refusal.Unless(
            ticket is not null
                && ITEM_DATA_LIST.IsCaseTicket(ticket.MainType, ticket.SubType)
                && goods.GachaTypes.Contains((GachaTicketType)ticket.Value),
            Result.SE_DataMismatchItem
        );
        return context.PayItem(ticket.id, request.Count);
    }

    static void CountPurchase(RequestContext context, SHOP_DATA goods, int count, bool isByTicket = false)
    {
        var shop = context.Data.ShopData;
        string id = $"{goods.Id}";
        var limits = goods.ResetType switch
        {
            _ when isByTicket => null,
            ShopResetType.Daily => shop.DailyChargeList,
            ShopResetType.Weekly => shop.WeeklyChargeList,
            ShopResetType.Monthly => shop.MonthlyChargeList,
            _ => null,
        };
        limits?[id] = limits.GetValueOrDefault(id) + count;
        shop.History[id] = shop.History.GetValueOrDefault(id) + count;
    }

    /// <summary>Gives the player the goods, or mails them.</summary>
    /// <param name="isFirst">Whether the player buys them for the first time, which may bring a bonus.</param>
    static void Deliver(RequestContext context, SHOP_DATA goods, int count, bool isFirst, S2C_BuyShop reply)
    {
        switch (goods.RewardType)
        {
            case RewardType.LevelPackData:
                Refusal.Unless(context.Data.ShopData.LevelPackList.Add(goods.RecordId), Result.SE_AlreadyPurchased);
                return;
            case RewardType.MemberShip or RewardType.Subscribe:
                Subscribe(context, goods, reply);
                return;
        }
        if (goods.MailType is not ("" or "0"))
        {
            var reward = P_RewardData.Of(goods.RewardType, goods.RecordId, goods.Stack * count);
            context.Mail(goods.MailType, reward).Extra = $"{goods.Id}";
            return;
        }
        // A guide's present is never refused.
        if (goods != Present)
            context.CheckRoom(goods.RewardType, (long)goods.Stack * count, goods.RecordId);
        if (count == TenDraws && Promised(goods) is { Count: > 0 } promised)
            DrawTen(context, goods, promised, reply);
        else if (count == 1 && IsCase(goods) && IsFirstCase(context))
            reply.RewardedList = DrawNew(context, goods);
        else
            reply.RewardedList = context.Give(goods.RewardType, goods.RecordId, (long)goods.Stack * count);
        if (isFirst)
            reply.RewardedList.AddRange(
                context.Give(goods.FirstBonus_RewardType, goods.FirstBonus_RecordId, goods.FirstBonus_Stack)
            );
        if (IsCase(goods))
            AddCaseExtras(context, goods, count, reply);
        else
            reply.RewardedList.AddRange(context.Give(goods.Bonus_RewardType, goods.Bonus_RecordId, goods.Bonus_Stack));
    }

    /// <summary>Whether the ship is in the first case, a present. New accounts begin without it.</summary>
    public static bool IsInFirstCase(SHIP_DATA ship) =>
        Present is { } goods
        && GroupOf(goods.RecordId).Exists(it => (it.RewardType, it.RecordId) == (RewardType.Ship, ship.id));

    /// <summary>Mails the content of the first case to players who have finished its guide without opening it.</summary>
    public static void MailFirstCase(RequestContext context)
    {
        if (Present is not { } goods || context.Data.ShopData.History.ContainsKey($"{goods.Id}"))
            return;
        CountPurchase(context, goods, 1);
        foreach (var it in GroupOf(goods.RecordId))
            context.Mail(nameof(MAIL_TYPE.Shop_Package), P_RewardData.Of(it.RewardType, it.RecordId, 1)).Extra =
                $"{goods.Id}";
    }

    /// <summary>The first case, which a guide gives away; null if the shop has none.</summary>
    static SHOP_DATA? Present => Tables.dataShop.dic.GetValueOrDefault(FirstCaseId);

    static int FirstCaseId => Tables.dataSystem.GetInt("Tuto_GachaShopId", -1);

    /// <summary>Whether the case that has just been counted is the first that the player opens.</summary>
    static bool IsFirstCase(RequestContext context) =>
        context.Data.ShopData.History.Sum(static it =>
            Tables.dataShop.dic.TryGetValue(Utility.ToId(it.Key), out var goods) && IsCase(goods) ? it.Value : 0
        ) == 1;

    /// <summary>Opens a player's first case. It brings no ship that the player has, which would only become data tapes.</summary>
    static List<P_RewardedData> DrawNew(RequestContext context, SHOP_DATA goods)
    {
        var owned = context.Data.ShipList.Values.Select(static it => it.GroupID).ToHashSet();
        var fresh = GroupOf(goods.RecordId)
            .FindAll(it =>
                it.RewardType != RewardType.Ship
                || Tables.dataShip.dic.GetValueOrDefault(it.RecordId) is { } ship && !owned.Contains(ship.ShipGroupId)
            );
        return context.Roll(fresh) is { } drawn
            ? context.Give(drawn)
            : context.Give(goods.RewardType, goods.RecordId, goods.Stack);
    }

    /// <summary>Gives the points of cases, and the present for opening ten at once, if there is one.</summary>
    static void AddCaseExtras(RequestContext context, SHOP_DATA goods, int count, S2C_BuyShop reply)
    {
        context.Count(QUEST_DATA_LIST.CODE.LuckyBoxCount, count);
        // The first case brings the same to all players, so it isn't news.
        if (goods != Present)
            RareFindNews.Spread(context, reply.RewardedList);
        if (goods.Bonus_RewardType == RewardType.GachaPoint)
            reply.GachaPoint = context.GiveCurrency(RewardType.GachaPoint, (long)goods.Bonus_Stack * count);
        if (count == TenDraws && goods.Change_10RecordId > 0 && goods.Change_10RewardType != RewardType.RewardData)
            reply.RewardedList10 = context.Give(
                goods.Change_10RewardType,
                goods.Change_10RecordId,
                goods.Change_10Stack
            );
    }

    /// <summary>The rewards of which ten cases hold at least one: a group of its own, or all of one type in the case.</summary>
    static List<REWARD_DATA> Promised(SHOP_DATA goods) =>
        goods.Change_10RewardType == RewardType.RewardData ? GroupOf(goods.Change_10RecordId)
        : goods.Change_10RecordId > 0 ? []
        : GroupOf(goods.RecordId).FindAll(it => it.RewardType == goods.Change_10RewardType);

    static List<REWARD_DATA> GroupOf(int id) => Tables.dataReward.dicGroup.GetValueOrDefault(id) ?? [];

    /// <summary>
    /// Opens ten cases. The last one holds a promised reward, if none has come before. <c>Change10</c> marks the first promised
    /// one.
    /// </summary>
    static void DrawTen(RequestContext context, SHOP_DATA goods, List<REWARD_DATA> promised, S2C_BuyShop reply)
    {
        for (int i = 0; i < TenDraws; i++)
        {
            bool isDue = i == TenDraws - 1 && reply.Change10 == NoPromised;
            var drawn = context.Roll(isDue ? promised : GroupOf(goods.RecordId))!;
            if (
                reply.Change10 == NoPromised
                && promised.Exists(it => (it.RewardType, $"{it.RecordId}") == (drawn.Type, drawn.RecordID))
            )
                reply.Change10 = reply.RewardedList.Count;
            reply.RewardedList.AddRange(context.Give(drawn));
        }
    }

    static void Subscribe(RequestContext context, SHOP_DATA goods, S2C_BuyShop reply)
    {
        var held = context.Data.ShopData.SubscribeList;
        Refusal.Unless(
            !held.TryGetValue($"{goods.Id}", out var old) || old.EndDate <= context.Now,
            Result.SE_AlreadySubscribing
        );
        int days = goods.RewardType == RewardType.Subscribe ? DaysOf(goods.RecordId).Count : 0;
        var bought = held[$"{goods.Id}"] = new P_SubscribeData
        {
            RecordID = $"{goods.Id}",
            SubscribeGroupID = $"{goods.RecordId}",
            BuyDate = context.Now,
            EndDate = context.Now.AddDays(days > 0 ? days : Tables.dataSystem.GetInt("MemberShipDays", 30)),
        };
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
        if (goods?.RewardType != RewardType.Subscribe)
            return;
        int come = (context.Today - RequestContext.DayOf(held.BuyDate)).Days + 1;
        foreach (var day in DaysOf(goods.RecordId).Take(come).Skip(held.Step).ToList())
            SendDay(context, held, goods, day);
    }

    static void SendDay(RequestContext context, P_SubscribeData held, SHOP_DATA goods, SUBSCRIBE_DATA day)
    {
        held.Step++;
        held.RewardedDate = context.Now;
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
        var step = Tables.dataCrystalReward.list.Find(it => $"{it.Id}" == id);
        Refusal.Unless(step is not null && shop.Gage >= step.Condition_Count, Result.SE_ShortShopGage);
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
        Refusal.Unless(step is not null && shop.LevelPackList.Contains(step.GroupId), Result.SE_DataMismatchShop);
        Refusal.Unless(context.Data.Level >= step.Level, Result.SE_ShortLevel);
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
