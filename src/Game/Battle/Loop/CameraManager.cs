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

    public SubCamera subcam;

    // What the view adds to how far the camera and the ships go to the sides.
    public int ADD_CAM_MOVE_LENGHT;
    public int ADD_MOVE_LENGHT;

    /// <summary>The view is changing.</summary>
    public bool m_IsCameraAni;

    /// <summary>The view that skills go back to.</summary>
    public int m_CameraFixIndex = 1;

    public VantorRadialBlur blurCam => camStage.Get<VantorRadialBlur>()!;

    public CAMERA_DATA? m_NowCamera;

    /// <summary>What the view changes on ships.</summary>
    public SHIP_ADDITONAL_DATA? m_ShipAdditional;

    /// <summary>Half of what is seen across, at the leader's distance, from above.</summary>
    public float m_CamWidth;

    public CameraManager() => bending = new(TwoPointCamMove);

    public void Init()
    {
        blurCam.Enabled = false;
        objCamStageLook.SetActive(false);
        m_ShipAdditional = null;
        ADD_CAM_MOVE_LENGHT = ADD_MOVE_LENGHT = 0;
        m_StageCamAni.OrNull()?.Enabled = false;
        subcam.Init();
    }

    public void SetChallengeStageChageInit()
    {
        foreach (
            var it in (ReadOnlySpan<Node>)
                [tranCamStage, tranCamStageChild, tranRotCamStage, tranCamStageLook, tranCamEffect]
        )
            it.LocalPosition = Vector3.Zero;
    }

    public Vector3 ScreenTo3D(float x2, float y2, float z) => camStage.FromScreen(new Vector2(x2, y2), z);

    /// <summary>What the camera sees of the world at that distance.</summary>
    public Area CameraBound3D(float z)
    {
        var pixels = camStage.PixelArea;
        Vector3 from = ScreenTo3D(0, 0, z),
            to = ScreenTo3D(pixels.Width, pixels.Height, z);
        return new Area(from.X, to.Y, to.X - from.X, to.Y - from.Y);
    }

    /// <summary>The edge of the picture rushes past for a moment.</summary>
    public void SetBlurCam()
    {
        if (blurCam.Enabled)
            return;
        blurCam.Enabled = true;
        After(BlurSeconds, this, endBlur);
    }

    public void EndBlurCam()
    {
        CancelCall(endBlur);
        blurCam.Enabled = false;
    }

    static readonly Action<CameraManager> endBlur = static it => it.EndBlurCam();

    const float BlurSeconds = 2;

    static PlayManager Play => PlayManager.ins;

    /// <summary>
    /// Seen from above: how wide the picture is where the leader flies. Where ships fly ahead, the point that is looked at goes to the
    /// sides as far as they would leave it.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (
            Play.OrNull() is not { is_play: true, is_Pause: false } play
            || play.player.OrNull() is not { is_intro: false } lead
            || m_IsCameraAni
            || m_NowCamera is not { TopViewCheck: 1 }
        )
            return;
        float ahead = camStage.ToViewport(lead.objCol.tran.Position).Z;
        if (ahead <= 0)
            return;
        m_CamWidth = ahead * MathF.Tan(camStage.FieldOfView * MathF.PI / 360) * camStage.Aspect;
        if (!IsMoveY)
            return;
        float room = play.mgrCon.MAX_FLY_X + ADD_MOVE_LENGHT,
            seen = m_CamWidth - lead.m_ShipWidth;
        ADD_CAM_MOVE_LENGHT = (room * 0.5f <= seen ? 0 : (int)(room - 2 * seen)) - (int)play.mgrCon.MAX_CAM_X;
    }

    protected override void OnDestroyed() => ShipModelInterface.IsTopView = false;
}
