/*
 * Checks how raw chat lines become rows: the name shown, the marks for friends and private lines,
 * the look and the text. The constructor makes the reader Ada, with the id "me" and Bea as a
 * friend, so "cleo" stands for a stranger. Each test passes a line to UIChattingListData.Of, along
 * with whether its conversation is open, and reads the row that comes back.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Lines of the chat, as the player who reads them sees them.</summary>
public sealed class ChatRowTests : PopupTest
{
    static readonly DateTime Noon = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    public ChatRowTests()
    {
        Hub.userData._id = "me";
        Hub.userData.Name = "Ada";
        Hub.UserID = "me";
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "bea", Name = "Bea" }] });
    }

    /// <summary>
    /// A public line brings its sender's name in capitals, while a private one has no SendUser at
    /// all. So "Bea" instead of "BEA" shows that the friend list wins, and "CLEO" that a stranger's
    /// name comes from the line.
    /// </summary>
    static P_ChatData Line(string from, string to = "") =>
        new()
        {
            ID = 1,
            SendUserID = from,
            RecvUserID = to,
            SendUser = to.Length > 0 ? null : new P_UserSimpleData { _id = from, Name = from.ToUpperInvariant() },
            Chat = "<b>{0}</b>",
            Date = Noon,
        };

    [Theory]
    [InlineData("cleo", "", false, "CLEO")]
    [InlineData("bea", "", false, "Bea")]
    [InlineData("me", "", false, "Ada")]
    [InlineData("bea", "me", false, "Bea")]
    [InlineData("bea", "me", true, "Bea")]
    [InlineData("me", "bea", false, "Ada > Bea")]
    [InlineData("me", "bea", true, "Ada")]
    public void A_line_names_its_sender_and_whom_the_player_has_written_to_unless_their_conversation_is_open(
        string from,
        string to,
        bool inConversation,
        string name
    ) => Assert.Equal(name, UIChattingListData.Of(Line(from, to), inConversation).Name);

    [Theory]
    [InlineData("cleo", "", false)]
    [InlineData("bea", "", true)]
    [InlineData("me", "", false)]
    [InlineData("bea", "me", true)]
    [InlineData("me", "bea", false)]
    public void Lines_of_friends_are_marked(string from, string to, bool isMarked)
    {
        Assert.Equal(isMarked, UIChattingListData.Of(Line(from, to), inConversation: false).IsFriend);
        Assert.Equal(isMarked, UIChattingListData.Of(Line(from, to), inConversation: true).IsFriend);
    }

    /// <summary>
    /// A mark needs both a receiver and a page with mixed lines; within the open conversation it is
    /// left out.
    /// </summary>
    [Theory]
    [InlineData("cleo", "", false)]
    [InlineData("me", "", false)]
    [InlineData("bea", "me", true)]
    [InlineData("me", "bea", true)]
    public void Private_lines_are_marked_only_among_those_of_others(string from, string to, bool isPrivate)
    {
        Assert.Equal(isPrivate, UIChattingListData.Of(Line(from, to), inConversation: false).IsPrivate);
        Assert.False(UIChattingListData.Of(Line(from, to), inConversation: true).IsPrivate);
    }

    [Theory]
    [InlineData("me", UIChattingListData.ChatCellType.Me)]
    [InlineData("bea", UIChattingListData.ChatCellType.Other)]
    public void The_players_own_lines_have_a_look_of_their_own(string from, UIChattingListData.ChatCellType type) =>
        Assert.Equal(type, UIChattingListData.Of(Line(from), inConversation: false).Type);

    /// <summary>
    /// Tags and placeholders in a player's line must come through unchanged, so the text may not be
    /// used as a format.
    /// </summary>
    [Fact]
    public void Lines_are_shown_as_they_were_written() =>
        Assert.Equal("<b>{0}</b>", UIChattingListData.Of(Line("bea"), inConversation: false).Message);

    /// <summary>
    /// The part before the colon is a key and the rest fills its text. Braces in the filling stay
    /// as they are, and an empty filling is allowed.
    /// </summary>
    [Theory]
    [InlineData("SM_Known:Ada {1}", "Ada {1} has joined")]
    [InlineData("SM_Known:", " has joined")]
    [InlineData("no key at all", "no key at all")]
    [InlineData(":", ":")]
    public void News_of_the_guild_fill_a_known_text_and_others_stay_as_they_came(string chat, string told)
    {
        // Unknown keys return themselves, which is how news without a known text can be recognised
        // and shown as it came.
        Text.Strings = static key => key == "SM_Known" ? "{0} has joined" : key;
        Assert.Equal(told, UIChattingListData.Of(new P_GdChatData { Chat = chat }, inConversation: true).Message);
    }
}
