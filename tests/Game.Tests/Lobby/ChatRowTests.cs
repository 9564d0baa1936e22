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
    // The cases give the sender, the receiver, and whether the line stands in their own conversation. Then the name that is
    // shown, whether it is that of a friend, and whether only the player can read the line.
    [InlineData("cleo", "", false, "CLEO", false, false)]
    [InlineData("bea", "", false, "Bea", true, false)]
    [InlineData("me", "", false, "Ada", false, false)]
    [InlineData("bea", "me", false, "Bea", true, true)]
    [InlineData("bea", "me", true, "Bea", true, false)]
    [InlineData("me", "bea", false, "Ada > Bea", false, true)]
    [InlineData("me", "bea", true, "Ada", false, false)]
    public void Lines_show_whether_they_come_from_a_friend_and_whether_they_are_private(
        string from,
        string to,
        bool inConversation,
        string name,
        bool isFriend,
        bool isPrivate
    )
    {
        var row = UIChattingListData.Of(Line(from, to), inConversation);
        Assert.Equal(name, row.Name);
        Assert.Equal(isFriend, row.IsFriend);
        Assert.Equal(isPrivate, row.IsPrivate);
        Assert.Equal("<b>{0}</b>", row.Message);
        Assert.Equal(from == "me", row.Type == UIChattingListData.ChatCellType.Me);
    }

    [Theory]
    [InlineData("SM_Known:Ada {1}", "Ada {1} has joined")]
    [InlineData("SM_Known:", " has joined")]
    [InlineData("no key at all", "no key at all")]
    [InlineData(":", ":")]
    public void The_guilds_own_news_never_break(string chat, string told)
    {
        Text.Strings = static key => key == "SM_Known" ? "{0} has joined" : key;
        Assert.Equal(told, UIChattingListData.Of(new P_GdChatData { Chat = chat }, true).Message);
    }
}
