/*
 * Checks the guild's settings sheet and the page on which a leader picks an heir, by what the
 * player is told and by which request reaches the server. OpenSettings shows the sheet and answers
 * its question for the members, with a King first and then the ranks that a test names.
 * ChangeJoinType builds on it and plays a change of the join type up to the moment when the game
 * has the guild's current notice and must either save or give up.
 */
namespace Vimra.Game.Tests;

/// <summary>The settings of a guild, and how its leader hands it over or closes it.</summary>
public sealed class GuildSettingTests : GuildPageTest
{
    /// <summary>Opens the settings of a guild that the player leads.</summary>
    UIGuildSetting OpenSettings(params GuildMemberType[] others)
    {
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        // The King is put first here, so a call without arguments gives a guild of one, and one
        // Pawn makes it two.
        Answer(Members([GuildMemberType.King, .. others]));
        return sheet;
    }

    [Fact]
    public void A_leader_stays_until_somebody_else_leads()
    {
        OpenSettings(GuildMemberType.Pawn).ClickLeave();
        Assert.Equal("SM_GuildLeaderOutNot", Told);
        // The refusal comes before the question: with a Pawn left in the guild, the popup that
        // would ask for consent doesn't open.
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
        // Each member's id is the name of its rank, so the ids in the grid read as the list of
        // ranks that may inherit. The King is among the members but not among the expected heirs.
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
        // The buttons are indexed by the numeric value of GuildJoinType, so their order has to
        // follow the enum.
        sheet.ClickJoinType(sheet.btnJoinTypes[(int)GuildJoinType.Accept]);
        Lobby.popup.ClickOK();
        // The consent leads to this question and not yet to the saving. The answer carries
        // noticeNow, which the game compares with the "Welcome" that it knew before.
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
        // A request needs a step to reach the server, so without this the check below would pass
        // too early.
        Step();
        Assert.DoesNotContain(Server.Got, static it => it.Protocol == nameof(C2S_GuildMange));
    }
}
