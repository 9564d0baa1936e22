/*
 * Checks the ways in which members help their guild: gifts of credits and items, requests for
 * items among members, and lent ships. A test sets up what the player and the guild have, presses
 * a button, and looks at the request that is sent or at the reason given for sending none. Where
 * the server's answer matters, the test plays it and checks the figures kept by the game.
 * OpenCredits, ShowRequest and OpenHall open the screens, and Own puts an item into the player's
 * store.
 */
namespace Vimra.Game.Tests;

/// <summary>What members give to the guild and to each other: credits, items and ships.</summary>
public sealed class GuildSupportTests : GuildPageTest
{
    /// <summary>Opens the gift of credits, which are chosen in steps of a hundred.</summary>
    UIGuildItemDonation OpenCredits(int most, Action? given = null)
    {
        Hub.userData.Money = 1000;
        var popup = Make<UIGuildItemDonation>("guild/give");
        popup.Show(most, given ?? (static () => { }));
        return popup;
    }

    /// <summary>
    /// Two steps are 200 credits. Three would be 300, which is cut to the most that can be given,
    /// 250.
    /// </summary>
    [Theory]
    [InlineData(250, 2, 200)]
    [InlineData(250, 3, 250)] // the last step is smaller
    public void The_guild_gets_the_credits_that_were_chosen(int most, int steps, int credits)
    {
        var popup = OpenCredits(most);
        popup.amount.Count = steps;
        Assert.Equal($"{credits}", popup.txtCreditCount.Value);
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        Assert.Equal(credits, sent.Money);
        // A gift of credits names no item: the record is "0" and the stack 0. A gift of items in
        // turn sends 0 as its money.
        Assert.Equal("0", sent.ItemRecordID);
        Assert.Equal(0, sent.ItemStack);
    }

