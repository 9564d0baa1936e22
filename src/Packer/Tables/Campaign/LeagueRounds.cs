/*
 * Builds the fourteen rounds of the league from short rows of data. Round turns three pairs of
 * formation and enemy into seven waves; BossRound takes two pairs and ends with a boss. Both open
 * with Begin and pass their script to InLeague, which adds the power, the spoken line and the
 * walls they have in common. The rows are read once, when the type is initialised, but the scripts
 * are only stored then and use their captured pairs when they are run.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using EnemyKind = Vimra.Packer.EnemyKind;
using FlightScript = Vimra.Packer.FlightScript;
using Formation = Vimra.Packer.Formation;
using Walls = Vimra.Packer.Walls;

namespace Vimra.Campaign;

/// <summary>
/// The rounds of the league go by a count: one, one and two, one and two and three; then all at once. Players who hear it know
/// when to save the special skill. Their enemies grow with each step of a run, so all are written for one power. Some enemies
/// carry something for the squad. <c>ChallengeBattleListData</c> tells what, and how they look, so that a round differs when it
/// comes again.
/// </summary>
static class LeagueRounds
{
    /// <summary>
    /// InLeague wraps this in a list of one, so a round has a single power, where other flights
    /// give three.
    /// </summary>
    const int Power = 4000;

    /// <summary>The pilot who speaks as each round begins, and the line.</summary>
    static readonly Dictionary<string, (Pilot Who, string Text)> lines = new()
    {
        ["Harbour"] = (Ines, "They come by a count. One, two, three, then all."),
        ["Glass"] = (Adaeze, "Glass breaks towards us. Be gone by then."),
        ["Wall"] = (Tomo, "They are watching from the wall. Fly pretty."),
        ["Step"] = (Ines, "Warm ground. It grows things that shoot."),
        ["Reach"] = (Adaeze, "Moths again. Count them. They count, too."),
        ["Lee"] = (Tomo, "No wind here. No excuses, either."),
        ["Dark"] = (Kesi, "Dark, and somebody still counts our points."),
        ["Lamp"] = (Osric, "They came for the lamp. We came for them."),
        ["Shard"] = (Kesi, "Splinters. Let them have the middle."),
        ["Shelf"] = (Osric, "A quiet place. It won't stay that way."),
        ["Moth"] = (Yuna, "Moths. The others need a minute for these."),
        ["TwoBells"] = (Kesi, "Two bells, and neither keeps time."),
        ["Bell"] = (Ines, "The large bell comes last. Save something for it."),
        ["Ash"] = (Yuna, "The old Burr waits at the end. Good. So do I."),
    };

    /// <summary>
    /// This has to stay below lines. Static fields are set in the order in which they are written,
    /// and each row looks up its line at once, so above it lines would still be null. A name
    /// without an entry there throws as well, and either error keeps the whole type from being
    /// initialised.
    /// </summary>
    public static readonly SideFlight[] Flights =
    [
        Round("Harbour", Side.Solace, Map.Harbour, (Arrow, Mite), (SideLeft, Dart), (Three, Burr), Gates),
        Round("Glass", Side.Solace, Map.Saltglass, (Three, Spall), (Screw, Mite), (Pair, Rime), Funnels),
        Round("Wall", Side.Solace, Map.Tidewall, (Front, Mite), (ChainLeft, Dart), (Alone, Gong), Gates),
        Round("Step", Side.Solace, Map.Cinder, (Lanes, Nettle), (Sprouts, Mite), (Three, Burr), Beats),
        Round("Reach", Side.Solace, Map.Lantern, (Arrow, Lackey), (Crossing, Dart), (Pair, Sphinx), Rivers),
        Round("Lee", Side.Solace, Map.Tidewall, (Arrow, Mite), (Gate, Spall), (Pair, Gong), Slants),
        Round("Dark", Side.Vigil, Map.Throat, (Horns, Lackey), (Overhead, Mite), (Pair, Burr), Jumps),
        Round("Lamp", Side.Vigil, Map.Lantern, (Front, Lackey), (Lanes, Nettle), (Three, Burr), Beats),
        Round("Shard", Side.Vigil, Map.Saltglass, (Front, Spall), (Stairs, Dart), (Pair, Sphinx), Rivers),
        Round("Shelf", Side.Vigil, Map.Shelf, (ChainRight, Mite), (SideRight, Dart), (Pair, Bramble), Beats),
        Round("Moth", Side.Vigil, Map.Lantern, (Arrow, Lackey), (BehindLeft, Footman), (Three, Burr), Middles),
        Round("TwoBells", Side.Vigil, Map.Ninebell, (Three, Chime), (ChainLeft, Chime), (Pair, Tocsin), Rivers),
        BossRound("Bell", Side.Solace, Map.Ninebell, (Three, Chime), (Arrow, Mite), Doors, Carillon),
        BossRound("Ash", Side.Vigil, Map.Cinder, (Lanes, Nettle), (Arrow, Mite), Beats, OldBurr),
    ];

    /// <summary>
    /// The carrier numbers run from 1 to 5 and each is used once, as in BossRound. Keep them so
    /// when waves are added or moved, since the data that tells what is carried is kept elsewhere.
    /// </summary>
    static SideFlight Round(
        string name,
        Side side,
        Map map,
        (Formation Way, EnemyKind Who) one,
        (Formation Way, EnemyKind Who) two,
        (Formation Way, EnemyKind Who) three,
        Walls walls
    ) =>
        InLeague(
            name,
            side,
            map,
            it =>
            {
                Begin(it, one, two);
                // The count reaches three: one, then two from the other side at 3, then three at
                // 5. For Harbour that is Arrow of Mite, SideLeft mirrored of Dart, and Three of
                // Burr.
                it.Wave(14)
                    .Draw(walls)
                    .Fly(one.Way, one.Who)
                    .Fly(two.Way.Mirrored, two.Who, 3)
                    .Fly(three.Way, three.Who, 5, carrier: 1);
                // The number given to Wave follows how much the wave holds: 9 for a single group,
                // as here, 11 to 14 for two or three, and 17 for the five at the end.
                it.Wave(9).Fly(two.Way, two.Who, carrier: 2);
                it.Wave(14).Draw(walls).Fly(two.Way.Mirrored, two.Who).Fly(three.Way, three.Who, 3, carrier: 3);
                it.Wave(14)
                    .Draw(walls)
                    .Fly(one.Way, one.Who, carrier: 4)
                    .Fly(two.Way, two.Who, 2)
                    .Fly(three.Way, three.Who, 4);
                it.Breath();
                // All at once: the groups follow each other by 1 instead of 2 or more, the first
                // pair comes from both sides, and a Husk closes the round.
                it.Wave(17)
                    .Draw(walls)
                    .Fly(one.Way, one.Who)
                    .Fly(one.Way.Mirrored, one.Who, 1)
                    .Fly(two.Way, two.Who, 2, carrier: 5)
                    .Fly(three.Way, three.Who, 3)
                    .Fly(Alone, Husk, 4);
            }
        );

    /// <summary>
    /// With no third pair to draw on, the third count is always a Pair of Burr. Four carriers come
    /// before the boss and the fifth during the fight.
    /// </summary>
    static SideFlight BossRound(
        string name,
        Side side,
        Map map,
        (Formation Way, EnemyKind Who) one,
        (Formation Way, EnemyKind Who) two,
        Walls walls,
        EnemyKind boss
    ) =>
        InLeague(
            name,
            side,
            map,
            it =>
            {
                Begin(it, one, two);
                it.Wave(14).Draw(walls).Fly(one.Way, one.Who).Fly(two.Way, two.Who, 3, carrier: 1);
                it.Wave(14)
                    .Draw(walls)
                    .Fly(one.Way.Mirrored, one.Who, carrier: 2)
                    .Fly(two.Way, two.Who, 3)
                    .Fly(Pair, Burr, 5, carrier: 3);
                it.Wave(14).Draw(walls).Fly(two.Way.Mirrored, two.Who, carrier: 4).Fly(one.Way, one.Who, 3);
                it.Breath();
                it.Boss(boss);
                // Only Carillon gets these parts. The other boss, OldBurr, fights without them.
                if (boss == Carillon)
                    it.Parts(Clapper, 1, 2, 3, 4, 5, 6);
                // Runs for 12, 36, 60 and 84, with the second pair 12 later each time, so groups
                // come at 12, 24, 36 and so on up to 96. Only the first pass is below 24 and gets
                // carrier 5; the later ones pass 0, so that the number isn't used again.
                for (double more = 12; more < 90; more += 24)
                    it.Fly(one.Way, one.Who, more, carrier: more < 24 ? 5 : 0).Fly(two.Way, two.Who, more + 12);
            }
        );

    static void Begin(FlightScript it, (Formation Way, EnemyKind Who) one, (Formation Way, EnemyKind Who) two)
    {
        it.Wave(9).Say(1, 1.5).Fly(one.Way, one.Who, 0.5);
        it.Wave(11).Fly(one.Way.Mirrored, one.Who).Fly(two.Way, two.Who, 3);
    }

    /// <summary>
    /// The line is looked up here, while the row is built, and not when the script runs, so a
    /// misspelt name shows up at once.
    /// </summary>
    static SideFlight InLeague(string name, Side side, Map map, Action<FlightScript> script) =>
        new($"Round_{name}", side, map, [Power], [lines[name]], script) { Walls = [65] };
}
