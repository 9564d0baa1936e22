/*
 * Lists the six licence flights, each with a script of its own that trains one skill. For fills in
 * what they have in common, a single power and a single line, and an entry then uses a with
 * expression to set walls, or strength and guarding, on a copy of the result. The scripts are
 * stored as delegates and run later. Each says its one line in the first wave, then builds up over
 * several waves, pauses with Breath, and ends on what follows the pause.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;
using Formation = Vimra.Packer.Formation;

namespace Vimra.Campaign;

/// <summary>Each licence asks for one thing, and for little else.</summary>
static class LicenceFlights
{
    /// <summary>
    /// Cockpit has no with expression and keeps the default Walls. Lamp alone sets Strength and
    /// Guards, because Escort is the only script here that brings something to protect.
    /// </summary>
    public static readonly SideFlight[] Flights =
    [
        For(
            "Lights",
            Side.Solace,
            Map.Harbour,
            1100,
            (Ines, "Out through the gates. On the way back, they shoot."),
            OutAndBack
        ) with
        {
            Walls = [130],
        },
        For(
            "Blind",
            Side.Vigil,
            Map.Underlight,
            1100,
            (Kesi, "No lamps. When it warns you, something is behind you."),
            Blind
        ) with
        {
            Walls = [220],
        },
        For(
            "Cockpit",
            Side.Solace,
            Map.Harbour,
            1800,
            (Adaeze, "She answers quickly. Be on the other side before they are."),
            FromSideToSide
        ),
        For(
            "Horizons",
            Side.Solace,
            Map.Tidewall,
            1900,
            (Adaeze, "There are always two ways. Take the nearer one."),
            TwoWays
        ) with
        {
            Walls = [100],
        },
        For(
            "Handle",
            Side.Vigil,
            Map.Throat,
            1800,
            (Osric, "She is old. First slowly, then not slowly at all."),
            Faster
        ) with
        {
            Walls = [190],
        },
        For(
            "Lamp",
            Side.Vigil,
            Map.Cinder,
            1900,
            (Kesi, "That barge carries the lamp. Bring it back lit."),
            Escort
        ) with
        {
            Strength = [140],
            Walls = [190],
            Guards = true,
        },
    ];

    static SideFlight For(
        string name,
        Side side,
        Map map,
        int power,
        (Pilot, string) line,
        Action<FlightScript> script
    ) => new($"Licence_{name}", side, map, [power], [line], script);

    /// <summary>A gate of mines, and another behind it.</summary>
    static readonly Formation Posts = new(Arrival.Straight, (0, -34, 0), (0, 34, 0), (1600, -34, 0), (1600, 34, 0));

    /// <summary>Out through gates, past mines and the enemies that draw them; back through enemies that shoot.</summary>
    static void OutAndBack(FlightScript it)
    {
        // The walls come at 3, after the mines at 0.3, so the player meets the first gate in open
        // space.
        it.Wave(12).Say(1, 1).Fly(Posts, Mine, 0.3).Draw(Halves, 3);
        // The two sets of gates are moved by opposite amounts, so the way through changes sides
        // within the wave. The next wave does the same in the other order and further out, by 36
        // instead of 30.
        it.Wave(12).Draw(Beats).Fly(Posts.Moved(-30), Mine, 0.5).Fly(Posts.Moved(30), Mine, 4);
        it.Wave(12).Draw(Jumps).Fly(Posts.Moved(36), Mine, 0.5).Fly(Posts.Moved(-36), Mine, 4);
        it.Wave(12).Draw(Rivers).Fly(Posts, Mine, 0.5).Fly(Lanes, Mine, 4);
        it.Breath();
        // From here on there are no more mines: the way back has enemies only.
        it.Wave(13).Fly(Arrow, Mite).Fly(Three, Mite, 4);
        it.Wave(13).Fly(ChainLeft, Mite).Fly(ChainRight, Mite, 3);
        it.Wave(14).Draw(Halves).Fly(Front, Mite).Fly(Pair, Dart, 4);
        it.Wave(13).Fly(Screw, Mite).Fly(Arrow, Mite, 4);
        it.Wave(15).Fly(Horns, Mite).Fly(Alone, Burr, 3);
    }

    /// <summary>
    /// The first wave comes without a warning and from ahead. Each later one begins with a group
    /// from behind or overhead at 1.2, which leaves a moment after the warning to react. Groups
    /// from ahead join later in the wave, so that watching only one direction isn't enough.
    /// </summary>
    static void Blind(FlightScript it)
    {
        it.Wave(12).Say(1, 1).Fly(Three, Lackey, 1);
        Warned(13).Fly(BehindLeft, Mite, 1.2);
        Warned(14).Draw(Halves).Fly(BehindRight, Mite, 1.2).Fly(Pair, Lackey, 5);
        Warned(13).Fly(Overhead, Mite, 1.2).Fly(Arrow, Lackey, 4);
        Warned(14).Draw(Halves).Fly(BehindLeft, Lackey, 1.2).Fly(BehindRight, Mite, 4);
        Warned(13).Fly(BehindRight, Footman, 1.2).Fly(Three, Lackey, 3);
        Warned(14).Draw(Beats).Fly(Overhead, Mite, 1.2).Fly(Front, Lackey, 4);
        Warned(13).Fly(BehindLeft, Footman, 1.2).Fly(Arrow, Lackey, 3);
        it.Breath();
        Warned(16).Draw(Gates).Fly(Overhead, Lackey, 1.2).Fly(BehindLeft, Mite, 4).Fly(Pair, Burr, 6);

        // Opens a wave with its warning, so the two can't come apart. Whoever calls it should put
        // a group from behind or overhead first, or the spoken line, which promises one, would be
        // wrong.
        FlightScript Warned(double patience) => it.Wave(patience).Caution();
    }

    /// <summary>
    /// The first two waves use one side each, left and then right. Where a later wave uses both,
    /// the second side follows 3 or 4 after the first, time enough to cross over. Only the fifth
    /// wave leaves the sides out.
    /// </summary>
    static void FromSideToSide(FlightScript it)
    {
        it.Wave(12).Say(1, 1).Fly(SideLeft, Spall, 1);
        it.Wave(14).Draw(Beats).Fly(SideRight, Mite).Fly(Three, Spall, 5);
        it.Wave(12).Fly(SideLeft, Dart).Fly(SideRight, Dart, 3);
        it.Wave(14).Draw(Beats).Fly(SideLeft, Spall).Fly(SideRight, Mite, 4);
        it.Wave(13).Fly(Lanes, Nettle).Fly(Arrow, Spall, 4);
        it.Wave(14).Draw(Halves).Fly(SideRight, Spall).Fly(SideLeft, Spall, 4);
        it.Breath();
        it.Wave(16).Draw(Beats).Fly(SideLeft, Dart).Fly(SideRight, Spall, 3).Fly(Pair, Rime, 4);
    }

    /// <summary>
    /// Every second wave before the breath draws Doors, and so does the last one. The Gate
    /// formation flies in each wave but the third, so the choice between two ways comes from the
    /// enemies even where there are no walls.
    /// </summary>
    static void TwoWays(FlightScript it)
    {
        it.Wave(12).Say(1, 1).Fly(Alone, Gong, 0.5).Fly(Gate, Spall, 1);
        it.Wave(14).Draw(Doors).Fly(Pair, Nettle).Fly(Gate, Mite, 2);
        it.Wave(13).Fly(Pair, Gong).Fly(Arrow, Mite, 1).Fly(Column, Dart, 4);
        it.Wave(15).Draw(Doors).Fly(Alone, Sphinx).Fly(Gate, Mite, 4);
        it.Wave(13).Fly(Pair, Sphinx).Fly(Gate, Spall, 2);
        it.Wave(15).Draw(Doors).Fly(Pair, Burr).Fly(Gate, Nettle, 4);
        it.Breath();
        it.Wave(16).Draw(Doors).Fly(Alone, Husk).Fly(Gate, Mite, 3).Fly(Pair, Sphinx, 5);
    }

    /// <summary>The same five come again and again, each time sooner and with more company.</summary>
    static void Faster(FlightScript it)
    {
        it.Wave(13).Say(1, 1).Fly(Arrow, Lackey, 1);
        // What comes sooner is the second group: at 5 in this wave and the next, then at 3, 2 and
        // 2, and at 1 after the breath. The Arrow of Lackey leads each wave, so the player can
        // measure the rest against it. Keep these numbers from rising if waves are added.
        it.Wave(13).Fly(Arrow, Lackey).Fly(Pair, Burr, 5);
        it.Wave(14).Draw(Rivers).Fly(Arrow, Lackey).Fly(Arrow, Mite, 5);
        it.Wave(12).Fly(Arrow, Lackey).Fly(Arrow, Dart, 3).Fly(Pair, Burr, 5);
        it.Wave(14).Draw(Beats).Fly(Arrow, Lackey).Fly(Arrow, Mite, 2).Fly(Arrow, Dart, 5);
        it.Wave(10).Fly(Arrow, Lackey).Fly(Front, Dart, 2).Fly(Arrow, Mite, 4);
        it.Breath();
        it.Wave(16).Draw(Rivers).Fly(Arrow, Lackey).Fly(Arrow, Dart, 1).Fly(Front, Lackey, 3).Fly(Arrow, Mite, 5);
    }

    static void Escort(FlightScript it)
    {
        // The barge is brought once and here, before any enemy, and no later wave calls Along
        // again. Without this call the entry's Guards would have nothing to stand for.
        it.Wave(13).Along(Barge).Say(1, 1.5).Fly(Arrow, Lackey, 1);
        it.Wave(14).Draw(Beats).Fly(ChainLeft, Lackey).Fly(Three, Burr, 4);
        it.Wave(13).Fly(SideLeft, Mite).Fly(SideRight, Mite, 3);
        // The only group from behind in this flight, so it is also the only wave with a warning.
        // It comes at 1, and the Arrow from ahead waits until 5, which gives the squad time to
        // turn to the barge and back.
        it.Wave(14).Draw(Beats).Caution().Fly(BehindLeft, Footman, 1).Fly(Arrow, Lackey, 5);
        it.Wave(13).Fly(ChainRight, Lackey).Fly(Pair, Nettle, 3);
        it.Wave(14).Draw(Weaves).Fly(Front, Lackey).Fly(Three, Burr, 4);
        it.Breath();
        it.Wave(16).Draw(Beats).Fly(Alone, Husk).Fly(Horns, Lackey, 3);
    }
}
