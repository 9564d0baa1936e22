/*
 * Checks the stage page of an event: which stage it selects, when a stage can be flown quickly,
 * how tickets are bought and how the page reacts when the event is withdrawn. OpenStages fills Hub
 * and Data with a ship, cash, tickets and the event "tide", and then shows the page. Cleared
 * stages must be put into Data before that call, since the page picks its stage when it is shown.
 * Later calls of Show stand for the player coming back.
 */
namespace Vimra.Game.Tests;

/// <summary>The stages of an event: their levels, tickets and quick flights.</summary>
public sealed class EventStagePageTests : PageTest
{
    // Stages of an event: those of its first level, and the first one of its second level.
    const int FirstStage = 4101;
    const int SecondStage = 4102;
    const int LastStage = 4103;
    const int FirstOfSecondLevel = 4201;

    /// <summary>The tickets that the player has, and the most that an event gives for nothing.</summary>
    const int Tickets = 5;

    /// <summary>Opens the stages of an event, whose first one has been flown.</summary>
    /// <param name="endsIn">The days until the event ends.</param>
    /// <param name="stars">The stars that were earned in that stage, of three.</param>
    UILobbyEventStage OpenStages(int endsIn = 1, bool hasShip = true, int stars = 0)
    {
        // This replaces the whole ship table with one row, so a test that needs more ships must
        // load them after this method.
        Load("ShipData", "id,ShipGroupId,Grade,type_side\n11,1,1,1", Data.dataShip);
        if (hasShip)
            Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.Cash = 100;
        Hub.CurrentEventTicket = Tickets;
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Hub.dataEventStageRe = new() { EventID = "tide" };
        // The stars become three flags filled from the left: 2 gives true, true, false, and 3 is
        // the only full set.
        Data.dicEventStageGroupData["tide"] = new()
        {
            EventID = "tide",
            EventStageGroupID = "1",
            EndDate = Now.AddDays(endsIn),
            EventTicket = Tickets,
            StageList =
            {
                [$"{FirstStage}"] = new()
                {
                    RecordID = $"{FirstStage}",
                    MissionList = [stars > 0, stars > 1, stars > 2],
                },
            },
        };
        var page = Page<UILobbyEventStage>("events/stages");
        page.Show();
        return page;
    }

    [Fact]
    public void A_stage_with_all_its_stars_can_be_flown_quickly()
    {
        var page = OpenStages(stars: 3);
        page.ClickQuickBattle();
        Assert.True(page.uiBattleSkipUsePopup.IsOpen);
        Assert.Equal("", Told);
    }

    /// <summary>
    /// Each case spoils just one condition: a star short, no ship, or an end that was yesterday.
    /// The message can therefore be traced to that condition.
    /// </summary>
    [Theory]
    [InlineData(1, true, 2, "SM_StageMissionALLClear")]
    [InlineData(1, false, 3, "SM_EventStage_ShipHaveNot")]
    [InlineData(-1, true, 3, "SM_EventStage_EventEnd")]
    public void Quick_flights_tell_whether_a_star_a_ship_or_the_event_is_missing(
        int endsIn,
        bool hasShip,
        int stars,
        string told
    )
    {
        var page = OpenStages(endsIn, hasShip, stars);
        page.ClickQuickBattle();
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
        Assert.Equal(told, Told);
    }

    [Fact]
    public void The_open_page_of_an_event_tells_when_that_is_withdrawn()
    {
        OpenStages();
        // Show isn't called again, so the open page has to react to the withdrawal itself.
        Data.EndEventStage();
        Assert.Equal("SM_EventStage_EventEnd", Told);
    }

    [Fact]
    public void An_event_that_was_withdrawn_meanwhile_is_told_when_the_player_comes_back_to_its_page()
    {
        var page = OpenStages();
        page.Hide();
        Data.EndEventStage();
        // A hidden page keeps quiet; the message waits for the next Show.
        Assert.Equal("", Told);
        page.Show();
        Assert.Equal("SM_EventStage_EventEnd", Told);
    }

