/*
 * Checks when an event's points leave a reward to collect, by comparing the rewards that the
 * points earn with the number already taken. The constructor loads the reward table and makes the
 * event "now" both known and running.
 */
namespace Vimra.Game.Tests;

/// <summary>The points of an event's stages, and the rewards for them.</summary>
public sealed class EventStageTests : NetTest
{
    /// <summary>
    /// The same object lies in PLAY_DATA's dictionary, so tests can change it after the setup.
    /// </summary>
    readonly P_EventStageGroupData progress = new() { RewardGroup = 4 };

    public EventStageTests()
    {
        // The last row needs a single point but belongs to group 5, so it must not count for group
        // 4.
        Tables["EventStageRewardData"] = """
            Id,GroupID,Con_EventPoint
            1,4,10
            2,4,30
            3,4,31
            4,5,1
            """;
        PLAY_DATA.ins.LoadTables();
        PLAY_DATA.ins.dicEventStageGroupData["now"] = progress;
        Hub.dataEventStageRe = new P_StageEventData { EventID = "now" };
    }

    /// <summary>
    /// In group 4, 30 points earn the rewards at 10 and 30 but not the one at 31, so nothing waits
    /// once two are taken.
    /// </summary>
    [Theory]
    [InlineData(9, 0, false)]
    [InlineData(30, 0, true)]
    [InlineData(30, 1, true)]
    [InlineData(30, 2, false)]
    public void A_reward_waits_until_as_many_are_taken_as_the_points_earn(int points, int taken, bool isWaiting)
    {
        progress.EventPoint = points;
        progress.RewardedList = [.. Enumerable.Range(1, taken).Select(static it => $"{it}")];
        Assert.Equal(isWaiting, PLAY_DATA.ins.IsHaveEventStageReward());
    }

    [Theory]
    [InlineData("")]
    [InlineData("past")]
    public void Points_of_an_event_that_is_not_running_earn_nothing(string running)
    {
        progress.EventPoint = 30;
        Hub.dataEventStageRe = new P_StageEventData { EventID = running };
        Assert.False(PLAY_DATA.ins.IsHaveEventStageReward());
    }

    [Fact]
    public void The_points_go_when_the_event_ends()
    {
        Assert.Same(progress, PLAY_DATA.ins.GetEventStageGroupData());
        PLAY_DATA.ins.EndEventStage();
        Assert.Null(PLAY_DATA.ins.GetEventStageGroupData());
    }
}
