using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>
/// Epic battles: somebody tells of a flight, and the player flies it with the ships of that day. Their enemies are made for these
/// ships, whose power is above the one that the stages name.
/// </summary>
static class StoryFlights
{
    public static readonly SideFlight[] Flights =
    [
        new(
            "Storm",
            Side.Solace,
            Map.Shelf,
            [1750, 3200, 5200],
            [
                (Joram, "Everybody goes round it. We have no time to go round."),
                (Tomo.Alarmed, "It is closing! Look for the gap, not at the wall."),
                (Joram.Laughing, "The other side. I have seen worse."),
            ],
            GoThrough
        )
        {
            Strength = [210, 200, 235],
            Walls = [170, 160, 185],
        },
        new(
            "Line",
            Side.Vigil,
            Map.Tidewall,
            [1750, 3200, 5200],
            [
                (Berit, "The line holds. I can't turn now. Keep them off the barge."),
                (Osric.Alarmed, "They come from behind. They know she can't turn."),
                (Berit.Laughing, "Still on the line, all sixty of them."),
            ],
            HoldTheLine
        )
        {
            Strength = [275, 285, 320],
            Walls = [230, 230, 260],
        },
    ];

    /// <summary>A storm of walls. Each kind leaves less room than the one before.</summary>
    static void GoThrough(FlightScript it)
    {
        it.Wave(14).Say(1, 1.5).Fly(Arrow, Mite, 1).Fly(Pair, Dart, 5);
        it.Wave(15).Draw(Slants).Fly(Three, Burr).Fly(SideLeft, Mite, 4);
        it.Wave(14).Fly(Lanes, Nettle).Fly(Front, Mite, 4);
        it.Wave(15).Draw(Weaves).Fly(Crossing, Spall).Fly(Pair, Burr, 4);
        it.Wave(14).Fly(ChainLeft, Dart).Fly(ChainRight, Dart, 4);
        it.Wave(16).Draw(Funnels).Say(2, 1).Fly(Horns, Mite).Fly(Alone, Husk, 2);
        it.Breath();
        it.Wave(18)
            .Draw(Funnels)
            .SayWhenWon(3)
            .Fly(Pair, Husk)
            .Fly(SideRight, Dart, 2)
            .Fly(Front, it.IsHard ? Nettle : Mite, 7);
    }

    /// <summary>A barge on a line: moths come to it in front, and footmen from behind.</summary>
    static void HoldTheLine(FlightScript it)
    {
        it.Wave(14).Along(Barge).Say(1, 1.5).Fly(Arrow, Lackey, 1).Fly(Pair, Burr, 5);
        it.Wave(15).Draw(Beats).Fly(Three, Burr).Fly(Front, Lackey, 4);
        Behind(BehindLeft).Fly(Arrow, Lackey, 2.5);
        it.Wave(15).Draw(Rivers).Fly(Alone, Ermine).Fly(Horns, Lackey, 3);
        Behind(BehindRight).Say(2).Fly(ChainLeft, Dart, 2);
        it.Wave(15).Draw(Beats).Fly(Pair, Rime).Fly(Front, Lackey, 4);
        it.Breath();
        it.Wave(18)
            .Draw(Rivers)
            .SayWhenWon(3)
            .Fly(Pair, Husk)
            .Fly(Arrow, Lackey, 3)
            .Fly(Front, it.IsHard ? Dart : Lackey, 7);

        FlightScript Behind(Vimra.Packer.Formation side) => it.Wave(14).Caution().Fly(side, Footman, 0.5);
    }
}