    [Fact]
    public void Tickets_are_bought_for_the_event_that_runs()
    {
        const int Price = 30;
        const int Bought = 4;
        // The price of 30 is covered by the 100 cash from OpenStages, so the purchase isn't
        // stopped for lack of money.
        Load(
            "ChargeData",
            $"Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1\n3,EventTicket,1,{Bought},Cash,{Price}",
            Data.dataCharge
        );
        var page = OpenStages();
        Assert.Equal($"{Tickets}/{Tickets}", page.uiEventTime.txtTicket.Value);
        page.uiEventTime.ClickTicket();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.Equal($"{Price}", offer.price.txtPrice.Value);
        Assert.Equal($"{Tickets}", offer.m_PlayTokenNowCount.Value);
        // Bought tickets may exceed the free limit: 5 and 4 make 9, although the event gives no
        // more than 5 for nothing.
        Assert.Equal($"{Tickets + Bought}", offer.m_PlayTokenChageCount.Value);
        offer.ClickOK();
        Assert.Equal("tide", Sent<C2S_ChargeEventTicket>().EventID);
    }

    [Fact]
    public void Ships_show_the_bonus_of_their_current_grade()
    {
        var page = OpenStages();
        // Loaded after OpenStages, which would otherwise overwrite it. The bonuses are reloaded
        // once the new ships are in, and the page is shown again to pick up both.
        Load(
            "ShipData",
            """
            id,ShipGroupId,Grade,type_side
            11,1,1,1
            13,1,3,1
            31,3,1,1
            91,9,1,1
            """,
            Data.dataShip
        );
        Data.dataEventStageShipBonus.Reload();
        // The ship has reached its third grade, and the player has no other.
        Hub.userData.ShipList.Clear();
        // Ship 13 is group 1 at grade 3, and its bonus shows as 30%. The other two visible places
        // belong to ships that the player lacks, and show dashes.
        Hub.userData.ShipList["13"] = new() { RecordID = "13", GroupID = 1 };
        page.Show();
        Assert.Equal(
            ["30%", "--", "--"],
            page.bonusAWs.Where(static it => it.Node.IsActive).Select(static it => it.txtPer.Value)
        );
    }

    /// <summary>
    /// Opens the stages when the first level is cleared, and with it the second one is open, but not the third.
    /// </summary>
    UILobbyEventStage OpenAfterFirstLevel()
    {
        Data.clearEventStage.UnionWith([FirstStage, SecondStage, LastStage]);
        var page = OpenStages();
        // OpenStages has shown the page once already; showing it again checks that a return
        // doesn't move the player to the new level either.
        page.Show();
        return page;
    }

    static void ChooseLevel(UILobbyEventStage page, int level)
    {
        page.ClickLevelBtn();
        // Levels count from 1 and the buttons from 0, so level 2 is button 1.
        page.ClickLevelListInsideBtn(page.btnLevelLists[level - 1]);
    }

    [Fact]
    public void A_new_level_of_an_event_waits_until_the_player_chooses_it()
    {
        var page = OpenAfterFirstLevel();
        // All of the first level is cleared, so the page stays on its last stage, 4103, instead of
        // going on to 4201.
        Assert.Equal(LastStage, page.curStageData!.stageData.Id);
        ChooseLevel(page, 2);
        Assert.Equal(FirstOfSecondLevel, page.curStageData.stageData.Id);
        // The choice outlasts a return to the page, which would otherwise fall back to 4103.
        page.Show();
        Assert.Equal(FirstOfSecondLevel, page.curStageData.stageData.Id);
    }

    [Fact]
    public void A_level_of_an_event_stays_closed_until_the_one_before_is_cleared()
    {
        // Only level 1 is cleared. Level 3 needs level 2, so choosing it must leave the selection
        // at 4103.
        var page = OpenAfterFirstLevel();
        ChooseLevel(page, 3);
        Assert.Equal(LastStage, page.curStageData!.stageData.Id);
    }

    [Fact]
    public void A_stage_that_a_flight_has_opened_comes_after_the_one_that_was_flown()
    {
        Data.clearEventStage.Add(FirstStage);
        // Marks 4101 as the stage just flown. Both values are set before the page opens, so that
        // it starts there and not at 4102, which the clear has opened.
        Data.PLAY_START_LAST_EVENT_STAGE = FirstStage;
        var page = OpenStages();
        Assert.Equal(FirstStage, page.curStageData!.stageData.Id);
        // The list moves on by itself.
        Pass(3);
        Assert.Equal(SecondStage, page.curStageData.stageData.Id);
        // The blank must be gone once the move to the next stage is over.
        Assert.False(page.objBlank.IsActive);
    }
}
