/*
 * Checks how bots join, serve and leave guilds, in two ways. Some tests go through the server with
 * HasBots set, as a player who moves the clock and asks again. The others open the accounts
 * themselves, create the bots with Bots.CreateMissing, and let time pass with Bots.Live or
 * GuildLifeAnswers.Live, reading the results from the same guild and account objects. What bots do
 * depends partly on chance, so many checks allow a range or repeat a request until something
 * happens.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The game's own pilots, the bots, in their guilds and in those of players.</summary>
public sealed class GuildBotTests : GuildTest
{
    [Fact]
    public void A_player_is_told_when_a_guild_of_bots_accepts_the_request_to_join()
    {
        Server.HasBots = true;
        LogInRich();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())
            .GuildList.First(static it => it.JoinType == GuildJoinType.Accept);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        SetClock(Now.AddDays(1));
        var state = GuildUser_State.None;
        // The loop keeps the first state that isn't None, and gives up after 100 requests, when
        // the assertion fails with None.
        for (int i = 0; i < 100 && state == GuildUser_State.None; i++)
            state = Guild().GUState;
        Assert.Equal(GuildUser_State.In_OK, state);
    }

    [Fact]
    public void A_guild_of_bots_promotes_a_player_who_does_much_and_tells_it_once()
    {
        Server.HasBots = true;
        LogInRich();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        var before = Guild();
        Ask<S2C_GuildDonation>(new C2S_GuildDonation { Money = 20_000 });
        // The donation alone is not enough for the test: six days pass before the others are given
        // their chances to promote the player.
        SetClock(Now.AddDays(6));
        // One of the others looks in with each request.
        var after = before;
        for (int i = 0; i < 100 && after.GUState == GuildUser_State.In; i++)
            after = Guild();
        Assert.Equal(GuildUser_State.In_Up, after.GUState);
        // A smaller grade is a higher rank, so this is a promotion by exactly one step.
        Assert.Equal(before.Grade - 1, after.Grade);
        // The request that brought In_Up has used up the news, so the next one reports a plain
        // membership.
        Assert.Equal(GuildUser_State.In, Guild().GUState);
    }

    [Fact]
    public void Bots_join_a_players_guild_but_leave_its_quests_to_the_player()
    {
        Server.HasBots = true;
        LogInRich();
        // Most players can found a guild only after some days.
        Pass(1, 7);
        Found(SideType.DarkSide);
        Pass(8, 14);
        var guild = Guild().GuildData!;
        // The founder counts too, so at least two bots have come, and at least one place is still
        // free for a player.
        Assert.InRange(guild.MembCnt, 3, guild.MaxMembCnt - 1);
        Assert.True(guild.Exp > 0);
        // The player has only logged in, so points for quests could only have come from the bots.
        Assert.Equal(0, guild.GQPoint);

        // Bots also leave a guild that the player has given up.
        Prepare(GuildAnswers.End);
        // The guild is ended in the stored accounts, and the restarted server has to work from
        // them; HasBots is then set again for it.
        RestartServer();
        Server.HasBots = true;
        Pass(15, 16);
        Found(SideType.LightSide, "Second try");
        Pass(17, 30);
        guild = Guild().GuildData!;
        Assert.InRange(guild.MembCnt, 5, guild.MaxMembCnt - 1);

        // Logs in once on each day from first to last, both included. Days count from the fixed
        // Now, so each call goes on where the one before ended: 1 to 7, then 8 to 14.
        void Pass(int first, int last)
        {
            for (int day = first; day <= last; day++)
            {
                SetClock(Now.AddDays(day));
                LogIn();
            }
        }
    }

    [Fact]
    public void Bots_go_on_asking_for_items_while_no_player_is_there()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var guild = accounts.All().Select(static it => it.Guild).OfType<Guild>().MinBy(static it => it.Members.Count)!;
        for (int day = 0; day < 100; day++)
            foreach (string member in guild.Members.Keys.ToArray())
                GuildLifeAnswers.Live(
                    new RequestContext(accounts, accounts.Find(member), Now.AddDays(day)),
                    new Random(day)
                );
        // Of the 100 days, a wish from the last 20 must be there, which shows that the asking
        // doesn't dry up after the first round.
        Assert.Contains(guild.Wishes.Values, static it => it.Since > Now.AddDays(80));
    }

    [Fact]
    public void Bots_give_items_only_while_a_player_asks_for_them()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        var guild = accounts.All().Select(static it => it.Guild).OfType<Guild>().First();
        GuildAnswers.AddMember(new RequestContext(accounts, me, Now), guild, me, GuildMemberType.Pawn);
        int gifts = 0;
        for (var asked = Now; asked < Now.AddDays(10); asked = asked.AddDays(1))
        {
            // A new request replaces the old one each day, so each round has one that is open from
            // the time in asked.
            guild.Wishes[me.Data._id] = new()
            {
                Item = Ids.TernTape,
                Wanted = 20,
                Since = asked,
            };
            // Leaves only the mails of this round to be checked and counted below.
            me.Mails.Clear();
            // The player comes back only on the next day, when the bots make up for their visits.
            Bots.Live(accounts, asked.AddDays(1), int.MaxValue);
            foreach (var gift in me.Mails.Where(static it => it.MailType == "Guild_RequestItem"))
            {
                // The visits are made up for a day later, but each gift must bear a time within
                // eight hours of the request, not the time of the call.
                Assert.InRange(gift.Date, asked, asked.AddHours(8));
                gifts++;
            }
        }
        // Ten requests were made, so this means two to six gifts for each on average.
        Assert.InRange(gifts, 20, 60);
        me.Mails.Clear();
        // The last request was made nine days after Now, so by day 11 its eight hours are long
        // over and no bot may answer it any more.
        for (int day = 11; day < 20; day++)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        Assert.DoesNotContain(me.Mails, static it => it.MailType == "Guild_RequestItem");
    }

    [Fact]
    public void Bots_give_nothing_for_a_request_that_was_over_before_they_joined()
    {
        var (accounts, me, guild) = FoundAmongBots();
        guild.Wishes[me.Data._id] = new()
        {
            Item = Ids.TernTape,
            Wanted = 20,
            Since = Now.AddDays(-1),
        };
        for (int day = 1; day < 20; day++)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        // Without enough members, the check for gifts below would pass only because nobody was
        // there to give any.
        Assert.True(guild.Members.Count > 5, "Few have joined.");
        Assert.DoesNotContain(me.Mails, static it => it.MailType == "Guild_RequestItem");
    }

    [Fact]
    public void Bots_fill_a_players_guild_as_it_grows()
    {
        var (accounts, _, guild) = FoundAmongBots();
        // Experience raises the level and with it the number of places, so the bots have room to
        // reach the 15 members expected below.
        guild.AddExperience(25_000);
        for (int day = 1; day < 30; day++)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        Assert.InRange(guild.Members.Count, 15, guild.Data.MaxMembCnt - 1);
    }

    /// <summary>Lets a player found a guild that everybody may join.</summary>
    (AccountStore Accounts, Account Me, Guild Guild) FoundAmongBots()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        // The founder acts at the same Now at which the bots were created, so the tests can count
        // their days from the founding.
        var context = new RequestContext(accounts, me, Now);
        return (accounts, me, GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate));
    }

    [Fact]
    public void Bots_lend_their_guild_ships_of_its_side()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        foreach (var guild in accounts.All().Select(static it => it.Guild).OfType<Guild>())
        foreach (string member in guild.Members.Keys)
        {
            // Only bots exist here, as no player has logged in, so the rule is checked for each
            // member of each guild.
            int lent = Utility.ToId(accounts.Find(member).SharedShip?.ShipID ?? "");
            Assert.Equal(guild.Data.SideType, Tables.dataShip.dic[lent].type_side);
        }
    }

    [Fact]
    public void Guilds_of_bots_buy_the_skills_and_shops_that_their_level_allows()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var master = accounts.All().First(static it => it.Guild is not null);
        var guild = master.Guild!;
        // With this much money, only the level can hold back what the guild buys.
        guild.Data.Money = 1_000_000;
        foreach (var (experience, level) in new[] { (0, 1), (1000, 2) })
        {
            // AddExperience takes a difference, so the wanted total minus the present one brings
            // the guild to exactly 0 and then to 1000.
            guild.AddExperience(experience - guild.Data.Exp);
            // The master visits five times with fixed seeds, so the outcome is the same in each
            // run and a purchase has several chances.
            for (int visits = 0; visits < 5; visits++)
                GuildLifeAnswers.Live(new RequestContext(accounts, master, Now), new Random(visits));
            Assert.Equal(level, guild.Data.Lev);
            Assert.Equal(level, guild.Data.SkillList.Count);
            Assert.Equal(level, guild.Data.ShopLev);
        }
    }
}
