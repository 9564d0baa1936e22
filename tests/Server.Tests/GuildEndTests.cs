/*
 * Follows a guild to its end, by the deletion of its master or by dissolution. Players take turns
 * on one client, so a request comes from whoever logged in last, and LogIn without a name brings
 * back the founder. Both ends take effect only after days, so the tests move the clock and log in
 * before they look.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What becomes of a guild whose master goes, and how it is dissolved.</summary>
public sealed class GuildEndTests : GuildTest
{
    [Fact]
    public void The_guild_of_a_deleted_master_goes_to_the_next_in_rank()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        string cy = LogInAs("cy");
        AssertAccepted(JoinSeaGulls);
        LogIn();
        AssertAccepted(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Upgrade,
                UserID = cy,
                Grade = GuildMemberType.Queen,
            }
        );
        // Bea joined before Cy, but Cy has the higher rank by now, so the heir shows that rank
        // decides and not the order of joining.
        AssertAccepted(DeleteAccount);
        SetClock(Now.AddDays(8));
        LogIn("bea");
        var members = Ask<S2C_GuildMember>(new C2S_GuildMember()).Member;
        // The deleted master no longer counts, which leaves Bea and Cy.
        Assert.Equal(2, members.Count);
        Assert.Equal(cy, members.Single(static it => it.Grade == GuildMemberType.King)._id);
    }

    [Fact]
    public void A_guild_goes_with_its_last_member()
    {
        LogInRich();
        Found(SideType.LightSide);
        AssertAccepted(DeleteAccount);
        SetClock(Now.AddDays(8));
        LogIn("bea");
        Assert.Empty(Ask<S2C_GuildList>(new C2S_GuildList()).GuildList);
    }

    static readonly C2S_GuildMange dissolve = new() { Type = GuildManageType.Destroy };

    [Fact]
    public void A_guild_with_other_members_cannot_be_dissolved()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn();
        AssertRefused(dissolve, Result.SE_GuildHasMembers);
    }

    [Fact]
    public void A_guild_admits_nobody_while_it_is_being_dissolved()
    {
        string bea = LogInAs("bea");
        LogInRich();
        Found(SideType.LightSide, joinType: GuildJoinType.Accept);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn();
        // The same request is sent twice, so its success after the cancelling shows that only the
        // dissolution stood in its way.
        var admit = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea };
        AssertAccepted(dissolve);
        AssertRefused(admit);
        AssertAccepted(new C2S_GuildMange { Type = GuildManageType.Cancel });
        AssertAccepted(admit);
    }

    [Fact]
    public void A_guild_that_is_dissolved_ends_after_some_days_and_its_name_is_free_again()
    {
        LogInRich();
        Found(SideType.LightSide);
        AssertAccepted(dissolve);
        FetchLobby();
        // The guild goes on for the time being; only the clock below ends it.
        Assert.NotNull(Tables.pGuildData);
        SetClock(Now.AddDays(2));
        LogIn();
        FetchLobby();
        Assert.Null(Tables.pGuildData);
        Assert.Equal("", Hub.userData.GuildName);
        Assert.Equal("", AccountOnServer().GuildName);
        // Founding under the same name again works only if the old guild has released it.
        Found(SideType.LightSide);
    }
}
