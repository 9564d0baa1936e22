/*
 * Plays through the social pages: friends, mail, chat and rankings, including what they send to
 * the server and how they take its answers. A test usually makes a page, acts on it as the player
 * would, reads the request with Sent and replies with Answer or Server.Refuse. Server.Got holds
 * the requests so far, so its count proves that nothing was sent needlessly; some tests clear it
 * after the requests that opening a page causes. Messages are read from Told, and questions or
 * notices from Box or Lobby.popup. The player is "me", named Ada, and starts with Bea as the only
 * friend.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Friends, letters, the chat and rankings, as the player uses them.</summary>
public sealed class SocialPageTests : PageTest
{
    public SocialPageTests()
    {
        Lobby.uiGuildSmallPopup = Make<UIGuildSmallPopup>("guild/notice");
        // Bea is the one friend in these tests, so "bea" stands for a friend and "cleo" for a
        // stranger unless a test brings its own list.
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "bea", Name = "Bea" }] });
    }

    /// <summary>
    /// The reward is always a list of one entry with the amount 5; a letter without a gift has an
    /// entry of type None. The type of the letter decides in which tab it lies.
    /// </summary>
    static P_MailData Letter(long id, string type, RewardType reward = RewardType.None, bool isRead = false) =>
        new()
        {
            MailID = $"{id}",
            MailType = type,
            Read = isRead,
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

    [Theory]
    [InlineData("bea", false, true)]
    [InlineData("cleo", true, false)]
    [InlineData("me", false, false)]
    public void Strangers_are_asked_and_friends_are_removed_but_nobody_befriends_himself(
        string who,
        bool canAsk,
        bool canRemove
    )
    {
        var ways = Make<UILobbyRankingBoard>("social/board").pilot.Get<PilotWays>()!;
        ways.Show(new P_UserSimpleData { _id = who });
        // Both buttons are compared together, since the player's own id must show neither of them.
        Assert.Equal((canAsk, canRemove), (ways.btnAdd!.Node.IsActive, ways.btnDel!.Node.IsActive));
    }

    [Fact]
    public void The_friend_who_was_named_in_the_question_is_removed_and_no_other()
    {
        var ways = Make<UIFriendItem>("social/person").Get<PilotWays>()!;
        ways.Show(new P_UserSimpleData { _id = "bea", Name = "Bea" });
        // This only opens the question. The request has to wait for OK and must keep the person
        // who was shown at this moment.
        ways.ClickDelete();
        // The list has moved while the player was asked, so that the row is that of somebody else.
        ways.Show(new P_UserSimpleData { _id = "cleo", Name = "Cleo" });
        // The step gives a request that came too early the time to reach the server.
        Step();
        Assert.Empty(Server.Got);
        Lobby.popup.ClickOK();
        Assert.Equal("bea", Sent<C2S_DeleteFriend>().UserID);
    }

    [Fact]
    public void Whoever_keeps_page_or_ships_to_himself_is_not_visited()
    {
        var ways = Make<UIFriendItem>("social/person").Get<PilotWays>()!;
        ways.Show(new P_UserSimpleData { _id = "bea", ProtectHanger = true });
        ways.ClickHanger();
        Step();
        // A closed hangar is passed over silently: neither a message nor a request.
        Assert.Equal(("", 0), (Told, Server.Got.Count));
        // ProtectUser by itself doesn't stop a visit to the hangar; ProtectHanger does.
        ways.Show(new P_UserSimpleData { _id = "bea", ProtectUser = true });
        ways.ClickHanger();
        var sent = Sent<C2S_VisitUser>();
        Assert.Equal(("bea", C2S_VisitUser.Type.Hanger), (sent.UserID, sent.VisitType));
    }

    [Theory]
    [InlineData(2, "")]
    [InlineData(1, "SM_RequestFriendCountFullMe")]
    public void A_request_is_accepted_as_long_as_there_is_room_for_another_friend(int most, string told)
    {
        // The player already has one friend, Bea. With a limit of 2 there is room for Cleo, with a
        // limit of 1 the request is turned down before it reaches the server.
        Data.lvAccount.dic[Hub.userData.Level] = new() { Friend_Max = most };
        var row = Make<UIFriendItem>("social/person");
        // The row asks for the open tab through a function, and here it is told that it lies among
        // the requests.
        row.Tab = static () => FRIEND_DATA_LIST.UIFriendTabMode.FRIEND_ADD;
        row.UpdateData(new UIFriendListData(new() { _id = "cleo" }));
        row.ClickPlus();
        Assert.Equal(told, Told);
        if (told == "")
            Assert.Equal(("cleo", true), (Sent<C2S_AnswerFriend>().UserID, Sent<C2S_AnswerFriend>().Accept));
        Step();
        Assert.Equal(told == "" ? 1 : 0, Server.Got.Count);
    }

    [Theory]
    // The cases give the text that was typed, and what the server finds.
    [InlineData("  ", false, "SM_FriendSearchNickname", 0)]
    [InlineData("ada", false, "SM_MyNickNameSearchNot", 0)]
    [InlineData("Cleo", false, "SM_NoneUserNickName", 1)]
    [InlineData(" Cleo ", true, "", 1)]
    public void A_search_finds_others_by_their_name(string typed, bool isFound, string told, int sent)
    {
        var page = Page<UIFriend>("social/friends");
        page.Show();
        // Opening the page and then the search tab each sends a request of its own. Both are
        // answered and cleared away, so that the count below holds the search alone.
        Answer(new S2C_FriendList());
        page.tabs.tabs[(int)FRIEND_DATA_LIST.UIFriendTabMode.SEARCH].btn.Click.Emit();
        Answer(new S2C_RecommendFriendList());
        Server.Got.Clear();
        page.inputSearch.SetQuietly(typed);
        page.ClickSearch();
        Step();
        Assert.Equal(sent, Server.Got.Count);
        if (sent > 0)
        {
            // The name goes out without the blanks around it. The two cases that send nothing are
            // the blank text and the player's own name, which is recognised as "ada" in spite of
            // the small letter.
            Assert.Equal("Cleo", Sent<C2S_SearchFriend>().Name);
            // The server reports that nobody has this name by leaving UserData null.
            Answer(new S2C_SearchFriend { UserData = isFound ? new() { _id = "cleo", Name = "Cleo" } : null });
        }
        Assert.Equal(told, Told);
        Assert.Equal(isFound ? ["cleo"] : [], Rows<UIFriendListData>(page.grid).Select(static it => it.friendData._id));
    }

    [Theory]
    [InlineData(-1, false, "")]
    [InlineData(0, false, "get")]
    [InlineData(0, true, "done")]
    public void An_invitation_that_was_followed_often_enough_brings_its_gift_once(int more, bool isTaken, string state)
    {
        var gift = Data.dataFriendInvite.dic.Values.ElementAt(1);
        (Data.dataFriend.InviteCount, Data.dataFriend.inviteRewardList) = (gift.InviteCount + more, []);
        if (isTaken)
            Data.dataFriend.inviteRewardList.Add(gift.Id);
        var row = Make<UIFriendInviteItem>("social/invite-gift");
        row.UpdateData(gift);
        Assert.Equal(
            (state != "get", state == "done"),
            (row.m_BtnGet.Get<ButtonLook>()!.IsClosed, row.m_ObjComplete.IsActive)
        );
        // The click goes straight to the handler, past the closed button, so the handler itself
        // has to refuse a gift that is not yet earned or already taken.
        row.OnClickGet();
        Step();
        Assert.Equal(state == "get" ? 1 : 0, Server.Got.Count);
        if (state != "get")
            return;
        Assert.Equal(gift.Id, Sent<C2S_InviteReward>().ID);
        // Whoever has to make room first comes back to the invitations.
        var page = Page<UIFriend>("social/friends");
        // Collecting has noted in beforWindowInvenMove where to return from the inventory.
        page.Restore(Hub.beforWindowInvenMove!);
        Assert.Equal((int)FRIEND_DATA_LIST.UIFriendTabMode.Inivite, page.tabs.Open);
    }

    [Fact]
    public void Each_tab_of_the_mail_box_collects_and_deletes_its_own_letters()
    {
        // The points from a friend lie in tab 1 and the letter with the ship in tab 0, so each tab
        // counts one letter.
        Hub.MailList = [Letter(1, "Friend_Point", RewardType.SocialPoint), Letter(2, "GM_MSG", RewardType.Ship)];
        var page = Page<UIPost>("social/mail");
        page.Restore(new(BeforWindow.WindowsName.Lobby_Post, 1));
        Assert.Equal("1", page.txtMailCount.Value);
        page.ClickAllGet();
        // The page counts its tabs from 0 and the server from 1, so tab 1 is sent as TabID 2.
        Assert.Equal(2, Sent<C2S_RewardAllMail>().TabID);
        // The answer returns the same letters, so both remain in the box for the steps that
        // follow.
        Answer(new S2C_RewardAllMail { MailList = Hub.MailList });
        page.ClickAllDelete();
        Assert.Equal(2, Sent<C2S_DeleteAllMail>().TabID);
        Answer(new S2C_DeleteAllMail { MailList = Hub.MailList });
        Lobby.popup.Hide();
        // Ships are unpacked one by one, so there is nothing to collect at once.
        page.Restore(new(BeforWindow.WindowsName.Lobby_Post, 0));
        Assert.False(page.btnGetAll.btn.IsInteractable);
    }

    [Fact]
    public void A_letter_that_expires_leaves_the_mail_box_where_it_was_scrolled()
    {
        Hub.MailList = [.. Enumerable.Range(1, 20).Select(static it => Letter(it, "GM_MSG"))];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        page.grid.Place = 500;
        Hub.MailList.RemoveAt(0);
        // The list was changed directly, so the page learns of it only through this event. It then
        // redraws 19 letters and keeps its place.
        NetworkManager.Screens.Publish(ScreenEvent.Mails);
        Assert.Equal(("19", 500), (page.txtMailCount.Value, page.grid.Place));
        // An answer of the server brings what is new to the top.
        Hub.ReceiveMailList(new() { MailList = [.. Hub.MailList] });
        Assert.Equal(0, page.grid.Place);
    }

    [Theory]
    [InlineData(RewardType.None, false, true)]
    [InlineData(RewardType.Cash, false, true)]
    [InlineData(RewardType.Cash, true, false)]
    public void A_letter_counts_as_read_once_it_was_opened(RewardType reward, bool isRead, bool isSent)
    {
        Hub.MailList = [Letter(1, "GM_MSG", reward, isRead), Letter(2, "GM_MSG")];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        // Cells of the grid may be without a row. Their Index is checked first, so that m_Data is
        // read only where there is one.
        page.grid.CellListData.Cast<UIPostItem>()
            .First(static it => it.Index >= 0 && it.m_Data.Mail.MailID == "1")
            .ClickMore();
        // A letter without a gift opens in another sheet than one with a gift, but both count as
        // read.
        Assert.Equal(
            (reward == RewardType.None, reward != RewardType.None),
            (page.noneReward.IsOpen, page.reward.IsOpen)
        );
        if (isSent)
            Assert.Equal("1", Sent<C2S_ReadMail>().MailID);
        // Opening a letter that was read before sends nothing, which only shows once a step has
        // passed.
        Step();
        Assert.Equal(isSent ? 1 : 0, Server.Got.Count);
    }

    [Theory]
    [InlineData(UIChatting.TabType.CHANNEL, "", "C2S_ChannelChat")]
    [InlineData(UIChatting.TabType.ALL, "bea", "C2S_ChannelChat")]
    [InlineData(UIChatting.TabType.FRIEND, "bea", "C2S_FriendChat")]
    [InlineData(UIChatting.TabType.FRIEND, "", "")]
    public void A_line_goes_where_the_open_page_says_and_comes_back_if_nobody_gets_it(
        UIChatting.TabType tab,
        string friend,
        string sent
    )
    {
        // The page takes its tab from the chat data when it is shown, so the tab has to be chosen
        // before.
        Data.dataChat.curCattingTab = (int)tab;
        var chat = Page<UIChatting>("social/chat");
        chat.Show();
        if (friend != "")
        {
            // Choosing a friend asks for the talk with them. The second case does so on the page
            // for everything, where a line still goes to the channel.
            chat.SelectFriend(friend);
            Answer(new S2C_ChatList());
        }
        Server.Got.Clear();
        chat.inputSend.SetQuietly("Who flies?");
        chat.ClickSend();
        Step();
        if (sent == "")
        {
            // Without a friend there is nobody to write to: the player is told so, and no request
            // goes out.
            Assert.Equal(("SM_ChattingFriendChoiceNot", 0), (Told, Server.Got.Count));
            return;
        }
        // The line leaves the input as soon as it is sent, before the server has answered.
        Assert.Equal((sent, ""), (Server.Last.Protocol, chat.inputSend.Value));
        if (sent == "C2S_FriendChat")
            Assert.Equal("bea", Sent<C2S_FriendChat>().UserID);
        // After a refusal the text returns to the input, so the player needn't type it again.
        Server.Refuse("SE_Chat");
        Step(2);
        Assert.Equal("Who flies?", chat.inputSend.Value);
    }

    [Fact]
    public void A_ranking_is_asked_for_once_in_a_while_for_each_side()
    {
        var now = Hub.GetCurrentTime();
        // The lambda reads the local variable, so the assignment further down moves the clock of
        // the page too.
        Hub.Clock = () => now;
        var page = Page<UILobbyRankingBoard>("social/board");
        // A board with three sides is needed, since the test switches between the tabs 0 for all
        // and 2 for the dark side.
        var board = Data.dataRankBoard.dic.Values.First(static it => UILobbyRankingBoard.SidesOf(it).Length == 3);
        page.Show(board, SideType.All);
        Take("all");
        page.btnAllTabs.Change.Emit(2);
        Assert.Equal(SideType.DarkSide, Sent<C2S_Ranking>().Side);
        Take("dark");
        page.btnAllTabs.Change.Emit(0);
        Step();
        // Back on the first tab, the rows that came before are shown again without a third
        // request.
        Assert.Equal((2, "all"), (Server.Got.Count, Named()));
        // After six minutes the stored rows are too old, and the dark side is asked for once more.
        now = now.AddMinutes(6);
        page.btnAllTabs.Change.Emit(2);
        Step();
        Assert.Equal(3, Server.Got.Count);

        void Take(string who) =>
            Answer(
                new S2C_Ranking
                {
                    RankingList =
                    [
                        new()
                        {
                            UserID = who,
                            Name = who,
                            Ranking = 1,
                            Score = 5,
                        },
                    ],
                }
            );
        // Reads the names in the rows, which tells whose answer the page shows at the moment.
        string Named() => string.Join(' ', Rows<UIRankingItemData>(page.grid).Select(static it => it.pData.Name));
    }

    [Theory]
    [InlineData(UIChatting.TabType.CHANNEL, "to all")]
    [InlineData(UIChatting.TabType.FRIEND, "to Bea")]
    [InlineData(UIChatting.TabType.ALL, "from Dora, to Bea, to all")]
    public void Each_page_of_the_chat_has_its_own_lines_and_the_newest_comes_first(
        UIChatting.TabType tab,
        string expected
    )
    {
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [Friend("bea"), Friend("dora")] });
        Data.dataChat.AddChannelLines([Line(1, "", "to all")]);
        Data.dataChat.AddFriendLines([Line(2, "bea", "to Bea"), Line(3, "me", "from Dora", "dora")]);
        Data.dataChat.curCattingTab = (int)tab;
        var chat = Page<UIChatting>("social/chat");
        chat.Show();
        // Only the page of friends depends on this choice: it shows the talk with Bea and leaves
        // out Dora's line.
        chat.SelectFriend("bea");
        Assert.Equal(expected, Lines());
        // Dora waits for an answer, but what the player types next is still meant for Bea.
        chat.Hide();
        chat.Show();
        Assert.Equal(expected, Lines());

        string Lines() => string.Join(", ", Rows<UIChattingListData>(chat.grid).Select(static it => it.Message));
        static P_UserSimpleData Friend(string id) => new() { _id = id, Name = id };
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

    [Theory]
    // The extra data of a gift of the day count its days from 0.
    [InlineData("Attend_Monthly", "6", "", "Day 7. See you tomorrow.")]
    [InlineData("Friend_Point", "", "", "A friend sends you 5 friend points.")]
    [InlineData("Guild_ShareCredit", "", "Bea", "Bea flew with your ship. This is your share.")]
    [InlineData("Friend_Invite", "", "Bea", "Bea followed your invitation.")]
    public void A_letter_without_words_of_its_own_tells_who_or_what_it_is_about(
        string type,
        string extra,
        string sender,
        string expected
    )
    {
        var mail = Letter(1, type, RewardType.Cash);
        (mail.Extra, mail.Sender) = (extra, sender);
        Assert.Equal(expected, MailText.Message(mail));
        // Words of its own take precedence over the text made from the type.
        mail.Message = "Fly high!";
        Assert.Equal("Fly high!", MailText.Message(mail));
    }

    [Theory]
    [InlineData(true, true, PLAY_DATA.SM_MailCurrencyBoostMax)]
    [InlineData(true, false, PLAY_DATA.SM_MailCurrencyMax)]
    [InlineData(false, true, PLAY_DATA.SM_MailBoostMax)]
    [InlineData(false, false, "")]
    public void Whoever_has_no_room_for_any_gift_is_told_what_is_full(bool hasFullPurse, bool hasFullCase, string told)
    {
        Hub.SendRewardAllMail(1);
        // The server says what was full, and the message follows from the two flags together. With
        // neither of them set, no text appears.
        Answer(new S2C_RewardAllMail { CoinMax = hasFullPurse, BoostCardMax = hasFullCase });
        Assert.Equal(told, Box.Text);
    }

    [Theory]
    [InlineData("me", BoardType.MaxAP, "Ada", false)]
    [InlineData("me", BoardType.Max, "Ada", true)]
    [InlineData("cleo", BoardType.MaxAP, "Old name", true)]
    public void The_players_own_line_in_a_ranking_bears_the_present_name(
        string who,
        BoardType board,
        string name,
        bool hasDetails
    )
    {
        var row = Make<UILobbyRankingItem>("social/ranked");
        // The ranking still has the old name of the player. The row replaces it with the present
        // one if the id is the player's own, and leaves the names of others as they came.
        row.UpdateData(
            new UIRankingItemData(
                new P_RankingData
                {
                    UserID = who,
                    Name = "Old name",
                    Score = 5,
                },
                board
            )
        );
        // The player's own row lacks the button for details with MaxAP but has it with Max, while
        // Cleo's row has it with MaxAP too. So both the person and the kind of board count.
        Assert.Equal((name, hasDetails), (row.txtNickName.Value, row.btnMore.Node.IsActive));
        Assert.Equal(who == "me", row.objMyRanking.IsActive);
    }

    [Theory]
    [InlineData("bea", true)]
    [InlineData("cleo", false)]
    public void Only_friends_can_be_written_to(string who, bool isFriend)
    {
        var (card, heard) = (Make<UIChatting>("social/chat").partner, "");
        // The card doesn't open the talk itself. It hands the id of its person to this callback
        // and closes.
        card.Talk = it => heard = it;
        card.Show(new P_UserSimpleData { _id = who });
        Assert.Equal(isFriend, card.btnChat.Node.IsActive);
        card.btnChat.btn.Click.Emit();
        Assert.Equal((who, false), (heard, card.IsOpen));
    }

    [Fact]
    public void The_card_about_a_friend_closes_once_the_friendship_has_ended()
    {
        var card = Make<UIChatting>("social/chat").partner;
        card.Show(new P_UserSimpleData { _id = "bea" });
        card.Get<PilotWays>()!.ClickDelete();
        Lobby.popup.ClickOK();
        // The card stays open after the request and waits for the answer of the server.
        Assert.Equal(("bea", true), (Sent<C2S_DeleteFriend>().UserID, card.IsOpen));
        // The answer names Bea and brings a list without her, and only now does the card have
        // nobody to show.
        Answer(new S2C_DeleteFriend { UserID = "bea", FriendList = [] });
        Assert.False(card.IsOpen);
    }

    [Fact]
    public void Another_channel_can_be_chosen_once_in_a_while()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var chat = Page<UIChatting>("social/chat");
        Hub.ChatChannelNO = 2;
        // This is the channel where the player already is, so no request goes out and no waiting
        // time begins.
        chat.OptionPopupOK(letters: 30, channel: 2);
        Step();
        Assert.Empty(Server.Got);
        chat.OptionPopupOK(letters: 30, channel: 5);
        Assert.Equal(5, Sent<C2S_ChatChannelChange>().ChatChannelNO);
        Answer(new S2C_ChatChannelChange { ChatChannelNO = 5 });
        chat.OptionPopupOK(letters: 30, channel: 6);
        // Channel 6 comes right after the change to 5 and is turned down with a message. The count
        // stays at the one request for channel 5.
        Assert.Equal(("SM_ChattingChannelCoolTime", 1), (Told, Server.Got.Count));
        // One minute is enough for the next change.
        now = now.AddMinutes(1);
        chat.OptionPopupOK(letters: 30, channel: 6);
        Assert.Equal(6, Sent<C2S_ChatChannelChange>().ChatChannelNO);
    }

    [Fact]
    public void A_question_that_stays_open_piles_up_no_requests_behind_it()
    {
        Page<UIFriend>("social/friends").Show();
        // These are 410 steps of one second each without an answer, until the box reports the
        // timeout.
        Step(410, 1);
        Assert.Equal("SE_Timeout", Box.Text);
        // The box stays open for 2000 more seconds. A page that kept asking at intervals all this
        // time would have gathered many requests by now.
        Step(2000, 1);
        // Cleared before OK, so that only what goes out after the question counts.
        Server.Got.Clear();
        Box.PressOk();
        for (int i = 0; i < 8; i++)
            Answer(new S2C_FriendList());
        // At least one request has to follow, as the page still needs its list. Eight answers
        // leave room for more than three, so a longer queue would show.
        Assert.InRange(AllSent<C2S_FriendList>().Length, 1, 3);
    }

    [Fact]
    public void New_friends_are_marked_until_the_player_has_seen_their_page()
    {
        var page = Page<UIFriend>("social/friends");
        Assert.False(page.Sign.HasNews);
        Hub.ReceiveFriendList(new S2C_FriendList { NewFriendList = ["bea"], NewAskedList = [] });
        Assert.True(page.Sign.HasNews);
        page.Show();
        Answer(new S2C_FriendList());
        // Only the request for the list has gone out. Seeing the page isn't reported before it
        // closes.
        Assert.Single(Server.Got);
        page.Hide();
        // Closing the page reports the new friends as seen, and the mark goes without waiting for
        // an answer.
        Sent<C2S_ConfirmNewFriend>();
        Assert.False(page.Sign.HasNews);
    }

    [Theory]
    [InlineData("", "cleo bea")]
    [InlineData("bea", "bea")]
    [InlineData("be", "")]
    [InlineData("Bea", "")]
    public void A_friend_to_talk_to_is_found_by_the_whole_name(string typed, string expected)
    {
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [Friend("bea", 1), Friend("cleo", 2)] });
        var (sheet, chosen) = (Make<UIChatting>("social/chat").friendSelect, "");
        sheet.Chosen = it => chosen = it;
        sheet.Show();
        sheet.inputFriendName.SetQuietly(typed);
        sheet.ClickSearch();
        var rows = Rows<FriendSelectListData>(sheet.grid).ToList();
        // An empty search lists all friends, the latest login first: Cleo from January 2, then Bea
        // from January 1. Part of the name or a capital letter finds nobody.
        Assert.Equal(expected, string.Join(' ', rows.Select(static it => it.friendData._id)));
        Assert.Equal(expected == "", sheet.txtNotFound.IsActive);
        if (expected == "")
            return;
        // The order of the cells needn't be that of the rows, so the first row is looked up by its
        // Index.
        sheet.grid.CellListData.Cast<FriendSelectListItem>().First(static it => it.Index == 0).OnClickBtn();
        Assert.Equal((rows[0].friendData._id, false), (chosen, sheet.IsOpen));

        static P_UserSimpleData Friend(string id, int seen) =>
            new()
            {
                _id = id,
                Name = id,
                LoginDate = new(2030, 1, seen),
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
        // A line of the channel that must not appear in the talk of the guild.
        Data.dataChat.AddChannelLines([
            new()
            {
                ID = 1,
                SendUserID = "cleo",
                Chat = "to all",
            },
        ]);
        var chat = Page<UIChatting>("social/chat");
        // The second name is the window from which the chat was opened, and it makes the page show
        // the talk of the guild.
        chat.Restore(new(BeforWindow.WindowsName.Lobby_Chat, BeforWindow.WindowsName.Lobby_Guild));
        // No line is known yet, so the page asks from id 0 on.
        Assert.Equal(0, Sent<C2S_GuildChatList>().ChatID);
        Answer(new S2C_GuildChatList { ChatList = [Line(4, "first")] });
        chat.inputSend.SetQuietly("second");
        chat.ClickSend();
        var sent = Sent<C2S_GuildChat>();
        Assert.Equal((4, "second"), (sent.ChatID, sent.Mesg));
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

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, true, false)]
    public void An_open_letter_offers_its_gifts_and_only_then_its_end(bool isTaken, bool canDelete, bool canCollect)
    {
        // The letter is already read, so that reading alone can't be what allows its deletion;
        // only the gift that was taken does.
        var mail = Letter(3, "GM_MSG", RewardType.Cash, isRead: true);
        mail.Rewarded = isTaken;
        // Another letter comes first in the list, so the id in the request has to be that of the
        // open one.
        Hub.MailList = [Letter(2, "GM_MSG"), mail];
        var letter = Page<UIPost>("social/mail").reward;
        letter.Show(mail);
        Assert.Equal((canDelete, canCollect), (letter.btnDel.Node.IsActive, letter.btnOK.Node.IsActive));
        (canDelete ? letter.btnDel : letter.btnOK).btn.Click.Emit();
        Assert.False(letter.IsOpen);
        Assert.Equal("3", canDelete ? Sent<C2S_DeleteMail>().MailID : Sent<C2S_RewardMail>().MailID);
    }

    [Fact]
    public void The_ranking_of_the_league_is_asked_for_each_time()
    {
        var page = Page<UILobbyRankingBoard>("social/board");
        var board = Data.dataRankBoard.dic.Values.First(static it =>
            UILobbyRankingBoard.TypeOf(it) == BoardType.Challenge
        );
        for (int i = 1; i < 3; i++)
        {
            page.Show(board, SideType.DarkSide);
            var sent = Sent<C2S_ChallengeRanking>();
            Assert.Equal((ChallengeRankingType.Best, SideType.DarkSide, board.Id), (sent.Type, sent.Side, sent.ID));
            Answer(new S2C_ChallengeRanking());
            // The count grows with each visit, so an earlier answer isn't used again, unlike with
            // the other rankings. An empty answer shows the note that there is nobody.
            Assert.Equal((i, true), (Server.Got.Count, page.objNone.IsActive));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_left_before_a_ranking_that_does_not_come(bool isOfLeague)
    {
        var page = Join<UILobbyRankingBoard>("social/board");
        // The comparison runs from left to right: whether the board is that of the league has to
        // equal isOfLeague. False thus picks the first board of another kind.
        page.Show(
            Data.dataRankBoard.dic.Values.First(it =>
                UILobbyRankingBoard.TypeOf(it) == BoardType.Challenge == isOfLeague
            ),
            SideType.LightSide
        );
        Step();
        Assert.True(page.IsOpen);
        Server.Refuse("SE_DBError");
        Step(2);
        // With no rows to show, the page closes instead of staying empty.
        Assert.False(page.IsOpen);
    }

    [Theory]
    // The first ranking hasn't come yet, or its rows are being renewed. Meanwhile the player opens it again, or another one.
    [InlineData(false, 1, true)]
    [InlineData(true, 1, true)]
    [InlineData(true, 0, false)]
    public void A_ranking_that_is_lost_closes_its_own_page_and_no_other(bool isRenewed, int next, bool isOpen)
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var page = Join<UILobbyRankingBoard>("social/board");
        var boards = Data.dataRankBoard.dic.Values.Where(static it => UILobbyRankingBoard.SidesOf(it).Length == 3);
        page.Show(boards.First(), SideType.All);
        if (isRenewed)
        {
            Answer(new S2C_Ranking { RankingList = [new() { UserID = "bea", Score = 5 }] });
            now = now.AddMinutes(5);
            // The clock and the steps run apart, so both are moved. 6001 steps of 0.05 seconds
            // make 300.05 seconds, just over the five minutes after which the open page renews its
            // rows.
            Step(5 * 60 * 20 + 1, seconds: 0.05f);
        }
        page.Hide();
        // With next 1 another board is opened while the first request is still on its way; with
        // next 0 it is the same board.
        page.Show(boards.ElementAt(next), SideType.All);
        Step();
        // The refusal concerns the ranking asked for before the page was hidden. The page may
        // close only if it shows that board again.
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(isOpen, page.IsOpen);
    }

    [Theory]
    [InlineData("", "", 0)]
    [InlineData(" me ", "SM_MyNickNameSearchNot", 0)]
    [InlineData(" bea ", "", 1)]
    public void Whoever_was_invited_names_who_did_it(string typed, string told, int sent)
    {
        var page = Page<UIFriend>("social/friends");
        page.inputInviter.SetQuietly(typed);
        page.ClickInviter();
        Step();
        // An empty input does nothing and says nothing. The player's own id is recognised in spite
        // of the blanks and turned down before anything is sent.
        Assert.Equal((told, sent), (Told, Server.Got.Count));
        if (sent == 0)
            return;
        Assert.Equal("bea", Sent<C2S_InviteFriend>().Inviter);
        Answer(new S2C_FriendList());
        // Only the answer brings the thanks and empties the input.
        Assert.Equal(("SM_FirendRequestSend", ""), (Told, page.inputInviter.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_letter_keeps_its_credits_while_the_purse_is_full(bool isFull)
    {
        // With int.MaxValue no credit fits in any more, while an empty purse has room for the 5 of
        // the letter.
        Hub.userData.Money = isFull ? int.MaxValue : 0;
        UIPostItem.Collect(
            new()
            {
                MailID = "3",
                MailType = "GM_MSG",
                RewardList = [P_RewardData.Of(RewardType.Money, 0, 5)],
            }
        );
        // With a full purse the gift isn't even asked for, so the letter keeps it, and the box
        // says which currency is full.
        Assert.Equal(isFull ? 0 : 1, AllSent<C2S_RewardMail>().Length);
        Assert.Equal(isFull ? Currency.Of(RewardType.Money)!.FullForReward : "", Box.IsOpen ? Box.Text : "");
    }
}
