/*
 * Starts the way into a battle in the constructor and then lets time pass, to see when the
 * callback runs and how the picture and the dark plane change. The test framework makes a new
 * instance for each test, so begun counts from zero.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way from the lobby into a battle.</summary>
public sealed class SceneLoadingTests : PopupTest
{
    readonly UILobbySceneLoading way;
    int begun;

    public SceneLoadingTests()
    {
        way = Make<UILobbySceneLoading>("lobby/scene-loading");
        way.Init();
        way.ShowLoad(1, () => begun++);
    }

    [Fact]
    public void The_battle_begins_once_a_second_later()
    {
        // The first call is still running, so this callback must be dropped. The constructor's
        // callback runs all the same, between 0.6 and 1.1 seconds after the start.
        way.ShowLoad(1, static () => Assert.Fail("The player is on the way already."));
        Assert.True(InputLock.IsHeld);
        Pass(0.6f);
        Assert.Equal(0, begun);
        Pass(0.5f);
        Assert.Equal(1, begun);
    }

    [Fact]
    public void The_picture_opens_into_the_corners_before_the_lobby_goes_dark_behind_it()
    {
        Pass(0.3f);
        Assert.Equal(0, way.objBlackPlane.Alpha);
        Pass(0.3f);
        Assert.Equal(Canvas.DesignSize.Length(), way.rectMask.Width, 2f);
        Assert.Equal(1, way.imgLoading.rawImage!.Alpha);
        Assert.True(way.objBlackPlane.Alpha > 0);
        Pass(0.5f);
        Assert.Equal(1, way.objBlackPlane.Alpha);
    }

    // The loading scene goes on with the picture.
    [Fact]
    public void The_dark_never_covers_the_picture()
    {
        Pass(1.1f);
        Assert.True(way.objBlackPlane.Node.Order < way.imgLoading.Node.Order);
    }
}
