using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The steering of the lead: after the finger, or by itself when nobody touches the screen. Also tells how far ships may go, and
/// turns places of the world into places on the canvas.
/// </summary>
[SceneSingleton]
public sealed partial class ControlManager : Component
{
    public ButtonObject btn;

    /// <summary>Whether a finger steers.</summary>
    public bool isPress;

    /// <summary>The height of the screen in units of the canvas.</summary>
    public float MAX_HEIGHT;

    /// <summary>The whole width in which ships fly, half of it at each side.</summary>
    public float MAX_FLY_X = 106;

    /// <summary>The whole width in which the point moves that the camera looks at.</summary>
    public float MAX_CAM_X = 60;

    /// <summary>The greatest depth in which ships fly.</summary>
    public float MAX_FLY_Z = 570;

    /// <summary>The least depth in which ships fly.</summary>
    public float MIN_FLY_Z = 70;

    /// <summary>The greatest height in which ships fly.</summary>
    public float MAX_FLY_Y = 10;

    /// <summary>The least height in which ships fly.</summary>
    public float MIN_FLY_Y = -10;

    /// <summary>The depth at the upper edge of the screen, seen from above.</summary>
    public float MAX_SCREEN_IN_MOVE_Z = 570;

    /// <summary>The depth at the lower edge of the screen, seen from above.</summary>
    public float MIN_SCREEN_IN_MOVE_Z = 70;

    /// <summary>The target that the lead flies after by itself.</summary>
    [NotCopied]
    public FieldShip? AutoEnemy;

    /// <summary>How far ships go to either side, in the world: half of <see cref="MAX_FLY_X"/> and what the view adds.</summary>
    public float MOVE_MAX;

    /// <summary>How far ships go to either side, on the canvas.</summary>
    public float MOVE_MAX_2D;

    /// <summary>The depth up to which shots go, in the view from above.</summary>
    public float MAX_BULLET_Z;

    /// <summary>Whether presses are refused.</summary>
    public bool m_MoveHold;

    public void Init()
    {
        timeTouchOut = timeCenterMove = Never;
        MAX_HEIGHT = Screen.Height / Canvas.Scale;
        SetActiveBtn(true);
        isPress = false;
        btn.fncPress = Press;
        // In stages with walls, the way that is flown sets these limits later.
        if (Battle.mgrStage.bgSpace.OrNull()?.objLandBottom == null)
        {
            MAX_FLY_X = Option(OP_KEY.MOVE_MAX_X);
            MAX_CAM_X = Option(OP_KEY.CAM_MAX_X);
        }
        SetOptionData();
        m_MoveHold = false;
    }

    public void SetActiveBtn(bool value) => btn.Enabled = btn.btn.Enabled = value;

    /// <summary>Reads the limits of the flight from the options.</summary>
    public void SetOptionData()
    {
        MIN_FLY_Z = Option(OP_KEY.MOVE_MIN_Z);
        MAX_FLY_Z = Option(OP_KEY.MOVE_MAX_Z);
        (MIN_FLY_Y, MAX_FLY_Y) = HasHeight ? (Option(OP_KEY.MOVE_MIN_Y), Option(OP_KEY.MOVE_MAX_Y)) : (0, 0);
        if (Battle.player.OrNull() is { } lead && Option(OP_KEY.MOVE_RATE_Z) == 0 && Place(lead).Z < MIN_FLY_Z)
            lead.dirPosition = Place(lead) with { Y = 0, Z = MIN_FLY_Z };
        if (Cams.IsMoveY)
            SetPositionMinMaxZ();
    }

    /// <summary>Measures how far ships go to either side. Called each frame, because views and roads change it.</summary>
    public void UpdateMoveMax()
    {
        MOVE_MAX = (MAX_FLY_X + Cams.ADD_MOVE_LENGHT) * 0.5f;
        MOVE_MAX_2D = XFromSide(new(MOVE_MAX, 0, StageManager.ShipZ), isRight: true);
    }

    /// <summary>The X on the canvas at which a place of the world is seen once the camera has moved as far as it can.</summary>
    public float XFromSide(Vector3 place, bool isRight)
    {
        MoveCamSide(isRight);
        ConvertVecScreen(ref place);
        ReturnCam();
        return place.X;
    }

