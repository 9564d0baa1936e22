using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The root of a battle. Everything in it finds the managers, the ships and the state here. The frame loop here is the only one:
/// no manager has one of its own.
/// </summary>
[SceneSingleton]
public sealed partial class PlayManager : Component, ISoundScene
{
    /// <summary>The name of the battle's time in all shaders.</summary>
    public const string STR_SHADER_TIMESCALE = "_ShaderTimeScale";

    /// <summary>The battle that runs; null for none.</summary>
    public static PlayManager ins => live.OrNull()!;

    /// <summary>The source of all chance in a battle, so that the battle can be repeated.</summary>
    public static Dice Dice = Dice.Unseeded();

    /// <summary>The chance of what always happens: the tables give chances in millionths.</summary>
    internal const int AllChances = 1_000_000;

    /// <summary>The lead that the player flies now, one of <see cref="list_player"/>.</summary>
    public Player? player;

    /// <summary>The leads by squad; null for a squad that doesn't fly.</summary>
    public Player?[] list_player = [];

    /// <summary>The number of wingmen that a sortie has room for.</summary>
    internal const int Wingmen = (CDefine.MaxStageShip - 1) * CDefine.MaxSquadron;

    /// <summary>The wingmen: those of lead k are at 2k (left) and 2k + 1 (right); null for none.</summary>
    public Player?[] list_squad = [];

    /// <summary>The damage that each squad has done to enemies.</summary>
    public ulong[] player_damage = [];

    /// <summary>The lead before the last change.</summary>
    public Player? beforplayer;

    /// <summary>The companion, another player's ship.</summary>
    public SummonPlayer? playerFriend;

    /// <summary>The player's own helper, which a skill calls for some seconds; null before its first call.</summary>
    public SummonPlayer? playerSummon;

    /// <summary>Places for further helpers. No skill fills them at present.</summary>
    public SummonPlayer?[] playerSummons = [];

    /// <summary>The ship that the script of an epic stage has called.</summary>
    public SummonPlayer? playerEvent;

    public UIManager mgrUI;
    public StageManager mgrStage;
    public ControlManager mgrCon;
    public EnemyManager mgrEnemy;
    public CameraManager mgrCam;
    public BulletManager mgrBullet;
    public EffectManager mgrEffect;
    public WaveManager mgrWave;
    public IntroManager mgrIntro;
    public LandObjectManager mgrLand;
    public UILobbySideChange uiSideChange;
    public ObjectManager mgrObject;
    public TimeManager mgrTime;
    public BossManager mgrBoss;
    public EpicManager mgrEpic;
    public UIModelThumbs modelThumbs;

    // Counts for missions, the result and the server. Each dictionary counts by the id of an enemy, a landmark or an item.
    public Dictionary<string, int> DestroyList = new(64);

    /// <summary>Enemies that the lead has rammed.</summary>
    public Dictionary<string, int> CrashList = new(64);

    /// <summary>Landmarks that have been probed.</summary>
    public Dictionary<string, int> ProbList = new(16);

    /// <summary>Enemies that got away.</summary>
    public Dictionary<string, int> BreakAwayList = new(64);
    public Dictionary<string, int> DropItemList = new(16);
    public int DropItemCount;
    public int GetItemCount;

    /// <summary>For each enemy that summons others, how many of these came, and how many are destroyed.</summary>
    public Dictionary<int, (int Came, int Destroyed)> m_SummonChildDestroyList = new(8);

    /// <summary>The number of destroyed children, by mother ship and its part.</summary>
    public Dictionary<(int Mother, int Part), int> m_PartsSummonChildDestroyList = new(8);
    public int m_BreakAwayTotalCount;
    public int m_CrashTotalCount;
    public int m_DestroyTotalCount;

    /// <summary>How often each squad has used its special skill.</summary>
    public int[] UseSpecial = new int[CDefine.MaxSquadron];

    /// <summary>How often each squad has used its skill for a change of ships.</summary>
    public int[] UseTag = new int[CDefine.MaxSquadron];

    /// <summary>The number of enemies that got away undestroyed.</summary>
    public int DontDestryEnemy;

    /// <summary>Whether this is the field of the stage editor, where no battle runs and no other wave follows.</summary>
    public bool IsField => !Enabled;

