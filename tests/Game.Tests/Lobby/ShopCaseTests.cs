/*
 * Follows a case from the question of payment to the scene that opens it. The first tests fill the
 * player's ItemList with tickets, let UILuckyBoxTicketCheck.Ask choose what pays, and read the
 * popup, the request or the message that comes of it. The others start the opening scene, through
 * a finished purchase or directly, and check that it appears and how it can be skipped.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Cases with ships: what pays for them, and how they are opened.</summary>
public sealed class ShopCaseTests : PageTest
{
    // Tickets for cases of one side, and for all cases.
    const string SolaceTicket = "5711";
    const string AnyTicket = "5725";

    // A case in the game's own table. It costs 120 crystals.
    const int Case = 101;

    public ShopCaseTests() => Hub.userData.Cash = 5000;

    /// <summary>
    /// A stack of zero leaves no record at all, which is how a player without tickets is set up
    /// here.
    /// </summary>
    void Own(string record, int stack)
    {
        if (stack > 0)
            Hub.userData.ItemList[record] = new()
            {
                ItemID = record,
                RecordID = record,
                Stack = stack,
            };
    }

    /// <summary>
    /// If both kinds would do, the ticket of the one side goes first. With 9 and 9 for ten cases
    /// neither kind reaches 10, so the price is 10 x 120 = 1,200 crystals and the request names no
    /// ticket.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, "120", null)]
    [InlineData(1, 1, 1, "1", SolaceTicket)]
    [InlineData(0, 1, 1, "1", AnyTicket)]
    [InlineData(9, 9, 10, "1,200", null)] // tickets of two kinds don't pay together
    [InlineData(9, 10, 10, "10", AnyTicket)]
    public void Tickets_pay_for_cases_if_there_are_enough_of_a_kind(
        int ofSolace,
        int ofAny,
        int cases,
        string price,
        string? ticket
    )
    {
        Own(SolaceTicket, ofSolace);
        Own(AnyTicket, ofAny);
        UILuckyBoxTicketCheck.Ask(Data.dataShop.dic[Case], cases);
        Assert.Equal(price, Lobby.popup.txtMoneyCount.Value);
        Lobby.popup.ClickOK();
        var request = Sent<C2S_BuyShop>();
        Assert.Equal($"{Case}", request.RecordID);
        Assert.Equal(cases, request.Count);
        Assert.Equal(ticket, request.ShopTicketRecordID);
    }

    [Fact]
    public void Cases_that_take_only_tickets_take_no_crystals_instead()
    {
        Own(SolaceTicket, 9);
        // The player's 5000 crystals would cover the 1,200, so the refusal comes from the coin
        // type and the tenth ticket that is lacking.
        Data.dataShop.dic[Case].Sell_CoinType = RewardType.Item;
        UILuckyBoxTicketCheck.Ask(Data.dataShop.dic[Case], 10);
        Assert.Equal("SM_LuckyBoxTicketLack", Told);
    }

    [Fact]
    public void A_case_that_comes_when_the_player_has_left_the_shop_opens_there_all_the_same()
    {
        var shop = Join<UILobbyShop>("shop/shop");
        var result = Make<UILobbyLuckyBoxResult>("shop/result");
        result.ShowPurchase(Data.dataShop.dic[Case], new S2C_BuyShop { RecordID = $"{Case}" });
        Pass(0.2f);
        // The menu would lie over the scene.
        Assert.True(shop.IsOpen);
        Assert.True(Scenes.FindAnywhere<DataValutControl>()?.obj2.IsActive);
    }

    [Fact]
    public void An_opening_is_skipped_up_to_the_pull_and_only_the_back_key_skips_that()
    {
        Scenes.OpenOnTop(UILobbyLuckyBoxResult.LuckBox);
        Pass(0.2f);
        var opening = Scenes.FindAnywhere<DataValutControl>()!;
        bool isOver = false;
        opening.DataValutEnd = () => isOver = true;
        opening.StartPlay(ShipGradeAniName.N, SideType.LightSide);
        // Three presses bring the scene to the arrow and must not run DataValutEnd; the back key
        // then does.
        for (int i = 0; i < 3; i++)
            opening.ClickSkip();
        Assert.True(opening.arrow.obj.IsActive);
        Assert.False(isOver);
        BackKey.Press();
        Assert.True(isOver);
    }
}
