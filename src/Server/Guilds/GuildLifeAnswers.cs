using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The life of the game's own pilots in guilds: on their visits they give, ask for items, help, lend a ship, talk, and lead the
/// guilds that they have founded. They earn few quest points, so that players have to earn the rewards of the guild themselves.
/// </summary>
static partial class GuildLifeAnswers
{
    public static void Live(RequestContext context, Random dice)
    {
        if (context.Guild is not { } guild)
        {
            FindGuild(context, dice);
            return;
        }
        if (IsSpare(context, guild))
        {
            context.LeaveGuild(guild, context.Account);
            context.KeepGuild(guild);
            return;
        }
        var me = guild.Members[context.Data._id];
        Lend(context.Account, guild, context.Now);
        for (int days = Bots.DaysOf(context); days > 0; days--)
            Give(context, guild, me, dice);
        Finish(context, guild, me, dice);
        Thank(context, guild, me, dice);
        Help(context, guild, me);
        AskForItem(context, guild, me, dice);
        FlyWithOthers(context, guild, dice);
        if (dice.Next(TalkEvery) == 0)
            Chat(context, guild, me, dice);
        if (me.Grade == GuildMemberType.King)
            Lead(context, guild, me, dice);
        context.KeepGuild(guild);
    }

    // Each of these happens on one of so many visits.
    const int TalkEvery = 4;
    const int WishEvery = 8;
    const int QuestEvery = 6;
    const int HelpEvery = 2;
    const int FlightEvery = 5;
    const int JoinEvery = 3;
    const int AnswerEvery = 8;

    /// <summary>The kinds of lines in the table. The values are the hundreds of their ids.</summary>
    enum Talk
    {
        Everyday,
        Thanks,
        Welcome,
    }

    // The number of places in a guild that pilots leave free for players.
    const int KeptFree = 3;

    static bool IsFree(Account it) => it.Pilot is not null && it.GuildMaster.Length == 0;

    static bool IsPlayer(RequestContext context, string id) => context.FindAccount(id) is { Pilot: null };

    static bool HasPlayers(RequestContext context, Guild guild) => guild.Members.Keys.Any(it => IsPlayer(context, it));

    /// <summary>
    /// Whether the pilot isn't needed in a guild without players, as it has more members than at its founding. Guilds of players
    /// would find nobody if all pilots had one. Of a guild that its players have left, only the leader stays.
    /// </summary>
    static bool IsSpare(RequestContext context, Guild guild) =>
        context.Account.Guild is null
        && guild.Members.Count > (Tables.dataGuildHouse.dic.GetValueOrDefault(guild.House)?.Members ?? 1)
        && !HasPlayers(context, guild);

    /// <summary>The rank of a pilot by contribution points.</summary>
    static GuildMemberType GradeFor(GuildMember member) =>
        (GuildMemberType)(
            (int)GuildMemberType.Max
            - Math.Clamp(
                Tables.dataGuildContribute.LevelOf(member.Contrib),
                1,
                (int)GuildMemberType.Max - (int)GuildMemberType.Queen
            )
        );

    /// <summary>Lets a pilot without a guild join the smallest one that has players and enough room.</summary>
    static void FindGuild(RequestContext context, Random dice)
    {
        if (context.Account.GuildBan > context.Now || dice.Next(JoinEvery) != 0)
            return;
        Guild[] open =
        [
            .. GuildAnswers
                .All(context)
                .Where(it =>
                    it.Data.State == GuildState.Normal
                    && it.Members.Count + it.Requests.Count + KeptFree <= it.Data.MaxMembCnt
                    && HasPlayers(context, it)
                ),
        ];
        if (open.MinBy(static it => it.Members.Count) is not { } guild)
            return;
        if (guild.Data.JoinType == GuildJoinType.Immediate)
        {
            GuildAnswers.AddMember(context, guild, context.Account, GuildMemberType.Pawn);
            GuildChatAnswers.Tell(context, guild, "SM_GuildNews_Joined", context.Account);
            Lend(context.Account, guild, context.Now);
        }
        else if (
            !guild.Requests.Contains(context.Data._id)
            && guild.Requests.Count < Tables.dataSystem.MostGuildRequests
        )
            guild.Requests.Add(context.Data._id);
        context.KeepGuild(guild);
    }

    /// <summary>Lends a pilot's flagship, or else the strongest ship of the guild's side: a guild borrows no others.</summary>
    internal static void Lend(Account account, Guild guild, DateTime now)
    {
        var ship = account
            .Data.ShipList.Values.Where(it =>
                Tables.dataShip.dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.type_side == guild.Data.SideType
            )
            .MaxBy(it => (it.RecordID == account.Data.FlagShip, it.AP));
        if (ship is not null)
            account.SharedShip = new P_GdShipShare
            {
                ShipID = ship.RecordID,
                Ap = ship.AP,
                ShareTime = now,
            };
    }

    /// <summary>Gives credits to the guild, for which the pilot gets contribution points.</summary>
    static void Give(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        int credits = context.Data.Level * dice.Next(0, 4);
        guild.Data.Money = (int)Math.Min((long)guild.Data.Money + credits, Tables.dataSystem.MostGuildCredits);
        int points = credits / GuildFundAnswers.CreditsPerPoint;
        guild.Credit(me, experience: points + dice.Next(3), contribution: points + dice.Next(4));
    }

