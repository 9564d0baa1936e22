using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;
using Formation = Vimra.Packer.Formation;
using Notice = Vimra.Packer.Notice;
using Walls = Vimra.Packer.Walls;

namespace Vimra.Campaign;

/// <summary>
/// Three short games for credits, ship parts and flight logs. Each is about what it pays. Ships of both eras fly them.
/// </summary>
static class DailyFlights
{
    // The last two are for fleets that have little left to gain.
    static readonly int[] Credits = [1900, 3000, 4750, 12000, 20000],
        Parts = [2200, 3050, 4900, 12000, 20000],
        Logs = [1650, 2800, 4600, 12000, 20000];

    // Those would take too long otherwise.
    static readonly int[] NearTop = [100, 100, 100, 88, 78];

    static readonly SideFlight[] first =
    [
        new(
            "Credits_Solace",
            Side.Solace,
            Map.Harbour,
            Credits,
            [
                (Tomo, "Freighters. They run. Open them before they are gone."),
                (Tomo.Laughing, "Ten more, and all of them full. Go on, be greedy."),
            ],
            it => Chase(it, Beats)
        )
        {
            Strength = NearTop,
            Walls = [180, 150, 160, 140, 125],
        },
        new(
            "Credits_Vigil",
            Side.Vigil,
            Map.Lantern,
            Credits,
            [
                (Osric, "They make off with it. Whatever you open is ours."),
                (Yuna.Laughing, "Those are full to the roof. Faster!"),
            ],
            it => Chase(it, Halves)
        )
        {
            Strength = NearTop,
            Walls = [160, 135, 135, 125, 115],
        },
        new(
            "Parts_Solace",
            Side.Solace,
            Map.Shelf,
            Parts,
            [
                (Joram, "Old ships. Shoot them open and fetch what floats out."),
                (Adaeze.Alarmed, "We are not the only ones who collect."),
            ],
            it => Gather(it, Slants)
        )
        {
            Strength = NearTop,
            Walls = [160, 160, 160, 140, 125],
        },
        new(
            "Parts_Vigil",
            Side.Vigil,
            Map.Shelf,
            Parts,
            [
                (Osric, "Nobody needs them. Open them, and take what drifts."),
                (Kesi, "Somebody else lives here. Naturally."),
            ],
            it => Gather(it, Beats)
        )
        {
            Strength = NearTop,
            Walls = [160, 160, 195, 150, 130],
        },
        new(
            "Logs_Solace",
            Side.Solace,
            Map.Tidewall,
            Logs,
            [
                (Adaeze, "Every target before the clock is at nought. Begin."),
                (Adaeze.Laughing, "Good. Now they move."),
                (Ines.Laughing, "Last round. I have money on you."),
            ],
            Practise
        )
        {
            Strength = [110, 100, 88, 70, 58],
            Walls = [160, 140, 130, 110, 100],
        },
        new(
            "Logs_Vigil",
            Side.Vigil,
            Map.Underlight,
            Logs,
            [
                (Kesi, "Hit all of them before the clock is at nought."),
                (Kesi, "That was the easy part. Now they move."),
                (Yuna.Laughing, "Last round. Osric has bet against you."),
            ],
            Practise
        )
        {
            Strength = [110, 100, 88, 70, 58],
            Walls = [190, 160, 160, 135, 120],
        },
    ];

    /// <summary>The flights for ships of First Light, then the same for those of Afterglow.</summary>
    public static readonly SideFlight[] Flights =
    [
        .. first,
        Late("Credits_Solace", strength: [88, 90, 90, 84, 72], walls: [115, 95, 100, 105, 90]),
        Late("Credits_Vigil", strength: [80, 92, 92, 84, 74], walls: [98, 105, 105, 95, 85]),
        Late("Parts_Solace", strength: NearTop, walls: [130, 120, 130, 110, 100]),
        Late("Parts_Vigil", strength: NearTop, walls: [130, 130, 130, 120, 110]),
        Late("Logs_Solace", strength: [95, 85, 75, 62, 52], walls: [130, 115, 110, 100, 90]),
        Late("Logs_Vigil", strength: [95, 85, 75, 62, 52], walls: [150, 130, 120, 115, 100]),
    ];

    /// <summary>
    /// A flight for ships of Afterglow. With the same power they bear less than those of First Light, so its enemies are a little
    /// weaker.
    /// </summary>
    static SideFlight Late(string name, int[] strength, int[] walls) =>
        first.Single(it => it.Name == name) with
        {
            Name = $"{name}_Late",
            Strength = strength,
            Walls = walls,
        };

    /// <summary>Freighters overtake the squad and flee before it.</summary>
    static readonly Formation Flight = new(Arrival.PastTheShips, (0, -50, 0), (900, 0, 0), (1800, 50, 0)),
        Convoy = new(Arrival.PastTheShips, (0, -64, 0), (700, 32, 0), (1400, -32, 0), (2100, 64, 0), (2800, 0, 0));

