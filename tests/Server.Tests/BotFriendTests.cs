using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Bots as friends: their requests, their letters, and the invited ones.</summary>
public sealed class BotFriendTests : BotTest
{
    [Theory]
    [InlineData(0, 3)]
    [InlineData(20, 1)]
    [InlineData(21, 0)]
    public void Bots_ask_for_friendship_while_the_player_has_few_friends(int friends, int asked)
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        me.Data.Name = "Ada";
        me.Friends.AddRange(Enumerable.Range(0, friends).Select(static it => $"{it}"));
        foreach (var pilot in accounts.All().Where(static it => it.PilotID > 0))
            for (int visits = 0; visits < 40; visits++)
                BotSocialAnswers.Live(new RequestContext(accounts, pilot, Now), new Random(visits));
        Assert.Equal(asked, me.Asked.Count);
    }

    [Fact]
    public void Friends_send_some_letters_within_a_few_days_but_not_too_many()
    {
        LogInWithFriends();
        var mails = new HashSet<string>();
        for (int day = 0; day < 6; day++)
        {
            int days = day;
            Server.Clock = () => Now.AddDays(days).AddMinutes(20);
            for (int i = 0; i < 40; i++)
                Ask<S2C_ServerTime>(new C2S_ServerTime());
            foreach (var it in Ask<S2C_MailList>(new C2S_MailList())!.MailList.Where(static it => it.Sender.Length > 0))
                mails.Add(it.MailID);
        }
        Assert.InRange(mails.Count, 3, 5 * 6);
    }

    [Fact]
    public void Friends_send_one_letter_a_day_also_to_a_player_who_deletes_them()
    {
        var (accounts, me, friend) = Befriend();
        for (int day = 0; day < 2; day++)
        {
            int got = 0;
            for (int visits = 0; visits < 20; visits++)
            {
                BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(visits));
                got += me.Mails.Count;
                me.Mails.Clear();
            }
            Assert.Equal(1, got);
        }
    }

    // The mail box would fill with points that nobody can take, and its red dot would never go.
    [Theory]
    [InlineData(0, true)]
    [InlineData(6000, false)]
    public void Friends_send_no_points_to_a_player_who_has_plenty(int held, bool getsPoints)
    {
        var (accounts, me, friend) = Befriend();
        me.Data.SocialPoint = held;
        for (int day = 0; day < 100; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        Assert.Equal(getsPoints, me.Mails.Exists(static it => it.MailType == "Friend_Point"));
        // No friend writes the same words twice in a row.
        string[] letters = [.. me.Mails.Where(static it => it.MailType == "GM_MSG").Select(static it => it.Message)];
        Assert.NotEmpty(letters);
        Assert.All(letters.Zip(letters.Skip(1)), static it => Assert.NotEqual(it.First, it.Second));
    }

    [Fact]
    public void An_invitation_brings_one_friend_a_day_and_each_gift_comes_once()
    {
        LogIn();
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 }));
        for (int i = 0; i < 3; i++)
            Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
        Assert.Equal(0, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
        Server.Clock = static () => Now.AddHours(2);
        Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
        Server.Clock = static () => Now.AddHours(4);
        Ask<S2C_ServerTime>(new C2S_ServerTime());
        Assert.Equal(1, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
        Assert.Single(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it => it is { MailType: "Friend_Invite", Sender.Length: > 0 }
        );
        // Another invitation on the same day brings nobody, one on the next day does.
        foreach (var (hours, followers) in new[] { (4, 1), (28, 2) })
        {
            Server.Clock = () => Now.AddHours(hours);
            Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
            Server.Clock = () => Now.AddHours(hours + 1);
            Ask<S2C_ServerTime>(new C2S_ServerTime());
            Assert.Equal(followers, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
            Assert.Equal(
                followers,
                Ask<S2C_MailList>(new C2S_MailList())!.MailList.Count(static it => it.MailType == "Friend_Invite")
            );
        }
        Assert.NotEmpty(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 })!.Rewarded);
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 }));
        Assert.Equal(nameof(Result.SE_AlreadyRewardedInvite), Box.Text);
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 2 }));
    }

    [Fact]
    public void A_player_who_names_an_inviter_asks_for_friendship_and_counts_once()
    {
        string inviter = LogInAs();
        string bea = LogInAs("bea");
        Assert.Null(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = bea }));
        Assert.Null(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = "nobody" }));
        var named = Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = inviter })!;
        Assert.Equal([inviter], named.AskingList!.Keys);
        LogIn();
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = false });
        LogIn("bea");
        Assert.NotNull(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = inviter }));
        LogIn();
        var lists = Ask<S2C_FriendList>(new C2S_FriendList())!;
        Assert.Equal((1, bea), (lists.InviteCount, lists.AskedList!.Single()._id));
    }
}