    /// <summary>
    /// Lets a pilot finish a quest, as long as all pilots together have no more than half of the players' points.
    /// </summary>
    static void Finish(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        if (dice.Next(QuestEvery) != 0)
            return;
        var mine = GuildQuestAnswers.QuestsOf(guild, me, context);
        var quests = Tables.dataGuildQuestData.m_Dic.Values.Where(it => !mine[$"{it.Id}"].Rewarded);
        if (quests.FirstOrDefault() is not { } row)
            return;
        int byPlayers = guild.Members.Where(it => IsPlayer(context, it.Key)).Sum(static it => it.Value.QuestPoints);
        if ((guild.Data.GQPoint - byPlayers + row.QuestPoint) * 2 <= byPlayers)
            GuildQuestAnswers.Finish(guild, me, row);
    }

    /// <summary>Thanks the players who have given the pilot an item, and removes the request when it is fulfilled.</summary>
    static void Thank(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        if (!guild.Wishes.TryGetValue(context.Data._id, out var wish))
            return;
        foreach (string giver in wish.Givers.Where(it => wish.Thanked.Add(it) && IsPlayer(context, it)).ToArray())
            Say(context, guild, me, Talk.Thanks, dice, context.FindAccount(giver)!.Data.Name);
        if (wish.Givers.Count >= wish.Wanted)
            guild.Wishes.Remove(context.Data._id);
    }

    /// <summary>
    /// Lets a pilot give others the items that they ask for. For a request that is over, the pilot's last visit before its end
    /// counts, as nobody may have been there since.
    /// </summary>
    static void Help(RequestContext context, Guild guild, GuildMember me)
    {
        var pilot = context.Account.Pilot!;
        foreach (var (id, wish) in guild.Wishes)
        {
            var end = wish.Since + GuildWishAnswers.WishDuration;
            var then = end > context.Now ? context : context.At(Bots.LastVisit(pilot, end));
            // The same for each visit, or the pilot would think about an old request again and again.
            var dice = new Random(Bots.SeedOf(pilot, then.Now) + wish.Item);
            if (
                id != context.Data._id
                && then.Now >= wish.Since
                && then.Now >= me.JoinTime
                && wish.Givers.Count < wish.Wanted
                && dice.Next(HelpEvery) == 0
                && guild.Members.ContainsKey(id)
                && context.FindAccount(id) is { } other
                && wish.Givers.Add(context.Data._id)
            )
                GuildWishAnswers.Deliver(then, me, other, wish);
        }
    }

    static ITEM_DATA[] ThingsToAskFor() => [.. Tables.dataItem.dic.Values.Where(static it => it.Is_GuildRequest)];

    static void AskForItem(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        var things = ThingsToAskFor();
        // The last request is over by then.
        if (things.Length > 0 && dice.Next(WishEvery) == 0 && me.WishAgain <= context.Now)
            GuildWishAnswers.Ask(context, guild, me, things[dice.Next(things.Length)]);
    }

    /// <summary>Lets the ships that players lend fly with others now and then, which earns them credits.</summary>
    static void FlyWithOthers(RequestContext context, Guild guild, Random dice)
    {
        foreach (string id in guild.Members.Keys)
            if (
                dice.Next(FlightEvery) == 0
                && context.FindAccount(id) is { Pilot: null, SharedShip: { ShipID.Length: > 0 } share } owner
                && share.SupCount < Tables.dataSystem.MostGuildSupports
            )
            {
                share.SupCount++;
                context.Keep(owner);
            }
    }

    /// <summary>Leads a guild: answers players who ask to join, promotes members, and spends the guild's money.</summary>
    static void Lead(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        // If a player in the guild may answer requests, those of pilots are left for a while. Players are answered at once.
        bool canPlayersAnswer = guild.Members.Any(it =>
            IsPlayer(context, it.Key) && GuildAnswers.RankOf(guild, it.Value)?.Is_RequestMsg == true
        );
        foreach (string id in guild.Requests.ToArray())
        {
            var asking = context.FindAccount(id);
            if (canPlayersAnswer && asking?.Pilot is not null && dice.Next(AnswerEvery) != 0)
                continue;
            guild.Requests.Remove(id);
            if (asking is not { GuildMaster.Length: 0 } || guild.Members.Count >= guild.Data.MaxMembCnt)
                continue;
            GuildAnswers.Welcome(context, guild, asking);
            Say(context, guild, me, Talk.Welcome, dice, asking.Data.Name);
        }
        foreach (var member in guild.Members.Values)
            if (member.Grade > GradeFor(member))
            {
                member.Grade--;
                member.News = GuildUser_State.In_Up;
            }
        GuildFundAnswers.LearnNext(context, guild);
        GuildShopAnswers.Raise(guild);
    }

    // One of so many lines is about life in the guild. There are few of those, so the others are what pilots say on the channels.
    const int GuildLines = 4;

    static void Chat(RequestContext context, Guild guild, GuildMember me, Random dice)
    {
        if (dice.Next(GuildLines) == 0)
            Say(context, guild, me, Talk.Everyday, dice);
        else
            BotSocialAnswers.SayInGuild(context, PilotTopic.Chatter, dice);
    }

    /// <summary>Says a line of a kind in the guild's chat, if there is one that hasn't just been said.</summary>
    /// <param name="name">The player whom the line names, if it names one.</param>
    static void Say(RequestContext context, Guild guild, GuildMember me, Talk kind, Random dice, string name = "")
    {
        string[] lines =
        [
            .. Tables
                .strGuildTalk.dic.Keys.Where(it => it / 100 == (int)kind)
                .Select(it => PilotWords.Encode(it, name))
                // Leaves out the lines that have just been said.
                .Except(guild.Chat.TakeLast(8).Select(static it => it.Chat)),
        ];
        if (lines.Length > 0)
            GuildChatAnswers.Say(context, guild, me, lines[dice.Next(lines.Length)]);
    }
}
