/*
 * Checks what Save does to a file that is already in the folder: whether it is kept as an .old
 * file and whether its byte order mark survives. What decides about the .old file is whether paths
 * has parsed the text on the disk before it saves.
 */
using System.Text;

namespace Vimra.Game.Tests;

/// <summary>The file of paths on the disk. A file that the game couldn't read is kept when a new one is saved.</summary>
public sealed class PathFileTests : TableTest
{
    const string Unread = "5,Loop,P:1_2.5_-3|S:50";
    const string Saved = "1,new";

    /// <summary>
    /// xUnit creates the class anew for each test, so each has its own folder, which Dispose
    /// deletes with its contents.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly MOVE_POINT_DATA paths = new();

    /// <summary>
    /// One path without points prints as exactly "1,new", the text in Saved.
    /// </summary>
    public PathFileTests() => paths.dic.Add(1, new POINT_DATA { desc = "new" });

    public override void Dispose()
    {
        Directory.Delete(folder, true);
        base.Dispose();
    }

    string PathOfFile => Path.Combine(folder, "MoveData.csv");
    string PathOfOld => PathOfFile + ".old";

    [Fact]
    public void A_file_that_has_not_been_read_is_kept_beside_the_new_one()
    {
        File.WriteAllText(PathOfFile, Unread);
        Assert.True(paths.Save(folder));
        Assert.Equal(Saved, File.ReadAllText(PathOfFile));
        Assert.Equal(Unread, File.ReadAllText(PathOfOld));
    }

    [Fact]
    public void A_file_that_the_game_has_written_itself_is_not_kept()
    {
        File.WriteAllText(PathOfFile, Unread);
        paths.Save(folder);
        // Without this reading, the second Save would meet a file it doesn't know, and "1,new"
        // would replace the older text in the .old file.
        paths.Parse(File.ReadAllText(PathOfFile));
        Assert.True(paths.Save(folder));
        Assert.Equal(Unread, File.ReadAllText(PathOfOld));
    }

    [Fact]
    public void The_mark_that_spreadsheets_need_stays()
    {
        paths.Parse(Saved);
        // Encoding.UTF8 puts the mark in front. The bytes are compared below because ReadAllText
        // would drop it.
        File.WriteAllText(PathOfFile, Saved, Encoding.UTF8);
        Assert.True(paths.Save(folder));
        Assert.Equal([.. Encoding.UTF8.Preamble, .. "1,new"u8], File.ReadAllBytes(PathOfFile));
    }
}
