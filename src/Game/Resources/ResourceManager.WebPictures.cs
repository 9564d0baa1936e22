using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

// Pictures of the image server. Each is fetched once and then lies in the cache.
public partial class ResourceManager
{
    /// <summary>Loads a picture of the image server and always answers, with null if there is none.</summary>
    public IEnumerator<Wait> LoadWebPicture(string address, Action<Texture?> result)
    {
        if (!Device.IsWebAddress(address))
        {
            result(null);
            yield break;
        }
        string file = WebPictures.NameOf(address);
        bool isNew = false;
        if (!webPictures.Has(file))
        {
            var load = Http.Get(address);
            long received = 0;
            for (double lastProgress = Time.RealNow; !load.IsDone; )
            {
                if (load.Received != received)
                {
                    received = load.Received;
                    lastProgress = Time.RealNow;
                }
                if (Time.RealNow - lastProgress > LongestPause)
                    load.Abort();
                yield return Wait.Frame;
            }
            if (!load.IsGood || !IsPicture(load.Bytes))
            {
                result(null);
                yield break;
            }
            isNew = webPictures.Add(file, load.Bytes);
        }
        var picture = Assets.Load<Texture>(file);
        yield return Wait.For(picture);
        if (picture.Result is { } texture)
        {
            files[texture] = file;
            if (isNew)
                webPictures.Keep(file);
        }
        else
        {
            // A file that is no picture is fetched anew the next time.
            Assets.Forget<Texture>(file);
            webPictures.Delete(file);
        }
        result(picture.Result);
    }

    /// <summary>Whether a picture of the image server lies in the cache, so that it comes without a wait.</summary>
    public static bool HasWebPicture(string address) => webPictures.Has(WebPictures.NameOf(address));

    /// <summary>
    /// Deletes the pictures that earlier starts have kept, if their server is on this machine. It has another address at each
    /// start: they would never be found again, and there would be more of them each time.
    /// </summary>
    public static void DeleteOldPictures(string server)
    {
        if (!Uri.TryCreate(server, UriKind.Absolute, out var uri) || !uri.IsLoopback)
            return;
        if (Directory.Exists(WebPictures.Cache))
            foreach (string file in Directory.GetFiles(WebPictures.Cache))
                Files.TryDelete(file);
    }

    const int MostPixels = 4096 * 4096;

    static readonly WebPictures webPictures = new();

    /// <summary>Whether this is a picture, and none that is too large for the memory, which a small file can hold, too.</summary>
    static bool IsPicture(byte[] file) =>
        Texture.SizeOf(file) is var (width, height) && (long)width * height <= MostPixels;

    /// <summary>The cache's pictures, among the other assets. Those that have just come aren't on the disk yet.</summary>
    sealed class WebPictures : IAssetStore
    {
        // The address comes from a server. A hash as the file's name can't lead out of the folder.
        public static string NameOf(string address) =>
            Folder + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address)));

        public static string Cache => Path.Combine(CacheFolder, "images");

        public WebPictures() => Assets.Mount(this);

        public IEnumerable<string> Names => [];

        public bool Has(string path) =>
            path.StartsWith(Folder) && (fresh.ContainsKey(path) || File.Exists(PathOf(path)));

        public byte[]? Read(string path) =>
            fresh.TryGetValue(path, out byte[]? picture) ? picture
            : Has(path) ? File.ReadAllBytes(PathOf(path))
            : null;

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

        readonly ConcurrentDictionary<string, byte[]> fresh = [];

        static string PathOf(string path) => Path.Combine(Cache, path[Folder.Length..]);
    }
}
