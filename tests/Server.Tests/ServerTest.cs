using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Vimra.Server.Tests;

/// <summary>The real client against the real server, over HTTP, with the tables that the game comes with.</summary>
public abstract class ServerTest : IDisposable
{
    protected ServerTest()
    {
        World.Reset();
        TableText.Package = texts.GetValueOrDefault;
        Tables = new Node("Registry").Add<PLAY_DATA>();
        Tables.LoadTables();
        // Messages to the player are shown by their keys.
        Text.Strings = static key => key;
        Server = StartServer();
        Connector = new Node("Connector").Add<NetworkConnector>();
        Connector.popup = Box;
        Hub = new Node("Hub").Add<NetworkManager>();
    }

    /// <summary>A day on which the league is open and the event of the month runs.</summary>
    protected static readonly DateTime Now = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The request with which a player deletes the account. The server keeps it for another week.</summary>
    protected static readonly C2S_UserDelete DeleteAccount = new() { Text = "DELETE", Confirm = "DELETE" };

    /// <summary>The number of errors that the test has caused on purpose.</summary>
    protected int ExpectedErrors { get; set; }

    protected string Folder { get; } = Directory.CreateTempSubdirectory("vimra").FullName;
    protected string AccountFolder => Path.Combine(Folder, "accounts");
    protected PLAY_DATA Tables { get; }
    protected NetworkConnector Connector { get; }
    protected NetworkManager Hub { get; }
    protected LocalServer Server { get; private set; }

    internal RefusalBox Box { get; } = new();

    public virtual void Dispose()
    {
        int errors = Log.ErrorCount;
        Server.Dispose();
        World.Reset();
        // Settings that outlive a world. Tests may change them.
        TableText.Package = null;
        App.DataFolder = usualDataFolder;
        if (Environment.GetEnvironmentVariable("TZ") != usualTimeZone)
            UseTimeZone(usualTimeZone);
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        Assert.Equal(ExpectedErrors, errors);
    }

    /// <summary>
    /// The places of all squads, filled from the front; "" is an empty one. A ship's id is its group and its grade: 11 is the
    /// first ship at grade 1.
    /// </summary>
    protected static List<string> Squad(params string[] ships) =>
        [
            .. ships.Select(static it => it.Length > 0 ? it : null!),
            .. Enumerable.Repeat<string>(null!, Squads.Places - ships.Length),
        ];

    /// <summary>Runs the game until every reply has come, also those to requests that follow from a reply.</summary>
    protected static void Settle()
    {
        // A request takes a frame or two, and some replies lead to several more.
        const int Frames = 12;
        for (int i = 0; i < Frames; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
            World.Step(1 / 60f);
        }
    }

    /// <summary>Lets the game run for a while, as in a flight.</summary>
    protected static void Fly(float seconds)
    {
        for (; seconds > 0; seconds -= Time.RealDelta)
            World.Step(1 / 20f);
    }

    /// <summary>Logs in, from the player's id to the loaded account.</summary>
    protected void LogIn(string id = "me") => Assert.True(TryLogIn(id), $"The login was refused: {Box.Text}");

    /// <summary>Logs in where the server may refuse it.</summary>
    protected bool TryLogIn(string id = "me")
    {
        var screen = new LoginScreen();
        Hub.SendAuth(screen, id, Server.Address);
        Settle();
        return screen.IsDone;
    }

    /// <summary>Logs in a player and returns the id of their account.</summary>
    protected string LogInAs(string id = "me")
    {
        LogIn(id);
        return Hub.UserID!;
    }

    /// <summary>Logs in a player for whom everything is open.</summary>
    protected void LogInFarOn()
    {
        Prepare(static context => context.Data.Level = 20);
        LogIn();
    }

    /// <summary>Gives the player a name, which the server must accept.</summary>
    protected void TakeName(string name) =>
        Assert.Equal(Result.Success, Ask<S2C_Name>(new C2S_Name { Name = name }).Result);

    /// <summary>Asks for all that the lobby shows: letters, friends, the guild and events.</summary>
    protected void FetchLobby()
    {
        Hub.SendLobby();
        Settle();
    }

    /// <summary>Stops the server's clock at a time.</summary>
    protected void SetClock(DateTime now) => Server.Clock = () => now;

    /// <summary>Changes the account of the player "me" on the disk, as if things had been earned before.</summary>
    internal void Prepare(Action<RequestContext> change, int daysAgo = 0)
    {
        var accounts = OpenAccounts();
        var then = Now.AddDays(-daysAgo);
        var account = accounts.LogIn(new C2S_Auth { UserID = "me" }, then);
        change(new RequestContext(accounts, account, then));
        accounts.Keep(account);
        accounts.Store();
    }

    /// <summary>Sends a request that the server must accept, and returns the reply.</summary>
    protected T Ask<T>(object request)
        where T : class
    {
        var reply = TryAsk<T>(request);
        Assert.True(reply is not null, $"{request.GetType().Name} was refused: {Box.Text}");
        return reply;
    }

    /// <summary>Sends a request that the server may refuse. Then there is no reply, and the message box has the reason.</summary>
    protected T? TryAsk<T>(object request)
        where T : class
    {
        PassTimeOf(request);
        T? reply = null;
        Hub.Send<T>(request, it => reply = it);
        Settle();
        return reply;
    }

    /// <summary>Sends a request, and returns whether the server accepts it. If not, the message box has the reason.</summary>
    protected bool Accepts(object request)
    {
        PassTimeOf(request);
        bool isAccepted = false;
        // The client would take no reply without its type.
        Connector.Request(Hub.AuthUrl, request.GetType().Name, request, _ => isAccepted = true, valueLoading: true);
        Settle();
        return isAccepted;
    }

