/*
 * Checks how often bots ask for friendship and write to their friends, and where they stop. Most
 * tests take accounts from Befriend or the store and call BotSocialAnswers.Live for one bot, with
 * a date and a seeded Random, so a run can be repeated exactly. Others let Bots.Live move all bots
 * on, or send requests to a server. The tests then count what has reached the player's account.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Bots as friends: their requests and their letters.</summary>
public sealed class BotFriendTests : BotTest
{
    /// <summary>
    /// Friends and open requests together stop at 21: with 20 friends one bot may still ask, with
    /// 21 none. A player without friends gets three requests, however many bots try.
    /// </summary>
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
        // The numbers serve as made-up IDs of friends, since only their count matters here.
        me.Friends.AddRange(Enumerable.Range(0, friends).Select(static it => $"{it}"));
        // A PilotID above 0 marks a bot, so the player's own account is passed over. Each bot gets
        // 40 visits with different seeds, enough chances to go beyond the limit if there were
        // none.
        foreach (var pilot in accounts.All().Where(static it => it.PilotID > 0))
            for (int visits = 0; visits < 40; visits++)
                BotSocialAnswers.Live(new RequestContext(accounts, pilot, Now), new Random(visits));
        Assert.Equal(asked, me.Asked.Count);
    }

    [Fact]
    public void Friends_send_some_letters_within_a_few_days_but_not_too_many()
    {
        const int Days = 6;
        const int Friends = 5;
        LogInWithFriends();
        // A letter that stays in the box is seen again on later days, so the IDs are gathered in a
        // set and each letter counts once.
        var letters = new HashSet<string>();
        for (int day = 0; day < Days; day++)
        {
            SetClock(Now.AddDays(day).AddMinutes(20));
            // With each request, one of the bots may do something.
            for (int i = 0; i < 40; i++)
                AssertAccepted(new C2S_ServerTime());
            letters.UnionWith(Letters().Where(static it => it.Sender.Length > 0).Select(static it => it.MailID));
        }
        // The upper end is one letter a day from each friend, 5 * 6 = 30.
        Assert.InRange(letters.Count, 3, Friends * Days);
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
                // Twenty visits on one date must bring one letter in all. The box is emptied after
                // each visit, so the bot can't tell from the box that it has already written
                // today.
                BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(visits));
                got += me.Mails.Count;
                me.Mails.Clear();
            }
            Assert.Equal(1, got);
        }
    }

    [Fact]
    public void A_player_with_many_friends_does_not_get_many_letters()
    {
        const int Days = 30;
        var (accounts, me, _) = Befriend();
        var friends = accounts.All().FindAll(static it => it.PilotID > 0);
        // Makes all bots friends of the player, and the player the only friend of each, so that
        // they all have the same one to write to.
        me.Friends = friends.ConvertAll(static it => it.Data._id);
        friends.ForEach(it => it.Friends = [me.Data._id]);
        for (int day = 0; day < Days; day++)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        // At most 15 letters in 30 days, one every second day, no matter how many bots there are.
        // Gifts of points have another type and aren't counted.
        Assert.InRange(me.Mails.Count(static it => it.MailType == "GM_MSG" && it.Sender.Length > 0), 1, Days / 2);
    }

    /// <summary>The mail box would fill with points that nobody can take, and its red dot would never go.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(6000, false)]
    public void Friends_send_no_points_to_a_player_who_has_plenty(int held, bool getsPoints)
    {
        // Both cases run through the same days and seeds, so the points that the player holds make
        // the difference.
        var (accounts, me, friend) = Befriend();
        me.Data.SocialPoint = held;
        for (int day = 0; day < 100; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        Assert.Equal(getsPoints, me.Mails.Exists(static it => it.MailType == "Friend_Point"));
    }

    [Fact]
    public void No_friend_writes_the_same_words_twice_in_a_row()
    {
        var (accounts, me, friend) = Befriend();
        for (int day = 0; day < 100; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        string[] letters = [.. me.Mails.Where(static it => it.MailType == "GM_MSG").Select(static it => it.Message)];
        Assert.NotEmpty(letters);
        // Zipping the list with itself, moved by one, pairs neighbours: letters a, b, c give (a,
        // b) and (b, c). The same words may come again later, but not in the next letter.
        Assert.All(letters.Zip(letters.Skip(1)), static it => Assert.NotEqual(it.First, it.Second));
    }
}
