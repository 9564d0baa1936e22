using System.Globalization;

namespace Vimra.Packer;

/// <summary>`fly`: flies stages without a window, and prints a line for each.</summary>
static class FlyCommand
{
    /// <param name="stages">How their names begin; nothing for all of the campaign.</param>
    /// <param name="share">Of the power that a stage recommends.</param>
    /// <param name="seed">Of all chance. The same one flies the same way.</param>
    public static int Run(string stages, string share, string seed)
    {
        var (table, errors) = (Console.Out, Console.Error);
        string[] names = TrialFlight.Stages(stages);
        int width = names.Max(it => it.Length);
        table.WriteLine(
            $"{"stage".PadRight(width)}  power  end   seconds  hull  lost  stars  quiet  in wave  faults  hurt most by"
        );
        int faults = 0;
        foreach (string stage in names)
        {
            // What is wrong stands below the line.
            Console.SetOut(TextWriter.Null);
            Console.SetError(TextWriter.Null);
            var flight = TrialFlight.Fly(stage, float.Parse(share, CultureInfo.InvariantCulture), int.Parse(seed));
            Console.SetOut(table);
            Console.SetError(errors);
            faults += flight.Faults.Count;
            table.WriteLine(
                $"{stage.PadRight(width)}  {flight.Power, 5}  {flight.End, -4} {flight.Seconds, 8:0.0} {flight.Hull, 5:0%} {flight.ShipsLost, 5} {flight.Stars, 6} "
                    + $"{flight.Quiet, 6:0.0} {flight.QuietWave, 8} {flight.Faults.Count, 7}  "
                    + string.Join(", ", flight.Blows.Take(3).Select(it => $"{it.Name} {it.Share:0%}"))
            );
            foreach (string fault in flight.Faults.Distinct())
                table.WriteLine($"    {fault}");
        }
        return faults == 0 ? 0 : 1;
    }
}
