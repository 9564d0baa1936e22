/*
 * Lets single bombs burst at known places, and compares the hulls around them before and after.
 * FireAt and FireBack make the shot of the squad or of an enemy, bomb_radius sets its reach, and
 * the burst comes from a hit, from Hide(false), or from the end of the skill. Bosses have several
 * targets, so they are checked for being hurt once and not once per target.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Whom the explosion of a shot hurts.</summary>
public sealed class ExplosionTests : ShotTest
{
    [Fact]
    public void An_explosion_of_the_squad_hurts_all_enemies_in_its_reach()
    {
        // With a reach of 40, the second enemy is about 27 away from the first and is hurt, while
        // the third is 80 away and is not.
        Enemy hit = Foes.Make(0, 300),
            near = Foes.Make(25, 310),
            far = Foes.Make(80, 300);
        var bullet = FireAt(hit, Gun);
        bullet.bomb_radius = 40;
        Fly(() => !bullet.IsShown, "It flies on.", 2);
        Assert.True(hit.data.hp < hit.data.hpmax);
        Assert.True(near.data.hp < near.data.hpmax);
        Assert.Equal(far.data.hpmax, far.data.hp);
    }

    [Fact]
    public void An_explosion_of_the_enemies_hurts_the_lead_and_none_of_them()
    {
        // A hull this large outlasts the burst, and any loss shows as less than 1e6.
        TakeShieldOfLead(hull: 1e6f);
        var bomb = FireBack(Foes.Make(0, 300), Gun);
        bomb.bomb_radius = 40;
        bomb.tran.Position = new Vector3(30, 0, 10);
        var near = Foes.Make(40, 20);
        bomb.Hide(false);
        Assert.True(Lead.data.hp < 1e6f);
        Assert.Equal(near.data.hpmax, near.data.hp);
    }

    [Fact]
    public void A_bomb_that_strikes_a_boss_hurts_it_once() =>
        AssertHurtsBossOnce(radius: 1, static (bomb, place) => bomb.Bomb(place));

    [Fact]
    public void A_bomb_that_bursts_beside_a_boss_hurts_it_once() =>
        AssertHurtsBossOnce(radius: 60, static (bomb, _) => bomb.Hide(false));

    /// <summary>Fails unless a bomb that ends at the outermost place of a boss hurts it as much as a single hit.</summary>
    /// <param name="radius">The reach of the burst, which is shorter than the way to the middle of the boss.</param>
    static void AssertHurtsBossOnce(float radius, Action<Bullet, Enemy> end)
    {
        var foe = Foes.Make(0, 300, "Teasel");
        // The outermost target is far from the middle, so a short reach touches the boss without
        // reaching its center.
        var place = foe.listMultiTarget.MaxBy(it => Vector3.Distance(it.GetColTarget(), foe.GetColTarget()))!;
        var bomb = FireAt(place, Missile);
        bomb.tran.Position = place.GetColTarget();
        bomb.vec_before = place.GetColTarget();
        bomb.bomb_radius = radius;
        // A plain hit measures what one hit costs. The burst must cost the same again, so the loss
        // doubles: if one hit takes 50, then 100 are gone in the end.
        bomb.Hurt(foe, 1);
        float once = foe.data.hpmax - foe.data.hp;
        end(bomb, place);
        Assert.Equal(2 * once, foe.data.hpmax - foe.data.hp, 1f);
    }

    [Fact]
    public void A_bomb_that_hits_nothing_explodes_where_its_skill_ends()
    {
        PLAY_DATA.ins.dataSkill.dic[Missile].Retargeting_SuicideTime = 3;
        var near = Foes.Make(40, 320);
        var bomb = FireAt(near, Missile);
        // The bomb flies straight on instead of towards the enemy, so it has to burst without a
        // hit.
        bomb.tran.LocalRotation = Quaternion.Identity;
        bomb.shot_degree = 300;
        bomb.bomb_radius = 60;
        Fly(() => !bomb.cap_col.Enabled, "It flies on.", 2.5f);
        Assert.True(near.data.hp < near.data.hpmax);
    }
}
