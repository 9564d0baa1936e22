/*
 * Runs the `fly` command: it reads the options, opens a pool of worker processes and has each
 * chosen stage flown with the same order. Run picks one of three printers, two of which belong to
 * the comparison classes; each returns a number of faults, which becomes the exit code. The plain
 * printer starts all flights at once and then prints a line per stage in the order asked for.
 * Dullest, HurtMostBy and PrintFaults also serve other commands, so a change to them alters those
 * outputs too.
 */
using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`fly`: flies stages without a window, and prints a line for each.</summary>
static class FlyCommand
{
    /// <summary>
    /// Returns 1 for unreadable options as well as for faults. Lost flights alone leave it at 0.
    /// </summary>
    public static int Run(string[] args)
    {
        FlyOptions options;
        try
        {
            // Read comes before the pool is made, so a wrong word costs no worker process.
            options = FlyOptions.Read(args);
        }
        catch (FormatException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
        // With "111+211", Stages is asked for 111 and then 211, and the results keep that order in
        // the table.
        string[] stages = [.. options.Stages.Split('+').SelectMany(Stages)];
        using var workers = new FlightWorkers(options.Cores);
        // The stage is left blank because the printers fill it in by copying the order for each
        // flight.
        var order = new StageTrial.Order("", options.Share, options.Seeds, Ships: options.Ships, Rate: options.Rate);
        // The comparisons need one fixed share, so a missing one becomes 1. The plain table passes
        // null on, which asks for the least share that wins. If both comparisons are asked for,
        // the ships come first.
        int faults =
            options.ComparesShips ? ShipComparison.Print(workers, stages, order with { Share = options.Share ?? 1 })
            : options.ComparesPlayStyles
                ? PlayStyleComparison.Print(workers, stages, order with { Share = options.Share ?? 1 })
            : Print(workers, stages, order);
        return faults == 0 ? 0 : 1;
    }

    /// <summary>Returns the number of faults, as the comparisons do.</summary>
    static int Print(FlightWorkers workers, string[] stages, StageTrial.Order order)
    {
        var table = TableOf(stages);
        Console.WriteLine(table.Head);
        // ToArray starts every flight now. Without it the query would start a stage only when the
        // loop reaches it, and the stages would be flown one after another.
        var trials = stages.Select(it => (Stage: it, Trial: workers.Fly(order with { Stage = it }))).ToArray();
        int faults = 0;
        foreach (var (stage, trial) in trials)
        {
            // Result blocks until this stage is done, so a later stage that finishes earlier waits
            // for its line.
            Console.WriteLine(table.LineOf((stage, trial.Result.Flights, trial.Result.LeastShare)));
            faults += PrintFaults(trial.Result.Flights);
        }
        return faults;
    }

    /// <summary>
    /// Needs at least one stage, and one flight for each, as Max and Average throw on nothing. A
    /// least share of 0 is shown as "-". Damage of 0.6 in one of three flights counts as 20%, since
    /// it is spread over all of them.
    /// </summary>
    static TextTable<(string Stage, TrialFlight[] Flights, float LeastShare)> TableOf(string[] stages) =>
        new(
            new("stage", static it => it.Stage, TextWidth: stages.Max(static it => it.Length)),
            new("power", static it => $"{it.Flights[0].Power}"),
            new(
                "won",
                static it => $"{it.Flights.Count(static flight => flight.End == Ending.Won)}/{it.Flights.Length}"
            ),
            new("from", static it => $"{it.LeastShare:0.00;;-}"),
            new("seconds", static it => $"{it.Flights.Average(static flight => flight.Seconds):0}"),
            new("hull", static it => $"{it.Flights.Average(static flight => flight.Hull):0%}"),
            new("lost", static it => $"{it.Flights.Average(static flight => flight.ShipsLost):0.0}"),
            new(
                "stars",
                static it => $"{it.Flights.Average(static flight => flight.Stars.Values.Count(star => star)):0.0}"
            ),
            new("quiet", static it => $"{Dullest(it.Flights).Quiet:0.0}"),
            new("in wave", static it => $"{Dullest(it.Flights).QuietWave}"),
            new("faults", static it => $"{it.Flights.Sum(static flight => flight.Faults.Count)}"),
            new(
                "smallest enemy, shot",
                static it =>
                    $"{Smallest(it.Flights, static it => it.Enemies)}, {Smallest(it.Flights, static it => it.Shots)}",
                TextWidth: 30
            ),
            new("hurt most by", static it => HurtMostBy(it.Flights, count: 3), TextWidth: 1)
        );

    /// <summary>The flight with the longest time without an enemy in the picture.</summary>
    internal static TrialFlight Dullest(TrialFlight[] flights) => flights.MaxBy(static it => it.Quiet)!;

    /// <summary>The names of the things that did most damage, with their shares of all hulls and shields.</summary>
    internal static string HurtMostBy(TrialFlight[] flights, int count) =>
        string.Join(
            ", ",
            flights
                .SelectMany(static it => it.Damage)
                .GroupBy(static it => it.Key, it => it.Value / flights.Length)
                .OrderByDescending(static it => it.Sum())
                .Take(count)
                .Select(static it => $"{it.Key} {it.Sum():0%}")
        );

    /// <summary>Prints the faults below the line of the stage, and returns their number.</summary>
    /// <param name="output">Where to; null for the console.</param>
    internal static int PrintFaults(IEnumerable<TrialFlight> flights, TextWriter? output = null)
    {
        // A fault with the same text in three flights is printed and counted once here, whereas
        // the column "faults" counts it three times.
        string[] faults = [.. flights.SelectMany(static it => it.Faults).Distinct()];
        foreach (string fault in faults)
            (output ?? Console.Out).WriteLine($"    {fault}");
        return faults.Length;
    }

    /// <summary>The smallest of some things and its width in pixels; "-" if none was seen.</summary>
    static string Smallest(TrialFlight[] flights, Func<Sights, Dictionary<string, float>> things) =>
        flights.SelectMany(it => things(it.Sights)).OrderBy(static it => it.Value).ToArray() is [var (name, width), ..]
            ? $"{width:0} {name}"
            : "-";
}
