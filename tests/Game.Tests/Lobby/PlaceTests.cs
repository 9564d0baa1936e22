/*
 * Tests how the camera moves between the places behind lobby screens. ShowSpace brings up a place
 * for a window and switches the hangar's camera off; Hide takes it away for that window and
 * switches the camera on again. A change from one place to another takes time, so tests let
 * seconds pass before they look at Place, which is found from the camera's node upwards.
 */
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

    // The seconds in which the camera leaves a place, and in which it reaches the next one, each with some time to spare.
    const float Leaving = 0.4f;
    const float Arriving = 1.5f;

    /// <summary>
    /// Always on behalf of the stage window, so just a Hide for that window takes the place away.
    /// </summary>
    void Show(string place) => space.ShowSpace(WindowsName.Lobby_Stage, place);

    [Fact]
    public void The_camera_flies_into_a_place_which_covers_the_hangar()
    {
        Show("Harbour");
        Assert.False(hall.Enabled);
        var eye = space.Eye!.Node;
        float from = eye.LocalPosition.Z;
        Pass(Arriving);
        Assert.True(eye.LocalPosition.Z > from + 5);
    }

    [Fact]
    public void The_camera_flies_on_to_the_place_that_was_asked_for_last()
    {
        Show("Harbour");
        Pass(Arriving);
        var harbour = Place!;
        // Asked for during the same departure, Shelf takes over from Cinder. Harbour stays until
        // the camera has left it.
        Show("Cinder");
        Show("Shelf");
        Assert.Same(harbour, Place);
        Pass(Leaving);
        // Of the two, only the second has this node.
        Assert.NotNull(Place!.Find("second"));
    }

    [Fact]
    public void Only_the_window_that_shows_a_place_can_hide_it()
    {
        Show("Harbour");
        // A Hide from another window has no effect.
        space.Hide(WindowsName.Lobby_BattleRecord_Stage);
        Assert.NotNull(Place);
        space.Hide(WindowsName.Lobby_Stage);
        Step();
        Assert.Null(Place);
        Assert.True(hall.Enabled);
    }

    [Fact]
    public void A_place_that_is_hidden_while_the_camera_flies_there_never_comes()
    {
        Show("Shelf");
        Pass(Arriving);
        Show("Harbour");
        // Hidden before the camera has left Shelf. The second that passes is longer than leaving
        // takes, so Harbour would have come by then.
        space.Hide(WindowsName.Lobby_Stage);
        Pass(1);
        Assert.Null(Place);
        Assert.True(hall.Enabled);
    }

    [Fact]
    public void A_screen_puts_its_own_thing_into_a_place_and_knows_when_the_camera_comes_and_goes()
    {
        List<string> told = [];
        // With no place to leave first, both calls come at once, and the thing is put in before
        // the camera comes.
        ShowOwn("Duel");
        Assert.Equal(["put", "comes"], told);
        told.Clear();
        // This place has no room for the screen's own thing.
        ShowOwn("Harbour");
        // "comes" has to wait until the old place is left, and "put" is missing because Harbour
        // has no room for it.
        Pass(Leaving);
        Assert.Equal(["leaves", "comes"], told);
        told.Clear();
        // The camera is there already.
        ShowOwn("Harbour");
        Assert.Equal(["comes"], told);

        void ShowOwn(string place) =>
            space.ShowSpace(
                WindowsName.Lobby_BattleRecord_Stage,
                place,
                _ => told.Add("put"),
                _ => told.Add("comes"),
                _ => told.Add("leaves")
            );
    }

    [Fact]
    public void A_place_that_is_missing_leaves_the_dark()
    {
        Show("Nowhere");
        Assert.Null(Place);
        // A failed place must not block the next one.
        Show("Harbour");
        Assert.NotNull(Place);
    }

    [Fact]
    public void A_place_is_never_as_still_as_a_photograph()
    {
        Show("Harbour");
        // Longer than the arrival takes, so the movement measured afterwards is not the flight
        // into the place.
        Pass(2);
        var eye = space.Eye!.Node;
        var ship = Place!.GetBelow<EngineFlames>()!.Node;
        var seenFrom = eye.Position;
        var pose = ship.Rotation;
        Pass(1);
        Assert.NotEqual(seenFrom, eye.Position);
        Assert.NotEqual(pose, ship.Rotation);
    }

    // The camera hangs on a node that moves it, and that on the place.
    Node? Place => space.Eye?.Node.Parent?.Parent;
}
