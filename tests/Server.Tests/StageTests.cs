using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Stages of the campaign: who may fly them, and what their end brings.</summary>
public class StageTests : ServerTest
{
    [Theory]
    [InlineData("111001", "11 21 31", null)]
    [InlineData("111001", "", "SE_MismatchStageShip")]
    [InlineData("111001", "11 11", "SE_MismatchStageShip")]
    [InlineData("111001", "11 - - - - - 21", "SE_MismatchStageShip")] // the third squad is still closed
    [InlineData("111001", "- 21", "SE_MismatchStageShip")] // a wing without a leader
    [InlineData("111001", "51", "SE_MismatchStageSide")]
    [InlineData("111001", "12", "SE_NotFoundShip")]
    [InlineData("111002", "11", "SE_NotPrevStageClear")]
    [InlineData("999", "11", "SE_DataMismatchStage")]
    public void Only_an_open_stage_and_an_own_squad_can_be_flown(string stage, string ships, string? reason)
    {
        LogIn();
        var reply = Ask<S2C_StageStart>(new C2S_StageStart { RecordID = stage, ShipList = Squad(ships.Split(' ')) });
        Assert.Equal((reason ?? "", reason is null), (Box.Text, reply is not null));
    }

    [Fact]
    public void A_battle_ends_once_and_only_as_the_one_that_was_begun()
    {
        LogIn();
        var end = FirstStageWon();
        Assert.Null(Ask<S2C_StageEnd>(end));
        StartFirstStage();
        end.ShipList["11"] = new C2S_ShipData
        {
            leader = true,
            hp = 10,
            useSpecial = 2,
        };
        end.DestroyList["101"] = 60;
        (QUEST_DATA_LIST.CODE, string, int)[] tasks =
        [
            (QUEST_DATA_LIST.CODE.SpecialSkillUseCount, "0", 2),
            (QUEST_DATA_LIST.CODE.SurviveShipCount, "2", 1),
            (QUEST_DATA_LIST.CODE.EnemyKill, "0", 5),
        ];
        Tables.dataStage.dic[Ids.FirstStage].StageMissionID = "901_902_903";
        for (int i = 0; i < tasks.Length; i++)
            Tables.dataStageMission.m_Dic[901 + i] = new()
            {
                ID = 901 + i,
                MissionCode = tasks[i].Item1,
                MissionValue = tasks[i].Item2,
                MissionCount = tasks[i].Item3,
            };
        // The report has more probes than there can have been, and all are full of credits.
        end.ProbeList["11"] = 9;
        Tables.dataReward.dicGroup[1301].RemoveAll(static it => it.RewardType != RewardType.Money);
        var reply = Ask<S2C_StageEnd>(end)!;
        Assert.Equal(2, reply.ProbeRewardedList.Count);
        // The client takes the lists in an order of its own: each tells what the player has in the end.
        string credits = $"{Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money}";
        Assert.All(reply.ProbeRewardedList, it => Assert.Equal((RewardType.Money, credits), (it.Type, it.Object)));
        Assert.Contains(reply.RewardedList, it => it.Type == RewardType.Money && it.Object == credits);
        // The second mission wants two ships to survive, and only one has flown.
        Assert.Equal([true, false, true], reply.StageData!.MissionList);
        Assert.Equal((2, 2), (reply.Clear, reply.StageGroupStateData!.TotalStar));
        Assert.Null(Ask<S2C_StageEnd>(end));
        Assert.Equal(nameof(Result.SE_NotPlayingStage), Box.Text);
    }

