namespace Vimra.Game;

/// <summary>What the lobby asks for when it opens: mails, friends and guild.</summary>
public sealed partial class NetworkManager
{
    public void SendLobby()
    {
        lacksLobby = false;
        var question = new C2S_Lobby { PlayTime = PLAY_DATA.ins.GetAccumulatedTime() };
        Send<S2C_Lobby>(question, RecieveLobby)?.OnLost = () => lacksLobby = true;
        SendKeptReport();
    }

    /// <summary>Asks anew if nothing has come of it: what opens now would be empty.</summary>
    public void SendLobbyAgain()
    {
        if (lacksLobby)
            SendLobby();
    }

    bool lacksLobby;

    void RecieveLobby(S2C_Lobby reply)
    {
        ReceiveMailList(reply.MailList);
        ReceiveFriendList(reply.FriendList);
        ReceiveGuild(reply.GuildData);
        PLAY_DATA.ins.SaveAccumulatedTime(reply.PlayTime);
        Screens.Tell(ScreenCall.LobbyEntered);
    }

    public void SendMailList(Action? done = null) =>
        Send<S2C_MailList>(
            new C2S_MailList(),
            reply =>
            {
                ReceiveMailList(reply);
                done?.Invoke();
            }
        );

    public void ReceiveMailList(S2C_MailList? packet)
    {
        MailList = packet?.MailList ?? MailList;
        Screens.Tell(ScreenCall.Mails);
    }

    /// <summary>Takes the lists that the reply brings; those it leaves out stay as they are.</summary>
    public void ReceiveFriendList(S2C_FriendList? packet)
    {
        if (packet is null)
            return;
        if (packet.FriendList is { } friends)
        {
            FriendData.FriendList = friends;
            dicFriendID = [];
            dicFriendName = [];
            foreach (var friend in friends)
            {
                dicFriendID.TryAdd(friend._id, friend);
                dicFriendName.TryAdd(friend.Name ?? "", friend._id);
            }
        }
        FriendData.AskingList = packet.AskingList ?? FriendData.AskingList;
        FriendData.AskedList = packet.AskedList ?? FriendData.AskedList;
        FriendData.NewAskedList = packet.NewAskedList ?? FriendData.NewAskedList;
        FriendData.NewFriendList = packet.NewFriendList ?? FriendData.NewFriendList;
        FriendData.StageCoolList = packet.StageCoolList ?? FriendData.StageCoolList;
        FriendData.ScoutCoolList = packet.ScoutCoolList ?? FriendData.ScoutCoolList;
        if (packet.InviteReward is { } claimed)
        {
            FriendData.InviteCount = packet.InviteCount;
            FriendData.InviteReward = claimed;
        }
        Screens.Tell(ScreenCall.Friends);
    }
}