    [Fact]
    public void No_credits_are_given_before_their_number_is_chosen()
    {
        OpenCredits(most: 250).OnClickDonation();
        Assert.Equal("SM_GuildDona_Tool_CreditCho", Told);
        // The step gives a wrongly sent request time to arrive, so that the empty list means
        // something.
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Given_credits_count_for_the_guild_the_player_and_the_day()
    {
        // The day already counts 100 credits, so the sum below shows that the gift is added and
        // doesn't replace them.
        Hub.userData.DailyData.GuildDonationMoney = 100;
        int given = 0;
        var popup = OpenCredits(most: 250, () => given++);
        popup.amount.Count = 2;
        popup.OnClickDonation();
        Answer(
            new S2C_GuildDonation
            {
                GuildMoney = 700,
                GuildExp = 3,
                GuildContrib = 5,
                Donation = new() { Type = RewardType.Money, Object = "750" },
            }
        );
        Assert.Equal(700, Guild.Money);
        Assert.Equal(3, Guild.Exp);
        Assert.Equal(5, Mine.Contrib);
        // The answer names the player's new total, not a difference. 1000 less 200 would be 800,
        // so 750 proves that the server's figure is taken over.
        Assert.Equal(750, Hub.userData.Money);
        // The answer holds no figure for the day, so the game adds the 200 credits that were
        // chosen.
        Assert.Equal(100 + 200, Hub.userData.DailyData.GuildDonationMoney);
        Assert.Equal(1, given);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void Credits_for_which_the_guild_has_no_room_any_more_stay_with_the_player()
    {
        Hub.userData.Money = 5000;
        var popup = Make<UIGuildItemDonation>("guild/give");
        popup.Show(GuildDonations.MaxCredit, static () => { });
        // 50 steps ask for 5000 credits, all that the player has, and the popup cuts this to the
        // most allowed when it opened.
        popup.amount.Count = 50;
        // Others have given some meanwhile.
        Guild.Money = Data.dataSystem.GetInt("GuildCreditMax", 0) - 300;
        popup.OnClickDonation();
        Step();
        Assert.Equal("SM_GuildDona_Tool_Max", Told);
        Assert.Empty(Server.Got);
        // The popup stays open after the refusal and goes by the new limit, so the same 50 steps
        // now give the 300 credits for which there is room.
        Assert.True(popup.IsOpen);
        popup.amount.Count = 50;
        popup.OnClickDonation();
        Assert.Equal(300, Sent<C2S_GuildDonation>().Money);
    }

    [Fact]
    public void Things_are_given_in_the_chosen_number_and_bring_what_their_grade_is_worth()
    {
        var popup = Make<UIGuildItemDonation>("guild/give");
        // The grade decides what an item is worth, so any item of grade 3 that can be given will
        // do.
        var row = Data.dataItem.dic.Values.First(static it => it is { Is_GuildDonation: true, Grade: 3 });
        var stack = new P_ItemData { RecordID = $"{row.id}", Stack = 9 };
        popup.Show(stack, row, 4, static () => { });
        // The player has 9, but only 4 may be given, so the choice is cut to 4. At grade 3 each
        // brings 4 experience and 5 contribution, which makes 16 and 20.
        popup.amount.Count = 9;
        Assert.Equal("+16", popup.txtGuildExp.Value);
        Assert.Equal("+20", popup.txtGuildContirb.Value);
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        Assert.Equal(0, sent.Money);
        Assert.Equal(stack.RecordID, sent.ItemRecordID);
        Assert.Equal(4, sent.ItemStack);
    }

    /// <summary>
    /// Each use looks up the first item that can be requested, so what the player owns and what a
    /// member asks for are the same item.
    /// </summary>
    static string AnyRequestable => $"{Data.dataItem.dic.Values.First(static it => it.Is_GuildRequest).id}";

    /// <summary>
    /// The store is keyed by the item's own id, here "1", while RecordID tells what kind of item it
    /// is. A second call replaces the first stack.
    /// </summary>
    void Own(string thing, int count) =>
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = thing,
            Stack = count,
        };

    /// <summary>Shows a member's request for three items.</summary>
    /// <param name="given">The items that members have given so far.</param>
    UILobbyGuildRequestItem ShowRequest(string member, int given = 1, bool hasGiven = false)
    {
        var row = Make<UILobbyGuildRequestItem>("guild/want");
        row.UpdateData(
            new P_GdWantedItem
            {
                ItemID = member,
                RecordID = AnyRequestable,
                Stack = given,
                MaxStack = 3,
                isGive = hasGiven,
            }
        );
        return row;
    }

    /// <summary>
    /// The text counts only while its box is on show, so an empty string for told means that the
    /// row gives no reason.
    /// </summary>
    static void CheckButtons(UILobbyGuildRequestItem row, bool canGive, bool canTakeBack, string told)
    {
        Assert.Equal(canGive, row.btnSupport.Node.IsActive);
        Assert.Equal(canTakeBack, row.btnCancel.Node.IsActive);
        Assert.Equal(told, row.btnNone.IsActive ? row.txtNone.Value : "");
    }

    /// <summary>
    /// Without the item the button for giving stays visible and only looks closed.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(0, true)]
    public void Items_are_given_by_those_who_have_them(int count, bool isClosed)
    {
        if (count > 0)
            Own(AnyRequestable, count);
        var row = ShowRequest("bea");
        CheckButtons(row, canGive: true, canTakeBack: false, told: "");
        Assert.Equal(isClosed, row.btnSupport.Get<ButtonLook>()!.IsClosed);
    }

    [Fact]
    public void Each_member_gives_once_for_a_request()
    {
        Own(AnyRequestable, 2);
        // The player has the item and the request still lacks two, so the earlier gift is the only
        // reason against another.
        CheckButtons(ShowRequest("bea", hasGiven: true), canGive: false, canTakeBack: false, told: "SM_Guild_Given");
    }

    [Theory]
    [InlineData("bea")]
    [InlineData("me")]
    public void A_request_ends_when_there_is_enough(string member)
    {
        Own(AnyRequestable, 2);
        // 3 of 3 have been given. This comes before all else, so even the player's own request
        // can't be taken back any more.
        CheckButtons(ShowRequest(member, given: 3), canGive: false, canTakeBack: false, told: "SM_Supply_Enough");
    }

    [Fact]
    public void Players_can_take_their_own_request_back() =>
        CheckButtons(ShowRequest("me"), canGive: false, canTakeBack: true, told: "");

    /// <summary>The hall of the guild, with the page of requests and the choice of what to request.</summary>
    UILobbyGuild OpenHall()
    {
        var hall = Make<UILobbyGuild>("guild/guild");
        Lobby.Join(hall);
        return hall;
    }

    static UILobbyGuildRequest RequestsOf(UILobbyGuild hall) => hall.Node.GetBelow<UILobbyGuildRequest>()!;

    [Fact]
    public void Items_are_given_after_a_question()
    {
        Own(AnyRequestable, 2);
        // In a wanted item, ItemID holds the member who asks and RecordID the item. The request to
        // the server calls them UserID and ItemID.
        RequestsOf(OpenHall()).OnClickSupport(new P_GdWantedItem { ItemID = "bea", RecordID = AnyRequestable });
        Step();
        Assert.Empty(Server.Got);
        Lobby.uiGuildContentPopup.ClickOK();
        var given = Sent<C2S_GuildItemGive>();
        Assert.Equal("bea", given.UserID);
        Assert.Equal(AnyRequestable, given.ItemID);
    }

    [Fact]
    public void Players_without_the_requested_item_are_told_so()
    {
        // Nothing is put into the store here, so the refusal comes at once and no question is
        // asked.
        RequestsOf(OpenHall()).OnClickSupport(new P_GdWantedItem { ItemID = "bea", RecordID = AnyRequestable });
        Assert.Equal("SM_GuildSupport_HaveNot", Told);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_request_is_taken_back_after_a_question()
    {
        RequestsOf(OpenHall()).OnClickCancel(new P_GdWantedItem { ItemID = "me", RecordID = AnyRequestable });
        Step();
        Assert.Empty(Server.Got);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(AnyRequestable, Sent<C2S_GuildItemWantCancel>().Itemid);
    }

    [Fact]
    public void An_item_is_requested_after_a_question()
    {
        var choice = OpenHall().Node.GetBelow<UILobbyGuildItemRequestSelect>()!;
        choice.Show();
        // The second cell is taken, so a choice that always sent the first item would be noticed.
        var row = Cells<UIGuildItemCell>(choice.grid)[1];
        row.OnClick();
        Step();
        Assert.Empty(Server.Got);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(row.m_Data.RecordID, Sent<C2S_GuildItemWant>().Itemid);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void The_next_request_has_to_wait(int hoursToWait, bool canAsk)
    {
        // WantCool is the time from which the player may ask again: an hour ago it's open, and an
        // hour ahead the other button takes its place.
        Mine.WantCool = Hub.GetCurrentTime().AddHours(hoursToWait);
        var page = Page<UILobbyGuildRequest>("guild/wants");
        page.Show();
        Assert.Equal(canAsk, page.btnRequest.Node.IsActive);
        Assert.Equal(!canAsk, page.btnNone.Node.IsActive);
    }

    // A lent ship earns by the time for which it is lent, and by the flights of others. Only these are counted for the day.
    [Theory]
    [InlineData(0, true, 3)]
    [InlineData(1, false, 5)]
    public void A_lent_ship_gives_what_it_has_earned_by_time_or_by_flights(int button, bool isForTime, int countedToday)
    {
        // Others have flown the ship twice, and 3 flights are already counted for the day. The
        // reward for flights makes this 5, and the one for time leaves it at 3.
        Mine.ShareShip = new() { ShipID = "11", SupCount = 2 };
        Hub.userData.ShipList["11"] = new() { RecordID = "11" };
        Hub.userData.DailyData.GuildShipSupport = 3;
        var page = Page<UILobbyGuildShare>("guild/share");
        // The button is opened by hand, so the click doesn't depend on what the ship has earned so
        // far.
        page.btnReward[button].Get<ButtonLook>()!.IsClosed = false;
        page.OnClickReward(page.btnReward[button]);
        // The first button stands for the time and sends IsShare as true, and the second one
        // stands for the flights.
        Assert.Equal(isForTime, Sent<C2S_GuildShipShareReward>().IsShare);
        Answer(
            new S2C_GuildShipShareReward
            {
                Reward = new()
                {
                    Type = RewardType.Money,
                    Object = "900",
                    Stack = 900,
                },
            }
        );
        Assert.Equal(900, Hub.userData.Money);
        Assert.Equal(countedToday, Hub.userData.DailyData.GuildShipSupport);
        // The server counts anew from now on.
        Assert.Equal("11", Sent<C2S_GuildShipShare>().ShipID);
    }
}
