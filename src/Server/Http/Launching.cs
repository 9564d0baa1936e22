using Vimra.Game;

namespace Vimra.Server;

/// <summary>Answers what a client asks before its login: whether the game is open, and where its packages are.</summary>
static class Launching
{
    public const string GamePath = "/Game";
    public const string PingPath = GamePath + "/ping";
    public const string HeartbeatPath = GamePath + "/heartbeat";
    public const string PackagePath = "/packages";
    public const string EventPath = "/events";

    /// <summary>Whether this server is for testers. Whoever starts it decides that.</summary>
    public static bool IsForTesters => switches.Contains(PLATFORM_DATA.ForTesters);

    /// <summary>The answer to a GET request; null if the path is none of these.</summary>
    public static string? Answer(string path, string home) =>
        path == "/launching" ? Json.Write(Platform(home))
        : path.StartsWith("/launching/") && path.EndsWith("/configurations") ? Json.Write(Configuration(home))
        : path.EndsWith("/maintenances/under-maintenance") ? Json.Write(Maintenance())
        : null;

    static readonly HeaderData success = new() { isSuccessful = true, resultMessage = "SUCCESS" };

    /// <summary>
    /// The switches of the platform: guests, terms and cache on the login screen, downloads of any size without a question, no
    /// support, and no buttons for the missing features of guilds.
    /// </summary>
    static readonly string[] switches =
    [
        LaunchSwitch.Guest,
        LaunchSwitch.Agreement,
        LaunchSwitch.ClearCache,
        LaunchSwitch.Download + "999999",
        LaunchSwitch.NoSupport,
        LaunchSwitch.NoGuildStages,
        LaunchSwitch.NoGuildBattles,
        .. Environment.GetEnvironmentVariable("VIMRA_SWITCHES")?.Split(',') ?? [],
    ];

    static PLATFORM_DATA Platform(string home) =>
        new()
        {
            header = success,
            status = (int)LaunchingState.IN_SERVICE,
            serverAddress = IsForTesters
                ? $"{home}{GamePath},{home}{PackagePath}/,,{PLATFORM_DATA.ForTesters}"
                : home + GamePath,
        };

    static MAINTENANCE_REPLY Maintenance() => new() { header = success };

    static LAUNCHING Configuration(string home)
    {
        string terms = $"{home}{PackagePath}/pages/tab1";
        var packages = new VERSION_DATA { URL = $"{home}{PackagePath}/", loginbtns = switches };
        string[] adverts = ["local"];
        return new LAUNCHING
        {
            header = success,
            launching = new LAUNCHING_DATA
            {
                client = new CLIENT_DATA
                {
                    advert = new ADVERT_DATA
                    {
                        IN_TEST = adverts,
                        IN_REVIEW = adverts,
                        IN_SERVICE = adverts,
                    },
                    bundle = new BUNDLE_DATA
                    {
                        AOS = new AOS_DATA
                        {
                            IN_TEST = packages,
                            IN_REVIEW = packages,
                            IN_SERVICE = packages,
                        },
                    },
                    link = new LINK_DATA
                    {
                        policy = new LINK_ITEM
                        {
                            US = $"{terms}.html",
                            KR = $"{terms}-ko.html",
                            JP = $"{terms}-ja.html",
                        },
                        invite = new LINK_ITEM
                        {
                            US = "Fly with me in Vimra. My player number is {0}.",
                            KR = "Vimra에서 함께 날아요. 제 플레이어 번호는 {0}입니다.",
                            JP = "Vimraで一緒に飛ぼう。プレイヤー番号は{0}です。",
                        },
                    },
                },
            },
        };
    }
}
