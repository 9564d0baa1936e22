/*
 * Checks what each rank in a guild may do, and how the leadership changes hands. HandOverToBea and
 * ExpelBea set up a guild and return the master's request unsent, with the master logged in, so
 * that each test chooses when to send it and what must come of it. CanManage instead writes the
 * ranks into the stored guild, which lets it try any pair of them. Players share one client, so
 * the last login decides who is asking.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Who leads a guild, and what members may do by their rank.</summary>
public sealed class GuildRankTests : GuildTest
{
    /// <summary>Founds a guild that Bea joins, and returns the master's request to hand it over to her.</summary>
    /// <param name="rank">The rank that she gets before.</param>
    C2S_GuildMemMange HandOverToBea(GuildMemberType rank)
    {
        // Bea logs in first because the master's requests need her id. Both players take names,
        // which the tests of the master and the chat look for.
        string bea = LogInAs("bea");
        TakeName("Bea");
        LogInRich();
        TakeName("Ada");
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn();
        // A new member is a Pawn already, so only a higher rank has to be granted.
        if (rank != GuildMemberType.Pawn)
            AssertAccepted(
                new C2S_GuildMemMange
                {
                    Type = GuildManageType.Upgrade,
                    UserID = bea,
                    Grade = rank,
                }
            );
        return new() { Type = GuildManageType.Inherit, UserID = bea };
    }

    [Fact]
    public void Only_members_of_the_upper_ranks_can_take_over_a_guild() =>
        AssertRefused(HandOverToBea(GuildMemberType.Pawn));

    [Fact]
    public void A_master_stays_until_somebody_else_leads()
    {
        var handOver = HandOverToBea(GuildMemberType.Rook);
        // The same request is refused to Ada as master and accepted after the handover, when she
        // is an ordinary member.
        AssertRefused(new C2S_GuildOut());
        AssertAccepted(handOver);
        Assert.Equal(GuildUser_State.Out, Ask<S2C_GuildOut>(new C2S_GuildOut()).GUState);
    }

    [Fact]
    public void A_guild_lives_on_with_its_new_master()
    {
        AssertAccepted(HandOverToBea(GuildMemberType.Rook));
        // The id is noted while Ada is logged in, to be compared with the guild's id at the end.
        string ada = Hub.UserID!;
        AssertAccepted(new C2S_GuildOut());
        // After the restart only stored data is left, so the guild must have been kept with its
        // new master.
        RestartServer();
        LogIn("bea");
        var now = Guild();
        // Bea hasn't asked since the handover, so her first request brings the news of her rise.
        Assert.Equal(GuildUser_State.In_Up, now.GUState);
        Assert.Equal(GuildMemberType.King, now.Grade);
        Assert.Equal("Bea", now.GuildData!.Master);
        Assert.Equal(1, now.GuildData.MembCnt);
        // The guild was stored with the account of its founder.
        Assert.NotEqual(ada, now.GuildData.GuildID);
    }

    [Fact]
    public void The_chat_of_a_guild_tells_who_joins_leads_and_leaves()
    {
        AssertAccepted(HandOverToBea(GuildMemberType.Rook));
        AssertAccepted(new C2S_GuildOut());
        LogIn("bea");
        // The lines come in the order of events, each with a key for the text and the name of the
        // member concerned.
        Assert.Equal(
            ["SM_GuildNews_Joined:Bea", "SM_GuildNews_Leads:Bea", "SM_GuildNews_Left:Ada"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList()).ChatList.Select(static it => it.Chat)
        );
    }

    /// <summary>Founds a guild that Bea has just joined, and returns the master's request to send her away.</summary>
    C2S_GuildMemMange ExpelBea()
    {
        string bea = LogInAs("bea");
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn();
        return new() { Type = GuildManageType.Kick, UserID = bea };
    }

    /// <summary>
    /// The clock hasn't moved since Bea joined, so the master's rank doesn't help yet.
    /// </summary>
    [Fact]
    public void Newcomers_cannot_be_expelled() => AssertRefused(ExpelBea());

    [Fact]
    public void An_expelled_member_is_told_so()
    {
        var expel = ExpelBea();
        // Two hours are enough for Bea to be no newcomer any more, so the request that is refused
        // above is accepted here.
        SetClock(Now.AddHours(2));
        AssertAccepted(expel);
        LogIn("bea");
        // Sent through the client's own call, because the message, the cleared guild and the time
        // for joining again are kept on its side.
        Hub.SendGuild();
        Settle();
        Assert.Equal("SM_Guild_Deport", Hub.userGuilStatePopupString);
        Assert.Null(Tables.pGuildData);
        Assert.Equal("", Hub.userData.GuildName);
        Assert.NotNull(Hub.GuildRejoinTime);
    }

    /// <summary>Lets Bea, who has some rank in a guild, manage another member.</summary>
    /// <param name="other">The rank of the other member.</param>
    /// <param name="granted">The rank that the other one gets.</param>
    bool CanManage(GuildMemberType rank, GuildManageType what, GuildMemberType other, GuildMemberType granted = default)
    {
        // Both must have logged in before Prepare, which looks up their accounts by these ids.
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            // The prepared player founds the guild and is its master, so Bea and Cy are tested as
            // members below him.
            var guild = GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            foreach (var (id, its) in new[] { (bea, rank), (cy, other) })
            {
                GuildAnswers.AddMember(context, guild, context.FindAccount(id)!, its);
                context.Keep(context.FindAccount(id)!);
            }
        });
        RestartServer();
        // Moves past the time in which newcomers cannot be expelled, so that a refusal can only
        // come from the ranks.
        SetClock(Now.AddHours(2));
        LogIn("bea");
        return Accepts(
            new C2S_GuildMemMange
            {
                Type = what,
                UserID = cy,
                Grade = granted,
            }
        );
    }

    /// <summary>
    /// A Rook can expel a Bishop but not an equal, and a Bishop can expel nobody, not even a Pawn.
    /// </summary>
    [Theory]
    [InlineData(GuildMemberType.Rook, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Bishop, GuildMemberType.Pawn, false)]
    public void Members_of_a_high_rank_can_expel_those_of_a_lower_one(
        GuildMemberType rank,
        GuildMemberType other,
        bool isAllowed
    ) => Assert.Equal(isAllowed, CanManage(rank, GuildManageType.Kick, other));

    /// <summary>
    /// A Rook may raise a Pawn to Bishop, one step below itself, but not to its own rank.
    /// </summary>
    [Theory]
    [InlineData(GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, false)]
    public void Members_can_only_grant_ranks_below_their_own(GuildMemberType granted, bool isAllowed) =>
        Assert.Equal(
            isAllowed,
            CanManage(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Pawn, granted)
        );

    /// <summary>
    /// A Rook is high enough to take over, as the handover tests show, so the refusal is due to the
    /// Queen who asks.
    /// </summary>
    [Fact]
    public void Only_the_master_hands_the_guild_over() =>
        Assert.False(CanManage(GuildMemberType.Queen, GuildManageType.Inherit, GuildMemberType.Rook));

    [Fact]
    public void Only_the_master_changes_the_notice()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        AssertRefused(
            new C2S_GuildMange { Type = GuildManageType.Notice, Notice = "Mine" },
            Result.SE_InvalidGuildRank
        );
    }

    [Fact]
    public void The_notice_of_a_guild_has_a_greatest_length()
    {
        LogInRich();
        Found(SideType.LightSide);
        // The limit is read from the game's table, with 0 if it isn't there. One character more is
        // refused, and exactly the limit is accepted and kept whole.
        string longest = new('x', Tables.dataSystem.GetInt("GuildInfoMaxCount", 0));
        AssertRefused(new C2S_GuildMange { Type = GuildManageType.Notice, Notice = longest + "x" });
        AssertAccepted(new C2S_GuildMange { Type = GuildManageType.Notice, Notice = longest });
        Assert.Equal(longest, Guild().GuildData!.Notice);
    }
}
