/*
 * Checks what a player can read on the display while a battle runs: names, messages, buffs, score,
 * clock and options. A test begins a battle, calls a part of the display or changes its data, lets
 * time pass and reads which nodes are active and what they say. The tests of saved options also
 * need a scripted server: SaveWithoutBars sends the change and Agree answers it, and the order of
 * that answer and the end of the pause is what they vary.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Messages, options, score and time on the display of a battle.</summary>
public sealed class DisplayTests : BattleRig
{
    /// <summary>
    /// Evaluated at each use, so a test that begins a second battle does not read an old display.
    /// </summary>
    static UIManager Display => Battle.mgrUI;

    [Fact]
    public void Names_of_destroyed_enemies_come_one_after_the_other_and_go()
    {
        Begin();
        var feed = Display.status.destroyEnemy;
        // Comes before StartGame, so it is dropped and not kept for later: the name is missing
        // from the lists below too.
        feed.AddDestroy("Nobody");
        Assert.Equal([], Lines());
        feed.StartGame();
        foreach (string name in (string[])["Husk", "", "Sloe", "Tocsin"])
            feed.AddDestroy(name);
        // The first name comes at once and the others wait their turn. The empty one takes no
        // line.
        Assert.Equal(["Husk"], Lines());
        Pass(1);
        // The newest name stands first.
        Assert.Equal(["Tocsin", "Sloe", "Husk"], Lines());
        Pass(4);
        Assert.Equal([], Lines());

        string[] Lines() => [.. feed.arrDestroy.Where(static it => it.obj.IsActive).Select(static it => it.txt.Value)];
    }

    [Fact]
    public void Messages_of_items_replace_each_other_but_no_other_messages()
    {
        Begin();
        var news = Display.uiMsg;
        Tell(UIMessageType.ItemGet, "x 1");
        var first = news.topNormal.msgObj;
        Tell(UIMessageType.ItemGet, "x 2");
        // The second message about an item takes over the object of the first, so only its text
        // changes.
        Assert.Equal(first, news.topNormal.msgObj);
        Assert.Equal("x 2", first!.subtxt!.Value);
        Tell(UIMessageType.Normal, "A friend comes");
        var other = news.topNormal.msgObj!;
        Tell(UIMessageType.ItemGet, "x 3");
        // The message of the other kind keeps its object and text, and the item gets another
        // object.
        Assert.Equal("A friend comes", other.subtxt!.Value);
        Assert.Equal("x 3", news.topNormal.msgObj!.subtxt!.Value);

        void Tell(UIMessageType type, string text) => news.ShowTopNormalMessage(type, text, "", 1.3f, null);
    }

    [Fact]
    public void Buffs_with_an_icon_are_shown_as_long_as_they_last()
    {
        Begin();
        // Any icon that has a picture will do.
        int icon = PLAY_DATA.ins.resSkillBuff.m_Dic.Keys.First();
        const int NoIcon = -1;
        Give(1, icon, seconds: 2);
        Give(2, NoIcon, seconds: 9);
        Give(3, icon, seconds: 6);
        Pass(0.5);
        // After half a second the buffs 1 and 3 are shown, the later one first. Buff 2 runs too,
        // but has no icon.
        Assert.Equal([3, 1], Shown());
        Pass(2.5);
        Assert.Equal([3], Shown());
        Pass(4);
        // 7 seconds have passed. Buff 2 still has 2 seconds to run, so the list is empty only
        // because a buff without an icon is left out.
        Assert.Empty(Shown());

        static int[] Shown() =>
            [
                .. Display
                    .status.m_UIBuffs.Where(static it => it.m_Obj.IsActive)
                    .Select(static it => it.m_ShipBuff!.m_BuffData.id),
            ];

        // Writes a row for the buff first, since AddBuff is only told its id. The id is also the
        // group, so no two of the three buffs share one.
        static void Give(int id, int icon, float seconds)
        {
            PLAY_DATA.ins.dataBuff.m_Dic[id] = new()
            {
                id = id,
                Group = id,
                BuffCode = BUFF_DATA_LIST.BUFF_CODE.NormalPowerUpPer,
                Value1 = 10,
                Time = seconds,
                IconID = icon,
            };
            Lead.AddBuff(id, Lead.data);
        }
    }

    [Fact]
    public void The_score_shines_as_long_as_kills_count_for_more()
    {
        Begin();
        var status = Display.status;
        status.StartScoreEffect();
        status.EndScoreEffect();
        status.StartScoreEffect(); // before the first light has gone out
        Pass(1);
        // The light that was ended must not switch off the one that was started after it.
        Assert.True(status.m_ScoreEffectObj!.IsActive);
        status.EndScoreEffect();
        Pass(1);
        Assert.False(status.m_ScoreEffectObj.IsActive);
    }

    [Fact]
    public void The_edge_of_slow_time_that_was_hidden_while_it_faded_comes_anew()
    {
        Begin();
        var edge = Battle.mgrUI.m_X1PanelEffect!;
        edge.ShowEffect();
        Pass(1);
        edge.HideEffect();
        Step();
        // Cuts the fade short after one frame, so it is unfinished when the edge is shown again.
        edge.Hide();
        edge.ShowEffect();
        // Starts from nothing and not from the alpha at which the fade was cut.
        Assert.Equal(0, edge.m_X1PanelEffectImage.Alpha);
        Pass(1);
        Assert.True(edge.m_Obj.IsShown, "The old fade has hidden it.");
    }

    [Fact]
    public void The_clock_grows_when_it_gains_time_also_while_it_flashes()
    {
        Begin();
        var status = Display.status;
        // With 5 seconds left the clock soon flashes, which also works on its look. The growth has
        // to win over that.
        status.SetTime(5);
        Pass(1);
        Assert.True(status.m_IsFlashing);
        status.AddTime(60);
        Pass(0.25);
        // Read a quarter of a second after the gain, while the clock is still large.
        Assert.True(status.m_TxtTimeTran.Node.LocalScale.X > 1.2f);
    }

    [Fact]
    public void Seconds_that_are_won_soon_after_others_are_as_easy_to_read()
    {
        Begin();
        var status = Display.status;
        status.AddTime(60);
        Pass(1.25);
        status.AddTime(30);
        Pass(0.9);
        // The first text is 2.15 seconds old by now. If its fade went on, the alpha of the second
        // would be below 1.
        Assert.Equal(1, status.m_AddTimeText!.Alpha);
    }

    [Fact]
    public void A_script_that_hides_the_display_also_hides_the_crosshair()
    {
        Begin();
        Foes.Make(0, 300);
        // Goes through hiding and showing again, so a crosshair that is switched off for good
        // fails in the last round.
        foreach (bool isHidden in new[] { false, true, false })
        {
            Battle.is_hideUI = isHidden;
            Step(2);
            Assert.Equal(!isHidden, Battle.mgrUI.aim.obj.IsActive);
        }
    }

    [Fact]
    public void What_the_leader_gives_is_explained_only_while_the_display_is_shown()
    {
        Begin();
        Display.BeginFight();
        var gift = Display.status.m_UILeaderBuff;
        gift.ShowToolTip();
        Assert.True(gift.m_ObjToolTip.IsActive);
        // Closes an explanation that is open, and keeps it from being opened again below.
        Display.status.SetControlLock();
        Assert.False(gift.m_ObjToolTip.IsActive);
        // The badge can't be seen now, but pressed.
        gift.ShowToolTip();
        Assert.False(gift.m_ObjToolTip.IsActive);
    }

    [Fact]
    public void Options_that_the_server_keeps_count_in_the_battle_at_once()
    {
        var server = SaveWithoutBars();
        Agree(server);
        // The answer is already there when the fight goes on, so the bars are gone from the start.
        Display.pause.PlayContinue();
        Assert.Equal(0, AlphaOfBars);
    }

    [Fact]
    public void Options_count_in_the_battle_also_if_the_server_agrees_after_the_pause()
    {
        var server = SaveWithoutBars();
        Display.pause.PlayContinue();
        // Saving alone changes nothing in the battle: until the server has agreed the bars stay
        // visible.
        Assert.Equal(1, AlphaOfBars);
        Agree(server);
        Assert.Equal(0, AlphaOfBars);
    }

    static float AlphaOfBars => Display.status.user.userHP[Lead.pos_index].group.Alpha;

    /// <summary>Switches the bars at the lead off in the pause, and saves that.</summary>
    static ScriptedServer SaveWithoutBars()
    {
        const int Stage = 0,
            Options = 1;
        var server = Connect();
        Begin();
        var pause = Display.pause;
        pause.Show();
        pause.ClickTab(Options);
        // Single also fails if the option is missing from the list or is there twice.
        pause.lobbyOption.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_INGAME_HP_BAR).Choose(0);
        // A look at the stage keeps the change.
        pause.ClickTab(Stage);
        // Guards the step that follows: the choice must still count as unsaved after the change of
        // tabs.
        Assert.True(pause.lobbyOption.isChange);
        pause.lobbyOption.ClickSave();
        return server;
    }

    /// <summary>
    /// The server's answer holds the value that counts. Two frames are run so that it arrives.
    /// </summary>
    static void Agree(ScriptedServer server)
    {
        server.Agree(new S2C_Option { UserOption = new() { isInGameHpBar = false } });
        Step(2);
    }

    [Fact]
    public void Each_press_chooses_the_next_mode_of_the_autopilot()
    {
        Begin();
        // Starting from 0, three presses lead through both modes and back to 0. The fourth shows
        // that the round begins again.
        foreach (int mode in (int[])[1, UIChange.FullAuto, 0, 1])
        {
            Display.status.btnAuto.OnClickFun();
            Assert.Equal(mode, Display.change.idx_auto);
        }
    }

    [Fact]
    public void The_autopilot_stays_as_it_was_chosen_but_never_flies_the_first_flight()
    {
        Begin();
        Display.status.btnAuto.OnClickFun();
        var flight = PLAY_DATA.ins.Flight;
        // Makes a changed copy, so the flight kept above can be put back as it was.
        PLAY_DATA.ins.Flight = flight with { Mode = PLAY_DATA.PLAYMODE.FIRST_TUTORIAL };
        Begin();
        Assert.Equal(0, Display.change.idx_auto);
        PLAY_DATA.ins.Flight = flight;
        Begin();
        // The first flight shows 0 without overwriting the choice that was made before it.
        Assert.Equal(1, Display.change.idx_auto);
    }

    [Fact]
    public void Developers_see_the_figures_of_a_battle()
    {
        Begin();
        var panel = Display.change;
        Assert.False(panel.objInfo.IsActive);
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.INFO_VIEW_IS] = 1;
        // Makes the running battle read the options again.
        Battle.RefreshStage();
        Pass(1);
        Assert.StartsWith("Wave", panel.txtInfo.Value);
        // Slows the game but not the frames. Counted in slowed time, 60 frames would fill only
        // 0.75 seconds and be shown as 80.
        Time.Scale = 0.75f;
        Pass(2);
        Assert.Contains("Frames a second: 60\n", panel.txtInfo.Value);
    }

    [Fact]
    public void Sides_that_are_swapped_in_a_battle_can_be_swapped_back()
    {
        Begin();
        var friend = Battle.mgrUI.status.btnFriendSummon.obj;
        float usual = friend.Position.X;
        // Swapped, the button stands at the mirrored X. The second round checks that it returns to
        // where it began.
        foreach (var (isSwapped, place) in new[] { (1, -usual), (0, usual) })
        {
            PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.IS_INGAME_BUTTON_SIWTCH] = isSwapped;
            Battle.RefreshStage();
            Pass(0.5);
            Assert.Equal(place, friend.Position.X, 0.1f);
        }
    }
}
