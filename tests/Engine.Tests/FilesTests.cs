namespace Vimra.Engine.Tests;

/// <summary>Files that are written aside first, so that none is ever seen half written.</summary>
public sealed class FilesTests : FolderTest
{
    [Fact]
    public void A_file_for_which_the_disk_has_no_room_stays_as_it_was_and_leaves_nothing_beside_it()
    {
        string file = Path.Combine(folder, "map.csv");
        // The place where the new text is written before it takes that of the old one.
        string aside = file + ".new";
        File.WriteAllText(file, "old");
        File.CreateSymbolicLink(aside, FullDisk);
        Assert.False(Files.TryWrite(file, new byte[9000]));
        Assert.Equal("old", File.ReadAllText(file));
        Assert.False(Path.Exists(aside));
    }
}
