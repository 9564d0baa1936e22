/*
 * Checks how tables that the stage editor saves are named, written, found again and compared with
 * the changes of others. The constructor gives each test a data folder of its own, opens
 * EditorFiles on it and sets Wave_1 and Wave_2 as the game's own tables. The tests then save
 * through EditorFiles.Write and read through TableText.Find, which prefers a saved file to the
 * game's table. SaveChange prepares the tests that ask HasOther whether a file still matches what
 * the editor knows.
 */
using System.Text;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The tables that the stage editor saves. They lie in a folder of the player's and replace those of the game.</summary>
public sealed class EditorFilesTests : GameTest
{
    readonly DirectoryInfo folder;

    public EditorFilesTests()
    {
        // Has to come before Folder is read, so that the path belongs to this test's own data,
        // which Dispose deletes.
        UseOwnDataFolder();
        folder = Directory.CreateDirectory(EditorFiles.Folder);
        EditorFiles.Open();
        Tables["Wave_1"] = "id\n1";
        Tables["Wave_2"] = "id\n2";
    }

    [Fact]
    public void Files_of_the_editor_replace_the_tables_until_the_game_restarts()
    {
        Assert.True(EditorFiles.Write("Wave_2", "id\n3"));
        // Wave_1 has no saved file and falls back to the game's text; Wave_2 has one. The ending
        // .csv may be given or left out.
        Assert.Equal(["id\n1", "id\n3"], new[] { "Wave_1.csv", "Wave_2" }.Select(TableText.Find));
        Assert.Contains("Wave_2.csv", TableText.Names);

        ExpectErrors("There is no scene \"00_LOADING\".");
        PLAY_DATA.Restart();
        Assert.Equal("id\n2", TableText.Find("Wave_2"));
    }

    [Fact]
    public void Tables_that_were_saved_another_day_count_as_soon_as_the_editor_opens()
    {
        EditorFiles.Write("CameraData", "id\n77");
        // As after a new start: with the source of saved tables gone, row 77 can only reach
        // PLAY_DATA through the Open below.
        TableText.Written = null;
        new Node("PLAY_DATA").Add<PLAY_DATA>();
        EditorFiles.Open();
        Assert.Equal([77], PLAY_DATA.ins.dataCamera.m_Dic.Keys);
    }

    /// <summary>
    /// Spaces around the name and the spelling of .CSV are evened out, while a.b keeps its dot and
    /// gets the ending too.
    /// </summary>
    [Theory]
    [InlineData("Wave_3", "Wave_3.csv")]
    [InlineData(" Wave_3.CSV ", "Wave_3.csv")]
    [InlineData("a.b", "a.b.csv")]
    public void A_typed_name_becomes_that_of_a_table(string typed, string file)
    {
        Assert.Equal(file, EditorFiles.NameOf(typed));
        Assert.True(EditorFiles.Write(typed, "id"));
        Assert.Equal([file], folder.GetFiles("*", SearchOption.AllDirectories).Select(static it => it.Name));
    }

