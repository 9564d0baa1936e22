namespace Vimra.Game;

// The request of the lobby when it opens or a day begins: for mails, friends, the guild and events.
public sealed partial class NetworkManager
{
    public void SendLobby()
    {
        lacksLobby = false;
        // The day may have changed during a flight.
        PLAY_DATA.ins.CheckPlayTimeDay();
        var question = new C2S_Lobby { PlayTime = PLAY_DATA.ins.GetAccumulatedTime() };
        Send<S2C_Lobby>(question, RecieveLobby)?.OnLost = () => lacksLobby = true;
    }

    /// <summary>Repeats the request if it has failed, as the screens would be empty.</summary>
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
        Screens.Publish(ScreenEvent.LobbyEntered);
        // The report is refused without a session, and this reply proves that there is one.
        SendKeptReport();
    }
}
