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
        var bought = shopData.ResetType switch
        {
            ShopResetType.Daily => shop.DailyChargeList,
            ShopResetType.Weekly => shop.WeeklyChargeList,
            ShopResetType.Monthly => shop.MonthlyChargeList,
            _ => shop.History,
        };
        int limit = PurchaseLimitOf(shopData);
        if (shopData.ResetType == ShopResetType.None && limit <= 0)
            return 0;
        purchaseCount = bought.GetValueOrDefault($"{shopData.Id}");
        return limit - purchaseCount;
    }

    public static int GetLeftPurchasesCount(SHOP_DATA? shopData, P_UserData? account = null) =>
        GetLeftPurchasesCount(shopData, out _, account);

    /// <summary>
    /// The number of purchases between two resets; below 1 for any. Goods whose price comes from a charge have the limit of that
    /// charge, if it is ever reset.
    /// </summary>
    internal static int PurchaseLimitOf(SHOP_DATA goods) =>
        goods.ResetType != ShopResetType.None && ChargeOf(goods) is { } charge
            ? charge.ChargeLimitCount
            : goods.PurchaseCount;

    /// <summary>The charge from which the price of goods comes; null for goods with a price of their own.</summary>
    internal static CHARGE_DATA? ChargeOf(SHOP_DATA goods) =>
        goods.Sell_CoinType == RewardType.ChargeData
            ? PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(goods.Sell_Cost)
            : null;
}
