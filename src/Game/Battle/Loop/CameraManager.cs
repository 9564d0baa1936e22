using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The cameras of a battle: the view, its changes, and the shaking of the picture.</summary>
[SceneSingleton]
public sealed partial class CameraManager : Component
{
    /// <summary>Shows ships, enemies and all that is near.</summary>
    public Camera camStage;

    /// <summary>Shows the far background, behind the picture of <see cref="camStage"/>.</summary>
    public Camera camStageBg;

    /// <summary>
    /// The point that the camera looks at. The nodes that follow here stand between it and the camera, in this order.
    /// </summary>
    public Node tranCamStageLook;

    /// <summary>The place of that point where nothing else is asked for. The file of the cameras has the same.</summary>
    internal static readonly Vector3 LookPlace = new(0, 0, 190);

    /// <summary>The angles of that point where nothing else is asked for. The file of the cameras has the same.</summary>
    internal static readonly Vector3 LookTurn = new(15, 0, 0);

    /// <summary>Keeps the distance of the camera.</summary>
    public Node tranCamStage;

    /// <summary>Changes the view.</summary>
    public Node tranRotCamStage;

    /// <summary>Shakes the picture for scripts and shows.</summary>
    public Node tranCamStageChild;

    /// <summary>Shakes the picture for explosions.</summary>
    public Node tranCamEffect;

    // The same nodes once more.
    public Node objCamStageLook;
    public Node objCamStage;
    public Node objRotCamStage;
    public Node objCamEffect;

    /// <summary>Plays "Shake" on the camera.</summary>
    [AllowNull]
    public Animator m_StageCamAni;

    public Camera camUI;

    [AllowNull]
    public Camera camUIBack;

    public SubCamera subcam;

    /// <summary>The metres that the view adds to <see cref="ControlManager.MAX_CAM_X"/>.</summary>
    public int ADD_CAM_MOVE_LENGHT;

    /// <summary>The metres that the view adds to <see cref="ControlManager.MAX_FLY_X"/>.</summary>
    public int ADD_MOVE_LENGHT;

    /// <summary>Whether the view is changing.</summary>
    public bool m_IsCameraAni;

    /// <summary>The view that comes back after skills.</summary>
    public int m_CameraFixIndex = 1;

    public VantorRadialBlur blurCam => camStage.Get<VantorRadialBlur>()!;

    public CAMERA_DATA? m_NowCamera;

    /// <summary>The changes that the view makes to ships; null for none.</summary>
    public SHIP_ADDITONAL_DATA? m_ShipAdditional;

    /// <summary>Half of the width that is seen at the lead's distance, in the view from above.</summary>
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

    /// <summary>Puts the camera back to its place for the next stage of a league.</summary>
    public void SetChallengeStageChageInit()
    {
        foreach (
            var it in (ReadOnlySpan<Node>)
                [tranCamStage, tranCamStageChild, tranRotCamStage, tranCamStageLook, tranCamEffect]
        )
            it.LocalPosition = Vector3.Zero;
    }

    /// <summary>The place of the world under a pixel, at a distance from the camera.</summary>
    public Vector3 ScreenTo3D(float x2, float y2, float z) => camStage.FromScreen(new Vector2(x2, y2), z);

    /// <summary>The area of the world that the camera sees at a distance.</summary>
    public Area CameraBound3D(float z)
    {
        var pixels = camStage.PixelArea;
        var from = ScreenTo3D(0, 0, z);
        var to = ScreenTo3D(pixels.Width, pixels.Height, z);
        return new Area(from.X, to.Y, to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Switches the picture of the battle on or off: that of the field, and that of the background.</summary>
    public void ShowBattle(bool isShown)
    {
        camStage.Enabled = isShown;
        camStageBg.Enabled = isShown;
    }

    /// <summary>Blurs the edge of the picture for a moment, as if it rushed past.</summary>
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

    static PlayManager Battle => PlayManager.ins;

    /// <summary>
    /// In the view from above, measures how wide the picture is where the lead flies. If ships can also fly ahead there, the
    /// camera goes to the sides as far as they would leave the picture.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (
            Battle.OrNull() is not { is_play: true, is_Pause: false } play
            || play.player.OrNull() is not { is_intro: false } lead
            || m_IsCameraAni
            || !IsTopView
        )
            return;
        float ahead = camStage.ToViewport(lead.objCol.tran.Position).Z;
        if (ahead <= 0)
            return;
        float halfAngle = camStage.FieldOfView / 2 * MathF.PI / 180;
        m_CamWidth = ahead * MathF.Tan(halfAngle) * camStage.Aspect;
        if (!IsMoveY)
            return;
        float room = play.mgrCon.MAX_FLY_X + ADD_MOVE_LENGHT;
        float seen = m_CamWidth - lead.m_ShipWidth;
        ADD_CAM_MOVE_LENGHT = (room * 0.5f <= seen ? 0 : (int)(room - 2 * seen)) - (int)play.mgrCon.MAX_CAM_X;
    }

    protected override void OnDestroyed() => ShipModelInterface.IsTopView = false;
}
