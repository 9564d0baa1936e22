/*
 * Runs battles on the rig and checks what the display then holds: notices, task panels, marks on
 * enemies and the boss bar. Some tests call a panel directly, while others feed the stage manager
 * and read what reaches the display. A battle has to begin before either, and what shapes it, such
 * as the stage's stars, is set before that. Helpers bring an enemy into the field and give the
 * stage a task that names it, in that order.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Tasks, stars and rounds on the display.</summary>
public sealed class TaskDisplayTests : BattleRig
{
    static UIManager Display => Battle.mgrUI;

    [Fact]
    public void The_rounds_of_a_practice_are_counted()
    {
        SampleBattle.Choose("DAILY_BATTLE:3301");
        Begin();
        var notice = Display.status.wavePrint;
        Until(IsTold, "No round is counted.");
        Assert.Equal("2", notice.txtWaveNum.Value);
        Assert.Equal("", notice.txtWave.Value);
        Assert.Equal("Round", notice.lblComment.txt.Value);

        bool IsTold()
        {
            // The condition does work too: each poll bombs the enemies, so the rounds go on
            // without a fight. The wait ends at the first notice, which is that of round 2.
            Battle.mgrEnemy.AllBomb();
            return notice.lblComment.obj.IsShown;
        }
    }

    [Fact]
    public void A_warning_takes_the_place_of_the_words_about_a_wave()
    {
        Begin();
        var notice = Display.status.wavePrint;
        notice.PrintWave(PLAY_DATA.ins.strWave.dic.Keys.First());
        Pass(1.5);
        // Without this check, the last one would also pass if the words had never come.
        Assert.True(notice.lblComment.obj.IsShown);
        notice.Warning(2000, "");
        Pass(0.1);
        Assert.False(notice.lblComment.obj.IsShown);
    }

    /// <param name="after">
    /// Seconds since the first task was done. Its stamp stays for a second and a half; then it folds for half a second.
    /// </param>
    [Theory]
    [InlineData(1)]
    [InlineData(1.7)]
    public void A_task_that_comes_while_the_last_one_is_shown_follows_it_and_folds_too(double after)
    {
        Begin();
        var panel = Display.m_UIClearMission!;
        panel.UpdateMission(Task("first"), 0, 0, false);
        panel.ClearAni();
        Pass(after);
        panel.UpdateMission(Task("next"), 2, 0, false);
        // Both cases look 2.7 seconds after the first task was done. That one is gone after 1.5 +
        // 0.5 = 2 seconds, so the panel must be showing the next task by then.
        Pass(2.7 - after);
        Assert.True(panel.m_MissionObj!.IsActive);
        Assert.Equal("0/5", panel.m_MissionCntText.Value);
        Assert.True(panel.m_AniObj.IsActive);
        Pass(4);
        Assert.False(panel.m_AniObj.IsActive);

        static StageManager.StageClearMission Task(string value) =>
            new()
            {
                m_MissionData = new()
                {
                    Type = STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_ENEMY,
                    Value = value,
                    Count = 5,
                },
            };
    }

    [Fact]
    public void A_task_that_is_done_while_it_folds_opens_again_for_its_stamp()
    {
        Begin();
        var panel = Display.m_UIClearMission!;
        Battle.mgrStage.SetStageClearMission(Tasks.ClearTheWay);
        Pass(1);
        Assert.Equal(Vector3.One, panel.m_AniObj.LocalScale);
        // The wait stops at the first change of scale, so the task is done in the middle of the
        // fold. A second later its stamp, which stays for a second and a half, must still be
        // there.
        Until(() => panel.m_AniObj.LocalScale != Vector3.One, "It doesn't fold.");
        panel.ClearAni();
        Pass(1);
        Assert.True(panel is { m_AniObj.IsActive: true, m_ClearObj.IsActive: true });
    }

    [Fact]
    public void An_enemy_that_a_task_names_is_framed()
    {
        var enemy = MeetEnemy();
        BeginTask($"{enemy.data_enemy!.id}");
        Assert.True(Battle.mgrStage.CheckMissionEnemy(enemy));
        Assert.True(enemy.m_MissionTarget != null);
        // A named enemy gets a frame instead of the sign at its bar, which serves tasks that count
        // everyone.
        Assert.False(enemy.uiHP!.objQuest.IsActive);
        Display.m_UIMissionTargets!.AllObjectHide();
        Assert.True(enemy.m_MissionTarget == null);
    }

    [Fact]
    public void The_mark_of_a_named_enemy_comes_and_falls_with_it()
    {
        var enemy = MeetEnemy();
        var row = enemy.data_enemy!.Copy();
        // Such ships burn for a while before they are gone.
        row.Grade = ENEMY_DATA.Great;
        BeginTask($"{row.id}");
        // The same enemy enters again with the changed row and a delay, so that the task is
        // already running while it waits.
        enemy.Hide(false);
        enemy.Show(row, new SHOW_ENEMY_DATA { enemy_show_delay = 5 }, false);
        Step(10);
        Assert.Equal(Enemy.ACT.WAIT, enemy.actType);
        Assert.False(IsMarked());
        Until(IsMarked, "It never comes.");
        Assert.True(enemy.IsOnField);
        enemy.Bomb(Lead, isAI: false);
        // The enemy is still shown as it burns, so the mark has gone because of the bomb and not
        // because its enemy vanished.
        Assert.True(enemy.IsShown);
        Assert.False(IsMarked());

        bool IsMarked() =>
            Display.m_UIMissionTargets!.m_MissionTargetObjs.Exists(it => it.m_Enemy == enemy && it.objSign.IsShown);
    }

    [Fact]
    public void Where_a_task_counts_all_enemies_each_has_a_sign()
    {
        var enemy = MeetEnemy();
        BeginTask("0");
        Assert.True(Battle.mgrStage.CheckMissionEnemy(enemy));
        Assert.True(enemy.m_MissionTarget == null);
        Assert.True(enemy.uiHP!.objQuest.IsActive);
    }

    [Fact]
    public void An_enemy_that_a_task_does_not_name_is_not_pointed_out()
    {
        var enemy = MeetEnemy();
        BeginTask("1");
        Assert.False(Battle.mgrStage.CheckMissionEnemy(enemy));
        Assert.True(enemy.m_MissionTarget == null);
        Assert.False(enemy.uiHP!.objQuest.IsActive);
    }

    /// <summary>
    /// Begins the battle itself, so callers don't. The enemy it returns has its data, whose id the
    /// tests read.
    /// </summary>
    static Enemy MeetEnemy()
    {
        Begin();
        Until(static () => Battle.mgrEnemy.list.Exists(IsThere), "Nobody comes.");
        return Battle.mgrEnemy.list.Find(IsThere)!;

        static bool IsThere(Enemy it) =>
            it is { IsOnField: true, is_target_doing: true, is_damage_doing: true, data_enemy: not null };
    }

    /// <param name="enemies">The ids of the enemies that count; "0" for all.</param>
    static void BeginTask(string enemies)
    {
        const int Id = 99;
        // Replaces a row that has this id already. The stage looks the task up by the id, so the
        // row must be there before the call below.
        PLAY_DATA.ins.dataStageClearMissionData.m_Dic[Id] = new()
        {
            Id = Id,
            Type = STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_ENEMY,
            Value = enemies,
            Count = 50,
        };
        Battle.mgrStage.SetStageClearMission(Id);
    }

    [Fact]
    public void Stars_that_are_won_or_missed_are_announced_once_and_one_after_the_other()
    {
        const int ThirtyKills = 3,
            NoScratches = 5;
        PLAY_DATA.ins.COMMON_STAGE_DATA!.StageMissionID = $"{ThirtyKills}_{NoScratches}";
        Begin();
        var (stage, news) = (Battle.mgrStage, Display.status.m_MissionSuccessAlarm);
        HoldFire();
        // No time passes in this loop, so both results wait to be told. The fourth crash misses
        // its star at i = 3, and the thirtieth kill wins the other at i = 29, hence the order
        // below. The rounds after that must not announce anything again.
        for (int i = 0; i < 35; i++)
        {
            stage.MissionCountCheck(QUEST_DATA_LIST.CODE.EnemyKill);
            stage.MissionCountCheck(QUEST_DATA_LIST.CODE.UnderCrashCount);
        }
        foreach (string told in new[] { "Missed: 3 crashes at most", "30 enemies down: done" })
        {
            Pass(1);
            Assert.Equal(told, news.txt.Value);
            Assert.True(news.obj.IsShown);
            // The first text is read after 1 second and the second after 3.1. At 4.2 seconds a
            // repeated announcement would still be in sight.
            Pass(1.1);
        }
        Assert.False(news.obj.IsShown);
    }

    [Theory]
    [InlineData(1, "2/3")]
    [InlineData(4, "0/3")] // More parts than the task asks for.
    public void The_bar_of_a_boss_shows_how_many_parts_are_left(int destroyed, string told)
    {
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        // The bar counts down: 3 - 1 leaves 2, and 3 - 4 is held at 0.
        bar.UpdateMission(new WAVE_MISSION_DATA { Id = 1, Count = 3 }, destroyed);
        Assert.Equal(told, bar.txtMissionCnt.Value);
    }

    [Fact]
    public void The_task_of_a_boss_still_tells_its_progress_when_it_has_folded()
    {
        Begin();
        var panel = Display.m_UIClearMission!;
        var task = new WAVE_MISSION_DATA
        {
            Id = 1,
            Count = 3,
            Icon = "target",
        };
        panel.UpdateMission(task, 0);
        Pass(4);
        // By now the panel has folded into its small button, which must take the new count. Unlike
        // the boss bar, it tells what is done: 2 of 3.
        panel.UpdateMission(task, 2);
        Assert.True(panel.m_BtnSmallMission.obj.IsActive);
        Assert.Equal("2/3", panel.m_BtnSmallMission.txt!.Value);
    }
}
