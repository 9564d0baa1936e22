namespace Vimra.Game;

/// <summary>What the lobby asks for when it opens: mails, friends and guild.</summary>
public sealed partial class NetworkManager
{
    public void SendLobby()
    {
        lacksLobby = false;
        userGuildState = GuildUser_State.None;
        Is_GuildData = true;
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

    public void ReceiveGuild(S2C_GuildData? packet)
    {
        packet ??= new S2C_GuildData();
        userGuildState = packet.GUState;
        userGuildTime = packet.GUPeriod;
        bool isMember = packet.GuildData is not null && packet.GUState != GuildUser_State.None;
        userData.GuildName = userGuildName = isMember ? packet.GuildData!.Name : "";
        PLAY_DATA.ins.SetGuildData(isMember ? packet : null);
        Screens.Tell(ScreenCall.Guild);
        var followUp = refreshCallback;
        refreshCallback = null;
        followUp?.Invoke();
    }
}
