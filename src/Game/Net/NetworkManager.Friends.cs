using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

/// <summary>Friends: asking, answering and parting, finding strangers, and what invitations bring.</summary>
public sealed partial class NetworkManager
{
    /// <summary>When the player last had new strangers suggested.</summary>
    public DateTime frinedRefreshTime;

    public void SendFriendList(Action? done = null) =>
        Send<S2C_FriendList>(
            new C2S_FriendList(),
            reply =>
            {
                ReceiveFriendList(reply);
                done?.Invoke();
            }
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
                Screens.Tell(ScreenCall.Friends);
                sent?.Invoke();
            }
        );

    /// <summary>Answers somebody who would like to be a friend.</summary>
    public void SendAnswerFriend(string value, bool valueis) =>
        Send<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = value, Accept = valueis }, ReceiveFriendList);

    public void SendDeleteFriend(string value, Action? done = null)
    {
        // Who is to go isn't new any more.
        if (Friends.newFriendList.Remove(value))
            Screens.Tell(ScreenCall.Friends);
        Send<S2C_DeleteFriend>(
            new C2S_DeleteFriend { UserID = value },
            reply =>
            {
                PLAY_DATA.ins.dataChat.FriendDeleteAfter(reply.UserID);
                ReceiveFriendList(new S2C_FriendList { FriendList = reply.FriendList });
                Screens.Tell(ScreenCall.Chat);
                done?.Invoke();
            }
        );
    }

    /// <summary>The player has seen the new friends.</summary>
    public void SendConfirmNewFriend() =>
        Send<S2C_ConfirmNewFriend>(
            new C2S_ConfirmNewFriend(),
            reply => ReceiveFriendList(new S2C_FriendList { NewFriendList = reply.NewFriendList }),
            valueLoading: false
        );

    /// <summary>The player has seen who asks.</summary>
    public void SendConfirmAskedFriend() =>
        Send<S2C_ConfirmNewAskedFriend>(
            new C2S_ConfirmNewAskedFriend(),
            reply => ReceiveFriendList(new S2C_FriendList { NewAskedList = reply.NewAskedList }),
            valueLoading: false
        );

    /// <param name="found">Gets who bears the name; nobody when there is no such player.</param>
    public void SendSearchFriend(string value, Action<P_UserSimpleData?> found) =>
        Send<S2C_SearchFriend>(new C2S_SearchFriend { Name = value }, reply => found(reply.UserData));

    /// <summary>Asks who else is about.</summary>
    public void SendRecommendFriendList(Action? done = null) =>
        Send<S2C_RecommendFriendList>(
            new C2S_RecommendFriendList(),
            reply =>
            {
                Friends.SetFriendList(UIFriendTabMode.SEARCH, reply.RecommendFriendList);
                Screens.Tell(ScreenCall.Friends);
                done?.Invoke();
            }
        );

    /// <summary>Somebody writes who was no friend a moment ago: asks who of them is one by now.</summary>
    public void SendCheckFriend(List<string> userIds) =>
        Send<S2C_CheckFriend>(
            new C2S_CheckFriend { UserIDList = userIds },
            RecieveCheckFriend,
            valueLoading: false
        )?.IsQuiet = true;

    /// <summary>Tells who has invited the player, and asks them to become a friend.</summary>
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
                Screens.Tell(ScreenCall.Friends);
                ShowShips(reply.Rewarded, () => ShowRewardData(reply.Rewarded));
            }
        );

    /// <summary>The player has sent an invitation.</summary>
    public void SendInviteCount() => Send(new C2S_InviteFriendCount());

    public string GetFriendIDtoNAME(string value) => dicFriendID.GetValueOrDefault(value)?.Name ?? "";

    /// <summary>Of two friends with one name the first one counts.</summary>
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
            friends.ForEach(Know);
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
                (Friends.InviteCount, Friends.inviteRewardList) = (all.InviteCount, collected);
        }
        MeetStrangers();
        Screens.Tell(ScreenCall.Friends);
    }

    static FRIEND_DATA_LIST Friends => PLAY_DATA.ins.dataFriend;

    void Know(P_UserSimpleData friend)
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
            Know(friend);
        }
        MeetStrangers();
        // Of all others nothing is shown.
        PLAY_DATA.ins.dataChat.ResetUnknownFriendList();
        Screens.Tell(ScreenCall.Friends);
    }

    /// <summary>What new friends have said already can be read now.</summary>
    void MeetStrangers()
    {
        if (PLAY_DATA.ins.dataChat.RefreshUnknownFriendChat())
            Screens.Tell(ScreenCall.Chat);
    }
}
