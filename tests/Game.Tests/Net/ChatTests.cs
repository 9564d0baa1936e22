/*
 * Checks which chat lines the client keeps, in what order, and which friends count as unread. Most
 * tests feed lines or a friend's last line into the shared PLAY_DATA chat and read its list and
 * marks back. Lines of unknown players go a longer way: they lead to a question to the server, and
 * its answer decides whose lines appear. The last tests use a GuildChatLog of their own, which has
 * to enter a guild before it is given that guild's lines.
 */
namespace Vimra.Game.Tests;

/// <summary>The lines and marks of the chat that the client keeps.</summary>
public sealed class ChatTests : NetTest
{
    const string Me = "me";

    static CHAT_DATA_LIST chat => PLAY_DATA.ins.dataChat;

    public ChatTests()
    {
        // The player's id has to be known first, since the chat tells own lines from a friend's by
        // it. Ann is the one friend at the start, so any other id in these tests is a stranger
        // until a later answer.
        Hub.userData._id = Hub.UserID = Me;
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "ann", Name = "Ann" }] });
    }

    /// <summary>
    /// The date grows by a minute with each id, so sorting by date and sorting by id give the same
    /// order. Without a receiver the line goes to the player.
    /// </summary>
    static P_ChatData Line(long id, string from, string to = Me) =>
        new()
        {
            ID = id,
            SendUserID = from,
            RecvUserID = to,
            Chat = $"{id}",
            Date = new DateTime(2030, 1, 1).AddMinutes(id),
        };

    [Fact]
    public void A_line_that_comes_again_stands_there_once_and_the_newest_comes_first()
    {
        chat.AddFriendLines([Line(2, "ann"), Line(1, Me, "ann")]);
        chat.AddFriendLines([Line(1, Me, "ann"), Line(3, "ann")]);
        Assert.Equal([3, 2, 1], chat.FriendAllChatList.Select(static it => it.ID));
    }

    [Fact]
    public void Of_a_channel_only_the_last_lines_are_kept()
    {
        chat.AddChannelLines([.. Enumerable.Range(1, 700).Select(static it => Line(it, "somebody", ""))]);
        Assert.Equal(500, chat.ChannelChatList.Count);
        Assert.Equal(700, chat.ChannelChatList[0].ID);
    }

    /// <summary>Takes the writer and the number of a friend's last line, as the server tells them.</summary>
    static void TakeLastLine(string friend, string line) =>
        chat.Set_ReceiveList(new S2C_ChatList { FriendLastChatIDList = { [friend] = line } });

    [Fact]
    public void A_friend_whose_last_line_is_new_is_unread()
    {
        TakeLastLine("ann", "ann_5");
        Assert.True(chat.IsUnread("ann"));
        Assert.True(chat.IsAnyUnread);
    }

    [Fact]
    public void A_friend_whose_last_line_was_read_is_not_unread()
    {
        chat.AddFriendLines([Line(5, "ann")]);
        chat.MarkRead("ann");
        TakeLastLine("ann", "ann_5");
        Assert.False(chat.IsUnread("ann"));
        Assert.False(chat.IsAnyUnread);
    }

    /// <summary>
    /// After the player's own line come a text without a writer, one without a number, one with
    /// neither, and a well-formed one from somebody who isn't a friend.
    /// </summary>
    [Theory]
    [InlineData("ann", "me_5")] // the player has written last
    [InlineData("ann", "5")]
    [InlineData("ann", "ann_")]
    [InlineData("ann", "_")]
    [InlineData("stranger", "stranger_9")]
    public void Nothing_else_counts_as_an_unread_line(string friend, string line)
    {
        TakeLastLine(friend, line);
        Assert.False(chat.IsUnread(friend));
        Assert.False(chat.IsAnyUnread);
    }

    /// <summary>Takes lines of two players who aren't known as friends yet.</summary>
    void HearFromStrangers() =>
        chat.Set_ReceiveList(new S2C_ChatList { FriendChatList = [Line(1, "bea"), Line(2, "cleo")] });

    /// <summary>Lets the server tell that only Bea is a friend by now.</summary>
    void AgreeToBea()
    {
        // Answers the question that HearFromStrangers has caused, so it has to come after it. Cleo
        // is missing from the answer, which means that she is no friend.
        Server.Agree(new S2C_CheckFriend { FriendList = [new() { _id = "bea", Name = "Bea" }] });
        Step();
    }

    [Fact]
    public void Lines_of_unknown_players_ask_whether_they_are_friends()
    {
        HearFromStrangers();
        Assert.Empty(chat.FriendAllChatList);
        Assert.Equal(["cleo", "bea"], Server.Asked<C2S_CheckFriend>()!.UserIDList);
    }

    [Fact]
    public void Lines_that_come_before_a_friendship_is_known_appear_after_it()
    {
        HearFromStrangers();
        AgreeToBea();
        Assert.Equal("bea", Assert.Single(chat.FriendAllChatList).SendUserID);
        Assert.True(chat.IsUnread("bea"));
        // The answer also has to enter Bea as a new friend, and her name has to lead to her id.
        Assert.Equal(["bea"], PLAY_DATA.ins.dataFriend.newFriendList);
        Assert.Equal("bea", Hub.GetFriendNAMEtoID("Bea"));
    }

    [Fact]
    public void Nothing_stays_of_the_lines_of_a_player_who_was_no_friend()
    {
        HearFromStrangers();
        AgreeToBea();
        // Cleo becomes a friend later, and Bea is none any more.
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "cleo", Name = "Cleo" }] });
        Assert.Single(chat.FriendAllChatList);
        // Had Cleo's line been held back after the answer, it would turn up now that she is a
        // friend, and she would be unread.
        Assert.False(chat.IsAnyUnread);
    }

    [Fact]
    public void The_end_of_a_friendship_removes_its_lines()
    {
        chat.AddFriendLines([Line(4, "ann")]);
        chat.MarkRead("ann");
        Hub.SendDeleteFriend("ann");
        Server.Agree(new S2C_DeleteFriend { UserID = "ann", FriendList = [] });
        Step();
        Assert.Empty(chat.FriendAllChatList);
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "ann", Name = "Ann" }] });
        chat.AddFriendLines([Line(3, "ann")]);
        Assert.True(chat.IsUnread("ann"));
    }

    /// <summary>Enters a guild with many lines.</summary>
    static GuildChatLog EnterGulls()
    {
        var log = new GuildChatLog();
        log.Enter("gulls");
        log.Add("gulls", [.. Enumerable.Range(1, 700).Select(static it => new P_GdChatData { ID = it, Chat = "old" })]);
        return log;
    }

    [Fact]
    public void A_new_line_of_the_guild_is_told_to_the_screen()
    {
        var log = EnterGulls();
        int version = log.Version;
        log.Add("gulls", [new P_GdChatData { ID = 701 }]);
        Assert.Equal(701, log.Last);
        Assert.True(log.Version > version);
    }

    [Fact]
    public void The_chat_of_one_guild_is_not_taken_along_to_another()
    {
        var log = EnterGulls();
        log.Enter("terns");
        // The first guild's answer comes late; the lines of the second begin at 1 again.
        log.Add("gulls", [new P_GdChatData { ID = 702 }]);
        log.Add("terns", [new P_GdChatData { ID = 1, Chat = "new" }]);
        Assert.Equal("new", Assert.Single(log.Lines).Chat);
    }
}
