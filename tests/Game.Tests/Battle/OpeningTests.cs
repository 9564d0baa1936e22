/*
 * Runs battles from the loading of the scene through the intro, and in one case up to the result.
 * The tests call Open rather than Begin, because the intro itself is what they look at, and
 * is_play tells them when it is over. The two tests of a take-off share OpenOnGround, which stops
 * while the squad still stands, and AssertTakesOff, which checks the state after it.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Whole battles, from their opening on.</summary>
public sealed class OpeningTests : BattleRig
{
    [Fact]
    public void A_battle_opens_and_closes_without_a_window()
    {
        Open();
        Step(60);
        Assert.NotNull(Battle.mgrStage.bgSpace);
    }

    [Fact]
    public void The_autopilot_flies_the_first_stage_from_the_intro_to_the_result()
    {
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        // The autopilot takes over only when the fight has begun. More than ten enemies must be
        // down at the end, so a stage that merely runs out isn't enough.
        Battle.mgrUI.change.idx_auto = UIChange.FullAuto;
        Until(static () => Battle.mgrUI.uiresult.obj.IsShown, "The stage never ends.", seconds: 180);
        Assert.True(Battle.is_clear);
        Assert.True(Battle.m_DestroyTotalCount > 10);
    }

    [Fact]
    public void After_the_intro_the_engines_of_the_lead_burn_as_those_of_other_ships()
    {
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        // A wingman serves as the measure for the lead, so the test needs no figures of its own.
        // Values from the intro that stayed on the lead's engine would show as a difference.
        Jet usual = Battle.list_player[1]!.shipModel!.throttles[0],
            own = Lead.shipModel!.throttles[0];
        Assert.Equal(usual.StartSize, own.StartSize);
        Assert.Equal(usual.Strength, own.Strength);
    }

    [Fact]
    public void Over_open_ground_the_squad_takes_off_from_it()
    {
        AssertTakesOff(OpenOnGround());
    }

    [Fact]
    public void Over_open_ground_the_squad_is_in_the_air_when_the_intro_is_skipped()
    {
        var flowing = OpenOnGround();
        // OpenOnGround has waited until the intro is no longer locked, so the skip comes while the
        // squad still stands.
        Battle.mgrIntro.ClickSkip();
        AssertTakesOff(flowing);
    }

    /// <summary>Opens a stage where the squad stands on the ground at first, and returns the ground that flows by later.</summary>
    static Node OpenOnGround()
    {
        SampleBattle.Choose(Stages.ColdForge);
        Open();
        var place = Battle.mgrStage.bgSpace!;
        var flowing = place.tranGround!;
        Until(() => place.IntroGround!.IsShown && !Battle.mgrIntro.m_IsLock, "The squad doesn't stand on the ground.");
        Assert.False(flowing.IsShown);
        Assert.True(Lead.shipModel!.objLanding!.IsShown);
        return flowing;
    }

    /// <summary>
    /// The intro shows a ground of its own and swaps it for the flowing one. Skipped or not, it
    /// must end with the same node as before, the landing gear hidden and, two seconds later, the
    /// lead within 1 of its usual Z.
    /// </summary>
    static void AssertTakesOff(Node flowing)
    {
        Until(static () => Battle.is_play, "The fight doesn't begin.");
        var place = Battle.mgrStage.bgSpace!;
        Assert.Same(flowing, place.tranGround);
        Assert.True(flowing.IsShown);
        Assert.False(place.IntroGround!.IsShown);
        Assert.False(Lead.shipModel!.objLanding!.IsShown);
        Pass(2);
        Assert.Equal(StageManager.ShipZ, Lead.tran.Position.Z, 1f);
    }

    [Fact]
    public void Guests_can_fly_through_any_place()
    {
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { TestSpace = "Cinder" };
        Open();
        Until(static () => Battle.is_play, "The fight doesn't begin.");
        Pass(3);
        Assert.Equal("Cinder", Battle.mgrStage.bgSpace!.Name);
    }

    [Fact]
    public void A_squad_without_any_ship_comes_home_at_once()
    {
        // No slot holds a ship that exists. The battle has to give up by itself, and the lobby
        // counts as reached once its page is there, not just its manager.
        PLAY_DATA.ins.PLAY_SHIP = [MissingId, -1, -1];
        Open();
        Until(static () => LobbyManager.ins.OrNull() is { uiLobby: not null }, "The lobby doesn't come.");
    }
}
