using System.Globalization;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`fly`: flies stages without a window, and prints a line for each.</summary>
static class FlyCommand
{
    /// <param name="args">The beginnings of the stages' names; nothing for all of the campaign. Then the share of the power that
    /// they recommend: without it, the command looks for the least share with which each stage is ever won. Then the seed of all
    /// chance: the same one flies the same way, and without it each stage is flown in three ways, or as many as `--ways` says.
    /// `--cores` limits the cores, `--rate` sets the pictures a second, `--bots` compares all kinds of players, `--ships` lets
    /// other ships lead, or compares them all.</param>
    public static int Run(string[] args)
    {
        int cores = Environment.ProcessorCount,
            ways = 3,
            rate = UsualRate;
        bool allBots = false,
            allShips = false;
        int[]? ships = null;
        List<string> plain = [];
        for (int i = 0; i < args.Length; i++)
            if (args[i] == "--bots")
                allBots = true;
            else if (args[i] == "--ships")
            {
                string who = args.ElementAtOrDefault(++i) ?? "";
                allShips = who == "each";
                ships = allShips ? null : GroupsOf(who);
                if (ships is [])
                    return Refuse("--ships takes \"each\" or up to three ships, as Tern+Petrel.");
            }
            else if (!args[i].StartsWith("--"))
                plain.Add(args[i]);
            else if (args[i] is not ("--cores" or "--ways" or "--rate"))
                return Refuse($"There is no {args[i]} here: \"packer --help\" tells what there is.");
            else
            {
                int least = args[i] == "--rate" ? LowestRate : 1;
                if (!int.TryParse(args.ElementAtOrDefault(i + 1), out int count) || count < least)
                    return Refuse($"{args[i]} takes a number from {least} on.");
                switch (args[i++])
                {
                    case "--cores":
                        cores = count;
                        break;
                    case "--rate":
                        rate = count;
                        break;
                    default:
                        ways = count;
                        break;
                }
            }
        float? share = null;
        int[] seeds = [.. Enumerable.Range(1, ways)];
        if (plain.Count > 1)
        {
            if (!float.TryParse(plain[1], CultureInfo.InvariantCulture, out float given) || given <= 0)
                return Refuse($"{plain[1]} is no share of the power.");
            share = given;
        }
        if (plain.Count > 2)
        {
            if (!int.TryParse(plain[2], out int seed))
                return Refuse($"{plain[2]} is no seed.");
            seeds = [seed];
        }
        string[] names = [.. (plain.FirstOrDefault() ?? "").Split('+').SelectMany(Stages)];
        using var workers = new FlightWorkers(cores);
        var order = new StageTrial.Order("", share, seeds, Ships: ships, Rate: rate);
        return allShips ? CompareShips(workers, names, order with { Share = share ?? 1 })
            : allBots ? CompareBots(workers, names, order with { Share = share ?? 1 })
            : Fly(workers, names, order);
    }

    // With fewer pictures a second, a battle goes slower than the clock.
    const int LowestRate = (int)(1 / Time.LongestFrame);

    /// <summary>The groups of the named ships; none if one of them doesn't exist, or if there are too many.</summary>
    static int[] GroupsOf(string names)
    {
        int[] groups = [.. names.Split('+').Select(ShipTables.GroupOf)];
        return groups.Contains(0) || groups.Length > Squads.Size ? [] : groups;
    }

