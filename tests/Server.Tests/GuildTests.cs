using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How guilds are founded, joined, led, left and dissolved.</summary>
public sealed class GuildTests : GuildTest
{
    [Fact]
    public void A_player_founds_one_guild_at_most()
    {
        LogInRich();
        var found = new C2S_GuildCreate { Name = SeaGulls, Side = SideType.LightSide };
        Assert.Equal(SeaGulls, Ask<S2C_GuildCreate>(found).GuildData!.Name);
        found.Name = "Terns";
        AssertRefused(found);
    }

    [Fact]
    public void A_request_to_join_waits_until_the_master_accepts_it()
    {
        string bea = LogInAs("bea");
        LogInRich();
        Found(SideType.LightSide, joinType: GuildJoinType.Accept);
        LogIn("bea");
        AssertAccepted(new C2S_GuildJoin { Name = "sea gulls" });
        Assert.Null(Guild().GuildData);
        LogIn();
        Assert.Equal(bea, Ask<S2C_GuildMember>(new C2S_GuildMember()).Request.Single()._id);
        AssertAccepted(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        LogIn("bea");
        Assert.Equal(SeaGulls, Guild().GuildData!.Name);
    }

    [Fact]
    public void Only_members_see_the_members_of_a_guild()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertRefused(new C2S_GuildMember());
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(new C2S_GuildMember());
    }

    /// <summary>Founds a guild that Bea joins, and returns the master's request to hand it over to her.</summary>
    /// <param name="rank">The rank that she gets before.</param>
    C2S_GuildMemMange HandOverToBea(GuildMemberType rank)
    {
        string bea = LogInAs("bea");
        TakeName("Bea");
        LogInRich();
        TakeName("Ada");
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn();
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
        AssertRefused(new C2S_GuildOut());
        AssertAccepted(handOver);
        Assert.Equal(GuildUser_State.Out, Ask<S2C_GuildOut>(new C2S_GuildOut()).GUState);
    }

    [Fact]
    public void A_guild_lives_on_with_its_new_master()
    {
        AssertAccepted(HandOverToBea(GuildMemberType.Rook));
        string ada = Hub.UserID!;
        AssertAccepted(new C2S_GuildOut());
        RestartServer();
        LogIn("bea");
        var now = Guild();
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
        Assert.Equal(
            ["SM_GuildNews_Joined:Bea", "SM_GuildNews_Leads:Bea", "SM_GuildNews_Left:Ada"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList()).ChatList.Select(static it => it.Chat)
        );
    }

    const int Price = 50_000;

