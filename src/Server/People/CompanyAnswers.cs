using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The company that pilots of the house are: they talk on the channel, answer who speaks to them, become friends, and send points and
/// letters. Whoever is here answers soon; the others look in when they find the time.
/// </summary>
static class CompanyAnswers
{
    /// <summary>What a pilot does when they look in.</summary>
    public static void Live(Visit visit, Random dice)
    {
        var me = visit.Account;
        // Half of them are where new players are.
        me.ChatChannel = me.PilotID % 2 == 0 ? 1 : 1 + me.PilotID % 9;
        if (dice.Next(3) == 0)
            Say(visit, "", PilotTopic.Chatter, dice);
        foreach (var friend in me.Friends.Select(visit.FindAccount).OfType<Account>())
            if (friend.PilotID == 0)
                ThinkOf(visit, friend, dice);
        if (dice.Next(ShyVisits) == 0)
            AskSomebody(visit, dice);
    }

    /// <summary>Somebody has said something that a pilot may answer.</summary>
    /// <param name="to">Whom it was said to; empty for everybody on the channel.</param>
    public static void Hear(Visit visit, string text, string to)
    {
        if (visit.Account.PilotID > 0)
            return;
        var (dice, topic) = (DiceFor(visit, text), TopicOf(text));
        if (to.Length > 0)
        {
            if (visit.FindAccount(to) is { PilotID: > 0 } friend)
                Plan(visit, friend, topic, visit.Data._id, dice);
            return;
        }
        HearAmong(visit, visit.Others().Where(it => it.ChatChannel == visit.Account.ChatChannel), topic, "", dice);
    }

    /// <summary>The same in the player's guild.</summary>
    public static void HearInGuild(Visit visit, Guild guild, string text)
    {
        if (visit.Account.PilotID > 0)
            return;
        var members = visit.Others().Where(it => guild.Members.ContainsKey(it.Data._id));
        HearAmong(visit, members, TopicOf(text), InGuild, DiceFor(visit, text));
    }

    /// <summary>Somebody would like to be a pilot's friend.</summary>
    public static void BeAsked(Visit visit, Account pilot)
    {
        if (pilot.PilotID > 0 && visit.Account.PilotID == 0)
            Plan(visit, pilot, PilotTopic.Friend, visit.Data._id, new Random(visit.Now.Second + pilot.PilotID));
    }

    /// <summary>Does what pilots have in mind by now.</summary>
    public static void Act(AccountStore accounts, DateTime now)
    {
        foreach (var pilot in accounts.All().Where(it => it.Plans.Exists(plan => plan.At <= now)))
        {
            var visit = new Visit(accounts, pilot, now);
            foreach (var plan in pilot.Plans.Where(it => it.At <= now).ToArray())
            {
                pilot.Plans.Remove(plan);
                var dice = new Random(pilot.PilotID + (int)(plan.At.Ticks / TimeSpan.TicksPerSecond));
                if (plan.Topic != PilotTopic.Friend)
                    Say(visit, plan.To, plan.Topic, dice);
                else if (FriendAnswers.Befriend(visit, plan.To))
                    Say(visit, plan.To, PilotTopic.Friend, dice);
            }
            accounts.Keep(pilot);
        }
    }

    const int GreetingLength = 12;

    // Of so many visits one brings a question to a stranger, and one a letter to a friend.
    const int ShyVisits = 25;
    const int LetterVisits = 9;
    const int MostAsking = 3;
    const int PointsAsGift = 10;

    // So many lines nobody repeats. There are more than that to be said.
    const int Remembered = 30;

    // Stands where otherwise a friend's id does.
    const string InGuild = "guild";

    static Random DiceFor(Visit visit, string text) =>
        new(HashOf(text) + (int)(visit.Now.Ticks / TimeSpan.TicksPerSecond));

    static PilotTopic TopicOf(string text) =>
        text.AsSpan().IndexOfAny("?？") >= 0 ? PilotTopic.Question
        : text.Length <= GreetingLength ? PilotTopic.Greeting
        : PilotTopic.Answer;

    /// <summary>One or two of many answer, rather those who are here.</summary>
    static void HearAmong(Visit visit, IEnumerable<Account> all, PilotTopic topic, string to, Random dice)
    {
        var listeners = all.Where(static it => it.PilotID > 0)
            .OrderBy(it => IsHere(it, visit.Now) ? 0 : 1)
            .ThenBy(_ => dice.Next())
            .Take(dice.Next(1, 3));
        foreach (var pilot in listeners.ToArray())
            Plan(visit, pilot, topic, to, dice, isSoon: true);
    }

    static bool IsHere(Account pilot, DateTime now) => now - pilot.Data.LoginDate < TimeSpan.FromHours(1);

