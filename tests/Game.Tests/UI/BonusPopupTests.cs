/*
 * Checks how popups show bonuses that run for a limited time. The constructor loads what each
 * bonus does, and the tests hand the running times to Data.hotTimeEvent, built by Event as hours
 * from now. Most tests then read the rows of the list popup through Listed, in the order of the
 * grid. The popup about errands gets its numbers directly in the server's answer and needs no
 * running bonus.
 */
namespace Vimra.Game.Tests;

/// <summary>Popups about bonuses that last for a while.</summary>
public sealed class BonusPopupTests : PopupTest
{
    // Bonuses, by where they hold
    const int Campaign = 1;
    const int League = 2;
    const int Scouts = 3;
    /// <summary>
    /// Its condition value is 1_2 in the table. Of the cases tested below, only the light side with
    /// kind 2 meets it.
    /// </summary>
    const int DailyBattle = 4;

    /// <summary>
    /// Read once, so that all times within a test count from the same moment. The offsets are whole
    /// hours, so the time that a test takes does not matter; negative ones lie in the past.
    /// </summary>
    readonly DateTime now = DateTime.UtcNow;

    public BonusPopupTests()
    {
        Tables["TimeEventData"] = $"""
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,String
            {Campaign},CampaignEvent,0_0_0,CreditUp,50,1
            {League},ChallengeEvent,0,CPUp,50,2
            {Scouts},ScoutEvent,0,RewardUp,50,3
            {DailyBattle},DailyBattleEvent,1_2,RewardUp,100,4
            """;
        Data.dataTimeEvent.Init();
    }

    UIHotTimeEventAllViewPopup ShowAll()
    {
        var popup = Make<UIHotTimeEventAllViewPopup>("events/hot-time");
        popup.SetData();
        return popup;
    }

    static IEnumerable<int> Listed(UIHotTimeEventAllViewPopup popup) =>
        Rows<HotTimeEventRow>(popup.grid).Select(static it => it.Event.id);

    [Fact]
    public void Without_a_bonus_nothing_opens() => Assert.False(ShowAll().IsOpen);

    [Fact]
    public void The_bonus_that_ends_first_stands_on_top()
    {
        Data.hotTimeEvent.SetData([
            Event(Campaign, begin: 0, end: 3),
            Event(League, begin: 0, end: 1),
            Event(Scouts, begin: 2, end: 4), // not yet
        ]);
        // League ends after one hour and Campaign after three, so League comes first although it
        // was handed over second. Scouts begins only in two hours and is left out.
        Assert.Equal([League, Campaign], Listed(ShowAll()));
    }

    [Fact]
    public void Only_the_list_of_all_bonuses_has_ways_to_them()
    {
        Data.hotTimeEvent.SetData([Event(Campaign, begin: 0, end: 3), Event(League, begin: 0, end: 1)]);
        var popup = ShowAll();
        Assert.All(Rows<HotTimeEventRow>(popup.grid), static it => Assert.True(it.HasWay));
        // The same popup is filled again, now for one type of bonus, so its rows have to lose the
        // ways that they had before.
        popup.SetData(HotTimeEventType.CampaignEvent);
        Assert.Equal([Campaign], Listed(popup));
        Assert.False(Rows<HotTimeEventRow>(popup.grid).Single().HasWay);
    }

    [Fact]
    public void A_bonus_leaves_the_open_list_with_its_end_and_the_last_one_closes_it()
    {
        Data.hotTimeEvent.SetData([Event(Campaign, begin: 0, end: 3), Event(League, begin: 0, end: 1)]);
        var popup = ShowAll();
        // SetData of the popup is not called again: new data in hotTimeEvent alone has to change
        // the open list.
        Data.hotTimeEvent.SetData([Event(Campaign, begin: 0, end: 3)]);
        Assert.Equal([Campaign], Listed(popup));
        // This bonus ended an hour ago, so no row is left and the popup has to close.
        Data.hotTimeEvent.SetData([Event(Campaign, begin: -2, end: -1)]);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(SideType.LightSide, 2, true)]
    [InlineData(SideType.LightSide, 1, false)]
    [InlineData(SideType.DarkSide, 2, false)]
    public void Rewards_that_a_bonus_raises_are_marked_while_it_runs(SideType side, int kind, bool isRaised)
    {
        var popup = Make<UILobbyLuckyBoxItemList>("shop/chances");
        Data.hotTimeEvent.SetData([Event(DailyBattle, begin: -1, end: 1)]);
        popup.Show(side, kind, [], "", isPercent: false);
        Assert.Equal(isRaised, popup.objEvent.IsActive);
        // Without a side and a kind no bonus can apply. In the first case the mark was on just
        // before, so it has to be switched off again.
        popup.Show([], "", isPercent: false);
        Assert.False(popup.objEvent.IsActive);
    }

    /// <summary>
    /// With 150 won and 100 usual, the popup shows 100 and +50. Without a usual amount, all 100
    /// count as the plain reward and the second text stays empty.
    /// </summary>
    [Theory]
    [InlineData(150, 100, "100", "+50")]
    [InlineData(100, 0, "100", "")]
    public void Rewards_of_an_errand_tell_apart_what_a_bonus_has_added(int won, int usual, string amount, string more)
    {
        P_RewardedData Won(RewardType type) =>
            new()
            {
                Type = type,
                Stack = won,
                Orig = usual > 0 ? P_RewardData.Of(type, 0, usual) : null,
            };
        var popup = Make<UIScoutClearPopup>("scouts/clear");
        popup.Show(
            new SCOUT_DATA(),
            new S2C_ScoutReward { RewardedList = [Won(RewardType.Money), Won(RewardType.Exp)] }
        );
        Assert.Equal(amount, popup.rewardCredit.txt!.Value);
        Assert.Equal(more, popup.txtRewardCreditPlus.Value);
        Assert.Equal(amount, popup.rewardExp.txt!.Value);
        Assert.Equal(more, popup.txtRewardExpPlus.Value);
    }

    /// <summary>A bonus that begins and ends some hours from now.</summary>
    P_HotTimeEventData Event(int id, int begin, int end) =>
        new()
        {
            EventRecordID = $"{id}",
            BeginDate = now.AddHours(begin),
            EndDate = now.AddHours(end),
        };
}
