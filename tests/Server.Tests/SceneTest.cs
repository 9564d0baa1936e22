using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>The real client and server in the game's real scenes, without a window.</summary>
public abstract class SceneTest : ServerTest
{
    protected SceneTest()
    {
        content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        foreach (var it in (Component[])[Tables, Connector, Hub])
            Scenes.Keep(it.Node);
        _ = QLSceneLoadManager.Instance;
        Tables.IS_PLAY_LOBBY_INTRO = true;
        Tables.launching_btns.Add("not_lobby_popup");
    }

    public override void Dispose()
    {
        base.Dispose();
        Scenes.Source = null;
        content.Dispose();
        GC.SuppressFinalize(this);
    }

    readonly ContentCheck content;
}
