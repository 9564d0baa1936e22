/*
 * Builds the side flights of one campaign, listed by rising power from 1900 to 20000. At fills in
 * what the entries share, and some of them add Walls to its result. An entry carries its script as
 * a delegate; once called, the script adds its waves to the FlightScript it is given, one
 * statement after another, and most scripts take a Breath before their close or their boss. The
 * formations Drop, Threads and Wider serve several scripts, so a change to one of them reaches
 * more than one flight.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;
using Formation = Vimra.Packer.Formation;

namespace Vimra.Campaign;

/// <summary>
/// The glass tide, from its first drops to the last: it falls, it stands, it pulls, and at its end it looks back.
/// </summary>
static class TideFlights
{
    /// <summary>
    /// Static fields are set in the order they are written, so this table is built before Drop,
    /// Threads and Wider have their values. That works as long as the entries only hold the script
    /// methods; a script that ran while the table is being built would find those formations unset.
    /// </summary>
    public static readonly SideFlight[] Flights =
    [
        At(Map.Saltglass, 1900, "Drops", (Adaeze, "Glass, and it falls. One drop, then another."), Drops),
        At(Map.Saltglass, 2200, "Rain", (Tomo, "Thin threads of it. Fly between them."), Rain) with
        {
            Walls = [180],
        },
        At(Map.Saltglass, 2800, "Downpour", (Ines.Alarmed, "All of it comes from above now. Look up."), Downpour) with
        {
            Walls = [108],
        },
        At(
            Map.Tidewall,
            3200,
            "Eye",
            (Adaeze, "A ring, then silence, then a ring. We are in its eye."),
            Eye,
            strength: 72
        ),
        At(
            Map.Standing,
            3400,
            "Standing",
            (Joram, "It has stopped. Ten panes stand there. Break them."),
            Standing,
            strength: 95
        ),
        At(Map.Tidewall, 4400, "High", (Ines.Alarmed, "It rises. Each wave is wider than the last."), High) with
        {
            Walls = [125],
        },
        At(Map.Underlight, 4600, "Undertow", (Tomo.Alarmed, "It pulls. They come from behind us!"), Undertow),
        At(
            Map.Underlight,
            5050,
            "Storm",
            (Ines.Alarmed, "From all sides. Up here you can also fly ahead and back."),
            Storm
        ) with
        {
            Walls = [175],
        },
        At(Map.Underlight, 5650, "Last", (Adaeze, "The last drop. It is as large as a town."), LastDrop) with
        {
            Walls = [175],
        },
        At(Map.Tidewall, 12000, "Spring", (Ines.Alarmed, "It is back. The wall has no mark that high."), Spring) with
        {
            Walls = [140],
        },
        At(
            Map.Saltglass,
            20000,
            "Depth",
            (Adaeze, "All that it ever took is still in there."),
            Depth,
            strength: 56
        ) with
        {
            Walls = [120],
        },
    ];

    /// <summary>
    /// Wraps the single power, line and strength into lists of one, so a script built here has only
    /// Say(1) to call on. The prefix keeps "Tide_Storm" apart from the "Storm" of the story
    /// flights. A "with" after the call copies the result and keeps the rest: Depth ends up with
    /// Strength 56 and Walls 120.
    /// </summary>
    static SideFlight At(
        Map map,
        int power,
        string name,
        (Pilot, string) line,
        Action<FlightScript> script,
        int strength = 85
    ) => new($"Tide_{name}", Side.Solace, map, [power], [line], script) { Strength = [strength] };

    /// <summary>
    /// In Drop the first number grows by 1400 a step while the second jumps from side to side: -55,
    /// 30, -10, 60, -35. Threads makes two rows of three, at -56 and then at 4, and within a row
    /// the third number climbs 0, 25, 50.
    /// </summary>
    static readonly Formation Drop =
            new(Arrival.OverTheTop, (0, -55, 0), (1400, 30, 0), (2800, -10, 0), (4200, 60, 0), (5600, -35, 0)),
        Threads =
            new(
                Arrival.Straight,
                (0, -56, 0),
                (250, -56, 25),
                (500, -56, 50),
                (900, 4, 0),
                (1150, 4, 25),
                (1400, 4, 50)
            );

    /// <summary>
    /// Drop and its mirror image start 0.7 apart when they share a wave, so the two sides do not
    /// come in step.
    /// </summary>
    static void Drops(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(Pair, Mine, 0.2).Fly(Drop, Spall, 0.6);
        it.Wave().Draw(Halves).Fly(Drop.Mirrored, Spall).Fly(Pair, Mine, 4);
        it.Wave(13).Fly(Drop, Spall).Fly(Drop.Mirrored, Spall, 0.7);
        it.Wave().Draw(Halves).Fly(Alone, Rime).Fly(Drop, Spall, 2);
        it.Wave(13).Fly(Drop.Mirrored, Dart).Fly(Drop, Spall, 0.7);
        it.Wave().Draw(Halves).Fly(Drop, Spall).Fly(Three, Burr, 4);
        it.Breath();
        it.Wave(16).Draw(Gates).Fly(Drop, Spall).Fly(Drop.Mirrored, Spall, 0.7).Fly(Pair, Rime, 4);
    }

    /// <summary>
    /// Walls stand in every second wave, and the waves between them give their own length. In this
    /// table a Wave() without a number is always one that draws walls.
    /// </summary>
    static void Rain(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(Threads, Dart, 1);
        it.Wave().Draw(Weaves).Fly(Threads.Mirrored, Spall).Fly(Threads, Dart, 4);
        // Three columns pass from one side to the other: -60 at the start, the middle at 2, and 60
        // at 4.
        it.Wave(13).Fly(Column.Moved(-60), Spall).Fly(Column, Dart, 2).Fly(Column.Moved(60), Spall, 4);
        it.Wave().Draw(Weaves).Fly(Threads, Spall).Fly(Pair, Rime, 4);
        it.Wave(13).Fly(Threads.Mirrored, Dart).Fly(Threads, Dart, 3);
        it.Wave().Draw(Slants).Fly(Threads, Spall).Fly(Threads.Mirrored, Spall, 4);
        it.Breath();
        it.Wave(16).Draw(Weaves).Fly(Threads, Dart).Fly(Threads.Mirrored, Spall, 2).Fly(Alone, Husk, 4);
    }

    /// <summary>
    /// Stairs and their mirror image close up as the flight goes on: 2 apart in the fifth wave, 1
    /// apart in the last.
    /// </summary>
    static void Downpour(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(Pair, Mine, 0.2).Fly(OverTheTop, Spall, 0.6);
        it.Wave().Draw(Rivers).Fly(Stairs, Spall).Fly(OverTheTop, Mite, 4);
        it.Wave(13).Fly(Screw, Spall).Fly(Stairs.Mirrored, Dart, 3);
        it.Wave().Draw(Rivers).Fly(OverTheTop, Spall).Fly(Pair, Rime, 4);
        it.Wave(13).Fly(Stairs, Dart).Fly(Stairs.Mirrored, Dart, 2).Fly(OverTheTop, Spall, 4);
        it.Wave().Draw(Rivers).Fly(Screw, Spall).Fly(OverTheTop, Spall, 4);
        it.Breath();
        it.Wave(16).Draw(Funnels).Fly(Stairs, Spall).Fly(Stairs.Mirrored, Spall, 1).Fly(Pair, Husk, 4);
    }

    /// <summary>From both sides, from ahead and from behind at once; and then nothing but the wind.</summary>
    static void Eye(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(SideLeft, Spall, 1).Fly(SideRight, Spall, 1);
        // A Breath parts each wave from the next here, while most other flights take one before
        // the end. These pauses are the silence that the spoken line promises.
        it.Breath();
        it.Wave(15).Draw(Beats).Fly(SideLeft, Dart).Fly(SideRight, Dart).Fly(Front, Spall, 3);
        it.Breath();
        it.Wave(15).Draw(Beats).Fly(SideLeft, Spall).Fly(SideRight, Spall).Fly(Overhead, Mite, 2).Fly(Pair, Rime, 4);
        it.Breath();
        it.Wave(15).Draw(Doors).Fly(SideLeft, Dart).Fly(SideRight, Dart).Fly(Crossing, Spall, 3).Fly(Three, Sphinx, 4);
        it.Breath();
        it.Wave(18).Draw(Beats).Fly(SideLeft, Spall).Fly(SideRight, Spall).Fly(Pair, Husk, 2).Fly(Front, Dart, 6);
    }

    /// <summary>Nothing moves on by itself: the flight lasts until ten panes are broken.</summary>
    static void Standing(FlightScript it)
    {
        it.Wave(14).Task(Goal.TenPanes).Say(1, 2).Fly(Pair, Rime, 1);
        it.Wave(15).Draw(Rivers).Fly(Alone, Rime).Fly(Arrow, Spall, 4);
        it.Wave(14).Fly(Alone, Rime).Fly(Drop, Spall, 1).Fly(Lanes, Mine, 3);
        it.Wave(15).Draw(Gates).Fly(Alone, Rime).Fly(Screw, Spall, 4);
        it.Wave(15).Draw(Rivers).Fly(Pair, Rime).Fly(Front, Spall, 5);
        // The loop leaves out the opening wave, so the task and the spoken line are not given
        // again. Rime comes in every wave, repeated ones included. A wave put in near the start
        // shifts the place that 2 points to.
        it.RepeatFromWave(2, 15);
    }

    /// <summary>
    /// A wedge: after the single point, each pair comes 200 later, 22 further out on both sides and
    /// 6 higher in the third number, up to 66 and 18 at 600.
    /// </summary>
    static readonly Formation Wider = new(
        Arrival.Straight,
        (0, 0, 0),
        (200, -22, 6),
        (200, 22, 6),
        (400, -44, 12),
        (400, 44, 12),
        (600, -66, 18),
        (600, 66, 18)
    );

    /// <summary>
    /// The width grows by formation: Alone, Three and Front come first, and Wider takes over from
    /// the fourth wave.
    /// </summary>
    static void High(FlightScript it)
    {
        it.Wave(11).Say(1, 1.5).Fly(Alone, Gong, 1).Fly(Pair, Spall, 1);
        it.Wave().Draw(Gates).Fly(Three, Spall).Fly(Three, Dart, 4);
        it.Wave(12).Fly(Front, Spall).Fly(Front, Dart, 4);
        it.Wave().Draw(Weaves).Fly(Wider, Spall).Fly(Pair, Rime, 4);
        it.Wave(13).Fly(Wider, Dart).Fly(Wider, Spall, 4);
        it.Wave().Draw(Gates).Fly(Wider, Spall).Fly(Three, Rime, 4);
        it.Breath();
        it.Wave(18).Draw(Weaves).Fly(Wider, Spall).Fly(Three, Husk, 2).Fly(Wider, Dart, 7);
    }

    /// <summary>
    /// Each wave calls Caution before its first group from behind or overhead. Where it has a
    /// number, it leads that group by one: Caution(3) goes with a start at 4. Move both together,
    /// or the warning comes at the wrong moment.
    /// </summary>
    static void Undertow(FlightScript it)
    {
        it.Wave(12).Say(1, 1).Fly(Pair, Mine, 0.2).Caution().Fly(BehindLeft, Spall, 1.5);
        it.Wave().Draw(Slants).Caution().Fly(BehindRight, Footman, 1).Fly(Arrow, Spall, 5);
        it.Wave(13).Caution().Fly(BehindLeft, Dart, 1).Fly(BehindRight, Spall, 4);
        it.Wave().Draw(Middles).Fly(Pair, Rime).Caution(3).Fly(Overhead, Footman, 4);
        it.Wave(13).Caution().Fly(BehindRight, Spall, 1).Fly(BehindLeft, Footman, 4);
        it.Wave().Draw(Weaves).Caution().Fly(Overhead, Spall, 1).Fly(Three, Sphinx, 4);
        it.Breath();
        it.Wave(18).Draw(Slants).Caution().Fly(BehindLeft, Footman, 1).Fly(BehindRight, Footman, 2).Fly(Pair, Husk, 4);
    }

    /// <summary>
    /// The view is named only where it changes: from above at first, from behind in the fourth
    /// wave, above again in the fifth, and behind for the last. Walls are drawn only in the two
    /// waves seen from behind.
    /// </summary>
    static void Storm(FlightScript it)
    {
        it.Wave(12).FromAbove(isFree: true).Say(1, 1.5).Fly(SideLeft, Spall, 1).Fly(SideRight, Spall, 3);
        it.Wave(13).Fly(Crossing, Dart).Fly(SideRight, Spall, 2).Fly(Front, Spall, 5);
        it.Wave(13).Fly(SideLeft, Dart).Fly(Gate, Nettle, 1).Fly(SideRight, Dart, 3);
        it.Wave().FromBehind().Draw(Middles).Fly(Pair, Rime).Fly(Screw, Spall, 4);
        it.Wave(13).FromAbove(isFree: true).Fly(SideLeft, Spall).Fly(SideRight, Spall, 1).Fly(Lanes, Nettle, 3);
        it.Wave(13).Fly(Crossing, Spall).Fly(Crossing.Mirrored, Dart, 2).Fly(Front, Spall, 5);
        it.Breath();
        it.Wave(18).FromBehind().Draw(Rivers).Fly(Pair, Husk).Fly(Pair, Rime, 2).Fly(Horns, Spall, 5);
    }

    /// <summary>Each wave runs up the wall, and back down past those who have let it through.</summary>
    static void Spring(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(Wider, Spall, 1).Fly(Pair, Mine, 4);
        it.Wave().Draw(Gates).Fly(Wider, Dart).Caution(3).Fly(BehindLeft, Spall, 4);
        it.Wave(13).Fly(Three, Rime).Fly(Wider, Spall, 2);
        it.Wave().Draw(Weaves).Fly(Wider, Spall).Caution(3).Fly(BehindRight, Footman, 4);
        it.Wave(13).Fly(Wider, Dart).Fly(Lanes, Nettle, 3);
        it.Wave().Draw(Rivers).Fly(Pair, Sphinx).Fly(Wider, Spall, 4);
        it.Breath();
        // Caution(5) comes one ahead of the first group from behind, at 6, and also has to cover
        // the second, at 7.
        it.Wave(18)
            .Draw(Gates)
            .Fly(Wider, Spall)
            .Fly(Pair, Husk, 2)
            .Caution(5)
            .Fly(BehindLeft, Footman, 6)
            .Fly(BehindRight, Spall, 7);
    }

    /// <summary>What the other flights have shown one by one, and at the end what it came from.</summary>
    static void Depth(FlightScript it)
    {
        it.Wave(12).Say(1, 1.5).Fly(Drop, Spall, 1).Fly(Threads, Dart, 3);
        it.Wave().Draw(Rivers).Fly(SideLeft, Spall).Fly(SideRight, Dart, 1).Fly(Pair, Rime, 4);
        it.Wave().Draw(Weaves).Caution().Fly(BehindLeft, Spall, 1).Fly(Wider, Dart, 4);
        it.Breath();
        // No wave follows the boss, so the groups below are timed within its fight, one every 14
        // from 20 to 90.
        it.Boss(Selenite).Parts(Knot, 1, 2);
        it.Fly(Threads, Spall, 20)
            .Fly(Lanes, Nettle, 34)
            .Fly(Wider, Spall, 48)
            .Fly(Screw, Dart, 62)
            .Fly(Drop, Spall, 76)
            .Fly(Front, Mite, 90);
    }

    /// <summary>
    /// A single wave leads to the boss, and the spoken line waits for the fight instead of opening
    /// the flight. The helpers then come from 22 to 80, far beyond the start times used inside a
    /// wave.
    /// </summary>
    static void LastDrop(FlightScript it)
    {
        it.Wave().Draw(Rivers).Fly(Drop, Spall, 1).Fly(Three, Rime, 3);
        it.Breath();
        it.Boss(Selenite).Parts(Knot, 1, 2).Say(1, 5);
        it.Fly(Arrow, Spall, 22)
            .Fly(Drop, Spall, 36)
            .Fly(Front, Mite, 52)
            .Fly(Screw, Spall, 66)
            .Fly(Drop.Mirrored, Spall, 80);
    }
}
