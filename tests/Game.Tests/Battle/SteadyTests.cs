/*
 * Checks that a battle can be repeated, survives a broken enemy and leaves nothing behind. The
 * tests don't derive from the rig but create a Flight, which does, so that one test can play
 * several battles, each disposed of before the next begins.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A battle can be repeated, and nothing that breaks in it stops the rest.</summary>
public sealed class SteadyTests
{
    [Fact]
    public void A_battle_with_the_same_chance_goes_the_same_way()
    {
        string[] first = Follow(1);
        Assert.Equal(first, Follow(1));
        // Another seed must give another battle, or the equality above would prove nothing.
        Assert.NotEqual(first, Follow(2));
    }

    /// <summary>Where everybody is, each second.</summary>
    static string[] Follow(int seed)
    {
        using var flight = new Flight();
        // The iterator runs only while it is read. Copying it here plays all 20 seconds before the
        // flight is disposed of.
        return [.. flight.Follow(seed)];
    }

    [Fact]
    public void An_enemy_that_breaks_stops_only_itself()
    {
        using var flight = new Flight();
        flight.BreakOne();
    }

    [Fact]
    public void Nothing_of_a_battle_stays_behind()
    {
        using var flight = new Flight();
        flight.Leave();
    }

    sealed class Flight : BattleRig
    {
        public void Leave()
        {
            Begin();
            Pass(5);
            Scenes.Open("ShowClips");
            Step(2);
            Assert.Null(Scenes.FindAnywhere<PlayManager>());
            Assert.Null(Scenes.FindAnywhere<UIManager>());
            // How battles feel is the same for all of them.
            Assert.NotNull(DESIGN_VALUES.ins);
            // A second battle must be able to begin after the first was left.
            Begin();
            Assert.NotNull(Lead);
        }

        public IEnumerable<string> Follow(int seed)
        {
            Dice.Seed = seed;
            Begin();
            for (int second = 0; second < 20; second++)
            {
                Pass(1);
                yield return string.Join(' ', Battle.mgrEnemy.list.Select(static it => $"{it.Name}{it.Node.Position}"));
            }
        }

        public void BreakOne()
        {
            ExpectedErrors = 1;
            Begin();
            // Evaluated anew at each use, so the wait sees enemies as they arrive. The array below
            // then fixes who is broken and compared.
            var flying = Battle.mgrEnemy.list.Where(static it => it.IsShown && it.actType == Enemy.ACT.BATTLE);
            Until(() => flying.Count() > 1, "Nobody comes.");
            Enemy[] all = [.. flying];
            (all[0].tranBody, all[0].is_damage_doing) = (null!, false);
            Vector3[] before = [.. all.Select(static it => it.tran.Position)];
            Pass(0.5);
            // The first enemy is the broken one and is left out. The others must have moved on.
            Assert.All(all.Zip(before).Skip(1), static it => Assert.NotEqual(it.Second, it.First.tran.Position));
        }
    }
}
