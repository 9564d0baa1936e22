using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>
/// Records, daily battles, stories and licences: what opens them, and what an entry takes. Today is a Wednesday.
/// </summary>
public sealed class OperationTests : ServerTest
{
    [Fact]
    public void All_of_it_opens_for_who_plays_on()
    {
        LogIn();
        var account = Hub.userData;
        Prepare(context =>
        {
            context.Data.Level = Tables.lvAccount.dic.Keys.Max();
            // Each round brings chapters that open others, licences that do, and the ships that licences ask for.
            for (int before = -1, now = 0; now > before; )
            {
                before = now;
                foreach (var licence in Tables.dataLicenseData.list)
                    if (
                        LICENSE_DATA_LIST.IsConditionCheck(licence, context.Data)
                        && !context.Data.LicenseList.Contains($"{licence.Id}")
                        && Tables.dataLicenseStageData.dicGroup[licence.Id].Count > 0
                    )
                        context.Data.LicenseList.Add($"{licence.Id}");
                CampaignAnswers.OpenChapters(context);
                foreach (string id in context.Data.StageGroupStateList.Keys.ToArray())
                {
                    var chapter = Tables.dataStageGroup.m_GroupDic[Utility.ToId(id)];
                    CampaignAnswers.Clear(context, chapter);
                    foreach (var it in chapter.m_Rewards)
                        context.Give(it.RewardType, it.RecordId, it.Stack);
                }
                now = context.Data.StageGroupStateList.Count + context.Data.LicenseList.Count;
            }
            account = context.Data;
        });
        Assert.Equal(Tables.dataStageGroup.m_GroupDic.Count, account.StageGroupStateList.Count);
        Assert.Equal(Tables.dataLicenseData.list.Count, account.LicenseList.Count);
        foreach (var content in Enum.GetValues<UNLOCK_CONTENTS>())
            Assert.True(Tables.ContentsOpen(content, account), $"{content}");
        Assert.All(
            Tables.dataBattleRecordTab.m_Dic.Values,
            it => Assert.True(BATTLE_RECORD_TAB_DATA_LIST.IsOpen(it, account))
        );
        Assert.All(
            Tables.dataBattleRecrodStage.dic.Values,
            it => Assert.True(Utility.IsClearStage(it.UnlockStage, account), $"{it.Id}")
        );
        Assert.All(
            Tables.dataEpicStage.dic.Values,
            it => Assert.True(Utility.IsClearStage(it.UnlockStage, account), $"{it.Id}")
        );
        // Each level of a daily battle waits for the one before, and each battle has its days.
        var daily = Tables.dataDailyBattleStage.dic;
        Assert.All(
            daily.Values,
            it => Assert.True(it.UnlockStage == 0 || daily[it.UnlockStage].StageGroupID == it.StageGroupID)
        );
        Assert.All(Tables.dataDailyBattleGroup.dic.Values, static it => Assert.Contains(true, it.IsOpenDay));
    }

    [Fact]
    public void Whatever_opens_later_is_announced()
    {
        var rows = Tables.dataUnlockContents;
        Assert.Equal(
            Tables
                .dataStageGroup.m_GroupDic.Values.Where(static it =>
                    it.UnlockCode != STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.None
                )
                .Select(static it => it.StageGroupID)
                .Order(),
            rows.list_stgOpen.Select(it =>
                    Tables.dataStage.dic[it.GetValue(UNLOCK_CONTENS_CODE.StageOpen)].StageGroupID
                )
                .Order()
        );
        Assert.Equal(
            Tables.dataEpicGroup.dic.Keys,
            rows.list_epicStgOpen.Select(it =>
                Tables.dataEpicStage.dic[it.GetValue(UNLOCK_CONTENS_CODE.EpicStageOpen)].StageGroupID
            )
        );
    }

