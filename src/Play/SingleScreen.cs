using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

/// <summary>Shows one scene, screen, widget, ship or effect alone, for a player with a little of everything.</summary>
static class SingleScreen
{
    /// <param name="server">The built-in server; null if the player has named another one.</param>
    public static void Open(string name, LocalServer? server)
    {
        string flagship = Environment.GetEnvironmentVariable("VIMRA_SHIP") ?? SampleAccount.Flagship;
        SampleAccount.Open(flagship);
        if (name == PLAY_DATA.SCENE_LOBBY)
            PLAY_DATA.ins.StartRoutine(OpenLobby(server, flagship));
        else if (Assets.Has($"scenes/{name}.xml"))
            OpenScene(name, flagship);
        else
            OpenTemplate(name, server, flagship);
    }

    /// <summary>
    /// Logs the player of a single screen in again, after he has been cut off. False for the game, which has to start anew.
    /// </summary>
    public static bool ComeBack()
    {
        comeBack?.Invoke();
        return comeBack is not null;
    }

    // Logs the player of a single screen in; null for the game, and without the built-in server.
    static Action? comeBack;

    static void OpenScene(string name, string flagship)
    {
        if (name == PLAY_DATA.SCENE_PLAY)
            ChooseBattle(Environment.GetEnvironmentVariable("VIMRA_STAGE"));
        Scenes.Open(name);
        if (name == UILobbyLuckyBoxResult.LuckBox)
            PLAY_DATA.ins.StartRoutine(Samples.OpenCases(int.Parse(flagship)));
    }

    static void OpenTemplate(string name, LocalServer? server, string flagship)
    {
        Canvas.DesignSize = Template.DesignSizeOf(name);
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Node.Add<UIModelThumbs>();
        var shown = Template.Make(name, canvas);
        if (WindowOf(shown) is { } window)
        {
            if (window.m_Window == WindowsName.Lobby_Main)
                Log.Error($"{name} is only a part of another screen: show that one.");
            else
                PLAY_DATA.ins.StartRoutine(OpenLobby(server, flagship, window));
        }
        else if (shown.HasRect)
            Samples.Fill(shown);
        else
            PutIntoSpace(shown);
        // A short effect would be over before anybody has looked.
        if (shown.Get<EffectObject>().OrNull() is { SHOW_TIME: > 0 } effect)
            canvas.Every(effect.SHOW_TIME + 0.3f, effect.Restart);
    }

    /// <summary>The window of a screen, or the one that has it as a page; null for what is no screen.</summary>
    static BeforWindow? WindowOf(Node screen)
    {
        if (screen.Get<UILobbyShipsPage>().OrNull() is { } page)
            return new(UILobbyShipsInfo.WindowOf(page.Mode));
        if (screen.Get<UILobbyChallengeLeague>().OrNull() is not null)
            return new(WindowsName.Lobby_Challenge_League)
            {
                // The news of a season would cover the page.
                Over = static () =>
                    NetworkManager.ins.userData.ChallengeData.GetSeasonData(SideType.LightSide).New = false,
            };
        return screen.Get<UILobbyPopupBase>().OrNull() switch
        {
            null => null,
            UILobbyGuildPage guild => new(WindowsName.Lobby_Guild, guild.Content),
            UILobbyBattleRecordList => new(WindowsName.Lobby_BattleRecord_List)
            {
                Over = static () => LobbyManager.ins.Find<UILobbyBattleRecordMenu>()!.ClickList(),
            },
            { } other => new(other.CURRENT_POPUP),
        };
    }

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
    /// <param name="screen">Null for the main menu.</param>
    static IEnumerator<Wait> OpenLobby(LocalServer? server, string flagship, BeforWindow? screen = null)
    {
        var window = screen?.m_Window ?? WindowsName.Lobby_Main;
        if (server is not null)
        {
            string player = server.AddSamplePlayer(flagship, isGuildMember: !LooksForGuild(window));
            comeBack = () => PLAY_DATA.ins.StartRoutine(LogIn(server, player));
            yield return Wait.For(PLAY_DATA.ins.StartRoutine(LogIn(server, player)));
        }
        else
            Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        if (screen is null)
            yield break;
        yield return Wait.Until(static () => LobbyManager.ins is { m_IsInint: true, lobbyShips.hangar.IsReady: true });
        // Without a guild, the list of guilds would open instead.
        if (
            server is not null
            && window is WindowsName.Lobby_Guild or WindowsName.Lobby_GuildMember or WindowsName.Lobby_GuildShare
        )
            yield return Wait.Until(static () => PLAY_DATA.ins.pGuildData is not null);
        LobbyManager.ins.uiTop.Arrive(() => LobbyManager.ins.Find(window)!.Restore(screen));
        screen.Over?.Invoke();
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
    static bool LooksForGuild(WindowsName window) =>
        window is WindowsName.Lobby_GuildList or WindowsName.Lobby_GuildCreate;

    sealed class Login : ILoginScene
    {
        public bool IsDone { get; private set; }

        public void GoLobby() => IsDone = true;
    }

    /// <summary>Puts a ship or an effect into the world, seen from behind and above. A whole scene has its own camera.</summary>
    static void PutIntoSpace(Node thing)
    {
        thing.SetParent(null, keepPlace: false);
        if (thing.GetBelow<Camera>() is not null)
            return;
        var eye = new Node("eye") { Position = new(0, 8, -20), Euler = new(22, 0, 0) };
        eye.Add<Camera>();
        eye.Add<SceneLight>();
    }
}
