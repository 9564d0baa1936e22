using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way from the lobby into a battle.</summary>
public sealed class SceneLoadingTests : PopupTest
{
    [Fact]
    public void The_picture_opens_the_lobby_goes_dark_behind_it_and_a_second_later_the_battle_begins_once()
    {
        var way = Make<UILobbySceneLoading>("lobby/scene-loading");
        way.Init();
        int begun = 0;
        way.ShowLoad(1, () => begun++);
        way.ShowLoad(1, () => begun += 10);
        Assert.True(InputLock.IsHeld);
        Pass(0.3f);
        Assert.Equal(0, way.objBlackPlane.Alpha);
        Pass(0.3f);
        // The picture has opened into the corners, and is seen itself.
        Assert.Equal(Canvas.DesignSize.Length(), way.rectMask.Width, 2f);
        Assert.Equal(1, way.imgLoading.rawImage!.Alpha);
        Assert.True(way.objBlackPlane.Alpha > 0);
        Assert.Equal(0, begun);
        Pass(0.5f);
        Assert.Equal(1, begun);
        Assert.Equal(1, way.objBlackPlane.Alpha);
        // The loading scene goes on with the picture, so the darkness never covers it.
        Assert.True(way.objBlackPlane.Node.Order < way.imgLoading.Node.Order);
    }
}