    /// <summary>Lets the time of a flight pass before it is reported.</summary>
    static void PassTimeOf(object request)
    {
        if (request is P_StageEnd flown)
            Fly(flown.playTime);
    }

    protected void AssertAccepted(object request) =>
        Assert.True(Accepts(request), $"{request.GetType().Name} was refused: {Box.Text}");

    /// <param name="why">The reason that the player is told; null if any will do.</param>
    protected void AssertRefused(object request, Result? why = null)
    {
        // The box still has the reason of the last refusal.
        Box.Text = "";
        Assert.False(Accepts(request), $"{request.GetType().Name} was accepted.");
        if (why is not null)
            Assert.Equal($"{why}", Box.Text);
    }

    /// <summary>The player's account as the server has it now.</summary>
    protected P_UserData AccountOnServer() => Ask<S2C_UserData>(new C2S_UserData()).UserData!;

    /// <summary>The player's letters as the server has them now.</summary>
    protected List<P_MailData> Letters() => Ask<S2C_MailList>(new C2S_MailList()).MailList;

    /// <summary>Starts the first stage of the campaign with one ship.</summary>
    protected S2C_StageStart? StartFirstStage() =>
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = $"{Ids.FirstStage}", ShipList = Squad("11") });

    /// <summary>The report of a victory in the first stage of the campaign.</summary>
    protected static C2S_StageEnd FirstStageWon() =>
        new()
        {
            RecordID = $"{Ids.FirstStage}",
            Clear = true,
            playTime = LongBattle.Seconds,
        };

    /// <summary>The kind of enemies that comes most often in a stage, as reports name it.</summary>
    protected string EnemyOf(COMMON_STAGE_DATA stage)
    {
        Tables.GameDataInit();
        return Tables
            .dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable)!
            .wave.SelectMany(static it => it.enemys)
            .Where(static it => it.act_type == ACT_TYPE.EnemyCall)
            .CountBy(static it => $"{it.enemy_index}")
            .MaxBy(static it => it.Value)
            .Key;
    }

    /// <summary>The number of pieces of an item that the player has, as the server knows it.</summary>
    protected int Owned(int item) =>
        AccountOnServer().ItemList.Values.Where(it => it.RecordID == $"{item}").Sum(static it => it.Stack);

    /// <summary>The next time in which a bonus runs.</summary>
    protected static P_HotTimeEventData NextTimeOf(string bonus) =>
        Enumerable
            .Range(0, 20)
            .Select(static it => BonusAnswers.Around(Now.AddHours(6 * it))[0])
            .First(it => it.EventRecordID == bonus);

    /// <summary>Moves the computer to another time zone until the test ends.</summary>
    protected static void UseTimeZone(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
    }

    /// <summary>The accounts as they lie on the disk.</summary>
    internal AccountStore OpenAccounts() => new(AccountFolder);

    protected void RestartServer()
    {
        Server.Dispose();
        Server = StartServer();
    }

    LocalServer StartServer()
    {
        var server = LocalServer.Start(Folder, Path.Combine(Folder, "packages"));
        server.Clock = static () => Now;
        return server;
    }

    static readonly string usualDataFolder = App.DataFolder;
    static readonly string? usualTimeZone = Environment.GetEnvironmentVariable("TZ");
    static readonly Dictionary<string, string> texts = TableCheck.Content;

    sealed class LoginScreen : ILoginScene
    {
        public bool IsDone;

        public void GoLobby() => IsDone = true;
    }
}

/// <summary>A message box that keeps its last text.</summary>
sealed class RefusalBox : IMessageBox
{
    public string Text = "";

    /// <summary>The action that follows when the player has read the last message.</summary>
    public Action? Next { get; private set; }

    public bool IsOpen { get; set; }

    public void Show(string str, Action? valueOK) => (Text, Next) = (str, valueOK);

    public void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes) => Text = str;
}

/// <summary>A battle that has just ended after a while.</summary>
sealed class LongBattle : Component, IBattleReport, ILeagueRun
{
    /// <summary>The time that this battle took. The server refuses its report if less has passed since the start.</summary>
    public const float Seconds = 100;

    public bool IsFlying => false;
    public OrderedDictionary<string, int> DestroyList { get; } = [];
    public OrderedDictionary<string, int> ProbList { get; } = [];
    public OrderedDictionary<string, int> CrashList { get; } = [];
    public OrderedDictionary<string, int> DropItemList { get; } = [];
    public int[] AttackedList { get; } = [];
    public int StarShipPoint => 0;
    public float curTime => Seconds;
    public double dirScore => 0;
    public float m_ComboTotalCount => 0;
    public int[]? m_ComboCountMaxs => null;
    public float Vimra => 0;
    public float ChallengeTime => 0;
    public float ShuttleGage => 0;
    public double StartScore => 0;

    public C2S_ShipData? Leader(int squad) => null;

    public C2S_ShipData? Wingman(int index) => null;

    public void AddShips(List<P_RewardedData> rewards) { }

    public void ShowNetwork(S2C_StageEndBase reply) { }

    public void GoOn(bool hasNext) { }

    public void RecieveChallengeEnd(S2C_ChallengeEnd data) { }

    public void Leave() { }
}

/// <summary>Remembers the rewards that were last shown.</summary>
sealed class ShownRewards : Component, IRewardPopup
{
    public List<P_RewardedData> List { get; private set; } = [];

    public void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS) => List = list;

    public void SetRestInMail() { }
}
