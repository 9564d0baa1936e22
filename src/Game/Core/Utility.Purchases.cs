namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>
    /// The number of purchases left until the limit of the goods is reset. 0 or less if it is used up, or if there is no limit.
    /// </summary>
    public static int GetLeftPurchasesCount(SHOP_DATA? shopData, out int purchaseCount, P_UserData? account = null)
    {
        purchaseCount = 0;
        if (shopData is null)
            return 0;
        var shop = (account ?? NetworkManager.ins.userData).ShopData;
        var (bought, limit) = shopData.ResetType switch
        {
            ShopResetType.Daily => (shop.DailyChargeList, LimitOf(shopData)),
            ShopResetType.Weekly => (shop.WeeklyChargeList, LimitOf(shopData)),
            ShopResetType.Monthly => (shop.MonthlyChargeList, LimitOf(shopData)),
            _ => (shop.History, shopData.PurchaseCount),
        };
        if (shopData.ResetType == ShopResetType.None && limit <= 0)
            return 0;
        purchaseCount = bought.GetValueOrDefault($"{shopData.Id}");
        return limit - purchaseCount;
    }

    public static int GetLeftPurchasesCount(SHOP_DATA? shopData, P_UserData? account = null) =>
        GetLeftPurchasesCount(shopData, out _, account);

    /// <summary>Goods whose price comes from a charge have the limit of that charge.</summary>
    static int LimitOf(SHOP_DATA goods) =>
        goods.Sell_CoinType == RewardType.ChargeData
        && PLAY_DATA.ins.dataCharge.m_Indexdic.TryGetValue(goods.Sell_Cost, out var charge)
            ? charge.ChargeLimitCount
            : goods.PurchaseCount;
}
