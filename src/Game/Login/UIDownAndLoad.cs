using System.Diagnostics;
using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// Gets the game ready at every start: asks the platform whether it is open, downloads the packages that are new or have changed,
/// reads tables and texts, and opens the login.
/// </summary>
public sealed class UIDownAndLoad : Component
{
    /// <summary>What is being done, and how far it is.</summary>
    public Text m_Text;
    public Text m_TextLodingValue;
    public Image m_LoadingFillTran;
    public Text m_Copyrigth;
    public UIPopup popup;

    protected override void OnStarted()
    {
        UIVideoBg.Begin();
        popup.Init();
        m_Copyrigth.Value = First(Copyright);
        m_Text.Value = First(Searching);
        RefreshFillScale(0);
        CheckFolder();
    }

    /// <summary>From 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        m_LoadingFillTran.Fill = x;
        m_TextLodingValue.Value = Utility.Fill(First(Percent), (int)(x * 100));
    }

    /// <summary>Megabytes, while packages are on their way.</summary>
    public void RefreshFillScale(float cur, float max)
    {
        m_LoadingFillTran.Fill = max > 0 ? cur / max : 0;
        m_TextLodingValue.Value = Utility.Fill(First(MegabytesDone), (int)cur, (int)max);
    }

    const float Megabyte = 1_000_000;

    // Seconds that the list of packages may take.
    const float LongestQuestion = 10;
    static readonly TimeSpan LongestStep = TimeSpan.FromMilliseconds(12);

    BundleData[] m_BundleData = [];

    // So many bytes need no further question.
    long agreed;

    static string First(FirstText key) => PLAY_DATA.ins.FirstString(key);

    void CheckFolder()
    {
        if (!Files.MayWrite(App.DataFolder))
            Tell(Utility.Fill(First(NotWritable), App.DataFolder), CheckFolder);
        else if (Preferences.WereLost)
            Tell(First(SettingsLost), CheckInternet, GoOn);
        else
            CheckInternet();
    }

    void CheckInternet()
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
        if (platform.GetStateCode() == 300)
            OfferUpdate();
        else if (!isError)
            StartRoutine(BundleJsonDownLoad());
        else
            Tell(WhyClosed(platform, message), CheckInternet);
    }

    static string WhyClosed(GamePlatformControlManager platform, string message) =>
        platform.GetStateCode() switch
        {
            301 => First(AccountLocked),
            302 => First(ServiceEnded),
            303 or 304 or 500 => First(Maintenance),
            _ when platform.maintenanceInfo is { } pause =>
                $"{First(Maintenance)}\n{pause.message}\n{(pause.endDate.Length > 0 ? Utility.Fill(First(OpensOn), LocalTime(pause.endDate)) : "")}",
            _ when message.Length > 0 => $"{First(NotLoaded)}\n{message}",
            _ => First(NotLoaded),
        };

    /// <summary>A time from the platform on the player's own clock.</summary>
    static string LocalTime(string date) =>
        DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, out var time)
            ? time.LocalDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)
            : date;

    // The old version can't go on: the question stays until there is a new one.
    void OfferUpdate(string more = "") => Ask(First(NewVersion) + more, Update, GetVersion);

    void Update()
    {
        bool isOpened = Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
        OfferUpdate(isOpened ? "" : "\n" + First(NotReached));
    }

    /// <summary>Asks which packages there are, and compares them with those on this device.</summary>
    IEnumerator<Wait> BundleJsonDownLoad()
    {
        var platform = GamePlatformControlManager.Instance;
        var list = Http.Get(
            $"{platform.BundleUrl}{platform.BundleDir}androidjson.json",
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
        m_BundleData = told!;
        ResourceManager.Instance.Packages.DeleteOthers(m_BundleData);
        long step = Stopwatch.GetTimestamp();
        foreach (var package in m_BundleData)
        {
            package.m_IsDown = !ResourceManager.Instance.Packages.Has(package);
            if (Stopwatch.GetElapsedTime(step) < LongestStep)
                continue;
            yield return Wait.Frame;
            step = Stopwatch.GetTimestamp();
        }
        long size = GetTotalFileSize();
        var resources = ResourceManager.Instance;
        (resources.m_NowFileSize, resources.m_TotalFileSize) = (0, size);
        if (size == 0)
            StartRoutine(DataLoad());
        else if (IsSmall(size) || size <= agreed)
            StartRoutine(DownLoadStart());
        else
        {
            AttributionManger.Instance.SendData(AttributionManger.add_downloads_pop_up);
            Ask(
                $"{First(MoreToDownload)}\n{First(WhyDownload)}\n{First(Size)}: {Utility.Fill(First(SizeInMegabytes), (int)(size / Megabyte))}",
                () =>
                {
                    agreed = size;
                    StartRoutine(DownLoadStart());
                },
                Download
            );
        }
    }

    static string AddressOf(BundleData package) =>
        $"{GamePlatformControlManager.Instance.BundleUrl}{package.m_Folder}/{Utility.GetPlatformName()}/{package.m_BundleName}";

    long GetTotalFileSize() => m_BundleData.Where(it => it.m_IsDown).Sum(it => it.m_FileSize);

    // The platform names the size in megabytes below which nobody is asked, such as "download50".
    static bool IsSmall(long size) =>
        (GamePlatformControlManager.Instance.loginbtns ?? []).Any(it =>
            it.StartsWith("download")
            && int.TryParse(it.AsSpan("download".Length), out int limit)
            && limit > (int)(size / Megabyte)
        );

    /// <summary>One package after the other.</summary>
    IEnumerator<Wait> DownLoadStart()
    {
        m_Text.Value = First(Downloading);
        var resources = ResourceManager.Instance;
        foreach (var package in m_BundleData.Where(it => it.m_IsDown))
        {
            string error = "";
            var download = StartRoutine(resources.DownloadAssetBundle(AddressOf(package), package, it => error = it));
            while (download.IsRunning)
            {
                RefreshFillScale(resources.m_NowFileSize / Megabyte, resources.m_TotalFileSize / Megabyte);
                yield return Wait.Frame;
            }
            if (error.Length > 0)
            {
                Fail($"{package.m_BundleName}: {error}");
                yield break;
            }
            package.m_IsDown = false;
        }
        StartRoutine(DataLoad());
    }

    /// <summary>Something has gone wrong, and mostly the player can only try again.</summary>
    void Tell(string text, Action next, FirstText verb = TryAgain)
    {
        popup.Show(text, next);
        // The texts of the game aren't there yet.
        popup.btnOK.txt!.Value = First(verb);
    }

    /// <summary>Nothing is fetched that the player hasn't asked for: the other answer leaves the game.</summary>
    void Ask(string text, Action next, FirstText verb) =>
        popup.ShowSelect(text, next, App.Quit, First(verb), First(Leave));

    /// <summary>Trying again begins with the platform's first answer: the packages may have moved. What has come stays.</summary>
    void Fail(string reason)
    {
        Log.Warning(reason);
        long missing = GetTotalFileSize() - Files.FreeSpace(App.DataFolder);
        string text = missing > 0 ? Utility.Fill(First(NoRoom), (int)(missing / Megabyte) + 1) : First(NotLoaded);
        Tell(text, StartAgain);
    }

    void StartAgain()
    {
        GamePlatformControlManager.Instance.Forget();
        CheckInternet();
    }

    /// <summary>The packages, then the tables, a few a frame, so that the bar moves.</summary>
    IEnumerator<Wait> DataLoad()
    {
        m_Text.Value = First(Preparing);
        ResourceManager.Instance.ForgetOthers(m_BundleData);
        foreach (var package in m_BundleData)
            if (!ResourceManager.Instance.SetAssetBundleRef(AddressOf(package), package))
            {
                // It was whole a moment ago: it is compared and fetched again.
                Fail($"{package.m_BundleName} can't be opened.");
                yield break;
            }
        ResourceManager.OpenSheets();
        var data = PLAY_DATA.ins;
        data.launching_btns = [.. GamePlatformControlManager.Instance.loginbtns ?? []];
        foreach (float share in data.LoadCSVInSteps())
        {
            RefreshFillScale(share);
            yield return Wait.Frame;
        }
        if (data.dataShip.dic.Count == 0)
        {
            Fail("The packages hold no tables.");
            yield break;
        }
        UIVideoBg.ins.PauseVideo();
        data.LoadScene(PLAY_DATA.SCENES.LOGIN);
    }
}
