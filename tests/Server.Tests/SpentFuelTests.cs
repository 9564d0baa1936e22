using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The event that rewards spent fuel.</summary>
public sealed class SpentFuelTests : ServerTest
{
    [Fact]
    public void Each_step_of_spent_fuel_is_rewarded_once()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250));
        LogIn();
        FetchLobby();
        var running = Tables.consumptionEvent.Running.Single();
        var request = new C2S_ResEventReward { ID = running.ID, Personal = true };
        for (int left = 250 - running.Personal.PerCnt; left >= 0; left -= running.Personal.PerCnt)
        {
            var reply = Ask<S2C_ResEventReward>(request);
            Assert.Equal(running.Personal.Base!.Stack, reply.RewardList.Single().Stack);
            Tables.consumptionEvent.SetData(reply.ID, reply);
            Assert.Equal(left, Tables.consumptionEvent.GetInfo(running.ID)!.CurCntPersonal);
        }
        AssertRefused(request);
        request.Personal = false;
        AssertRefused(request);
        AssertRefused(new C2S_ResEvent { ID = 99 });
        Assert.Equal(Hub.userData.Name, Ask<S2C_ResEvent>(new C2S_ResEvent { ID = running.ID }).Chart[0].Name);
    }

    [Fact]
    public void Fuel_spent_by_all_players_together_is_rewarded_to_each()
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            context.Count(QUEST_DATA_LIST.CODE.PTConsume, 5_000);
            var other = context.Of(context.FindAccount(bea)!);
            other.Count(QUEST_DATA_LIST.CODE.PTConsume, 10_000);
            context.Keep(other.Account);
        });
        RestartServer();
        foreach (string player in new[] { "me", "bea" })
        {
            LogIn(player);
            FetchLobby();
            var running = Tables.consumptionEvent.Running.Single();
            var take = new C2S_ResEventReward { ID = running.ID };
            Assert.Equal(running.Total.Base!.Stack, Ask<S2C_ResEventReward>(take).RewardList.Single().Stack);
            AssertRefused(take);
        }
        // The common progress doesn't go back when the next event of one of them begins.
        Prepare(context =>
        {
            var other = context.FindAccount(bea)!;
            other.Spent = null;
            context.Keep(other);
        });
        RestartServer();
        LogIn();
        var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 }).Data!;
        Assert.Equal(0, spent.CntTotal - spent.PreRewardTotal);
    }

    [Fact]
    public void A_reward_is_marked_from_the_level_that_opens_the_event()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250));
        LogIn();
        FetchLobby();
        int id = Tables.consumptionEvent.Running.Single().ID;
        Tables.consumptionEvent.SetData(id, Ask<S2C_ResEvent>(new C2S_ResEvent { ID = id }).Data!);
        var entry = Tables.dataEvent.dic.Values.First(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.ConsumeType);
        Assert.False(EventShortcutList.MarksOf(entry).CanTake);
        Hub.userData.Level = Tables.LevelThatOpens(UNLOCK_CONTENTS.ZentriteEvent);
        Assert.True(EventShortcutList.MarksOf(entry).CanTake);
    }

    [Fact]
    public void Fuel_counts_for_its_day_and_for_the_whole_event()
    {
        int cost = Tables.dataStage.dic[Ids.FirstStage].NeedPlayToken;
        LogIn();
        foreach (var (day, today, all) in new[] { (0, 1, 1), (0, 2, 2), (1, 1, 3) })
        {
            SetClock(Now.AddDays(day));
            StartFirstStage();
            Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = $"{Ids.FirstStage}", playTime = 20 });
            var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 }).Data!;
            Assert.Equal((today * cost, all * cost), (spent.CntPerDay, spent.CntPeriod));
        }
    }

    [Fact]
    public void Rewards_can_be_collected_until_the_next_event_begins()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250), daysAgo: 26);
        LogIn();
        var request = new C2S_ResEventReward { ID = 1, Personal = true };
        AssertAccepted(request);
        // Fuel doesn't count any more.
        StartFirstStage();
        Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = $"{Ids.FirstStage}", playTime = 20 });
        var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 }).Data!;
        Assert.Equal((250, 150), (spent.CntPeriod, spent.CntPeriod - spent.PreReward));
        SetClock(Now.AddDays(2));
        AssertRefused(request);
    }
}
