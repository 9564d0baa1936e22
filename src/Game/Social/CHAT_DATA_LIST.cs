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

    /// <summary>Who has found what, in words.</summary>
    public static string GetSystemChatFirstMessage(P_SystemChatMessage chat)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(chat.RecordID);
        switch (chat.Type)
        {
            case P_SystemChatMessage.MessageType.GetShip:
                var ship = data.strShip.dic.GetValueOrDefault(data.dataShip.dic.GetValueOrDefault(id)?.StringId ?? 0);
                return Utility.Fill(
                    Utility.GetSystemString(PLAY_DATA.SM_GachaBroadcasting_Ship),
                    chat.Name,
                    ship?.Code ?? "",
                    ship?.name ?? ""
                );
            case P_SystemChatMessage.MessageType.GetBoostCard:
                int card = data.dataBoostCard.m_Dic.GetValueOrDefault(id)?.StringId ?? 0;
                return Utility.Fill(
                    Utility.GetSystemString(PLAY_DATA.SM_GachaBroadcasting_Card),
                    chat.Name,
                    Utility.GetString(card, data.strBoostCard, isName: true)
                );
            default:
                return "";
        }
    }
}

public partial class PLAY_DATA
{
    public readonly CHAT_DATA_LIST dataChat = new();
}