    /// <summary>Sets the limits of ships and shots to what the screen shows, in the view from above.</summary>
    public void SetPositionMinMaxZ()
    {
        if (Battle.player.OrNull() is not { } lead)
            return;
        Battle.m_Plane = new Plane(Vector3.UnitY, -lead.tran.Position.Y);
        var pixels = Cams.camStage.PixelArea;
        // The part of the screen under the display stays free.
        if (HitGround(new(0, pixels.Height * (1 - HudShare)), out var point))
            MAX_FLY_Z = point.Z;
        if (HitGround(new(0, pixels.Height), out point))
            MAX_BULLET_Z = point.Z;
        if (HitGround(new(pixels.Width, pixels.Height), out point))
            MAX_SCREEN_IN_MOVE_Z = point.Z;
        if (HitGround(Vector2.Zero, out point))
            MIN_SCREEN_IN_MOVE_Z = point.Z;
    }

    /// <summary>
    /// Moves the point that the camera looks at to its farthest side, so that places at the edge can be measured. Call
    /// <see cref="ReturnCam"/> within the same frame.
    /// </summary>
    public void MoveCamSide(bool isRight)
    {
        posCamX = Cams.tranCamStageLook.LocalPosition.X;
        SetCamX((isRight ? 0.5f : -0.5f) * (MAX_CAM_X + Cams.ADD_CAM_MOVE_LENGHT));
    }

    /// <summary>Moves that point back to where it was before <see cref="MoveCamSide"/>.</summary>
    public void ReturnCam() => SetCamX(posCamX);

    /// <summary>Turns a place on the screen into one on the canvas.</summary>
    public void ConvertVecScreenTouch(ref Vector3 value) => value = new(Canvas.FromScreen(value.AsVector2()), 0);

    /// <summary>
    /// Turns a place in the world into one on the canvas. Places behind the camera are mirrored: where that matters, ask the
    /// camera.
    /// </summary>
    public void ConvertVecScreen(ref Vector3 value)
    {
        Cams.camStage.ToCanvas(value, out var place);
        value = new(place, 0);
    }

    // Turns a place in the world into one on the canvas of popups. All canvases have one scale.
    public void ConvertVecScreenPopup(ref Vector3 value) => ConvertVecScreen(ref value);

    /// <summary>Turns a place on the screen of the display's camera into one on the canvas, through the world.</summary>
    public void ConvertVecScreenFrontToPopup(ref Vector3 value)
    {
        value = Cams.camUI.FromScreen(value.AsVector2(), value.Z);
        ConvertVecScreen(ref value);
    }

    /// <summary>Shortens the reach of a shot to what the screen shows, in the view from above.</summary>
    public void CheckFrontMoveBullet(ref float value)
    {
        if (Cams.IsMoveY)
            value = MathF.Min(value, MAX_BULLET_Z);
    }

    /// <summary>The share of the screen that the display takes at the upper edge: 150 of the canvas's 1280 units.</summary>
    const float HudShare = 150f / 1280;

    /// <summary>The X of the camera's point before <see cref="MoveCamSide"/>.</summary>
    float posCamX;

    static PlayManager Battle => PlayManager.ins;
    static CameraManager Cams => Battle.mgrCam;

    static bool HasHeight => Option(OP_KEY.IS_MOVE_Y) != 0 || Option(OP_KEY.IS_MOVE_CON_Y) != 0;

    static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);

    static Vector3 Place(Player ship) => ship.tran.LocalPosition;

    static void SetCamX(float x)
    {
        var look = Cams.tranCamStageLook;
        look.LocalPosition = look.LocalPosition with { X = x };
    }

    /// <summary>Finds the place on the ground under a pixel. False if there is none.</summary>
    static bool HitGround(Vector2 pixel, out Vector3 point)
    {
        var (from, way) = Cams.camStage.Ray(pixel);
        var ground = Battle.m_Plane;
        float far = -Plane.DotCoordinate(ground, from) / Vector3.Dot(ground.Normal, way);
        point = from + way * far;
        return far > 0 && float.IsFinite(far);
    }
}
