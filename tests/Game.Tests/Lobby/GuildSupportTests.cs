using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What members give to the guild and to each other: credits, items and ships.</summary>
public sealed class GuildSupportTests : GuildPageTest
{
    [Theory]
    // The last step may be less than a hundred credits.
    [InlineData(250, 2, 200)]
    [InlineData(250, 3, 250)]
    public void The_guild_gets_the_credits_that_were_chosen_and_the_day_counts_them(int most, int steps, int given)
    {
        Hub.userData.Money = 1000;
        Hub.userData.DailyData.GuildDonationMoney = 100;
        var popup = Make<UIGuildItemDonation>("guild/give");
        int heard = 0;
        popup.Show(most, () => heard++);
        popup.OnClickDonation();
        Assert.Equal("SM_GuildDona_Tool_CreditCho", Told);
        Assert.Empty(Server.Got);
        popup.amount.Count = steps;
        Assert.Equal($"{given}", popup.txtCreditCount.Value);
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        Assert.Equal(given, sent.Money);
        Assert.Equal("0", sent.ItemRecordID);
        Assert.Equal(0, sent.ItemStack);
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
        Assert.Equal(750, Hub.userData.Money);
        Assert.Equal(100 + given, Hub.userData.DailyData.GuildDonationMoney);
        Assert.Equal(1, heard);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void Credits_for_which_the_guild_has_no_room_any_more_stay_with_the_player()
    {
        Hub.userData.Money = 5000;
        var popup = Make<UIGuildItemDonation>("guild/give");
        popup.Show(UILobbyGuildDonation.MaxCredit, static () => { });
        popup.amount.Count = 50;
        // Others have given some meanwhile.
        Guild.Money = Data.dataSystem.GetInt("GuildCreditMax", 0) - 300;
        popup.OnClickDonation();
        Step();
        Assert.Equal("SM_GuildDona_Tool_Max", Told);
        Assert.Empty(Server.Got);
        Assert.True(popup.IsOpen);
        popup.amount.Count = 50;
        popup.OnClickDonation();
        Assert.Equal(300, Sent<C2S_GuildDonation>().Money);
    }

    [Fact]
    public void Things_are_given_in_the_chosen_number_and_bring_what_their_grade_is_worth()
    {
        var popup = Make<UIGuildItemDonation>("guild/give");
        var row = Data.dataItem.dic.Values.First(static it => it is { Is_GuildDonation: true, Grade: 3 });
        var stack = new P_ItemData { RecordID = $"{row.id}", Stack = 9 };
        popup.Show(stack, row, 4, static () => { });
        popup.amount.Count = 9;
        Assert.Equal("+16", popup.txtGuildExp.Value);
        Assert.Equal("+20", popup.txtGuildContirb.Value);
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        Assert.Equal(0, sent.Money);
        Assert.Equal(stack.RecordID, sent.ItemRecordID);
        Assert.Equal(4, sent.ItemStack);
    }

    [Theory]
    // The cases give who has requested it, how much has been given of three, what the player has, and whether the player has given already.
    [InlineData("bea", 1, 2, false, "give")]
    [InlineData("bea", 1, 0, false, "closed")]
    [InlineData("bea", 1, 2, true, "SM_Guild_Given")]
    [InlineData("bea", 3, 2, false, "SM_Supply_Enough")]
    [InlineData("me", 1, 2, false, "take back")]
    [InlineData("me", 3, 2, false, "SM_Supply_Enough")]
    public void A_request_takes_one_gift_of_each_member_and_can_be_withdrawn_by_its_player(
        string who,
        int given,
        int have,
        bool isGive,
        string offer
    )
    {
        string thing = $"{Data.dataItem.dic.Values.First(static it => it.Is_GuildRequest).id}";
        if (have > 0)
            Hub.userData.ItemList["1"] = new()
            {
                ItemID = "1",
                RecordID = thing,
                Stack = have,
            };
        var row = Make<UILobbyGuildRequestItem>("guild/want");
        row.UpdateData(
            new P_GdWantedItem
            {
                ItemID = who,
                RecordID = thing,
                Stack = given,
                MaxStack = 3,
                isGive = isGive,
            }
        );
        string[] offers =
        [
            .. new[]
            {
                row.btnSupport.Node.IsActive
                    ? row.btnSupport.Get<ButtonLook>()!.IsClosed
                        ? "closed"
                        : "give"
                    : "",
                row.btnCancel.Node.IsActive ? "take back" : "",
                row.btnNone.IsActive ? row.txtNone.Value : "",
            }.Where(static it => it != ""),
        ];
        Assert.Equal([offer], offers);
    }

    [Fact]
    public void Members_request_items_and_give_them_after_a_question()
    {
        var hall = Make<UILobbyGuild>("guild/guild");
        Lobby.Join(hall);
        var thing = Data.dataItem.dic.Values.First(static it => it.Is_GuildRequest);
        var wish = new P_GdWantedItem { ItemID = "bea", RecordID = $"{thing.id}" };
        var page = hall.Node.GetBelow<UILobbyGuildRequest>()!;
        page.OnClickSupport(wish);
        Assert.Equal("SM_GuildSupport_HaveNot", Told);
        Lobby.popup.Hide();
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = wish.RecordID,
            Stack = 2,
        };
        page.OnClickSupport(wish);
        Step();
        Assert.Empty(Server.Got);
        Lobby.uiGuildContentPopup.ClickOK();
        var given = Sent<C2S_GuildItemGive>();
        Assert.Equal("bea", given.UserID);
        Assert.Equal(wish.RecordID, given.ItemID);
        Answer(new S2C_GuilditemGive());
        page.OnClickCancel(wish);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(wish.RecordID, Sent<C2S_GuildItemWantCancel>().Itemid);
        Answer(new S2C_GuildItemWantCancel());
        var choice = hall.Node.GetBelow<UILobbyGuildItemRequestSelect>()!;
        choice.Show();
        var row = choice.grid.CellListData.Cast<UIGuildItemCell>().First(static it => it.Index == 1);
        row.OnClick();
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(row.m_Data.RecordID, Sent<C2S_GuildItemWant>().Itemid);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void The_next_request_has_to_wait(int hours, bool canAsk)
    {
        Mine.WantCool = Hub.GetCurrentTime().AddHours(hours);
        var page = Page<UILobbyGuildRequest>("guild/wants");
        page.Show();
        Assert.Equal(canAsk, page.btnRequest.Node.IsActive);
        Assert.Equal(!canAsk, page.btnNone.Node.IsActive);
    }

    [Theory]
    [InlineData(0, true, 3)]
    [InlineData(1, false, 4)]
    public void A_lent_ship_gives_what_it_has_earned_by_time_or_by_flights(int button, bool isForTime, int flights)
    {
        Mine.ShareShip = new() { ShipID = "11" };
        Hub.userData.ShipList["11"] = new() { RecordID = "11" };
        Hub.userData.DailyData.GuildShipSupport = 3;
        var page = Page<UILobbyGuildShare>("guild/share");
        page.btnReward[button].Get<ButtonLook>()!.IsClosed = false;
        page.OnClickReward(page.btnReward[button]);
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
        Assert.Equal(flights, Hub.userData.DailyData.GuildShipSupport);
        // The server counts anew from now on.
        Assert.Equal("11", Sent<C2S_GuildShipShare>().ShipID);
    }
}
