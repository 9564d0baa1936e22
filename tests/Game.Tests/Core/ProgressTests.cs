/*
 * Checks which stages are open, which one is current, and what is remembered about them, on the
 * small campaigns of the base class. `Open` and `Clear` write the progress as the server would
 * send it, into `Hub.userData`, while the `SetClear...` methods change what the registry itself
 * remembers. Some tests add tables of their own and have to load them before they ask. Others
 * check single rules by their limits: the hours of a gift and the power of a squad.
 */
using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The progress of an account in its stages.</summary>
public sealed class ProgressTests : ProgressTest
{
    /// <summary>
    /// No chapter is in the account's list yet, not even the first, so -1 stands for no stage.
    /// </summary>
    [Fact]
    public void Before_the_first_chapter_opens_there_is_no_current_stage() =>
        Assert.Equal(-1, Utility.GetCurStage(SideType.LightSide));

    [Fact]
    public void Each_side_begins_with_its_first_stage()
    {
        Open(Normal);
        Open(Dark);
        Assert.Equal(111, Utility.GetCurStage(SideType.LightSide));
        Assert.Equal(131, Utility.GetCurStage(SideType.DarkSide));
    }

    /// <summary>
    /// After 111 comes 112. Stage 113 is the last of its chapter, and 211 behind it belongs to a
    /// chapter that the account doesn't have, so 113 stays current.
    /// </summary>
    [Theory]
    [InlineData(111, 112)]
    [InlineData(113, 113)] // the next chapter is closed
    public void The_stage_behind_the_last_cleared_one_is_the_current_one(int cleared, int current)
    {
        Clear(cleared);
        Assert.Equal(current, Utility.GetCurStage(SideType.LightSide));
    }

    [Fact]
    public void Harder_chapters_do_not_change_the_current_stage()
    {
        Clear(111);
        // Stage 121 is of level 2, and 111 opens it as well. Only level 1 counts, so the answer is
        // still 112.
        Clear(121);
        Assert.Equal(112, Utility.GetCurStage(SideType.LightSide));
    }

    [Fact]
    public void The_current_stage_goes_on_into_the_next_campaign()
    {
        Clear(113);
        Clear(121);
        // With chapter 21 open, 211 follows 113. Once 212 is cleared too, nothing comes behind it,
        // and it stays current itself.
        Open(Second);
        Assert.Equal(211, Utility.GetCurStage(SideType.LightSide));
        Clear(212);
        Assert.Equal(212, Utility.GetCurStage(SideType.LightSide));
    }

    /// <summary>
    /// Stage 111 is cleared, so 112 is open and 113 is not. The way is followed from its start and
    /// ends before the first closed stage: "113_111" leads nowhere, though 111 is open. Stage 999,
    /// which has no row, is passed over.
    /// </summary>
    [Theory]
    [InlineData("111_112_113", "", "112")]
    [InlineData("111_112_113", "113", "113")] // the player stands there
    [InlineData("999_111_113", "", "111")]
    [InlineData("113_111", "", "")]
    [InlineData("0", "113", "0")] // wherever the player is
    public void A_way_to_several_stages_leads_as_far_as_they_are_open(string stages, string current, string furthest)
    {
        Clear(111);
        Assert.Equal(furthest, PLAY_DATA.FurthestStage(stages, current));
    }

    [Fact]
    public void Harder_levels_are_new_until_the_account_has_looked_at_them()
    {
        // The id of the account is part of the stored name, so it must be set before anything is
        // noted. For the same reason "u2" doesn't find what "u1" has seen.
        Hub.userData._id = "u1";
        var hard = Data.dataStageGroup.m_GroupDic[Hard];
        Assert.True(Data.IsStageGroupUnLock(Data.dataStageGroup.m_GroupDic[Normal]));
        Assert.False(Data.IsStageGroupUnLock(hard));
        Data.SetStageGroupUnLock(hard);
        Assert.True(Data.IsStageGroupUnLock(hard));
        // Stored settings have this name.
        Assert.True(Preferences.Has("u1_1_LightSide_StageGroupUnLock_2"));
        Hub.userData._id = "u2";
        Assert.False(Data.IsStageGroupUnLock(hard));
    }

    [Fact]
    public void Levels_of_an_event_stay_known_too()
    {
        Assert.False(Data.IsEventStageLevelUnlock("e5", SideType.DarkSide, 3));
        Data.SetEventStageLevelUnLock("e5", SideType.DarkSide, 3);
        Assert.True(Data.IsEventStageLevelUnlock("e5", SideType.DarkSide, 3));
    }

    [Fact]
    public void Clearing_a_stage_clears_those_before_it()
    {
        // Stage 112 names 111 in `UnlockStage`, and 111 names 0, where the way back ends.
        Data.SetClearStage(112);
        Assert.Equal([111, 112], Data.m_ClearStage.Order());
    }

