using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Flights through stages that the player has won with all stars: they are paid like others, and need no battle.</summary>
public sealed class QuickFlightTests : ServerTest
{
    STAGE_DATA Stage => Tables.dataStage.dic[Ids.FirstStage];

    BATTLE_RECORD_STAGE_DATA Record => Tables.dataBattleRecrodStage.dic[Ids.FirstRecord];

    /// <summary>What a player has who wants to make two quick flights.</summary>
    /// <param name="Tanks">The fuel, as a number of flights for which it is enough.</param>
    sealed record Means(int Entries = 2, int Tanks = 2, int Stars = 3);

    static void MarkFlown(P_StageBase state, Means has)
    {
        state.Clear = true;
        state.MissionList = [.. Enumerable.Range(1, 3).Select(it => it <= has.Stars)];
    }

    /// <summary>Logs in a player who has flown the first stage before, and returns the request for two quick flights.</summary>
    C2S_BattleSkip PrepareStage(Means has)
    {
        Prepare(context =>
        {
            context.Data.PlayToken = has.Tanks * Stage.NeedPlayToken;
            var stages = context.Account.Chapters.GetOrAdd($"{Stage.StageGroupID}").StageList;
            var state = RequestContext.StateOf(stages, Stage);
            state.DailyPlayCount = Stage.EnterCount - has.Entries;
            MarkFlown(state, has);
        });
        LogIn();
        return new() { RecordID = $"{Stage.Id}", Count = 2 };
    }

    /// <summary>Logs in a player who has flown a record before, and returns the request for two quick flights.</summary>
    C2S_BattleRecordSkip PrepareRecord(Means has)
    {
        var group = Tables.dataBattleRecrodGroup.m_GroupDic[Record.StageGroupID];
        Prepare(context =>
        {
            context.Data.PlayToken = has.Tanks * Record.NeedPlayToken;
            var tab = context.Account.BattleRecords.GetOrAdd($"{group.TabId}");
            tab.GroupList.GetOrAdd($"{group.GroupId}").DailyPlayCount = group.EnterCount - has.Entries;
            MarkFlown(RequestContext.StateOf(tab.StageList, Record), has);
        });
        LogIn();
        return new() { RecordID = $"{Record.Id}", Count = 2 };
    }

    static void AssertPaidForTwo(int fuelOfOne, S2C_BattleSkipBase reply)
    {
        Assert.Equal([2 * fuelOfOne], reply.Pay.Select(static it => it.Stack));
        Assert.Equal(2, reply.RewardedList.Count);
        Assert.Equal(2, reply.ExRewardedList.Count);
    }

    [Fact]
    public void Two_quick_flights_through_a_stage_take_two_entries_and_the_fuel_of_both()
    {
        var flights = PrepareStage(new Means());
        AssertPaidForTwo(Stage.NeedPlayToken, Ask<S2C_BattleSkip>(flights));
        flights.Count = 1;
        AssertRefused(flights, Result.SE_MaxStagePlay);
    }

    [Fact]
    public void Two_quick_flights_through_a_record_take_two_entries_and_the_fuel_of_both()
    {
        var flights = PrepareRecord(new Means());
        AssertPaidForTwo(Record.NeedPlayToken, Ask<S2C_BattleRecordSkip>(flights));
        flights.Count = 1;
        AssertRefused(flights, Result.SE_MaxStagePlay);
    }

    [Fact]
    public void Quick_flights_need_an_entry_each()
    {
        AssertRefused(PrepareStage(new Means(Entries: 1)), Result.SE_MaxStagePlay);
        RestartServer();
        AssertRefused(PrepareRecord(new Means(Entries: 1)), Result.SE_MaxStagePlay);
    }

    [Fact]
    public void Quick_flights_need_the_fuel_of_each()
    {
        AssertRefused(PrepareStage(new Means(Tanks: 1)), Result.SE_ShortPlayToken);
        RestartServer();
        AssertRefused(PrepareRecord(new Means(Tanks: 1)), Result.SE_ShortPlayToken);
    }

    [Fact]
    public void Quick_flights_need_all_stars_of_a_stage() =>
        AssertRefused(PrepareStage(new Means(Stars: 2)), Result.SE_NotStageMissionClear);
}
