/*
 * Turns items the player owns into something else: using opens a box or adds PlayToken, selling
 * pays a coin, and a select box gives what the player picks. Each answer finds the item's row in
 * the tables, checks the request, takes the items with PayItem and then gives the rewards. What
 * was spent goes into the reply beside what was gained. A check that fails ends the request with a
 * Refusal.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Uses, opens and sells items.</summary>
static class ItemAnswers
{
    public static S2C_UseItem Answer(C2S_UseItem request, RequestContext context)
    {
        var reply = new S2C_UseItem();
        foreach (var (id, use) in request.UseItemList)
        {
            var item = Find(id);
            // A missing entry yields null here, which fails the pattern just as 0, a negative
            // count or one above Most does.
            Refusal.Unless(use?.Stack is > 0 and <= C2S_UseItem.Most, Result.SE_PacketError);
            reply.UseList.Add(context.PayItem(item.id, use.Stack));
            reply.RewardedList.AddRange(Use(context, item, use.Stack));
        }
        return reply;
    }

    /// <summary>
    /// Selling 5 pieces at a price of 100 asks for room for 401, and then gives the full 500.
    /// </summary>
    public static S2C_SellItem Answer(C2S_SellItem request, RequestContext context)
    {
        var reply = new S2C_SellItem();
        foreach (var (id, sale) in request.SellItemList)
        {
            var item = Find(id);
            Refusal.Unless(item.Is_Sell != 0 && item.Sell_CoinType != RewardType.None, Result.SE_NotSellableItem);
            Refusal.Unless(sale?.Stack > 0, Result.SE_PacketError);
            // The Value of a data tape is a ship group. Tapes can be sold only once the player's
            // ship of that group has the top grade; other items skip this test.
            Refusal.Unless(
                !ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType) || IsAtTheTop(context, item.Value),
                Result.SE_NotSellableItem
            );
            // Only the last one may bring more than the account can hold.
            context.CheckRoom(item.Sell_CoinType, (long)item.Sell_Price * (sale.Stack - 1) + 1);
            reply.SellList.Add(context.PayItem(item.id, sale.Stack));
            reply.RewardedList.AddRange(context.Give(item.Sell_CoinType, 0, (long)item.Sell_Price * sale.Stack));
        }
        return reply;
    }

    /// <summary>
    /// Opens boxes and gives one thing of the player's choice for each. <c>ItemID</c> is the record id of the box.
    /// </summary>
    public static S2C_SelectBox Answer(C2S_SelectBox request, RequestContext context)
    {
        if (!Tables.dataItem.dicSelectBoxItem.TryGetValue(Utility.ToId(request.ItemID), out var box))
            throw new Refusal(Result.SE_DataMismatchItem);
        var offers = Tables.dataSelectBox.dicGroup.GetValueOrDefault(box.Value) ?? [];
        var picks = request.SelectList;
        // Keys are compared as text with the ids this box offers, so an unknown group, which has
        // no offers, is refused too. The lookup by id in the loop below has no check of its own
        // and relies on this one.
        Refusal.Unless(
            picks.Count > 0
                && picks.All(it =>
                    it.Value is > 0 and <= C2S_UseItem.Most && offers.Exists(row => $"{row.Id}" == it.Key)
                ),
            Result.SE_DataMismatchItem
        );
        // Each pick costs one box: counts of 2 and 3 take 5 boxes.
        var spent = context.PayItem(box.id, picks.Values.Sum());
        // The used boxes are among the rewards, so that the client learns their number. Entries with a count of 0 aren't shown.
        spent.Stack = 0;
        var reply = new S2C_SelectBox { RewardList = [spent] };
        foreach (var (id, count) in picks)
        {
            var row = Tables.dataSelectBox.dic[Utility.ToId(id)];
            context.CheckRoom(row.RewardType, (long)row.Stack * count);
            // The row's Stack is the amount for one box, so a Stack of 10 picked 3 times gives 30.
            reply.RewardList.AddRange(context.Give(row.RewardType, row.RecordId, (long)row.Stack * count));
        }
        return reply;
    }

    static ITEM_DATA Find(string? id) =>
        Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(id)) ?? throw new Refusal(Result.SE_DataMismatchItem);

    /// <summary>Whether the player's ship of a group has the highest grade, and needs no more data tapes.</summary>
    static bool IsAtTheTop(RequestContext context, int group) =>
        context.Data.ShipList.Values.Any(it =>
            it.GroupID == group
            && Tables.dataShip.dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.Grade >= Tables.dataSystem.MaxShipGrade
        );

    /// <summary>
    /// The kind of item decides what Value means: for both kinds of box it is the record to draw
    /// from, for a Zentrite the PlayToken in each piece. With a Value of 20, 3 pieces give 60.
    /// </summary>
    static List<P_RewardedData> Use(RequestContext context, ITEM_DATA item, int count)
    {
        if (ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType))
            return Get(RewardType.RewardData, item.Value, count);
        if (ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType))
            return Get(RewardType.RewardPackData, item.Value, count);
        // Items of any other kind can't be used and are refused here.
        Refusal.Unless(ITEM_DATA_LIST.IsZentrite(item.MainType, item.SubType), Result.SE_DataMismatchItem);
        return [context.GiveBought(RewardType.PlayToken, (long)item.Value * count)];

        List<P_RewardedData> Get(RewardType type, int record, long amount)
        {
            context.CheckRoom(type, amount, record);
            return context.Give(type, record, amount);
        }
    }
}
