/*
 * Runs the check command on a copy of the content into which faults have been put, and reads what
 * it prints. The copy is a tree of symbolic links in a temporary folder, and ProjectFolder.Content
 * points to it while a test runs. A test replaces a link by a real file before changing it, so the
 * project itself stays as it is. The content folder and the console output are static and are put
 * back by Dispose.
 */
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The command `check` on a copy of the project's content.</summary>
public sealed class CheckCommandTests : IDisposable
{
    /// <summary>
    /// Read before the constructor redirects the static property, so it keeps the real folder for
    /// Dispose.
    /// </summary>
    readonly string content = ProjectFolder.Content;
    readonly string root = Directory.CreateTempSubdirectory("check").FullName;
    readonly TextWriter console = Console.Out;

    public CheckCommandTests()
    {
        foreach (string file in Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(root, "content", Path.GetRelativePath(content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // A link costs nearly nothing, while copying all pictures and sounds for each test
            // would take time. It also means that writing to this path would write into the
            // project.
            File.CreateSymbolicLink(copy, file);
        }
        // The sources are expected beside the content folder, so the copy needs them there too.
        File.CreateSymbolicLink(Path.Combine(root, "src"), Path.Combine(content, "..", "src"));
        ProjectFolder.Content = Path.Combine(root, "content");
    }

    /// <summary>
    /// The static values are put back first, so that later tests do not look into a folder that is
    /// gone. Deleting the tree removes the links and not what they point to.
    /// </summary>
    public void Dispose()
    {
        Console.SetOut(console);
        ProjectFolder.Content = content;
        Directory.Delete(root, recursive: true);
        World.Reset();
    }

    /// <summary>
    /// All slips go into one copy and one run, so a fault of one kind must not keep the others from
    /// being told. Each slip names a file, the text to replace, its replacement and a part of the
    /// message that must follow.
    /// </summary>
    [Fact]
    public void A_fault_of_each_kind_is_told()
    {
        (string File, string From, string To, string Told)[] slips =
        [
            ("ui/options/option.xml", "string=\"SM_Btn_Copy\"", "text=\"Copy\"", "\"Copy\" belongs into a table"),
            ("ui/options/option.xml", "sprite=\"icon/music\"", "sprite=\"icon/muzak\"", "icon/muzak"),
            ("ui/options/option.xml", "SM_Menu_Options", "SM_Menu_Optionen", "there is no text \"SM_Menu_Optionen\""),
            ("ui/league/notice.xml", "<Move path=\"btnLockPlane\" alpha=\"0:1\"/>", "", "does not put it back"),
            // A slip in "ui/sprites.xml" would be hidden by other tests, because names of sprites stay known.
            (
                "tables/DailyBattleGroupData.csv",
                "icon_daily_credits",
                "icon_daily_credit",
                "names the picture \"icon_daily_credit\""
            ),
            (
                "sprites/places.xml",
                "\"scout_tidewall\"",
                "\"scout_harbour\"",
                "\"scout_harbour\" stands for two pictures"
            ),
            (
                "players/clips.xml",
                "SetPlayerEmission",
                "SetPlayerOmission",
                "no method for clips is called \"SetPlayerOmission\""
            ),
            ("sounds/music-solace.ogg", "Ogg", "Egg", "sounds/music-solace.ogg: "),
            (
                "tables/SystemValueData.csv",
                ",ChattingLimitCount,",
                ",ChatLimitCount,",
                "the system value \"ChattingLimitCount\""
            ),
            ("tables/UIString.csv", "\n16813,", "\n16899,", "names the text \"16813\""),
            ("tables/MapData.csv", ",Harbour,0,", ",Harbour,1,", "the MapType of Harbour should be 0"),
            (
                "maps/Convoy.xml",
                "CALL_WAVE_INDEX=\"2\"",
                "CALL_WAVE_INDEX=\"99\"",
                "there is no wave 99, which Convoy calls"
            ),
            ("csv/Translations.csv", "\nEarly,", "\nCancel,A,B\nEarly,", "\"Cancel\" stands there twice"),
            ("csv/Translations.csv", "\nEarly,", "\nLate {0},A,B\nEarly,", "\"Late {0}\" has other places"),
            ("text/guide_shop.txt", "ShowSpeech,1121", "ShowSpeech,9121", "nobody speaks line 9121"),
            ("text/guide_shop.txt", "UILobby/obj/btnShop", "UILobby/obj/btnShip", "btnShip"),
            ("text/guide_league.txt", "ShowUI,9", "ShowUI,99", "TutorialUIData has no row 99"),
            ("tables/TutorialData.csv", ",BattleRecord,", ",BattleRecords,", "Guide 8 never begins"),
            (
                "tables/GameOption.csv",
                "IS_DAMAGE_FONTS",
                "IS_GRAPHIC_BLUR",
                "names the row of GameOption \"IS_DAMAGE_FONTS\""
            ),
        ];
        // Some files appear more than once. Each round reads what the round before has written, so
        // their slips add up.
        foreach (var (file, from, to, _) in slips)
        {
            string path = Path.Combine(ProjectFolder.Content, file);
            // Latin1 turns each byte into one character and back, so the sound file and texts in
            // other encodings come through unchanged apart from the slip.
            string text = File.ReadAllText(path, System.Text.Encoding.Latin1);
            // If the content has changed and the text is no longer there, the slip would do
            // nothing; this says so here instead of leaving a message missing below.
            Assert.Contains(from, text);
            // The link must go first, or the write would follow it and change the project's own
            // file.
            File.Delete(path);
            File.WriteAllText(path, text.Replace(from, to), System.Text.Encoding.Latin1);
        }
        var told = new StringWriter();
        Console.SetOut(told);
        Assert.Equal(1, CheckCommand.Run(withDrafts: false));
        // Comparing with an empty list makes a failure name each message that was not told.
        Assert.Equal([], slips.Select(static it => it.Told).Where(it => !told.ToString().Contains(it)));
    }

    /// <summary>Such a file would end all other checks.</summary>
    [Theory]
    [InlineData("ui/tea.xml")]
    [InlineData("ui/style.xml")]
    [InlineData("sprites/ships.xml")]
    public void A_tag_that_is_not_closed_is_told(string file)
    {
        string path = Path.Combine(ProjectFolder.Content, file);
        File.Delete(path);
        // Text is still open when Image is closed, so the file cannot be parsed at all, whatever
        // it is meant to hold.
        File.WriteAllText(path, "<Image><Text></Image>");
        var told = new StringWriter();
        Console.SetOut(told);
        Assert.Equal(1, CheckCommand.Run(withDrafts: false));
        // The message has to begin with the file, so the failure to read it is told first and not
        // as an exception.
        Assert.StartsWith($"{file}: ", told.ToString());
    }
}
