using System.Diagnostics.CodeAnalysis;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Sells more of things that are limited: credits, fuel and inventory slots. The price rises each time.</summary>
static class ChargeAnswers
{
    public static S2C_ChargeMoney Answer(C2S_ChargeMoney request, RequestContext context)
    {
        var (paid, gained) = context.Charge(
            context.IsInGuide ? CHARGE_DATA_LIST.GuideMoney : CHARGE_DATA_LIST.Money,
            RewardType.Money,
            ref context.Data.DailyData.MoneyCharge
        );
        return new S2C_ChargeMoney
        {
            Pay = paid,
            RewardedData = gained,
            DailyMoneyCharge = context.Data.DailyData.MoneyCharge,
        };
    }

    public static S2C_ChargePlayToken Answer(C2S_ChargePlayToken request, RequestContext context)
    {
        var (paid, gained) = context.Charge(
            context.IsInGuide ? CHARGE_DATA_LIST.GuidePlayToken : CHARGE_DATA_LIST.PlayToken,
            RewardType.PlayToken,
            ref context.Data.DailyData.PlayTokenCharge
        );
        return new S2C_ChargePlayToken
        {
            Pay = paid,
            RewardedData = gained,
            DailyPlayTokenCharge = context.Data.DailyData.PlayTokenCharge,
        };
    }

    /// <summary>Sells inventory slots. They are bought for good, so their count isn't reset each day.</summary>
    public static S2C_ChargeInventorySlot Answer(C2S_ChargeInventorySlot request, RequestContext context)
    {
        var (paid, gained) = context.Charge(
            CHARGE_DATA_LIST.InventoryExtend,
            RewardType.InventorySlot,
            ref context.Data.InventorySlotCharge
        );
        return new S2C_ChargeInventorySlot
        {
            Pay = paid,
            RewardedData = gained,
            InventorySlotCharge = context.Data.InventorySlotCharge,
        };
    }
}

sealed partial class RequestContext
{
    /// <summary>Sells a row of the table of charges once, and counts it.</summary>
    /// <param name="name">The row's name: one of those in <see cref="CHARGE_DATA_LIST"/>.</param>
    public (P_RewardedData Paid, P_RewardedData Gained) Charge(string name, RewardType goods, ref int count)
    {
        if (!Tables.dataCharge.dic.TryGetValue(name, out var row))
            throw new Refusal(Result.SE_TableMismatch);
        // A purchase in a guide always has the first price, and isn't counted.
        int first = 0;
        var paid = IsInGuide ? BuyCharge(row, ref first) : BuyCharge(row, ref count);
        return (paid, GiveBought(goods, row.ChargeReward));
    }

    /// <summary>The amount that this number of purchases has brought, such as tickets.</summary>
    public static int Charged(int charge, int count) =>
        count * (Tables.dataCharge.m_Indexdic.GetValueOrDefault(charge)?.ChargeReward ?? 0);

    /// <summary>Sells back the entries that were used today.</summary>
    /// <param name="count">The number of times that they were sold today.</param>
    /// <param name="played">The entries that were used.</param>
    public P_RewardedData BuyEntries(int charge, ref int count, ref int played)
    {
        Refusal.Unless(played > 0, Result.SE_MaxCharge);
        var paid = BuyCharge(charge, ref count);
        played = 0;
        return paid;
    }

    /// <summary>Sells back the entries of a stage or a group whose counts are in lists of the day.</summary>
    /// <param name="id">The key in both lists.</param>
    public P_RewardedData BuyEntries(
        int charge,
        string id,
        OrderedDictionary<string, int> counts,
        OrderedDictionary<string, int> plays
    )
    {
        int count = counts.GetValueOrDefault(id);
        int played = plays.GetValueOrDefault(id);
        var paid = BuyEntries(charge, ref count, ref played);
        counts[id] = count;
        plays[id] = played;
        Push(RenewalType.RenewalDailyData, Data.DailyData);
        return paid;
    }

    /// <summary>Takes the price of a charge and counts it. Refuses if it has been bought too often.</summary>
    /// <param name="count">The number of times that it has been bought. The price rises with it.</param>
    public P_RewardedData BuyCharge(int charge, ref int count) =>
        BuyCharge(Tables.dataCharge.m_Indexdic.GetValueOrDefault(charge), ref count);

    /// <inheritdoc cref="BuyCharge(int, ref int)"/>
    public P_RewardedData BuyCharge([NotNull] CHARGE_DATA? row, ref int count)
    {
        Refusal.Unless(row is not null && count < row.ChargeLimitCount, Result.SE_MaxCharge);
        var paid = Pay(row.CoinType, row.PriceAfter(count));
        count++;
        return paid;
    }
}
