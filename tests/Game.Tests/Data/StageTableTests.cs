namespace Vimra.Game.Tests;

public class StageTableTests : TableTest
{
    const int LightChapter = 111;
    const int DarkChapter = 121;

    readonly STAGE_GROUP_DATA_LIST chapters;
    readonly STAGE_DATA_LIST stages = new();

    // Stage 4 has no chapter, and the second row of stage 2 doesn't count.
    public StageTableTests()
    {
        Tables["StageGroupData"] = $"""
            StageGroupID,CampaignID,SideType,UnlockCode,StageGroupReward1,RewardType1,Stack1,StageGroupReward2,RewardType2,Stack2
            {LightChapter},1,1,None,5,Cash,20,10,Item,1
            {DarkChapter},1,2,StageClear,,,,,,
            """;
        Tables["StageData"] = $"""
            Id,WaveTable,StageGroupID,StageMissionID,UseShipGroupID,RecommendAP
            1,a,{LightChapter},1_2_3,0,1500
            2,b,{LightChapter},4,5_6,
            3,c,{DarkChapter},1_2,,
            4,d,999,1,,
            2,again,{LightChapter},1,,
            """;
        chapters = Load<STAGE_GROUP_DATA_LIST>();
        stages.Load(chapters);
    }

    [Fact]
    public void Stages_are_found_by_their_chapter() =>
        Assert.Equal([1, 2], stages.dicGroup[LightChapter].Select(static it => it.Id));

    [Theory]
    [InlineData(SideType.LightSide, 2, 4)]
    [InlineData(SideType.DarkSide, 1, 2)]
    public void Stages_and_their_missions_count_for_the_side_of_the_chapter(SideType side, int count, int missions)
    {
        Assert.Equal(count, stages.dicSideStageCnt[side]);
        Assert.Equal(missions, stages.dicSideMissionCnt[side]);
    }

