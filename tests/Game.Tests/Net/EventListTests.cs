/*
 * Checks how lists of sales, spending events and event shortcuts follow the server's announcements
 * and the time. Push sends a renewal request and answers it with the start time and one list;
 * TurnTo then moves the clock and updates sales and spending events by hand. The tests read what
 * runs, how often screens were told and how much spending is left to reward. Shortcut tests fill
 * tables first, load them, and then change the account to see whether an entry is marked.
 */
namespace Vimra.Game.Tests;

/// <summary>Lists of sales and events that the server announces, on a clock that the test turns.</summary>
public sealed class EventListTests : NetTest
{
    readonly DateTime start = new(2030, 5, 5, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Works in a fixed order: the request has to be open before Agree can answer it, and Step lets
    /// the answer arrive. The server time goes along with the list, so the list is judged at the
    /// start time whatever the real clock says.
    /// </summary>
    void Push<T>(RenewalType part, params T[] all)
    {
        Hub.Send(new C2S_RenewalSystemData());
        Server.Agree(new S2C_RenewalSystemData(), (RenewalType.RenewalServerTime, start), (part, all));
        Step();
    }

    /// <summary>Turns the clock to some seconds after the start.</summary>
    void TurnTo(int seconds)
    {
        // The two values belong together: the server's time, and the local moment at which it was
        // true.
        Hub.ServerTime = start.AddSeconds(seconds);
        Hub.SetTime = DateTime.UtcNow;
        Sales.UpdateData();
        Spent.UpdateData();
    }

    static PickUpEvent Sales => PLAY_DATA.ins.pickUpEvent;
    static ConsumptionEvent Spent => PLAY_DATA.ins.consumptionEvent;

    /// <summary>A sale of goods that begins and ends some seconds after the start.</summary>
    P_PickUpEventData Sale(int goods, int begin, int end) =>
        new()
        {
            ShopRecordID = $"{goods}",
            BeginDate = start.AddSeconds(begin),
            EndDate = start.AddSeconds(end),
        };

    [Fact]
    public void Goods_are_on_sale_from_their_first_second_to_their_last()
    {
        // Goods 6 are on sale from second 30 to second 60. They are looked at on second 0, 30 and
        // 61, so before the sale, on its first second and just after its end.
        Push(RenewalType.RenewalPickUpEventList, Sale(6, begin: 30, end: 60));
        Assert.False(Sales.IsPickUp(6));
        TurnTo(30);
        Assert.True(Sales.IsPickUp(6));
        TurnTo(61);
        Assert.False(Sales.IsPickUp(6));
        Assert.Empty(Sales.Running);
    }

    [Fact]
    public void Of_two_sales_of_the_same_goods_the_longer_one_counts()
    {
        Push(RenewalType.RenewalPickUpEventList, Sale(5, begin: 0, end: 60), Sale(5, begin: 0, end: 90));
        // At second 61 the shorter sale is over and the longer one has 29 seconds left, so its end
        // must not be hidden by the other's.
        TurnTo(61);
        Assert.True(Sales.IsPickUp(5));
    }

    [Fact]
    public void Screens_are_told_only_when_a_sale_begins_or_ends()
    {
        int told = 0;
        // Goods 5 begin with the push, which tells once. Second 10 changes nothing, and at second
        // 30 goods 6 begin, which tells a second time.
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, Screen(), () => told++);
        Push(RenewalType.RenewalPickUpEventList, Sale(5, begin: 0, end: 90), Sale(6, begin: 30, end: 90));
        Assert.Equal(1, told);
        TurnTo(10);
        Assert.Equal(1, told);
        TurnTo(30);
        Assert.Equal(2, told);
    }

    [Fact]
    public void An_empty_list_does_not_end_the_sales_that_run()
    {
        Push(RenewalType.RenewalPickUpEventList, Sale(8, begin: 0, end: 900));
        // The type has to be written out, since there is no element to infer it from.
        Push<P_PickUpEventData>(RenewalType.RenewalPickUpEventList);
        Assert.True(Sales.IsPickUp(8));
    }

