/*
 * Opens the lobby's hangar for different flagships and with halls that load, fail or are given up
 * on the way. Init picks the hall from the account's flagship, and SetSide asks for another by
 * side and era. Both load in the background, so tests call Settle before they look at showQual,
 * IsMissing or the loading screen. Only the two classic halls have files at first; a test that
 * needs another one, or none, changes Files before the request.
 */
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game.Tests;

/// <summary>
/// The hangar's halls. Whatever the account's flagship is and whichever halls can be loaded, the player sees one and may go on.
/// </summary>
public sealed class HangarTests : ScreenTest
{
    // The player's ships, by the halls in which they stand.
    const string OfClassicLight = "11";
    const string OfClassicDark = "51";
    /// <summary>
    /// A dark ship of era 2 belongs to SequelDark, for which the constructor adds no file.
    /// </summary>
    const string OfMissingHall = "131";

    // The era that stands for the halls of guilds.
    const int GuildHalls = 3;

    readonly P_UserData account;
    readonly LobbyManager lobby;
    readonly ClassicLobbyHangar hangar;

    public HangarTests()
    {
        Tables["ShipData"] = $"""
            id,model,type_side,Era_Type,ShipGroupId,Grade
            {OfClassicLight},Tern,LightSide,1,1,1
            {OfClassicDark},Adze,DarkSide,1,5,1
            {OfMissingHall},Burin,DarkSide,2,13,1
            """;
        AddHall("Classic_Light", QuelType.ClassicLight);
        AddHall("Classic_Dark", QuelType.ClassicDark);
        Scenes.Source = new SceneFiles();
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        data.dataShip.Init();
        account = new Node("NetworkManager").Add<NetworkManager>().userData;
        foreach (string id in (string[])[OfClassicLight, OfClassicDark, OfMissingHall])
            account.ShipList[id] = new P_ShipData { RecordID = id };
        // The key is in the list, but its RecordID fits no row of ShipData. The flagship is found
        // and still leads to no ship.
        account.ShipList["damaged"] = new P_ShipData { RecordID = "?" };
        // The lobby's template uses popup/message, so this file has to be there before the lobby
        // is made.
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
        hangar = lobby.lobbyShips.hangar;
        // The test only needs the lobby's hangar.
        lobby.Enabled = false;
    }

    [Theory]
    [InlineData(SideType.All, 2, QuelType.ClassicLight, "Classic_Light_Hangar")]
    [InlineData(SideType.DarkSide, 1, QuelType.ClassicDark, "Classic_Dark_Hangar")]
    [InlineData(SideType.DarkSide, 2, QuelType.SequelDark, "Sequel_Dark_Hangar")]
    [InlineData(SideType.LightSide, GuildHalls, QuelType.GuildLight, "Guild_Light_hangar")]
    public void Each_side_and_era_has_its_hall(SideType side, int era, QuelType expected, string scene)
    {
        // Without a side the era doesn't count: All with era 2 gives ClassicLight and not a sequel
        // hall.
        Assert.Equal(expected, ClassicLobbyHangar.GetQuel(side, era));
        // The guild's scene is spelled with a small h, unlike the others, and its file has to bear
        // the same name.
        Assert.Equal(scene, ClassicLobbyHangar.GetQuelSceneName(expected));
    }

    [Theory]
    [InlineData(OfClassicLight, QuelType.ClassicLight)]
    [InlineData(OfClassicDark, QuelType.ClassicDark)]
    [InlineData("", QuelType.ClassicLight)] // no flagship
    [InlineData("damaged", QuelType.ClassicLight)]
    [InlineData("999", QuelType.ClassicLight)] // not one of the player's ships
    public void The_hall_of_the_flagship_is_shown_or_else_the_first_one(string flagship, QuelType expected)
    {
        // Init reads the flagship, so it has to be set before.
        account.FlagShip = flagship;
        hangar.Init();
        Settle();
        Assert.Equal(expected, hangar.showQual);
        Assert.False(lobby.loading.IsLoading());
    }

