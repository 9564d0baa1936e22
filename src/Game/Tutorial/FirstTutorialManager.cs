using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// The scene of the very first start. It downloads only the packages for the first flight before that begins, and the others
/// during the flight. When both are done, the login opens.
/// </summary>
public sealed class FirstTutorialManager : StartScene
{
    /// <summary>The steps in their order. After an error, the current one is tried again.</summary>
    public enum LoadStep
    {
        GamePlatformInit,
        AllBundleDownCheck,
        TotorialJsonLoad,
        TotorialDataDown,
        TotorialDataLoad,

        /// <summary>Marks the beginning of the first flight. From here on, it is running.</summary>
        JsonLoad,
        DataDown,
        DataLoad,
        LoadEnd,
    }

    public UIDownAndLoadCheckPopup m_UIDownAndLoadCheckPopup;
    public Node m_GameLogo;

    /// <summary>The progress bar.</summary>
    public Node m_LoadingObj;

    /// <summary>A small sign over the flight while packages are still being downloaded.</summary>
    public Node m_DownLoadBg;
    public Node m_DownLoadAngleTran;

    /// <summary>The planet behind the logo, before sunrise.</summary>
    public Animator m_BgGorthex;

    public LoadStep m_LoadStep { get; private set; }

    protected override void OnStarted()
    {
        SoundManager.Instance.PlayIntroSound();
        m_DownLoadBg.SetActive(false);
        base.OnStarted();
    }

