/*
 * Checks what ends up in the folder of a published game, with small trees of files made up for
 * each case. xUnit creates a new instance for every test case, so each has a temporary root of its
 * own, which Dispose deletes afterwards. PathOf places a name under that root, and Write puts a
 * file there. LicencesWith builds on both: it sets up a build with one package, then hands back
 * the text from Licences.Of for the test to search.
 */
namespace Vimra.Packer.Tests;

/// <summary>The folder with the game that is given to others.</summary>
public sealed class PublishTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("bring").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void A_published_game_has_its_first_scenes_and_the_packages_and_nothing_of_an_older_one()
    {
        // Two of these must be absent after the copy: ship.xml, which lies in neither ui nor
        // sprites, and old.bdlx, which is in the target before the copy begins.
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
        // The whole list is compared, so a file too many fails as well as one too few. It is
        // sorted because the order in which a file system lists files isn't fixed.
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
        // These are the real assemblies from the folder in which the tests run, so the test
        // project has to bring both there.
        foreach (string name in (string[])["SDL3-CS.dll", "SkiaSharp.dll"])
            File.Copy(Path.Combine(AppContext.BaseDirectory, name), PathOf($"build/{name}"));
        File.WriteAllText(
            PathOf("build/Vimra.deps.json"),
            """{ "runtimeTarget": { "name": ".NETCoreApp,Version=v10.0/win-x64" }, "libraries": {} }"""
        );
        // The game folder is still empty, so the native library behind each of the two assemblies
        // is missing, under its name for win-x64.
        Assert.Equal(
            ["SDL3.dll", "libSkiaSharp.dll"],
            NativeFiles.Missing(PathOf("game"), PathOf("build")).Order(StringComparer.Ordinal)
        );

        File.WriteAllText(PathOf("game/SDL3.dll"), "MZ and what its linker writes");
        // ELF is the format of Linux libraries. The name is right but the form isn't, so this file
        // still counts as missing, while the one that begins with MZ is accepted.
        File.WriteAllText(PathOf("game/libSkiaSharp.dll"), "\u007FELF and so on");
        Assert.Equal(["libSkiaSharp.dll"], NativeFiles.Missing(PathOf("game"), PathOf("build")));
    }

    /// <summary>Writes a package of the build, and returns all licences that the game brings then.</summary>
    /// <param name="file">The name of the package's file about its licence.</param>
    string LicencesWith(string package, string version, string file, string text, string type = "package")
    {
        // Package folders are in lower case: Own 1.0 lies in own/1.0, and the tests expect the
        // heading "own 1.0" too.
        string path = $"{package.ToLowerInvariant()}/{version}";
        Write(
            "build/Vimra.deps.json",
            $$"""{ "libraries": { "{{package}}/{{version}}": { "type": "{{type}}", "path": "{{path}}" } } }"""
        );
        Write($"packages/{path}/{file}", text);
        return Licences.Of(PathOf("build"), PathOf("packages"));
    }

    /// <summary>
    /// Where a file system tells upper from lower case these are three different names, and each
    /// has to be found.
    /// </summary>
    [Theory]
    [InlineData("License.txt")]
    [InlineData("LICENSE")]
    [InlineData("LICENSE.TXT")]
    public void The_licence_of_a_package_is_brought_as_its_file_has_it(string file) =>
        Assert.Contains("own 1.0\n\nDo as you like.", LicencesWith("Own", "1.0", file, "Do as you like."));

    [Fact]
    public void The_licence_of_the_runtime_is_brought_too()
    {
        // A runtime pack has no path here, so its folder must follow from its name:
        // runtimepack.Net.win-x64/10.0 lies in net.win-x64/10.0.
        Write(
            "build/Vimra.deps.json",
            """{ "libraries": { "runtimepack.Net.win-x64/10.0": { "type": "runtimepack" } } }"""
        );
        Write("packages/net.win-x64/10.0/LICENSE.TXT", "Run it.");
        Assert.Contains("net.win-x64 10.0\n\nRun it.", Licences.Of(PathOf("build"), PathOf("packages")));
    }

    static string Description(string licence) =>
        $"<package><metadata><license>{licence}</license><authors>Somebody</authors></metadata></package>";

    [Fact]
    public void A_package_that_only_names_a_known_licence_gets_its_text() =>
        Assert.Contains(
            "named 2.0\n\nCopyright (c) Somebody\n\nPermission is hereby granted",
            LicencesWith("Named", "2.0", "named.nuspec", Description("MIT"))
        );

    [Fact]
    public void A_package_with_an_unknown_licence_is_refused() =>
        Assert.Throws<InvalidOperationException>(() =>
            LicencesWith("Named", "2.0", "named.nuspec", Description("Unheard-of"))
        );

    [Fact]
    public void A_package_that_wraps_a_library_brings_the_licences_of_both()
    {
        string said = LicencesWith("ppy.SDL3-CS", "3.0", "LICENSE", "Only for what calls the library.");
        Assert.Contains("ppy.sdl3-cs 3.0\n\nOnly for what calls the library.", said);
        // The package written here holds only the first licence, so that of the wrapped library
        // has to come from elsewhere.
        Assert.Contains("ppy.sdl3-cs 3.0\n\nCopyright (C) 1997-2026 Sam Lantinga", said);
    }

    [Fact]
    public void The_licences_of_fonts_and_copied_code_are_always_brought()
    {
        string said = LicencesWith("Own", "1.0", "LICENSE", "Do as you like.");
        Assert.Contains("SIL Open Font License", said);
        Assert.Contains("The AvaloniaUI Project\n\nPermission is hereby granted", said);
    }

    void Write(string name, string text)
    {
        // Names may contain folders that don't exist yet, and WriteAllText doesn't create them.
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        File.WriteAllText(PathOf(name), text);
    }

    string PathOf(string name) => Path.Combine(root, name);
}
