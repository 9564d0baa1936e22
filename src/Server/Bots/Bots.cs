using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The game's own pilots, who are there so that nobody plays alone. Each has an account like a player's, and hours at which they
/// come online. Then they do what players do: the answers of each feature may have a method <c>Live</c> for that. Everything
/// depends on the clock alone, so their days pass in the same way if no player is there.
/// </summary>
static class Bots
{
    /// <summary>Creates the accounts of pilots who are missing.</summary>
    public static void CreateMissing(AccountStore accounts, DateTime now)
    {
        var known = accounts.All().Select(static it => it.PilotID).ToHashSet();
        foreach (var row in Tables.dataPilot.dic.Values.Where(it => !known.Contains(it.Id)))
        {
            var context = new RequestContext(accounts, accounts.Begin($"pilot {row.Id}", now), now);
            Equip(context, row);
            accounts.Keep(context.Account);
        }
        GuildLifeAnswers.FoundGuilds(accounts, now);
    }

    /// <summary>Lets the pilots act whose visits are due.</summary>
    /// <param name="most">The highest number of visits at once. The others follow with the next requests.</param>
    public static void Live(AccountStore accounts, DateTime now, int most)
    {
        var due = accounts
            .All()
            .Where(static it => it.Pilot is not null)
            .Select(it => (Account: it, Row: it.Pilot!, At: LastVisit(it.Pilot!, now)))
            .Where(static it => it.At > it.Account.Data.LoginDate)
            // In the order of the visits, so that their lines in the chat are in order, too.
            .OrderBy(static it => it.At)
            .Take(most);
        foreach (var (account, row, at) in due.ToArray())
        {
            BotSocialAnswers.Act(accounts, at);
            var context = new RequestContext(accounts, account, at);
            context.CatchUp();
            account.Data.LoginDate = at;
            Answers.Live(context, new Random(SeedOf(row, at)));
            Answers.After(context);
            Tidy(account);
            accounts.Keep(account);
        }
        BotSocialAnswers.Act(accounts, now);
    }

    /// <summary>
    /// The number of days whose flights and gifts a pilot makes up for on a visit, because pilots go on while no player is there.
    /// One day without a visit is a pause, as pilots make now and then.
    /// </summary>
    internal static int DaysOf(RequestContext context) =>
        context.LastDay == default ? 1 : Math.Clamp((context.Today - context.LastDay).Days - 1, 1, MostDays);

    /// <summary>The time of a pilot's last visit. On some days there is none.</summary>
    internal static DateTime LastVisit(PILOT_DATA row, DateTime now)
    {
        for (var day = now.Date; ; day = day.AddDays(-1))
        {
            var dice = new Random(SeedOf(row, day));
            if (dice.Next(DaysBetweenPauses) == 0)
                continue;
            var last = DateTime.MinValue;
            for (int i = 0; i < row.Visits; i++)
            {
                var at = day.AddMinutes(
                    (row.FirstHour * 60 + i * MinutesBetween + dice.Next(MinutesBetween)) % MinutesOfDay
                );
                if (at <= now && at > last)
                    last = at;
            }
            if (last > DateTime.MinValue)
                return DateTime.SpecifyKind(last, DateTimeKind.Utc);
        }
    }

    const int MostDays = 100;

    // On one day of so many, a pilot doesn't come.
    const int DaysBetweenPauses = 6;

    // The time between the earliest moments of two visits.
    const int MinutesBetween = 150;

    const int MinutesOfDay = 24 * 60;

    /// <summary>The seed of all that a pilot does at some time.</summary>
    internal static int SeedOf(PILOT_DATA row, DateTime at) =>
        row.Id * 100_003 + (int)(at.Ticks / TimeSpan.TicksPerMinute);

    /// <summary>Gives a new pilot ships, cards and cleared stages, as if from earlier days.</summary>
    static void Equip(RequestContext context, PILOT_DATA row)
    {
        var data = context.Data;
        var dice = new Random(row.Id);
        context.Account.PilotID = row.Id;
        data.Name = row.Name;
        data.CountryCode = row.Country;
        data.Level = row.Level;
        // The dice fall the same way each time, so the order of these steps decides what a pilot has.
        GiveShips(context, row.Level, dice);
        GiveCards(context, row.Level, dice);
        FlightAnswers.FlyOn(context, dice, row.Level);
        FlightAnswers.Log(context, row.Level * 12);
        data.Exp = data.GameRecordList[(int)GameRecord.Destroyed] % Math.Max(1, Tables.lvAccount.NeedOf(row.Level));
        string[] portraits = [.. data.ThumbnailList];
        data.Thumbnail = portraits.Length > 0 ? portraits[dice.Next(portraits.Length)] : "";
        var achieved = data.QuestGroupData;
        achieved.AcheivementLevel = 1 + row.Level / 2;
        if (Tables.lvQuest.dic.GetValueOrDefault(achieved.AcheivementLevel) is { NeedExp: > 0 } level)
            achieved.AcheivementExp = row.Id * 37 % level.NeedExp;
        // The date is in the past, so that the first visit is due at once, and players find something to read.
        data.LoginDate = context.Now.AddDays(-30);
        LeagueAnswers.Live(context, dice);
        Answers.After(context);
        // One of the best, as otherwise all friends who can come along on a flight would have the same ship.
        P_ShipData[] best = [.. data.ShipList.Values.OrderByDescending(static it => it.AP).Take(3)];
        data.FlagShip = best.Length > 0 ? best[dice.Next(best.Length)].RecordID : data.FlagShip;
        Tidy(context.Account);
    }

    static void GiveShips(RequestContext context, int level, Random dice)
    {
        var owned = context.Data.ShipList;
        var ships = Tables.dataShip.dicGroup.Values.ToArray();
        dice.Shuffle(ships);
        foreach (var ship in ships.Take(2 + level / 4).Where(it => !owned.ContainsKey($"{it.id}")))
            context.Give(RewardType.Ship, ship.id, 1);
        foreach (var ship in owned.Values.ToArray())
        {
            ShipAnswers.RaiseTo(context, ship, grade: 1 + dice.Next(HighestGrade(level)));
            Shipyard.Train(ship, ExperienceFor(level));
        }
    }

    static void GiveCards(RequestContext context, int level, Random dice)
    {
        var cards = Tables.dataBoostCard.m_Dic.Keys.ToArray();
        dice.Shuffle(cards);
        foreach (int card in cards.Take(level / 4))
            context.Give(RewardType.BoostCard, card, 1);
    }

    /// <summary>The highest grade that the ships of a pilot of a level have.</summary>
    internal static int HighestGrade(int level) => 1 + Math.Min(4, level / 8);

    static int ExperienceFor(int level) => 50 * level * level;

    /// <summary>Removes mails, items and quests, which pilots don't need.</summary>
    static void Tidy(Account account)
    {
        account.Mails.Clear();
        account.Data.ItemList.Clear();
        account.Data.QuestGroupData.QuestList.Clear();
    }
}

sealed partial class Account
{
    /// <summary>The row of one of the game's own pilots; 0 for players.</summary>
    public int PilotID;

    internal PILOT_DATA? Pilot => Tables.dataPilot.dic.GetValueOrDefault(PilotID);
}
