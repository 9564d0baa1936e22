using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.MOVE_POINT_DATA;

namespace Vimra.Game;

/// <summary>
/// The flight around a boss: the stage hangs on a carrier that is moved and turned, so that it flows past a ship which keeps its
/// place. The carrier follows a route, point by point.
/// </summary>
[SceneSingleton]
public sealed partial class BossStage : Component
{
    public enum STAGE_TYPE
    {
        BOSS,
        EPIC,
    }

    /// <summary>The root of the rig.</summary>
    public Node tran;

    /// <summary>The part of the rig that turns about the ship.</summary>
    public Node tranGround;

    /// <summary>The part of the rig that carries the route.</summary>
    public Node tranRotGround;

    /// <summary>The stage itself.</summary>
    public Node tranStage;

    /// <summary>The parent of the point that the camera looks at.</summary>
    [NotCopied]
    public Node? tranCamera;

    public VantorRadialBlur? radialBlur;

    /// <summary>The place of the point that the camera looks at; its z comes from <see cref="BossManager.Camera_Z"/>.</summary>
    public Vector3 vecBaseCamPos = CameraManager.LookPlace;

    /// <summary>The angles of that point, about which the camera turns with it.</summary>
    public Vector3 vecBaseCamRot = CameraManager.LookTurn;

    [NotCopied]
    public BossManager mgr;

    /// <summary>How often the route has been flown to its end.</summary>
    [NotCopied]
    public int Count_Loop;

    /// <summary>The speed of the flight, in units a second. Each point of the route changes it by a factor.</summary>
    public float speed = UsualSpeed;
    public STAGE_TYPE currentType;

    /// <summary>The point at which the flight begins.</summary>
    public int START_POS;

    /// <summary>Whether the ship can't be steered on the way to the present point.</summary>
    [NotCopied]
    public bool IS_CONTROL_LOCK;

    /// <summary>Whether the battle's opening still moves the camera.</summary>
    [NotCopied]
    public bool is_intro;

    /// <summary>The point that is flown to.</summary>
    [NotCopied]
    public int currentMove;

    /// <summary>The camera's angles when the opening had ended. Those of the points add to them.</summary>
    [NotCopied]
    public Vector3 base_cam_eul;

    public void Init()
    {
        mgr = Battle.mgrBoss;
        mgr.player = Battle.player!;
        tranCamera = Look.Parent;
        SetAnimationCam(camBossStage, Battle.mgrCam.camStage);
        SetAnimationCam(camBossBg, Battle.mgrCam.camStageBg);
        speed = UsualSpeed;
        radialBlur.OrNull()?.Enabled = false;
        ResetData();
        InitLevel();
    }

    /// <summary>Resets the rig for the next stage of the league, which begins in the running battle.</summary>
    public void SetChallengeStageChageInit()
    {
        foreach (
            var it in (ReadOnlySpan<Node>)
                [CamEffect, tranLevelShipPivot02, tranLevelShipPivot, tranLevelShip, tranLevelCam]
        )
            it.LocalPosition = Vector3.Zero;
    }

    public void SetSpeed(float value) => speed = value;

    /// <summary>Puts the stage on its carrier, and the ship at the start of the route.</summary>
    public void ShowStage()
    {
        mgr.player.dirPosition = Road.vecCenter;
        tranStage.SetParent(tranRotGround);
        tranStage.LocalScale = Vector3.One;
        tranStage.LocalPosition = Vector3.Zero;
        foreach (var it in (ReadOnlySpan<Component?>)[Battle.mgrIntro.specialAni, Battle.mgrIntro.introAni])
            if (it != null)
            {
                it.Node.SetParent(tran);
                it.Node.ResetPose();
            }
        base_cam_eul = Vector3.Zero;
        ResetLevel(-1, rotInverse: true);
    }

    /// <summary>Flies along the route for a frame. False if there is no route.</summary>
    /// <param name="is_just_play">True while the battle isn't played yet.</param>
    public bool UpdateLevel(bool is_just_play)
    {
        if (Battle.mgrUI.uiresult.obj.IsActive)
            return true;
        if (mgr == null || currentMove >= Route.Count || Route.Count < 2)
            return false;
        if (!is_just_play)
        {
            if (!Battle.is_play)
                return true;
            if (!Battle.mgrEpic.IS_EPIC)
                Battle.mgrUI.uiBoss.Show();
            // The route stands still while a ground without end is flown over.
            else if (!Battle.mgrEpic.UpdateLevel())
                return true;
        }
        if (aniEndTime != -1)
        {
            if (Time.Now >= aniEndTime)
                EndManoeuvre();
            return true;
        }
        var point = Route[currentMove];
        Fly(point);
        if (Battle.is_play && !is_intro)
            LookAlong(point);
        if (Road.IsReached(SetGlobalPos(point), 1 / TurnPerUnit))
        {
            bool goesOn = Reach(point);
            if (!goesOn)
                return true;
        }
        RotationPlayer();
        if (is_intro && !Battle.mgrIntro.is_intro)
        {
            is_intro = false;
            // In the editor, a flight can begin at a point that turns the camera itself.
            base_cam_eul = Battle.IsField ? vecBaseCamRot : Look.Euler;
        }
        return true;
    }

