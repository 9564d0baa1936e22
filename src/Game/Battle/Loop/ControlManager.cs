using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Where the leader shall fly: after the finger, or by itself when nobody touches the screen. It also knows how far ships may go, and
/// turns places of the world into places of the canvas.
/// </summary>
[One]
public sealed partial class ControlManager : Component
{
    public ButtonObject btn;

    /// <summary>A finger steers.</summary>
    public bool isPress;

    /// <summary>The height of the screen in units of the canvas.</summary>
    public float MAX_HEIGHT;

    // The room for ships, and for the point that the camera looks at.
    public float MAX_FLY_X = 106;
    public float MAX_CAM_X = 60;
    public float MAX_FLY_Z = 570;
    public float MIN_FLY_Z = 70;
    public float MAX_FLY_Y = 10;
    public float MIN_FLY_Y = -10;

    // The depths at the upper and the lower edge of the screen, seen from above.
    public float MAX_SCREEN_IN_MOVE_Z = 570;
    public float MIN_SCREEN_IN_MOVE_Z = 70;

    /// <summary>What the leader flies after by itself.</summary>
    [Fresh]
    public FieldShip? AutoEnemy;

    /// <summary>How far ships go to either side: in the world, and on the canvas.</summary>
    public float MOVE_MAX;
    public float MOVE_MAX_2D;

    /// <summary>The farthest that shots go, seen from above.</summary>
    public float MAX_BULLET_Z;

    /// <summary>What turns to aim in this frame.</summary>
    [Fresh]
    public Node? tranTmp;

    /// <summary>Presses are refused.</summary>
    public bool m_MoveHold;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetActiveBtn(bool value) { }

    [ToBuild]
    public void SetOptionData() { }

    /// <summary>A finger comes down, or leaves.</summary>
    [ToBuild]
    public void Press(bool value) { }

    /// <summary>Nobody has touched the screen for a while.</summary>
    [ToBuild]
    public bool CheckTouchTime() => default;

    [ToBuild]
    public void UpdatePressPoint() { }

    [ToBuild]
    public void UpdateMoveMax() { }

    [ToBuild]
    public void SetPositionMinMaxZ() { }

    // The look point goes to its farthest and back, within a frame: in between, places at the edge can be measured.
    [ToBuild]
    public void MoveCamSide(bool isRight) { }

    [ToBuild]
    public void ReturnCam() { }

    /// <summary>From the screen to the front canvas.</summary>
    [ToBuild]
    public void ConvertVecScreenTouch(ref Vector3 value) { }

    /// <summary>From the world to the front canvas.</summary>
    [ToBuild]
    public void ConvertVecScreen(ref Vector3 value) { }

    /// <summary>From the world to the popups' canvas.</summary>
    [ToBuild]
    public void ConvertVecScreenPopup(ref Vector3 value) { }

    /// <summary>From the HUD camera's screen to the popups' canvas.</summary>
    [ToBuild]
    public void ConvertVecScreenFrontToPopup(ref Vector3 value) { }

    /// <summary>Seen from above, no shot goes farther than the screen.</summary>
    [ToBuild]
    public void CheckFrontMoveBullet(ref float value) { }
}
