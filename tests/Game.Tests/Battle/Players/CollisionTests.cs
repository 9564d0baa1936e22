/*
 * Checks what ramming and enemy shots do to the lead and to the counters of the battle. The
 * constructor switches off the extra damage of the stage and the leader's gift, so that the
 * expected figures follow from the numbers in each test. Ram moves an enemy onto the lead and runs
 * one collision check by hand, while LetShotEnd fires a made-up skill and steps the battle until
 * the shot has ended. The tests then read the hull, the counts and the text of the mission.
 */
namespace Vimra.Game.Tests;

/// <summary>Hits and crashes of the lead, and how they are counted for missions.</summary>
public sealed class CollisionTests : EnemyRig
{
    public CollisionTests()
    {
        PLAY_DATA.ins.STAGE_STATE = 0;
        Battle.m_PlayerLeaderData.m_LeaderBuffData = null;
        TakeShieldOfLead(hull: 1000);
    }

    [Fact]
    public void A_lead_loses_hull_by_the_weight_of_the_enemy_that_it_rams()
    {
        var enemy = Foes.Make(0, 300);
        enemy.data.crash_power = 100;
        Lead.data.m_CrashDamagePer = 0.5f;
        Ram(enemy);
        // The share comes on top of the whole weight: 100 with 0.5 more costs 150, which leaves
        // 850.
        Assert.Equal(1000 - 100 * 1.5f, Lead.data.hp);
    }

    [Fact]
    public void An_enemy_that_is_rammed_falls_and_counts_once()
    {
        var enemy = Foes.Make(0, 300);
        Ram(enemy);
        // The fallen enemy still lies on the lead, so this second check would count it twice if
        // hulls at zero weren't passed over.
        Lead.UpdateCollisionCrash();
        Assert.Equal(0, enemy.data.hp);
        Assert.Equal(1, Battle.m_CrashTotalCount);
        Assert.Equal(1, Battle.CrashList[$"{enemy.ENEMY_ID}"]);
    }

    static void Ram(Enemy enemy)
    {
        enemy.tran.Position = Lead.tran.Position;
        Lead.UpdateCollisionCrash();
    }

    [Theory]
    [InlineData("tail", 1, 0)]
    [InlineData("missile", 0, 1)]
    [InlineData("beam", 0, 0)]
    public void Shots_with_tails_and_missiles_that_hit_are_counted_apart(string model, int tails, int missiles)
    {
        LetShotEnd(Foes.Make(0, 500), model, Aims.AtTarget);
        Assert.Equal([tails, missiles], Battle.AttackedList);
        Assert.True(Lead.data.hp < 1000);
    }

    [Theory]
    [InlineData(0, "0/5")] // The shot flies into the lead.
    [InlineData(300, "1/5")] // The shot flies past.
    public void Only_shots_that_have_passed_count_as_evaded(float x, string told)
    {
        Battle.mgrStage.SetStageWaveClearMission(Tasks.LetTheirLinesMiss);
        LetShotEnd(Foes.Make(x, 500), Battle.mgrStage.m_MissionCheckModel, Aims.AtHeight);
        Assert.Equal(told, Battle.mgrUI.m_UIClearMission!.m_MissionCntText.Value);
    }

    /// <summary>Lets an enemy fire, and waits until its shot has hit something or is out of sight.</summary>
    static void LetShotEnd(Enemy enemy, string model, int aim)
    {
        var row = new SKILL_DATA
        {
            id = 990001,
            model = model,
            speed = 400,
            rate_power = 1,
        };
        PLAY_DATA.ins.dataSkill.dic[row.id] = row;
        enemy.data.power = 10;
        var shot = FireBack(enemy, new() { data = row }, aim: aim)!;
        // A hit and a miss end differently: the shot explodes or is hidden, and either one ends
        // the wait.
        Until(() => !shot.IsShown || shot.m_IsBoom, "It flies on.", 5);
    }
}
