namespace Vimra.Game.Tests;

public class HotTimeEventTests : NetTest
{
    static readonly DateTime start = DateTime.UtcNow;

    readonly HotTimeEvent events;

    public HotTimeEventTests()
    {
        Tables["TimeEventData"] = """
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,Condition2,ConditionValue2,EventCode2,EventValue2
            1,CampaignEvent,1_2_0,PTDown,50,ScoutEvent,0,RewardUp,20
            2,CampaignEvent,0_0_0,PTDown,30,DailyBattleEvent,2_3,CreditUp,10
            """;
        PLAY_DATA.ins.LoadTables();
        events = PLAY_DATA.ins.hotTimeEvent;
    }

    [Fact]
    public void Bonuses_hold_where_their_conditions_say()
    {
        Assert.False(events.IsLobbyEventLabel());
        Announce(1, -1, 1);
        Assert.True(events.IsEventCodeLabel(HotTimeEventCodeType.PTDown, SideType.LightSide, 2));
        Assert.False(events.IsEventCodeLabel(HotTimeEventCodeType.PTDown, SideType.LightSide, 1));
        Assert.False(events.IsSideEventLabel(HotTimeEventType.CampaignEvent, SideType.DarkSide));
        Assert.True(
            events.IsEventCodeLabel(HotTimeEventType.ScoutEvent, HotTimeEventCodeType.RewardUp, SideType.DarkSide)
        );
        Announce(2, -1, 1);
        Assert.True(events.IsContentsEventLabel(SideType.DarkSide));
        Assert.False(events.IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, SideType.DarkSide, 2));
        Assert.False(events.IsEventCodeLabel(HotTimeEventCodeType.PTDown, SideType.LightSide, 4));
    }

    [Fact]
    public void The_first_of_several_bonuses_counts_the_repeating_one_before_the_others()
    {
        Announce(2, -1, 1);
        Assert.Equal(30, Fuel());
        events.SetData(Event(1, 1, 2));
        Assert.Equal(50, Fuel());
    }

    [Fact]
    public void Bonuses_begin_and_end_by_the_servers_clock()
    {
        int refreshed = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, Screen(), () => refreshed++);
        Announce(2, 1, 2);
        Assert.Equal([false, true, false], [At(0), At(1.5), At(2.5)]);
        Assert.Equal(3, refreshed);
    }

    [Fact]
    public void An_ended_repeating_event_is_asked_for_with_growing_pauses()
    {
        events.SetData(Event(1, -2, -1));
        for (int i = 0; i < 60; i++)
        {
            At(i / 3600.0);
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

    /// <summary>Whether a campaign bonus runs so many hours later.</summary>
    bool At(double hours)
    {
        Hub.ServerTime = start.AddHours(hours);
        Hub.SetTime = DateTime.UtcNow;
        Step(25, 1);
        events.UpdateRenewalData();
        return events.IsCheckStartEvent(HotTimeEventType.CampaignEvent);
    }
}
