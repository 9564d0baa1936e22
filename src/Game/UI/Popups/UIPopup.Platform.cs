namespace Vimra.Game;

// The errors of the platform that the player logs in with.
public sealed partial class UIPopup
{
    /// <summary>
    /// Tells why something on the platform has failed. Without a network it tells that instead, unless a message is open already.
    /// </summary>
    public void ShowGamePlatformError(int code, Action? actOKcallback = null)
    {
        bool isOffline = !NetworkConnector.ins.IsReachable(GameServices.Home);
        Show(
            SYSTEM_UI_STRING.OfError(isOffline && !IsOpen ? "SE_Connect_Fail" : PlatformErrorName(code)),
            actOKcallback
        );
    }

    internal static string PlatformErrorName(int code) =>
        Enum.IsDefined((PlatformError)code) ? $"CE_{(PlatformError)code}" : "CE_UnknownIssue";

    enum PlatformError
    {
        NOT_INITIALIZED = 1,
        NOT_LOGGED_IN,
        INVALID_PARAMETER,
        INVALID_JSON_FORMAT,
        USER_PERMISSION,
        INVALID_MEMBER,
        BANNED_MEMBER,
        SAME_REQUESTOR,
        NOT_GUEST_OR_HAS_OTHERS,
        NOT_SUPPORTED,
        ANDROID_ACTIVITY_DESTROYED = 31,
        ANDROID_ACTIVEAPP_NOT_CALLED,
        IOS_GAMECENTER_DENIED = 51,
        SOCKET_RESPONSE_TIMEOUT = 101,
        SOCKET_ERROR = 110,
        AUTH_USER_CANCELED = 3001,
        AUTH_NOT_SUPPORTED_PROVIDER,
        AUTH_NOT_EXIST_MEMBER,
        AUTH_EXTERNAL_LIBRARY_ERROR = 3009,
        AUTH_ALREADY_IN_PROGRESS_ERROR,
        AUTH_TRANSFERACCOUNT_EXPIRED = 3041,
        AUTH_TRANSFERACCOUNT_BLOCK,
        AUTH_TRANSFERACCOUNT_INVALID_ID,
        AUTH_TRANSFERACCOUNT_INVALID_PASSWORD,
        AUTH_TRANSFERACCOUNT_CONSOLE_NO_CONDITION,
        AUTH_TRANSFERACCOUNT_NOT_EXIST,
        AUTH_TRANSFERACCOUNT_ALREADY_EXIST_ID,
        AUTH_TRANSFERACCOUNT_ALREADY_USED,
        AUTH_TOKEN_LOGIN_FAILED = 3101,
        AUTH_TOKEN_LOGIN_INVALID_TOKEN_INFO,
        AUTH_TOKEN_LOGIN_INVALID_LAST_LOGGED_IN_IDP,
        AUTH_IDP_LOGIN_FAILED = 3201,
        AUTH_IDP_LOGIN_INVALID_IDP_INFO,
        AUTH_ADD_MAPPING_FAILED = 3301,
        AUTH_ADD_MAPPING_ALREADY_MAPPED_TO_OTHER_MEMBER,
        AUTH_ADD_MAPPING_ALREADY_HAS_SAME_IDP,
        AUTH_ADD_MAPPING_INVALID_IDP_INFO,
        AUTH_ADD_MAPPING_CANNOT_ADD_GUEST_IDP,
        AUTH_ADD_MAPPING_FORCIBLY_NOT_EXIST_KEY = 3311,
        AUTH_ADD_MAPPING_FORCIBLY_ALREADY_USED_KEY,
        AUTH_ADD_MAPPING_FORCIBLY_EXPIRED_KEY,
        AUTH_ADD_MAPPING_FORCIBLY_DIFFERENT_IDP,
        AUTH_ADD_MAPPING_FORCIBLY_DIFFERENT_AUTHKEY,
        AUTH_REMOVE_MAPPING_FAILED = 3401,
        AUTH_REMOVE_MAPPING_LAST_MAPPED_IDP,
        AUTH_REMOVE_MAPPING_LOGGED_IN_IDP,
        AUTH_LOGOUT_FAILED = 3501,
        AUTH_WITHDRAW_FAILED = 3601,
        AUTH_WITHDRAW_ALREADY_TEMPORARY_WITHDRAW,
        AUTH_WITHDRAW_NOT_TEMPORARY_WITHDRAW,
        AUTH_NOT_PLAYABLE = 3701,
        AUTH_UNKNOWN_ERROR = 3999,
    }
}
