namespace Vimra.Game.Tests;

/// <summary>Bonuses that run for a while, such as flights that take less fuel.</summary>
public sealed class HotTimeEventTests : NetTest
{
    // The first bonus is for the light side's second level in the campaign, and for all scouts. The second one is for the whole
    // campaign, and for the third of the dark side's daily battles.
    const int First = 1;
    const int Second = 2;

    static readonly DateTime start = DateTime.UtcNow;

    readonly HotTimeEvent events;

    public HotTimeEventTests()
    {
        Tables["TimeEventData"] = $"""
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,Condition2,ConditionValue2,EventCode2,EventValue2
            {First},CampaignEvent,1_2_0,PTDown,50,ScoutEvent,0,RewardUp,20
            {Second},CampaignEvent,0_0_0,PTDown,30,DailyBattleEvent,2_3,CreditUp,10
            """;
        PLAY_DATA.ins.LoadTables();
        events = PLAY_DATA.ins.hotTimeEvent;
    }

    [Fact]
    public void The_lobby_tells_whether_any_bonus_runs()
    {
        Assert.False(events.IsLobbyEventLabel());
        Announce(First, begin: -1, end: 1);
        Assert.True(events.IsLobbyEventLabel());
    }

    [Theory]
    [InlineData(First, SideType.LightSide, 2, true)]
    [InlineData(First, SideType.LightSide, 1, false)]
    [InlineData(First, SideType.DarkSide, 2, false)]
    [InlineData(Second, SideType.DarkSide, 1, true)]
    [InlineData(Second, SideType.LightSide, 4, false)] // there is no such level
    public void A_bonus_of_the_campaign_is_for_sides_and_levels(int bonus, SideType side, int level, bool holds)
    {
        Announce(bonus, begin: -1, end: 1);
        Assert.Equal(holds, events.IsEventCodeLabel(HotTimeEventCodeType.PTDown, side, level));
    }

    [Fact]
    public void A_bonus_for_one_side_is_not_told_on_the_other()
    {
        Announce(First, begin: -1, end: 1);
        Assert.True(events.IsSideEventLabel(HotTimeEventType.CampaignEvent, SideType.LightSide));
        Assert.False(events.IsSideEventLabel(HotTimeEventType.CampaignEvent, SideType.DarkSide));
    }

    [Fact]
    public void A_bonus_without_a_side_is_for_both()
    {
        Announce(First, begin: -1, end: 1);
        Assert.True(
            events.IsEventCodeLabel(HotTimeEventType.ScoutEvent, HotTimeEventCodeType.RewardUp, SideType.DarkSide)
        );
    }

    [Fact]
    public void A_bonus_of_daily_battles_is_for_one_kind_of_them()
    {
        Announce(Second, begin: -1, end: 1);
        Assert.True(events.IsContentsEventLabel(SideType.DarkSide));
        Assert.True(events.IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, SideType.DarkSide, 3));
        Assert.False(events.IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, SideType.DarkSide, 2));
    }

    [Fact]
    public void The_first_of_several_bonuses_counts_the_repeating_one_before_the_others()
    {
        Announce(Second, begin: -1, end: 1);
        Assert.Equal(30, Fuel());
        events.SetData(Event(First, begin: 1, end: 2));
        Assert.Equal(50, Fuel());
    }

    [Fact]
    public void Bonuses_begin_and_end_by_the_servers_clock()
    {
        int refreshed = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, Screen(), () => refreshed++);
        Announce(Second, begin: 1, end: 2);
        Assert.False(RunsAfter(hours: 0));
        Assert.True(RunsAfter(hours: 1.5));
        Assert.False(RunsAfter(hours: 2.5));
        // Once for the announcement, the beginning and the end
        Assert.Equal(3, refreshed);
    }

    [Fact]
    public void An_ended_repeating_event_is_asked_for_with_growing_pauses()
    {
        events.SetData(Event(First, begin: -2, end: -1));
        for (int second = 0; second < 60; second++)
        {
            RunsAfter(hours: second / 3600.0);
            if (Server.Got.Count > 0)
                Server.Agree(new S2C_RenewalSystemData());
            Step();
        }
        // The server was asked after 0, 10 and 30 seconds.
        Assert.Equal(3, Server.Got.Count);
    }

    int Fuel() =>
        events.GetEventCodeValue(HotTimeEventType.CampaignEvent, HotTimeEventCodeType.PTDown, SideType.LightSide, 2, 1);

    void Announce(int id, double begin, double end) => events.SetData([Event(id, begin, end)]);

    static P_HotTimeEventData Event(int id, double begin, double end) =>
        new()
        {
            EventRecordID = $"{id}",
            BeginDate = start.AddHours(begin),
            EndDate = start.AddHours(end),
        };

    /// <summary>Turns the clock, and tells whether a bonus runs in the campaign then.</summary>
    bool RunsAfter(double hours)
    {
        Hub.ServerTime = start.AddHours(hours);
        Hub.SetTime = DateTime.UtcNow;
        // Bonuses are looked at once a second. A frame counts as 0.05 seconds at most.
        Step(25, 1);
        events.UpdateRenewalData();
        return events.IsCheckStartEvent(HotTimeEventType.CampaignEvent);
    }
}
