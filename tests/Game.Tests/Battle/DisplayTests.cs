using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Messages and marks on the display of a battle, and their moments.</summary>
public sealed class DisplayTests : BattleRig
{
    static UIManager Display => Battle.mgrUI;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_gauge_flashes_at_each_use_also_when_another_skill_comes_with_it(bool isAlone)
    {
        Begin();
        FillGauge();
        Display.skillMSG.ShowPilotCutIn(Lead.data_ship.vimra_skill, null, isAlone);
        Assert.Equal((true, 2), (Display.status.objVimraUseEff.IsActive, Battle.m_PlayerSpecialSkill.m_Count));
    }

    [Fact]
    public void A_slot_that_is_won_can_be_used_as_soon_on_slow_screens()
    {
        Begin();
        var gauge = Battle.m_PlayerSpecialSkill;
        Battle.is_play = false;
        Assert.Equal(Seconds(1 / 60f), Seconds(1 / 20f), 0.11);

        double Seconds(float frame)
        {
            (gauge.m_Vimra, gauge.m_PrintVimra, gauge.m_Count) = (0, 0, 0);
            Lead.VimraRecoveryAni(gauge.m_VimraMax);
            double began = Time.Now;
            while (gauge.m_Count == 0)
            {
                Assert.True(Time.Now < began + 5, "It never comes.");
                World.Step(frame);
            }
            return Time.Now - began;
        }
    }

    [Fact]
    public void A_barrage_tells_at_three_sides_how_long_it_lasts()
    {
        Begin();
        var (square, attacks) = (Display.concentratedAttackController, Lead.obj);
        // A second attack of the same ship begins anew.
        for (int i = 0; i < 2; i++)
        {
            square.Allocate_objUI(attacks);
            var it = square.RequestShootStart(attacks, 4, 1500)!;
            Step();
            Assert.Equal([1, 1, 1, 1], Sides(it));
            Until(() => it.imgLeftTimer.Fill < 0.5f, "Its time stands still.", 4);
            Assert.Single(Sides(it).Distinct());
        }

        static IEnumerable<float> Sides(UIConcentratedAttack it) =>
            [it.imgLeftTimer.Fill, it.imgRightTimer.Fill, .. it.imgCenterTimer.Select(static half => half.Fill)];
    }

    [Theory]
    [InlineData(20)]
    [InlineData(50)]
    public void A_show_that_is_paused_waits_and_goes_on_as_it_was(int begun)
    {
        Begin();
        var (message, show) = (Display.skillMSG, Battle.mgrIntro.specialAni!);
        ShowSkill();
        int frames = begun;
        Step(begun);
        BackKey.Press();
        for (; Time.Scale > 0; frames++)
            Step();
        Step();
        Assert.True(message.IsShowing, "It was over before the pause came.");
        var seen = Seen();
        Step(200);
        Assert.Equal(seen, Seen());
        BackKey.Press();
        for (; message.IsShowing; frames++)
            Step();
        Assert.InRange(frames, show.GetAniTime() * 60 - 3, show.GetAniTime() * 60 + 3);
        Assert.Equal(1, Time.Scale);

        (Vector3 Eye, Vector3 Pilot) Seen() => (show.camStage.Node.Position, message.imgLoaderPilot.Node.Position);
    }

    [Fact]
    public void Hints_names_and_crosshairs_are_away_while_a_skill_is_shown()
    {
        Begin();
        var (message, hint) = (Display.skillMSG, Display.m_TutorialMoveGuide!);
        hint.SetActive(true);
        Assert.Equal((true, true, 1), Seen());
        ShowSkill();
        Assert.True(message.IsShowing);
        Assert.Equal((false, false, 0), Seen());
        message.End();
        Assert.Equal((true, true, 1), Seen());

        (bool, bool, float) Seen() =>
            (hint.IsShown, Display.m_UISummonInfo.IsShown, Display.concentratedAttackController.group.Alpha);
    }

    [Fact]
    public void Who_goes_past_a_show_finds_the_ship_as_it_was()
    {
        Begin();
        var (message, engine) = (Display.skillMSG, Lead.shipModel!.particles[0]);
        ShowSkill();
        Until(() => engine.StartSize != 1, "Its engines never draw breath.");
        message.End();
        Assert.Equal(1, engine.StartSize);
    }

