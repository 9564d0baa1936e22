using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is said in the chat.</summary>
public sealed class CHAT_DATA_LIST
{
    /// <summary>Rare finds of players that still have to pass through the main menu, the next one first.</summary>
    public List<P_ChatData> SystemChatMessage = [];

    /// <summary>Of more than there is room for, the first ones go.</summary>
    public void AddSystemGachaChatMessage(P_ChatData msg)
    {
        if (SystemChatMessage.Count > 0 && SystemChatMessage.Count >= PLAY_DATA.ins.dataSystem.GetGacheMsgMaxStack())
            SystemChatMessage.RemoveAt(0);
        SystemChatMessage.Add(msg);
    }

    public void RemoveSystemGachaChatMessage(P_ChatData msg) => SystemChatMessage.Remove(msg);

    /// <summary>The player's own finds come first.</summary>
    public void SystemGachaChatSort() =>
        SystemChatMessage = [.. SystemChatMessage.OrderBy(static it => !IsChatMine(it))];

    public static bool IsChatMine(P_ChatData chat) => chat.SendUserID == NetworkManager.ins.userData._id;

    /// <summary>Who has found what, in words. There are none for what the tables don't know.</summary>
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

public partial class PLAY_DATA
{
    public readonly CHAT_DATA_LIST dataChat = new();
}
