using Vimra.Game;

namespace Vimra.Server;

/// <summary>The shop for case points. In two of the four weeks of the events some goods are cheaper.</summary>
static class PointShopAnswers
{
    public static void Announce(Visit visit) => visit.Push(RenewalType.RenewalGachaShopEventList, Weeks(visit));

    public static S2C_BuyGachaShop Answer(C2S_BuyGachaShop request, Visit visit)
    {
        var goods = Tables.dataGachaShop.dic.Find(it => $"{it.Id}" == request.RecordID);
        Refusal.Unless(goods is not null, Result.SE_DataMismatchShop);
        // Goods at the usual price can always be bought, as a player may still see them when a sale begins.
        Refusal.Unless(
            goods!.GroupId == 0
                || Array.Exists(
                    Weeks(visit),
                    it => it.GroupID == goods.GroupId && it.BeginDate <= visit.Now && visit.Now <= it.EndDate
                ),
            Result.SE_NotGachaShopEventTime
        );
        Refusal.Unless(request.Count is > 0 and <= 100, Result.SE_PacketError);
        visit.CheckRoom(goods.RewardType, (long)goods.Stack * request.Count);
        return new S2C_BuyGachaShop
        {
            Pay = visit.Pay(RewardType.GachaPoint, (long)goods.Cost * request.Count),
            RewardedList = visit.Give(
                goods.RewardType,
                Utility.ToId(goods.RecordId),
                (long)goods.Stack * request.Count
            ),
        };
    }

    /// <summary>The weeks with cheaper goods: the second week for group 1, the fourth for group 2.</summary>
    public static P_GachaShopEventData[] Weeks(Visit visit) =>
        [
            .. new[] { 1, 2 }.Select(group => new P_GachaShopEventData
            {
                GroupID = group,
                BeginDate = visit.EventBegin.AddDays((2 * group - 1) * Days),
                EndDate = visit.EventBegin.AddDays(2 * group * Days),
            }),
        ];

    const int Days = 7;
}
