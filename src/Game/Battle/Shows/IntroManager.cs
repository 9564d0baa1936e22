using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Directs all that happens around the fight: how a stage opens and ends, the frame that covers the screen in between, what can
/// be skipped, and how the wingmen fly along.
/// </summary>
[SceneSingleton]
public sealed partial class IntroManager : Component
{
    /// <summary>The kind of show that is being directed.</summary>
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

    /// <summary>The frame and all that belongs to it.</summary>
    public Node obj;
    public GameEndAni endAni;

    /// <summary>Shows the special skills.</summary>
    public GameSpecialAni? specialAni;

    /// <summary>Covers the whole screen.</summary>
    public Node objPlane;

    // The frame: an iris and four bars.
    public Node objCircle;
    public Node objTop;
    public Node objBottom;
    public Node objLeft;
    public Node objRight;

    /// <summary>Takes presses beside <see cref="m_SkipBtn"/>, over the whole screen.</summary>
    public ButtonObject btnSkipBg;

    /// <summary>The clip in which the wingmen fly out.</summary>
    public string STR_INTRO_WING_OUT = "SpawnCam_Wingman_Out";

    /// <summary>The seconds of that clip.</summary>
    public float TIME_INTRO_WING_OUT = 1;

    /// <summary>How the last intro began.</summary>
    public CUT_TYPE cutType;

    /// <summary>Whether the player can't steer yet, because the intro plays.</summary>
    public bool is_intro;
    public INTROY_TYPE introType;

    /// <summary>Whether the battle is decided, and its end is shown.</summary>
    public bool IsOutro => introType is INTROY_TYPE.OUTRO_FAIL or INTROY_TYPE.OUTRO_SUCCESS;

    /// <summary>Clips in which ships leave after a victory, seen from where the battle is.</summary>
    public Animator leaving;

    public Node objIntroCamera;

    /// <summary>The stage of the intro on <see cref="objIntroCamera"/>, for as long as it is needed.</summary>
    public WhitePlane? introAni;

    /// <summary>The places of the wingmen, relative to their lead.</summary>
    public Vector3 VECTOR_START_LEFT;
    public Vector3 VECTOR_START_RIGHT;

    /// <summary>The place at which the camera of the stage rests.</summary>
    public Vector3 vec_base_pos01 = new(0, 0, -250);

    /// <summary>The place at which the node rests that the camera looks from.</summary>
    public Vector3 vec_base_pos02 = CameraManager.LookPlace;

    /// <summary>The angles at which that node rests.</summary>
    public Vector3 vec_base_rot = CameraManager.LookTurn;

    /// <summary>The scale of the open iris.</summary>
    public const float CIRCLE_BASE = 23;

    /// <summary>The scale of the closed iris.</summary>
    public Vector3 VEC_START_CIRCEL = new(0.01f, 0.01f, 1);

    /// <summary>The seconds of the intro; 0 without a clip.</summary>
    public float introAniTime;

    /// <summary>The map that is being changed to.</summary>
    public int m_ChangeMapId;

    /// <summary>The X of the left bar when the frame is closed.</summary>
    public float m_Leftx;

    /// <summary>The X of the right bar when the frame is closed.</summary>
    public float m_Rightx;

    /// <summary>The Y of the upper bar when the frame is closed.</summary>
    public float m_Topy;

    /// <summary>The Y of the lower bar when the frame is closed.</summary>
    public float m_Bottomy;

    /// <summary>Whether a film in the middle of the battle has closed the frame.</summary>
    public bool is_HideEndCutScene;

    /// <summary>The ships that fly away together, the lead first.</summary>
    [NotCopied]
    public readonly List<Node> objClearAnis = [];

    /// <summary>Whether these ships have gathered and wait to fly away.</summary>
    public bool is_WingManCall;

    /// <summary>Whether a league goes on to its next stage.</summary>
    public bool m_IsChallengeNextStageChagne;

    /// <summary>Whether nothing can be skipped, because a film is coming or a skip is under way.</summary>
    public bool m_IsCutSceneCancel;

    /// <summary>The mission that has cleared the stage; null for none, and as long as the stage isn't cleared.</summary>
    public STAGE_CLEAR_MISSION_DATA? m_MissionData;

    /// <summary>The place that ships fly to if their mission has no enemy to fly to.</summary>
    public Vector3 m_EndPosition;

    /// <summary>How the wingmen follow, by the option for it.</summary>
    public int wing_move_type;
    public BLACKOUT_MODE m_BlackOutMode;

    /// <summary>The button to skip the show that plays; in the first flight, to leave that.</summary>
    public ButtonObject m_SkipBtn;

    /// <summary>The distance between the wingmen.</summary>
    public float m_WingManGab;

    /// <summary>Whether the player has left the first flight.</summary>
    public bool m_FirstTutorialSkip;

