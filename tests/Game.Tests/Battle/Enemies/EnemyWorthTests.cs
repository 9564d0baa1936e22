/*
 * Measures what the squad gains when different shooters hit and kill an enemy, both in the special
 * gauge and in score. BeginAgainst starts the battle, gives the enemy known worths and returns it
 * with the shooter; the assert helpers then strike it lightly, fatally and once more after its
 * death. A companion must be chosen before that, because the battle takes it from the flight data
 * when it begins.
 */
using Vimra.Engine;
using static Vimra.Game.DAMAGE_ARMOR_TYPE;

namespace Vimra.Game.Tests;

/// <summary>The points that hits and kills bring to the squad.</summary>
public sealed class EnemyWorthTests : BattleRig
{
    /// <summary>Those who shoot for the squad.</summary>
    public enum Shooter
    {
        Lead,
        Wingman,
        Companion,
        Turret,
    }

    const float Harmless = 1;
    const float Deadly = 2e6f;

    // What an enemy is worth here.
    const int GaugeOfHit = 2;
    const int GaugeOfKill = 50;
    const int ScoreOfKill = 70;

    [Theory]
    [InlineData(Shooter.Lead, GaugeOfHit, GaugeOfKill)]
    [InlineData(Shooter.Wingman, GaugeOfHit, GaugeOfKill)]
    [InlineData(Shooter.Turret, 0, 0)]
    public void Hits_and_kills_of_ships_fill_the_special_gauge(Shooter shooter, int ofHit, int ofKill) =>
        AssertGauge(shooter, ofHit, ofKill);

    /// <summary>
    /// The companion brings 15 of 50 for a kill, which is 30 %. The same share of a hit would be
    /// 0.6 and round to 1, so the 0 means that its hits bring nothing at all.
    /// </summary>
    [Theory]
    [InlineData(Shooter.Lead, GaugeOfHit, GaugeOfKill)]
    [InlineData(Shooter.Wingman, 0, 0)]
    [InlineData(Shooter.Companion, 0, 15)]
    public void Beside_a_companion_wingmen_do_not_fill_the_gauge_and_the_companion_does_so_in_part(
        Shooter shooter,
        int ofHit,
        int ofKill
    )
    {
        TakeCompanionAlong();
        AssertGauge(shooter, ofHit, ofKill);
    }

    static void AssertGauge(Shooter shooter, int ofHit, int ofKill)
    {
        var (foe, ship) = BeginAgainst(shooter);
        Assert.Equal(ofHit, GaugeAfter(Harmless));
        Assert.Equal(ofKill, GaugeAfter(Deadly));
        // A fallen enemy brings nothing more.
        Assert.Equal(0, GaugeAfter(Deadly));

        float GaugeAfter(float power)
        {
            // Emptied before each strike, so the result is the gain of that strike alone. A kill
            // therefore gives 50 and not 52: the fatal hit doesn't add its own 2.
            Battle.m_PlayerSpecialSkill.m_Vimra = 0;
            foe.Damage(power, ship, None, null, DAMAGE_FONT_TYPE.DamageType);
            return MathF.Round(Battle.m_PlayerSpecialSkill.m_Vimra);
        }
    }

    [Theory]
    [InlineData(Shooter.Lead)]
    [InlineData(Shooter.Wingman)]
    [InlineData(Shooter.Turret)]
    public void Each_kill_scores_once(Shooter shooter) => AssertScoresOnce(shooter);

    [Theory]
    [InlineData(Shooter.Lead)]
    [InlineData(Shooter.Wingman)]
    [InlineData(Shooter.Companion)]
    public void Each_kill_beside_a_companion_scores_once(Shooter shooter)
    {
        TakeCompanionAlong();
        AssertScoresOnce(shooter);
    }

    static void TakeCompanionAlong()
    {
        var data = PLAY_DATA.ins;
        data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
    }

    static void AssertScoresOnce(Shooter shooter)
    {
        var (foe, ship) = BeginAgainst(shooter);
        double before = Battle.mgrUI.status.dirScore;
        // The scores are totals since the start, not gains: 0 after the light hit, 70 after the
        // kill, and still 70 after striking the dead enemy.
        foreach (var (power, score) in new[] { (Harmless, 0), (Deadly, ScoreOfKill), (Deadly, ScoreOfKill) })
        {
            foe.Damage(power, ship, None, null, DAMAGE_FONT_TYPE.DamageType);
            Assert.Equal(before + score, Battle.mgrUI.status.dirScore);
        }
    }

    /// <summary>Begins a fight with an enemy, and returns it with the one who shoots at it.</summary>
    static (Enemy Foe, FieldShip Ship) BeginAgainst(Shooter shooter)
    {
        Begin();
        HoldFire();
        Battle.m_PlayerLeaderData.m_LeaderBuffData = null;
        // Does nothing in battles without a companion.
        Battle.playerFriend.OrNull()?.SetActive(true);
        // The worth of a hit is set on the lead's ship even when another shoots, while the worth
        // of a kill belongs to the enemy.
        Lead.data_ship.vimra_recoveryHit = GaugeOfHit;
        var foe = Foes.Make(0, 300);
        foe.vimra_point = GaugeOfKill;
        foe.score_point = ScoreOfKill;
        return (
            foe,
            shooter switch
            {
                Shooter.Lead => Lead,
                Shooter.Wingman => Battle.list_squad[0]!,
                Shooter.Companion => Battle.playerFriend!,
                _ => SetUp(ThingToAimAt, Lead, distance: 200),
            }
        );
    }

    [Fact]
    public void Enemies_that_leave_with_a_boss_score_too()
    {
        Begin();
        HoldFire();
        // This rig doesn't clear the field by itself, and enemies of the script would add their
        // own points to the sum.
        Battle.mgrEnemy.AllHide(true);
        Enemy great = Foes.Make(0, 400, "Garland"),
            guest = Foes.Make(60, 300);
        great.score_point = 1000;
        guest.score_point = ScoreOfKill;
        double before = Battle.mgrUI.status.dirScore;
        // The id names the one to spare: the boss stays and its 1000 points are not added, while
        // the guest's 70 count at once, before it has left.
        Battle.mgrEnemy.AllHideAddScore(great.ENEMY_ID);
        Assert.Equal(before + ScoreOfKill, Battle.mgrUI.status.dirScore);
        Until(() => !guest.IsShown, "It stays.", 5);
        Assert.True(great.IsShown);
    }
}
