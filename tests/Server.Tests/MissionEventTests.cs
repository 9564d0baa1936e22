/*
 * Tests events that run for a limited time, whose missions give points and whose points bring
 * gifts. The events come onto the account at login, so the tests log in first, move the clock in
 * relation to an event's own dates and then ask for rewards. Missions and gifts are named by their
 * index in the event's lists. Tests that need finished missions write the counts into the stored
 * account.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Events whose missions bring points.</summary>
public sealed class MissionEventTests : ServerTest
{
    /// <summary>
    /// Fails unless exactly one event is on the account, so it cannot be used while a second one
    /// runs.
    /// </summary>
    P_MissionEventData Running => Hub.userData.MissionEventList.Values.Single();

    static C2S_MissionEventReward RewardsFor(P_MissionEventData running, IEnumerable<int> missions) =>
        new() { MissionList = { [running.EventID] = [.. missions] } };

    /// <summary>Logs in a player who has done all missions of the running event.</summary>
    void LogInWithMissionsDone()
    {
        // This login puts the event on the account; only then are there missions to fill. The
        // server is stopped while their counts are changed, and the restarted one reads them.
        LogInFarOn();
        Server.Dispose();
        Prepare(static context =>
        {
            foreach (var it in context.Data.MissionEventList.Values.Single().MissionList)
                it.Count = 1000;
        });
        RestartServer();
        LogIn();
    }

    [Fact]
    public void A_mission_of_an_event_is_not_rewarded_before_it_is_done()
    {
        LogInFarOn();
        AssertRefused(RewardsFor(Running, [0]));
    }

    [Fact]
    public void Missions_of_an_event_are_rewarded_once_until_its_gifts_end()
    {
        LogInWithMissionsDone();
        var running = Running;
        // One second before the gifts end is still in time.
        SetClock(running.EndRewardDate.AddSeconds(-1));
        var all = RewardsFor(running, Enumerable.Range(0, running.MissionList.Count));
        var reply = Ask<S2C_MissionEventReward>(all);
        Assert.All(reply.MissionEventList.Single().MissionList, static it => Assert.True(it.Rewarded));
        AssertRefused(all);
    }

    [Fact]
    public void Each_gift_for_the_points_of_an_event_comes_once()
    {
        LogInWithMissionsDone();
        var running = Running;
        AssertAccepted(RewardsFor(running, Enumerable.Range(0, running.MissionList.Count)));
        int gifts = running.GageRewardList.Count;
        // With a single gift the loop would not show that gifts are taken one by one.
        Assert.True(gifts > 1);
        for (int i = 0; i < gifts; i++)
        {
            Assert.NotEmpty(Ask<S2C_MissionEventGageReward>(Gift(i)).RewardedList);
            Assert.False(Accepts(Gift(i)), $"Gift {i} can be taken twice.");
        }
        // The index just past the last gift is refused like one that was already taken.
        AssertRefused(Gift(gifts));

        C2S_MissionEventGageReward Gift(int index) => new() { EventID = running.EventID, GageIndex = index };
    }

    /// <param name="minutes">The minutes from the end of the event to the start of the flight.</param>
    [Theory]
    [InlineData(-2, 1)]
    [InlineData(0, 0)]
    public void Missions_count_a_flight_that_began_before_their_event_ended(int minutes, int counted)
    {
        LogIn();
        // The flight lasts 4 minutes. With -2 it starts 2 minutes before the end of the event and
        // is won 2 minutes after it, and counts; with 0 it starts at the very end and does not.
        // The start decides, not the finish.
        var start = Running.EndDate.AddMinutes(minutes);
        SetClock(start);
        StartFirstStage();
        SetClock(start.AddMinutes(4));
        AssertAccepted(FirstStageWon());
        Assert.Equal(counted, Running.MissionList[0].Count);
    }

    [Fact]
    public void A_short_event_runs_beside_the_long_one_with_missions_of_its_own()
    {
        LogIn();
        var first = Hub.userData.MissionEventList.Values.Single();
        // On day 8 the second event has joined the first; by day 18 it is over and the first still
        // runs.
        SetClock(Now.AddDays(8));
        LogIn();
        var second = Hub.userData.MissionEventList.Values.Single(it => it.EventID != first.EventID);
        Assert.Empty(
            first.MissionList.IntersectBy(second.MissionList.Select(static it => it.RecordID), static it => it.RecordID)
        );
        Assert.NotEmpty(second.GageRewardList);
        SetClock(Now.AddDays(18));
        LogIn();
        Assert.Equal(first.EventID, Hub.userData.MissionEventList.Values.Single().EventID);
    }
}
