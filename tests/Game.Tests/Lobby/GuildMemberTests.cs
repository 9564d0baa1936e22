using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The members of the guild: their list, their ranks, and how they come and go.</summary>
public sealed class GuildMemberTests : GuildPageTest
{
    [Fact]
    public void Members_stand_by_rank_or_by_when_they_were_seen_and_are_found_by_their_name()
    {
        var page = Page<UILobbyGuildMember>("guild/members");
        page.Show();
        Data.pGuildMember =
        [
            Member("bea", GuildMemberType.Pawn, seen: 5),
            Member("cleo", GuildMemberType.Rook, seen: 1),
            Member("me", GuildMemberType.King, seen: 3),
        ];
        NetworkManager.Screens.Publish(ScreenEvent.GuildMembers);
        Assert.Equal("me cleo bea", Ids(page.grid));
        page.sortDropDown.RefreshBtns(2);
        Assert.Equal("bea me cleo", Ids(page.grid));
        page.inputSearch.SetQuietly("CLEO ");
        page.ClickSearch();
        Assert.Equal("cleo", Ids(page.grid));
        page.inputSearch.SetQuietly("CLE");
        page.ClickSearch();
        Assert.Equal("SM_Guild_SameMemberNot", Told);
        Lobby.popup.Hide();
        page.ClickSearch();
        Assert.Equal("bea me cleo", Ids(page.grid));
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(2, "")]
    [InlineData(3, "SM_GuildMemberMax")]
    public void Requests_to_join_are_accepted_as_long_as_there_is_room(int members, string told)
    {
        Data.pGuildMember =
        [
            .. Enumerable.Range(0, members).Select(static it => Member($"{it}", GuildMemberType.Pawn)),
        ];
        Make<UILobbyGuildMember>("guild/members").OnClickAccept(new() { _id = "dora" });
        Assert.Equal(told, Told);
        Step();
        Assert.Equal(told == "" ? 1 : 0, Server.Got.Count);
        if (told == "")
            Assert.Equal(
                (GuildManageType.OK, "dora"),
                (Sent<C2S_GuildMemMange>().Type, Sent<C2S_GuildMemMange>().UserID)
            );
    }

