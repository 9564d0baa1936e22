using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Decides how cases are paid: with tickets if the player has enough of a kind that the case accepts, or else with money. Only
/// purchases for money have a limit.
/// </summary>
public static class UILuckyBoxTicketCheck
{
    /// <summary>The number of cases that are opened at once with the larger button.</summary>
    public const int VALUE_TEN = 10;

    /// <summary>The id of the case to which the guide points; 0 for none.</summary>
    public static int TaughtCase => Tuning.GetInt("Tuto_GachaShopIdDisplay", 0);

    /// <summary>The id of the free goods that the guide gives instead of that case; 0 for none.</summary>
    public static int FreeCase => Tuning.GetInt("Tuto_GachaShopId", 0);

    /// <summary>The number of the player's tickets of a kind.</summary>
    public static int GetGachaTicketCount(GachaTicketType type) =>
        PLAY_DATA.ins.dataItem.dicGachaTicket.TryGetValue(type, out var ticket) ? Utility.GetItemCount(ticket.id) : 0;

    /// <summary>
    /// The kind of tickets that pays for a number of cases, the preferred kind first; None if money pays. Cases that accept only
    /// tickets return their kind even if the player has too few.
    /// </summary>
    public static GachaTicketType GetCurGachaTicketType(SHOP_DATA goods, int count)
    {
        foreach (var type in goods.GachaTypes)
            if (type != GachaTicketType.None && GetGachaTicketCount(type) >= count)
                return type;
        return goods.Sell_CoinType == RewardType.Item ? goods.GachaTypes.FirstOrDefault() : GachaTicketType.None;
    }

    /// <summary>Whether the player has neither the tickets nor the money for a number of cases.</summary>
    public static bool IsShort(SHOP_DATA goods, int count)
    {
        var ticket = GetCurGachaTicketType(goods, count);
        var price = GoodsPrice.Of(goods);
        return ticket == GachaTicketType.None
            ? PriceTag.BalanceOf(price.CoinType) < price.Total(count)
            : GetGachaTicketCount(ticket) < count;
    }

    /// <summary>
    /// The free goods that a new player gets from the guide instead of this case; null otherwise. They cost nothing and are in no
    /// list.
    /// </summary>
    public static SHOP_DATA? PresentFor(SHOP_DATA goods, int count) =>
        count == 1 && Service<IPractice>.Found is { m_IsTutorial: true } && goods.Id == TaughtCase
            ? PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(FreeCase)
            : null;

    /// <summary>
    /// The goods that are shown for a purchase: for the free case of the guide the one that it replaces, else the goods
    /// themselves.
    /// </summary>
    public static SHOP_DATA ShownFor(SHOP_DATA goods) =>
        goods.Id == FreeCase ? PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(TaughtCase, goods) : goods;

    /// <summary>Shows the price of a number of cases on a button.</summary>
    public static void ShowPrice(UILobbyPriceButton button, SHOP_DATA goods, int count)
    {
        var present = PresentFor(goods, count);
        var ticket = GetCurGachaTicketType(goods, count);
        if (present is not null || ticket == GachaTicketType.None)
        {
            button.SetPrice(GoodsPrice.Of(present ?? goods), count);
            return;
        }
        int held = GetGachaTicketCount(ticket);
        button.SetTicket(SignOf(ticket), $"{count}/{Short(held)}", held >= count);
    }

    /// <summary>Asks before cases are opened.</summary>
    /// <param name="offerMore">Offers more of a currency that the player lacks; null for the shop's usual offer.</param>
    public static void Ask(SHOP_DATA goods, int count, Action<RewardType>? offerMore = null)
    {
        string question = Utility.Fill(Text.Strings("SM_GachaGo"), count);
        var ticket = GetCurGachaTicketType(goods, count);
        if (PresentFor(goods, count) is { } present)
            Send(present, GachaTicketType.None);
        else if (ticket == GachaTicketType.None)
            Purchase.Ask(goods, count, question, offerMore: offerMore);
        else if (GetGachaTicketCount(ticket) < count)
            LobbyManager.ins.popup.Show(Text.Strings("SM_LuckyBoxTicketLack"));
        else
            LobbyManager.ins.popup.ShowUseMoney(question, SignOf(ticket), count, () => Send(goods, ticket));

        void Send(SHOP_DATA bought, GachaTicketType type) =>
            NetworkManager.ins.SendBuyShop($"{bought.Id}", count, bought.Side, type);
    }

    const int MostShown = 999;

    static SYSTEM_VALUE_DATA_LIST Tuning => PLAY_DATA.ins.dataSystem;

    static string Short(int count) => count > MostShown ? $"{MostShown}+" : $"{count}";

    static Sprite? SignOf(GachaTicketType type) =>
        PLAY_DATA.ins.dataItem.dicGachaTicket.TryGetValue(type, out var ticket)
            ? UIModelThumbs.Current?.GetSpriteItem(ticket)
            : null;
}
