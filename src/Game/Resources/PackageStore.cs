using System.Collections.Concurrent;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// All packages that the game knows, as one place to find files in. A closed one is opened when a file in it is first asked for.
/// </summary>
sealed class PackageStore : IAssetStore
{
    public readonly ConcurrentDictionary<string, AssetBundleRef> Packages = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Names => Packages.Values.SelectMany(static it => it.assetBundle?.Names ?? []);

    public bool Has(string path) => Find(path)?.Has(path) == true;

    public byte[]? Read(string path) => Find(path)?.Read(path);

    /// <summary>Adds the files that lie unpacked in a folder. They count as packages too, which need no opening.</summary>
    public void AddLoose(IEnumerable<string> files)
    {
        foreach (var package in files.GroupBy(ResourceManager.BundleOf))
        {
            var loose = new LooseFiles([.. package]);
            Packages[package.Key] = new AssetBundleRef("", new() { m_BundleName = package.Key }, () => loose);
        }
    }

    // The package of each file, kept because templates are looked for again and again.
    readonly ConcurrentDictionary<string, string> bundles = new(StringComparer.OrdinalIgnoreCase);

    IAssetStore? Find(string path) =>
        Packages.TryGetValue(bundles.GetOrAdd(path, ResourceManager.BundleOf), out var package) ? package.Open() : null;

    /// <summary>Holds the names alone. The files are found where they lie.</summary>
    sealed class LooseFiles(string[] names) : IAssetStore
    {
        public IEnumerable<string> Names => names;

        public bool Has(string path) => false;

        public byte[]? Read(string path) => null;
    }
}
