using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The start of the platform, and what changes there while the game runs.</summary>
public sealed class PlatformTests : NetTest
{
    /// <summary>
    /// Only a member of a JSON object, without braces around it, so that each answer can add
    /// members of its own behind it.
    /// </summary>
    const string Success = "\"header\":{\"isSuccessful\":true}";

    readonly PlatformServer server = new();
    /// <summary>
    /// Filled by the init callback and emptied by Start.
    /// </summary>
    readonly List<(bool IsError, string Message)> reports = [];

    public PlatformTests()
    {
        // The keyword US picks the column Value_US. Row 42 is the text that a start reports when
        // the launching state cannot be fetched.
        Tables["LanguageData"] = "id,Keyword\n1,US";
        Tables["First_UIString"] = "id,Value_US\n42,No connection.";
        GameServices.Home = server.Home;
        Platform.m_InitCallback = (isError, _, message, _) => reports.Add((isError, message));
        SetState(LaunchingState.IN_SERVICE);
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        Configure("a/");
    }

    public override void Dispose()
    {
        // Also an assertion: the server fails the test here if it has collected a fault of its
        // own.
        server.Dispose();
        base.Dispose();
    }

    static GamePlatformControlManager Platform => GamePlatformControlManager.Instance;

    /// <summary>
    /// The state is written as its number. The address may hold several values with commas between
    /// them, as the test of the server's address shows.
    /// </summary>
    void SetState(LaunchingState state, string address = "") =>
        server.Texts["launching"] = $$"""{ {{Success}},"status":{{(int)state}},"serverAddress":"{{address}}" }""";

    /// <summary>
    /// The two states have different hosts, so the opened address shows which entry was used. The
    /// folder is the same in both and is what tests change to move the packages.
    /// </summary>
    void Configure(string folder) =>
        server.Texts["configurations"] = $$$"""
            { {{{Success}}},"launching":{"client":{"bundle":{"AOS":{
              "IN_SERVICE":{"URL":"http://packages/","DIR":"{{{folder}}}","loginbtns":["guest"]},
              "IN_TEST":{"URL":"http://tests/","DIR":"{{{folder}}}"} } } } } }
            """;

    /// <summary>The report of one start: the word for how it ended.</summary>
    string Start()
    {
        // Reports of an earlier start in the same test would break the check for exactly one
        // below.
        reports.Clear();
        Platform.GameplatformInit();
        Settle();
        var (isError, message) = Assert.Single(reports);
        // A failure may come without a message; Trim then turns "closed " into "closed".
        return isError ? $"closed {message}".Trim() : $"open {Platform.BundleUrl}{Platform.BundleDir}";
    }

    /// <summary>
    /// A start asks several questions, and an answer fetched in the background may only lead to the
    /// next one when the game steps. So waiting and stepping alternate, five times over.
    /// </summary>
    static void Settle()
    {
        for (int i = 0; i < 5; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step(2);
        }
    }

    /// <summary>
    /// IN_SERVICE_FOR_LISTED has no entry of its own in the configuration and ends at the packages
    /// of IN_SERVICE. The closed states bring no message, so the bare word is expected.
    /// </summary>
    [Theory]
    [InlineData(LaunchingState.IN_SERVICE, "open http://packages/a/")]
    [InlineData(LaunchingState.IN_SERVICE_FOR_LISTED, "open http://packages/a/")]
    [InlineData(LaunchingState.IN_TEST, "open http://tests/a/")]
    [InlineData(LaunchingState.REQUIRE_UPDATE, "closed")]
    [InlineData(LaunchingState.ACCOUNT_LOCKED, "closed")]
    [InlineData(LaunchingState.SERVICE_ENDED, "closed")]
    [InlineData(LaunchingState.UNDER_INSPECTION, "closed")]
    [InlineData(LaunchingState.PLATFORM_ERROR, "closed")]
    public void The_state_of_the_game_decides_whether_it_starts(LaunchingState state, string end)
    {
        SetState(state);
        Assert.Equal(end, Start());
    }

    [Fact]
    public void A_closed_game_opens_again_without_a_new_start_of_the_program()
    {
        SetState(LaunchingState.REQUIRE_UPDATE);
        Assert.Equal("closed", Start());
        SetState(LaunchingState.IN_SERVICE);
        Assert.StartsWith("open", Start());
    }

    /// <summary>
    /// The second start still opens although the server already says REQUIRE_UPDATE, because the
    /// state from the first one is kept. Logout drops it, and the third start sees the new one.
    /// </summary>
    [Fact]
    public void The_state_is_asked_for_again_only_when_the_player_has_to_log_in_anew()
    {
        Assert.StartsWith("open", Start());
        SetState(LaunchingState.REQUIRE_UPDATE);
        Assert.StartsWith("open", Start());
        Platform.Logout(static _ => { });
        Assert.Equal("closed", Start());
    }

