/*
 * Fires single actions of enemy rules and checks their effect on the enemy or the battle. The
 * table holds the arguments and a test of the effect for each action, and its keys are the cases
 * of the theory, so a new entry is a new case. AssertDoes brings an enemy, makes sure that the
 * effect is not there yet, fires the action once through Act and waits for the effect. Actions
 * whose arguments or setup don't fit the table have tests of their own.
 */
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>What enemies do when one of their rules holds.</summary>
public sealed class EnemyActionTests : EnemyRuleTest
{
    // Skills of enemies, and a buff that they give themselves.
    const int Volley = 8201;
    const int OtherGun = 8041;
    const int Buff = 2022;

    /// <summary>
    /// Value and More become ActValue and ActValue2. IsDone must be false before the action and
    /// true soon after it. Units differ by action: 70 for ForciblyHpDown leaves 0.7 of the hull,
    /// LoopPointSet counts from 1, so 1 and 6 give 0 and 5, and 3000 for AICallTimeChange puts the
    /// next call more than 1.5 past the clock.
    /// </summary>
    static readonly Dictionary<ACTION, (int Value, int More, Func<Enemy, bool> IsDone)> actions = new()
    {
        [ACTION.ActionSkill] = (Volley, 0, HasShot),
        [ACTION.BossWeapon] = (1, 0, HasShot),
        [ACTION.NormalSkillChange] = (OtherGun, 0, static me => me.shotData[0].data?.id == OtherGun),
        [ACTION.AttackModeChange] = (0, 0, static me => !me.is_attack_doing),
        [ACTION.TargetingHide] = (0, 0, static me => !Battle.mgrEnemy.CheckEnemy(me)),
        [ACTION.ForciblyHpDown] = (70, 0, static me => MathF.Abs(me.data.hp / me.data.hpmax - 0.7f) < 0.001f),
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

    /// <summary>
    /// The value 1 hides the enemy, while the 0 in the table leaves it visible in OUTTRO.
    /// </summary>
    [Fact]
    public void An_enemy_can_leave_at_once() => AssertDoes(ACTION.OuttroChange, 1, 0, static me => !me.IsShown);

    [Fact]
    public void An_enemy_can_call_another() =>
        AssertDoes(ACTION.CreateEnemy, RowOf("Mite").id, 0, static _ => Battle.mgrEnemy.GetEnemyCount() == 2);

    [Fact]
    public void An_enemy_can_call_as_many_again_as_are_left_of_those_that_it_has_called()
    {
        const int Caller = 7001,
            // It begins with words.
            Chimes = 11105;
        // Three came and one was destroyed, so two are left and two more must come, beside the
        // enemy that calls.
        Battle.m_SummonChildDestroyList[Caller] = (Came: 3, Destroyed: 1);
        AssertDoes(ACTION.SummonEnemyRemain, Caller, Chimes, static _ => Battle.mgrEnemy.GetEnemyCount() == 1 + 2);
    }

    static void AssertDoes(ACTION code, int value, int more, Func<Enemy, bool> isDone)
    {
        var row = RowOf("Mite");
        row.is_attack = true;
        // Without a normal skill the enemy doesn't shoot by itself, so a shot seen later comes
        // from the action.
        row.normal_skill = 0;
        row.AICallTime = 1;
        var me = Bring(row);
        Until(() => me.actType == Enemy.ACT.BATTLE, "It doesn't come.");
        // An effect that is there from the start would let the test pass without the action.
        Assert.False(isDone(me), "It is done already.");
        Act(me, code, value, more);
        // With the rules gone, nothing but the action just fired can bring about the effect or
        // undo it.
        me.data_enemy!.AI = [];
        Until(() => isDone(me), "It does nothing.", 3);
    }

    /// <summary>Lets an enemy do something now, whatever its state.</summary>
    static void Act(Enemy me, ACTION code, int value, int more = 0) =>
        Acts(
            me,
            new ENEMY_AI_DATA
            {
                ConditionCode = [CONDITION.None],
                Value = [0],
                Value2 = [0],
                ActionCode = code,
                ActValue = value,
                ActValue2 = more,
            }
        );

    static bool HasShot(Enemy me) => ShotsInSight.Any(it => it.fieldAgent == me);

    [Theory]
    [InlineData("Sloe")]
    [InlineData("Teasel")]
    [InlineData("Atlas")]
    public void An_enemy_that_takes_no_damage_looks_closed(string model)
    {
        var me = Bring(RowOf(model));
        // Closing comes first, so that opening is a real change whatever the state in which the
        // enemy came.
        foreach (bool isOpen in new[] { false, true })
        {
            Act(me, ACTION.AttackDamageChange, isOpen ? 1 : 0);
            Assert.Equal(isOpen, me.is_damage_doing);
            Assert.Equal(isOpen, me.m_isWingOpen);
        }
    }
}
