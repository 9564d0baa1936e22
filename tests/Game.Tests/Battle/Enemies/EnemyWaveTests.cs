/*
 * Lets the script's first wave run with fire held, gathers the acts of shown enemies until the
 * wave index reaches 1, and demands that waiting, arrival, battle and departure were all among
 * them.
 */
using static Vimra.Game.Enemy.ACT;

namespace Vimra.Game.Tests;

/// <summary>The acts of a whole wave.</summary>
public sealed class EnemyWaveTests : BattleRig
{
    [Fact]
    public void The_first_wave_comes_stands_passes_and_makes_way_for_the_next()
    {
        Begin();
        HoldFire();
        var seen = new HashSet<Enemy.ACT>();
        Until(
            () =>
            {
                seen.UnionWith(Battle.mgrEnemy.list.Where(static it => it.IsShown).Select(static it => it.actType));
                return Battle.mgrWave.cur == 1;
            },
            "The first wave never ends."
        );
        Assert.Empty(((Enemy.ACT[])[WAIT, INTRO, BATTLE, OUTTRO]).Except(seen));
    }
}
