using System.Text;
using System.Text.RegularExpressions;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Finds out which packages need which others: a hangar those of the models that stand in it. Names in templates tell. Packages of the
/// whole game are left out, as they are always open.
/// </summary>
sealed partial class PackageNeeds(IReadOnlyDictionary<string, string> files)
{
    /// <summary>The list that the game reads: for each package all that it needs, near and far.</summary>
    public byte[] Write() =>
        Encoding.UTF8.GetBytes(
            Json.Write(
                files
                    .Keys.Select(ResourceManager.BundleOf)
                    .Distinct()
                    .Order(StringComparer.Ordinal)
                    .Select(it => (Package: it, Needs: All(it)))
                    .Where(static it => it.Needs.Length > 0)
                    .ToDictionary(static it => it.Package, static it => it.Needs)
            )
        );

    readonly ILookup<string, string> near = files
        .Where(static it => it.Key.EndsWith(".xml"))
        .SelectMany(it =>
            Names()
                .Matches(File.ReadAllText(it.Value))
                .Select(static name => name.Value)
                .Where(name => files.ContainsKey(name) || files.ContainsKey(name + ".xml"))
                .Select(name => (From: ResourceManager.BundleOf(it.Key), To: ResourceManager.BundleOf(name)))
        )
        .Where(static it => it.From != it.To && !it.To.Contains(AssetBundleRef.Permanent))
        .Distinct()
        .ToLookup(static it => it.From, static it => it.To);

    /// <summary>All that a package needs, the nearest first.</summary>
    public string[] All(string package)
    {
        var found = new List<string>();
        Follow(package);
        return [.. found];

        void Follow(string from)
        {
            foreach (string it in near[from])
                if (it != package && !found.Contains(it))
                {
                    found.Add(it);
                    Follow(it);
                }
        }
    }

    /// <summary>Names with a folder, as attributes have them: "models/Tern.model", or with a part of it behind a colon.</summary>
    [GeneratedRegex("""(?<==")[\w.-]+/[\w./-]+(?=[":])""")]
    private static partial Regex Names();
}
