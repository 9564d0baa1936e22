using CampaignTables = Vimra.Packer.CampaignTables;
using ComputedTable = Vimra.Packer.ComputedTable;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>A flight of one of the other modes: a game with a rule of its own, which its mode has promised.</summary>
/// <param name="Name">Of its scripts, which have the difficulty behind it.</param>
/// <param name="Side">Whose pilots speak: 1 Solace, 2 Vigil.</param>
/// <param name="Power">Of the squads that each of its difficulties recommends.</param>
/// <param name="Lines">What is said on the way; the script calls them by their place, from 1.</param>
sealed record SideFlight(
    string Name,
    int Side,
    int Map,
    int[] Power,
    (Pilot Who, string Text)[] Lines,
    Action<FlightScript> Script
)
{
    /// <summary>
    /// At each difficulty: the power for which its enemies are made, in percents of the recommended one. The last one holds for all further ones.
    /// </summary>
    public int[] Strength { get; init; } = [100];

    /// <summary>How hard the walls of shots are, in percents of what squads of the recommended power should feel.</summary>
    public int[] Walls { get; init; } = [160];

    /// <summary>Something behind the squad is defended: whoever gets past takes what it is worth.</summary>
    public bool Defends { get; init; }
}

/// <summary>All of them, as scripts.</summary>
static class SideFlights
{
    static readonly SideFlight[] flights =
    [
        .. Duels.Flights,
        .. DailyFlights.Flights,
        .. GuardFlights.Flights,
        .. GreatOnes.Flights,
        .. TideFlights.Flights,
        .. LicenceFlights.Flights,
        .. LeagueRounds.Flights,
    ];

    // Where the lines of campaign flights have their era.
    const int OtherModes = 3;

    static IEnumerable<(string File, CampaignTables.Stage Stage)> Stages =>
        from entry in flights.Index()
        let flight = entry.Item
        from level in Enumerable.Range(1, flight.Power.Length)
        let power = flight.Power[level - 1]
        select (
            $"Wave_{flight.Name}_{level}",
            new CampaignTables.Stage(
                0,
                flight.Name,
                OtherModes,
                flight.Side,
                level,
                entry.Index + 1,
                power,
                flight.Map,
                power * At(flight.Strength, level) / 100.0,
                power * At(flight.Walls, level) / 100.0,
                flight.Defends ? 1 : 0,
                flight.Script
            )
        );

    static int At(int[] shares, int level) => shares[Math.Min(level, shares.Length) - 1];

    public static IEnumerable<ComputedTable> All() => Stages.Select(it => Write(it.File, it.Stage).Table);

    /// <summary>The power that each script is made for, and what all its enemies are worth.</summary>
    public static IEnumerable<(string File, int Power, int Score)> Worth =>
        Stages.Select(it => (it.File, it.Stage.Power, Write(it.File, it.Stage).Score));

    /// <summary>All that is said on them, by the numbers that their scripts call.</summary>
    public static IEnumerable<(int Id, string Flight, Pilot Who, string Text)> Lines =>
        from it in Stages
        where it.Stage.Level == 1
        from line in flights[it.Stage.Number - 1].Lines.Index()
        select (FlightScript.SpeechOf(it.Stage, line.Index + 1), it.Stage.Name, line.Item.Who, line.Item.Text);

    static FlightScript Write(string file, CampaignTables.Stage stage)
    {
        var script = new FlightScript(file, stage);
        stage.Write(script);
        return script.Finish();
    }
}