    [Theory]
    [InlineData("")]
    [InlineData("../Wave_3")]
    [InlineData(@"..\Wave_3")]
    [InlineData("/etc/passwd")]
    [InlineData("C:Wave_3")]
    [InlineData(".hidden")]
    [InlineData("Wave,3")]
    [InlineData("Wave\n3")]
    public void Names_that_are_not_plain_are_refused(string typed)
    {
        Assert.Null(EditorFiles.NameOf(typed));
        Assert.False(EditorFiles.Write(typed, "id"));
        Assert.Empty(folder.GetFiles("*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_file()
    {
        EditorFiles.Write("Wave_2", "id\n3");
        // Now the new file can't be written beside the old one.
        folder.CreateSubdirectory("Wave_2.csv.new");
        Assert.False(EditorFiles.Write("Wave_2", "id\n4"));
        Assert.Equal("id\n3", TableText.Find("Wave_2"));
    }

    [Fact]
    public void A_table_that_another_program_has_for_itself_stays_as_it_was_and_can_be_saved_later()
    {
        EditorFiles.Write("Wave_2", "id\n3");
        string known = TableText.Find("Wave_2")!;
        using (File.Open(Path.Combine(folder.FullName, "Wave_2.csv"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            // The file can't be opened here, so Find has to give the text that it read before the
            // lock.
            Assert.Equal(known, TableText.Find("Wave_2"));
            Assert.False(EditorFiles.HasOther("Wave_2.csv", known));
            Assert.False(EditorFiles.Write("Wave_2", "id\n4"));
        }
        Assert.Equal(known, TableText.Find("Wave_2"));
        Assert.True(EditorFiles.Write("Wave_2", "id\n4"));
    }

    [Theory]
    [InlineData("id,name\r\n1,a\r\n")]
    [InlineData("1,a\n2,b")]
    public void The_editor_does_not_take_its_own_changes_for_those_of_others(string text)
    {
        var table = SaveChange(text);
        Assert.False(EditorFiles.HasOther("Wave_2.csv", table.Source));
    }

    [Theory]
    [InlineData("id,name\r\n1,a\r\n", "\n")]
    [InlineData("1,a\n2,b", "\r\n")]
    public void Other_line_ends_are_no_change(string text, string lineEnd)
    {
        var table = SaveChange(text);
        string file = Path.Combine(folder.FullName, "Wave_2.csv");
        File.WriteAllText(file, File.ReadAllText(file).ReplaceLineEndings(lineEnd));
        Assert.False(EditorFiles.HasOther("Wave_2.csv", table.Source));
    }

    [Theory]
    [InlineData("id,name\r\n1,a\r\n")]
    [InlineData("1,a\n2,b")]
    public void The_editor_sees_what_others_have_changed(string text)
    {
        var table = SaveChange(text);
        // The first text ends with a line break and gains a row 3,c; the second doesn't, so its
        // last row becomes 2,b3,c. Both count as changes.
        File.AppendAllText(Path.Combine(folder.FullName, "Wave_2.csv"), "3,c");
        Assert.True(EditorFiles.HasOther("Wave_2.csv", table.Source));
    }

    [Fact]
    public void Nobody_has_changed_a_file_that_does_not_exist() =>
        Assert.False(EditorFiles.HasOther("Wave_3.csv", null));

    /// <summary>Writes a table, and changes it as the editor does.</summary>
    static CellTable SaveChange(string text)
    {
        EditorFiles.Write("Wave_2", text);
        var table = new CellTable(TableText.Find("Wave_2")!);
        table.Set(table.Rows[0], 1, "b");
        EditorFiles.Write("Wave_2", table.ToString());
        // Only after the write, so that Source, which the tests give to HasOther, stands for the
        // text now in the file.
        table.Saved();
        return table;
    }

    [Fact]
    public void An_encoding_mark_stays_where_it_was()
    {
        string file = Path.Combine(folder.FullName, "Wave_2.csv");
        File.WriteAllText(file, "id\n1", new UTF8Encoding(encoderShouldEmitUTF8Identifier: true));
        EditorFiles.Write("Wave_2", "id\n5");
        // Write gets no mark in its text, so it has to keep the three bytes of the old file: seven
        // in all.
        Assert.Equal([.. Encoding.UTF8.Preamble, .. "id\n5"u8], File.ReadAllBytes(file));
    }

    [Fact]
    public void Another_spelling_means_the_same_table()
    {
        EditorFiles.Write("Wave_3", "id\n3");
        // Differs from Wave_3.csv in case alone, so the write has to find the present file, even
        // where the file system tells the two apart.
        Assert.True(EditorFiles.Write("wave_3.CSV", "id\n4"));
        Assert.Equal("id\n4", TableText.Find("Wave_3"));
        Assert.Single(folder.GetFiles());
    }

    [Fact]
    public void New_files_take_the_next_free_name()
    {
        // The game's Wave_1 and Wave_2 count as taken though the folder is empty; then the saved
        // Wave_3 does too.
        Assert.Equal("Wave_3.csv", EditorFiles.Free("Wave_"));
        EditorFiles.Write("Wave_3", "id");
        Assert.Equal("Wave_4.csv", EditorFiles.Free("Wave_"));
    }
}
