using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Directs what happens around the fight: how a stage opens and ends, the frame that covers the screen in between, what can be
/// skipped, and how the wingmen fly along.
/// </summary>
[One]
public sealed partial class IntroManager : Component
{
    /// <summary>What is being directed.</summary>
    public enum INTROY_TYPE
    {
        NONE,
        INTRO,
        CUTSCENE_INTRO,
        CUTSCENE,
        OUTRO_FAIL,
        OUTRO_SUCCESS,
    }

    public enum CUT_TYPE
    {
        Cut_CameraMove,
        Cut_Hyperspace,
    }

    /// <summary>The way in which the frame closes and opens.</summary>
    public enum BLACKOUT_MODE
    {
        CENTER_MODE,
        LEFT_MODE,
        RIGHT_MODE,
        TOP_MODE,
        BOTTOM_MODE,
        FADE_MODE,
    }

    /// <summary>The frame with all that belongs to it.</summary>
    public Node obj;
    public GameEndAni endAni;

    /// <summary>Plays the special skills.</summary>
    public GameSpecialAni? specialAni;

    /// <summary>Covers the whole screen.</summary>
    public Node objPlane;

    // The frame: an iris and four bars.
    public Node objCircle;
    public Node objTop;
    public Node objBottom;
    public Node objLeft;
    public Node objRight;

    /// <summary>A press anywhere.</summary>
    public ButtonObject btnSkipBg;

    /// <summary>The clip in which the wingmen fly out, and its seconds.</summary>
    public string STR_INTRO_WING_OUT = "SpawnCam_Wingman_Out";
    public float TIME_INTRO_WING_OUT = 1;
    public CUT_TYPE cutType;

    /// <summary>The player doesn't have the ship yet.</summary>
    public bool is_intro;
    public INTROY_TYPE introType;
    public Node objIntroCamera;

    /// <summary>The one on <see cref="objIntroCamera"/>, for as long as it is needed.</summary>
    public WhitePlane? introAni;

    /// <summary>The places of the wingmen, as seen from their leader.</summary>
    public Vector3 VECTOR_START_LEFT;
    public Vector3 VECTOR_START_RIGHT;

    /// <summary>What the ship flies over in the intro, and lands on after a success. Only stages over land have it.</summary>
    public BackgroundSpace? IntroGround;

    // Where the cameras of the stage rest: the camera itself, and the node that it looks from.
    public Vector3 vec_base_pos01 = new(0, 0, -250);
    public Vector3 vec_base_pos02 = new(0, 0, 190);
    public Vector3 vec_base_rot = new(15, 0, 0);

    /// <summary>How large the iris is when it is open, and when it is closed.</summary>
    public const float CIRCLE_BASE = 23;
    public Vector3 VEC_START_CIRCEL = new(0.01f, 0.01f, 1);

    /// <summary>Seconds; 0 without a clip.</summary>
    public float introAniTime;

    /// <summary>The map that is being changed to.</summary>
    public int m_ChangeMapId;

    // Where the bars stand when the frame is closed.
    public float m_Leftx;
    public float m_Rightx;
    public float m_Topy;
    public float m_Bottomy;

    /// <summary>A scene in the midst of the battle has closed the frame.</summary>
    public bool is_HideEndCutScene;

    /// <summary>The ships that fly away together, their leader first.</summary>
    [Fresh]
    public readonly List<Node> objClearAnis = [];

    /// <summary>They have gathered and wait for it.</summary>
    public bool is_WingManCall;

    /// <summary>The league goes on to its next stage.</summary>
    public bool m_IsChallengeNextStageChagne;

    /// <summary>Nothing can be skipped: a scene is coming, or a skip is under way.</summary>
    public bool m_IsCutSceneCancel;
    public STAGE_CLEAR_MISSION_DATA? m_MissionData;

    /// <summary>Where ships fly that have nobody to fly to.</summary>
    public Vector3 m_EndPosition;

    /// <summary>How the wingmen follow.</summary>
    public int wing_move_type;
    public BLACKOUT_MODE m_BlackOutMode;
    public ButtonObject m_SkipBtn;

    /// <summary>Between the wingmen.</summary>
    public float m_WingManGab;

    /// <summary>The player has left the first tutorial.</summary>
    public bool m_FirstTutorialSkip;

    /// <summary>The frame is moving: nothing can be skipped.</summary>
    public bool m_IsLock;

    [ToBuild]
    public void Init() { }

    /// <summary>Opens a stage with the ship's own intro.</summary>
    [ToBuild]
    public void StartIntro() { }

    [ToBuild]
    public void Intro() { }

    /// <summary>The player gets the ship.</summary>
    /// <param name="isPlaneHide">The frame goes at once.</param>
    [ToBuild]
    public void StartGame(bool isPlaneHide) { }

    [ToBuild]
    public void StartGame() { }

    [ToBuild]
    public void FirstTutorialGameStart() { }

    /// <summary>Opens a stage with a scene of the story.</summary>
    [ToBuild]
    public void StartCutSceneIntro() { }

    /// <summary>Closes the frame over the battle: a scene is coming.</summary>
    [ToBuild]
    public void StartCutScene() { }

    /// <summary>Opens it over the scene.</summary>
    [ToBuild]
    public void CutSceneLoadEnd() { }

    [ToBuild]
    public void HideCutSceneIntroEnd(float time) { }

    [ToBuild]
    public void ShowCutSceneIntroEnd(float time, bool is_start_now) { }

    [ToBuild]
    public void HideCutSceneEnd() { }

    [ToBuild]
    public void ShowCutSceneEnd() { }

    /// <summary>The cameras of the stage go where they rest.</summary>
    [ToBuild]
    public void SetCameraDefault() { }

    [ToBuild]
    public void AniWingOpen() { }

    /// <summary>The ship stops swaying.</summary>
    [ToBuild]
    public void EndPoingpong() { }

    [ToBuild]
    public void FinishIntro() { }

    [ToBuild]
    public void FinishIntroObj() { }
}
