/*
 * Plays the scenes around a fight, from the arrival of the squad to its landing, its departure or
 * its loss, and checks where ships stand and what the display shows. Tests don't fight: they call
 * GameClear, GameFail or a scene of the intro manager themselves, then let time run with Until or
 * Pass. They work on the battle and the lead of BattleRig and on the settings in PLAY_DATA, so the
 * order counts: a stage is chosen before Begin, and the guest flag is set before or after it,
 * depending on which ships are wanted.
 */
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
        Assert.True(intro.is_intro);
        Assert.Equal(IntroManager.INTROY_TYPE.INTRO, intro.introType);
        // While the squad arrives, the lead hangs below a node of the animation and is carried by
        // it. Afterwards it must be back below the stage, or the player would steer it within the
        // animation's space.
        Assert.Equal(intro.introAni!.tranShip, Lead.tran.Parent);
        Until(static () => Battle.is_play, "The player never gets the ship.");
        Assert.False(intro.is_intro);
        Assert.Equal(Battle.mgrStage.tran, Lead.tran.Parent);
        Assert.False(intro.obj.IsActive);
    }

    /// <summary>Begins the fight of a guest, so that no server is asked at its end.</summary>
    static void BeginAsGuest()
    {
        PLAY_DATA.ins.IS_GUEST = true;
        Begin();
    }

    [Fact]
    public void A_battle_that_is_won_shows_its_result()
    {
        BeginAsGuest();
        Battle.mgrWave.GameClear();
        AssertResult(isWon: true, Battle.mgrUI.uiresult.btnReuslt);
    }

    [Fact]
    public void A_battle_that_is_lost_shows_its_result()
    {
        BeginAsGuest();
        Battle.mgrWave.GameFail();
        // A lost battle is left by another button than a won one, so the caller names the button
        // to wait for.
        AssertResult(isWon: false, Battle.mgrUI.uiresult.btnRewardOk[0]);
    }

    [Fact]
    public void The_word_of_success_does_not_come_over_the_figures_of_a_hasty_player()
    {
        BeginAsGuest();
        Battle.mgrWave.GameClear();
        Until(static () => Battle.mgrIntro.IsOutro, "The battle doesn't end.");
        // The player clicks the ending away as soon as it has begun.
        Battle.mgrIntro.BgSkipClick();
        var result = Battle.mgrUI.uiresult;
        // The word has to be there first, or its absence at the end would prove nothing. The
        // second that passes after the figures have come gives a late word time to show up.
        Assert.True(result.objSuccess.IsShown);
        Until(() => result.objSuccessResult.IsShown, "The figures don't come.");
        Pass(1);
        Assert.False(result.objSuccess.IsShown);
    }

    [Fact]
    public void The_bar_of_a_boss_has_left_when_the_word_of_success_comes()
    {
        BeginAsGuest();
        var bar = Battle.mgrUI.uiBoss;
        bar.ShowMother(Foes.Make(0, 300).ENEMY_ID);
        // Waits for the bar, since a bar that never came would also be hidden at the end.
        Until(() => bar.objHP.IsShown, "The boss has no bar.");
        Battle.mgrWave.GameClear();
        Until(static () => Battle.mgrUI.uiresult.objSuccess.IsShown, "The word doesn't come.");
        Assert.False(bar.objHP.IsShown);
    }

    [Fact]
    public void The_place_stands_upright_while_the_boss_falls_that_has_turned_it()
    {
        Begin();
        var place = Battle.mgrStage.bgSpace!;
        place.SetRotationBg(180, 5, 2);
        // Gives the place time to turn before the boss falls.
        Pass(3);
        Battle.mgrIntro.endAni.ShowHideBossEnemy(Foes.Make(0, 300));
        Pass(1);
        // It isn't enough that the turning stops: the angles must be back at zero within the
        // second.
        Assert.Equal(Vector3.Zero, place.obj.LocalEuler);
    }

    static void AssertResult(bool isWon, ButtonObject wayOn)
    {
        var result = Battle.mgrUI.uiresult;
        Until(() => result.is_show, "The result doesn't come.");
        Assert.Equal(isWon, result.is_clear);
        Assert.True(result.obj.IsActive);
        // The button may come later than the result, so it gets a wait of its own.
        Until(() => wayOn.Node.IsShown, "There is no way on from the result.");
        // The camera of the show looks there.
        Assert.Equal(Vector3.Zero, Lead.tran.LocalPosition);
    }

    /// <summary>No model has explosions of its own, so it has the usual ones.</summary>
    [Fact]
    public void A_lost_ship_stops_its_engines_and_explodes()
    {
        BeginAsGuest();
        // Nothing has shot at the lead, so its hp is taken by hand before the battle is lost.
        Lead.data.hp = 0;
        Battle.mgrWave.GameFail();
        Until(static () => Bursts() > 0, "It doesn't burst.", 10);
        // Taken as soon as one explosion is found. The next wait needs more of them on the ship at
        // one time than this.
        int first = Bursts();
        Until(() => Bursts() > first, "It bursts only once.", 10);
        Assert.All(Lead.shipModel!.throttles, static it => Assert.Equal(0, it.Strength));

        static int Bursts() =>
            Lead.tranBody.GetAllBelow<EffectObject>().Count(static it => it.Node.Name.StartsWith("EffectExplosion"));
    }

    [Theory]
    [InlineData(Stages.TheGardener)]
    [InlineData(Stages.ColdForge)]
    public void A_squad_that_wins_over_open_ground_has_landed_on_it_at_the_end(int stage)
    {
        // The stage must be chosen before Begin builds the battle from it.
        SampleBattle.Choose(stage);
        Begin();
        // Not before: guests fly ships of Solace everywhere.
        PLAY_DATA.ins.IS_GUEST = true;
        // Kept from before the victory, because at the end this ground must have given way to
        // IntroGround.
        var flowed = Battle.mgrStage.bgSpace!.tranGround!;
        Battle.mgrWave.GameClear();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.");
        Assert.True(Battle.mgrStage.bgSpace!.IntroGround!.IsShown);
        Assert.False(flowed.IsShown);
        foreach (var ship in Battle.mgrIntro.endAni.players[..3])
        {
            var (model, feet) = (ship!.shipModel!.tranModel, ship.shipModel.LobbyPosition.LocalPosition);
            Assert.True(ship.shipModel.objLanding!.IsShown);
            // The feet are at minus LobbyPosition in the space of the model. If that position has
            // a Y of 1.5, the point 1.5 below the origin of an upright, unscaled model must lie at
            // world height 0.
            Assert.Equal(0, Vector3.Transform(-feet, model.Matrix).Y, 0.1f);
            // The line above trusts a stored position. This one measures the mesh, so a ship that
            // floats or sinks although its position fits is found too.
            Assert.Equal(0, LowestOf(model), 0.1f);
        }
    }

    /// <summary>The height of the lowest corner of a ship: that of a foot, unless a wing hangs lower.</summary>
    static float LowestOf(Node model) =>
        (
            from shape in model.GetAllBelow<MeshRenderer>()
            where shape is { Enabled: true, IsFar: false, Mesh: not null } && shape.Node.IsShown
            from corner in shape.Mesh!.Vertices
            select shape.Node.ToWorld(corner.Position).Y
        ).Min();

    /// <param name="ending">A row of EndingSceneData.</param>
    [Theory]
    [InlineData(11)]
    [InlineData(12)]
    [InlineData(21)]
    [InlineData(22)]
    public void The_ship_that_comes_for_the_squad_at_the_end_of_a_chapter_flies_past_its_lead(int ending)
    {
        // Looks up a stage that has this ending, so the test needs no stage numbers. First throws
        // if there is none.
        SampleBattle.Choose(PLAY_DATA.ins.dataStage.dic.Values.First(it => it.EndingSceneID == ending).Id);
        Begin();
        Battle.mgrWave.GameClear();
        var show = Battle.mgrIntro.endAni;
        Until(() => show.obj.IsActive, "The end isn't shown.");
        float nearest = float.MaxValue;
        // Watches five seconds of game time, frame by frame, since the closest moment may fall on
        // any of them.
        for (double end = Time.Now + 5; Time.Now < end; Step())
            nearest = MathF.Min(nearest, Vector3.Distance(show.m_EndEnemy!.tran.Position, Lead.tran.Position));
        // Hulls are up to 20 m long.
        Assert.InRange(nearest, 14, 60);
    }

    [Fact]
    public void The_lead_can_leave_alone_at_full_speed()
    {
        BeginAsGuest();
        Battle.is_play = false;
        // The scene is started without GameClear, so the kind of ending is set here before it
        // plays.
        Battle.mgrIntro.introType = IntroManager.INTROY_TYPE.OUTRO_SUCCESS;
        Battle.mgrIntro.PlayHyperSpaceSuccess();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.", 5);
        Assert.True(Battle.mgrUI.uiresult.is_clear);
        Assert.True(Lead.tran.Position.Z > 4000, "The lead is still near.");
        // The frame doesn't open on the battle once more.
        Assert.True(Battle.mgrIntro.objPlane.IsActive);
        Until(static () => Battle.mgrUI.uiresult.objBlure.IsActive, "Nothing covers the battle.", 5);
        // The blur covers the battle by now, so the plane has done its work and must be gone.
        Assert.False(Battle.mgrIntro.objPlane.IsActive);
    }

    [Fact]
    public void The_squad_gathers_and_flies_to_its_goal()
    {
        Begin();
        Pass(2);
        // Clears the field first. A goal made before this would be hidden with the others.
        Battle.mgrEnemy.AllHide(false);
        var goal = Foes.Make(20, 400);
        // The mission names its goal by the id of the enemy, written as text.
        Battle.mgrIntro.m_MissionData = new() { Value = $"{goal.data.id}" };
        FlyOff();
        // The goal stands at X 20, but only the distance along Z is compared.
        Assert.Equal(goal.tran.Position.Z, Lead.tran.Position.Z, 1f);
    }

    [Fact]
    public void Without_a_goal_the_squad_gathers_and_flies_far_away()
    {
        Begin();
        Pass(2);
        Battle.mgrEnemy.AllHide(false);
        Battle.mgrIntro.m_MissionData = null;
        FlyOff();
        Assert.Equal(10_000, Lead.tran.Position.Z, 1f);
    }

    /// <summary>
    /// The numbers after the flag are the X of the places for the squad, in their order. During the
    /// fight they lie around the lead at -12: -12, -12 + 20 = 8 and -12 - 20 = -32. Afterwards the
    /// same spacing lies around 0.
    /// </summary>
    [Theory]
    [InlineData(true, 0, 20, -20)]
    [InlineData(false, -12, 8, -32)]
    public void The_squad_gathers_around_the_lead_and_after_the_fight_in_the_middle_of_the_picture(
        bool isOver,
        params int[] expected
    )
    {
        Begin();
        Pass(2);
        Battle.is_play = false;
        // Moves the lead off the middle. At X 0 both cases would give the same places.
        Lead.tran.LocalPosition = Lead.tran.LocalPosition with { X = -12 };
        Battle.is_endWave = isOver;
        // InitPlayer has to run before the call to the wingmen, as the places are then expected
        // around the middle and no longer around the shifted lead.
        if (isOver)
            Battle.mgrWave.InitPlayer();
        Battle.mgrWave.WingManCall();
        Pass(1);
        Assert.Equal(expected, Battle.mgrIntro.objClearAnis.Select(static it => (int)MathF.Round(it.LocalPosition.X)));
    }

    /// <summary>Shows how the squad leaves after its task.</summary>
    static void FlyOff()
    {
        Battle.mgrIntro.ShowClearMissionAni();
        Pass(1);
        // One place for the lead and one for each of two wingmen.
        Assert.Equal(3, Battle.mgrIntro.objClearAnis.Count);
        Assert.All(Battle.mgrIntro.objClearAnis, static it => Assert.True(it.IsShown));
        // The battle would pull the ships back.
        Battle.is_play = false;
        // The callers read the lead's place right after this, so the flight has to be over within
        // these 5.5 seconds.
        Pass(5.5);
    }
}
