/*
 * Lays out a small project in a temporary folder, with sources, made files and an older published
 * game, and checks exactly which files BringCommand.Copy leaves in the game's folder.
 */
namespace Vimra.Packer.Tests;

public sealed class BringTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("bring").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void A_published_game_has_its_first_scenes_and_the_packages_and_nothing_of_an_older_one()
    {
        // The ship's template and the old package must not be in the result; the other four must.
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
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
            File.WriteAllText(PathOf(file), file);
        }
        // Both folders are merged into one target, and their own names vanish from the paths:
        // "made/sprites/kit.sheet" becomes "sprites/kit.sheet".
        BringCommand.Copy([PathOf("sources"), PathOf("made")], PathOf("game"));
        // Comparing the complete list, not single files, is what catches leftovers and files too
        // many. The ordinal order makes it independent of the file system.
        Assert.Equal(
            ["packages/game/Windows/ships.bdlx", "sprites/kit.sheet", "sprites/kit/frame.svg", "ui/kit/button.xml"],
            Directory
                .EnumerateFiles(PathOf("game"), "*", SearchOption.AllDirectories)
                .Select(it => Path.GetRelativePath(PathOf("game"), it))
                .Order(StringComparer.Ordinal)
        );
    }

    string PathOf(string name) => Path.Combine(root, name);
}
