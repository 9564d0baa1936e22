using System.Diagnostics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Gets the game ready at every start: asks the platform whether it is open, downloads the packages that are new or have changed,
/// reads tables and texts, and opens the login.
/// </summary>
public sealed class UIDownAndLoad : Component
{
    /// <summary>What is being done, and how far it is.</summary>
    public Text m_Text = null!;
    public Text m_TextLodingValue = null!;
    public Image m_LoadingFillTran = null!;
    public Text m_Copyrigth = null!;
    public UIPopup popup = null!;

    protected override void OnStarted()
    {
        popup.Init();
        m_Copyrigth.Value = PLAY_DATA.ins.FirstString(1);
        m_Text.Value = PLAY_DATA.ins.FirstString(6);
        RefreshFillScale(0);
        CheckInternet();
    }

    /// <summary>From 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        m_LoadingFillTran.Fill = x;
        m_TextLodingValue.Value = Utility.Fill(PLAY_DATA.ins.FirstString(12), (int)(x * 100));
    }

    /// <summary>Megabytes, while packages are on their way.</summary>
    public void RefreshFillScale(float cur, float max)
    {
        m_LoadingFillTran.Fill = max > 0 ? cur / max : 0;
        m_TextLodingValue.Value = Utility.Fill(PLAY_DATA.ins.FirstString(11), (int)cur, (int)max);
    }

    const float Megabyte = 1_000_000;
    static readonly TimeSpan LongestStep = TimeSpan.FromMilliseconds(12);

    BundleData[] m_BundleData = [];

    void CheckInternet()
    {
        if (!Http.IsReachable(GameServices.Home))
        {
            Tell(PLAY_DATA.ins.FirstString(42), CheckInternet);
            return;
        }
        var platform = GamePlatformControlManager.Instance;
        platform.m_InitCallback = InitNext;
        platform.GameplatformInit();
    }

    void InitNext(bool isError, int errorcode, string message, GamePlatformControlManager.INIT_STEP step)
    {
        var platform = GamePlatformControlManager.Instance;
        switch (platform.GetStateCode())
        {
            case 300:
                Tell(PLAY_DATA.ins.FirstString(37), () => Update(platform));
                break;
            case 301:
                Tell(PLAY_DATA.ins.FirstString(40), CheckInternet);
                break;
            case 303 or 304 or 500:
                Tell(PLAY_DATA.ins.FirstString(44), CheckInternet);
                break;
            default:
                if (isError)
                    Tell(
                        message.Length > 0
                            ? $"{PLAY_DATA.ins.FirstString(35)}\n{message}"
                            : PLAY_DATA.ins.FirstString(35),
                        CheckInternet
                    );
                else
                    StartRoutine(BundleJsonDownLoad());
                break;
        }
    }

    // The old version can't go on: the question stays until there is a new one.
    void Update(GamePlatformControlManager platform)
    {
        Device.OpenAddress(platform.GetUpdataUrl());
        Tell(PLAY_DATA.ins.FirstString(37), () => Update(platform));
    }

    /// <summary>Asks which packages there are, and compares them with those on this device.</summary>
    IEnumerator<Wait> BundleJsonDownLoad()
    {
        var platform = GamePlatformControlManager.Instance;
        var list = Http.Get(
            $"{platform.BundleUrl}{platform.BundleDir}androidjson.json",
            new Dictionary<string, string> { ["Cache-Control"] = "no-cache" }
        );
        yield return Wait.For(list);
        if (!list.IsGood || !Json.TryRead(list.Text, out m_BundleData) || !m_BundleData.All(it => it.IsSound()))
        {
            Fail($"The list of packages: {list.Error}", BundleJsonDownLoad);
            yield break;
        }
        ResourceManager.Instance.Packages.DeleteOthers(m_BundleData);
        long since = Stopwatch.GetTimestamp();
        foreach (var package in m_BundleData)
        {
            package.m_IsDown = !ResourceManager.Instance.Packages.Has(package);
            if (Stopwatch.GetElapsedTime(since) < LongestStep)
                continue;
            yield return Wait.Frame;
            since = Stopwatch.GetTimestamp();
        }
        long size = GetTotalFileSize();
        var resources = ResourceManager.Instance;
        (resources.m_NowFileSize, resources.m_TotalFileSize) = (0, size);
        if (size == 0)
            StartRoutine(DataLoad());
        else if (IsSmall(size))
            StartRoutine(DownLoadStart());
        else
            Tell(
                $"{PLAY_DATA.ins.FirstString(13)}\n{PLAY_DATA.ins.FirstString(14)}\n{PLAY_DATA.ins.FirstString(15)}: {Utility.Fill(PLAY_DATA.ins.FirstString(16), (int)(size / Megabyte))}",
                () => StartRoutine(DownLoadStart())
            );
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

    /// <summary>One package after the other. After a failure it goes on with the one that has failed.</summary>
    IEnumerator<Wait> DownLoadStart()
    {
        m_Text.Value = PLAY_DATA.ins.FirstString(3);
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
                Fail($"{package.m_BundleName}: {error}", DownLoadStart);
                yield break;
            }
            package.m_IsDown = false;
        }
        StartRoutine(DataLoad());
    }

    void Tell(string text, Action next)
    {
        popup.Show(text, next);
        // The texts of the game aren't there yet.
        popup.btnOK.txt!.Value = PLAY_DATA.ins.FirstString(17);
    }

    void Fail(string reason, Func<IEnumerator<Wait>> again)
    {
        Log.Warning(reason);
        long missing = GetTotalFileSize() - Files.FreeSpace(App.DataFolder);
        string text =
            missing > 0
                ? Utility.Fill(PLAY_DATA.ins.FirstString(48), (int)(missing / Megabyte) + 1)
                : PLAY_DATA.ins.FirstString(35);
        Tell(text, () => StartRoutine(again()));
    }

    /// <summary>The packages, then the tables, a few a frame, so that the bar moves.</summary>
    IEnumerator<Wait> DataLoad()
    {
        m_Text.Value = PLAY_DATA.ins.FirstString(4);
        foreach (var package in m_BundleData)
            if (!ResourceManager.Instance.SetAssetBundleRef(AddressOf(package), package))
            {
                // It was whole a moment ago: it is compared and fetched again.
                Fail($"{package.m_BundleName} can't be opened.", BundleJsonDownLoad);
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
        data.LoadScene(PLAY_DATA.SCENES.LOGIN);
    }
}