    /// <summary>Whether the frame is moving, so that nothing can be skipped.</summary>
    public bool m_IsLock;

    public void Init()
    {
        introAni = objIntroCamera.Get<WhitePlane>();
        introAni.OrNull()?.Init();
        Battle.mgrStage.obj_move_speed.OrNull()?.SetActive(false);
        m_Leftx = objLeft.LocalPosition.X;
        m_Rightx = objRight.LocalPosition.X;
        m_Topy = objTop.LocalPosition.Y;
        m_Bottomy = objBottom.LocalPosition.Y;
        Lead.SetAim();
        PreloadMusic();
        btnSkipBg.fncOnClick = _ => BgSkipClick();
        m_SkipBtn.fncOnClick = BattleRules.Now.CanBeSkipped ? _ => OnClickTutorialSkip() : _ => ClickSkip();
        m_SkipBtn.SetActive(false);
        CoverBattle();
        m_IsCutSceneCancel = m_FirstTutorialSkip = is_HideEndCutScene = m_IsChallengeNextStageChagne = false;
        is_WingManCall = m_IsLock = false;
        endAni.Init();
        specialAni.OrNull()?.Init();
        if (introAni != null && introAni.ani.Has(STR_INTRO_WING_OUT))
            TIME_INTRO_WING_OUT = introAni.ani.LengthOf(STR_INTRO_WING_OUT);
        objClearAnis.Clear();
        m_WingManGab = 0;
        m_BlackOutMode = BattleRules.Now.IsLesson ? BLACKOUT_MODE.FADE_MODE : BLACKOUT_MODE.CENTER_MODE;
    }

    /// <summary>Opens a stage with the intro of the lead's ship.</summary>
    public void StartIntro()
    {
        introType = INTROY_TYPE.INTRO;
        cutType = CUT_TYPE.Cut_Hyperspace;
        bool overGround = Battle.mgrStage.bgSpace.OrNull()?.IntroGround != null;
        int id = overGround ? Lead.data_ship.GetGroundStartCutScene() : Lead.data_ship.GetSpaceStartCutScene();
        if (PLAY_DATA.ins.resCutAnis.NameOf(id).Length == 0)
            id = UsualIntro;
        PlayIntroClip(id, PLAY_DATA.ins.resCutAnis.NameOf(id));
        PlaceLead();
        Battle.mgrCam.objCamStageLook.SetActive(false);
        SetCameraDefault();
        Tween.Cancel(Lead.objBody);
        Tween.Y(Lead.objBody, 0.05f, 0.1f).Swing();
        Tween.X(Lead.objBody, 0.05f, 0.2f).Swing();
        SetBoosters(DESIGN_VALUES.ins.RATE_INTRO_BOOSTER);
        After(BeforeOpening, Intro);
    }

    /// <summary>Opens the frame over the clip, which has begun behind it. Play begins when the clip is over.</summary>
    public void Intro()
    {
        objPlane.SetActive(true);
        BlackOutOpen(OpenTime, isShowSkipBtn: false);
        After(OpenTime - AlmostOpen, this, finishIntro);
        if (HasWings)
            After(BeforeWings, AniWingOpen);
        After(introAniTime > 0 ? introAniTime - BeforeOpening : IntroWithoutClip, StartGame);
    }

    /// <summary>Lets the player steer.</summary>
    /// <param name="isPlaneHide">Whether the frame is hidden at once.</param>
    public void StartGame(bool isPlaneHide)
    {
        is_intro = false;
        Battle.SetPlayerStageTran();
        Lead.RefreshAutoY();
        // A briefing begins the fight itself when it closes.
        if (!Battle.mgrUI.status.statusModeFront.SetMode(isStart: true))
        {
            Battle.mgrCam.objCamStageLook.SetActive(true);
            BeginPlay();
            IntroSquad();
        }
        SetBoosters(1);
        if (isPlaneHide)
        {
            obj.SetActive(false);
            objPlane.SetActive(false);
        }
        ShowField();
        Battle.mgrCam.SetNormalCamera(CameraManager.SecondsOfView);
        if (PLAY_DATA.ins.IS_GUEST)
            Battle.mgrCam.objCamStageLook.SetActive(true);
    }

    public void StartGame() => StartGame(isPlaneHide: true);

    /// <summary>Opens the first flight, which has neither an intro nor a briefing.</summary>
    public void FirstTutorialGameStart()
    {
        Battle.mgrCam.objCamStageLook.SetActive(true);
        World.Destroy(introAni.OrNull()?.obj);
        introAni = null;
        Battle.is_Pause = false;
        objPlane.SetActive(false);
        EnableTutorialSkipBtn();
        is_intro = false;
        FinishIntro();
        AniWingOpen();
        StartGame(isPlaneHide: false);
    }

