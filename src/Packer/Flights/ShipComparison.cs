using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>
/// `fly --ships each`: each ship leads with the same power, and once more without its special skill. The player dodges: without
/// that, the result would tell more of the stage's walls than of the ship.
/// </summary>
static class ShipComparison
{
    /// <summary>Returns the number of faults.</summary>
    public static int Print(FlightWorkers workers, string[] stages, StageTrial.Order order)
    {
        var table = new TextTable<(string Ship, TrialFlight[] With, TrialFlight[] Without)>(
            new("ship", static it => it.Ship, TextWidth: 10),
            new("with its special skill", static it => Fate(it.With), TextWidth: 22),
            new("without", static it => Fate(it.Without), TextWidth: 1)
        );
        Console.WriteLine(table.Head);
        var trials = Enumerable
            .Range(1, ShipTables.Count)
            .Select(ship => (Ship: ship, With: FlyAll(ship, special: true), Without: FlyAll(ship, special: false)))
            .ToArray();
        int faults = 0;
        foreach (var (ship, with, without) in trials)
        {
            TrialFlight[] flightsWith = FlightsOf(with),
                flightsWithout = FlightsOf(without);
            Console.WriteLine(table.LineOf((ShipTables.Of(ship).Model, flightsWith, flightsWithout)));
            faults += FlyCommand.PrintFaults([.. flightsWith, .. flightsWithout]);
        }
        return faults;

        Task<StageTrial>[] FlyAll(int ship, bool special) =>
            [
                .. stages.Select(it =>
                    workers.Fly(order with { Stage = it, Style = PlayStyle.Dodging, Ships = [ship], Special = special })
                ),
            ];
    }

    static TrialFlight[] FlightsOf(Task<StageTrial>[] trials) => [.. trials.SelectMany(static it => it.Result.Flights)];

    /// <summary>The flights that were won, all flights, the share of hulls and shields that was left, and the time.</summary>
    static string Fate(TrialFlight[] flights) =>
        $"{flights.Count(static it => it.End == Ending.Won)}/{flights.Length} {flights.Average(static it => it.Hull), 5:0%} "
        + $"{flights.Average(static it => it.Seconds), 6:0.0} s";
}