    [Theory]
    // The cases give the player's rank, the member's, and the one that is chosen. The server decides who may change whose rank.
    [InlineData(GuildMemberType.King, GuildMemberType.Queen, GuildMemberType.Knight, true)]
    [InlineData(GuildMemberType.Rook, GuildMemberType.King, GuildMemberType.Queen, true)]
    [InlineData(GuildMemberType.Queen, GuildMemberType.Rook, GuildMemberType.Rook, false)]
    public void Players_who_manage_members_can_change_the_rank_of_the_others(
        GuildMemberType own,
        GuildMemberType before,
        GuildMemberType chosen,
        bool isGiven
    )
    {
        Mine.Grade = own;
        var bea = Member("bea", before);
        Assert.False(Member(Hub.userData._id, own).IsManageable);
        Lobby.uiGuildMemberPopup.Show(bea);
        var panel = Lobby.uiGuildMemberPopup.memberManager;
        Assert.True(panel.Node.IsActive);
        panel.Node.GetAllBelow<UIGuildRank>().First(it => it.Name == $"rank{(int)chosen - 1}").OnClick();
        Assert.Equal(isGiven, panel.btnChangeRank.Node.IsActive);
        if (!isGiven)
            return;
        panel.ChangeGrade();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Upgrade, sent.Type);
        Assert.Equal("bea", sent.UserID);
        Assert.Equal(chosen, sent.Grade);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void A_new_member_can_not_be_sent_away_for_a_while(int joined, bool isSent)
    {
        var bea = Member("bea", GuildMemberType.Pawn);
        bea.m_pData.JoinTime = Hub.GetCurrentTime().AddHours(joined);
        Lobby.uiGuildMemberPopup.Show(bea);
        Lobby.uiGuildMemberPopup.memberManager.OnClickDesprtion();
        Assert.Empty(Server.Got);
        Lobby.uiGuildSmallPopup.ClickOK();
        Assert.Equal(!isSent, Lobby.uiGuildSmallPopup.IsOpen);
        if (!isSent)
        {
            Assert.Empty(Server.Got);
            return;
        }
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Kick, sent.Type);
        Assert.Equal("bea", sent.UserID);
    }

    [Fact]
    public void A_leader_stays_until_somebody_else_leads_and_closes_only_an_empty_guild()
    {
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        Answer(Members(GuildMemberType.King, GuildMemberType.Pawn));
        sheet.ClickLeave();
        Assert.Equal("SM_GuildLeaderOutNot", Told);
        Assert.False(Lobby.uiGuildSmallPopup.IsOpen);
        Lobby.popup.Hide();
        sheet.ClickGuildDestroy();
        Assert.Equal("SM_Guild_DisperseNot", Told);
        Assert.False(Lobby.uiGuildSmallPopup.IsOpen);
        Lobby.popup.Hide();
        Data.pGuildMember!.RemoveAt(1);
        sheet.ClickGuildDestroy();
        Lobby.uiGuildSmallPopup.ClickOK();
        Assert.Equal(GuildManageType.Destroy, Sent<C2S_GuildMange>().Type);
    }

    [Fact]
    public void Only_members_of_a_high_rank_can_take_over_the_guild()
    {
        var heirs = Make<UIGuildLeaderEntrust>("guild/heirs");
        Data.pGuildMember = [.. Enumerable.Range(0, 6).Select(static it => Member($"{it}", (GuildMemberType)it))];
        heirs.Show();
        Assert.Equal("1 2", Ids(heirs.grid));
        heirs.ClickLeaderEntrust(Data.pGuildMember[2]);
        Lobby.uiGuildSmallPopup.ClickOK();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Inherit, sent.Type);
        Assert.Equal("2", sent.UserID);
    }

    [Theory]
    [InlineData("Welcome", true)]
    [InlineData("Fly high", false)]
    public void A_new_notice_never_covers_one_that_somebody_else_has_written_meanwhile(string now, bool isSent)
    {
        Guild.Notice = "Welcome";
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        Answer(Members(GuildMemberType.King));
        sheet.ClickJoinType(sheet.btnJoinTypes[(int)GuildJoinType.Accept]);
        Lobby.popup.ClickOK();
        Sent<C2S_GuildData>();
        Answer(
            new S2C_GuildData
            {
                GUState = GuildUser_State.In,
                GuildData = new()
                {
                    Name = Guild.Name,
                    SideType = Guild.SideType,
                    Notice = now,
                    MembCnt = 1,
                },
            }
        );
        Assert.Equal(isSent ? "" : "SM_Guild_Changed", Told);
        if (!isSent)
            return;
        var sent = Sent<C2S_GuildMange>();
        Assert.Equal(GuildManageType.Notice, sent.Type);
        Assert.Equal(GuildJoinType.Accept, sent.Join);
        Assert.Equal("Welcome", sent.Notice);
    }

    [Theory]
    [InlineData(BeforWindow.WindowsName.Lobby_GuildMember)]
    [InlineData(BeforWindow.WindowsName.Lobby_Chat)]
    public void The_pages_of_the_guild_close_for_a_player_who_was_removed(BeforWindow.WindowsName window)
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UILobbyGuildMember>("guild/members");
        Join<UIChatting>("social/chat");
        var page = Lobby.Find(window)!;
        page.Restore(new(window, BeforWindow.WindowsName.Lobby_Guild));
        Answer(window == BeforWindow.WindowsName.Lobby_Chat ? new S2C_GuildChatList() : new S2C_GuildMember());
        Pass(11);
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.NotNull(Sent<C2S_GuildData>());
        Answer(
            new S2C_GuildData
            {
                GUState = GuildUser_State.Kick,
                GuildData = new() { Name = Guild.Name },
            }
        );
        Assert.False(page.IsOpen);
    }

    [Fact]
    public void The_lobby_can_close_while_the_chat_of_the_guild_waits_for_an_answer()
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UIChatting>("social/chat")
            .Restore(new(BeforWindow.WindowsName.Lobby_Chat, BeforWindow.WindowsName.Lobby_Guild));
        Step();
        World.Destroy(Canvas.Node);
        World.Destroy(Lobby);
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.Equal(0, Log.ErrorCount);
    }
}
