namespace Vimra.Game.Tests;

/// <summary>Events with missions, with gifts for time, and with gifts for what has been spent.</summary>
public sealed class EventPageTests : PageTest
{
    /// <summary>Begins an event with missions that ask for five cleared stages, and have brought some already.</summary>
    P_MissionEventData Begin(string id, int endsIn, params (string Mission, int Cleared)[] missions)
    {
        Load(
            "EventMissionData",
            """
            Id,MissionCode,MissionCount,MissionExp,RewardType1,Stack1
            1,StageClear,5,10,Money,100
            2,StageClear,5,10,Money,100
            3,StageClear,5,10,Money,100
            """,
            Data.dataEventMission
        );
        return Hub.userData.MissionEventList[id] = new()
        {
            EventID = id,
            EventRecordID = "1",
            BeginDate = Now.AddDays(-9),
            EndDate = Now.AddDays(endsIn),
            EndRewardDate = Now.AddDays(endsIn + 2),
            MissionList =
            [
                .. missions.Select(static it => new P_MissionData { RecordID = it.Mission, Count = it.Cleared }),
            ],
        };
    }

    /// <summary>Opens an event in which two missions are done. One is under way, and one isn't in these tables.</summary>
    UILobbyEventMission OpenMissions(int endsIn)
    {
        var page = Page<UILobbyEventMission>("events/missions");
        page.Show(Begin("spring", endsIn, ("1", 4), ("99", 9), ("3", 5), ("2", 6)));
        return page;
    }

    void Press(UILobbyEventMission page, string mission) =>
        Cells<UILobbyQuestItem>(page.m_Grid).Single(it => it.m_Data.RecordID == mission).Click();