    public int GetCurrentMove() => currentMove;

    /// <summary>Places the route so that the ship is at a point, on its way to the next one.</summary>
    /// <param name="valStartPos">The point; -1 for where the flight begins.</param>
    /// <param name="rotInverse">Whether the ship looks to the next point. Otherwise the route is only turned to this one.</param>
    public void ResetLevel(int valStartPos, bool rotInverse)
    {
        if (Turner.OrNull() is { } ship)
            ship.LocalRotation = Quaternion.Identity;
        vecBaseCamPos.Z = mgr.Camera_Z;
        Tween.Cancel(Look);
        Look.LocalScale = Vector3.One;
        Look.LocalPosition = vecBaseCamPos;
        Look.LocalEuler = vecBaseCamRot;
        ResetData();
        SetControlUnLock();
        Battle.player.OrNull()?.EnableHpWarning();
        currentMove = valStartPos == -1 ? START_POS : valStartPos;
        if (currentMove >= Route.Count)
            return;
        var point = Route[currentMove];
        tranRotGround.LocalPosition = -point.vec;
        bool isLast = currentMove + 1 >= Route.Count;
        if (rotInverse && !isLast)
            Road.Face(SetGlobalPos(Route[currentMove + 1]));
        else
            tranGround.LookAt(SetGlobalPos(point));
        Look.LocalPosition = Look.LocalPosition with { Z = Value(point, CAM_MOVE_Z) + mgr.Camera_Z };
        Look.Euler = CameraTurn(point) + vecBaseCamRot;
        if (Turner.OrNull() is { } turner)
            turner.LocalEuler = new(0, 0, Value(point, VEC_SHIP_ROT_Z));
        if (!isLast)
            currentMove++;
        NextPointBase();
        CallWave();
    }

    /// <summary>Forgets how far the flight has come, and ends all motions.</summary>
    public void ResetData()
    {
        is_intro = true;
        IS_CONTROL_LOCK = false;
        Road.speed_rate = 1;
        Count_Loop = 0;
        aniEndTime = -1;
        eventShip.Stop();
        eventCam.Stop();
        eventCamZ.Stop();
        Road.Straighten();
    }

    /// <summary>Starts the route anew for the next wave around the boss.</summary>
    public void NextWave()
    {
        Road.speed_rate = 1;
        currentMove = 0;
        if (Route.Count > 1)
            NextPointBase();
    }

    /// <summary>Begins the way to <see cref="currentMove"/>.</summary>
    public void NextPoint()
    {
        if (currentMove >= Route.Count)
            return;
        NextPointBase();
        CallWave();
        if (currentMove > 0 && Route[currentMove - 1] is { ani.Length: > 0 } before)
            BeginManoeuvre(before);
    }

    public void SetControlLock()
    {
        IS_CONTROL_LOCK = true;
        Battle.mgrCon.Press(false);
        Battle.mgrUI.status.SetControlLock();
        Battle.mgrBullet.ResetTail();
    }

    public void SetControlUnLock()
    {
        IS_CONTROL_LOCK = false;
        Battle.mgrUI.status.SetControlUnLock();
    }

    /// <summary>Brings the wave that a point calls.</summary>
    /// <param name="value">The number of the wave; 0 for none.</param>
    public void CallWave(int value)
    {
        if (value <= 0)
            return;
        Battle.mgrWave.CreateWaveEnemyIndex(value);
        // The editor plays no scenes, so the ground without end begins at once there.
        if (
            Battle.IsField
            && Battle.mgrWave.GetWave(value) is { } wave
            && wave.enemys.Exists(static it => it.act_type == ACT_TYPE.EpicEvent)
        )
        {
            Battle.mgrEpic.SetLoopBackground(1);
            tranStage.SetParent(tran.Parent);
            tranStage.ResetPose();
        }
    }