    [Fact]
    public void The_first_hall_stands_in_for_one_that_cannot_be_loaded()
    {
        account.FlagShip = OfMissingHall;
        // The flagship leads to SequelDark, which fails; the hangar then loads ClassicLight by
        // itself within the same Settle.
        ExpectMissingHall(QuelType.SequelDark);
        hangar.Init();
        Settle();
        Assert.Equal(QuelType.ClassicLight, hangar.showQual);
        Assert.False(lobby.loading.IsLoading());
    }

    [Fact]
    public void A_quick_turn_leaves_the_camera_inside_the_hall()
    {
        var ships = lobby.lobbyShips;
        // The lobby's small template has no camera, so LookFrom gets bare nodes to move.
        hangar.objCamPivot = new Node("pivot");
        hangar.objRot = new Node("tilt");
        hangar.cam = new Node("eye").Add<Camera>();
        // The hall is narrow, so from the side the camera is higher and nearer to the ship.
        ships.LookFrom(turn: 90, ships.Reach.Farthest, share: 1);
        float sidePitch = hangar.objRot.LocalEuler.X;
        float sideDepth = hangar.cam.Node.LocalPosition.Z;
        ships.LookFrom(turn: 0, ships.Reach.Farthest, share: 1);
        // The camera stands on the negative side of Z, so a smaller value is farther from the
        // ship.
        Assert.True(hangar.cam.Node.LocalPosition.Z < sideDepth);
        // Only a tenth of the turn is done, yet pitch and depth have to be those of the side at
        // once. If they followed as slowly, the camera would be outside the narrow hall on the
        // way.
        ships.LookFrom(turn: 90, ships.Reach.Farthest, share: 0.1f);
        Assert.Equal(sidePitch, hangar.objRot.LocalEuler.X);
        Assert.Equal(sideDepth, hangar.cam.Node.LocalPosition.Z);
    }

    /// <summary>Opens the hangar while neither the flagship's hall nor the one that stands in for it can be loaded.</summary>
    void OpenWithoutHalls()
    {
        Tables["First_UIString"] = "id,Value_US\n45,It can't be reached.";
        account.FlagShip = OfMissingHall;
        Files.Remove("scenes/Classic_Light_Hangar.xml");
        ExpectMissingHall(QuelType.SequelDark);
        ExpectMissingHall(QuelType.ClassicLight);
        hangar.Init();
        Settle();
    }

    [Fact]
    public void Without_any_hall_the_player_is_told_so()
    {
        OpenWithoutHalls();
        Assert.True(lobby.popup.IsOpen);
        Assert.True(hangar.IsMissing);
        Assert.False(hangar.IsReady);
    }

    [Fact]
    public void The_player_is_told_only_once_that_there_is_no_hall()
    {
        OpenWithoutHalls();
        lobby.popup.Hide();
        // Runs the whole failure again through Init. The popup has to stay closed, and the loading
        // screen has to go, or the player couldn't go on.
        OpenWithoutHalls();
        Assert.False(lobby.popup.IsOpen);
        Assert.False(lobby.loading.IsLoading());
    }

    [Fact]
    public void A_missing_hall_is_shown_once_it_can_be_loaded()
    {
        OpenWithoutHalls();
        // The network may be back, for example.
        AddHall("Classic_Light", QuelType.ClassicLight);
        // The file was added after a failed attempt, so what the templates have kept is dropped
        // before the next one.
        Template.Clear();
        // Asks for the light classic hall directly; a new request is enough, without another Init.
        hangar.SetSide(SideType.LightSide, 1);
        Settle();
        Assert.False(hangar.IsMissing);
        Assert.True(hangar.IsReady);
    }

    [Fact]
    public void A_screen_can_cover_the_hangar_while_its_hall_loads()
    {
        account.FlagShip = OfClassicDark;
        hangar.Init();
        // Covers the hangar before anything has loaded. The load has to finish and end the loading
        // screen even while its node is inactive.
        lobby.lobbyShips.SetActive(false);
        Settle();
        Assert.False(lobby.loading.IsLoading());
        lobby.lobbyShips.SetActive(true);
        Assert.Equal(QuelType.ClassicDark, hangar.showQual);
    }

