/*
 * Runs the reset of a ship from the opened page to the request that the server gets. ResetShip
 * sets the resets already done, crystals and credits, opens the page, answers its question about
 * what comes back, and presses the button. The tests then look for either a C2S_ShipInit or the
 * message that kept it from being sent. The last two tests drive the page without that helper, to
 * see how it treats an old answer and a refused one.
 */
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>Taking back all improvements of a ship, for crystals.</summary>
public sealed class ShipResetTests : ShipPageTest
{
    // The crystals for the first and the second reset of a day.
    const int FirstReset = 20;
    const int SecondReset = 30;

    /// <summary>Opens the page that resets a ship, presses its button, and agrees if there is a question.</summary>
    void ResetShip(int done, int crystals, int credits = 0)
    {
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        // The resets already done today choose the price: none means FirstReset, one means
        // SecondReset, and two leave no further reset.
        Hub.userData.DailyData.ShipInitCharge = done;
        Hub.userData.Cash = crystals;
        Hub.userData.Money = credits;
        Open(FlagShip, ShipsCenterViewMode.ShipInit);
        // The page asks the server what would come back, so this answer must arrive before the
        // amount can be read.
        Answer(new S2C_ShipInitCheck { RewardList = [new() { Type = RewardType.Money, Stack = 700 }] });
        var page = Hangar.Page<UILobbyShipsInit>()!;
        Assert.Equal("700", page.txtReCredit.Value);
        page.btnOK.btn.Click.Emit();
        // Nothing is lost before the player has agreed.
        Assert.Empty(AllSent<C2S_ShipInit>());
        // A question opens only if the reset is possible. Too few crystals, a used-up day or a
        // lack of room end in a message instead, and there is nothing to agree to.
        if (Lobby.uiViewPopup.IsOpen)
            Lobby.uiViewPopup.ClickOK();
    }

    [Theory]
    [InlineData(0, FirstReset)]
    [InlineData(1, SecondReset)]
    public void A_ship_is_reset_for_the_next_price(int done, int crystals)
    {
        // The crystals match the price exactly, which must be enough; the next test takes one
        // less.
        ResetShip(done, crystals);
        Assert.Equal($"{FlagShip}", AllSent<C2S_ShipInit>().Single().RecordID);
    }

    [Theory]
    [InlineData(0, FirstReset - 1)]
    [InlineData(1, SecondReset - 1)]
    public void Players_without_enough_crystals_for_a_reset_are_led_to_the_shop(int done, int crystals)
    {
        ResetShip(done, crystals);
        Assert.Equal("SM_CashLackShopMove", Box.Text);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void A_ship_is_reset_twice_a_day_at_most()
    {
        // 99 crystals would pay either price, so the daily limit is what stops the reset.
        ResetShip(done: 2, crystals: 99);
        Assert.Equal("SM_DailyInitializationNot", Told);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void A_ship_is_not_reset_while_there_is_no_room_for_the_credits_that_come_back()
    {
        // The crystals suffice. What stops the reset is the 700 credits coming back on top of
        // 1000.
        ResetShip(done: 0, FirstReset, credits: 1000);
        Assert.Equal("SM_CreditMaxRewardNot", Box.Text);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void The_page_that_resets_a_ship_opens_again_without_the_old_answer()
    {
        Open(FlagShip, ShipsCenterViewMode.ShipInit);
        Answer(new S2C_ShipInitCheck { RewardList = [new() { Type = RewardType.Money, Stack = 700 }] });
        var credits = Hangar.Page<UILobbyShipsInit>()!.txtReCredit;
        Assert.Equal("700", credits.Value);
        // Leaving for the ship's info and returning starts a new question. The same label must be
        // empty until its answer arrives, or it would show the amount of the last one.
        Hangar.ShowShipInfo();
        Hangar.ShowData(ShipsCenterViewMode.ShipInit);
        Assert.Equal("", credits.Value);
    }

    [Fact]
    public void The_page_that_resets_a_ship_closes_if_the_server_does_not_tell_what_comes_back()
    {
        Hangar.Restore(new(BeforWindow.WindowsName.Lobby_Hangar_ShipInit, FlagShip));
        Assert.Equal(ShipsCenterViewMode.ShipInit, Hangar.m_Mode);
        // The question has to be on its way before the server can refuse it; the steps after that
        // bring the refusal to the page, which falls back to Info with the same ship.
        Step();
        Server.Refuse("SE_SystemError");
        Step(2);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
        Assert.Equal(FlagShip, Hangar.m_ShipSelect);
    }
}
