/*
 * Checks the chat page: where a typed line is sent, which lines each tab shows, how a partner is
 * found and how the channel is changed. Bea is the player's friend from the start. Tests open the
 * page with a chosen tab, type through Say or the input itself, and look at the request that
 * reaches the server. Answer plays the server's reply, after which the rows of the grid or the
 * open sheet must follow. The sheet for searching friends and the card about a player are taken
 * from the chat and tested without opening the page.
 */
namespace Vimra.Game.Tests;

/// <summary>The chat on the channel, with friends and in the guild.</summary>
public sealed class ChatPageTests : PageTest
{
    public ChatPageTests() =>
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "bea", Name = "Bea" }] });

    /// <summary>Opens a page of the chat, with a friend to talk to or none.</summary>
    UIChatting Open(UIChatting.TabType tab, string friend = "")
    {
        // The tab is stored in the shared chat data before the page is shown, since the page takes
        // it from there.
        Data.dataChat.curCattingTab = (int)tab;
        var chat = Page<UIChatting>("social/chat");
        chat.Show();
        if (friend != "")
        {
            // Choosing a friend asks the server for the earlier talk, which an empty list answers
            // here.
            chat.SelectFriend(friend);
            Answer(new S2C_ChatList());
        }
        // Requests from opening the page are forgotten, so that tests see just those that they
        // cause themselves.
        Server.Got.Clear();
        return chat;
    }

    /// <summary>
    /// Types a line without raising the input's change event, presses send and takes the step in
    /// which the request goes out.
    /// </summary>
    static void Say(UIChatting chat, string text)
    {
        chat.inputSend.SetQuietly(text);
        chat.ClickSend();
        Step();
    }

    /// <summary>
    /// On the ALL page a line goes to the channel even though a friend is chosen; the tab decides,
    /// not the partner.
    /// </summary>
    [Theory]
    [InlineData(UIChatting.TabType.CHANNEL, "", "C2S_ChannelChat")]
    [InlineData(UIChatting.TabType.ALL, "bea", "C2S_ChannelChat")]
    [InlineData(UIChatting.TabType.FRIEND, "bea", "C2S_FriendChat")]
    public void A_line_goes_where_the_open_page_says_and_comes_back_if_nobody_gets_it(
        UIChatting.TabType tab,
        string friend,
        string request
    )
    {
        var chat = Open(tab, friend);
        Say(chat, "Who flies?");
        Assert.Equal(request, Server.Last.Protocol);
        // The input is emptied as soon as the line is sent. When the server refuses, the text must
        // return, or the player would lose it.
        Assert.Equal("", chat.inputSend.Value);
        Server.Refuse("SE_Chat");
        Step(2);
        Assert.Equal("Who flies?", chat.inputSend.Value);
    }

    [Fact]
    public void A_line_on_the_page_of_friends_is_sent_to_the_chosen_one()
    {
        Say(Open(UIChatting.TabType.FRIEND, "bea"), "Who flies?");
        Assert.Equal("bea", Sent<C2S_FriendChat>().UserID);
    }

    [Fact]
    public void A_line_on_the_page_of_friends_is_not_sent_before_one_is_chosen()
    {
        // No friend is chosen, so a message explains what is missing and no request leaves.
        Say(Open(UIChatting.TabType.FRIEND), "Who flies?");
        Assert.Equal("SM_ChattingFriendChoiceNot", Told);
        Assert.Empty(Server.Got);
    }

    /// <summary>
    /// Dates grow with the ids, so the page with everything shows 3, 2, 1. The page of friends has
    /// only the talk with the chosen Bea, and Dora's line is missing there; the channel's page has
    /// no private lines.
    /// </summary>
    [Theory]
    [InlineData(UIChatting.TabType.CHANNEL, "to all")]
    [InlineData(UIChatting.TabType.FRIEND, "to Bea")]
    [InlineData(UIChatting.TabType.ALL, "from Dora", "to Bea", "to all")]
    public void Each_page_of_the_chat_has_its_own_lines_and_the_newest_comes_first(
        UIChatting.TabType tab,
        params string[] lines
    )
    {
        // This list replaces the one from the constructor, so that Dora counts as a friend too.
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [Friend("bea"), Friend("dora")] });
        Data.dataChat.AddChannelLines([Line(1, "", "to all")]);
        Data.dataChat.AddFriendLines([Line(2, "bea", "to Bea"), Line(3, "me", "from Dora", "dora")]);
        Data.dataChat.curCattingTab = (int)tab;
        var chat = Page<UIChatting>("social/chat");
        chat.Show();
        chat.SelectFriend("bea");
        Assert.Equal(lines, Shown());
        // Dora waits for an answer, but what the player types next is still meant for Bea.
        chat.Hide();
        chat.Show();
        Assert.Equal(lines, Shown());

        IEnumerable<string> Shown() => Rows<UIChattingListData>(chat.grid).Select(static it => it.Message);
        static P_UserSimpleData Friend(string id) => new() { _id = id, Name = id };
        // By default the player is the sender; Dora's line names her as the sender and the player
        // as the receiver.
        static P_ChatData Line(int id, string to, string text, string from = "me") =>
            new()
            {
                ID = id,
                SendUserID = from,
                RecvUserID = to,
                Chat = text,
                Date = new DateTime(2030, 1, 1).AddMinutes(id),
            };
    }

    [Fact]
    public void The_talk_of_a_guild_is_its_own_and_goes_on_where_it_was()
    {
        Data.SetGuildData(
            new()
            {
                GuildData = new() { GuildID = "1", Name = "Sea Gulls" },
            }
        );
        // This line of the channel must not turn up in the guild's talk, which the final check of
        // the rows would show.
        Data.dataChat.AddChannelLines([
            new()
            {
                ID = 1,
                SendUserID = "cleo",
                Chat = "to all",
            },
        ]);
        var chat = Page<UIChatting>("social/chat");
        // Coming back to the chat from the guild's window opens the talk of the guild.
        chat.Restore(new(BeforWindow.WindowsName.Lobby_Chat, BeforWindow.WindowsName.Lobby_Guild));
        // No line of the guild is known yet, so the request starts at 0.
        Assert.Equal(0, Sent<C2S_GuildChatList>().ChatID);
        Answer(new S2C_GuildChatList { ChatList = [Line(4, "first")] });
        chat.inputSend.SetQuietly("second");
        chat.ClickSend();
        var sent = Sent<C2S_GuildChat>();
        Assert.Equal(4, sent.ChatID);
        Assert.Equal("second", sent.Mesg);
        Answer(new S2C_GuildChat { ChatList = [Line(5, "second")] });
        Assert.Equal(["second", "first"], Rows<UIChattingListData>(chat.grid).Select(static it => it.Message));

        static P_GdChatData Line(int id, string text) =>
            new()
            {
                ID = id,
                Chat = text,
                SendUser = new() { _id = "bea" },
                Date = new DateTime(2030, 1, 1).AddMinutes(id),
            };
    }

    /// <summary>Searches among two friends, of whom Cleo was seen last.</summary>
    UIChattingFriendSelect SearchFriend(string typed)
    {
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [Friend("bea", day: 1), Friend("cleo", day: 2)] });
        var sheet = Make<UIChatting>("social/chat").friendSelect;
        sheet.Show();
        sheet.inputFriendName.SetQuietly(typed);
        sheet.ClickSearch();
        return sheet;

        static P_UserSimpleData Friend(string id, int day) =>
            new()
            {
                _id = id,
                Name = id,
                LoginDate = new(2030, 1, day),
            };
    }

    /// <summary>
    /// An empty search finds all friends, the one seen last first. Otherwise the name must match in
    /// full and in case: "be" and "Bea" both miss "bea", and the note that nobody was found
    /// appears.
    /// </summary>
    [Theory]
    [InlineData("", "cleo", "bea")]
    [InlineData("bea", "bea")]
    [InlineData("be")]
    [InlineData("Bea")]
    public void A_friend_to_talk_to_is_found_by_the_whole_name(string typed, params string[] found)
    {
        var sheet = SearchFriend(typed);
        Assert.Equal(found, Rows<FriendSelectListData>(sheet.grid).Select(static it => it.friendData._id));
        Assert.Equal(found.Length == 0, sheet.txtNotFound.IsActive);
    }

    [Fact]
    public void A_press_on_a_friend_chooses_whom_to_talk_to()
    {
        var sheet = SearchFriend("");
        string chosen = "";
        sheet.Chosen = it => chosen = it;
        // Cleo logged in a day after Bea and so has the first cell.
        Cells<FriendSelectListItem>(sheet.grid)[0].OnClickBtn();
        Assert.Equal("cleo", chosen);
        Assert.False(sheet.IsOpen);
    }

    [Fact]
    public void The_card_about_a_friend_leads_to_the_talk_with_that_friend()
    {
        var card = Make<UIChatting>("social/chat").partner;
        string partner = "";
        // The callback gets the friend's id when the button is pressed, and the card closes
        // itself.
        card.Talk = it => partner = it;
        card.Show(new P_UserSimpleData { _id = "bea" });
        Assert.True(card.btnChat.Node.IsActive);
        card.btnChat.btn.Click.Emit();
        Assert.Equal("bea", partner);
        Assert.False(card.IsOpen);
    }

    [Fact]
    public void The_card_about_a_stranger_offers_no_talk()
    {
        var card = Make<UIChatting>("social/chat").partner;
        // Cleo isn't in the list of friends from the constructor, so the button for a talk stays
        // hidden.
        card.Show(new P_UserSimpleData { _id = "cleo" });
        Assert.False(card.btnChat.Node.IsActive);
    }

    [Fact]
    public void The_card_about_a_friend_closes_once_the_friendship_has_ended()
    {
        var card = Make<UIChatting>("social/chat").partner;
        card.Show(new P_UserSimpleData { _id = "bea" });
        card.Get<PlayerButtons>()!.ClickDelete();
        // The deletion has to be confirmed in the lobby's popup before a request is sent.
        Lobby.popup.ClickOK();
        Assert.Equal("bea", Sent<C2S_DeleteFriend>().UserID);
        // The card waits for the server: it closes when the answer brings a list without Bea, not
        // when the request leaves.
        Assert.True(card.IsOpen);
        Answer(new S2C_DeleteFriend { UserID = "bea", FriendList = [] });
        Assert.False(card.IsOpen);
    }

    /// <summary>
    /// Confirms the options of the chat with a fixed number of letters, so that only the channel
    /// differs between calls.
    /// </summary>
    static void ChooseChannel(UIChatting chat, int channel) => chat.OptionPopupOK(letters: 30, channel);

    [Fact]
    public void The_present_channel_is_not_asked_for_again()
    {
        var chat = Page<UIChatting>("social/chat");
        // The player is already on channel 2, so choosing it again must cause no request.
        Hub.ChatChannelNO = 2;
        ChooseChannel(chat, 2);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Another_channel_can_be_chosen_once_a_minute()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the local variable on each call, so a new value for it moves the game's
        // time without waiting.
        Hub.Clock = () => now;
        var chat = Page<UIChatting>("social/chat");
        ChooseChannel(chat, 5);
        Assert.Equal(5, Sent<C2S_ChatChannelChange>().ChatChannelNO);
        Answer(new S2C_ChatChannelChange { ChatChannelNO = 5 });
        // No time has passed since the last change, so a message appears and the list of requests
        // still holds just the first one.
        ChooseChannel(chat, 6);
        Assert.Equal("SM_ChattingChannelCoolTime", Told);
        Assert.Single(Server.Got);
        // Exactly one minute is already enough for the next change.
        now = now.AddMinutes(1);
        ChooseChannel(chat, 6);
        Assert.Equal(6, Sent<C2S_ChatChannelChange>().ChatChannelNO);
    }
}