    [Theory]
    [InlineData(1)]
    [InlineData(-1)] // what has been done before the end can still be collected
    public void Missions_are_collected_by_their_places_in_the_event(int endsIn)
    {
        var page = OpenMissions(endsIn);
        page.OnClickAllGet();
        Assert.Equal([2, 3], Sent<C2S_MissionEventReward>().MissionList["spring"]);
        Server.Refuse("SE_DBError");
        Step(2);
        Press(page, "2");
        Assert.Equal([3], Sent<C2S_MissionEventReward>().MissionList["spring"]);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(-1, "SM_Event_MissionProgressNot")]
    public void A_mission_that_is_under_way_tells_if_the_event_has_ended(int endsIn, string told)
    {
        Press(OpenMissions(endsIn), "1");
        Step();
        Assert.Equal(told, Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_full_inventory_can_be_opened_from_an_event_and_leads_back_there()
    {
        var running = Begin("spring", endsIn: 1, ("1", 5));
        var page = Join<UILobbyEventMission>("events/missions");
        var items = Join<UILobbyItem>("items/items");
        while (UILobbyMaxValue.CanBuySlots)
            Hub.userData.InventorySlot++;
        for (int i = 0; i < Hub.userData.InventorySlot; i++)
            Hub.userData.ItemList[$"{i}"] = new()
            {
                ItemID = $"{i}",
                RecordID = "3101",
                Stack = 1,
            };
        page.Show(running);
        page.OnClickAllGet();
        Assert.Equal("SM_InventoryExtendFinish", Box.Text);
        Box.PressOk();
        Assert.True(items.IsOpen);
        Assert.False(page.IsOpen);
        Lobby.uiTop.ClickBack();
        Assert.False(items.IsOpen);
        Assert.True(page.IsOpen);
    }

    [Fact]
    public void Points_of_missions_bring_the_gift_that_is_pressed_once_they_are_enough()
    {
        Words["SM_Event_OfPoints"] = "of {0}";
        var running = Begin("spring", endsIn: 1);
        running.Gage = 25;
        running.GageRewardList =
        [
            new() { NeedGage = 10, Rewarded = true },
            new() { NeedGage = 20 },
            new() { NeedGage = 30 },
        ];
        var popup = Make<UIEventMissionPopup>("events/mission-gifts");
        popup.Show("spring");
        Assert.Equal("25 of 30", popup.txtPoint.Value);
        foreach (var gift in Cells<EventMissionRewardItem>(popup.m_Grid))
            gift.OnClickBtn();
        var request = Sent<C2S_MissionEventGageReward>();
        Assert.Equal("spring", request.EventID);
        Assert.Equal(1, request.GageIndex);
        Assert.Single(Server.Got);
    }

    /// <summary>
    /// Opens the gifts for the time in the game. The first one has been taken; others come after 15 and 30 minutes.
    /// </summary>
    UILobbyAccumulatedTimeReward OpenGiftsOfTime(int minutes)
    {
        Data.accumulatedSeconds = minutes * 60;
        Hub.userData.DailyData.PlayTimeReward = [1];
        var page = Page<UILobbyAccumulatedTimeReward>("events/time");
        page.Show(Data.dataEvent.dic[3]);
        return page;
    }

    [Theory]
    [InlineData(16, 2)]
    [InlineData(30, 2, 3)]
    public void All_gifts_for_the_time_in_the_game_are_collected_together(int minutes, params int[] gifts)
    {
        var page = OpenGiftsOfTime(minutes);
        Assert.True(page.btnRewardAll.btn.IsInteractable);
        page.ClickRewardAll();
        var request = Sent<C2S_PlayTimeReward>();
        Assert.Equal(gifts, request.ID);
        Assert.InRange(request.PlayTime, minutes * 60, minutes * 60 + 2);
    }

    [Fact]
    public void Gifts_for_the_time_in_the_game_are_not_collected_before_they_are_due()
    {
        var page = OpenGiftsOfTime(minutes: 14);
        Assert.False(page.btnRewardAll.btn.IsInteractable);
        page.ClickRewardAll();
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Gifts_for_the_time_in_the_game_wait_for_room_in_the_inventory()
    {
        Hub.userData.InventorySlot = 0;
        OpenGiftsOfTime(minutes: 30).ClickRewardAll();
        Step();
        Assert.Empty(Server.Got);
    }

    const int SpendingEvent = 7;

    /// <summary>
    /// Opens an event that gives something back for what is spent. The player's own gauge is full at 100, that of all players at
    /// 1000; each has been emptied once.
    /// </summary>
    UIConsumptionEvent OpenSpending()
    {
        Words["SM_EventConsume_RewardGet"] = "{0} to collect";
        var running = new P_ResourceEvent
        {
            ID = SpendingEvent,
            EventID = 5,
            GetRewardEnd = Now.AddDays(2),
            Personal = { PerCnt = 100 },
            Total = { PerCnt = 1000 },
        };
        running.BeginDate = Now.AddDays(-1);
        running.EndDate = Now.AddDays(1);
        Data.consumptionEvent.SetData([running]);
        Data.consumptionEvent.SetData(
            SpendingEvent,
            new P_ResEventData
            {
                CntPeriod = 334,
                PreReward = 100,
                CntTotal = 2450,
                PreRewardTotal = 1000,
            }
        );
        var panel = Make<UIConsumptionEvent>("events/around-view");
        panel.Show(SpendingEvent, BeforWindow.WindowsName.None);
        Step();
        Server.Refuse("SE_DBError");
        Step();
        return panel;
    }

    static void AssertGauge(UIConsumptionGauge gauge, string filled, string ready)
    {
        Assert.Equal(filled, gauge.txtCount.Value);
        Assert.Equal(ready, gauge.btn.txt!.Value);
    }

    [Fact]
    public void Each_gauge_shows_what_was_spent_since_it_was_full()
    {
        var panel = OpenSpending();
        AssertGauge(panel.myRewardInfo, "34/100", "2 to collect");
        AssertGauge(panel.allRewardInfo, "45%", "1 to collect");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Rewards_of_each_gauge_are_collected_separately(bool isOwn)
    {
        var panel = OpenSpending();
        (isOwn ? panel.myRewardInfo : panel.allRewardInfo).Click();
        var request = Sent<C2S_ResEventReward>();
        Assert.Equal(SpendingEvent, request.ID);
        Assert.Equal(isOwn, request.Personal);
    }

    // The test fails if the game logs an error.
    [Fact]
    public void A_reward_can_still_come_after_its_event_has_been_withdrawn()
    {
        var panel = OpenSpending();
        panel.myRewardInfo.Click();
        Step();
        panel.Hide();
        Data.consumptionEvent.SetData([]);
        panel.Show(SpendingEvent, BeforWindow.WindowsName.None);
        Server.Agree(new S2C_ResEventReward { ID = SpendingEvent });
        Step(2);
        Assert.Single(Server.Got, static it => it.Protocol == nameof(C2S_ResEventReward));
    }

    // Stages of an event: those of its first level, and the first one of its second level.
    const int FirstStage = 4101;
    const int SecondStage = 4102;
    const int LastStage = 4103;
    const int FirstOfSecondLevel = 4201;

    /// <summary>Opens the stages of an event, whose first one has been flown.</summary>
    /// <param name="stars">Whether each star of that stage was earned.</param>
    UILobbyEventStage OpenStages(int endsIn = 1, bool hasShip = true, params bool[] stars)
    {
        Load("ShipData", "id,ShipGroupId,Grade,type_side\n11,1,1,1", Data.dataShip);
        if (hasShip)
            Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.Cash = 100;
        Hub.CurrentEventTicket = 5;
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Hub.dataEventStageRe = new() { EventID = "tide" };
        Data.dicEventStageGroupData["tide"] = new()
        {
            EventID = "tide",
            EventStageGroupID = "1",
            EndDate = Now.AddDays(endsIn),
            EventTicket = 5,
            StageList =
            {
                [$"{FirstStage}"] = new() { RecordID = $"{FirstStage}", MissionList = [.. stars] },
            },
        };
        var page = Page<UILobbyEventStage>("events/stages");
        page.Show();
        return page;
    }

    [Fact]
    public void A_stage_with_all_its_stars_can_be_flown_quickly()
    {
        var page = OpenStages(endsIn: 1, hasShip: true, true, true, true);
        page.ClickQuickBattle();
        Assert.True(page.uiBattleSkipUsePopup.IsOpen);
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(1, true, false, "SM_StageMissionALLClear")]
    [InlineData(1, false, true, "SM_EventStage_ShipHaveNot")]
    [InlineData(-1, true, true, "SM_EventStage_EventEnd")]
    public void Quick_flights_tell_whether_a_star_a_ship_or_the_event_is_missing(
        int endsIn,
        bool hasShip,
        bool hasLastStar,
        string told
    )
    {
        var page = OpenStages(endsIn, hasShip, true, true, hasLastStar);
        page.ClickQuickBattle();
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
        Assert.Equal(told, Told);
    }

    [Fact]
    public void The_open_page_of_an_event_tells_when_that_is_withdrawn()
    {
        OpenStages();
        Data.EndEventStage();
        Assert.Equal("SM_EventStage_EventEnd", Told);
    }

    [Fact]
    public void An_event_that_was_withdrawn_meanwhile_is_told_when_the_player_comes_back_to_its_page()
    {
        var page = OpenStages();
        page.Hide();
        Data.EndEventStage();
        Assert.Equal("", Told);
        page.Show();
        Assert.Equal("SM_EventStage_EventEnd", Told);
    }

    [Fact]
    public void Tickets_are_bought_for_the_event_that_runs()
    {
        var page = OpenStages();
        Assert.Equal("5/5", page.uiEventTime.txtTicket.Value);
        page.uiEventTime.ClickTicket();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.Equal("20", offer.price.txtPrice.Value);
        Assert.Equal("5", offer.m_PlayTokenNowCount.Value);
        Assert.Equal("10", offer.m_PlayTokenChageCount.Value);
        offer.ClickOK();
        Assert.Equal("tide", Sent<C2S_ChargeEventTicket>().EventID);
    }

    /// <summary>An entry of the list of events. It is there from nine days ago to nine days from now.</summary>
    static P_EventShortcutData Announcement(string record, int order) =>
        new()
        {
            Order = order,
            Type = EventShortcutType.EventType,
            Value = record,
            BeginDate = Now.AddDays(-9),
            EndDate = Now.AddDays(9),
        };

    [Fact]
    public void Each_entry_of_the_list_leads_to_its_own_event_until_that_is_over()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        Hub.userData.Level = 50;
        Begin("autumn", endsIn: 1);
        Begin("spring", endsIn: 1);
        List<string> arrived = [];
        Lobby.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.MissionType] = new() { Open = to => arrived.Add(to.Current) };
        Data.eventShortcutList.SetData([Announcement("1", order: 1), Announcement("1", order: 2)]);
        var page = Page<UILobbyEventList>("events/list");
        page.Show();
        var rows = Cells<UIEventListBtn>(page.grid);
        foreach (var row in rows)
            row.Click();
        Assert.Equal(["autumn", "spring"], arrived.Order());
        now = now.AddDays(5);
        rows[0].Click();
        Assert.Equal("SM_EventEnd", Told);
        Assert.Equal(2, arrived.Count);
    }

    [Fact]
    public void Ships_show_the_bonus_of_their_current_grade()
    {
        var page = OpenStages();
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
        page.Show();
        return page;
    }

    static void ChooseLevel(UILobbyEventStage page, int level)
    {
        page.ClickLevelBtn();
        page.ClickLevelListInsideBtn(page.btnLevelLists[level - 1]);
    }

    [Fact]
    public void A_new_level_of_an_event_waits_until_the_player_chooses_it()
    {
        var page = OpenAfterFirstLevel();
        Assert.Equal(LastStage, page.curStageData!.stageData.Id);
        ChooseLevel(page, 2);
        Assert.Equal(FirstOfSecondLevel, page.curStageData.stageData.Id);
        page.Show();
        Assert.Equal(FirstOfSecondLevel, page.curStageData.stageData.Id);
    }

    [Fact]
    public void A_level_of_an_event_stays_closed_until_the_one_before_is_cleared()
    {
        var page = OpenAfterFirstLevel();
        ChooseLevel(page, 3);
        Assert.Equal(LastStage, page.curStageData!.stageData.Id);
    }

    [Fact]
    public void A_stage_that_a_flight_has_opened_comes_after_the_one_that_was_flown()
    {
        Data.clearEventStage.Add(FirstStage);
        Data.PLAY_START_LAST_EVENT_STAGE = FirstStage;
        var page = OpenStages();
        Assert.Equal(FirstStage, page.curStageData!.stageData.Id);
        // The list moves on by itself.
        Pass(3);
        Assert.Equal(SecondStage, page.curStageData.stageData.Id);
        Assert.False(page.objBlank.IsActive);
    }

    [Theory]
    [InlineData("spring", 1)]
    [InlineData("autumn", 0)]
    public void Of_two_events_at_once_each_has_its_missions_on_its_tab(string id, int doneMission)
    {
        Begin("autumn", endsIn: 1, ("1", 5));
        var page = Page<UILobbyEventMission>("events/missions");
        page.Show(Begin("spring", endsIn: 1, ("2", 0), ("3", 5)));
        ScreenTest.Tap(page.tabs.tabs[Hub.userData.MissionEventList.IndexOf(id)].Node);
        page.OnClickAllGet();
        Assert.Equal([doneMission], Sent<C2S_MissionEventReward>().MissionList[id]);
    }

    [Theory]
    [InlineData(4, false, false)]
    [InlineData(5, false, true)]
    [InlineData(14, true, false)]
    [InlineData(15, true, true)]
    public void The_list_calls_for_the_next_gift_of_time(int minutes, bool hasFirstGift, bool calls)
    {
        Data.accumulatedSeconds = minutes * 60;
        Hub.userData.DailyData.PlayTimeReward = hasFirstGift ? [1] : [];
        Assert.Equal(calls, EventShortcutList.MarksOf(Data.dataEvent.dic[3]).CanTake);
    }

    [Fact]
    public void Events_are_new_until_the_player_has_left_their_list()
    {
        Hub.userData._id = "ann";
        Data.m_LocalData.Init();
        var running = Announcement("3", order: 1);
        Data.m_LocalData.m_EventListData!.NewEventSave([running]);
        Data.eventShortcutList.SetData([running]);
        var page = Page<UILobbyEventList>("events/list");
        Assert.Equal("SM_Lobby_NewEvent", page.Sign.Text);
        page.Show();
        Assert.True(Cells<UIEventListBtn>(page.grid).Single().objNew.IsActive);
        page.Hide();
        Assert.Equal("", page.Sign.Text);
    }

    /// <summary>Presses a bonus for the dark side. The player has only a ship of the light side.</summary>
    void PressBonus(string kind)
    {
        Load(
            "TimeEventData",
            $"""
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,String
            1,{kind},{(int)SideType.DarkSide},RewardUp,50,1
            """,
            Data.dataTimeEvent
        );
        Load("ShipData", "id,ShipGroupId,Grade,type_side\n11,1,1,1", Data.dataShip);
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Data.hotTimeEvent.SetData([
            new()
            {
                EventRecordID = "1",
                BeginDate = Now.AddHours(-1),
                EndDate = Now.AddHours(1),
            },
        ]);
        var popup = Make<UIHotTimeEventAllViewPopup>("events/hot-time");
        popup.SetData();
        Cells<UIHotTimeEventItem>(popup.grid).Single().ClickAllViewItem();
    }

    [Fact]
    public void A_bonus_for_a_side_without_ships_tells_so()
    {
        Hub.userData.Level = 50;
        PressBonus("ScoutEvent");
        Assert.Equal(PLAY_DATA.SM_SideShipNotHave, Told);
    }

    [Fact]
    public void A_bonus_for_flights_that_open_later_tells_when()
    {
        Hub.userData.Level = 1;
        PressBonus("EpicEvent");
        Assert.NotEqual("", Told);
        Assert.Equal(Utility.WhyClosed(UNLOCK_CONTENTS.Epic), Told);
    }
}