    [Fact]
    public void A_spending_event_stays_until_its_rewards_end()
    {
        Push(
            RenewalType.RenewalResEventList,
            new P_ResourceEvent
            {
                ID = 1,
                BeginDate = start.AddDays(-2),
                EndDate = start.AddDays(-1),
                GetRewardEnd = start.AddDays(1),
            }
        );
        // The spending ended a day ago, but rewards can be collected for another day, so the event
        // still counts as running.
        Assert.Single(Spent.Running);
    }

    const int Spending = 1;

    /// <summary>An event with a gift for each 100 that the player spends.</summary>
    P_ResourceEvent SpendingEvent(int id, int begin, int end) =>
        new()
        {
            ID = id,
            BeginDate = start.AddSeconds(begin),
            EndDate = start.AddSeconds(end),
            Personal = { PerCnt = 100 },
        };

    /// <summary>Begins an event in which the player has spent 250 and taken the gift for the first 100.</summary>
    void Spend()
    {
        // The second event is there to begin at second 30 and end after second 60, so that the
        // list of running events changes twice around the first one.
        Push(
            RenewalType.RenewalResEventList,
            SpendingEvent(Spending, begin: -60, end: 600),
            SpendingEvent(2, begin: 30, end: 60)
        );
        // Comes after the push, because the amounts belong to an event that has to be known by
        // then.
        Spent.SetData(Spending, new P_ResEventData { CntPeriod = 250, PreReward = 100 });
    }

    [Fact]
    public void Spending_counts_on_while_other_events_begin_and_end()
    {
        Spend();
        TurnTo(30);
        Assert.Equal(2, Spent.Running.Count);
        // Of the 250 spent, 100 are already rewarded. The remaining 150 hold one full 100, so one
        // gift is due.
        Assert.Equal(1, Spent.GetInfo(Spending)!.RewardCntPersonal);
        TurnTo(61);
        Assert.Single(Spent.Running);
        Assert.Equal(150, Spent.GetInfo(Spending)!.CurCntPersonal);
    }

    [Theory]
    [InlineData(-60, 150)] // the event is told anew, with another end
    [InlineData(-10, 0)] // one with another beginning is a new event
    public void Spending_belongs_to_the_beginning_of_its_event(int begin, int spent)
    {
        Spend();
        // Spend began the event at -60 with its end at 600. The same beginning with the end at 900
        // keeps the 150, while a beginning at -10 starts again from 0 under the same id.
        Push(RenewalType.RenewalResEventList, SpendingEvent(Spending, begin, end: 900));
        Assert.Equal(spent, Spent.GetInfo(Spending)!.CurCntPersonal);
    }

    /// <summary>
    /// Every entry runs from a day before the start to a day after it, so its time can't be the
    /// reason when it is missing from a list or has no mark.
    /// </summary>
    P_EventShortcutData Entry(int order, EventShortcutType type, string value = "", string shortcut = "") =>
        new()
        {
            Order = order,
            Type = type,
            Value = value,
            RaderID = shortcut,
            BeginDate = start.AddDays(-1),
            EndDate = start.AddDays(1),
        };

