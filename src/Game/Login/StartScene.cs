using System.Diagnostics;
using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// The base of the first scenes. They ask the platform whether the game is open, find the packages that are new or have changed,
/// and download them.
/// </summary>
public abstract class StartScene : Component
{
    /// <summary>The current step; <see cref="m_TextLodingValue"/> is its progress.</summary>
    public Text m_Text;
    public Text m_TextLodingValue;
    public Image m_LoadingFillTran;
    public Text m_Copyrigth;
    public UIPopup popup;

    protected const float Megabyte = 1_000_000;

    // The longest wait for a list of packages, in seconds.
    const float LongestQuestion = 10;

    // Room for settings, accounts and pictures that are saved later, in bytes.
    const long RoomBeside = 20_000_000;

    // If fewer bytes are free, the disk is full, and that is why the game can't write.
    const long RoomToWrite = 100_000;

    protected override void OnStarted()
    {
        popup.Init();
        GamePlatformControlManager.Instance.m_IsBanUser = false;
        m_Copyrigth.Value = First(Copyright);
        m_Text.Value = First(Searching);
        RefreshFillScale(0);
        AttributionManger.Instance.SendData(AttributionManger.Download_Request);
        CheckFolder();
    }

    /// <summary>Shows the progress, from 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        m_LoadingFillTran.Fill = x;
        m_TextLodingValue.Value = Utility.Fill(First(Percent), (int)(x * 100));
    }

    /// <summary>Shows the progress of a download, in megabytes.</summary>
    public void RefreshFillScale(float cur, float max)
    {
        m_LoadingFillTran.Fill = max > 0 ? cur / max : 0;
        m_TextLodingValue.Value = Utility.Fill(First(MegabytesDone), (int)cur, (int)max);
    }

    protected static string First(FirstText key) => PLAY_DATA.ins.FirstString(key);

    void CheckFolder()
    {
        if (!Files.MayWrite(App.DataFolder))
            Tell(
                Files.FreeSpace(App.DataFolder) < RoomToWrite
                    ? TooLittleRoom(RoomBeside)
                    : Utility.Fill(First(NotWritable), App.DataFolder),
                CheckFolder
            );
        else if (Preferences.WereLost)
            Tell(First(SettingsLost), CheckInternet, GoOn);
        else
            CheckInternet();
    }

    protected void CheckInternet()
    {
        if (!Http.IsReachable(GameServices.Home))
        {
            Tell(First(NoConnection), CheckInternet);
            return;
        }
        var platform = GamePlatformControlManager.Instance;
        platform.m_InitCallback = InitNext;
        platform.GameplatformInit();
    }

    void InitNext(bool isError, int errorcode, string message, GamePlatformControlManager.INIT_STEP step)
    {
        var platform = GamePlatformControlManager.Instance;
        platform.m_InitCallback = null;
        if (platform.GetStateCode() == LaunchingState.REQUIRE_UPDATE)
            OfferUpdate();
        else if (!isError)
        {
            // Some tables ask for these switches when they are read.
            PLAY_DATA.ins.launching_btns = [.. platform.loginbtns ?? []];
            BringPackages();
        }
        else
            Tell(WhyClosed(platform, message), CheckInternet);
    }

    static string WhyClosed(GamePlatformControlManager platform, string message) =>
        platform.GetStateCode() switch
        {
            LaunchingState.ACCOUNT_LOCKED => First(AccountLocked),
            LaunchingState.SERVICE_ENDED => First(ServiceEnded),
            LaunchingState.UNDER_INSPECTION or LaunchingState.ALL_UNDER_INSPECTION or LaunchingState.PLATFORM_ERROR =>
                First(Maintenance),
            _ when platform.maintenanceInfo is { } pause => $"{First(Maintenance)}\n{pause.message}\n{WhenOpen(pause)}",
            _ when message.Length > 0 => $"{First(NotLoaded)}\n{message}",
            _ => First(NotLoaded),
        };

    static string WhenOpen(Maintenances pause) =>
        pause.endDate.Length > 0 ? Utility.Fill(First(OpensOn), LocalTime(pause.endDate)) : "";

    /// <summary>A time from the platform in the player's time zone.</summary>
    static string LocalTime(string date) =>
        DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, out var time)
            ? time.LocalDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)
            : date;

    // An old version can't be played, so the question stays until there is a new one.
    void OfferUpdate(string more = "") => Ask(First(NewVersion) + more, Update, GetVersion);

    void Update()
    {
        bool isOpened = Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
        OfferUpdate(isOpened ? "" : "\n" + First(NotReached));
    }

    /// <summary>Called when the game is open: loads the packages of the scene.</summary>
    protected abstract void BringPackages();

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
            || !told.All(static it => it?.IsSound() == true)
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

    /// <summary>Tells the player what has gone wrong. Usually the only choice is to try again.</summary>
    protected void Tell(string text, Action next, FirstText verb = TryAgain)
    {
        popup.Show(text, next);
        // The usual text of the button isn't loaded yet.
        popup.btnOK.txt!.Value = First(verb);
    }

    /// <summary>Asks the player before a download. The other answer quits the game.</summary>
    protected void Ask(string text, Action next, FirstText verb) =>
        popup.ShowSelect(text, next, App.Quit, First(verb), First(Leave));

    /// <summary>
    /// Reports an error and offers to try again. That starts with the platform's first answer, because the packages may have
    /// moved. Finished packages are kept.
    /// </summary>
    /// <param name="packages">The packages that were to be downloaded.</param>
    protected virtual void Fail(string reason, params BundleData[] packages)
    {
        Log.Warning(reason);
        Tell(WhyNot(packages), StartAgain);
    }

    protected static string WhyNot(BundleData[] packages)
    {
        long missing = MissingRoom(packages);
        return missing > 0 ? TooLittleRoom(missing) : First(NotLoaded);
    }

    static string TooLittleRoom(long missing) => Utility.Fill(First(NoRoom), (int)(missing / Megabyte) + 1);

    /// <summary>The bytes that the disk lacks for the missing packages; 0 or less if there is enough room.</summary>
    static long MissingRoom(BundleData[] packages)
    {
        long size = packages.Where(static it => it.m_IsDown).Sum(ResourceManager.Instance.Packages.RoomFor);
        return size > 0 ? size + RoomBeside - Files.FreeSpace(App.DataFolder) : 0;
    }

    protected void StartAgain()
    {
        GamePlatformControlManager.Instance.Forget();
        CheckInternet();
    }

    /// <summary>Opens the login when everything is loaded.</summary>
    protected static void OpenLogin() => PLAY_DATA.ins.LoadScene(PLAY_DATA.SCENES.LOGIN);

    static string AddressOf(BundleData package) =>
        $"{GamePlatformControlManager.Instance.BundleUrl}{package.m_Folder}/{Utility.GetPlatformName()}/{package.m_BundleName}";
}
