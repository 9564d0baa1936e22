using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The cache's pictures, among the other assets. Those that have just come aren't on the disk yet.</summary>
sealed class WebPictures : IAssetStore
{
    /// <summary>
    /// The name among the assets of the picture at an address. It is a hash, because an address from a server could lead out of
    /// the cache's folder.
    /// </summary>
    public static string NameOf(string address) =>
        Folder + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address)));

    /// <summary>The folder of this device in which the pictures lie.</summary>
    public static string Cache => Path.Combine(ResourceManager.CacheFolder, "images");

    public WebPictures() => Assets.Mount(this);

    public IEnumerable<string> Names => [];

    public bool Has(string path) => path.StartsWith(Folder) && (fresh.ContainsKey(path) || File.Exists(PathOf(path)));

    public byte[]? Read(string path) =>
        fresh.TryGetValue(path, out byte[]? picture) ? picture
        : Has(path) ? File.ReadAllBytes(PathOf(path))
        : null;

    /// <summary>Adds a picture that has just been fetched.</summary>
    /// <returns>False if another load has just fetched the same picture: only one of them writes it down.</returns>
    public bool Add(string path, byte[] picture) => fresh.TryAdd(path, picture);

    /// <summary>Writes a picture to the disk. Without room there it is fetched again the next time.</summary>
    public void Keep(string path)
    {
        if (fresh.TryGetValue(path, out byte[]? picture))
            BackgroundJobs.Run(() =>
            {
                Files.TryWrite(PathOf(path), picture);
                fresh.TryRemove(path, out _);
            });
    }

    public void Delete(string path)
    {
        if (!fresh.TryRemove(path, out _))
            Files.TryDelete(PathOf(path));
    }

    const string Folder = "web/";

    /// <summary>The files of the pictures that aren't on the disk yet.</summary>
    readonly ConcurrentDictionary<string, byte[]> fresh = [];

    static string PathOf(string path) => Path.Combine(Cache, path[Folder.Length..]);
}
