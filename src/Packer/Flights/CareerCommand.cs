using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`career`: a new player flies chapters in order, and the command tells where one try doesn't do.</summary>
static class CareerCommand
{
    /// <param name="chapters">How the ids of their stages begin, such as 111+211.</param>
    /// <param name="way">Another one has other luck.</param>
    public static int Run(string chapters, int way)
    {
        var table = Console.Out;
        // What the game says.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        using var career = new Career(way);
        table.WriteLine(
            "stage   recommended   own  lost  again  better  flights  hours  account  credits    materials  ships"
        );
        string? before = null;
        foreach (string stage in chapters.Split('+').SelectMany(Stages))
        {
            int lost = 0,
                again = 0;
            // What opens a chapter may be a level.
            for (; before is not null && !career.MayFly(stage); again++)
                career.Fly(before);
            var first = career.Fly(stage);
            for (var flight = first; flight.End != Ending.Won; flight = career.Fly(stage))
            {
                if (++lost > Patience)
                {
                    table.WriteLine($"{stage} can't be won.");
                    return 1;
                }
                // What it pays makes the ships stronger.
                if (before is not null)
                    career.Fly(before);
                again++;
            }
            var data = career.Data;
            table.WriteLine(
                $"{stage} {career.Recommended, 12} {first.Power, 5} {lost, 5} {again, 6} {career.Better, 7} {career.Flights, 8} {career.Hours, 6:0.0} "
                    + $"{data.Level, 8} {data.Money, 8} {career.Materials, 12}  {career.Ships}"
            );
            before = stage;
        }
        return 0;
    }

    const int Patience = 50;
}
