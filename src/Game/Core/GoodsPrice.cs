using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What goods cost an account now, and how often it can still buy them. Screens and the server both ask here, so what is shown is what
/// is charged.
/// </summary>
public sealed record GoodsPrice
{
    /// <summary>None for what isn't sold for anything that the game has.</summary>
    public RewardType CoinType { get; private init; }

    /// <summary>Of one, before the sale.</summary>
    public int Before { get; private init; }

    /// <summary>Of one.</summary>
    public int Cost { get; private init; }

    /// <summary>How often they can be bought until their limit starts anew; none for goods without a limit.</summary>
    public int? Left { get; private init; }

    /// <summary>When the limit starts anew.</summary>
    public ShopResetType ResetType { get; private init; }

    /// <summary>They can be paid for here. What costs real money can't.</summary>
    public bool IsForSale => CoinType is not (RewardType.None or RewardType.USCash);

    public bool IsSoldOut => Left < 1;

    public long Total(int count = 1) => (long)Cost * count;

    public long TotalBefore(int count = 1) => (long)Before * count;

    /// <summary>"2 left this week"; empty without a limit.</summary>
    public string LeftText =>
        Left is not { } left
            ? ""
            : Utility.Fill(
                Text.Strings(
                    ResetType switch
                    {
                        ShopResetType.Daily when isGift => "SM_PackageGetCountD",
                        ShopResetType.Daily => "SM_PackagePurchaseCountD",
                        ShopResetType.Weekly => "SM_PackagePurchaseCountW",
                        ShopResetType.Monthly => "SM_PackagePurchaseCountM",
                        _ => "SM_PackagePurchaseCount",
                    }
                ),
                Math.Max(left, 0)
            );

    public static GoodsPrice Of(SHOP_DATA goods, P_UserData? account = null)
    {
        int left = Utility.GetLeftPurchasesCount(goods, out int bought, account);
        var (coinType, before, limit) = (goods.Sell_CoinType, goods.Sell_Cost, goods.PurchaseCount);
        if (coinType == RewardType.ChargeData)
        {
            var charge = PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(goods.Sell_Cost);
            (coinType, before) = (charge?.CoinType ?? RewardType.None, charge?.PriceAfter(bought) ?? 0);
            if (goods.ResetType != ShopResetType.None)
                limit = charge?.ChargeLimitCount ?? limit;
        }
        return new()
        {
            CoinType = coinType,
            Before = before,
            Cost = AfterSale(before, goods.Sale, IsCrystalPack(goods)),
            Left = limit > 0 ? left : null,
            ResetType = goods.ResetType,
            isGift = PLAY_DATA.ins.dataShop.IsCrystalFreeData(goods.Id),
        };
    }

    /// <summary>Something of the supplies, which is there once.</summary>
    public static GoodsPrice Of(P_SuppliesData goods) =>
        new()
        {
            CoinType = goods.CoinType,
            Before = goods.Price,
            Cost = AfterSale(goods.Price, goods.Sale, isNearest: true),
            Left = goods.Purchased ? 0 : 1,
        };

    /// <summary>What is left of a price.</summary>
    /// <param name="sale">Percent off.</param>
    /// <param name="isNearest">The discount is the nearest whole number, and of two the even one; else its fraction is dropped.</param>
    public static int AfterSale(int price, int sale, bool isNearest = false)
    {
        var (discount, rest) = Math.DivRem((long)price * Math.Clamp(sale, 0, 100), 100);
        if (isNearest && (rest > 50 || rest == 50 && discount % 2 != 0))
            discount++;
        return (int)(price - discount);
    }

    bool isGift { get; init; }

    static bool IsCrystalPack(SHOP_DATA goods) =>
        goods.TabId == ShopTabType.Crystal && goods.RewardType != RewardType.Subscribe;
}
