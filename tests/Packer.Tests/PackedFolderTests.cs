using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>
/// The folder of packed files, which are only made again when their sources have changed. Here it has a picture that is made
/// from a scene, and perhaps with a shader.
/// </summary>
public sealed class PackedFolderTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("packed").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    /// <summary>Packs the picture for the first time.</summary>
    /// <param name="found">Sources that aren't named anywhere: making the picture shows that it needs them.</param>
    void PackFirst(params string[] found)
    {
        Write("scene", "1");
        Write("shader", "1");
        Assert.Equal(1, Pack(found));
    }

    [Fact]
    public void Without_a_change_nothing_is_made_anew()
    {
        PackFirst("shader");
        Assert.Equal(0, Pack("shader"));
    }

    [Theory]
    [InlineData("scene")]
    [InlineData("shader")]
    public void A_picture_is_made_anew_when_one_of_its_sources_has_changed(string source)
    {
        PackFirst("shader");
        Write(source, "2");
        Assert.Equal(1, Pack("shader"));
    }

    [Fact]
    public void A_source_that_a_picture_does_not_need_any_more_counts_no_more()
    {
        PackFirst("shader");
        Write("shader", "2");
        Assert.Equal(1, Pack());
        Write("shader", "3");
        Assert.Equal(0, Pack());
    }

    [Fact]
    public void A_picture_is_made_anew_when_it_was_deleted()
    {
        PackFirst();
        File.Delete(Path.Combine(root, "out", "picture"));
        Assert.Equal(1, Pack());
    }

    [Fact]
    public void A_picture_is_made_anew_when_one_of_its_sources_was_deleted()
    {
        PackFirst("shader");
        File.Delete(Source("shader"));
        Assert.Equal(1, Pack());
    }

    [Fact]
    public void After_an_interruption_the_next_pack_knows_what_has_been_made()
    {
        Write("scene", "1");
        Pack();
        Write("scene", "2");
        Make();
        Assert.Equal(0, Pack());

        Write("scene", "3");
        Make();
        Write("scene", "2");
        Assert.Equal(1, Pack());
    }

    [Fact]
    public void The_folder_is_older_once_a_source_has_changed_come_or_gone()
    {
        string sources = Directory.CreateDirectory(Source("sources/deep")).Parent!.FullName;
        Write("scene", "1");
        Write("sources/old", "1");
        Write("sources/deep/old", "1");
        Assert.True(IsOlder());
        foreach (
            var change in new[]
            {
                () => Write("sources/deep/old", "2"),
                () => Write("sources/deep/new", "1"),
                () => File.Delete(Source("sources/deep/new")),
                () => File.Delete(Source("sources/old")),
            }
        )
        {
            Pack();
            Assert.False(IsOlder());
            // Disks count time in steps.
            Thread.Sleep(20);
            change();
            Assert.True(IsOlder());
        }

        bool IsOlder() => PackedFolder.IsOlder(Source("out"), [sources]);
    }

    [Fact]
    public void The_list_is_the_same_in_whatever_order_files_are_made()
    {
        string[] names = [.. Enumerable.Range(0, 200).Select(static it => $"{it}")];
        Assert.Equal(ListOf(names), ListOf([.. names.Reverse()]));

        byte[] ListOf(string[] order)
        {
            string to = Source("from " + order[0]);
            string[] found = [Source(order[0]), Source(order[^1])];
            var folder = new PackedFolder(to);
            foreach (string name in order)
                folder.MakeAside(name, [], _ => Task.FromResult(found)).Wait();
            folder.Close();
            return File.ReadAllBytes(Path.Combine(to, "made.json"));
        }
    }

    /// <summary>Packs the picture if it has to be, and returns how many files were made.</summary>
    int Pack(params string[] found)
    {
        var folder = Make(found);
        folder.Close();
        return folder.Made;
    }

    /// <summary>Makes the picture, and leaves the list of what was made unwritten, as if the packer had been interrupted.</summary>
    PackedFolder Make(params string[] found)
    {
        var folder = new PackedFolder(Path.Combine(root, "out"));
        folder
            .MakeAside(
                "picture",
                [Source("scene")],
                path =>
                {
                    Files.Write(path, [1]);
                    return Task.FromResult<string[]>([.. found.Select(Source)]);
                }
            )
            .Wait();
        return folder;
    }

    string Source(string name) => Path.Combine(root, name);

    void Write(string name, string text) => File.WriteAllText(Source(name), text);
}
