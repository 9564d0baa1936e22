using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Records, stories and licences: what opens them, and what an entry takes.</summary>
public sealed class OperationTests : ServerTest
{
    [Theory]
    [InlineData(20, true, "")]
    [InlineData(6, true, nameof(Result.SE_NotPrevStageClear))]
    [InlineData(20, false, nameof(Result.SE_NotPrevStageClear))]
    public void A_record_needs_its_level_and_a_stage_of_the_campaign(int level, bool isCleared, string refusal)
    {
        var stage = Tables.dataBattleRecrodStage.dic[21101];
        Prepare(context =>
        {
            context.Data.Level = level;
            if (isCleared)
                CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]);
        });
        LogIn();
        string[] guests =
        [
            .. new[] { SideType.LightSide, SideType.DarkSide }.Select(side =>
                Ask<S2C_RecommendData>(new C2S_RecommendData { Side = side })!.RecommendData!.UserData!._id
            ),
        ];
        var start = new C2S_BattleRecordStageStart
        {
            RecordID = $"{stage.Id}",
            ShipList = Squad("11"),
            // The companion stays after a defeat, and after a look at the other side.
            PartyUserID = guests[0],
            PartyType = EPartyType.Recomm,
        };
        for (int i = 0; i < 3 && refusal.Length == 0; i++)
        {
            Assert.NotNull(Ask<S2C_BattleRecordStageStart>(start));
            Ask<S2C_BattleRecordStageEnd>(new C2S_BattleRecordStageEnd { RecordID = $"{stage.Id}" });
        }
        Assert.Null(Ask<S2C_BattleRecordStageStart>(start));
        Assert.Equal(refusal.Length == 0 ? nameof(Result.SE_MaxStagePlay) : refusal, Box.Text);
    }

    [Theory]
    [InlineData(20, 1, true, "")]
    [InlineData(8, 1, true, "SE_")]
    [InlineData(20, 1, false, nameof(Result.SE_NotPrevStageClear))]
    [InlineData(20, 2, true, nameof(Result.SE_NotPrevStageClear))]
    public void A_story_needs_its_level_and_a_stage_of_the_campaign_and_has_three_entries(
        int level,
        int id,
        bool isCleared,
        string refusal
    )
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            if (isCleared)
                CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]);
        });
        LogIn();
        for (int i = 0; i < 3 && refusal.Length == 0; i++)
        {
            Assert.NotNull(Ask<S2C_EpicStageStart>(new C2S_EpicStageStart { RecordID = $"{id}" }));
            Tables.Begin(new Flight { Mode = PLAY_DATA.PLAYMODE.EPIC, Stage = Tables.dataEpicStage.dic[id] });
            PlayMode.Now.SendStageEnd(false);
            Settle();
            // A lost battle has taken its entry, and the player sees it.
            Assert.Equal(2 - i, PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(id)!.EntriesLeft);
        }
        Assert.Null(Ask<S2C_EpicStageStart>(new C2S_EpicStageStart { RecordID = $"{id}" }));
        Assert.StartsWith(refusal.Length == 0 ? nameof(Result.SE_MaxStagePlay) : refusal, Box.Text);
    }

    [Fact]
    public void Crystals_for_the_first_victory_and_for_stars_of_a_story_add_up()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]);
        });
        LogIn();
        long before = Hub.userData.Cash;
        var end = Fly();
        Assert.Contains(end.DropItemRewardedList, static it => it is { Type: RewardType.Money, Stack: >= 40 });
        List<P_RewardedData> crystals =
        [
            .. end.ExRewardedList.Concat(end.MissionRewardedList).Where(static it => it.Type == RewardType.Cash),
        ];
        Assert.True(crystals.Count > 1);
        Assert.All(crystals, it => Assert.Equal($"{before + crystals.Sum(static one => one.Stack)}", it.Object));
        // A story that is known brings none.
        end = Fly();
        Assert.DoesNotContain(
            end.ExRewardedList.Concat(end.MissionRewardedList),
            static it => it.Type == RewardType.Cash
        );

        S2C_EpicStageEnd Fly()
        {
            Ask<S2C_EpicStageStart>(new C2S_EpicStageStart { RecordID = "1" });
            return Ask<S2C_EpicStageEnd>(
                new C2S_EpicStageEnd
                {
                    RecordID = "1",
                    Clear = true,
                    playTime = 230,
                    ShipList = new()
                    {
                        ["12"] = new() { leader = true, hp = 10 },
                    },
                    DestroyList = new() { ["2823"] = 30 },
                    DropItemList = new() { ["2_2"] = 4 },
                }
            )!;
        }
    }

    [Fact]
    public void The_last_flight_of_a_licence_earns_it_and_opens_its_chapter()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Ship, 91, 1);
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]);
        });
        LogIn();
        var found = new List<P_RewardedData>();
        // The last one can't be the first, and none pays twice.
        foreach (string stage in (string[])["50202", "50200", "50201", "50202", "50200"])
        {
            var squad = new Squads(
                new LicenceSortie(Tables.dataLicenseStageData.dic[Utility.ToId(stage)]).MayFly,
                true
            );
            squad.FillStrongest();
            string[] ships = [.. squad.Leaders.Select(static it => it > 0 ? $"{it}" : "")];
            Ask<S2C_LicenseStageStart>(
                new C2S_LicenseStageStart { RecordID = stage, ShipList = [.. ships, .. new string[9 - ships.Length]] }
            );
            var end = Ask<S2C_LicenseStageEnd>(
                new C2S_LicenseStageEnd
                {
                    RecordID = stage,
                    Clear = true,
                    playTime = 170,
                    DestroyList = new() { ["107"] = 30 },
                    DropItemList = new() { ["2_2"] = 4 },
                }
            );
            found.AddRange(end?.DropItemRewardedList ?? []);
        }
        Assert.Equal(3, found.Count(static it => it.Type == RewardType.Money));
        var account = Ask<S2C_UserData>(new C2S_UserData())!.UserData!;
        Assert.Contains("2", account.LicenseList);
        Assert.Contains("211", account.StageGroupStateList.Keys);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_defeat_in_a_record_or_a_daily_battle_costs_its_fuel(bool isRecord)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[111]);
        });
        LogIn();
        var (record, daily) = (
            Tables.dataBattleRecrodStage.dic[21101],
            Tables.dataDailyBattleStage.dicEraGroup[1][3][0]
        );
        int before = Fuel();
        if (isRecord)
        {
            Ask<S2C_BattleRecordStageStart>(
                new C2S_BattleRecordStageStart { RecordID = $"{record.Id}", ShipList = Squad("11") }
            );
            Ask<S2C_BattleRecordStageEnd>(new C2S_BattleRecordStageEnd { RecordID = $"{record.Id}" });
        }
        else
        {
            Ask<S2C_DailyBattleStart>(new C2S_DailyBattleStart { RecordID = $"{daily.Id}", ShipList = Squad("11") });
            Assert.Empty(Ask<S2C_DailyBattleEnd>(new C2S_DailyBattleEnd { RecordID = $"{daily.Id}" })!.ExRewardedList);
        }
        Assert.Equal(before - (isRecord ? record.NeedPlayToken : daily.NeedPlayToken), Fuel());

        int Fuel() => Ask<S2C_UserData>(new C2S_UserData())!.UserData!.PlayToken;
    }

    [Theory]
    [InlineData(false, 2, 2, 3, "")]
    [InlineData(false, 1, 2, 3, nameof(Result.SE_MaxStagePlay))]
    [InlineData(false, 2, 1, 3, nameof(Result.SE_ShortPlayToken))]
    [InlineData(false, 2, 2, 2, nameof(Result.SE_NotStageMissionClear))]
    [InlineData(true, 2, 2, 3, "")]
    [InlineData(true, 1, 2, 3, nameof(Result.SE_MaxStagePlay))]
    [InlineData(true, 2, 1, 3, nameof(Result.SE_ShortPlayToken))]
    public void Two_quick_flights_take_two_entries_and_the_fuel_of_both(
        bool isRecord,
        int entries,
        int tanks,
        int stars,
        string refusal
    )
    {
        var (stage, record) = (Tables.dataStage.dic[Ids.FirstStage], Tables.dataBattleRecrodStage.dic[21101]);
        int fuel = isRecord ? record.NeedPlayToken : stage.NeedPlayToken;
        Prepare(context =>
        {
            context.Pay(RewardType.PlayToken, context.Data.PlayToken - fuel * tanks);
            P_StageBase flown;
            if (isRecord)
            {
                var group = Tables.dataBattleRecrodGroup.m_GroupDic[record.StageGroupID];
                var tab = context.Account.BattleRecords.GetOrAdd($"{group.TabId}");
                tab.GroupList.GetOrAdd($"{group.GroupId}").DailyPlayCount = group.EnterCount - entries;
                flown = RequestContext.StateOf(tab.StageList, record);
            }
            else
            {
                var state = RequestContext.StateOf(context.Account.Chapters.GetOrAdd("111").StageList, stage);
                state.DailyPlayCount = stage.EnterCount - entries;
                flown = state;
            }
            flown.Clear = true;
            flown.MissionList = [.. Enumerable.Range(1, 3).Select(it => it <= stars)];
        });
        LogIn();
        var reply = Skip(2);
        Assert.Equal((refusal, refusal == ""), (Box.Text, reply is not null));
        if (reply is null)
            return;
        Assert.Equal([2 * fuel], reply.Pay.Select(static it => it.Stack));
        Assert.Equal((2, 2), (reply.RewardedList.Count, reply.ExRewardedList.Count));
        Assert.Null(Skip(1));
        Assert.Equal(nameof(Result.SE_MaxStagePlay), Box.Text);

        S2C_BattleSkipBase? Skip(int count) =>
            isRecord
                ? Ask<S2C_BattleRecordSkip>(new C2S_BattleRecordSkip { RecordID = $"{record.Id}", Count = count })
                : Ask<S2C_BattleSkip>(new C2S_BattleSkip { RecordID = $"{stage.Id}", Count = count });
    }
}
