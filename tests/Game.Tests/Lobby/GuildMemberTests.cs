using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The members of the guild: their list, their ranks, and how they come and go.</summary>
public sealed class GuildMemberTests : GuildPageTest
{
    // The orders of the list, as they stand in its menu.
    const int ByLastSeen = 2;

    /// <summary>Opens the list with the player, who leads the guild, and two others.</summary>
    UILobbyGuildMember OpenMembers()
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
        return page;
    }

    static void Search(UILobbyGuildMember page, string typed)
    {
        page.inputSearch.SetQuietly(typed);
        page.ClickSearch();
    }

    [Fact]
    public void Members_stand_by_their_rank_or_by_when_they_were_seen()
    {
        var page = OpenMembers();
        Assert.Equal(["me", "cleo", "bea"], Ids(page.grid));
        page.sortDropDown.RefreshBtns(ByLastSeen);
        Assert.Equal(["bea", "me", "cleo"], Ids(page.grid));
    }

    [Fact]
    public void A_member_is_found_by_the_whole_name()
    {
        var page = OpenMembers();
        Search(page, "CLEO ");
        Assert.Equal(["cleo"], Ids(page.grid));
        Search(page, "CLE");
        Assert.Equal("SM_Guild_SameMemberNot", Told);
    }

    [Fact]
    public void A_search_for_nobody_empties_the_field_so_that_the_next_press_lists_all_members()
    {
        var page = OpenMembers();
        Search(page, "CLEO");
        Search(page, "CLE");
        Lobby.popup.Hide();
        page.ClickSearch();
        Assert.Equal(["me", "cleo", "bea"], Ids(page.grid));
        Assert.Equal("", Told);
    }

    /// <summary>Accepts a request to join the guild, which has room for three members.</summary>
    void AcceptRequest(int members)
    {
        Data.pGuildMember =
        [
            .. Enumerable.Range(0, members).Select(static it => Member($"{it}", GuildMemberType.Pawn)),
        ];
        Make<UILobbyGuildMember>("guild/members").OnClickAccept(new() { _id = "dora" });
        Step();
    }

    [Fact]
    public void A_request_to_join_is_accepted_if_there_is_room()
    {
        AcceptRequest(members: 2);
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.OK, sent.Type);
        Assert.Equal("dora", sent.UserID);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_request_to_join_is_not_accepted_if_the_guild_is_full()
    {
        AcceptRequest(members: 3);
        Assert.Equal("SM_GuildMemberMax", Told);
        Assert.Empty(Server.Got);
    }

    /// <summary>Opens the popup about Bea, and chooses a rank for her.</summary>
    UIGuildMemberManager ChooseRank(GuildMemberType own, GuildMemberType before, GuildMemberType chosen)
    {
        Mine.Grade = own;
        Lobby.uiGuildMemberPopup.Show(Member("bea", before));
        var panel = Lobby.uiGuildMemberPopup.memberManager;
        Assert.True(panel.Node.IsActive);
        panel.Node.GetAllBelow<UIGuildRank>().First(it => it.Name == $"rank{(int)chosen - 1}").OnClick();
        return panel;
    }

    // The server decides who may change whose rank.
    [Theory]
    [InlineData(GuildMemberType.King, GuildMemberType.Queen, GuildMemberType.Knight)]
    [InlineData(GuildMemberType.Rook, GuildMemberType.King, GuildMemberType.Queen)]
    public void Players_who_manage_members_can_change_the_rank_of_the_others(
        GuildMemberType own,
        GuildMemberType before,
        GuildMemberType chosen
    )
    {
        var panel = ChooseRank(own, before, chosen);
        Assert.True(panel.btnChangeRank.Node.IsActive);
        panel.ChangeGrade();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Upgrade, sent.Type);
        Assert.Equal("bea", sent.UserID);
        Assert.Equal(chosen, sent.Grade);
    }

    [Fact]
    public void A_member_is_not_given_the_same_rank_again() =>
        Assert.False(
            ChooseRank(GuildMemberType.Queen, GuildMemberType.Rook, GuildMemberType.Rook).btnChangeRank.Node.IsActive
        );

    [Theory]
    [InlineData(GuildMemberType.King)]
    [InlineData(GuildMemberType.Rook)]
    [InlineData(GuildMemberType.Queen)]
    public void Players_do_not_manage_themselves(GuildMemberType own)
    {
        Mine.Grade = own;
        Assert.False(Member(Hub.userData._id, own).IsManageable);
    }

    /// <summary>Sends Bea away. The question that comes first is answered with yes.</summary>
    /// <param name="hoursToWait">The time until she can be sent away.</param>
    void SendAway(int hoursToWait)
    {
        var bea = Member("bea", GuildMemberType.Pawn);
        bea.m_pData.JoinTime = Hub.GetCurrentTime().AddHours(hoursToWait);
        Lobby.uiGuildMemberPopup.Show(bea);
        Lobby.uiGuildMemberPopup.memberManager.OnClickDesprtion();
        Step();
        Assert.Empty(Server.Got);
        Lobby.uiGuildSmallPopup.ClickOK();
    }

    [Fact]
    public void A_member_is_sent_away_after_a_question()
    {
        SendAway(hoursToWait: -1);
        Assert.False(Lobby.uiGuildSmallPopup.IsOpen);
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Kick, sent.Type);
        Assert.Equal("bea", sent.UserID);
    }

    [Fact]
    public void A_new_member_can_not_be_sent_away_for_a_while()
    {
        SendAway(hoursToWait: 1);
        Assert.True(Lobby.uiGuildSmallPopup.IsOpen);
        Step();
        Assert.Empty(Server.Got);
    }

    /// <summary>Opens the settings of a guild that the player leads.</summary>
    UIGuildSetting OpenSettings(params GuildMemberType[] others)
    {
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        Answer(Members([GuildMemberType.King, .. others]));
        return sheet;
    }

    [Fact]
    public void A_leader_stays_until_somebody_else_leads()
    {
        OpenSettings(GuildMemberType.Pawn).ClickLeave();
        Assert.Equal("SM_GuildLeaderOutNot", Told);
        Assert.False(Lobby.uiGuildSmallPopup.IsOpen);
    }

    [Fact]
    public void A_guild_with_other_members_is_not_closed()
    {
        OpenSettings(GuildMemberType.Pawn).ClickGuildDestroy();
        Assert.Equal("SM_Guild_DisperseNot", Told);
        Assert.False(Lobby.uiGuildSmallPopup.IsOpen);
    }

    [Fact]
    public void The_last_member_can_close_the_guild()
    {
        OpenSettings().ClickGuildDestroy();
        Lobby.uiGuildSmallPopup.ClickOK();
        Assert.Equal(GuildManageType.Destroy, Sent<C2S_GuildMange>().Type);
    }

    [Fact]
    public void Only_members_of_a_high_rank_can_take_over_the_guild()
    {
        var heirs = Make<UIGuildLeaderEntrust>("guild/heirs");
        Data.pGuildMember =
        [
            .. Enum.GetValues<GuildMemberType>()
                .Where(static it => it != GuildMemberType.Max)
                .Select(static it => Member($"{it}", it)),
        ];
        heirs.Show();
        Assert.Equal(["Queen", "Rook"], Ids(heirs.grid));
        heirs.ClickLeaderEntrust(Data.pGuildMember.Single(static it => it.m_pData._id == "Rook"));
        Lobby.uiGuildSmallPopup.ClickOK();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal(GuildManageType.Inherit, sent.Type);
        Assert.Equal("Rook", sent.UserID);
    }

    /// <summary>
    /// Changes how players join. That is saved together with the notice, so the game first asks for the guild as it is now.
    /// </summary>
    void ChangeJoinType(string noticeNow)
    {
        Guild.Notice = "Welcome";
        var sheet = OpenSettings();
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
                    Notice = noticeNow,
                    MembCnt = 1,
                },
            }
        );
    }

    [Fact]
    public void The_settings_of_a_guild_are_saved_with_its_notice()
    {
        ChangeJoinType(noticeNow: "Welcome");
        var sent = Sent<C2S_GuildMange>();
        Assert.Equal(GuildManageType.Notice, sent.Type);
        Assert.Equal(GuildJoinType.Accept, sent.Join);
        Assert.Equal("Welcome", sent.Notice);
        Assert.Equal("", Told);
    }

    [Fact]
    public void Settings_never_cover_a_notice_that_somebody_else_has_written_meanwhile()
    {
        ChangeJoinType(noticeNow: "Fly high");
        Assert.Equal("SM_Guild_Changed", Told);
        Step();
        Assert.DoesNotContain(Server.Got, static it => it.Protocol == nameof(C2S_GuildMange));
    }

    [Fact]
    public void Each_visit_to_the_guild_asks_for_its_members_even_while_the_guild_itself_is_being_renewed()
    {
        // The known members are as many as the guild has: otherwise their list is renewed in any case.
        Guild.MembCnt = 1;
        Data.pGuildMember = [Member("me", GuildMemberType.King)];
        var page = Join<UILobbyGuild>("guild/guild");
        page.Show();
        Answer(Mine);
        Answer(Members(GuildMemberType.King));
        // The screen asks for the guild every ten seconds. The answer comes only after the player has left and returned.
        Pass(11);
        Sent<C2S_GuildData>();
        page.Hide();
        page.Show();
        Answer(Mine);
        Assert.Equal(2, AllSent<C2S_GuildMember>().Length);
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
        // Within this time, both pages ask the server again.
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
