using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Ships in the lobby's own space are heard from where its camera is.</summary>
public sealed class ShipSoundTests : SoundGameTest
{
    // Ships in the lobby are heard as far as this, whatever distance the table of sounds gives.
    const float Reach = LobbyShipObject.Reach;

    readonly LobbyStage stage;
    readonly LobbyShipObject ship;

    // The loudness of the ship when its sound has faded in, and the listener is beside it.
    readonly float near;

    public ShipSoundTests()
    {
        AddSound("hum", 0.5f, 0.5f);
        SetSounds("Id,SoundName,SoundMaxDistant,Loop\n7,hum,100,1\n");
        IsBattle = false;
        stage = new Node("stage").Add<LobbyStage>();
        stage.m_AudioListener = new Node("ear").Add<AudioListener>();
        ship = new Node("ship").Add<LobbyShipObject>();
        ship.tran = ship.Node;
        ship.SetLoopSound(7);
        near = Hear(2);
        Assert.True(near > 0);
    }

    static Node CameraAt(float distance) => new("camera") { LocalPosition = new Vector3(0, 0, -distance) };

    [Fact]
    public void A_ship_hums_while_it_is_shown()
    {
        ship.SetActive(false);
        Assert.Equal(0, Hear(1));
        ship.SetActive(true);
        Assert.Equal(near, Hear(2));
    }

    [Fact]
    public void The_hum_fades_with_the_way_to_the_camera()
    {
        var camera = CameraAt(Reach / 2);
        stage.SetListenerPos(camera);
        Assert.Equal(near / 2, Hear(0.5f), 0.02f);
        camera.LocalPosition = new Vector3(0, 0, -Reach - 50);
        Assert.Equal(0, Hear(0.5f), 0.001f);
    }

    [Fact]
    public void The_listener_follows_the_next_camera_when_one_has_gone()
    {
        var camera = CameraAt(Reach);
        stage.SetListenerPos(camera);
        World.Destroy(camera);
        Assert.Equal(0, Hear(0.5f), 0.001f);
        stage.SetListenerPos(ship.Node);
        Assert.Equal(near, Hear(0.5f), 0.02f);
    }

    [Fact]
    public void The_listener_returns_to_the_hangar()
    {
        stage.SetListenerPos(CameraAt(Reach));
        Assert.Equal(0, Hear(0.5f), 0.001f);
        stage.InitListenerPos();
        Assert.Equal(near, Hear(0.5f), 0.02f);
    }

    [Fact]
    public void A_place_is_silent_once_its_ship_was_removed()
    {
        var model = ship.model = new Node("model").Add<ShipModel>();
        ship.RemoveModel();
        Assert.True(model == null);
        Assert.Equal(0, Hear(1));
    }

    // The sound belongs to the place, so it comes back even before the next ship does.
    [Fact]
    public void A_place_hums_again_when_it_is_shown_anew()
    {
        ship.model = new Node("model").Add<ShipModel>();
        ship.RemoveModel();
        ship.SetActive(false);
        ship.SetActive(true);
        Assert.Equal(near, Hear(2));
        ship.SetActive(false);
        Assert.Equal(0, Hear(1));
    }
}
