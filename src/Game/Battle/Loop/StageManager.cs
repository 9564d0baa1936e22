using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Sets the stage up: the ships that take part, the map, the music, the missions.</summary>
[One]
public sealed partial class StageManager : Component
{
    /// <summary>How strong the enemies of this battle are.</summary>
    public enum ENEMY_POWER
    {
        UP2,
        UP,
        NORMAL,
        DOWN,
        DOWN2,
    }

    /// <summary>Under it fly the player's ships.</summary>
    public Node tran;

    /// <summary>Under it stands what skills place.</summary>
    public Node m_SkillAndSetupObjectTran;

    [Fresh]
    public BackgroundSpace? bgSpace;

    /// <summary>How far the ground passes in a second.</summary>
    public float flow_speed;
    public int m_MapType;

    [AllowNull]
    public FlowSpeedEffect speedEffect;

    public Node tranObjects;
    public Node tranBullet;
    public Node tranPoint;
    public Node tranAimFuture;

    [AllowNull]
    public Node obj_move_speed;

    /// <summary>How the account's strength compares with what the stage asks for: 1 is far stronger, 5 far weaker.</summary>
    public int LOD;
    public ENEMY_POWER enemy_power = ENEMY_POWER.NORMAL;

    public MAP_DATA? m_MapData;
    public CHALLENGE_LEAGUE_DATA? m_LeagueData;

    /// <summary>The share that a harder league adds to the score.</summary>
    public float m_CallengeLodBonusSocrePer;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetFlowSpeed(int value) { }

    [ToBuild]
    public void ChangeMap(int mapid) { }

    /// <summary>Puts a new ship into the battle.</summary>
    [ToBuild]
    public void InitModel(Player value, int valuePos) { }

    [ToBuild]
    public void UpdateBackground() { }

    public void SetOptionData() { }
}
