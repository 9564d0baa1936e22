namespace Vimra.Game.Tests;

/// <summary>Enemies whose rules a test gives them.</summary>
public abstract class EnemyRuleTest : EnemyRig
{
    /// <summary>Gives an enemy rules in place of its own, and tells whether one of them acts now.</summary>
    protected static bool Acts(Enemy me, params ENEMY_AI_DATA[] rules)
    {
        Take(me, rules);
        me.UpdateAI(isDeath: false, is_doing: true);
        return me.ai_action_value >= 0;
    }

    /// <summary>Gives an enemy rules in place of its own.</summary>
    protected static void Take(Enemy me, params ENEMY_AI_DATA[] rules)
    {
        for (int i = 0; i < rules.Length; i++)
            PLAY_DATA.ins.dataEnemyAI.dic[9000 + i] = rules[i];
        me.data_enemy!.AI = [.. Enumerable.Range(9000, rules.Length)];
        me.SetNextAITime();
    }
}
