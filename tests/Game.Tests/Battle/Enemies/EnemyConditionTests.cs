/*
 * Asks single conditions of enemy rules against a state that each test writes straight into the
 * enemy, the lead or the battle. AssertHolds and AssertFails both go through Holds, which wraps
 * one condition in a rule and returns the answer of Acts. BringReady does the stepping beforehand,
 * and no time passes between setting a value and asking about it, so the numbers are still those
 * that were written. Most limits are tried on both sides, which pins down the unit as well as the
 * direction.
 */
using static Vimra.Game.ENEMY_AI_DATA_LIST;
using static Vimra.Game.ENEMY_AI_DATA_LIST.CONDITION;

namespace Vimra.Game.Tests;

/// <summary>The conditions in the rules of enemies: what they ask for, and in which units.</summary>
public sealed class EnemyConditionTests : EnemyRuleTest
{
    [Fact]
    public void Rules_know_the_hull_of_their_enemy()
    {
        var me = BringReady();
        // Half the hull is 50 in the rules. Both directions include the limit itself: 50 holds for
        // each, 51 fails upwards and 49 fails downwards.
        me.data.hp = me.data.hpmax * 0.5f;
        AssertHolds(me, MyHPCheckUp, 50);
        AssertFails(me, MyHPCheckUp, 51);
        AssertHolds(me, MyHPCheckDown, 50);
        AssertFails(me, MyHPCheckDown, 49);
        // The enemy has no shield.
        AssertFails(me, MyShieldCheckUp, 0);
        // Limits of 0 upwards and 100 downwards would suit any share of a shield, so both failing
        // shows that a missing shield is not read as an empty one.
        AssertFails(me, MyShieldCheckDown, 100);
    }

    [Fact]
    public void Rules_know_what_their_enemy_does()
    {
        var me = BringReady();
        // Rules number the acts in a way of their own.
        const int Arrives = 0,
            Fights = 1;
        AssertHolds(me, MyActTyeCheck, Fights);
        AssertFails(me, MyActTyeCheck, Arrives);
        const int Buff = 2022,
            OtherBuff = 2021;
        // The two buff conditions mirror each other: the buff given here satisfies TRUE, the one
        // not given satisfies FALSE.
        me.AddBuff(Buff, me.data);
        AssertHolds(me, MyBuffCheck_TRUE, Buff);
        AssertFails(me, MyBuffCheck_TRUE, OtherBuff);
        AssertHolds(me, MyBuffCheck_FALSE, OtherBuff);
        AssertFails(me, MyBuffCheck_FALSE, Buff);
        AssertFails(me, Death, 0);
    }

    [Fact]
    public void Rules_know_how_far_their_enemy_has_come()
    {
        var me = BringReady();
        // The index counts from 0, so 2 is point 3 for MyWayPointCheck, while MyWayPointNext
        // answers to 2.
        me.act_index = 2;
        me.loop_cnt = 1;
        // X and Y are those of the lead, so the distance between the two is just the difference in
        // Z.
        me.tran.Position = Lead.tran.Position with { Z = 200 };
        // Points of a path are counted from 1 here.
        AssertHolds(me, MyWayPointCheck, 3);
        AssertFails(me, MyWayPointCheck, 2);
        AssertHolds(me, MyWayPointNext, 2);
        AssertFails(me, MyWayPointNext, 3);
        AssertHolds(me, LinkCountCheck, 1);
        AssertFails(me, LinkCountCheck, 0);
        AssertHolds(me, MyZposCheckUp, 199);
        AssertFails(me, MyZposCheckUp, 201);
        AssertHolds(me, MyZposCheckDown, 201);
        AssertFails(me, MyZposCheckDown, 199);
        // The cast drops the fraction, so limits one off on either side stay clear of it: a
        // distance of 195.6 gives 195, and is above 194 and below 196.
        int away = (int)(200 - Lead.tran.Position.Z);
        AssertHolds(me, TargetDistanceCheckUp, away - 1);
        AssertFails(me, TargetDistanceCheckUp, away + 1);
        AssertHolds(me, TargetDistanceCheckDown, away + 1);
        AssertFails(me, TargetDistanceCheckDown, away - 1);
    }

    [Fact]
    public void Rules_know_the_variables_of_their_enemy_and_of_the_battle()
    {
        var me = BringReady();
        // The conditions are numbered from 1 and the array from 0, so index 2 answers to
        // ArrayVarCheck_3 and the global index 0 to GlobalArrayVarCheck_1.
        me.check_Var[2] = 7;
        Battle.m_GrobalCheckVar[0] = 4;
        AssertHolds(me, ArrayVarCheck_3, 7);
        AssertFails(me, ArrayVarCheck_4, 7);
        AssertHolds(me, GlobalArrayVarCheck_1, 4);
    }

    [Fact]
    public void Rules_know_the_hull_and_the_shield_of_the_lead()
    {
        var me = BringReady();
        // With both maxima at 100, the hull of 40 and the shield of 60 are also their percentages.
        // The limits lie one to each side.
        Lead.data.hp = 40;
        Lead.data.hpmax = 100;
        Lead.data.shield = 60;
        Lead.data.shieldmax = 100;
        AssertHolds(me, UserHPCheckUp, 39);
        AssertFails(me, UserHPCheckUp, 41);
        AssertHolds(me, UserHPCheckDown, 41);
        AssertFails(me, UserHPCheckDown, 39);
        AssertHolds(me, UserShieldCheckUp, 59);
        AssertFails(me, UserShieldCheckUp, 61);
        AssertHolds(me, UserShieldCheckDown, 61);
        AssertFails(me, UserShieldCheckDown, 59);
    }

