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
        Assert.Equal(("2", "", "Round"), (notice.txtWaveNum.Value, notice.txtWave.Value, notice.lblComment.txt.Value));

        bool IsTold()
        {
            Battle.mgrEnemy.AllBomb();
            return notice.lblComment.obj.IsShown;
        }
    }

    // The stamp stays for a second and a half; then it folds for half a second.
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
        Pass(2.7 - after);
        Assert.Equal((true, "0/5"), (panel.m_MissionObj!.IsActive, panel.m_MissionCntText.Value));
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
        Battle.mgrStage.SetStageClearMission(1);
        Pass(1);
        Assert.Equal(Vector3.One, panel.m_AniObj.LocalScale);
        Until(() => panel.m_AniObj.LocalScale != Vector3.One, "It doesn't fold.");
        panel.ClearAni();
        Pass(1);
        Assert.True(panel is { m_AniObj.IsActive: true, m_ClearObj.IsActive: true });
    }

    [Theory]
    [InlineData("0", false)]
    [InlineData("ID", true)]
    [InlineData("1", null)]
    public void Enemies_that_a_task_names_are_pointed_out(string named, bool? isPointedOut)
    {
        Begin();
        Until(static () => Battle.mgrEnemy.list.Exists(IsThere), "Nobody comes.");
        var enemy = Battle.mgrEnemy.list.Find(IsThere)!;
        PLAY_DATA.ins.dataStageClearMissionData.m_Dic[99] = new()
        {
            Id = 99,
            Type = STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_ENEMY,
            Value = named == "ID" ? $"{enemy.data_enemy!.id}" : named,
            Count = 50,
        };
        Battle.mgrStage.SetStageClearMission(99);
        Assert.Equal(isPointedOut is not null, Battle.mgrStage.CheckMissionEnemy(enemy));
        Assert.Equal(
            (isPointedOut == true, isPointedOut == false),
            (enemy.m_MissionTarget != null, enemy.uiHP!.objQuest.IsActive)
        );
        Display.m_UIMissionTargets!.AllObjectHide();
        Assert.True(enemy.m_MissionTarget == null);

        static bool IsThere(Enemy it) =>
            it is { IsOnField: true, is_target_doing: true, is_damage_doing: true, data_enemy: not null };
    }

    [Fact]
    public void Stars_that_are_won_or_missed_are_announced_once_and_one_after_the_other()
    {
        // Thirty enemies, and not too many rammed.
        PLAY_DATA.ins.COMMON_STAGE_DATA!.StageMissionID = "3_5";
        Begin();
        var (stage, news) = (Battle.mgrStage, Display.status.m_MissionSuccessAlarm);
        Battle.m_ShipNoramlSkillsStop = true;
        for (int i = 0; i < 35; i++)
        {
            stage.MissionCountCheck(QUEST_DATA_LIST.CODE.EnemyKill);
            stage.MissionCountCheck(QUEST_DATA_LIST.CODE.UnderCrashCount);
        }
        foreach (string told in new[] { "Missed: Ram at most 3 enemies", "Bring down 30 enemies: done" })
        {
            Pass(1);
            Assert.Equal((told, true), (news.txt.Value, news.obj.IsShown));
            Pass(1.1);
        }
        Assert.False(news.obj.IsShown);
    }

    [Theory]
    [InlineData(1, "2/3")]
    [InlineData(4, "0/3")]
    public void The_bar_of_a_boss_shows_how_many_parts_are_left(int destroyed, string told)
    {
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        bar.UpdateMission(new WAVE_MISSION_DATA { Id = 1, Count = 3 }, destroyed);
        Assert.Equal(told, bar.txtMissionCnt.Value);
    }
}
