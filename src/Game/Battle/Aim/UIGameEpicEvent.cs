using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The frame of what only great battles ask: its settings, its time and its end. <see cref="UIGameEpicEventLight01"/> and
/// <see cref="UIGameEpicEventDark01"/> are what is played in it.
/// </summary>
public sealed class UIGameEpicEvent : Component
{
    /// <summary>How far lead ships can aim in these stages; -1 for as far as ever.</summary>
    public int EpicOrvelPlayerFireRange;

    /// <summary>Milliseconds that an enemy's aim circle stays.</summary>
    public float EpicOrvelEnemyUiDuration;

    /// <summary>Seconds; -1 for no limit.</summary>
    public float PlayTime = -1;

    // The narrow way: seconds to fire in, how fast it closes and opens, how wide it is.
    public float ShotTime;
    public float InSpeed;
    public float OutSpeed;
    public float WidthMax;
    public float WidthMin;

    // The ring: the enemy that is there, counted from 1, and its values.
    public int EnemyOrder;
    public float EnemyInSpeed;
    public float EnemyOutSpeed;
    public float EnemyWidthMax;
    public float EnemyWidthMin;
    public float EnemyShowTime;
    public float EnemyMoveSpeed;
    public float EnemyLockDelay;
    public float EnemyShotDelay;
    public float EnemyShotSpeed;
    public Vector3 EnemyMoveSize;
    public Vector3 EnemyMovePosition;

    /// <summary>Seconds since <see cref="startTime"/>.</summary>
    public float PLAY_SEC;
    public Node obj;
    public Node objEventUI;
    public UIGameEpicEventLight01 light01;
    public UIGameEpicEventDark01 dark01;
    public Group group;
    public ButtonObject btnShot;

    /// <summary>What is being played.</summary>
    public WAVE_EPIC_EVENT_DATA? data;

    /// <summary>Main clock; -1 before.</summary>
    public double startTime = -1;

    // Cut scenes that end it.
    public int CutSceneFail = -1;
    public int CutSceneSuccess;

    /// <summary>It begins when a cut scene has ended.</summary>
    public bool isIntroCutScene;
    public bool isClear;
    public bool isFail;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(WAVE_EPIC_EVENT_DATA value) { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void ShowUI() { }

    /// <summary>In each frame while it is played.</summary>
    [ToBuild]
    public void UpdateUI() { }

    [ToBuild]
    public void PrintTime(Text txt) { }

    [ToBuild]
    public void TouchPress(bool value) { }

    [ToBuild]
    public void ClickShot() { }

    [ToBuild]
    public void GameClear() { }

    /// <summary>True when it has failed and its cut scene ends the battle.</summary>
    [ToBuild]
    public bool CheckCutSceneFail() => default;

    /// <summary>True when a cut scene has just ended that ends the battle.</summary>
    [ToBuild]
    public bool CheckCutSceneEnd() => default;

    [ToBuild]
    public bool CheckEnd() => default;

    [ToBuild]
    public void ShowIntroSceneEnd() { }
}