    /// <summary>Wins the battle if it ends with the point that is flown to. Returns whether it does.</summary>
    public bool CheckGameEnd()
    {
        if (currentMove < 1 || currentMove >= Route.Count || Value(Route[currentMove], IS_END_GAME) == 0)
            return false;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0);
        return true;
    }

    /// <summary>The speed at which the motions of a point take as many seconds as its row says.</summary>
    const float UsualSpeed = 100;

    /// <summary>The way of a frame if the speed is negative: the flight crawls on, instead of going backwards.</summary>
    const float Crawl = 0.5f;

    /// <summary>The distance from which on the cameras of the rig see.</summary>
    const float NearestSeen = 0.3f;

    /// <summary>The share of the turn to the next point that is made on each unit of the way.</summary>
    const float TurnPerUnit = 0.01f;

    static PlayManager Battle => PlayManager.ins;
    static Node CamEffect => Battle.mgrCam.tranCamEffect;

    Road Road => field ??= new(tran, tranGround, tranRotGround);

    List<POINT> Route => mgr.OrNull()?.listMove ?? [];

    /// <summary>The point that the camera looks at, and about which it turns.</summary>
    static Node Look => BossManager.tranCamLook;

    /// <summary>The node that rolls the ship.</summary>
    Node? Turner => mgr.player.OrNull()?.shipModel.OrNull()?.tranModel;

    static float Value(POINT point, int key) => point.dicData.GetValueOrDefault(key);

    static Vector3 CameraTurn(POINT point) =>
        new(Value(point, VEC_CAM_ROT_X), Value(point, VEC_CAM_ROT_Y), Value(point, VEC_CAM_ROT_Z));

    Vector3 SetGlobalPos(POINT point) => mgr.HasPath ? tranStage.ToWorld(point.vec) : point.vec;

    /// <summary>Lets a camera of the rig see what one of the battle's own cameras sees.</summary>
    static void SetAnimationCam(Camera own, Camera from)
    {
        own.Far = from.Far;
        own.FieldOfView = from.FieldOfView;
        own.Mask = from.Mask;
        own.Near = NearestSeen;
    }

    /// <summary>Calls the wave of the point that is flown to.</summary>
    void CallWave() => CallWave((int)MathF.Round(Value(Route[currentMove], CALL)));

    /// <summary>Takes back all that the last flight has moved in the rig.</summary>
    void InitLevel()
    {
        aniState.OrNull()?.Init();
        tranRotGround.LocalScale = Vector3.One;
        tranGround.LocalRotation = Quaternion.Identity;
        SetDicAniTime();
        objStageCamera.SetActive(false);
    }

    void NextPointBase() => Road.SetOff(Vector3.Distance(Road.vecCenter, SetGlobalPos(Route[currentMove])));

    void Fly(POINT point)
    {
        bool turnsLook = Value(point, IS_ROT_LOCK) != 0;
        var look = Look.LocalPosition;
        if (turnsLook)
            Look.SetParent(tranStage);
        float way = speed * Battle.mgrTime.GetSmoothDeltaTime() * Road.speed_rate;
        var (now, goal) = Road.Fly(tranStage, point.vec, way < 0 ? Crawl : way, point.speed);
        tranGround.Rotation = Rotations.Blend(now, goal, Road.moveSpeed * TurnPerUnit);
        if (turnsLook)
        {
            Look.SetParent(tranCamera);
            Look.LocalPosition = look;
        }
    }

    /// <summary>Lets camera and controls follow the route.</summary>
    void LookAlong(POINT point)
    {
        if (eventCamZ.GoOn(Time.Now))
            Look.LocalPosition = Look.LocalPosition with
            {
                Z = float.Lerp(eventCamZ.vec_start.Z, eventCamZ.vec_end.Z, eventCamZ.fnum),
            };
        bool wantsLock = Value(point, MOVE_POINT_DATA.IS_CONTROL_LOCK) != 0;
        if (wantsLock && !IS_CONTROL_LOCK)
            SetControlLock();
        else if (!wantsLock && IS_CONTROL_LOCK)
            SetControlUnLock();
        if (Battle.mgrEpic.IS_EPIC)
        {
            if (Value(point, MOVE_MAX) is not 0 and var side)
                Battle.mgrCon.MAX_FLY_X = side;
            if (Value(point, MOVE_MAX_CAM) is not 0 and var cameraSide)
                Battle.mgrCon.MAX_CAM_X = cameraSide;
        }
        if (eventCam.GoOn(Time.Now))
            Look.LocalRotation = Rotations.Blend(eventCam.rot_start, eventCam.rot_end, eventCam.fnum);
    }

    /// <summary>
    /// Starts the motions of a point, and the way to the next one. False if another wave begins instead, or the flight anew.
    /// </summary>
    bool Reach(POINT point)
    {
        if (!Battle.IsField)
            CheckGameEnd();
        else if (LeavesAt(point))
        {
            PrintPoint();
            ShowStage();
            return false;
        }
        StartMotions(point);
        PrintPoint();
        if (++currentMove < Route.Count)
        {
            NextPoint();
            return true;
        }
        Count_Loop++;
        currentMove = Route.Count - 1;
        if (!Battle.IsField && mgr.CheckMissionPoint())
        {
            mgr.SetNextWave();
            NextWave();
            return false;
        }
        // The route is flown again, from the point that the mission names.
        currentMove = mgr.GetLoopIndex() is var first && first < Route.Count ? first : 0;
        NextPointBase();
        CallWave();
        return true;
    }

    /// <summary>Whether the stage or its wave ends at a point.</summary>
    bool LeavesAt(POINT point) =>
        currentMove > START_POS
        && (Value(point, IS_END_GAME) != 0 || currentMove == Route.Count - 1 && mgr.CheckMissionPoint());
}
