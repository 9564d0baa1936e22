/*
 * Buys supplies as a client does: Look fetches the current goods of the store, Buy turns them and
 * a place in their list into a request, and the answer is compared with what was seen. A request
 * carries the GUID of the goods it was made from, so a test has to look before it buys. Tests that
 * depend on money or slots set them with Prepare before they log in. The last tests move the clock
 * to renew the goods, or ask for new ones in another store.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The store of supplies, whose goods change after some hours.</summary>
public sealed class SuppliesTests : ServerTest
{
    const string Store = "1";

    P_SuppliesGroupData Look() => Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList()).SuppliesGroupList[Store];

    static C2S_BuySupplies Buy(P_SuppliesGroupData seen, int place) =>
        new()
        {
            TabID = Store,
            GUID = seen.GUID,
            Index = place,
        };

    // The first goods are a present, some at their price, and some on sale.
    const int Present = 0;
    const int AtItsPrice = 1;
    const int OnSale = 2;

    void LogInWithCredits()
    {
        Prepare(static context => context.Data.Money = 100_000);
        LogInFarOn();
    }

    [Theory]
    [InlineData(AtItsPrice)]
    [InlineData(OnSale)]
    public void Each_supply_can_be_bought_once_for_the_price_that_it_shows(int place)
    {
        LogInWithCredits();
        var seen = Look();
        // Reckoned before the purchase, from the balance the player still has. With 100,000
        // credits and a cost of 3,000, the reply has to name "97000".
        long left = Hub.userData.Money - GoodsPrice.Of(seen.SuppliesList[place]).Cost;
        var bought = Ask<S2C_BuySupplies>(Buy(seen, place));
        Assert.Equal($"{left}", bought.Pay!.Object);
        Assert.True(bought.SuppliesGroupData!.SuppliesList[place].Purchased);
        AssertRefused(Buy(seen, place));
    }

    [Fact]
    public void The_present_among_the_supplies_is_free_once()
    {
        LogInWithCredits();
        var seen = Look();
        Assert.Null(Ask<S2C_BuySupplies>(Buy(seen, Present)).Pay);
        AssertRefused(Buy(seen, Present));
    }

    [Fact]
    public void Supplies_on_sale_cost_less_than_usual()
    {
        LogInWithCredits();
        var goods = Look().SuppliesList[OnSale];
        // Price is the usual price and GoodsPrice.Of gives what is really paid. Equal values fail,
        // so the sale must take something off.
        Assert.True(GoodsPrice.Of(goods).Cost < goods.Price);
    }

    [Fact]
    public void Supplies_that_are_there_no_more_are_not_sold()
    {
        LogInWithCredits();
        var seen = Look();
        // Only the copy held by the test changes. The place stays valid, and the expected result
        // tells this refusal from others.
        seen.GUID--;
        AssertRefused(Buy(seen, AtItsPrice), Result.SE_NotRenewaledSuppliesGroup);
    }

    /// <summary>Logs in a player with some room in the stores, and returns the request for an item.</summary>
    C2S_BuySupplies LogInWithRoomFor(int items)
    {
        Prepare(context =>
        {
            context.Data.Money = 100_000;
            context.Give(RewardType.Item, Ids.Plating, 1);
            // Counted after the plating is given, so that it takes up its slot too. If 12 goods
            // count, one item of room makes 13 slots and none makes 12, which is full.
            context.Data.InventorySlot = context.Data.ItemList.Values.Count(Utility.IsInInventory) + items;
        });
        LogInFarOn();
        var seen = Look();
        // Price above 0 passes over the present. FindIndex gives -1 when nothing matches, so the
        // store must offer an item that costs something.
        return Buy(
            seen,
            seen.SuppliesList.FindIndex(static it => it is { Price: > 0, RewardData.Type: RewardType.Item })
        );
    }

    [Fact]
    public void Supplies_that_the_inventory_has_room_for_are_sold() => AssertAccepted(LogInWithRoomFor(items: 1));

    [Fact]
    public void Supplies_that_the_inventory_has_no_room_for_are_not_sold()
    {
        var item = LogInWithRoomFor(items: 0);
        AssertRefused(item, Result.SE_ShortInventorySlot);
        // A refusal must leave no trace: the good is still for sale and the whole sum is still
        // there.
        Assert.False(Look().SuppliesList[item.Index].Purchased);
        Assert.Equal(100_000, AccountOnServer().Money);
    }

    [Fact]
    public void Supplies_are_renewed_after_their_time()
    {
        LogInFarOn();
        var first = Look();
        AssertAccepted(Buy(first, Present));
        // Tries both sides of the limit: a second earlier the same goods remain, with the present
        // still taken, and at NextResetTime itself they are new.
        SetClock(first.NextResetTime.AddSeconds(-1));
        Assert.Equal(first.GUID, Look().GUID);
        Assert.True(Look().SuppliesList[Present].Purchased);
        SetClock(first.NextResetTime);
        Assert.NotEqual(first.GUID, Look().GUID);
        Assert.False(Look().SuppliesList[Present].Purchased);
    }

    [Fact]
    public void Who_pays_for_new_supplies_gets_at_least_one_other_good()
    {
        // The store with the fewest goods.
        const string Tapes = "5";
        Prepare(static context => context.Data.Cash = 100_000);
        LogInFarOn();
        string[] seen = Kinds(Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList()).SuppliesGroupList[Tapes]);
        // Whole-number division makes i / 5 zero for rounds 0 to 4 and one for rounds 5 to 9, up
        // to four, so the day moves on whenever five renewals are used up.
        for (int i = 0; i < 25; i++)
        {
            // They can be renewed five times a day.
            SetClock(Now.AddDays(i / 5));
            var reply = Ask<S2C_ResetSuppliesGroup>(new C2S_ResetSuppliesGroup { TabID = Tapes });
            string[] next = Kinds(reply.SuppliesGroupData!);
            // Except ignores order and amounts: A, B, C followed by C, A, B leaves nothing and
            // fails, while A, B, D leaves D. Each round is compared with the one just before it.
            Assert.NotEmpty(next.Except(seen));
            seen = next;
        }

        static string[] Kinds(P_SuppliesGroupData store) =>
            [.. store.SuppliesList.Select(static it => it.RewardData!.RecordID)];
    }
}
