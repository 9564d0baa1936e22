/*
 * Checks the fuel display of a league run, the shuttles with new fuel, and the penalty for being
 * late. Each test begins a run and then sets the fields of the status display or calls its
 * methods, instead of playing until they change. Levels that the display shows are set before it
 * is told to draw or to move. Shuttles and dropped fuel are both found in the list of enemies,
 * where a drop is known by its item number.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The fuel of a run in the league, the shuttles that bring more, and the price of being late.</summary>
public sealed class LeagueFuelTests : LeagueRig
{
    /// <summary>The cases give the seconds that are left of 100, and the points that are reached of 200.</summary>
    [Theory]
    [InlineData(100, 0, "100%", 0, "0%")]
    [InlineData(101, 0, "100%", 199, "99%")] // what was filled in last stays a little longer
    [InlineData(37.5f, 112.5f, "38%", 100, "50%")]
    [InlineData(0.2f, 179.64f, "1%", 1, "0%")]
    [InlineData(0, 180, "0%", 10, "5%")]
    public void Fuel_and_shuttle_are_shown_by_figures_and_a_needle(
        float fuel,
        float needle,
        string left,
        float kills,
        string shuttle
    )
    {
        BeginRun();
        var display = Battle.mgrUI.status;
        display.m_ChallengeTimeMax = 100;
        display.m_ChallengeTimeDir = fuel;
        display.m_ChallengeShuttleMax = 200;
        display.m_ChallengeShuttleCount = kills;
        display.SetChallengeTime();
        display.ShuttleGageSet();
        // Fuel is rounded up, so 0.2 of 100 still shows 1%. The shuttle's gauge is rounded down:
        // 199 of 200 are 99.5 percent and show 99%.
        Assert.Equal(left, display.m_ChallengeTimeGageText.Value);
        Assert.Equal(shuttle, display.m_ChallengeShuttleGageText.Value);
        // The needle goes from 0 degrees when full to 180 when empty: 37.5 of 100 gives 180 * (1 -
        // 0.375) = 112.5. More than full stays at 0.
        Assert.Equal(needle, display.m_ChallengeTimeNeedle.Node.LocalEuler.Z, 0.01f);
        Assert.Equal(fuel < 20, display.m_ChallengeTimeNeedle.Color == Color.Named("danger"));
    }

    /// <summary>No fuel is used while more flows in.</summary>
    [Fact]
    public void New_fuel_flows_in_as_quickly_on_slow_screens()
    {
        BeginRun();
        Assert.Equal(SecondsToFlow(UsualFrame), SecondsToFlow(SlowFrame), 0.11);

        static double SecondsToFlow(float frame)
        {
            var display = Battle.mgrUI.status;
            // All three levels go back to 10, so that the second measurement doesn't begin with
            // the fuel of the first.
            display.m_ChallengeTime = display.m_ChallengeTimeDir = display.m_ChallengeTimeGreenDir = 10;
            display.AddChallengeTime(10);
            display.StartChallengeTimeAni();
            return SecondsUntil(() => !display.m_ChallengeTimeAni, frame);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shuttle_comes_with_each_stage_until_its_fuel_is_taken_or_missed(bool isTaken)
    {
        BeginRun();
        var display = Battle.mgrUI.status;
        display.m_ChallengeShuttleCount = display.m_ChallengeShuttleMax;
        display.ShuttleCallCount();
        // The called shuttle is cleared away with the old stage, so the one that is awaited next
        // belongs to the new stage.
        NextStage();
        Until(static () => Shuttles().Any(static it => it.actType == Enemy.ACT.BATTLE), "It doesn't come again.");
        // The copy keeps the loop apart from the list of the battle, which may change while ships
        // are destroyed.
        foreach (var it in Shuttles().ToArray())
            it.DamageBomb(Lead);
        Until(static () => Fuel().Any(), "Nothing falls.");
        // Fuel at the lead's own position is taken, and fuel far behind it is missed. Either way
        // no shuttle may come with the next stage.
        foreach (var it in Fuel())
            it.tran.Position = isTaken ? Lead.tran.Position : new(0, 0, -500);
        Until(static () => !Fuel().Any(), "It stays.");
        NextStage();
        Assert.Empty(Shuttles());

        void NextStage()
        {
            Battle.mgrEnemy.AllHide(true);
            display.ChallengeTimeStart();
        }

        static IEnumerable<Enemy> Shuttles() =>
            Battle.mgrEnemy.list.Where(static it => it.obj.IsActive && it.IsShuttle());

        static IEnumerable<Enemy> Fuel()
        {
            const int Fuel = 5001;
            return Battle.mgrEnemy.list.Where(static it => it is { IsShown: true, idx_item_drop: Fuel });
        }
    }

    [Fact]
    public void A_lead_that_is_late_loses_a_share_of_its_hull_again_and_again()
    {
        BeginRun();
        Pass(2);
        // The enemies' hits would count, too.
        Lead.m_IsInvincible = true;
        // Hull and shield are added up, so it doesn't matter which of them bears the loss.
        float whole = Lead.data.hp + Lead.data.shield;
        Battle.StartClallengePenalty();
        // A second start must not add losses of its own: after 4.2 seconds just two shares may be
        // gone.
        Battle.StartClallengePenalty();
        Pass(4.2);
        // The table keeps thousandths, and the loss is cut to whole points: a value of 50 with
        // 1010 points of hull and shield gives 50.5, so 50 are lost.
        float share = Data.dataSystem.GetValue("ChallengePenalty_DamagePer") * 0.001f,
            lost = MathF.Truncate((Lead.data.hpmax + Lead.data.shieldmax) * share);
        Assert.Equal(whole - 2 * lost, Lead.data.hp + Lead.data.shield, 0);
        Battle.StopClallengePenalty();
        Pass(3);
        Assert.Equal(whole - 2 * lost, Lead.data.hp + Lead.data.shield, 0);
    }
}
