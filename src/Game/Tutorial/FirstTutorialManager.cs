using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// The first start of all. Only the packages of the first flight are fetched before it begins; all others come while it is flown. When
/// both are over, the login opens.
/// </summary>
public sealed class FirstTutorialManager : StartScene
{
    public enum LoadStep
    {
        GamePlatformInit,
        AllBundleDownCheck,
        TotorialJsonLoad,
        TotorialDataDown,
        TotorialDataLoad,

        // From here on the player flies.
        JsonLoad,
        DataDown,
        DataLoad,
        LoadEnd,
    }

    public UIDownAndLoadCheckPopup m_UIDownAndLoadCheckPopup;
    public Node m_GameLogo;

    /// <summary>The bar. It is drawn only while it is shown.</summary>
    public Node m_LoadingObj;

    /// <summary>A small sign beside the flight, while the rest is still coming.</summary>
    public Node m_DownLoadBg;
    public Node m_DownLoadAngleTran;

    /// <summary>The world before its dawn.</summary>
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
    /// While the player flies nobody is told: it can wait until he has landed, and the next try may well go through.
    /// </summary>
    protected override void Fail(string reason, params BundleData[] packages)
    {
        Log.Warning(reason);
        AttributionManger.Instance.SendData("5_Data_Install_fail");
        // Whoever makes room does it once, for all that is still to come.
        m_Error = WhyNot(packages.Length > 0 ? [.. m_BundleTutorialData, .. Others] : []);
        Tween.Cancel(m_DownLoadAngleTran);
        // It would look out from under the message.
        m_Text.Value = "";
        if (m_LoadStep < LoadStep.JsonLoad || m_IsPlayEnd)
            ShowError();
    }

    const float Turn = 2;

    // At 100 % the sun comes up, and then the flight.
    const float Sunrise = 1.2f;

    /// <summary>Everything, and what of it the first flight takes.</summary>
    BundleData[] m_BundleData = [];
    BundleData[] m_BundleTutorialData = [];

    /// <summary>What went wrong behind the flight.</summary>
    string m_Error = "";
    bool m_IsPlayEnd;

    BundleData[] Others => [.. m_BundleData.ExceptBy(m_BundleTutorialData.Select(NameOf), NameOf)];

    static string NameOf(BundleData it) => it.m_BundleName;

    void ShowError() => Tell(m_Error, Retry);

    /// <summary>Goes on with the step that has failed.</summary>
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

    /// <summary>What has been damaged since it came is fetched again.</summary>
    IEnumerator<Wait> LookAgain()
    {
        yield return Wait.For(StartRoutine(FindMissing(Others)));
        BundleJsonLoadCheck();
    }

    /// <summary>The size of everything is told once, before anything is fetched.</summary>
    void AllBundleDownCheck()
    {
        m_LoadStep = LoadStep.AllBundleDownCheck;
        StartRoutine(BundleJsonDownLoad("androidjson.json", Compare));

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
            // It would look out from under the sheet.
            m_Text.Value = "";
            m_UIDownAndLoadCheckPopup.ShowSize(size, BundleTutorialJsonLoad);
        }
    }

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
                AttributionManger.Instance.SendData("3_Data_Install_start");
            StartRoutine(DownLoadStart(first, () => StartRoutine(TutorialDataLoad())));
        }
    }

    /// <summary>Makes the first flight ready, and opens it on top of this scene.</summary>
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
        Routine[] steps = [.. new BattlePreload(PLAY_DATA.ins).Loads(resources).Select(StartRoutine)];
        while (steps.Count(static it => !it.IsRunning) is var done && done < steps.Length)
        {
            RefreshFillScale((float)done / steps.Length);
            yield return Wait.Frame;
        }
        RefreshFillScale(1);
        m_BgGorthex.Play("Rise");
        yield return Wait.Seconds(Sunrise);
        var load = Scenes.OpenOnTop(PLAY_DATA.SCENE_PLAY);
        yield return Wait.For(load);
        if (load.HasFailed)
        {
            Fail("The first flight can't be opened.");
            yield break;
        }
        PlayLoadEnd();
    }

    /// <summary>The player flies. Now everything else comes.</summary>
    void PlayLoadEnd()
    {
        m_GameLogo.SetActive(false);
        m_LoadingObj.SetActive(false);
        m_Copyrigth.SetActive(false);
        World.Destroy(m_BgGorthex.Node);
        BundleJsonLoadCheck();
    }

    void BundleJsonLoadCheck()
    {
        m_LoadStep = LoadStep.DataDown;
        m_Text.Value = First(Downloading);
        m_DownLoadBg.SetActive(!m_IsPlayEnd);
        Tween.Cancel(m_DownLoadAngleTran);
        Tween.Spin(m_DownLoadAngleTran, -Vector3.UnitZ, 360, Turn).Repeat();
        StartRoutine(DownLoadStart(Others, () => StartRoutine(DataLoad())));
    }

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
        AttributionManger.Instance.SendData("4_Data_Install_finish");
        m_LoadStep = LoadStep.LoadEnd;
        m_DownLoadBg.SetActive(false);
        if (m_IsPlayEnd)
            StartRoutine(PlaySceneUnLoad());
    }

    // Packages in a frame of the flight.
    const int AtOnce = 31;

    /// <summary>The flight is over, and its last picture stays while anything is missing.</summary>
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
