using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The opening and the ending of a battle, from the first picture to the result.</summary>
public sealed class ShowTests : BattleRig
{
    [Fact]
    public void The_squad_arrives_and_the_fight_begins()
    {
        Open();
        var intro = Battle.mgrIntro;
        Assert.Equal((true, IntroManager.INTROY_TYPE.INTRO), (intro.is_intro, intro.introType));
        Assert.Equal(intro.introAni!.tranShip, Lead.tran.Parent);
        Until(static () => Battle.is_play, "The player never gets the ship.");
        Assert.False(intro.is_intro);
        Assert.Equal(Battle.mgrStage.tran, Lead.tran.Parent);
        Assert.False(intro.obj.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_ended_battle_shows_its_result(bool isWon)
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        if (isWon)
            Battle.mgrWave.GameClear();
        else
            Battle.mgrWave.GameFail();
        var result = Battle.mgrUI.uiresult;
        Until(() => result.is_show, "The result doesn't come.");
        Assert.Equal((isWon, true), (result.is_clear, result.obj.IsActive));
        Until(
            () => isWon ? result.btnReuslt.Node.IsShown : result.btnRewardOk[0].Node.IsShown,
            "There is no way on from the result."
        );
        Assert.Equal(Vector3.Zero, Lead.tran.LocalPosition); // the camera of the show looks there
    }

    /// <summary>No model has explosions of its own, so it has the usual ones.</summary>
    [Fact]
    public void A_lost_ship_stops_its_engines_and_explodes()
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        Lead.data.hp = 0;
        Battle.mgrWave.GameFail();
        int bursts = 0;
        for (int i = 0; i < 2; i++)
        {
            Until(() => Bursts() > bursts, "It doesn't burst.", 10);
            bursts = Bursts();
        }
        Assert.All(Lead.shipModel!.throttles, static it => Assert.Equal(0, it.Strength));

        static int Bursts() =>
            Lead.tranBody.GetAllBelow<EffectObject>().Count(static it => it.Node.Name.StartsWith("EffectExplosion"));
    }