    /// <summary>Puts the cameras of the stage where they rest.</summary>
    public void SetCameraDefault()
    {
        Battle.mgrCam.tranCamStageLook.LocalEuler = vec_base_rot;
        Battle.mgrCam.tranCamStageLook.LocalPosition = vec_base_pos02;
        Battle.mgrCam.tranCamStage.LocalPosition = vec_base_pos01;
    }

    /// <summary>Opens the wings of the lead, unless a clip does that itself, and lets the ship sway.</summary>
    public void AniWingOpen()
    {
        if (PLAY_DATA.ins.IS_CODE_WING)
            Lead.PlayIntro();
        Lead.RefreshAutoY();
    }

    /// <summary>Stops the swaying of the lead.</summary>
    public void EndPoingpong()
    {
        Tween.Cancel(Lead.objBody);
        Tween.Rotate(Lead.objBody, Vector3.Zero, 10);
    }

    /// <summary>Hides what covers the screen. The frame itself stays: see <see cref="FinishIntroObj"/>.</summary>
    public void FinishIntro() => objPlane.SetActive(false);

    public void FinishIntroObj() => obj.SetActive(false);

    /// <summary>Seconds in which the frame opens.</summary>
    internal const float OpenTime = 1.2f;

    /// <summary>Seconds in which the frame closes.</summary>
    internal const float CloseTime = 1;

    /// <summary>Seconds before the frame has opened fully at which it is hidden. It is out of the picture by then.</summary>
    const float AlmostOpen = 0.1f;

    /// <summary>Seconds of an intro that pass behind the closed frame.</summary>
    const float BeforeOpening = 0.2f;

    /// <summary>Seconds from the opening of the frame until the lead opens its wings.</summary>
    const float BeforeWings = 1.8f;

    /// <summary>Seconds of an intro for which there is no clip.</summary>
    const float IntroWithoutClip = 4.5f;

    /// <summary>The row of the cut that ships without an intro of their own play.</summary>
    const int UsualIntro = 1;

    static readonly Vector3 LeadPlace = new(0, 0, StageManager.ShipZ);

    static bool HasWings => Lead.shipModel.OrNull()?.aniBody != null;

    static void PlaceLead() => Lead.tran.Position = LeadPlace;

    /// <summary>Sets how strongly the engines of the lead burn.</summary>
    /// <param name="rate">The strength of the engines; 1 is how they burn in a fight.</param>
    static void SetBoosters(float rate)
    {
        Lead.shipModel.OrNull()?.SetParticleSize(rate);
        Lead.shipModel.OrNull()?.SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER * rate);
    }

    /// <summary>Closes the frame, while nobody can steer.</summary>
    void CoverBattle()
    {
        is_intro = true;
        Battle.mgrUI.change.Hide();
        Battle.mgrUI.change.HideChangeBtn(isShow: true);
        obj.SetActive(true);
        objPlane.SetActive(true);
    }

    /// <summary>Begins the fight without a briefing: shows the display, and lets the waves come.</summary>
    void BeginPlay()
    {
        Battle.is_play = true;
        Battle.mgrUI.BeginFight();
        Battle.mgrWave.start_time = Battle.mgrTime.GetTime();
    }

    /// <summary>Shows what belongs to the flight itself, and lets the lead's guns begin anew.</summary>
    void ShowField()
    {
        Battle.mgrStage.obj_move_speed.OrNull()?.SetActive(true);
        Lead.SetShotTimeFirst();
        Battle.mgrUI.imgWhitePlane.SetActive(false);
    }

    /// <summary>Plays an intro on its own stage, with the ships of the squad. Also sets <see cref="introAniTime"/>.</summary>
    /// <param name="name">The name of the clip. If there are several with numbers, one of them is drawn.</param>
    void PlayIntroClip(int id, string name)
    {
        introAniTime = 0;
        if (introAni == null)
            return;
        if (PLAY_DATA.ins.IS_GUEST && Preferences.GetString("TEST_INTRO") is { Length: > 0 } chosen)
            name = chosen;
        else
            name = ClipGroups.ByNumber(introAni.ani).Draw(name) ?? name;
        introAni.obj.SetActive(true);
        bool isAboard = name.Length > 0;
        if (isAboard)
        {
            introAni.SetPlayerShip(isPlayer: true);
            foreach (var ship in Battle.list_player)
                ship.OrNull()?.SetShowSize(0);
        }
        else
            name = "HyperSpace";
        if (introAni.Get<SoundAnimatorEvent>() is { } sounds)
        {
            sounds.m_IntorAniId = id;
            sounds.m_IntorShipModel = PLAY_DATA.ins.GetShipGroupModel(Lead.data_ship.model);
        }
        introAni.ani.Play(name);
        introAniTime = introAni.ani.LengthOf(name);
        // The music of the battle swells in the last half second.
        const float Swell = 0.5f;
        if (isAboard && introAniTime > Swell)
            SoundManager.Instance.SetBGMPlayerFadeOutIn(introAniTime - Swell, Swell);
    }
}
