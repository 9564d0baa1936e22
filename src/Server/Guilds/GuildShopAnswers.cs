using Vimra.Game;

namespace Vimra.Server;

/// <summary>The guild's shop: each member has a lineup of their own, which is new each day.</summary>
static class GuildShopAnswers
{
    public static S2C_GuildShopList Answer(C2S_GuildShopList request, RequestContext context) =>
        Show(new S2C_GuildShopList { ResetCount = context.Data.DailyData.GuildShopReset }, context);

    public static S2C_GuildShopRefresh Answer(C2S_GuildShopRefresh request, RequestContext context)
    {
        context.MyGuild();
        var charge = Tables.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.GuildShopRefresh);
        var paid = context.BuyCharge(charge, ref context.Data.DailyData.GuildShopReset);
        context.Account.GuildShop?.NextResetTime = default;
        return Show(
            new S2C_GuildShopRefresh { Pay = paid, ResetCount = context.Data.DailyData.GuildShopReset },
            context
        );
    }

    public static S2C_GuildShopUp Answer(C2S_GuildShopUp request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        Refusal.Unless(me.Grade == GuildMemberType.King, Result.SE_NotGuildMaster);
        var next = ShopRow(guild, guild.Data.ShopLev + 1) ?? throw new Refusal(Result.SE_DataMismatchGuildShop);
        Refusal.Unless(guild.Data.Lev >= next.GuildLv, Result.SE_ShortGuildLevel);
        Refusal.Unless(guild.Data.Money >= next.Cost, Result.SE_ShortGuildMoney);
        Raise(guild);
        context.Account.GuildShop = null;
        context.KeepGuild(guild);
        return Show(new S2C_GuildShopUp { Money = guild.Data.Money, ShopLev = guild.Data.ShopLev }, context);
    }

    public static S2C_GuildShopBuy Answer(C2S_GuildShopBuy request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        // An index in an old list means nothing in the new one.
        Refusal.Unless(TodaysShop(context) is not null, Result.SE_GuildShopNotSell);
        var reply = Show(new S2C_GuildShopBuy(), context);
        var goods = reply.SuppliesList.ElementAtOrDefault(request.Index);
        Refusal.Unless(goods is { RewardData: not null, Price: > 0 }, Result.SE_GuildShopNotSell);
        Refusal.Unless(!goods.Purchased, Result.SE_AlreadyPurchased);
        int needed = GoodsOf(guild).ElementAtOrDefault(request.Index)?.Contribute ?? 0;
        Refusal.Unless(Tables.dataGuildContribute.LevelOf(me.Contrib) >= needed, Result.SE_ShortGuildContrib);
        context.CheckRoom(goods.RewardData.Type, goods.RewardData.Stack);
        reply.Pay = context.Pay(goods.CoinType, goods.Price);
        reply.RewardedList = context.Give(goods.RewardData);
        goods.Purchased = true;
        return reply;
    }

    /// <summary>Raises the shop by a level, if the guild's level and money allow it.</summary>
    internal static void Raise(Guild guild)
    {
        var next = ShopRow(guild, guild.Data.ShopLev + 1);
        if (next is null || guild.Data.Lev < next.GuildLv || guild.Data.Money < next.Cost)
            return;
        guild.Data.Money -= next.Cost;
        guild.Data.ShopLev++;
    }

    static GUILD_SHOP_DATA? ShopRow(Guild guild, int level) =>
        Tables.dataGuildShop.m_SideTypeDic.GetValueOrDefault(guild.Data.SideType)?.GetValueOrDefault(level);

    /// <summary>The places of the shop at its present level, in the order of the goods.</summary>
    static GUILD_SHOP_GOODS[] GoodsOf(Guild guild) =>
        ShopRow(guild, guild.Data.ShopLev) is { } row
        && Tables.dataGuildShopGoods.m_Dic.TryGetValue(row.GuildShopLV, out var goods)
            ? [.. goods.GuildGoods.Take(row.Slot)]
            : [];

    /// <summary>Whether the player has not looked at today's goods yet.</summary>
    internal static bool HasNewGoods(RequestContext context) => TodaysShop(context) is null;

    /// <summary>The player's goods of today; null until the player looks at them.</summary>
    static P_SuppliesGroupBase? TodaysShop(RequestContext context) =>
        context.Account.GuildShop is { } shop && shop.NextResetTime > context.Now ? shop : null;

    /// <summary>Fills in the player's own goods in the guild's shop, which are new each day.</summary>
    static T Show<T>(T reply, RequestContext context)
        where T : P_SuppliesGroupBase
    {
        var (guild, _) = context.MyGuild();
        var last = context.Account.GuildShop?.SuppliesList;
        var shop = TodaysShop(context) ?? new P_SuppliesGroupBase { NextResetTime = context.Tomorrow };
        context.Account.GuildShop = shop;
        // Also adds goods if the shop has got more places since.
        var places = GoodsOf(guild).Skip(shop.SuppliesList.Count).Select(static it => it.Reward);
        foreach (var goods in SuppliesAnswers.Draw(context, places, last))
            shop.SuppliesList.Add(SuppliesAnswers.Offer(goods ?? new P_RewardData(), RewardType.GuildPoint));
        reply.NextResetTime = shop.NextResetTime;
        reply.SuppliesList = shop.SuppliesList;
        return reply;
    }
}
