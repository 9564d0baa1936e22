using Vimra.Game;

namespace Vimra.Server;

/// <summary>Takes prices. Replies tell the new totals.</summary>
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
