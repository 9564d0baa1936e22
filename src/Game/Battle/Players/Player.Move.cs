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

    // The lanes in which the ship aims; UIAim sets and reads them. First the half widths: of the lane for the guns, how much
    // narrower the half for skills is, and of the lane in the middle.
    public float area_half;
    public float area_half_gap1;
    public float area_center;

    // The edges of these lanes at the ship's place: for the guns, for skills (2), and in the middle (0).
    public float min_x;
    public float max_x;
    public float min_x2;
    public float max_x2;
    public float min_x0;
    public float max_x0;

    /// <summary>Half of the ship's width.</summary>
    public float m_ShipWidth;

    /// <summary>The angles to which the ship rolls while the background turns.</summary>
    public Vector3 vecDirRot;

    /// <summary>Whether the ship rolls because the background turns.</summary>
    public bool is_bg_rotation;

    /// <summary>Four points at the sides of the ship, for the scan of a landmark, in the ship's space.</summary>
    [NotCopied]
    public readonly Vector3[] m_PointObjects = new Vector3[4];

    /// <summary>The places of m_PointObjects on the canvas.</summary>
    public Vector3[] m_Vec3s = new Vector3[4];

    /// <summary>Flies, leans and aims for a frame.</summary>
    public virtual void UpdateMove()
    {
        float passed = GetSmoothDeltaTime();
        if (m_MoveStop || Play.CheckControlLock())
        {
            TurnGuns(Quaternion.Identity, passed);
            return;
        }
        if (m_CenterMove)
            dirPosition.X = 0;
        beforeX = tran.LocalPosition.X;
        Steer(passed);
        Bank(passed);
        Play.mgrStage.bgSpace.OrNull()?.RotationPlayer();
        Play.mgrBoss.stage.RotationPlayer();
        if (data.type == AIR_DATA.PLAYER_TYPE.Player)
        {
            var aim = Aiming;
            m_Target = aim.targetEnemy.OrNull();
            m_TargetSub = aim.targetEnemy2.OrNull();
        }
        if (!is_intro && is_target && !Play.mgrCam.IsTopViewShot)
            Aim(passed);
        if (IsLead && data_ship.idx_tekko == 0)
            MoveCamera();
    }

    /// <summary>The place across the field beside which the wingmen keep.</summary>
    public float GetLeaderPosX() =>
        m_MoveStop || m_AllStop ? tran.LocalPosition.X
        : m_CenterMove ? 0
        : dirPosition.X;

    /// <summary>Measures the width of the model.</summary>
    public void SetSize() => SetSizeBounds(shipModel!);

    public void SetSizeBounds(ShipModel value) =>
        m_ShipWidth = (value.Look.Model.Max.X - value.Look.Model.Min.X) * 0.5f * value.tranModel.Scale.X;

    /// <summary>Scales the ship to the size that the view and the options ask for.</summary>
    public void SetBodySize(float time)
    {
        var view = Play.mgrCam.m_ShipAdditional;
        float size = data_ship.Size_Type switch
        {
            _ when view is null => 1,
            SHIP_DATA.SHIP_SIZE.ShipSize_VerySmall => view.ShipSize_VerySmall,
            SHIP_DATA.SHIP_SIZE.ShipSize_Small => view.ShipSize_Small,
            SHIP_DATA.SHIP_SIZE.ShipSize_Medium => view.ShipSize_Medium,
            SHIP_DATA.SHIP_SIZE.ShipSize_large => view.ShipSize_large,
            SHIP_DATA.SHIP_SIZE.ShipSize_Extreme => view.ShipSize_Extreme,
            _ => 1,
        };
        Resize(size * DrawnSize, time);
    }

    /// <summary>Scales the ship to the size of its model, for shows with a near camera.</summary>
    public void SetShowSize(float time) => Resize(1, time);

    public void SetOriSize() => tranAct.LocalScale = new Vector3(data_ship.size);

    /// <summary>Rolls the ship while the background turns to an angle.</summary>
    /// <param name="rotType">The axis of the background's turn: 0 for x, 1 for y, 2 for z.</param>
    public void SetRotationBg(float rot, float time, int rotType)
    {
        if (shipModel == null || Play.mgrStage.bgSpace == null)
            return;
        var now = Play.mgrStage.bgSpace.vecDirRot;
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

    /// <summary>
    /// Sets the four points at the ship's sides between which a landmark is scanned: first the inner two, then the outer two.
    /// </summary>
    /// <param name="min">The distance of the inner points, in hundredths of a world unit; max is that of the outer ones.</param>
    public void SetLandMarkPos(float min, float max)
    {
        var right = tran.Right * 0.01f;
        for (int i = 0; i < m_PointObjects.Length; i++)
        {
            float distance = i < 2 ? min : max;
            float side = i % 2 == 0 ? -1 : 1;
            m_PointObjects[i] = tran.ToLocal(tran.Position + right * distance * side);
        }
    }

    /// <summary>The places of m_PointObjects on the canvas; pos gets that of the ship.</summary>
    public Vector3[] GetPosMinMaxSize(ref Vector3 pos)
    {
        var canvas = Play.mgrCon;
        pos = tran.Position;
        canvas.ConvertVecScreen(ref pos);
        for (int i = 0; i < m_Vec3s.Length; i++)
        {
            m_Vec3s[i] = tran.ToWorld(m_PointObjects[i]);
            canvas.ConvertVecScreen(ref m_Vec3s[i]);
        }
        return m_Vec3s;
    }

    /// <summary>Shows the crosshair of this ship.</summary>
    public void SetAim() =>
        Play.mgrUI.uiAimArea.ChangeAim(PLAY_DATA.ins.resShipCrossHairData.NameOf(data_ship.CrossHair));

    // Degrees.
    const float Roll = 45;
    const float MostBank = 90;

    // How fast the ship leans into a turn.
    const float LeanSpeed = 10;

    /// <summary>How far up or down the ship turns to its target, for each unit of the target's depth.</summary>
    const float SteepestAim = 0.02f;

    // Times the seconds of a frame, the share of its way that the camera makes: a half in a sixtieth of a second.
    const float CameraSpeed = 30;

    Tween sizing;

    /// <summary>The factor on the ship's size, from the options.</summary>
    static float DrawnSize => Option(OP_KEY.SIZE_PLAYER);

    /// <summary>The factor on the speed of ships that steer themselves across the field. It depends on how they aim.</summary>
    protected static float AutopilotHaste => Option(OP_KEY.AIM_3D_IS) == 0 ? 3 : 1;

    void Resize(float size, float time)
    {
        sizing.Cancel();
        if (time > 0 && obj.IsActive)
        {
            sizing = Tween
                .Value(
                    obj,
                    tranBody.LocalScale.X,
                    size,
                    time,
                    this,
                    static (it, size) => it.ScaleBody(size),
                    Ease.InOutSine
                )
                .Then(this, static it => it.SetSize());
            return;
        }
        ScaleBody(size);
        SetSize();
    }

    void ScaleBody(float size) => tranBody.LocalScale = new Vector3(size);

    UIAim Aiming =>
        IsWingman && Option(OP_KEY.IS_SQUAD_AIM) != 0 ? Play.mgrUI.uiAimArea.aimSquard[WingIndex % 2] : Play.mgrUI.aim;

    static float Blend(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);

    void Steer(float passed)
    {
        float share = MoveSpeed * passed;
        float aside = share;
        // While nobody touches the screen the autopilot steers, at its own speed across the field.
        if (Play.mgrUI.change.is_obj_visible)
        {
            aside *= data_ship.auto_speed_rate + Option(OP_KEY.AUTO_MOVE_SPEED_PLUS);
            if (dirPosition.X == 0 || IsWingman && Play.player.OrNull() is { dirPosition.X: 0 })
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

    void Aim(float passed)
    {
        var to = Quaternion.Identity;
        if (Option(OP_KEY.IS_ROT) != 0 && !m_CenterMove && m_Target != null && m_Target.objBody.IsShown)
        {
            var place = m_Target.GetTargetPos();
            float most = SteepestAim * MathF.Abs(place.Z);
            to = TowardsLocal(place with { Y = Math.Clamp(place.Y, -most, most) });
        }
        else if (!m_CenterMove && Option(OP_KEY.AIM_3D_IS) == 0 && !IsInLevel)
        {
            var place = tran.Position;
            Play.mgrBullet.SetNoneTargetTarget(ref place, this);
            if (!float.IsNaN(place.X + place.Y + place.Z))
                to = TowardsLocal(place);
        }
        TurnGuns(to, passed);
        if (!IsLead || Option(OP_KEY.IS_ROT_CAM) == 0)
            return;
        var eye = Play.mgrCam.tranRotCamStage;
        eye.LocalRotation = Rotations.Blend(eye.LocalRotation, rot_aim_cur, Option(OP_KEY.ROT_CAM_SPEED) * passed);
        if (Option(OP_KEY.IS_ROT_CAM_Z) == 0)
            eye.LocalEuler = eye.LocalEuler with { Z = 0 };
    }

    static bool IsInLevel => Play.mgrStage.bgSpace.OrNull() is { mapType: BackgroundSpace.MAP_TYPE.LEVEL };

    /// <summary>Turns tranAct towards a point and returns its local rotation.</summary>
    Quaternion TowardsLocal(Vector3 point)
    {
        tranAct.LookAt(point);
        return tranAct.LocalRotation;
    }

    protected void TurnGuns(Quaternion to, float passed)
    {
        rot_aim_dir = to;
        rot_aim_cur = Rotations.Blend(rot_aim_cur, to, Option(OP_KEY.ROT_SPEED) * passed);
        tranAct.LocalRotation = rot_aim_cur;
    }

    /// <summary>Moves the point that the camera looks at: it follows the lead, over a shorter way of its own.</summary>
    void MoveCamera()
    {
        var control = Play.mgrCon;
        var view = Play.mgrCam;
        float flight = control.MAX_FLY_X + view.ADD_MOVE_LENGHT;
        float travel = control.MAX_CAM_X + view.ADD_CAM_MOVE_LENGHT;
        var look = view.tranCamStageLook;
        var place = look.LocalPosition;
        place.X += (tran.LocalPosition.X / flight * travel - place.X) * Time.CorrectShare(CameraSpeed * Time.RealDelta);
        look.LocalPosition = place;
    }
}