    /// <summary>
    /// Freighters make off. Those that are opened in time spill their credits. Their guards come the other way.
    /// </summary>
    static void Chase(FlightScript it, Walls walls)
    {
        it.Wave(12).Say(1, 1).Fly(Flight, Freighter, 0.5);
        it.Wave().Draw(walls).Fly(Flight.Mirrored, Freighter).Fly(Arrow, Mite, 4);
        it.Wave().Fly(Flight, Freighter).Fly(SideLeft, Dart, 2).Fly(it.IsHard ? SideRight : Pair, Dart, 5);
        it.Wave().Draw(it.IsHard ? Weaves : Halves).Fly(Convoy, Freighter).Fly(Front, Mite, 5);
        it.Wave().Fly(Flight, Freighter).Fly(Lanes, it.IsExtreme ? Nettle : Mine, 2);
        it.Wave().Draw(Weaves).Fly(Flight.Mirrored, Freighter).Fly(Three, Burr, 3);
        it.Wave().Draw(Middles).Fly(Flight, Freighter).Fly(Horns, Mite, 4);
        it.Breath();
        it.Wave(18)
            .Draw(it.IsHard ? Weaves : Middles)
            .Say(2, 1)
            .Fly(Convoy, Freighter)
            .Fly(Convoy.Mirrored, Freighter, 5)
            .Fly(Arrow, Dart, 7);
    }

    static readonly Formation Drift =
            new(Arrival.Straight, (0, -70, 0), (500, 20, 0), (1300, -25, 0), (2200, 68, 0), (3300, 0, 0)),
        Graveyard =
            new(
                Arrival.Straight,
                (0, -45, 0),
                (400, 45, 0),
                (1200, 0, 0),
                (2000, -75, 0),
                (2600, 75, 0),
                (3600, -20, 0),
                (4400, 30, 0)
            );

    /// <summary>
    /// Wrecks drift by. The things that float out of them have to be fetched, between mines and the enemies that live there.
    /// </summary>
    static void Gather(FlightScript it, Walls walls)
    {
        it.Wave(12).Say(1, 1).Fly(Drift, Wreck, 0.3);
        it.Wave().Fly(Drift.Mirrored, Wreck).Fly(Lanes, Mine, 3);
        it.Wave().Draw(walls).Fly(Drift, Wreck).Fly(Three, Burr, 4);
        it.Wave().Say(2, 2).Fly(Graveyard, Wreck).Fly(Sprouts, Mite, 3);
        it.Wave().Draw(it.IsHard ? Weaves : walls).Fly(Drift.Mirrored, Wreck).Fly(Pair, Bramble, 3);
        it.Wave().Fly(Graveyard.Mirrored, Wreck).Fly(Sprouts.Mirrored, it.IsHard ? Nettle : Mite, 4);
        it.Wave().Draw(walls).Fly(Drift, Wreck).Fly(Arrow, Spall, 4);
        it.Breath();
        it.Wave(18).Draw(it.IsHard ? Weaves : walls).Fly(Graveyard, Wreck).Fly(Alone, Husk, 2).Fly(Front, Mite, 7);
    }

    /// <summary>
    /// Rack after rack of targets, each against a countdown that starts anew. When it runs out, the flight is lost.
    /// </summary>
    static void Practise(FlightScript it)
    {
        int round = 0;
        Rack(13, line: 1).Fly(Three, Target);
        Rack(13).Fly(Front, Target);
        Rack(13).Fly(Gate, Target);
        Rack(14).Fly(Stairs, Target).Fly(Pair, Mine, 2);
        Rack(14, line: 2).Fly(Three, Kite);
        Rack(36).Draw(Beats).Fly(Front, Kite).Fly(Pair, Sentry, 4);
        Rack(36).Draw(Funnels).Fly(Horns, Target).Fly(Three, it.IsHard ? Nettle : Mine, 4);
        Rack(24).Fly(Pair, Gong).Fly(Three.Moved(0, 40), Target, 1);
        if (it.IsHard)
            Rack(20).Fly(Arrow, Kite).Fly(Lanes, Nettle, 2);
        if (it.IsExtreme)
            Rack(16).Fly(Pair, Rime).Fly(Front, Kite, 1);
        Rack(42, line: 3).Draw(Beats).Fly(Front, Target).Fly(Horns, Kite, 1).Fly(Pair, Burr, 2);

        // A rack of targets, and the seconds of its countdown on normal. Harder racks have four seconds more. The rounds are
        // counted in the picture, except those that a pilot announces.
        FlightScript Rack(int seconds, int line = 0)
        {
            round++;
            it.Wave(0).Hurry(it.IsHard ? seconds + 4 : seconds);
            return line > 0 ? it.Say(line, 0.2) : it.Notify(Notice.Rounds + round, 0.2);
        }
    }
}
