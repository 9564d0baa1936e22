/*
 * Checks how players search, ask, accept, refuse and leave each other as friends, and what their
 * lists tell them of it. There is one client, so a test plays several people in turn: LogIn with a
 * name switches to that player, without one it returns to the usual player, and requests count for
 * whoever logged in last. LogInAs also gives the player's id, which requests to others need. Each
 * player has to log in once before anyone can find or ask them.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How players find each other and become friends.</summary>
public sealed class FriendTests : ServerTest
{
    /// <summary>
    /// The lists belong to the player who logged in last, so tests switch players before they call
    /// this.
    /// </summary>
    S2C_FriendList Lists() => Ask<S2C_FriendList>(new C2S_FriendList());

    [Fact]
    public void A_player_is_found_by_name_in_any_case()
    {
        string bea = LogInAs("bea");
        TakeName("Bea");
        LogIn();
        Assert.Equal(bea, Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "bEA" }).UserData!._id);
    }

    [Fact]
    public void A_player_who_accepts_friendship_sees_the_new_friend_at_once()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        TakeName("Ada");
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        // The new friend must already be in the reply to the acceptance, without asking for the
        // list again.
        var answer = Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        Assert.Equal("Ada", answer.FriendList!.Single().Name);
    }

    [Fact]
    public void A_player_with_all_friends_that_there_is_room_for_asks_nobody_else()
    {
        string bea = LogInAs("bea");
        LogIn();
        // A new player has level 1, so room for 0 friends means that the list is full from the
        // start. Both the server's refusal and the client's own reason are checked against this
        // row.
        Tables.lvAccount.dic[1] = new() { PlayToken_Max = 60, Friend_Max = 0 };
        AssertRefused(new C2S_AskFriend { UserID = bea }, Result.SE_MaxFriend);
        Assert.Equal("SM_RequestFriendCountFullMe", Tables.dataFriend.WhyNotAsk(bea));
    }

    [Fact]
    public void A_player_who_has_played_for_hours_was_last_seen_just_now()
    {
        LogIn("bea");
        TakeName("Bea");
        // The login was three hours before the last request, and it is the request that must count
        // as last seen.
        SetClock(Now.AddHours(3));
        Ask<S2C_FriendList>(new C2S_FriendList());
        LogIn();
        Assert.Equal(Now.AddHours(3), Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Bea" }).UserData!.LoginDate);
    }

    [Fact]
    public void As_many_ask_to_be_friends_as_the_list_has_room_for()
    {
        int room = Tables.dataSystem.GetInt("FriendRequestCount", 0);
        // All places but one are filled beforehand. With room for 30, say, 29 are waiting, the
        // request of bea is the 30th, and the next player is refused.
        Prepare(context => context.Account.Asked.AddRange(Enumerable.Range(1, room - 1).Select(static it => $"p{it}")));
        string me = LogInAs();
        LogIn("bea");
        AssertAccepted(new C2S_AskFriend { UserID = me });
        LogIn("third");
        AssertRefused(new C2S_AskFriend { UserID = me }, Result.SE_MaxAskedFriend);
    }

    [Fact]
    public void Two_who_ask_each_other_become_friends_once()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        LogIn();
        // The first acceptance has settled both requests, so nothing is left to accept here, and
        // the friendship isn't entered twice.
        AssertRefused(new C2S_AnswerFriend { UserID = bea, Accept = true });
        var lists = Lists();
        Assert.Single(lists.FriendList!);
        Assert.Empty(lists.AskedList!);
        Assert.Empty(lists.AskingList!);
    }

    [Fact]
    public void Two_become_friends_only_while_both_have_room()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        // Both ask while there is still room, so that later each has a request to answer.
        AssertAccepted(new C2S_AskFriend { UserID = me });
        // My own list is full.
        Prepare(context =>
            context.Account.Friends.AddRange(
                Enumerable.Range(0, Tables.lvAccount.dic[context.Data.Level].Friend_Max).Select(static it => $"p{it}")
            )
        );
        RestartServer();
        LogIn();
        // The same full list is met from both sides: its owner is told that their own list is
        // full, and the other player that their friend's is.
        AssertRefused(new C2S_AnswerFriend { UserID = bea, Accept = true }, Result.SE_MaxFriend);
        LogIn("bea");
        AssertRefused(new C2S_AnswerFriend { UserID = me, Accept = true }, Result.SE_MaxOtherFriend);
    }

    [Fact]
    public void A_player_who_was_refused_can_ask_for_friendship_again()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        var ask = new C2S_AskFriend { UserID = bea };
        AssertAccepted(ask);
        // While the first request is still open, a second one is refused. This shows that it is
        // the refusal by bea that makes asking possible again.
        AssertRefused(ask);
        LogIn("bea");
        // Accept is left out and so is false, which makes this answer a refusal.
        Assert.Empty(Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me }).FriendList!);
        LogIn();
        AssertAccepted(ask);
    }

    /// <summary>New friends, and players who ask to be friends, until the player has seen that.</summary>
    IEnumerable<string> News()
    {
        var lists = Lists();
        // New friends come first and then those who ask, an order that the comparison with bea and
        // cy depends on.
        return lists.NewFriendList!.Concat(lists.NewAskedList!);
    }

    [Fact]
    public void News_of_friends_last_until_they_are_seen()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        string cy = LogInAs("cy");
        AssertAccepted(new C2S_AskFriend { UserID = me });
        LogIn();
        Assert.Equal([bea, cy], News());
        // Each confirmation clears only its own kind of news, so cy, who still waits for an
        // answer, has to remain.
        Hub.SendConfirmNewFriend();
        Assert.Equal([cy], News());
        Hub.SendConfirmAskedFriend();
        Assert.Empty(News());
    }

    [Fact]
    public void A_friendship_ends_for_both()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        Hub.SendDeleteFriend(me);
        // The deletion is sent without waiting for a reply, so it has to be settled before the
        // lists are asked for.
        Settle();
        Assert.Empty(Lists().FriendList!);
        LogIn();
        Assert.Empty(Lists().FriendList!);
    }

    [Fact]
    public void Players_who_have_deleted_their_account_are_not_recommended()
    {
        LogIn("bea");
        TakeName("Bea");
        LogIn();
        // Exactly one player is expected, so the one who asks must not be recommended either. It
        // also shows that bea was there before the account was deleted.
        Assert.Single(Recommended());
        LogIn("bea");
        AssertAccepted(DeleteAccount);
        LogIn();
        Assert.Empty(Recommended());

        List<P_UserSimpleData> Recommended() =>
            Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList;
    }

    [Fact]
    public void A_letter_to_another_player_still_tells_its_sender_when_the_game_was_closed()
    {
        string bea = LogInAs("bea");
        Prepare(context => context.MailTo(context.FindAccount(bea)!, "Friend_Point").Sender = "Ann");
        // After the restart the letter has to come from what the server has kept, and its sender
        // with it.
        RestartServer();
        LogIn("bea");
        Assert.Contains(Letters(), static it => it.Sender == "Ann");
    }
}
