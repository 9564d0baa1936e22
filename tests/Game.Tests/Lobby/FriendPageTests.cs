/*
 * Checks the friend page, the buttons beside a player, and the gifts for invitations. The
 * constructor makes "bea" the only friend; "cleo" is a stranger, and the player has the id "me"
 * and the name "ada". A test presses something and looks for the request that reached the server,
 * or the message in Told. Where nothing may be sent, a Step comes before the check of Server.Got,
 * to give a wrong request time to arrive. Answer plays the server's reply, and has to follow the
 * request that it belongs to.
 */
namespace Vimra.Game.Tests;

/// <summary>Friends: how they are found, asked, invited, visited and removed.</summary>
public sealed class FriendPageTests : PageTest
{
    public FriendPageTests()
    {
        Lobby.uiGuildSmallPopup = Make<UIGuildSmallPopup>("guild/notice");
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = [new() { _id = "bea", Name = "Bea" }] });
    }

    [Theory]
    [InlineData("bea", false, true)]
    [InlineData("cleo", true, false)]
    [InlineData("me", false, false)]
    public void Strangers_can_be_asked_and_friends_removed_but_the_player_has_no_such_buttons(
        string who,
        bool canAsk,
        bool canRemove
    )
    {
        var buttons = Make<UILobbyRankingBoard>("social/board").pilot.Get<PlayerButtons>()!;
        // The ids decide which buttons appear: bea is in the friend list, cleo isn't, and "me" is
        // the player, who gets neither button.
        buttons.Show(new P_UserSimpleData { _id = who });
        Assert.Equal(canAsk, buttons.btnAdd!.Node.IsActive);
        Assert.Equal(canRemove, buttons.btnDel!.Node.IsActive);
    }

    /// <summary>The buttons beside a player in a list.</summary>
    PlayerButtons ButtonsOf(P_UserSimpleData player)
    {
        var buttons = Make<UIFriendItem>("social/person").Get<PlayerButtons>()!;
        buttons.Show(player);
        return buttons;
    }

    [Fact]
    public void The_friend_who_was_named_in_the_question_is_removed_and_no_other()
    {
        var buttons = ButtonsOf(new() { _id = "bea", Name = "Bea" });
        buttons.ClickDelete();
        // The list has moved while the player was asked, so that the row is that of somebody else.
        buttons.Show(new P_UserSimpleData { _id = "cleo", Name = "Cleo" });
        Step();
        // Until the question is confirmed, nothing may be sent.
        Assert.Empty(Server.Got);
        Lobby.popup.ClickOK();
        // The id must have been kept from the moment of the question; reading it from the row at
        // confirmation would remove cleo.
        Assert.Equal("bea", Sent<C2S_DeleteFriend>().UserID);
    }

    [Fact]
    public void Players_who_allow_no_visits_in_their_hangar_are_not_visited()
    {
        ButtonsOf(new() { _id = "bea", ProtectHanger = true }).ClickHanger();
        Step();
        // The refusal is silent: neither a message nor a request.
        Assert.Equal("", Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_hangar_can_be_visited_even_if_the_players_own_page_is_private()
    {
        // ProtectUser closes the player's page, not the hangar; only ProtectHanger stops this
        // visit.
        ButtonsOf(new() { _id = "bea", ProtectUser = true }).ClickHanger();
        var sent = Sent<C2S_VisitUser>();
        Assert.Equal("bea", sent.UserID);
        Assert.Equal(C2S_VisitUser.Type.Hanger, sent.VisitType);
    }

    /// <summary>Accepts a request while the player has one friend.</summary>
    void AcceptRequest(int mostFriends)
    {
        // The limit belongs to the player's level. As bea already counts, a limit of 2 leaves one
        // place and a limit of 1 leaves none.
        Data.lvAccount.dic[Hub.userData.Level] = new() { Friend_Max = mostFriends };
        var row = Make<UIFriendItem>("social/person");
        // The row asks for its tab to know what a press means; on this one the plus accepts a
        // request instead of sending one.
        row.Tab = static () => FRIEND_DATA_LIST.UIFriendTabMode.FRIEND_ADD;
        row.UpdateData(new UIFriendListData(new() { _id = "cleo" }));
        row.ClickPlus();
    }

    [Fact]
    public void A_request_is_accepted_if_there_is_room_for_another_friend()
    {
        AcceptRequest(mostFriends: 2);
        var sent = Sent<C2S_AnswerFriend>();
        Assert.Equal("cleo", sent.UserID);
        Assert.True(sent.Accept);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_request_is_not_accepted_without_room_for_another_friend()
    {
        AcceptRequest(mostFriends: 1);
        Assert.Equal("SM_RequestFriendCountFullMe", Told);
        Step();
        Assert.Empty(Server.Got);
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
        // Opening the page sends only the request for its list. The new friends are confirmed on
        // leaving, which also clears the mark.
        Assert.Single(Server.Got);
        page.Hide();
        Sent<C2S_ConfirmNewFriend>();
        Assert.False(page.Sign.HasNews);
    }

    /// <summary>Types a name on the page that searches for players.</summary>
    UIFriend Search(string typed)
    {
        var page = Page<UIFriend>("social/friends");
        page.Show();
        Answer(new S2C_FriendList());
        // Opening the page and changing its tab each send a request of their own, so each is
        // answered before going on.
        page.tabs.tabs[(int)FRIEND_DATA_LIST.UIFriendTabMode.SEARCH].btn.Click.Emit();
        Answer(new S2C_RecommendFriendList());
        // Drops the requests made on the way here, so that the tests see only what the search
        // sends.
        Server.Got.Clear();
        page.inputSearch.SetQuietly(typed);
        page.ClickSearch();
        Step();
        return page;
    }

    /// <summary>
    /// Spaces alone count as an empty name, and "ada" is the player's own; each has its own
    /// message.
    /// </summary>
    [Theory]
    [InlineData("  ", "SM_FriendSearchNickname")]
    [InlineData("ada", "SM_MyNickNameSearchNot")]
    public void Neither_an_empty_name_nor_the_players_own_is_searched_for(string typed, string told)
    {
        Search(typed);
        Assert.Equal(told, Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_search_finds_another_player_by_name()
    {
        var page = Search(" Cleo ");
        // The spaces around the typed name are cut off before it is sent.
        Assert.Equal("Cleo", Sent<C2S_SearchFriend>().Name);
        Answer(
            new S2C_SearchFriend
            {
                UserData = new() { _id = "cleo", Name = "Cleo" },
            }
        );
        Assert.Equal("cleo", Assert.Single(Rows<UIFriendListData>(page.grid)).friendData._id);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_search_tells_if_nobody_has_that_name()
    {
        var page = Search("Cleo");
        // A reply without UserData means that nobody was found: the list stays empty, and the
        // player is told.
        Answer(new S2C_SearchFriend());
        Assert.Empty(Rows<UIFriendListData>(page.grid));
        Assert.Equal("SM_NoneUserNickName", Told);
    }

    /// <summary>Shows the second gift for invitations.</summary>
    /// <param name="missing">The friends who still have to follow an invitation for it.</param>
    UIFriendInviteItem ShowInviteGift(int missing, bool isTaken = false)
    {
        var gift = InviteGift;
        // Counts back from what the gift asks: with missing 0 the number is just reached, with 1
        // it is one short. The row reads these values in UpdateData, so they are set first.
        Data.dataFriend.InviteCount = gift.InviteCount - missing;
        Data.dataFriend.inviteRewardList = isTaken ? [gift.Id] : [];
        var row = Make<UIFriendInviteItem>("social/invite-gift");
        row.UpdateData(gift);
        return row;
    }

    static FRIEND_INVITE_DATA InviteGift => Data.dataFriendInvite.dic.Values.ElementAt(1);

    [Fact]
    public void Invitations_that_enough_friends_have_followed_bring_a_gift()
    {
        var row = ShowInviteGift(missing: 0);
        Assert.False(row.m_BtnGet.Get<ButtonLook>()!.IsClosed);
        Assert.False(row.m_ObjComplete.IsActive);
        row.OnClickGet();
        Assert.Equal(InviteGift.Id, Sent<C2S_InviteReward>().ID);
    }

    /// <summary>
    /// The first case is one friend short. The second has enough friends but has taken the gift, so
    /// only it shows as complete.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void A_gift_for_invitations_is_given_neither_too_early_nor_twice(int missing, bool isTaken)
    {
        var row = ShowInviteGift(missing, isTaken);
        Assert.True(row.m_BtnGet.Get<ButtonLook>()!.IsClosed);
        Assert.Equal(isTaken, row.m_ObjComplete.IsActive);
        // Pressed although the button looks closed, so the handler must check the conditions
        // itself.
        row.OnClickGet();
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Players_who_have_to_make_room_for_a_gift_come_back_to_the_invitations()
    {
        ShowInviteGift(missing: 0).OnClickGet();
        var page = Page<UIFriend>("social/friends");
        // Collecting the gift has left the place to return to in Hub. A newly made page has to
        // find the invitation tab from that alone.
        page.Restore(Hub.beforWindowInvenMove!);
        Assert.Equal((int)FRIEND_DATA_LIST.UIFriendTabMode.Inivite, page.tabs.Open);
    }

    UIFriend NameInviter(string typed)
    {
        var page = Page<UIFriend>("social/friends");
        page.inputInviter.SetQuietly(typed);
        page.ClickInviter();
        Step();
        return page;
    }

    [Fact]
    public void An_invited_player_can_name_the_one_who_sent_the_invitation()
    {
        var page = NameInviter(" bea ");
        Assert.Equal("bea", Sent<C2S_InviteFriend>().Inviter);
        Assert.Equal("", Told);
        // The message and the emptied field wait for this reply; after sending alone, nothing is
        // told yet.
        Answer(new S2C_FriendList());
        Assert.Equal("SM_FirendRequestSend", Told);
        Assert.Equal("", page.inputInviter.Value);
    }

    /// <summary>
    /// An empty field is ignored without a message. The inviter is compared by id, so " me " is
    /// refused once its spaces are cut, while the search above refuses the player's name.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData(" me ", "SM_MyNickNameSearchNot")]
    public void Neither_nobody_nor_the_player_can_be_named_for_an_invitation(string typed, string told)
    {
        NameInviter(typed);
        Assert.Equal(told, Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_question_that_stays_open_piles_up_no_requests_behind_it()
    {
        Page<UIFriend>("social/friends").Show();
        // The request times out, and the game asks whether to send it again.
        Step(410, seconds: 1);
        Assert.Equal("SE_Timeout", Box.Text);
        // A long wait with the question still open, in which repeated requests could pile up.
        Step(2000, seconds: 1);
        // From here on, only what is sent after the confirmation counts.
        Server.Got.Clear();
        Box.PressOk();
        // Eight replies are more than the three requests allowed below, so a longer queue would
        // come out one by one and be noticed.
        for (int i = 0; i < 8; i++)
            Answer(new S2C_FriendList());
        // At least the repeated request must be sent; the upper limit leaves room for a few
        // regular ones.
        Assert.InRange(AllSent<C2S_FriendList>().Length, 1, 3);
    }
}
