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
            if (seen <= now.AddMinutes(1))
                continue;
            Log.Warning($"{account.Data._id} was last seen on {seen:s}: its dates go back with the clock.");
            var turned = new JsonSerializerOptions(reading);
            turned.Converters.Insert(0, new TurnedDate(now, seen));
            byte[] text = Write(account);
            var before = open[account.Data._id];
            var entry = new Entry(JsonSerializer.Deserialize<Account>(text, turned)!) { Stored = before.Stored };
            open[account.Data._id] = entry;
            // The length of an open battle is unknown now. With an hour its report is still accepted.
            if (entry.Account.Battle is not null)
                entry.Account.Start = now.AddHours(-1);
            // The day that the account has seen last is today. Only a clock with a wrong time zone has begun the next one early, and
            // that doesn't begin a second time.
            if (
                entry.Account.Day > RequestContext.DayOf(now)
                && (seen > now + widestZone || account.Data.CreateDate > now)
            )
                entry.Account.Day = RequestContext.DayOf(now);
            Answers.TurnBack(new RequestContext(this, entry.Account, now));
            Keep(entry.Account);
        }
    }

    // The most by which a clock is ahead because of a wrong time zone.
    static readonly TimeSpan widestZone = TimeSpan.FromHours(14);
}
