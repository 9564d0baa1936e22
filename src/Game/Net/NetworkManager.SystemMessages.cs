namespace Vimra.Game;

/// <summary>What the server has to say to everybody.</summary>
public sealed partial class NetworkManager
{
    public List<P_SystemMessageData> systemMsgData = [];

    /// <summary>What the player has read in this run, by its id.</summary>
    public readonly HashSet<string> systemChatView = [];

    /// <summary>Those for this player that are not over yet; some may still have to begin.</summary>
    /// <param name="isFloating">Those that pass through the main menu; the others wait to be read.</param>
    public IEnumerable<P_SystemMessageData> SystemMessages(bool isFloating) =>
        systemMsgData
            .Where(it =>
                it.Floating == isFloating
                && it.EndDate >= GetCurrentTime()
                && Utility.IsPlatform(it.Platform)
                && TextOf(it).Length > 0
            )
            .OrderBy(static it => it.Order);

    public static string TextOf(P_SystemMessageData message) => Utility.InPlayersLanguage(message.LanguageList) ?? "";

    [Renewal(RenewalType.RenewalSystemMessageList)]
    void UpdateSystemMessageData(List<P_SystemMessageData> value)
    {
        systemMsgData = value;
        Screens.Tell(ScreenCall.SystemMessages);
    }

    [Renewal(RenewalType.RenewalSystemChatList)]
    void UpdateRenewalSystemChat(List<P_ChatData> value)
    {
        var chat = PLAY_DATA.ins.dataChat;
        value.ForEach(chat.AddSystemGachaChatMessage);
        chat.SystemGachaChatSort();
        Screens.Tell(ScreenCall.SystemChat);
    }
}
