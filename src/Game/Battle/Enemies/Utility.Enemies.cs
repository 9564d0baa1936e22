using System.Numerics;

namespace Vimra.Game;

// The tag and the places of enemies.
public static partial class Utility
{
    /// <summary>The tag of the collision spheres of enemies.</summary>
    public const string ENEMY = "Enemy";

    /// <summary>
    /// Turns the place of an enemy into one in the world. While the squad flies beside a boss, places are relative to the
    /// moving stage.
    /// </summary>
    public static void SetLocaltoWorld(ref Vector3 vVec)
    {
        var boss = PlayManager.ins.mgrBoss;
        if (boss.HasPath)
            vVec = boss.stage.tranStage.ToWorld(vVec);
    }
}
