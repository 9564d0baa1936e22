namespace Vimra.Game;

/// <summary>The names in <see cref="PLAY_DATA.launching_btns"/>. Templates use them, too.</summary>
public static class LaunchSwitch
{
    // The login screen.
    public const string Guest = "guest";
    public const string Google = "google";
    public const string Apple = "apple";
    public const string Line = "line";
    public const string GameCenter = "gamecenter";
    public const string Agreement = "agreement";
    public const string ClearCache = "cache";

    /// <summary>The login with any account.</summary>
    public const string AccountInput = "input";
    public const string ServerList = "serverlist";

    /// <summary>The beginning of the size in megabytes up to which downloads begin without a question.</summary>
    public const string Download = "download";

    // The lobby and the pause of a battle.
    public const string NoLobbyPopups = "not_lobby_popup";
    public const string NoGuildStages = "notguildstage";
    public const string NoGuildBattles = "notguildbattle";
    public const string NoOptions = "notoption";
    public const string DeveloperOptions = "btn_dev_option";

    // The options.
    public const string NoSupport = "no_connect";
    public const string NoQuestions = "no_question";
    public const string NoBlog = "no_blog";
    public const string NoCoupons = "no_coupon";

    /// <summary>Coupons are taken by a web page instead of the game.</summary>
    public const string CouponPage = "coupon_url";
}
