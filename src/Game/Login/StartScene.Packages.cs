using System.Diagnostics;
using Vimra.Engine;

namespace Vimra.Game;

// The packages: which are missing, whether there is room for them, and their download.
public abstract partial class StartScene
{
    // The name of the list of all packages.
    protected const string AllPackages = "androidjson.json";

    protected const float Megabyte = 1_000_000;

    // The longest wait for a list of packages, in seconds.
    const float LongestQuestion = 10;

    // Room for settings, accounts and pictures that are saved later, in bytes.
    const long RoomBeside = 20_000_000;

    /// <summary>
    /// Downloads a list of packages and marks those that are missing on this device. If that fails, the player is told, and
    /// <paramref name="done"/> isn't called.
    /// </summary>
    protected IEnumerator<Wait> BundleJsonDownLoad(string name, Action<BundleData[]> done)
    {
        var platform = GamePlatformControlManager.Instance;
        var list = Http.Get(
            $"{platform.BundleUrl}{platform.BundleDir}{name}",
            new Dictionary<string, string> { ["Cache-Control"] = "no-cache" }
        );
        double since = Time.RealNow;
        yield return Wait.Until(() => list.IsDone || Time.RealNow - since > LongestQuestion);
        if (!list.IsDone)
            list.Abort();
        if (
            !list.IsGood
            || !Json.TryRead(list.Text, out BundleData?[] told)
            || told.Length == 0
            || !told.All(static it => it?.IsValid() == true)
        )
        {
            Fail($"The list of packages: {list.Error}");
            yield break;
        }
        yield return Wait.For(StartRoutine(FindMissing(told!)));
        done(told!);
    }

    /// <summary>Marks the packages that are missing or incomplete on this device.</summary>
    protected static IEnumerator<Wait> FindMissing(BundleData[] packages)
    {
        long step = Stopwatch.GetTimestamp();
        foreach (var package in packages)
        {
            package.m_IsDown = !ResourceManager.Instance.Packages.Has(package);
            if (Stopwatch.GetElapsedTime(step) < Time.LongestWork)
                continue;
            yield return Wait.Frame;
            step = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>The size of a download in words, which the player sees before it begins.</summary>
    internal static string SizeText(long bytes) =>
        $"{First(FirstText.Size)}: {Utility.Fill(First(FirstText.SizeInMegabytes), (int)(bytes / Megabyte))}";

    /// <summary>The bytes that are still to be downloaded, whatever the name says.</summary>
    protected static long GetTotalFileSize(IEnumerable<BundleData> packages) =>
        packages.Where(static it => it.m_IsDown).Sum(static it => it.m_FileSize);

    /// <summary>
    /// Deletes what earlier versions and starts have left, and returns whether there is room for the missing packages. If not,
    /// the player is told.
    /// </summary>
    protected bool HasRoomFor(BundleData[] all)
    {
        ResourceManager.Instance.Packages.DeleteOthers(all);
        ResourceManager.DeleteOldPictures(GamePlatformControlManager.Instance.BundleUrl);
        if (MissingRoom(all) <= 0)
            return true;
        Fail("The packages don't fit on the disk.", all);
        return false;
    }

    /// <summary>Downloads the missing packages one after the other. Finished ones are kept, even if the next one fails.</summary>
    protected IEnumerator<Wait> DownLoadStart(BundleData[] packages, Action done)
    {
        var resources = ResourceManager.Instance;
        resources.m_NowFileSize = 0;
        resources.m_TotalFileSize = GetTotalFileSize(packages);
        foreach (var package in packages.Where(static it => it.m_IsDown))
        {
            string error = "";
            var download = resources.DownloadAssetBundle(AddressOf(package), package, it => error = it);
            // As a routine of its own it would cost each of the hundreds of small packages one more frame.
            while (download.MoveNext())
            {
                RefreshFillScale(resources.m_NowFileSize / Megabyte, resources.m_TotalFileSize / Megabyte);
                yield return download.Current;
            }
            if (error.Length > 0)
            {
                Fail($"{package.m_BundleName}: {error}", packages);
                yield break;
            }
            package.m_IsDown = false;
        }
        done();
    }

    /// <summary>Makes packages known to the game. Returns false and tells the player if one has been damaged.</summary>
    protected bool Register(IEnumerable<BundleData> packages)
    {
        foreach (var package in packages)
            if (!ResourceManager.Instance.SetAssetBundleRef(AddressOf(package), package))
            {
                // The package was complete a moment ago. The next attempt checks it and downloads it again.
                Fail($"{package.m_BundleName} can't be opened.");
                return false;
            }
        return true;
    }

    /// <summary>The bytes that the disk lacks for the missing packages; 0 or less if there is enough room.</summary>
    static long MissingRoom(BundleData[] packages)
    {
        long size = packages.Where(static it => it.m_IsDown).Sum(ResourceManager.Instance.Packages.RoomFor);
        return size > 0 ? size + RoomBeside - Files.FreeSpace(App.DataFolder) : 0;
    }

    static string AddressOf(BundleData package) =>
        $"{GamePlatformControlManager.Instance.BundleUrl}{package.m_Folder}/{Utility.GetPlatformName()}/{package.m_BundleName}";
}
