using Vimra.Game;

namespace Vimra.Server;

/// <summary>Goods that the shop has for a week only, in the third week of the events.</summary>
static class SaleAnswers
{
    public static void Announce(RequestContext context)
    {
        var sales = All(context).Select(static it => it.Sale).ToArray();
        if (sales.Length > 0)
            context.Push(RenewalType.RenewalPickUpEventList, sales);
    }

    /// <summary>Whether these goods are on sale now.</summary>
    public static bool IsOpen(RequestContext context, SHOP_DATA goods) =>
        All(context)
            .Any(it =>
                it.Event.TypeValue == goods.Id && it.Sale.BeginDate <= context.Now && context.Now < it.Sale.EndDate
            );

    /// <summary>The sales during the present events, each with the event that announces it.</summary>
    public static IEnumerable<(EVENT_DATA Event, P_PickUpEventData Sale)> All(RequestContext context) =>
        Tables
            .dataEvent.dic.Values.Where(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.PickUPType)
            .Select(it =>
                (
                    it,
                    new P_PickUpEventData
                    {
                        EventRecordID = $"{it.Id}",
                        ShopRecordID = $"{it.TypeValue}",
                        BeginDate = context.EventBegin.AddDays(FirstDay),
                        EndDate = context.EventBegin.AddDays(FirstDay + Days),
                    }
                )
            );

    const int FirstDay = 14;
    const int Days = 7;
}
