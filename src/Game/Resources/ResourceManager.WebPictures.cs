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
            using var answer = WaitFor(load);
            while (answer.MoveNext())
                yield return answer.Current;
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

    // The pixels of the largest picture that is taken.
    const int MostPixels = 4096 * 4096;

    static readonly WebPictures webPictures = new();

    /// <summary>Whether this is a picture, and none that is too large for the memory, which a small file can hold, too.</summary>
    static bool IsPicture(byte[] file) =>
        Texture.SizeOf(file) is var (width, height) && (long)width * height <= MostPixels;

    /// <summary>Waits for an answer. It is given up when no byte of it has come for too long.</summary>
    static IEnumerator<Wait> WaitFor(HttpExchange load)
    {
        long received = 0;
        double lastProgress = Time.RealNow;
        while (!load.IsDone)
        {
            if (load.Received != received)
            {
                received = load.Received;
                lastProgress = Time.RealNow;
            }
            if (Time.RealNow - lastProgress > LongestWithoutBytes)
                load.Abort();
            yield return Wait.Frame;
        }
    }
}
