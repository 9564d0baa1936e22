using Vimra.Engine;

namespace Vimra.Game;

// The login, from a player's id to the loaded account. Each reply sends the next request, and the last one opens the lobby.
public sealed partial class NetworkManager
{
    /// <summary>The login screen, while the login goes on.</summary>
    public ILoginScene? m_UILoginScene;

    /// <summary>Begins a session.</summary>
    /// <param name="valueid">The player's id, for players who are not logged in to a platform.</param>
    /// <param name="valueUrl">The server: one of the known names, an address, or empty for the one that the platform
    /// names.</param>
    public void SendAuth(ILoginScene uiloginscene, string valueid, string valueUrl)
    {
        var platform = Service<IGamePlatform>.Found;
        bool isKnown = platform?.IsLogin() == true;
        m_UILoginScene = uiloginscene;
        _authUrl = AddressOf(valueUrl, platform);
        URL_IMAGES = platform?.BundleUrl is { Length: > 0 } address ? address + "images/" : "";
        UserID = null;
        Token = "";
        userData = new P_UserData();
        NetworkConnector.ins?.BeginAnew();
        Send<S2C_Auth>(
            new C2S_Auth
            {
                Type = isKnown ? AccountType.Gameplatform : AccountType.Quillon,
                UserID = isKnown ? platform!.GetUserID() : valueid,
                AccessString = isKnown ? platform!.GetAccessToken() : "",
                Platform = PlatformType.Google,
                Version = App.Version,
                Device = Device.Model,
                OSVer = Device.System,
                IDPCode = platform?.LastProvider ?? "",
            },
            RecieveAuth
        );
    }

    /// <summary>Asks for the account. The device first tells its advertising id, if it has one.</summary>
    public void SendInit() => Device.AskAdvertisingId(SendADID);

    /// <summary>Asks for the league's calendar and the player's records in it.</summary>
    public RequestInfo? SendChallengeSystemData() =>
        Send<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData(), RecieveChallengeSystemData);

    // Servers that can be picked by name.
    static readonly Dictionary<string, string> servers = new()
    {
        ["USA Server"] = "https://usa.vimra.example/Game",
        ["US-Alpha"] = "https://us-alpha.vimra.example/Game",
        ["QUILLON_ALPHA"] = "https://alpha.vimra.example/Game",
        ["QUILLON_BETA"] = "https://beta.vimra.example/Game",
        ["CHINA_CHECK"] = "https://check.vimra.example/Game",
    };

    static string AddressOf(string server, IGamePlatform? platform)
    {
        if (server is "" or "Dev Server")
            server = platform?.ServerAddress.Split(',')[0] is { Length: > 0 } first ? first : server;
        return Protected(servers.GetValueOrDefault(server, server));
    }

    /// <summary>Replaces http by https, except within this machine: each request carries the login token.</summary>
    static string Protected(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttp && !uri.IsLoopback
            ? "https" + address[4..]
            : address;

    void RecieveAuth(S2C_Auth reply)
    {
        if (reply.Token.Length == 0 || reply.UserID.Length == 0)
            throw new System.Text.Json.JsonException("It names no session.");
        Token = reply.Token;
        UserID = reply.UserID;
        SendInit();
    }

    void SendADID(string advertisingId)
    {
        Send<S2C_UserData>(
            new C2S_UserData
            {
                CountryCode = Device.Country,
                LanguageCode = Device.Language,
                OptionLanguageCode = ChosenLanguage(PLAY_DATA.ins),
                ADID = advertisingId,
            },
            RecieveInit
        );
        SendChallengeSystemData();
    }

    /// <summary>Notices and banners come in the language of the options, not in the device's own.</summary>
    static string ChosenLanguage(PLAY_DATA data) =>
        data.LanguageOf(data.GetOption(PLAY_DATA.OP_KEY.IS_LANG)) is { } language
            ? language.arr[0].ToUpperInvariant()
            : "";

    void RecieveInit(S2C_UserData reply)
    {
        userData = reply.UserData ?? throw new System.Text.Json.JsonException("There is no account in it.");
        // Ids without a ship are dropped.
        foreach (string id in userData.ShipList.Keys.Where(it => userData.ShipList[it] is null).ToArray())
            userData.ShipList.Remove(id);
        ExtraData = reply.ExtraData ?? new P_UserExtraData();
        DailyBattle = reply.DailyBattle;
        CurrentPlayToken = userData.PlayToken;
        SetServerTime(reply.UtcNow);
        PLAY_DATA.ins.LoadMarks();
        PLAY_DATA.ins.dataShip.CheckGroupIndex(userData);
        PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
        ForegroundChatRefreshSec = reply.ForegroundChatRefreshSec;
        BackgroundChatRefreshSec = reply.BackgroundChatRefreshSec;
        ChatChannelNO = reply.ChatChannelNO;
        PLAY_DATA.ins.dataChat.EnterChannel(ChatChannelNO);
        ChallengeSeasonNo =
        [
            userData.ChallengeData.GetSeasonData(SideType.LightSide).SeasonNO,
            userData.ChallengeData.GetSeasonData(SideType.DarkSide).SeasonNO,
        ];
        SetClearedStages();
        SetToastData();
        SetShipMissionData(userData.ShipList.Keys);
    }

    [Renewal(RenewalType.RenewalServerResource)]
    void CheckPackages() => Service<IGamePlatform>.Found?.CheckLaunching();

    /// <summary>Notes the last cleared stage of each chapter and daily battle. Those before it count as cleared, too.</summary>
    void SetClearedStages()
    {
        var data = PLAY_DATA.ins;
        data.m_ClearStage.Clear();
        foreach (var group in userData.StageGroupStateList.Values)
            data.SetClearStage(Utility.ToId(group.LastStageRecordID));
        foreach (var battle in DailyBattle.Values)
        // One entry for each era that has stages.
        foreach (var era in battle.Detail.Take(Eras.Sequel))
            data.SetClearDailyBattleStage(era?.StageID ?? 0);
        // After a login there is no stage to return to.
        data.END_STAGE_ID.Clear();
        data.CUR_END_STAGE_ID.Clear();
    }

    void RecieveChallengeSystemData(S2C_ChallengeSystemData reply)
    {
        ChallengeSystemData = reply.ChallengeSystemData ?? ChallengeSystemData;
        userData.ChallengeData = reply.ChallengeData ?? userData.ChallengeData;
        if (m_UILoginScene is not { } login)
        {
            Screens.Publish(ScreenEvent.LeagueCalendar);
            return;
        }
        // The lobby can't open without the account. The player has been told why it didn't come.
        if (userData._id.Length == 0)
            return;
        m_UILoginScene = null;
        login.GoLobby();
    }
}
