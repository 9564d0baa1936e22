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
}
