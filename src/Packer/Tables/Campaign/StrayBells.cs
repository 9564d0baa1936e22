/*
 * Describes a boss flight that two sides share: the entries differ in side, spoken lines and
 * strength, and both hand over the same script. FlyPast sets up the great one with its hoops, lays
 * the paths past it in order, then lists the groups that wait for numbered calls. Say picks a line
 * by its place in the entry, counted from one, so both entries need four lines in matching order.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Game.WAVE_MISSION_DATA_LIST.TYPE;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using FlightScript = Vimra.Packer.FlightScript;

namespace Vimra.Campaign;

/// <summary>
/// The ninth bell has left its frame. It drifts, and the squad flies past: over it and back, until hoop after hoop is silent.
/// </summary>
static class StrayBells
{
    public static readonly SideFlight[] Flights =
    [
        new(
            "BOSS_Stray_Solace",
            Side.Solace,
            Map.Ninebell,
            [3650, 5800, 22000],
            [
                (Tomo.Alarmed, "The ninth frame is empty. So is my stomach."),
                (Adaeze, "Over it, not into it. Its small bells first."),
                (Ines, "Two are left. Once more over it."),
                (Ines.Alarmed, "Nothing guards it any more. Now the bell itself."),
            ],
            FlyPast
        )
        {
            // One strength for each of the three powers: 96 goes with 3650, 88 with 5800 and 60
            // with 22000.
            Strength = [96, 88, 60],
        },
        new(
            "BOSS_Stray_Vigil",
            Side.Vigil,
            Map.Ninebell,
            [3650, 5800, 22000],
            [
                (Yuna.Alarmed, "Something rings out there, and it is coming closer."),
                (Kesi, "Fly over it. Its small bells first."),
                (Kesi, "Two are left. Turn around."),
                (Yuna.Alarmed, "It rings by itself now. Make it stop."),
            ],
            FlyPast
        )
        {
            Strength = [84, 80, 50],
        },
    ];

    // Paths of a squad past a great one. Their points call the enemies that come at it.
    const int UpToIt = 101,
        First = 102,
        Second = 104,
        Third = 105;

    static void FlyPast(FlightScript it)
    {
        // The two lists hold four and two numbers, the same as the count of 4 on First and of 2 on
        // Second. Change a list and its count together.
        it.Past(Stray, Jingle, [3, 4, 5, 6], [1, 2]).Way(UpToIt, speed: 80, POINT_FINISH, "icon_mission_goal");
        it.Way(First, speed: 75, DESTROY_ENEMY, "icon_mission_destroy", hoop: 1, count: 4).Say(2, 1);
        it.Fly(ChainLeft, Mite, 2.5).Fly(Three, Chime, 6).Fly(ChainRight, Mite, 9.5);
        it.Way(Second, speed: 85, DESTROY_ENEMY, "icon_mission_destroy", hoop: 2, count: 2).Say(3, 1);
        it.Way(Third, speed: 90, DESTROY_ENEMY_END, "icon_mission_boss").Say(4, 1);

        it.OnCall(11).Say(1, 1).Fly(Arrow, Mite, 0.5).Fly(Horns, Mite, 4).Fly(Front, Chime, 8);
        // Groups 21 and 22 share the start times 1, 7 and 10.5 and differ in formations; 31 and
        // 32, then 41 and 42, do so with 1, 6 and 9.5.
        it.OnCall(21).Fly(Pair, Mite, 1).Fly(Front, Mite, 7).Fly(Pair, Chime, 10.5);
        it.OnCall(22).Fly(Pair, Mite, 1).Fly(Horns, Mite, 7).Fly(Three, Chime, 10.5);
        it.OnCall(31).Fly(Pair, Chime, 1).Fly(Screw, Mite, 6).Fly(Three, Chime, 9.5);
        it.OnCall(32).Fly(Pair, Chime, 1).Fly(Crossing, Mite, 6).Fly(Pair, Chime, 9.5);
        it.OnCall(41).Fly(Pair, Mite, 1).Fly(Arrow, Mite, 6).Fly(Horns, Mite, 9.5);
        it.OnCall(42).Fly(Pair, Mite, 1).Fly(Horns, Mite, 6).Fly(Arrow, Mite, 9.5);
    }
}
