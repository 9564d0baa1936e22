using Vimra.Engine;

namespace Vimra.Game;

// The lines of the chat that no player has written: the server's notices, and news of rare finds.
public sealed partial class CHAT_DATA_LIST
{
    /// <summary>News of rare finds that still have to pass through the main menu, the next one first.</summary>
    public List<P_ChatData> SystemChatMessage = [];

    /// <summary>News of rare finds in the chat, newest first.</summary>
    public readonly List<P_ChatData> systemGachaChats = [];

    /// <summary>The server's notices that have begun so far. They stay in the chat after their end.</summary>
    public readonly List<P_SystemMessageData> systemChat = [];

    /// <summary>Adds news of a rare find. If too many wait for the main menu, the first one is dropped.</summary>
    public void AddSystemGachaChatMessage(P_ChatData msg)
    {
        if (SystemChatMessage.Count > 0 && SystemChatMessage.Count >= PLAY_DATA.ins.dataSystem.GetGacheMsgMaxStack())
            SystemChatMessage.RemoveAt(0);
        SystemChatMessage.Add(msg);
        Add(systemGachaChats, [msg]);
    }

    public void RemoveSystemGachaChatMessage(P_ChatData msg) => SystemChatMessage.Remove(msg);

    /// <summary>The player's own finds come first, then those of friends.</summary>
    public void SystemGachaChatSort() =>
        SystemChatMessage = [
            .. SystemChatMessage.OrderBy(static it =>
                IsChatMine(it) ? 0
                : IsChatFriend(it) ? 1
                : 2
            ),
        ];

    /// <summary>Adds the notices that have begun, also those that are over. The lobby calls it each second.</summary>
    public void AddSystemMsgData()
    {
        var hub = NetworkManager.ins;
        var now = hub.GetCurrentTime();
        if (searched == hub.systemMsgData && now < nextNotice)
            return;
        searched = hub.systemMsgData;
        nextNotice = DateTime.MaxValue;
        int before = Version;
        foreach (var notice in hub.systemMsgData.Where(NetworkManager.IsForPlayer))
            if (notice.BeginDate > now)
                nextNotice = notice.BeginDate < nextNotice ? notice.BeginDate : nextNotice;
            else if (!systemChat.Exists(it => it.GUID == notice.GUID))
            {
                systemChat.Add(notice);
                Version++;
            }
        if (Version != before)
            NetworkManager.Screens.Publish(ScreenEvent.Chat);
    }

    // The notices that were last looked through.
    List<P_SystemMessageData>? searched;

    // The time at which the next of them begins.
    DateTime nextNotice;

    /// <summary>Tells in words which player has found which ship or card. Empty if the tables don't know it.</summary>
    public static string GetSystemChatFirstMessage(P_SystemChatMessage chat)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(chat.RecordID);
        if (chat.Type == P_SystemChatMessage.MessageType.GetShip)
            return
                data.dataShip.dic.TryGetValue(id, out var ship)
                && data.strShip.dic.TryGetValue(ship.StringId, out var shipText)
                ? Fill(PLAY_DATA.SM_GachaBroadcasting_Ship, chat.Name, shipText.Code, shipText.name)
                : "";
        return
            chat.Type == P_SystemChatMessage.MessageType.GetBoostCard
            && data.dataBoostCard.m_Dic.TryGetValue(id, out var card)
            && data.strBoostCard.dic.TryGetValue(card.StringId, out var cardText)
            ? Fill(PLAY_DATA.SM_GachaBroadcasting_Card, chat.Name, cardText.name)
            : "";
    }

    static string Fill(string key, params object[] with) => Utility.Fill(Text.Strings(key), with);
}
