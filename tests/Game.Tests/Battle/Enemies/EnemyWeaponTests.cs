/*
 * Checks which shots enemies fire, whom they repair and whom they choose as a target. Enemies come
 * from Bring or Foes.Make, and the tests read the bullets in sight, the hulls or the enemy's own
 * target and firing flag.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Whom enemies shoot at or repair, and with what.</summary>
public sealed class EnemyWeaponTests : EnemyRig
{
    [Fact]
    public void A_set_of_weapons_fires_each_of_its_shots_once()
    {
        var row = RowOf("Mite");
        // Without a normal skill or rules of its own, the enemy leaves the added weapons as the
        // source of its shots.
        row.normal_skill = 0;
        row.AI = [];
        row.AICallTime = 1;
        var me = Bring(row);
        Until(() => me.actType == Enemy.ACT.BATTLE, "It doesn't come.");
        me.AddBossWeapon(2);
        HashSet<Bullet> flying = [];
        List<int> fired = [];
        for (int frame = 0; frame < 60 * 9; frame++)
        {
            Step();
            var now = ShotsInSight.ToHashSet();
            // A shot counts when it is in sight now but wasn't a step ago, so one that flies for
            // many steps is listed once.
            fired.AddRange(now.Except(flying).Select(static it => it.shotData.data!.id));
            flying = now;
        }
        // Each of these begins a pattern, whose other shots have other numbers.
        Assert.Equal([8241, 8501, 8601], fired.Where(static it => it is 8241 or 8501 or 8601));
    }

    [Fact]
    public void Repairs_reach_the_four_nearest_enemies()
    {
        const int SkillOfErmines = 8773;
        var hurt = Enumerable.Range(0, 6).Select(static it => Foes.Make(20 * it, 300)).ToArray();
        foreach (var it in hurt)
            it.data.hp = it.data.hpmax / 2;
        // The one that repairs is itself hurt and stands at 0, so the four nearest are those at 0,
        // 20, 40 and 60.
        hurt[0].SetSkill(SkillOfErmines);
        Step(10);
        Assert.Equal([true, true, true, true, false, false], hurt.Select(static it => it.data.hp > it.data.hpmax / 2));
    }

    [Fact]
    public void Enemies_shoot_at_a_ship_that_draws_their_fire()
    {
        var enemy = Foes.Make(0, 300);
        var wanted = Battle.list_squad[0]!;
        Battle.m_TopMainTargetPlayer.Add(wanted);
        enemy.SetTargetPlayer();
        Assert.Same(wanted, enemy.m_Target);
        Battle.m_TopMainTargetPlayer.Clear();
        enemy.SetTargetPlayer();
        Assert.Same(Lead, enemy.m_Target);
    }

    [Theory]
    [InlineData(99, false)]
    [InlineData(101, true)]
    [InlineData(299, true)]
    [InlineData(301, false)]
    public void An_enemy_fires_only_at_targets_within_its_reach(float distance, bool fires)
    {
        var me = Bring(RowOf("Mite"));
        Step(60);
        me.data.TargetDistanceMin = 100;
        me.data.TargetDistanceMax = 300;
        var ahead = new Vector3(0, 0, distance);
        // Moves the enemy by the gap between the colliders, not the ships' origins, so that its
        // collider stands exactly the given distance ahead of the lead's. The cases lie 1 inside
        // and 1 outside the reach of 100 to 300.
        me.tran.Position +=
            Lead.modelinterface!.GetColTran().Position + ahead - me.modelinterface!.GetColTran().Position;
        me.UpdateBulletShot(me.data, Lead, 0, null);
        Assert.Equal(fires, me.is_possible_shot);
    }
}
