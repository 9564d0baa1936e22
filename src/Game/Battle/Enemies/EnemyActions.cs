/*
 * Carries out the action of an enemy's rule once all its conditions hold. EnemyAI.UpdateAI finds
 * the rule, EnemyAI.Do stores the rule's own variable and then calls in here with a code and two
 * whole numbers, which a static table hands to the delegate for that code. What the numbers mean
 * differs from action to action. The action runs inside the check of the rules, so a changed
 * m_AICallTime already sets the time of the next one.
 */
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST.ACTION;

namespace Vimra.Game;

/// <summary>The actions that the rules of enemies can take.</summary>
static class EnemyActions
{
    /// <param name="value">The value in the rule's row; more is the second one.</param>
    public delegate void Act(Enemy me, int value, int more);

    /// <summary>Takes an action. Unknown ones do nothing.</summary>
    public static void Do(ENEMY_AI_DATA_LIST.ACTION code, Enemy me, int value, int more)
    {
        // UpdateAI has already recorded the rule as the one that acted, so a rule with an unknown
        // code still keeps the later rules from their turn in this check.
        if (all.TryGetValue(code, out var act))
            act(me, value, more);
    }

    public static IEnumerable<ENEMY_AI_DATA_LIST.ACTION> Known => all.Keys;

    /// <summary>
    /// Filled before the body of the static constructor runs, which then adds the numbered
    /// variables. Each entry is set by its key, so a second entry for the same code would silently
    /// replace the first.
    /// </summary>
    static readonly Dictionary<ENEMY_AI_DATA_LIST.ACTION, Act> all = new()
    {
        // Fighting
        [ActionSkill] = static (me, value, _) =>
        {
            // An item fires its skill for the ship that takes it.
            if (me.data_enemy!.IsItem)
                Battle.player.OrNull()?.SetSkill(value, Battle.player);
            else
                me.SetSkill(value, null, me.AimType);
        },
        [NormalSkillChange] = static (me, value, _) =>
            me.shotData[0].data = PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(value) ?? me.shotData[0].data,
        [BossWeapon] = static (me, value, _) => me.AddBossWeapon(value),
        [AttackModeChange] = static (me, value, _) => me.is_attack_doing = value == 1,
        [TargetChange] = static (me, value, _) =>
        {
            me.targetType = value;
            // Has to come after the assignment, as SetTargetType switches on targetType. If
            // m_Target is null, a value that means a ship leaves it null.
            me.SetTargetType();
        },
        [TargetingHide] = static (me, value, _) =>
        {
            me.is_target_doing = value == 1;
            if (!me.is_target_doing)
                return;
            // InitAI copies is_target from the row at the start of a life, so this concerns
            // enemies that could not be aimed at from the beginning.
            if (!me.data_enemy!.is_target)
                me.SetMisson();
            me.uiHP.OrNull()?.ShowAimCircle(isAI: true);
        },
        [AttackDamageChange] = static (me, value, _) => me.SetDamageable(value != 0),
        [ForciblyHpDown] = static (me, value, _) => me.LowerTo(value),
        [SelfDeath] = static (me, _, _) => me.Bomb(me, isAI: false),
        [MyGiveBuff] = static (me, value, _) => me.AddBuff(value, me.data),
        [MyDeleteBuff] = static (me, value, _) => me.RemoveBuff(value),

        // Flying
        [OuttroChange] = static (me, value, _) =>
        {
            if (value == 1)
                me.DirectOut();
            else
                me.SetOutro();
        },
        [MoveSpeedChange] = static (me, value, _) => me.far_speed = me.near_speed = me.battle_org_speed = value,
        [DirectionFix] = static (me, value, _) => me.m_AILookTypeState = value,
        [LoopPointSet] = static (me, value, more) =>
        {
            // Rows count points from 1, the path from 0: values 3 and 6 become 2 and 5. A value of
            // 0 becomes -1, which means none.
            me.loop_point_start = value - 1;
            me.loop_point_end = more - 1;
        },
        [LoopPointDelete] = static (me, _, _) =>
        {
            // Leaves the loop for the point after its end, for example 6 if the end is 5. This
            // must happen before loop_point_end is cleared. Without the test, an enemy that has no
            // loop would be sent to point 0.
            if (me.loop_point_end != -1)
                me.ChangePoint(me.loop_point_end + 1);
            me.loop_point_start = -1;
            me.loop_point_end = -1;
        },
        [BattleModeChange] = static (me, value, _) =>
        {
            if (value is 0 or 1)
                me.SetWings(value == 0);
        },
        [AnimationPlay] = static (me, value, _) => me.shipAni?.SetAnimation(value, 0),
        [AnimationPlayHide] = static (me, value, _) => me.LeaveWith(value),
        [AnimationEffect] = static (me, value, _) => me.shipModel!.mother.OrNull()?.ShowAnimationEffect(value),

        // Others
        [CreateEnemy] = static (me, value, _) => Summon(me, value),
        [SummonEnemyRemain] = static (me, value, more) =>
        {
            // Replaces a summoner's children by another group, with as many as are left: if 5 came
            // and 2 were destroyed, 3 is passed on. Nothing happens if none are left or the
            // summoner has no entry.
            if (
                Battle.m_SummonChildDestroyList.TryGetValue(value, out var children)
                && children.Came > children.Destroyed
            )
                Battle.mgrWave.CreateEnemyGroup(more, me, children.Came - children.Destroyed);
        },
        [TransportEnemyDrop] = static (me, value, _) => me.DropBeingTransportedEnemy(value),
        [WaveCall] = static (_, value, _) => Battle.mgrWave.CallAIcallWaveIndex(value),
        [ItemDrop] = static (me, value, _) => PLAY_DATA.ins.dataItemDrop.CreateItem(value, me),

        // The battle
        [ActionSpeech] = static (_, value, _) => Battle.mgrUI.uiShortDialogue.SpeechRequest(value, 0),
        [CallWaring] = static (_, value, _) => Battle.mgrUI.status.wavePrint.Warning(value, ""),
        [AddTime] = static (_, value, _) => Battle.mgrUI.status.MoveEnd(value * 0.001),
        [AICallTimeChange] = static (me, value, _) => me.m_AICallTime = value * 0.001f,
        [BackgroundRotationX] = static (_, value, more) => TurnPlace(value, more, axis: 0),
        [BackgroundRotationY] = static (_, value, more) => TurnPlace(value, more, axis: 1),
        [BackgroundRotationZ] = static (_, value, more) => TurnPlace(value, more, axis: 2),
        [PlayerTargetDistance] = static (_, value, _) => Battle.mgrBullet.SetReach(value),
    };