    // The stage to which the campaign's screen comes back, for the campaign, the side and the level
    static int WayBack => Data.END_STAGE_ID[(1, SideType.LightSide, 1)];

    [Fact]
    public void The_way_back_to_a_stage_ends_when_it_is_cleared()
    {
        Data.SetEndStage(Normal, 112);
        // Clearing some other stage leaves the way back alone. Only 112 itself sets it to 0.
        Data.SetClearStage(999);
        Assert.Equal(112, WayBack);
        Data.SetClearStage(112);
        Assert.Equal(0, WayBack);
    }

    [Fact]
    public void A_stage_that_is_flown_once_more_is_again_the_one_to_come_back_to()
    {
        // Stage 112 is already cleared before it is set as the one to come back to, so the second
        // clearing is a repeat and must not end the way back.
        Data.SetClearStage(112);
        Data.SetEndStage(Normal, 112);
        Data.SetClearStage(112);
        Assert.Equal(112, Data.CUR_END_STAGE_ID[(1, SideType.LightSide)]);
    }

    [Fact]
    public void Daily_battles_open_era_by_era()
    {
        // Four levels of the first era and two of the second
        Tables["DailyBattleStageData"] = """
            Id,StageGroupID,Era_Type,UnlockStage
            1,7,1,0
            2,7,1,1
            3,7,1,2
            4,7,1,3
            5,7,2,0
            6,7,2,5
            """;
        Data.LoadTables();
        // Clearing 2 opens 3, while 4 waits for 3 and 6 for 5. Stages 1 and 5 need none before
        // them, so they are open even without the battle. Number 7 has no row and stays closed.
        Data.SetClearDailyBattleStage(2);
        // The battle itself is still closed.
        Assert.Equal([1, 5], Enumerable.Range(1, 7).Where(Utility.IsUnLockDailyBattleStage));
        // The key is the `StageGroupID` of the rows; its entry opens the battle.
        Hub.DailyBattle["7"] = new();
        Assert.Equal([1, 2, 3, 5], Enumerable.Range(1, 7).Where(Utility.IsUnLockDailyBattleStage));
    }

    [Fact]
    public void Event_stages_open_tier_by_tier()
    {
        Tables["EventStageData"] = """
            Id,EventStageGroupID,LevelType,PreviousStage,UnlockStage
            1,9,1,1,0
            2,9,1,2,1
            3,9,2,1,1
            4,9,2,2,3
            """;
        Data.LoadTables();
        // Stage 3 begins the second tier and needs 1, which comes before 2. Stage 4 waits for 3,
        // and 5 has no row.
        Data.SetClearEventStage(2);
        Assert.Equal([1, 2, 3], Enumerable.Range(1, 5).Where(Utility.IsUnLockEventStage));
    }

    /// <summary>
    /// The hour of the end is already outside, as 14:00 shows. From 22 to 2, a gift taken at 23:00
    /// still counts at 01:00 of the next date, but one taken at 01:00 doesn't count for the hours
    /// that begin that evening.
    /// </summary>
    [Theory]
    [InlineData(12, 14, "2030-05-02 13:30", "2030-05-02 12:10", false)]
    [InlineData(12, 14, "2030-05-02 13:30", "2030-05-02 11:59", true)]
    [InlineData(12, 14, "2030-05-02 14:00", "2030-05-02 02:00", false)]
    // Hours over midnight
    [InlineData(22, 2, "2030-05-02 23:00", "2030-05-02 01:00", true)]
    [InlineData(22, 2, "2030-05-02 23:00", "2030-05-02 22:30", false)]
    [InlineData(22, 2, "2030-05-02 01:00", "2030-05-01 23:00", false)]
    [InlineData(22, 2, "2030-05-02 01:00", "2030-05-01 21:00", true)]
    public void A_gift_can_be_taken_once_in_its_hours(int begin, int end, string now, string taken, bool isOpen) =>
        Assert.Equal(isOpen, CDefine.CheckLoginTimeEvent(Date(now), begin, end, Date(taken)));

    static DateTime Date(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// The rates are percentages of the recommended 1000, which gives limits at 600, 800, 1200 and
    /// 1500. A power exactly at a limit belongs to the easier level: 599 gives 5, and 600 gives 4.
    /// </summary>
    [Theory]
    [InlineData(599, 5)]
    [InlineData(600, 4)]
    [InlineData(800, 3)]
    [InlineData(1199, 3)]
    [InlineData(1200, 2)]
    [InlineData(1500, 1)]
    public void A_stage_is_harder_for_a_squad_with_less_than_the_recommended_power(float power, int level)
    {
        const float Recommended = 1000;
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,RecommendAPRate1,60
            2,RecommendAPRate2,80
            3,RecommendAPRate4,120
            4,RecommendAPRate5,150
            """;
        Data.dataSystem.Init();
        Assert.Equal(level, Utility.GetLOD(Recommended, power));
    }
}
