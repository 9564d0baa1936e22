namespace Vimra.Game.Tests;

/// <summary>The tables of stages, of the campaign and of other battles.</summary>
public sealed class StageTableTests : TableTest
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

    BATTLE_RECORD_STAGE_DATA_LIST LoadOperations()
    {
        // Tab 11 has two groups, with three stages and one; tab 12 has one of each.
        Tables["BattleRecordGroupData"] = TableOf("GroupId=1 TabId=11", "GroupId=2 TabId=11", "GroupId=3 TabId=12");
        Tables["BattleRecordStageData"] = TableOf(
            "Id=1 GroupID=1 UnlockStageId=0",
            "Id=2 GroupID=1 UnlockStageId=1",
            "Id=3 GroupID=2 UnlockStageId=1",
            "Id=4 GroupID=1 UnlockStageId=2",
            "Id=5 GroupID=3 UnlockStageId=0"
        );
        var stages = new BATTLE_RECORD_STAGE_DATA_LIST();
        stages.Load(Load<BATTLE_RECORD_GROUP_DATA_LIST>());
        return stages;
    }

    [Fact]
    public void A_stage_of_an_operation_has_the_number_of_groups_up_to_it_in_its_tab()
    {
        var stages = LoadOperations();
        Assert.Equal([1, 1, 2, 2], stages.dicTabGroup[11].Select(static it => it.StageOder));
        Assert.Equal(1, stages.dic[5].StageOder);
    }

    [Fact]
    public void Operations_are_found_by_the_stage_that_opens_them() =>
        Assert.Equal([2, 3], LoadOperations().dicUnlockStage[1]);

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

    const int Opener = 111005;

    // Licences, by their conditions
    const int ForAll = 1;
    const int ForClear = 2;
    const int ForOpening = 12;

    LICENSE_DATA_LIST LoadLicences()
    {
        Tables["LicenseData"] = $"""
            Id,SideType,EraType,Condition1,Value1,Condition2,Value2
            {ForAll},1,1,,,,
            {ForClear},1,2,AccountLv,12,StageClear,{Opener}
            {ForOpening},2,2,StageOpen,{Opener},,
            """;
        return Load<LICENSE_DATA_LIST>();
    }

    [Theory]
    [InlineData(SideType.LightSide, ForClear)]
    [InlineData(SideType.DarkSide, null)]
    [InlineData(SideType.All, null)]
    public void A_licence_is_found_by_the_stage_whose_clear_it_waits_for(SideType side, int? licence) =>
        Assert.Equal(licence, LoadLicences().GetData(side, $"{Opener}", UNLOCK_CONTENS_CODE.StageClear)?.Id);

    [Fact]
    public void The_late_licence_of_the_light_side_is_the_one_that_statistics_tell_of() =>
        Assert.Equal(ForClear, LoadLicences().m_FTUEData?.Id);

    [Theory]
    [InlineData(ForClear, 50202)]
    [InlineData(3, 0)] // it has no stages
    public void The_last_stage_of_a_licence_earns_it(int licence, int stage)
    {
        Tables["LicenseStageData"] = TableOf($"Id=50201 LicenseID={ForClear}", $"Id=50202 LicenseID={ForClear}");
        Assert.Equal(stage, Load<LICENSE_STAGE_DATA_LIST>().GetLastRecordID(licence));
    }

    const int Classic = 1;
    const int Sequel = 2;

    /// <summary>The hull of enemies over a planet of Solace; null if the tables have none for them.</summary>
    float? HullOverPlanet(SideType side, int era, int cleared)
    {
        Tables["PlanetSupportEnemyLevelData"] = """
            Id,SideType,MissionClearCount,EnemyLevel_Sequel,EnemyLevel_Classic,RecommendAP
            1,1,0,5,1,100
            2,1,1,6,2,200
            3,1,2,7,3,300
            4,1,3,8,4,400
            """;
        Tables["PlanetSupportEnemyAbilityData"] = $"""
            EnemyLevel,SideType,EraType,hp
            1,1,{Classic},10
            2,1,{Classic},11
            3,1,{Classic},12
            4,1,{Classic},13
            5,1,{Sequel},20
            """;
        var levels = Load<PLANET_SUPPORT_ENEMY_LEVEL_DATA_LIST>();
        return levels.GetAbilityData(side, era, cleared, Load<PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST>())?.hp;
    }

    [Theory]
    [InlineData(-1, 10)]
    [InlineData(0, 10)]
    [InlineData(2, 12)]
    [InlineData(3, 13)]
    [InlineData(9, 13)]
    public void Enemies_over_a_planet_grow_with_the_help_it_has_had(int cleared, float hull) =>
        Assert.Equal(hull, HullOverPlanet(SideType.LightSide, Classic, cleared));

    [Fact]
    public void Each_era_has_enemies_of_its_own_over_planets()
    {
        Assert.Equal(20, HullOverPlanet(SideType.LightSide, Sequel, cleared: 0));
        Assert.Null(HullOverPlanet(SideType.LightSide, era: 3, cleared: 2));
        Assert.Null(HullOverPlanet(SideType.DarkSide, Classic, cleared: 0));
    }

    ITEM_DROP_DATA_LIST LoadDrops()
    {
        // The first group has a head without a reward, and two drops; the second has no head.
        Tables["ItemDropData"] = """
            Id,GroupId,Type,Client_Rate,RewardType,IS_Follows
            10,1,0,600000,0,0
            11,1,1,30,Score,2
            12,1,2,70,Money,0
            21,2,1,5,Item,1
            11,2,1,5,Item,1
            """;
        return Load<ITEM_DROP_DATA_LIST>();
    }

    [Fact]
    public void A_group_of_drops_has_the_chance_of_its_head()
    {
        var groups = LoadDrops().dicGroup;
        Assert.Equal(10, groups[1].Id);
        Assert.Equal(600000, groups[1].Client_Rate);
        Assert.Equal([11, 12], groups[1].list);
        Assert.Equal(0, groups[2].Client_Rate);
    }

    [Fact]
    public void Of_two_drops_with_the_same_number_the_first_one_counts()
    {
        var drops = LoadDrops();
        Assert.Equal([21], drops.dicGroup[2].list);
        Assert.Equal(30, drops.dic[11].Client_Rate);
    }

    [Fact]
    public void A_drop_follows_the_ship_if_its_cell_is_not_0() => Assert.True(LoadDrops().dic[11].IS_Follows);
}
