using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One enemy after the other has to be caught in a ring, which closes around it, locks and lets the lead ship fire.</summary>
public sealed class UIGameEpicEventDark01 : Component
{
    public const string STR_RADIUS = "_Radius";
    public const string STR_COLOR = "_Color";

    public Node obj;

    [Fresh]
    public UIGameEpicEvent epicEvent;
    public UIObject uiCrossHair;
    public UIObject uiSide;
    public Node objLockedOn;
    public Text txtCount;

    /// <summary>The one that is to be caught.</summary>
    public Enemy? enemy;

    // How fast ring and crosshair follow, and how the enemy flies.
    public float speedColor = 5;
    public float speedPosition = 1;
    public float enemyMoveSpeedRate = 4;
    public float rotRate = 0.15f;
    public float rotMax = 45;

    // For each enemy in turn; a short list's first entry holds for the rest.
    public List<int> EnemyIndex = [];
    public List<float> EnemyInSpeed = [];
    public List<float> EnemyOutSpeed = [];
    public List<float> EnemyWidthMax = [];
    public List<float> EnemyWidthMin = [];
    public List<float> EnemyShowTime = [];
    public List<float> EnemyMoveSpeed = [];
    public List<Vector3> EnemyMoveSize = [];
    public List<Vector3> EnemyMovePosition = [];
    public List<float> EnemyShotDelay = [];
    public List<float> EnemyLockDelay = [];
    public List<float> EnemyShotSpeed = [];

    /// <summary>The ring's diameter.</summary>
    public float EventWidth;
    public bool is_target;
    public bool is_lock;
    public bool is_fail;
    public bool is_shot;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void ShowEnemy() { }

    [ToBuild]
    public void UpdateMoveEnemy() { }

    [ToBuild]
    public void UpdateCrossHair() { }

    [ToBuild]
    public void UpdateEvent() { }

    [ToBuild]
    public void ClickShot() { }

    [ToBuild]
    public void SetTimeOut() { }

    [ToBuild]
    public void FinishMove() { }

    [ToBuild]
    public void SetFail() { }

    [ToBuild]
    public bool CheckDestroyEnemy() => default;

    [ToBuild]
    public void CheckIndex(ref int value, int cnt) { }

    /// <summary>Ships fly through it.</summary>
    [ToBuild]
    public bool CheckIsEventEnemy(Enemy value) => default;

    [ToBuild]
    public void RefreshBars() { }
}
