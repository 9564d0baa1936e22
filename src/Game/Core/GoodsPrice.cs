using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The price of goods for an account, and how often it can still buy them. Screens and server both use this, so that the price
/// shown is the price paid.
/// </summary>
public sealed record GoodsPrice
{
    /// <summary>The currency; None if the goods aren't sold for any.</summary>
    public RewardType CoinType { get; private init; }

    /// <summary>The price of one before the discount.</summary>
    public int Before { get; private init; }

    /// <summary>The price of one.</summary>
    public int Cost { get; private init; }

    /// <summary>The number of purchases left until the limit is reset; null for goods without a limit.</summary>
    public int? Left { get; private init; }

    /// <summary>When the limit is reset.</summary>
    public ShopResetType ResetType { get; private init; }

    /// <summary>Whether the goods can be paid for in the game. Those for real money can't.</summary>
    public bool IsForSale => CoinType is not (RewardType.None or RewardType.USCash);

    public bool IsSoldOut => Left < 1;

    public long Total(int count = 1) => (long)Cost * count;

    public long TotalBefore(int count = 1) => (long)Before * count;

    /// <summary>"2 left this week"; empty without a limit.</summary>
    public string LeftText => Left is { } left ? Utility.Fill(Text.Strings(KeyOfLeft), Math.Max(left, 0)) : "";

    public static GoodsPrice Of(SHOP_DATA goods, P_UserData? account = null)
    {
        int left = Utility.GetLeftPurchasesCount(goods, out int bought, account);
        var coinType = goods.Sell_CoinType;
        int before = goods.Sell_Cost;
        if (coinType == RewardType.ChargeData)
        {
            var charge = Utility.ChargeOf(goods);
            coinType = charge?.CoinType ?? RewardType.None;
            before = charge?.PriceAfter(bought) ?? 0;
        }
        return new()
        {
            CoinType = coinType,
            Before = before,
            Cost = AfterSale(before, goods.Sale, IsCrystalPack(goods)),
            Left = Utility.PurchaseLimitOf(goods) > 0 ? left : null,
            ResetType = goods.ResetType,
            IsGift = PLAY_DATA.ins.dataShop.IsCrystalFreeData(goods.Id),
        };
    }

    /// <summary>The price of an item of the supplies, which can be bought once.</summary>
    public static GoodsPrice Of(P_SuppliesData goods) =>
        new()
        {
            CoinType = goods.CoinType,
            Before = goods.Price,
            Cost = AfterSale(goods.Price, goods.Sale, isNearest: true),
            Left = goods.Purchased ? 0 : 1,
        };

    /// <summary>A price after its discount.</summary>
    /// <param name="sale">The discount in percent.</param>
    /// <param name="isNearest">Rounds the discount to the nearest whole number, halves to the even one; otherwise its fraction is
    /// dropped.</param>
    public static int AfterSale(int price, int sale, bool isNearest = false)
    {
        var (discount, rest) = Math.DivRem((long)price * Math.Clamp(sale, 0, 100), 100);
        if (isNearest && (rest > 50 || rest == 50 && discount % 2 != 0))
            discount++;
        return (int)(price - discount);
    }

    bool IsGift { get; init; }

    string KeyOfLeft =>
        ResetType switch
        {
            ShopResetType.Daily when IsGift => "SM_PackageGetCountD",
            ShopResetType.Daily => "SM_PackagePurchaseCountD",
            ShopResetType.Weekly => "SM_PackagePurchaseCountW",
            ShopResetType.Monthly => "SM_PackagePurchaseCountM",
            _ => "SM_PackagePurchaseCount",
        };

    static bool IsCrystalPack(SHOP_DATA goods) =>
        goods.TabId == ShopTabType.Crystal && goods.RewardType != RewardType.Subscribe;
}
