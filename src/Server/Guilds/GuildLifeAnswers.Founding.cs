using Vimra.Game;

namespace Vimra.Server;

// The game's own guilds at their beginning, and a lively one for the sample player.
static partial class GuildLifeAnswers
{
    /// <summary>Founds the game's own guilds, and fills them with pilots who have none yet.</summary>
    public static void FoundGuilds(AccountStore accounts, DateTime now)
    {
        var all = accounts.All();
        foreach (var row in Tables.dataGuildHouse.dic.Values)
        {
            if (all.Exists(it => it.Guild?.House == row.Id))
                continue;
            var founder = all.Where(IsFree).MaxBy(static it => it.Data.Level);
            if (founder is null)
                return;
            var context = new RequestContext(accounts, founder, now);
            if (GuildAnswers.FindByName(context, row.Name) is not null)
                continue;
            Found(context, row, all);
            accounts.Keep(founder);
        }
    }

    /// <summary>
    /// Fills a guild with recent life, for the sample player: requests for items, lines in the chat, and others who ask to join.
    /// </summary>
    internal static void AddRecentLife(RequestContext context, Guild guild)
    {
        var dice = new Random(guild.House);
        var things = ThingsToAskFor();
        foreach (var (id, member) in guild.Members.Where(it => context.FindAccount(it.Key)?.Pilot is not null).Take(6))
        {
            var other = context.Of(context.FindAccount(id)!);
            if (things.Length > 0 && guild.Wishes.Count < 4)
            {
                GuildWishAnswers.Ask(other, guild, member, things[dice.Next(things.Length)]);
                guild.Wishes[id].Since -= TimeSpan.FromMinutes(dice.Next(5, 300));
            }
            Say(other, guild, member, Talk.Everyday, dice);
        }
        foreach (var asking in context.Others().Where(IsFree).Take(2))
            guild.Requests.Add(asking.Data._id);
        // The last line is the newest.
        var time = context.Now;
        foreach (var line in guild.Chat.TakeLast(6).Reverse())
            line.Date = time -= TimeSpan.FromMinutes(dice.Next(3, 40));
    }

    /// <summary>Founds one of the game's own guilds, with members, money and experience.</summary>
    static void Found(RequestContext context, GUILD_HOUSE_DATA row, List<Account> all)
    {
        var dice = new Random(row.Id);
        var guild = GuildAnswers.Found(context, row.Name, row.Side, row.JoinType);
        guild.House = row.Id;
        guild.HouseNotice = row.NoticeId;
        guild.AddExperience(row.Exp);
        guild.Data.Money = dice.Next(1000, 6000);
        guild.Members[context.Data._id].Contrib = PointsOf(context.Account, dice);
        Lend(context.Account, guild, context.Now);
        foreach (var account in all.Where(IsFree).Take(row.Members - 1).ToArray())
        {
            GuildAnswers.AddMember(context, guild, account, GuildMemberType.Pawn);
            var member = guild.Members[account.Data._id];
            member.Contrib = PointsOf(account, dice);
            member.Grade = GradeFor(member);
            Lend(account, guild, context.Now);
            context.Keep(account);
        }
    }

    static int PointsOf(Account account, Random dice) => account.Data.Level * dice.Next(10, 60);
}