    [Fact]
    public void Without_an_answer_the_missing_connection_is_told()
    {
        // Without a text the server replies 404, which counts as no answer.
        server.Texts.Remove("launching");
        Assert.Equal("closed No connection.", Start());
        SetState(LaunchingState.IN_SERVICE);
        Assert.StartsWith("open", Start());
    }

    [Fact]
    public void A_pause_of_the_game_is_told_while_it_lasts()
    {
        // The header is successful here too; it is underMaintenance that closes the game. The next
        // start has to clear the kept information again.
        server.Texts["under-maintenance"] =
            $$"""{ {{Success}},"underMaintenance":true,"maintenances":{"message":"New engines."} }""";
        Assert.Equal("closed New engines.", Start());
        Assert.NotNull(Platform.maintenanceInfo);
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        Assert.StartsWith("open", Start());
        Assert.Null(Platform.maintenanceInfo);
    }

    /// <summary>
    /// The first header refuses, and its resultMessage becomes the report. The second agrees but
    /// has no client, hence no package address and no message.
    /// </summary>
    [Theory]
    [InlineData("""{"header":{"isSuccessful":false,"resultMessage":"Unknown."}}""", "closed Unknown.")]
    // The platform has to say where the packages are.
    [InlineData("""{"header":{"isSuccessful":true},"launching":{"client":null} }""", "closed")]
    public void Without_its_configuration_the_game_stays_closed(string configuration, string end)
    {
        server.Texts["configurations"] = configuration;
        Assert.Equal(end, Start());
        Configure("a/");
        Assert.StartsWith("open", Start());
    }

    [Fact]
    public void Packages_behind_the_servers_address_come_first()
    {
        SetState(LaunchingState.IN_SERVICE, "http://game,http://other/,b/");
        Assert.Equal("open http://other/b/", Start());
    }

    /// <summary>Looks at the configuration again, as the game does now and then.</summary>
    static void CheckAgain()
    {
        Platform.CheckLaunching();
        Settle();
    }

    [Fact]
    public void A_new_address_of_the_packages_asks_the_player_to_restart()
    {
        Start();
        // Nothing has changed yet, so this check must stay silent. It proves that the box below
        // comes from the new folder.
        CheckAgain();
        Assert.False(Box.IsOpen);
        Configure("b/");
        CheckAgain();
        Assert.True(Box.IsOpen);
        Assert.Equal("b/", Platform.BundleDir);
    }

    [Fact]
    public void A_configuration_that_cannot_be_read_changes_nothing()
    {
        Start();
        // The server sends this with 200 OK, so it is the reading of the JSON that fails, not the
        // connection.
        server.Texts["configurations"] = "no answer";
        CheckAgain();
        Assert.False(Box.IsOpen);
        Assert.Equal("a/", Platform.BundleDir);
    }

    // The languages, by their rows
    const int English = 1;
    const int Japanese = 2;
    const int Korean = 3;

    /// <summary>Lets the player invite a friend, with texts that the platform tells.</summary>
    void Invite(string texts, int language)
    {
        Tables["LanguageData"] = $"""
            id,Keyword
            {English},US
            {Japanese},JP
            {Korean},KR
            """;
        PLAY_DATA.ins.strLang.Init("");
        // Rows count from 1 but the stored choice from 0: Korean, row 3, is saved as FromCount(2).
        Preferences.Set(PLAY_DATA.LANGUAGE, PLAY_DATA.FromCount(language - 1));
        // Emptied so that a text found later was surely copied by this invitation.
        Device.Clipboard = "";
        Hub.userData._id = "u7";
        // The texts go in as raw JSON: "null" becomes a JSON null and not a word.
        server.Texts["configurations"] = $$"""
            { {{Success}},"launching":{"client":{"bundle":{"AOS":{"IN_SERVICE":{"URL":"http://packages/"} } },
              "link":{"invite":{{texts}} } } } }
            """;
        // Has to follow the new texts, since the invitation is read with the configuration.
        Start();
        InviteNativeAPI.FriendInviteView();
    }

    /// <summary>
    /// Korean has a row in the table but no KR among the texts, so the US text is taken. The
    /// player's id u7 replaces {0}.
    /// </summary>
    [Theory]
    [InlineData(English, "Come: u7")]
    [InlineData(Japanese, "来て: u7")]
    [InlineData(Korean, "Come: u7")] // there is no Korean text
    public void An_invitation_names_the_player_in_the_chosen_language(int language, string copied)
    {
        Invite("""{"US":"Come: {0}","JP":"来て: {0}"}""", language);
        Assert.Equal(copied, Device.Clipboard);
        Assert.Equal("SM_FriendInvite_Copied", Box.Text);
    }

    [Fact]
    public void Without_a_text_there_is_nothing_to_invite_with()
    {
        Invite("null", English);
        Assert.Equal("", Device.Clipboard);
        Assert.Equal("SM_FriendInvite_Closed", Box.Text);
    }
}
