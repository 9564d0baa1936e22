using Vimra.Game;

namespace Vimra.Server;

/// <summary>The shop for case points. In two of the four weeks of the events some goods are cheaper.</summary>
static class PointShopAnswers
{
    public static void Announce(RequestContext context) =>
        context.Push(RenewalType.RenewalGachaShopEventList, Weeks(context));

    public static S2C_BuyGachaShop Answer(C2S_BuyGachaShop request, RequestContext context)
    {
        var goods = Tables.dataGachaShop.dic.Find(it => $"{it.Id}" == request.RecordID);
        Refusal.Unless(goods is not null, Result.SE_DataMismatchShop);
        // Goods at the usual price can always be bought, as a player may still see them when a sale begins.
        Refusal.Unless(
            goods.GroupId == 0
                || Array.Exists(
                    Weeks(context),
                    it => it.GroupID == goods.GroupId && it.BeginDate <= context.Now && context.Now <= it.EndDate
                ),
            Result.SE_NotGachaShopEventTime
        );
        Refusal.Unless(request.Count is > 0 and <= C2S_BuyGachaShop.Most, Result.SE_PacketError);
        context.CheckRoom(goods.RewardType, (long)goods.Stack * request.Count);
        return new S2C_BuyGachaShop
        {
            Pay = context.Pay(RewardType.GachaPoint, (long)goods.Cost * request.Count),
            RewardedList = context.Give(
                goods.RewardType,
                Utility.ToId(goods.RecordId),
                (long)goods.Stack * request.Count
            ),
        };
    }

    /// <summary>The weeks with cheaper goods: the second week for group 1, the fourth for group 2.</summary>
    public static P_GachaShopEventData[] Weeks(RequestContext context) =>
        [
            .. new[] { 1, 2 }.Select(group => new P_GachaShopEventData
            {
                GroupID = group,
                BeginDate = context.EventBegin.AddDays((2 * group - 1) * Days),
                EndDate = context.EventBegin.AddDays(2 * group * Days),
            }),
        ];

    const int Days = 7;
}
