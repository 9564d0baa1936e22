/*
 * Holds ten flights of the campaign as one table. A flight joins its name, map, opening sentence
 * and spoken lines to a lambda that scripts it, and an initializer then adds its stars and balance
 * numbers. The script writes to the builder `it`, which remembers the current wave: Wave or Answer
 * opens one, and the calls that follow fill it until the next is opened, so the order of
 * statements is the order of play. The same builder reports the difficulty through IsHard and
 * IsExtreme, which swap walls or enemies, add to a wave or put in a whole new one.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Campaign.Star;
using static Vimra.Game.ACT_TYPE;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;
using SpeechTables = Vimra.Packer.SpeechTables;

namespace Vimra.Campaign;

/// <summary>First Light of Vigil: they come for the lamps, and they bring their own dark.</summary>
static class VigilFirst
{
    // Seconds of a flight against the clock: at its beginning, and for each wave.
    const int Short = 40,
        Won = 15;

    /// <summary>
    /// The entries hold lambdas, not finished scripts, so one entry can give a different script for
    /// each difficulty. The readonly keeps the field from being set again, but not the elements of
    /// the array, so readers must leave those as they are.
    /// </summary>
    public static readonly Flight[] Flights =
    [
        // Rows of lamps that fly. In each there is one too many, and that one shoots.
        new(
            "Night shift",
            Map.Underlight,
            "Count the lamps. There is one too many.",
            [
                (Osric.Alarmed, "That lamp has teeth."),
                (Yuna.Laughing, "All accounted for. Can we be paid now?"),
                (Kesi, "Go where they are. The guns do the rest."),
            ],
            it =>
            {
                // The last number of Fly is a time counted from the start of the wave, not from
                // the call before: the mines come at 1 and the mites at 3, two later and not
                // three. That is why times may also stand out of order in a chain.
                it.Wave().Teach(Lesson.Steering).Fly(Front, Mine, 1).Fly(Alone, Mite, 3);
                it.Wave().Fly(Three, Mine).Fly(Arrow, Mite, 3);
                // Say picks from the spoken lines above, counted from 1, and then takes a time:
                // Say(1, 2) is "That lamp has teeth." at 2. Putting a new line in the middle of
                // that list moves the numbers of those after it, so the calls have to move too.
                it.Wave().Say(1, 2).Fly(ChainLeft, Lackey);
                it.Wave().Fly(Gate, Mine).Fly(Arrow, Lackey, 3);
                // The first walls of the flight. The four waves before have none, so that steering
                // can be learned in open space.
                it.Wave().Draw(it.IsHard ? Gates : Halves).Fly(ChainRight, Lackey).Fly(Pair, Mite, 4);
                it.Wave().Speak(SpeechTables.HalfwayByVigil, 0.5).Fly(Horns, Mite).Fly(Screw, Lackey, 4);
                // No Wave() here, so on hard these darts join the wave above, at 6 and 8, and
                // bring it the walls that it otherwise lacks.
                if (it.IsHard)
                    it.Draw(Gates).Fly(SideLeft, Dart, 6).Fly(SideRight, Dart, 8);
                // This one does call Wave(), so hard gets one wave more instead of a fuller one.
                // With the call left out, everything here would land on top of the wave before.
                if (it.IsHard)
                    it.Wave().Draw(Middles).Fly(OverTheTop, Lackey).Fly(Pair, Burr, 3);
                it.Wave()
                    .Draw(it.IsHard ? Gates : Halves)
                    .Caution()
                    .Fly(BehindRight, it.IsExtreme ? Footman : Lackey, 1)
                    .Fly(Arrow, Mite, 4);
                it.Breath();
                // SayWhenWon takes a line number but no time, because nobody knows beforehand when
                // the flight is won.
                it.Wave().Draw(it.IsHard ? Middles : Halves).SayWhenWon(2).Fly(Front, Lackey).Fly(Three, Burr, 3);
            }
        )
        {
            // Walls here is a member of the flight and takes numbers. Gates, Halves and the other
            // shapes that Draw takes are something else: they come from the static class of the
            // same name, imported above.
            Stars = [Kills, FewRams, SpecialSkills],
            Walls = [110, 160, 155],
            Strength = [150, 136, 110],
        },
        // A screen of moths hides the enemies that shoot. Open a hole and shoot through it.
        new(
            "Lamps out",
            Map.Lantern,
            "They go out one after the other, towards us.",
            [
                (Kesi, "Make a hole. Then shoot through the hole."),
                (Yuna.Alarmed, "The dark part is closer than before."),
                (Osric, "A crowd. That is what the large button is for."),
            ],
            it =>
            {
                // Moved(0, 35) sets the Burr 35 behind the row of Lackeys. The row comes at 1 and
                // the Burr at 2, so the screen is already there when it arrives. Without the shift
                // both would fly in the same place, and there would be nothing to shoot through.
                it.Wave().Say(1, 1.5).Teach(Lesson.Evading, 4).Fly(Front, Lackey, 1).Fly(Alone.Moved(0, 35), Burr, 2);
                it.Wave().Draw(it.IsHard ? Slants : Halves).Fly(Front, Lackey).Fly(Pair.Moved(0, 35), Burr, 1);
                it.Wave().Fly(Screw, Lackey).Fly(Pair, Mite, 5);
                // A crowd for the special skill
                it.Wave()
                    .Teach(Lesson.SpecialSkill, 3.2)
                    .Fly(Front, Lackey)
                    .Fly(Horns, Lackey, 0.5)
                    .Fly(Arrow, Mite, 1);
                it.Wave().Draw(it.IsHard ? Slants : Halves).Fly(Front, Lackey).Fly(Alone.Moved(0, 45), Sentry, 1);
                it.Wave().Draw(it.IsHard ? Slants : Halves).Say(2).Fly(ChainLeft, Lackey);
                // One chain, two waves: the first Fly still belongs to the wave above and gives
                // its left chain a right one at 3. Only then does Wave() open the extra wave for
                // hard. Moving that Fly behind Wave() would change which wave gets it.
                if (it.IsHard)
                    it.Fly(ChainRight, Lackey, 3).Wave().Fly(Front, Lackey).Fly(Pair.Moved(0, 35), Sphinx, 1);
                it.Wave()
                    .Fly(Horns, Lackey)
                    .Fly(Alone.Moved(0, 40), it.IsExtreme ? Tocsin : Sentry, 1)
                    .Fly(Screw, Mite, 5);
                it.Breath();
                // The second row at 4.5 closes the screen again after holes have been shot into
                // the first, so the Husk behind it has to be uncovered twice.
                it.Wave(16)
                    .Draw(it.IsHard ? Slants : Halves)
                    .Fly(Front, Lackey)
                    .Fly(Alone.Moved(0, 30), Husk, 1)
                    .Fly(Front, Lackey, 4.5);
            }
        )
        {
            Stars = [SpecialSkills, FewMissileHits, InTime],
            Walls = [125, 179, 182],
            Strength = [140, 96, 67],
        },
        // Three seeds hang on each carrier, and they live on. Bring it down where there is room for them.
        new(
            "The long way down",
            Map.Shelf,
            "The short way is overgrown.",
            [
                (Osric.Alarmed, "One falls, three get up. I hate arithmetic."),
                (Kesi, "Take the carriers one by one."),
                (Berit, "Hurt? Press my face. Once is enough."),
            ],
            it =>
            {
                // The 3 is the number of Mites that hang on the Gorse, x is where the carrier
                // flies and after is its time. Those three come on top of what Fly sends, so a
                // small change here weighs more than it seems.
                it.Wave().Say(1, 4).Carry(Gorse, Mite, 3, x: 0, after: 1);
                it.Wave().Draw(Weaves).Say(2, 1).Fly(Arrow, Lackey).Carry(Gorse, Mite, 3, x: 40, after: 2);
                // Two carriers of one kind in one wave: nth: 1 tells the second Gorse from the
                // first, which counts as 0 and needs no mention. They fly at -40 and 40, far
                // enough apart to be taken one by one, and bring 2 × 3 = 6 Mites besides the three
                // that Fly sends at 4.
                it.Wave(14)
                    .Carry(Gorse, Mite, 3, x: -40)
                    .Carry(Gorse, Mite, 3, x: 40, after: 1, nth: 1)
                    .Fly(Three, Mite, 4);
                it.Wave(14).Draw(Gates).Fly(Front, Lackey).Carry(Gorse, it.IsHard ? Nettle : Mite, 3, x: 0, after: 2);
                it.Wave().Teach(Lesson.ChangesAndFinds, 3.2).Fly(Screw, Dart).Fly(Arrow, Mite, 4).Fly(Three, Burr, 2);
                it.Wave()
                    .Draw(Weaves)
                    .Fly(Stairs, Lackey)
                    .Carry(Gorse, Mite, 3, x: -30, after: 2)
                    .Fly(Stairs.Mirrored, Mite, 5);
                if (it.IsHard)
                    it.Wave().Draw(Gates).Fly(Lanes, Nettle).Carry(Gorse, Nettle, 3, x: 0, after: 3);
                it.Wave()
                    .Draw(Weaves)
                    .Fly(SideLeft, Lackey)
                    .Carry(Gorse, Mite, 3, x: 30, after: 2)
                    .Fly(SideRight, Mite, 4);
                it.Breath();
                it.Wave(16)
                    .Draw(Gates)
                    .Carry(Gorse, Dart, 3, x: -50)
                    .Carry(Gorse, Dart, 3, x: 50, after: 1, nth: 1)
                    .Fly(Alone, Husk, 3)
                    .Fly(Front, Mite, 6);
                // These join the last wave, after its own Front at 6, so on extreme it goes on
                // until 10 instead of opening another wave.
                if (it.IsExtreme)
                    it.Fly(Horns, Nettle, 4).Fly(Screw, Lackey, 8).Fly(Front, Lackey, 10);
            }
        )
        {
            Stars = [InTime, Kills, FewRams],
            Leaving = Leaving.Together,
            Walls = [130, 120, 135],
            Strength = [68, 58, 54],
        },
        // First without a shot: their lines have to miss. Then everything at once.
        new(
            "Broken glass",
            Map.Saltglass,
            "Fly slowly. It hears with its thorns.",
            [
                (Kesi, "Guns off. The line follows you. The shot doesn't."),
                (Yuna, "Five. It has nothing left. Now we have."),
                (Osric.Laughing, "I held my breath the whole time."),
            ],
            it =>
            {
                // The pair is shown before the row number is taken below, so a repeat doesn't show
                // it again. What has to happen on each try belongs after that number, and what
                // should happen once belongs before it.
                it.Wave(32).ShowPair(Sphinx, 1.5);
                // Five lines in one go, or it begins anew
                int lines = it.NextRow;
                // The 0 switches the squad's guns off, as the first spoken line says, so that the
                // task can't be solved by shooting. It stays that way until a later row sets it
                // back to 1.
                it.TaskOfWave(Goal.LetLinesMiss).Do(IsAttackChange, 0).Say(1, 1.5);
                it.Fly(Pair, Sphinx, 1).Fly(Pair, Sphinx, 5).Fly(Three, Mine, 4).Fly(Front, Mine, 14);
                // Goes back to the row kept in `lines`, just after the pair was shown, so the
                // task, the silent guns and the enemies all come again. The 32 is the same as in
                // Wave(32) above; change both together, or a second try gets a different time from
                // the first.
                it.RepeatFromRow(lines, 32);
                // The 1 gives the guns back, at the start of the first wave after the task.
                // Without it the squad would fly the rest of the script unarmed.
                it.Wave()
                    .Draw(it.IsExtreme ? Beats : Gates)
                    .Do(IsAttackChange, 1)
                    .Say(2)
                    .Fly(Front, Spall, 1)
                    .Fly(Pair, Sphinx, 2);
                it.Wave().Draw(it.IsHard ? Beats : Gates).Fly(Arrow, Spall).Fly(Screw, Mite, 4);
                it.Wave().Draw(Weaves).Say(3).Fly(it.IsHard ? Three : Pair, Sphinx).Fly(Three, Lackey, 3);
                it.Wave()
                    .Draw(it.IsHard ? Beats : Gates)
                    .Fly(SideLeft, Spall)
                    .Fly(Three, Sphinx, 2)
                    .Fly(Three, Lackey, 5);
                it.Wave().Draw(Gates).Fly(OverTheTop, Spall).Fly(Pair, Sphinx, 2).Fly(Three, Mite, 5);
                it.Wave(14).Draw(Weaves).Fly(Crossing, Spall).Fly(Alone, Rime, 1).Fly(Screw, Mite, 5);
                it.Wave(18)
                    .Draw(it.IsHard ? Beats : Gates)
                    .Fly(Alone, Rime)
                    .Fly(Pair, Sphinx, 2)
                    .Fly(Arrow, Mite, 4)
                    .Fly(Front, Spall, 8);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 5).Fly(Front, Spall, 9).Fly(Horns, Lackey, 11);
            }
        )
        {
            Stars = [BothHome, LeadChanges, SpecialSkills],
            Walls = [168, 150, 156],
            Strength = [155, 95, 86],
        },
        // The old Burr slept so long that it forgot whose mines those are: they go off under its own people.
        new(
            "What the ash kept",
            Map.Cinder,
            "It slept under the ash for a hundred years.",
            [
                (Osric, "It mines its own garden. Let it."),
                (Kesi, "The thorns around it first."),
                (Yuna.Alarmed, "Old. Slow. Very, very large."),
                (Kesi, "It is alone now. It doesn't like to be alone."),
            ],
            it =>
            {
                it.Wave().Fly(Sprouts, Mite, 1).Fly(Three, Burr, 3);
                it.Wave().Draw(Gates).Teach(Lesson.Time, 3).Fly(Sprouts.Mirrored, Dart).Fly(Arrow, Mite, 3);
                it.Wave().Draw(Slants).Fly(Lanes, it.IsHard ? Nettle : Dart).Fly(Front, Mite, 3);
                it.Wave().Draw(Gates).Fly(Crossing, Mite).Fly(Pair, Sentry, 1).Fly(Screw, Lackey, 5);
                it.Wave().Draw(Slants).Fly(Sprouts, Nettle).Fly(Three, Burr, 2).Fly(Sprouts.Mirrored, Dart, 5);
                if (it.IsHard)
                    it.Wave()
                        .Draw(Gates)
                        .Fly(Front, Lackey)
                        .Carry(Gorse, Nettle, 3, x: 0, after: 1)
                        .Fly(Horns, Mite, 6);
                it.Breath();
                // Around places the thorns by coordinates, in pairs that mirror each other: -58
                // and 58 at -10, then -36 and 36 at -40. The spoken lines come in the order 3, 2,
                // 1, because the first number is the place in the list and the second is the time,
                // here 5, 12 and 45.
                it.Boss(OldBurr)
                    .Around(Thorn, (-58, -10), (58, -10), (-36, -40), (36, -40))
                    .Say(3, 5)
                    .Say(2, 12)
                    .Teach(Lesson.BossParts, 16)
                    .Say(1, 45);
                // A boss has no waves after it, so its company is timed from its own start: one
                // group every 8, from 18 to 58. The fifth is made of darts instead of mites.
                it.Fly(Arrow, Mite, 18)
                    .Fly(Horns, Mite, 26)
                    .Fly(Front, Mite, 34)
                    .Fly(Screw, Mite, 42)
                    .Fly(Screw, Dart, 50)
                    .Fly(Front, Mite, 58);
                if (it.IsHard)
                    it.Fly(Lanes, Nettle, 26).Fly(Horns, Mite, 60);
            }
        )
        {
            // Reinforcements is a small script of its own, apart from the one above, and its times
            // start at its own beginning. It shares the spoken lines, though: Say(4, 0.5) is the
            // last of the four, which the main script leaves alone.
            Stars = [InTime, FewRams, Kills],
            Walls = [134, 120, 127],
            Strength = [67, 52, 47],
            Reinforcements = it =>
                it.Say(4, 0.5).Fly(Sprouts, Mite, 0.5).Fly(Sprouts.Mirrored, it.IsHard ? Dart : Mite, 2),
            TimeLimit = 240,
        },
        // Enemies come from behind, on changing sides. A warning tells that they come.
        new(
            "Somebody left the door open",
            Map.OpenLowtown,
            "There is a draught in the lower town.",
            [
                (Osric.Alarmed, "They were behind the door. Classic."),
                (Kesi, "Let them pass. Then they are in front."),
                (Yuna.Alarmed, "Who has the key? Why does nobody have the key?"),
                (Kesi.Alarmed, "That one has the key. It comes back, so remember it."),
            ],
            it =>
            {
                it.Wave().Caution().Say(1, 2.5).Fly(BehindLeft, Lackey, 0.4).Fly(Three, Mite, 5);
                it.Wave().Draw(Gates).Caution().Say(2, 2).Fly(BehindRight, Footman, 1);
                it.Wave().Draw(Beats).Caution().Fly(BehindLeft, Footman, 1).Fly(BehindRight, Footman, 4);
                // The keeper comes four times, each time from another side, unless it falls before.
                it.Wave()
                    .Draw(Gates)
                    .Say(3)
                    .Say(4, 6)
                    .Returning(
                        Keeper,
                        5,
                        (-30, Arrival.BehindLeft),
                        (10, Arrival.OutOfTheGround),
                        (0, Arrival.OverTheTop),
                        (30, Arrival.BehindRight)
                    )
                    .Fly(Front, Lackey)
                    .Fly(Overhead, it.IsHard ? Footman : Mite, 4);
                it.Wave()
                    .Draw(Beats)
                    .Caution()
                    .Fly(Alone, Mite)
                    .Fly(BehindRight, Lackey)
                    .Fly(BehindLeft, Lackey, 1)
                    .Fly(Lanes, Nettle, 4);
                it.Wave()
                    .Draw(it.IsHard ? Middles : Gates)
                    .Caution()
                    .Fly(BehindLeft, Lackey)
                    .Fly(Overhead, Mite, 3)
                    .Fly(Pair, Sentry, 5);
                // Caution(3) comes one before the Footmen at 4. Whoever moves enemies that come
                // from behind must move the warning too, or it comes too late to help.
                it.Wave().Draw(Beats).Fly(Arrow, Lackey).Caution(3).Fly(BehindRight, Footman, 4).Fly(Three, Nettle, 5);
                it.Breath();
                it.Wave(16)
                    .Draw(it.IsHard ? Middles : Gates)
                    .Fly(Alone, Husk)
                    .Caution(3)
                    .Fly(BehindLeft, Footman, 4)
                    .Fly(BehindRight, Footman, 6);
                if (it.IsExtreme)
                    it.Fly(Overhead, Footman, 8).Fly(Screw, Lackey, 9).Fly(Front, Lackey, 11);
            }
        )
        {
            Stars = [FewMissileHits, LeadChanges, Kills],
            Walls = [152, 152, 150],
            Strength = [100, 84, 74],
        },
        // Enemies carry light away. When one gets past the squad, its light is lost, and the fat ones carry most.
        new(
            "Borrowed light",
            Map.Lantern,
            "They say they will bring it back.",
            [
                (Yuna, "The heavy ones have our lamps. Stop the heavy ones."),
                (Osric, "I could read by that one."),
                (Yuna.Alarmed, "A bush full of thieves. Down with it. Quickly."),
            ],
            it =>
            {
                it.Wave().Teach(Lesson.Autopilot, 3).Teach(Lesson.Defence, 4).Fly(Three, Burr, 1).Fly(Arrow, Lackey, 3);
                it.Wave().Draw(Slants).Say(1).Fly(Alone, Husk).Fly(Screw, Lackey, 2);
                it.Wave().Draw(Weaves).Fly(ChainLeft, Dart).Fly(Pair, Sentry, 2).Fly(ChainRight, Lackey, 4);
                // The Burdock carries six where a Gorse carries three, and the wave gets 22, the
                // longest of this flight. Watch turns to it at 2.5 and the third line follows at
                // 3, so the words come when the bush is in view.
                it.Wave(22)
                    .Draw(Slants)
                    .Carry(Burdock, Lackey, 6, x: 0)
                    .Watch(Burdock, 2.5, from: 160)
                    .Say(3, 3)
                    .Fly(Alone, Husk, 5)
                    .Fly(Front, Lackey, 8);
                it.Wave()
                    .Draw(Weaves)
                    .Fly(SideLeft, Dart)
                    .Fly(SideRight, Dart, 2)
                    .Fly(Three, it.IsHard ? Nettle : Mite, 4);
                it.Wave().Draw(Slants).Say(2).Fly(Alone, Ermine, 1).Fly(Three, Burr).Fly(Screw, Lackey, 4);
                it.Breath();
                it.Wave(18).Draw(Weaves).Fly(Three, Husk).Fly(Arrow, Lackey, 4).Fly(Arrow, Dart, 8);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 6).Fly(BehindLeft, Footman, 9).Fly(Front, Lackey, 11);
            }
        )
        {
            // The Guarded star needs something to guard, so the three members for its hull, name
            // and sign are set along with it. Taking the star away means taking those away too.
            Stars = [Guarded, FewRams, SpecialSkills],
            Walls = [131, 131, 140],
            Strength = [78, 74, 54],
            GuardedHull = 130,
            GuardedName = "The lamp store",
            GuardedSign = "defend_lamp",
        },
        // Two minutes to the buoy. The walls are always the same, so they can be learned.
        new(
            "Thirteen windows",
            Map.Lowtown,
            "Someone has to lead the ships out.",
            [
                (Kesi, "To the buoy. Don't win. Just don't lose."),
                (Osric.Alarmed, "I counted thirteen. The brochure says twelve."),
                (Kesi.Laughing, "They are out. So are we."),
                (Yuna, "Is anybody awake? We could use somebody."),
                (Berit.Laughing, "We are always awake. Move over."),
            ],
            it =>
            {
                // Shape and time are chosen together, and once, so the waves below can't drift
                // apart: Middles at 0.5 on hard, Gates at 1.5 otherwise. The first wave draws no
                // walls, and neither does the last.
                var (walls, when) = it.IsHard ? (Middles, 0.5) : (Gates, 1.5);
                // The task, the buoy, the lesson and the words for winning stand in the first wave
                // because the script ends in a loop. In a repeated wave they would come again on
                // each pass.
                it.Wave(10)
                    .Task(Goal.BuoyBehindLowtown)
                    .Buoy()
                    .SayWhenWon(3)
                    .Teach(Lesson.Distance, 0.5)
                    .Say(1, it.IsHard ? 2 : 5)
                    .Fly(Arrow, Lackey, 1)
                    .Fly(Three, Burr, 4);
                it.Wave(10).Draw(walls, when).Fly(Pair, Sphinx).Fly(Three, Lackey, 3);
                it.Wave(10).Draw(walls, when).Fly(Lanes, Nettle).Fly(Screw, Mite, 3);
                it.Wave(10).Draw(walls, when).Say(2).Fly(Three, Sentry).Fly(Three, Lackey, 3);
                it.Wave(10)
                    .Draw(walls, when)
                    .Fly(Pair, Rime)
                    .Fly(Arrow, Mite, 3)
                    .Fly(OverTheTop, it.IsHard ? Footman : Dart, 5);
                it.Wave(10)
                    .Draw(walls, when)
                    .Fly(Three, Sphinx)
                    .Fly(Three, Lackey, 2)
                    .Fly(Front, it.IsHard ? Nettle : Mite, 5);
                it.Wave(10)
                    .Say(4, 0.3)
                    .Say(5, 4)
                    .Help(VigilPatrol, 3.5)
                    .Fly(Alone, Husk)
                    .Fly(Lanes, Nettle, 2)
                    .Fly(Screw, Lackey, 5);
                // This must stand before the repeat, so that the Gate still belongs to the last
                // wave and comes back with it.
                if (it.IsExtreme)
                    it.Fly(Gate, Lackey, 7);
                // Keeps enemies coming for as long as the buoy is still ahead; the seven waves
                // above don't last that long. The 4 counts waves, so adding or removing one near
                // the start of this script moves the place where the loop begins.
                it.RepeatFromWave(4, 12);
            }
        )
        {
            Stars = [FewMissileHits, Rams, LeadChanges],
            Walls = [124, 170, 150],
            Strength = [92, 70, 70],
            TimeLimit = 210,
        },
        // Bells ring when they fall, and the ring is as wide as the way. Shoot them far away, or wait.
        new(
            "Two bells",
            Map.Ninebell,
            "One rings for us. One rings for the other side.",
            [
                (Yuna, "They ring when they fall. Shoot early."),
                (Kesi, "That one throws lanterns. When they burst, find the gap."),
                (Osric.Alarmed, "My ears. My beautiful ears."),
                (Yuna.Alarmed, "It rings our time away. Be quick, and it gives some back."),
            ],
            it =>
            {
                // The clock runs fast, but a wave that is cleared quickly brings more seconds than it took.
                it.Wave().Clock(Short).Say(1, 1.5).Fly(Three, Chime, 1).Fly(Arrow, Mite, 4).Say(4, 6);
                // Answer opens a wave just as Wave does, and pays seconds for it as well. Seven
                // waves begin this way, so the whole flight offers 40 + 7 × 15 = 145 seconds. A
                // wave added with Wave() instead would cost time and bring none.
                it.Answer(Won).Draw(it.IsHard ? Doors : Slants).Fly(ChainLeft, Chime).Fly(Three, Lackey, 4);
                it.Answer(Won).Draw(Beats).Say(2, 2).Fly(Alone, Tocsin).Fly(Arrow, Chime, 4);
                it.Answer(Won).Draw(Weaves).Fly(Crossing, Chime).Fly(Pair, Lackey, 2).Fly(Pair, Sentry, 4);
                it.Answer(Won)
                    .Draw(it.IsHard ? Doors : Slants)
                    .Behind(Gong, Chime, x: -40)
                    .Behind(Gong, Chime, x: 40, after: 2);
                it.Answer(Won).Draw(Beats).Say(3, 4).Fly(Screw, Chime).Fly(Screw, it.IsHard ? Chime : Mite, 3);
                it.Answer(Won).Draw(Weaves).Fly(Stairs, Chime).Fly(Alone, Tocsin, 0.5).Fly(Stairs.Mirrored, Mite, 5);
                it.Breath();
                it.Answer(Won)
                    .Warn()
                    .Draw(it.IsHard ? Doors : Slants)
                    .Fly(it.IsExtreme ? Three : Pair, Tocsin)
                    .Fly(Horns, Chime, 4)
                    .Fly(Pair, Lackey, 8);
                if (it.IsExtreme)
                    it.Fly(Front, Chime, 6).Fly(Screw, Lackey, 9);
            }
        )
        {
            Stars = [Kills, SpecialSkills, LeadChanges],
            Walls = [124, 110, 112],
            Strength = [124, 107, 92],
        },
        // The hardest flight of the chapter. Far away Atlas is folded up, and nothing hurts it; it has to come near to look.
        new(
            "The lamp that flew",
            Map.Lantern,
            "All the others flew to it. Now it flies to us.",
            [
                (Kesi, "Six eyes. Close them."),
                (Yuna, "It folds up. Clean the field until it comes back."),
                (Osric.Laughing, "It only wanted light. Don't we all."),
                (Yuna.Alarmed, "Where did it go? I have nothing to aim at."),
                (Kesi, "Bars around the lamp. First the way through, then the eyes."),
            ],
            it =>
            {
                it.Wave().Draw(Rivers).Fly(Front, Lackey, 1).Fly(Pair.Moved(0, 35), Sphinx, 2).Fly(Three, Lackey, 5);
                it.Wave(14).Draw(Rivers).Fly(Pair, Ermine, 1).Fly(Three, Burr).Fly(Arrow, Lackey, 4);
                it.Wave(14)
                    .Draw(Rivers)
                    .Caution()
                    .Fly(BehindLeft, Footman, 1)
                    .Fly(BehindRight, Footman, 3)
                    .Fly(Front, Mite, 5);
                it.Breath();
                // The eyes are named by number and not by coordinates, as they are parts of Atlas
                // itself. The fifth line warns of the bars at 23, three before they are drawn at
                // 26. Move the two together, or the words point at nothing.
                it.Boss(Atlas)
                    .Parts(Eye, 1, 2, 3, 4, 5, 6)
                    .Say(1, 5)
                    .Say(5, 23)
                    // The first time, it tells by itself that nobody can aim at it any more.
                    .Say(2, 59)
                    .Draw(Rivers, 26)
                    .Draw(Rivers, 56)
                    .SayWhenWon(3);
                // In Launch the time stands second, before the numbers, because that list can be
                // of any length and has to come last. Read so, the four groups come at 20, 34, 48
                // and 62, always 14 apart.
                it.Launch(Lackey, 20, 1, 2, 3)
                    .Launch(Lackey, 34, 4, 3, 2)
                    .Fly(it.IsHard ? Front : Three, Mite, 48)
                    .Fly(Screw, Lackey, 62);
                // The additions fall into the gaps of that rhythm: 30 and 55 on hard, 25 and 40 on
                // extreme. None of them shares its time with a group from above, so the field
                // fills up without two groups arriving at once.
                if (it.IsHard)
                    it.Fly(Three, Sphinx, 30).Fly(Horns, Lackey, 55);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 40).Fly(Pair, Tocsin, 25);
            }
        )
        {
            Stars = [BothHome, Swift, LeadChanges],
            Walls = [145, 135, 118],
            Strength = [85, 74, 75],
            TimeLimit = 240,
        },
    ];
}
