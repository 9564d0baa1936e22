using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The screens of errands: what is on offer, who may go, and what it costs to have the ships back early.</summary>
public sealed class ScoutPageTests : PageTest
{
    readonly UILobbyScout page;
    readonly UILobbyScoutShipSelect choice;

    // Errand 1 is the guide's, 5 and 6 are special, 7 is of the other side.
    public ScoutPageTests()
        : base(
            (
                "ShipData",
                """
                id,type_side,ShipGroupId,Era_Type,Grade
                1,1,1,1,1
                2,1,2,1,1
                3,1,3,1,1
                4,1,4,1,1
                5,1,5,1,1
                6,1,6,1,1
                7,1,7,1,1
                8,1,8,1,4
                """
            ),
            (
                "ScoutData",
                """
                Id,Side_Type,Grade,Scout_Type,ScoutTime,MinAccountLv,MaxAccountLv,ShipCondition1,Value1,Count1
                1,1,1,1,60,1,99,0,0,0
                2,1,1,1,60,1,10,ShipCount,0,2
                3,1,2,1,60,5,10,ShipGrade,4,1
                4,1,3,1,60,1,4,0,0,0
                5,1,1,2,60,1,99,0,0,0
                6,1,1,2,60,1,99,0,0,0
                7,2,1,1,60,1,99,0,0,0
                """
            ),
            (
                "SystemValueData",
                """
                Id,Code,Value
                1,ScoutCashComplete,10
                2,InventoryDefaultSlot,9
                """
            )
        )
    {
        page = Join<UILobbyScout>("scouts/scout");
        choice = Join<UILobbyScoutShipSelect>("scouts/ship-select");
        choice.friendSelect = Make<UILobbyFriendSelect>("ships/friend-select");
        var account = Hub.userData;
        account.Level = 5;
        account.InventorySlot = 9;
        account.Cash = 30;
        for (int i = 1; i <= 7; i++)
            account.ShipList[$"{i}"] = new()
            {
                RecordID = $"{i}",
                GroupID = i,
                Level = 1,
            };
        account.ScoutGroupData.SpecialScoutList["5"] = Hub.GetCurrentTime().AddHours(1);
        account.ScoutGroupData.SpecialScoutList["6"] = Hub.GetCurrentTime().AddHours(-1);
        foreach (int level in (int[])[4, 5, 11])
            Data.lvAccount.dic[level] = new() { ScoutCount = 1 };
    }

