using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The flight around a great enemy: the stage hangs on a carrier that is moved and turned, so that it flows past a ship which keeps its
/// place.
/// </summary>
[One]
public sealed partial class BossStage : Component
{
    public enum STAGE_TYPE
    {
        BOSS,
        EPIC,
    }

    // The rig: the root, what turns, what carries the route, the stage itself, and where the look point returns to.
    public Node tran;
    public Node tranGround;
    public Node tranRotGround;
    public Node tranStage;
    public Node tranCamera;

    [Fresh]
    public Node? tranCamLook;

    [Fresh]
    public Node? objCamLook;

    [Fresh]
    public Node? tranCamEffect;

    [Fresh]
    public Node? tranCam;

    [Fresh]
    public Node? objCam;

    [Fresh]
    public Camera? camStage;

    [Fresh]
    public Camera? camStageBg;
    public Camera camBossStage;
    public Camera camBossBg;
    public Node objStageCamera;

    // What carries camera and ship through a manoeuvre.
    public Node tranLevelCam;
    public Node tranLevelShip;
    public Node objLevelShipPivot;
    public Node tranLevelShipPivot;
    public Node tranLevelShipPivot02;
    public Node tranAni;
    public GameEndAni? aniState;
    public ClipSet? aniconBoss;
    public ClipSet? aniconEpic;

    // Helpers to find out how the ship climbs to the next point.
    public Node tranRot01;
    public Node tranRot02;
    public VantorRadialBlur? radialBlur;

    public Vector3 vecBaseCamPos = new(0, 0, 190);
    public Vector3 vecBaseCamRot = new(15, 0, 0);

    [Fresh]
    public BossManager? mgr;

    [Fresh]
    public WavePointEvent eventPoint = new();

    [Fresh]
    public WavePointEvent eventShip = new();

    [Fresh]
    public WavePointEvent eventCam = new();

    [Fresh]
    public WavePointEvent eventCamZ = new();

    [Fresh]
    public WavePointEvent eventReset = new();

    /// <summary>How often the route has been flown to its end.</summary>
    public int Count_Loop;
    public bool is_loop_end;
    public float speed = 100;
    public STAGE_TYPE currentType;
    public int START_POS;
    public bool IS_CONTROL_LOCK;

    /// <summary>The battle's own opening is still on.</summary>
    public bool is_intro;

    /// <summary>The point that is flown to.</summary>
    public int currentMove;

    /// <summary>When the manoeuvre is over; -1 for none.</summary>
    public double aniEndTime = -1;

    [Fresh]
    public Dictionary<string, float> dicAniLevelTime = [];
    public Vector3 vecCenter = new(0, 0, 70);
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Vector3 base_cam_eul;
    public bool is_set_point;

    /// <summary>The share of the way to the next point.</summary>
    public float rotSpeed;

    /// <summary>How far the route came in this frame.</summary>
    public float moveSpeed;
    public float point_distance;
    public float cur_point_distance;
    public float speed_rate = 1;
    public Vector3 vecModelPos;
    public float resetSpeed = 1.5f;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetChallengeStageChageInit() { }

    [ToBuild]
    public void SetSpeed(float value) { }

    [ToBuild]
    public void ShowStage() { }

    /// <summary>One frame of flight. False without a route.</summary>
    /// <param name="is_just_play">Before the battle is played.</param>
    [ToBuild]
    public bool UpdateLevel(bool is_just_play) => default;

    [ToBuild]
    public int GetCurrentMove() => default;

    [ToBuild]
    public void ResetLevel(int valStartPos, bool rotInverse) { }

    [ToBuild]
    public void ResetData() { }

    [ToBuild]
    public void NextWave() { }

    [ToBuild]
    public void NextPoint() { }

    /// <summary>Lets the ship climb and roll with the route.</summary>
    [ToBuild]
    public void RotationPlayer() { }

    [ToBuild]
    public void SetControlLock() { }

    [ToBuild]
    public void SetControlUnLock() { }

    [ToBuild]
    public void CallWave(int value) { }

    [ToBuild]
    public bool CheckGameEnd() => default;
}
