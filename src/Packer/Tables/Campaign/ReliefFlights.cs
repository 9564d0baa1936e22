using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using CampaignTables = Vimra.Packer.CampaignTables;
using ComputedTable = Vimra.Packer.ComputedTable;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>
/// The flights that planets ask for: two over each, for either side. Their enemies grow with the missions that the player has
/// done there, so all are written for one power.
/// </summary>
static class ReliefFlights
{
    public static IEnumerable<ComputedTable> All() => Flights.Select(it => Write(it).End());

    /// <summary>
    /// What is said at the start of each flight, with the id by which its script calls it. Both sides fly the same scripts, so
    /// the pilot speaks who has told them of relief.
    /// </summary>
    public static IEnumerable<(int Id, string Flight, Pilot Who, string Text)> Lines =>
        Flights.Select(it => (FlightScript.SpeechOf(StageOf(it), 1), it.File, Osric, it.Line));

    /// <summary>The score of all enemies of each flight, by the name of its script.</summary>
    public static Dictionary<string, int> Scores => Flights.ToDictionary(it => it.File, it => Write(it).Score);

    const int Power = 4000;

    /// <param name="Guards">Whether something flies along that the planet asks to protect. Enemies that get past damage
    /// it.</param>
    sealed record Relief(string File, Map Map, string Line, Action<FlightScript> Write, bool Guards = false);