    static EnemyActions()
    {
        for (int i = 0; i < EnemyAI.Variables; i++)
        {
            // The delegates below keep the variable itself, and a for loop has only one for all
            // its rounds. Without this copy, each of them would use the final value of i, 10.
            int slot = i;
            // Relies on consecutive codes: the action for slot 3 is GlobalArrayVarAdd_1 + 3.
            all[GlobalArrayVarAdd_1 + slot] = (_, value, _) => Battle.m_GrobalCheckVar[slot] += value;
            all[GlobalArrayVarSet_1 + slot] = (_, value, _) => Battle.m_GrobalCheckVar[slot] = value;
        }
    }

    static PlayManager Battle => PlayManager.ins;

    static void Summon(Enemy me, int who)
    {
        if (Battle.mgrWave.CreateEnemy(who, me.tran, ACT_TYPE.EnemyCall).OrNull() is not { } child)
            return;
        child.m_CallAgentId = me.ENEMY_ID;
        // Counts children without a wave row and those whose row has a mohter_index of 0; others
        // are not counted here.
        if (child.show_data is not { mohter_index: not 0 })
            Battle.CountChild(me.ENEMY_ID);
    }

    static void TurnPlace(int angle, int time, int axis)
    {
        // A rule may act again and again, so an angle that vecDirRot already holds for this axis
        // starts no new turn. The time comes in milliseconds: 1500 becomes 1.5 seconds.
        if (Battle.mgrStage.bgSpace.OrNull() is { } place && place.vecDirRot[axis] != angle)
            place.SetRotationBg(angle, time * 0.001f, axis);
    }
}
