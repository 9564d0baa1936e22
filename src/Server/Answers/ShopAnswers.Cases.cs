using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

// The cases, which hold one of many things each.
static partial class ShopAnswers
{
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
                && it != GuideCase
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

    /// <summary>Whether the ship is in the first case, a present. New accounts begin without it.</summary>
    public static bool IsInFirstCase(SHIP_DATA ship) =>
        GuideCase is { } goods
        && GroupOf(goods.RecordId).Exists(it => (it.RewardType, it.RecordId) == (RewardType.Ship, ship.id));

    /// <summary>Mails the content of the first case to players who have finished its guide without opening it.</summary>
    public static void MailFirstCase(RequestContext context)
    {
        if (GuideCase is not { } goods || context.Data.ShopData.History.ContainsKey($"{goods.Id}"))
            return;
        CountPurchase(context, goods, 1);
        foreach (var it in GroupOf(goods.RecordId))
            context.Mail(nameof(MAIL_TYPE.Shop_Package), P_RewardData.Of(it.RewardType, it.RecordId, 1)).Extra =
                $"{goods.Id}";
    }

    /// <summary>The first case, which a guide gives away; null if the shop has none.</summary>
    static SHOP_DATA? GuideCase => Tables.dataShop.dic.GetValueOrDefault(GuideCaseId);

    static int GuideCaseId => Tables.dataSystem.GetInt("Tuto_GachaShopId", -1);

    /// <summary>Whether the case that has just been counted is the first that the player opens.</summary>
    static bool IsFirstOpened(RequestContext context) =>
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
        if (goods != GuideCase)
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
}