    [Theory]
    [InlineData(20, 3, 2, 1, "")]
    [InlineData(20, 1, 2, 1, nameof(Result.SE_MismatchWeekDay))]
    [InlineData(4, 3, 2, 1, nameof(Result.SE_NotOpenedStageGroup))]
    [InlineData(20, 3, 0, 1, nameof(Result.SE_MaxStagePlay))]
    [InlineData(20, 3, 2, 2, nameof(Result.SE_NotPrevStageClear))]
    public void A_daily_battle_has_its_days_and_its_entries(int level, int group, int left, int stage, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            context.Data.DailyData.DailyBattlePlayList[$"{group}"] = 2 - left;
        });
        LogIn();
        var row = Tables.dataDailyBattleStage.dic.Values.First(it => it.StageGroupID == group && it.Level == stage);
        var reply = Ask<S2C_DailyBattleStart>(
            new C2S_DailyBattleStart { RecordID = $"{row.Id}", ShipList = ["11", .. new string[8]] }
        );
        Assert.Equal((refusal, refusal.Length == 0), (Box.Text, reply is not null));
    }

    [Fact]
    public void Daily_battles_pay_both_eras_alike()
    {
        var eras = Tables.dataDailyBattleStage.dicEraGroup;
        foreach (int group in Tables.dataDailyBattleGroup.dic.Keys)
            Assert.Equal(eras[1][group].Select(Terms), eras[2][group].Select(Terms));

        static object Terms(DAILY_BATTLE_STAGE_DATA it) =>
            (it.Level, it.RecommentAP, it.NeedPlayToken, it.RewardAccountExp, it.RewardGroupId, it.GuildExp);
    }

    [Theory]
    [InlineData(1, "11", false, "")]
    [InlineData(2, "91", true, "")]
    [InlineData(2, "91", false, nameof(Result.SE_MismatchStageShip))]
    [InlineData(2, "11", true, nameof(Result.SE_MismatchStageShip))]
    public void Each_era_flies_its_daily_battles_with_its_licence(int era, string ship, bool isLicensed, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Ship, 91, 1);
            if (isLicensed)
                context.Data.LicenseList.Add("2");
        });
        LogIn();
        var stage = Tables.dataDailyBattleStage.dicEraGroup[era][3][0];
        Ask<S2C_DailyBattleStart>(
            new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = [ship, .. new string[8]] }
        );
        Assert.Equal(refusal, Box.Text);
    }

    [Fact]
    public void A_chapter_opens_with_its_level_whatever_has_brought_that()
    {
        var chapter = Tables.dataStageGroup.m_GroupDic[112];
        Prepare(context =>
        {
            context.Data.Level = chapter.UnlockAccountLv - 1;
            context.Data.Exp = Tables.lvAccount.dic[context.Data.Level].NeedExp - 1;
            context.Data.StageGroupStateList["111"].LastStageRecordID = chapter.UnlockValue;
        });
        LogIn();
        Assert.False(Utility.IsUnLockStage(112001));
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        Ask<S2C_DailyBattleStart>(
            new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = ["11", .. new string[8]] }
        );
        Ask<S2C_DailyBattleEnd>(
            new C2S_DailyBattleEnd
            {
                RecordID = $"{stage.Id}",
                Clear = true,
                playTime = 140,
            }
        );
        Assert.True(Utility.IsUnLockStage(112001));
    }

    [Fact]
    public void A_chapter_that_asks_for_less_in_a_new_version_is_open_at_once()
    {
        var chapter = Tables.dataStageGroup.m_GroupDic[112];
        Prepare(context =>
        {
            context.Data.Level = chapter.UnlockAccountLv;
            context.Data.StageGroupStateList["111"].LastStageRecordID = chapter.UnlockValue;
        });
        LogIn();
        Assert.True(Utility.IsUnLockStage(112001));
    }

    [Fact]
    public void A_daily_battle_that_was_won_is_sent_while_entries_last()
    {
        LogInFarOn();
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        var sweep = new C2S_DailyBattle { RecordID = $"{stage.Id}" };
        Assert.Null(Ask<S2C_DailyBattle>(sweep));
        Assert.Equal(nameof(Result.SE_NotStageClear), Box.Text);
        var start = new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = ["11", .. new string[8]] };
        var end = new C2S_DailyBattleEnd
        {
            RecordID = $"{stage.Id}",
            Clear = true,
            playTime = 140,
        };
        Ask<S2C_DailyBattleStart>(start);
        Ask<S2C_DailyBattleEnd>(end);
        // A quick flight takes the entry of the flight that is still under way, which then isn't paid.
        Assert.NotNull(Ask<S2C_DailyBattleStart>(start));
        Assert.NotEmpty(Ask<S2C_DailyBattle>(sweep)!.ExRewardedList);
        Assert.Null(Ask<S2C_DailyBattleEnd>(end));
        Assert.Null(Ask<S2C_DailyBattle>(sweep));
        Assert.Equal(nameof(Result.SE_MaxStagePlay), Box.Text);
        // Bought entries are there at once, for both sides.
        Assert.Equal(0, PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(stage.Id)!.EntriesLeft);
        Assert.NotNull(Ask<S2C_DailyBattleCharge>(new C2S_DailyBattleCharge { RecordID = "3" }));
        Assert.Equal(2, PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(stage.Id)!.EntriesLeft);
        Assert.NotNull(Ask<S2C_DailyBattle>(sweep));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_defeat_in_a_record_or_a_daily_battle_costs_its_fuel(bool isRecord)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[111]);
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

    [Fact]
    public void An_easier_daily_battle_leaves_the_harder_ones_open()
    {
        var stages = Tables.dataDailyBattleStage.dicEraGroup[1][3];
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Account.DailyBattle.GetOrAdd("3").GetEraData(1).StageID = stages[1].Id;
        });
        LogIn();
        Assert.NotNull(Start(stages[0]));
        Assert.NotNull(
            Ask<S2C_DailyBattleEnd>(
                new C2S_DailyBattleEnd
                {
                    RecordID = $"{stages[0].Id}",
                    Clear = true,
                    playTime = 140,
                }
            )
        );
        Assert.NotNull(Start(stages[2]));

        S2C_DailyBattleStart? Start(DAILY_BATTLE_STAGE_DATA stage) =>
            Ask<S2C_DailyBattleStart>(new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = Squad("11") });
    }

    [Fact]
    public void A_quick_daily_battle_brings_what_was_shown_before()
    {
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        Prepare(context =>
        {
            context.Data.Level = 20;
            var era = context.Account.DailyBattle.GetOrAdd("3").GetEraData(stage.Era);
            era.PreReward[$"{stage.Id}"] = [P_RewardData.Of(RewardType.Cash, 0, 123)];
        });
        LogIn();
        var sent = Ask<S2C_DailyBattle>(new C2S_DailyBattle { RecordID = $"{stage.Id}" })!;
        Assert.Equal(123, sent.ExRewardedList.Single().Stack);
        Assert.NotEmpty(sent.DailyData!.GetEraData(stage.Era).PreReward[$"{stage.Id}"]);
    }

    [Theory]
    [InlineData(false, 2, 2, 3, "")]
    [InlineData(false, 1, 2, 3, nameof(Result.SE_MaxStagePlay))]
    [InlineData(false, 2, 1, 3, nameof(Result.SE_ShortPlayToken))]
    [InlineData(false, 2, 2, 2, nameof(Result.SE_NotStageMissionClear))]
    [InlineData(true, 2, 2, 3, "")]
    [InlineData(true, 1, 2, 3, nameof(Result.SE_MaxStagePlay))]
    [InlineData(true, 2, 1, 3, nameof(Result.SE_ShortPlayToken))]
    public void Two_quick_flights_take_an_entry_and_fuel_each(
        bool isRecord,
        int entries,
        int tanks,
        int stars,
        string refusal
    )
    {
        var (stage, record) = (Tables.dataStage.dic[111001], Tables.dataBattleRecrodStage.dic[21101]);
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

    [Theory]
    [InlineData(20, true, "")]
    [InlineData(6, true, nameof(Result.SE_NotPrevStageClear))]
    [InlineData(20, false, nameof(Result.SE_NotPrevStageClear))]
    public void A_record_opens_with_its_mode_and_the_stage_of_the_campaign(int level, bool isCleared, string refusal)
    {
        var stage = Tables.dataBattleRecrodStage.dic[21101];
        Prepare(context =>
        {
            context.Data.Level = level;
            if (isCleared)
                CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[111]);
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
            ShipList = ["11", .. new string[8]],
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
    public void A_story_opens_with_its_stage_and_has_three_entries(int level, int id, bool isCleared, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            if (isCleared)
                CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[111]);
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
    public void The_crystals_of_a_first_story_and_of_its_stars_add_up()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[111]);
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
    public void The_last_flight_earns_the_licence_and_opens_its_chapter()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Ship, 91, 1);
            CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[111]);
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
}
