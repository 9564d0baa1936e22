using System.Numerics;

namespace Vimra.Game;

/// <summary>Where and what things are in a battle.</summary>
public static partial class Utility
{
    /// <summary>The tag of what can be hit on an enemy.</summary>
    public const string ENEMY = "Enemy";

    /// <summary>While the squad flies beside a great enemy, places of enemies are counted in the stage that moves.</summary>
    public static void SetLocaltoWorld(ref Vector3 vVec)
    {
        var boss = PlayManager.ins.mgrBoss;
        if (boss.id_point != -1)
            vVec = boss.stage.tranStage.ToWorld(vVec);
    }
}
