using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The words of bots, in chats and in letters.</summary>
public sealed class BotChatTests : BotTest
{
    [Fact]
    public void Bots_answer_in_the_chat_after_a_while_and_accept_friendship()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        var heard = Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList;
        Assert.NotEmpty(heard);
        Assert.Equal(heard.OrderBy(static it => it.Date).Select(static it => it.ID), heard.Select(static it => it.ID));
        Ask<S2C_ChannelChat>(new C2S_ChannelChat { Chat = "Is anybody there?" });
        Assert.Empty(Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList);

        var stranger = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList[0];
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = stranger._id });
        Server.Clock = static () => Now.AddMinutes(12);
        Assert.NotEmpty(Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList);
        Assert.Equal(stranger._id, Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!.Single()._id);
        var thanks = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList.Single();
        Assert.Equal((stranger._id, Hub.UserID), (thanks.SendUserID, thanks.RecvUserID));

        Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = stranger._id, Chat = "Shall we fly?" });
        Server.Clock = static () => Now.AddMinutes(30);
        var answer = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList;
        Assert.Equal(stranger._id, answer[^1].SendUserID);
        Assert.Equal(answer[^1].Date, Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!.Single().LoginDate);
    }

    [Fact]
    public void Bots_answer_in_the_chat_of_their_guild_within_a_minute()
    {
        LogIn();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        string[] members = [.. Ask<S2C_GuildMember>(new C2S_GuildMember())!.Member.Select(static it => it._id)];
        long said = Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = "Is anybody there?" })!.ChatList[^1].ID;
        Server.Clock = static () => Now.AddMinutes(1);
        var answers = Ask<S2C_GuildChatList>(new C2S_GuildChatList { ChatID = said })!.ChatList;
        Assert.InRange(answers.Count, 1, 2);
        Assert.All(answers, it => Assert.Contains(it.SendUser!._id, members.Except([Hub.UserID!])));
    }

    [Fact]
    public void Bots_do_not_repeat_what_was_said_lately()
    {
        for (int day = 0; day < 6; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            LogIn();
        }
        string[] said =
        [
            .. Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList.Select(static it => it.Chat),
        ];
        Assert.InRange(said.Length, 20, 50);
        for (int i = 10; i < said.Length; i++)
            Assert.DoesNotContain(said[i], said[(i - 10)..i]);
    }

    [Fact]
    public void New_friends_greet_the_player_with_different_words()
    {
        LogInWithFriends();
        Server.Clock = static () => Now.AddMinutes(20);
        Ask<S2C_ServerTime>(new C2S_ServerTime());
        var greetings = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList;
        Assert.InRange(greetings.Count, 3, 5);
        Assert.Distinct(greetings.Select(static it => it.Chat));
    }

    [Fact]
    public void Words_of_bots_appear_in_the_language_that_was_chosen_since()
    {
        var (accounts, me, friend) = Befriend();
        for (int day = 0; day < 40; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        var english = Tables.strPilotTalk.dic.Values.Select(static it => it.name).ToHashSet();
        Assert.All(Told(), it => Assert.Contains(it, english));
        Tables.strPilotTalk.Forget();
        Tables.strPilotTalk.Init("KR", english.ToDictionary(static it => it, static it => "KR " + it));
        Assert.All(Told(), static it => Assert.StartsWith("KR ", it));

        IEnumerable<string> Told() =>
            [
                MailText.Message(me.Mails.First(static it => it.MailType == "GM_MSG")),
                UIChattingListData.Of(friend.Lines[0], inConversation: false).Message,
            ];
    }

    [Fact]
    public void Rare_finds_are_announced_once_and_not_too_often()
    {
        Prepare(static context => (context.Data.Level, context.Data.Cash, context.Data.Name) = (20, 50_000, "Ada"));
        var told = new List<P_ChatData>();
        for (int day = 0; day < 12; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            LogIn();
            Assert.All(Hear(), it => Assert.InRange(now - it.Date, TimeSpan.Zero, TimeSpan.FromDays(1)));
        }
        Assert.InRange(told.Count, 4, 12 * 4);
        Assert.Equal(told.Count, told.DistinctBy(static it => it.ID).Count());

        bool isRare = false;
        for (int hour = 1; !isRare; hour++)
        {
            var now = Now.AddDays(12).AddHours(hour);
            Server.Clock = () => now;
            Hear();
            var opened = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.PilotCase}", Count = 10 })!.RewardedList;
            isRare = opened.Exists(static it => RareFindNews.IsRare(it.Type, Utility.ToId(it.RecordID)));
        }
        string ada = Hub.userData._id;
        Assert.Equal(ada, Hear()[0].SendUserID);
        // News of rare finds isn't sent to players who don't know the shop yet.
        LogIn("newcomer");
        Assert.Empty(Hear());

        List<P_ChatData> Hear()
        {
            Ask<S2C_ChatList>(new C2S_ChatList());
            var news = Tables.dataChat.SystemChatMessage;
            Tables.dataChat.SystemChatMessage = [];
            told.AddRange(news);
            return news;
        }
    }
}
