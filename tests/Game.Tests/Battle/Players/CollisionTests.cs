namespace Vimra.Game.Tests;

/// <summary>Hits and crashes of the lead, and how they are counted for missions.</summary>
public sealed class CollisionTests : EnemyRig
{
    public CollisionTests()
    {
        PLAY_DATA.ins.STAGE_STATE = 0;
        Battle.m_PlayerLeaderData.m_LeaderBuffData = null;
        Lead.data.hp = 1000;
        Lead.data.hpmax = 1000;
        Lead.data.shield = 0;
    }

    [Fact]
    public void An_enemy_that_is_rammed_falls_counts_and_costs_some_of_the_hull()
    {
        var enemy = Foes.Make(0, 300);
        enemy.data.crash_power = 100;
        Lead.data.m_CrashDamagePer = 0.5f;
        enemy.tran.Position = Lead.tran.Position;
        Lead.UpdateCollisionCrash();
        Lead.UpdateCollisionCrash();
        Assert.Equal((850, 0), (Lead.data.hp, enemy.data.hp));
        Assert.Equal((1, 1), (Battle.m_CrashTotalCount, Battle.CrashList[$"{enemy.ENEMY_ID}"]));
    }

    [Theory]
    [InlineData("tail", 1, 0)]
    [InlineData("missile", 0, 1)]
    [InlineData("beam", 0, 0)]
    public void Shots_with_tails_and_missiles_that_hit_are_counted_apart(string model, int tails, int missiles)
    {
        var shot = Fire(Foes.Make(0, 500), model, 1);
        Until(() => !shot.IsShown || shot.m_IsBoom, "It flies on.", 5);
        Assert.Equal([tails, missiles], Battle.AttackedList);
        Assert.True(Lead.data.hp < 1000);
    }

    [Theory]
    [InlineData(0, "0/5")]
    [InlineData(300, "1/5")]
    public void Only_shots_that_have_passed_count_as_evaded(float x, string told)
    {
        Battle.mgrStage.SetStageWaveClearMission(15);
        string model = Battle.mgrStage.m_MissionCheckModel;
        var shot = Fire(Foes.Make(x, 500), model, 2);
        Until(() => !shot.IsShown || shot.m_IsBoom, "It flies on.", 5);
        Assert.Equal(told, Battle.mgrUI.m_UIClearMission!.m_MissionCntText.Value);
    }

    static Bullet Fire(Enemy from, string model, int aim)
    {
        var row = new SKILL_DATA
        {
            id = 990001,
            model = model,
            speed = 400,
            rate_power = 1,
        };
        PLAY_DATA.ins.dataSkill.dic[row.id] = row;
        from.data.power = 10;
        return Battle.mgrBullet.ShotEnemyBullet(from, from.data, new() { data = row }, aim, Lead, 0, from.tran)!;
    }
}
