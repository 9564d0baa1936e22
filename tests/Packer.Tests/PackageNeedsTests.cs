/*
 * Checks that PackageNeeds lists for a package everything that its things need, directly or
 * through others. The test writes a few small files, passes their names and paths on, reads the
 * JSON that comes back, and turns the names of packages into those of files again.
 */
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The list of packages that are fetched together.</summary>
public sealed class PackageNeedsTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("needs").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    /// <summary>A place has a ship and an effect, which shows a further ship, and that has nothing.</summary>
    [Fact]
    public void A_package_comes_with_all_that_its_things_need_near_and_far()
    {
        var files = new Dictionary<string, string>
        {
            ["maps/Bay.xml"] = """<Node><ModelSpot model="models/Tern.model"/><Node use="effects/Haze"/></Node>""",
            ["effects/Haze.xml"] = """<Node sprite="kit/dot"><ModelSpot model="models/Gannet.model"/></Node>""",
            ["models/Tern.model"] = "",
            ["models/Gannet.model"] = "",
            ["models/Heron.model"] = "",
        };
        foreach (var (name, text) in files)
        {
            string path = Path.Combine(root, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
            // The texts give way to the paths, which PackageNeeds takes. Setting the value of a
            // key that exists does not disturb the loop.
            files[name] = path;
        }
        var needs = Json.Read<Dictionary<string, string[]>>(
            System.Text.Encoding.UTF8.GetString(new PackageNeeds(files).Write())
        );
        // Bay names Tern and Haze itself, and gets Gannet through Haze. Models need nothing and
        // have no entry, and Heron, which nobody names, turns up nowhere. Both levels are sorted,
        // so the order of the list does not matter.
        Assert.Equal(
            [
                ("effects/Haze.xml", "models/Gannet.model"),
                ("maps/Bay.xml", "effects/Haze.xml models/Gannet.model models/Tern.model"),
            ],
            needs.Select(it => (FileOf(it.Key), string.Join(' ', it.Value.Select(FileOf).Order()))).Order()
        );
        string FileOf(string package) => files.Keys.Single(it => ResourceManager.BundleOf(it) == package);
    }
}
