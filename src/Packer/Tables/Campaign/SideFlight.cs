using CampaignTables = Vimra.Packer.CampaignTables;
using ComputedTable = Vimra.Packer.ComputedTable;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>A flight of one of the other modes: a game with a rule of its own, which its mode has promised.</summary>
/// <param name="Name">The name of its scripts, to which each difficulty adds its number.</param>
/// <param name="Side">The side whose pilots speak.</param>
/// <param name="Power">The power that each difficulty recommends for a squad.</param>
/// <param name="Lines">Lines that are said on the way. The script calls them by their place, from 1.</param>
sealed record SideFlight(
    string Name,
    Side Side,
    Map Map,
    int[] Power,
    (Pilot Who, string Text)[] Lines,
    Action<FlightScript> Script
)
{
    /// <summary>
    /// At each difficulty: the power for which its enemies are made, in percents of the recommended one. The last one holds for
    /// all further ones.
    /// </summary>
    public int[] Strength { get; init; } = [100];

    /// <summary>How hard the walls of shots are, in percents of what squads of the recommended power should feel.</summary>
    public int[] Walls { get; init; } = [160];

    /// <summary>Whether the squad guards something behind it. Enemies that get past damage it by their score.</summary>
    public bool Guards { get; init; }
}

/// <summary>The scripts of all flights outside the campaign and the planets.</summary>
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
        .. StoryFlights.Flights,
        .. StrayBells.Flights,
    ];

    static IEnumerable<(string File, CampaignTables.Stage Stage)> Stages =>
        from entry in flights.Index()
        let flight = entry.Item
        from level in Enumerable.Range(1, flight.Power.Length)
        let power = flight.Power[level - 1]
        select (
            $"Wave_{flight.Name}_{level}",
            new CampaignTables.Stage(
                Id: 0,
                flight.Name,
                Era: FlightScript.OtherModes,
                (int)flight.Side,
                level,
                Number: entry.Index + 1,
                power,
                flight.Map,
                Strength: power * At(flight.Strength, level) / 100.0,
                Walls: power * At(flight.Walls, level) / 100.0,
                flight.Guards,
                flight.Script
            )
        );

    static int At(int[] shares, int level) => shares[Math.Min(level, shares.Length) - 1];

    public static IEnumerable<ComputedTable> All()
    {
        var tasks = new ComputedTable("WaveMissionData");
        foreach (var (file, stage) in Stages)
        {
            var script = Write(file, stage);
            script.Tasks.ForEach(tasks.Row);
            yield return script.Table;
        }
        yield return tasks;
    }

    /// <summary>The power for which each script is made, and the score of all its enemies.</summary>
    public static IEnumerable<(string File, int Power, int Score)> Worth =>
        Stages.Select(it => (it.File, it.Stage.Power, Write(it.File, it.Stage).Score));

    /// <summary>All lines of these flights, with the ids by which scripts call them.</summary>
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
