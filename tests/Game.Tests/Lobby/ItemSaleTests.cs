namespace Vimra.Game.Tests;

/// <summary>The sale of one item from its popup.</summary>
public sealed class ItemSaleTests : ItemTest
{
    /// <summary>The pieces of wiring that the player has, in all stacks.</summary>
    const int Held = 35;

    /// <summary>The credits that a piece of wiring brings.</summary>
    const int Price = 200;

    /// <summary>Opens the sale of wiring, of which the player has two stacks.</summary>
    UILobbyItemSellPopup OpenSale()
    {
        Own(Wiring, 30, Held - 30);
        var popup = Lobby.uiLobbyItemSellPopup;
        popup.Show(Data.dataItem.dic[Utility.ToId(Wiring)]);
        return popup;
    }

    /// <summary>Types the number of pieces to sell, and checks how many are sold.</summary>
    void CheckSold(UILobbyItemSellPopup popup, string typed, int sold)
    {
        popup.count.input!.Focus();
        popup.count.input.Value = typed;
        popup.count.input.Leave();
        Assert.Equal($"{sold * Price:#,0}", popup.txtSellPrice.Value);
        Assert.Equal($"{Held - sold}", popup.txtKeep.Value);
        popup.ClickItemSell_Sell();
        var request = Json.Read<C2S_SellItem>(Server.Last.Body!).SellItemList.Single();
        Assert.Equal(Wiring, request.Key);
        Assert.Equal(Held, request.Value.CurStack);
        Assert.Equal(sold, request.Value.Stack);
    }

    [Theory]
    [InlineData("99", Held)]
    [InlineData("12", 12)]
    [InlineData("0", 1)]
    [InlineData("-5", 1)]
    [InlineData("99999999999999999999", Held)]
    [InlineData("many", 1)]
    public void As_many_are_sold_as_there_are_in_all_stacks_and_never_none(string typed, int sold) =>
        CheckSold(OpenSale(), typed, sold);

    [Fact]
    public void No_more_are_sold_than_the_account_has_room_for()
    {
        // Three bring more than there is room for, two bring less.
        Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - 5 * Price / 2;
        CheckSold(OpenSale(), $"{Held}", sold: 3);
    }
}
