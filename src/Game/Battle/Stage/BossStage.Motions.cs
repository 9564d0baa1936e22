using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.MOVE_POINT_DATA;

namespace Vimra.Game;

// How ship and camera move on the way. A point of the route begins motions that take some seconds: the ship rolls, the camera
// turns, and its distance changes.
public sealed partial class BossStage
{
    /// <summary>The motion of the ship's roll.</summary>
    [NotCopied]
    public WavePointEvent eventShip = new();

    /// <summary>The motion of the camera's turn.</summary>
    [NotCopied]
    public WavePointEvent eventCam = new();

    /// <summary>The motion of the camera's distance.</summary>
    [NotCopied]
    public WavePointEvent eventCamZ = new();

    /// <summary>A helper to find out how the ship climbs: it is put to the next point.</summary>
    public Node tranRot01;

    /// <summary>A second helper, which is put to the point after that.</summary>
    public Node tranRot02;

    /// <summary>Lets the ship climb and roll with the route.</summary>
    public void RotationPlayer()
    {
        if (!Battle.is_play && !is_intro || mgr == null || !mgr.HasPath || currentMove >= Route.Count)
            return;
        if (mgr.player.OrNull()?.shipModel.OrNull() is not { } model)
            return;
        var climber = model.LobbyPosition;
        if (model.tranModel.Parent != climber)
        {
            climber.ResetPose();
            model.tranModel.SetParent(climber);
        }
        climber.LocalRotation = Rotations.Blend(climber.LocalRotation, Climb(), Road.moveSpeed * TurnPerUnit);
        if (!eventShip.GoOn(Time.Now))
            return;
        model.tranModel.LocalRotation = Rotations.Blend(eventShip.rot_start, eventShip.rot_end, eventShip.fnum);
        if (IS_CONTROL_LOCK)
            PullToMiddle();
    }

    /// <summary>Begins the motions that a point asks for, as the ship reaches it.</summary>
    void StartMotions(POINT point)
    {
        double now = Time.Now;
        if (Value(point, CAM_MOVE_Z) != 0 || Value(point, SPEED_CAM_Z) != 0)
        {
            eventCamZ.vec_start = Look.LocalPosition;
            eventCamZ.vec_end.Z = Value(point, CAM_MOVE_Z) + mgr.Camera_Z;
            eventCamZ.Begin(now, Seconds(SPEED_CAM_Z));
        }
        if (Value(point, VEC_SHIP_ROT_Z) != 0 || Value(point, SPEED_SHIP_ROT) != 0)
        {
            eventShip.rot_start = Turner.OrNull()?.LocalRotation ?? Quaternion.Identity;
            eventShip.rot_end = Rotations.FromEuler(0, 0, Value(point, VEC_SHIP_ROT_Z));
            eventShip.Begin(now, Seconds(SPEED_SHIP_ROT));
        }
        if (CameraTurn(point) != Vector3.Zero || Value(point, SPEED_CAM_ROT) > 0)
        {
            eventCam.rot_start = Look.LocalRotation;
            eventCam.rot_end = Rotations.FromEuler(base_cam_eul + CameraTurn(point));
            eventCam.Begin(now, Seconds(SPEED_CAM_ROT));
        }
        // A negative time isn't for the camera's turn, but lays the route anew.
        if (Value(point, SPEED_CAM_ROT) < 0)
            Anchor(point, -Value(point, SPEED_CAM_ROT));

        // A faster flight takes less time than the point says.
        float Seconds(int key) => Value(point, key) * UsualSpeed / MathF.Max(1, speed * Road.speed_rate);
    }

    /// <summary>
    /// Lays the route anew around a point. Ship and camera stay where they are seen, and glide back to their places.
    /// </summary>
    void Anchor(POINT point, float seconds)
    {
        if (mgr.player.OrNull()?.shipModel.OrNull() is not { } model)
            return;
        var climber = model.LobbyPosition;
        Look.SetParent(tranStage);
        climber.SetParent(tranStage);
        Road.Straighten();
        tranRotGround.LocalPosition = -point.vec;
        if (currentMove + 1 < Route.Count)
            Road.Face(SetGlobalPos(Route[currentMove + 1]));
        else
            tranGround.LookAt(SetGlobalPos(point));
        Look.SetParent(tranCamera);
        climber.SetParent(model.tran);
        climber.LocalScale = Vector3.One;
        // The model takes over the roll, so that only the position has to glide back.
        var lean = climber.LocalEuler;
        model.tranModel.LocalEuler += new Vector3(0, 0, lean.Z);
        climber.LocalEuler = lean with { Z = 0 };
        Tween.Cancel(climber);
        Tween.Cancel(Look);
        Tween.Move(climber, Vector3.Zero, seconds);
        Tween.Y(Look, 0, seconds);
    }

    /// <summary>The ship's climb from the next point to the one after it. With a target it flies level.</summary>
    Quaternion Climb()
    {
        var point = Route[currentMove];
        if (point.ani.Length > 0 || currentMove + 1 >= Route.Count || mgr.player.m_Target != null)
            return Quaternion.Identity;
        tranRot01.Position = SetGlobalPos(point);
        tranRot02.Position = SetGlobalPos(Route[currentMove + 1]);
        tranRot01.LookAt(tranRot02.Position);
        return Rotations.FromEuler(tranRot01.LocalEuler.X, 0, 0);
    }

    /// <summary>Brings ship and view a little nearer to the middle, while the ship can't be steered.</summary>
    void PullToMiddle()
    {
        var ship = mgr.player;
        float share = Math.Clamp(ship.GetSmoothDeltaTime() * 5, 0, 1);
        ship.dirPosition.X = 0;
        ship.tran.LocalPosition = Vector3.Lerp(ship.tran.LocalPosition, ship.dirPosition, share);
        Look.LocalPosition = Look.LocalPosition with { X = float.Lerp(Look.LocalPosition.X, 0, share) };
    }
}
