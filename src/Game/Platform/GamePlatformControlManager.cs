using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Connects the game to its platform, which knows whether the game is open, where its packages are, and who the player is. The
/// platform is a small one of our own: its server answers over HTTP, and players are guests of this device.
/// </summary>
public sealed partial class GamePlatformControlManager : SingletonTemplate<GamePlatformControlManager>, IGamePlatform
{
    public enum INIT_STEP
    {
        None,
        GamePlatformInit,
        LaunchingInit,
        InitMaintenances,
    }

    /// <summary>The current step, or the one that has failed. The next start continues with it.</summary>
    public INIT_STEP m_InItStep;

    /// <summary>Called at the end of the start, with whether it failed, a code, a message, and the step.</summary>
    public Action<bool, int, string, INIT_STEP>? m_InitCallback;

    /// <summary>Whether the platform has started.</summary>
    public bool m_GameplatformInit;

    /// <summary>Whether the last step of the start has ended well. Set together with <see cref="m_GameplatformInit"/>.</summary>
    public bool _initLaunching;

    /// <summary>The platform's configuration; null until it has come.</summary>
    public LAUNCHING? _LaunchingData;

    /// <summary>Why the game is closed and until when; null while it is open.</summary>
    public Maintenances? maintenanceInfo;

    public string BundleUrl { get; private set; } = "";

    /// <summary>The folder of the packages' list below <see cref="BundleUrl"/>.</summary>
    public string BundleDir { get; private set; } = "";

    /// <summary>The names of the features that are switched on.</summary>
    public string[]? loginbtns;

    public string ServerAddress => platform.serverAddress;

    /// <summary>Whether the server is for testers, who can end battles as they like.</summary>
    public bool IsForTesters => platform.serverAddress.Split(',') is [_, _, _, PLATFORM_DATA.ForTesters, ..];

    public LaunchingState GetStateCode() => (LaunchingState)platform.status;

    public string GetUpdataUrl() => platform.updateUrl;

    /// <summary>Starts the platform, or continues with the step that has failed.</summary>
    public void GameplatformInit()
    {
        if (m_GameplatformInit)
            ReportStarted();
        else
            StartRoutine(
                m_InItStep switch
                {
                    INIT_STEP.InitMaintenances => AskMaintenance(),
                    INIT_STEP.LaunchingInit => AskConfiguration(),
                    _ => AskState(),
                }
            );
    }

    /// <summary>
    /// Lets the next start ask for everything again, because the game may have closed, moved or changed its version.
    /// </summary>
    public void Forget()
    {
        m_GameplatformInit = false;
        m_InItStep = INIT_STEP.None;
    }

    /// <summary>
    /// Asks again where the packages are while the game is running. If they have moved, the player has to restart to get them.
    /// </summary>
    public void CheckLaunching() => StartRoutine(DoCheckLaunching(BundleDir));

    // Seconds.
    const float TIMEOUT = 10;

    PLATFORM_DATA platform = new();

    /// <summary>Asks for the state of the game, and then for the rest, if the game is open.</summary>
    IEnumerator<Wait> AskState()
    {
        m_InItStep = INIT_STEP.GamePlatformInit;
        var ask = new Question(GameServices.Home + "/launching");
        yield return Wait.Until(ask.IsOver);
        if (!ask.TryRead(out PLATFORM_DATA told, static it => it.header))
        {
            ReportError(ask.Error);
            yield break;
        }
        platform = told;
        switch (GetStateCode())
        {
            // The scene tells the player that the game is closed, blocked or too old.
            case >= LaunchingState.REQUIRE_UPDATE and <= LaunchingState.ALL_UNDER_INSPECTION:
            case LaunchingState.PLATFORM_ERROR:
                Report(isError: true, code: 0, message: "");
                break;
            case LaunchingState.IN_SERVICE_FOR_LISTED:
                StartRoutine(AskConfiguration());
                break;
            default:
                StartRoutine(AskMaintenance());
                break;
        }
    }

