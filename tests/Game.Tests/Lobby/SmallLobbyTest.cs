/*
 * Builds the smallest lobby in which shortcuts, the way back and news can be tested without real
 * pages. The constructor fills the tables, creates the data, the network manager and the lobby in
 * this order, joins the noted screens to the lobby and shows the main menu. Derived tests then
 * open screens through Shop, Quest and Item and read from Seen what is open.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game.Tests;

/// <summary>A lobby with a few noted screens and the main menu, but no hangar.</summary>
public abstract class SmallLobbyTest : ScreenTest
{
    protected readonly PLAY_DATA Data;
    protected readonly NetworkManager Hub;
    protected readonly LobbyManager Lobby;

    protected SmallLobbyTest()
    {
        // Init reads the tables further down, so they must be filled first. Quests open at level
        // 5, on which the levels in the shortcut tests are built.
        Tables["UnlockContentsData"] = """
            Id,Contents,UnlockCode1,UnlockValue1,RaderCode,RaderValue,Is_Unlock,Is_View,StringId
            1,Quest,AccountLv,5,QuestMove,0,1,1,1
            """;
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,LobbyWaitingTime,2
            2,MaxCurrency_Credit,5
            3,MaxCurrency_Fuel,4
            """;
        // The markup below names components of the test assembly, such as NotedScreen, so that
        // assembly has to be known before Make reads it.
        Template.AddComponents(typeof(NotedScreen).Assembly);
        Data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Data.dataUnlockContents.Init();
        Data.dataSystem.Init();
        Hub = new Node("NetworkManager").Add<NetworkManager>();
        // CURRENT_POPUP is the name by which Lobby.Find knows a screen, and the order of the
        // screens here is their order in Seen.
        Lobby = Make<LobbyManager>(
            """
            <LobbyManager draft="true">
              <NotedScreen name="shop" CURRENT_POPUP="Lobby_Shop"><Node name="obj"/></NotedScreen>
              <NotedScreen name="quest" CURRENT_POPUP="Lobby_Quest"><Node name="obj"/></NotedScreen>
              <NotedScreen name="item" CURRENT_POPUP="Lobby_Item"><Node name="obj"/></NotedScreen>
              <NotedScreen name="daily" CURRENT_POPUP="Lobby_DailyBattle"><Node name="obj"/></NotedScreen>
              <NotedNews name="offer" Order="2"/>
              <NotedNews name="event" Order="1" IsEvent="true"/>
              <UIConsumptionEventPopup name="spending" draft="true">
                <Node name="obj"/>
                <UIConsumptionEvent name="uiConsumptionEvent" draft="true">
                  <UIConsumptionGauge name="myRewardInfo"><ButtonObject name="btn"><Text name="txt"/></ButtonObject></UIConsumptionGauge>
                  <UIConsumptionGauge name="allRewardInfo"><ButtonObject name="btn"><Text name="txt"/></ButtonObject></UIConsumptionGauge>
                </UIConsumptionEvent>
              </UIConsumptionEventPopup>
              <UILobby name="uiLobby" draft="true"><Node name="obj" with="Group"/></UILobby>
              <UILobbyTop name="uiTop" draft="true"/>
            </LobbyManager>
            """
        );
        // Each screen has to join before a test looks it up by its window.
        foreach (var screen in Lobby.Node.GetAllBelow<NotedScreen>())
            Lobby.Join(screen);
        Lobby.uiLobby.Init();
        Lobby.uiLobby.Show();
    }

    /// <summary>
    /// If the screen isn't found, the cast passes null on, and the test fails only where it uses
    /// the screen.
    /// </summary>
    protected NotedScreen Shop => (NotedScreen)Lobby.Find(WindowsName.Lobby_Shop)!;
    protected NotedScreen Quest => (NotedScreen)Lobby.Find(WindowsName.Lobby_Quest)!;
    protected NotedScreen Item => (NotedScreen)Lobby.Find(WindowsName.Lobby_Item)!;

    /// <summary>The open screens that the player sees, and "menu" for the main menu.</summary>
    protected string Seen =>
        string.Join(
            ' ',
            Lobby
                .Node.GetAllBelow<NotedScreen>()
                .Where(it => it.IsOpen)
                .Select(it => it.Name)
                .Concat(Lobby.uiLobby.obj.IsActive ? ["menu"] : [])
        );
}