    /// <summary>Lets ships be away: "4:60" are those of errand 4, who need an hour.</summary>
    void Send(string flights)
    {
        foreach (string flight in flights.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Hub.userData.ScoutGroupData.ScoutList[flight[..1]] = new()
            {
                EndDate = Hub.GetCurrentTime().AddMinutes(int.Parse(flight[2..])),
            };
    }

    UILobbyScoutItem Row(int errand) =>
        page.grid.CellListData.Cast<UILobbyScoutItem>().First(it => it.IsShown && it.m_Data.Scout.Id == errand);

    [Theory]
    [InlineData(5, "", "5 2 3")]
    [InlineData(4, "", "5 2 4")]
    [InlineData(11, "", "5")]
    // Those under way are seen until their rewards are taken, even if nobody is offered them any more.
    [InlineData(11, "4:60 6:60", "6 5 4")]
    [InlineData(5, "2:60 3:-1 7:-1", "5 3 2")]
    public void Errands_are_offered_for_a_level_or_a_while_and_finished_ones_come_first(
        int level,
        string away,
        string expected
    )
    {
        Hub.userData.Level = level;
        Send(away);
        page.Show(SideType.LightSide);
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                Enumerable
                    .Range(0, page.grid.MaxCellData)
                    .Select(it => ((ScoutErrand)page.grid.GetCellData(it)).Scout.Id)
            )
        );
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("7:60", true)] // of the other side
    [InlineData("3:60", false)]
    [InlineData("3:-1", false)] // they are back, but nobody has received them
    public void A_side_has_as_many_errands_at_once_as_the_level_allows(string away, bool mayGo)
    {
        Send(away);
        page.Show(SideType.LightSide);
        Row(2).ClickAction();
        Assert.Equal(mayGo, choice.IsOpen);
        Assert.Equal(mayGo ? "" : PLAY_DATA.SM_ScoutBTN_CountMax, Told);
    }

    [Fact]
    public void Up_to_five_ships_that_are_at_home_go_together()
    {
        Send("3:60");
        var busy = Hub.userData.ShipList["2"];
        busy.ScoutRecordID = "3";
        busy.ScoutEndDate = Hub.userData.ScoutGroupData.ScoutList["3"].EndDate;
        choice.Show(Data.dataScout.dic[2]);
        choice.ClickItem_ShipID(1);
        choice.ClickScoutStart();
        // The errand asks for two.
        Assert.Equal("SM_ScoutEnterNot", Lobby.popup.txt.Value);
        Lobby.popup.Hide();
        foreach (int ship in (int[])[2, 3, 4, 5, 6, 7])
            choice.ClickItem_ShipID(ship);
        Assert.Equal([1, 3, 4, 5, 6], choice.SelectedPlayerShips);
        choice.ClickItem_ShipID(3);
        choice.ClickSelectCancel(0);
        Assert.Empty(AllSent<C2S_Scout>());
        choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal("2", sent.RecordID);
        Assert.Equal("4 5 6", string.Join(' ', sent.ShipList));
    }

    [Fact]
    public void A_companion_helps_to_meet_the_conditions_and_comes_along()
    {
        choice.Show(Data.dataScout.dic[3]);
        choice.ClickItem_ShipID(1);
        Assert.True(choice.btnScoutStart.Get<ButtonLook>()!.IsClosed);
        Data.AddPasserby(
            new()
            {
                UserData = new()
                {
                    _id = "Odile",
                    FlagShip = new() { RecordID = "8", Level = 3 },
                },
                NextDate = Hub.GetCurrentTime().AddHours(1),
            }
        );
        choice.ClickSlotFriend();
        choice.friendSelect.list.itemGuest.OnClickBtn();
        Assert.False(choice.btnScoutStart.Get<ButtonLook>()!.IsClosed);
        choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal("1", sent.ShipList.Single());
        Assert.Equal("Odile", sent.PartyUserID);
        Assert.Equal("8", sent.PartyUserFlagShip);
        Assert.Equal(EPartyType.Recomm, sent.PartyType);
        // The server knows that this one has left the guild.
        Server.Refuse(nameof(Result.SE_InvalidGuildMember));
        Step();
        Assert.True(choice.btnScoutStart.Get<ButtonLook>()!.IsClosed);
    }

    [Theory]
    [InlineData("1:60", true)]
    [InlineData("", false)] // the guide was skipped, and its errand with it
    public void The_departure_ends_with_a_message_about_ships_that_are_away(string away, bool isTold)
    {
        choice.Show(Data.dataScout.dic[1]);
        choice.ShowSendAction();
        Send(away);
        choice.EndSendAction();
        Assert.False(choice.IsOpen);
        Assert.Equal(isTold, Lobby.popup.IsOpen);
    }

    // A ten of minutes costs ten crystals, and the player has thirty.
    [Theory]
    [InlineData(30, 30)]
    [InlineData(31, 0)]
    public void Ships_are_called_back_for_the_price_of_the_time_that_is_left(int minutes, int paid)
    {
        Send($"2:{minutes}");
        page.Show(SideType.LightSide);
        Step();
        Server.Agree(new S2C_FriendList());
        Step();
        Row(2).ClickAction();
        Assert.True(page.uiScoutFastClearConfirmPopup.IsOpen);
        page.uiScoutFastClearConfirmPopup.ClickAWCCPConfirm();
        Assert.Equal(paid, AllSent<C2S_ScoutReward>().Sum(static it => it.Cost));
        Assert.Equal(paid == 0, Box.IsOpen);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)] // a guide waits for the answer
    public void The_offer_to_call_ships_back_ends_when_they_are_back(int errand, bool isOpen)
    {
        Send($"{errand}:1");
        var offer = page.uiScoutFastClearConfirmPopup;
        offer.Show(new(Data.dataScout.dic[errand]));
        Send($"{errand}:-1");
        Step(70);
        Assert.Equal(isOpen, offer.IsOpen);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("purse", true)]
    [InlineData("hold", false)]
    public void Ships_that_are_back_wait_only_for_room_in_the_hold(string full, bool isPaid)
    {
        Send("2:-1");
        if (full == "hold")
            Hub.userData.InventorySlot = 0;
        if (full == "purse")
            (Hub.userData.Money, Hub.userData.Cash) = (Currency.Of(RewardType.Money)!.Most, 1_000_000_000);
        page.Show(SideType.LightSide);
        Answer(new S2C_FriendList());
        Row(2).ClickAction();
        // More room is offered instead.
        Assert.Equal(isPaid ? 1 : 0, AllSent<C2S_ScoutReward>().Length);
        Assert.Equal(!isPaid, Box.IsOpen);
        Assert.Equal(UILobbyScout.SCOUT_STATE.Complete, Row(2).m_Data.State);
    }

    [Theory]
    [InlineData("3:60", false)]
    [InlineData("3:-1", true)]
    [InlineData("7:-1", false)] // the player has no ship of that side any more
    public void The_menu_tells_that_ships_are_back(string away, bool isTold)
    {
        Send(away);
        Assert.Equal(isTold, page.Sign.HasNews);
    }

    [Fact]
    public void An_errand_that_is_under_way_tells_who_flies_it()
    {
        Send("2:60 3:60");
        foreach (var (ship, errand) in ((string, string)[])[("1", "2"), ("4", "3"), ("6", "2")])
            (Hub.userData.ShipList[ship].ScoutRecordID, Hub.userData.ShipList[ship].ScoutEndDate) = (
                errand,
                Hub.userData.ScoutGroupData.ScoutList[errand].EndDate
            );
        Hub.userData.ScoutGroupData.ScoutList["2"].PartyUserData = new()
        {
            UserData = new()
            {
                _id = "ann",
                Name = "Ann",
                FlagShip = new() { RecordID = "8" },
            },
        };
        page.Show(SideType.LightSide);
        var popup = page.uiScoutShipPopup;
        Row(2).Click_ScoutingShip();
        Assert.Equal([1, 6], Shown());
        Assert.True(popup.friendSlot.IsActive);
        Assert.Equal("Ann", popup.txtFriendName.Value);
        Row(3).Click_ScoutingShip();
        Assert.Equal([4], Shown());
        Assert.False(popup.friendSlot.IsActive);

        IEnumerable<int> Shown() =>
            Enumerable.Range(0, popup.grid.MaxCellData).Select(it => ((SHIP_DATA)popup.grid.GetCellData(it)).id);
    }

    [Theory]
    [InlineData(EPartyType.Friend, "ann", 0, true)]
    [InlineData(EPartyType.Recomm, "ann", 0, true)]
    [InlineData(EPartyType.Recomm, "NPC_1", 0, false)]
    [InlineData(EPartyType.Recomm, "ann", 1, false)] // there is no room for another friend
    public void A_companion_can_become_a_friend_after_the_errand(EPartyType type, string id, int friends, bool isMet)
    {
        Data.lvAccount.dic[5].Friend_Max = 1;
        Data.dataFriend.SetFriendList(
            FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS,
            Enumerable.Repeat(new P_UserSimpleData { _id = "bea" }, friends)
        );
        var popup = page.uiScoutClearPopup;
        popup.Show(
            Data.dataScout.dic[2],
            new()
            {
                PartyUserData = new()
                {
                    PartyType = type,
                    UserData = new()
                    {
                        _id = id,
                        FlagShip = new() { RecordID = "8" },
                    },
                },
            }
        );
        popup.ClickSCPConfirm();
        Assert.False(popup.IsOpen);
        Assert.Equal(isMet, popup.uiFriendAccompanyResult.IsOpen);
    }
}
