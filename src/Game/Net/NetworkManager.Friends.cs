using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

// Requests about friends: asking, answering and parting, finding other players, and gifts for invitations.
public sealed partial class NetworkManager
{
    /// <summary>The player's friends by their ids.</summary>
    public Dictionary<string, P_UserSimpleData> dicFriendID = [];

    /// <summary>The ids of the player's friends by their names. The screens look for friends by id only.</summary>
    public Dictionary<string, string> dicFriendName = [];

    /// <summary>The time at which the player last asked for other suggestions.</summary>
    public DateTime frinedRefreshTime;

    public RequestInfo? SendFriendList(Action? done = null, bool valueLoading = true) =>
        Send<S2C_FriendList>(
            new C2S_FriendList(),
            reply =>
            {
                ReceiveFriendList(reply);
                done?.Invoke();
            },
            valueLoading: valueLoading
        );

    /// <summary>Asks another player to become a friend.</summary>
    /// <param name="sent">Runs when the server has passed it on.</param>
    public void SendAskFriend(string value, Action? sent = null) =>
        Send<S2C_AskFriend>(
            new C2S_AskFriend { UserID = value },
            reply =>
            {
                Friends.AskingList = reply.AskingList ?? Friends.AskingList;
                Friends.Remove(UIFriendTabMode.SEARCH, reply.UserID);
                Screens.Publish(ScreenEvent.Friends);
                sent?.Invoke();
            }
        );

