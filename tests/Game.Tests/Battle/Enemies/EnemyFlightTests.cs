using Vimra.Engine;
namespace Vimra.Game.Tests;

public sealed class EnemyFlightTests : BattleRig
{
    [Fact]
    public void Try()
    {
        Open();
        Battle.is_Pause = true;
        Battle.is_play = true;
        Battle.mgrWave.cur = 0;
        Battle.mgrEnemy.InitDefault();
        var out_ = new System.Text.StringBuilder();
        int i = 0;
        foreach (int kind in new[] { 1, 2, 3, 6, 22, 23, 24, 41, 43 })
        {
            var row = PLAY_DATA.ins.groupEnemy[kind * 100 + 3];
            var enemy = Battle.mgrEnemy.GetEnemy(row.model)!;
            enemy.Show(row, new SHOW_ENEMY_DATA { enemy_index = row.id, enemy_show_delay = 0.5f, enemy_dir_x = 20 * i++, intro_index = 1 + i % 4, id = i }, false);
        }
        for (int s = 0; s < 60; s++)
        {
            foreach (var it in Battle.mgrEnemy.list)
                if (it.IsShown)
                    out_.AppendLine($"{s} {it.Name} {it.actType} {it.tran.Position:F0} body {it.tranBody.Euler:F0} hp {it.data.hp} speed {it.data.move_speed:F0} point {it.act_index} body {it.IsOnField} size {it.widthCol} {it.tranBody.LocalScale.X}");
            for (int f = 0; f < 60; f++)
            {
                foreach (var it in Battle.mgrEnemy.list.ToArray())
                    if (it.IsShown)
                        it.UpdateEnemy();
                Step(1);
            }
        }
        File.WriteAllText("/tmp/l3_fly.txt", out_.ToString());
    }
}
