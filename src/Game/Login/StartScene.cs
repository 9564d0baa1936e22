using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>
/// The base of the first scenes. They ask the platform whether the game is open, find the packages that are new or have changed,
/// and download them.
/// </summary>
public abstract partial class StartScene : Component
{
    /// <summary>The current step; <see cref="m_TextLodingValue"/> is its progress.</summary>
    public Text m_Text;
    public Text m_TextLodingValue;
    public Image m_LoadingFillTran;
    public Text m_Copyrigth;
    public UIPopup popup;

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

    /// <summary>Checks that the game can write its files and has its settings.</summary>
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

    /// <summary>Asks the platform whether the game is open.</summary>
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

    /// <summary>Called with the platform's answer.</summary>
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

    /// <summary>Why the game can't start.</summary>
    /// <param name="message">The platform's own words; empty if there are none.</param>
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

    /// <summary>
    /// Asks the player to get the new version. The old one can't be played, so the question comes again and again.
    /// </summary>
    /// <param name="more">What to add, with the line break before it.</param>
    void OfferUpdate(string more = "") => Ask(First(NewVersion) + more, Update, GetVersion);

    void Update()
    {
        bool isOpened = Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
        OfferUpdate(isOpened ? "" : "\n" + First(NotReached));
    }

    /// <summary>Called when the game is open: loads the packages of the scene.</summary>
    protected abstract void BringPackages();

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

    /// <summary>Why packages haven't been downloaded: the disk is full, or else only that they haven't.</summary>
    protected static string WhyNot(BundleData[] packages)
    {
        long missing = MissingRoom(packages);
        return missing > 0 ? TooLittleRoom(missing) : First(NotLoaded);
    }

    /// <param name="missing">The bytes that the disk lacks.</param>
    static string TooLittleRoom(long missing) => Utility.Fill(First(NoRoom), (int)(missing / Megabyte) + 1);

    protected void StartAgain()
    {
        GamePlatformControlManager.Instance.Forget();
        CheckInternet();
    }

    /// <summary>Opens the login when everything is loaded.</summary>
    protected static void OpenLogin() => PLAY_DATA.ins.LoadScene(PLAY_DATA.SCENES.LOGIN);
}
