namespace Vimra.Game.Tests;

/// <summary>The screens of errands: what is on offer, who may go, and what it costs to have the ships back early.</summary>
public sealed class ScoutPageTests : PageTest
{
    readonly UILobbyScout page;
    readonly UILobbyScoutShipSelect choice;

    // Errands that aren't offered as the others are. A special one is on offer for a while, and that of another has passed.
    const int ErrandOfGuide = 1;
    const int SpecialErrand = 5;
    const int PastErrand = 6;
    const int ErrandOfDarkSide = 7;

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
                $"""
                Id,Side_Type,Grade,Scout_Type,ScoutTime,MinAccountLv,MaxAccountLv,ShipCondition1,Value1,Count1
                {ErrandOfGuide},1,1,1,60,1,99,0,0,0
                2,1,1,1,60,1,10,ShipCount,0,2
                3,1,2,1,60,5,10,ShipGrade,4,1
                4,1,3,1,60,1,4,0,0,0
                {SpecialErrand},1,1,2,60,1,99,0,0,0
                {PastErrand},1,1,2,60,1,99,0,0,0
                {ErrandOfDarkSide},2,1,1,60,1,99,0,0,0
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
        account.ScoutGroupData.SpecialScoutList[$"{SpecialErrand}"] = Hub.GetCurrentTime().AddHours(1);
        account.ScoutGroupData.SpecialScoutList[$"{PastErrand}"] = Hub.GetCurrentTime().AddHours(-1);
        foreach (int level in (int[])[4, 5, 11])
            Data.lvAccount.dic[level] = new() { ScoutCount = 1 };
    }

    /// <summary>Sends ships on an errand. They are back in some minutes; -1 if they are back already.</summary>
    void Send(int errand, int minutes) =>
        Hub.userData.ScoutGroupData.ScoutList[$"{errand}"] = new()
        {
            EndDate = Hub.GetCurrentTime().AddMinutes(minutes),
        };

    const int AreBack = -1;

    UILobbyScoutItem Row(int errand) =>
        page.grid.CellListData.Cast<UILobbyScoutItem>().First(it => it.IsShown && it.m_Data.Scout.Id == errand);

    /// <summary>The errands that the page lists at a level.</summary>
    IEnumerable<int> ErrandsAt(int level)
    {
        Hub.userData.Level = level;
        page.Show(SideType.LightSide);
        return Rows<ScoutErrand>(page.grid).Select(static it => it.Scout.Id);
    }

    [Theory]
    [InlineData(5, SpecialErrand, 2, 3)]
    [InlineData(4, SpecialErrand, 2, 4)]
    [InlineData(11, SpecialErrand)]
    public void Errands_are_offered_for_some_levels_and_special_ones_for_a_while(int level, params int[] errands) =>
        Assert.Equal(errands, ErrandsAt(level));

    [Fact]
    public void Errands_that_are_under_way_stay_even_if_they_are_offered_no_more()
    {
        Send(4, minutes: 60);
        Send(PastErrand, minutes: 60);
        Assert.Equal([PastErrand, SpecialErrand, 4], ErrandsAt(level: 11));
    }

    [Fact]
    public void Errands_whose_ships_are_back_come_before_those_on_offer()
    {
        Send(2, minutes: 60);
        Send(3, AreBack);
        Send(ErrandOfDarkSide, AreBack);
        Assert.Equal([SpecialErrand, 3, 2], ErrandsAt(level: 5));
    }

    [Fact]
    public void Errands_of_the_other_side_leave_room_for_one()
    {
        Send(ErrandOfDarkSide, minutes: 60);
        page.Show(SideType.LightSide);
        Row(2).ClickAction();
        Assert.True(choice.IsOpen);
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(AreBack)] // but nobody has received them
    public void A_side_has_as_many_errands_at_once_as_the_level_allows(int minutes)
    {
        Send(3, minutes);
        page.Show(SideType.LightSide);
        Row(2).ClickAction();
        Assert.False(choice.IsOpen);
        Assert.Equal(PLAY_DATA.SM_ScoutBTN_CountMax, Told);
    }

    [Fact]
    public void An_errand_does_not_begin_with_fewer_ships_than_it_asks_for()
    {
        choice.Show(Data.dataScout.dic[2]);
        choice.ClickItem_ShipID(1);
        choice.ClickScoutStart();
        Assert.Equal("SM_ScoutEnterNot", Told);
        Assert.Empty(AllSent<C2S_Scout>());
    }

    [Fact]
    public void Up_to_five_ships_that_are_at_home_go_together()
    {
        Send(3, minutes: 60);
        var busy = Hub.userData.ShipList["2"];
        busy.ScoutRecordID = "3";
        busy.ScoutEndDate = Hub.userData.ScoutGroupData.ScoutList["3"].EndDate;
        choice.Show(Data.dataScout.dic[2]);
        foreach (int ship in (int[])[1, 2, 3, 4, 5, 6, 7])
            choice.ClickItem_ShipID(ship);
        Assert.Equal([1, 3, 4, 5, 6], choice.SelectedPlayerShips);
    }

    [Fact]
    public void Ships_can_be_taken_off_an_errand_before_it_begins()
    {
        choice.Show(Data.dataScout.dic[2]);
        foreach (int ship in (int[])[1, 3, 4, 5, 6])
            choice.ClickItem_ShipID(ship);
        // A second press on the ship takes it off, and so does one on its place.
        choice.ClickItem_ShipID(3);
        choice.ClickSelectCancel(0);
        choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal("2", sent.RecordID);
        Assert.Equal(["4", "5", "6"], sent.ShipList);
    }

    bool CanStart => !choice.btnScoutStart.Get<ButtonLook>()!.IsClosed;

    /// <summary>
    /// Chooses a ship for an errand that asks for one of the fourth grade, and a companion who has such a ship.
    /// </summary>
    void ChooseCompanion()
    {
        choice.Show(Data.dataScout.dic[3]);
        choice.ClickItem_ShipID(1);
        Assert.False(CanStart);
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
        Assert.True(CanStart);
    }

    [Fact]
    public void A_companion_helps_to_meet_the_conditions_and_comes_along()
    {
        ChooseCompanion();
        choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal("1", sent.ShipList.Single());
        Assert.Equal("Odile", sent.PartyUserID);
        Assert.Equal("8", sent.PartyUserFlagShip);
        Assert.Equal(EPartyType.Recomm, sent.PartyType);
    }

    [Fact]
    public void A_companion_who_has_left_the_guild_does_not_stay_chosen()
    {
        ChooseCompanion();
        choice.ClickScoutStart();
        Step();
        Server.Refuse(nameof(Result.SE_InvalidGuildMember));
        Step();
        Assert.False(CanStart);
    }

    /// <summary>Lets ships depart on the guide's errand.</summary>
    /// <param name="isUnderWay">Whether the errand is still there at the end. It isn't if the guide was skipped.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_departure_ends_with_a_message_about_ships_that_are_away(bool isUnderWay)
    {
        choice.Show(Data.dataScout.dic[ErrandOfGuide]);
        choice.ShowSendAction();
        if (isUnderWay)
            Send(ErrandOfGuide, minutes: 60);
        choice.EndSendAction();
        Assert.False(choice.IsOpen);
        Assert.Equal(isUnderWay, Lobby.popup.IsOpen);
    }

    /// <summary>Calls ships back early. Each ten minutes that have begun cost ten crystals, and the player has thirty.</summary>
    void CallBack(int minutes)
    {
        Send(2, minutes);
        page.Show(SideType.LightSide);
        Answer(new S2C_FriendList());
        Row(2).ClickAction();
        Assert.True(page.uiScoutFastClearConfirmPopup.IsOpen);
        page.uiScoutFastClearConfirmPopup.ClickAWCCPConfirm();
    }

    [Fact]
    public void Ships_are_called_back_for_the_price_of_the_time_that_is_left()
    {
        CallBack(minutes: 30);
        Assert.Equal(30, AllSent<C2S_ScoutReward>().Single().Cost);
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void Players_with_too_few_crystals_cannot_call_ships_back()
    {
        CallBack(minutes: 31);
        Assert.Empty(AllSent<C2S_ScoutReward>());
        Assert.True(Box.IsOpen);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(ErrandOfGuide, true)] // the guide waits for the answer
    public void The_offer_to_call_ships_back_ends_when_they_are_back(int errand, bool isOpen)
    {
        Send(errand, minutes: 1);
        var offer = page.uiScoutFastClearConfirmPopup;
        offer.Show(new(Data.dataScout.dic[errand]));
        Send(errand, AreBack);
        // The offer looks once a second.
        Step(70);
        Assert.Equal(isOpen, offer.IsOpen);
    }

    void ReceiveShips()
    {
        Send(2, AreBack);
        page.Show(SideType.LightSide);
        Answer(new S2C_FriendList());
        Row(2).ClickAction();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // what finds no room there isn't held back
    public void Ships_that_are_back_bring_their_rewards(bool hasFullPurse)
    {
        if (hasFullPurse)
            (Hub.userData.Money, Hub.userData.Cash) = (Currency.Of(RewardType.Money)!.Most, 1_000_000_000);
        ReceiveShips();
        Assert.Single(AllSent<C2S_ScoutReward>());
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void Ships_that_are_back_wait_for_room_in_the_inventory()
    {
        Hub.userData.InventorySlot = 0;
        ReceiveShips();
        Assert.Empty(AllSent<C2S_ScoutReward>());
        // More room is offered instead.
        Assert.True(Box.IsOpen);
        Assert.Equal(UILobbyScout.SCOUT_STATE.Complete, Row(2).m_Data.State);
    }

    [Theory]
    [InlineData(3, 60, false)]
    [InlineData(3, AreBack, true)]
    [InlineData(ErrandOfDarkSide, AreBack, false)] // the player has no ship of that side any more
    public void The_menu_tells_that_ships_are_back(int errand, int minutes, bool isTold)
    {
        Send(errand, minutes);
        Assert.Equal(isTold, page.Sign.HasNews);
    }

    void SendShip(int ship, int errand)
    {
        var data = Hub.userData.ShipList[$"{ship}"];
        data.ScoutRecordID = $"{errand}";
        data.ScoutEndDate = Hub.userData.ScoutGroupData.ScoutList[$"{errand}"].EndDate;
    }

    [Fact]
    public void An_errand_that_is_under_way_tells_who_flies_it()
    {
        Send(2, minutes: 60);
        Send(3, minutes: 60);
        SendShip(1, errand: 2);
        SendShip(4, errand: 3);
        SendShip(6, errand: 2);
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

        IEnumerable<int> Shown() => Rows<SHIP_DATA>(popup.grid).Select(static it => it.id);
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
