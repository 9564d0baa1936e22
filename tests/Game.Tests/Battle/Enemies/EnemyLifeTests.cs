using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class EnemyLifeTests : BattleRig
{
    public EnemyLifeTests()
    {
        Open();
        Battle.StartPlay();
        Battle.is_play = true;
        // Neither the waves of the stage nor the squad's guns disturb.
        Battle.mgrWave.cur = 0;
        Battle.mgrEpic.IS_EPIC = true;
        Battle.m_ShipNoramlSkillsStop = true;
    }

    [Fact]
    public void One_that_falls_counts_once_and_serves_again_as_good_as_new()
    {
        var first = Bring(EnemyKindOf("Mite"));
        Step(2);
        Hit(first, 1_000_000);
        Hit(first, 1_000_000);
        first.DamageBomb(Lead);
        Assert.Equal(1, Battle.m_DestroyTotalCount);
        Assert.False(first.IsShown);

        var second = Bring(EnemyKindOf("Mite"));
        Assert.Same(first, second);
        Assert.Equal(second.data_enemy!.hp, second.data.hp);
        Assert.NotNull(second.uiHP);
        Step(240);
        Assert.Equal(Enemy.ACT.BATTLE, second.actType);
    }

    static int EnemyKindOf(string model) => PLAY_DATA.ins.groupEnemy.Values.First(it => it.model == model).id;

    static Enemy Bring(int id, SHOW_ENEMY_DATA? wave = null)
    {
        var row = PLAY_DATA.ins.groupEnemy[id];
        var enemy = Battle.mgrEnemy.GetEnemy(row.model)!;
        enemy.Show(row, wave ?? new SHOW_ENEMY_DATA { enemy_index = id, move_index = 15 }, false);
        return enemy;
    }

    static void Hit(Enemy enemy, float power) =>
        enemy.Damage(power, Lead, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
}
