using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The lobby's hangar with its camera and real ships, but with halls without a picture. A Tern stands there.</summary>
public abstract class HangarShipTest : ScreenTest
{
    protected const int Tern = 11;
    protected const int ShipWithoutModel = 12;
    protected const int Mite = 13;
    protected const int UnknownShip = 99;

    protected readonly LobbyManager Lobby;
    protected readonly LobbyShips Ships;

    protected HangarShipTest()
    {
        Assets.Mount(PopupTest.content);
        Tables["ShipData"] = $"""
            id,model,type_side,Era_Type,ShipGroupId,Grade,HangarCutScene
            {Tern},Tern,1,1,1,1,10001
            {ShipWithoutModel},Nowhere,1,1,1,1,10001
            {Mite},Mite,1,1,1,1,10001
            """;
        Tables["Res_CutAni"] = "id,Desc,Name\n10001,,HangarShow\n";
        Tables["profilelobbyshiplist.json"] = """
            {"2": {"BASE": {"camera_depth": -30}, "BASE_GUILD_LIGHT": {"camera_depth": -66}}, "8": {"BASE": {"camera_depth": -29}}}
            """;
        AddHall("Classic_Light_Hangar", "ClassicLight");
        AddHall("Guild_Light_hangar", "GuildLight");
        Scenes.Source = new SceneFiles();
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        data.dataShip.Init();
        data.resCutAnis.Init();
        data.dataProfileShip.Init();
        var account = new Node("NetworkManager").Add<NetworkManager>().userData;
        account.ShipList[$"{Tern}"] = new P_ShipData { RecordID = $"{Tern}" };
        Files["hangar/test.xml"] = """
            <LobbyManager draft="true">
              <UILobbySideChange name="uiSideChange"/>
              <LobbyShips name="lobbyShips" use="hangar/ships"/>
              <LobbyShipIntro name="shipIntro" use="hangar/show"/>
            </LobbyManager>
            """;
        Template.Clear();
        Lobby = Template.Make<LobbyManager>("hangar/test");
        Lobby.Enabled = false;
        Ships = Lobby.lobbyShips;
        Lobby.shipIntro.Init();
        Ships.Init();
        Ships.SetShip(Tern);
        Settle();
    }

    public override void Dispose()
    {
        Assets.Unmount(PopupTest.content);
        Template.Clear();
        base.Dispose();
    }

    /// <summary>The ship that stands in the hangar, or that another screen has taken.</summary>
    protected ShipModel Model => Ships.model!;

    /// <summary>Begins the scene in which the Tern shows itself.</summary>
    protected void BeginScene()
    {
        Lobby.shipIntro.is_shipinfo_intro = true;
        Ships.SetShip(Tern);
    }

    /// <summary>Shows a ship for another screen.</summary>
    /// <param name="stage">The screen's own place for the ship; null for the hangar.</param>
    /// <param name="paint">The paint that the screen has chosen; -1 for the ship's own.</param>
    protected void ShowElsewhere(int ship, Node? stage = null, Action? placed = null, int paint = -1) =>
        Ships.SetShip(ship, paint, isOri: true, stage, placed, isLanding: true);

    protected static void Wait(float seconds) => Step((int)(seconds * 64));

    /// <summary>Waits until all that has been asked for has loaded.</summary>
    protected static void Settle()
    {
        for (int i = 0; i < 10; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }

    void AddHall(string scene, string hall) =>
        Files[$"scenes/{scene}.xml"] = $"""<ClassicLobbyHangarObject name="hangar" QUEL="{hall}" active="false"/>""";

    /// <summary>Moves the camera to its place at once.</summary>
    protected void JumpToPlace()
    {
        Ships.MoveCamera(0, Ease.Linear);
        Ships.SetCamDistanceFov(0, Ease.Linear);
    }
}
