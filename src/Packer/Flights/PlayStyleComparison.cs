/*
 * Compares the kinds of players by flying each stage once per play style with an otherwise equal
 * order, so that all styles meet the same seeds and share of power. Print starts all these flights
 * in the worker pool, then gathers the styles of one stage into a Row and prints it. The table's
 * columns draw on different styles of that row. Faults go through FlyCommand.PrintFaults, and
 * their sum goes back to the caller for the exit code.
 */
using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>
/// `fly --bots`: flies each stage as all kinds of players would. Columns that don't say otherwise are about the player who dodges.
/// </summary>
static class PlayStyleComparison
{
    /// <summary>Returns the number of faults.</summary>
    public static int Print(FlightWorkers workers, string[] stages, StageTrial.Order order)
    {
        var table = TableOf(stages);
        Console.WriteLine(table.Head);
        // ToDictionary and ToArray start the flights of all stages and styles before the first
        // result is awaited, which keeps the workers busy across stages.
        var trials = stages
            .Select(stage =>
                (
                    Stage: stage,
                    ByKind: Enum.GetValues<PlayStyle>()
                        .ToDictionary(
                            static kind => kind,
                            kind => workers.Fly(order with { Stage = stage, Style = kind })
                        )
                )
            )
            .ToArray();
        int faults = 0;
        foreach (var (stage, byKind) in trials)
        {
            // Waits for all styles of this stage, since one line shows them together.
            var flights = byKind.ToDictionary(static it => it.Key, static it => it.Value.Result.Flights);
            Console.WriteLine(table.LineOf(new(stage, flights)));
            // All styles are passed in one call, so a fault that several of them meet is printed
            // and counted once for the stage.
            faults += FlyCommand.PrintFaults(flights.Values.SelectMany(static it => it));
        }
        return faults;
    }

    /// <summary>
    /// The named properties throw if their style is missing. Print fills the dictionary from all
    /// values of the enum, so a style without a property here is still flown and its faults are
    /// still printed.
    /// </summary>
    sealed record Row(string Stage, IReadOnlyDictionary<PlayStyle, TrialFlight[]> Flights)
    {
        public TrialFlight[] Still => Flights[PlayStyle.Still];
        public TrialFlight[] Swinging => Flights[PlayStyle.Swinging];
        public TrialFlight[] Dodging => Flights[PlayStyle.Dodging];
        public TrialFlight[] Pilot => Flights[PlayStyle.Pilot];
    }

    /// <summary>
    /// "sudden" takes the worst flight of the player who stays still, not an average. In "top" and
    /// in the stars, the slash parts two players: 1/3 means once for who swings and three times for
    /// who dodges, not one of three. The names of the stars come from the first dodging flight, so
    /// each flight of both styles must have the same keys.
    /// </summary>
    static TextTable<Row> TableOf(string[] stages) =>
        new(
            new("stage", static it => it.Stage, TextWidth: stages.Max(static it => it.Length)),
            new("power", static it => $"{it.Dodging[0].Power}"),
            new("still", static it => Fate(it.Still), TextWidth: 8),
            new("swings", static it => Fate(it.Swinging), TextWidth: 8),
            new("dodges", static it => Fate(it.Dodging), TextWidth: 8),
            new("pilot", static it => Fate(it.Pilot), TextWidth: 8),
            new("seconds", static it => $"{it.Dodging.Average(static flight => flight.Seconds):0}"),
            new("combo", static it => $"{it.Dodging.Average(static flight => flight.Combo):0%}"),
            new("top", static it => $"{FullCombos(it.Swinging)}/{FullCombos(it.Dodging)}"),
            new("quiet", static it => $"{FlyCommand.Dullest(it.Dodging).Quiet:0.0}"),
            new("in wave", static it => $"{FlyCommand.Dullest(it.Dodging).QuietWave}"),
            new("enemies", static it => $"{it.Dodging.Average(static flight => flight.Sights.Crowd):0.0}"),
            new("width", static it => $"{it.Dodging.Average(static flight => flight.Sights.Width):0}"),
            new("great", static it => $"{it.Dodging.Average(static flight => flight.Sights.GreatWidth):0}"),
            new("shots", static it => $"{it.Dodging.Average(static flight => flight.Sights.Fire):0}"),
            new("sudden", static it => $"{it.Still.Max(static flight => flight.Sudden):0%}"),
            new("stars: who swings / who dodges", StarsOf, TextWidth: 60),
            new(
                "hurt most by: who swings / who dodges / the pilot",
                static it =>
                    string.Join(
                        " / ",
                        new[] { it.Swinging, it.Dodging, it.Pilot }.Select(static flights =>
                            FlyCommand.HurtMostBy(flights, count: 2)
                        )
                    ),
                TextWidth: 1
            )
        );

    /// <summary>
    /// The flights that were won, all flights, and the share of hulls and shields that was left in the won ones.
    /// </summary>
    static string Fate(TrialFlight[] flights)
    {
        var won = flights.Where(static it => it.End == Ending.Won).ToArray();
        // Average throws on an empty array, so a stage that was never won gets no share.
        string left = won.Length == 0 ? "" : $"{won.Average(static it => it.Hull):0%}";
        // Two wins in three flights with 50% and 70% left give "2/3 60%". The lost flight doesn't
        // lower the share, unlike in the column "hull" of the plain table.
        return $"{won.Length}/{flights.Length} {left}";
    }

    /// <summary>
    /// Counts flights, so the result lies between 0 and the number of seeds.
    /// </summary>
    static int FullCombos(TrialFlight[] flights) => flights.Count(static it => it.IsComboFull);

    /// <summary>How often each star was earned.</summary>
    static string StarsOf(Row row) =>
        string.Join(
            ", ",
            row.Dodging[0]
                .Stars.Keys.Select(star =>
                    $"{star} {row.Swinging.Count(it => it.Stars[star])}/{row.Dodging.Count(it => it.Stars[star])}"
                )
        );
}
