/*
 * Checks that goods bound to certain weeks after a player's first login are shown and sold in just
 * those weeks. Most tests prepare an account that began some days ago, log in and fetch the lobby,
 * and only then read the event tables. They then send purchases to the server, so that the
 * client's view and the server's verdict are compared for the same day. The test of prices needs
 * no player, since it only compares two groups of one table.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Goods that are on sale only in some weeks after a player has begun.</summary>
public sealed class EventGoodsTests : ServerTest
{
    /// <summary>Logs in a player some days after the first login, and returns the event that offers an additional case.</summary>
    EVENT_DATA LogInAfter(int days)
    {
        // The account has to be prepared before the login. The cash pays for the ten cases, so
        // that a refusal can come from the day alone.
        Prepare(
            static context =>
            {
                context.Data.Level = 20;
                context.Data.Cash = 2000;
            },
            daysAgo: days
        );
        LogIn();
        FetchLobby();
        return Tables.dataEvent.dic.Values.First(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.PickUPType);
    }

    static C2S_BuyShop TenOf(int goods) => new() { RecordID = $"{goods}", Count = 10 };

    /// <summary>
    /// Days count from 0, so the third week runs from day 14 to day 20, and 13 and 21 are its
    /// nearest neighbours outside.
    /// </summary>
    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void An_additional_case_is_on_sale_in_a_players_third_week(int days, bool isOnSale)
    {
        var row = LogInAfter(days);
        Assert.Equal(isOnSale, Tables.pickUpEvent.IsPickUp(row.TypeValue));
        Assert.Equal(isOnSale, Tables.eventShortcutList.GetEventDatas(row.type).Contains(row));
        Assert.Equal(isOnSale, Accepts(TenOf(row.TypeValue)));
    }

    [Fact]
    public void Ten_additional_cases_bring_a_ticket_for_another_one()
    {
        int goods = LogInAfter(days: 14).TypeValue;
        string ticket = $"{Tables.dataShop.dic[goods].Change_10RecordId}";
        // Single also fails if the ten cases bring more than the one ticket.
        Assert.Equal(ticket, Ask<S2C_BuyShop>(TenOf(goods)).RewardedList10.Single().RecordID);
    }

    const int UsualGoods = 0;

    [Theory]
    [InlineData(6, UsualGoods)]
    [InlineData(7, 1)]
    [InlineData(13, 1)]
    [InlineData(15, UsualGoods)]
    [InlineData(21, 2)]
    public void Some_weeks_bring_other_goods_for_case_points_beside_the_usual_ones(int daysSinceStart, int group)
    {
        Prepare(static context => context.Data.GachaPoint = 1000, daysSinceStart);
        LogIn();
        FetchLobby();
        Assert.Equal(group, Tables.mileageShopEvent.GetGroupID());
        // Distinct turns { 0, 0 } into one group for weeks without a sale. The order counts too,
        // so group 0 has to come first in the table. Each key that Where looks at sends a
        // purchase, which the 1000 points have to cover.
        Assert.Equal(new[] { UsualGoods, group }.Distinct(), Tables.dataGachaShop.dicGroup.Keys.Where(IsSold));

        bool IsSold(int goods)
        {
            var first = Tables.dataGachaShop.dicGroup[goods][0];
            return Accepts(new C2S_BuyGachaShop { RecordID = $"{first.Id}", Count = 1 });
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_sale_for_case_points_has_all_the_usual_goods_none_dearer_and_some_cheaper(int group)
    {
        var all = Tables.dataGachaShop;
        var (usual, sale) = (all.dicGroup[UsualGoods], all.dicGroup[group]);
        // The ids must agree in order as well, because Zip pairs the goods by position and drops a
        // surplus without a word.
        Assert.Equal(usual.Select(static it => it.RecordId), sale.Select(static it => it.RecordId));
        foreach (var (before, now) in usual.Zip(sale))
            Assert.True(PriceOf(now) <= PriceOf(before), $"{now.RecordId} is dearer than usual.");
        Assert.Contains(sale, it => all.SaleOf(it) > 0);
        Assert.DoesNotContain(usual, it => all.SaleOf(it) > 0);

        // The price is per piece. Without the cast, a cost of 5 for a stack of 2 would count as 2
        // and not 2.5.
        static double PriceOf(GACHASHOP_DATA goods) => (double)goods.Cost / goods.Stack;
    }
}
