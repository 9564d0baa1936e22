/*
 * Builds a small lobby from an inline template and checks the words that its main menu writes on
 * the buttons for league, scouting and event. The constructor fills the tables, sets up player
 * data and network manager, joins the screens to the lobby and shows the menu. Each test then
 * changes the player's level or the server's data on the hub, has the menu update itself and reads
 * a button through Told. Dates are set relative to one moment, taken at the end of the
 * constructor.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Times on the main menu, of things that run for a while.</summary>
public sealed class MenuTimesTests : ScreenTest
{
    /// <summary>
    /// The inside of a button together with its closing tag; the template below writes just the
    /// opening tag in front of it.
    /// </summary>
    const string Button =
        """<Text name="txt" size="100,20"/><Text name="txtState" size="100,20"/><Node name="contentsLock"/></UILobbyButton>""";

    readonly NetworkManager hub;
    readonly UILobby menu;
    readonly DateTime now;

    public MenuTimesTests()
    {
        // The levels decide cases below: the league opens at 10 and is hidden at 9, events open at
        // 5 and are hidden at 4.
        Tables["UnlockContentsData"] = """
            Id,Contents,UnlockCode1,UnlockValue1,RaderCode,RaderValue,Is_Unlock,Is_View,StringId
            1,Challenge,AccountLv,10,ChallengeMove,0,1,1,1
            2,EventStage,AccountLv,5,0,0,1,0,1
            """;
        Tables["SystemString"] = """
            Code,Value_US
            SM_TimeCount,{0}:{1}:{2}
            SM_Lobby_Receive,back
            SM_Lobby_Scouting,out
            SM_Lobby_NoScout,home
            SM_Time_DayHour_S,{0} d {1} h
            SM_Time_Remain,{0} left
            """;
        // These 3 days keep an event without reward days of its own on the menu: ended 1 day ago
        // leaves 2 days, ended 4 days ago is 1 day too late.
        Tables["SystemValueData"] = "Id,Code,Value\n1,EventDelayTime,3\n";
        Template.AddComponents(typeof(NotedScreen).Assembly);
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        data.dataUnlockContents.Init();
        data.dataSystem.Init();
        data.strSystem.Init("US");
        hub = new Node("NetworkManager").Add<NetworkManager>();
        // High enough for both features, so tests that set no level see every button open.
        hub.userData.Level = 10;
        var lobby = Make<LobbyManager>(
            $"""
            <LobbyManager draft="true">
              <NotedScreen name="scout" CURRENT_POPUP="Lobby_Scout"><Node name="obj"/></NotedScreen>
              <NotedScreen name="league" CURRENT_POPUP="Lobby_Challenge"><Node name="obj"/></NotedScreen>
              <NotedScreen name="events" CURRENT_POPUP="Lobby_EventStageGroup"><Node name="obj"/></NotedScreen>
              <UILobby name="uiLobby" draft="true"><Node name="obj" with="Group">
                <UILobbyButton name="btnChallenge" contents="Challenge" window="Lobby_Challenge">{Button}
                <UILobbyButton name="btnScout" window="Lobby_Scout">{Button}
                <UILobbyButton name="btnEventStage" contents="EventStage" window="Lobby_EventStageGroup"><Text name="txtState" size="100,20"/></UILobbyButton>
              </Node></UILobby>
              <UILobbyTop name="uiTop" draft="true"/>
            </LobbyManager>
            """
        );
        // Joined screens can be found by their window, which the test of the failing screen relies
        // on.
        foreach (var screen in lobby.Node.GetAllBelow<NotedScreen>())
            lobby.Join(screen);
        menu = lobby.uiLobby;
        menu.Init();
        menu.Show();
        now = hub.GetCurrentTime();
    }

    /// <summary>The word on a button; null where the player sees no word.</summary>
    string? Told(string button) =>
        menu.Node.GetAllBelow<UILobbyButton>().Find(it => it.Name == button)!.txtState is { IsShown: true } word
            ? word.Value
            : null;

    /// <param name="begin">Hours from now.</param>
    /// <param name="end">Hours from now.</param>
    /// <param name="told">The text of the button; null if it has none.</param>
    [Theory]
    [InlineData(10, -24, 50.5, "50:29:59")]
    [InlineData(10, -24, -1, "00:00:00")]
    [InlineData(10, 1, 24, "")]
    [InlineData(9, -24, 50.5, null)] // the league opens at level 10
    public void The_league_tells_how_long_its_season_goes(int level, double begin, double end, string? told)
    {
        hub.userData.Level = level;
        // A little time passes between taking now and updating the menu, so 50.5 hours are no
        // longer whole and show as 50:29:59. Hours aren't split into days here.
        hub.ChallengeSystemData = new() { SeasonBeginDate = now.AddHours(begin), SeasonEndDate = now.AddHours(end) };
        menu.UpdateData();
        // An empty text means that the word is shown but says nothing, as before the season; null
        // means that it isn't shown at all.
        Assert.Equal(told, Told("btnChallenge"));
    }

    /// <param name="begin">Days from now.</param>
    /// <param name="end">Days from now.</param>
    /// <param name="rewardsEnd">Days from now until which rewards can be taken.</param>
    /// <param name="told">The text of the button; null if it isn't there.</param>
    [Theory]
    [InlineData(5, -1, 5, 8, "5 d 0 h left")]
    [InlineData(5, 1, 5, 8, null)]
    [InlineData(5, -9, -1, 2.1, "")] // its rewards can still be taken
    [InlineData(5, -9, -1, -1, "")] // it has no days of its own for rewards, so they can be taken for three days
    [InlineData(5, -9, -4, -4, null)]
    [InlineData(4, -1, 5, 8, null)] // events open at level 5
    public void An_event_is_there_from_its_first_day_to_its_last_reward(
        int level,
        double begin,
        double end,
        double rewardsEnd,
        string? told
    )
    {
        hub.userData.Level = level;
        // The 30 seconds make up for the time that the test itself takes. Without them, 5 days
        // would already have shrunk to 4 d 23 h when the menu reads the clock.
        hub.dataEventStageRe = new()
        {
            EventID = "1",
            BeginDate = now.AddDays(begin),
            EndDate = now.AddDays(end).AddSeconds(30),
            EndRewardDate = now.AddDays(rewardsEnd).AddSeconds(30),
        };
        menu.UpdateData();
        Assert.Equal(told, Told("btnEventStage"));
    }

    [Fact]
    public void A_feature_that_fails_to_tell_how_it_stands_does_not_silence_the_others()
    {
        ((NotedScreen)LobbyManager.ins.Find(WindowsName.Lobby_Scout)!).Fails = true;
        // The event's button comes after the failing one in the template, so its text proves that
        // the update went on.
        hub.dataEventStageRe = new()
        {
            EventID = "1",
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(5).AddSeconds(30),
        };
        // Must be announced before the update, which is what reports the error under the button's
        // name.
        ExpectErrors("btnScout: System.InvalidOperationException: It does not know.");
        menu.UpdateData();
        Assert.Equal("5 d 0 h left", Told("btnEventStage"));
    }

    [Fact]
    public void An_event_that_begins_while_the_menu_is_open_shows_by_itself()
    {
        ExpectMissingHall();
        Step(64);
        // The event begins in 2 seconds, so this first update must still leave its button without
        // a word.
        hub.dataEventStageRe = new()
        {
            EventID = "1",
            BeginDate = now.AddSeconds(2),
            EndDate = now.AddDays(1),
            EndRewardDate = now.AddDays(2),
        };
        menu.UpdateData();
        Assert.Null(Told("btnEventStage"));
        // Moves the game's clock to 3 seconds after now, past the begin at 2. No update is asked
        // for afterwards: the button has to appear through the steps alone.
        hub.ServerTime = now.AddSeconds(3);
        hub.SetTime = DateTime.UtcNow;
        Step(3 * 64);
        Assert.NotNull(Told("btnEventStage"));
    }

    /// <param name="secondsLeft">The seconds until each errand ends.</param>
    [Theory]
    [InlineData("home", new double[0])]
    [InlineData("out", new double[] { 600, 900 })]
    [InlineData("back", new[] { 600, 0.3 })]
    public void Scouting_tells_where_the_scouts_are(string told, double[] secondsLeft)
    {
        // The seconds serve as keys too, so they must differ within a case. In the last case, one
        // errand with 0.3 seconds left is enough for "back", though the other has 600 to go.
        foreach (double left in secondsLeft)
            hub.userData.ScoutGroupData.ScoutList[$"{left}"] = new() { EndDate = now.AddSeconds(left) };
        menu.UpdateData();
        Assert.Equal(told, Told("btnScout"));
    }
}
