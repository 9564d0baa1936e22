/*
 * Checks the page that lists a guild's members and the popup through which one of them gets
 * another rank or is sent away. OpenMembers fills the page with three members, and ChooseRank and
 * SendAway work on the popup about Bea. The player's own rank is set in Mine, which the base class
 * has handed to Data. Actions are checked by the C2S_GuildMemMange request that they send, or by
 * an empty Server.Got and a message where they are held back.
 */
namespace Vimra.Game.Tests;

/// <summary>The members of the guild: their list, their ranks, and how they come and go.</summary>
public sealed class GuildMemberTests : GuildPageTest
{
    // An order of the list, by its place in the menu
    const int ByLastSeen = 2;

    /// <summary>Opens the list with the player, who leads the guild, and two others.</summary>
    UILobbyGuildMember OpenMembers()
    {
        var page = Page<UILobbyGuildMember>("guild/members");
        page.Show();
        // The members stand here in neither of the orders that the tests expect, so the page has
        // to sort them.
        Data.pGuildMember =
        [
            Member("bea", GuildMemberType.Pawn, seen: 5),
            Member("cleo", GuildMemberType.Rook, seen: 1),
            Member("me", GuildMemberType.King, seen: 3),
        ];
        // The members were put into Data without an answer of the server, so the open page has to
        // be told about them.
        NetworkManager.Screens.Publish(ScreenEvent.GuildMembers);
        return page;
    }

    /// <summary>
    /// SetQuietly only fills the field. The search itself starts with the click.
    /// </summary>
    static void Search(UILobbyGuildMember page, string typed)
    {
        page.inputSearch.SetQuietly(typed);
        page.ClickSearch();
    }

    [Fact]
    public void Members_stand_by_their_rank_or_by_when_they_were_seen()
    {
        var page = OpenMembers();
        // King, Rook, Pawn.
        Assert.Equal(["me", "cleo", "bea"], Ids(page.grid));
        page.sortDropDown.RefreshBtns(ByLastSeen);
        // The one seen last comes first: 5, 3 and 1 hours.
        Assert.Equal(["bea", "me", "cleo"], Ids(page.grid));
    }

    [Fact]
    public void A_member_is_found_by_the_whole_name()
    {
        var page = OpenMembers();
        // Member makes the name from the id in capitals, so cleo is called CLEO. The space at the
        // end does not count.
        Search(page, "CLEO ");
        Assert.Equal(["cleo"], Ids(page.grid));
        // The beginning of a name is not enough. Nobody is found, and a message says so.
        Search(page, "CLE");
        Assert.Equal("SM_Guild_SameMemberNot", Told);
    }

    [Fact]
    public void A_search_for_nobody_empties_the_field_so_that_the_next_press_lists_all_members_by_rank()
    {
        var page = OpenMembers();
        page.sortDropDown.RefreshBtns(ByLastSeen);
        Search(page, "CLEO");
        Search(page, "CLE");
        // The message has to be closed first, since the test ends by checking that no new one is
        // there.
        Lobby.popup.Hide();
        page.ClickSearch();
        Assert.Equal(["me", "cleo", "bea"], Ids(page.grid));
        Assert.Equal("", Told);
    }

    /// <summary>Accepts a request to join the guild, which has room for three members.</summary>
    void AcceptRequest(int members)
    {
        // The members get the ids 0, 1 and so on. Only their number matters, compared with the
        // MaxMembCnt of 3.
        Data.pGuildMember =
        [
            .. Enumerable.Range(0, members).Select(static it => Member($"{it}", GuildMemberType.Pawn)),
        ];
        // The handler is called on a page that was not opened, as it needs only the members in
        // Data.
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
        // Three of three places are taken, so the player is told at once and the request never
        // leaves.
        AcceptRequest(members: 3);
        Assert.Equal("SM_GuildMemberMax", Told);
        Assert.Empty(Server.Got);
    }

    /// <summary>Opens the popup about Bea, and chooses a rank for her.</summary>
    UIGuildMemberManager ChooseRank(GuildMemberType own, GuildMemberType before, GuildMemberType chosen)
    {
        // The own rank has to be set before the popup opens, because it decides whether the panel
        // for managing is there.
        Mine.Grade = own;
        Lobby.uiGuildMemberPopup.Show(Member("bea", before));
        var panel = Lobby.uiGuildMemberPopup.memberManager;
        Assert.True(panel.Node.IsActive);
        // Ranks are counted from 1 in their table.
        var rank = Data.dataGuildMemeberRank.m_Dic[Guild.SideType].Values.Single(it => it.Rank == (int)chosen + 1);
        // The button is found by the name of the rank. Single fails the test if none or several
        // carry it.
        panel.Node.GetAllBelow<UIGuildRank>().Single(it => it.txt.Value == UIGuildRank.NameOf(rank)).OnClick();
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
        // The button is there only because the chosen rank differs from the one before.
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

    /// <summary>
    /// The member has the player's own id, which rules out managing whatever the rank.
    /// </summary>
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
        // JoinTime is the moment from which she can be sent away: an hour ago lets her go, an hour
        // ahead keeps her.
        bea.m_pData.JoinTime = Hub.GetCurrentTime().AddHours(hoursToWait);
        Lobby.uiGuildMemberPopup.Show(bea);
        Lobby.uiGuildMemberPopup.memberManager.OnClickDesprtion();
        Step();
        // The first press only asks. Nothing may have been sent before the answer.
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
        // The popup that asked is open after the yes, and the request has not been sent.
        Assert.True(Lobby.uiGuildSmallPopup.IsOpen);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_player_is_told_only_once_that_somebody_is_gone()
    {
        // Two pages that deal with members are in the lobby when the error comes. If each gave its
        // own message, one would still be open after the first OK.
        Join<UILobbyScoutShipSelect>("scouts/ship-select");
        OpenMembers();
        Connector.NetworkError(nameof(Result.SE_InvalidGuildMember), ResponseException.None);
        Lobby.popup.ClickOK();
        Assert.False(Lobby.popup.IsOpen);
    }
}
