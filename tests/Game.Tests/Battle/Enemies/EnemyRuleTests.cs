using System.Numerics;
using static Vimra.Game.ENEMY_AI_DATA_LIST;
using static Vimra.Game.ENEMY_AI_DATA_LIST.CONDITION;

namespace Vimra.Game.Tests;

/// <summary>Rules of the tables by which enemies act.</summary>
public sealed class EnemyRuleTests : EnemyRig
{
    [Fact]
    public void Rules_know_the_hull_of_their_enemy()
    {
        var me = BringReady();
        me.data.hp = me.data.hpmax * 0.5f;
        AssertHolds(me, MyHPCheckUp, 50);
        AssertFails(me, MyHPCheckUp, 51);
        AssertHolds(me, MyHPCheckDown, 50);
        AssertFails(me, MyHPCheckDown, 49);
        // The enemy has no shield.
        AssertFails(me, MyShieldCheckUp, 0);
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
        me.act_index = 2;
        me.loop_cnt = 1;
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
        Battle.DestroyList[$"{Kind}"] = 3;
        Battle.m_DestroyTotalCount = 5;
        AssertHolds(me, EnemyDestoryCount, Kind, 3);
        AssertFails(me, EnemyDestoryCount, Kind, 4);
        AssertFails(me, EnemyDestoryCount, OtherKind, 0);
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
        AssertHolds(me, EnemyCountUp, 1);
        AssertFails(me, EnemyCountUp, 2);
        AssertFails(me, EnemyIndexCheck, me.data_enemy!.id);
        // All other numbers mean the lead.
        AssertHolds(me, TargetCheck, 5);
        AssertFails(me, TargetCheck, EnemyAI.AtCompanion);
        AssertHolds(me, IsPartsSlotDestory, 1, 1);
        AssertFails(me, IsPartsSlotDestory, 1, 0);
        AssertHolds(me, IsMotherCheck, 0);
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
        AssertHolds(me, StageTimeCheckUp, 49_000);
        AssertFails(me, StageTimeCheckUp, 51_000);
        AssertHolds(me, StageTimeCheckDown, 51_000);
        AssertFails(me, StageTimeCheckDown, 49_000);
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
        AssertFails(me, Rate, 0);
    }

    /// <summary>Brings an enemy, and waits until it fights.</summary>
    static Enemy BringReady()
    {
        var me = Bring(RowOf("Mite"));
        Step(240);
        return me;
    }

    static void AssertHolds(Enemy me, CONDITION code, int value, int more = 0) =>
        Assert.True(Holds(me, code, value, more), $"{code} {value} {more} doesn't hold.");

    static void AssertFails(Enemy me, CONDITION code, int value, int more = 0) =>
        Assert.False(Holds(me, code, value, more), $"{code} {value} {more} holds.");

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

    // Skills of enemies, and a buff that they give themselves.
    const int Volley = 8201;
    const int OtherGun = 8041;
    const int Buff = 2022;

    static readonly Dictionary<ACTION, (int Value, int More, Func<Enemy, bool> IsDone)> actions = new()
    {
        [ACTION.ActionSkill] = (Volley, 0, HasShot),
        [ACTION.BossWeapon] = (1, 0, HasShot),
        [ACTION.NormalSkillChange] = (OtherGun, 0, static me => me.shotData[0].data?.id == OtherGun),
        [ACTION.AttackModeChange] = (0, 0, static me => !me.is_attack_doing),
        [ACTION.TargetingHide] = (0, 0, static me => !Battle.mgrEnemy.CheckEnemy(me)),
        [ACTION.OuttroChange] = (0, 0, static me => me is { actType: Enemy.ACT.OUTTRO, IsShown: true }),
        [ACTION.MoveSpeedChange] = (200, 0, static me => me.battle_speed > 180),
        [ACTION.LoopPointSet] = (1, 6, static me => me is { loop_point_start: 0, loop_point_end: 5 }),
        [ACTION.MyGiveBuff] = (Buff, 0, static me => me.BuffCheck(Buff)),
        [ACTION.ItemDrop] = (3, 0, static _ => Battle.mgrWave.m_ItemList.Count == 1),
        [ACTION.AICallTimeChange] = (3000, 0, static me => me.ai_next_time > me.GetTime() + 1.5),
        [ACTION.WaveCall] = (11105, 0, static _ => Battle.mgrEnemy.GetEnemyCount() > 1),
    };

    public static TheoryData<ACTION> Actions => [.. actions.Keys];

    [Theory]
    [MemberData(nameof(Actions))]
    public void An_action_does_what_it_is_called(ACTION code)
    {
        var (value, more, isDone) = actions[code];
        AssertDoes(code, value, more, isDone);
    }

    [Fact]
    public void An_enemy_can_leave_at_once() => AssertDoes(ACTION.OuttroChange, 1, 0, static me => !me.IsShown);

    [Fact]
    public void An_enemy_can_call_another() =>
        AssertDoes(ACTION.CreateEnemy, RowOf("Mite").id, 0, static _ => Battle.mgrEnemy.GetEnemyCount() == 2);

