using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game.Tests;

/// <summary>The places in space behind screens.</summary>
public sealed class PlaceTests : PopupTest
{
    readonly LobbySpaceControl space;
    readonly Camera hall;

    public PlaceTests()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        lobby.lobbyShips.SetActive(false);
        lobby.lobbyShips.cam = hall = new Node("eye").Add<Camera>();
        space = new Node("space").Add<LobbySpaceControl>();
    }

    [Fact]
    public void The_eye_flies_on_to_the_place_that_was_asked_for_last()
    {
        space.ShowSpace(WindowsName.Lobby_Stage, "Harbour");
        Assert.False(hall.Enabled);
        var harbour = Place!;
        var eye = harbour.GetBelow<Camera>()!.Node;
        float from = eye.LocalPosition.Z;
        Pass(1.5f);
        Assert.True(eye.LocalPosition.Z > from + 5);
        space.ShowSpace(WindowsName.Lobby_Stage, "Cinder");
        space.ShowSpace(WindowsName.Lobby_Stage, "Shelf");
        Assert.Same(harbour, Place);
        Pass(0.4f);
        Assert.NotNull(Place!.Find("second"));
        // A window can't hide the place of another one.
        space.Hide(WindowsName.Lobby_BattleRecord_Stage);
        Assert.NotNull(Place);
        space.ShowSpace(WindowsName.Lobby_Stage, "Harbour");
        space.Hide(WindowsName.Lobby_Stage);
        Pass(1);
        Assert.Null(Place);
        Assert.True(hall.Enabled);
    }

    [Fact]
    public void A_screen_puts_its_own_thing_into_a_place_and_knows_when_the_eye_comes_and_goes()
    {
        List<string> told = [];
        void Show(string place) =>
            space.ShowSpace(
                WindowsName.Lobby_BattleRecord_Stage,
                place,
                _ => told.Add("put"),
                _ => told.Add("comes"),
                _ => told.Add("leaves")
            );
        Show("Duel");
        Assert.Equal(["put", "comes"], told);
        // The place "Harbour" has no room for the screen's own thing.
        Show("Harbour");
        Pass(0.4f);
        Assert.Equal(["put", "comes", "leaves", "comes"], told);
        Show("Harbour");
        Assert.Equal("comes", told[^1]);
        Assert.Equal(5, told.Count);
    }

    [Fact]
    public void A_place_that_is_missing_leaves_the_dark()
    {
        space.ShowSpace(WindowsName.Lobby_Stage, "Nowhere");
        Assert.Null(Place);
        space.ShowSpace(WindowsName.Lobby_Stage, "Harbour");
        Assert.NotNull(Place);
    }

    [Fact]
    public void A_place_is_never_as_still_as_a_photograph()
    {
        space.ShowSpace(WindowsName.Lobby_Stage, "Harbour");
        Pass(2);
        var eye = Place!.GetBelow<Camera>()!.Node;
        var ship = Place.GetBelow<EngineFlames>()!.Node;
        var seenFrom = eye.Position;
        var pose = ship.Rotation;
        Pass(1);
        Assert.NotEqual(seenFrom, eye.Position);
        Assert.NotEqual(pose, ship.Rotation);
    }

    // The camera hangs on the node that moves it.
    Node? Place => space.Node.GetBelow<Camera>()?.Node.Parent?.Parent;
}
