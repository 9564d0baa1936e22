/*
 * Checks the popup that counts up the rewards of quick flights, and the one that tells what a
 * reset ship gives back. Open feeds the first with three equal flights and counts in `ended` how
 * often its callback runs. The tests then let time pass or press the back key, and read the
 * counter, the list and its cells.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The rewards of quick flights, and of a ship that is reset.</summary>
public sealed class QuickRewardTests : PopupTest
{
    readonly UIBattleSkipRewardPopup popup;
    int ended;

    public QuickRewardTests()
    {
        Data.LoadCSV();
        popup = Make<UIBattleSkipRewardPopup>("ui/result/quick-rewards.xml");
    }

    /// <summary>
    /// Stack is the whole amount and Orig the part without the bonus, so a flight shows 100 and
    /// "+20".
    /// </summary>
    static List<P_RewardedData> Goods =>
        [
            new()
            {
                Type = RewardType.Money,
                Stack = 120,
                Orig = P_RewardData.Of(RewardType.Money, 0, 100),
            },
        ];

    static List<P_RewardedData> Items =>
        [
            new()
            {
                Type = RewardType.Item,
                RecordID = "5201",
                Stack = 2,
            },
        ];

    /// <summary>Opens the rewards of three flights of an event.</summary>
    void Open() =>
        popup.SetBattleSkipReward(
            new S2C_EventStageSkip
            {
                RewardedList = [Goods, Goods, Goods],
                ExRewardedList = [Items, Items, Items],
                GuildExp = 10,
                AddEventPoint = 30,
                AddBonusEventPoint = 6,
            },
            () => ended++
        );

    /// <summary>
    /// Cells carry the index of the row they show. Single fails if the flight has no cell or more
    /// than one.
    /// </summary>
    UIBattleSkipRewardListItem Flight(int index) =>
        popup.m_Grid.CellListData.Cast<UIBattleSkipRewardListItem>().Single(it => it.Index == index);

    [Fact]
    public void Flights_are_shown_one_after_the_other()
    {
        Open();
        // Nothing is listed after 7 frames, and after 20 the first flight is there. The callback
        // waits for the last one.
        Pass(0.1f);
        Assert.Equal(0, popup.m_Grid.MaxCellData);
        Assert.Equal("0/3", popup.txtCount.Value);
        Pass(0.2f);
        Assert.Equal(1, popup.m_Grid.MaxCellData);
        Assert.Equal("1/3", popup.txtCount.Value);
        Assert.Equal(0, ended);
        Pass(5);
        Assert.Equal(3, popup.m_Grid.MaxCellData);
        Assert.Equal("3/3", popup.txtCount.Value);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void Each_flight_shows_its_rewards_and_its_share_of_the_common_points()
    {
        Open();
        Pass(5);
        var flight = Flight(0);
        Assert.Equal("100", flight.m_GoodsMoneyText.txt!.Value);
        Assert.Equal("+20", flight.m_GoodsMoneyPlusText.Value);
        // The points are given for all three flights together and divided: 10 / 3 is cut to 3, 30
        // / 3 is 10 and the bonus 6 / 3 is 2.
        Assert.Equal("3", flight.m_GoodsGuildExpText.txt!.Value);
        Assert.Equal("10", flight.m_GoodsEventPointText.txt!.Value);
        Assert.Equal("+2", flight.m_GoodsEventPointPlusText.Value);
        Assert.Equal(1, flight.m_Grid.MaxCellData);
    }

    [Fact]
    public void The_back_key_shows_all_at_once_and_closes_then()
    {
        Open();
        // The back key is pressed in the midst of counting.
        Pass(0.4f);
        // The first press ends the counting and runs the callback, but leaves the popup open to be
        // read. The second closes it and must not run the callback again.
        BackKey.Press();
        Assert.Equal(3, popup.m_Grid.MaxCellData);
        Assert.Equal("3/3", popup.txtCount.Value);
        Assert.Equal(1, ended);
        Assert.Equal("100", Flight(0).m_GoodsMoneyText.txt!.Value);
        Assert.Equal(1f, Flight(0).group.Alpha);
        Assert.True(popup.IsOpen);
        BackKey.Press();
        Assert.False(popup.IsOpen);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_reset_ship_tells_how_many_credits_come_back_even_if_there_are_none()
    {
        var refund = Make<UIDailyBattleSkipRewardPopup>("ui/operations/daily-result.xml");
        refund.Show(new S2C_ShipInit { RewardedList = [.. Goods, .. Items] });
        Assert.Equal("100", refund.rewardCredit.txt!.Value);
        // The same popup is shown again without credits, and has to say 0 and not keep the 100
        // from before.
        refund.Show(new S2C_ShipInit { RewardedList = Items });
        Assert.True(refund.objCredit.IsShown);
        Assert.Equal("0", refund.rewardCredit.txt.Value);
    }
}
