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
        // Scenes are changed by it, and battles begun, so it has to be there.
        _ = QLSceneLoadManager.Instance;
        // The lobby would begin with a show of its own, and with popups for the day.
        Tables.IS_PLAY_LOBBY_INTRO = true;
        Tables.launching_btns.Add(LaunchSwitch.NoLobbyPopups);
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
