using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages of the lobby as their files have them, over a hangar without a picture. Texts are their keys.</summary>
public abstract class HallPageTest : PopupTest
{
    protected readonly LobbyManager Lobby;

    /// <param name="tables">The texts of the tables by their names.</param>
    protected HallPageTest(params (string Name, string Rows)[] tables)
    {
        foreach (var (name, rows) in tables)
            Tables[name] = rows;
        Data.LoadCSV();
        Text.Strings = static key => key;
        Scenes.Source = new SceneFiles();
        Canvas.Node.Add<UIModelThumbs>();
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.rectFront = Canvas.Rect;
        Lobby.uiSprites = UIModelThumbs.Current!;
        Lobby.uiSideChange = Lobby.Node.Add<UILobbySideChange>();
        Lobby.lobbyShips = Template.Make<LobbyShips>("hangar/ships");
        Lobby.shipIntro = Template.Make<LobbyShipIntro>("hangar/show");
        Lobby.space = new Node("space").Add<LobbySpaceControl>();
        Lobby.uiLobby = new Node("menu").Add<UILobby>();
        Lobby.uiLobby.Enabled = false;
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.uiTooltip = Make<UITooltip>("popup/tooltip");
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.popup.Init();
        Lobby.uiShipList = Make<UILobbyShipList>("ships/strip");
        Lobby.uiShipGridList = Make<UILobbyShipGridList>("ships/grid");
        Lobby.uiShipGridList.Init();
    }

    public override void Dispose()
    {
        // The hall may still be loading.
        Background.Wait(TimeSpan.FromSeconds(20));
        Scenes.Source = null;
        base.Dispose();
    }

    /// <summary>Opens a page of the lobby's list for the first time.</summary>
    protected T Join<T>(string template)
        where T : UILobbyPopupBase
    {
        var page = Make<T>(template);
        Lobby.Join(page);
        return page;
    }

    /// <summary>What the player was told beside the pressed button; empty for nothing.</summary>
    protected string Told => Lobby.uiTooltip.m_TextBgTran.Node.IsActive ? Lobby.uiTooltip.m_Text.Value : "";

    /// <summary>The requests of a kind that the game has sent.</summary>
    protected T[] Sent<T>()
    {
        Step();
        return
        [
            .. Server.Got.Where(static it => it.Protocol == typeof(T).Name).Select(static it => Json.Read<T>(it.Body!)),
        ];
    }
}
