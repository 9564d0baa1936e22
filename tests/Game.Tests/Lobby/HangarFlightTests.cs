/*
 * Flies the hangar's Tern up and down and plays its scenes on stepped time, then reads height,
 * parent node and cameras to tell where the ship is. The base class has the Tern standing and
 * loaded before a test begins. Flights start with SetLobbyShipBooster and end with
 * HideLobbyShipBooster, while scenes start through SetShip or PlayState and borrow both the model
 * and the view. The tests break off one of these with another call and check that nothing of the
 * first remains.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The ship in the hangar as it rises and lands, and the scenes in which it shows itself.</summary>
public sealed class HangarFlightTests : HangarShipTest
{
    // The ship rises for six seconds, and lands within five.
    const float Rise = 6;
    const float Landing = 5;

    float Height => Model.objAniLobby.LocalPosition.Y;

    /// <summary>
    /// Expects the ship to stand on the ground, since a flight left over from before would make the
    /// check of the height meaningless.
    /// </summary>
    void AssertRisesAndLands()
    {
        Ships.SetLobbyShipBooster();
        Wait(Rise);
        Assert.True(Height > 2);
        Ships.HideLobbyShipBooster();
        Wait(Landing);
        Assert.Equal(0, Height, 0.01f);
    }

    [Theory]
    [InlineData(0.5f)] // its wings begin to open
    [InlineData(2.5f)] // it rises
    [InlineData(Rise)] // it hovers
    public void A_ship_that_was_hidden_in_the_air_stands_and_can_rise_again(float seconds)
    {
        Ships.SetLobbyShipBooster();
        Wait(seconds);
        Ships.TurnOnShipModel(false);
        Ships.HideLobbyShipBooster();
        Ships.TurnOnShipModel(true);
        // One second is far less than the five of a landing, so a height of 0 shows that the ship
        // was put down at once and didn't fly down.
        Wait(1);
        Assert.Equal(0, Height, 0.01f);
        AssertRisesAndLands();
    }

    [Theory]
    [InlineData(2)] // its legs are still down
    [InlineData(3.5f)] // they are up, and it rises
    [InlineData(Rise)] // it hovers
    public void A_ship_lands_on_its_legs_whenever_it_is_let_go(float seconds)
    {
        Ships.SetLobbyShipBooster();
        Wait(seconds);
        Ships.HideLobbyShipBooster();
        Wait(4);
        // The wings move on the first layer of the animator, the legs on the second.
        Assert.Equal("LobbyWingClose", Model.aniBody!.StateOf(0));
        Assert.Equal("LandinggearDown", Model.aniBody.StateOf(1));
    }

    [Fact]
    public void A_ship_that_is_held_in_the_air_during_a_scene_rises_after_it()
    {
        BeginScene();
        Wait(0.5f);
        Ships.SetLobbyShipBooster();
        // The scene is over 4.5 seconds after its start, as another test here shows. Of these 8.5
        // seconds at least four are left for the rise.
        Wait(8);
        Assert.True(Height > 2);
        Ships.HideLobbyShipBooster();
        Wait(Landing);
        Assert.Equal(0, Height, 0.01f);
    }

    void AssertInScene()
    {
        Assert.True(Lobby.shipIntro.cam.IsShown);
        Assert.False(Ships.cam.Enabled);
        Assert.Same(Lobby.shipIntro.tranShipInside, Model.Node.Parent);
    }

    void AssertInHangar()
    {
        Assert.False(Lobby.shipIntro.cam.IsShown);
        Assert.True(Ships.cam.Enabled);
        Assert.Same(Ships.objectShip.tranAni, Model.Node.Parent);
    }

    [Fact]
    public void A_scene_gives_the_ship_and_the_view_back()
    {
        BeginScene();
        Wait(0.5f);
        AssertInScene();
        Wait(4);
        AssertInHangar();
    }

    [Fact]
    public void A_scene_ends_when_its_ship_is_hidden()
    {
        BeginScene();
        Wait(0.5f);
        AssertInScene();
        Ships.TurnOnShipModel(false);
        Ships.TurnOnShipModel(true);
        AssertInHangar();
    }

    [Fact]
    public void A_scene_ends_when_its_ship_is_taken_away()
    {
        BeginScene();
        Ships.RemoveShip();
        // RemoveShip leaves no model whose parent could be checked, so only the cameras are
        // compared.
        Assert.False(Lobby.shipIntro.cam.IsShown);
        Assert.True(Ships.cam.Enabled);
    }

    [Fact]
    public void The_end_of_a_scene_does_not_cut_the_next_one_short()
    {
        float seconds = Lobby.shipIntro.PlayState("HangarShow");
        // The second scene begins half a second before the end of the first. One second later that
        // end has passed by half a second, and the scene must still run.
        Wait(seconds - 0.5f);
        Lobby.shipIntro.PlayState("HangarShow");
        Wait(1);
        Assert.True(Lobby.shipIntro.is_start_Ani);
        Wait(seconds);
        Assert.False(Lobby.shipIntro.is_start_Ani);
    }

    [Fact]
    public void A_ship_shows_itself_in_its_place_after_an_arrival_that_was_cut_short()
    {
        Lobby.shipIntro.PlayState("LoadingIntro_cutScn_001");
        Wait(1);
        // The arrival begins far from the ship's place, so a position left over from it would show
        // in the next scene.
        Assert.True(Model.Node.Position.Z > 30);
        Lobby.shipIntro.Reset();
        Lobby.shipIntro.PlayState("HangarShow");
        Wait(0.5f);
        Assert.Equal(0, Model.Node.Position.Length(), 0.1f);
    }

    [Fact]
    public void A_scene_that_ends_while_a_ship_is_on_its_way_to_another_screen_keeps_its_own()
    {
        var stage = new Node("stage");
        int told = 0;
        BeginScene();
        Ships.SetShip(Mite, -1, isOri: true, stage, () => told++, isLanding: false);
        // Mite hasn't loaded yet, so the end of the scene may only move the Tern back. It must
        // neither call Mite's callback nor use up its stage.
        Lobby.shipIntro.Reset();
        Assert.Equal(0, told);
        Assert.Same(Ships.objectShip.tranAni, Model.Node.Parent);
        Settle();
        Assert.Equal(1, told);
        Assert.Equal("Mite", Model.str_name);
        Assert.Same(stage, Model.Node.Parent);
    }
}
