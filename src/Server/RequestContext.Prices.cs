using System.Diagnostics.CodeAnalysis;
using Vimra.Game;

namespace Vimra.Server;

// Takes prices, also those that rise with each purchase. Replies tell the new totals.
sealed partial class RequestContext
{
    /// <summary>Takes a price, or refuses when there is too little.</summary>
    public P_RewardedData Pay(RewardType type, long price)
    {
        // A type that is no currency can't pay anything, not even a price of 0.
        long left = (Data.Held(type) ?? -1) - price;
        Refusal.Unless(price >= 0 && left >= 0, Currency.Of(type)?.Shortage ?? Result.SE_MismatchCost);
        Data.SetHeld(type, left);
        NotePrice(type, (int)price);
        return RewardEntry(type, 0, price, () => Total(type));
    }

    /// <summary>Takes items of a kind from the smallest stacks on, or refuses when there are too few.</summary>
    public P_RewardedData PayItem(int record, int count, Result shortage = Result.SE_ShortItemStack)
    {
        var stacks = StacksOf(record).OrderBy(it => it.Stack).ToList();
        Refusal.Unless(count >= 0 && stacks.Sum(it => (long)it.Stack) >= count, shortage);
        var changed = new List<P_ItemData>();
        int open = count;
        foreach (var stack in stacks.TakeWhile(_ => open > 0))
        {
            int taken = Math.Min(open, stack.Stack);
            open -= taken;
            if ((stack.Stack -= taken) == 0)
                Data.ItemList.Remove(stack.ItemID);
            changed.Add(stack);
        }
        return RewardEntry(RewardType.Item, record, count, () => Json.Write(changed));
    }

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
    public static int AmountOf(int charge, int count) =>
        count * (Tables.dataCharge.m_Indexdic.GetValueOrDefault(charge)?.ChargeReward ?? 0);

    /// <summary>Sells the entries that were used today once more, so that the player has all of them again.</summary>
    /// <param name="count">The number of times that they were sold today.</param>
    /// <param name="played">The entries that were used.</param>
    public P_RewardedData RefillEntries(int charge, ref int count, ref int played)
    {
        Refusal.Unless(played > 0, Result.SE_MaxCharge);
        var paid = BuyCharge(charge, ref count);
        played = 0;
        return paid;
    }

    /// <summary>Sells the used entries of a stage or a group once more. Their counts are in lists of the day.</summary>
    /// <param name="id">The key in both lists.</param>
    public P_RewardedData RefillEntries(
        int charge,
        string id,
        OrderedDictionary<string, int> counts,
        OrderedDictionary<string, int> plays
    )
    {
        int count = counts.GetValueOrDefault(id);
        int played = plays.GetValueOrDefault(id);
        var paid = RefillEntries(charge, ref count, ref played);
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

    /// <summary>Counts a price for quests, records and the shop's gauge.</summary>
    void NotePrice(RewardType type, int price)
    {
        switch (type)
        {
            case RewardType.Cash:
                Data.ShopData.Gage += price;
                Push(RenewalType.RenewalShopData, Data.ShopData);
                Note(GameRecord.Crystals, price);
                Count(QUEST_DATA_LIST.CODE.CrystalConsume, price);
                break;
            case RewardType.Money:
                Note(GameRecord.Credits, price);
                Count(QUEST_DATA_LIST.CODE.CreditConsume, price);
                break;
            case RewardType.PlayToken:
                Note(GameRecord.Fuel, price);
                Count(QUEST_DATA_LIST.CODE.PTConsume, price);
                break;
        }
    }
}
