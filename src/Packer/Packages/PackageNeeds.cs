using System.Text;
using System.Text.RegularExpressions;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Finds out which packages need which others: a hangar those of the models that stand in it. Names in templates tell. Packages
/// of the whole game are left out, as they are always open.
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
                    .Select(it => (Package: it, Needs: NeedsOf(it)))
                    .Where(static it => it.Needs.Length > 0)
                    .ToDictionary(static it => it.Package, static it => it.Needs)
            )
        );

    // For each package those whose files its own templates name.
    readonly ILookup<string, string> near = files
        .Where(static it => it.Key.EndsWith(".xml"))
        .SelectMany(it =>
            NamesIn(it.Value, files)
                .Select(name => (From: ResourceManager.BundleOf(it.Key), To: ResourceManager.BundleOf(name)))
        )
        .Where(static it => it.From != it.To && !it.To.Contains(AssetBundleRef.Permanent))
        .Distinct()
        .ToLookup(static it => it.From, static it => it.To);

    /// <summary>All that a package needs, the nearest first.</summary>
    public string[] NeedsOf(string package)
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

    /// <summary>The packages of a template and of all that it names, also through those of the whole game.</summary>
    public IEnumerable<string> PackagesOf(string template)
    {
        var found = new HashSet<string> { template };
        var open = new Stack<string>(found);
        while (open.TryPop(out string? it))
            foreach (string name in files.TryGetValue(it + ".xml", out string? file) ? NamesIn(file, files) : [])
                if (found.Add(name))
                    open.Push(name);
        return found.Select(ResourceManager.BundleOf).Distinct();
    }

    static IEnumerable<string> NamesIn(string file, IReadOnlyDictionary<string, string> files) =>
        Names()
            .Matches(File.ReadAllText(file))
            .Select(static name => name.Value)
            .Where(name => files.ContainsKey(name) || files.ContainsKey(name + ".xml"));

    /// <summary>Names with a folder, as attributes have them: "models/Tern.model", or with a part of it behind a colon.</summary>
    [GeneratedRegex("""(?<==")[\w.-]+/[\w./-]+(?=[":])""")]
    private static partial Regex Names();
}
