using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`career`: a new player flies chapters in order, and the command tells where one try isn't enough.</summary>
static class CareerCommand
{
    /// <param name="chapters">The beginnings of the stages' ids, such as 111+211.</param>
    /// <param name="way">A number for the luck: another one brings other cases and flights.</param>
    public static int Run(string chapters, int way)
    {
        var table = Console.Out;
        // Silences the game's own output.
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
            // A chapter may open at a level of the account or with a licence, so the stage before is flown until then.
            for (; before is not null && !career.MayFly(stage); again++)
            {
                if (again == LongestWait)
                {
                    table.WriteLine($"{stage} doesn't open.");
                    return 1;
                }
                career.Fly(before);
                career.FlyForLicence();
            }
            var first = career.Fly(stage);
            for (var flight = first; flight.End != Ending.Won; flight = career.Fly(stage))
            {
                if (++lost > Patience)
                {
                    table.WriteLine($"{stage} can't be won.");
                    return 1;
                }
                // The stage before pays for stronger ships.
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

    // Flights of one stage: lost ones, and those before the next one opens.
    const int Patience = 50,
        LongestWait = 200;
}
