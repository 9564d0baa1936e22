namespace Vimra.Game;

public sealed partial class NetworkManager
{
    /// <summary>Asks another player to become a friend.</summary>
    /// <param name="sent">Runs when the server has passed it on.</param>
    public void SendAskFriend(string id, Action sent) =>
        Send<S2C_AskFriend>(
            new C2S_AskFriend { UserID = id },
            reply =>
            {
                FriendData.AskingList = reply.AskingList;
                Screens.Tell(ScreenCall.Friends);
                sent();
            }
        );
}
