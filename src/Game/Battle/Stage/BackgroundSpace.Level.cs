using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Places that are flown through along a road: the ship keeps its place, and the world moves and turns so that the next point of
// the road comes straight ahead.
public partial class BackgroundSpace
{
    /// <summary>The point at which a battle begins.</summary>
    public int START_POS;

    /// <summary>The turning speed on the way to points that have none of their own.</summary>
    public float ROT_SPEED;

    /// <summary>The road; null for places without one.</summary>
    public FieldMapMoves? MAP_MOVES;

    /// <summary>The world with the road in it, below <see cref="tranGround"/>, which turns it about the ship.</summary>
    public Node? tranRotGround;

    /// <summary>Plays the manoeuvres: clips that fly ship and camera from one point to the next.</summary>
    public Animator? aniLevel;

    /// <summary>The node that a manoeuvre moves with the ship on it.</summary>
    public Node? tranLevelShip;

    /// <summary>The node that a manoeuvre moves like the camera.</summary>
    public Node? tranLevelCam;

    /// <summary>The cameras that show a manoeuvre, in place of the battle's own one.</summary>
    public Node? objStageCamera;

    /// <summary>Whether the ship can't be steered on the way to the present point.</summary>
    [NotCopied]
    public bool IS_CONTROL_LOCK;

    /// <summary>Whether the battle's opening still moves the camera.</summary>
    [NotCopied]
    public bool is_intro;

    /// <summary>The point that is flown to.</summary>
    [NotCopied]
    public int currentMove;

    /// <summary>The <see cref="FieldMapMove.CAM_MOVE_Z"/> of the last point, from which the camera moves on.</summary>
    [NotCopied]
    public float CurrentCamZ;

    /// <summary>The moment at which the manoeuvre is over; -1 while there is none.</summary>
    [NotCopied]
    public double aniEndTime = -1;

    /// <summary>The camera's angles when the opening had ended. Those of the points add to them.</summary>
    [NotCopied]
    public Vector3 base_cam_eul;

    /// <summary>Whether the ship has halted at the last point, where it stays until the fight is over.</summary>
    public bool HasHalted => mapType == MAP_TYPE.LEVEL && PassedPoint.OrNull() is { IS_END_MOVE: true };

    /// <summary>Flies along the road for a frame. False once the road is over, so that the ground flows on by itself.</summary>
    public bool UpdateLevel()
    {
        if (Battle.mgrEpic.IS_EPIC || IsInterrupted)
            return true;
        if (HasHalted || Battle.mgrUI.uiresult.obj.IsActive)
            return true;
        if (currentMove >= Points.Length)
            return false;
        if (aniEndTime != -1)
        {
            if (Time.Now >= aniEndTime)
            {
                EndManoeuvre();
                WinAtEnd();
            }
            return true;
        }
        var point = Points[currentMove];
        Fly(point);
        if (Battle.is_play && !is_intro)
            LookAlong(point);
        // With LOCK the ship doesn't turn towards the point, and may pass it at any distance.
        float near = point.ROTATION_TYPE == FieldMapMove.ROT_SPPED_TYPE.LOCK ? float.MaxValue : Road.moveSpeed;
        if (Road.IsReached(point.tran.Position, near))
            Reach(point);
        WinAtEnd();
        if (is_intro && !Battle.mgrIntro.is_intro)
        {
            is_intro = false;
            rot_cam_cur = Look.Rotation;
            base_cam_eul = Look.Euler;
        }
        return true;
    }

