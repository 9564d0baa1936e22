using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Places that are flown through along a road: the world moves and turns so that the next point comes straight ahead.
public partial class BackgroundSpace
{
    /// <summary>The point at which a battle begins.</summary>
    public int START_POS;
    public float ROT_SPEED;
    public FieldMapMoves? MAP_MOVES;
    public Node? tranRotGround;
    public Animator? aniLevel;

    // What carries ship and camera through a manoeuvre.
    public Node? tranLevelShip;
    public Node? tranLevelCam;
    public Node? objStageCamera;

    [Fresh]
    public bool IS_CONTROL_LOCK;

    [Fresh]
    public bool is_intro;

    /// <summary>The point that is flown to.</summary>
    [Fresh]
    public int currentMove;

    [Fresh]
    public float CurrentCamZ;

    /// <summary>When the manoeuvre is over; -1 for none.</summary>
    [Fresh]
    public double aniEndTime = -1;

    [Fresh]
    public Dictionary<string, float> dicAniLevelTime = [];

    [Fresh]
    public Node? tranCam;

    [Fresh]
    public Vector3 vecCenter;

    [Fresh]
    public Vector3 base_cam_eul;

    /// <summary>The share of the way to the next point.</summary>
    [Fresh]
    public float rotSpeed;

    /// <summary>How far the world came in this frame.</summary>
    [Fresh]
    public float moveSpeed;

    [Fresh]
    public float point_distance;

    [Fresh]
    public float cur_point_distance;

    [Fresh]
    public float speed_rate = 1;

    /// <summary>False once the road is over.</summary>
    [ToBuild]
    public bool UpdateLevel() => default;

    [ToBuild]
    public void ResetLevel(int valStartPos, bool rotInverse) { }

    [ToBuild]
    public void InitLevel() { }

    [ToBuild]
    public void ReturnPlayerCam() { }

    [ToBuild]
    public void SetControlLock() { }

    [ToBuild]
    public void SetControlUnLock() { }

    [ToBuild]
    public void CallWave(int value) { }

    [ToBuild]
    public void RotationPlayer() { }

    [ToBuild]
    public bool CheckGameEndMove() => default;

    [ToBuild]
    public bool CheckGameEnd() => default;
}
