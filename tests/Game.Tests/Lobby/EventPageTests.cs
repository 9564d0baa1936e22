/*
 * Checks the gifts for time spent in the game, the list of running events and the popup of timed
 * bonuses. Most tests write straight into the static Data and Hub state, open a page on it and
 * press something, then read the sent request or the message in Told. Tests about the passing of
 * days replace Hub.Clock with a local variable that they move on. State has to be set before a
 * page is shown.
 */
namespace Vimra.Game.Tests;

/// <summary>The list of events, the gifts for the time in the game, and the bonuses that run.</summary>
public sealed class EventPageTests : PageTest
{
    /// <summary>
    /// Opens the gifts for the time in the game. The first one has been taken; others come after 15 and 30 minutes.
    /// </summary>
    UILobbyAccumulatedTimeReward OpenGiftsOfTime(int minutes)
    {
        // The time is kept in seconds, so 16 minutes become 960: enough for gift 2 at 900, not for
        // gift 3 at 1800.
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
        // The time runs on between opening the page and sending the request, hence the two seconds
        // of leeway.
        Assert.InRange(request.PlayTime, minutes * 60, minutes * 60 + 2);
    }

    [Fact]
    public void Gifts_for_the_time_in_the_game_are_not_collected_before_they_are_due()
    {
        var page = OpenGiftsOfTime(minutes: 14);
        Assert.False(page.btnRewardAll.btn.IsInteractable);
        // The click is made although the button is disabled, so the handler has to refuse it by
        // itself.
        page.ClickRewardAll();
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Gifts_for_the_time_in_the_game_wait_for_room_in_the_inventory()
    {
        // The gifts at 15 and 30 minutes are both due here, so only the missing room can hold the
        // request back.
        Hub.userData.InventorySlot = 0;
        OpenGiftsOfTime(minutes: 30).ClickRewardAll();
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_time_in_the_game_begins_again_on_a_new_day_while_its_gifts_are_on_show()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the variable at each call, so assigning to now later moves the game's
        // time.
        Hub.Clock = () => now;
        Data.m_LocalData.Init();
        var page = OpenGiftsOfTime(minutes: 30);
        Assert.True(page.btnRewardAll.btn.IsInteractable);
        now = now.AddDays(1);
        // The page stays open over the change of day and must notice it by itself: its 1800
        // seconds fall back to almost none, and the button closes.
        Pass(1.1f);
        Assert.InRange(Data.GetAccumulatedTime(), 0, 2);
        Assert.False(page.btnRewardAll.btn.IsInteractable);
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
        foreach (string id in (string[])["autumn", "spring"])
            Hub.userData.MissionEventList[id] = new()
            {
                EventID = id,
                EventRecordID = "1",
                BeginDate = now.AddDays(-9),
                EndDate = now.AddDays(1),
                EndRewardDate = now.AddDays(3),
            };
        List<string> arrived = [];
        // Opening a mission event is replaced by noting which event was asked for, so no mission
        // page is needed here.
        Lobby.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.MissionType] = new() { Open = to => arrived.Add(to.Current) };
        // Both entries carry the same record, so that record alone can't tell which of the two
        // events a row leads to.
        Data.eventShortcutList.SetData([Announcement("1", order: 1), Announcement("1", order: 2)]);
        var page = Page<UILobbyEventList>("events/list");
        page.Show();
        var rows = Cells<UIEventListBtn>(page.grid);
        foreach (var row in rows)
            row.Click();
        // Sorted, because the test asks that each event is reached once, not which row comes
        // first.
        Assert.Equal(["autumn", "spring"], arrived.Order());
        // The events ended after one day, but their entries stay listed for nine. On day five the
        // row is still there and must tell the end instead of leading on.
        now = now.AddDays(5);
        rows[0].Click();
        Assert.Equal("SM_EventEnd", Told);
        Assert.Equal(2, arrived.Count);
    }

    /// <summary>
    /// The first gift is due at 5 minutes and the second at 15. Each is tried a minute before and
    /// exactly on time, and the second only with the first already taken.
    /// </summary>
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
        // Opening the list keeps the mark on the entry; only hiding the page clears the sign.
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
        // High enough for the bonus not to be locked, so that the missing ship is what gets told.
        Hub.userData.Level = 50;
        PressBonus("ScoutEvent");
        Assert.Equal(PLAY_DATA.SM_SideShipNotHave, Told);
    }

    [Fact]
    public void A_bonus_for_flights_that_open_later_tells_when()
    {
        // The dark ship is missing here too, so this also shows that the reason of the lock is
        // told before that of the ship.
        Hub.userData.Level = 1;
        PressBonus("EpicEvent");
        // If WhyClosed returned nothing, the comparison below would pass even when no message had
        // come.
        Assert.NotEqual("", Told);
        Assert.Equal(Utility.WhyClosed(UNLOCK_CONTENTS.Epic), Told);
    }
}