    [Fact]
    public void An_old_stage_that_is_flown_again_closes_none_of_the_later_ones()
    {
        Prepare(context => CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]));
        LogIn();
        Assert.NotNull(StartFirstStage());
        Ask<S2C_StageEnd>(FirstStageWon());
        Assert.NotNull(Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111010", ShipList = Squad("11") }));
    }

    [Fact]
    public void A_defeat_costs_the_fuel_and_trains_the_ships_and_only_the_first_victory_pays_more()
    {
        LogIn();
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        var (lost, first, second) = (Fly(isWon: false), Fly(isWon: true), Fly(isWon: true));
        int share = Tables.dataSystem.GetInt("StageLoseRewardExp", 0);
        Assert.Equal(
            [(RewardType.ShipExp, stage.Reward_Ship_Exp * share / 100)],
            lost.RewardedList.Select(static it => (it.Type, it.Stack))
        );
        Assert.Empty(lost.ExRewardedList);
        Assert.All([lost, first, second], it => Assert.Equal(stage.NeedPlayToken, it.Pay!.Stack));
        Assert.Equal(3, second.StageData!.DailyPlayCount);
        Assert.Equal(
            (stage.First_RewardGroupId.Split('_').Length, stage.RewardGroupId.Split('_').Length),
            (first.ExRewardedList.Count, second.ExRewardedList.Count)
        );
        Assert.NotEmpty(first.MissionRewardedList);
        Assert.Empty(second.MissionRewardedList);

        S2C_StageEnd Fly(bool isWon)
        {
            StartFirstStage();
            return Ask<S2C_StageEnd>(
                new C2S_StageEnd
                {
                    RecordID = $"{Ids.FirstStage}",
                    Clear = isWon,
                    playTime = 100,
                    ShipList =
                    {
                        ["11"] = new() { leader = true, hp = 10 },
                    },
                }
            )!;
        }
    }

    // The first clear draws from its own groups alone.
    [Fact]
    public void The_first_clear_of_a_stage_brings_all_that_later_ones_do() =>
        Assert.All(
            Tables.dataStage.dic.Values,
            static it => Assert.Empty(it.RewardGroupId.Split('_').Except(it.First_RewardGroupId.Split('_')))
        );

    [Theory]
    [InlineData(-2, 0)]
    [InlineData(1, 1)]
    public void A_flight_uses_an_entry_of_the_day_on_which_it_began(int minutes, int used)
    {
        LogIn();
        var begin = Now.Date.AddDays(1) + RequestContext.DayBegin;
        Server.Clock = () => begin.AddMinutes(minutes);
        StartFirstStage();
        Server.Clock = () => begin.AddMinutes(minutes + 4);
        var reply = Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = $"{Ids.FirstStage}", playTime = 100 })!;
        Assert.Equal(used, reply.StageData!.DailyPlayCount);
    }

    [Fact]
    public void A_quick_flight_gives_up_the_one_under_way_whose_entry_it_may_take()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic.Values.First());
        });
        LogIn();
        Assert.NotNull(StartFirstStage());
        Assert.NotNull(Ask<S2C_BattleSkip>(new C2S_BattleSkip { RecordID = $"{Ids.FirstStage}", Count = 1 }));
        Assert.Null(Ask<S2C_StageEnd>(FirstStageWon()));
        Assert.Equal(nameof(Result.SE_NotPlayingStage), Box.Text);
    }

    [Fact]
    public void Entries_count_for_the_new_day_though_the_stages_were_on_the_screen_before_it_began()
    {
        var (stage, record) = (Tables.dataStage.dic[Ids.FirstStage], Tables.dataBattleRecrodStage.dic[21101]);
        int tab = Tables.dataBattleRecrodGroup.m_GroupDic[record.StageGroupID].TabId;
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[stage.StageGroupID]);
            var done = RequestContext.StateOf(context.Account.BattleRecords.GetOrAdd($"{tab}").StageList, record);
            done.Clear = true;
            done.MissionList = [.. done.MissionList.Select(static _ => true)];
        });
        LogIn();
        Hub.SendUserStageGtoupData(stage.StageGroupID, static () => { });
        Hub.SendBattleRecrodTabData(tab);
        Fly(2);
        Server.Clock = Hub.Clock = static () => Now.AddDays(1);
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
