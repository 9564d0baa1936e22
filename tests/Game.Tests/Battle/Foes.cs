using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Enemies that a test puts into the field of a battle.</summary>
static class Foes
{
    /// <summary>An enemy that hangs in the field, far too strong to fall.</summary>
    public static Enemy Make(float x, float z, string model = "Mite") => Make(x, z, it => it.model == model);

    /// <summary>Brings three such enemies side by side, before the lead.</summary>
    public static void MakeThree()
    {
        for (int i = -1; i <= 1; i++)
            Make(40 * i, 300);
    }

    /// <summary>Makes such an enemy from the first row that fits.</summary>
    public static Enemy Make(float x, float z, Func<ENEMY_DATA, bool> kind)
    {
        var row = PLAY_DATA.ins.groupEnemy.Values.First(kind);
        var enemy = PlayManager.ins.mgrEnemy.GetEnemy(row.model)!;
        enemy.Show(row, new SHOW_ENEMY_DATA(), false);
        enemy.actType = Enemy.ACT.BATTLE;
        enemy.is_damage_doing = true;
        enemy.is_target_doing = true;
        enemy.is_intro = false;
        // The enemy has already grown to its full size, as if it had come out of the distance.
        Tween.Cancel(enemy.shipModel!.tran);
        enemy.shipModel.tran.LocalScale = Vector3.One;
        enemy.tran.Position = new Vector3(x, 0, z);
        enemy.data.shield = 0;
        enemy.data.hp = 1e6f;
        enemy.data.hpmax = 1e6f;
        return enemy;
    }
}