    /// <summary>Places the world so that the ship is at a point, on its way to the next one.</summary>
    /// <param name="valStartPos">The point; -1 for where a battle begins.</param>
    /// <param name="rotInverse">Whether the ship looks to the next point. Otherwise the world is only turned to this one.</param>
    public void ResetLevel(int valStartPos, bool rotInverse)
    {
        is_intro = true;
        MAP_MOVES!.InitPlay(ROT_SPEED);
        Road.speed_rate = 1;
        Battle.player.OrNull()?.EnableHpWarning();
        SetControlUnLock();
        rot_player_point = rot_point = Quaternion.Identity;
        is_set_point = false;
        rot_cam_cur = Look.Rotation;
        Road.Straighten();
        currentMove = valStartPos == -1 ? START_POS : valStartPos;
        CurrentCamZ = 0;
        aniEndTime = -1;
        if (currentMove >= Points.Length)
            return;
        var from = Points[currentMove];
        var to = currentMove + 1 < Points.Length ? Points[currentMove + 1] : null;
        tranRotGround!.LocalPosition = -from.tran.LocalPosition;
        if (currentMove != 0)
        {
            if (!rotInverse)
                tranGround!.LookAt(from.tran.Position);
            else if (to != null)
                Road.Face(to.tran.Position);
            CurrentCamZ = from.CAM_MOVE_Z;
            SetCamZ(CurrentCamZ);
        }
        currentMove++;
        if (to == null)
            return;
        Road.SetOff(Vector3.Distance(from.tran.LocalPosition, to.tran.LocalPosition));
        point_start_time = Battle.mgrTime.GetTime();
        CallWave(to.CALL_WAVE_INDEX);
        MAP_MOVES.UpdateLevelTile(currentMove);
    }

    /// <summary>Resets the rig of the road, and gives its cameras the settings of the battle's own one.</summary>
    public void InitLevel()
    {
        if (mapType == MAP_TYPE.LEVEL)
        {
            tranRotGround.OrNull()?.LocalScale = Vector3.One;
            tranGround.OrNull()?.LocalRotation = Quaternion.Identity;
        }
        is_set_point = false;
        rot_point = Quaternion.Identity;
        point_start_time = 0;
        aniEndTime = -1;
        if (Battle.mgrEpic.IS_EPIC)
            return;
        if (aniLevel != null)
            ReturnPlayerCam();
        if (objStageCamera == null)
            return;
        var usual = Battle.mgrCam.camStage;
        foreach (var own in objStageCamera.GetAllBelow<Camera>())
        {
            own.Mask = usual.Mask;
            own.FieldOfView = usual.FieldOfView;
            own.Near = usual.Near;
            own.Far = CAMERA_FAR;
        }
        objStageCamera.SetActive(false);
    }

    /// <summary>Puts ship and camera back in their places at once.</summary>
    public void ReturnPlayerCam()
    {
        ReturnShipAndCamera(keepPlace: false);
        foreach (var it in (ReadOnlySpan<Node>)[Battle.player!.tranBody, StageCamera])
        {
            it.LocalPosition = Vector3.Zero;
            it.LocalRotation = Quaternion.Identity;
        }
        ResetRig();
    }

    /// <summary>Breaks off the manoeuvre after the battle, as the ending moves ship and camera.</summary>
    public void BreakOff()
    {
        if (aniEndTime == -1)
            return;
        aniEndTime = -1;
        ReturnPlayerCam();
        ShowUsualPicture();
    }

    public void SetControlLock()
    {
        IS_CONTROL_LOCK = true;
        Battle.mgrUI.status.SetControlLock();
    }

    public void SetControlUnLock()
    {
        IS_CONTROL_LOCK = false;
        Battle.mgrUI.status.SetControlUnLock();
    }

    /// <summary>Brings the wave that a point calls.</summary>
    /// <param name="value">The number of the wave; -1 for none.</param>
    public void CallWave(int value)
    {
        if (value >= 0)
            Battle.mgrWave.CreateWaveEnemyIndex(value);
    }

    /// <summary>Turns the ship towards the angles of the point that it flies to.</summary>
    public void RotationPlayer()
    {
        if (
            Battle.is_play
            && mapType == MAP_TYPE.LEVEL
            && currentMove < Points.Length
            && !Battle.mgrEpic.IS_EPIC
            && ShipTurner.OrNull() is { } ship
        )
            ship.LocalRotation = Rotations.Blend(
                rot_player_point,
                Rotations.FromEuler(Points[currentMove].VEC_SHIP_ROT),
                Road.rotSpeed
            );
    }

