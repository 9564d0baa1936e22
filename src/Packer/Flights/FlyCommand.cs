using System.Globalization;
using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`fly`: flies stages without a window, and prints a line for each.</summary>
static class FlyCommand
{
    /// <param name="stages">How their names begin; nothing for all of the campaign.</param>
    /// <param name="share">Of the power that a stage recommends. Without it, the least is looked for with which it is ever won.</param>
    /// <param name="seed">Of all chance: the same one flies the same way. Without it, each stage is flown in three ways.</param>
    public static int Run(string stages, string? share, string? seed)
    {
        string[] names = Stages(stages);
        int width = names.Max(it => it.Length);
        float? power = share is null ? null : float.Parse(share, CultureInfo.InvariantCulture);
        int[] seeds = seed is null ? [1, 2, 3] : [int.Parse(seed)];
        using var crew = new FlightCrew();
        Console.WriteLine(
            $"{"stage".PadRight(width)}  power  won  from  seconds  hull  lost  stars  quiet  in wave  faults  smallest enemy, shot          hurt most by"
        );
        int faults = 0;
        foreach (var (stage, trial) in names.Select(it => (it, crew.Fly(new(it, power, seeds)))).ToArray())
        {
            Print(stage.PadRight(width), trial.Result);
            // What is wrong stands below the line.
            foreach (string fault in trial.Result.Flights.SelectMany(it => it.Faults).Distinct())
            {
                Console.WriteLine($"    {fault}");
                faults++;
            }
        }
        return faults == 0 ? 0 : 1;
    }

    static void Print(string stage, StageTrial trial)
    {
        var flights = trial.Flights;
        var longest = flights.MaxBy(it => it.Quiet)!;
        var blows = flights
            .SelectMany(it => it.Blows)
            .GroupBy(it => it.Key, it => it.Value / flights.Length)
            .OrderByDescending(it => it.Sum())
            .Take(3);
        Console.WriteLine(
            $"{stage}  {longest.Power, 5}  {flights.Count(it => it.End == Ending.Won)}/{flights.Length}  {trial.First, 4:0.00;;-} "
                + $"{flights.Average(it => it.Seconds), 8:0} {flights.Average(it => it.Hull), 5:0%} "
                + $"{flights.Average(it => it.ShipsLost), 5:0.0} {flights.Average(it => it.Stars), 6:0.0} "
                + $"{longest.Quiet, 6:0.0} {longest.QuietWave, 8} {flights.Sum(it => it.Faults.Count), 7}  "
                + $"{Smallest(flights, it => it.Enemies)}, {Smallest(flights, it => it.Shots)}".PadRight(30)
                + string.Join(", ", blows.Select(it => $"{it.Key} {it.Sum():0%}"))
        );
    }

    static string Smallest(TrialFlight[] flights, Func<Sights, Dictionary<string, float>> things) =>
        flights.SelectMany(it => things(it.Sights)).OrderBy(it => it.Value).FirstOrDefault() is { Key: { } name } least
            ? $"{least.Value:0} {name}"
            : "-";
}
