/*
 * Puts enemies under skills that take away their own movement, and checks where they end up and
 * what counts as a kill. The tests bring enemies through the rig, start the hold with a call on
 * the enemy itself, then step the battle until the effect has run. xUnit builds a new instance for
 * each case, so the rig's constructor prepares the field again before it.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Skills that hold, throw or control enemies.</summary>
public sealed class EnemyHoldTests : EnemyRig
{
    [Fact]
    public void A_stunned_enemy_stands_still_until_it_recovers()
    {
        var enemy = Bring(RowOf("Mite"));
        Step(60);
        // The stun must outlast the first 55 steps and be over after 55 + 30 = 85.
        enemy.SetEMPApply(1);
        var place = enemy.tran.Position;
        Step(55);
        Assert.Equal(place, enemy.tran.Position);
        Assert.True(enemy.m_EMPEffectObject != null);
        Step(30);
        Assert.NotEqual(place, enemy.tran.Position);
        Assert.True(enemy.m_EMPEffectObject == null);
    }

    [Fact]
    public void Gravity_draws_enemies_together_and_flings_them_out()
    {
        Enemy[] caught = [Bring(RowOf("Mite")), Bring(RowOf("Mite"))];
        // Gives x = -50 and x = 50 at depth 350, about 71 from the middle, so neither begins
        // within the 30 demanded below.
        for (int i = 0; i < 2; i++)
            caught[i].tran.Position = new Vector3(i * 100 - 50, 0, 350);
        var middle = new Vector3(0, 0, 300);
        foreach (var it in caught)
            it.SetGravityField(middle, 2, [.. caught]);
        Step(150);
        Assert.All(caught, it => Assert.InRange(Vector3.Distance(it.tran.Position, middle), 0, 30));
        Until(() => !caught[0].IsShown && !caught[1].IsShown, "They stay.");
        // Being flung out of sight is no kill.
        Assert.Equal(0, Battle.m_DestroyTotalCount);
    }

    [Fact]
    public void The_light_on_an_enemy_that_is_held_does_not_cover_the_whole_picture()
    {
        var enemy = Bring(RowOf("Mite"));
        // The stun is still on when the wave takes hold, so both effects compete for the same
        // enemy.
        enemy.SetEMPApply(9);
        enemy.SetVimraWave(new Vector3(0, 0, 900), 500, Quaternion.Identity, Lead);
        Step(5);
        Assert.Equal(2, enemy.Node.GetAllBelow<EffectObject>().Count(static it => it.IsShown));
        Assert.Empty(enemy.Node.GetAllBelow<ShockWave>());
    }

    [Fact]
    public void An_enemy_that_a_wave_throws_against_another_destroys_both()
    {
        Enemy thrown = Bring(RowOf("Mite")),
            other = Bring(RowOf("Burr"));
        thrown.tran.Position = new Vector3(0, 0, 300);
        other.tran.Position = new Vector3(0, 0, 420);
        // Stunned, the other stays at 420, between the thrown enemy at 300 and the wave's point at
        // 600.
        other.SetEMPApply(9);
        thrown.SetVimraWave(new Vector3(0, 0, 600), 500, Quaternion.Identity, Lead);
        Until(() => !thrown.IsShown && !other.IsShown, "They never meet.");
        Assert.Equal(2, Battle.m_DestroyTotalCount);
    }

    [Fact]
    public void An_enemy_that_a_wave_throws_against_a_boss_falls_alone()
    {
        Enemy thrown = Bring(RowOf("Mite")),
            great = Foes.Make(0, 500, "Garland");
        thrown.tran.Position = new Vector3(0, 0, 300);
        thrown.SetVimraWave(new Vector3(0, 0, 700), 500, Quaternion.Identity, Lead);
        Until(() => !thrown.IsShown, "They never meet.");
        Assert.Equal(1, Battle.m_DestroyTotalCount);
        Assert.True(great.IsShown);
        // A float near a million still shows the loss of a single point, so the collision must
        // cost the boss nothing.
        Assert.Equal(1e6f, great.data.hp);
    }

    [Fact]
    public void Stasis_lifts_an_enemy_and_smashes_it()
    {
        var enemy = Bring(RowOf("Mite"));
        // A zero point must not smash the enemy: 120 steps later it still hangs 80 above this
        // height.
        enemy.SetVimraStasisBoom(default);
        float height = enemy.tran.Position.Y;
        enemy.SetVimraStasis(Lead);
        Step(120);
        Assert.Equal(height + 80, enemy.tran.Position.Y, 1f);
        enemy.SetVimraStasisBoom(new Vector3(0, 0, 300));
        Until(() => !enemy.IsShown, "It stays.");
        Assert.Equal(1, Battle.m_DestroyTotalCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_enemy_under_a_hushveil_is_destroyed_in_the_end(bool fliesOff)
    {
        var enemy = Bring(RowOf("Mite"));
        Step(30);
        enemy.SetHushveilState(fliesOff, Lead);
        Until(() => !enemy.IsShown, "It stays.", 8);
        Assert.Equal(1, Battle.m_DestroyTotalCount);
    }
}