    /// <summary>Whether the battle is won once the ship reaches the point that it flies to.</summary>
    public bool CheckGameEndMove() =>
        currentMove >= 1 && currentMove < Points.Length && Points[currentMove].IS_END_GAME;

    /// <summary>Wins the battle if it ends with the point that is flown to. Returns whether it does.</summary>
    public bool CheckGameEnd()
    {
        if (!CheckGameEndMove())
            return false;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0);
        return true;
    }

    // Seconds in which ship and camera glide back to their places.
    const float Return = 1.5f;

    // The rotations of world, camera and ship when the present turn began.
    Quaternion rot_point = Quaternion.Identity;
    Quaternion rot_cam_cur = Quaternion.Identity;
    Quaternion rot_player_point = Quaternion.Identity;

    /// <summary>
    /// Whether a point has just been passed, so that the next turn begins from the present rotation of the world.
    /// </summary>
    bool is_set_point;

    /// <summary>
    /// When the way to the present point began, by the battle's clock: while the flight is held, the world must not turn on.
    /// </summary>
    double point_start_time;

    Road Road => field ??= new(tran, tranGround!, tranRotGround!);

    FieldMapMove[] Points => MAP_MOVES.OrNull()?.listMove ?? [];

    FieldMapMove? PassedPoint => currentMove >= 1 && currentMove <= Points.Length ? Points[currentMove - 1] : null;

    /// <summary>Whether a film has been broken off and the battle isn't played yet.</summary>
    static bool IsInterrupted =>
        !Battle.is_play
        && Battle.mgrIntro.OrNull() is { m_IsCutSceneCancel: true, introType: IntroManager.INTROY_TYPE.CUTSCENE };

    static Node Look => Battle.mgrCam.tranCamStageLook;
    static Node StageCamera => Battle.mgrCam.camStage;
    static Node? ShipTurner => Battle.player.OrNull()?.shipModel.OrNull()?.tranModel;

    void Fly(FieldMapMove point)
    {
        float speed = Battle.mgrStage.flow_speed * Road.speed_rate;
        var (now, goal) = Road.Fly(point.tran, default, speed * Battle.mgrTime.GetSmoothDeltaTime(), point.speed);
        if (is_set_point)
        {
            rot_point = now;
            is_set_point = false;
        }
        if (point.ROTATION_TYPE == FieldMapMove.ROT_SPPED_TYPE.LOCK)
            return;
        float share = (float)((Battle.mgrTime.GetTime() - point_start_time) * speed / Road.point_distance);
        tranGround!.Rotation = Rotations.Blend(rot_point, goal, share);
    }

    void WinAtEnd()
    {
        if (currentMove >= Points.Length || PassedPoint.OrNull() is { IS_END_GAME: true })
            Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0);
    }

    /// <summary>Lets camera and controls follow the road.</summary>
    void LookAlong(FieldMapMove point)
    {
        SetCamZ(CurrentCamZ + (point.CAM_MOVE_Z - CurrentCamZ) * Road.rotSpeed);
        if (point.IS_CONTROL_LOCK && !IS_CONTROL_LOCK)
            TakeControls();
        else if (!point.IS_CONTROL_LOCK && IS_CONTROL_LOCK)
            SetControlUnLock();
        if (point.MOVE_MAX != 0)
            Battle.mgrCon.MAX_FLY_X = point.MOVE_MAX;
        if (point.MOVE_CAM_MAX != 0)
            Battle.mgrCon.MAX_CAM_X = point.MOVE_CAM_MAX;
        if (IS_CONTROL_LOCK)
            RotationPlayer();
        Look.Rotation = Rotations.Blend(
            rot_cam_cur,
            Rotations.FromEuler(base_cam_eul + point.VEC_CAM_ROT),
            Road.rotSpeed
        );
    }

    void Reach(FieldMapMove point)
    {
        // Before the battle is played, the opening moves the camera, which then goes on from there.
        if (Battle.is_play)
            SetCamZ(CurrentCamZ = point.CAM_MOVE_Z);
        rot_player_point = ShipTurner.OrNull()?.LocalRotation ?? Quaternion.Identity;
        rot_cam_cur = Look.Rotation;
        PrintPoint();
        currentMove++;
        MAP_MOVES!.UpdateLevelTile(currentMove);
        if (currentMove >= Points.Length)
            return;
        var next = Points[currentMove];
        Road.SetOff(Vector3.Distance(point.tran.Position, next.tran.Position));
        is_set_point = true;
        point_start_time = Battle.mgrTime.GetTime();
        CallWave(next.CALL_WAVE_INDEX);
        if (point.CALL_ANI.Length > 0)
            BeginManoeuvre(point);
    }

    /// <summary>
    /// Starts the clip that flies ship and camera to the next point: the one for this ship, or else the one for all ships.
    /// Without a clip the ship simply flies on along the road.
    /// </summary>
    void BeginManoeuvre(FieldMapMove point)
    {
        if (Battle.player.OrNull() is not { } ship)
            return;
        string clip = $"{point.CALL_ANI}_{ship.data_ship.model}";
        if (aniLevel != null && !aniLevel.Has(clip))
            clip = point.CALL_ANI;
        if (aniLevel == null || tranLevelShip == null || tranLevelCam == null || !aniLevel.Has(clip))
        {
            Log.Warning($"{Name} has no manoeuvre {clip}.");
            return;
        }
        ship.DisableHpWarning();
        TakeControls();
        Battle.mgrUI.skillMSG.Cancel();
        Battle.mgrUI.skillMSG.SkillShot();
        ship.tranBody.SetParent(tranLevelShip);
        StageCamera.SetActive(false);
        objStageCamera.OrNull()?.SetActive(true);
        ship.tranBody.LocalPosition = Vector3.Zero;
        ship.tranBody.LocalRotation = Quaternion.Identity;
        aniLevel.Play(clip);
        aniEndTime = Time.Now + aniLevel.LengthOf(clip);
    }

    /// <summary>Locks the controls. Enemies give up and bullets vanish, as the player can't dodge them now.</summary>
    void TakeControls()
    {
        SetControlLock();
        Battle.mgrEnemy.Scatter(isWon: false);
        Battle.mgrBullet.SetResult();
    }

    void EndManoeuvre()
    {
        var body = Battle.player!.tranBody;
        var camera = StageCamera;
        body.SetParent(tranRotGround);
        camera.SetParent(tranLevelCam, keepPlace: false);
        camera.LocalPosition = Vector3.Zero;
        camera.LocalRotation = Quaternion.Identity;
        camera.SetParent(tranRotGround);
        ResetLevel(currentMove, rotInverse: true);
        ReturnShipAndCamera(keepPlace: true);
        Tween.X(body, 0, Return, Ease.InOutCirc);
        Tween.Z(body, 0, Return, Ease.InOutCirc);
        Tween.Rotate(body, Vector3.Zero, Return, Ease.InOutCirc);
        Tween.Move(camera, Vector3.Zero, Return, Ease.InOutCirc);
        Tween.Rotate(camera, Vector3.Zero, Return, Ease.InOutCirc);
        ShowUsualPicture();
        Battle.mgrBullet.SetResult();
    }

    void ShowUsualPicture()
    {
        StageCamera.SetActive(true);
        objStageCamera.OrNull()?.SetActive(false);
    }

    static void ReturnShipAndCamera(bool keepPlace)
    {
        var ship = Battle.player!;
        ship.tranBody.SetParent(ship.tran, keepPlace);
        StageCamera.SetParent(Battle.mgrCam.tranCamEffect, keepPlace);
    }

    void ResetRig()
    {
        tranLevelCam.OrNull()?.LocalPosition = Vector3.Zero;
        tranLevelShip.OrNull()?.LocalPosition = Vector3.Zero;
    }

    /// <param name="value">How far the point that the camera looks at lies beyond its usual place.</param>
    static void SetCamZ(float value) =>
        Look.LocalPosition = Look.LocalPosition with { Z = value + CameraManager.LookPlace.Z };
}