    [Fact]
    public void A_way_to_a_finished_event_takes_the_entries_behind_it_along()
    {
        const string Mission = "1";
        const string Finished = "2";
        const string Present = "3";
        const string WayToFinished = "10";
        const string WayToMail = "11";
        Tables["EventData"] = $"""
            Id,Type
            {Mission},MissionType
            {Finished},ReservationType
            {Present},ReservationType
            """;
        Tables["RaderData"] = $"""
            Id,RaderType,RaderCode1,RaderValue1
            {WayToFinished},2,EventMove,{Finished}
            {WayToMail},2,MailMove,0
            """;
        PLAY_DATA.ins.dataEvent.Init();
        PLAY_DATA.ins.dataRader.Init();
        // Event 2 counts as finished because its present is in the history. Event 3 has the same
        // type but isn't there, so it stays.
        Hub.ExtraData.AlwaysEventHistory.Add(Finished);
        Push(
            RenewalType.RenewalEventShortcutList,
            Entry(9, EventShortcutType.None, shortcut: WayToFinished),
            Entry(8, EventShortcutType.EventType, Mission),
            Entry(7, EventShortcutType.AttendType, "1"),
            Entry(6, EventShortcutType.None, shortcut: WayToMail),
            Entry(5, EventShortcutType.EventType, Present),
            Entry(4, EventShortcutType.EventType, Finished)
        );
        // The entries are pushed from 9 down to 4 and come back in rising order. Entry 4 names the
        // finished event itself and entry 9 reaches it through shortcut 10. Entries 7 and 8 have
        // to be gone as well, which leaves the present at 5 and the mail at 6.
        Assert.Equal([5, 6], PLAY_DATA.ins.eventShortcutList.Running.Select(static it => it.Order));
    }

    /// <summary>
    /// Asks for the marks anew on each call, so one entry can be checked before and after the
    /// account changes.
    /// </summary>
    bool CanTake(P_EventShortcutData entry) => PLAY_DATA.ins.eventShortcutList.MarksOf(entry).CanTake;

    [Fact]
    public void A_present_for_a_level_is_marked_until_it_is_taken()
    {
        // The entry's value 2 leads to event 2, its RewardID 1 to the reward row, and that row
        // asks for account level 4.
        Tables["EventData"] = TableOf("Id=2 Type=ReservationType RewardID=1");
        Tables["EventRewardData"] = "Id,Condition,ConditionValue\n1,AccountLv,4";
        PLAY_DATA.ins.LoadTables();
        var entry = Entry(1, EventShortcutType.EventType, "2");
        Assert.False(CanTake(entry));
        Hub.userData.Level = 4;
        Assert.True(CanTake(entry));
        Hub.ExtraData.AlwaysEventHistory.Add("2");
        Assert.False(CanTake(entry));
    }

    [Fact]
    public void A_gift_for_time_in_the_game_is_marked_until_it_is_taken()
    {
        Tables["EventData"] = TableOf("Id=3 Type=TimeRewardType TypeValue=1");
        Tables["TimeRewardData"] = TableOf("Id=1 GroupId=1 RewardTime=5", "Id=2 GroupId=1 RewardTime=15");
        PLAY_DATA.ins.LoadTables();
        var entry = Entry(1, EventShortcutType.EventType, "3");
        Assert.False(CanTake(entry));
        // The threshold is read from the loaded table, so the time played meets the first gift
        // exactly. The second gift isn't reached yet, which is why the mark goes out once gift 1
        // is taken.
        PLAY_DATA.ins.accumulatedSeconds = PLAY_DATA.ins.dataTimeReward.dicGroup[1][0].RewardTime;
        Assert.True(CanTake(entry));
        Hub.userData.DailyData.PlayTimeReward.Add(1);
        Assert.False(CanTake(entry));
    }

    [Fact]
    public void The_gift_of_the_day_for_members_is_marked_until_it_is_taken()
    {
        Tables["RaderData"] = "Id,RaderType,RaderCode1,RaderValue1\n10,2,MemberShip,9";
        PLAY_DATA.ins.LoadTables();
        var entry = Entry(1, EventShortcutType.None, shortcut: "10");
        Assert.False(CanTake(entry));
        // Shortcut 10 points to membership 9. The gift is open to the player only while that
        // subscription runs, here for one more day.
        Hub.userData.ShopData.SubscribeList["9"] = new() { EndDate = Hub.GetCurrentTime().AddDays(1) };
        Assert.True(CanTake(entry));
        Hub.userData.DailyData.MemberShipReward.Add("9");
        Assert.False(CanTake(entry));
    }
}
