/*
 * Checks the offers that open when the player lacks credits, stage entries, fuel or inventory
 * room, and what happens when they are accepted. The constructor fills the tables and gives the
 * player just enough for a first purchase. Tests open an offer through the charge window, a stage
 * entry or an error from the connector, press its button with Accept, and let Server.Agree answer
 * where a purchase has to go through. Offer and Box then show whether the player got another
 * offer, a message or nothing. The last test works out when the fuel tank is full, without any
 * window.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Offers of what the player has run out of, and what they cost.</summary>
public sealed class ChargeTests : PopupTest
{
    // The crystals for the first and the second charge of the day.
    const int FirstPrice = 20;
    const int SecondPrice = 30;

    readonly UILobbyCharge charge;

    public ChargeTests()
    {
        // CoinValue1 and CoinValue2 are the prices by purchases already made today, and
        // ChargeLimitCount is how many a day allows. Credits can be bought twice, for 20 and then
        // 30 crystals; ten more slots can be bought once, for 500 credits.
        Tables["ChargeData"] = $"""
            Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1,CoinValue2
            1,Money,2,1000,Cash,{FirstPrice},{SecondPrice}
            4,InventoryExtend,1,10,Money,500
            """;
        // The shop opens at account level 2. The test that is sent to the shop relies on this to
        // end in a message.
        Tables["UnlockContentsData"] = "Id,Contents,UnlockCode1,UnlockValue1,Is_Unlock\n3,Shop,AccountLv,2,1";
        // Init reads the tables, so it has to come after both have been written.
        Data.dataCharge.Init();
        Data.dataUnlockContents.Init();
        // The crystals pay for exactly one first charge, and the 600 credits cover the 500 for a
        // larger inventory.
        Hub.userData.Cash = FirstPrice;
        Hub.userData.Money = 600;
        Hub.userData.InventorySlot = 100;
        charge = Make<UILobbyCharge>("charge/charge");
    }

    UILobbyStagePopup Offer => charge.uiLobbyStagePopup;

    /// <summary>Accepts the offer when it has opened.</summary>
    void Accept()
    {
        Assert.True(Offer.IsOpen);
        Pass(0.4f);
        Offer.ClickOK();
    }

    void OfferCredits() => charge.Show(RewardType.Money, static () => { });

    [Fact]
    public void The_next_charge_of_the_day_has_its_own_price()
    {
        OfferCredits();
        Assert.Equal($"{FirstPrice}", Offer.price.txtPrice.Value);
        Accept();
        // The server's numbers are new totals, not differences. The player has 20 crystals and 600
        // credits; after the answer the totals must be 5 and 1600, not 15 and 2200.
        Server.Agree(
            new S2C_ChargeMoney
            {
                Pay = new() { Type = RewardType.Cash, Object = "5" },
                RewardedData = new() { Type = RewardType.Money, Object = "1600" },
                DailyMoneyCharge = 1,
            }
        );
        Step();
        Assert.Equal(5, Hub.userData.Cash);
        Assert.Equal(1600, Hub.userData.Money);
        // DailyMoneyCharge is now 1, so the next offer has to use the second price.
        OfferCredits();
        Assert.Equal($"{SecondPrice}", Offer.price.txtPrice.Value);
    }

    [Fact]
    public void Players_without_enough_crystals_are_sent_to_the_shop()
    {
        // With 19 of 20 crystals the offer still opens; the shortage is noticed when it is
        // accepted.
        Hub.userData.Cash = FirstPrice - 1;
        OfferCredits();
        Accept();
        Assert.Equal("SM_CashLackShopMove", Box.Text);
        Box.PressOk();
        // It opens with the second level.
        Assert.Equal("SM_Tutorial_NotShop", Box.Text);
        // A step gives any waiting request the chance to go out before the test claims that there
        // was none.
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void No_more_is_offered_than_the_day_allows()
    {
        // Two charges have been used and the table allows two, so a message replaces the offer.
        Hub.userData.DailyData.MoneyCharge = 2;
        OfferCredits();
        Assert.Equal("SM_ChargeNot", Box.Text);
        Assert.False(Offer.IsOpen);
    }

    /// <summary>Tries to enter a stage that can be flown three times a day, and where entries were bought once today.</summary>
    bool Enter(int flown, Action? bought = null) =>
        charge.CheckEntry(
            new StageEntryFacts
            {
                IsUnlocked = true,
                IsKnown = true,
                EnterCount = 3,
                Played = flown,
                Charge = Data.dataCharge.dic["Money"],
                Charged = 1,
            },
            new(BeforWindow.WindowsName.Lobby_Main),
            bought ?? (static () => { })
        );

    /// <summary>
    /// Two of three entries are used, so the check lets the player in at once.
    /// </summary>
    [Fact]
    public void Entries_that_are_left_need_no_purchase() => Assert.True(Enter(flown: 2));

    /// <summary>
    /// All three entries are used and one purchase was made today, so the second price, 30,
    /// applies. The offer shows 0 entries now and 3 after the purchase.
    /// </summary>
    [Fact]
    public void Used_entries_can_be_bought_back_for_the_next_price()
    {
        Hub.userData.Cash = SecondPrice;
        int bought = 0;
        Assert.False(Enter(flown: 3, () => bought++));
        Assert.Equal($"{SecondPrice}", Offer.price.txtPrice.Value);
        Assert.Equal("0", Offer.m_PlayTokenNowCount.Value);
        Assert.Equal("3", Offer.m_PlayTokenChageCount.Value);
        Accept();
        // The callback runs on acceptance, without an answer from the server: CheckEntry leaves
        // the purchase itself to its caller.
        Assert.Equal(1, bought);
        Assert.Equal("", Box.Text);
    }

    /// <summary>
    /// The player has 29 of 30 crystals. The offer opens all the same, but accepting it must lead
    /// to the message and must not run the callback.
    /// </summary>
    [Fact]
    public void Entries_are_not_sold_to_players_with_too_few_crystals()
    {
        Hub.userData.Cash = SecondPrice - 1;
        Assert.False(Enter(flown: 3, static () => Assert.Fail("The entries can't be paid.")));
        Accept();
        Assert.Equal("SM_CashLackShopMove", Box.Text);
    }

    /// <summary>Asks for two quick flights without the fuel for them.</summary>
    UIBattleSkipUsePopup AskForQuickFlights(int refillsOfToday)
    {
        // The table above has no row for fuel, so one is added by hand, with two refills a day.
        Data.dataCharge.dic["PlayToken"] = new() { ChargeLimitCount = 2 };
        Hub.userData.DailyData.PlayTokenCharge = refillsOfToday;
        AddLobby();
        var popup = Make<UIBattleSkipUsePopup>("result/quick");
        popup.Show(
            new()
            {
                Price = 5,
                Coin = RewardType.PlayToken,
                EnterCount = 3,
            },
            static _ => { },
            static () => { }
        );
        // The number is changed from its starting value of 1, so that a test can tell whether it
        // survives the purchase.
        popup.count.Count = 2;
        popup.ClickOk();
        Assert.False(popup.IsOpen);
        return popup;
    }

    /// <summary>
    /// Makes the lobby through which other windows and the connector reach the charge window. Some
    /// tests need just this effect and drop the result; others hang more parts into it.
    /// </summary>
    LobbyManager AddLobby()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.uiCharge = charge;
        lobby.Node.SetActive(false);
        return lobby;
    }

    [Fact]
    public void Quick_flights_come_back_with_their_number_once_fuel_has_been_bought()
    {
        var popup = AskForQuickFlights(refillsOfToday: 0);
        Assert.Equal("SM_PTLackCharge", Offer.txtTitle.Value);
        Accept();
        // Accepting the offer isn't enough: the popup comes back only after the server has agreed,
        // and then still with two flights.
        Assert.False(popup.IsOpen);
        Server.Agree(new S2C_ChargePlayToken { DailyPlayTokenCharge = 1 });
        Step();
        Assert.True(popup.IsOpen);
        Assert.Equal(2, popup.count.Count);
    }

    [Fact]
    public void Players_who_can_buy_no_more_fuel_today_are_told_so()
    {
        // Both refills of the day are used, so a message appears at once and no offer opens.
        AskForQuickFlights(refillsOfToday: 2);
        Assert.False(Offer.IsOpen);
        Assert.Equal("SM_ChargeNot", Box.Text);
    }

    [Fact]
    public void The_chosen_number_of_quick_flights_stays_when_their_price_changes()
    {
        var popup = Make<UIBattleSkipUsePopup>("result/quick");
        var entry = new StageEntryFacts
        {
            Price = 10,
            Coin = RewardType.PlayToken,
            EnterCount = 9,
        };
        Ask();
        popup.count.Count = 6;
        // Ask reads this variable anew on each call, so replacing the entry is how the new price
        // reaches the popup. The event makes the popup call Ask again, and the total becomes 6 * 5
        // = 30, where the old price would give 60.
        entry = entry with { Price = 5 };
        NetworkManager.Screens.Publish(ScreenEvent.HotTime);
        Assert.Equal(6, popup.count.Count);
        Assert.Equal("30", popup.txtUseCount.Value);
        // The next time, the count begins anew.
        popup.Hide();
        Ask();
        Assert.Equal(1, popup.count.Count);

        // Shows the popup and registers itself for the next renewal. Called while the popup is
        // open it keeps the count; called after Hide it starts at 1.
        void Ask()
        {
            popup.Show(entry, static _ => { }, static () => { });
            popup.RenewOnNewDay(Ask);
        }
    }

    /// <summary>
    /// A refused request leads to a question first, and the offer follows once the player says yes.
    /// </summary>
    [Fact]
    public void A_refusal_for_lack_of_room_asks_whether_to_buy_more()
    {
        AddLobby();
        Hub.userData.InventorySlot = 5;
        Connector.NetworkError("SE_ShortInventorySlot", ResponseException.InventoryExtend);
        Step();
        Assert.Equal("SM_InvenFullExpand", Box.Text);
        Assert.False(Offer.IsOpen);
        Box.PressOk();
        Assert.True(Offer.IsOpen);
    }

    /// <summary>
    /// Here the request has succeeded, so no question is asked. With rewards on show the offer
    /// waits until they are hidden; without them it opens at the next step, and hiding the rewards
    /// must not close it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // none of the rewards has found room
    public void More_room_is_offered_after_the_rewards_that_have_found_some(bool hasShownRewards)
    {
        var rewards = AddLobby().uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        if (hasShownRewards)
            rewards.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);
        Connector.NetworkError(NetworkConnector.Success, ResponseException.InventoryExtend);
        Step();
        Assert.Equal(!hasShownRewards, Offer.IsOpen);
        rewards.Hide();
        Assert.True(Offer.IsOpen);
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void A_refusal_for_lack_of_credits_offers_some()
    {
        // The code "SE_ShortMoney" is enough to bring up the offer, as the exception is None. It
        // opens within the call, with no step in between.
        Connector.NetworkError("SE_ShortMoney", ResponseException.None);
        Assert.True(Offer.IsOpen);
        Assert.Equal("SM_CreditCharge_Lobby", Offer.txtTitle.Value);
    }

    /// <summary>
    /// Buys the one extension that the table allows. The answer holds the new size, 110, and a
    /// count of 1, which uses up the limit. Afterwards the offer's window is open again as a
    /// confirmation, from 100 to 110.
    /// </summary>
    void ExtendInventory()
    {
        charge.Show(RewardType.InventorySlot, static () => { });
        Accept();
        Server.Agree(
            new S2C_ChargeInventorySlot
            {
                RewardedData = new() { Type = RewardType.InventorySlot, Object = "110" },
                InventorySlotCharge = 1,
            }
        );
        Step();
    }

    [Fact]
    public void A_larger_inventory_is_confirmed_with_a_single_button_in_the_middle()
    {
        ExtendInventory();
        Assert.Equal("100", Offer.m_PlayTokenNowCount.Value);
        Assert.Equal("110", Offer.m_PlayTokenChageCount.Value);
        Pass(0.4f);
        Assert.Equal(MiddleOf(Offer.txtTitle.Rect), MiddleOf(Offer.btnOK.Rect), 1f);

        // The title and the button may lie in different parents, so their middles are compared in
        // world coordinates.
        static float MiddleOf(Rect rect) => rect.Node.ToWorld(new(rect.Area.Middle, 0)).X;
    }

    [Fact]
    public void No_more_room_is_offered_than_the_inventory_can_grow()
    {
        ExtendInventory();
        // This presses the button of the confirmation and buys nothing; the next attempt then
        // meets the limit.
        Accept();
        charge.Show(RewardType.InventorySlot, static () => { });
        Assert.Equal("SM_InventoryExtendNot", Box.Text);
        Assert.False(Offer.IsOpen);
    }

    /// <summary>
    /// With 57 of 60, three pieces are missing: 100 seconds to the next and 2 * 360 for the others
    /// make 820. If the next was due 10 seconds ago, it counts as received, so two are missing: 350
    /// + 360 = 710. A full tank needs no time.
    /// </summary>
    [Theory]
    [InlineData(57, 100, 100 + 2 * 360)]
    [InlineData(57, -10, 350 + 360)] // a piece has come since the server's last answer
    [InlineData(60, 0, 0)]
    public void The_tank_tells_when_it_will_be_full(int fuel, int secondsToNext, int secondsToFull)
    {
        // A piece comes back every six minutes, given in milliseconds, up to 60.
        Tables["SystemValueData"] = "Id,Code,Value\n1,PlayTokenRecoveryTime,360000";
        Data.dataSystem.Init();
        Data.lvAccount.dic[Hub.userData.Level] = new() { PlayToken_Max = 60 };
        Hub.userData.PlayToken = fuel;
        Hub.userData.NextPlayTokenTime = Hub.GetCurrentTime().AddSeconds(secondsToNext);
        // The clock may run on between setting the time and reading it, hence the tolerance of two
        // seconds.
        Assert.Equal(secondsToFull, FuelClock.UntilFull().TotalSeconds, 2.0);
    }
}
