using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

// The rules of an enemy. They are checked from time to time, and the first whose conditions all hold acts.
public partial class EnemyAI
{
    /// <summary>Resets the rules for a new life of the object.</summary>
    public void InitAI()
    {
        InitBossWeapon();
        m_AILookTypeState = 0;
        m_IsAniHIde = false;
        targetType = 0;
        var row = data_enemy!;
        is_attack_doing = row.is_attack;
        is_target_doing = row.is_target;
        is_damage_doing = row.is_damage;
        m_AICallTime = row.AICallTime;
        Array.Clear(check_Var);
        SetNextAITime();
    }

    /// <summary>Sets the next check of the rules, m_AICallTime seconds from now.</summary>
    public void SetNextAITime() => ai_next_time = GetTime() + m_AICallTime;

    /// <summary>Ends the rules, and the weapons that still wait.</summary>
    public void ResetAI()
    {
        ai_next_time = -1;
        InitBossWeapon();
    }

    /// <summary>Checks the rules if it is time, and lets the first one act whose conditions all hold.</summary>
    /// <param name="isDeath">Whether the enemy dies. Only the rules for that are checked then.</param>
    /// <param name="is_doing">Whether the rules are checked at once, before their time.</param>
    public void UpdateAI(bool isDeath, bool is_doing)
    {
        if (ai_next_time == -1 && !isDeath || !objBody.IsShown || data_enemy is null)
            return;
        CheckBossWeapon();
        if (!isDeath && !is_doing && ai_next_time >= GetTime())
            return;
        int[] rules = data_enemy.AI;
        if (ai_condition_value.Length < rules.Length)
            ai_condition_value = new int[rules.Length];
        Array.Fill(ai_condition_value, -1);
        ai_action_value = -1;
        for (int i = 0; i < rules.Length && ai_action_value < 0; i++)
            if (PLAY_DATA.ins.dataEnemyAI.dic.TryGetValue(rules[i], out var rule) && Holds(rule, i, isDeath))
            {
                ai_action_value = i;
                Do(rule);
            }
        if (isDeath)
            return;
        if (m_AICallTime > 0)
            SetNextAITime();
        else
            ai_next_time = -1;
    }

    /// <summary>Aims by targetType at a point, or at another ship of the player's side.</summary>
    public void SetTargetType()
    {
        var battle = PlayManager.ins;
        ref var dice = ref PlayManager.Dice;
        switch (targetType)
        {
            case Aims.AroundGun:
                m_Target = null;
                var gun = shipModel!.tranBullet is [var first, ..] ? first : tran;
                vecTarget =
                    gun.Position
                    + new Vector3(dice.Between(-1000, 1000), dice.Between(0, 1000), dice.Between(-1000, 1000));
                break;
            case Aims.NearLead:
                m_Target = null;
                vecTarget =
                    battle.player!.tran.Position + new Vector3(dice.Between(-100, 100), dice.Between(-100, 100), 0);
                break;
            case AtCompanion:
                if (
                    m_Target != null
                    && battle.playerFriend.OrNull() is { IsShown: true, is_intro: false, data.hp: > 0 } friend
                )
                    m_Target = friend;
                break;
            default:
                if (m_Target != null)
                    m_Target = battle.player;
                break;
        }
    }

    /// <summary>
    /// Whether all conditions of a rule hold. Rules that begin with <see cref="CONDITION.Death"/> are for the end, all others for
    /// life.
    /// </summary>
    bool Holds(ENEMY_AI_DATA rule, int index, bool isDeath)
    {
        var codes = rule.ConditionCode;
        if (codes is not [var first, ..] || first == CONDITION.Death != isDeath)
            return false;
        for (int i = 0; i < codes.Length; i++)
            if (
                codes[i] == CONDITION.Death && !isDeath
                || !EnemyConditions.Holds(codes[i], Me, rule.Value[i], rule.Value2[i])
            )
            {
                ai_condition_value[index] = i;
                return false;
            }
        return true;
    }

    /// <summary>This object. Only <see cref="Enemy"/> derives from the class, so the rules can ask and move all of it.</summary>
    Enemy Me => (Enemy)this;

    void Do(ENEMY_AI_DATA rule)
    {
        if (rule.Array_Slot >= 1 && rule.Array_Slot <= check_Var.Length)
            check_Var[rule.Array_Slot - 1] = rule.Array_Variable;
        EnemyActions.Do(rule.ActionCode, Me, rule.ActValue, rule.ActValue2);
    }
}
