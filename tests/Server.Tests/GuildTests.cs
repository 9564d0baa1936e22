using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How guilds are founded, joined, led, left and dissolved.</summary>
public sealed class GuildTests : GuildTest
{
    [Fact]
    public void A_guild_is_founded_joined_and_handed_over()
    {
        Prepare(static context =>
        {
            context.Data.Name = "Ada";
            context.Data.Level = 10;
            context.Give(RewardType.Money, 0, 100000);
        });
        string bea = LogInAs("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        string me = LogInAs();
        var found = new C2S_GuildCreate
        {
            Name = "Sea Gulls",
            Side = SideType.LightSide,
            JoinType = GuildJoinType.Accept,
        };
        Assert.Equal("Sea Gulls", Ask<S2C_GuildCreate>(found)!.GuildData!.Name);
        Assert.Null(Ask<S2C_GuildCreate>(found));
        Assert.Equal(1000, Ask<S2C_GuildDonation>(new C2S_GuildDonation { Money = 1000 })!.GuildMoney);

        LogIn("other");
        Assert.Null(Ask<S2C_GuildMember>(new C2S_GuildMember()));
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "sea gulls" });
        LogIn();
        Assert.Equal(bea, Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request.Single()._id);
        Ask<S2C_GuildMemMange>(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        Assert.Null(Ask<S2C_GuildOut>(new C2S_GuildOut()));
        var handOver = new C2S_GuildMemMange { Type = GuildManageType.Inherit, UserID = bea };
        // Only members of the upper ranks can take over a guild.
        Assert.Null(Ask<S2C_GuildMemMange>(handOver));
        Ask<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Upgrade,
                UserID = bea,
                Grade = GuildMemberType.Rook,
            }
        );
        Assert.NotNull(Ask<S2C_GuildMemMange>(handOver));
        Assert.Equal(GuildUser_State.Out, Ask<S2C_GuildOut>(new C2S_GuildOut())!.GUState);

        RestartServer();
        LogIn("other");
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal(
            (GuildUser_State.In_Up, GuildMemberType.King, 1, "Bea"),
            (guild.GUState, guild.Grade, guild.GuildData!.MembCnt, guild.GuildData.Master)
        );
        Assert.NotEqual(me, guild.GuildData.GuildID);
        Assert.Equal(
            ["SM_GuildNews_Joined:Bea", "SM_GuildNews_Leads:Bea", "SM_GuildNews_Left:Ada"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList())!.ChatList.Select(static it => it.Chat)
        );
    }

    [Theory]
    [InlineData(10, 50_000, "Terns", "")]
    [InlineData(9, 50_000, "Terns", nameof(Result.SE_ShortLevel))]
    [InlineData(10, 49_999, "Terns", nameof(Result.SE_ShortMoney))]
    [InlineData(10, 50_000, "T", nameof(Result.SE_InvalidName))]
    [InlineData(10, 50_000, "sea GULLS", nameof(Result.SE_DuplicatedName))]
    public void A_guild_needs_a_founder_of_some_level_its_price_and_a_free_name(
        int level,
        int credits,
        string name,
        string refusal
    )
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            var founder = context.FindAccount(bea)!;
            founder.Data.Level = level;
            founder.Data.Money = credits;
            context.Keep(founder);
        });
        RestartServer();
        LogIn("bea");
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = name, Side = SideType.LightSide });
        Assert.Equal(refusal, Box.Text);
        Assert.Equal(refusal == "" ? 0 : credits, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money);
    }

    [Theory]
    [InlineData(GuildJoinType.Immediate, nameof(Result.SE_MaxGuildMember))]
    [InlineData(GuildJoinType.Accept, nameof(Result.SE_MaxGuildRequestUser))]
    public void A_full_guild_accepts_no_more_members_or_requests(GuildJoinType how, string refusal)
    {
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, how);
            if (how == GuildJoinType.Immediate)
                guild.Data.MaxMembCnt = 2;
            else
                guild.Requests.AddRange(
                    Enumerable
                        .Range(1, Tables.dataSystem.GetInt("GuildRequestMCount", 0) - 1)
                        .Select(static it => $"p{it}")
                );
        });
        foreach (var (player, isTaken) in new[] { ("bea", true), ("cy", false) })
        {
            LogIn(player);
            Assert.Equal(isTaken, Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" }) is not null);
        }
        Assert.Equal(refusal, Box.Text);
    }

    [Theory]
    [InlineData("Terns")]
    [InlineData("Sea Gulls")]
    public void A_request_to_join_is_void_once_the_player_has_another_guild(string joined)
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var founder = context.Of(context.FindAccount(cy)!);
            GuildAnswers.Found(founder, "Terns", SideType.LightSide, GuildJoinType.Immediate);
            context.Keep(founder.Account);
            GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Accept);
        });
        RestartServer();
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        Assert.Single(Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request);
        LogIn("bea");
        if (joined == "Terns")
            Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = joined });
        // The master's list is still the one of before.
        LogIn();
        var welcome = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea };
        Assert.Equal(joined == "Sea Gulls", Ask<S2C_GuildMemMange>(welcome) is not null);
        LogIn("bea");
        Assert.Equal(joined, Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!.Name);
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
        var open = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Assert.NotNull(Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = open.Name }));
        Assert.False(Waits());

        bool Waits()
        {
            string bea = Hub.UserID!;
            LogIn();
            return Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request.Exists(it => it._id == bea);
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
        Server.Clock = static () => Now.AddDays(1).AddSeconds(-1);
        Assert.Null(Ask<S2C_GuildJoin>(join));
        Assert.Equal(nameof(Result.SE_CoolTime), Box.Text);
        Server.Clock = static () => Now.AddDays(1);
        Assert.NotNull(Ask<S2C_GuildJoin>(join));
    }

    [Fact]
    public void An_expelled_member_is_told_so_and_newcomers_cannot_be_expelled()
    {
        string bea = LogInAs("bea");
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        var kick = new C2S_GuildMemMange { Type = GuildManageType.Kick, UserID = bea };
        // A member who has only just come can't be sent away.
        Assert.Null(Ask<S2C_GuildMemMange>(kick));
        Server.Clock = static () => Now.AddHours(2);
        Assert.NotNull(Ask<S2C_GuildMemMange>(kick));
        LogIn("bea");
        Hub.SendGuild();
        Settle();
        Assert.Equal(
            ("SM_Guild_Deport", null, ""),
            (Hub.userGuilStatePopupString, Tables.pGuildData, Hub.userData.GuildName)
        );
        Assert.NotNull(Hub.GuildRejoinTime);
    }

    [Theory]
    [InlineData(GuildMemberType.Rook, GuildManageType.Kick, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildManageType.Kick, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Bishop, GuildManageType.Kick, GuildMemberType.Pawn, false)]
    // The rank is the one that the other gets.
    [InlineData(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Queen, GuildManageType.Inherit, GuildMemberType.Rook, false)]
    public void Members_can_only_manage_those_of_a_lower_rank(
        GuildMemberType rank,
        GuildManageType what,
        GuildMemberType other,
        bool isAllowed
    )
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            GuildAnswers.AddMember(context, guild, context.FindAccount(bea)!, rank);
            GuildAnswers.AddMember(
                context,
                guild,
                context.FindAccount(cy)!,
                what == GuildManageType.Upgrade ? GuildMemberType.Pawn : other
            );
            foreach (string id in new[] { bea, cy })
                context.Keep(context.FindAccount(id)!);
        });
        RestartServer();
        Server.Clock = static () => Now.AddHours(2);
        LogIn("bea");
        var order = new C2S_GuildMemMange
        {
            Type = what,
            UserID = cy,
            Grade = other,
        };
        Assert.Equal(isAllowed, Ask<S2C_GuildMemMange>(order) is not null);
    }

    [Fact]
    public void Only_the_master_changes_the_notice_and_the_way_to_join()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        var notice = new C2S_GuildMange { Type = GuildManageType.Notice, Notice = "Mine" };
        Assert.Null(Ask<S2C_GuildMange>(notice));
        Assert.Equal(nameof(Result.SE_InvalidGuildRank), Box.Text);
        LogIn();
        string longest = new('x', Tables.dataSystem.GetInt("GuildInfoMaxCount", 0));
        notice.Notice = longest + "x";
        notice.Join = GuildJoinType.Accept;
        Assert.Null(Ask<S2C_GuildMange>(notice));
        notice.Notice = longest;
        Assert.NotNull(Ask<S2C_GuildMange>(notice));
        LogIn("cy");
        Ask<S2C_GuildJoin>(join);
        Assert.Null(Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData);
        LogIn("bea");
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!;
        Assert.Equal((longest, 2), (guild.Notice, guild.MembCnt));
    }

    [Fact]
    public void The_list_of_guilds_shows_the_new_name_of_a_master()
    {
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        LogIn("bea");
        Assert.Equal("Ann", Ask<S2C_GuildList>(new C2S_GuildList())!.GuildList.Single().Master);
    }

    [Fact]
    public void Each_line_of_the_guilds_chat_reaches_all_members_once()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        long known = 0;
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        foreach (string refused in new[] { "", longest + "x" })
            Assert.True(
                Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = refused }) is null,
                $"A line of {refused.Length} letters is accepted."
            );
        Assert.Equal(longest, Say(longest));
        Assert.Equal("Hello", Say("Hello"));
        RestartServer();
        LogIn();
        Assert.Equal(
            [longest, "Hello"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList())!.ChatList.Select(static it => it.Chat)
        );

        string Say(string text)
        {
            var line = Ask<S2C_GuildChat>(new C2S_GuildChat { ChatID = known, Mesg = text })!.ChatList.Single();
            known = line.ID;
            return line.Chat;
        }
    }

    [Fact]
    public void The_guild_of_a_deleted_master_goes_to_the_next_in_rank()
    {
        LogInRich();
        Found(SideType.LightSide);
        foreach (string name in new[] { "bea", "cy" })
        {
            LogIn(name);
            Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        }
        string cy = Hub.userData._id;
        LogIn();
        Ask<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Upgrade,
                UserID = cy,
                Grade = GuildMemberType.Queen,
            }
        );
        Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        Server.Clock = static () => Now.AddDays(8);
        LogIn("bea");
        var members = Ask<S2C_GuildMember>(new C2S_GuildMember())!.Member;
        Assert.Equal(2, members.Count);
        Assert.Equal(cy, members.Single(static it => it.Grade == GuildMemberType.King)._id);
        // The guild goes with its last member.
        foreach (string name in new[] { "bea", "cy" })
        {
            LogIn(name);
            Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        }
        Server.Clock = static () => Now.AddDays(16);
        LogIn();
        Assert.Empty(Ask<S2C_GuildList>(new C2S_GuildList())!.GuildList);
    }

    [Fact]
    public void Only_a_guild_without_other_members_can_be_dissolved_and_it_admits_no_more()
    {
        Prepare(static context =>
        {
            context.Data.Level = 10;
            context.Give(RewardType.Money, 0, 100000);
        });
        string other = LogInAs("other");
        LogIn();
        Ask<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = "Sea Gulls",
                Side = SideType.LightSide,
                JoinType = GuildJoinType.Accept,
            }
        );
        LogIn("other");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        var let = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = other };
        var destroy = new C2S_GuildMange { Type = GuildManageType.Destroy };
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        Assert.Null(Ask<S2C_GuildMemMange>(let));
        Ask<S2C_GuildMange>(new C2S_GuildMange { Type = GuildManageType.Cancel });
        Assert.NotNull(Ask<S2C_GuildMemMange>(let));
        Assert.Null(Ask<S2C_GuildMange>(destroy));
        Assert.Equal(nameof(Result.SE_GuildHasMembers), Box.Text);
        LogIn("other");
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        LogIn();
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        Hub.SendLobby();
        Settle();
        Assert.NotNull(Tables.pGuildData);
        Server.Clock = static () => Now.AddDays(2);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.Equal((null, ""), (Tables.pGuildData, Hub.userData.GuildName));
        Assert.Equal("", Ask<S2C_UserData>(new C2S_UserData())!.UserData!.GuildName);
        // The guild's name is free again.
        Assert.NotNull(Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide }));
    }
}
