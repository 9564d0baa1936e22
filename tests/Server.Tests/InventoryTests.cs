using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Items that the player uses and sells, and the room for them.</summary>
public sealed class InventoryTests : ServerTest
{
    [Fact]
    public void A_sale_is_refused_as_a_whole_if_one_of_its_items_cannot_be_sold()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, Ids.FuelCanister, 2);
            context.Give(RewardType.Item, Ids.Plating, 2);
        });
        LogIn();
        // The item that could be sold stays, too.
        var sale = new C2S_SellItem
        {
            SellItemList = new()
            {
                [$"{Ids.Plating}"] = new() { Stack = 1 },
                [$"{Ids.FuelCanister}"] = new() { Stack = 1 },
            },
        };
        Assert.Null(Ask<S2C_SellItem>(sale));
        Assert.Equal(
            (nameof(Result.SE_NotSellableItem), 2, 2),
            (Box.Text, Owned(Ids.Plating), Owned(Ids.FuelCanister))
        );
        sale.SellItemList.Remove($"{Ids.FuelCanister}");
        Assert.NotNull(Ask<S2C_SellItem>(sale));
    }

    [Theory]
    [InlineData("14", null)]
    [InlineData("15", "3")]
    public void Data_tapes_can_be_sold_for_points_once_their_ship_has_its_last_grade(string ship, string? points)
    {
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.TernTape, 5);
            context.Give(RewardType.Ship, 11, 1);
            // The ship has come to this grade.
            context.Data.ShipList.Remove("11", out var own);
            own!.RecordID = ship;
            context.Data.ShipList[ship] = own;
        });
        LogIn();
        var sale = new C2S_SellItem { SellItemList = new() { [$"{Ids.TernTape}"] = new() { Stack = 3 } } };
        Assert.Equal(points, Ask<S2C_SellItem>(sale)?.RewardedList.Single().Object);
    }

    [Fact]
    public void A_selection_box_gives_the_chosen_item_for_each_box_that_is_opened()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.TapeBox, 4));
        LogIn();
        var offers = Tables.dataSelectBox.dicGroup[Ids.TapeBox];
        var (some, others) = (offers[0], offers[^1]);
        var choice = new C2S_SelectBox
        {
            ItemID = $"{Ids.TapeBox}",
            SelectList = { [$"{some.Id}"] = 1, [$"{others.Id}"] = 2 },
        };
        Assert.NotNull(Ask<S2C_SelectBox>(choice));
        Assert.Equal(
            (1, some.Stack, 2 * others.Stack),
            (Owned(Ids.TapeBox), Owned(some.RecordId), Owned(others.RecordId))
        );
        // One box is left.
        Assert.Null(Ask<S2C_SelectBox>(choice));
    }

    [Fact]
    public void A_tank_that_is_not_full_takes_all_the_fuel_of_several_canisters()
    {
        int fuel = Tables.dataItem.dic[Ids.FuelCanister].Value,
            almostFull = (int)Tables.dataSystem.GetMaxPlayToken() - 1;
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.FuelCanister, 4);
            context.Data.PlayToken = almostFull;
        });
        LogIn();
        var use = new C2S_UseItem { UseItemList = new() { [$"{Ids.FuelCanister}"] = new() { Stack = 2 } } };
        Assert.NotNull(Ask<S2C_UseItem>(use));
        Assert.Null(Ask<S2C_UseItem>(use));
        Assert.Equal(
            (almostFull + 2 * fuel, 2),
            (Ask<S2C_UserData>(new C2S_UserData())!.UserData!.PlayToken, Owned(Ids.FuelCanister))
        );
    }

    [Fact]
    public void A_full_inventory_takes_no_more_from_letters_or_boxes()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, Ids.FirstFlightPackage, 1);
            context.Give(RewardType.Item, Ids.Plating, 1);
            context.Data.InventorySlot = 1;
            context.Mail(
                "GM_MSG",
                new P_RewardData
                {
                    Type = RewardType.Item,
                    RecordID = $"{Ids.Plating}",
                    Stack = 1,
                }
            );
        });
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.Equal(nameof(Result.SE_ShortInventorySlot), Box.Text);
        Assert.Null(
            Ask<S2C_UseItem>(
                new C2S_UseItem { UseItemList = new() { [$"{Ids.FirstFlightPackage}"] = new() { Stack = 1 } } }
            )
        );
        bool isOffered = false;
        NetworkManager.Screens.Subscribe(ScreenEvent.InventoryOffer, Hub, () => isOffered = true, alsoHidden: true);
        Assert.Empty(Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!.RewardedList);
        Assert.True(isOffered);
        Assert.Equal(2, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ItemList.Count);
    }
}
