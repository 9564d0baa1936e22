/*
 * Lists four flights in which the squad protects something: two for the harbour, which run
 * KeepOpen, and two for the lamp, which run KeepLit. An entry holds the map, powers, lines and
 * tuning of one side, while the script is shared, so a change to a script reaches both sides. Each
 * script brings what is to be protected with Along, and the entry sets Guards to match; change the
 * two together. Say and SayWhenWon pick lines by their place in the entry, counted from one.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;
using Formation = Vimra.Packer.Formation;

namespace Vimra.Campaign;

/// <summary>
/// Flights that guard something behind the squad. The enemies that want to get there aren't those that shoot at the squad.
/// </summary>
static class GuardFlights
{
    public static readonly SideFlight[] Flights =
    [
        new(
            "Mouth_Solace",
            Side.Solace,
            Map.Mouth,
            [3050, 4900, 12000],
            [
                (Ines, "A ship leaves with every wave. Keep the way open."),
                (Tomo.Alarmed, "From the sides. They want in while we look ahead."),
                (Ines.Laughing, "The last one is out. They are waving."),
            ],
            KeepOpen
        )
        {
            // These lists may be shorter than the list of powers: here two values stand beside
            // three powers.
            Strength = [66, 56],
            Walls = [135, 130],
            Guards = true,
        },
        new(
            "Mouth_Vigil",
            Side.Vigil,
            Map.Mouth,
            [3500, 5650, 16000],
            [
                (Kesi, "A ship leaves with every wave. Nothing else gets through."),
                (Osric.Alarmed, "They come along the walls. Look to the sides."),
                (Yuna.Laughing, "All out. No thanks. As always."),
            ],
            KeepOpen
        )
        {
            Strength = [66, 56],
            Walls = [160, 170],
            Guards = true,
        },
        new(
            "Lamp_Solace",
            Side.Solace,
            Map.Lantern,
            [3400, 5500, 16000],
            [
                (Adaeze, "They don't want us. They want the light. Stop them."),
                (Tomo.Alarmed, "So many wings. Don't let them settle."),
            ],
            KeepLit
        )
        {
            Strength = [66, 56],
            Walls = [132, 149, 130],
            Guards = true,
        },
        new(
            "Lamp_Vigil",
            Side.Vigil,
            Map.Lantern,
            [3050, 4900, 12000],
            [
                (Osric, "One lamp is left. They all fly to it. Be in their way."),
                (Kesi.Alarmed, "A whole cloud of them. Stay in the middle."),
            ],
            KeepLit
        )
        {
            Strength = [66, 62],
            Walls = [176, 175],
            Guards = true,
        },
    ];

    /// <summary>
    /// With each wave a ship leaves the harbour. Slow ones hold the squad in the middle, quick ones slip in along the sides.
    /// </summary>
    static void KeepOpen(FlightScript it)
    {
        Leave().Say(1, 1.5).Fly(Three, Burr, 1).Fly(SideLeft, Mite, 4).Fly(SideRight, Mite, 6);
        Leave().Draw(Weaves).Fly(SideRight, Mite).Fly(Pair, Sentry, 3);
        Leave().Say(2, 1).Fly(SideLeft, Dart).Fly(Pair, Burr, 1).Fly(SideRight, Dart, 3);
        Leave().Draw(Rivers).Fly(Alone, Gong).Fly(SideLeft, Mite, 2).Fly(SideRight, Mite, 5);
        Leave().Fly(ChainLeft, Dart).Fly(ChainRight, Dart, 4);
        // The choice is made while the script runs, so a script run for one difficulty can't serve
        // for the other.
        Leave().Draw(Beats).Fly(Three, Burr).Fly(SideRight, it.IsHard ? Nettle : Mite, 2).Fly(SideLeft, Dart, 5);
        it.Breath();
        Leave(18)
            .Draw(Weaves)
            .SayWhenWon(3)
            .Fly(Pair, Husk)
            .Fly(SideLeft, Mite, 3)
            .Fly(SideRight, Mite, 5)
            .Fly(Arrow, Dart, 8);

        // Opens a wave and sends its ship, so that no wave of KeepOpen can lack one. Returning the
        // script lets the caller chain walls, lines and enemies onto that same wave.
        FlightScript Leave(double patience = 14)
        {
            it.Wave(patience).Along(Packet);
            return it;
        }
    }

    /// <summary>
    /// Seven places, ordered by the first number from 0 to 1900. The second number changes sign
    /// from one place to the next after the leader, out to 48 on either side, so the cloud is a
    /// loose swarm and not a line. Flights above holds KeepLit only as a delegate; the script reads
    /// this field when it runs, which must be after the field is set.
    /// </summary>
    static readonly Formation Cloud = new(
        Arrival.Straight,
        (0, 0, 0),
        (250, -24, 10),
        (500, 24, 10),
        (900, -48, 20),
        (1200, 48, 20),
        (1600, -12, 30),
        (1900, 12, 30)
    );

    /// <summary>
    /// Moths fly to the lamp in clouds, and hardly shoot. Players who dodge instead of standing in their way let them past.
    /// </summary>
    static void KeepLit(FlightScript it)
    {
        // Along is called only in this first wave, unlike in KeepOpen, where each wave brings a
        // ship of its own.
        it.Wave(12).Along(Lamp).Say(1, 1.5).Fly(Cloud, Lackey, 1);
        // Watch names the lamp that the wave before has brought, so it has to come after that
        // Along. The two clouds are moved by opposite amounts, which keeps the squad from blocking
        // both from one spot.
        it.Wave(13).Watch(Lamp, 0.5).Fly(Cloud.Moved(-36), Lackey).Fly(Cloud.Moved(36), Lackey, 4);
        it.Wave(15).Draw(Beats).Fly(Cloud, Lackey).Fly(Three, Burr, 5);
        it.Wave(13).Caution().Fly(BehindLeft, Footman, 0.5).Fly(Cloud, Lackey, 4);
        it.Wave(15)
            .Draw(Rivers)
            .Say(2)
            .Fly(Cloud.Moved(36), Lackey)
            .Fly(Alone, Ermine, 1)
            .Fly(Cloud.Moved(-36), Lackey, 4);
        // On hard, the cloud is made of Dart instead of Lackey. The Footman from behind comes
        // first, under the warning that Caution gives.
        it.Wave(15).Draw(Beats).Caution().Fly(BehindRight, Footman, 0.5).Fly(Cloud, it.IsHard ? Dart : Lackey, 4);
        it.Breath();
        it.Wave(18)
            .Draw(Beats)
            .Fly(Cloud, Lackey)
            .Fly(Pair, Husk, 2)
            .Fly(Cloud.Moved(30), Lackey, 5)
            .Fly(Cloud.Moved(-30), Lackey, 8);
    }
}
