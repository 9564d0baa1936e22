using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages and popups of the lobby, each alone, with the lobby's message box and tooltip and the game's own tables.</summary>
public abstract class LobbyPageTest : PopupTest
{
    protected readonly LobbyManager Lobby;

    protected LobbyPageTest()
    {
        Tables["ShipData"] =
            "id,StringId,ShipGroupId,Grade,type_side,Era_Type\n11,1,1,1,1,1\n21,2,2,3,1,1\n31,3,3,2,2,1\n41,4,4,1,1,1";
        Data.LoadCSV();
        Text.Strings = static key => key;
        Canvas.Node.Add<UIModelThumbs>();
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.rectFront = Canvas.Rect;
        Lobby.uiSideChange = Lobby.Node.Add<UILobbySideChange>();
        Lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        Lobby.lobbyShips.SetActive(false);
        Lobby.uiTooltip = Make<UITooltip>("popup/tooltip");
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.popup.Init();
        (Hub.userData._id, Hub.userData.Name) = ("me", "Ada");
    }

    /// <summary>What the message box or the tooltip says; empty if neither is open.</summary>
    protected string Told =>
        Lobby.popup.IsOpen ? Lobby.popup.txt.Value
        : Lobby.uiTooltip.m_TextBgTran.Node.IsActive ? Lobby.uiTooltip.m_Text.Value
        : "";

    /// <summary>The last request, which must be of this kind.</summary>
    protected T Sent<T>()
    {
        Step();
        Assert.Equal(typeof(T).Name, Server.Got.Count > 0 ? Server.Last.Protocol : "");
        return Json.Read<T>(Server.Last.Body!);
    }

    /// <summary>Answers the last request, and lets the game take the answer.</summary>
    protected void Answer(object reply)
    {
        Step();
        Server.Agree(reply);
        Step(2);
    }

    /// <summary>Makes a page as a part of another screen, so that it leaves the lobby alone.</summary>
    protected T Page<T>(string template)
        where T : UILobbyPopupBase
    {
        var page = Make<T>(template);
        page.Node.SetParent(new Node("frame", Canvas.Node).Add<NotedScreen>().Node);
        page.Init();
        return page;
    }

    protected static IEnumerable<T> Rows<T>(UIReuseGrid grid) =>
        Enumerable.Range(0, grid.MaxCellData).Select(it => (T)grid.GetCellData(it));
}
