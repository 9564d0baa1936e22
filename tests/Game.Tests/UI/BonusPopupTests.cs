namespace Vimra.Game.Tests;

public class BonusPopupTests : PopupTest
{
    readonly DateTime now = DateTime.UtcNow;

    public BonusPopupTests()
    {
        Tables["TimeEventData"] = """
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,String
            1,CampaignEvent,0_0_0,CreditUp,50,1
            2,ChallengeEvent,0,CPUp,50,2
            3,ScoutEvent,0,RewardUp,50,3
            4,DailyBattleEvent,1_2,RewardUp,100,4
            """;
        Data.dataTimeEvent.Init();
    }

    [Fact]
    public void The_bonus_that_ends_first_stands_on_top_and_leaves_with_its_end()
    {
        var popup = Make<UIHotTimeEventAllViewPopup>("events/hot-time");
        popup.SetData();
        Assert.False(popup.IsOpen);

        Data.hotTimeEvent.SetData([Event(1, 0, 3), Event(2, 0, 1), Event(3, 2, 4)]);
        popup.SetData();
        Assert.Equal([(2, true), (1, true)], Rows(popup));
        popup.SetData(HotTimeEventType.CampaignEvent);
        Assert.Equal([(1, false)], Rows(popup));

        popup.SetData();
        Data.hotTimeEvent.SetData([Event(1, 0, 3)]);
        Assert.Equal([(1, true)], Rows(popup));
        Data.hotTimeEvent.SetData([Event(1, -2, -1)]);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(SideType.LightSide, 2, true)]
    [InlineData(SideType.LightSide, 1, false)]
    [InlineData(SideType.DarkSide, 2, false)]
    public void Rewards_that_a_bonus_raises_are_marked_while_it_runs(SideType side, int kind, bool isRaised)
    {
        var popup = Make<UILobbyLuckyBoxItemList>("shop/chances");
        Data.hotTimeEvent.SetData([Event(4, -1, 1)]);
        popup.Show(side, kind, [], "", isPercent: false);
        Assert.Equal(isRaised, popup.objEvent.IsActive);
        popup.Show([], "", isPercent: false);
        Assert.False(popup.objEvent.IsActive);
    }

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

    static IEnumerable<(int, bool)> Rows(UIHotTimeEventAllViewPopup popup) =>
        Enumerable
            .Range(0, popup.grid.MaxCellData)
            .Select(it => (HotTimeEventRow)popup.grid.GetCellData(it))
            .Select(static it => (it.Event.id, it.HasWay));

    P_HotTimeEventData Event(int id, int begin, int end) =>
        new()
        {
            EventRecordID = $"{id}",
            BeginDate = now.AddHours(begin),
            EndDate = now.AddHours(end),
        };
}
