namespace Vimra.Packer.Tests;

public sealed class PublishTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("bring").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void A_published_game_has_its_first_scenes_and_the_packages_and_nothing_of_an_older_one()
    {
        string[] files =
        [
            "sources/ui/kit/button.xml",
            "sources/ships/ship.xml",
            "sources/sprites/kit/frame.svg",
            "made/sprites/kit.sheet",
            "made/packages/game/Windows/ships.bdlx",
            "game/packages/old.bdlx",
        ];
        foreach (string file in files)
            Write(file, file);
        PublishCommand.Copy([PathOf("sources"), PathOf("made")], PathOf("game"));
        Assert.Equal(
            ["packages/game/Windows/ships.bdlx", "sprites/kit.sheet", "sprites/kit/frame.svg", "ui/kit/button.xml"],
            Directory
                .EnumerateFiles(PathOf("game"), "*", SearchOption.AllDirectories)
                .Select(it => Path.GetRelativePath(PathOf("game"), it))
                .Order(StringComparer.Ordinal)
        );
    }

    [Fact]
    public void A_game_for_another_system_needs_each_library_in_the_form_of_that_system()
    {
        Directory.CreateDirectory(PathOf("build"));
        Directory.CreateDirectory(PathOf("game"));
        foreach (string name in (string[])["SDL3-CS.dll", "SkiaSharp.dll"])
            File.Copy(Path.Combine(AppContext.BaseDirectory, name), PathOf($"build/{name}"));
        File.WriteAllText(
            PathOf("build/Vimra.deps.json"),
            """{ "runtimeTarget": { "name": ".NETCoreApp,Version=v10.0/win-x64" }, "libraries": {} }"""
        );
        Assert.Equal(
            ["SDL3.dll", "libSkiaSharp.dll"],
            NativeFiles.Missing(PathOf("game"), PathOf("build")).Order(StringComparer.Ordinal)
        );

        File.WriteAllText(PathOf("game/SDL3.dll"), "MZ and what its linker writes");
        File.WriteAllText(PathOf("game/libSkiaSharp.dll"), "\u007FELF and so on");
        Assert.Equal(["libSkiaSharp.dll"], NativeFiles.Missing(PathOf("game"), PathOf("build")));
    }

    [Fact]
    public void The_licences_are_those_of_the_packages_that_the_game_brings()
    {
        Write(
            "build/Vimra.deps.json",
            """
            { "libraries": {
                "Vimra/1.0.0": { "type": "project" },
                "runtimepack.Net.win-x64/10.0": { "type": "runtimepack" },
                "Own/1.0": { "type": "package", "path": "own/1.0" },
                "ppy.SDL3-CS/3.0": { "type": "package", "path": "ppy.sdl3-cs/3.0" },
                "Named/2.0": { "type": "package", "path": "named/2.0" } } }
            """
        );
        Write("packages/own/1.0/License.txt", "Do as you like.");
        Write("packages/ppy.sdl3-cs/3.0/LICENSE", "Only for what calls the library.");
        Write("packages/net.win-x64/10.0/LICENSE.TXT", "Run it.");
        Write(
            "packages/named/2.0/named.nuspec",
            "<package><metadata><license>MIT</license><authors>Somebody</authors></metadata></package>"
        );
        string said = Licences.Of(PathOf("build"), PathOf("packages"));
        Assert.Contains("net.win-x64 10.0\n\nRun it.", said);
        Assert.Contains("own 1.0\n\nDo as you like.", said);
        Assert.Contains("named 2.0\n\nCopyright (c) Somebody\n\nPermission is hereby granted", said);
        Assert.Contains("ppy.sdl3-cs 3.0\n\nOnly for what calls the library.", said);
        Assert.Contains("ppy.sdl3-cs 3.0\n\nCopyright (C) 1997-2026 Sam Lantinga", said);
        Assert.Contains("SIL Open Font License", said);
        Assert.Contains("The AvaloniaUI Project\n\nPermission is hereby granted", said);

        Write(
            "packages/named/2.0/named.nuspec",
            "<package><metadata><license>Unheard-of</license></metadata></package>"
        );
        Assert.Throws<InvalidOperationException>(() => Licences.Of(PathOf("build"), PathOf("packages")));
    }

    void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        File.WriteAllText(PathOf(name), text);
    }

    string PathOf(string name) => Path.Combine(root, name);
}
