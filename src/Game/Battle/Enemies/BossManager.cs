using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Stages in which the squad flies along a path beside a great enemy: the path, the enemy, and what must be destroyed.</summary>
[One]
public partial class BossManager : Component
{
    public Node tranCamLook;
    public BossStage stage;

    [Fresh]
    public Player player;

    [Fresh]
    public Player[] list_player = [];

    [Fresh]
    public Player? playerFriend;

    // -1 for none.
    public int id_point = -1;
    public int id_mission = -1;

    /// <summary>The path.</summary>
    [Fresh]
    public List<POINT> listMove = [];

    /// <summary>The paths of all waves.</summary>
    [Fresh]
    public List<int> listWavePoint = [];

    [Fresh]
    public Enemy? emgBoss;

    [Fresh]
    public WAVE_MISSION_DATA? data;
    public int mission_cnt;

    /// <summary>Rows of enemies that the mission counts.</summary>
    [Fresh]
    public HashSet<int>? dicDestroyWeapon;

    /// <summary>Rows of weapons that act in this phase; null for all.</summary>
    [Fresh]
    public HashSet<int>? dicActiveWeapon;
    public bool is_clear;
    public float Camera_Z = 190;

    /// <summary>What is left of a hull goes on to the next phase.</summary>
    public float nextHp;

    /// <summary>The point at which the mission was fulfilled, while the next wave is still to come; -1 for none.</summary>
    public int delay_point_index = -1;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetChallengeStageChageInit() { }

    [ToBuild]
    public void SetPlayers() { }

    [ToBuild]
    public void SetMission(int value) { }

    [ToBuild]
    public void SetMissionID(int value) { }

    [ToBuild]
    public void SetPoint(int value) { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void SetPlayScene() { }

    [ToBuild]
    public void SetBoss() { }

    [ToBuild]
    public void UpdateBoss(bool is_check_mission) { }

    [ToBuild]
    public void CheckMission() { }

    /// <summary>The flight may leave its path.</summary>
    [ToBuild]
    public bool CheckMissionPoint() => default;

    [ToBuild]
    public int GetLoopIndex() => default;

    [ToBuild]
    public void SetNextWave() { }

    [ToBuild]
    public void MoveNextWave() { }

    [ToBuild]
    public void MoveNextWaveOut() { }

    [ToBuild]
    public void GameClear() { }

    /// <summary>Marks it if the mission counts it.</summary>
    [ToBuild]
    public void CheckEnemyMission(EnemyAI? value) { }

    /// <summary>False for a weapon that has no part in this phase.</summary>
    [ToBuild]
    public bool CheckBossWepon(Enemy? value) => default;

    [ToBuild]
    public bool CheckPointMove() => default;
}