    static readonly Relief[] Flights =
    [
        // Enemies sit in the cracks, and come up where the glass gives way.
        new(
            "Wave_Relief_Domes",
            Map.Saltglass,
            "There are people under that glass. They are looking up.",
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(Three, Spall, 1);
                it.Wave().Draw(Halves).Fly(Sprouts, Mite).Fly(Three, Burr, 3);
                it.Wave().Draw(Gates).Fly(ChainLeft, Spall).Fly(Arrow, Mite, 4);
                it.Wave().Draw(Halves).Fly(Sprouts.Mirrored, Spall).Fly(Front, Burr, 4);
                it.Wave().Draw(Gates).Fly(Lanes, Nettle).Fly(Front, Mite, 3);
                it.Wave().Draw(Rivers).Fly(Crossing, Spall).Fly(Arrow, Mite, 4);
                it.Wave().Draw(Funnels).Fly(Three, Gorse).Fly(Horns, Mite, 4);
            }
        ),
        // The squad protects the plates for the domes on their way down.
        new(
            "Wave_Relief_Plates",
            Map.Saltglass,
            "Plates for the domes. Nothing else gets a bite.",
            it =>
            {
                it.Wave().Along(Rack).Say(1, 1.5).Fly(SideLeft, Dart, 1).Fly(SideRight, Dart, 4);
                it.Wave().Draw(Weaves).Watch(Rack, 0.5).Fly(Arrow, Mite).Fly(Three, Sentry, 3);
                it.Wave().Draw(Middles).Fly(Screw, Spall).Fly(OverTheTop, Mite, 4);
                it.Wave().Draw(Weaves).Fly(BehindLeft, Dart).Fly(BehindRight, Dart, 4);
                it.Wave().Draw(Funnels).Fly(Three, Rime).Fly(Stairs, Spall, 3);
                it.Wave(0).Draw(Weaves).Fly(Pair, Husk).Fly(Front, Burr, 4);
            },
            Guards: true
        ),
        // Along the wall, and always from the sea.
        new(
            "Wave_Relief_Wall",
            Map.Tidewall,
            "They come in from the sea. The wall has only us.",
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(Front, Mite, 1).Fly(Alone, Burr, 3);
                it.Wave().Draw(Gates).Fly(ChainRight, Dart).Fly(Three, Burr, 3);
                it.Wave().Draw(Gates).Fly(SideLeft, Mite).Fly(SideLeft, Dart, 4);
                it.Wave().Draw(Slants).Fly(Gate, Mite).Fly(Three, Sentry, 3);
                it.Wave().Draw(Gates).Fly(SideRight, Mite).Fly(Three, Burr, 4);
                it.Wave().Draw(Gates).Fly(Stairs, Chime).Fly(Stairs.Mirrored, Mite, 4);
                it.Wave(0).Draw(Gates).Fly(Pair, Husk).Fly(Arrow, Dart, 4);
            }
        ),
        // The night shift is tired, and the enemies know it: they come from behind.
        new(
            "Wave_Relief_Watch",
            Map.Tidewall,
            "The watch hasn't slept. We look behind us for them.",
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(BehindLeft, Mite, 1).Fly(BehindRight, Mite, 4);
                it.Wave().Draw(Weaves).Fly(Three, Chime).Fly(Arrow, Dart, 4);
                it.Wave().Draw(Rivers).Fly(Overhead, Mite).Fly(Three, Gong, 4);
                it.Wave().Draw(Weaves).Fly(Crossing, Dart).Fly(Front, Burr, 4);
                it.Wave().Draw(Rivers).Fly(BehindLeft, Chime).Fly(Arrow, Mite, 4);
                it.Wave().Draw(Rivers).Fly(Lanes.Mirrored, Nettle).Fly(Front, Mite, 3);
                it.Wave(0).Draw(Weaves).Fly(Three, Husk).Fly(ChainLeft, Mite, 5);
            }
        ),
        // Moths drink the lamps empty.
        new(
            "Wave_Relief_Lamps",
            Map.Lantern,
            "They drink the lamps empty. This one stays lit.",
            it =>
            {
                it.Wave().Along(Lamp).Say(1, 1.5).Fly(Arrow, Lackey, 1);
                it.Wave().Draw(Jumps).Watch(Lamp, 0.5).Fly(Front, Burr).Fly(ChainLeft, Lackey, 3);
                it.Wave().Draw(Gates).Fly(Screw, Lackey).Fly(Three, Burr, 4);
                it.Wave().Draw(Jumps).Fly(Three, Footman).Fly(Front, Lackey, 4);
                it.Wave().Draw(Gates).Fly(OverTheTop, Lackey).Fly(Front, Burr, 4);
                it.Wave().Draw(Jumps).Fly(Horns, Lackey).Fly(Pair, Burr, 4);
                it.Wave().Draw(Jumps).Fly(Three, Ermine).Fly(Horns, Lackey, 3);
            },
            Guards: true
        ),
        // The oil comes in slow ships, which the squad protects.
        new(
            "Wave_Relief_Oil",
            Map.Lantern,
            "The ferry is slow, and full of oil. We go first.",
            it =>
            {
                it.Wave().Along(Ferry).Say(1, 1.5).Fly(Pair, Mine, 1).Fly(Gate, Lackey, 3);
                it.Wave().Draw(Weaves).Watch(Ferry, 0.5).Fly(SideRight, Dart).Fly(SideLeft, Dart, 4);
                it.Wave().Draw(Doors).Fly(Three, Footman).Fly(Arrow, Lackey, 4);
                it.Wave().Draw(Weaves).Fly(Lanes, Mine).Fly(ChainRight, Lackey, 3);
                it.Wave().Draw(Doors).Fly(Horns, Lackey).Fly(Pair, Burr, 4);
                it.Wave().Draw(Beats).Fly(Three, Sphinx).Fly(Front, Burr, 4);
                it.Wave(0).Draw(Weaves).Fly(Pair, Husk).Fly(Front, Lackey, 4);
            },
            Guards: true
        ),
        // Eight towns ring when they need help. The ninth has no bell, so one looks.
        new(
            "Wave_Relief_Towns",
            Map.Ninebell,
            "Eight towns can ring for help. We came for the ninth.",
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(Three, Chime, 1).Fly(Arrow, Mite, 4);
                it.Wave().Draw(Beats).Fly(Three, Gong).Fly(ChainLeft, Chime, 4);
                it.Wave().Draw(Gates).Fly(Front, Chime).Fly(Three, Burr, 4);
                it.Wave().Draw(Beats).Fly(Crossing, Dart).Fly(Horns, Chime, 4);
                it.Wave().Draw(Gates).Fly(Three, Tocsin).Fly(Arrow, Mite, 3);
                it.Wave(0).Draw(Beats).Fly(Pair, Husk).Fly(Front, Burr, 4);
            }
        ),
        // Teasel has taken root where the quiet bell should hang.
        new(
            "Wave_Relief_Root",
            Map.Ninebell,
            "Something has taken root down there. It won't be small.",
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(Arrow, Chime, 1);
                it.Wave().Draw(Funnels).Fly(Pair, Gorse).Fly(Front, Mite, 4);
                it.Wave().Draw(Rivers).Fly(Lanes, Nettle).Fly(Three, Burr, 4);
                it.Wave().Fly(Screw, Chime).Fly(Pair, Gong, 4);
                it.Breath();
                it.Boss(Teasel)
                    .Fly(Arrow, Mite, 15)
                    .Fly(Front, Chime, 27)
                    .Fly(Screw, Mite, 39)
                    .Fly(Horns, Chime, 51)
                    .Fly(Front, Mite, 64);
            }
        ),
    ];

    static CampaignTables.Stage StageOf(Relief flight) =>
        CampaignTables.Stages.First() with
        {
            Era = FlightScript.Planets,
            Number = Array.IndexOf(Flights, flight) + 1,
            Map = flight.Map,
            Strength = Power,
            Walls = Power * 0.65,
            Guards = flight.Guards,
        };

    static FlightScript Write(Relief flight)
    {
        var script = new FlightScript(flight.File, StageOf(flight));
        flight.Write(script);
        return script;
    }
}
