/*
 * Defines the ten flights of the first Solace chapter, each as a title, a map, a teaser, spoken
 * lines and a script, with stars, strengths and further rules set behind it. Building the array
 * runs no script: each is a lambda that gets its writer as "it", asks it for the difficulty, and
 * so serves normal, hard and extreme alike. Wave or Boss opens a step, and the calls after it add
 * to that step until the next one opens, so the order of statements matters. Say and SayWhenWon
 * name lines by their place in the flight's list, from 1.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Campaign.Star;
using static Vimra.Game.ACT_TYPE;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using SpeechTables = Vimra.Packer.SpeechTables;

namespace Vimra.Campaign;

/// <summary>First Light of Solace: one new thing at a time, and a bell that answers.</summary>
static class SolaceFirst
{
    /// <summary>
    /// IsHard also holds on extreme, so a test for IsExtreme refines what hard already has. The
    /// number behind a formation and an enemy is the offset within the wave; it decides when they
    /// come, not the order of the calls. Two names are easily mixed up: Gate is a formation for
    /// Fly, Gates a pattern of walls for Draw. Likewise the Walls set behind a script are three
    /// numbers, in order of difficulty, and not one of those patterns.
    /// </summary>
    public static readonly Flight[] Flights =
    [
        // Mines drift and don't shoot, so there is time to learn to steer. Then enemies come from behind.
        new(
            "Morning patrol",
            Map.Harbour,
            "A patrol that should have been dull.",
            [
                (Tomo.Alarmed, "Behind us. How rude."),
                (Ines, "That was all. Probably."),
                (Ines, "Steer towards them. The guns know the rest."),
            ],
            it =>
            {
                it.Wave(it.IsHard ? 6 : 12).Teach(Lesson.Steering).Fly(Pair, Mine, 1).Fly(Gate, Mine, 4);
                it.Wave(it.IsHard ? 8 : 12).Fly(Three, Mite);
                it.Wave(12).Fly(Arrow, Mite);
                // There is no new Wave here, so the gates join the Arrow wave just opened. From
                // hard on these are the first walls of the flight; on normal they start two waves
                // later.
                if (it.IsHard)
                    it.Draw(Gates);
                it.Wave(12).Fly(ChainLeft, Mite);
                if (it.IsHard)
                    it.Fly(ChainRight, Dart, 4);
                // On normal three of the eleven waves have walls, Halves each time. From hard on
                // there are five, all Gates: the two conditional Draw calls add theirs, and
                // ternaries like this one swap the pattern.
                it.Wave(12).Draw(it.IsHard ? Gates : Halves).Fly(Pair, Mine).Fly(Arrow, Mite, 3);
                it.Wave(12).Fly(ChainRight, Mite);
                // Speak takes its speech from SpeechTables, while Say counts in the flight's own
                // list, so reordering the lines above leaves this one alone. It sits in the
                // seventh of eleven waves; waves added or removed move it away from the middle.
                it.Wave(12)
                    .Speak(SpeechTables.HalfwayBySolace, 0.5)
                    .Fly(SideLeft, Mite)
                    .Fly(SideRight, it.IsHard ? Mite : Mine, 3);
                it.Wave(12)
                    .Draw(it.IsHard ? Gates : Halves)
                    .Fly(Lanes, it.IsHard ? Nettle : Mine)
                    .Fly(Front, Mite, 3.5);
                it.Wave(12).Caution().Say(1).Fly(Overhead, it.IsExtreme ? Footman : Mite, 1);
                // Both ternaries turn on the same test and belong together: a Pair of Mites on
                // normal, an Arrow of Spalls from hard on, in either case at 4.
                it.Wave(12).Fly(Front, Mite).Fly(it.IsHard ? Arrow : Pair, it.IsHard ? Spall : Mite, 4);
                if (it.IsHard)
                    it.Draw(Gates);
                // Marks the turn to the finale, so the conditional gates have to be drawn before
                // it to belong to the wave above. Each flight of this chapter except the one that
                // repeats its waves calls Breath once, right before its last Wave or Boss.
                it.Breath();
                it.Wave(12)
                    .Draw(it.IsHard ? Gates : Halves)
                    .SayWhenWon(2)
                    .Fly(Horns, Mite)
                    .Fly(it.IsHard ? Front : Pair, Dart, 5);
            }
        )
        {
            // Strength falls from 150 to 118 while the difficulty rises. Read like those of
            // SideFlight, the numbers are percents of a recommended power, so this need not mean
            // weaker enemies: with powers of 100 and 200, say, 150 and 125 percent give 150 and
            // 250.
            Stars = [SpecialSkills, FewRams, Kills],
            Walls = [110, 130, 140],
            Strength = [150, 125, 118],
        },
        // Spalls stop before they dart off: shoot while they stand. At the end something turns and looks.
        new(
            "Glass rain",
            Map.Saltglass,
            "Something grows in the cracks of the moon.",
            [
                (Adaeze, "Wait until they stop. They always stop."),
                (Tomo.Alarmed, "It looks at us. I don't like being looked at."),
                (Adaeze, "So many at once? The large button. Now."),
            ],
            it =>
            {
                it.Wave(it.IsHard ? 7 : 13).Say(1, 1.5).Teach(Lesson.Evading, 4).Fly(Three, Spall, 1);
                it.Wave(13).Draw(it.IsHard ? Jumps : Halves).Fly(Arrow, Spall);
                it.Wave(13).Fly(Screw, Mite).Fly(Pair, Spall, 4);
                // Two tests make three versions of the second group: a Pair of Mites on normal,
                // SideRight with Mites on hard, and SideRight with Spalls on extreme.
                it.Wave(13)
                    .Draw(it.IsHard ? Jumps : Halves)
                    .Fly(SideLeft, Spall)
                    .Fly(it.IsHard ? SideRight : Pair, it.IsExtreme ? Spall : Mite, 4);
                // A crowd for the special skill
                it.Wave(13).Teach(Lesson.SpecialSkill, 3.2).Fly(Front, Mite).Fly(Horns, Mite, 0.5).Fly(Arrow, Mite, 1);
                it.Wave(13).Draw(it.IsHard ? Jumps : Halves).Fly(Front, Mite).Fly(Screw, it.IsHard ? Spall : Mite, 3.8);
                it.Wave(13)
                    .Draw(it.IsHard ? Jumps : Halves)
                    .Teach(Lesson.Time, 3)
                    .Fly(it.IsHard ? Arrow : Pair, Mite)
                    .Fly(OverTheTop, Spall, 2);
                it.Wave(13)
                    .Draw(it.IsHard ? Jumps : Halves)
                    .Fly(Crossing, Spall)
                    .Fly(it.IsHard ? Crossing.Mirrored : Pair, Mite, 4);
                // Opens a whole wave, unlike the tests in the flight above, which only add to one.
                // So this flight has nine waves on normal and ten from hard on. Here Rime already
                // comes as a Pair; on normal the first one is the single Rime of the finale.
                if (it.IsHard)
                    it.Wave(13).Fly(Pair, Rime).Fly(Stairs, Spall, 3);
                it.Breath();
                it.Wave(16)
                    .Draw(it.IsHard ? Jumps : Halves)
                    .Say(2)
                    .Fly(it.IsHard ? Pair : Alone, Rime)
                    .Fly(it.IsHard ? Horns : Three, Spall, 4);
            }
        )
        {
            // InTime stands beside a TimeLimit here, but neither depends on the other in this
            // table: flights further down have the star without a limit, or a limit without this
            // star.
            Stars = [InTime, SpecialSkills, FewRams],
            Walls = [75, 119, 137],
            Strength = [85, 97, 85],
            TimeLimit = 190,
        },
        // Nettles draw breath, and then they take their whole lane. The last ones come out of the ground.
        new(
            "Down the steps",
            Map.Cinder,
            "Follow the seeds to where they land.",
            [
                (Ines, "When one stands still, leave its lane."),
                (Tomo.Laughing, "I left my lane. I liked that lane."),
                (Joram, "Tired? I'm down here. Press my face."),
            ],
            it =>
            {
                it.Wave(it.IsHard ? 8 : 13).Say(1, 1.5).Fly(Alone, Nettle, 1).Fly(Three, Mite, 4);
                it.Wave(13).Draw(it.IsHard ? Beats : Halves).Fly(Pair, Nettle).Fly(Arrow, Mite, 3);
                it.Wave(13).Fly(Lanes, Nettle).Fly(Arrow, Mite, 3);
                it.Wave(13).Draw(Gates).Fly(Stairs, Mite).Fly(Pair, Nettle, 3).Fly(Stairs.Mirrored, Mite, 6);
                it.Wave(13).Draw(it.IsHard ? Beats : Halves).Say(2).Fly(Lanes.Mirrored, Nettle).Fly(Front, Mite, 2);
                it.Wave(13).Teach(Lesson.ChangesAndFinds, 3.2).Fly(Three, Burr).Fly(Three, Nettle, 5);
                // Comes at 8, behind the nettles of 5, and still belongs to the wave above. With a
                // Wave in front it would become a step of its own, and extreme would have one wave
                // more than the rest.
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 8);
                // The shaking announces the Sprouts, which come out of the ground. The two Do
                // calls are a pair: the first sets it to 1, the second puts it back to 0 at 1.
                // Without the second it would be left on.
                it.Wave(13)
                    .Draw(Gates)
                    .Do(CameraShaking, 1)
                    .Do(CameraShaking, 0, 1)
                    .Fly(Sprouts, Nettle)
                    .Fly(Sprouts.Mirrored, it.IsHard ? Nettle : Mite, 3);
                it.Wave(13)
                    .Draw(it.IsHard ? Beats : Halves)
                    .Fly(SideLeft, Mite)
                    .Fly(Three, Nettle, 2)
                    .Fly(SideRight, Mite, 4);
                it.Wave(13).Draw(Gates).Fly(Alone, Burr).Fly(Pair, Nettle, 2).Fly(OverTheTop, Mite, 3);
                it.Breath();
                it.Wave(13).Draw(it.IsHard ? Beats : Halves).Fly(Gate, Mite).Fly(Lanes, Nettle, 4);
            }
        )
        {
            Stars = [SpecialSkills, Rams, Kills],
            Leaving = Leaving.Fast,
            Walls = [52, 82, 80],
            Strength = [85, 90, 80],
        },
        // Enemies that get past the squad reach the wall. The ones that hold their place are not the danger.
        new(
            "Hold the wall",
            Map.Tidewall,
            "Nobody has climbed the wall before. Keep it so.",
            [
                (Adaeze, "Let the slow ones stand. Stop the quick ones."),
                (Ines.Alarmed, "They found the side door."),
                (Adaeze.Alarmed, "That one carries six. Stop it before it is empty."),
            ],
            it =>
            {
                it.Wave()
                    .Say(1, 1.5)
                    .Teach(Lesson.Autopilot, 6)
                    .Teach(Lesson.Defence, 6.5)
                    .Fly(Front, Mite, 1)
                    .Fly(Alone, Burr, 3);
                it.Wave().Draw(Gates).Fly(ChainLeft, Dart).Fly(Pair, Burr, 2);
                it.Wave().Draw(Gates).Fly(Arrow, Mite).Fly(Arrow, Mite, 3);
                it.Wave().Draw(Halves).Fly(ChainRight, Dart).Fly(Three, Burr, 1);
                it.Wave().Draw(Gates).Say(2).Fly(SideLeft, Mite).Fly(SideRight, Mite, 2).Fly(SideLeft, Dart, 5);
                if (it.IsHard)
                    it.Fly(SideRight, Nettle, 7);
                it.Wave().Draw(Gates).Fly(Gate, Mite).Fly(Pair, Sentry, 2).Fly(Screw, Dart, 4);
                it.Wave().Draw(Halves).Fly(Three, Burr).Fly(OverTheTop, Dart, 1).Fly(Front, Mite, 5);
                it.Wave(12).Draw(Gates).Fly(ChainLeft, Mite).Fly(ChainRight, Dart, 3);
                it.Breath();
                it.Wave(22)
                    .Draw(Gates)
                    .Carry(Burdock, Dart, 6, x: 0)
                    .Watch(Burdock, 4, from: 160)
                    .Say(3, 4)
                    .Fly(Front, Mite, 3)
                    .Fly(Alone, Husk, 9);
            }
        )
        {
            // The Guarded star needs something to guard, so it goes with the hull, the name and
            // the sign below. In this chapter only the wall and the ferry have them; a flight that
            // takes the star has to bring all three.
            Stars = [Guarded, FewMissileHits, InTime],
            Walls = [86, 89, 86],
            Strength = [67, 65, 52],
            GuardedHull = 100,
            GuardedName = "The wall",
            GuardedSign = "defend_harbour",
        },
        // Small bells ring when they fall. The ninth has four of them, from hard on six; each that is shot off takes its ring
        // along.
        new(
            "Ninth bell",
            Map.Ninebell,
            "Eight bells answer. Go and ask the ninth.",
            [
                (Tomo.Alarmed, "They ring when they break. Keep your distance."),
                (Adaeze, "Take the small bells first. Then it is only loud."),
                (Ines, "Now it rings by itself. Breathe, then fly."),
                (Tomo.Alarmed, "It calls, and somebody answers."),
            ],
            it =>
            {
                it.Wave().Say(1, 1.5).Fly(Three, Chime, 1);
                it.Wave().Draw(Gates).Fly(ChainLeft, Chime).Fly(Arrow, Mite, 4);
                it.Wave().Draw(Doors).Fly(Front, Chime).Fly(Screw, Mite, 3);
                it.Wave(14).Draw(Gates).Fly(Overhead, Mite).Fly(Three, Chime, 3);
                it.Wave().Draw(it.IsExtreme ? Beats : Doors).Fly(Crossing, Chime).Fly(Crossing.Mirrored, Chime, 3);
                // A wave that exists only from hard on. It holds the one Gong of this flight, so
                // on normal the squad never meets that kind here.
                if (it.IsHard)
                    it.Wave().Draw(Gates).Fly(Arrow, Chime).Fly(Pair, Gong, 2).Fly(Front, Chime, 5);
                it.Wave().Draw(Doors).Fly(Stairs, Mite).Fly(Pair, Chime, 2).Fly(Stairs.Mirrored, Chime, 5);
                it.Breath();
                it.Boss(Carillon).Parts(Clapper, 1, 2, 3, 4).Teach(Lesson.BossParts, 9).Say(2, 5).Say(3, 40);
                if (it.IsHard)
                    it.Parts(Clapper, 5, 6);
                it.Fly(Arrow, Mite, 22).Fly(it.IsExtreme ? Horns : Three, Chime, 45);
            }
        )
        {
            Stars = [Swift, FewRams, LeadChanges],
            Walls = [74, 90, 80],
            Strength = [121, 77, 74],
            Reinforcements = it => it.Say(4, 0.5).Fly(it.IsHard ? Horns : Three, Chime, 1),
            TimeLimit = 240,
        },
        // The ferry with the supper flies ahead. They come for it from behind.
        new(
            "Supper run",
            Map.Harbour,
            "The ferry brings forty hot suppers. Bring the ferry.",
            [
                (Tomo.Alarmed, "Whoever hits the soup answers to me."),
                (Ines.Alarmed, "From behind again. They never knock."),
                (Tomo.Laughing, "Not a drop spilled. I counted."),
                (Ines, "To all who are hungry: the soup needs help."),
                (Joram.Laughing, "We heard soup. We are four minutes early."),
            ],
            it =>
            {
                // The ferry joins in the first wave, since the second one already turns to it with
                // Watch. In this flight each wave with a group from behind or Overhead also calls
                // Caution; keep to that when adding one.
                it.Wave().Along(Ferry).Say(1, 2).Fly(Arrow, Mite, 1);
                it.Wave().Draw(Jumps).Watch(Ferry, 0.5).Caution().Fly(BehindLeft, Mite).Fly(Three, Mite, 2);
                it.Wave().Draw(Gates).Say(2).Caution().Fly(BehindRight, Footman, 1).Fly(Arrow, Dart, 5);
                it.Wave().Draw(Beats).Fly(Lanes, Nettle).Fly(Front, Mite, 3);
                it.Wave()
                    .Draw(Jumps)
                    .Caution()
                    .Fly(Alone, Mite)
                    .Fly(BehindLeft, Footman)
                    .Fly(BehindRight, it.IsHard ? Footman : Mite, 3);
                it.Wave().Draw(Gates).Fly(SideLeft, Dart).Fly(SideRight, Dart, 3).Fly(Pair, Burr, 4);
                // A call for help, and its answer
                it.Wave(16)
                    .Draw(Jumps)
                    .Say(4, 1.8)
                    .Say(5, 6.5)
                    .Help(SolacePatrol, 6)
                    .Caution()
                    .Fly(Overhead, Footman)
                    .Fly(Alone, Husk, 3)
                    .Fly(Screw, Mite, 6);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 8);
                it.Wave().Draw(Beats).Caution().Fly(BehindRight, Mite, 0.5).Fly(Three, Burr, 1).Fly(Arrow, Dart, 5);
                it.Wave().Draw(Middles).Fly(Crossing, Mite).Fly(Pair, Nettle, 2).Fly(Front, Dart, 5);
                it.Breath();
                it.Wave().Draw(Beats).SayWhenWon(3).Fly(Gate, Mite);
            }
        )
        {
            Stars = [Guarded, FewRams, Kills],
            Walls = [108, 90, 88],
            Strength = [75, 59, 55],
            GuardedHull = 125,
            GuardedName = "The ferry",
            GuardedSign = "defend_ferry",
        },
        // Ermines mend the others. As long as one flies, nothing falls for long.
        new(
            "The one with the lamp",
            Map.Lantern,
            "They get up again. Find out who helps them.",
            [(Adaeze, "The white one. It mends them."), (Ines, "Two lamps. Choose quickly.")],
            it =>
            {
                it.Wave().Fly(Three, Burr, 1).Fly(Arrow, Lackey, 3);
                it.Wave(15).Draw(Weaves).Say(1, 2).Fly(Three, Burr).Fly(Alone, Ermine, 1);
                it.Wave().Draw(Gates).Fly(Horns, Lackey).Fly(Alone, Ermine, 1).Fly(Front, Mite, 4);
                it.Wave(15).Draw(Weaves).Fly(Pair, Sentry).Fly(Alone, Ermine, 1).Fly(ChainLeft, Lackey, 3);
                it.Wave().Draw(it.IsHard ? Middles : Gates).Fly(Screw, Lackey).Fly(Screw, Mite, 4);
                it.Wave(15).Draw(Weaves).Fly(Crossing, Lackey).Fly(Three, Burr, 2).Fly(Alone, Ermine, 3);
                it.Wave(16).Draw(Gates).Say(2, 2).Fly(Pair, Ermine, 1).Fly(Front, Burr);
                if (it.IsHard)
                    it.Fly(SideLeft, Nettle, 5).Fly(SideRight, Nettle, 7);
                it.Breath();
                it.Wave(18)
                    .Draw(Weaves)
                    .Fly(Alone, Husk)
                    .Fly(it.IsExtreme ? Three : Pair, Ermine, 1)
                    .Fly(Arrow, Lackey, 4)
                    .Fly(Arrow, Mite, 8);
            }
        )
        {
            Stars = [InTime, Kills, SpecialSkills],
            Walls = [103, 116, 101],
            Strength = [97, 82, 57],
        },
        // The way to the buoy is sown with thorns that lie there. If the sowers are left alone, no way is left.
        new(
            "Fog on the shelf",
            Map.Shelf,
            "There is a buoy out there. There was, at least.",
            [
                (Ines, "Don't stop for them. Only for the ones that sow."),
                (Tomo.Alarmed, "Left of the thorns is more thorns."),
                (Ines.Laughing, "There. It still blinks."),
                (Tomo.Alarmed, "They were here all the time. In the fog."),
            ],
            it =>
            {
                it.Wave()
                    .Task(Goal.FarBuoy)
                    .Buoy()
                    .Teach(Lesson.Distance, 0.5)
                    .Say(1, it.IsHard ? 2 : 5)
                    .Fly(Alone, Bramble, 1)
                    .Fly(Arrow, Mite, 3);
                it.Wave().Draw(Slants).Fly(Pair, Bramble).Fly(ChainLeft, Mite, 3);
                it.Wave()
                    .Draw(it.IsExtreme ? Funnels : Slants)
                    .Say(2)
                    .Fly(Screw, Dart)
                    .Fly(Alone, Bramble, 2)
                    .Fly(Front, Mite, 5);
                it.Wave().Say(4, 5);
                int fog = it.NextRow;
                it.Draw(Weaves)
                    .Fly(Three, Bramble)
                    .Caution(3, time: 1200)
                    .Ambush(
                        it.IsHard ? Nettle : Mite,
                        3.4,
                        (-60, 250),
                        (60, 250),
                        (-70, 280),
                        (70, 280),
                        (-44, 215),
                        (44, 215)
                    );
                it.Wave()
                    .Draw(it.IsExtreme ? Funnels : Slants)
                    .Fly(SideLeft, Mite)
                    .Fly(SideRight, Dart, 3)
                    .Fly(Pair, Bramble, 4);
                it.Wave()
                    .Draw(Slants)
                    .SayWhenWon(3)
                    .Fly(Gate, Mite)
                    .Fly(Pair, Bramble, 1)
                    .Fly(it.IsExtreme ? Horns : Pair, Spall, 5);
                if (it.IsExtreme)
                    it.Fly(Overhead, Footman, 7);
                // Runs the ambush and the two waves after it again, so that enemies keep coming
                // however long the way to the buoy takes. What extreme adds has to be written
                // before this call to be part of each round.
                it.RepeatFromRow(fog, 14);
            }
        )
        {
            Stars = [FewRams, InTime, LeadChanges],
            Leaving = Leaving.Together,
            Walls = [76, 74, 79],
            Strength = [89, 81, 64],
            TimeLimit = 210,
        },
        // A disc takes every hit, and the others fly in its shadow. From the side it hides nothing.
        new(
            "In its lee",
            Map.Sluice,
            "They hide in the old sluice. The wall hides them.",
            [
                (Adaeze, "Don't shoot at the disc. Fly round it."),
                (Tomo.Alarmed, "Behind the disc is another disc. Naturally."),
                (Ines, "Guns on the quay. They shoot where you are, so don't stay."),
            ],
            it =>
            {
                it.Wave(it.IsHard ? 6 : 14).Say(1, 2).Behind(Gong, Mite, x: 0, after: 1);
                // The disc stands at -45, and the Arrow is moved by 30 the other way, so the side
                // on which the squad can fly round the disc isn't empty.
                it.Wave(13).Draw(Gates).Behind(Gong, Dart, x: -45).Fly(Arrow.Moved(30), Mite, 4);
                it.Wave(15).Draw(Weaves).Behind(Gong, Burr, x: 40).Fly(Pair, Nettle, 3);
                it.Wave().Draw(it.IsExtreme ? Middles : Gates).Say(3).Fly(Front, Spall).Fly(Screw, Mite, 4);
                it.Wave(15).Draw(Weaves).Behind(Gong, Spall, x: 50).Behind(Gong, Mite, x: -50, after: 2);
                it.Wave(14).Draw(Gates).Behind(Gong, Ermine, x: 0).Behind(Gong, Mite, x: -55, after: 3);
                it.Wave(14)
                    .Draw(Gates)
                    .Say(2, 2)
                    .Behind(Gong, Gong, x: 0)
                    .Fly(OverTheTop, Dart, 3)
                    .Fly(Stairs, Mite, 5);
                it.Wave()
                    .Draw(Weaves)
                    .Behind(Gong, it.IsHard ? Nettle : Mite, x: 45)
                    .Behind(Gong, it.IsHard ? Nettle : Mite, x: -45, after: 1);
                it.Breath();
                it.Wave(18)
                    .Warn()
                    .Draw(Gates)
                    .Fly(Alone, Husk)
                    .Behind(Gong, Sentry, x: -50, after: 1)
                    .Behind(Gong, it.IsExtreme ? Sphinx : Burr, x: 50, after: 1);
            }
        )
        {
            Stars = [FewMissileHits, LeadChanges, FewRams],
            Walls = [110, 101, 108],
            Strength = [50, 42, 45],
        },
        // The hardest flight of the chapter. Spines shoot until they are shot off; hurt, Teasel closes, and nothing touches it
        // until it opens again.
        new(
            "Where it grows",
            Map.Cinder,
            "All seeds come from here. Bring everything that flies.",
            [
                (Ines.Alarmed, "That is no weed. That is the garden."),
                (Adaeze, "Hurt, it closes. Save your shots until it opens."),
                (Tomo.Laughing, "If we get home, I'll never weed again."),
                (Ines, "It hides, and sends its seeds. Clean up until it opens."),
                (Tomo.Alarmed, "Now it grows walls. First the way, then the weeding."),
            ],
            it =>
            {
                it.Wave().Draw(Rivers).Fly(Lanes, Nettle, 1).Fly(Arrow, Mite, 3);
                it.Wave(14).Draw(Rivers).Behind(Gong, Burr, x: 0).Fly(Pair, Bramble, 2).Fly(Front, Mite, 5);
                // Two carriers of one kind in one wave: the second gets nth: 1 to tell it from the
                // first, which leaves nth out. It also comes later, by after: 1.
                it.Wave(14)
                    .Draw(Rivers)
                    .Carry(Gorse, Mite, 3, x: -40)
                    .Carry(Gorse, Mite, 3, x: 40, after: 1, nth: 1)
                    .Fly(Alone, Ermine, 2);
                it.Breath();
                it.Boss(Teasel)
                    .Parts(Spine, 1, 2, 3, 4, 5, 6)
                    .Say(1, 5)
                    .Say(2, 14)
                    .Say(5, 44)
                    .Draw(Rivers, 44)
                    .SayWhenWon(3);
                // Helpers come at 20, 30, 39, 49 and 62. Hard adds groups at 25 and 50, extreme
                // two more at 35 and 70, so on extreme there are nine.
                it.Fly(Arrow, Mite, 20)
                    .Fly(Pair, Nettle, 30)
                    .Fly(Front, Mite, 39)
                    .Fly(Screw, Spall, 49)
                    .Fly(Horns, Mite, 62);
                if (it.IsHard)
                    it.Fly(Pair, Bramble, 25).Fly(Lanes, Nettle, 50);
                if (it.IsExtreme)
                    it.Fly(BehindLeft, Footman, 35).Fly(BehindRight, Footman, 70);
            }
        )
        {
            Stars = [BothHome, Swift, SpecialSkills],
            Walls = [90, 76, 107],
            Strength = [81, 84, 68],
            Reinforcements = it => it.Say(4, 0.5).Fly(Sprouts, Mite, 0.5),
            TimeLimit = 240,
        },
    ];
}