    /// <summary>People read, think and type: who is here takes some seconds, who isn't some minutes.</summary>
    static void Plan(Visit visit, Account pilot, PilotTopic topic, string to, Random dice, bool isSoon = false)
    {
        // Nobody answers each of ten lines.
        if (pilot.Plans.Exists(it => it.To == to))
            return;
        int seconds = isSoon || IsHere(pilot, visit.Now) ? dice.Next(6, 20) : dice.Next(60, 600);
        pilot.Plans.Add(
            new PilotPlan
            {
                At = visit.Now.AddSeconds(seconds),
                Topic = topic,
                To = to,
            }
        );
        visit.Keep(pilot);
    }

    static void Say(Visit visit, string to, PilotTopic topic, Random dice)
    {
        if (to == InGuild)
        {
            SayInGuild(visit, topic, dice);
            return;
        }
        var heard = to.Length > 0 ? ChatAnswers.FriendLines(visit, [to]) : ChatAnswers.ChannelLines(visit);
        if (
            Words(visit.Account, topic, dice, [.. heard.TakeLast(Remembered).Select(static it => it.Chat)]) is
            { Length: > 0 } words
        )
            ChatAnswers.Say(visit, words, to);
    }

    static void SayInGuild(Visit visit, PilotTopic topic, Random dice)
    {
        // They may have left it meanwhile.
        if (visit.Guild is not { } guild)
            return;
        List<string> heard = [.. guild.Chat.TakeLast(Remembered).Select(static it => it.Chat)];
        if (Words(visit.Account, topic, dice, heard) is not { Length: > 0 } words)
            return;
        GuildChatAnswers.Say(visit, guild, guild.Members[visit.Data._id], words);
        visit.KeepGuild();
    }

    /// <param name="heard">What has been said there lately, the newest at the end: nobody says it again if there is anything else.</param>
    static string Words(Account pilot, PilotTopic topic, Random dice, List<string> heard)
    {
        int first = ((int)pilot.Pilot!.Voice + 1) * 1000 + (int)topic * 100;
        var lines = Tables.strPilotTalk.dic.Values.Where(it => it.id / 100 == first / 100).ToArray();
        var fresh = Array.FindAll(lines, it => !heard.Contains(it.name));
        return fresh.Length > 0 ? fresh[dice.Next(fresh.Length)].name
            : lines.Length > 0 ? lines.MinBy(it => heard.LastIndexOf(it.name))!.name
            : "";
    }

    /// <summary>Once a day at most they send points, and now and then a letter.</summary>
    static void ThinkOf(Visit visit, Account friend, Random dice)
    {
        string name = visit.Data.Name;
        var today = friend.Mails.FindAll(it => it.Sender == name && Visit.DayOf(it.Date) == visit.Today);
        if (today.Count > 0)
            return;
        if (dice.Next(LetterVisits) == 0)
        {
            var letter = visit.MailTo(friend, "GM_MSG", P_RewardData.Of(RewardType.Money, 0, 100 * dice.Next(5, 20)));
            (letter.Sender, letter.Message) = (
                name,
                Words(visit.Account, PilotTopic.Letter, dice, [.. friend.Mails.Select(static it => it.Message)])
            );
        }
        else if (dice.Next(2) == 0)
            visit.MailTo(friend, "Friend_Point", P_RewardData.Of(RewardType.SocialPoint, 0, PointsAsGift)).Sender =
                name;
    }

    /// <summary>Now and then somebody would like to fly with a player. They don't crowd anybody.</summary>
    static void AskSomebody(Visit visit, Random dice)
    {
        var players = visit
            .Others()
            .Where(it =>
                it.PilotID == 0
                && it.Data.Name.Length > 0
                && it.Asked.Count < MostAsking
                && !it.Friends.Contains(visit.Data._id)
                && !visit.Account.Asking.ContainsKey(it.Data._id)
                && !visit.Account.Asked.Contains(it.Data._id)
            )
            .ToArray();
        if (players.Length > 0)
            FriendAnswers.Ask(visit, players[dice.Next(players.Length)]);
    }

    static int HashOf(string text) => text.Aggregate(17, static (sum, it) => sum * 31 + it) & 0xFFFFFF;
}

/// <summary>What pilots of the house have words for, as their table is numbered.</summary>
enum PilotTopic
{
    None,
    Chatter,
    Greeting,
    Question,
    Answer,
    Friend,
    Letter,
}

/// <summary>Something that a pilot will do in a while.</summary>
sealed class PilotPlan
{
    public DateTime At;
    public PilotTopic Topic;

    /// <summary>For whom; empty for everybody on the channel.</summary>
    public string To = "";
}

sealed partial class Account
{
    /// <summary>What a pilot of the house has in mind.</summary>
    public List<PilotPlan> Plans = [];
}
