using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Everything that is seen over a battle, as <c>mgrUI</c> of <see cref="PlayManager"/>. All of it is made when the battle's scene
/// opens; afterwards it is only shown, hidden and told what to show.
/// </summary>
[One]
public sealed class UIManager : Component
{
    public const string STR_TIME = "{0:D2}:{1:D2}";
    public const string STR_CNT = "{0}/{1}";

    public Canvas canvasFront;
    public Canvas canvasPopup;

    /// <summary>What moves with the ships.</summary>
    public Canvas canvasFrontMove;
    public Rect canvasFrontTran;
    public Rect canvasPopupTran;
    public Rect m_PanelTran;
    public UIHPList listHp;
    public UIStatus status;
    public UIChange change;
    public UIGameSkillMessage skillMSG;
    public UIMessageManger uiMsg;
    public UIDamageManger damageManger;
    public UIBuffFontManager buffFontManager;
    public UIOption option = new();
    public UIPopup popup;
    public UIGamePause pause;
    public UIGameResult uiresult;
    public UIStatusTekko uiTekko;
    public ConcentratedAttack_UIController concentratedAttackController;
    public UIDangerAlarm uiDangerAlarm;
    public UILobbyItemPopup uiLobbyItemPopup;
    public UIItemDescPopup uiItemDescPopup;
    public UIScoutGetPopup uiScoutGetPopup;
    public UIShortDialogue uiShortDialogue;
    public WingmanEngage wingmanEngage;
    public UIPanelEffect panelEffect;
    public UIResearch m_UIResearch;

    /// <summary>What the tutorial makes its overlay from.</summary>
    public Node objTutorial;

    /// <summary>The lead ship's; the wingmen's are in <see cref="uiAimArea"/>.</summary>
    [Fresh]
    public UIAim aim = null!;
    public UIAimArea uiAimArea;
    public AimArea aimArea;

    /// <summary>One for each lead ship, by its slot.</summary>
    public UIChangeButton[] btnChange = [];

    // The columns at both sides where the ship-change buttons stand.
    public Rect rectL;
    public Rect rectR;

    /// <summary>Its size is the screen's, for markers and tutorials.</summary>
    public Rect rectPopupLayout;
    public UILobbyShipCard prefabCard;
    public UIResearchRader m_UIResearchRader;
    public Image imgWhitePlane;

    /// <summary>Over the whole screen while somebody speaks in its middle.</summary>
    public ButtonObject? m_SpeechCenterBtn;
    public UISummonInfo m_UISummonInfo;
    public UIFriendAccompanyResult? m_UIFriendAccompanyResult;
    public UIFriendSelectPopup uiFriendSelectPopup;
    public UIStageOpenPopup uiStageOpenPopup;
    public UILevelUpPopup uiLevelUpPopup;
    public UIToastAlarm uiToastAlarm;
    public UIGameBoss uiBoss;
    public Color col_shield;
    public Color col_hp_red;
    public Color col_hp_yellow;

    /// <summary>What goes in a pause and in cut scenes.</summary>
    public List<Group> m_HideObjs = [];

    /// <summary>What goes when a wave asks for it.</summary>
    public List<Group> m_WaveActHideObjs = [];

    // Which of them were shown when they went last; none before the first time.
    public bool[]? m_HideObjActives;
    public bool[]? m_WaveACtHideObjActives;
    public UIX1PanelEffect? m_X1PanelEffect;
    public GetShip? m_GetShip;
    public UIClearMission? m_UIClearMission;
    public UIMissionTargets? m_UIMissionTargets;
    public UIChallengeNextStage? m_UIChallengeNextStage;
    public Node m_SPSKillPanel;
    public DeathUIEffect? m_DeathUIEffect;
    public UIComboMessage? m_UIComboMessage;
    public UIDropItemMoveManager m_UIDropItemMoveManager;
    public Node? m_TutorialMoveGuide;
    public UIInGameBattleTutorial? m_UIInGameBattleTutorial;

    /// <summary>Where the speech windows hang while no tutorial has taken them.</summary>
    public Rect m_UIShortDialogueParent;

    /// <summary>Once, when the stage has its ships.</summary>
    [ToBuild]
    public void Init()
    {
        status.user.Init();
        change.Init();
    }

    /// <summary>The league flies on into its next stage.</summary>
    [ToBuild]
    public void SetChallengeStageChageInit() { }

    /// <summary>Asks for the pause: the display goes, then the popup comes.</summary>
    [ToBuild]
    public void ClickOption() { }

    [ToBuild]
    public void ShowPause() { }

    [ToBuild]
    public void CancelShowPause() { }

    /// <summary>The display comes back after a pause.</summary>
    [ToBuild]
    public void HidePause() { }

    [ToBuild]
    public void CutSceneHide() { }

    [ToBuild]
    public void CutSceneShow() { }

    /// <summary>For waves, and when the first battle is skipped.</summary>
    [ToBuild]
    public void HideUI() { }

    [ToBuild]
    public void ShowUI() { }

    /// <summary>All that a pause hides is there again at once.</summary>
    [ToBuild]
    public void HideInit() { }

    [ToBuild]
    public void TutorialSkipFrontCanvasHide() { }

    /// <summary>A number at the ship-change button of a slot.</summary>
    [ToBuild]
    public void WingmanDamage(float value, DAMAGE_FONT_TYPE type, bool isShield, int index) { }

    /// <summary>A flash where the lead ship is seen.</summary>
    [ToBuild]
    public void ShowSPSkillPanealEffect() { }
}
