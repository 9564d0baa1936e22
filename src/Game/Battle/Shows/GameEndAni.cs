using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A stage of its own inside the battle, with its own cameras. Ships and enemies are put into it, and its clips show them. It
/// plays the end of a battle, and bosses that come or fall.
/// </summary>
public partial class GameEndAni : Component
{
    /// <summary>Shown for as long as something plays.</summary>
    public Node obj;

    /// <summary>The parent of <see cref="obj"/>, which each show takes to its place.</summary>
    [NotCopied]
    public Node? tran;
    public Animator ani;

    /// <summary>The place of the companion in <see cref="tranShips"/> and <see cref="players"/>.</summary>
    internal const int FriendPlace = 3;

    /// <summary>The places of the ships: the lead, two others of the squad, the companion.</summary>
    public Node[] tranShips = [];

    /// <summary>The nodes that these places move with.</summary>
    public Node[] tranShipParents = [];

    /// <summary>The node that turns the camera.</summary>
    public Node tranStageCameraLook;

    /// <summary>The node that the camera looks at.</summary>
    public Node tranStageCameraTarget;

    /// <summary>The place of an enemy.</summary>
    public Node tranDefenceShip;
    public Camera camStage;
    public Camera camBg;

    /// <summary>The seconds of each clip.</summary>
    [NotCopied]
    public readonly Dictionary<string, float> dicAniTime = [];

    /// <summary>The clip that plays, has played or is going to; empty for none.</summary>
    [NotCopied]
    public string strPlayAni = "";

    /// <summary>The enemy that is shown.</summary>
    [NotCopied]
    public Enemy? m_EndEnemy;

    /// <summary>The enemies that are shown together.</summary>
    [NotCopied]
    public readonly List<Enemy> m_EndEnemyList = [];

    /// <summary>The ships in the places of <see cref="tranShips"/>.</summary>
    [NotCopied]
    public readonly Player?[] players = new Player?[4];

    protected GameEndAni()
    {
        listLook = new LookAtConstraints(FindObject);
        showBoss = new(DoShowBossEnemy);
        showEnemies = DoShowEnemy();
    }

    /// <summary>Prepares the shows. Called when the battle begins, and between the stages of a league.</summary>
    public virtual void Init()
    {
        if (tran == null)
        {
            tran = new Node(obj.Name, obj.Parent);
            obj.SetParent(tran, keepPlace: false);
            obj.ResetPose();
        }
        ShowZoomEnemyID = ShowIntro_BossID = -1;
        ReadClips();
        obj.SetActive(false);
    }

    /// <summary>Plays an animation of the ship in one of the places.</summary>
    public virtual void SetEventPlayString(string value, int idx) =>
        players[idx].OrNull()?.shipModel.OrNull()?.PlayBody(value);

    /// <summary>Chooses how the battle ends, for <see cref="Show"/>.</summary>
    /// <param name="valueSuccess">Whether it ends as a success. League runs always do, although their last stage is lost.</param>
    /// <returns>The seconds of the end; 0 if there is nothing to show.</returns>
    public float GetAniTime(bool valueSuccess)
    {
        isSuccess = valueSuccess;
        if (ClipOfStage() is { } ofStage)
        {
            strPlayAni = ofStage;
            return GetAniTime() - ResultComesEarlier;
        }
        strPlayAni = DrawUsualClip();
        return GetAniTime();
    }

    /// <summary>The seconds of the chosen clip.</summary>
    public float GetAniTime() => dicAniTime.GetValueOrDefault(strPlayAni);

    /// <summary>Whether a clip has been chosen.</summary>
    public bool IsPlayAni() => strPlayAni.Length > 0;

    /// <summary>Plays the end that <see cref="GetAniTime(bool)"/> has chosen. The ships must be in their places.</summary>
    /// <param name="is_success">The value that the end was chosen for.</param>
    public void Show(bool is_success)
    {
        if (!IsPlayAni())
        {
            Log.Warning("There is no show for this end.");
            return;
        }
        ShowZoomEnemyID = -1;
        SetShow();
        Battle.mgrEnemy.HideAllItem();
        var ending = PLAY_DATA.ins.IS_GUEST ? null : StageEnding;
        if (ending is not null)
            BringEnemy(isSuccess ? ending.V_ModelName : ending.D_ModelName);
        ani.Play(strPlayAni);
        bool isEnemySeen = ending is { V_ModelName.Length: > 0 } && m_EndEnemy != null;
        if (is_success && !strPlayAni.Contains(m_BossCheck) && !isEnemySeen)
            After(FirstLook, HideEnemy);
        RestartCall(GetAniTime(), ShowUI);
        if (!isSuccess && (Battle.mgrBoss.emgBoss == null || IsWon))
            After(FirstLook, ShowExplore);
    }

    /// <summary>Lets the cameras of the show take over from those of the battle.</summary>
    public void SetShow()
    {
        tran!.ResetPose();
        TakeOver(camStage, Battle.mgrCam.camStage);
        TakeOver(camBg, Battle.mgrCam.camStageBg);
        obj.SetActive(true);
        ani.Enabled = true;
        m_EndEnemy = null;
        listLook.Clear();
    }

