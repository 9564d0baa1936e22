using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

public sealed class LoginSceneTests
{
    [Fact]
    public void What_the_server_refuses_is_told_and_unlocks_the_login()
    {
        World.Reset();
        using var content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        new Node("Registry").Add<PLAY_DATA>();
        Scenes.Keep(PLAY_DATA.ins.Node);
        Scenes.Open(PLAY_DATA.SCENE_LOGIN);
        Background.Wait(TimeSpan.FromSeconds(30));
        World.Step(1 / 60f);
        var login = Scenes.FindAnywhere<UILoginScene>()!;
        login.objLockPlane.SetActive(true);
        NetworkConnector.ins.NetworkError("SE_Refused", ResponseException.None);
        Assert.Equal((true, false), (login.popup.IsOpen, login.objLockPlane.IsActive));
        Assert.Equal(0, Log.ErrorCount);
        Scenes.Source = null;
        World.Reset();
    }
}
