using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Events with missions, with gifts for time, and with gifts for what has been spent.</summary>
public sealed class EventPageTests : PageTest
{
    P_MissionEventData Run(int endsIn, params (string Mission, int Count)[] missions)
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
        return Hub.userData.MissionEventList["spring"] = new()
        {
            EventID = "spring",
            EventRecordID = "1",
            BeginDate = Now.AddDays(-9),
            EndDate = Now.AddDays(endsIn),
            EndRewardDate = Now.AddDays(endsIn + 2),
            MissionList =
            [
                .. missions.Select(static it => new P_MissionData { RecordID = it.Mission, Count = it.Count }),
            ],
        };
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)] // what has been done before the end can still be collected
    public void Missions_are_collected_by_their_places_in_the_event(int endsIn)
    {
        // One is under way, and one isn't in these tables.
        var running = Run(endsIn, ("1", 4), ("99", 9), ("3", 5), ("2", 6));
        var page = Page<UILobbyEventMission>("events/missions");
        page.Show(running);
        page.OnClickAllGet();
        Assert.Equal([2, 3], Sent<C2S_MissionEventReward>().MissionList["spring"]);
        Server.Refuse("SE_DBError");
        Step(2);
        foreach (var row in Cells<UILobbyQuestItem>(page.m_Grid))
            if (row.m_Data.RecordID is "1" or "2")
                row.Click();
        Assert.Equal([3], Sent<C2S_MissionEventReward>().MissionList["spring"]);
        Assert.Equal(endsIn > 0 ? "" : "SM_Event_MissionProgressNot", Lobby.popup.IsOpen ? Lobby.popup.txt.Value : "");
    }

    [Fact]
    public void A_full_inventory_can_be_opened_from_an_event_and_leads_back_there()
    {
        var running = Run(1, ("1", 5));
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
        var running = Run(1);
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

    [Theory]
    [InlineData(16 * 60, 100, new[] { 2 })]
    [InlineData(30 * 60, 100, new[] { 2, 3 })]
    [InlineData(30 * 60, 0, new int[0])] // the inventory is full
    [InlineData(14 * 60, 100, new int[0])]
    public void All_gifts_for_the_time_in_the_game_are_collected_together(int seconds, int slots, int[] gifts)
    {
        Data.accumulatedSeconds = seconds;
        Hub.userData.InventorySlot = slots;
        Hub.userData.DailyData.PlayTimeReward = [1];
        var page = Page<UILobbyAccumulatedTimeReward>("events/time");
        page.Show(Data.dataEvent.dic[3]);
        Assert.Equal(seconds >= 15 * 60, page.btnRewardAll.btn.IsInteractable);
        page.ClickRewardAll();
        Step();
        Assert.Equal(gifts.Length > 0, Server.Got.Count > 0);
        if (gifts.Length == 0)
            return;
        var request = Sent<C2S_PlayTimeReward>();
        Assert.Equal(gifts, request.ID);
        Assert.InRange(request.PlayTime, seconds, seconds + 2);
    }

    [Theory]
    [InlineData(true, "34/100", "2 to collect")]
    [InlineData(false, "45%", "1 to collect")]
    public void Each_case_shows_what_was_spent_since_it_was_full_and_opens_separately(
        bool isOwn,
        string count,
        string ready
    )
    {
        Words["SM_EventConsume_RewardGet"] = "{0} to collect";
        var running = new P_ResourceEvent
        {
            ID = 7,
            EventID = 5,
            GetRewardEnd = Now.AddDays(2),
            Personal = { PerCnt = 100 },
            Total = { PerCnt = 1000 },
        };
        running.BeginDate = Now.AddDays(-1);
        running.EndDate = Now.AddDays(1);
        Data.consumptionEvent.SetData([running]);
        Data.consumptionEvent.SetData(
            7,
            new P_ResEventData
            {
                CntPeriod = 334,
                PreReward = 100,
                CntTotal = 2450,
                PreRewardTotal = 1000,
            }
        );
        var panel = Make<UIConsumptionEvent>("events/around-view");
        panel.Show(7, BeforWindow.WindowsName.None);
        Step();
        Server.Refuse("SE_DBError");
        Step();
        var gauge = isOwn ? panel.myRewardInfo : panel.allRewardInfo;
        Assert.Equal(count, gauge.txtCount.Value);
        Assert.Equal(ready, gauge.btn.txt!.Value);
        gauge.Click();
        var request = Sent<C2S_ResEventReward>();
        Assert.Equal(7, request.ID);
        Assert.Equal(isOwn, request.Personal);
        // The player leaves and comes back, and the event has been withdrawn, before the answer comes.
        panel.Hide();
        Data.consumptionEvent.SetData([]);
        panel.Show(7, BeforWindow.WindowsName.None);
        int errors = Log.ErrorCount;
        Server.Agree(new S2C_ResEventReward { ID = 7 });
        Step(2);
        Assert.Equal(errors, Log.ErrorCount);
    }

    /// <summary>Opens the stages of an event, whose first one has been flown.</summary>
    UILobbyEventStage FlyStages(int endsIn, bool hasShip, params bool[] stars)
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
                ["4101"] = new() { RecordID = "4101", MissionList = [.. stars] },
            },
        };
        var page = Page<UILobbyEventStage>("events/stages");
        page.Show();
        return page;
    }

    [Theory]
    [InlineData(1, true, true, "")]
    [InlineData(1, true, false, "SM_StageMissionALLClear")]
    [InlineData(1, false, true, "SM_EventStage_ShipHaveNot")]
    [InlineData(-1, true, true, "SM_EventStage_EventEnd")]
    public void Quick_flights_need_a_running_event_a_ship_and_all_stars(
        int endsIn,
        bool hasShip,
        bool lastStar,
        string told
    )
    {
        var page = FlyStages(endsIn, hasShip, true, true, lastStar);
        page.ClickQuickBattle();
        Assert.Equal(told.Length == 0, page.uiBattleSkipUsePopup.IsOpen);
        Assert.Equal(
            told,
            Lobby.popup.IsOpen ? Lobby.popup.txt.Value
                : Lobby.uiTooltip.m_TextBgTran.Node.IsActive ? Lobby.uiTooltip.m_Text.Value
                : ""
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the player comes back from another screen
    public void The_page_of_an_event_that_has_been_withdrawn_tells_so(bool isOpen)
    {
        var page = FlyStages(1, true);
        if (!isOpen)
            page.Hide();
        Data.EndEventStage();
        Assert.Equal(isOpen, Lobby.popup.IsOpen);
        if (!isOpen)
            page.Show();
        Assert.True(Lobby.popup.IsOpen);
        Assert.Equal("SM_EventStage_EventEnd", Lobby.popup.txt.Value);
    }

    [Fact]
    public void Tickets_are_bought_for_the_event_that_runs()
    {
        var page = FlyStages(1, true);
        Assert.Equal("5/5", page.uiEventTime.txtTicket.Value);
        page.uiEventTime.ClickTicket();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.Equal("20", offer.price.txtPrice.Value);
        Assert.Equal("5", offer.m_PlayTokenNowCount.Value);
        Assert.Equal("10", offer.m_PlayTokenChageCount.Value);
        offer.ClickOK();
        Assert.Equal("tide", Sent<C2S_ChargeEventTicket>().EventID);
    }

    [Fact]
    public void Each_entry_of_the_list_leads_to_its_own_event_until_that_is_over()
    {
        Hub.userData.Level = 50;
        Hub.userData.MissionEventList["autumn"] = Run(1);
        Hub.userData.MissionEventList["autumn"].EventID = "autumn";
        Run(1);
        List<string> arrived = [];
        Lobby.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.MissionType] = new() { Open = to => arrived.Add(to.Current) };
        Data.eventShortcutList.SetData([
            .. Enumerable
                .Range(1, 2)
                .Select(static it => new P_EventShortcutData
                {
                    Order = it,
                    Type = EventShortcutType.EventType,
                    Value = "1",
                    BeginDate = Now.AddDays(-9),
                    EndDate = Now.AddDays(9),
                }),
        ]);
        var page = Page<UILobbyEventList>("events/list");
        page.Show();
        var rows = Cells<UIEventListBtn>(page.grid);
        foreach (var row in rows)
            row.Click();
        Assert.Equal(["autumn", "spring"], arrived.Order());
        Hub.ServerTime = Now.AddDays(5);
        Hub.SetTime = DateTime.UtcNow;
        rows[0].Click();
        Assert.Equal("SM_EventEnd", Lobby.popup.txt.Value);
        Assert.Equal(2, arrived.Count);
    }

    [Fact]
    public void Ships_show_the_bonus_of_their_current_grade()
    {
        var page = FlyStages(1, hasShip: true);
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
        Hub.userData.ShipList.Clear();
        Hub.userData.ShipList["13"] = new() { RecordID = "13", GroupID = 1 };
        page.Show();
        Assert.Equal(
            ["30%", "--", "--"],
            page.bonusAWs.Where(static it => it.Node.IsActive).Select(static it => it.txtPer.Value)
        );
    }

    [Fact]
    public void Levels_of_an_event_open_one_after_the_other_and_stay_as_the_player_left_them()
    {
        Data.clearEventStage.UnionWith([4101, 4102, 4103]);
        var page = FlyStages(1, hasShip: true);
        page.Show();
        // The second level is open, but the player hasn't looked at it.
        Assert.Equal(4103, page.curStageData!.stageData.Id);
        Choose(2);
        Assert.Equal(4201, page.curStageData.stageData.Id);
        Choose(3);
        Assert.Equal(4201, page.curStageData.stageData.Id);
        page.Show();
        Assert.Equal(4201, page.curStageData.stageData.Id);

        void Choose(int level)
        {
            page.ClickLevelBtn();
            page.ClickLevelListInsideBtn(page.btnLevelLists[level - 1]);
        }
    }

    [Fact]
    public void A_stage_that_a_flight_has_opened_comes_after_the_one_that_was_flown()
    {
        Data.clearEventStage.Add(4101);
        Data.PLAY_START_LAST_EVENT_STAGE = 4101;
        var page = FlyStages(1, hasShip: true);
        Assert.Equal(4101, page.curStageData!.stageData.Id);
        Pass(3);
        Assert.Equal(4102, page.curStageData.stageData.Id);
        Assert.False(page.objBlank.IsActive);
    }

    [Fact]
    public void Of_two_events_at_once_each_has_its_missions_on_its_tab()
    {
        Hub.userData.MissionEventList["autumn"] = Run(1, ("1", 5));
        Hub.userData.MissionEventList["autumn"].EventID = "autumn";
        var page = Page<UILobbyEventMission>("events/missions");
        page.Show(Run(1, ("2", 0), ("3", 5)));
        foreach (var (id, mission) in new[] { ("spring", 1), ("autumn", 0) })
        {
            ScreenTest.Tap(page.tabs.tabs[Hub.userData.MissionEventList.IndexOf(id)].Node);
            page.OnClickAllGet();
            Assert.Equal([mission], Sent<C2S_MissionEventReward>().MissionList[id]);
            Server.Refuse("SE_DBError");
            Step(2);
        }
    }

    [Theory]
    [InlineData(4, false, false)]
    [InlineData(5, false, true)]
    [InlineData(14, true, false)]
    [InlineData(15, true, true)]
    public void The_list_calls_for_the_next_gift_of_time(int minutes, bool hasFirst, bool calls)
    {
        Data.accumulatedSeconds = minutes * 60;
        Hub.userData.DailyData.PlayTimeReward = hasFirst ? [1] : [];
        Assert.Equal(calls, EventShortcutList.MarksOf(Data.dataEvent.dic[3]).CanTake);
    }

    [Fact]
    public void Events_are_new_until_the_player_has_left_their_list()
    {
        Hub.userData._id = "ann";
        Data.m_LocalData.Init();
        P_EventShortcutData[] running =
        [
            new()
            {
                Type = EventShortcutType.EventType,
                Value = "3",
                BeginDate = Now.AddDays(-1),
                EndDate = Now.AddDays(1),
            },
        ];
        Data.m_LocalData.m_EventListData!.NewEventSave(running);
        Data.eventShortcutList.SetData([.. running]);
        var page = Page<UILobbyEventList>("events/list");
        Assert.Equal("SM_Lobby_NewEvent", page.Sign.Text);
        page.Show();
        Assert.True(Cells<UIEventListBtn>(page.grid).Single().objNew.IsActive);
        page.Hide();
        Assert.Equal("", page.Sign.Text);
    }

    [Theory]
    [InlineData("ScoutEvent", 50)] // there is no ship of that side
    [InlineData("EpicEvent", 1)] // stories open later
    public void A_bonus_that_the_player_can_not_use_yet_tells_why(string kind, int level)
    {
        Load(
            "TimeEventData",
            $"""
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,String
            1,{kind},2,RewardUp,50,1
            """,
            Data.dataTimeEvent
        );
        Load("ShipData", "id,ShipGroupId,Grade,type_side\n11,1,1,1", Data.dataShip);
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.Level = level;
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
        Assert.Equal(
            level > 1 ? Text.Strings(PLAY_DATA.SM_SideShipNotHave) : Utility.WhyClosed(UNLOCK_CONTENTS.Epic),
            Lobby.uiTooltip.m_Text.Value
        );
        Assert.NotEqual("", Lobby.uiTooltip.m_Text.Value);
    }
}
