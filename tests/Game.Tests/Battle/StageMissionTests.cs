/*
 * Checks the two sorts of goals that StageManager keeps: the missions for the stars and the single
 * task that clears a stage. For the stars, Mission puts one mission alone into the list, and the
 * tests then change a tally, the time or the sortie and read its state. For the task, a test sets
 * it by id and calls ClearMissionCheck, which moves it on. The constructor opens the battle first,
 * as all of this needs a StageManager.
 */
using static Vimra.Game.QUEST_DATA_LIST;
using ClearType = Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST.ClearType;
using MissionState = Vimra.Game.StageManager.MissionState;

namespace Vimra.Game.Tests;

public sealed class StageMissionTests : BattleRig
{
    /// <summary>
    /// The test framework makes a new object for each case, so each one starts with a battle of its
    /// own.
    /// </summary>
    public StageMissionTests() => Open();

    static StageManager Stage => Battle.mgrStage;

    static StageManager.StageMission Mission(CODE code, string value, int count)
    {
        var mission = new StageManager.StageMission
        {
            m_MissionData = new()
            {
                MissionCode = code,
                MissionValue = value,
                MissionCount = count,
            },
        };
        // The first check can already decide a mission, as it does for those about the ships of
        // the sortie. The list is emptied so that no mission of the stage is counted along with
        // this one.
        mission.m_MissionState = Stage.StageMissionFirstCheck(mission);
        Stage.m_MissionList.Clear();
        Stage.m_MissionList.Add(mission);
        return mission;
    }

    /// <summary>
    /// The value names the kinds that count, joined by underscores, and 0 stands for any. Kills of
    /// kind 7 therefore fill 7_8 but not 8_9, even with 9 of 5. A mission to stay under a count
    /// allows 3 crashes of 3 and fails at the fourth.
    /// </summary>
    [Theory]
    [InlineData(CODE.EnemyKill, "0", 5, 5, MissionState.NowComplete)]
    [InlineData(CODE.EnemyKill, "7_8", 5, 5, MissionState.NowComplete)]
    [InlineData(CODE.EnemyKill, "8_9", 5, 9, MissionState.InProgress)]
    [InlineData(CODE.CrashCount, "0", 3, 2, MissionState.InProgress)]
    [InlineData(CODE.UnderCrashCount, "0", 3, 3, MissionState.InProgress)]
    [InlineData(CODE.UnderCrashCount, "0", 3, 4, MissionState.Fail)]
    public void Kills_and_crashes_count(CODE code, string value, int wanted, int done, MissionState state)
    {
        var mission = Mission(code, value, wanted);
        var tally = code == CODE.EnemyKill ? Battle.DestroyList : Battle.CrashList;
        for (int i = 1; i <= done; i++)
        {
            // The tally grows by one with a check after each, as a mission can change its state in
            // the middle of the row.
            tally["7"] = i;
            Stage.MissionCountCheck(code);
        }
        Assert.Equal(state, mission.m_MissionState);
    }

    [Theory]
    [InlineData(61, MissionState.InProgress, 61)]
    [InlineData(59.5f, MissionState.Fail, 60)]
    public void Time_that_is_left_counts_until_it_is_too_little(float left, MissionState state, int count)
    {
        var mission = Mission(CODE.StageTimeCheck, "0_60", 0);
        Stage.TimeMissionCheck(90);
        Stage.TimeMissionCheck(left);
        // More time than before must not revive a mission that has failed. At 59.5 it fails with
        // its count rounded up to 60 and keeps that, while at 61 it goes on and the count follows
        // to 80.
        Stage.TimeMissionCheck(80);
        Assert.Equal(state, mission.m_MissionState);
        Assert.Equal(state == MissionState.Fail ? count : 80, mission.m_MissionCount);
    }

    [Fact]
    public void A_press_on_the_stars_tells_how_far_their_missions_are()
    {
        var panel = Battle.mgrUI.status.uiStageMission;
        Mission(CODE.EnemyKill, "0", 2);
        Assert.False(panel.m_Obj.IsActive);
        Battle.mgrUI.status.ClickMission();
        foreach (var (kills, told, star) in new[] { (1, "1/2", "icon_star_02"), (2, "Done", "icon_star_01") })
        {
            Battle.DestroyList["7"] = kills;
            Stage.MissionCountCheck(CODE.EnemyKill);
            Assert.Equal(told, panel.m_MissionStates[0].Value);
            Assert.Equal(star, panel.m_Stars[0].img.SpriteName);
        }
        // Sixty steps make a second, so the panel has closed by itself within five.
        Step(5 * 60);
        Assert.False(panel.m_Obj.IsActive);
    }

    [Fact]
    public void Ships_of_the_sortie_decide_before_the_battle()
    {
        int[] sortie = PLAY_DATA.ins.PLAY_SHIP;
        int group = PLAY_DATA.ins.dataShip.dic[sortie[0]].ShipGroupId;
        Assert.Equal(MissionState.NowComplete, Mission(CODE.EnterShip, $"{group}", 1).m_MissionState);
        // Both groups are wanted and no ship of the sortie is of group 999, so one match isn't
        // enough.
        Assert.Equal(MissionState.Fail, Mission(CODE.EnterShip, $"{group}_999", 2).m_MissionState);
        Assert.Equal(MissionState.Fail, Mission(CODE.EnterShipCount, "2", 0).m_MissionState);
        // Emptying a place leaves two ships, which is what the mission asks for. The array is the
        // one that the battle reads, so no other call is needed before the next mission is made.
        sortie[2] = -1;
        Assert.Equal(MissionState.NowComplete, Mission(CODE.EnterShipCount, "2", 0).m_MissionState);
    }

    [Fact]
    public void One_task_at_a_time_clears_a_stage()
    {
        Stage.SetStageClearMission(1);
        var first = Stage.m_StageClearMission;
        // The first task stays in force. Neither a second one nor one for a wave may replace it,
        // so the type is still that of task 1.
        Stage.SetStageClearMission(2);
        Stage.SetStageWaveClearMission(2);
        Assert.Same(first, Stage.m_StageClearMission);
        Assert.False(Stage.IsWaveMission());
        Assert.Equal(ClearType.DESTROY_ENEMY, Stage.GetClearType());
    }

    [Fact]
    public void The_way_to_a_goal_ends_with_its_time()
    {
        // Forty seconds, from the first tick of the clock.
        Stage.SetStageClearMission(2);
        // This first check starts the clock. After 39 seconds the task is still open, and after 41
        // the next check finds its forty seconds over.
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Step(39 * 60);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.False(Stage.IsStageMissionClear());
        Step(2 * 60);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.True(Stage.IsStageMissionClear());
    }

    // To the far buoy it is a way, and without one a time.
    [Theory]
    [InlineData(2, "40.0 m")]
    [InlineData(11, "120.0 s")]
    public void What_is_left_is_told_as_what_it_is(int mission, string left)
    {
        Stage.SetStageClearMission(mission);
        // The check also writes the text, so it has to run before the text is read.
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.Equal(left, Battle.mgrUI.m_UIClearMission!.m_MissionCntText.Value);
    }
}
