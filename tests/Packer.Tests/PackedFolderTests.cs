using Vimra.Engine;

namespace Vimra.Packer.Tests;

public sealed class PackedFolderTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("packed").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void Only_what_has_other_sources_is_made_anew()
    {
        Write("scene", "1");
        Write("shader", "1");
        Assert.Equal(1, Pack("shader"));
        Assert.Equal(0, Pack("shader"));

        Write("scene", "2");
        Assert.Equal(1, Pack("shader"));

        // The shader isn't named anywhere. Making the picture has shown that it needs it.
        Write("shader", "2");
        Assert.Equal(1, Pack());
        Write("shader", "3");
        Assert.Equal(0, Pack());

        File.Delete(Path.Combine(root, "out", "picture"));
        Assert.Equal(1, Pack("shader"));
        File.Delete(Path.Combine(root, "shader"));
        Assert.Equal(1, Pack());
    }

    int Pack(params string[] found)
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
        folder.Close();
        return folder.Made;
    }

    string Source(string name) => Path.Combine(root, name);

    void Write(string name, string text) => File.WriteAllText(Source(name), text);
}
