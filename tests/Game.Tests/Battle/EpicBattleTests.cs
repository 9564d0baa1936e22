using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>Battles of a story, with films, a guest, and tasks of their own.</summary>
public sealed class EpicBattleTests : BattleRig
{
    /// <summary>The scenes of an epic battle come without a pause, however often, and so does the ship that they bring.</summary>
    [Fact]
    public void The_films_and_the_guest_of_an_epic_battle_are_ready_before_it_begins()
    {
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        Assert.All(
            ["CutSolaceBridge", "CutSolaceBridgeHolds", "CutSolaceBridgeFails"],
            static it => Assert.True(Scenes.IsReady(it))
        );
        var guest = Battle.GetPlayer(PLAY_DATA.ins.PLAY_EVENT_SHIP);
        var seen = new List<CutSceneObject?>();
        for (int i = 0; i < 2; i++)
        {
            Pass(1);
            CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
            Until(
                static () => Scenes.FindAnywhere<CutSceneObject>() is { m_Animator.IsLive: true },
                "It doesn't come.",
                5
            );
            Assert.True(Scenes.FindAnywhere<CutSceneObject>()!.m_Animator.ShareNow() < 0.1f);
            seen.Add(Scenes.FindAnywhere<CutSceneObject>());
            Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 20);
            Assert.Null(Scenes.FindAnywhere<CutSceneObject>());
        }
        Assert.Same(seen[0], seen[1]);
        Lead.data.hp = Lead.data.hpmax / 2;
        var display = Battle.mgrUI.status;
        display.UpdateHP(Lead.data, true);
        Assert.Equal(0.5f, display.user.sliderHP.Value, 0.01f);
        Battle.mgrEpic.ChangeShip();
        Assert.Equal(1, display.user.sliderHP.Value);
        Assert.Same(guest, Lead);
        Assert.Equal((true, PLAY_DATA.ins.PLAY_EVENT_SHIP), (Lead.IsShown, Lead.data_ship.id));
        Assert.Equal(Lead, Lead.uiUserHP!.player);
    }

    [Fact]
    public void The_ship_of_a_story_takes_over_from_any_lead()
    {
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        var display = Battle.mgrUI;
        Until(() => display.change.ClickChange(1), "Nobody takes over.");
        Until(static () => !Lead.is_intro, "It doesn't arrive.");
        display.status.Hide();
        CutSceneManager.Instance.listActPlay.Add(static () => Battle.mgrEpic.ChangeShip());
        CutSceneManager.Instance.listActEnd.Add(display.status.Show);
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle doesn't go on.");
        Pass(1);
        Assert.Equal((0, false), (display.change.cur_idx, display.status.IsAway));
        Assert.True(Lead.uiUserHP is { obj.IsShown: true, group.Alpha: 1 }, "It has no bars.");
    }

    /// <summary>The film that follows the task is there, or missing like the one before it.</summary>
    [Theory]
    [InlineData(true, "CutSolaceBridgeHolds")]
    [InlineData(false, "CutSolaceBridgeFails")]
    [InlineData(true, "NoSuchScene")]
    [InlineData(false, "NoSuchScene")]
    public void An_epic_battle_can_be_played_to_its_end_and_left_with_the_back_key(bool isWon, string film)
    {
        ExpectedErrors = film == "NoSuchScene" ? 2 : 1;
        var server = Connect();
        BeginTask(1, $"\n11,NoSuchScene\n12,{film}\n13,{film}");
        var task = Battle.mgrUI.status.epicEvent;
        Until(() => task.startTime > 0 && Battle.is_play, "Its task never begins.", 10);
        if (isWon)
            task.GameClear();
        else
            task.Fail();
        Until(() => server.Got.Count > 0, "It never ends.");
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        var result = Battle.mgrUI.uiresult;
        Assert.Equal(isWon, result.is_clear);
        var way = isWon ? result.btnReuslt : result.btnRewardOk[0];
        Until(() => way.Node.IsShown, "There is no way out.");
        BackKey.Press();
        Until(static () => Scenes.Current.Name != PLAY_DATA.SCENE_PLAY, "The key doesn't lead out.", 3);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_lead_is_seen_during_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Pass(2);
        Assert.True(Battle.mgrCam.camStage.ToCanvas(Lead.tran.Position, out var place));
        var half = Battle.mgrUI.canvasFrontTran.Size / 2;
        Assert.InRange(place.Y, -half.Y, half.Y);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_squad_that_does_not_fire_loses_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Battle.mgrUI.change.idx_auto = 0;
        // Guns of the squad can hit the enemies of the second task, too.
        Battle.m_ShipNoramlSkillsStop = true;
        Until(static () => Battle.mgrUI.status.epicEvent.CheckEnd(), "The task never ends.", 120);
        var screen = Battle.mgrUI.status.epicEvent;
        var secondsLeft = task == 1 ? screen.light01.txtCount : screen.dark01.txtCount;
        Assert.Equal((true, "00"), (screen.isFail, secondsLeft.Value));
    }

    /// <summary>
    /// Only a shot that has locked on takes all that is left of the enemy. The ring locks on while the lead stays behind the
    /// enemy, again and again.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Only_a_shot_that_has_locked_on_brings_the_next_enemy(bool isBehind, int order)
    {
        BeginTask(2);
        Battle.mgrUI.change.idx_auto = 0;
        Battle.m_ShipNoramlSkillsStop = true;
        var task = Battle.mgrUI.status.epicEvent;
        Until(() => task.dark01.enemy != null && Battle.is_play, "Nobody comes.", 20);
        if (isBehind)
            foreach (bool isLocked in (bool[])[true, false, true])
                Until(() => IsLocked() == isLocked, $"The ring never {(isLocked ? "locks on" : "lets go")}.", 20);
        else
            Pass(3);
        task.dark01.ClickShot();
        Pass(4);
        Assert.Equal(order, task.EnemyOrder);

        bool IsLocked()
        {
            Lead.tran.Position = Lead.tran.Position with { X = task.dark01.enemy!.tran.Position.X };
            return task.dark01.is_lock;
        }
    }

    /// <summary>Begins the last task of an epic battle at once.</summary>
    /// <param name="films">Rows of the table of cut scenes.</param>
    void BeginTask(int task, string films = "")
    {
        Tables["CutSceneData"] = "id,SceneName" + films;
        PLAY_DATA.ins.dataCutScene.Reload();
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        Battle.mgrEpic.SetEpicStage();
        Battle.mgrEpic.SetEpicEvent(task);
    }
}
