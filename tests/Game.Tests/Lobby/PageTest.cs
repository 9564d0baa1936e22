using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>
/// Pages and popups of the lobby as their files have them, each alone. Behind them stand the lobby's message box, its tooltip and
/// a hangar without a picture. Tables are the game's own, except those that a test gives.
/// </summary>
public abstract class PageTest : PopupTest
{
    protected readonly LobbyManager Lobby;

    /// <summary>A table of few ships: the third is one of Vigil, the others are of Solace.</summary>
    protected static readonly (string Name, string Rows) FourShips = (
        "ShipData",
        """
        id,StringId,ShipGroupId,Grade,type_side,Era_Type
        11,1,1,1,1,1
        21,2,2,3,1,1
        31,3,3,2,2,1
        41,4,4,1,1,1
        """
    );

    /// <summary>The texts that a test needs; all others are shown as their keys.</summary>
    protected readonly Dictionary<string, string> Words = [];

    /// <param name="tables">The texts of the test's own tables, by their names.</param>
    protected PageTest(params (string Name, string Rows)[] tables)
    {
        foreach (var (name, rows) in tables)
            Tables[name] = rows;
        Data.LoadCSV();
        Text.Strings = key => Words.GetValueOrDefault(key, key);
        Scenes.Source = new SceneFiles();
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.rectFront = Canvas.Rect;
        Lobby.uiSprites = Canvas.Node.Add<UIModelThumbs>();
        Lobby.uiSideChange = Lobby.Node.Add<UILobbySideChange>();
        Lobby.lobbyShips = Template.Make<LobbyShips>("hangar/ships");
        Lobby.shipIntro = Template.Make<LobbyShipIntro>("hangar/show");
        Lobby.space = new Node("space").Add<LobbySpaceControl>();
        Lobby.uiLobby = new Node("menu").Add<UILobby>();
        Lobby.uiLobby.Enabled = false;
        Lobby.uiLobby.obj = new Node("menu");
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.uiTooltip = Make<UITooltip>("popup/tooltip");
        Lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.popup.Init();
        Lobby.uiShipList = Make<UILobbyShipList>("ships/strip");
        Lobby.uiShipGridList = Make<UILobbyShipGridList>("ships/grid");
        Lobby.uiShipGridList.Init();
        Hub.userData._id = "me";
        Hub.userData.Name = "Ada";
        Hub.userData.InventorySlot = 100;
    }

    public override void Dispose()
    {
        // The hall may still be loading.
        BackgroundJobs.Wait(TimeSpan.FromSeconds(20));
        base.Dispose();
    }

    protected static DateTime Now => NetworkManager.ins.GetCurrentTime();

    /// <summary>What the message box or the tooltip says; empty if neither is open.</summary>
    protected string Told => Lobby.Told();

    /// <summary>Opens a page of the lobby's list for the first time.</summary>
    protected T Join<T>(string template)
        where T : UILobbyPopupBase
    {
        var page = Make<T>(template);
        Lobby.Join(page);
        return page;
    }

    /// <summary>Reads a table again, with the text that the test has given.</summary>
    protected void Load(string name, string text, DataClassParent table)
    {
        Tables[name] = text;
        table.Reload();
    }

    /// <summary>The last request, which must be of this kind.</summary>
    protected T Sent<T>()
        where T : class
    {
        Step();
        Assert.Equal(typeof(T).Name, Server.Got.LastOrDefault()?.Protocol);
        return Server.Asked<T>()!;
    }

    /// <summary>All requests of a kind.</summary>
    protected T[] AllSent<T>()
    {
        Step();
        return
        [
            .. Server.Got.Where(static it => it.Protocol == typeof(T).Name).Select(static it => Json.Read<T>(it.Body!)),
        ];
    }

    /// <summary>Agrees to the last request, and lets the game take the answer.</summary>
    protected void Answer(object reply)
    {
        Step();
        Server.Agree(reply);
        Step(2);
    }
}
