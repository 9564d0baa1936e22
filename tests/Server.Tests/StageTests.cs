/*
 * Sends starts and ends of campaign stages to the server, and checks what it refuses and what it
 * pays. Most tests log in, begin the first stage with StartFirstStage and answer with the request
 * from FirstStageWon, changed where the case needs it. An end is accepted only for a battle under
 * way, so the start has to come first each time. Changes to the game's tables or to the account
 * are made before the login, and changes of the clock after it.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Stages of the campaign: who may fly them, and what their end brings.</summary>
public sealed class StageTests : ServerTest
{
    // The first chapter of the campaign, and its second and last stage.
    const int FirstChapter = 111;
    const int SecondStage = 111002;
    const int LastStage = 111010;

    /// <summary>
    /// The position of a ship in the list decides its squad and its place there; an empty string
    /// leaves the place free.
    /// </summary>
    static C2S_StageStart Start(int stage, params string[] ships) =>
        new() { RecordID = $"{stage}", ShipList = Squad(ships) };

    [Fact]
    public void An_open_stage_can_be_flown_with_own_ships()
    {
        LogIn();
        AssertAccepted(Start(Ids.FirstStage, "11", "21", "31"));
    }

    /// <summary>
    /// Squads have three places each, so the seventh string is the lead of the third squad. The
    /// other rows name no ship at all, one ship twice, a ship of the wrong side and one that the
    /// player doesn't own.
    /// </summary>
    [Theory]
    [InlineData(Result.SE_MismatchStageShip, "")]
    [InlineData(Result.SE_MismatchStageShip, "11", "11")]
    [InlineData(Result.SE_MismatchStageShip, "11", "", "", "", "", "", "21")] // the third squad is still closed
    [InlineData(Result.SE_MismatchStageShip, "", "21")] // a wing without a leader
    [InlineData(Result.SE_MismatchStageSide, "51")]
    [InlineData(Result.SE_NotFoundShip, "12")]
    public void A_squad_that_is_incomplete_or_not_the_players_is_refused(Result why, params string[] ships)
    {
        LogIn();
        AssertRefused(Start(Ids.FirstStage, ships), why);
    }

    /// <summary>
    /// On a new account the first stage is not yet cleared, which closes the second; 999 is not in
    /// the table. Ship 11 may fly, so the stage alone is the reason.
    /// </summary>
    [Theory]
    [InlineData(SecondStage, Result.SE_NotPrevStageClear)]
    [InlineData(999, Result.SE_DataMismatchStage)]
    public void A_stage_that_is_closed_or_unknown_cannot_be_flown(int stage, Result why)
    {
        LogIn();
        AssertRefused(Start(stage, "11"), why);
    }

    [Fact]
    public void A_battle_ends_once_after_it_was_begun()
    {
        LogIn();
        // The same request is refused, accepted and refused again: the first end uses up the
        // battle that the start opened.
        AssertRefused(FirstStageWon());
        StartFirstStage();
        AssertAccepted(FirstStageWon());
        AssertRefused(FirstStageWon(), Result.SE_NotPlayingStage);
    }

    /// <summary>Gives the first stage tasks of its own.</summary>
    void SetTasks(params (QUEST_DATA_LIST.CODE Code, string Value, int Count)[] tasks)
    {
        // The tasks get ids from 901 on, and the stage names them joined by underscores, so three
        // tasks give "901_902_903". The stage's former tasks are replaced, and the order of the
        // arguments is the order of MissionList in the reply.
        const int First = 901;
        for (int i = 0; i < tasks.Length; i++)
            Tables.dataStageMission.m_Dic[First + i] = new()
            {
                ID = First + i,
                MissionCode = tasks[i].Code,
                MissionValue = tasks[i].Value,
                MissionCount = tasks[i].Count,
            };
        Tables.dataStage.dic[Ids.FirstStage].StageMissionID = string.Join('_', Enumerable.Range(First, tasks.Length));
    }

    [Fact]
    public void A_victory_brings_a_star_for_each_task_that_is_done()
    {
        SetTasks(
            (QUEST_DATA_LIST.CODE.SpecialSkillUseCount, "0", 2),
            (QUEST_DATA_LIST.CODE.SurviveShipCount, "2", 1),
            (QUEST_DATA_LIST.CODE.EnemyKill, "0", 5)
        );
        LogIn();
        StartFirstStage();
        var end = FirstStageWon();
        end.ShipList["11"] = new C2S_ShipData
        {
            leader = true,
            hp = 10,
            useSpecial = 2,
        };
        end.DestroyList[EnemyOf(Tables.dataStage.dic[Ids.FirstStage])] = 60;
        var reply = Ask<S2C_StageEnd>(end);
        // The second task wants two ships to survive, and only one has flown.
        Assert.Equal([true, false, true], reply.StageData!.MissionList);
        // Clear is the number of stars here, two of three. The chapter's total is the same, since
        // no other stage of it has been flown.
        Assert.Equal(2, reply.Clear);
        Assert.Equal(2, reply.StageGroupStateData!.TotalStar);
    }

    [Fact]
    public void A_victory_pays_for_no_more_probes_than_there_can_have_been()
    {
        LogIn();
        StartFirstStage();
        var end = FirstStageWon();
        // The client claims nine probes and is paid for two: the number in the request is not
        // taken as it is.
        end.ProbeList["11"] = 9;
        Assert.Equal(2, Ask<S2C_StageEnd>(end).ProbeRewardedList.Count);
    }

    /// <summary>The client takes the lists of rewards in an order of its own.</summary>
    [Fact]
    public void Each_reward_tells_what_the_player_has_in_the_end()
    {
        const int FindsOfProbes = 1301;
        // With money as the only find, the probes and the stage pay into the same balance, so
        // several rewards of one reply concern the same amount.
        Tables.dataReward.dicGroup[FindsOfProbes].RemoveAll(static it => it.RewardType != RewardType.Money);
        LogIn();
        StartFirstStage();
        var end = FirstStageWon();
        end.ProbeList["11"] = 9;
        var reply = Ask<S2C_StageEnd>(end);
        // The balance is read after the end. Every entry has to carry this final amount, not the
        // one reached when it was paid, or the client would be left with an older balance after
        // reading them in another order.
        string credits = $"{AccountOnServer().Money}";
        Assert.All(reply.ProbeRewardedList, it => Assert.Equal(credits, it.Object));
        Assert.Equal(credits, reply.RewardedList.Single(static it => it.Type == RewardType.Money).Object);
    }

    [Fact]
    public void An_old_stage_that_is_flown_again_closes_none_of_the_later_ones()
    {
        Prepare(context => CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[FirstChapter]));
        LogIn();
        StartFirstStage();
        // The repeated victory is stored for the first stage only; progress that fell back to it
        // would close the last stage again.
        AssertAccepted(FirstStageWon());
        AssertAccepted(Start(LastStage, "11"));
    }

    /// <summary>
    /// Flies with ship 11 alone, which survives with 10 hp, and sets the result over the victory
    /// that FirstStageWon prepares. Needs a login before it.
    /// </summary>
    S2C_StageEnd FlyFirstStage(bool isWon)
    {
        StartFirstStage();
        var end = FirstStageWon();
        end.Clear = isWon;
        end.ShipList["11"] = new() { leader = true, hp = 10 };
        return Ask<S2C_StageEnd>(end);
    }

    [Fact]
    public void A_defeat_costs_the_fuel_and_trains_the_ships_a_little()
    {
        LogIn();
        var lost = FlyFirstStage(isWon: false);
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        Assert.Equal(stage.NeedPlayToken, lost.Pay!.Stack);
        var training = lost.RewardedList.Single();
        Assert.Equal(RewardType.ShipExp, training.Type);
        int percent = Tables.dataSystem.GetInt("StageLoseRewardExp", 0);
        // Whole numbers are divided, so the share is rounded down: 55 points at 10 percent would
        // give 5.
        Assert.Equal(stage.Reward_Ship_Exp * percent / 100, training.Stack);
        Assert.Empty(lost.ExRewardedList);
    }

    [Fact]
    public void The_first_victory_in_a_stage_pays_more()
    {
        LogIn();
        // The parts of a tuple are evaluated from left to right, so the first flight is over
        // before the second begins.
        var (first, second) = (FlyFirstStage(isWon: true), FlyFirstStage(isWon: true));
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        // Each group in the list, parted by underscores, brings one extra reward, so the number of
        // groups is the number expected.
        Assert.Equal(stage.First_RewardGroupId.Split('_').Length, first.ExRewardedList.Count);
        Assert.Equal(stage.RewardGroupId.Split('_').Length, second.ExRewardedList.Count);
        Assert.NotEmpty(first.MissionRewardedList);
        Assert.Empty(second.MissionRewardedList);
        Assert.Equal(2, second.StageData!.DailyPlayCount);
    }

    // The first clear draws from its own groups alone.
    [Fact]
    public void The_first_clear_of_a_stage_brings_all_that_later_ones_do() =>
        Assert.All(
            Tables.dataStage.dic.Values,
            static it => Assert.Empty(it.RewardGroupId.Split('_').Except(it.First_RewardGroupId.Split('_')))
        );

    /// <summary>
    /// The flight takes four minutes. From two minutes before the change of day it ends two minutes
    /// after it, and the new day shows no entry used; begun one minute after, it counts as one.
    /// </summary>
    [Theory]
    [InlineData(-2, 0)]
    [InlineData(1, 1)]
    public void A_flight_uses_an_entry_of_the_day_on_which_it_began(int minutes, int used)
    {
        LogIn();
        // The game's day changes at DayBegin and not necessarily at midnight, so the offset is
        // added to tomorrow's date.
        var begin = Now.Date.AddDays(1) + RequestContext.DayBegin;
        Server.Clock = () => begin.AddMinutes(minutes);
        StartFirstStage();
        Server.Clock = () => begin.AddMinutes(minutes + 4);
        var reply = Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = $"{Ids.FirstStage}", playTime = 100 });
        Assert.Equal(used, reply.StageData!.DailyPlayCount);
    }

    [Fact]
    public void A_quick_flight_gives_up_the_one_under_way_whose_entry_it_may_take()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[FirstChapter]);
        });
        LogIn();
        StartFirstStage();
        AssertAccepted(new C2S_BattleSkip { RecordID = $"{Ids.FirstStage}", Count = 1 });
        // The skip has ended the battle under way, so its late victory finds nothing to finish.
        AssertRefused(FirstStageWon(), Result.SE_NotPlayingStage);
    }

    [Fact]
    public void Entries_count_for_the_new_day_though_the_stages_were_on_the_screen_before_it_began()
    {
        var (stage, record) = (Tables.dataStage.dic[Ids.FirstStage], Tables.dataBattleRecrodStage.dic[Ids.FirstRecord]);
        int tab = Tables.dataBattleRecrodGroup.m_GroupDic[record.StageGroupID].TabId;
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[stage.StageGroupID]);
            // The record is marked as cleared with all its tasks done, since it is skipped below
            // without having been flown.
            var done = RequestContext.StateOf(context.Account.BattleRecords.GetOrAdd($"{tab}").StageList, record);
            done.Clear = true;
            done.MissionList = [.. done.MissionList.Select(static _ => true)];
        });
        LogIn();
        // The client loads both stages while it is still the old day, so that it holds their old
        // state when the clocks move.
        Hub.SendUserStageGtoupData(stage.StageGroupID, static () => { });
        Hub.SendBattleRecrodTabData(tab);
        Fly(2);
        // Both clocks move together, as client and server each have their own and have to agree on
        // the day.
        Server.Clock = Hub.Clock = static () => Now.AddDays(1);
        // The first round shows that the new day starts at one, the second that entries add up
        // within it, though the client never loads the stages again.
        foreach (int count in new[] { 1, 2 })
        {
            Hub.SendBattleSkip(1, stage.Id, static (_, _) => { });
            Hub.SendBattleRecordSkip(1, record.Id, static (_, _) => { });
            Settle();
            Assert.Equal("", Box.Text);
            Assert.Equal(count, PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN).EntryTo(stage.Id)!.Played);
            Assert.Equal(count, PlayMode.Of(PLAY_DATA.PLAYMODE.BATTLE_RECORD).EntryTo(record.Id)!.Played);
        }
    }
}
