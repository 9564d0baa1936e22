using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages of the lobby with their own files and the game's own tables, without the lobby around them.</summary>
public abstract class PageTest : PopupTest
{
    protected readonly LobbyManager Lobby;

    /// <summary>The texts that a test needs; all others are shown as their keys.</summary>
    protected readonly Dictionary<string, string> Words = [];

    protected PageTest()
    {
        Data.LoadCSV();
        Text.Strings = key => Words.GetValueOrDefault(key, key);
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.uiSprites = Canvas.Node.Add<UIModelThumbs>();
        Lobby.uiLobby = new Node("menu").Add<UILobby>();
        Lobby.uiLobby.Enabled = false;
        Lobby.uiLobby.obj = new Node("menu");
        Lobby.uiSideChange = new Node("side").Add<UILobbySideChange>();
        Lobby.rectFront = new Node("front", Canvas.Node).Rect;
        // Hidden, it loads no places.
        Lobby.space = new Node("space").Add<LobbySpaceControl>();
        Lobby.space.Node.SetActive(false);
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.uiTooltip = Make<UITooltip>("popup/tooltip");
        Lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.popup.Init();
        Hub.userData.InventorySlot = 100;
    }

    protected static DateTime Now => NetworkManager.ins.GetCurrentTime();

    /// <summary>Builds a page as a part of another screen, so that it leaves the lobby alone.</summary>
    protected T Page<T>(string template)
        where T : UILobbyPopupBase
    {
        var page = Make<T>(template);
        page.Node.SetParent(new Node("frame", Canvas.Node).Add<NotedScreen>().Node);
        page.Init();
        return page;
    }

    /// <summary>Reads a table again, with the text that the test has given.</summary>
    protected void Load(string name, string text, DataClassParent table)
    {
        Tables[name] = text;
        table.Reload();
    }

    /// <summary>The last request.</summary>
    protected T Sent<T>()
    {
        Step();
        Assert.Equal(typeof(T).Name, Server.Last.Protocol);
        return Json.Read<T>(Server.Last.Body!);
    }
}
