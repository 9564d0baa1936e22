using System.Numerics;

namespace Vimra.Game;

/// <summary>The tag and the places of enemies.</summary>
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
        if (boss.id_point != -1)
            vVec = boss.stage.tranStage.ToWorld(vVec);
    }
}
