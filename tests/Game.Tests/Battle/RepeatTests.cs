/*
 * Flies a battle for twenty seconds and notes the names and places of the enemies after each one.
 * Two flights with seed 1 must give equal notes, and seed 2 must give others. Dice.Seed is set
 * before Begin, so that the whole battle draws from the same seed.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class RepeatTests
{
    [Fact]
    public void A_battle_with_the_same_chance_goes_the_same_way()
    {
        string[] first = Fly(1),
            again = Fly(1);
        Assert.Equal(first, again);
        Assert.NotEqual(first, Fly(2));
    }

    static string[] Fly(int seed)
    {
        using var flight = new Flight();
        return flight.Follow(seed);
    }

    sealed class Flight : BattleRig
    {
        /// <summary>Where everybody is, each second.</summary>
        public string[] Follow(int seed)
        {
            Dice.Seed = seed;
            Begin();
            var seen = new string[20];
            for (int i = 0; i < seen.Length; i++)
            {
                Pass(1);
                seen[i] = string.Join(
                    ' ',
                    Battle.mgrEnemy.list.Select(static it => $"{it.Name}{it.Node.Position}")
                );
            }
            return seen;
        }
    }
}
