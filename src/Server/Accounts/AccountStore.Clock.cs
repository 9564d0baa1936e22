using System.Text.Json;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

// A clock of the machine that was ahead, and is right again.
sealed partial class AccountStore
{
    /// <summary>
    /// Corrects the accounts after the machine's clock was ahead. Dates stored since then move back as far as the clock has:
    /// otherwise ships would stay away, and gifts closed, until those dates come again.
    /// </summary>
    public void TurnBack(DateTime now)
    {
        foreach (var account in All())
        {
            var seen = account.Seen > account.Data.LoginDate ? account.Seen : account.Data.LoginDate;
            if (seen > now.AddMinutes(1))
                TurnBack(account, seen, now);
        }
    }

    /// <param name="seen">The time at which the account was last seen, by the wrong clock.</param>
    void TurnBack(Account ahead, DateTime seen, DateTime now)
    {
        Log.Warning($"{ahead.Data._id} was last seen on {seen:s}: its dates go back with the clock.");
        var account = WithTurnedDates(ahead, seen, now);
        // The length of an open battle is unknown now. With an hour its report is still accepted.
        if (account.Battle is not null)
            account.Start = now.AddHours(-1);
        // The day that the account has seen last is today. Only a clock with a wrong time zone has begun the next one early, and
        // that doesn't begin a second time.
        if (account.Day > RequestContext.DayOf(now) && (seen > now + widestZone || ahead.Data.CreateDate > now))
            account.Day = RequestContext.DayOf(now);
        Answers.TurnBack(new RequestContext(this, account, now));
        Keep(account);
    }

    /// <summary>Replaces an open account by one whose dates have moved back.</summary>
    Account WithTurnedDates(Account ahead, DateTime seen, DateTime now)
    {
        var turned = new JsonSerializerOptions(reading);
        turned.Converters.Insert(0, new TurnedDate(now, seen));
        string id = ahead.Data._id;
        var entry = new Entry(JsonSerializer.Deserialize<Account>(Write(ahead), turned)!) { Stored = open[id].Stored };
        open[id] = entry;
        return entry.Account;
    }

    // The most by which a clock is ahead because of a wrong time zone.
    static readonly TimeSpan widestZone = TimeSpan.FromHours(14);
}
