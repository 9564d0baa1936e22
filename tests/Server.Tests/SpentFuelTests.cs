/*
 * Checks when spent fuel earns a reward, for one player and for all players together, and on which
 * days it counts. Fuel comes either from Prepare, which raises the PTConsume counter before the
 * login, or from SpendFuel, which flies a stage and loses it. The tests then send takeOwn or
 * takeCommon and compare the counters that State fetches from the server. Where a test reads
 * Tables.consumptionEvent, the lobby is fetched after the login.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The event that rewards spent fuel.</summary>
public sealed class SpentFuelTests : ServerTest
{
    // The event by its id in the game's table, and the fuel for which each player gets a reward.
    const int Event = 1;
    const int Step = 100;

    /// <summary>The request for a reward for the player's own fuel.</summary>
    static readonly C2S_ResEventReward takeOwn = new() { ID = Event, Personal = true };

    /// <summary>The request for a reward for the fuel of all players together.</summary>
    static readonly C2S_ResEventReward takeCommon = new() { ID = Event };

    /// <summary>
    /// Asks the server anew at each call, so two calls in one expression are two requests.
    /// </summary>
    P_ResEventData State() => Ask<S2C_ResEvent>(new C2S_ResEvent { ID = Event }).Data!;

    void LogInAfterSpending(int fuel, int daysAgo = 0)
    {
        Prepare(context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, fuel), daysAgo);
        LogIn();
        FetchLobby();
    }

    [Fact]
    public void Each_step_of_spent_fuel_is_rewarded_once()
    {
        // 250 units hold two whole steps of 100: the first reward leaves 150 and the second 50,
        // which is too little for a third.
        LogInAfterSpending(fuel: 2 * Step + 50);
        var running = Tables.consumptionEvent.Running.Single();
        Assert.Equal(Step, running.Personal.PerCnt);
        foreach (int left in new[] { Step + 50, 50 })
        {
            var reply = Ask<S2C_ResEventReward>(takeOwn);
            Assert.Equal(running.Personal.Base!.Stack, reply.RewardList.Single().Stack);
            // Ask only returns the reply; SetData brings it into the client's table, from which
            // GetInfo then reads what is left.
            Tables.consumptionEvent.SetData(reply.ID, reply);
            Assert.Equal(left, Tables.consumptionEvent.GetInfo(Event)!.CurCntPersonal);
        }
        AssertRefused(takeOwn);
        AssertRefused(takeCommon);
    }

    [Fact]
    public void A_player_who_has_spent_fuel_is_in_the_ranking_of_the_event()
    {
        LogInAfterSpending(fuel: Step);
        Assert.Equal(Hub.userData.Name, Ask<S2C_ResEvent>(new C2S_ResEvent { ID = Event }).Chart[0].Name);
    }

    [Fact]
    public void An_event_that_does_not_exist_is_refused()
    {
        LogIn();
        AssertRefused(new C2S_ResEvent { ID = 99 });
    }

    /// <summary>Lets the player and Bea spend so much together that each gets a reward.</summary>
    /// <returns>Bea's id.</returns>
    string SpendTogether()
    {
        // Bea logs in first because FindAccount has to find her account below.
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            context.Count(QUEST_DATA_LIST.CODE.PTConsume, 5_000);
            // The context belongs to the player, so Bea's counter is raised through a context of
            // her own, and her account is handed to Keep.
            var other = context.Of(context.FindAccount(bea)!);
            other.Count(QUEST_DATA_LIST.CODE.PTConsume, 10_000);
            context.Keep(other.Account);
        });
        RestartServer();
        return bea;
    }

    /// <summary>
    /// Each row prepares both players again and lets one of them collect, so together the rows show
    /// that the reward goes to each who took part.
    /// </summary>
    [Theory]
    [InlineData("me")]
    [InlineData("bea")]
    public void Fuel_spent_by_all_players_together_is_rewarded_to_each_once(string player)
    {
        SpendTogether();
        LogIn(player);
        FetchLobby();
        var reward = Tables.consumptionEvent.Running.Single().Total.Base!;
        Assert.Equal(reward.Stack, Ask<S2C_ResEventReward>(takeCommon).RewardList.Single().Stack);
        AssertRefused(takeCommon);
    }

    [Fact]
    public void The_common_progress_does_not_go_back_when_the_next_event_of_one_player_begins()
    {
        string bea = SpendTogether();
        LogIn();
        AssertAccepted(takeCommon);
        // The server is stopped while the stored account changes and then started again, so that
        // it begins without Bea's 10,000.
        Server.Dispose();
        Prepare(context =>
        {
            var other = context.FindAccount(bea)!;
            other.Spent = null;
            context.Keep(other);
        });
        RestartServer();
        LogIn();
        // Zero means that the total stands exactly at what was already rewarded, although only the
        // player's own 5,000 are left in the accounts.
        Assert.Equal(0, State().CntTotal - State().PreRewardTotal);
    }

    [Fact]
    public void A_reward_is_marked_from_the_level_that_opens_the_event()
    {
        LogInAfterSpending(fuel: Step);
        Tables.consumptionEvent.SetData(Event, State());
        var entry = Tables.dataEvent.dic.Values.First(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.ConsumeType);
        // A whole step is already spent, so only the level keeps the mark away; raising it on the
        // client alone makes the mark appear.
        Assert.False(EventShortcutList.MarksOf(entry).CanTake);
        Hub.userData.Level = Tables.LevelThatOpens(UNLOCK_CONTENTS.ZentriteEvent);
        Assert.True(EventShortcutList.MarksOf(entry).CanTake);
    }

    /// <summary>Flies the first stage, and loses.</summary>
    void SpendFuel()
    {
        // Clear is left at false in the request, which makes the flight a defeat; the fuel counts
        // all the same.
        StartFirstStage();
        AssertAccepted(new C2S_StageEnd { RecordID = $"{Ids.FirstStage}", playTime = 20 });
    }

    [Fact]
    public void Fuel_counts_for_its_day_and_for_the_whole_event()
    {
        int cost = Tables.dataStage.dic[Ids.FirstStage].NeedPlayToken;
        LogIn();
        SpendFuel();
        SpendFuel();
        Assert.Equal(2 * cost, State().CntPerDay);
        Assert.Equal(2 * cost, State().CntPeriod);
        // The new day starts its own count, so one more flight gives one cost for the day and
        // three for the event.
        SetClock(Now.AddDays(1));
        SpendFuel();
        Assert.Equal(cost, State().CntPerDay);
        Assert.Equal(3 * cost, State().CntPeriod);
    }

    [Fact]
    public void Rewards_can_be_collected_until_the_next_event_begins()
    {
        // At 26 days the event no longer counts fuel but still pays; two days later the next one
        // has begun and the old reward is gone.
        LogInAfterSpending(fuel: 250, daysAgo: 26);
        AssertAccepted(takeOwn);
        Assert.Equal(250 - Step, State().CntPeriod - State().PreReward);
        SetClock(Now.AddDays(2));
        AssertRefused(takeOwn);
    }

    [Fact]
    public void Fuel_does_not_count_after_the_end_of_the_event()
    {
        LogInAfterSpending(fuel: 250, daysAgo: 26);
        SpendFuel();
        Assert.Equal(250, State().CntPeriod);
    }
}
