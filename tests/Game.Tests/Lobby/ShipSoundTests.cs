using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Ships in the lobby's own space are heard from where its camera is.</summary>
public sealed class ShipSoundTests : SoundGameTest
{
    [Fact]
    public void A_ship_hums_while_it_is_shown_and_fades_with_the_way_to_the_eye()
    {
        AddSound("hum", 0.5f, 0.5f);
        SetSounds("Id,SoundName,SoundMaxDistant,Loop\n7,hum,100,1\n");
        IsBattle = false;
        var stage = new Node("stage").Add<LobbyStage>();
        stage.m_AudioListener = new Node("ear").Add<AudioListener>();
        var ship = new Node("ship").Add<LobbyShipObject>();
        ship.tran = ship.Node;
        ship.SetLoopSound(7);
        Assert.True(Hear(2) > 0);
        ship.SetActive(false);
        Assert.Equal(0, Hear(1));
        ship.SetActive(true);
        float near = Hear(2);
        Assert.True(near > 0);

        var camera = new Node("camera") { LocalPosition = new Vector3(0, 0, -175) };
        stage.SetListenerPos(camera);
        Assert.Equal(near / 2, Hear(0.5f), 0.02f);
        camera.LocalPosition = new Vector3(0, 0, -400);
        Assert.Equal(0, Hear(0.5f), 0.001f);
        // The ear no longer follows a camera that is gone, but the next one.
        World.Destroy(camera);
        Hear(0.1f);
        stage.SetListenerPos(ship.Node);
        Assert.Equal(near, Hear(0.5f), 0.02f);
        camera = new Node("next") { LocalPosition = new Vector3(0, 0, -400) };
        stage.SetListenerPos(camera);
        Hear(0.1f);
        stage.InitListenerPos();
        Assert.Equal(near, Hear(0.5f), 0.02f);

        // An empty place is silent.
        ship.model = new Node("model").Add<ShipModel>();
        var model = ship.model;
        ship.RemoveModel();
        Assert.True(model == null);
        Assert.Equal(0, Hear(1));
        ship.SetActive(false);
        ship.SetActive(true);
        Assert.True(Hear(2) > 0);
        ship.SetActive(false);
        Assert.Equal(0, Hear(1));
    }
}
