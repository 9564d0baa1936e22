using Vimra.Game;

namespace Vimra.Server;

/// <summary>Goods that the shop has for a week only, in the third week of the events.</summary>
static class SaleAnswers
{
    public static void Announce(Visit visit)
    {
        var sales = All(visit).Select(static it => it.Sale).ToArray();
        if (sales.Length > 0)
            visit.Push(RenewalType.RenewalPickUpEventList, sales);
    }

    /// <summary>Whether these goods are on sale now.</summary>
    public static bool IsOpen(Visit visit, SHOP_DATA goods) =>
        All(visit)
            .Any(it => it.Event.TypeValue == goods.Id && it.Sale.BeginDate <= visit.Now && visit.Now < it.Sale.EndDate);

    /// <summary>The sales during the present events, each with the event that announces it.</summary>
    public static IEnumerable<(EVENT_DATA Event, P_PickUpEventData Sale)> All(Visit visit) =>
        Tables
            .dataEvent.dic.Values.Where(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.PickUPType)
            .Select(it =>
                (
                    it,
                    new P_PickUpEventData
                    {
                        EventRecordID = $"{it.Id}",
                        ShopRecordID = $"{it.TypeValue}",
                        BeginDate = visit.EventBegin.AddDays(FirstDay),
                        EndDate = visit.EventBegin.AddDays(FirstDay + Days),
                    }
                )
            );

    const int FirstDay = 14;
    const int Days = 7;
}
