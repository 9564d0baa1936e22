/*
 * Checks who may write in the chats of channels, friends and guilds, how long a line may be, and
 * who gets to read it. The tests play several players through one client: each LogIn changes the
 * player who sends the requests after it, and LogIn without a name returns to the first one.
 * Reading is tested through the replies, which bring unread lines or those after a known ID.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The chats of channels, friends and guilds.</summary>
public sealed class ChatTests : GuildTest
{
    [Fact]
    public void Only_friends_talk_to_each_other()
    {
        // Bea logs in first, so that her account exists and her ID is known when the other player
        // asks her.
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        // The request alone isn't enough: until Bea has accepted it, lines are refused.
        AssertRefused(new C2S_FriendChat { UserID = bea, Chat = "Hello" });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        AssertAccepted(new C2S_FriendChat { UserID = me, Chat = "Hello" });
        LogIn();
        Assert.Equal("Hello", Ask<S2C_ChatList>(new C2S_ChatList { Friend = true }).FriendChatList.Single().Chat);
    }

    [Fact]
    public void Lines_in_the_chat_are_read_only_on_their_channel()
    {
        LogIn();
        AssertAccepted(new C2S_ChannelChat { Chat = "One" });
        AssertAccepted(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        AssertAccepted(new C2S_ChannelChat { Chat = "Two" });
        // All new players are on channel 1.
        LogIn("bea");
        Assert.Equal(["One"], Heard());
        AssertAccepted(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        Assert.Equal(["Two"], Heard());

        // Asks again at each call, for the channel that the player is on by then. Bea therefore
        // hears "One" before her change and only "Two" after it.
        IEnumerable<string> Heard() =>
            Ask<S2C_ChatList>(new C2S_ChatList { Channel = true }).ChannelChatList.Select(static it => it.Chat);
    }

    [Fact]
    public void Lines_in_the_chat_have_a_greatest_length()
    {
        LogIn();
        // The limit comes from the table, so the test follows it. A line of just that length is
        // accepted, and one more character is refused.
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        AssertAccepted(new C2S_ChannelChat { Chat = longest });
        AssertRefused(new C2S_ChannelChat { Chat = longest + "x" });
    }

    [Fact]
    public void Each_line_of_the_guilds_chat_reaches_all_members_once()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        // Each reply brings only the lines after the last one that the player knows.
        var first = Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = "Hello" }).ChatList.Single();
        // Sending the ID of the first line leaves that line out of the reply, so only the new one
        // comes back.
        var second = Ask<S2C_GuildChat>(new C2S_GuildChat { ChatID = first.ID, Mesg = "Who flies?" }).ChatList;
        Assert.Equal("Who flies?", second.Single().Chat);
        // After the restart the lines can only come from what was saved. The founder has read none
        // of them and sends no ID, so both must arrive, in the order in which they were written.
        RestartServer();
        LogIn();
        Assert.Equal(
            ["Hello", "Who flies?"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList()).ChatList.Select(static it => it.Chat)
        );
    }

    [Fact]
    public void A_line_in_the_guilds_chat_is_not_empty_and_has_a_greatest_length()
    {
        LogInRich();
        Found(SideType.LightSide);
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        // An empty line is refused here, and so is one that is a character too long, while the
        // longest line allowed goes through.
        AssertRefused(new C2S_GuildChat { Mesg = "" });
        AssertRefused(new C2S_GuildChat { Mesg = longest + "x" });
        AssertAccepted(new C2S_GuildChat { Mesg = longest });
    }
}
