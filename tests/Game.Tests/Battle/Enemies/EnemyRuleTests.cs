using System.Numerics;
using static Vimra.Game.ENEMY_AI_DATA_LIST;
using static Vimra.Game.ENEMY_AI_DATA_LIST.CONDITION;

namespace Vimra.Game.Tests;

/// <summary>Rules of the tables by which enemies act.</summary>
public sealed class EnemyRuleTests : EnemyRig
{
    [Fact]
    public void Rules_know_the_enemy_and_its_battle()
    {
        var row = RowOf("Mite");
        var me = Bring(row);
        Step(240);
        me.data.hp = me.data.hpmax * 0.5f;
        me.check_Var[2] = 7;
        Battle.m_GrobalCheckVar[0] = 4;
        Battle.DestroyList["301"] = 3;
        Battle.m_DestroyTotalCount = 5;
        Battle.BreakAwayList["301"] = 2;
        Battle.m_BreakAwayTotalCount = 3;
        Battle.m_CrashTotalCount = 2;
        Lead.data.hp = 40;
        Lead.data.hpmax = 100;
        Lead.data.shield = 60;
        Lead.data.shieldmax = 100;
        me.act_index = 2;
        me.loop_cnt = 1;
        me.tran.Position = Lead.tran.Position with { Z = 200 };
        Battle.mgrWave.wave_start_time = Battle.mgrTime.GetTime() - 10;
        Battle.mgrUI.status.curTime = 50;
        int away = (int)(200 - Lead.tran.Position.Z);
        me.AddBuff(2022, me.data);
        (CONDITION Code, int Value, int More, bool Holds)[] cases =
        [
            (None, 0, 0, true),
            (Rate, 1_000_001, 0, true),
            (Rate, 0, 0, false),
            (MyHPCheckUp, 50, 0, true),
            (MyHPCheckUp, 51, 0, false),
            (MyHPCheckDown, 50, 0, true),
            (MyHPCheckDown, 49, 0, false),
            // The enemy has no shield.
            (MyShieldCheckUp, 0, 0, false),
            (MyShieldCheckDown, 100, 0, false),
            (EnemyCountUp, 1, 0, true),
            (EnemyCountUp, 2, 0, false),
            (EnemyIndexCheck, row.id, 0, false),
            (TargetCheck, 5, 0, true),
            (TargetCheck, 1, 0, false),
            (ArrayVarCheck_3, 7, 0, true),
            (ArrayVarCheck_4, 7, 0, false),
            (GlobalArrayVarCheck_1, 4, 0, true),
            (EnemyDestoryCount, 301, 3, true),
            (EnemyDestoryCount, 301, 4, false),
            (EnemyDestoryCount, 302, 0, false),
            (EnemyDestoryCount, 0, 5, true),
            (MyActTyeCheck, 1, 0, true),
            (MyActTyeCheck, 0, 0, false),
            (IsPartsSlotDestory, 1, 1, true),
            (IsPartsSlotDestory, 1, 0, false),
            (IsMotherCheck, 0, 0, true),
            (StageModeCheck, 0, 0, true),
            (StageModeCheck, 1, 0, false),
            (StageLevelCheck, 1, 0, true),
            (MothershipHpCheckUp, 0, 0, false),
            (UserHPCheckUp, 39, 0, true),
            (UserHPCheckUp, 41, 0, false),
            (UserHPCheckDown, 41, 0, true),
            (UserHPCheckDown, 39, 0, false),
            (UserShieldCheckUp, 59, 0, true),
            (UserShieldCheckUp, 61, 0, false),
            (UserShieldCheckDown, 61, 0, true),
            (UserShieldCheckDown, 59, 0, false),
            (StageTimeCheckUp, 49_000, 0, true),
            (StageTimeCheckUp, 51_000, 0, false),
            (StageTimeCheckDown, 51_000, 0, true),
            (StageTimeCheckDown, 49_000, 0, false),
            (WaveTimeCheckUp, 9_000, 0, true),
            (WaveTimeCheckUp, 11_000, 0, false),
            (WaveTimeCheckDown, 11_000, 0, true),
            (WaveTimeCheckDown, 9_000, 0, false),
            (TargetDistanceCheckUp, away - 1, 0, true),
            (TargetDistanceCheckUp, away + 1, 0, false),
            (TargetDistanceCheckDown, away + 1, 0, true),
            (TargetDistanceCheckDown, away - 1, 0, false),
            (MyZposCheckUp, 199, 0, true),
            (MyZposCheckUp, 201, 0, false),
            (MyZposCheckDown, 201, 0, true),
            (MyZposCheckDown, 199, 0, false),
            // Points of a path are counted from 1 here.
            (MyWayPointCheck, 3, 0, true),
            (MyWayPointCheck, 2, 0, false),
            (MyWayPointNext, 2, 0, true),
            (MyWayPointNext, 3, 0, false),
            (LinkCountCheck, 1, 0, true),
            (LinkCountCheck, 0, 0, false),
            (EnemyMoveEndCount, 301, 2, true),
            (EnemyMoveEndCount, 301, 3, false),
            (EnemyMoveEndCount, 0, 3, true),
            (EnemyMoveEndCount, 0, 4, false),
            (EnemyCollisionCount, 2, 0, true),
            (EnemyCollisionCount, 3, 0, false),
            (MyBuffCheck_TRUE, 2022, 0, true),
            (MyBuffCheck_TRUE, 2021, 0, false),
            (MyBuffCheck_FALSE, 2021, 0, true),
            (MyBuffCheck_FALSE, 2022, 0, false),
            (FriendCheck, 0, 0, false),
            (Death, 0, 0, false),
        ];
        foreach (var it in cases)
            Assert.Equal(
                (it, it.Holds),
                (
                    it,
                    Acts(
                        me,
                        false,
                        new ENEMY_AI_DATA
                        {
                            ConditionCode = [it.Code],
                            Value = [it.Value],
                            Value2 = [it.More],
                        }
                    )
                )
            );
    }