    /// <summary>Logs in Bea, who wants to found a guild beside the Sea Gulls.</summary>
    void LogInFounder(int level = 10, int credits = Price)
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            var founder = context.FindAccount(bea)!;
            founder.Data.Level = level;
            founder.Data.Money = credits;
            context.Keep(founder);
        });
        RestartServer();
        LogIn("bea");
    }

    static C2S_GuildCreate FoundAs(string name) => new() { Name = name, Side = SideType.LightSide };

    [Fact]
    public void A_new_guild_costs_its_price()
    {
        LogInFounder();
        AssertAccepted(FoundAs("Terns"));
        Assert.Equal(0, AccountOnServer().Money);
    }

    [Fact]
    public void A_new_guild_needs_a_founder_of_some_level()
    {
        LogInFounder(level: 9);
        AssertRefused(FoundAs("Terns"), Result.SE_ShortLevel);
    }

    [Fact]
    public void A_new_guild_needs_a_founder_who_can_pay()
    {
        LogInFounder(credits: Price - 1);
        AssertRefused(FoundAs("Terns"), Result.SE_ShortMoney);
        Assert.Equal(Price - 1, AccountOnServer().Money);
    }

    [Theory]
    [InlineData("T", Result.SE_InvalidName)]
    [InlineData("sea GULLS", Result.SE_DuplicatedName)]
    public void A_new_guild_needs_a_free_name(string name, Result refusal)
    {
        LogInFounder();
        AssertRefused(FoundAs(name), refusal);
        Assert.Equal(Price, AccountOnServer().Money);
    }

    [Fact]
    public void A_full_guild_accepts_no_more_members()
    {
        Prepare(context =>
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate).Data.MaxMembCnt = 2
        );
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn("cy");
        AssertRefused(JoinSeaGulls, Result.SE_MaxGuildMember);
    }

    [Fact]
    public void A_guild_with_many_requests_to_join_accepts_no_more_of_them()
    {
        int most = Tables.dataSystem.GetInt("GuildRequestMCount", 0);
        Prepare(context =>
            GuildAnswers
                .Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Accept)
                .Requests.AddRange(Enumerable.Range(1, most - 1).Select(static it => $"p{it}"))
        );
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        LogIn("cy");
        AssertRefused(JoinSeaGulls, Result.SE_MaxGuildRequestUser);
    }

    [Fact]
    public void A_request_to_join_is_void_once_the_player_has_another_guild()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var founder = context.Of(context.FindAccount(cy)!);
            GuildAnswers.Found(founder, "Terns", SideType.LightSide, GuildJoinType.Immediate);
            context.Keep(founder.Account);
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Accept);
        });
        RestartServer();
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(new C2S_GuildJoin { Name = "Terns" });
        LogIn();
        AssertRefused(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        LogIn("bea");
        Assert.Equal("Terns", Guild().GuildData!.Name);
    }

    [Fact]
    public void A_player_who_joins_a_guild_disappears_from_the_requests_of_others()
    {
        Server.HasBots = true;
        LogInRich();
        Ask<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = "Sea Gulls",
                Side = SideType.LightSide,
                JoinType = GuildJoinType.Accept,
            }
        );
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Assert.True(Waits());
        LogIn("bea");
        var open = Ask<S2C_GuildList>(new C2S_GuildList())
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        AssertAccepted(new C2S_GuildJoin { Name = open.Name });
        Assert.False(Waits());

        bool Waits()
        {
            string bea = Hub.UserID!;
            LogIn();
            return Ask<S2C_GuildMember>(new C2S_GuildMember()).Request.Exists(it => it._id == bea);
        }
    }

    [Fact]
    public void A_player_who_leaves_a_guild_can_join_one_again_after_a_day()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        SetClock(Now.AddDays(1).AddSeconds(-1));
        AssertRefused(join, Result.SE_CoolTime);
        SetClock(Now.AddDays(1));
        AssertAccepted(join);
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

    [Fact]
    public void Newcomers_cannot_be_expelled() => AssertRefused(ExpelBea());

    [Fact]
    public void An_expelled_member_is_told_so()
    {
        var expel = ExpelBea();
        SetClock(Now.AddHours(2));
        AssertAccepted(expel);
        LogIn("bea");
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
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            foreach (var (id, its) in new[] { (bea, rank), (cy, other) })
            {
                GuildAnswers.AddMember(context, guild, context.FindAccount(id)!, its);
                context.Keep(context.FindAccount(id)!);
            }
        });
        RestartServer();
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

    [Theory]
    [InlineData(GuildMemberType.Rook, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Bishop, GuildMemberType.Pawn, false)]
    public void Members_of_a_high_rank_can_expel_those_of_a_lower_one(
        GuildMemberType rank,
        GuildMemberType other,
        bool isAllowed
    ) => Assert.Equal(isAllowed, CanManage(rank, GuildManageType.Kick, other));

    [Theory]
    [InlineData(GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, false)]
    public void Members_can_only_grant_ranks_below_their_own(GuildMemberType granted, bool isAllowed) =>
        Assert.Equal(
            isAllowed,
            CanManage(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Pawn, granted)
        );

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
        string longest = new('x', Tables.dataSystem.GetInt("GuildInfoMaxCount", 0));
        AssertRefused(new C2S_GuildMange { Type = GuildManageType.Notice, Notice = longest + "x" });
        AssertAccepted(new C2S_GuildMange { Type = GuildManageType.Notice, Notice = longest });
        Assert.Equal(longest, Guild().GuildData!.Notice);
    }

    [Fact]
    public void A_master_who_wants_to_accept_newcomers_gets_requests_instead_of_members()
    {
        LogInRich();
        Found(SideType.LightSide);
        AssertAccepted(new C2S_GuildMange { Type = GuildManageType.Notice, Join = GuildJoinType.Accept });
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        Assert.Null(Guild().GuildData);
    }

    [Fact]
    public void The_list_of_guilds_shows_the_new_name_of_a_master()
    {
        LogInRich();
        Found(SideType.LightSide);
        TakeName("Ann");
        LogIn("bea");
        Assert.Equal("Ann", Ask<S2C_GuildList>(new C2S_GuildList()).GuildList.Single().Master);
    }

    [Fact]
    public void Each_line_of_the_guilds_chat_reaches_all_members_once()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        // Each reply brings only the lines after the last one that the player knows.
        var first = Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = "Hello" }).ChatList.Single();
        var second = Ask<S2C_GuildChat>(new C2S_GuildChat { ChatID = first.ID, Mesg = "Who flies?" }).ChatList;
        Assert.Equal("Who flies?", second.Single().Chat);
        RestartServer();
        LogIn();
        Assert.Equal(
            ["Hello", "Who flies?"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList()).ChatList.Select(static it => it.Chat)
        );
    }

    [Fact]
    public void A_line_in_the_guilds_chat_is_not_empty_and_has_a_greatest_length()
    {
        LogInRich();
        Found(SideType.LightSide);
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        AssertRefused(new C2S_GuildChat { Mesg = "" });
        AssertRefused(new C2S_GuildChat { Mesg = longest + "x" });
        AssertAccepted(new C2S_GuildChat { Mesg = longest });
    }

    /// <summary>The account of a deleted player is kept for a week.</summary>
    static readonly C2S_UserDelete deleteAccount = new() { Text = "DELETE", Confirm = "DELETE" };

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
        AssertAccepted(deleteAccount);
        SetClock(Now.AddDays(8));
        LogIn("bea");
        var members = Ask<S2C_GuildMember>(new C2S_GuildMember()).Member;
        Assert.Equal(2, members.Count);
        Assert.Equal(cy, members.Single(static it => it.Grade == GuildMemberType.King)._id);
    }

    [Fact]
    public void A_guild_goes_with_its_last_member()
    {
        LogInRich();
        Found(SideType.LightSide);
        AssertAccepted(deleteAccount);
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
        Assert.NotNull(Tables.pGuildData);
        SetClock(Now.AddDays(2));
        LogIn();
        FetchLobby();
        Assert.Null(Tables.pGuildData);
        Assert.Equal("", Hub.userData.GuildName);
        Assert.Equal("", AccountOnServer().GuildName);
        Found(SideType.LightSide);
    }
}