    /// <summary>Answers a player who asks to become a friend.</summary>
    /// <param name="value">The player's id.</param>
    /// <param name="valueis">Whether the player accepts.</param>
    public void SendAnswerFriend(string value, bool valueis) =>
        Send<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = value, Accept = valueis }, ReceiveFriendList);

    public void SendDeleteFriend(string value, Action? done = null)
    {
        // A friend who is removed no longer counts as new.
        if (Friends.newFriendList.Remove(value))
            Screens.Publish(ScreenEvent.Friends);
        Send<S2C_DeleteFriend>(
            new C2S_DeleteFriend { UserID = value },
            reply =>
            {
                PLAY_DATA.ins.dataChat.FriendDeleteAfter(reply.UserID);
                ReceiveFriendList(new P_FriendLists { FriendList = reply.FriendList });
                Screens.Publish(ScreenEvent.Chat);
                done?.Invoke();
            }
        );
    }

    /// <summary>Tells the server that the player has seen the new friends.</summary>
    public void SendConfirmNewFriend() =>
        Send<S2C_ConfirmNewFriend>(
            new C2S_ConfirmNewFriend(),
            reply => ReceiveFriendList(new P_FriendLists { NewFriendList = reply.NewFriendList }),
            valueLoading: false
        );

    /// <summary>Tells the server that the player has seen who asks to become a friend.</summary>
    public void SendConfirmAskedFriend() =>
        Send<S2C_ConfirmNewAskedFriend>(
            new C2S_ConfirmNewAskedFriend(),
            reply => ReceiveFriendList(new P_FriendLists { NewAskedList = reply.NewAskedList }),
            valueLoading: false
        );

    /// <param name="found">Gets the player of this name; null if there is none.</param>
    public void SendSearchFriend(string value, Action<P_UserSimpleData?> found) =>
        Send<S2C_SearchFriend>(new C2S_SearchFriend { Name = value }, reply => found(reply.UserData));

    /// <summary>Asks for suggestions of new friends.</summary>
    public void SendRecommendFriendList(Action? done = null) =>
        Send<S2C_RecommendFriendList>(
            new C2S_RecommendFriendList(),
            reply =>
            {
                Friends.SetFriendList(UIFriendTabMode.SEARCH, reply.RecommendFriendList);
                Screens.Publish(ScreenEvent.Friends);
                done?.Invoke();
            }
        );

    /// <summary>Asks which of these players are friends by now. They have written to the player, but were none before.</summary>
    public void SendCheckFriend(List<string> userIds) =>
        Send<S2C_CheckFriend>(
            new C2S_CheckFriend { UserIDList = userIds },
            RecieveCheckFriend,
            valueLoading: false
        )?.IsQuiet = true;

    /// <summary>Tells the server who has invited the player, and asks this player to become a friend.</summary>
    /// <param name="sent">Runs when the server has passed it on.</param>
    public void SendInviteWebFriend(string inviter, Action? sent = null)
    {
        if (inviter.Length > 0 && inviter != userData._id)
            Send<S2C_InviteFriend>(
                new C2S_InviteFriend { Inviter = inviter },
                reply =>
                {
                    ReceiveFriendList(reply);
                    sent?.Invoke();
                }
            );
    }

    /// <summary>Collects a gift for invitations.</summary>
    public void SendInviteReward(int id) =>
        Send<S2C_InviteReward>(
            new C2S_InviteReward { ID = id },
            reply =>
            {
                SetRewardData(reply.Rewarded);
                Friends.inviteRewardList = reply.InviteReward;
                Screens.Publish(ScreenEvent.Friends);
                ShowRewardData(reply.Rewarded);
            }
        );

    /// <summary>Tells the server that the player has sent an invitation.</summary>
    public void SendInviteCount() => Send(new C2S_InviteFriendCount());

    /// <summary>The name of the friend with this id; empty if there is none.</summary>
    public string GetFriendIDtoNAME(string value) => dicFriendID.GetValueOrDefault(value)?.Name ?? "";

    /// <summary>The id of the friend with this name, the first one of two; empty if there is none.</summary>
    public string GetFriendNAMEtoID(string value) => dicFriendName.GetValueOrDefault(value) ?? "";

    /// <summary>Takes the lists that a reply brings; those it leaves out stay as they are.</summary>
    public void ReceiveFriendList(P_FriendLists? packet)
    {
        if (packet is null)
            return;
        if (packet.FriendList is { } friends)
        {
            Friends.SetFriendList(UIFriendTabMode.FRIENDS, friends);
            dicFriendID = [];
            dicFriendName = [];
            friends.ForEach(AddToLookups);
        }
        if (packet.AskedList is { } asked)
            Friends.SetFriendList(UIFriendTabMode.FRIEND_ADD, asked);
        Friends.AskingList = packet.AskingList ?? Friends.AskingList;
        Friends.newAskedList = packet.NewAskedList ?? Friends.newAskedList;
        Friends.newFriendList = packet.NewFriendList ?? Friends.newFriendList;
        if (packet is S2C_FriendList all)
        {
            Friends.stageCoolList = all.StageCoolList ?? Friends.stageCoolList;
            Friends.scoutCoolList = all.ScoutCoolList ?? Friends.scoutCoolList;
            if (all.InviteReward is { } collected)
            {
                Friends.InviteCount = all.InviteCount;
                Friends.inviteRewardList = collected;
            }
        }
        ShowLinesOfNewFriends();
        Screens.Publish(ScreenEvent.Friends);
    }

    static FRIEND_DATA_LIST Friends => PLAY_DATA.ins.dataFriend;

    /// <summary>Lets a friend be found by id and by name.</summary>
    void AddToLookups(P_UserSimpleData friend)
    {
        dicFriendID.TryAdd(friend._id, friend);
        dicFriendName.TryAdd(friend.Name ?? "", friend._id);
    }

    void RecieveCheckFriend(S2C_CheckFriend reply)
    {
        foreach (var friend in reply.FriendList)
        {
            if (Friends.SetFriendData(UIFriendTabMode.FRIENDS, friend) && !Friends.newFriendList.Contains(friend._id))
                Friends.newFriendList.Add(friend._id);
            AddToLookups(friend);
        }
        ShowLinesOfNewFriends();
        // Lines of players who are no friends are never shown.
        PLAY_DATA.ins.dataChat.ResetUnknownFriendList();
        Screens.Publish(ScreenEvent.Friends);
    }

    /// <summary>Moves the lines that new friends have written before into the chat.</summary>
    void ShowLinesOfNewFriends()
    {
        if (PLAY_DATA.ins.dataChat.RefreshUnknownFriendChat())
            Screens.Publish(ScreenEvent.Chat);
    }
}
