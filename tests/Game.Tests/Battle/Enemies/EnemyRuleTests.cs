using static Vimra.Game.ENEMY_AI_DATA_LIST;
using static Vimra.Game.ENEMY_AI_DATA_LIST.CONDITION;

namespace Vimra.Game.Tests;

/// <summary>Which of its rules an enemy follows, and when.</summary>
public sealed class EnemyRuleTests : EnemyRuleTest
{
    [Fact]
    public void The_first_rule_that_holds_acts_alone()
    {
        var me = Bring(RowOf("Mite"));
        ENEMY_AI_DATA never = Never(adds: 1),
            once = Rule(ArrayVarCheck_1, 0, adds: 2),
            always = Always(adds: 4);
        // This rule asks whether the enemy's first variable is 0, and its own act sets that to another number.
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
        Take(gun, Always(adds: 1));
        Take(fighter, Always(adds: 1));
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

    /// <summary>A rule that never holds: its chance is 0.</summary>
    static ENEMY_AI_DATA Never(int adds) => Rule(Rate, 0, adds);

    /// <summary>A rule that always holds: it asks for a hull of at least 0 %.</summary>
    static ENEMY_AI_DATA Always(int adds) => Rule(MyHPCheckUp, 0, adds);

    /// <summary>A rule that adds a number to the first variable of the battle.</summary>
    static ENEMY_AI_DATA Rule(CONDITION code, int value, int adds) =>
        new()
        {
            ConditionCode = [code],
            Value = [value],
            ActionCode = ACTION.GlobalArrayVarAdd_1,
            ActValue = adds,
        };
}
