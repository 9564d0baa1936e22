using Vimra.Game;

namespace Vimra.Server;

/// <summary>One request of a player: whose account, what time it is, and what the reply brings along.</summary>
sealed partial class Visit(AccountStore accounts, Account account, DateTime now)
{
    public Account Account => account;
    public P_UserData Data => account.Data;

    /// <summary>To the second, as dates travel.</summary>
    public DateTime Now { get; } = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond));

    /// <summary>What chance decides in this visit.</summary>
    public Random Dice { get; } = Engine.Dice.From((int)(now.Ticks / TimeSpan.TicksPerSecond));

    /// <summary>Parts of the account that the client learns beside the reply, as they are now.</summary>
    public OrderedDictionary<string, string?> Parts =>
        new(pushed.Select(static it => KeyValuePair.Create(it.Key.ToString(), (string?)Json.Write(it.Value))));

    /// <summary>What time has done since the last request: fuel came back, a day has begun.</summary>
    public void CatchUp()
    {
        Refuel();
        if (Now >= Account.Seen.AddMinutes(1))
            Account.Seen = Now;
        if (Account.Day == Today)
            return;
        (LastDay, Account.Day) = (Account.Day, Today);
        Answers.NewDay(this);
    }

    /// <summary>Sends a part along. It may still change until the answer ends.</summary>
    public void Push(RenewalType part, object value) => pushed[part] = value;

    /// <summary>What the player may want to do after the reply, such as making room for what was left behind.</summary>
    public ResponseException FollowUp { get; set; }

    /// <summary>The day of the player's last request before today's first one.</summary>
    public DateTime LastDay { get; private set; }

    /// <summary>When the game's next day begins.</summary>
    public DateTime Tomorrow => Today.AddDays(1) + DayBegin;

    /// <summary>The game's day, which begins some hours after midnight.</summary>
    public DateTime Today => DayOf(Now);

    public static DateTime DayOf(DateTime time) => (time - DayBegin).Date;

    /// <summary>When the game's month has begun: with its first day.</summary>
    public DateTime Month => Today.AddDays(1 - Today.Day) + DayBegin;

    /// <summary>
    /// When the events that run now have begun. They go by the player's own calendar, so that something is always on for who begins.
    /// </summary>
    public DateTime EventBegin
    {
        get
        {
            // An account that is being made begins today.
            var first = Data.CreateDate == default ? Today : DayOf(Data.CreateDate);
            return first.AddDays((Today - first).Days / EventDays * EventDays) + DayBegin;
        }
    }

    /// <summary>When the next events begin, and what the last ones have brought can be collected no more.</summary>
    public DateTime EventEnd => EventBegin.AddDays(EventDays);

    /// <summary>Refuses what the player has not come far enough for.</summary>
    public void CheckOpen(UNLOCK_CONTENTS feature) =>
        Refusal.Unless(Tables.ContentsOpen(feature, Data), Result.SE_ShortLevel);

    /// <summary>Tells all who count it, such as quests, that the player has done something.</summary>
    public void Count(QUEST_DATA_LIST.CODE what, int count = 1)
    {
        if (count > 0)
            Answers.Count(this, what, count);
    }

    /// <summary>Whether another player has this name.</summary>
    public bool IsTaken(string name) =>
        Others().Any(it => it.Data.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    readonly OrderedDictionary<RenewalType, object> pushed = [];

    const int EventDays = 28;

    static TimeSpan DayBegin => TimeSpan.FromHours(Value("DailyResetTime", 0));
}
