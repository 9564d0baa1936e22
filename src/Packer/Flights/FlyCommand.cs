using System.Globalization;

namespace Vimra.Packer;

/// <summary>`fly`: flies stages of the campaign without a window, and prints a line for each.</summary>
static class FlyCommand
{
    /// <param name="stages">How the ids of the stages begin; nothing for all.</param>
    /// <param name="share">Of the power that a stage recommends.</param>
    /// <param name="seed">Of all chance. The same one flies the same way.</param>
    public static int Run(string stages, string share, string seed)
    {
        var (table, errors) = (Console.Out, Console.Error);
        table.WriteLine("stage   power  end   seconds  hull  lost  quiet  in wave  faults");
        int faults = 0;
        foreach (int stage in CampaignTables.Stages.Select(it => it.Id).Where(it => $"{it}".StartsWith(stages)).Order())
        {
            // What is wrong stands below the line.
            Console.SetOut(TextWriter.Null);
            Console.SetError(TextWriter.Null);
            var flight = TrialFlight.Fly(stage, float.Parse(share, CultureInfo.InvariantCulture), int.Parse(seed));
            Console.SetOut(table);
            Console.SetError(errors);
            faults += flight.Faults.Count;
            table.WriteLine(
                $"{stage}  {flight.Power, 5}  {flight.End, -4} {flight.Seconds, 8:0.0} {flight.Hull, 5:0%} {flight.ShipsLost, 5} "
                    + $"{flight.Quiet, 6:0.0} {flight.QuietWave, 8} {flight.Faults.Count, 7}"
            );
            foreach (string fault in flight.Faults.Distinct())
                table.WriteLine($"    {fault}");
        }
        return faults == 0 ? 0 : 1;
    }
}
