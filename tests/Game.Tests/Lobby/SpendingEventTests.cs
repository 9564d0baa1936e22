namespace Vimra.Game.Tests;

/// <summary>The event that gives something back for what the player and all others spend.</summary>
public sealed class SpendingEventTests : PageTest
{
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
}
