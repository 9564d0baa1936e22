using Vimra.Engine;

namespace Vimra.Game;

// Enemies that are presented while the battle waits.
public partial class GameEndAni
{
    /// <summary>The enemy that has been presented as the boss: its end is shown too. -1 when there is none.</summary>
    [Fresh]
    public int ShowIntro_BossID = -1;

    /// <summary>The kind of enemy that is being shown from near; -1 when there is none.</summary>
    [Fresh]
    public int ShowZoomEnemyID = -1;

    /// <summary>Somebody wants to speak after the show; 0 when nobody does.</summary>
    [Fresh]
    public int m_EndSpeechId;

    /// <summary>A boss comes.</summary>
    /// <param name="vAni">Its clip, by the table of cut scenes.</param>
    /// <param name="vShip">The ship that its panel names.</param>
    [ToBuild]
    public void ShowBossEnemy(int vAni, int enemyid, int vShip) { }

    /// <summary>The boss that has come goes down.</summary>
    [ToBuild]
    public void ShowHideBossEnemy() { }

    /// <summary>Shows enemies of one kind from near.</summary>
    [ToBuild]
    public void ShowEnemyZoom(int vAni, int enemyid, int vShip, int showcount) { }

    /// <summary>Ends whatever is shown: the battle goes on.</summary>
    [ToBuild]
    public void EndBossEnemy() { }
}
