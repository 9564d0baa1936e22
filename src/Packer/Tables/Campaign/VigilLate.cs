/*
 * Holds ten more flights of the campaign in one table, written as scripts for a builder. A script
 * opens waves one after the other and fills the open one with enemies, walls, words and changes to
 * the scene; times count from the start of that wave. Some changes outlive their wave, such as the
 * view, the map, the shaking camera or the reach of the guns, so a later call has to end them. Two
 * flights depend on how many waves they have, one because it repeats from a numbered wave and one
 * because the road calls its waves.
 */
using static Vimra.Campaign.Pilot;
using static Vimra.Campaign.Star;
using static Vimra.Game.ACT_TYPE;
using static Vimra.Packer.EnemyKind;
using static Vimra.Packer.Formation;
using static Vimra.Packer.Walls;

namespace Vimra.Campaign;

/// <summary>Afterglow of Vigil: the dark works for somebody, and it keeps good time.</summary>
static class VigilLate
{
    /// <summary>
    /// The place of an entry in this array is the order of the flights, as nothing in an entry
    /// itself says where it belongs. A script's lambda captures nothing from outside; what it knows
    /// about the difficulty comes through `it`.
    /// </summary>
    public static readonly Flight[] Flights =
    [
        // Screens again, but now something waits behind them that opens only to shoot.
        new(
            "Quiet tools",
            Map.Slipway,
            "The old workshops are running again.",
            [
                (Kesi.Alarmed, "No noise. I don't like tools without noise."),
                (Osric.Laughing, "It opens like my lunch box. With more fire."),
            ],
            it =>
            {
                // The row comes at 1 and the Sloe at 1.5, 35 further back, so the screen stands
                // before the thing that it hides. The first line is said at 2, when both are
                // there.
                it.Wave(15)
                    .Teach(Lesson.Afterglow, 0.5)
                    .Say(1, 2)
                    .Fly(Front, Lackey, 1)
                    .Fly(Alone.Moved(0, 35), Sloe, 1.5);
                it.Wave().Draw(Doors).Fly(it.IsHard ? Screw : Arrow, Lackey).Fly(Lanes, Nettle, 3);
                it.Wave(15).Draw(Gates).Say(2, 4).Fly(Front, Lackey).Fly(Pair.Moved(0, 35), Sloe, 0.5);
                it.Wave().Draw(Doors).Fly(Arrow, Spall).Fly(Pair, Sphinx, 2).Fly(it.IsHard ? Screw : Pair, Lackey, 5);
                // Three layers: a row in front, a second 25 behind it at 0.5, and the Tocsins 50
                // behind at 1. A shot has to get through two rows, so the wave gets 16 where the
                // waves with one screen before it get 15.
                it.Wave(16)
                    .Draw(Gates)
                    .Fly(Front, Lackey)
                    .Fly(Front.Moved(0, 25), Lackey, 0.5)
                    .Fly(Pair.Moved(0, 50), Tocsin, 1);
                it.Wave().Draw(Doors).Fly(Overhead, Footman).Fly(Arrow, Nettle, 4);
                it.Breath();
                // The brackets matter. Without them Moved would belong to Pair alone, and on hard
                // the Three would fly unshifted, in the middle of the screen instead of 35 behind
                // it.
                it.Wave(18)
                    .Draw(Gates)
                    .Fly(Front, Lackey)
                    .Fly((it.IsHard ? Three : Pair).Moved(0, 35), Sloe, 1)
                    .Fly(it.IsHard ? Screw : Three, Mite, 6);
                if (it.IsExtreme)
                    it.Fly(Front, Lackey, 7).Fly(Lanes, Nettle, 9);
            }
        )
        {
            Stars = [Rams, LeadChanges, SpecialSkills],
            Walls = [106, 116, 104],
            Strength = [125, 85, 62],
        },
        // A hammer that strikes in four time. Players who hear the beat can stand where it doesn't strike.
        new(
            "Cold forge",
            Map.Coldforge,
            "No fire, and still the iron glows.",
            [
                (Osric, "One, two, three, and left. One, two, three."),
                (Yuna, "You are humming. Stop humming."),
                (Osric.Laughing, "It is humming too."),
            ],
            it =>
            {
                // The tens that follow keep the waves short and even, so the beat isn't lost
                // between them. The waves with a Sloe get 14, since it opens only to shoot and
                // takes longer to bring down.
                it.Wave(10).Say(1, 1.5).Fly(Lanes, Nettle, 0.5).Fly(Arrow, Mite, 2.5);
                it.Wave(10).Draw(Beats).Fly(Lanes.Mirrored, Nettle).Fly(Front, Mite, 2);
                // Four pairs at the start, 2, 4 and 6: the same step of 2 each time, so the wave
                // itself can be counted. A different gap in the middle would break the beat that
                // the flight teaches.
                it.Wave(10).Say(2).Fly(Pair, Nettle).Fly(Pair, Nettle, 2).Fly(Pair, Nettle, 4).Fly(Pair, Nettle, 6);
                it.Wave(14).Draw(Beats).Fly(Pair, Sloe).Fly(Lanes, Nettle, 3);
                it.Wave(10).Fly(Three, Nettle).Fly(Alone, Nettle, 2).Fly(Three, Nettle, 4).Fly(Arrow, Mite, 5);
                // The shaking is a switch: 1 turns it on at once, and 0 turns it off at 1. Without
                // the second call the camera would go on shaking through the waves after this one.
                it.Wave(12)
                    .Draw(Beats)
                    .Do(CameraShaking, 1)
                    .Do(CameraShaking, 0, 1)
                    .Fly(Sprouts, Nettle)
                    .Fly(Pair, Gong, 1)
                    .Fly(Screw, Spall, 4);
                it.Wave(12).Fly(Pair, Gong).Fly(Lanes, Nettle, 1).Fly(Arrow, Spall, 5);
                it.Wave(12).Draw(Beats).Fly(Lanes.Mirrored, Nettle).Fly(Pair, Tocsin, 2).Fly(Front, Mite, 5);
                it.Wave(14).Fly(Alone, Ermine, 1).Fly(Pair, Sloe).Fly(Three, Nettle, 3).Fly(Three, Nettle, 5);
                it.Breath();
                // The same lanes come twice, at 1 and mirrored at 5, so the place that was free
                // the first time isn't sure to be free the second.
                it.Wave(16)
                    .Draw(Beats)
                    .Say(3)
                    .Fly(Alone, Husk)
                    .Fly(Lanes, Nettle, 1)
                    .Fly(Lanes.Mirrored, it.IsHard ? Nettle : Dart, 5);
                if (it.IsExtreme)
                    it.Fly(Front, Lackey, 3).Fly(Horns, Nettle, 9).Fly(Arrow, Mite, 10);
            }
        )
        {
            Stars = [Rams, BothHome, SpecialSkills],
            Walls = [83, 110, 120],
            Strength = [65, 55, 50],
        },
        // Everything rises from below, until the tide turns and everything falls from above.
        new(
            "A bell under water",
            Map.Ninebell,
            "It rings when the tide turns. It is turning.",
            [(Kesi, "They come up. Look down."), (Yuna.Alarmed, "It turns. Look up. Up!"), (Osric.Alarmed, "My neck.")],
            it =>
            {
                // Until the tide turns, the Sprouts bring the enemies from below, in this wave and
                // the next two. After it they don't come again, and OverTheTop takes their place.
                it.Wave().Say(1, 1).Fly(Sprouts, Chime, 1).Fly(Crossing, Mite, 3);
                it.Wave().Draw(Weaves).Fly(Sprouts.Mirrored, Chime).Fly(Crossing, Spall, 2).Fly(Alone, Tocsin, 3);
                it.Wave()
                    .Draw(Slants)
                    .Fly(Sprouts, Nettle)
                    .Fly(Sprouts.Mirrored, Chime, 3)
                    .Fly(Crossing, it.IsHard ? Chime : Mite, 5);
                // The turn itself, with a single enemy so that there is room to watch it. The flow
                // goes over to 120 in 2.5, the bell comes at 2, while it is still changing, and
                // the second line follows at 4, when it is done. Waves that fall from above have
                // to stay behind this one, or they contradict what is seen.
                it.Wave(8)
                    .Draw(Weaves)
                    .Caution()
                    .Do(SpeedParticleChange, 0)
                    .FlowTo(120, over: 2.5)
                    .Say(2, 4)
                    .Fly(Alone, TideBell, 2);
                it.Wave().Draw(Slants).Fly(OverTheTop, Chime).Fly(Stairs, Mite, 3);
                it.Wave(15)
                    .Draw(Beats)
                    .Say(3)
                    .Fly(OverTheTop, Spall)
                    .Fly(Pair, Tocsin, 1)
                    .Fly(Stairs.Mirrored, Chime, 4);
                it.Wave().Draw(Slants).Fly(OverTheTop, Chime).Fly(Pair, Sloe, 2).Fly(Screw.Moved(0, 35), Mite, 5);
                it.Breath();
                it.Wave(18)
                    .Draw(Weaves)
                    .Fly(Stairs, Chime)
                    .Fly(OverTheTop.Moved(0, 35), Nettle, 3)
                    .Fly(Pair, Tocsin, 5)
                    .Fly(ChainRight, Chime, 9);
                // The Horns come at 18, the same number that the wave itself is given. Anything
                // later would lie beyond the end of the wave.
                if (it.IsExtreme)
                    it.Fly(Overhead, Footman, 7).Fly(Front, Lackey, 14).Fly(Horns, Chime, 18);
            }
        )
        {
            Stars = [Kills, FewRams, SpecialSkills],
            Walls = [115, 87, 125],
            Strength = [66, 55, 45],
        },
        // Ten flowers of frost, ten panes. The other glass is only in the way.
        new(
            "Glass for the lanterns",
            Map.Saltglass,
            "We need ten panes. They need the whole moon.",
            [
                (Yuna, "Ten. In one piece, if you can."),
                (Osric.Laughing, "Define one piece."),
                (Yuna, "Sand. You have brought me sand."),
            ],
            it =>
            {
                // The script holds just as many Rimes as the task needs: one in each of the first
                // five waves, a pair in the sixth and three in the seventh, 5 + 2 + 3 = 10. Taking
                // one out makes the task impossible in a single pass.
                it.Wave(15).Task(Goal.TenPanes).Say(1, 2).Fly(Alone, Rime, 1).Fly(Arrow, Spall, 4);
                // Here the flower stands at 40 and in the next wave at -40, so the squad has to
                // cross the way from one to the other.
                it.Wave(15).Draw(Rivers).Say(2).Fly(Alone.Moved(40), Rime).Fly(Screw, Dart, 3).Fly(Stairs, Spall, 5);
                it.Wave(15).Draw(Jumps).Fly(Alone.Moved(-40), Rime).Fly(Pair, Sphinx, 2).Fly(Front, Spall, 5);
                it.Wave(15).Draw(Rivers).Fly(Crossing, Dart).Fly(Alone, Rime, 3).Fly(Crossing.Mirrored, Spall, 5);
                // This Rime is placed by Behind and not by Fly, so it is easily missed when
                // counting. It hides behind a Gong, which has to go before the flower can be
                // reached.
                it.Wave(15).Draw(it.IsHard ? Beats : Jumps).Behind(Gong, Rime, x: -40).Fly(Lanes, Nettle, 4);
                it.Wave(16).Draw(Rivers).Fly(Pair, Rime).Fly(Pair, Ermine, 1).Fly(Front, it.IsHard ? Nettle : Spall, 5);
                it.Wave(16).Draw(Jumps).SayWhenWon(3).Fly(Three, Rime).Fly(Screw, Spall, 4);
                // Stands before the repeat, so these groups belong to the seventh wave and come
                // back whenever that one does.
                if (it.IsExtreme)
                    it.Fly(Crossing, Spall, 2).Fly(Gate, Lackey, 6).Fly(Front, Spall, 9);
                // For those who let a flower pass: the waves come again until the ten are
                // together. The first wave, which sets the task, isn't part of the loop. The 2 is
                // a wave number and has to be looked at again when waves are put in before it.
                it.RepeatFromWave(2, 16);
            }
        )
        {
            Stars = [FewRams, LeadChanges, InTime],
            Walls = [140, 140, 147],
            Strength = [77, 64, 46],
        },
        // One lamp is left. The great moth wants it, and sends the small ones past.
        new(
            "The first hour of night",
            Map.Tidewall,
            "Whatever happens, keep one lamp lit.",
            [
                (Kesi.Alarmed, "One lamp, and it hangs below you. Don't look."),
                (Yuna, "It sends the small ones. Coward."),
                (Osric.Laughing, "Still burning. So am I, slightly."),
                (Kesi, "It thinks that it has won. It drops what it stole."),
                (Yuna, "It hides behind the small ones. Make it lonely."),
            ],
            it =>
            {
                // Along brings the lamp in with the first wave, because it has to be there before
                // anything can threaten it. Watch shows it one wave later, when the first enemies
                // are known.
                it.Wave().Along(Lamp).Say(1, 1).Fly(ChainLeft, Lackey, 1).Fly(Pair, Burr, 2);
                it.Wave()
                    .Draw(Funnels)
                    .Watch(Lamp, 0.5)
                    .Fly(Front, Lackey)
                    .Fly(Pair.Moved(0, 35), Sphinx, 1)
                    .Fly(Arrow, Dart, 4);
                it.Wave().Draw(Gates).Fly(SideLeft, Dart).Fly(SideRight, Lackey, 2).Fly(Pair, Ermine, 3);
                it.Wave(14).Draw(Funnels).Fly(Screw, Dart).Fly(Alone, Tocsin, 2).Fly(Gate, Lackey, 5);
                // Two waves more for extreme, before the pause, so the boss still comes straight
                // after the Breath. The braces are needed as there are two statements; without
                // them the second wave would be flown on all difficulties.
                if (it.IsExtreme)
                {
                    it.Wave(14).Draw(Gates).Fly(Lanes, Nettle).Fly(Pair, Sloe, 2).Fly(Screw, Lackey, 5);
                    it.Wave(14).Draw(Funnels).Fly(Three, Sphinx, 1).Fly(ChainRight, Dart).Fly(Front, Lackey, 5);
                }
                it.Breath();
                // The eyes stand in two mirrored pairs, at -40 and 40 and at -26 and 26, the
                // second pair 40 away from the first along the other axis.
                it.Boss(Emperor).Around(Eye, (-40, -14), (40, -14), (-26, 26), (26, 26)).Say(2, 22).SayWhenWon(3);
                // The small ones come at 16, 28, 40 and 54, timed from the start of the boss. Hard
                // puts darts between them at 34 and 46, and extreme starts at 22 and goes on to
                // 68, so the lamp has fewer quiet moments but the boss stays the same.
                it.Fly(Arrow, Lackey, 16).Fly(Screw, Lackey, 28).Fly(Arrow, Dart, 40).Fly(Screw, Lackey, 54);
                if (it.IsHard)
                    it.Fly(SideLeft, Dart, 34).Fly(SideRight, Dart, 46);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 22).Fly(ChainRight, Lackey, 60).Fly(Front, Lackey, 68);
            }
        )
        {
            Stars = [Guarded, BothHome, InTime],
            Walls = [105, 103, 87],
            Strength = [57, 45, 53],
            GuardedHull = 170,
            GuardedName = "The lamp",
            GuardedSign = "defend_lamp",
            TimeLimit = 240,
        },
        // Through a clock as large as a town. It stands still until somebody passes its pendulum, and then it wants to strike.
        new(
            "Two minutes to twelve",
            Map.Clock,
            "It has stood still for a hundred years. Don't touch anything.",
            [
                (Osric, "A clock. Who needs a clock that large?"),
                (Yuna.Alarmed, "Somebody touched something."),
                (Kesi.Alarmed, "It goes. Out, before it strikes!"),
                (Osric.Laughing, "Twelve. We are late for nothing."),
            ],
            it =>
            {
                // The points of the road call these waves, whether or not those before have gone.
                it.Wave().Say(1, 3).Fly(Arrow, Lackey, 2).Fly(it.IsHard ? Three : Pair, Sphinx, 4);
                // Since the road calls the waves, their number is fixed: there are eleven, and the
                // clock starts with the seventh. That is why no difficulty adds a wave here. Hard
                // swaps enemies inside a wave, and extreme adds to the last one. One Wave() too
                // many would start the clock at the wrong place.
                it.Wave().Draw(Beats).Fly(Screw, Lackey, 1).Fly(Lanes, Nettle, 4);
                it.Wave().Fly(Pair, Tocsin).Fly(Arrow, Chime, 2).Fly(it.IsHard ? Front : Pair, Mite, 7);
                it.Wave().Draw(Beats).Fly(ChainRight, Lackey, 1);
                it.Wave().Fly(Three, Sphinx).Fly(it.IsHard ? Front : Arrow, Chime, 4);
                // Moths that slept on the pendulum. When it moves they are gone.
                it.Wave().Fly(Front, Lackey, 0).Fly(Pair, it.IsHard ? Sphinx : Gong, 0.5);
                // The clock starts.
                it.Wave()
                    .Ambush(Chime, 0, (-52, 250), (52, 250), (0, 290))
                    .Do(CameraShaking, 1)
                    .Caution(0.5)
                    .Do(CameraShaking, 0, 1.2)
                    .Hurry(64, 1)
                    .Say(2, 0.5)
                    .Fly(Lanes, Nettle, 0.5)
                    .Fly(Front, Chime, 4);
                it.Wave().Draw(Beats).Say(3, 2).Fly(Pair, Tocsin).Fly(it.IsHard ? Screw : Arrow, Spall, 4);
                it.Wave().Fly(Lanes.Mirrored, Nettle).Fly(BehindLeft, Footman, 2).Fly(Front, Mite, 4);
                it.Wave().Draw(Beats).Fly(Pair, Sloe).Fly(BehindRight, Footman, 2);
                it.Wave()
                    .SayWhenWon(4)
                    .Fly(Lanes, Nettle)
                    .Fly(Front, Chime, 1)
                    .Fly(Arrow, Mite, 4)
                    .Fly(Horns, Lackey, 7);
                // Fly alone, without Wave(), keeps the count at eleven.
                if (it.IsExtreme)
                    it.Fly(Crossing, Spall, 2);
            }
        )
        {
            Stars = [Kills, FewRams, LeadChanges],
            Walls = [155, 147, 140],
            Strength = [50, 43, 36],
            TimeLimit = 240,
        },
        // Halfway the way ends, and it goes on somewhere else.
        new(
            "The other half of the map",
            Map.Shelf,
            "The map is torn. So is the place.",
            [
                (Kesi.Alarmed, "Here the map stops."),
                (Osric, "We were over there. Now we are over here. Fine."),
                (Kesi.Laughing, "Draw it. Nobody will believe us."),
            ],
            it =>
            {
                // The Brambles and the Gorse belong to the first half of the way. After the change
                // of map the Spalls and Rimes of the salt take over, so new waves should use what
                // fits their side of it.
                it.Wave().Fly(Pair, Bramble, 1).Fly(Arrow, Mite, 3);
                it.Wave(14).Draw(Beats).Carry(Gorse, Mite, 3, x: 0).Fly(Lanes, Nettle, 2).Fly(Front, Mite, 5);
                it.Wave(14).Draw(Rivers).Say(1, 6).Fly(Three, Bramble).Fly(Pair, Sloe, 1).Fly(Screw, Lackey, 4);
                // The crossing. At 1 the squad is held and the map changes, and at 3 it may move
                // again, so nobody steers for 2 while the ground is swapped. No enemies fly in
                // this wave, since they couldn't be evaded. Do takes plain numbers, hence the cast
                // of the map. The order of hold, change and release has to stay.
                it.Wave(7)
                    .Draw(Jumps)
                    .Do(UserMoveStop, 1, 1)
                    .Do(MapChange, (int)Map.Saltglass, 1)
                    .Do(UserMoveStop, 0, 3)
                    .Say(2, 5);
                it.Wave().Draw(Middles).Fly(Arrow, Spall).Fly(Pair, Rime, 2).Fly(Front, it.IsHard ? Spall : Mite, 5);
                it.Wave(14).Draw(Beats).Fly(SideLeft, Spall).Fly(SideRight, Spall, 1).Fly(Pair, Sphinx, 3);
                it.Wave(14).Draw(Rivers).Fly(Alone, Tocsin).Fly(Pair, Rime, 2).Fly(Screw, Spall, 5);
                it.Breath();
                it.Wave(18)
                    .Draw(Beats)
                    .SayWhenWon(3)
                    .Fly(Three, Rime)
                    .Fly(Pair, Gong, 1)
                    .Fly(Crossing, Spall, 4)
                    .Fly(Screw, Mite, 7);
            }
        )
        {
            Stars = [SpecialSkills, BothHome, InTime],
            Leaving = Leaving.Fast,
            Walls = [104, 103, 110],
            Strength = [85, 57, 77],
            TimeLimit = 170,
        },
        // Seen from above it is only a floor plan. They come through all the doors.
        new(
            "Under the floor",
            Map.Underlight,
            "There is a town below the town.",
            [
                (Yuna.Alarmed, "Up here I see everything. I wish I didn't."),
                (Kesi, "Back to our own height. Better."),
                (Osric, "Who cleans down here?"),
            ],
            it =>
            {
                it.Wave().Fly(Sprouts, Lackey, 1).Fly(Pair, Burr, 3).Fly(Arrow, Mite, 4);
                // FromAbove changes the view and not just this wave: the next one doesn't call it
                // and is still seen from above. Both send their enemies mainly from the sides,
                // where they can be seen coming.
                it.Wave(13)
                    .FromAbove()
                    .Say(1, 1.5)
                    .Fly(SideLeft, Lackey, 1)
                    .Fly(SideRight, Lackey, 2)
                    .Fly(Front, Mite, 5);
                it.Wave(13).Fly(SideLeft, Dart).Fly(Gate, Nettle).Fly(SideRight, Dart, 3);
                // Ends the view from above, and the second line says so at 1.5. It has to come
                // back before the Footmen do, as they fly in from behind the squad.
                it.Wave().Draw(Doors).FromBehind().Say(2, 1.5).Fly(BehindLeft, Footman).Fly(BehindRight, Footman, 2);
                it.Wave(15).Draw(Weaves).Say(3).Fly(Pair, Tocsin).Fly(Pair, Sloe, 2).Fly(Screw, Lackey, 4);
                it.Wave()
                    .FromAbove()
                    .Fly(SideLeft, Lackey)
                    .Fly(Lanes, Nettle, 1)
                    .Fly(Crossing, it.IsHard ? Nettle : Lackey, 3)
                    .Fly(Front, Lackey, 6);
                it.Breath();
                // The view was from above in the last wave before the pause, so it has to be set
                // back here. Without this call the final wave would be flown from above.
                it.Wave(18).Draw(Doors).FromBehind().Fly(Pair, Husk).Fly(Pair, Sphinx, 2).Fly(Arrow, Lackey, 4);
                if (it.IsExtreme)
                    it.Fly(Overhead, Footman, 5).Fly(Front, Lackey, 7);
            }
        )
        {
            Stars = [Rams, Kills, LeadChanges],
            Walls = [270, 178, 220],
            Strength = [63, 69, 50],
        },
        // The barge carries the last lamp home. Ermines mend the others, and so make the way harder.
        new(
            "The last lamp home",
            Map.Lantern,
            "One lamp is left to fetch. It is heavy.",
            [
                (Kesi, "The barge is slow. So we are slow. Stay behind its sail."),
                (Yuna, "They mend each other. Why don't we mend each other?"),
                (Osric.Laughing, "Careful with the step. Careful. There."),
                (Kesi, "Lights out. All of them. We steer by their lines."),
                (Yuna.Laughing, "Lights on. Surprise."),
            ],
            it =>
            {
                // The barge comes with the first wave and stays for the flight, so it has to be
                // named here and not where it is first shown.
                it.Wave().Along(Barge).Say(1, 2).Fly(Arrow, Lackey, 1).Fly(Pair, Burr, 4);
                it.Wave(14).Draw(Funnels).Say(2, 4).Fly(Pair, Ermine, 1).Fly(Three, Sloe).Fly(Screw, Lackey, 4);
                // Dark through their lines, and then among them
                it.Wave(13)
                    .Say(4, 0.2)
                    .LightsOut(2.5)
                    .Fly(Lanes, Mine, 1.5)
                    .Fly(Pair, Sphinx, 2)
                    .Fly(Front, Mine, 4)
                    .LightsOn(11.5)
                    .Say(5, 11.8);
                // By now the lights are on again: they went out at 2.5 and came back at 11.5, 9 of
                // darkness inside a wave of 13. That has to be over before Watch shows the barge,
                // or there would be nothing to see.
                it.Wave()
                    .Watch(Barge, 0.5)
                    .Draw(Slants)
                    .Caution()
                    .Fly(BehindLeft, Footman, 1)
                    .Fly(BehindRight, Footman, 2)
                    .Fly(Front, Dart, 5);
                it.Wave(14).Draw(Funnels).Fly(Front, Lackey).Fly(Pair.Moved(0, 35), Tocsin, 1).Fly(Lanes, Nettle, 4);
                // Three Ermines instead of a pair, together with Burrs and Sphinxes that they can
                // mend. The Ermines come at 1, so there is a short time to hurt the Burrs before
                // help arrives.
                it.Wave(14)
                    .Draw(Slants)
                    .Fly(Three, Ermine, 1)
                    .Fly(Three, Burr)
                    .Fly(Pair, Sphinx, 2)
                    .Fly(Arrow, it.IsHard ? Nettle : Dart, 5);
                it.Wave().Draw(Funnels).Fly(ChainLeft, Lackey).Fly(ChainRight, Dart, 3);
                it.Wave(14)
                    .Draw(Slants)
                    .Fly(SideLeft, Dart)
                    .Fly(SideRight, Dart, 1)
                    .Fly(Pair, Rime, 2)
                    .Fly(Front, Lackey, 5);
                it.Breath();
                it.Wave(18)
                    .Warn()
                    .Draw(Funnels)
                    .SayWhenWon(3)
                    .Fly(Three, Husk)
                    .Fly(Pair, Ermine, 1)
                    .Fly(Arrow, Dart, 5);
                if (it.IsExtreme)
                    it.Fly(Overhead, Footman, 4).Fly(Screw, Lackey, 9);
            }
        )
        {
            Stars = [Guarded, Kills, SpecialSkills],
            Walls = [118, 112, 118],
            Strength = [80, 84, 80],
            GuardedHull = 170,
            GuardedName = "The barge",
            GuardedSign = "defend_lamp",
        },
        // No ship but a wall across the way. Four knots hold it; the way through is where they were.
        new(
            "The whole moon",
            Map.Saltglass,
            "It wants its glass back.",
            [
                (Kesi, "Four knots. Untie them."),
                (Yuna, "There is always a gap. Find it before it finds you."),
                (Osric.Laughing, "I can see through it. I can see home."),
                (Yuna.Alarmed, "It turns the moon. Don't look at the moon."),
                (Kesi, "The glass carries our shots. We reach further here."),
                (Kesi.Alarmed, "Glass on all sides. First the way, then the knots."),
            ],
            it =>
            {
                it.Wave(14).Draw(Rivers).Fly(Pair, Rime, 1).Fly(Arrow, Spall, 3).Fly(Pair, Sphinx, 5);
                it.Wave(14).Draw(Funnels).Behind(Gong, Rime, x: 0).Fly(Screw, Spall, 4).Fly(Pair, Ermine, 3);
                // From here on the squad aims as far as 900, and the fifth line explains it at 1.
                // The value stays until it is set again, which happens in the pause before the
                // boss.
                it.Wave(14)
                    .Draw(Rivers)
                    .Do(PlayerTargetDistance, 900)
                    .Say(5, 1)
                    .Fly(Pair, Sloe)
                    .Fly(Lanes, Nettle, 2)
                    .Fly(Front, Spall, 5);
                // Sets the distance back to 0 before the boss, so that the long reach doesn't last
                // into that fight. Breath gives the builder back, so the call can follow it
                // directly.
                it.Breath().Do(PlayerTargetDistance, 0);
                // The sixth line and the first bars come together at 26, so the advice is heard
                // just when it is needed. The Funnels follow at 56, 30 later.
                it.Boss(Selenite)
                    .Parts(Knot, 1, 2, 3, 4)
                    .Say(1, 5)
                    .Say(2, 20)
                    .Say(6, 26)
                    .Draw(Rivers, 26)
                    .Draw(Funnels, 56)
                    .SayWhenWon(3);
                // Company for the wall, at 20, 34, 48 and 62, always 14 apart. Hard adds groups at
                // 28 and 42, and extreme at 38, 54 and 70, none of them at a time that is already
                // taken.
                it.Fly(Arrow, Spall, 20).Fly(Screw, Spall, 34).Fly(Front, Mite, 48).Fly(Arrow, Spall, 62);
                if (it.IsHard)
                    it.Fly(Pair, Sphinx, 28).Fly(Alone, Sphinx, 42);
                if (it.IsExtreme)
                    it.Fly(Lanes, Nettle, 38).Fly(Pair, Rime, 54).Fly(Gate, Spall, 70);
            }
        )
        {
            Stars = [BothHome, InTime, SpecialSkills],
            Walls = [122, 130, 115],
            Strength = [61, 55, 40],
            TimeLimit = 240,
        },
    ];
}