    [Fact]
    public void A_hall_that_is_closed_as_soon_as_it_has_loaded_is_not_reported_as_missing()
    {
        Files["scenes/Guild_Light_hangar.xml"] =
            """<ClassicLobbyHangarObject name="hangar" QUEL="GuildLight" active="false"/>""";
        account.FlagShip = OfClassicLight;
        hangar.Init();
        Settle();
        // Subscribed only after the first hall has settled, so the handler meets the guild's hall
        // and not the flagship's.
        Scenes.Loaded += LeaveGuild;
        hangar.SetSide(SideType.LightSide, GuildHalls);
        Settle();
        // The event is static, and a handler left there would also run for the scenes of later
        // tests.
        Scenes.Loaded -= LeaveGuild;
        Assert.Null(hangar.hangars[(int)QuelType.GuildLight]);
        Assert.Equal(QuelType.ClassicLight, hangar.showQual);
        Assert.False(lobby.popup.IsOpen);

        void LeaveGuild(Scene _)
        {
            // Unloads the hall from within the event of its own loading. The empty place that the
            // hangar then finds is not a failure and must not open the message.
            hangar.UnLoadHangar(QuelType.GuildLight);
            hangar.SetSide(SideType.LightSide, 1);
        }
    }

    [Fact]
    public void Of_two_halls_that_load_at_once_the_one_asked_for_last_is_shown()
    {
        account.FlagShip = OfClassicDark;
        hangar.Init();
        // No step has run since Init, so both halls are on their way. The dark one still takes its
        // place in hangars, but has to stay inactive whichever arrives first.
        hangar.SetSide(SideType.LightSide, 1);
        Settle();
        Assert.Equal(QuelType.ClassicLight, hangar.showQual);
        Assert.False(hangar.hangars[(int)QuelType.ClassicDark]!.obj.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hall_that_loads_while_the_lobby_closes_does_not_open(bool isClosingBefore)
    {
        Files["scenes/next.xml"] = """<Scene><Node name="next"/></Scene>""";
        // The next scene is opened either before Init asks for the hall or after it. In both
        // orders only that scene may be left.
        if (isClosingBefore)
            Scenes.Open("next");
        hangar.Init();
        if (!isClosingBefore)
            Scenes.Open("next");
        Settle();
        Assert.Equal(["next"], Scenes.All.Select(static it => it.Name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_opens_even_if_the_flagship_never_arrives(bool isSkipped)
    {
        // One node serves as the skip button and as the intro's obj, so CheckIntro sees the whole
        // intro through it.
        var intro = Make<UILoginIntro>(
            """<UILoginIntro><ButtonObject name="btnSkip obj" with="Image" size="9,9" active="false"><Image name="imgBlack"/><Text name="txtSkip"/></ButtonObject></UILoginIntro>"""
        );
        lobby.uiToastAlarm = Make<UIToastAlarm>(
            """<UIToastAlarm draft="true"><Node name="objSystemMSG"/></UIToastAlarm>"""
        );
        int opened = 0;
        // Init is never called here, so no flagship comes. After one second the intro still waits,
        // and within ten more it gives up and opens the menu.
        intro.ShowIntro(() => opened++);
        Step(64);
        Assert.Equal(0, opened);
        CheckIntro(isShown: true);
        if (isSkipped)
            Assert.True(BackKey.Press());
        Step(64 * 10);
        // Skipping and the end of the waiting time both lead to the callback, which still runs
        // only once.
        Assert.Equal(1, opened);
        CheckIntro(isShown: false);
        // The intro took the back key while it was shown; afterwards nothing may hold on to it.
        Assert.False(BackKey.Press());

        void CheckIntro(bool isShown)
        {
            Assert.Equal(isShown, intro.obj.IsActive);
            Assert.Equal(isShown, lobby.loading.gachaLoading.IsActive);
            // Notices wait until the menu opens.
            Assert.Equal(!isShown, lobby.uiToastAlarm.IsShown);
        }
    }

    static void Settle()
    {
        for (int i = 0; i < 6; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }

    /// <summary>
    /// Adds the ending with a capital H, so "Classic_Light" becomes Classic_Light_Hangar. The
    /// guild's scene differs there and needs its file written out. The hall starts inactive, and it
    /// is the hangar that shows it.
    /// </summary>
    void AddHall(string name, QuelType hall) =>
        Files[$"scenes/{name}_Hangar.xml"] =
            $"""<ClassicLobbyHangarObject name="hangar" QUEL="{hall}" active="false"/>""";
}
