namespace Vimra.Game;

/// <summary>The chat. The server tells nothing by itself: the lobby asks again and again.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Until then the player stays on this channel.</summary>
    public DateTime nextChannelChangeAbleTime;

    /// <summary>Asks what has been said.</summary>
    /// <param name="friendUserID">The friend whose whole conversation is wanted; none for what is new.</param>
    /// <param name="done">Runs when the answer has come, and also when none comes.</param>
    public void Send_ReceiveChatList(bool isChannel, bool isFriend, string? friendUserID, Action? done = null)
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
                done?.Invoke();
            },
            valueLoading: false
        );
        request?.IsQuiet = true;
        request?.OnLost = done;
        // The same question waits for the player to let it go out again.
        if (request is null)
            done?.Invoke();
    }

    /// <param name="valueFriend">Who is to hear it.</param>
    public RequestInfo? Send_ToFriendChat(string value, string valueFriend) =>
        Send<S2C_FriendChat>(
            new C2S_FriendChat { Chat = value, UserID = valueFriend },
            reply =>
            {
                PLAY_DATA.ins.dataChat.AddFriendLines(reply.FriendChatList);
                Screens.Tell(ScreenCall.Chat);
            }
        );

    public RequestInfo? Send_ToChannelChat(string value) =>
        Send<S2C_ChannelChat>(
            new C2S_ChannelChat { Chat = value },
            reply =>
            {
                PLAY_DATA.ins.dataChat.AddChannelLines(reply.ChannelChatList);
                Screens.Tell(ScreenCall.Chat);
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
                Screens.Tell(ScreenCall.Chat);
            }
        );

    void TakeChat(S2C_ChatList reply)
    {
        var chat = PLAY_DATA.ins.dataChat;
        int before = chat.Version;
        chat.Set_ReceiveList(reply);
        if (chat.Version != before)
            Screens.Tell(ScreenCall.Chat);
        // Events that count what all players spend keep up to date with the same question.
        foreach (var (id, counts) in reply.ResEventData)
            PLAY_DATA.ins.consumptionEvent.SetData(Utility.ToId(id), counts);
    }
}