    /// <summary>Whether ships, enemies and waves move.</summary>
    public bool is_play;

    /// <summary>Whether the stage is over. Nobody steers any more.</summary>
    public bool is_endWave;

    /// <summary>Whether the script has hidden the display.</summary>
    public bool is_hideUI;

    /// <summary>Whether the stage is won. Nothing hurts the player's ships any more.</summary>
    public bool is_clear;

    /// <summary>Whether the battle stands still: in the pause, in films, and while somebody speaks or teaches.</summary>
    public bool is_Pause;

    /// <summary>Whether an event holds the battle, so that only bullets and effects move.</summary>
    public bool is_EventPause;

    /// <summary>
    /// Called for each hit on a lead, for code that watches a battle. Gets the shot, or null if something rammed the lead, and
    /// the damage.
    /// </summary>
    public event Action<Bullet?, float>? LeadHurt;

    /// <summary>Whether the player may change ships.</summary>
    public bool IS_SHIP_TAG = true;

    /// <summary>Whether a boss is being presented.</summary>
    public bool is_Boss_CutScene;

    /// <summary>Variables that the rules of all enemies share.</summary>
    public int[] m_GrobalCheckVar = new int[EnemyAI.Variables];

    /// <summary>Hits on the lead by bullets with a tail (0) and by missiles (1). Others aren't counted.</summary>
    public int[] AttackedList = new int[2];

    /// <summary>The ships that enemies aim at first.</summary>
    public List<FieldShip> m_TopMainTargetPlayer = [];

    /// <summary>The cosine of a right angle. Places with a greater one lie ahead.</summary>
    public float m_FrontCheck = -4.371139e-8f;

    /// <summary>Whether the next stage of a league is being loaded.</summary>
    public bool m_ChallengeNextStageLoading;

    /// <summary>Whether the script forbids the player's ships to shoot.</summary>
    public bool m_ShipNoramlSkillsStop;

    [NotCopied]
    public PlayerLeaderData m_PlayerLeaderData;

    [NotCopied]
    public PlayerSpecialSkill m_PlayerSpecialSkill;

    public BattleScore Score { get; } = new();
    public ref float m_ComboTotalCount => ref Score.m_ComboTotalCount;
    public ref float m_ComboTotalCountMax => ref Score.m_ComboTotalCountMax;
    public ref int[] m_ComboCountMaxs => ref Score.m_ComboCountMaxs;
    public ref COMBO_DATA? m_ComboData => ref Score.m_ComboData;

    /// <summary>The listener that <see cref="SetActiveAudioListener"/> switches on.</summary>
    [AllowNull]
    public AudioListenerObj m_AudioListener;

    /// <summary>The plane on which the finger is found, in the view from above.</summary>
    public Plane m_Plane = new(Vector3.UnitY, 0);

    /// <summary>The number of shuttles to call again when the next stage of a league begins.</summary>
    public int m_ReShuttleCallCnt;

    /// <summary>The enemies of this stage of a league; null elsewhere.</summary>
    public CHALLENGE_ENEMY_LEVEL_DATA? m_ChallengeLevelData;

    /// <summary>The day's score in the league before this run.</summary>
    public double m_ChallengeStartScore;

    /// <summary>Called at the end of a film. Nothing follows from it at present.</summary>
    public void CutSceneEnd() { }

    /// <summary>
    /// Called in place of the report when a stage of a league is flown once more. Nothing follows from it at present.
    /// </summary>
    public void RetryPlay() { }

    /// <summary>Counts an enemy that another one has summoned.</summary>
    public void CountChild(int summoner)
    {
        var (came, destroyed) = m_SummonChildDestroyList.GetValueOrDefault(summoner);
        m_SummonChildDestroyList[summoner] = (came + 1, destroyed);
    }

    public bool IsFriendObj(Node obj) => playerFriend != null && playerFriend.Node == obj;

    /// <summary>Adds a ship by its id. Of several with one id the first stays.</summary>
    public void AddPlayer(Player value, int valueId) => dicPlayer.TryAdd(valueId, value);

    /// <summary>The ship with an id; the lead if there is none.</summary>
    public Player? GetPlayer(int value) => dicPlayer.GetValueOrDefault(value).OrNull() ?? player;