    static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }

    static int Fly(FlightWorkers workers, string[] names, StageTrial.Order order)
    {
        int width = names.Max(it => it.Length);
        Console.WriteLine(
            $"{"stage".PadRight(width)}  power  won  from  seconds  hull  lost  stars  quiet  in wave  faults  smallest enemy, shot          hurt most by"
        );
        int faults = 0;
        foreach (var (stage, trial) in names.Select(it => (it, workers.Fly(order with { Stage = it }))).ToArray())
        {
            Print(stage.PadRight(width), trial.Result);
            faults += PrintFaults(trial.Result.Flights);
        }
        return faults == 0 ? 0 : 1;
    }

    static int CompareBots(FlightWorkers workers, string[] names, StageTrial.Order order)
    {
        int width = names.Max(it => it.Length);
        Console.WriteLine(
            $"{"stage".PadRight(width)}  power  still     swings    dodges    pilot     seconds  combo  top  quiet in  enemies  width  great  shots  sudden  {"stars: who swings / who dodges", -60}  hurt most by: who swings / who dodges / the pilot"
        );
        int faults = 0;
        foreach (
            var (stage, trials) in names
                .Select(it =>
                    (
                        it,
                        Enum.GetValues<BotKind>()
                            .Select(bot => workers.Fly(order with { Stage = it, Bot = bot }))
                            .ToArray()
                    )
                )
                .ToArray()
        )
        {
            var all = trials.Select(it => it.Result.Flights).ToArray();
            var dodging = all[(int)BotKind.Dodging];
            var longest = dodging.MaxBy(it => it.Quiet)!;
            Console.WriteLine(
                $"{stage.PadRight(width)}  {dodging[0].Power, 5}  {Fate(BotKind.Still)}{Fate(BotKind.Swinging)}{Fate(BotKind.Dodging)}{Fate(BotKind.Pilot)}"
                    + $"{dodging.Average(it => it.Seconds), 7:0}  {dodging.Average(it => it.Combo), 5:0%}  {Full(BotKind.Swinging)}/{Full(BotKind.Dodging)}  {longest.Quiet, 5:0.0} {longest.QuietWave, 2}  "
                    + $"{dodging.Average(it => it.Sights.Crowd), 7:0.0}  {dodging.Average(it => it.Sights.Width), 5:0}  "
                    + $"{dodging.Average(it => it.Sights.GreatWidth), 5:0}  {dodging.Average(it => it.Sights.Fire), 5:0}  {all[(int)BotKind.Still].Max(it => it.Sudden), 6:0%}  "
                    + $"{string.Join(", ", dodging[0].Stars.Keys.Select(StarsOf)), -60}  "
                    + string.Join(
                        " / ",
                        new[] { BotKind.Swinging, BotKind.Dodging, BotKind.Pilot }.Select(it =>
                            HurtMost(all[(int)it], 2)
                        )
                    )
            );
            faults += PrintFaults([.. all.SelectMany(it => it)]);

            int Full(BotKind bot) => all[(int)bot].Count(it => it.IsComboFull);

            string StarsOf(string star) =>
                $"{star} {all[(int)BotKind.Swinging].Count(it => it.Stars[star])}/{dodging.Count(it => it.Stars[star])}";

            // The flights that were won, all flights, and the share of hulls and shields that was left in the won ones.
            string Fate(BotKind bot)
            {
                var flights = all[(int)bot];
                var won = flights.Where(it => it.End == Ending.Won).ToArray();
                string left = won.Length == 0 ? "" : $"{won.Average(it => it.Hull):0%}";
                return $"{won.Length}/{flights.Length} {left}".PadRight(10);
            }
        }
        return faults == 0 ? 0 : 1;
    }

    /// <summary>
    /// Each ship leads with the same power, and once more without its special skill. The player dodges: without that, the result
    /// would tell more of the stage's walls than of the ship.
    /// </summary>
    static int CompareShips(FlightWorkers workers, string[] names, StageTrial.Order order)
    {
        Console.WriteLine("ship      with its special skill    without");
        int faults = 0;
        foreach (
            var (ship, trials) in Enumerable
                .Range(1, ShipTables.Count)
                .Select(ship => (ship, ((bool[])[true, false]).Select(it => FlyAll(ship, it)).ToArray()))
                .ToArray()
        )
        {
            var flights = trials.Select(it => it.SelectMany(trial => trial.Result.Flights).ToArray()).ToArray();
            Console.WriteLine($"{ShipTables.Of(ship).Model, -10}{string.Join("    ", flights.Select(Fate))}");
            faults += PrintFaults([.. flights.SelectMany(it => it)]);
        }
        return faults == 0 ? 0 : 1;

        Task<StageTrial>[] FlyAll(int ship, bool special) =>
            [
                .. names.Select(it =>
                    workers.Fly(order with { Stage = it, Bot = BotKind.Dodging, Ships = [ship], Special = special })
                ),
            ];

        static string Fate(TrialFlight[] flights) =>
            $"{flights.Count(it => it.End == Ending.Won), 3}/{flights.Length} {flights.Average(it => it.Hull), 5:0%} {flights.Average(it => it.Seconds), 6:0.0} s";
    }

    /// <summary>Prints the faults below the line of the stage, and returns their number.</summary>
    static int PrintFaults(TrialFlight[] flights)
    {
        string[] faults = [.. flights.SelectMany(it => it.Faults).Distinct()];
        foreach (string fault in faults)
            Console.WriteLine($"    {fault}");
        return faults.Length;
    }

    static void Print(string stage, StageTrial trial)
    {
        var flights = trial.Flights;
        var longest = flights.MaxBy(it => it.Quiet)!;
        Console.WriteLine(
            $"{stage}  {longest.Power, 5}  {flights.Count(it => it.End == Ending.Won)}/{flights.Length}  {trial.First, 4:0.00;;-} "
                + $"{flights.Average(it => it.Seconds), 8:0} {flights.Average(it => it.Hull), 5:0%} "
                + $"{flights.Average(it => it.ShipsLost), 5:0.0} {flights.Average(it => it.Stars.Values.Count(star => star)), 6:0.0} "
                + $"{longest.Quiet, 6:0.0} {longest.QuietWave, 8} {flights.Sum(it => it.Faults.Count), 7}  "
                + $"{Smallest(flights, it => it.Enemies)}, {Smallest(flights, it => it.Shots)}".PadRight(30)
                + HurtMost(flights, 3)
        );
    }

    static string HurtMost(TrialFlight[] flights, int count) =>
        string.Join(
            ", ",
            flights
                .SelectMany(it => it.Blows)
                .GroupBy(it => it.Key, it => it.Value / flights.Length)
                .OrderByDescending(it => it.Sum())
                .Take(count)
                .Select(it => $"{it.Key} {it.Sum():0%}")
        );

    static string Smallest(TrialFlight[] flights, Func<Sights, Dictionary<string, float>> things) =>
        flights.SelectMany(it => things(it.Sights)).OrderBy(it => it.Value).FirstOrDefault() is { Key: { } name } least
            ? $"{least.Value:0} {name}"
            : "-";
}
