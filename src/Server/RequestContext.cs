using Vimra.Game;

namespace Vimra.Server;

/// <summary>One request of a player: the account, the time, and all that the reply brings along.</summary>
sealed partial class RequestContext(AccountStore accounts, Account account, DateTime now)
{
    public Account Account => account;
    public P_UserData Data => account.Data;

    /// <summary>Whether new players have opened their first case already.</summary>
    public bool IsFirstCaseOpen => accounts.IsFirstCaseOpen;

    /// <summary>The time of the request, without fractions of a second, as in JSON.</summary>
    public DateTime Now { get; } = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond));

    /// <summary>The random numbers for this request.</summary>
    public Random Dice { get; } = Engine.Dice.RandomFor((int)(now.Ticks / TimeSpan.TicksPerSecond));

    /// <summary>The parts of the account that come with the reply, in their present state.</summary>
    public OrderedDictionary<string, string?> Parts =>
        new(pushed.Select(static it => KeyValuePair.Create(it.Key.ToString(), (string?)Json.Write(it.Value))));

    /// <summary>Does what is due since the last request: a guild may end, fuel comes back, and a new day may begin.</summary>
    public void CatchUp()
    {
        EndGuild();
        Refuel();
        if (Now >= Account.Seen.AddMinutes(1))
            Account.Seen = Now;
        // After the clock has been set back, a day that the player has seen doesn't begin a second time. A login moves Seen back
        // with the clock, but not Day, which can then be one day ahead.
        if (Account.Day >= Today && Account.Day <= DayOf(Account.Seen.AddDays(1)))
            return;
        LastDay = Account.Day;
        Account.Day = Today;
        Answers.NewDay(this);
    }

    /// <summary>
    /// Sends a part of the account along with the reply. It is written at the end, so it may still change. A later push of the
    /// same part replaces it, so it must hold everything that has changed.
    /// </summary>
    public void Push(RenewalType part, object value) => pushed[part] = value;

    /// <summary>
    /// The action that the client offers after the reply, such as a larger inventory for things that were left behind.
    /// </summary>
    public ResponseException FollowUp { get; set; }

    /// <summary>Whether the reply brings the whole account, because the player has just logged in.</summary>
    public bool IsLogin { get; set; }

    /// <summary>In the first request of a day, the day of the player's last request before it; else no date.</summary>
    public DateTime LastDay { get; private set; }

    /// <summary>The time at which the game's next day begins.</summary>
    public DateTime Tomorrow => Today.AddDays(1) + DayBegin;

    /// <summary>The game's day, which begins some hours after midnight.</summary>
    public DateTime Today => DayOf(Now);

    public static DateTime DayOf(DateTime time) => (time - DayBegin).Date;

    /// <summary>The time at which the game's month has begun, with its first day.</summary>
    public DateTime Month => Today.AddDays(1 - Today.Day) + DayBegin;

    /// <summary>
    /// The time at which the present events have begun. It depends on the day on which the account was created, so that new
    /// players don't come in the middle of them.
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

    /// <summary>The time at which the next events begin. The rewards of the present ones can be taken until then.</summary>
    public DateTime EventEnd => EventBegin.AddDays(EventDays);

    /// <summary>The time at which the present events end. Then there are some days left to take their rewards.</summary>
    public DateTime EventClose => EventEnd.AddDays(-RewardDays);

    /// <summary>The days after the end of an event in which its rewards can still be taken.</summary>
    public static int RewardDays => Tables.dataSystem.GetInt("EventDelayTime", 3);

    /// <summary>Refuses players who have not come far enough for a feature.</summary>
    public void CheckOpen(UNLOCK_CONTENTS feature) =>
        Refusal.Unless(Tables.ContentsOpen(feature, Data), Result.SE_ShortLevel);

    /// <summary>Tells quests and all others that count it that the player has done something.</summary>
    public void Count(QUEST_DATA_LIST.CODE what, int count = 1)
    {
        if (count > 0)
            Answers.Count(this, what, count);
    }

    /// <summary>Whether another player has this name.</summary>
    public bool IsTaken(string name) =>
        Others().Any(it => it.Data.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The time of day at which the game's days begin.</summary>
    public static TimeSpan DayBegin => TimeSpan.FromHours(Tables.dataSystem.GetInt("DailyResetTime", 0));

    /// <summary>Adds the fuel that has come back with time, up to the limit of the player's level.</summary>
    public void Refuel() =>
        Refill(
            ref Data.PlayToken,
            ref Data.NextPlayTokenTime,
            FuelLimit,
            Tables.dataSystem.GetInt("PlayTokenRecoveryTime", 300000)
        );

    /// <summary>Adds what has come back one by one since the last time.</summary>
    /// <param name="next">The time at which the next one comes.</param>
    /// <param name="pause">The milliseconds that each one takes.</param>
    public void Refill(ref int count, ref DateTime next, int most, int pause)
    {
        var each = TimeSpan.FromMilliseconds(pause);
        // This machine's clock may have been ahead.
        if (next > Now + each)
            next = Now + each;
        for (; count < most && next <= Now; next += each)
            count++;
        if (count >= most)
            next = Now + each;
    }

    int FuelLimit => Tables.lvAccount.dic.GetValueOrDefault(Data.Level)?.PlayToken_Max ?? 0;

    readonly OrderedDictionary<RenewalType, object> pushed = [];

    const int EventDays = 28;
}
