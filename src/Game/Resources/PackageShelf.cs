using System.Collections.Concurrent;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// All packages that the game knows, as one place to find files in. A closed package is opened by the first who asks for a file in it.
/// </summary>
sealed class PackageShelf : IAssetStore
{
    public readonly ConcurrentDictionary<string, AssetBundleRef> Packages = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Names => Packages.Values.SelectMany(static it => it.assetBundle?.Names ?? []);

    public bool Has(string path) => Find(path)?.Has(path) == true;

    public byte[]? Read(string path) => Find(path)?.Read(path);

    /// <summary>Takes in what lies unpacked in a folder: it counts as packages too, which need no opening.</summary>
    public void AddLoose(IEnumerable<string> files)
    {
        foreach (var package in files.GroupBy(ResourceManager.BundleOf))
        {
            var loose = new LooseFiles([.. package]);
            Packages[package.Key] = new AssetBundleRef("", new() { m_BundleName = package.Key }, () => loose);
        }
    }

    // Templates are looked for again and again.
    readonly ConcurrentDictionary<string, string> bundles = new(StringComparer.OrdinalIgnoreCase);

    IAssetStore? Find(string path) =>
        Packages.TryGetValue(bundles.GetOrAdd(path, ResourceManager.BundleOf), out var package) ? package.Open() : null;

    /// <summary>The names alone: the files are found where they lie.</summary>
    sealed class LooseFiles(string[] names) : IAssetStore
    {
        public IEnumerable<string> Names => names;

        public bool Has(string path) => false;

        public byte[]? Read(string path) => null;
    }
}
