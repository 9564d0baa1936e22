/*
 * Checks what selling, using and choosing items does to an account, and what happens when its
 * inventory has no room. Each test first puts items into the stored account with Prepare and only
 * then logs in, so that the session begins with them. It then sends requests, partly built by Sell
 * and Use, and compares the reply or the account on the server with what it expects.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Items that the player uses and sells, and the room for them.</summary>
public sealed class InventoryTests : ServerTest
{
    /// <summary>
    /// Asks to sell one piece of each item. The items become keys of a dictionary, so naming one
    /// twice makes ToDictionary throw.
    /// </summary>
    static C2S_SellItem Sell(params int[] items) =>
        new()
        {
            SellItemList = new(
                items.ToDictionary(static it => $"{it}", static _ => new C2S_SellItem.SellItem { Stack = 1 })
            ),
        };

    static C2S_UseItem Use(int item, int count = 1) =>
        new() { UseItemList = new() { [$"{item}"] = new() { Stack = count } } };

    [Fact]
    public void A_sale_is_refused_as_a_whole_if_one_of_its_items_cannot_be_sold()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, Ids.FuelCanister, 2);
            context.Give(RewardType.Item, Ids.Plating, 2);
        });
        LogIn();
        // The canister is what makes this fail, since the plating is accepted alone below. Both
        // stacks must still be at 2 after the refusal.
        AssertRefused(Sell(Ids.Plating, Ids.FuelCanister), Result.SE_NotSellableItem);
        Assert.Equal(2, Owned(Ids.Plating));
        Assert.Equal(2, Owned(Ids.FuelCanister));
        AssertAccepted(Sell(Ids.Plating));
    }

    /// <summary>Logs in a player whose ship has come to a grade, and who has some tapes that are only good for this ship.</summary>
    void LogInWithTapes(string ship)
    {
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.TernTape, 5);
            // The ship is moved, not added: its entry leaves key 11, gets the new RecordID and is
            // stored under the same new key, so that key and record agree and the old grade is
            // gone. The account must have ship 11 here, or own is null and the next line throws.
            context.Data.ShipList.Remove("11", out var own);
            own!.RecordID = ship;
            context.Data.ShipList[ship] = own;
        });
        LogIn();
    }

    [Fact]
    public void Data_tapes_can_be_sold_for_points_once_their_ship_has_its_last_grade()
    {
        LogInWithTapes(ship: "15");
        Assert.Equal("1", Ask<S2C_SellItem>(Sell(Ids.TernTape)).RewardedList.Single().Object);
    }

    [Fact]
    public void Data_tapes_that_a_ship_still_needs_cannot_be_sold()
    {
        // Grade 15 allows the same sale in the test above, so the two tests mark the border from
        // both sides.
        LogInWithTapes(ship: "14");
        AssertRefused(Sell(Ids.TernTape));
    }

    [Fact]
    public void A_selection_box_gives_the_chosen_item_for_each_box_that_is_opened()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.TapeBox, 4));
        LogIn();
        var offers = Tables.dataSelectBox.dicGroup[Ids.TapeBox];
        // The first and the last offer have to be different rows. With the same Id, the second
        // entry of SelectList would overwrite the first.
        var (some, others) = (offers[0], offers[^1]);
        var choice = new C2S_SelectBox
        {
            ItemID = $"{Ids.TapeBox}",
            SelectList = { [$"{some.Id}"] = 1, [$"{others.Id}"] = 2 },
        };
        AssertAccepted(choice);
        // Of the 4 boxes, 1 + 2 are opened.
        Assert.Equal(1, Owned(Ids.TapeBox));
        Assert.Equal(some.Stack, Owned(some.RecordId));
        Assert.Equal(2 * others.Stack, Owned(others.RecordId));
        // The choice is for three boxes, and one is left.
        AssertRefused(choice);
    }

    [Fact]
    public void A_tank_that_is_not_full_takes_all_the_fuel_of_several_canisters()
    {
        int fuel = Tables.dataItem.dic[Ids.FuelCanister].Value;
        int almostFull = (int)Tables.dataSystem.GetMaxPlayToken() - 1;
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.FuelCanister, 4);
            context.Data.PlayToken = almostFull;
        });
        LogIn();
        AssertAccepted(Use(Ids.FuelCanister, 2));
        // The level is now almostFull + 2 * fuel, which is above the maximum, so the same request
        // is refused and the other two canisters stay.
        AssertRefused(Use(Ids.FuelCanister, 2));
        Assert.Equal(almostFull + 2 * fuel, AccountOnServer().PlayToken);
        Assert.Equal(2, Owned(Ids.FuelCanister));
    }

    /// <summary>Logs in a player whose only place is taken, and who could get more from a letter and from a package.</summary>
    void LogInWithFullInventory()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, Ids.FirstFlightPackage, 1);
            context.Give(RewardType.Item, Ids.Plating, 1);
            context.Data.InventorySlot = 1;
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Item, Ids.Plating, 1));
        });
        LogIn();
    }

    [Fact]
    public void A_full_inventory_takes_no_more_from_letters_or_packages()
    {
        LogInWithFullInventory();
        // The letter holds plating, of which the player already has some. A stack that it could
        // join does not count as room.
        AssertRefused(new C2S_RewardMail { MailID = Letters().Single().MailID }, Result.SE_ShortInventorySlot);
        AssertRefused(Use(Ids.FirstFlightPackage));
        // The two entries are the package and the plating: a refused package is not used up.
        Assert.Equal(2, AccountOnServer().ItemList.Count);
    }

    [Fact]
    public void Players_who_collect_letters_with_a_full_inventory_are_offered_more_room()
    {
        LogInWithFullInventory();
        bool isOffered = false;
        // The subscription has to stand before the request, because the offer is expected by the
        // time the reply is back.
        NetworkManager.Screens.Subscribe(ScreenEvent.InventoryOffer, Hub, () => isOffered = true, alsoHidden: true);
        Assert.Empty(Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 }).RewardedList);
        Assert.True(isOffered);
    }
}