    [Fact]
    public void Each_action_does_what_it_is_called()
    {
        (ACTION Code, int Value, int More, Func<Enemy, bool> IsDone)[] cases =
        [
            (ACTION.ActionSkill, 8201, 0, HasShot),
            (ACTION.BossWeapon, 1, 0, HasShot),
            (ACTION.NormalSkillChange, 8041, 0, static me => me.shotData[0].data?.id == 8041),
            (ACTION.AttackModeChange, 0, 0, static me => !me.is_attack_doing),
            (ACTION.TargetingHide, 0, 0, static me => !Battle.mgrEnemy.CheckEnemy(me)),
            (ACTION.OuttroChange, 0, 0, static me => me is { actType: Enemy.ACT.OUTTRO, IsShown: true }),
            (ACTION.OuttroChange, 1, 0, static me => !me.IsShown),
            (ACTION.MoveSpeedChange, 200, 0, static me => me.battle_speed > 180),
            (ACTION.LoopPointSet, 1, 6, static me => (me.loop_point_start, me.loop_point_end) == (0, 5)),
            (ACTION.MyGiveBuff, 2022, 0, static me => me.BuffCheck(2022)),
            (ACTION.ItemDrop, 3, 0, static _ => Battle.mgrWave.m_ItemList.Count == 1),
            (ACTION.AICallTimeChange, 3000, 0, static me => me.ai_next_time > me.GetTime() + 1.5),
            (ACTION.WaveCall, 11105, 0, static _ => Battle.mgrEnemy.GetEnemyCount() > 1),
            (ACTION.CreateEnemy, RowOf("Mite").id, 0, static _ => Battle.mgrEnemy.GetEnemyCount() == 2),
        ];
        foreach (var it in cases)
        {
            var row = RowOf("Mite");
            row.is_attack = true;
            row.normal_skill = 0;
            row.AICallTime = 1;
            var me = Bring(row);
            Until(() => me.actType == Enemy.ACT.BATTLE, "It doesn't come.");
            Assert.False(it.IsDone(me), $"{it.Code} is done already.");
            Acts(
                me,
                false,
                new ENEMY_AI_DATA
                {
                    ConditionCode = [None],
                    Value = [0],
                    Value2 = [0],
                    ActionCode = it.Code,
                    ActValue = it.Value,
                    ActValue2 = it.More,
                }
            );
            me.data_enemy!.AI = [];
            for (int frame = 0; frame < 180 && !it.IsDone(me); frame++)
                Step();
            Assert.True(it.IsDone(me), $"{it.Code} {it.Value} does nothing.");
            Battle.mgrEnemy.AllHide(true);
            Battle.mgrBullet.SetResult();
        }

        static bool HasShot(Enemy me) =>
            Battle.mgrBullet.tranObjects.GetAllBelow<Bullet>().Any(it => it.IsShown && it.fieldAgent == me);
    }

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
            var now = Battle.mgrBullet.tranObjects.GetAllBelow<Bullet>().Where(static it => it.IsShown).ToHashSet();
            fired.AddRange(now.Except(flying).Select(static it => it.shotData.data!.id));
            flying = now;
        }
        // Each of these begins a pattern, whose other shots have other numbers.
        Assert.Equal([8241, 8501, 8601], fired.Where(static it => it is 8241 or 8501 or 8601));
    }

    /// <summary>The skill of an Ermine, which mends four at a time.</summary>
    [Fact]
    public void Repairs_reach_the_nearest_enemies()
    {
        var hurt = Enumerable.Range(0, 6).Select(static it => Foes.Make(20 * it, 300)).ToArray();
        foreach (var it in hurt)
            it.data.hp = it.data.hpmax / 2;
        hurt[0].SetSkill(8773);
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
        ENEMY_AI_DATA never = Rule(Rate, 0, 1),
            once = Rule(ArrayVarCheck_1, 0, 2),
            always = Rule(MyHPCheckUp, 0, 4);
        once.Array_Slot = 1;
        once.Array_Variable = 9;
        Assert.True(Acts(me, false, never, once, always));
        Assert.Equal(2, Battle.m_GrobalCheckVar[0]);
        Assert.True(Acts(me, false, never, once, always));
        Assert.Equal(6, Battle.m_GrobalCheckVar[0]);
    }

    [Fact]
    public void Weapons_can_be_made_to_check_their_rules_at_once()
    {
        var mother = RowOf("Gorse");
        mother.id = 7001;
        Bring(mother);
        var row = RowOf("Mite");
        row.AICallTime = 60;
        Enemy gun = Bring(
                row,
                new()
                {
                    act_type = ACT_TYPE.EnemyWeapon,
                    mohter_index = 7001,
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
        Hit(me, 1_000_000);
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
            Acts(me, false, rule);
            Assert.Equal((isOpen, isOpen), (me.is_damage_doing, me.m_isWingOpen));
        }
    }

    static ENEMY_AI_DATA Rule(CONDITION code, int value, int adds) =>
        new()
        {
            ConditionCode = [code],
            Value = [value],
            ActionCode = ACTION.GlobalArrayVarAdd_1,
            ActValue = adds,
        };

    static bool Acts(Enemy me, bool isDeath, params ENEMY_AI_DATA[] rules)
    {
        Take(me, rules);
        me.UpdateAI(isDeath, true);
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

    static void Take(Enemy me, params ENEMY_AI_DATA[] rules)
    {
        for (int i = 0; i < rules.Length; i++)
            PLAY_DATA.ins.dataEnemyAI.dic[9000 + i] = rules[i];
        me.data_enemy!.AI = [.. Enumerable.Range(9000, rules.Length)];
        me.SetNextAITime();
    }
}
