using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>
/// One thistle that has learnt, alone and with all the room there is. It does what others have taught it: it draws walls as
/// carders do and, once it is hurt, charges down a lane as nettles do and comes back from behind as footmen do. After a while its
/// friends hear of it.
/// </summary>
static class Duels
{
    public static readonly SideFlight[] Flights =
    [
        new(
            "Duel_Solace",
            Side.Solace,
            Map.QuietSluice,
            [3000, 4750, 5600],
            [
                (Adaeze, "Only you and it. Each of its walls has a gate. Be there."),
                (Tomo.Alarmed, "Hurt, it charges. Then look behind you."),
                (Ines.Alarmed, "It is calling. Here come its friends."),
            ],
            it => Duel(it, normal: 40, hard: 62)
        )
        {
            Strength = [104, 104, 104],
        },
        new(
            "Duel_Vigil",
            Side.Vigil,
            Map.Lowtown,
            [3000, 4750, 5600],
            [
                (Kesi, "It fights alone. Its walls have gates. Stand in those."),
                (Yuna.Laughing, "Hurt it, and it charges. Then it comes from behind."),
                (Osric.Alarmed, "It has called its friends. I hoped it had none."),
            ],
            it => Duel(it, normal: 75, hard: 65)
        )
        {
            Strength = [113, 103, 108],
        },
    ];

    /// <param name="normal">Seconds until it calls its friends. On extreme it always takes 55.</param>
    static void Duel(FlightScript it, double normal, double hard)
    {
        // Mines that others have left behind
        it.Wave(10).Fly(Lanes, Mine, 0.3).Fly(Lanes.Mirrored, Mine, 4);
        it.Boss(Duellist).Say(1, 5).Say(2, 30);
        double friends =
            it.IsExtreme ? 55
            : it.IsHard ? hard
            : normal;
        it.Say(3, friends).Fly(Arrow, Mite, friends + 2).Fly(Three, Burr, friends + 12);
        for (double more = friends + 22; more < 170; more += 20)
            it.Fly(Front, Mite, more).Fly(it.IsHard ? Pair : Alone, Nettle, more + 10);
    }
}