    [Fact]
    public void Hull_and_shield_follow_the_lead_also_when_the_fight_is_over()
    {
        Begin();
        Battle.mgrUI.status.Show();
        Pass(1);
        Battle.is_endWave = true;
        Lead.dirPosition.X = 10;
        Lead.tran.LocalPosition = Lead.tran.LocalPosition with { X = 10 };
        Pass(1);
        var ship = Lead.tran.Position;
        Battle.mgrCon.ConvertVecScreen(ref ship);
        Assert.Equal(ship.X, Battle.mgrUI.status.uiGage.rect.Anchored.X, 8f);
    }

    [Fact]
    public void The_bars_of_a_hurt_ship_are_there_again_when_it_comes_back()
    {
        Begin();
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        var bar = Display.status.user.userHP[0];
        Assert.Same(bar, Lead.uiUserHP);
        foreach (int ship in (int[])[1, 0])
        {
            Until(() => Display.change.ClickChange(ship), "Nobody takes over.");
            Until(static () => Lead is { is_intro: false, m_IsPlaySkillAni: false }, "It doesn't arrive.");
        }
        Until(() => bar.obj.IsShown, "It has no bars.");
        // The gauges beside a lead are no reason to hide its bars: an option does that.
        Assert.Equal(1, bar.sliderHP.GetAbove<Group>()!.Alpha);
        // A boss that changes its place hides the lead and shows it again at once.
        Lead.obj.SetActive(false);
        Lead.obj.SetActive(true);
        Step();
        Assert.True(bar is { obj.IsShown: true, group.Alpha: 1 }, "They are gone.");
    }

    [Fact]
    public void Names_of_the_fallen_come_one_after_the_other_and_go()
    {
        Begin();
        var feed = Display.status.destroyEnemy;
        feed.AddDestroy("Nobody");
        Assert.Equal([], Lines());
        feed.StartGame();
        foreach (string name in (string[])["Husk", "", "Sloe", "Tocsin"])
            feed.AddDestroy(name);
        Assert.Equal(["Husk"], Lines());
        Pass(1);
        Assert.Equal(["Tocsin", "Sloe", "Husk"], Lines());
        Pass(4);
        Assert.Equal([], Lines());

        string[] Lines() => [.. feed.arrDestroy.Where(static it => it.obj.IsActive).Select(static it => it.txt.Value)];
    }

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

    [Fact]
    public void Things_picked_up_one_after_the_other_share_a_message_but_take_no_other_s()
    {
        Begin();
        var news = Display.uiMsg;
        Tell(UIMessageType.ItemGet, "x 1");
        var first = news.topNormal.msgObj;
        Tell(UIMessageType.ItemGet, "x 2");
        Assert.Equal((first, "x 2"), (news.topNormal.msgObj, first!.subtxt!.Value));
        Tell(UIMessageType.Normal, "A friend comes");
        var other = news.topNormal.msgObj!;
        Tell(UIMessageType.ItemGet, "x 3");
        Assert.Equal(("A friend comes", "x 3"), (other.subtxt!.Value, news.topNormal.msgObj!.subtxt!.Value));

        void Tell(UIMessageType type, string text) => news.ShowTopNormalMessage(type, text, "", 1.3f, null);
    }

