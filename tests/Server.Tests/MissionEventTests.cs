using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Events whose missions bring points.</summary>
public sealed class MissionEventTests : ServerTest
{
    [Fact]
    public void Missions_and_their_points_are_rewarded_once_also_after_the_event()
    {
        Prepare(static context => context.Data.Level = 20);
        LogIn();
        var running = Hub.userData.MissionEventList.Values.Single();
        Assert.True(running.GageRewardList.Count > 1);
        var request = new C2S_MissionEventReward { MissionList = { [running.EventID] = [0] } };
        Assert.Null(Ask<S2C_MissionEventReward>(request));

        Server.Dispose();
        Prepare(static context =>
        {
            foreach (var it in context.Data.MissionEventList.Values.Single().MissionList)
                it.Count = 1000;
        });
        RestartServer();
        LogIn();
        running = Hub.userData.MissionEventList.Values.Single();
        // Gifts can still be taken when the missions have ended.
        Server.Clock = () => running.EndRewardDate.AddSeconds(-1);
        request.MissionList[running.EventID] = [.. Enumerable.Range(0, running.MissionList.Count)];
        var reply = Ask<S2C_MissionEventReward>(request)!;
        Assert.All(reply.MissionEventList.Single().MissionList, static it => Assert.True(it.Rewarded));
        Assert.Null(Ask<S2C_MissionEventReward>(request));
        for (int i = 0; i < running.GageRewardList.Count; i++)
        {
            var gift = new C2S_MissionEventGageReward { EventID = running.EventID, GageIndex = i };
            Assert.NotEmpty(Ask<S2C_MissionEventGageReward>(gift)!.RewardedList);
            Assert.True(Ask<S2C_MissionEventGageReward>(gift) is null, $"Gift {i} can be taken twice.");
        }
        Assert.Null(
            Ask<S2C_MissionEventGageReward>(
                new C2S_MissionEventGageReward { EventID = running.EventID, GageIndex = 99 }
            )
        );
    }

    [Theory]
    [InlineData(-2, 1)]
    [InlineData(0, 0)]
    public void Missions_count_a_flight_that_began_before_their_event_ended(int minutes, int counted)
    {
        LogIn();
        var end = Hub.userData.MissionEventList.Values.Single().EndDate;
        Server.Clock = () => end.AddMinutes(minutes);
        StartFirstStage();
        Server.Clock = () => end.AddMinutes(minutes + 4);
        Ask<S2C_StageEnd>(FirstStageWon());
        Assert.Equal(counted, Hub.userData.MissionEventList.Values.Single().MissionList[0].Count);
    }

    [Fact]
    public void A_short_event_runs_beside_the_long_one_with_missions_of_its_own()
    {
        LogIn();
        var first = Hub.userData.MissionEventList.Values.Single();
        Server.Clock = () => Now.AddDays(8);
        LogIn();
        var second = Hub.userData.MissionEventList.Values.Single(it => it.EventID != first.EventID);
        Assert.Empty(
            first.MissionList.IntersectBy(second.MissionList.Select(static it => it.RecordID), static it => it.RecordID)
        );
        Assert.NotEmpty(second.GageRewardList);
        Server.Clock = () => Now.AddDays(18);
        LogIn();
        Assert.Equal(first.EventID, Hub.userData.MissionEventList.Values.Single().EventID);
    }
}
