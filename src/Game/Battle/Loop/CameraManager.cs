using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The battle's cameras: from where one looks, how that changes, and how the picture shakes.</summary>
[One]
public sealed partial class CameraManager : Component
{
    public Camera camStage;
    public Camera camStageBg;

    // From the point that is looked at, to the camera: look, stage, rotation, camera, shaking.
    public Node tranCamStage;
    public Node tranCamStageChild;
    public Node tranRotCamStage;
    public Node tranCamStageLook;
    public Node objCamStage;
    public Node objRotCamStage;
    public Node objCamStageLook;
    public Node objCamEffect;
    public Node tranCamEffect;

    /// <summary>Plays "Shake" on the camera.</summary>
    [AllowNull]
    public Animator m_StageCamAni;

    public Camera camUI;

    [AllowNull]
    public Camera camUIBack;

    [Fresh]
    public SubCamera? subcam;

    // What the view adds to how far the camera and the ships go to the sides.
    public int ADD_CAM_MOVE_LENGHT;
    public int ADD_MOVE_LENGHT;

    /// <summary>The view is changing.</summary>
    public bool m_IsCameraAni;

    /// <summary>The view that skills go back to.</summary>
    public int m_CameraFixIndex = 1;

    [AllowNull]
    public VantorRadialBlur blurCam;

    public CAMERA_DATA? m_NowCamera;

    /// <summary>What the view changes on ships.</summary>
    public SHIP_ADDITONAL_DATA? m_ShipAdditional;

    /// <summary>Half of what is seen across, at the leader's distance, from above.</summary>
    public float m_CamWidth;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetOptionData() { }

    [ToBuild]
    public void SetChallengeStageChageInit() { }

    /// <summary>Whether that view may take the place of this one.</summary>
    [ToBuild]
    public bool IsChangeCheck(int value) => default;

    /// <summary>Asks for a view, and perhaps for one that follows. -1 takes the time that the view's row says.</summary>
    [ToBuild]
    public void ChangeCamera(int value, int nextval, float speed) { }

    [ToBuild]
    public void SetCamera(int value, int nextval, float speed) { }

    [ToBuild]
    public void SetFixCamera() { }

    /// <summary>The view of the start. Answers how long the way there takes.</summary>
    [ToBuild]
    public float SetNormalCamera(float speed) => default;

    [ToBuild]
    public void MovePause() { }

    [ToBuild]
    public void MoveResume() { }

    [ToBuild]
    public void CameraAniEnd() { }

    [ToBuild]
    public void EnableCamShake() { }

    [ToBuild]
    public void DisableCamShake() { }

    /// <summary>One of five shakes.</summary>
    [ToBuild]
    public void ShakeCamera(int value) { }

    /// <summary>The shake for an explosion at that depth.</summary>
    [ToBuild]
    public void DistanceShakeCamera(float value) { }

    [ToBuild]
    public Vector3 ScreenTo3D(float x2, float y2, float z) => default;

    /// <summary>What the camera sees of the world at that distance.</summary>
    [ToBuild]
    public Area CameraBound3D(float z) => default;

    [ToBuild]
    public void SetBlurCam() { }

    [ToBuild]
    public void EndBlurCam() { }
}
