using Vimra.Engine;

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
        buttons.Show(new P_UserSimpleData { _id = who });
        Assert.Equal(canAsk, buttons.btnAdd!.Node.IsActive);
        Assert.Equal(canRemove, buttons.btnDel!.Node.IsActive);
    }

    [Fact]
    public void The_friend_who_was_named_in_the_question_is_removed_and_no_other()
    {
        var buttons = Make<UIFriendItem>("social/person").Get<PlayerButtons>()!;
        buttons.Show(new P_UserSimpleData { _id = "bea", Name = "Bea" });
        buttons.ClickDelete();
        // The list has moved while the player was asked, so that the row is that of somebody else.
        buttons.Show(new P_UserSimpleData { _id = "cleo", Name = "Cleo" });
        Step();
        Assert.Empty(Server.Got);
        Lobby.popup.ClickOK();
        Assert.Equal("bea", Sent<C2S_DeleteFriend>().UserID);
    }

    [Fact]
    public void Players_who_allow_no_visits_are_not_visited()
    {
        var buttons = Make<UIFriendItem>("social/person").Get<PlayerButtons>()!;
        buttons.Show(new P_UserSimpleData { _id = "bea", ProtectHanger = true });
        buttons.ClickHanger();
        Step();
        Assert.Equal("", Told);
        Assert.Empty(Server.Got);
        buttons.Show(new P_UserSimpleData { _id = "bea", ProtectUser = true });
        buttons.ClickHanger();
        var sent = Sent<C2S_VisitUser>();
        Assert.Equal("bea", sent.UserID);
        Assert.Equal(C2S_VisitUser.Type.Hanger, sent.VisitType);
    }

    [Theory]
    [InlineData(2, "")]
    [InlineData(1, "SM_RequestFriendCountFullMe")]
    public void A_request_is_accepted_as_long_as_there_is_room_for_another_friend(int most, string told)
    {
        Data.lvAccount.dic[Hub.userData.Level] = new() { Friend_Max = most };
        var row = Make<UIFriendItem>("social/person");
        row.Tab = static () => FRIEND_DATA_LIST.UIFriendTabMode.FRIEND_ADD;
        row.UpdateData(new UIFriendListData(new() { _id = "cleo" }));
        row.ClickPlus();
        Assert.Equal(told, Told);
        if (told == "")
        {
            var sent = Sent<C2S_AnswerFriend>();
            Assert.Equal("cleo", sent.UserID);
            Assert.True(sent.Accept);
        }
        Step();
        Assert.Equal(told == "" ? 1 : 0, Server.Got.Count);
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
        Assert.Single(Server.Got);
        page.Hide();
        Sent<C2S_ConfirmNewFriend>();
        Assert.False(page.Sign.HasNews);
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
            Assert.Equal("Cleo", Sent<C2S_SearchFriend>().Name);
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
        Data.dataFriend.InviteCount = gift.InviteCount + more;
        Data.dataFriend.inviteRewardList = [];
        if (isTaken)
            Data.dataFriend.inviteRewardList.Add(gift.Id);
        var row = Make<UIFriendInviteItem>("social/invite-gift");
        row.UpdateData(gift);
        Assert.Equal(state != "get", row.m_BtnGet.Get<ButtonLook>()!.IsClosed);
        Assert.Equal(state == "done", row.m_ObjComplete.IsActive);
        row.OnClickGet();
        Step();
        Assert.Equal(state == "get" ? 1 : 0, Server.Got.Count);
        if (state != "get")
            return;
        Assert.Equal(gift.Id, Sent<C2S_InviteReward>().ID);
        // A player who has to make room first comes back to the invitations.
        var page = Page<UIFriend>("social/friends");
        page.Restore(Hub.beforWindowInvenMove!);
        Assert.Equal((int)FRIEND_DATA_LIST.UIFriendTabMode.Inivite, page.tabs.Open);
    }

    [Theory]
    [InlineData("", "", 0)]
    [InlineData(" me ", "SM_MyNickNameSearchNot", 0)]
    [InlineData(" bea ", "", 1)]
    public void An_invited_player_can_name_the_one_who_sent_the_invitation(string typed, string told, int sent)
    {
        var page = Page<UIFriend>("social/friends");
        page.inputInviter.SetQuietly(typed);
        page.ClickInviter();
        Step();
        Assert.Equal(told, Told);
        Assert.Equal(sent, Server.Got.Count);
        if (sent == 0)
            return;
        Assert.Equal("bea", Sent<C2S_InviteFriend>().Inviter);
        Answer(new S2C_FriendList());
        Assert.Equal("SM_FirendRequestSend", Told);
        Assert.Equal("", page.inputInviter.Value);
    }

    [Fact]
    public void A_question_that_stays_open_piles_up_no_requests_behind_it()
    {
        Page<UIFriend>("social/friends").Show();
        Step(410, 1);
        Assert.Equal("SE_Timeout", Box.Text);
        Step(2000, 1);
        Server.Got.Clear();
        Box.PressOk();
        for (int i = 0; i < 8; i++)
            Answer(new S2C_FriendList());
        Assert.InRange(AllSent<C2S_FriendList>().Length, 1, 3);
    }
}
