using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// The social life of the game's own pilots: they talk on the channels, answer players, become friends, and send points and
/// letters. Pilots who are online answer after seconds, others take some minutes.
/// </summary>
static class BotSocialAnswers
{
    /// <summary>Lets a pilot talk, think of friends, and now and then ask a player to become one.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        var me = context.Account;
        // Half of them are on the channel of new players.
        me.ChatChannel = me.PilotID % 2 == 0 ? ChatAnswers.FirstChannel : 1 + me.PilotID % (ChatAnswers.Channels - 1);
        if (dice.Next(3) == 0)
            Say(context, Audience.Channel, PilotTopic.Chatter, dice);
        foreach (var friend in me.Friends.Select(context.FindAccount).OfType<Account>())
            if (friend.PilotID == 0)
                ThinkOf(context, friend, dice);
        if (dice.Next(ShyVisits) == 0)
            AskSomebody(context, dice);
    }

    /// <summary>Lets pilots plan an answer to a player's line on the channel.</summary>
    public static void HearOnChannel(RequestContext context, string text) =>
        HearAmong(
            context,
            context.Others().Where(it => it.ChatChannel == context.Account.ChatChannel),
            text,
            Audience.Channel
        );

    /// <summary>Lets pilots plan an answer to a player's line in the guild's chat.</summary>
    public static void HearInGuild(RequestContext context, Guild guild, string text) =>
        HearAmong(context, context.Others().Where(it => guild.Members.ContainsKey(it.Data._id)), text, Audience.Guild);

    /// <summary>Lets a pilot plan an answer to a line from a friend.</summary>
    public static void HearFriend(RequestContext context, string text, string pilotId)
    {
        if (context.Account.PilotID == 0 && context.FindAccount(pilotId) is { PilotID: > 0 } pilot)
            Plan(
                context,
                pilot,
                PilotLines.TopicOf(text),
                Audience.Friend(context.Data._id),
                DiceFor(HashOf(text), context.Now)
            );
    }

    /// <summary>Lets a pilot plan an answer to a player who asks to become a friend.</summary>
    public static void BeAsked(RequestContext context, Account pilot)
    {
        if (pilot.PilotID > 0 && context.Account.PilotID == 0)
            Plan(
                context,
                pilot,
                PilotTopic.Friend,
                Audience.Friend(context.Data._id),
                DiceFor(pilot.PilotID, context.Now)
            );
    }

    /// <summary>Carries out the plans of pilots that are due, each at its own time: the player may have been away since.</summary>
    public static void Act(AccountStore accounts, DateTime now)
    {
        var due = accounts
            .All()
            .SelectMany(static it => it.Plans.Select(plan => (Pilot: it, Plan: plan)))
            .Where(it => it.Plan.At <= now)
            .OrderBy(static it => it.Plan.At);
        foreach (var (pilot, plan) in due.ToArray())
        {
            var context = new RequestContext(accounts, pilot, plan.At);
            pilot.Plans.Remove(plan);
            if (plan.Topic != PilotTopic.Friend || FriendAnswers.Befriend(context, plan.To))
                Say(context, new Audience(plan.To), plan.Topic, DiceFor(pilot.PilotID, plan.At));
            if (pilot.Data.LoginDate < context.Now)
                pilot.Data.LoginDate = context.Now;
            accounts.Keep(pilot);
        }
    }

    // On one of so many visits a pilot asks a player to become a friend.
    const int ShyVisits = 25;

    // On one of so many days a player gets a letter, however many friends there are: nobody wants to read the same ones each week.
    const int LetterDays = 5;

    // The most requests that a player has open at once.
    const int MostAsking = 3;
    const int PointsAsGift = 10;

    // The number of last lines that pilots don't repeat. Each topic has more lines than that.
    const int Remembered = 30;

    /// <summary>Random numbers that are the same whenever this second is played again.</summary>
    static Random DiceFor(int seed, DateTime at) => new(seed + (int)(at.Ticks / TimeSpan.TicksPerSecond));

    /// <summary>Lets one or two pilots plan an answer to a player's line, preferably those who are online.</summary>
    static void HearAmong(RequestContext context, IEnumerable<Account> all, string text, Audience to)
    {
        if (context.Account.PilotID > 0)
            return;
        var dice = DiceFor(HashOf(text), context.Now);
        var listeners = all.Where(static it => it.PilotID > 0)
            .OrderBy(it => IsHere(it, context.Now) ? 0 : 1)
            .ThenBy(_ => dice.Next())
            .Take(dice.Next(1, 3));
        foreach (var pilot in listeners.ToArray())
            Plan(context, pilot, PilotLines.TopicOf(text), to, dice, isSoon: true);
    }

    static bool IsHere(Account pilot, DateTime now) => now - pilot.Data.LoginDate < TimeSpan.FromHours(1);

    /// <summary>
    /// Plans an answer after the time that people need to read, think and type: some seconds for pilots who are online, some
    /// minutes for others.
    /// </summary>
    static void Plan(
        RequestContext context,
        Account pilot,
        PilotTopic topic,
        Audience to,
        Random dice,
        bool isSoon = false
    )
    {
        // Several lines in a row get one answer.
        if (pilot.Plans.Exists(it => it.To == to.Id))
            return;
        int seconds = isSoon || IsHere(pilot, context.Now) ? dice.Next(6, 20) : dice.Next(60, 600);
        pilot.Plans.Add(
            new PilotPlan
            {
                At = context.Now.AddSeconds(seconds),
                Topic = topic,
                To = to.Id,
            }
        );
        context.Keep(pilot);
    }

    static void Say(RequestContext context, Audience to, PilotTopic topic, Random dice)
    {
        if (to == Audience.Guild)
            SayInGuild(context, topic, dice);
        else if (to == Audience.Channel)
        {
            if (WordsAfter(ChatAnswers.ChannelLines(context)) is { Length: > 0 } words)
                ChatAnswers.SayOnChannel(context, words);
        }
        // Players see the lines of all their friends together.
        else if (WordsAfter(ChatAnswers.LinesOf(context, it => it.RecvUserID == to.Id)) is { Length: > 0 } words)
            ChatAnswers.SayToFriend(context, words, to.Id);

        string WordsAfter(List<P_ChatData> lastLines) =>
            PilotLines.Choose(
                context.Account,
                topic,
                dice,
                [.. lastLines.TakeLast(Remembered).Select(static it => it.Chat)]
            );
    }

    /// <summary>Lets a pilot say a line in the chat of their guild, if they have one.</summary>
    internal static void SayInGuild(RequestContext context, PilotTopic topic, Random dice)
    {
        // The pilot may have left the guild meanwhile.
        if (context.Guild is not { } guild)
            return;
        List<string> lastLines = [.. guild.Chat.TakeLast(Remembered).Select(static it => it.Chat)];
        if (PilotLines.Choose(context.Account, topic, dice, lastLines) is not { Length: > 0 } words)
            return;
        GuildChatAnswers.Say(context, guild, guild.Members[context.Data._id], words);
        context.KeepGuild(guild);
    }

    /// <summary>
    /// Sends a friend points or, now and then, a letter. At most one mail comes each day, and none with points to a friend who has
    /// plenty.
    /// </summary>
    static void ThinkOf(RequestContext context, Account friend, Random dice)
    {
        string name = context.Data.Name;
        // The friend may have deleted today's mail.
        if (
            context.Account.MailDays.GetValueOrDefault(friend.Data._id) == context.Today
            || friend.Mails.Exists(it => it.Sender == name && RequestContext.DayOf(it.Date) == context.Today)
        )
            return;
        int before = friend.Mails.Count;
        if (dice.Next(LetterDays * Math.Max(1, friend.Friends.Count)) == 0)
        {
            var letter = context.MailTo(friend, nameof(MAIL_TYPE.GM_MSG));
            letter.Sender = name;
            letter.Message = PilotLines.Choose(
                context.Account,
                PilotTopic.Letter,
                dice,
                [.. friend.Mails.Select(static it => it.Message).Reverse()]
            );
        }
        // With all the points that an account can hold, mails pile up, and each flight with a friend begins with a warning.
        else if (dice.Next(2) == 0 && friend.Data.SocialPoint < Tables.dataSystem.GetMaxFriendPoint() / 2)
        {
            var points = P_RewardData.Of(RewardType.SocialPoint, 0, PointsAsGift);
            context.MailTo(friend, nameof(MAIL_TYPE.Friend_Point), points).Sender = name;
        }
        if (friend.Mails.Count > before)
            context.Account.MailDays[friend.Data._id] = context.Today;
    }

    /// <summary>
    /// Asks a player to become a friend, but none who has several such requests already, or couldn't accept them all.
    /// </summary>
    static void AskSomebody(RequestContext context, Random dice)
    {
        var players = context
            .Others()
            .Where(it =>
                it.PilotID == 0
                && it.Data.Name.Length > 0
                && it.Asked.Count < MostAsking
                && it.Friends.Count + it.Asked.Count < FriendAnswers.Most(it)
                && !it.Friends.Contains(context.Data._id)
                && !context.Account.Asking.ContainsKey(it.Data._id)
                && !context.Account.Asked.Contains(it.Data._id)
            )
            .ToArray();
        if (players.Length > 0)
            FriendAnswers.Ask(context, players[dice.Next(players.Length)]);
    }

    static int HashOf(string text) => text.Aggregate(17, static (sum, it) => sum * 31 + it) & 0xFFFFFF;
}

/// <summary>Who hears a pilot: everybody on the channel, the guild, or one friend.</summary>
/// <param name="Id">The form that is stored: for a friend the id of their account.</param>
readonly record struct Audience(string Id)
{
    public static readonly Audience Channel = new("");
    public static readonly Audience Guild = new("guild");

    public static Audience Friend(string id) => new(id);
}

/// <summary>A line or an answer that a pilot plans for later.</summary>
sealed class PilotPlan
{
    public DateTime At;
    public PilotTopic Topic;

    /// <summary>The id of the <see cref="Audience"/>.</summary>
    public string To = "";
}

sealed partial class Account
{
    /// <summary>The plans of one of the game's own pilots.</summary>
    public List<PilotPlan> Plans = [];

    /// <summary>By a friend's id, the day on which one of the game's own pilots last sent them points or a letter.</summary>
    public OrderedDictionary<string, DateTime> MailDays = [];
}
