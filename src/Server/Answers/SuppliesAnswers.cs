using Vimra.Game;

namespace Vimra.Server;

/// <summary>The supplies: each tab offers a few goods for a while, once each.</summary>
static class SuppliesAnswers
{
    public static S2C_SuppliesGroupList Answer(C2S_SuppliesGroupList request, RequestContext context)
    {
        foreach (var tab in Tables.dataSuppliseTab.dic.Values)
            if (tab.IsSell)
                Lineup(context, tab);
        return new S2C_SuppliesGroupList { SuppliesGroupList = context.Account.Supplies };
    }

    public static S2C_ResetSuppliesGroup Answer(C2S_ResetSuppliesGroup request, RequestContext context)
    {
        var tab = Find(request.TabID);
        var resets = context.Data.DailyData.SuppliesGroupResetList;
        int count = resets.GetValueOrDefault($"{tab.TabId}");
        var paid = context.BuyCharge(tab.ChargeId, ref count);
        resets[$"{tab.TabId}"] = count;
        context.Push(RenewalType.RenewalDailyData, context.Data.DailyData);
        context.Account.Supplies.GetValueOrDefault($"{tab.TabId}")?.NextResetTime = default;
        return new S2C_ResetSuppliesGroup { Pay = paid, SuppliesGroupData = Lineup(context, tab) };
    }

    public static S2C_BuySupplies Answer(C2S_BuySupplies request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.Supply);
        var lineup = Lineup(context, Find(request.TabID));
        Refusal.Unless(lineup.GUID == request.GUID, Result.SE_NotRenewaledSuppliesGroup);
        var goods = lineup.SuppliesList.ElementAtOrDefault(request.Index);
        Refusal.Unless(goods?.RewardData is not null, Result.SE_DataMismatchSupplies);
        Refusal.Unless(!goods.Purchased, Result.SE_AlreadyPurchased);
        context.CheckRoom(goods.RewardData.Type, goods.RewardData.Stack);
        var paid = goods.IsFree ? null : context.Pay(goods.CoinType, GoodsPrice.Of(goods).Cost);
        goods.Purchased = true;
        context.Count(QUEST_DATA_LIST.CODE.SupplyBuy);
        return new S2C_BuySupplies
        {
            Pay = paid,
            RewardedList = context.Give(goods.RewardData),
            SuppliesGroupData = lineup,
        };
    }

    /// <summary>An offer of goods, with their price in a currency.</summary>
    internal static P_SuppliesData Offer(P_RewardData goods, RewardType coin) =>
        new()
        {
            RewardData = goods,
            CoinType = coin,
            Price = PriceOf(goods, coin),
        };

    /// <summary>
    /// Draws the goods of a store, one from each group. If they have all been there the last time, one gives way to another,
    /// unless the groups have no other.
    /// </summary>
    /// <param name="last">The store's goods until now; null for a player's first ones.</param>
    internal static P_RewardData?[] Draw(RequestContext context, IEnumerable<int> groups, List<P_SuppliesData>? last)
    {
        int[] places = [.. groups];
        P_RewardData?[] goods = [.. places.Select(context.Roll)];
        for (int i = 0; i < places.Length && goods.OfType<P_RewardData>().All(WasThere); i++)
        {
            var lines = Tables.dataReward.dicGroup.GetValueOrDefault(places[i]) ?? [];
            goods[i] = context.Roll(lines.FindAll(it => !WasThere(it.Reward))) ?? goods[i];
        }
        return goods;

        bool WasThere(P_RewardData good) => last?.Exists(it => IsSame(it.RewardData!, good)) == true;
    }

    static SUPPLIES_TAB_DATA Find(string? id) =>
        Tables.dataSuppliseTab.dic.TryGetValue(Utility.ToId(id), out var tab) && tab.IsSell
            ? tab
            : throw new Refusal(Result.SE_DataMismatchSupplies);

    // A card costs so many times what it is sold for.
    const int CardPriceFactor = 5;

    // The index of the good of each tab that is cheaper.
    const int PlaceOnSale = 2;

    const int SalePercent = 20;

    /// <summary>The lineup of a tab; a new one when its time is over.</summary>
    static P_SuppliesGroupData Lineup(RequestContext context, SUPPLIES_TAB_DATA tab)
    {
        var all = context.Account.Supplies;
        if (all.TryGetValue($"{tab.TabId}", out var last) && last.NextResetTime > context.Now)
            return last;
        var choice = Tables.dataSupplies.dic.Values.FirstOrDefault(it => it.TabId == tab.TabId);
        return all[$"{tab.TabId}"] = new P_SuppliesGroupData
        {
            TabID = $"{tab.TabId}",
            RecordID = $"{choice?.id}",
            GUID = ++context.Account.LastID,
            ChargeID = tab.ChargeId,
            NextResetTime = context.Now.AddSeconds(Math.Max(60, tab.LifeTime)),
            SuppliesList =
            [
                .. Draw(context, choice?.Reward ?? [], last?.SuppliesList)
                    .OfType<P_RewardData>()
                    .Select(it => Offer(it, tab.SellType))
                    .Where(it => it.Price > 0)
                    .Select((it, i) => Deal(it, i, isGifted: tab.SellType == RewardType.Money, last?.SuppliesList)),
            ],
        };
    }

    /// <summary>
    /// Makes the third good of a tab cheaper, and the first one free if <paramref name="isGifted"/>. The others are labelled as new
    /// if the tab didn't have them the last time.
    /// </summary>
    /// <param name="last">The tab's goods until now; null for a player's first ones.</param>
    static P_SuppliesData Deal(P_SuppliesData goods, int place, bool isGifted, List<P_SuppliesData>? last)
    {
        if (place == 0 && isGifted)
        {
            goods.CoinType = RewardType.Max;
            goods.Price = 0;
        }
        else if (last?.Exists(it => IsSame(it.RewardData!, goods.RewardData!)) == false)
            goods.Label = "new";
        goods.Sale = place == PlaceOnSale ? SalePercent : 0;
        return goods;
    }

    static bool IsSame(P_RewardData a, P_RewardData b) => (a.Type, a.RecordID) == (b.Type, b.RecordID);

    /// <summary>The price of goods in a currency; 0 if they aren't sold for it.</summary>
    static int PriceOf(P_RewardData goods, RewardType coin)
    {
        int id = Utility.ToId(goods.RecordID);
        if (goods.Type == RewardType.BoostCard)
            return (Tables.dataBoostCard.m_Dic.GetValueOrDefault(id)?.ChangePoint ?? 0) * CardPriceFactor * goods.Stack;
        if (!Tables.dataItem.dic.TryGetValue(id, out var item))
            return 0;
        return goods.Stack
            * coin switch
            {
                RewardType.Money => item.Price_Money,
                RewardType.Cash => item.Price_Cash,
                RewardType.ChallengePoint => item.Price_CP,
                RewardType.SocialPoint => item.Price_SP,
                RewardType.BoostPoint => item.Price_BP,
                RewardType.DataPoint => item.Price_DP,
                RewardType.GuildPoint => item.Sell_GuildPoint,
                _ => 0,
            };
    }
}

sealed partial class Account
{
    /// <summary>The present goods, by tab id.</summary>
    public OrderedDictionary<string, P_SuppliesGroupData> Supplies = [];
}