    IEnumerator<Wait> AskMaintenance()
    {
        m_InItStep = INIT_STEP.InitMaintenances;
        var ask = new Question(GameServices.Home + "/maintenances/under-maintenance");
        yield return Wait.Until(ask.IsOver);
        if (!ask.TryRead(out MAINTENANCE_REPLY told, static it => it.header))
        {
            ReportError(ask.Error);
            yield break;
        }
        maintenanceInfo = told.underMaintenance ? told.maintenances : null;
        if (maintenanceInfo is { } pause)
            ReportError(pause.message);
        else
            StartRoutine(AskConfiguration());
    }

    /// <summary>Asks where the packages are. Then the platform has started.</summary>
    IEnumerator<Wait> AskConfiguration()
    {
        m_InItStep = INIT_STEP.LaunchingInit;
        var ask = new Question(ConfigurationUrl);
        yield return Wait.Until(ask.IsOver);
        if (!ask.TryRead(out LAUNCHING told, static it => it.header) || told.launching is null)
        {
            ReportError(ask.Error);
            yield break;
        }
        loginbtns = Apply(told)?.loginbtns ?? loginbtns;
        if (BundleUrl.Length == 0)
        {
            ReportError("");
            yield break;
        }
        m_GameplatformInit = _initLaunching = true;
        ReportStarted();
    }

    static string ConfigurationUrl => GameServices.Home + "/launching/v3.0/configurations";

    IEnumerator<Wait> DoCheckLaunching(string checkBundle)
    {
        var ask = new Question(ConfigurationUrl);
        yield return Wait.Until(ask.IsOver);
        if (!ask.TryRead(out LAUNCHING told, static it => it.header) || told.launching is null)
            yield break;
        Apply(told);
        if (BundleDir != checkBundle && NetworkConnector.ins is { popup: { } box } connector)
            box.Show(Text.Strings("SM_RenewalServerResource"), connector.ReLogin);
    }

    /// <summary>
    /// Stores the configuration, and applies its part for the current state of the game: where the packages are, and the id of the
    /// adverts.
    /// </summary>
    /// <returns>That part; null if there is none.</returns>
    VERSION_DATA? Apply(LAUNCHING told)
    {
        _LaunchingData = told;
        var client = told.launching?.client;
        var (packages, adverts) = (client?.bundle?.AOS, client?.advert);
        var (ours, units) = GetStateCode() switch
        {
            LaunchingState.IN_TEST => (packages?.IN_TEST, adverts?.IN_TEST),
            LaunchingState.IN_REVIEW => (packages?.IN_REVIEW, adverts?.IN_REVIEW),
            _ => (packages?.IN_SERVICE, adverts?.IN_SERVICE),
        };
        AdvertMgr.Instance.unitID = units is [var unit, ..] ? unit : "";
        if (ours is not null)
            (BundleUrl, BundleDir) = (ours.URL, ours.DIR);
        // A server's address can be followed by that of other packages.
        if (platform.serverAddress.Split(',') is [_, var url, var folder, ..])
            (BundleUrl, BundleDir) = (url, folder);
        return ours;
    }

    void ReportStarted() => Report(isError: false, code: 0, message: "");

    void ReportError(string message) => Report(isError: true, code: -1, message);

    /// <param name="code">-1 for an error that the message explains; 0 if the scene finds the reason in the game's state.</param>
    void Report(bool isError, int code, string message) => m_InitCallback?.Invoke(isError, code, message, m_InItStep);

    /// <summary>An HTTP request with a time limit.</summary>
    sealed class Question(string address)
    {
        /// <summary>The message for the player, from the platform if it sent one.</summary>
        public string Error { get; private set; } = PLAY_DATA.ins.FirstString(FirstText.NoConnection);

        public bool IsOver()
        {
            if (exchange.IsDone || Time.RealNow - since < TIMEOUT)
                return exchange.IsDone;
            exchange.Abort();
            return true;
        }

        public bool TryRead<T>(out T told, Func<T, HeaderData> header)
        {
            told = default!;
            if (!exchange.IsGood)
            {
                Log.Warning($"{address}: {exchange.Error}");
                return false;
            }
            if (!Json.TryRead(exchange.Text, out told))
                return false;
            bool isGood = header(told).isSuccessful;
            Error = isGood ? "" : header(told).resultMessage;
            return isGood;
        }

        readonly HttpExchange exchange = Http.Get(address);
        readonly double since = Time.RealNow;
    }
}
