using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All enemies of a battle: it builds them, keeps them for the next one of their shape, and steps them.</summary>
[One]
public partial class EnemyManager : Component
{
    // Skills that some enemies are proof against.
    public const string GRIVITY = "1";
    public const string VIMRAWAVE = "2";
    public const string EMP = "3";
    public const string VIMRASTASIS = "4";
    public const string HUSHVEIL = "5";

    /// <summary>The model of a part of a large ship that can only be aimed at.</summary>
    public const string MULTIGARGET = "MultiTarget";

    /// <summary>All enemies hang here.</summary>
    public Node tranParent;

    // The lead ship hits what lies within these angles, or at least so far ahead.
    public int PlayerVerticalAttackAngleMax;
    public int PlayerHorizontalAttackAngleMax;
    public int PlayerAttackAngleActiveDistance;

    [Fresh]
    public BossManager mgrBoss;

    /// <summary>All that were ever built, in the order of their frames.</summary>
    [Fresh]
    public List<Enemy> list = [];

    /// <summary>Those that fight now.</summary>
    public int target_enemy_count;

    // Layers that rammings and coloured zones look at.
    public int layer_enemy_crash;
    public int layer_shader_change;

    // In the last frame: somebody, or an item, for whom the wave waits.
    public bool is_active_enemy;
    public bool is_active_item;

    /// <summary>All that were built of a model.</summary>
    [Fresh]
    public Dictionary<string, List<Enemy>> dicEnemy = [];

    // In the last frame: a target in the picture, a target at all, somebody who still waits.
    public bool is_enemy_in_screen;
    public bool is_enemy_target;
    public bool is_enemy_wait;

    /// <summary>Distances at which enemies shoot more often: far, middle, near.</summary>
    public float[] SpeedDegree = new float[3];

    /// <summary>Shares of a large ship's hull at which it warns.</summary>
    public float[] MotherHPrate = new float[3];

    [ToBuild]
    public void InitDefault() { }

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetOptionData() { }

    /// <summary>A free enemy of a model, still hidden; null when there is no such model.</summary>
    [ToBuild]
    public Enemy? GetEnemy(string? value) => default;

    [ToBuild]
    public void SetDefautMat(ShipModel ship, string key) { }

    /// <summary>Another stage begins in the same battle: all objects go.</summary>
    [ToBuild]
    public void CheckClear(List<string> check) { }

    [ToBuild]
    public void NullObjRemove() { }

    [ToBuild]
    public void Reset() { }

    [ToBuild]
    public void UpdateEnemy() { }

    [ToBuild]
    public void UpdateIntro(bool is_check_mission) { }

    [ToBuild]
    public void AllHide(bool isChallenge) { }

    [ToBuild]
    public void AllHideAddScore(int idx_not) { }

    [ToBuild]
    public void AllBomb() { }

    [ToBuild]
    public void SetResult() { }

    [ToBuild]
    public void WaitEnemyHide() { }

    [ToBuild]
    public void ReadeyEnemyStop(int targetEnemy) { }

    [ToBuild]
    public void CheckStageClearMissionTarget() { }

    [ToBuild]
    public void HideAllItem() { }

    [ToBuild]
    public void StartCutScene() { }

    [ToBuild]
    public void EndCutScene() { }

    [ToBuild]
    public void SetShift(Enemy value) { }

    [ToBuild]
    public void CheckMissionShips(StageManager.StageClearMission data) { }

    [ToBuild]
    public int GetEnemyCount() => default;

    [ToBuild]
    public bool IsCheckEnemyId(int id, Enemy? enemy) => default;
}
