using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer;

/// <summary>`career`: a new player flies chapters in order, and the command tells where one try isn't enough.</summary>
static class CareerCommand
{
    /// <param name="chapters">The beginnings of the stages' ids, such as 111+211.</param>
    /// <param name="seed">The seed of chance: another one brings other cases and flights.</param>
    public static int Run(string chapters, int seed)
    {
        var output = Console.Out;
        // Silences the game's own output.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        using var career = new Career(seed);
        output.WriteLine(Table.Head);
        int faults = 0;
        string? before = null;
        foreach (string stage in chapters.Split('+').SelectMany(Stages))
        {
            int lost = 0,
                repeated = 0;
            // A chapter may open at a level of the account or with a licence, so the stage before is flown until then.
            while (before is not null && !career.MayFly(stage))
            {
                if (repeated == MostWhileClosed)
                {
                    Tell($"{stage} doesn't open.");
                    return 1;
                }
                career.Fly(before, forLicence: true);
                career.FlyForLicence();
                repeated++;
            }
            var first = career.Fly(stage);
            for (var flight = first; flight.End != Ending.Won; flight = career.Fly(stage))
            {
                if (++lost > MostLost)
                {
                    Tell($"{stage} can't be won.");
                    return 1;
                }
                // The stage before pays for stronger ships.
                if (before is null)
                    continue;
                career.Fly(before);
                repeated++;
            }
            Tell(Table.LineOf(new(stage, career, first.Power, lost, repeated)));
            before = stage;
        }
        return faults == 0 ? 0 : 1;

        // Prints a line, and below it the faults of all flights since the line before.
        void Tell(string line)
        {
            output.WriteLine(line);
            faults += FlyCommand.PrintFaults(career.Flown, output);
            career.Flown.Clear();
        }
    }

    /// <summary>A stage that has been won. The career tells how the player stands then.</summary>
    /// <param name="Power">The power of the squad at its first try.</param>
    /// <param name="Lost">The flights of this stage that were lost.</param>
    /// <param name="Repeated">The flights of the stage before that it took to come here.</param>
    sealed record Row(string Stage, Career Career, int Power, int Lost, int Repeated);

    static readonly TextTable<Row> Table = new(
        new("stage", static it => it.Stage, TextWidth: 6),
        new("recommended", static it => $"{it.Career.Recommended}"),
        new("  own", static it => $"{it.Power}"),
        new("lost", static it => $"{it.Lost}"),
        new("again", static it => $"{it.Repeated}"),
        new("better", static it => $"{it.Career.Improvements}"),
        new("flights", static it => $"{it.Career.Flights}"),
        new("hours", static it => $"{it.Career.Hours:0.0}"),
        new("account", static it => $"{it.Career.Data.Level}"),
        new(" credits", static it => $"{it.Career.Data.Money}"),
        new("   materials", static it => it.Career.Materials),
        new("ships", static it => it.Career.Ships, TextWidth: 1)
    );

    // The most flights of one stage that are lost, and the most before the next stage opens.
    const int MostLost = 50,
        MostWhileClosed = 200;
}
