/*
 * Presses buttons whose action is barred at the moment, and checks what the player is told or that
 * nothing is sent or selected. The constructor loads small tables and builds a lobby with just a
 * tooltip and a top bar; each test then makes the one page, row or popup it needs. Reasons reach
 * the player by two ways: the tooltip, which Told reads, and the message popup, which a test has
 * to make and Init itself before the press. Other tests look only at whether a ButtonLook is
 * closed, or at how faint a picture is.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Buttons that can't be used now. A press tells why.</summary>
public sealed class ClosedButtonTests : PopupTest
{
    readonly LobbyManager lobby;

    public ClosedButtonTests()
    {
        // Both tables have to be filled before LoadCSV. Ship 12 and card 5 are the ones that the
        // test of the card for sale refers to.
        Tables["ShipData"] = "id,ShipGroupId,type_side\n12,1,1";
        Tables["BoostCardData"] = "Id,BoostGroup,Grade\n5,1,1";
        Data.LoadCSV();
        Hub.userData.InventorySlot = 100;
        // A key without a case comes back as its own text, so tests can compare what is told with
        // the key.
        Text.Strings = static key =>
            key switch
            {
                "SM_ShopPackLevelNot" => "Level {0}",
                _ => key,
            };
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiTooltip = Make<UITooltip>("popup/tooltip");
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
    }

    /// <summary>
    /// A text left in a hidden tooltip doesn't count, so "" means that nothing is being told.
    /// </summary>
    string Told => lobby.uiTooltip.m_TextBgTran.Node.IsActive ? lobby.uiTooltip.m_Text.Value : "";

    [Fact]
    public void Collecting_all_rewards_of_the_collection_tells_if_there_are_none()
    {
        Make<UILobbyCollectionMission>("collection/mission").ClickGetAll();
        Assert.Equal("SM_CollectNone", Told);
    }

    [Fact]
    public void A_reward_of_a_level_pack_is_not_asked_for_before_its_level()
    {
        // The level is one short, 7 against the 8 of the reward. Step lets the game run on before
        // the checks, so that a request sent a little later would be noticed too.
        Hub.userData.ShopData.LevelPackList.Add(1);
        Hub.userData.Level = 7;
        Make<UILobbyShopLevelPackPopup>("shop/level-pack").ClickReward(new() { GroupId = 1, Level = 8 });
        Step();
        Assert.Equal("", Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_card_on_a_ship_is_not_for_sale()
    {
        // ShipRecordID ties the card to ship 12, and this is what has to keep it out of sellList.
        // RecordID is its row in BoostCardData.
        Hub.userData.BoostCardList["a"] = new()
        {
            ItemID = "a",
            RecordID = "5",
            ShipRecordID = "12",
        };
        var page = Make<UILobbyShipsBoostCard>("hangar/cards");
        page.Init();
        // The page is in sell mode before the cells get their cards, and Step gives the grid time
        // to fill them.
        page.ClickSellMode();
        page.grid.ChangeItem(Hub.userData.BoostCardList.Values);
        Step();
        // The grid may hold cells without a card, so the first one with data is pressed.
        page.Node.GetAllBelow<UIBoostCardCell>().First(static it => it.m_Data is not null).OnClick();
        Assert.Empty(page.sellList);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Supplies_are_renewed_a_few_times_a_day(int done, bool isClosed)
    {
        var button = Make<UILobbySupplies>("items/supplies").btnRefresh;
        SuppliesDeal.ShowRenewal(button, new() { ChargeLimitCount = 3 }, done);
        Assert.Equal(isClosed, button.Get<ButtonLook>()!.IsClosed);
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 0.4f)]
    public void The_plus_beside_fuel_is_faint_once_no_more_can_be_bought_today(int done, float alpha)
    {
        // The limit and the count must both be set before ShowRefills, which works out the look.
        // With 2 of 3 bought the plus stays at full strength; the third purchase brings it down to
        // 0.4.
        Data.dataCharge.dic[CHARGE_DATA_LIST.PlayToken] = new() { ChargeLimitCount = 3, ChargeReward = 60 };
        Hub.userData.DailyData.PlayTokenCharge = done;
        lobby.uiTop.ShowRefills();
        Assert.Equal(alpha, lobby.uiTop.plusFuel.Alpha);
    }

    [Fact]
    public void A_friend_request_can_be_sent_only_once()
    {
        // The refusal comes through the message popup and not through the tooltip, so the lobby
        // needs one before ClickAdd.
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.popup.Init();
        var row = Make<UIFriendItem>("social/person").Get<PlayerButtons>()!;
        row.Show(new P_UserSimpleData { _id = "ann" });
        Assert.False(row.btnAdd!.Get<ButtonLook>()!.IsClosed);
        // The key "ann" is what counts here, its value is just the default. The row is already on
        // show, and the event makes it look at the list again.
        Data.dataFriend.AskingList["ann"] = default;
        NetworkManager.Screens.Publish(ScreenEvent.Friends);
        Assert.True(row.btnAdd.Get<ButtonLook>()!.IsClosed);
        row.ClickAdd();
        Assert.Equal("SM_FirendRequestAlready", lobby.popup.txt.Value);
        Assert.Empty(Server.Got);
    }

    /// <summary>Opens the league after some flights of today, of which some were bought.</summary>
    UILobbyChallengeLeague OpenLeague(int flown, int bought)
    {
        var season = Hub.userData.ChallengeData.LightSeason;
        season.DailyPlayCount = flown;
        season.DailyCharge = bought;
        var page = Make<UILobbyChallengeLeague>("league/league");
        page.Refresh();
        return page;
    }

    /// <summary>
    /// In the second case nine flights are used up but none was bought, so only the chance to buy
    /// more keeps the button open.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(9, 0)]
    public void The_league_takes_a_flight_that_is_left_or_can_be_bought(int flown, int bought) =>
        Assert.False(OpenLeague(flown, bought).btnBattleStart.Get<ButtonLook>()!.IsClosed);

    [Fact]
    public void The_league_tells_when_no_more_flights_can_be_bought()
    {
        var page = OpenLeague(flown: 9, bought: 9);
        Assert.True(page.btnBattleStart.Get<ButtonLook>()!.IsClosed);
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.popup.Init();
        page.ClickBattleStart();
        Assert.Equal("SM_ChargeNot", lobby.popup.txt.Value);
    }

    /// <summary>
    /// The event itself ended yesterday in both cases. While gifts can be taken until tomorrow, the
    /// row says that it has ended but isn't closed; once that day has passed too, objEnd replaces
    /// the text.
    /// </summary>
    [Theory]
    [InlineData(1, "SM_Event_Ended", false)]
    [InlineData(-1, "", true)]
    public void An_event_that_has_ended_is_closed_once_its_gifts_are_gone(int daysOfGifts, string told, bool isClosed)
    {
        var now = Hub.GetCurrentTime();
        var row = Make<UIEventListBtn>("events/list-row");
        row.UpdateData(
            new UIEventItemData
            {
                pData = new(),
                HasTime = true,
                endDate = now.AddDays(-1),
                endDelayTime = now.AddDays(daysOfGifts),
            }
        );
        Assert.Equal(told, row.objTime.IsActive ? row.txtTime.Value : "");
        Assert.Equal(isClosed, row.objEnd.IsActive);
    }

    [Fact]
    public void Two_reasons_in_the_same_words_are_told_once()
    {
        // Each key now gives the same sentence, so the reasons about entries and fuel read alike.
        // If they were joined without a check, the sentence would stand twice in the tooltip.
        Text.Strings = static _ => "That was the last one for today.";
        var charge = Make<UILobbyCharge>("charge/charge");
        var withoutEntriesAndFuel = new StageEntryFacts
        {
            IsUnlocked = true,
            IsKnown = true,
            HasFuel = false,
        };
        Assert.False(
            charge.CheckEntry(withoutEntriesAndFuel, new(BeforWindow.WindowsName.Lobby_Main), static () => { })
        );
        Assert.Equal("That was the last one for today.", Told);
    }
}
