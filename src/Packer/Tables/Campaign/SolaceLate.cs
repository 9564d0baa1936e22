/*
 * Defines the ten flights of the second Solace chapter, each as data with a script lambda that
 * writes its waves through "it" when it is called. They differ in what drives them: two have a
 * Task and repeat waves for it, two end in a boss fight, one runs against a clock, and in one the
 * points of the road call the first waves. The others go through a fixed row of waves. What a
 * script sets for the landscape lasts beyond its wave, so a later wave has to set it again.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Campaign.Star;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;

namespace Vimra.Campaign;

/// <summary>Afterglow of Solace: what grows back has learned. Every flight mixes two things that were easy alone.</summary>
static class SolaceLate
{
    /// <summary>
    /// The lambdas use no variable from outside, so a flight can be changed without touching the
    /// next. Inside a flight the words are tied to the waves: "Nine", "Twelve bells" and "Two
    /// bushes" count what the script sends, and a line's offset fits the group it speaks of. Places
    /// across are counted from the middle, negative to the left: the Shells of the first flight go
    /// from -75 to 75 in steps of 25, seven places, and then the same seven back.
    /// </summary>
    public static readonly Flight[] Flights =
    [
        // Shells that nothing hurts. They have to open to shoot, and then everything does.
        new(
            "Second sunrise",
            Map.Harbour,
            "There is another line behind the line.",
            [
                (Adaeze, "Closed. Wait for it to open."),
                (Tomo.Alarmed, "Two suns. One of them has legs."),
                (Ines.Alarmed, "The second line shoots over the first. Watch its lanes."),
            ],
            it =>
            {
                it.Wave(it.IsHard ? 12 : 15)
                    .Teach(Lesson.Afterglow, 0.5)
                    .Say(1, 3)
                    .Fly(Alone, Sloe, 1)
                    .Fly(Arrow, Mite, 4);
                it.Wave().Draw(Doors).Fly(Front, Spall).Fly(Lanes, Nettle, 3);
                it.Wave(16).Draw(it.IsHard ? Gates : Halves).Fly(Pair, Sloe).Fly(Screw, Mite, 3);
                it.Wave().Draw(Jumps).Say(2).Fly(Overhead, Footman).Fly(Arrow, Dart, 4);
                // From the left to the right, and back
                it.Wave(9)
                    .Say(3, 0.3)
                    .Shells(1.5, -75, -50, -25, 0, 25, 50, 75, 75, 50, 25, 0, -25, -50, -75)
                    .Fly(Front, Mite, 4);
                it.Wave(16).Draw(Doors).Fly(Alone, Ermine, 1).Fly(Pair, Sloe).Fly(Front, Lackey, 4);
                it.Wave()
                    .Draw(it.IsHard ? Gates : Halves)
                    .Fly(Crossing, Spall)
                    .Fly(Crossing.Mirrored, it.IsHard ? Nettle : Mite, 2);
                it.Wave(14).Draw(Jumps).Fly(Pair, Sloe).Fly(SideLeft, Dart, 2).Fly(SideRight, Spall, 4);
                it.Breath();
                it.Wave(18).Draw(Doors).Fly(it.IsHard ? Three : Pair, Sloe).Fly(Horns, Mite, 3).Fly(Arrow, Spall, 7);
                // Three more groups for the finale, not a wave of their own. At 4, 6 and 9 they
                // fall around the Horns of 3 and the Spalls of 7, so that on extreme the wave
                // hardly lets up.
                if (it.IsExtreme)
                    it.Fly(Pair, Sphinx, 4).Fly(Screw, Lackey, 6).Fly(Front, Lackey, 9);
            }
        )
        {
            Stars = [LeadChanges, FewRams, SpecialSkills],
            Walls = [99, 81, 76],
            Strength = [97, 72, 65],
        },
        // Like the tide: from the left, from the right, and each time more of them. At the turn there is a breath.
        new(
            "Tide against stone",
            Map.Tidewall,
            "The wall remembers who built it.",
            [
                (Ines, "Left. Then right. Then more of it."),
                (Adaeze, "Slack water. One breath. Enjoy it."),
                (Tomo.Alarmed, "High tide. I should have brought boots."),
            ],
            it =>
            {
                it.Wave(9).Say(1, 1).Fly(SideLeft, Mite, 1);
                it.Wave(9).Draw(Slants).Fly(SideRight, Mite).Fly(SideRight, Spall, 3);
                // The Gong is moved by -50, to the side from which this wave comes; the next wave
                // comes from the right and moves its own by 50. Whoever swaps the side has to turn
                // the sign as well.
                it.Wave(9).Fly(SideLeft, Dart).Fly(SideLeft, Mite, 2).Fly(Alone.Moved(-50), Gong, 1);
                it.Wave(12).Draw(Beats).Fly(SideRight, Nettle).Fly(SideRight, Mite, 2).Fly(Alone.Moved(50), Gong, 1);
                it.Wave(10).Say(2).FlowTo(15, over: 2).Fly(Alone, Husk, 6);
                it.Wave(10).Draw(Slants).FlowTo(80, over: 1.5).Fly(SideLeft, Spall).Fly(ChainLeft, Dart, 2);
                it.Wave(10)
                    .Fly(SideRight, Spall)
                    .Fly(ChainRight, Dart, 2)
                    .Fly(SideRight, it.IsHard ? Footman : Mite, 5);
                it.Wave(11).Draw(Beats).Fly(SideLeft, Nettle).Fly(ChainLeft, Mite, 1).Fly(Alone.Moved(-50), Husk, 2);
                it.Wave(11).Fly(SideRight, Nettle).Fly(ChainRight, Mite, 1).Fly(Alone.Moved(50), Tocsin, 2);
                it.Breath();
                it.Wave(16)
                    .Draw(Slants)
                    .Say(3)
                    .Fly(SideLeft, Nettle)
                    .Fly(SideRight, Nettle, 1)
                    .Fly(Pair, Sloe, 2)
                    .Fly(Front, Mite, 5);
                // Keeps the order of the tide even in the finale: the left chain at 6, the right
                // one at 8.
                if (it.IsExtreme)
                    it.Fly(ChainLeft, Lackey, 6).Fly(ChainRight, Lackey, 8);
            }
        )
        {
            Stars = [Kills, InTime, BothHome],
            Walls = [90, 121, 132],
            Strength = [73, 45, 40],
        },
        // Crates full of letters drift by. Break them open or let them pass, but lose none to the others.
        new(
            "Letters from the shelf",
            Map.Shelf,
            "Someone has been writing to us for years.",
            [
                (Tomo.Alarmed, "This one is for you. It says: help."),
                (Ines, "They are all from the same ship."),
                (Tomo.Laughing, "The last one only says: thank you."),
            ],
            it =>
            {
                // The goal is about the crates, so each of the seven waves brings Shuttles: 3, 2,
                // 3, 2, 3, 3 and 3, nineteen in the first run. A new wave without them would be
                // time in which the goal can't come nearer.
                it.Wave().Task(Goal.OpenTheCrates).Say(1, 4).Fly(Three, Shuttle, 1).Fly(Arrow, Mite, 3);
                it.Wave().Draw(Gates).Fly(Pair, Shuttle).Fly(Pair, Bramble, 1).Fly(Screw, Mite, 4);
                it.Wave(14)
                    .Draw(Weaves)
                    .Say(2, 2)
                    .Fly(Three, Shuttle)
                    .Carry(Gorse, Mite, 3, x: 0, after: 2)
                    .Fly(Pair, Sphinx, 4);
                it.Wave().Draw(Gates).Fly(Pair, Shuttle).Fly(Lanes, Nettle, 1).Fly(Front, Lackey, 4);
                it.Wave(14)
                    .Draw(Weaves)
                    .Fly(Three, Shuttle)
                    .Behind(Gong, Mite, x: 0, after: 1)
                    .Fly(Overhead, it.IsHard ? Footman : Mite, 4);
                it.Wave(14).Draw(Middles).Fly(Three, Shuttle).Fly(Pair, Sloe, 1).Fly(Arrow, Spall, 4);
                it.Wave(14).Draw(Weaves).SayWhenWon(3).Fly(Three, Shuttle).Fly(Horns, Mite, 3).Fly(Front, Mite, 7);
                // Written before the repeat, so on extreme these two groups are part of the last
                // wave in each round.
                if (it.IsExtreme)
                    it.Fly(Pair, Rime, 4).Fly(Screw, Lackey, 6);
                it.RepeatFromWave(3, 14);
            }
        )
        {
            Stars = [Rams, LeadChanges, SpecialSkills],
            Walls = [86, 81, 83],
            Strength = [103, 80, 78],
        },
        // Nine waves. Each answers the one before with one more.
        new(
            "Nine answers",
            Map.Ninebell,
            "All nine ring. None of them for us.",
            [
                (Adaeze, "One. Wait for it. Two."),
                (Tomo.Alarmed, "I know this song. It gets worse."),
                (Ines, "Nine. Now it is our turn."),
                (Adaeze.Alarmed, "We have as long as it rings. Answers buy more."),
            ],
            it =>
            {
                it.Wave(9).Clock(65).Say(1, 1.5).Fly(Alone, Tocsin, 1).Say(4, 5);
                it.Answer(17).Draw(Beats).Fly(Pair, Gong).Fly(Pair, Chime, 2);
                it.Answer(17).Fly(Three, Chime).Fly(Pair, Mite, 3).Fly(Pair, Burr, 5);
                it.Answer(17).Draw(Gates).Fly(SideLeft, Chime).Fly(Pair, Dart, 2).Fly(Pair, Mite, 5);
                it.Answer(17).Say(2).Fly(Three, Chime).Fly(Front, Mite, 3).Fly(Alone, Gong, 5);
                it.Answer(17).Draw(Beats).Fly(ChainLeft, Chime).Fly(Screw, it.IsHard ? Nettle : Mite, 2);
                it.Answer(17).Fly(ChainRight, Chime).Fly(Alone, Tocsin, 1).Fly(Pair, Sloe, 2);
                it.Answer(17).Fly(Crossing, Chime).Fly(Pair, Sphinx, 3);
                it.Breath();
                it.Answer(19).Draw(Gates).Say(3).Fly(Pair, Tocsin).Fly(Gate, Chime, 2).Fly(Three, Chime, 6);
                // Adds to the ninth answer and doesn't make a tenth, so the count also holds on
                // extreme.
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 4).Fly(Horns, Chime, 9);
            }
        )
        {
            Stars = [SpecialSkills, LeadChanges, FewRams],
            Leaving = Leaving.Fast,
            Walls = [112, 110, 130],
            Strength = [96, 76, 57],
        },
        // A lighthouse that was told to keep ships away. Without its mirrors it sees only straight ahead.
        new(
            "The last hour of day",
            Map.Lantern,
            "Bring back the light before it sets.",
            [
                (Adaeze, "Fly through the shutter. There is always a shutter."),
                (Ines, "Break the mirrors. Then it only sees straight ahead."),
                (Tomo, "Nobody told it that the war is over."),
                (Ines.Alarmed, "The sun is setting. When it has gone, that is the only light."),
                (Adaeze, "Our shields shine in its mirrors. It lives on that."),
            ],
            it =>
            {
                it.Wave().Fly(Pair, Sphinx, 1).Fly(Arrow, Lackey, 3);
                // Moved takes two numbers here: the 0 leaves the Pair where it is across, and the
                // 35 shifts it along the other axis. With one number, as in the tide flight, a
                // formation only goes sideways.
                it.Wave().Draw(Rivers).Fly(Front, Lackey).Fly(Pair.Moved(0, 35), Sloe, 1);
                it.Wave().Draw(Beats).Fly(Three, Footman).Fly(Screw, Mite, 3).Fly(Lanes, Nettle, 5);
                it.Wave(14).Draw(Rivers).Fly(Horns, Lackey).Fly(Pair, Tocsin, 1).Fly(Screw, Spall, 5);
                it.Breath();
                it.Boss(Pharos)
                    .Parts(Mirror, 1, 2, 3, 4)
                    .Say(4, 5)
                    .Hurry(170, 5)
                    .Say(1, 10)
                    .Say(5, 14.5)
                    .Say(2, 19)
                    .SayWhenWon(3);
                // These four groups come at each difficulty, at 18, 32, 46 and 60. The tests below
                // fill the gaps: hard at 24 and 40, extreme at 36, 52, 70 and 78. Even with all
                // ten, two groups are never closer than 4; check that against all three lists when
                // moving one.
                it.Fly(Arrow, Lackey, 18).Fly(Front, Mite, 32).Fly(Screw, Spall, 46).Fly(Arrow, Lackey, 60);
                if (it.IsHard)
                    it.Fly(Pair, Sphinx, 24).Fly(Horns, Lackey, 40);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 36).Fly(BehindRight, Footman, 52).Fly(Front, Mite, 70).Fly(Screw, Mite, 78);
            }
        )
        {
            Stars = [InTime, BothHome, FewRams],
            Walls = [140, 117, 145],
            Strength = [60, 36, 39],
            TimeLimit = 240,
        },
        // Through the wagons of a convoy that broke apart: letters, a tank that turns, snow, and at last somebody who sleeps.
        new(
            "Snow in the hold",
            Map.Convoy,
            "It snows inside the ship. It shouldn't.",
            [
                (Tomo, "Letters. The same hand as on the shelf."),
                (Ines, "Turn with it. Not against it."),
                (Tomo.Laughing, "I caught one on my tongue. Never again."),
                (Adaeze.Alarmed, "Berths. Somebody sleeps here. We stay."),
                (Ines, "The lamps are on. They are awake."),
                (Adaeze, "The last wagon. Where is the ship?"),
            ],
            it =>
            {
                // The points of the road call these waves, whether or not those before have gone.
                it.Wave().Fly(Three, Spall, 2).Fly(it.IsHard ? Three : Pair, Sphinx, 4);
                // Second of the eight waves that the road calls. Since its points call them in any
                // case, a wave added or dropped here would shift all later ones against the wagons
                // they belong to, and the lines with them.
                it.Wave().Draw(it.IsHard ? Gates : Beats).Say(1, 1).Fly(Front, Spall, 1).Fly(Lanes, Nettle, 4);
                it.Wave().Say(2, 5).Fly(SideLeft, Spall, 0).Fly(SideRight, Mite, 1).Fly(Pair, Mite, 6);
                it.Wave().Fly(Alone, Rime).Fly(Arrow, Spall, 2).Fly(Front, Mite, 7);
                it.Wave().Draw(Rivers).Fly(Pair, Ermine, 1).Fly(Screw, Mite, 2).Fly(Pair, Spall, 5);
                it.Wave().Say(3, 2).Fly(Pair, Rime).Fly(Arrow, Spall, 2.5).Fly(Three, Mite, 5);
                it.Wave().Draw(Weaves).Fly(Front, it.IsHard ? Nettle : Mite, 2).Fly(Arrow, Spall, 5);
                it.Wave().Say(4, 3).Fly(Front, Mite, 2).Fly(Pair, Sloe, 3).Fly(Three, Mite, 8);
                // The ship stays, and from here on each wave waits for the one before.
                it.Wave(14).Draw(it.IsHard ? Rivers : Middles).Fly(Arrow, Spall).Fly(Pair, Rime, 2);
                it.Wave(18)
                    .Draw(Weaves)
                    .Say(5, 2)
                    .SayWhenWon(6)
                    .Fly(Front, Spall)
                    .Fly(Three, Rime, 2)
                    .Fly(Arrow, Mite, 6);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 6).Fly(Three, Mite, 10);
            }
        )
        {
            Stars = [BothHome, SpecialSkills, LeadChanges],
            Walls = [130, 90, 98],
            Strength = [60, 56, 49],
            TimeLimit = 240,
        },
        // Somebody has found the way home and follows the ferry's light. So do the enemies.
        new(
            "Follow me home",
            Map.Harbour,
            "A ship without lights asks for ours.",
            [
                (Ines, "Stay behind the ferry. It is the one with the light."),
                (Tomo.Alarmed, "They shoot lines at us. Stand in the lines? No. No."),
                (Adaeze.Laughing, "Home. Somebody put the kettle on."),
                (Ines, "Harbour, we bring a guest. And company."),
                (Joram.Laughing, "The harbour comes to you."),
            ],
            it =>
            {
                it.Wave().Along(Ferry).Say(1, 2).Fly(Arrow, Lackey, 1).Fly(Pair, Sphinx, 5);
                it.Wave().Draw(Jumps).Watch(Ferry, 0.5).Caution().Fly(BehindLeft, Footman, 1).Fly(Front, Mite, 4);
                it.Wave().Draw(Funnels).Say(2).Fly(Three, Sphinx).Fly(Screw, Dart, 3);
                it.Wave(14).Draw(Jumps).Fly(Pair, Sloe).Fly(Lanes, Nettle, 2).Fly(Arrow, Mite, 5);
                // The attack goes round the squad: from behind on the right at 1, from behind on
                // the left at 3, and from the front at 5. Caution is called for the two groups
                // from behind.
                it.Wave()
                    .Draw(Funnels)
                    .Caution()
                    .Fly(BehindRight, Footman, 1)
                    .Fly(BehindLeft, Footman, 3)
                    .Fly(Front, Lackey, 5);
                it.Wave(14)
                    .Draw(Jumps)
                    .Fly(Pair, Tocsin)
                    .Fly(ChainLeft, Dart, 2)
                    .Fly(ChainRight, it.IsHard ? Nettle : Dart, 5);
                it.Wave(14).Draw(Funnels).Say(4, 2).Fly(Crossing, Spall).Fly(Three, Burr, 2).Fly(Screw, Lackey, 5);
                it.Breath();
                it.Wave(18)
                    .Draw(Jumps)
                    .SayWhenWon(3)
                    .Help(SolacePatrol, 3)
                    .Say(5, 4)
                    .Fly(Pair, Husk)
                    .Caution(4)
                    .Fly(Overhead, Footman, 5)
                    .Fly(Arrow, Dart, 8);
                if (it.IsExtreme)
                    it.Fly(Three, Sphinx, 3).Fly(Front, Lackey, 10);
            }
        )
        {
            Stars = [Guarded, Kills, FewRams],
            Walls = [84, 88, 74],
            Strength = [52, 44, 42],
            GuardedHull = 110,
            GuardedName = "The ferry",
            GuardedSign = "defend_ferry",
        },
        // Some enemies sow, and others mend. Without one of the two kinds it is half the work.
        new(
            "The gardener",
            Map.Ashbeds,
            "Somebody waters the ash.",
            [
                (Adaeze, "It plants. The white one waters."),
                (Tomo.Laughing, "I had a garden once. It didn't shoot."),
                (Adaeze.Alarmed, "Two bushes. They empty while we talk."),
            ],
            it =>
            {
                it.Wave(15).Say(1, 3).Carry(Gorse, Mite, 3, x: 0, after: 1).Fly(Alone, Ermine, 2);
                it.Wave().Draw(Weaves).Fly(Pair, Bramble).Fly(Alone, Ermine, 1).Fly(Arrow, Mite, 4);
                // Two Gorses in one wave, at -40 and 40. As in each wave of these flights with two
                // carriers of a kind, the second one has nth: 1 and comes a little later. Their
                // loads may differ: here one brings Nettles, the other Mites.
                it.Wave(15)
                    .Draw(Doors)
                    .Carry(Gorse, Nettle, 3, x: -40)
                    .Carry(Gorse, Mite, 3, x: 40, after: 1, nth: 1)
                    .Fly(Front, Lackey, 4);
                // Low over the beds, until the last wave
                it.Wave()
                    .Draw(Slants)
                    .FloorTo(52, over: 3, after: 0.5)
                    .FlowTo(105, over: 3, after: 0.5)
                    .Say(2)
                    .Fly(Sprouts, Nettle)
                    .Fly(Sprouts.Mirrored, Spall, 2)
                    .Fly(Pair, Bramble, 4);
                // Neither this wave nor the two after it sets the floor or the flow: both keep the
                // values of the wave above, 52 and 105, until the finale changes them.
                it.Wave(14).Draw(Weaves).Fly(Three, Bramble).Fly(Screw, Dart, 3).Fly(Front, Mite, 6);
                it.Wave(16).Draw(Doors).Fly(Pair, Ermine, 1).Fly(Pair, Sloe).Fly(Screw, it.IsHard ? Dart : Mite, 4);
                // The Ermine itself hides behind the disc this time, so whoever wants to stop the
                // mending has to get round the Gong first, while two Gorses empty on either side.
                it.Wave(16)
                    .Draw(Slants)
                    .Behind(Gong, Ermine, x: 0)
                    .Carry(Gorse, Dart, 3, x: -50, after: 1)
                    .Carry(Gorse, Dart, 3, x: 50, after: 2, nth: 1)
                    .Fly(Arrow, Mite, 6);
                it.Breath();
                it.Wave(24)
                    .Draw(Weaves)
                    .FloorTo(90, over: 3, after: 0.2)
                    .FlowTo(60, over: 3, after: 0.2)
                    .Carry(Burdock, Mite, 6, x: -44)
                    .Carry(Burdock, it.IsHard ? Nettle : Mite, 6, x: 44, after: 1.5, nth: 1)
                    .Watch(Burdock, 2.5, from: 160)
                    .Say(3, 3)
                    .Fly(Alone, Ermine, 4)
                    .Fly(Front, Spall, 7);
                if (it.IsExtreme)
                    it.Fly(Three, Bramble, 2).Fly(Lanes, Nettle, 6).Fly(Gate, Lackey, 10);
            }
        )
        {
            Stars = [Kills, InTime, LeadChanges],
            Walls = [86, 75, 85],
            Strength = [65, 62, 46],
        },
        // Twelve bells throw lanterns. Only they count; the rest is noise.
        new(
            "Nobody rings twice",
            Map.Ninebell,
            "Twelve of them are left. They are in a bad mood.",
            [
                (Ines.Alarmed, "Twelve bells. Forget the small ones."),
                (Tomo, "That was eleven. Or was it the echo?"),
                (Adaeze, "Quiet. Listen. Quiet."),
            ],
            it =>
            {
                // Going by the names of the formations, the waves bring 1 + 2 + 0 + 1 + 0 + 3 + 2
                // + 3 = 12 Tocsins, just as many as the goal names. So whoever takes a Tocsin out
                // of a wave makes a further round necessary even for a squad that misses none.
                it.Wave(16).Task(Goal.TwelveBells).Say(1, 2).Fly(Alone, Tocsin, 1).Fly(Arrow, Chime, 4);
                it.Wave(16).Draw(Beats).Fly(Pair, Tocsin).Fly(Screw, Mite, 3).Fly(Lanes, Nettle, 6);
                it.Wave(14).Draw(Funnels).Fly(Crossing, Chime).Fly(Crossing.Mirrored, Mite, 3).Fly(Pair, Nettle, 5);
                it.Wave(16).Draw(Beats).Behind(Gong, Tocsin, x: 0).Fly(Front, Chime, 4);
                it.Wave(14).Draw(Funnels).Fly(SideLeft, Chime).Fly(SideRight, Mite, 2).Fly(Lanes, Nettle, 4);
                it.Wave(16).Draw(Beats).Fly(Three, Tocsin).Fly(Alone, Ermine, 2).Fly(Horns, Mite, 5);
                it.Wave(18)
                    .Draw(Funnels)
                    .Fly(Pair, Tocsin)
                    .Fly(Crossing, Chime, 2)
                    .Fly(Pair, it.IsHard ? Sloe : Sphinx, 4);
                it.Wave(18).Warn().Draw(Beats).Say(2, 4).SayWhenWon(3).Fly(Front, Lackey).Fly(Three, Tocsin, 2);
                // Two more bells on extreme, fourteen in the first run, so there two can get away
                // before a further round is needed.
                if (it.IsExtreme)
                    it.Fly(Pair, Tocsin, 6);
                // Counted from 1, wave 6 is the one with three Tocsins and an Ermine. Each round
                // from there brings 3 + 2 + 3 = 8 more, or ten on extreme, so bells that got away
                // can be made up for. A wave added before the sixth has to raise this number.
                it.RepeatFromWave(6, 18);
            }
        )
        {
            Stars = [Kills, BothHome, SpecialSkills],
            Walls = [70, 75, 82],
            Strength = [77, 60, 46],
            TimeLimit = 240,
        },
        // The ship that wrote the letters. Its wagons still feed what has grown through them.
        new(
            "The convoy that never came",
            Map.Shelf,
            "We have found the ship that wrote the letters.",
            [
                (Tomo.Alarmed, "It is them. What is left of them."),
                (Ines, "Cut the wagons loose. Let them go home."),
                (Adaeze, "Its seeds burn. Don't touch them."),
                (Tomo.Alarmed, "It calls, in our own code. Don't answer."),
                (Ines, "It grows narrow here. Follow the way, not the ship."),
            ],
            it =>
            {
                it.Wave(14)
                    .Draw(Funnels)
                    .Fly(Pair, Bramble, 1)
                    .Behind(Gong, Sphinx, x: 0, after: 2)
                    .Fly(Front, Mite, 5);
                // The Ermine pair arrives at 2, when both carriers, the second one at 1, are
                // already there to be mended.
                it.Wave(14)
                    .Draw(Rivers)
                    .Carry(Gorse, Dart, 3, x: -40)
                    .Carry(Gorse, Dart, 3, x: 40, after: 1, nth: 1)
                    .Fly(Pair, Ermine, 2);
                it.Wave(14).Draw(Funnels).Fly(Overhead, Footman).Fly(Pair, Sphinx, 2).Fly(Screw, Mite, 5);
                it.Wave(14).Draw(Rivers).Fly(Pair, Sloe).Fly(Lanes, Nettle, 2).Fly(Arrow, Spall, 5);
                it.Breath();
                it.Boss(Garland)
                    .Around(Wagon, (-70, 0), (70, 0), (-66, -34), (66, -34), (-62, -66), (62, -66))
                    .Say(1, 5)
                    .Say(2, 16)
                    .Say(3, 60)
                    .Say(5, 44)
                    .Draw(Funnels, 44);
                // Groups for all difficulties, at 22, 36, 50 and 58. With those of hard at 30 and
                // 44 and of extreme at 40, 52 and 66 there are nine; the closest two are the
                // Spalls of 50 and the Tocsins of 52.
                it.Fly(Arrow, Mite, 22).Fly(Front, Lackey, 36).Fly(Screw, Spall, 50).Fly(Pair, Bramble, 58);
                if (it.IsHard)
                    it.Fly(Lanes, Nettle, 30).Fly(Pair, Sphinx, 44);
                if (it.IsExtreme)
                    it.Fly(BehindLeft, Footman, 40).Fly(Pair, Tocsin, 52).Fly(Horns, Mite, 66);
            }
        )
        {
            Stars = [FewRams, BothHome, InTime],
            Walls = [97, 120, 70],
            Strength = [80, 66, 50],
            Reinforcements = it => it.Say(4, 0.5).Fly(it.IsHard ? Horns : Three, Dart, 1),
            TimeLimit = 240,
        },
    ];
}