    [Fact]
    public void Rules_know_how_many_enemies_have_fallen_escaped_or_been_rammed()
    {
        const int Kind = 301,
            OtherKind = 302,
            Any = 0;
        var me = BringReady();
        // The lists are keyed by the id as text. The total is set apart from them and to another
        // number, which shows where a condition reads.
        Battle.DestroyList[$"{Kind}"] = 3;
        Battle.m_DestroyTotalCount = 5;
        AssertHolds(me, EnemyDestoryCount, Kind, 3);
        AssertFails(me, EnemyDestoryCount, Kind, 4);
        // A kind that is not in the list fails even when a count of 0 is asked for.
        AssertFails(me, EnemyDestoryCount, OtherKind, 0);
        // Kind 0 reads the total of 5, not the 3 in the list.
        AssertHolds(me, EnemyDestoryCount, Any, 5);
        Battle.BreakAwayList[$"{Kind}"] = 2;
        Battle.m_BreakAwayTotalCount = 3;
        AssertHolds(me, EnemyMoveEndCount, Kind, 2);
        AssertFails(me, EnemyMoveEndCount, Kind, 3);
        AssertHolds(me, EnemyMoveEndCount, Any, 3);
        AssertFails(me, EnemyMoveEndCount, Any, 4);
        Battle.m_CrashTotalCount = 2;
        AssertHolds(me, EnemyCollisionCount, 2);
        AssertFails(me, EnemyCollisionCount, 3);
    }

    [Fact]
    public void Rules_know_who_else_is_in_the_field()
    {
        var me = BringReady();
        // The enemy counts itself, so alone in the field it makes 1.
        AssertHolds(me, EnemyCountUp, 1);
        AssertFails(me, EnemyCountUp, 2);
        // Unlike the count, the search by id passes over the enemy that asks.
        AssertFails(me, EnemyIndexCheck, me.data_enemy!.id);
        // All other numbers mean the lead.
        AssertHolds(me, TargetCheck, 5);
        AssertFails(me, TargetCheck, EnemyAI.AtCompanion);
        // For slot 1 of this enemy, the second value 1 holds and 0 fails.
        AssertHolds(me, IsPartsSlotDestory, 1, 1);
        AssertFails(me, IsPartsSlotDestory, 1, 0);
        AssertHolds(me, IsMotherCheck, 0);
        // Without a mother even a limit of 0 fails, though any hull would reach it.
        AssertFails(me, MothershipHpCheckUp, 0);
        AssertFails(me, FriendCheck, 0);
    }

    [Fact]
    public void Rules_know_the_stage_and_its_time()
    {
        var me = BringReady();
        const int Campaign = 0,
            League = 1;
        AssertHolds(me, StageModeCheck, Campaign);
        AssertFails(me, StageModeCheck, League);
        AssertHolds(me, StageLevelCheck, 1);
        // Rules give their times in milliseconds.
        Battle.mgrUI.status.curTime = 50;
        // A clock of 50 seconds is 50,000 in the rule, so the limits lie one second to each side.
        AssertHolds(me, StageTimeCheckUp, 49_000);
        AssertFails(me, StageTimeCheckUp, 51_000);
        AssertHolds(me, StageTimeCheckDown, 51_000);
        AssertFails(me, StageTimeCheckDown, 49_000);
        // The start of a wave is kept as a time of the battle clock, so moving it back by 10 makes
        // the wave 10,000 milliseconds old.
        Battle.mgrWave.wave_start_time = Battle.mgrTime.GetTime() - 10;
        AssertHolds(me, WaveTimeCheckUp, 9_000);
        AssertFails(me, WaveTimeCheckUp, 11_000);
        AssertHolds(me, WaveTimeCheckDown, 11_000);
        AssertFails(me, WaveTimeCheckDown, 9_000);
    }

    [Fact]
    public void Rules_may_hold_always_by_chance_or_never()
    {
        var me = BringReady();
        AssertHolds(me, None, 0);
        // In millionths.
        AssertHolds(me, Rate, 1_000_001);
        // The rates lie at the ends of the scale, one above a full million and 0, so the result
        // doesn't hang on the draw.
        AssertFails(me, Rate, 0);
    }

    /// <summary>Brings an enemy, and waits until it fights.</summary>
    static Enemy BringReady()
    {
        var me = Bring(RowOf("Mite"));
        // A fixed number of steps, not a wait for the act, so anything that makes the arrival
        // longer needs more of them here.
        Step(240);
        return me;
    }

    static void AssertHolds(Enemy me, CONDITION code, int value, int more = 0) =>
        Assert.True(Holds(me, code, value, more), $"{code} {value} {more} doesn't hold.");

    static void AssertFails(Enemy me, CONDITION code, int value, int more = 0) =>
        Assert.False(Holds(me, code, value, more), $"{code} {value} {more} holds.");

    /// <summary>
    /// The three arrays run in parallel, one entry for each condition. No action is given, as only
    /// the answer of Acts matters here.
    /// </summary>
    static bool Holds(Enemy me, CONDITION code, int value, int more) =>
        Acts(
            me,
            new ENEMY_AI_DATA
            {
                ConditionCode = [code],
                Value = [value],
                Value2 = [more],
            }
        );
}
