using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game.Tests;

public class HangarTests
{
    [Theory]
    [InlineData(SideType.All, 2, QuelType.ClassicLight, "Classic_Light_Hangar")]
    [InlineData(SideType.DarkSide, 1, QuelType.ClassicDark, "Classic_Dark_Hangar")]
    [InlineData(SideType.DarkSide, 2, QuelType.SequelDark, "Sequel_Dark_Hangar")]
    [InlineData(SideType.LightSide, 3, QuelType.GuildLight, "Guild_Light_hangar")]
    public void Each_side_and_era_has_its_hangar(SideType side, int era, QuelType expected, string scene)
    {
        Assert.Equal(expected, ClassicLobbyHangar.GetQuel(side, era));
        Assert.Equal(scene, ClassicLobbyHangar.GetQuelSceneName(expected));
    }
}

/// <summary>
/// The hangar's halls. Whatever the account's flagship is and whichever halls can be loaded, the player sees one and may go on.
/// </summary>
public sealed class HangarLoadTests : ScreenTest
{
    readonly P_UserData account;
    readonly LobbyManager lobby;

    public HangarLoadTests()
    {
        Tables["ShipData"] =
            "id,model,type_side,Era_Type,ShipGroupId,Grade\n11,Tern,1,1,1,1\n51,Adze,2,1,5,1\n131,Burin,2,2,13,1\n";
        AddHall("Classic_Light", QuelType.ClassicLight);
        AddHall("Classic_Dark", QuelType.ClassicDark);
        Scenes.Source = new SceneFiles();
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        data.dataShip.Init();
        account = new Node("NetworkManager").Add<NetworkManager>().userData;
        foreach (string id in new[] { "11", "51", "131" })
            account.ShipList[id] = new P_ShipData { RecordID = id };
        account.ShipList["damaged"] = new P_ShipData { RecordID = "?" };
        Files["ui/popup/message.xml"] = MessageBox;
        lobby = Make<LobbyManager>(
            """
            <LobbyManager draft="true">
              <UILobbySideChange name="uiSideChange"/>
              <UILoading name="loading" draft="true"><Node name="objBody" active="false"/></UILoading>
              <UIPopup name="popup" use="popup/message"/>
              <LobbyShips name="lobbyShips" draft="true"><ClassicLobbyHangar name="hangar" draft="true"/></LobbyShips>
            </LobbyManager>
            """
        );
        // The test only needs the lobby's hangar.
        lobby.Enabled = false;
    }

    [Theory]
    [InlineData("11", QuelType.ClassicLight, 0)]
    [InlineData("51", QuelType.ClassicDark, 0)]
    [InlineData("", QuelType.ClassicLight, 0)]
    [InlineData("damaged", QuelType.ClassicLight, 0)]
    [InlineData("999", QuelType.ClassicLight, 0)]
    [InlineData("131", QuelType.ClassicLight, 2)] // its hall is missing
    public void There_is_always_a_hangar(string flagship, QuelType expected, int errors)
    {
        account.FlagShip = flagship;
        ExpectedErrors = errors;
        lobby.lobbyShips.hangar.Init();
        Settle();
        Assert.Equal(expected, lobby.lobbyShips.hangar.showQual);
        Assert.False(lobby.loading.IsLoading());
    }

    [Fact]
    public void A_quick_turn_leaves_the_camera_inside_the_hall()
    {
        var ships = lobby.lobbyShips;
        var (pivot, tilt, eye) = (new Node("pivot"), new Node("tilt"), new Node("eye").Add<Camera>());
        (ships.hangar.objCamPivot, ships.hangar.objRot, ships.hangar.cam) = (pivot, tilt, eye);
        ships.LookFrom(90, ships.Reach.Farthest, 1);
        var (height, distance) = (tilt.LocalEuler.X, eye.Node.LocalPosition.Z);
        ships.LookFrom(0, ships.Reach.Farthest, 1);
        Assert.True(eye.Node.LocalPosition.Z < distance);
        ships.LookFrom(90, ships.Reach.Farthest, 0.1f);
        Assert.Equal((height, distance), (tilt.LocalEuler.X, eye.Node.LocalPosition.Z));
    }

