/*
 * Checks how stages are tied to chapters, sides, rewards and opening days. The constructor writes
 * and loads the chapters first and hands them to stages.Load, since a stage takes its side from
 * its chapter. Operations follow the same pattern in LoadOperations, with groups loaded before
 * their stages. Daily battles are tested on a table with one weekday column.
 */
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
        // Rewards stand in numbered sets of three columns. The dark chapter leaves them empty and
        // must get an empty list, not rewards of 0.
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

    /// <summary>
    /// Missions are the numbers between underscores: 1_2_3 and 4 make 4 for the light side. Had the
    /// repeated row of stage 2 counted, that side would have 3 stages and 5 missions.
    /// </summary>
    [Theory]
    [InlineData(SideType.LightSide, 2, 4)]
    [InlineData(SideType.DarkSide, 1, 2)]
    public void Stages_and_their_missions_count_for_the_side_of_the_chapter(SideType side, int count, int missions)
    {
        Assert.Equal(count, stages.dicSideStageCnt[side]);
        Assert.Equal(missions, stages.dicSideMissionCnt[side]);
    }

    /// <summary>
    /// The cell has the bare name "a", and reading adds ".csv" to it.
    /// </summary>
    [Fact]
    public void A_stage_has_its_script_and_its_recommended_power()
    {
        Assert.Equal("a.csv", stages.dic[1].WaveTable);
        Assert.Equal(1500, stages.dic[1].RecommentAP);
    }

    /// <summary>
    /// A 0 in the cell means no restriction and is read as an empty text, so callers need not tell
    /// 0 from empty.
    /// </summary>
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

    /// <summary>
    /// Loads groups before stages, because a stage row names its group but not its tab.
    /// </summary>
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

    /// <summary>
    /// Stage 4 belongs to group 1 but gets 2, because group 2 has turned up in the tab before it.
    /// The count starts again in another tab, so stage 5 has 1. The order of the rows therefore
    /// matters.
    /// </summary>
    [Fact]
    public void A_stage_of_an_operation_has_the_number_of_groups_up_to_it_in_its_tab()
    {
        var stages = LoadOperations();
        Assert.Equal([1, 1, 2, 2], stages.dicTabGroup[11].Select(static it => it.StageOder));
        Assert.Equal(1, stages.dic[5].StageOder);
    }

    /// <summary>
    /// One stage can open several, also in different groups: stages 2 and 3 both wait for stage 1.
    /// The lists hold ids, not rows.
    /// </summary>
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
        // The table has the column of one day, so asking on another day finds no mark and gives
        // false. IsDayLock answers true when the group is open. The 23 hours check that the day
        // lasts until late evening; Sunday has cases of its own, since DayOfWeek begins with it at
        // 0.
        Tables["DailyBattleGroupData"] = $"GroupId,{openDay}\n1,1";
        var groups = Load<DAILY_BATTLE_GROUP_DATA_LIST>();
        Assert.Equal(isOpen, DAILY_BATTLE_STAGE_DATA_LIST.IsDayLock(groups.dic[1], DateTime.Parse(date).AddHours(23)));
    }
}