    static void AssertDoes(ACTION code, int value, int more, Func<Enemy, bool> isDone)
    {
        var row = RowOf("Mite");
        row.is_attack = true;
        row.normal_skill = 0;
        row.AICallTime = 1;
        var me = Bring(row);
        Until(() => me.actType == Enemy.ACT.BATTLE, "It doesn't come.");
        Assert.False(isDone(me), "It is done already.");
        Acts(
            me,
            new ENEMY_AI_DATA
            {
                ConditionCode = [None],
                Value = [0],
                Value2 = [0],
                ActionCode = code,
                ActValue = value,
                ActValue2 = more,
            }
        );
        me.data_enemy!.AI = [];
        Until(() => isDone(me), "It does nothing.", 3);
    }

    static bool HasShot(Enemy me) => ShotsInSight.Any(it => it.fieldAgent == me);

    [Fact]
    public void A_set_of_weapons_fires_each_of_its_shots_once()
    {
        var row = RowOf("Mite");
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

    [Fact]
    public void The_first_rule_that_holds_acts_alone()
    {
        var me = Bring(RowOf("Mite"));
        ENEMY_AI_DATA never = Rule(Rate, 0, adds: 1),
            once = Rule(ArrayVarCheck_1, 0, adds: 2),
            always = Rule(MyHPCheckUp, 0, adds: 4);
        // Its own act changes the variable for which this rule asks.
        once.Array_Slot = 1;
        once.Array_Variable = 9;
        Assert.True(Acts(me, never, once, always));
        Assert.Equal(2, Battle.m_GrobalCheckVar[0]);
        Assert.True(Acts(me, never, once, always));
        Assert.Equal(2 + 4, Battle.m_GrobalCheckVar[0]);
    }

    [Fact]
    public void Weapons_can_be_made_to_check_their_rules_at_once()
    {
        BringCarrier();
        var row = RowOf("Mite");
        row.AICallTime = 60;
        Enemy gun = Bring(
                row,
                new()
                {
                    act_type = ACT_TYPE.EnemyWeapon,
                    mohter_index = Carrier,
                    weapon_index = 1,
                }
            ),
            fighter = Bring(row);
        Take(gun, Rule(MyHPCheckUp, 0, 1));
        Take(fighter, Rule(MyHPCheckUp, 0, 1));
        Step(10);
        Assert.Equal(0, Battle.m_GrobalCheckVar[0]);
        Battle.mgrEnemy.UpdateEnemyAIParts();
        Assert.Equal(1, Battle.m_GrobalCheckVar[0]);
    }

    [Fact]
    public void An_enemy_whose_last_rule_destroys_it_counts_once()
    {
        var me = Bring(RowOf("Mite"));
        Take(
            me,
            new ENEMY_AI_DATA { ConditionCode = [Death], ActionCode = ACTION.SelfDeath },
            new ENEMY_AI_DATA { ConditionCode = [Death], ActionCode = ACTION.ForciblyHpDown }
        );
        Destroy(me);
        Assert.Equal(1, Battle.m_DestroyTotalCount);
    }

    [Theory]
    [InlineData("Sloe")]
    [InlineData("Teasel")]
    [InlineData("Atlas")]
    public void An_enemy_that_takes_no_damage_looks_closed(string model)
    {
        var me = Bring(RowOf(model));
        foreach (bool isOpen in new[] { false, true })
        {
            var rule = Rule(MyHPCheckUp, 0, isOpen ? 1 : 0);
            rule.ActionCode = ACTION.AttackDamageChange;
            Acts(me, rule);
            Assert.Equal(isOpen, me.is_damage_doing);
            Assert.Equal(isOpen, me.m_isWingOpen);
        }
    }

    /// <summary>A rule that adds a number to the first variable of the battle.</summary>
    static ENEMY_AI_DATA Rule(CONDITION code, int value, int adds) =>
        new()
        {
            ConditionCode = [code],
            Value = [value],
            ActionCode = ACTION.GlobalArrayVarAdd_1,
            ActValue = adds,
        };

    /// <summary>Gives an enemy rules in place of its own, and tells whether one of them acts now.</summary>
    static bool Acts(Enemy me, params ENEMY_AI_DATA[] rules)
    {
        Take(me, rules);
        me.UpdateAI(isDeath: false, is_doing: true);
        return me.ai_action_value >= 0;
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
        me.tran.Position +=
            Lead.modelinterface!.GetColTran().Position + ahead - me.modelinterface!.GetColTran().Position;
        me.UpdateBulletShot(me.data, Lead, 0, null);
        Assert.Equal(fires, me.is_possible_shot);
    }

    /// <summary>Gives an enemy rules in place of its own.</summary>
    static void Take(Enemy me, params ENEMY_AI_DATA[] rules)
    {
        for (int i = 0; i < rules.Length; i++)
            PLAY_DATA.ins.dataEnemyAI.dic[9000 + i] = rules[i];
        me.data_enemy!.AI = [.. Enumerable.Range(9000, rules.Length)];
        me.SetNextAITime();
    }
}
