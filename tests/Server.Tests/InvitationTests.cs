/*
 * Checks how invitations bring friends, when the gifts for them are paid, and how a player names
 * an inviter. The first tests are driven by the clock: InviteAt sends an invitation and moves the
 * time on, and Followers then reads how many have come. The later ones switch between two accounts
 * with LogIn and LogInAs; the latter returns the user ID that requests and friend lists work with.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Invitations of friends, which bots follow, and players who tell who has invited them.</summary>
public sealed class InvitationTests : BotTest
{
    /// <summary>Sends an invitation at a time, and lets those who follow one come within the next hours.</summary>
    void InviteAt(DateTime now)
    {
        SetClock(now);
        AssertAccepted(new C2S_InviteFriendCount());
        SetClock(now.AddHours(4));
        AssertAccepted(new C2S_ServerTime());
    }

    /// <summary>The number of friends who have followed an invitation. Each has also written a letter.</summary>
    int Followers()
    {
        int count = Ask<S2C_FriendList>(new C2S_FriendList()).InviteCount;
        // The server's count is matched with the letters that have a sender, so a friend who
        // counts without writing, or writes without counting, fails the test that asks.
        Assert.Equal(count, Letters().Count(static it => it is { MailType: "Friend_Invite", Sender.Length: > 0 }));
        return count;
    }

    [Fact]
    public void All_invitations_of_a_day_bring_one_friend_after_a_while()
    {
        LogIn();
        // Five invitations go out in this test, these three and two through InviteAt, and together
        // they bring one friend.
        for (int i = 0; i < 3; i++)
            AssertAccepted(new C2S_InviteFriendCount());
        Assert.Equal(0, Followers());
        InviteAt(Now.AddHours(2));
        Assert.Equal(1, Followers());
        InviteAt(Now.AddHours(6));
        Assert.Equal(1, Followers());
    }

    [Fact]
    public void An_invitation_on_the_next_day_brings_another_friend()
    {
        LogIn();
        InviteAt(Now);
        InviteAt(Now.AddDays(1));
        Assert.Equal(2, Followers());
    }

    [Fact]
    public void Friends_follow_one_after_the_other_however_often_the_server_starts()
    {
        for (int day = 0; day < 3; day++)
        {
            RestartServer();
            // Bots are switched on after each restart and before the login, so that they are there
            // when the invitation goes out.
            Server.HasBots = true;
            SetClock(Now.AddDays(day));
            LogIn();
            InviteAt(Now.AddDays(day));
        }
        // One friend follows in each of the three rounds, and they should be the three pilots with
        // the lowest PilotID above 0. Both lists are sorted by name, so the order of the letters
        // does not matter, but a pilot who came twice or was passed over shows.
        var pilots = OpenAccounts().All().Where(static it => it.PilotID > 0).OrderBy(static it => it.PilotID);
        Assert.Equal(
            pilots.Take(3).Select(static it => it.Data.Name).Order(),
            Letters().Where(static it => it.MailType == "Friend_Invite").Select(static it => it.Sender).Order()
        );
    }

    [Fact]
    public void The_gift_for_an_invited_friend_comes_once()
    {
        var gift = new C2S_InviteReward { ID = 1 };
        LogIn();
        // Nobody has followed yet. InviteAt then brings the one friend that gift 1 needs.
        AssertRefused(gift);
        InviteAt(Now);
        Assert.NotEmpty(Ask<S2C_InviteReward>(gift).Rewarded);
        AssertRefused(gift, Result.SE_AlreadyRewardedInvite);
        // The next gift is for more friends.
        AssertRefused(new C2S_InviteReward { ID = 2 });
    }

    [Fact]
    public void Nobody_is_invited_by_oneself_or_by_a_stranger()
    {
        string bea = LogInAs("bea");
        AssertRefused(new C2S_InviteFriend { Inviter = bea });
        AssertRefused(new C2S_InviteFriend { Inviter = "nobody" });
    }

    [Fact]
    public void A_player_who_names_an_inviter_asks_for_friendship()
    {
        string inviter = LogInAs();
        LogIn("bea");
        var reply = Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = inviter });
        Assert.Equal([inviter], reply.AskingList!.Keys);
    }

    [Fact]
    public void A_player_who_names_an_inviter_twice_counts_once()
    {
        string inviter = LogInAs();
        string bea = LogInAs("bea");
        var naming = new C2S_InviteFriend { Inviter = inviter };
        AssertAccepted(naming);
        LogIn();
        // Once the inviter has declined, the second naming is accepted and asks for friendship
        // anew. It shows in AskedList below, while InviteCount stays at 1.
        AssertAccepted(new C2S_AnswerFriend { UserID = bea, Accept = false });
        LogIn("bea");
        AssertAccepted(naming);
        LogIn();
        var lists = Ask<S2C_FriendList>(new C2S_FriendList());
        Assert.Equal(1, lists.InviteCount);
        Assert.Equal(bea, lists.AskedList!.Single()._id);
    }
}
