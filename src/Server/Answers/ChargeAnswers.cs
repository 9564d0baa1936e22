using Vimra.Game;

namespace Vimra.Server;

/// <summary>Buying more of something that is limited: credits, fuel and room in the stores. The price rises each time.</summary>
static class ChargeAnswers
{
    public static S2C_ChargeMoney Answer(C2S_ChargeMoney request, Visit visit)
    {
        var (paid, gained) = visit.Charge(
            visit.IsLesson ? CHARGE_DATA_LIST.LessonMoney : CHARGE_DATA_LIST.Money,
            RewardType.Money,
            ref visit.Data.DailyData.MoneyCharge
        );
        return new S2C_ChargeMoney
        {
            Pay = paid,
            RewardedData = gained,
            DailyMoneyCharge = visit.Data.DailyData.MoneyCharge,
        };
    }

    public static S2C_ChargePlayToken Answer(C2S_ChargePlayToken request, Visit visit)
    {
        var (paid, gained) = visit.Charge(
            visit.IsLesson ? CHARGE_DATA_LIST.LessonPlayToken : CHARGE_DATA_LIST.PlayToken,
            RewardType.PlayToken,
            ref visit.Data.DailyData.PlayTokenCharge
        );
        return new S2C_ChargePlayToken
        {
            Pay = paid,
            RewardedData = gained,
            DailyPlayTokenCharge = visit.Data.DailyData.PlayTokenCharge,
        };
    }

    /// <summary>Room is bought for good: its count doesn't end with the day.</summary>
    public static S2C_ChargeInventorySlot Answer(C2S_ChargeInventorySlot request, Visit visit)
    {
        var (paid, gained) = visit.Charge(
            CHARGE_DATA_LIST.InventoryExtend,
            RewardType.InventorySlot,
            ref visit.Data.InventorySlotCharge
        );
        return new S2C_ChargeInventorySlot
        {
            Pay = paid,
            RewardedData = gained,
            InventorySlotCharge = visit.Data.InventorySlotCharge,
        };
    }
}

sealed partial class Visit
{
    /// <summary>Sells one charge and counts it.</summary>
    public (P_RewardedData Paid, P_RewardedData Gained) Charge(string name, RewardType goods, ref int count)
    {
        if (!Tables.dataCharge.dic.TryGetValue(name, out var row))
            throw new Refusal(Result.SE_TableMismatch);
        CheckRoom(goods, row.ChargeReward);
        // What a guide gives doesn't count among those of the day.
        int first = 0;
        var paid = IsLesson ? BuyCharge(row, ref first) : BuyCharge(row, ref count);
        return (paid, Give(goods, 0, row.ChargeReward)[0]);
    }

    /// <summary>What a charge has brought that was bought so often, such as tickets.</summary>
    public static int Charged(int charge, int count) =>
        count * (Tables.dataCharge.m_Indexdic.GetValueOrDefault(charge)?.ChargeReward ?? 0);

    /// <summary>Sells the entries of a day once more: those that were used come back.</summary>
    /// <param name="count">How often that has been done today.</param>
    /// <param name="played">The entries that were used.</param>
    public P_RewardedData BuyEntries(int charge, ref int count, ref int played)
    {
        Refusal.Unless(played > 0, Result.SE_MaxCharge);
        var paid = BuyCharge(charge, ref count);
        played = 0;
        return paid;
    }

    /// <summary>Takes the price of the next charge, as long as there is one.</summary>
    public P_RewardedData BuyCharge(int charge, ref int count) =>
        BuyCharge(Tables.dataCharge.m_Indexdic.GetValueOrDefault(charge), ref count);

    public P_RewardedData BuyCharge(CHARGE_DATA? row, ref int count)
    {
        Refusal.Unless(row is not null && count < row.ChargeLimitCount, Result.SE_MaxCharge);
        var paid = Pay(row!.CoinType, row.PriceAfter(count));
        count++;
        return paid;
    }
}
