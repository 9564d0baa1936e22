namespace Vimra.Game;

// The server's notices for all players.
public sealed partial class NetworkManager
{
    public List<P_SystemMessageData> systemMsgData = [];

    /// <summary>The ids of the notices that the player has read since the game was started.</summary>
    public readonly HashSet<string> systemChatView = [];

    /// <summary>The notices for this player that are not over yet. Some may still have to begin.</summary>
    /// <param name="isFloating">Whether to get those that pass through the main menu, or those that open above the
    /// screen.</param>
    public IEnumerable<P_SystemMessageData> SystemMessages(bool isFloating) =>
        systemMsgData
            .Where(it => it.Floating == isFloating && it.EndDate >= GetCurrentTime() && IsForPlayer(it))
            .OrderBy(static it => it.Order);

    /// <summary>Whether a notice is for the player's system and has a text that the player can read.</summary>
    public static bool IsForPlayer(P_SystemMessageData message) =>
        Utility.IsPlatform(message.Platform) && TextOf(message).Length > 0;

    public static string TextOf(P_SystemMessageData message) => Utility.InPlayersLanguage(message.LanguageList) ?? "";

    [Renewal(RenewalType.RenewalSystemMessageList)]
    void UpdateSystemMessageData(List<P_SystemMessageData> value)
    {
        systemMsgData = value;
        Screens.Publish(ScreenEvent.SystemMessages);
    }

    [Renewal(RenewalType.RenewalSystemChatList)]
    void UpdateRenewalSystemChat(List<P_ChatData> value)
    {
        var chat = PLAY_DATA.ins.dataChat;
        value.ForEach(chat.AddSystemGachaChatMessage);
        chat.SystemGachaChatSort();
        Screens.Publish(ScreenEvent.SystemChat);
    }
}