    /// <summary>
    /// The places of a lead's wingmen, first the left one; null where none flies. Empty for other ships, and without a squad.
    /// </summary>
    /// <param name="lead">The <see cref="Player.pos_index"/> of the lead.</param>
    public Span<Player?> WingmenOf(int lead) => 2 * lead + 1 < list_squad.Length ? list_squad.AsSpan(2 * lead, 2) : [];

    /// <summary>Whether the stage is one with a boss.</summary>
    internal static bool IsBossStage => Data.COMMON_STAGE_DATA is { Mode: COMMON_STAGE_DATA.StageMode.BossStage };

    /// <summary>Whether nobody may steer, shoot or change ships now.</summary>
    public bool CheckControlLock() =>
        is_endWave
        || mgrIntro.m_IsChallengeNextStageChagne
        || mgrBoss.stage.IS_CONTROL_LOCK
        || mgrStage.bgSpace.OrNull() is { IS_CONTROL_LOCK: true };

    /// <summary>Raises <see cref="LeadHurt"/>.</summary>
    public void TellHurt(Bullet? shot, float value) => LeadHurt?.Invoke(shot, value);

    /// <summary>Lets the battle be heard from behind the lead, instead of from the camera.</summary>
    public void SetActiveAudioListener(bool active)
    {
        if (m_AudioListener.OrNull() is not { } ear || ear.IsShown == active)
            return;
        ear.SetTarget(active ? player.OrNull()?.tran : null);
        ear.SetXPosTarget(active ? mgrCam.tranCamStage : null);
        ear.ListenerEnable(active);
        ear.SetActive(active);
        mgrCam.camStage.Get<AudioListener>()!.Enabled = !active;
    }

    /// <summary>Tells the current lesson that something has happened, if it waits for that.</summary>
    public void TellLesson(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE code)
    {
        if (mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lesson && lesson.IsCheckTutorialEvent(code))
            lesson.Happen();
    }

    /// <summary>Applies changed options to all parts that have read them.</summary>
    public void RefreshStage()
    {
        mgrCon.SetOptionData();
        // Shows size their ships as they need them.
        if (is_play)
            foreach (var ship in list_player.Concat(list_squad))
                ship.OrNull()?.SetOptionData();
        mgrEnemy.SetOptionData();
        mgrUI.status.user.SetOptionData();
        mgrUI.change.SetOptionData();
        mgrUI.aim.SetOptionData();
        foreach (var it in mgrUI.uiAimArea.aimSquard)
            it.SetOptionData();
    }

    /// <summary>Holds the battle while somebody speaks or teaches. Only the display goes on.</summary>
    public void HoldStill()
    {
        mgrTime.m_BaseTime.StopTimeScale(0);
        is_Pause = true;
        ForLeadAndWingmen(static it => it.LoopMotionCancel());
        mgrStage.bgSpace.OrNull()?.MovePause();
        mgrCam.MovePause();
        mgrBullet.BulletsParticlePause();
    }

    /// <summary>Ends <see cref="HoldStill"/>.</summary>
    public void GoOn()
    {
        is_Pause = false;
        mgrTime.m_BaseTime.EndTimeScale();
        ForLeadAndWingmen(static it => it.RefreshAutoY());
        mgrStage.bgSpace.OrNull()?.MoveResume();
        mgrCam.MoveResume();
        mgrBullet.BulletsParticlePlay();
    }

    bool ISoundScene.IsBattle => true;

    bool ISoundScene.IsSilent => false;

    Vector3 ISoundScene.Lead => player == null ? Vector3.Zero : player.tran.Position;

    SideType ISoundScene.MusicSide => Data.COMMON_STAGE_DATA is null ? SideType.All : Data.PLAY_SIDE;

    static PlayManager? live;

    readonly Dictionary<int, Player> dicPlayer = [];

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Applies changes of the developers' options. The view of the start changes at once, too.</summary>
    void FollowTuning()
    {
        RefreshStage();
        if (is_play && PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_START_TOP_CAMERA))
            mgrCam.SetNormalCamera(CameraManager.SecondsOfView);
    }

    void ForLeadAndWingmen(Action<Player> act)
    {
        if (player.OrNull() is not { } lead)
            return;
        act(lead);
        foreach (var it in WingmenOf(lead.pos_index))
            if (it.OrNull() is { } wingman)
                act(wingman);
    }
}