    /// <summary>Puts an enemy into one of the places.</summary>
    /// <param name="is_middle">Whether the enemy comes from the battle, and goes back to it.</param>
    public void SetEndEnemy(Enemy endEnemy, Node parent, bool is_middle)
    {
        endEnemy.tran.SetParent(parent, keepPlace: false);
        endEnemy.tran.ResetPose();
        if (is_middle)
            return;
        endEnemy.data_enemy ??= new ENEMY_DATA();
        endEnemy.data_air ??= new AIR_DATA { size = 1 };
        // The ground must not move away under the last picture.
        if (Battle.mgrStage.bgSpace.OrNull() is { } map)
            map.tranGround = null;
    }

    protected static PlayManager Battle => PlayManager.ins;
    protected static Player Lead => PlayManager.ins.player!;

    protected override void OnUpdate() => listLook.Turn();

    const string strEndAniSuccess = "GameEndShipSuccess";
    const string strEndAniLanding = "GameEndShipLanding";
    const string strEndAniFail = "GameEndShipFail";
    const string strEndAniFail_not_die = "GameEndShipFailNotDie";

    /// <summary>Seconds by which the result comes in before the end that only this stage has is over.</summary>
    const float ResultComesEarlier = 0.8f;

    /// <summary>Seconds for which the enemies of the battle are still seen as they were.</summary>
    const float FirstLook = 0.5f;

    // Ends with this in their name keep the enemies in the picture.
    const string m_BossCheck = "_BOSS_";

    readonly LookAtConstraints listLook;
    ClipGroups dicListAni = null!;

    /// <summary>The value that <see cref="GetAniTime(bool)"/> was last given.</summary>
    bool isSuccess;

    static bool IsWon => Battle.mgrIntro.introType == IntroManager.INTROY_TYPE.OUTRO_SUCCESS;

    /// <summary>The end that only this stage has; null for most stages.</summary>
    internal static ENDINGCUT_DATA? StageEnding =>
        PLAY_DATA.ins.dataEndingCut.dic.GetValueOrDefault(PLAY_DATA.ins.COMMON_STAGE_DATA?.EndingSceneID ?? 0);

    /// <summary>The clip of the end that only this stage has; null if there is none.</summary>
    string? ClipOfStage()
    {
        string? clip = isSuccess ? StageEnding?.V_SceneName : StageEnding?.D_SceneName;
        return clip is not null && dicAniTime.ContainsKey(clip) ? clip : null;
    }

    /// <summary>The clip for the lead's model, or else one of the usual ends, drawn at random; empty if there is none.</summary>
    string DrawUsualClip()
    {
        string group =
            !isSuccess ? strEndAniFail
            : Battle.mgrStage.bgSpace.OrNull()?.IntroGround != null ? strEndAniLanding
            : strEndAniSuccess;
        string own = Utility.Interned($"{group}_{Lead.shipModel.OrNull()?.str_name}");
        if (!isSuccess && Lead.data.hp > 0 && dicListAni.Has(strEndAniFail_not_die))
            group = strEndAniFail_not_die;
        return dicAniTime.ContainsKey(own) ? own : dicListAni.Draw(group) ?? "";
    }

    void ReadClips()
    {
        dicListAni = ClipGroups.ByName(ani);
        foreach (var clip in ani.Clips.Clips)
            dicAniTime.TryAdd(clip.Name, clip.Length);
    }

    static void TakeOver(Camera mine, Camera theirs)
    {
        mine.Near = 0.1f;
        mine.Far = theirs.Far;
        mine.Clear = theirs.Clear;
        mine.Background = theirs.Background;
        theirs.Enabled = false;
    }

    /// <summary>Puts the boss of the stage into the show, or else an enemy of the model.</summary>
    void BringEnemy(string model)
    {
        var boss = Battle.mgrBoss.emgBoss.OrNull();
        if (boss is not null && Battle.mgrBoss.stage.OrNull() is { } road)
        {
            road.tranStage.SetParent(road.tran, keepPlace: false);
            road.tranStage.ResetPose();
        }
        m_EndEnemy = boss ?? (model.Length > 0 ? Battle.mgrEnemy.GetEnemy(model) : null);
        if (m_EndEnemy == null)
            return;
        SetEndEnemy(m_EndEnemy, tranDefenceShip, is_middle: false);
        m_EndEnemy.Init();
        m_EndEnemy.obj.SetActive(true);
    }

    void HideEnemy() => Battle.mgrEnemy.AllHide(isChallenge: false);

    /// <summary>The node for a word that clips use, such as "SHIP01" or "SHIPINSIDE01"; null if there is none.</summary>
    Node? FindObject(string value, bool is_look) =>
        value switch
        {
            "CAMERA" => is_look ? tranStageCameraLook : tranStageCameraTarget,
            ['S', 'H', 'I', 'P', 'I', 'N', 'S', 'I', 'D', 'E', '0', var number] => PlaceOf(tranShips, number),
            ['S', 'H', 'I', 'P', '0', var number] => PlaceOf(tranShipParents, number),
            _ => null,
        };

    static Node? PlaceOf(Node[] places, char number) => places.ElementAtOrDefault(number - '1');
}
