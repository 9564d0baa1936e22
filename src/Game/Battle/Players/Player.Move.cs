using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// How a ship flies, banks and aims.
public partial class Player
{
    /// <summary>The place that the ship steers to, in the space of the stage.</summary>
    public Vector3 dirPosition;

    /// <summary>Times the seconds of a frame, this is the share of the way to dirPosition that the ship flies in it.</summary>
    public float MoveSpeed = 10;

    /// <summary>The rotation of the guns, which nears that to which they aim: <see cref="rot_aim_dir"/>.</summary>
    public Quaternion rot_aim_cur = Quaternion.Identity;
    public Quaternion rot_aim_dir = Quaternion.Identity;

    /// <summary>The rotation of the leaning body, which nears that of its turn: <see cref="rot_dir"/>.</summary>
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;

    /// <summary>Whether the guns turn to the target.</summary>
    public bool is_target = true;

    /// <summary>The second target of the guns; null for none.</summary>
    [NotCopied]
    public FieldShip? m_TargetSub;

    /// <summary>Half of the width of the lane in which the guns aim. UIAim sets and reads all lanes.</summary>
    public float area_half;

    /// <summary>How much narrower than that half of the lane for skills is.</summary>
    public float area_half_gap1;

    /// <summary>Half of the width of the lane in the middle.</summary>
    public float area_center;

    /// <summary>The left edge of the lane for the guns, at the ship's present place; the right one is max_x.</summary>
    public float min_x;
    public float max_x;

    /// <summary>The left edge of the lane for skills; the right one is max_x2.</summary>
    public float min_x2;
    public float max_x2;

    /// <summary>The left edge of the lane in the middle; the right one is max_x0.</summary>
    public float min_x0;
    public float max_x0;

    /// <summary>The angles to which the ship rolls while the background turns.</summary>
    public Vector3 vecDirRot;

    /// <summary>Whether the ship rolls because the background turns.</summary>
    public bool is_bg_rotation;

    /// <summary>Flies, leans and aims for a frame.</summary>
    public virtual void UpdateMove()
    {
        float passed = GetSmoothDeltaTime();
        if (m_MoveStop || Battle.CheckControlLock())
        {
            TurnGuns(Quaternion.Identity, passed);
            return;
        }
        if (m_CenterMove)
            dirPosition.X = 0;
        beforeX = tran.LocalPosition.X;
        Steer(passed);
        Bank(passed);
        Battle.mgrStage.bgSpace.OrNull()?.RotationPlayer();
        Battle.mgrBoss.stage.RotationPlayer();
        if (data.type == AIR_DATA.PLAYER_TYPE.Player)
        {
            var aim = Aiming;
            m_Target = aim.targetEnemy.OrNull();
            m_TargetSub = aim.targetEnemy2.OrNull();
        }
        if (!is_intro && is_target && !Battle.mgrCam.IsTopViewShot)
            Aim(passed);
        if (IsLead && !data_ship.IsRobot)
            MoveCamera();
    }

    /// <summary>The place across the field beside which the wingmen keep.</summary>
    public float GetLeaderPosX() =>
        m_MoveStop || m_AllStop ? tran.LocalPosition.X
        : m_CenterMove ? 0
        : dirPosition.X;

    /// <summary>Rolls the ship while the background turns to an angle.</summary>
    /// <param name="rotType">The axis of the background's turn: 0 for x, 1 for y, 2 for z.</param>
    public void SetRotationBg(float rot, float time, int rotType)
    {
        if (shipModel == null || Battle.mgrStage.bgSpace == null)
            return;
        var now = Battle.mgrStage.bgSpace.vecDirRot;
        if (rotType == 0)
            vecDirRot.X = now.X < rot ? -Roll : Roll;
        else
            vecDirRot.Z = (rotType == 1 ? now.Y : now.Z) < rot ? Roll : -Roll;
        Node model = shipModel;
        Tween.Cancel(model);
        model.LocalRotation = Quaternion.Identity;
        is_bg_rotation = true;
        Tween
            .Rotate(model, vecDirRot, time * 0.5f, Ease.InOutQuart)
            .Swing(1)
            .Then(this, static it => it.is_bg_rotation = false);
    }

    /// <summary>Shows the crosshair of this ship.</summary>
    public void SetAim() =>
        Battle.mgrUI.uiAimArea.ChangeAim(PLAY_DATA.ins.resShipCrossHairData.NameOf(data_ship.CrossHair));

    // Degrees.
    const float Roll = 45;
    const float MostBank = 90;

    // How fast the ship leans into a turn.
    const float LeanSpeed = 10;

    /// <summary>How far up or down the ship turns to its target, for each unit of the target's depth.</summary>
    const float SteepestAim = 0.02f;

    // Times the seconds of a frame, the share of its way that the camera makes: a half in a sixtieth of a second.
    const float CameraSpeed = 30;

    /// <summary>The factor on the speed of ships that steer themselves across the field. It depends on how they aim.</summary>
    protected static float AutopilotHaste => Option(OP_KEY.AIM_3D_IS) == 0 ? 3 : 1;

    /// <summary>The display that chooses the ship's targets: that of the lead, or a wingman's own one.</summary>
    UIAim Aiming =>
        IsWingman && Option(OP_KEY.IS_SQUAD_AIM) != 0
            ? Battle.mgrUI.uiAimArea.aimSquard[WingIndex % 2]
            : Battle.mgrUI.aim;