    [Fact]
    public void Without_any_hangar_the_player_is_told_so_once()
    {
        Tables["First_UIString"] = "id,Value_US\n45,It can't be reached.";
        Files.Remove("scenes/Classic_Light_Hangar.xml");
        var hangar = lobby.lobbyShips.hangar;
        account.FlagShip = "131";
        ExpectedErrors = 8;
        hangar.Init();
        Settle();
        Assert.Equal((true, true, false), (lobby.popup.IsOpen, hangar.IsMissing, hangar.IsReady));
        lobby.popup.Hide();
        hangar.Init();
        Settle();
        Assert.False(lobby.popup.IsOpen);
        Assert.False(lobby.loading.IsLoading());
        // The hall may be there after all, such as when the network is back.
        AddHall("Classic_Light", QuelType.ClassicLight);
        Template.Clear();
        hangar.SetSide(SideType.LightSide, 1);
        Settle();
        Assert.Equal((false, true), (hangar.IsMissing, hangar.IsReady));
    }

    [Fact]
    public void A_screen_over_a_hangar_that_is_loading_locks_nothing()
    {
        account.FlagShip = "51";
        lobby.lobbyShips.hangar.Init();
        lobby.lobbyShips.SetActive(false);
        Settle();
        Assert.False(lobby.loading.IsLoading());
        lobby.lobbyShips.SetActive(true);
        Assert.Equal(QuelType.ClassicDark, lobby.lobbyShips.hangar.showQual);
    }

    [Fact]
    public void Nobody_misses_a_hall_that_he_has_left_as_soon_as_it_came()
    {
        Files["scenes/Guild_Light_hangar.xml"] =
            """<ClassicLobbyHangarObject name="hangar" QUEL="GuildLight" active="false"/>""";
        account.FlagShip = "11";
        var hangar = lobby.lobbyShips.hangar;
        hangar.Init();
        Settle();
        Action<Scene> leave = _ =>
        {
            hangar.UnLoadHangar(QuelType.GuildLight);
            hangar.SetSide(SideType.LightSide, 1);
        };
        Scenes.Loaded += leave;
        hangar.SetSide(SideType.LightSide, 3);
        Settle();
        Scenes.Loaded -= leave;
        Assert.Null(hangar.hangars[(int)QuelType.GuildLight]);
        Assert.Equal((QuelType.ClassicLight, false), (hangar.showQual, lobby.popup.IsOpen));
    }

    [Fact]
    public void The_hall_that_was_asked_for_last_is_shown_however_late_the_others_come()
    {
        account.FlagShip = "51";
        var hangar = lobby.lobbyShips.hangar;
        hangar.Init();
        hangar.SetSide(SideType.LightSide, 1);
        Settle();
        Assert.Equal(QuelType.ClassicLight, hangar.showQual);
        Assert.False(hangar.hangars[(int)QuelType.ClassicDark]!.obj.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_while_a_hall_is_loading_leaves_it_behind(bool isLeaving)
    {
        Files["scenes/next.xml"] = """<Scene><Node name="next"/></Scene>""";
        if (isLeaving)
            Scenes.Open("next");
        lobby.lobbyShips.hangar.Init();
        if (!isLeaving)
            Scenes.Open("next");
        Settle();
        Assert.Equal(["next"], Scenes.All.Select(static it => it.Name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_opens_though_the_flagship_never_comes(bool isSkipped)
    {
        var intro = Make<UILoginIntro>(
            """<UILoginIntro><ButtonObject name="btnSkip obj" with="Image" size="9,9" active="false"><Image name="imgBlack"/><Text name="txtSkip"/></ButtonObject></UILoginIntro>"""
        );
        var notices = lobby.uiToastAlarm = Make<UIToastAlarm>(
            """<UIToastAlarm draft="true"><Node name="objSystemMSG"/></UIToastAlarm>"""
        );
        int opened = 0;
        intro.ShowIntro(() => opened++);
        Step(64);
        var waiting = LobbyManager.ins.loading.gachaLoading;
        Assert.Equal((0, true, true, false), (opened, intro.obj.IsActive, waiting.IsActive, notices.IsShown));
        if (isSkipped)
            Assert.True(BackKey.Press());
        Step(64 * 10);
        Assert.Equal((1, false, false, true), (opened, intro.obj.IsActive, waiting.IsActive, notices.IsShown));
        Assert.False(BackKey.Press());
    }

    static void Settle()
    {
        for (int i = 0; i < 6; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }

    void AddHall(string name, QuelType hall) =>
        Files[$"scenes/{name}_Hangar.xml"] =
            $"""<ClassicLobbyHangarObject name="hangar" QUEL="{hall}" active="false"/>""";
}
