namespace Vimra.Game;

// Requests of the chat. The server sends nothing by itself, so the lobby asks again and again.
public sealed partial class NetworkManager
{
    /// <summary>The seconds between requests for new lines while the chat is open.</summary>
    public float ForegroundChatRefreshSec;

    /// <summary>The seconds between requests for new lines while the chat is closed.</summary>
    public float BackgroundChatRefreshSec;

    /// <summary>The player's channel of the chat.</summary>
    public int ChatChannelNO;

    /// <summary>The time from which the player can change the channel again.</summary>
    public DateTime nextChannelChangeAbleTime;

    /// <summary>Asks for lines of the chat: of the channel, of friends, or of both.</summary>
    /// <param name="isChannel">Whether new lines of the player's channel are wanted.</param>
    /// <param name="isFriend">Whether lines of friends are wanted.</param>
    /// <param name="friendUserID">The friend whose whole conversation is wanted; null for new lines of all friends.</param>
    /// <param name="done">Learns whether the answer has come.</param>
    public void Send_ReceiveChatList(bool isChannel, bool isFriend, string? friendUserID, Action<bool> done)
    {
        var question = new C2S_ChatList
        {
            Channel = isChannel,
            Friend = isFriend,
            FriendUserID = friendUserID,
        };
        var request = Send<S2C_ChatList>(
            question,
            reply =>
            {
                TakeChat(reply);
                done(true);
            },
            valueLoading: false
        );
        request?.IsQuiet = true;
        request?.OnLost = () => done(false);
    }

    /// <param name="valueFriend">The id of the friend who receives the line.</param>
    public RequestInfo? Send_ToFriendChat(string value, string valueFriend) =>
        Send<S2C_FriendChat>(
            new C2S_FriendChat { Chat = value, UserID = valueFriend },
            reply =>
            {
                PLAY_DATA.ins.dataChat.AddFriendLines(reply.FriendChatList);
                Screens.Publish(ScreenEvent.Chat);
            }
        );

    public RequestInfo? Send_ToChannelChat(string value) =>
        Send<S2C_ChannelChat>(
            new C2S_ChannelChat { Chat = value },
            reply =>
            {
                PLAY_DATA.ins.dataChat.AddChannelLines(reply.ChannelChatList);
                Screens.Publish(ScreenEvent.Chat);
            }
        );

    public void SendChatChannelChange(int value) =>
        Send<S2C_ChatChannelChange>(
            new C2S_ChatChannelChange { ChatChannelNO = value },
            reply =>
            {
                ChatChannelNO = reply.ChatChannelNO;
                nextChannelChangeAbleTime = GetCurrentTime()
                    .AddSeconds(PLAY_DATA.ins.dataSystem.GetValue("ChannelChangeCoolTime", 30));
                PLAY_DATA.ins.dataChat.EnterChannel(ChatChannelNO);
                Screens.Publish(ScreenEvent.Chat);
            }
        );

    void TakeChat(S2C_ChatList reply)
    {
        var chat = PLAY_DATA.ins.dataChat;
        int before = chat.Version;
        chat.Set_ReceiveList(reply);
        if (chat.Version != before)
            Screens.Publish(ScreenEvent.Chat);
        // The reply also brings the counts of events that reward spending.
        foreach (var (id, counts) in reply.ResEventData)
            PLAY_DATA.ins.consumptionEvent.SetData(Utility.ToId(id), counts);
    }
}