    [Fact]
    public void A_stage_has_its_script_and_its_recommended_power()
    {
        Assert.Equal("a.csv", stages.dic[1].WaveTable);
        Assert.Equal(1500, stages.dic[1].RecommentAP);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "5_6")]
    public void A_stage_can_be_for_some_ships_alone(int stage, string ships) =>
        Assert.Equal(ships, stages.dic[stage].UseShipGroupID);

    [Fact]
    public void A_chapter_has_rewards_for_its_stars()
    {
        Assert.Equal(
            [(5, RewardType.Cash), (10, RewardType.Item)],
            chapters.m_GroupDic[LightChapter].m_Rewards.Select(static it => (it.StageGroupReward, it.RewardType))
        );
        Assert.Empty(chapters.m_GroupDic[DarkChapter].m_Rewards);
    }

    [Fact]
    public void Battle_records_are_counted_by_the_groups_of_their_tab()
    {
        Tables["BattleRecordGroupData"] = """
            GroupId,TabId
            1,11
            2,11
            3,12
            """;
        Tables["BattleRecordStageData"] = """
            Id,GroupID,UnlockStageId
            1,1,0
            2,1,1
            3,2,1
            4,1,2
            5,3,0
            """;
        var groups = Load<BATTLE_RECORD_GROUP_DATA_LIST>();
        var stages = new BATTLE_RECORD_STAGE_DATA_LIST();
        stages.Load(groups);
        Assert.Equal([1, 1, 2, 2], stages.dicTabGroup[11].Select(it => it.StageOder));
        Assert.Equal([2, 3], stages.dicUnlockStage[1]);
        Assert.Equal(1, stages.dic[5].StageOder);
    }

    [Theory]
    [InlineData("2026-12-21", "Is_Mon", true)]
    [InlineData("2026-12-21", "Is_Sun", false)]
    [InlineData("2026-12-26", "Is_Sat", true)]
    [InlineData("2026-12-27", "Is_Sun", true)]
    [InlineData("2026-12-27", "Is_Mon", false)]
    public void Daily_battles_open_by_the_weekday(string date, string openDay, bool isOpen)
    {
        Tables["DailyBattleGroupData"] = $"GroupId,{openDay}\n1,1";
        var groups = Load<DAILY_BATTLE_GROUP_DATA_LIST>();
        Assert.Equal(isOpen, DAILY_BATTLE_STAGE_DATA_LIST.IsDayLock(groups.dic[1], DateTime.Parse(date).AddHours(23)));
    }

    [Fact]
    public void A_licence_is_found_by_what_it_waits_for()
    {
        Tables["LicenseData"] = """
            Id,SideType,EraType,Condition1,Value1,Condition2,Value2
            1,1,1,,,,
            2,1,2,AccountLv,12,StageClear,111005
            12,2,2,StageOpen,111005,,
            """;
        Tables["LicenseStageData"] = """
            Id,LicenseID
            50201,2
            50202,2
            """;
        var licences = Load<LICENSE_DATA_LIST>();
        var stages = Load<LICENSE_STAGE_DATA_LIST>();
        Assert.Equal(2, licences.GetData(SideType.LightSide, "111005", UNLOCK_CONTENS_CODE.StageClear)?.Id);
        Assert.Null(licences.GetData(SideType.DarkSide, "111005", UNLOCK_CONTENS_CODE.StageClear));
        Assert.Null(licences.GetData(SideType.All, "111005", UNLOCK_CONTENS_CODE.StageClear));
        Assert.Equal(2, licences.m_FTUEData?.Id);
        Assert.Equal(50202, stages.GetLastRecordID(2));
        Assert.Equal(0, stages.GetLastRecordID(3));
    }

    [Theory]
    [InlineData(1, 0, 10)]
    [InlineData(2, 0, 20)]
    [InlineData(1, 2, 12)]
    [InlineData(1, 3, 13)]
    [InlineData(1, 9, 13)]
    [InlineData(1, -1, 10)]
    [InlineData(3, 2, null)]
    public void Enemies_over_a_planet_grow_with_the_help_it_has_had(int era, int cleared, int? hp)
    {
        Tables["PlanetSupportEnemyLevelData"] = """
            Id,SideType,MissionClearCount,EnemyLevel_Sequel,EnemyLevel_Classic,RecommendAP
            1,1,0,5,1,100
            2,1,1,6,2,200
            3,1,2,7,3,300
            4,1,3,8,4,400
            """;
        Tables["PlanetSupportEnemyAbilityData"] = """
            EnemyLevel,SideType,EraType,hp
            1,1,1,10
            2,1,1,11
            3,1,1,12
            4,1,1,13
            5,1,2,20
            """;
        var levels = Load<PLANET_SUPPORT_ENEMY_LEVEL_DATA_LIST>();
        var abilities = Load<PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST>();
        Assert.Equal(hp, levels.GetAbilityData(SideType.LightSide, era, cleared, abilities)?.hp);
        Assert.Null(levels.GetAbilityData(SideType.DarkSide, era, cleared, abilities));
    }

    [Fact]
    public void Drops_stand_in_groups_with_the_chance_of_their_head()
    {
        Tables["ItemDropData"] = """
            Id,GroupId,Type,Client_Rate,RewardType,IS_Follows
            10,1,0,600000,0,0
            11,1,1,30,Score,2
            12,1,2,70,Money,0
            21,2,1,5,Item,1
            11,2,1,5,Item,1
            """;
        var drops = Load<ITEM_DROP_DATA_LIST>();
        Assert.Equal(600000, drops.dicGroup[1].Client_Rate);
        Assert.Equal(10, drops.dicGroup[1].Id);
        Assert.Equal([11, 12], drops.dicGroup[1].list);
        Assert.Equal(0, drops.dicGroup[2].Client_Rate);
        Assert.Single(drops.dicGroup[2].list);
        Assert.True(drops.dic[11].IS_Follows);
    }
}
