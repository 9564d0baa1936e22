using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

/// <summary>Finds the game's content and opens its first scene.</summary>
static class Content
{
    /// <summary>The folder with the packages that the built-in server hands out.</summary>
    public static string Packages =>
        folders.Select(static it => Path.Combine(FindHome(), it, "packages")).FirstOrDefault(Directory.Exists)
        ?? throw new DirectoryNotFoundException(
            "A part of the game's content is missing: run \"dotnet build src/Play\", or unpack the whole game anew."
        );

    /// <summary>
    /// Mounts the sources and what the packer has made of them: all for a single screen, and for the game only what comes with
    /// the program, as it downloads the rest.
    /// </summary>
    public static void Open(bool isWhole = true)
    {
        Template.AddComponents(typeof(ButtonObject).Assembly);
        string home = FindHome();
        foreach (string folder in folders)
        {
            var files = new FolderStore(Path.Combine(home, folder));
            Assets.Mount(isWhole ? files : new PartStore(files, BuiltIn.Holds));
        }
        Scenes.Source = new SceneFiles();
        ResourceManager.OpenSheets();
        StyleFile.Load("ui/style.xml");
        StyleFile.Load("ui/sprites.xml");
    }

    /// <summary>Has the stage editor save its tables into the project, if the game runs from its sources.</summary>
    public static void KeepTables()
    {
        string home = FindHome();
        if (Directory.Exists(Path.Combine(home, folders[1])))
            EditorFiles.Folder = Path.Combine(home, folders[0], "tables");
    }

    /// <param name="server">The built-in server, which answers single screens; null if the player has named another one.</param>
    public static void Start(string? screen, LocalServer? server = null)
    {
        if (screen is null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        string flagship = Environment.GetEnvironmentVariable("VIMRA_SHIP") ?? "91";
        SampleAccount.Open(flagship);
        if (screen == PLAY_DATA.SCENE_LOBBY)
        {
            PLAY_DATA.ins.StartRoutine(OpenLobby(server, flagship));
            return;
        }
        if (Assets.Has($"scenes/{screen}.xml"))
        {
            if (screen == PLAY_DATA.SCENE_PLAY)
                ChooseBattle(Environment.GetEnvironmentVariable("VIMRA_STAGE"));
            Scenes.Open(screen);
            if (screen == UILobbyLuckyBoxResult.LuckBox)
                PLAY_DATA.ins.StartRoutine(Samples.OpenCases(int.Parse(flagship)));
            return;
        }
        Canvas.DesignSize = Template.DesignSizeOf(screen);
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Node.Add<UIModelThumbs>();
        var shown = Template.Make(screen, canvas);
        if (WindowOf(shown) is { } window)
            PLAY_DATA.ins.StartRoutine(OpenLobby(server, flagship, window));
        else if (shown.HasRect)
            Samples.Fill(shown);
        else
            Light(shown);
        // A short effect would be over before anybody has looked.
        if (shown.Get<EffectObject>().OrNull() is { SHOW_TIME: > 0 } effect)
            canvas.Every(effect.SHOW_TIME + 0.3f, effect.Restart);
    }

    /// <summary>
    /// Logs the player of a single screen in again, after he has been cut off. False for the game, which has to start anew.
    /// </summary>
    public static bool ComeBack()
    {
        comeBack?.Invoke();
        return comeBack is not null;
    }

    /// <summary>The window of a screen; a page of the hangar has one of its own.</summary>
    static BeforWindow.WindowsName? WindowOf(Node screen) =>
        screen.Get<UILobbyShipsPage>().OrNull() is { } page
            ? UILobbyShipsInfo.WindowOf(page.Mode)
            : screen.Get<UILobbyPopupBase>().OrNull()?.CURRENT_POPUP;

    /// <summary>
    /// Chooses the stage of a battle. One that is asked for is a fair fight; "111004@9" begins with its wave 9.
    /// </summary>
    static void ChooseBattle(string? stage)
    {
        string[] parts = (stage ?? "").Split('@');
        SampleBattle.Choose(parts[0]);
        var data = PLAY_DATA.ins;
        data.Flight = data.Flight with { IsSample = true };
        if (parts.Length > 1)
            data.Flight = data.Flight with { IsTrial = true, FirstWave = Utility.ToId(parts[1]) };
        if (stage is not null)
            SampleSquad.Choose(SampleBattle.FairPower);
    }

    /// <summary>A screen of the lobby needs the lobby around it, the hangar behind it, and a server that answers.</summary>
    static IEnumerator<Wait> OpenLobby(
        LocalServer? server,
        string flagship,
        BeforWindow.WindowsName window = BeforWindow.WindowsName.Lobby_Main
    )
    {
        if (server is not null)
        {
            string player = server.AddSamplePlayer(flagship, isGuildMember: !LooksForGuild(window));
            comeBack = () => PLAY_DATA.ins.StartRoutine(LogIn(server, player));
            yield return Wait.For(PLAY_DATA.ins.StartRoutine(LogIn(server, player)));
        }
        else
            Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        if (window == BeforWindow.WindowsName.Lobby_Main)
            yield break;
        yield return Wait.Until(static () => LobbyManager.ins is { m_IsInint: true, lobbyShips.hangar.IsReady: true });
        // Without a guild, the list of guilds would open instead.
        if (
            server is not null
            && window is BeforWindow.WindowsName.Lobby_GuildMember or BeforWindow.WindowsName.Lobby_GuildShare
        )
            yield return Wait.Until(static () => PLAY_DATA.ins.pGuildData is not null);
        LobbyManager.ins.uiTop.Arrive(() => LobbyManager.ins.Find(window)!.Restore(new BeforWindow(window)));
    }

    static IEnumerator<Wait> LogIn(LocalServer server, string player)
    {
        var login = new Login();
        NetworkManager.ins.SendAuth(login, player, server.Address);
        NetworkManager.ins.URL_IMAGES = server.Images;
        yield return Wait.Until(() => login.IsDone);
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
    }

    /// <summary>Whether a screen is only for players without a guild.</summary>
    static bool LooksForGuild(BeforWindow.WindowsName window) =>
        window is BeforWindow.WindowsName.Lobby_GuildList or BeforWindow.WindowsName.Lobby_GuildCreate;

    sealed class Login : ILoginScene
    {
        public bool IsDone { get; private set; }

        public void GoLobby() => IsDone = true;
    }

    /// <summary>Puts a ship or an effect into the world, seen from behind and above. A whole scene has its own camera.</summary>
    static void Light(Node thing)
    {
        thing.SetParent(null, keepPlace: false);
        if (thing.GetBelow<Camera>() is not null)
            return;
        var eye = new Node("eye") { Position = new(0, 8, -20), Euler = new(22, 0, 0) };
        eye.Add<Camera>();
        eye.Add<SceneLight>();
    }

    static Action? comeBack;

    // A published game has everything in the first one.
    static readonly string[] folders = ["content", "artifacts/content"];

    static string FindHome()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "ui")))
                return folder.FullName;
        // The translations are missing as well, so this is told in each language.
        throw new DirectoryNotFoundException(
            """
            The game's content is missing. If its folder is packed, unpack all of it and open the game there.
            게임 파일이 없습니다. 압축된 폴더라면 모두 푼 뒤 그 안에서 게임을 여세요.
            ゲームのファイルがありません。圧縮されたフォルダーなら、すべて展開してから開いてください。
            """
        );
    }
}
