namespace Vimra.Game.Tests;

/// <summary>The lines and marks of the chat that the client keeps.</summary>
public sealed class ChatTests : NetTest
{
    const string Me = "me";

    static CHAT_DATA_LIST chat => PLAY_DATA.ins.dataChat;

    public ChatTests()
    {
        Hub.userData._id = Hub.UserID = Me;
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "ann", Name = "Ann" }] });
    }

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
        chat.AddChannelLines([.. Enumerable.Range(1, 700).Select(static it => Line(it, "somebody", ""))]);
        Assert.Equal(500, chat.ChannelChatList.Count);
        Assert.Equal(700, chat.ChannelChatList[0].ID);
    }

    [Theory]
    // The cases give what the server tells of the last line, the line that the player has read, and whether there is something
    // new.
    [InlineData("ann_5", 0, true)]
    [InlineData("ann_5", 5, false)]
    [InlineData("me_5", 0, false)]
    [InlineData("5", 0, false)]
    [InlineData("ann_", 0, false)]
    [InlineData("_", 0, false)]
    public void A_friend_is_unread_only_if_the_last_line_is_new_and_from_the_friend(string last, long read, bool isNew)
    {
        if (read > 0)
        {
            chat.AddFriendLines([Line(read, "ann")]);
            chat.MarkRead("ann");
        }
        chat.Set_ReceiveList(
            new S2C_ChatList { FriendLastChatIDList = { ["ann"] = last, ["stranger"] = "stranger_9" } }
        );
        Assert.Equal(isNew, chat.IsUnread("ann"));
        Assert.Equal(isNew, chat.IsAnyUnread);
        Assert.False(chat.IsUnread("stranger"));
    }

    [Fact]
    public void Lines_that_come_before_a_friendship_is_known_appear_after_it()
    {
        chat.Set_ReceiveList(new S2C_ChatList { FriendChatList = [Line(1, "bea"), Line(2, "cleo")] });
        Assert.Empty(chat.FriendAllChatList);
        Assert.Equal(["cleo", "bea"], Json.Read<C2S_CheckFriend>(Server.Last.Body!).UserIDList);
        Server.Agree(new S2C_CheckFriend { FriendList = [new() { _id = "bea", Name = "Bea" }] });
        Step();
        Assert.Equal("bea", chat.FriendAllChatList.Single().SendUserID);
        Assert.Equal(["bea"], PLAY_DATA.ins.dataFriend.newFriendList);
        Assert.Equal("bea", Hub.GetFriendNAMEtoID("Bea"));
        Assert.True(chat.IsUnread("bea"));
        // Nothing stays of the other friend.
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "cleo", Name = "Cleo" }] });
        Assert.Single(chat.FriendAllChatList);
        // A player who is no friend any more doesn't wait for an answer.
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

    [Fact]
    public void The_chat_of_one_guild_is_not_taken_along_to_another()
    {
        var talk = new GuildChatLog();
        talk.Enter("gulls");
        talk.Add(
            "gulls",
            [.. Enumerable.Range(1, 700).Select(static it => new P_GdChatData { ID = it, Chat = "old" })]
        );
        int version = talk.Version;
        talk.Add("gulls", [new P_GdChatData { ID = 701 }]);
        Assert.Equal(701, talk.Last);
        Assert.True(talk.Version > version);
        talk.Enter("terns");
        // The first guild's answer comes late; the lines of the second begin at 1 again.
        talk.Add("gulls", [new P_GdChatData { ID = 702 }]);
        talk.Add("terns", [new P_GdChatData { ID = 1, Chat = "new" }]);
        Assert.Equal("new", talk.Lines.Single().Chat);
    }
}
