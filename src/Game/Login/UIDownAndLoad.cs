using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// Prepares the game at every start except the first: downloads packages that are new or have changed, reads the tables and
/// texts, and opens the login.
/// </summary>
public sealed class UIDownAndLoad : StartScene
{
    protected override void OnStarted()
    {
        UIVideoBg.Begin();
        base.OnStarted();
    }

    protected override void BringPackages() => StartRoutine(BundleJsonDownLoad(AllPackages, Compare));

    BundleData[] m_BundleData = [];

    // The size in bytes that the player has agreed to download. Up to this size there is no second question.
    long agreed;

    void Compare(BundleData[] all)
    {
        m_BundleData = all;
        if (!HasRoomFor(all))
            return;
        long size = GetTotalFileSize(all);
        if (size == 0)
            StartRoutine(DataLoad());
        else if (IsSmall(size) || size <= agreed)
            DownLoad();
        else
        {
            AttributionManger.Instance.SendData(AttributionManger.add_downloads_pop_up);
            Ask(
                $"{First(MoreToDownload)}\n{First(WhyDownload)}\n{SizeText(size)}",
                () =>
                {
                    agreed = size;
                    DownLoad();
                },
                Download
            );
        }
    }

    /// <summary>
    /// Whether the download is so small that the player isn't asked. The platform sets that size in megabytes, such as
    /// "download50".
    /// </summary>
    static bool IsSmall(long size) =>
        (GamePlatformControlManager.Instance.loginbtns ?? []).Any(it =>
            it.StartsWith(LaunchSwitch.Download)
            && int.TryParse(it.AsSpan(LaunchSwitch.Download.Length), out int limit)
            && limit > (int)(size / Megabyte)
        );

    void DownLoad()
    {
        m_Text.Value = First(Downloading);
        StartRoutine(DownLoadStart(m_BundleData, () => StartRoutine(DataLoad())));
    }

    /// <summary>Loads the packages, then the tables, in steps of one frame, so that the bar moves.</summary>
    IEnumerator<Wait> DataLoad()
    {
        m_Text.Value = First(Preparing);
        ResourceManager.Instance.ForgetOthers(m_BundleData);
        if (!Register(m_BundleData))
            yield break;
        ResourceManager.OpenSheets();
        foreach (float share in PLAY_DATA.ins.LoadCSVInSteps())
        {
            RefreshFillScale(share);
            yield return Wait.Frame;
        }
        if (PLAY_DATA.ins.dataShip.dic.Count == 0)
        {
            Fail("The packages hold no tables.");
            yield break;
        }
        UIVideoBg.ins.PauseVideo();
        OpenLogin();
    }
}
