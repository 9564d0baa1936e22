using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The start of the platform, and what changes there while the game runs.</summary>
public sealed class PlatformTests : NetTest
{
    const string Success = "\"header\":{\"isSuccessful\":true}";

    readonly PlatformServer server = new();
    readonly List<(bool IsError, string Message)> reports = [];

    public PlatformTests()
    {
        Tables["LanguageData"] = "id,Keyword\n1,US";
        Tables["First_UIString"] = "id,Value_US\n42,No connection.";
        GameServices.Home = server.Home;
        Platform.m_InitCallback = (isError, _, message, _) => reports.Add((isError, message));
        Be(200);
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        Configure("a/");
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    static GamePlatformControlManager Platform => GamePlatformControlManager.Instance;

    void Be(int status, string address = "") =>
        server.Texts["launching"] = $$"""{ {{Success}},"status":{{status}},"serverAddress":"{{address}}" }""";

    void Configure(string folder) =>
        server.Texts["configurations"] = $$$"""
            { {{{Success}}},"launching":{"client":{"bundle":{"AOS":{
              "IN_SERVICE":{"URL":"http://packages/","DIR":"{{{folder}}}","loginbtns":["guest"]},
              "IN_TEST":{"URL":"http://tests/","DIR":"{{{folder}}}"} } } } } }
            """;

    /// <summary>The report of one start: the word for how it ended.</summary>
    string Start()
    {
        reports.Clear();
        Platform.GameplatformInit();
        Settle();
        var (isError, message) = Assert.Single(reports);
        return isError ? $"closed {message}".Trim() : $"open {Platform.BundleUrl}{Platform.BundleDir}";
    }

    static void Settle()
    {
        for (int i = 0; i < 5; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step(2);
        }
    }

    [Theory]
    [InlineData(200, "open http://packages/a/")]
    [InlineData(202, "open http://packages/a/")]
    [InlineData(203, "open http://tests/a/")]
    [InlineData(300, "closed")]
    [InlineData(301, "closed")]
    [InlineData(302, "closed")]
    [InlineData(303, "closed")]
    [InlineData(500, "closed")]
    public void The_state_of_the_game_decides_whether_it_starts(int status, string end)
    {
        Be(status);
        Assert.Equal(end, Start());
        // The game opens again without a new start of the program.
        Be(200);
        Assert.StartsWith("open", Start());
        // A player who has to log in anew may have an old version by now.
        Be(300);
        Assert.StartsWith("open", Start());
        Platform.Logout(static _ => { });
        Assert.Equal("closed", Start());
    }

    [Fact]
    public void A_pause_is_told_and_each_failed_step_can_be_tried_again()
    {
        server.Texts.Remove("launching");
        Assert.Equal("closed No connection.", Start());
        Be(200);
        server.Texts["under-maintenance"] =
            $$"""{ {{Success}},"underMaintenance":true,"maintenances":{"message":"New engines."} }""";
        Assert.Equal("closed New engines.", Start());
        Assert.NotNull(Platform.maintenanceInfo);
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        server.Texts["configurations"] = """{"header":{"isSuccessful":false,"resultMessage":"Unknown."}}""";
        Assert.Equal("closed Unknown.", Start());
        Assert.Null(Platform.maintenanceInfo);
        // The platform has to say where the packages are.
        server.Texts["configurations"] = $$"""{ {{Success}},"launching":{"client":null} }""";
        Assert.Equal("closed", Start());
        Configure("a/");
        Assert.StartsWith("open", Start());
    }

    [Fact]
    public void Packages_behind_the_servers_address_come_first()
    {
        Be(200, "http://game,http://other/,b/");
        Assert.Equal("open http://other/b/", Start());
    }

    [Fact]
    public void A_new_address_of_the_packages_asks_the_player_to_restart()
    {
        Start();
        Platform.CheckLaunching();
        Settle();
        Assert.False(Box.IsOpen);
        server.Texts["configurations"] = "no answer";
        Platform.CheckLaunching();
        Settle();
        Assert.False(Box.IsOpen);
        Assert.Equal("a/", Platform.BundleDir);
        Configure("b/");
        Platform.CheckLaunching();
        Settle();
        Assert.True(Box.IsOpen);
        Assert.Equal("b/", Platform.BundleDir);
    }

    [Theory]
    [InlineData(1, "Come: u7", "SM_FriendInvite_Copied")]
    [InlineData(2, "来て: u7", "SM_FriendInvite_Copied")]
    [InlineData(3, "Come: u7", "SM_FriendInvite_Copied")]
    [InlineData(0, "", "SM_FriendInvite_Closed")]
    public void An_invitation_names_the_player_in_the_chosen_language(int language, string copied, string told)
    {
        Tables["LanguageData"] = """
            id,Keyword
            1,US
            2,JP
            3,KR
            """;
        PLAY_DATA.ins.strLang.Init("");
        Preferences.Set(PLAY_DATA.LANGUAGE, (language - 1) * 0.01f);
        Device.Clipboard = "";
        Hub.userData._id = "u7";
        string invite = language > 0 ? """{"US":"Come: {0}","JP":"来て: {0}"}""" : "null";
        server.Texts["configurations"] = $$"""
            { {{Success}},"launching":{"client":{"bundle":{"AOS":{"IN_SERVICE":{"URL":"http://packages/"} } },
              "link":{"invite":{{invite}} } } } }
            """;
        Start();
        InviteNativeAPI.FriendInviteView();
        Assert.Equal(copied, Device.Clipboard);
        Assert.Equal(told, Box.Text);
    }
}
