/*
 * Checks the tasks that clear a stage and the clock that limits it. The battle is opened for each
 * test, and most tests hand the stage manager a task from Tasks and then call ClearMissionCheck
 * themselves, with time passing in between. The first check of a timed task starts its clock, so a
 * test that waited before it would measure nothing.
 */
using ClearType = Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST.ClearType;
using MissionState = Vimra.Game.StageManager.MissionState;

namespace Vimra.Game.Tests;

/// <summary>The task that clears a stage, and its time.</summary>
public sealed class StageTaskTests : BattleRig
{
    public StageTaskTests() => Open();

    static StageManager Stage => Battle.mgrStage;

    [Fact]
    public void One_task_at_a_time_clears_a_stage()
    {
        // The first task is kept. Neither a second one nor one for a wave takes its place, so the
        // kind asked for at the end is still that of this task.
        Stage.SetStageClearMission(Tasks.ClearTheWay);
        var first = Stage.m_StageClearMission;
        Stage.SetStageClearMission(Tasks.ReachTheFarBuoy);
        Stage.SetStageWaveClearMission(Tasks.ReachTheFarBuoy);
        Assert.Same(first, Stage.m_StageClearMission);
        Assert.False(Stage.IsWaveMission());
        Assert.Equal(ClearType.DESTROY_ENEMY, Stage.GetClearType());
    }

    [Fact]
    public void The_way_to_a_goal_ends_with_its_time()
    {
        Stage.SetStageClearMission(Tasks.ReachTheFarBuoy);
        // The clock begins with this check.
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        // Stops one second short of the goal. The two seconds after it lead one second past it.
        Pass(Tasks.SecondsToBuoy - 1);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.False(Stage.IsStageMissionClear());
        Pass(2);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.True(Stage.IsStageMissionClear());
    }

    [Fact]
    public void The_goal_is_marked_on_the_second_half_of_the_way()
    {
        Foes.Make(0, 900, static it => it.id == Tasks.Buoy);
        Stage.SetStageClearMission(Tasks.ReachTheFarBuoy);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        var mark = Battle.mgrUI.status.distancePoint;
        Assert.False(mark.obj.IsActive);
        Pass(Tasks.SecondsToBuoy / 2 + 1);
        AssertMarked();
        // Together with the first wait this stays just short of the goal, so the mark is tested
        // near both ends of the second half.
        Pass(Tasks.SecondsToBuoy / 2 - 2);
        AssertMarked();

        void AssertMarked()
        {
            Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
            var ship = Lead.tran.Position;
            // Overwrites the position with its place on the screen, which makes it comparable with
            // the mark's.
            Battle.mgrCon.ConvertVecScreen(ref ship);
            Assert.True(mark.obj.IsActive);
            // The mark stands well above the ship, where that flies to.
            Assert.InRange(mark.rect.Anchored.Y, ship.Y + 100, float.MaxValue);
        }
    }

    /// <param name="past">The waves since the last one: 1 when its enemies are gone.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Holding_out_in_the_last_wave_completes_the_task(int past)
    {
        // Waves are counted from 0, so the last one is BattleWaves - 1. With 1 added, the number
        // is already past the end, and the task must still be completed.
        Battle.mgrWave.cur = WaveManager.BattleWaves - 1 + past;
        Stage.SetStageWaveClearMission(Tasks.BehindLowtown);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        var task = Stage.m_StageWaveClearMission!;
        // Shortened after the first check has started the clock, so that two frames are enough to
        // outlast it.
        task.m_MissionTime = 0.01;
        Step(2);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        Assert.Equal(MissionState.NowComplete, task.m_MissionState);
    }

    [Fact]
    public void Time_that_is_gained_before_the_clock_starts_is_added_to_it()
    {
        Begin();
        var status = Battle.mgrUI.status;
        Battle.is_play = false;
        status.TimeInit();
        status.AddTime(10);
        // These two seconds must not be taken from the clock while the battle stands. If they
        // were, it would miss the expected time by more than the tolerance of 1.
        Pass(2);
        Battle.is_play = true;
        Step(2);
        Assert.Equal(PLAY_DATA.ins.COMMON_STAGE_DATA!.TimeLimit + 10, status.curTime, 1f);
    }

    [Fact]
    public void The_distance_to_a_goal_has_a_decimal()
    {
        Stage.SetStageClearMission(Tasks.ReachTheFarBuoy);
        Stage.ClearMissionCheck(ClearType.GOAL_DISTANCE);
        // Nothing of the way is flown yet, so the whole 40 metres are shown, with the zero after
        // the point.
        var goal = Battle.mgrUI.m_UIClearMission!;
        Assert.Equal("On the way", goal.m_TitleTxt.Value);
        Assert.Equal("40.0 m", goal.m_MissionCntText.Value);
    }

    [Fact]
    public void A_task_that_begins_anew_is_counted_from_its_start()
    {
        Stage.SetStageWaveClearMission(Tasks.LetTheirLinesMiss);
        Stage.ClearMissionCheck(ClearType.EVADE_PROJECTILE);
        var told = Battle.mgrUI.m_UIClearMission!.m_MissionCntText;
        Assert.Equal("1/5", told.Value);
        // Unlike a stage's task, a wave's task can be set again. The shown number goes back to 0
        // at once, before any further check.
        Stage.SetStageWaveClearMission(Tasks.LetTheirLinesMiss);
        Assert.Equal("0/5", told.Value);
    }
}
