/*
 * Checks which missions and point gifts of an event are asked of the server, and what the player
 * is told otherwise. Begin fills the mission table and registers an event under its id; a page or
 * popup is then opened on it and pressed. The tests read the outcome from the request that was
 * sent, from Told or from Box. Requests name missions and gifts by their zero-based places in the
 * event's own lists, not by their record ids.
 */
namespace Vimra.Game.Tests;

/// <summary>Events with missions, and the gifts for their points.</summary>
public sealed class EventMissionTests : PageTest
{
    /// <summary>Begins an event with missions that ask for five cleared stages, and have brought some already.</summary>
    P_MissionEventData Begin(string id, int endsIn, params (string Mission, int Cleared)[] missions)
    {
        // Each row asks for five clears, so a count of 4 is unfinished while 5 and 6 are done.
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
        // Gifts can be collected for two days after the end: with endsIn -1 the event ended
        // yesterday, and EndRewardDate is tomorrow.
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
        // The order is deliberately not that of the ids: mission 1 is at place 0, 99 at 1, 3 at 2
        // and 2 at 3.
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
        // Missions 3 and 2 are done, at places 2 and 3. Mission 99 has nine clears but no row in
        // the table, so it is left out, yet it still takes up place 1.
        Assert.Equal([2, 3], Sent<C2S_MissionEventReward>().MissionList["spring"]);
        // The refusal leaves both missions uncollected, so that one of them can be pressed on its
        // own afterwards.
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

    [Theory]
    [InlineData("spring", 1)]
    [InlineData("autumn", 0)]
    public void Of_two_events_at_once_each_has_its_missions_on_its_tab(string id, int doneMission)
    {
        Begin("autumn", endsIn: 1, ("1", 5));
        var page = Page<UILobbyEventMission>("events/missions");
        page.Show(Begin("spring", endsIn: 1, ("2", 0), ("3", 5)));
        // The tab of an event has the same index as the event in MissionEventList, so it is looked
        // up instead of assumed.
        ScreenTest.Tap(page.tabs.tabs[Hub.userData.MissionEventList.IndexOf(id)].Node);
        page.OnClickAllGet();
        // In spring only mission 3 is done, at place 1; in autumn it is mission 1, at place 0. A
        // mix-up of the tabs would show in the number.
        Assert.Equal([doneMission], Sent<C2S_MissionEventReward>().MissionList[id]);
    }

    [Fact]
    public void A_full_inventory_can_be_opened_from_an_event_and_leads_back_there()
    {
        var running = Begin("spring", endsIn: 1, ("1", 5));
        var page = Join<UILobbyEventMission>("events/missions");
        var items = Join<UILobbyItem>("items/items");
        // Slots are raised until no more can be bought; the box then says that the extension is
        // finished. The loop below fills every slot, each under a key of its own.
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
        // With 25 points the gift at 10 is already taken, the one at 20 is due and the one at 30
        // is out of reach.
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
        // All three gifts are pressed, but only the one at index 1 may send a request, which the
        // last assertion confirms.
        foreach (var gift in Cells<EventMissionRewardItem>(popup.m_Grid))
            gift.OnClickBtn();
        var request = Sent<C2S_MissionEventGageReward>();
        Assert.Equal("spring", request.EventID);
        Assert.Equal(1, request.GageIndex);
        Assert.Single(Server.Got);
    }
}