    [Fact]
    public void Developers_see_the_figures_of_a_battle()
    {
        Begin();
        var panel = Display.change;
        Assert.False(panel.objInfo.IsActive);
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.INFO_VIEW_IS] = 1;
        Battle.RefreshStage();
        Pass(1);
        Assert.StartsWith("Wave", panel.txtInfo.Value);
        Time.Scale = 0.75f;
        Pass(2);
        Assert.Contains("Frames a second: 60\n", panel.txtInfo.Value);
    }

    [Fact]
    public void A_ship_that_is_mended_for_a_moment_is_in_danger_again()
    {
        Begin();
        var warning = Display.status.wavePrint;
        warning.Warning();
        Pass(1);
        warning.HideWarningEndless();
        Pass(0.2);
        warning.Warning();
        Pass(1);
        Assert.True(Display.status.objWarning.IsActive);
    }

    // The stamp stays for a second and a half; then it folds for half a second.
    [Theory]
    [InlineData(1)]
    [InlineData(1.7)]
    public void A_task_that_comes_before_the_last_one_is_gone_is_shown_after_it_and_folds_too(double after)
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
    [InlineData(true)]
    [InlineData(false)]
    public void Options_that_the_server_keeps_count_in_the_battle_at_once(bool isPaused)
    {
        var server = new ScriptedServer();
        NetworkConnector.ins.Post = server.Post;
        Begin();
        var (pause, bars) = (Display.pause, Display.status.user.userHP[Lead.pos_index].group);
        pause.Show();
        pause.ClickTab(1);
        var options = pause.lobbyOption;
        options.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_INGAME_HP_BAR).Choose(0);
        // A look at the stage keeps the change.
        pause.ClickTab(0);
        Assert.True(options.isChange);
        options.ClickSave();
        if (isPaused)
            Agree();
        pause.PlayContinue();
        Assert.Equal(isPaused ? 0 : 1, bars.Alpha);
        Agree();
        Assert.Equal(0, bars.Alpha);

        void Agree()
        {
            server.Agree(new S2C_Option { UserOption = new() { isInGameHpBar = false } });
            Step(2);
        }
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
    public void A_display_that_the_script_hides_takes_its_crosshair_along()
    {
        Begin();
        Foes.Make(0, 300);
        foreach (bool isHidden in new[] { false, true, false })
        {
            Battle.is_hideUI = isHidden;
            Step(2);
            Assert.Equal(!isHidden, Battle.mgrUI.aim.obj.IsActive);
        }
    }

    [Fact]
    public void A_clock_that_flashes_leaps_like_any_other_when_it_wins_time()
    {
        Begin();
        var status = Display.status;
        status.SetTime(5);
        Pass(1);
        Assert.True(status.m_IsFlashing);
        status.AddTime(60);
        Pass(0.25);
        Assert.True(status.m_TxtTimeTran.Node.LocalScale.X > 1.2f);
        // Seconds that are won soon after others are as easy to read.
        Pass(1);
        status.AddTime(30);
        Pass(0.9);
        Assert.Equal(1, status.m_AddTimeText!.Alpha);
    }

    [Fact]
    public void There_is_light_at_the_score_as_long_as_kills_count_for_more()
    {
        Begin();
        var status = Display.status;
        status.StartScoreEffect();
        status.EndScoreEffect();
        status.StartScoreEffect(); // before the first light has gone out
        Pass(1);
        Assert.True(status.m_ScoreEffectObj!.IsActive);
        status.EndScoreEffect();
        Pass(1);
        Assert.False(status.m_ScoreEffectObj.IsActive);
    }

    [Fact]
    public void The_edge_of_the_picture_closes_in_while_the_hull_is_low_and_flashes_when_the_shield_breaks()
    {
        Begin();
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        var edge = Display.panelEffect;
        float low = edge.warning_degree[^1];
        Have(low);
        Assert.False(edge.obj.IsActive);
        Have(low * 0.9f);
        var (begins, beat) = (edge.img.Node.LocalScale.X, DESIGN_VALUES.ins.SHOW_SPEED_HP_WARNING);
        Pass(beat);
        Assert.True(edge.img.Node.LocalScale.X < begins - 0.3f && edge.img.Alpha > 0.8f, "It doesn't close in.");
        edge.ShowShieldBroken();
        Assert.Equal(DESIGN_VALUES.ins.COLOR_SHIELD_BROKEN, edge.img.Color with { A = 1 });
        Until(() => edge.IS_SHOW_WARNING, "The hull is forgotten.", 3);
        Lead.HpRecoveryAni(Lead.data.hpmax, false);
        Assert.False(edge.obj.IsActive);

        static void Have(float share)
        {
            Lead.data.hp = Lead.data.hpmax * share;
            Display.status.UpdateHP(Lead.data, true);
        }
    }

    /// <summary>Of a whole of a thousand each. What is left is rounded up: nobody flies with nothing.</summary>
    [Theory]
    [InlineData(1000, 1000, "100%", "100%", false)]
    [InlineData(401, 1, "41%", "1%", false)]
    [InlineData(1, 0, "1%", "0%", true)]
    public void Hull_and_shield_are_told_in_percent(float hp, float shield, string hull, string force, bool isBroken)
    {
        Begin();
        var status = Display.status;
        (Lead.data.hpmax, Lead.data.hp, Lead.data.shieldmax, Lead.data.shield) = (1000, hp, 1000, shield);
        status.UpdateHP(Lead.data, true);
        Assert.Equal(
            (hull, force, isBroken),
            (status.lblHP.txt.Value, status.lblShield.txt.Value, status.objShieldBroken.IsActive)
        );
    }

    [Fact]
    public void The_buttons_tell_how_the_waiting_leads_are()
    {
        Begin();
        var (hurt, lost) = (Battle.list_player[1]!, Battle.list_player[2]!);
        hurt.data.hp = hurt.data.hpmax * 0.25f;
        lost.data.hp = 0;
        Step(2);
        var buttons = Display.btnChange;
        Assert.Equal((0.25f, false), (buttons[1].sliderHP.Value, buttons[1].objDestroy.IsActive));
        Assert.True(buttons[2].objDestroy.IsActive);
        Assert.False(Display.change.ClickChange(2));
    }

    [Fact]
    public void The_autopilot_stays_as_it_was_chosen_but_never_flies_the_first_flight()
    {
        Begin();
        var button = Display.status.btnAuto;
        foreach (int mode in (int[])[1, 2, 0, 1, 2])
        {
            button.OnClickFun();
            Assert.Equal(mode, Display.change.idx_auto);
        }
        var flight = PLAY_DATA.ins.Flight;
        PLAY_DATA.ins.Flight = flight with { Mode = PLAY_DATA.PLAYMODE.FIRST_TUTORIAL };
        Begin();
        Assert.Equal(0, Display.change.idx_auto);
        PLAY_DATA.ins.Flight = flight;
        Begin();
        Assert.Equal(2, Display.change.idx_auto);
    }

    [Fact]
    public void Stars_that_are_won_or_missed_are_told_once_and_one_after_the_other()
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

    [Fact]
    public void Buffs_with_an_icon_are_shown_as_long_as_they_last()
    {
        Begin();
        int icon = PLAY_DATA.ins.resSkillBuff.m_Dic.Keys.First();
        Give(1, icon, 2);
        Give(2, -1, 9);
        Give(3, icon, 6);
        Pass(0.5);
        Assert.Equal([3, 1], Shown());
        Pass(2.5);
        Assert.Equal([3], Shown());
        Pass(4);
        Assert.Empty(Shown());

        static int[] Shown() =>
            [
                .. Display
                    .status.m_UIBuffs.Where(static it => it.m_Obj.IsActive)
                    .Select(static it => it.m_ShipBuff!.m_BuffData.id),
            ];

        static void Give(int id, int icon, float seconds) =>
            Lead.AddBuffListCheck(
                new()
                {
                    id = id,
                    Group = id,
                    BuffCode = BUFF_DATA_LIST.BUFF_CODE.NormalPowerUpPer,
                    Value1 = 10,
                    Time = seconds,
                    IconID = icon,
                },
                Lead.data,
                null,
                0,
                0,
                0,
                false
            );
    }

    [Theory]
    [InlineData(7.5f, "8", 0.25f)]
    [InlineData(0.4f, "1", 0.96f)]
    [InlineData(0, "", 1)]
    public void A_lead_that_rests_tells_the_seconds_until_it_can_come(float left, string told, float share)
    {
        Begin();
        var button = Battle.mgrUI.change.btnChange[1];
        button.ShowCoolTime(left, 10);
        var seconds = button.m_TextCoolTime;
        Assert.Equal(told, button.m_CoolTimeParentAniObj.IsActive ? seconds.Value : "");
        Assert.Equal(share, button.m_ImgCoolTimeGage.Fill, 0.001f);
    }

    [Theory]
    [InlineData(1, "2/3")]
    [InlineData(4, "0/3")]
    public void A_boss_tells_how_many_of_its_parts_are_left(int destroyed, string told)
    {
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        bar.UpdateMission(new WAVE_MISSION_DATA { Id = 1, Count = 3 }, destroyed);
        Assert.Equal(told, bar.txtMissionCnt.Value);
    }
}
