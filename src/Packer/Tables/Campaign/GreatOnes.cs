/*
 * Lists the two flights against Teasel, one for each side, which share the script TakeApart, so an
 * edit there changes both. The script sends two waves, a breath and then the boss. Say picks a
 * flight's line by its place, counted from one, so both entries need their two lines in matching
 * order.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>
/// Teasel has folded itself up, and nothing hurts it as long as its thorns fly around it. Without them it has to open.
/// </summary>
static class GreatOnes
{
    public static readonly SideFlight[] Flights =
    [
        new(
            "Teasel_Solace",
            Side.Solace,
            Map.Ninebell,
            [3200, 5200, 20000],
            [
                (Adaeze, "Its thorns first. Until they are gone, nothing hurts it."),
                (Tomo.Laughing, "Peel it first. Then go for the inside."),
            ],
            TakeApart
        )
        {
            Strength = [100, 88, 64],
            Walls = [130, 140, 110],
        },
        new(
            "Teasel_Vigil",
            Side.Vigil,
            Map.Cinder,
            [3200, 5200, 20000],
            [
                (Kesi, "Shoot down its thorns. Until then nothing hurts it."),
                (Yuna.Laughing, "Without them it has nothing to hide behind."),
            ],
            TakeApart
        )
        {
            Strength = [100, 88, 64],
            Walls = [130, 130, 105],
        },
    ];

    static void TakeApart(FlightScript it)
    {
        it.Wave().Draw(Rivers).Fly(Lanes, Nettle, 1).Fly(Arrow, Mite, 3);
        it.Wave().Draw(Middles).Fly(Pair, Bramble).Fly(Horns, Mite, 3);
        it.Breath();
        // The four thorns are two mirrored pairs, at 62 and 38 to either side. They are what keeps
        // the boss from harm, and the first line tells the player so.
        it.Boss(Overgrown).Around(Thorn, (-62, -12), (62, -12), (-38, -42), (38, -42)).Say(1, 5).Say(2, 9);
        // There is no new Wave here, so these groups join the boss fight opened above.
        it.Fly(Arrow, Mite, 24).Fly(Pair, Nettle, 38).Fly(Front, Mite, 50).Fly(Screw, Spall, 64).Fly(Horns, Mite, 80);
        // The extra groups fall between those above: 30 between 24 and 38, 70 between 64 and 80.
        if (it.IsHard)
            it.Fly(Pair, Bramble, 30).Fly(Lanes, Nettle, 70);
    }
}
