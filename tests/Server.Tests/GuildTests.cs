/*
 * Checks the rules for founding, joining and leaving guilds with several players who take turns on
 * one client. Requests go out for whoever logged in last, so the order of logins decides who acts;
 * LogIn without a name returns to the player whom Prepare sets up, usually the master of the Sea
 * Gulls. States that would take many requests are written directly in Prepare. Where that also
 * changes the account of a player who has already logged in, RestartServer follows before the next
 * login.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How guilds are founded, joined and left.</summary>
public sealed class GuildTests : GuildTest
{
    [Fact]
    public void A_player_founds_one_guild_at_most()
    {
        LogInRich();
        var found = new C2S_GuildCreate { Name = SeaGulls, Side = SideType.LightSide };
        Assert.Equal(SeaGulls, Ask<S2C_GuildCreate>(found).GuildData!.Name);
        // A free name, so the refusal can't come from a duplicate. Of the 200,000 credits given,
        // 150,000 are left after the first guild, so it can't come from the price either.
        found.Name = "Terns";
        AssertRefused(found);
    }

    [Fact]
    public void A_request_to_join_waits_until_the_master_accepts_it()
    {
        // Bea logs in first because her id is needed later, when the master is the one logged in.
        string bea = LogInAs("bea");
        LogInRich();
        Found(SideType.LightSide, joinType: GuildJoinType.Accept);
        LogIn("bea");
        // The lower case is deliberate: a guild is found whatever the case of its name.
        AssertAccepted(new C2S_GuildJoin { Name = "sea gulls" });
        // An accepted request isn't a membership yet: Bea has no guild until the master answers.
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
        // The same request is refused before Bea joins and accepted afterwards, so membership
        // makes the difference.
        AssertRefused(new C2S_GuildMember());
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(new C2S_GuildMember());
    }

    /// <summary>
    /// What founding takes from the player: a founder with exactly this much is left with 0, and
    /// one credit less is refused.
    /// </summary>
    const int Price = 50_000;

    /// <summary>Logs in Bea, who wants to found a guild beside the Sea Gulls.</summary>
    void LogInFounder(int level = 10, int credits = Price)
    {
        // FindAccount below needs an account that exists, and this login creates it. The Sea Gulls
        // belong to the other player, so their name is taken while Bea is still free to found a
        // guild.
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            var founder = context.FindAccount(bea)!;
            founder.Data.Level = level;
            founder.Data.Money = credits;
            // Bea's account isn't the one that Prepare opened, so its changes are handed to Keep.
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
        // One below the default of LogInFounder, which is accepted. The credits suffice, so the
        // level alone is the reason.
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

    /// <summary>
    /// The second name differs from Sea Gulls only by case and still counts as taken. Neither
    /// refusal costs anything.
    /// </summary>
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
        // The founder counts as a member: Bea takes the second and last place, and Cy would be the
        // third.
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
        // If the entry were absent, the default of 0 would make Range throw for a count of -1, so
        // the test would fail and not pass unnoticed.
        int most = Tables.dataSystem.GetInt("GuildRequestMCount", 0);
        // Fills all places but one with made-up ids. With a limit of 10 these would be p1 to p9;
        // Bea would be the tenth and Cy one too many.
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
            // Found acts for the owner of its context, so Cy needs a context of his own, and his
            // account is kept separately.
            var founder = context.Of(context.FindAccount(cy)!);
            GuildAnswers.Found(founder, "Terns", SideType.LightSide, GuildJoinType.Immediate);
            context.Keep(founder.Account);
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Accept);
        });
        RestartServer();
        LogIn("bea");
        // This request only waits, since the Sea Gulls were founded with Accept. The Terns take
        // Bea at once, and the master's answer then comes too late.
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
        // With bots the list holds a guild that takes members at once. The Sea Gulls are founded
        // with Accept, and First would throw if there were no other.
        Server.HasBots = true;
        LogInRich();
        Found(SideType.LightSide, joinType: GuildJoinType.Accept);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        Assert.True(Waits());
        LogIn("bea");
        var open = Ask<S2C_GuildList>(new C2S_GuildList())
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        AssertAccepted(new C2S_GuildJoin { Name = open.Name });
        Assert.False(Waits());

        // Has to be called while Bea is logged in, because it reads her id before it changes to
        // the master. It leaves the master logged in, so Bea logs in again before she acts.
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
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(new C2S_GuildOut());
        // One second short of a day is still refused, and exactly a day is enough.
        SetClock(Now.AddDays(1).AddSeconds(-1));
        AssertRefused(JoinSeaGulls, Result.SE_CoolTime);
        SetClock(Now.AddDays(1));
        AssertAccepted(JoinSeaGulls);
    }

    [Fact]
    public void A_master_who_wants_to_accept_newcomers_gets_requests_instead_of_members()
    {
        LogInRich();
        Found(SideType.LightSide);
        // The guild was founded with Immediate, so only this change can turn Bea's joining into a
        // request that waits.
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
        // The name changes after the founding, so a name stored at that time would be out of date
        // in the list.
        TakeName("Ann");
        LogIn("bea");
        Assert.Equal("Ann", Ask<S2C_GuildList>(new C2S_GuildList()).GuildList.Single().Master);
    }
}