    [Theory]
    [InlineData(211008)]
    [InlineData(221002)]
    public void A_squad_that_wins_over_open_ground_has_landed_on_it_at_the_end(int stage)
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        SampleBattle.Choose(stage);
        Begin();
        var flowed = Battle.mgrStage.bgSpace!.tranGround!;
        Battle.mgrWave.GameClear();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.");
        Assert.Equal((true, false), (Battle.mgrStage.bgSpace!.IntroGround!.IsShown, flowed.IsShown));
        foreach (var ship in Battle.mgrIntro.endAni.players[..3])
        {
            var (model, feet) = (ship!.shipModel!.tranModel, ship.shipModel.LobbyPosition.LocalPosition);
            Assert.True(ship.shipModel.objLanding!.IsShown);
            Assert.Equal(0, Vector3.Transform(-feet, model.Matrix).Y, 0.1f);
        }
    }

    [Fact]
    public void All_open_grounds_have_a_place_to_land_and_nothing_else_has()
    {
        foreach (string map in PLAY_DATA.ins.dataMap.dic.Values.Select(static it => it.Map).Distinct())
            if (Template.Exists($"maps/{map}"))
            {
                var place = Template.Make<BackgroundSpace>($"maps/{map}");
                bool isOpen = place.Kind is BackgroundSpace.MAP_TYPE.GROUND or BackgroundSpace.MAP_TYPE.TILE;
                Assert.True(isOpen == place.IntroGround is not null, map);
            }
    }

    [Fact]
    public void A_boss_that_is_a_players_ship_is_presented_with_its_pilot()
    {
        Begin();
        var (panel, ship) = (Battle.mgrUI.status.bossIntro, Lead.data_ship);
        var words = PLAY_DATA.ins.strShip.dic[ship.StringId];
        panel.ship_id = ship.id;
        panel.Show("");
        Assert.Equal(
            (true, words.Code, words.name),
            (panel.imgLoader.Node.IsActive, panel.txtPilot.Value, panel.txtShip.Value)
        );
        panel.ship_id = 0;
        panel.Show("");
        Assert.False(panel.imgLoader.Node.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boss_is_presented_fights_and_is_seen_falling(bool isSkipped)
    {
        SampleBattle.Choose(111010);
        Begin();
        Until(static () => Battle.mgrWave.cur >= 0, "No wave comes.");
        Pass(15); // longer than the boss is presented
        Battle.mgrWave.GoToWave(PLAY_DATA.ins.stage!.wave.FindIndex(HasGreatOne));
        var panel = Battle.mgrUI.status.bossIntro;
        Until(static () => Battle.mgrIntro.endAni.obj.IsActive, "Nobody is presented.");
        var great = Battle.mgrIntro.endAni.m_EndEnemy!;
        Assert.Equal((false, true), (Battle.is_play, panel.btnSkip.IsShown));
        if (isSkipped)
            Battle.mgrIntro.endAni.EndBossEnemy();
        else
        {
            Until(() => panel.objAct.IsShown, "The name doesn't come.");
            Assert.Equal("Teasel", panel.txtShip.Value);
        }
        Until(static () => Battle.is_play, "The fight doesn't go on.");
        Assert.Equal((1f, 1f), (Time.Scale, Battle.mgrTime.GetScale()));
        Until(() => great.getAct() == Enemy.ACT.BATTLE, "It never fights.");
        Assert.True(great.shipModel!.IsShown);
        Assert.True(
            HasGreatOne(PLAY_DATA.ins.stage!.wave[Battle.mgrWave.cur]),
            "The next wave doesn't wait for its fall."
        );

        great.Bomb(Lead, false);
        Assert.False(Battle.is_play);
        Until(static () => Battle.is_play, "Its end has no end.");
        Assert.False(great.IsShown);
        var item = PLAY_DATA.ins.groupEnemy.First(static it => it.Value.Type_enemy == Enemy.Item).Key;
        Battle.mgrWave.CreateItem(item, great, new());
        var speech = Battle.mgrUI.uiShortDialogue;
        Until(
            () => speech.txtDialogueL.Node.IsShown || speech.txtDialogueR.Node.IsShown,
            "Nobody has the last word.",
            2
        );
        Until(static () => Battle.is_clear, "The flight isn't won.", 5);
    }

    [Fact]
    public void Two_bosses_are_presented_side_by_side_and_fight_where_each_of_them_was()
    {
        Begin();
        Battle.mgrWave.ClearEvent();
        Battle.m_ShipNoramlSkillsStop = true;
        Enemy[] pair = [Foes.Make(-60, 300, "Sphinx"), Foes.Make(60, 340, "Sphinx")];
        Vector3[] before = [];
        var show = Battle.mgrIntro.endAni;
        int clip = PLAY_DATA.ins.resCutAnis.m_Dic.Values.First(static it => it.ResStr == "PairIntro").id;
        show.ShowEnemyZoom(clip, pair[0].ENEMY_ID, 0, 2);
        while (show.m_EndEnemyList.Count == 0)
        {
            before = [.. pair.Select(static it => it.tran.Position)];
            Step();
        }
        Step();
        float[] lean = [.. pair.Select(Lean)];
        Assert.True(lean[0] * lean[1] < -100, $"They don't lean in: {lean[0]}, {lean[1]}.");
        Pass(2.9);
        Assert.All(pair, static it => Assert.Equal(0, Lean(it), 1f));
        Assert.All(pair, it => Assert.True(IsSeen(it), "One is out of the picture."));
        Until(() => !show.obj.IsActive, "The show has no end.");
        Assert.All(
            pair.Zip(before),
            static it => Assert.InRange(Vector3.Distance(it.First.tran.Position, it.Second), 0, 3)
        );

        static float Lean(Enemy it) => MathF.IEEERemainder(it.tran.Euler.Z, 360);
        bool IsSeen(Enemy it)
        {
            var at = show.camStage.ToScreen(it.tran.Position);
            return at is { X: > 0, Y: > 0, Z: > 0 } && at.X < Screen.Width && at.Y < Screen.Height;
        }
    }

    [Fact]
    public void A_boss_that_falls_after_the_time_is_over_is_seen_falling_before_the_defeat()
    {
        var show = MeetGreatOne();
        var great = show.m_EndEnemy!;
        Until(() => great.getAct() == Enemy.ACT.BATTLE && Battle.is_play, "It never fights.");
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 2, true, false);
        great.Bomb(Lead, false);
        Until(() => !show.obj.IsActive, "Its end has no end.");
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.");
        Pass(6);
        Assert.Equal((false, false, true), (Battle.is_play, Battle.mgrUI.uiresult.is_clear, show.obj.IsActive));
    }

    [Fact]
    public void Giving_up_while_a_boss_is_presented_does_not_lead_back_into_the_fight()
    {
        var show = MeetGreatOne();
        Pass(2);
        Battle.mgrIntro.ChallengeStageEnd(false);
        Pass(5);
        Assert.Equal((false, true, 1f), (Battle.is_play, show.obj.IsActive, Battle.mgrTime.GetScale()));
    }

    /// <summary>Some models are small and much enlarged. Bursts of that scale turned the picture white, several times a second.</summary>
    [Fact]
    public void Explosions_on_a_boss_that_is_presented_do_not_grow_with_its_model()
    {
        const string Burst = "EffectExplosionLarge";
        var show = MeetGreatOne();
        show.m_EndEnemy!.tranBody.LocalScale = new(14);
        show.ShowExploreString(Burst);
        EffectObject? shown = null;
        Until(
            () =>
            {
                shown = show
                    .m_EndEnemy.tranBody.GetAllBelow<EffectObject>()
                    .FirstOrDefault(it => it.Node.Name == Burst);
                return shown != null;
            },
            "Nothing bursts."
        );
        Assert.Equal(Enemy.LargestGreat * show.StepBack, shown!.tran.Scale.X, 0.01f);
    }

    /// <summary>Flies until the boss is presented.</summary>
    static GameEndAni MeetGreatOne()
    {
        SampleBattle.Choose(111010);
        Begin();
        Until(static () => Battle.mgrWave.cur >= 0, "No wave comes.");
        Pass(15);
        Battle.mgrWave.GoToWave(PLAY_DATA.ins.stage!.wave.FindIndex(HasGreatOne));
        var show = Battle.mgrIntro.endAni;
        Until(() => show.obj.IsActive, "Nobody is presented.");
        return show;
    }

    static bool HasGreatOne(WAVE wave) => wave.enemys.Exists(it => it.act_type == ACT_TYPE.BossAnimation);

    [Fact]
    public void The_lead_can_leave_alone_at_full_speed()
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        (Battle.is_play, Battle.mgrIntro.introType) = (false, IntroManager.INTROY_TYPE.OUTRO_SUCCESS);
        Battle.mgrIntro.PlayHyperSpaceSuccess();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.", 5);
        Assert.True(Battle.mgrUI.uiresult.is_clear && Lead.tran.Position.Z > 4000);
        // The frame doesn't open on the battle once more.
        Assert.True(Battle.mgrIntro.objPlane.IsActive);
        Until(static () => Battle.mgrUI.uiresult.objBlure.IsActive, "Nothing covers the battle.", 5);
        Assert.False(Battle.mgrIntro.objPlane.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_squad_gathers_and_flies_to_its_goal_or_far_away(bool hasGoal)
    {
        Begin();
        Pass(2);
        Battle.mgrEnemy.AllHide(false);
        var goal = Foes.Make(20, 400);
        Battle.mgrIntro.m_MissionData = hasGoal ? new() { Value = $"{goal.data.id}" } : null;
        Battle.mgrIntro.ShowClearMissionAni();
        Pass(1);
        Assert.Equal(3, Battle.mgrIntro.objClearAnis.Count);
        Assert.All(Battle.mgrIntro.objClearAnis, static it => Assert.True(it.IsShown));
        // The battle would pull the ships back.
        Battle.is_play = false;
        Pass(5.5);
        Assert.Equal(hasGoal ? goal.tran.Position.Z : 10000, Lead.tran.Position.Z, 1f);
    }

    [Fact]
    public void Time_stands_still_in_the_pause_and_goes_on_after_it()
    {
        Begin();
        var pause = Battle.mgrUI.pause;
        pause.Show();
        Step(60);
        double now = Battle.mgrTime.GetTime();
        Step(30);
        Assert.Equal((true, 0f, now), (Battle.is_Pause, Time.Scale, Battle.mgrTime.GetTime()));
        pause.OnClickContinue();
        Step(30);
        Assert.False(Battle.is_Pause);
        Assert.True(Battle.mgrTime.GetTime() > now);
    }

    [Fact]
    public void Sides_that_are_swapped_in_a_battle_can_be_swapped_back()
    {
        Begin();
        var friend = Battle.mgrUI.status.btnFriendSummon.obj;
        float usual = friend.Position.X;
        foreach (var (isSwapped, place) in new[] { (1, -usual), (0, usual) })
        {
            PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.IS_INGAME_BUTTON_SIWTCH] = isSwapped;
            Battle.RefreshStage();
            Pass(0.5f);
            Assert.Equal(place, friend.Position.X, 0.1f);
        }
    }

    [Theory]
    [InlineData(false, "Start Start_2 Start_Late")]
    [InlineData(true, "Start Start_2")]
    public void One_of_several_clips_is_drawn_and_of_intros_only_numbered_ones(bool areNumbered, string drawn)
    {
        string[] names = ["Start", "Start_2", "Start_Late", "Other_1"];
        var rig = new Node("rig").Add<Animator>();
        rig.Clips = new ClipSet(names.Select(static it => new Clip { Name = it }));
        var groups = new ClipGroups(rig, areNumbered);
        Assert.Equal(drawn.Split(' '), Enumerable.Range(0, 99).Select(_ => groups.Draw("Start")!).Distinct().Order());
    }

    [Theory]
    [InlineData("500 900 900", "1 2 3", 1)]
    [InlineData("0 0 0", "-1 7 9", 1)]
    [InlineData("0 0 0", "-1 -1 -1", 0)]
    [InlineData("1 0 0", "1 2 3", 0)]
    public void The_ace_is_the_ship_with_the_most_damage(string damage, string ships, int ace) =>
        Assert.Equal(
            ace,
            UIGameResult.AceOf([.. damage.Split(' ').Select(ulong.Parse)], [.. ships.Split(' ').Select(int.Parse)])
        );
}