    static float Blend(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);

    /// <summary>Flies to dirPosition for a frame.</summary>
    void Steer(float passed)
    {
        float share = MoveSpeed * passed;
        float aside = share;
        // While nobody touches the screen the autopilot steers, at its own speed across the field.
        if (Battle.mgrUI.change.is_obj_visible)
        {
            aside *= data_ship.auto_speed_rate + Option(OP_KEY.AUTO_MOVE_SPEED_PLUS);
            if (dirPosition.X == 0 || IsWingman && Battle.player.OrNull() is { dirPosition.X: 0 })
                aside *= Option(OP_KEY.CENTER_MOVE_SPEED);
            aside *= AutopilotHaste;
        }
        Approach(aside, share);
    }

    /// <summary>
    /// Moves the ship towards dirPosition by a share of the way, with a share of its own for the way across the field.
    /// </summary>
    protected void Approach(float aside, float share)
    {
        aside = Time.CorrectShare(aside);
        share = Time.CorrectShare(share);
        var place = tran.LocalPosition;
        tran.LocalPosition = new Vector3(
            Blend(place.X, dirPosition.X, aside),
            Blend(place.Y, dirPosition.Y, share),
            Blend(place.Z, dirPosition.Z, share)
        );
    }

    /// <summary>
    /// Leans the ship into its turn at once, and rights it slowly. While the background turns, it is only righted.
    /// </summary>
    /// <param name="back">The speed at which the ship is righted; it leans with LeanSpeed.</param>
    protected void Bank(float passed, float back = 1)
    {
        float x = tran.LocalPosition.X;
        // The option counts in ways of a sixtieth of a second.
        float way = MathF.Abs(x - beforeX) / MathF.Max(Time.RealDelta * 60, 0.01f);
        float lean = is_bg_rotation ? 0 : MathF.Min(way * Option(OP_KEY.MOVE_ROT_SPEED), MostBank);
        rot_dir = Rotations.FromEuler(0, 0, x >= dirPosition.X ? lean : -lean);
        rot_cur = Rotations.Blend(rot_cur, rot_dir, passed * (lean < 1 ? back : LeanSpeed));
        tranBody.LocalRotation = rot_cur;
    }

    /// <summary>Turns the guns, and with those of the lead the camera.</summary>
    void Aim(float passed)
    {
        TurnGuns(AimedAt(), passed);
        if (!IsLead || Option(OP_KEY.IS_ROT_CAM) == 0)
            return;
        var eye = Battle.mgrCam.tranRotCamStage;
        eye.LocalRotation = Rotations.Blend(eye.LocalRotation, rot_aim_cur, Option(OP_KEY.ROT_CAM_SPEED) * passed);
        if (Option(OP_KEY.IS_ROT_CAM_Z) == 0)
            eye.LocalEuler = eye.LocalEuler with { Z = 0 };
    }

    /// <summary>
    /// The local rotation of guns that aim at the target, or at where shots without a target go; else straight ahead.
    /// </summary>
    Quaternion AimedAt()
    {
        if (m_CenterMove)
            return Quaternion.Identity;
        if (Option(OP_KEY.IS_ROT) != 0 && m_Target != null && m_Target.objBody.IsShown)
        {
            var target = m_Target.GetTargetPos();
            float most = SteepestAim * MathF.Abs(target.Z);
            return TowardsLocal(target with { Y = Math.Clamp(target.Y, -most, most) });
        }
        if (Option(OP_KEY.AIM_3D_IS) != 0 || IsInLevel)
            return Quaternion.Identity;
        var place = tran.Position;
        Battle.mgrBullet.SetNoneTargetTarget(ref place, this);
        return float.IsNaN(place.X + place.Y + place.Z) ? Quaternion.Identity : TowardsLocal(place);
    }

    /// <summary>Whether a road leads through the place, between walls and over a ground.</summary>
    static bool IsInLevel => Battle.mgrStage.PlaceWithRoad is not null;

    /// <summary>Turns tranAct towards a point and returns its local rotation.</summary>
    Quaternion TowardsLocal(Vector3 point)
    {
        tranAct.LookAt(point);
        return tranAct.LocalRotation;
    }

    /// <summary>Turns the guns some of the way to a local rotation.</summary>
    protected void TurnGuns(Quaternion to, float passed)
    {
        rot_aim_dir = to;
        rot_aim_cur = Rotations.Blend(rot_aim_cur, to, Option(OP_KEY.ROT_SPEED) * passed);
        tranAct.LocalRotation = rot_aim_cur;
    }

    /// <summary>Moves the point that the camera looks at: it follows the lead, over a shorter way of its own.</summary>
    void MoveCamera()
    {
        var control = Battle.mgrCon;
        var view = Battle.mgrCam;
        float flight = control.MAX_FLY_X + view.ADD_MOVE_LENGHT;
        float travel = control.MAX_CAM_X + view.ADD_CAM_MOVE_LENGHT;
        var look = view.tranCamStageLook;
        var place = look.LocalPosition;
        place.X += (tran.LocalPosition.X / flight * travel - place.X) * Time.CorrectShare(CameraSpeed * Time.RealDelta);
        look.LocalPosition = place;
    }
}
