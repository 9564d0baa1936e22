/*
 * Checks what bots say in the channel, to friends, in guild chats, in letters and in the news of
 * rare finds. Most tests log in through the server, move its clock with SetClock and then ask what
 * has been said by that time; others run Bots.Live or BotSocialAnswers.Live on the account store
 * for many simulated days. Now is the fixed start that the clock is set from, so later times are
 * given as distances from it and don't add up. Reading a chat uses up its unread lines, so the
 * order of reads matters in these tests.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The words of bots, in chats and in letters.</summary>
public sealed class BotChatTests : BotTest
{
    /// <summary>The lines in the channel that the player hasn't read yet.</summary>
    List<P_ChatData> ReadChannel() => Ask<S2C_ChatList>(new C2S_ChatList { Channel = true }).ChannelChatList;

    /// <summary>The lines of friends that the player hasn't read yet.</summary>
    List<P_ChatData> ReadFriends() => Ask<S2C_ChatList>(new C2S_ChatList { Friend = true }).FriendChatList;

    /// <summary>
    /// Single throws for an empty list and for a second entry, so a caller checks with it that
    /// there is exactly one friend.
    /// </summary>
    P_UserSimpleData OnlyFriend() => Ask<S2C_FriendList>(new C2S_FriendList()).FriendList!.Single();

    /// <summary>
    /// Sorting by date must not change the order of the IDs. OrderBy keeps lines of the same date
    /// as they came, so equal dates do no harm.
    /// </summary>
    [Fact]
    public void Lines_in_the_channel_stand_in_the_order_of_their_dates()
    {
        LogIn();
        var heard = ReadChannel();
        // Two empty lists would be equal too, and the comparison below would then prove nothing.
        Assert.NotEmpty(heard);
        Assert.Equal(heard.OrderBy(static it => it.Date).Select(static it => it.ID), heard.Select(static it => it.ID));
    }

    [Fact]
    public void Bots_answer_a_line_in_the_channel_after_a_while()
    {
        LogIn();
        TakeName("Ada");
        // Uses up the lines that are there from the login, so that the next reads show only what
        // comes after the question.
        ReadChannel();
        AssertAccepted(new C2S_ChannelChat { Chat = "Is anybody there?" });
        // Neither an answer nor the player's own line may be waiting yet.
        Assert.Empty(ReadChannel());
        SetClock(Now.AddMinutes(12));
        Assert.NotEmpty(ReadChannel());
    }

    /// <summary>Asks a bot to be a friend, and lets it accept.</summary>
    string BefriendBot()
    {
        LogIn();
        TakeName("Ada");
        string bot = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList[0]._id;
        AssertAccepted(new C2S_AskFriend { UserID = bot });
        // Setting the clock only makes the acceptance due. The request after it gives the server
        // an occasion to let the bot act; the time that it asks for isn't used. Tests that go on
        // from here start at minute 12.
        SetClock(Now.AddMinutes(12));
        AssertAccepted(new C2S_ServerTime());
        return bot;
    }

    [Fact]
    public void A_bot_accepts_friendship_after_a_while_and_says_thanks()
    {
        string bot = BefriendBot();
        Assert.Equal(bot, OnlyFriend()._id);
        // BefriendBot doesn't read the chat of friends, so the thanks are still unread here, and
        // Single allows no other line beside them.
        var thanks = ReadFriends().Single();
        Assert.Equal(bot, thanks.SendUserID);
        Assert.Equal(Hub.UserID, thanks.RecvUserID);
    }

    [Fact]
    public void A_bot_that_answers_a_friend_was_seen_then()
    {
        string bot = BefriendBot();
        AssertAccepted(new C2S_FriendChat { UserID = bot, Chat = "Shall we fly?" });
        SetClock(Now.AddMinutes(30));
        // The thanks for the friendship are unread too and come first, so the answer is the last
        // line.
        var answer = ReadFriends()[^1];
        Assert.Equal(bot, answer.SendUserID);
        // The list of friends must show the bot as present at the very moment of its line, or it
        // would seem to write while it was away.
        Assert.Equal(answer.Date, OnlyFriend().LoginDate);
    }

    /// <summary>
    /// The answer must bear the date when it was due, not the date when the player came back. The
    /// question is asked at minute 12 and read a day later, yet the date has to lie between minutes
    /// 12 and 22.
    /// </summary>
    [Fact]
    public void A_bot_answers_a_friend_in_time_though_the_player_has_gone()
    {
        string bot = BefriendBot();
        AssertAccepted(new C2S_FriendChat { UserID = bot, Chat = "Shall we fly?" });
        SetClock(Now.AddDays(1));
        LogIn();
        var answer = ReadFriends()[^1];
        Assert.Equal(bot, answer.SendUserID);
        Assert.InRange(answer.Date, Now.AddMinutes(12), Now.AddMinutes(22));
    }

    [Fact]
    public void A_bot_that_was_deleted_as_a_friend_can_become_one_again()
    {
        string bot = BefriendBot();
        // Its answer to this line is still to come.
        AssertAccepted(new C2S_FriendChat { UserID = bot, Chat = "Shall we fly?" });
        // Friendship ends while the answer is pending, and the new request follows at once. By
        // minute 30 the bot must have accepted again, with one entry in the list and not two.
        AssertAccepted(new C2S_DeleteFriend { UserID = bot });
        AssertAccepted(new C2S_AskFriend { UserID = bot });
        SetClock(Now.AddMinutes(30));
        AssertAccepted(new C2S_ServerTime());
        Assert.Equal(bot, OnlyFriend()._id);
    }

    [Fact]
    public void Bots_answer_in_the_chat_of_their_guild_within_a_minute()
    {
        LogIn();
        // A guild that takes members at once is needed, since the player must belong to it for the
        // requests that follow.
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        string[] members = [.. Ask<S2C_GuildMember>(new C2S_GuildMember()).Member.Select(static it => it._id)];
        // The last line of the reply is the player's own. Its ID is the mark after which the
        // answers are fetched below, so the question itself isn't counted among them.
        long said = Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = "Is anybody there?" }).ChatList[^1].ID;
        SetClock(Now.AddMinutes(1));
        var answers = Ask<S2C_GuildChatList>(new C2S_GuildChatList { ChatID = said }).ChatList;
        Assert.InRange(answers.Count, 1, 2);
        // The list of members includes the player, who is taken out here, so that only another
        // member counts as the one who answered.
        Assert.All(answers, it => Assert.Contains(it.SendUser!._id, members.Except([Hub.UserID!])));
    }

    [Fact]
    public void Bots_do_not_repeat_what_was_said_lately()
    {
        // The player logs in on six days without reading, so the lines gather and one read at the
        // end brings them together.
        for (int day = 0; day < 6; day++)
        {
            SetClock(Now.AddDays(day));
            LogIn();
        }
        string[] said = [.. ReadChannel().Select(static it => it.Chat)];
        // With fewer than 20 lines, the loop below would have little to compare.
        Assert.InRange(said.Length, 20, 50);
        const int Lately = 10;
        for (int i = Lately; i < said.Length; i++)
            Assert.DoesNotContain(said[i], said[(i - Lately)..i]);
    }

    [Fact]
    public void Bots_talk_of_many_things_in_the_chat_of_their_guild()
    {
        // The constructor of BotTest loads only the talk of pilots, so the talk of guilds has to
        // be loaded before the bots live.
        Tables.strGuildTalk.Init("US");
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        for (int day = 0; day < 30; day++)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        // OfType drops the null of accounts without a guild. The guild with the most members is
        // taken.
        var guild = accounts.All().Select(static it => it.Guild).OfType<Guild>().MaxBy(static it => it.Members.Count)!;
        Assert.InRange(guild.Chat.DistinctBy(static it => it.Chat).Count(), 30, 50);
    }

    [Fact]
    public void New_friends_greet_the_player_with_different_words()
    {
        LogInWithFriends();
        SetClock(Now.AddMinutes(20));
        AssertAccepted(new C2S_ServerTime());
        var greetings = ReadFriends();
        // Five bots were asked, but three greetings are enough, so the test doesn't depend on each
        // bot having written by minute 20.
        Assert.InRange(greetings.Count, 3, 5);
        Assert.Distinct(greetings.Select(static it => it.Chat));
    }

    /// <summary>
    /// Letters and lines must be turned into words when they are shown, not when they are written.
    /// The bots write while the English table is loaded; then the table is exchanged, and the same
    /// letter and line must come out with "KR " before them.
    /// </summary>
    [Fact]
    public void Words_of_bots_appear_in_the_language_that_was_chosen_since()
    {
        var (accounts, me, friend) = Befriend();
        // The day is the seed, so each run of the test is the same. Forty days have to bring at
        // least one letter and one line, as Told takes the first of each.
        for (int day = 0; day < 40; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        // Has to be collected before Forget. The set serves as the list of allowed words and then
        // as the keys of the new table.
        var english = Tables.strPilotTalk.dic.Values.Select(static it => it.name).ToHashSet();
        Assert.All(Told(), it => Assert.Contains(it, english));
        Tables.strPilotTalk.Forget();
        Tables.strPilotTalk.Init("KR", english.ToDictionary(static it => it, static it => "KR " + it));
        Assert.All(Told(), static it => Assert.StartsWith("KR ", it));

        // A function and not a stored list, so that each call looks the words up again in the
        // table of that moment.
        IEnumerable<string> Told() =>
            [
                MailText.Message(me.Mails.First(static it => it.MailType == "GM_MSG")),
                UIChattingListData.Of(friend.Lines[0], inConversation: false).Message,
            ];
    }

    /// <summary>The news in the chat since the last call.</summary>
    List<P_ChatData> Hear()
    {
        // The news are taken from the table of chats, not from the reply, so the request is sent
        // only for its effect. The table then gets a new list instead of being cleared, because
        // clearing would also empty the list that is returned.
        AssertAccepted(new C2S_ChatList());
        var news = Tables.dataChat.SystemChatMessage;
        Tables.dataChat.SystemChatMessage = [];
        return news;
    }

    /// <summary>
    /// Prepares an account that hears the news of rare finds and has crystals for many cases. An
    /// account without this, such as the newcomer below, hears none.
    /// </summary>
    static void KnowTheShop(RequestContext context)
    {
        context.Data.Name = "Ada";
        context.Data.Level = 20;
        context.Data.Cash = 50_000;
    }

    [Fact]
    public void Rare_finds_of_bots_are_announced_once_and_not_too_often()
    {
        const int Days = 12;
        Prepare(KnowTheShop);
        var told = new List<P_ChatData>();
        for (int day = 0; day < Days; day++)
        {
            var now = Now.AddDays(day);
            SetClock(now);
            LogIn();
            var news = Hear();
            // A login brings only news of the last 24 hours, and none from the future.
            Assert.All(news, it => Assert.InRange(now - it.Date, TimeSpan.Zero, TimeSpan.FromDays(1)));
            told.AddRange(news);
        }
        // Over 12 days that is 4 to 48 pieces of news. Distinct IDs then show that none was told
        // on two days.
        Assert.InRange(told.Count, 4, 4 * Days);
        Assert.Distinct(told.Select(static it => it.ID));
    }

    [Fact]
    public void A_rare_find_of_a_player_is_announced_but_not_to_players_who_do_not_know_the_shop_yet()
    {
        Prepare(KnowTheShop);
        LogIn();
        string finder = Hub.userData._id;
        OpenCasesUntilOneIsRare();
        // The news were heard just before the last purchase, so the first one now must be about
        // the player's own find.
        Assert.Equal(finder, Hear()[0].SendUserID);
        LogIn("newcomer");
        Assert.Empty(Hear());
    }

    /// <summary>
    /// Buys ten cases at a time, an hour later in each round, until RareFindNews.IsRare holds for
    /// one of the rewards. It returns with the news of that purchase still unheard, which the
    /// caller relies on.
    /// </summary>
    void OpenCasesUntilOneIsRare()
    {
        var ten = new C2S_BuyShop { RecordID = $"{Ids.PilotCase}", Count = 10 };
        List<P_RewardedData> found;
        int hour = 1;
        do
        {
            SetClock(Now.AddHours(hour++));
            // News about others come first.
            Hear();
            found = Ask<S2C_BuyShop>(ten).RewardedList;
        } while (!found.Exists(static it => RareFindNews.IsRare(it.Type, Utility.ToId(it.RecordID))));
    }
}
