namespace Vimra.Game;

/// <summary>The platform's configuration before the login: where the packages are, and which features are switched on.</summary>
public sealed class LAUNCHING
{
    public HeaderData header = new();
    public LAUNCHING_DATA? launching;
}

public sealed class HeaderData
{
    public int resultCode;
    public string resultMessage = "";
    public bool isSuccessful;
}

public sealed class LAUNCHING_DATA
{
    public CLIENT_DATA? client;
}

public sealed class CLIENT_DATA
{
    public ADVERT_DATA? advert;
    public BUNDLE_DATA? bundle;
    public LINK_DATA? link;
}

/// <summary>The ids of the adverts for each state of the game.</summary>
public sealed class ADVERT_DATA
{
    public string[] IN_TEST = [];
    public string[] IN_REVIEW = [];
    public string[] IN_SERVICE = [];
}

public sealed class BUNDLE_DATA
{
    public AOS_DATA? AOS;
}

public sealed class AOS_DATA
{
    public VERSION_DATA? IN_TEST;
    public VERSION_DATA? IN_SERVICE;
    public VERSION_DATA? IN_REVIEW;
}

public sealed class VERSION_DATA
{
    /// <summary>The address of the packages.</summary>
    public string URL = "";

    /// <summary>The folder of the packages' list below <see cref="URL"/>.</summary>
    public string DIR = "";

    /// <summary>The names of the features that are switched on: <see cref="LaunchSwitch"/>.</summary>
    public string[] loginbtns = [];
}

public sealed class LINK_DATA
{
    public LINK_ITEM? policy;
    public LINK_ITEM? blog;
    public LINK_ITEM? question;
    public LINK_ITEM? coupon;
    public LINK_ITEM? invite;
}

/// <summary>The address of a page in each language.</summary>
public sealed class LINK_ITEM
{
    public string WEBVIEW = "";
    public string KR = "";
    public string US = "";
    public string JP = "";

    /// <summary>The address for a language; the English one if the language has none of its own.</summary>
    /// <param name="language">The key of the language, such as "US".</param>
    public string For(string language) =>
        language switch
        {
            "KR" when KR.Length > 0 => KR,
            "JP" when JP.Length > 0 => JP,
            _ => US,
        };
}

/// <summary>The state of the game.</summary>
public enum LaunchingState
{
    IN_SERVICE = 200,
    RECOMMEND_UPDATE = 201,

    /// <summary>Open for listed testers, also during a maintenance.</summary>
    IN_SERVICE_FOR_LISTED = 202,
    IN_TEST = 203,
    IN_REVIEW = 204,
    REQUIRE_UPDATE = 300,
    ACCOUNT_LOCKED = 301,
    SERVICE_ENDED = 302,
    UNDER_INSPECTION = 303,

    /// <summary>All games of the platform are under inspection.</summary>
    ALL_UNDER_INSPECTION = 304,
    PLATFORM_ERROR = 500,
}

/// <summary>The platform's first answer.</summary>
public sealed class PLATFORM_DATA
{
    public HeaderData header = new();

    /// <summary>A <see cref="LaunchingState"/>.</summary>
    public int status;

    /// <summary>The last part of <see cref="serverAddress"/> for servers on which testers play.</summary>
    public const string ForTesters = "BETA_QA";

    /// <summary>
    /// The address of the game server. Behind it may follow, with commas: the address of other packages, their folder, and the kind
    /// of server.
    /// </summary>
    public string serverAddress = "";

    /// <summary>The address of a newer version of the game; empty for none.</summary>
    public string updateUrl = "";
}

public sealed class MAINTENANCE_REPLY
{
    public HeaderData header = new();
    public bool underMaintenance;
    public Maintenances? maintenances;
}

public sealed class Maintenances
{
    public string beginDate = "";
    public string endDate = "";
    public string url = "";
    public string message = "";
}

/// <summary>The request for news of a session's account.</summary>
public sealed class HEARTBEAT
{
    public string UserID = "";
    public string Token = "";
}

/// <summary>The news of an account. The category of each tells how its text is read.</summary>
public sealed class PLATFORM_EVENTS
{
    public PLATFORM_EVENT[] events = [];
}

public sealed class PLATFORM_EVENT
{
    /// <summary>The category for the state of the account. Its data is an <see cref="OBSERVER_DATA"/>.</summary>
    public const string AccountState = "observerHeartbeat";

    /// <summary>The category for a session that the operator of the server has ended.</summary>
    public const string SessionEnded = "serverPushAppKickout";

    /// <summary>The category for an account that is in use somewhere else.</summary>
    public const string UsedElsewhere = "serverPushTransferKickout";

    public string category = "";

    /// <summary>A record as JSON text; empty for categories without one.</summary>
    public string data = "";
}

/// <summary>The state of an account.</summary>
public sealed class OBSERVER_DATA
{
    /// <summary>A <see cref="PlatformError"/>; any other number if there is nothing to tell.</summary>
    public int code;
}
