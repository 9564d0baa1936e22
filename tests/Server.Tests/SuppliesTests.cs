using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The store of supplies, whose goods change after some hours.</summary>
public sealed class SuppliesTests : ServerTest
{
    [Fact]
    public void Each_supply_can_be_bought_once_for_the_price_that_it_shows()
    {
        Prepare(static context => context.Give(RewardType.Money, 0, 100_000));
        LogInFarOn();
        var tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        // A present, one at its price, and one on sale.
        long left = Hub.userData.Money;
        for (int i = 0; i < 3; i++)
        {
            var request = new C2S_BuySupplies
            {
                TabID = "1",
                GUID = tab.GUID,
                Index = i,
            };
            var bought = Ask<S2C_BuySupplies>(request)!;
            left -= i == 0 ? 0 : GoodsPrice.Of(tab.SuppliesList[i]).Cost;
            Assert.Equal(
                (i == 0 ? null : $"{left}", true),
                (bought.Pay?.Object, bought.SuppliesGroupData!.SuppliesList[i].Purchased)
            );
            Assert.True(Ask<S2C_BuySupplies>(request) is null, $"Supply {i} can be bought twice.");
        }
        Assert.True(GoodsPrice.Of(tab.SuppliesList[2]).Cost < tab.SuppliesList[2].Price);
        Assert.Null(
            Ask<S2C_BuySupplies>(
                new C2S_BuySupplies
                {
                    TabID = "1",
                    GUID = tab.GUID - 1,
                    Index = 3,
                }
            )
        );
        Assert.Equal(nameof(Result.SE_NotRenewaledSuppliesGroup), Box.Text);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(0, nameof(Result.SE_ShortInventorySlot))]
    public void Supplies_that_the_inventory_has_no_room_for_are_not_sold(int room, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Money = 100_000;
            context.Give(RewardType.Item, Ids.Plating, 1);
            context.Data.InventorySlot = context.Data.ItemList.Values.Count(Utility.IsInInventory) + room;
        });
        LogInFarOn();
        var tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        int place = tab.SuppliesList.FindIndex(static it => it is { Price: > 0, RewardData.Type: RewardType.Item });
        Ask<S2C_BuySupplies>(
            new C2S_BuySupplies
            {
                TabID = "1",
                GUID = tab.GUID,
                Index = place,
            }
        );
        tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        bool isBought = refusal == "";
        Assert.Equal((refusal, isBought), (Box.Text, tab.SuppliesList[place].Purchased));
        Assert.Equal(isBought, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money < 100_000);
    }

    [Fact]
    public void Supplies_are_renewed_after_their_time_or_for_a_price()
    {
        LogInFarOn();
        var seen = new HashSet<long>();
        var tab = Look();
        Ask<S2C_BuySupplies>(new C2S_BuySupplies { TabID = "1", GUID = tab.GUID });
        Server.Clock = () => tab.NextResetTime.AddSeconds(-1);
        Assert.True(Look().SuppliesList[0].Purchased);
        Server.Clock = () => tab.NextResetTime;
        Assert.False(Look().SuppliesList[0].Purchased);
        Assert.NotNull(Ask<S2C_ResetSuppliesGroup>(new C2S_ResetSuppliesGroup { TabID = "1" }));
        Look();
        Assert.Equal(3, seen.Count);

        P_SuppliesGroupData Look()
        {
            var now = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
            seen.Add(now.GUID);
            return now;
        }
    }
}
