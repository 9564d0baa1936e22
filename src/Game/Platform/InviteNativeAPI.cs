using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Invites friends who don't play yet.</summary>
public static class InviteNativeAPI
{
    /// <summary>
    /// Copies an invitation with the account's number to the clipboard, because desktops have no common way to share.
    /// </summary>
    public static void FriendInviteView()
    {
        string text = GamePlatformControlManager
            .Instance.AddressOf(static it => it.invite)
            .Replace("{0}", NetworkManager.ins.userData._id);
        if (text.Length > 0)
            Device.Clipboard = text;
        NetworkConnector.ins.popup?.Show(
            Text.Strings(text.Length > 0 ? "SM_FriendInvite_Copied" : "SM_FriendInvite_Closed"),
            null
        );
    }
}
