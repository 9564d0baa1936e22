/*
 * Plays the presentation and the fall of bosses, and checks that the fight stops for them and that
 * the right thing follows: the fight, the victory or the defeat. Most tests begin with MeetBoss,
 * which flies to the wave of a boss and returns the running show; FellBoss goes on from there to
 * the moment of its fall. Battle.is_play tells whether the fight goes on, and show.obj whether
 * something is being presented. The boss is m_EndEnemy of the show, so it can be taken from there
 * as soon as MeetBoss returns.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The presentation of bosses and their end.</summary>
public sealed class BossShowTests : BattleRig
{
    [Fact]
    public void A_boss_that_is_a_players_ship_is_presented_with_its_pilot()
    {
        Begin();
        // The lead's own ship serves as the boss, so the words expected on the panel can be looked
        // up by its StringId.
        var (panel, ship) = (Battle.mgrUI.status.bossIntro, Lead.data_ship);
        var words = PLAY_DATA.ins.strShip.dic[ship.StringId];
        panel.ship_id = ship.id;
        panel.Show("");
        Assert.True(panel.imgLoader.Node.IsActive);
        Assert.Equal(words.Code, panel.txtPilot.Value);
        Assert.Equal(words.name, panel.txtShip.Value);
        // The same panel is used again with id 0, so a picture left from the first time would be
        // noticed.
        panel.ship_id = 0;
        panel.Show("");
        Assert.False(panel.imgLoader.Node.IsActive);
    }

    [Fact]
    public void A_boss_is_presented_with_its_name_and_then_fights()
    {
        var show = MeetBoss();
        var panel = Battle.mgrUI.status.bossIntro;
        Assert.False(Battle.is_play);
        Assert.True(panel.btnSkip.IsShown);
        Until(() => panel.objAct.IsShown, "The name doesn't come.");
        Assert.Equal("Teasel", panel.txtShip.Value);
        Pass(0.5);
        // Projects each corner of the visible meshes into the picture, where 0 is the left side
        // and 1 the right one. The model may stick out by 5% of the width.
        Assert.All(
            from shape in show.m_EndEnemy!.shipModel!.tranModel.GetAllBelow<MeshRenderer>()
            where shape is { Enabled: true, IsFar: false, Mesh: not null } && shape.Node.IsShown
            from corner in shape.Mesh!.Vertices
            select show.camStage.ToViewport(shape.Node.ToWorld(corner.Position)).X,
            // Only the tips of its arms may touch the sides of the picture.
            static it =>
                Assert.InRange(it, -0.05f, 1.05f)
        );
        AssertFights(show.m_EndEnemy!);
    }

    [Fact]
    public void A_boss_whose_presentation_is_skipped_fights()
    {
        var show = MeetBoss();
        // Taken before the show is ended, so that the check doesn't depend on what the show still
        // holds afterwards.
        var great = show.m_EndEnemy!;
        show.EndBossEnemy();
        AssertFights(great);
    }

    static void AssertFights(Enemy great)
    {
        Until(static () => Battle.is_play, "The fight doesn't go on.");
        // The presentation changes the speed of time. Both scales have to be back at 1 when the
        // fight goes on, or the whole battle would run at the wrong speed.
        Assert.Equal(1, Time.Scale);
        Assert.Equal(1, Battle.mgrTime.GetScale());
        Until(() => great.getAct() == Enemy.ACT.BATTLE, "It never fights.");
        Assert.True(great.shipModel!.IsShown);
        Assert.True(
            PLAY_DATA.ins.stage!.wave[Battle.mgrWave.cur].enemys.Exists(IsBoss),
            "The next wave doesn't wait for its fall."
        );
    }

    [Fact]
    public void A_boss_is_seen_falling_before_the_fight_goes_on()
    {
        var great = FellBoss();
        Assert.False(Battle.is_play);
        Until(static () => Battle.is_play, "Its end has no end.");
        Assert.False(great.IsShown);
    }

    [Fact]
    public void After_the_fall_of_a_boss_somebody_has_the_last_word_before_the_victory()
    {
        var great = FellBoss();
        Until(static () => Battle.is_play, "Its end has no end.");
        // An item that drifts doesn't hold up the end.
        var item = PLAY_DATA.ins.groupEnemy.First(static it => it.Value.IsItem).Key;
        // The item is dropped only once the fight goes on again, so it is adrift while the last
        // word and the victory are due: within 2 seconds, and then within 5.
        Battle.mgrWave.CreateItem(item, great, new());
        var speech = Battle.mgrUI.uiShortDialogue;
        Until(() => speech.txtDialogueL.Node.IsShown || speech.txtDialogueR.Node.IsShown, "Nobody speaks.", 2);
        Until(static () => Battle.is_clear, "The flight isn't won.", 5);
    }

    static Enemy FellBoss()
    {
        var show = MeetBoss();
        var great = show.m_EndEnemy!;
        show.EndBossEnemy();
        // Both conditions are needed: the boss has to be fighting and the battle running, so that
        // the fall doesn't run into the end of the presentation.
        Until(() => great.getAct() == Enemy.ACT.BATTLE && Battle.is_play, "It never fights.");
        great.Bomb(Lead, false);
        return great;
    }

    [Fact]
    public void Two_bosses_are_presented_side_by_side_and_fight_where_each_of_them_was()
    {
        Begin();
        // Without waves and shots, only the show can move or turn the two.
        Battle.mgrWave.ClearEvent();
        HoldFire();
        Enemy[] pair = [Foes.Make(-60, 300, "Sphinx"), Foes.Make(60, 340, "Sphinx")];
        Vector3[] before = [];
        var show = Battle.mgrIntro.endAni;
        int clip = PLAY_DATA.ins.resCutAnis.m_Dic.Values.First(static it => it.ResStr == "PairIntro").id;
        // Both have the same ENEMY_ID, so the id of the first is enough to present the pair.
        show.ShowEnemyZoom(clip, pair[0].ENEMY_ID, 0, 2);
        Until(
            () =>
            {
                if (show.m_EndEnemyList.Count > 0)
                    return true;
                // Noted anew before each frame until the show has taken the ships, so the last
                // value is where they were just before it. At the end each has to be within 3
                // units of that place.
                before = [.. pair.Select(static it => it.tran.Position)];
                return false;
            },
            "Nobody is presented."
        );
        Step();
        // They lean to each other by some ten degrees.
        float[] lean = [.. pair.Select(Lean)];
        // Opposite signs mean that one leans left and the other right. By the end of the next
        // pause both have to be upright again, within one degree.
        Assert.NotEqual(MathF.Sign(lean[0]), MathF.Sign(lean[1]));
        Assert.All(lean, static it => Assert.InRange(MathF.Abs(it), 8, 90));
        Pass(2.9);
        Assert.All(pair, static it => Assert.Equal(0, Lean(it), 1f));
        Assert.All(pair, it => Assert.True(IsSeen(it), "One is out of the picture."));
        Until(() => !show.obj.IsActive, "The show has no end.");
        Assert.All(
            pair.Zip(before),
            static it => Assert.InRange(Vector3.Distance(it.First.tran.Position, it.Second), 0, 3)
        );

        // Brings the angle into the range from -180 to 180, so that the sign tells the side: 350
        // becomes -10, while 10 stays 10.
        static float Lean(Enemy it) => MathF.IEEERemainder(it.tran.Euler.Z, 360);
        bool IsSeen(Enemy it)
        {
            // A point behind the camera can also fall within the width and height of the screen,
            // so Z has to be positive too.
            var at = show.camStage.ToScreen(it.tran.Position);
            return at is { X: > 0, Y: > 0, Z: > 0 } && at.X < Screen.Width && at.Y < Screen.Height;
        }
    }

    [Fact]
    public void A_boss_that_falls_after_the_time_is_over_is_seen_falling_before_the_defeat()
    {
        var show = MeetBoss();
        var great = show.m_EndEnemy!;
        Until(() => great.getAct() == Enemy.ACT.BATTLE && Battle.is_play, "It never fights.");
        // The defeat is settled but comes two seconds later, and the boss falls within that time.
        // Its fall must neither be cut short nor turn the result into a victory.
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, delay: 2);
        great.Bomb(Lead, false);
        Until(() => !show.obj.IsActive, "Its end has no end.");
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.");
        // Leaves time for a late end of the show, which could start the fight again behind the
        // result.
        Pass(6);
        Assert.False(Battle.is_play);
        Assert.False(Battle.mgrUI.uiresult.is_clear);
        Assert.True(show.obj.IsActive);
    }

    [Fact]
    public void Giving_up_while_a_boss_is_presented_does_not_lead_back_into_the_fight()
    {
        var show = MeetBoss();
        // Two seconds in, the presentation is still running. The five seconds after giving up are
        // there to catch an end of it that would set is_play again.
        Pass(2);
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        Pass(5);
        Assert.False(Battle.is_play);
        Assert.True(show.obj.IsActive);
        Assert.Equal(1f, Battle.mgrTime.GetScale());
    }

    /// <summary>Some models are much enlarged. Explosions of that scale made the picture white several times a second.</summary>
    [Fact]
    public void Explosions_on_a_boss_that_is_presented_do_not_grow_with_its_model()
    {
        const string Burst = "EffectExplosionLarge";
        var show = MeetBoss();
        show.m_EndEnemy!.tranBody.LocalScale = new(14);
        show.ShowExploreString(Burst);
        EffectObject? shown = null;
        Until(
            () =>
            {
                // The effect hangs below the enlarged body and would take over its scale of 14.
                // The size expected below has no such factor: it is LargestGreat times the show's
                // StepBack.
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
    static GameEndAni MeetBoss()
    {
        // The stage has to be chosen before Begin opens it. GoToWave then jumps to its first wave
        // with a row for a boss, once the waves have started.
        SampleBattle.Choose(Stages.WhereItGrows);
        Begin();
        Until(static () => Battle.mgrWave.cur >= 0, "No wave comes.");
        // Longer than a boss is presented, so that none of its times can count from the start of the flight.
        Pass(15);
        GoToWave(IsBoss);
        var show = Battle.mgrIntro.endAni;
        Until(() => show.obj.IsActive, "Nobody is presented.");
        return show;
    }

    /// <summary>
    /// Finds the wave to which MeetBoss jumps, and tells AssertFights whether the current wave is
    /// still that of a boss.
    /// </summary>
    static bool IsBoss(SHOW_ENEMY_DATA it) => it.act_type == ACT_TYPE.BossAnimation;
}
