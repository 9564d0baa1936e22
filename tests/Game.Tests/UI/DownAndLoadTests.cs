/*
 * Runs the start screen against a local server that gives prepared answers, and reads what its
 * message box says. Start sets up the words, files and answers and makes the screen; Settle then
 * lets background work and frames take turns until the screen waits for the player. A test may
 * change an answer in server.Texts between two tries, which shows what is asked for again.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The start of the game against a server whose packages are of no use.</summary>
public sealed class DownAndLoadTests : ScreenTest
{
    /// <summary>
    /// It has no outer braces, so each answer can put its own fields beside it.
    /// </summary>
    const string Success = "\"header\":{\"isSuccessful\":true}";

    readonly PlatformServer server = new();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The cases are no JSON at all, a null list, a null entry, a name that leads out of the
    /// folder, and a list without packages.
    /// </summary>
    [Theory]
    [InlineData("<html>")]
    [InlineData("null")]
    [InlineData("[null]")]
    [InlineData("""[{"m_BundleName":"../out.bdlx","m_FileSize":5}]""")]
    [InlineData("[]")]
    public void A_bad_list_of_packages_is_told_and_can_be_asked_for_again(string list)
    {
        var popup = Start(list).popup;
        // The second round shows that OK starts a new try, which fails in the same way and opens
        // the box again.
        for (int i = 0; i < 2; i++)
        {
            Settle();
            Assert.True(popup.IsOpen);
            Assert.Equal("It could not be loaded.", popup.txt.Value);
            Tap(popup.btnOK.Node);
        }
    }

    [Fact]
    public void A_second_try_tells_the_state_of_the_server_by_then()
    {
        var popup = Start("[]").popup;
        Settle();
        // Only the launch status changes, so the new message proves that the retry begins with the
        // status and not with the list.
        server.Texts["launching"] = $$"""{ {{Success}},"status":302 }""";
        Tap(popup.btnOK.Node);
        Settle();
        Assert.Equal("It has ended.", popup.txt.Value);
    }

    [Fact]
    public void The_loss_of_all_settings_is_told_before_the_game_goes_on()
    {
        // The folder has to be changed first, as the path below is built from it.
        UseOwnDataFolder();
        string file = Path.Combine(App.DataFolder, "settings.json");
        // A lone brace is broken JSON, so the settings can't be read when they are opened.
        File.WriteAllText(file, "{");
        Preferences.Open(file);
        var popup = Start("[]").popup;
        Settle();
        Assert.Equal("They are lost.", popup.txt.Value);
        Assert.Equal("On", popup.btnOK.txt!.Value);
        Tap(popup.btnOK.Node);
        Settle();
        // The start has gone on after the first message and now fails at the empty list.
        Assert.Equal("It could not be loaded.", popup.txt.Value);
    }

    [Fact]
    public void A_download_that_the_disk_cannot_hold_is_refused_at_the_start()
    {
        // The size is 2,000,000,000 MB, more than the disk is expected to have free.
        var scene = Start("""[{"m_BundleName":"vast.bdlx","m_FileSize":2000000000000000}]""");
        Settle();
        // How much is missing depends on the disk of the machine, so only the end of the text is
        // compared.
        Assert.EndsWith("MB short.", scene.popup.txt.Value);
        Assert.Equal("Asking", scene.m_Text.Value);
        Assert.Equal("Again", scene.popup.btnOK.txt!.Value);
        // The next try finds another list, which fits on the disk.
        server.Texts["androidjson.json"] = """[{"m_BundleName":"large.bdlx","m_FileSize":60000000}]""";
        Tap(scene.popup.btnOK.Node);
        Settle();
        // A megabyte is a million bytes here, so 60000000 are told as 60 MB.
        Assert.Equal("Get: 60 MB?", scene.popup.txt.Value);
    }

    [Fact]
    public void Pictures_of_earlier_starts_do_not_pile_up()
    {
        UseOwnDataFolder();
        string folder = Path.Combine(App.DataFolder, "cache", "images");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "banner"), "");
        Start("""[{"m_BundleName":"large.bdlx","m_FileSize":60000000}]""");
        Settle();
        // The old picture is gone while the question about the download is still open, so clearing
        // doesn't wait for the answer.
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void The_back_key_agrees_to_no_download()
    {
        var scene = Start("""[{"m_BundleName":"large.bdlx","m_FileSize":60000000}]""");
        Settle();
        Assert.Equal("Get: 60 MB?", scene.popup.txt.Value);
        // The key is taken by the open question and ends the game instead of counting as OK.
        Assert.True(BackKey.Press());
        Settle();
        Assert.Equal("Asking", scene.m_Text.Value);
        Assert.True(App.IsQuitting);
    }

    UIDownAndLoad Start(string list)
    {
        Files["csv/LanguageData.csv"] = "id,Keyword\n1,US";
        Files["csv/First_UIString.csv"] = """
            id,Value_US
            3,Downloading
            6,Asking
            15,Get
            16,{0} MB?
            35,It could not be loaded.
            48,It has ended.
            50,Again
            53,{0} MB short.
            55,They are lost.
            56,On
            """;
        Files["films/GameIntro.xml"] = """
            <UIVideoBg>
              <Node name="m_Obj videoPlayer"><Clip name="GameIntro" length="1"/></Node>
              <Canvas><Image name="objVideoBlack"/></Canvas>
            </UIVideoBg>
            """;
        // The sound isn't among the test's files, and the error it causes is announced so that it
        // doesn't fail the test.
        ExpectErrors("There is no SoundClip \"sounds/music-vigil-rest.ogg\".");
        server.Texts["launching"] = $$"""{ {{Success}},"status":200 }""";
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        // The address in this answer leads back to the same server, which is how the list of
        // packages below is found.
        server.Texts["configurations"] =
            $$$"""{ {{{Success}}},"launching":{"client":{"bundle":{"AOS":{"IN_SERVICE":{"URL":"{{{server.Home}}}/"} } } } } }""";
        server.Texts["androidjson.json"] = list;
        GameServices.Home = server.Home;
        new Node("PLAY_DATA").Add<PLAY_DATA>();
        Files["ui/popup/message.xml"] = MessageBox;
        // The screen is made last, because the answers and files have to be ready when it starts.
        return Make<UIDownAndLoad>(
            """
            <UIDownAndLoad anchor="fill">
              <Text name="m_Text"/><Text name="m_TextLodingValue"/><Text name="m_Copyrigth"/><Image name="m_LoadingFillTran"/>
              <UIPopup name="popup" use="popup/message"/>
            </UIDownAndLoad>
            """
        );
    }

    static void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            // A finished job may be picked up only in the next frame, which can begin another one.
            // Waiting before each frame therefore carries the whole chain forward.
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }
}
