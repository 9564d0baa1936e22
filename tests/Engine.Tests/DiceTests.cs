/*
 * Checks that dice with equal seeds throw alike, that their numbers keep to their limits, and that
 * dice made without a seed differ until Dice.Seed is set.
 */
namespace Vimra.Engine.Tests;

/// <summary>Random numbers that can be repeated.</summary>
public sealed class DiceTests : EngineTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(-7)]
    // The seed whose state would begin at 0.
    [InlineData(Stuck)]
    public void A_seed_repeats_its_throws_and_every_number_comes(int seed)
    {
        var (one, other) = (new Dice(seed), new Dice(seed));
        var seen = new HashSet<int>();
        for (int i = 0; i < 200; i++)
        {
            int thrown = one.Whole(1, 7);
            Assert.Equal(thrown, other.Whole(1, 7));
            // The upper limit is the largest float below 1, so 1 itself must never come.
            Assert.InRange(one.Next(), 0, 0.99999994f);
            // Both dice must make the same number of throws, or the next comparison would be out
            // of step.
            other.Next();
            seen.Add(thrown);
        }
        Assert.Equal([1, 2, 3, 4, 5, 6], seen.Order());
        // An empty or reversed range gives its lower limit.
        Assert.Equal(0, one.Whole(0, -3));
        Assert.Equal(5, one.Whole(5, 5));
    }

    [Fact]
    public void Each_battle_has_its_own_chance_unless_it_is_to_be_repeated()
    {
        static float Throw() => Dice.Unseeded().Next();
        Assert.Equal(8, Enumerable.Range(0, 8).Select(static _ => Throw()).Distinct().Count());
        Dice.Seed = 7;
        Assert.Equal(Throw(), Throw());
    }

    const int Stuck = -1440528649;
}