    protected override void BringPackages()
    {
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAY_DATA.PLAYMODE.FIRST_TUTORIAL });
        CutSceneManager.Instance.m_TutorialCallBack = TutorialEndCallBack;
        AllBundleDownCheck();
    }

    /// <summary>
    /// Reports an error. During the flight the message waits until the flight is over, because another attempt may succeed by
    /// then.
    /// </summary>
    protected override void Fail(string reason, params BundleData[] packages)
    {
        Log.Warning(reason);
        // Only failed downloads and a full disk name packages.
        if (packages.Length > 0)
            AttributionManger.Instance.SendData(AttributionManger.Data_Install_fail);
        // The message asks for room for everything still to come, so that the player has to make room only once.
        m_Error = WhyNot(packages.Length > 0 ? [.. m_BundleTutorialData, .. Others] : []);
        Tween.Cancel(m_DownLoadAngleTran);
        // The text would show below the message.
        m_Text.Value = "";
        if (m_LoadStep < LoadStep.JsonLoad || m_IsPlayEnd)
            ShowError();
    }

    // The seconds in which the sign of the download turns once.
    const float Turn = 2;

    // The number of packages made known in one frame.
    const int AtOnce = 31;

    /// <summary>All packages.</summary>
    BundleData[] m_BundleData = [];

    /// <summary>The packages for the first flight.</summary>
    BundleData[] m_BundleTutorialData = [];

    /// <summary>The message about an error during the flight; empty for none.</summary>
    string m_Error = "";

    // Whether the first flight is over.
    bool m_IsPlayEnd;

    /// <summary>The packages that are downloaded during the first flight.</summary>
    BundleData[] Others => [.. m_BundleData.ExceptBy(m_BundleTutorialData.Select(NameOf), NameOf)];

    static string NameOf(BundleData it) => it.m_BundleName;

    void ShowError() => Tell(m_Error, Retry);

    /// <summary>Tries the failed step again.</summary>
    void Retry()
    {
        m_Error = "";
        switch (m_LoadStep)
        {
            case LoadStep.GamePlatformInit:
                CheckInternet();
                break;
            case LoadStep.AllBundleDownCheck:
                AllBundleDownCheck();
                break;
            case LoadStep.TotorialJsonLoad:
            case LoadStep.TotorialDataDown:
            case LoadStep.TotorialDataLoad:
                BundleTutorialJsonLoad();
                break;
            case LoadStep.JsonLoad:
            case LoadStep.DataDown:
            case LoadStep.DataLoad:
                StartRoutine(LookAgain());
                break;
        }
    }

    /// <summary>Checks the packages again, so that damaged ones are downloaded once more.</summary>
    IEnumerator<Wait> LookAgain()
    {
        yield return Wait.For(StartRoutine(FindMissing(Others)));
        BundleJsonLoadCheck();
    }

    /// <summary>Tells the player the size of all packages once, before any is downloaded.</summary>
    void AllBundleDownCheck()
    {
        m_LoadStep = LoadStep.AllBundleDownCheck;
        StartRoutine(BundleJsonDownLoad(AllPackages, Compare));

        void Compare(BundleData[] all)
        {
            m_BundleData = all;
            if (!HasRoomFor(all))
                return;
            m_LoadStep = LoadStep.TotorialJsonLoad;
            long size = GetTotalFileSize(all);
            if (size == 0)
            {
                BundleTutorialJsonLoad();
                return;
            }
            AttributionManger.Instance.SendData(AttributionManger.add_downloads_pop_up);
            // The text would show below the popup.
            m_Text.Value = "";
            m_UIDownAndLoadCheckPopup.ShowSize(size, BundleTutorialJsonLoad);
        }
    }

    /// <summary>Downloads the packages for the first flight.</summary>
    void BundleTutorialJsonLoad()
    {
        m_LoadStep = LoadStep.TotorialJsonLoad;
        StartRoutine(BundleJsonDownLoad("TutorialAndroidjson.json", Fetch));

        void Fetch(BundleData[] first)
        {
            m_BundleTutorialData = first;
            m_LoadStep = LoadStep.TotorialDataDown;
            m_Text.Value = First(FirstDownloading);
            if (GetTotalFileSize(first) > 0)
                AttributionManger.Instance.SendData(AttributionManger.Data_Install_start);
            StartRoutine(DownLoadStart(first, () => StartRoutine(TutorialDataLoad())));
        }
    }

    /// <summary>Loads the first flight and opens it in front of this scene.</summary>
    IEnumerator<Wait> TutorialDataLoad()
    {
        m_LoadStep = LoadStep.TotorialDataLoad;
        m_Text.Value = First(Preparing);
        RefreshFillScale(0);
        if (!Register(m_BundleTutorialData))
            yield break;
        ResourceManager.OpenSheets();
        yield return Wait.For(StartRoutine(PLAY_DATA.ins.LoadFirstTutorialCSV()));
        if (PLAY_DATA.ins.dataShip.dic.Count == 0)
        {
            Fail("The packages hold no tables.");
            yield break;
        }
        m_Text.Value = First(RollingOut);
        var resources = ResourceManager.Instance;
        yield return Wait.For(StartRoutine(resources.BundleLoadAsyncScene(PLAY_DATA.SCENE_PLAY)));
        m_BgGorthex.Play("Rise");
        Routine[] steps = [.. new BattlePreload(PLAY_DATA.ins).Loads(resources).Select(StartRoutine)];
        while (steps.Count(static it => !it.IsRunning) is var done && done < steps.Length)
        {
            RefreshFillScale((float)done / steps.Length);
            yield return Wait.Frame;
        }
        RefreshFillScale(1);
        var load = Scenes.OpenOnTop(PLAY_DATA.SCENE_PLAY);
        yield return Wait.For(load);
        if (load.HasFailed)
        {
            Fail("The first flight can't be opened.");
            yield break;
        }
        PlayLoadEnd();
    }

    /// <summary>Called when the flight has begun: downloads the other packages.</summary>
    void PlayLoadEnd()
    {
        m_GameLogo.SetActive(false);
        m_LoadingObj.SetActive(false);
        m_Copyrigth.SetActive(false);
        World.Destroy(m_BgGorthex.Node);
        BundleJsonLoadCheck();
    }

    /// <summary>Downloads the other packages, with a small sign over the flight.</summary>
    void BundleJsonLoadCheck()
    {
        m_LoadStep = LoadStep.DataDown;
        m_Text.Value = First(Downloading);
        m_DownLoadBg.SetActive(!m_IsPlayEnd);
        Tween.Cancel(m_DownLoadAngleTran);
        Tween.Spin(m_DownLoadAngleTran, -Vector3.UnitZ, 360, Turn).Repeat();
        StartRoutine(DownLoadStart(Others, Load));

        void Load()
        {
            AttributionManger.Instance.SendData(AttributionManger.Data_Install_finish);
            StartRoutine(DataLoad());
        }
    }

    /// <summary>Makes the other packages known to the game, a few in each frame.</summary>
    IEnumerator<Wait> DataLoad()
    {
        m_LoadStep = LoadStep.DataLoad;
        m_Text.Value = First(Preparing);
        var others = Others;
        for (int i = 0; i < others.Length; i += AtOnce)
        {
            if (!Register(others.Skip(i).Take(AtOnce)))
                yield break;
            RefreshFillScale((float)i / others.Length);
            yield return Wait.Frame;
        }
        m_LoadStep = LoadStep.LoadEnd;
        m_DownLoadBg.SetActive(false);
        if (m_IsPlayEnd)
            StartRoutine(PlaySceneUnLoad());
    }

    /// <summary>Called when the flight is over. Its last picture stays until everything is loaded.</summary>
    void TutorialEndCallBack()
    {
        m_IsPlayEnd = true;
        m_DownLoadBg.SetActive(false);
        if (m_LoadStep == LoadStep.LoadEnd)
        {
            StartRoutine(PlaySceneUnLoad());
            return;
        }
        m_GameLogo.SetActive(true);
        m_LoadingObj.SetActive(true);
        if (m_Error.Length > 0)
            ShowError();
    }

    /// <summary>Closes the flight, reads the tables and opens the login.</summary>
    IEnumerator<Wait> PlaySceneUnLoad()
    {
        m_GameLogo.SetActive(true);
        m_LoadingObj.SetActive(true);
        m_Text.Value = First(Preparing);
        Scenes.Close(PLAY_DATA.SCENE_PLAY);
        yield return Wait.Frame;
        PLAY_DATA.ins.GameDataInit();
        ResourceManager.OpenSheets();
        foreach (float share in PLAY_DATA.ins.LoadCSVInSteps())
        {
            RefreshFillScale(share);
            yield return Wait.Frame;
        }
        OpenLogin();
    }
}
