using System.Security.Cryptography;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

// Pictures of the image server. Each is fetched once and then lies in the cache.
public partial class ResourceManager
{
    /// <summary>Always answers, with nothing when there is no such picture.</summary>
    public IEnumerator<Wait> LoadWebPicture(string address, Action<Texture?> result)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            result(null);
            yield break;
        }
        // Servers name the pictures: a name of our own can't lead out of the folder.
        string name = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address)));
        if (!webPictures.Has(WebPictures.Folder + name))
        {
            var load = Http.Get(address);
            yield return Wait.For(load);
            if (!load.IsGood || load.Bytes.Length == 0 || !Files.TryWrite(WebPictures.FileOf(name), load.Bytes))
            {
                result(null);
                yield break;
            }
        }
        var picture = Assets.Load<Texture>(WebPictures.Folder + name);
        yield return Wait.For(picture);
        if (picture.Result is { } texture)
            files[texture] = WebPictures.Folder + name;
        else
        {
            // What is no picture is fetched anew the next time.
            Assets.Forget<Texture>(WebPictures.Folder + name);
            File.Delete(WebPictures.FileOf(name));
        }
        result(picture.Result);
    }

    static readonly WebPictures webPictures = new();

    /// <summary>The cache's pictures, among the other assets.</summary>
    sealed class WebPictures : IAssetStore
    {
        public const string Folder = "web/";

        public WebPictures() => Assets.Mount(this);

        public static string FileOf(string name) => Path.Combine(App.DataFolder, "cache", "images", name);

        public IEnumerable<string> Names => [];

        public bool Has(string path) => path.StartsWith(Folder) && File.Exists(FileOf(path[Folder.Length..]));

        public byte[]? Read(string path) => Has(path) ? File.ReadAllBytes(FileOf(path[Folder.Length..])) : null;
    }
}
