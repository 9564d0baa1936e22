using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The whole display over a battle, as <c>mgrUI</c> of <see cref="PlayManager"/>. All of it is made when the battle's scene
/// opens; afterwards it is only shown, hidden and told what to show.
/// </summary>
[SceneSingleton]
public sealed class UIManager : Component
{
    public const string STR_TIME = "{0:D2}:{1:D2}";
    public const string STR_CNT = "{0}/{1}";

    public Canvas canvasFront;
    public Canvas canvasPopup;

    /// <summary>The canvas of all that moves with the ships.</summary>
    public Canvas canvasFrontMove;
    public Rect canvasFrontTran;
    public Rect canvasPopupTran;
    public UIHPList listHp;
    public UIStatus status;
    public UIChange change;
    public UIGameSkillMessage skillMSG;
    public UIMessageManger uiMsg;
    public UIDamageManger damageManger;
    public UIBuffFontManager buffFontManager;
    public UIPopup popup;
    public UIGamePause pause;
    public UIGameResult uiresult;
    public UIStatusTekko uiTekko;
    public ConcentratedAttack_UIController concentratedAttackController;
    public UIDangerAlarm uiDangerAlarm;
    public UIItemDescPopup uiItemDescPopup;
    public UIScoutGetPopup? uiScoutGetPopup;
    public UIShortDialogue uiShortDialogue;
    public WingmanEngage wingmanEngage;
    public UIPanelEffect panelEffect;
    public UIResearch m_UIResearch;

    /// <summary>The aim of the lead. Those of the wingmen are in <see cref="uiAimArea"/>.</summary>
    [NotCopied]
    public UIAim aim = null!;
    public UIAimArea uiAimArea;
    public AimArea aimArea;

    /// <summary>The button of each lead, by its slot.</summary>
    public UIChangeButton[] btnChange = [];

    /// <summary>The column at the left where buttons for other leads stand.</summary>
    public Rect rectL;

    /// <summary>The column at the right where buttons for other leads stand.</summary>
    public Rect rectR;

    /// <summary>A rectangle as large as the screen, for markers and lessons.</summary>
    public Rect rectPopupLayout;
    public UILobbyShipCard prefabCard;
    public UIResearchRader m_UIResearchRader;
    public Image imgWhitePlane;

    /// <summary>A button over the whole screen, while somebody speaks in its middle.</summary>
    public ButtonObject? m_SpeechCenterBtn;
    public UISummonInfo m_UISummonInfo;
    public UIFriendAccompanyResult? m_UIFriendAccompanyResult;
    public UIStageOpenPopup uiStageOpenPopup;
    public UILevelUpPopup uiLevelUpPopup;
    public UIToastAlarm uiToastAlarm;
    public UIGameBoss uiBoss;

    /// <summary>The colour of shields.</summary>
    public Color col_shield;

    /// <summary>The colour of hulls with little left.</summary>
    public Color col_hp_red;

    /// <summary>The colour of full gauges.</summary>
    public Color col_hp_yellow;

    /// <summary>The groups that are hidden in a pause and in cut scenes.</summary>
    public List<Group> m_HideObjs = [];

    /// <summary>The groups that are hidden when a wave asks for it.</summary>
    public List<Group> m_WaveActHideObjs = [];

    /// <summary>
    /// Whether each group of <see cref="m_HideObjs"/> was shown when they were last hidden. Only such groups come back.
    /// </summary>
    public bool[] m_HideObjActives = [];

    /// <summary>
    /// Whether each group of <see cref="m_WaveActHideObjs"/> was shown when they were last hidden. Only such groups come back.
    /// </summary>
    public bool[] m_WaveACtHideObjActives = [];

    public UIX1PanelEffect? m_X1PanelEffect;
    public GetShip? m_GetShip;
    public UIClearMission? m_UIClearMission;
    public UIMissionTargets? m_UIMissionTargets;
    public UIChallengeNextStage? m_UIChallengeNextStage;

    /// <summary>The parent of the light of a special skill, below all that moves with the ships.</summary>
    public Node m_SPSKillPanel;
    public DeathUIEffect? m_DeathUIEffect;
    public UIComboMessage? m_UIComboMessage;
    public UIDropItemMoveManager m_UIDropItemMoveManager;

    /// <summary>The parent of hints that lie over the fight. It is hidden while a show has the picture.</summary>
    public Node hints;
    public Node? m_TutorialMoveGuide;
    public UIInGameBattleTutorial? m_UIInGameBattleTutorial;

    /// <summary>The parent of the speech windows, while no lesson has taken them.</summary>
    public Rect m_UIShortDialogueParent;

    /// <summary>Prepares the display. Called once, when the ships of the stage stand.</summary>
    public void Init()
    {
        col_shield = new(134 / 255f, 199 / 255f, 1);
        col_hp_red = new(1, 58 / 255f, 0);
        col_hp_yellow = new(248 / 255f, 174 / 255f, 69 / 255f);
        if (m_SpeechCenterBtn != null)
        {
            m_SpeechCenterBtn.SetActive(false);
            m_SpeechCenterBtn.fncOnClick = _ => uiShortDialogue.StopCenterSpeech();
        }
        m_TutorialMoveGuide.OrNull()?.SetActive(false);
        Node.GetAllBelow(widgets);
        foreach (var it in widgets)
            it.Init();
        popup.Init();
        status.btnPause.fncOnClick = _ => ClickOption();
        // The countdown places itself below the stage's mission.
        status.countdown.Init();
        prefabCard.SetActive(false);
        m_HideObjActives = new bool[m_HideObjs.Count];
        m_WaveACtHideObjActives = new bool[m_WaveActHideObjs.Count];
    }

    /// <summary>Prepares the display for the next stage of a league.</summary>
    public void SetChallengeStageChageInit()
    {
        foreach (var it in widgets)
            it.NextStage();
    }

    /// <summary>Shows the display and starts its clocks, because the fight begins.</summary>
    public void BeginFight()
    {
        status.ChallengeTimeStart();
        change.Show(isChange: true);
        change.time_skill = PlayManager.ins.mgrTime.GetTime();
        status.Show();
        status.statusMode.SetMode();
    }

    /// <summary>Hides the display, then opens the pause.</summary>
    public void ClickOption()
    {
        // Until the pause opens, time still goes on, and the button can be pressed again.
        if (IsPending(ShowPause) || pause.obj.IsActive)
            return;
        wasAway = status.IsAway;
        if (!wasAway)
            HideDisplay();
        After(FadeOutTime, ShowPause);
    }

    /// <summary>Opens the pause, when the display has gone.</summary>
    public void ShowPause()
    {
        Silence();
        pause.Show();
        uiAimArea.HideAim();
    }

    public void CancelShowPause() => CancelCall(ShowPause);

    /// <summary>Brings the display back after a pause, unless a wave or a show had hidden it before.</summary>
    public void HidePause()
    {
        concentratedAttackController.SoundUnPause();
        status.UnPausePenaltySound();
        uiAimArea.ShowAim();
        if (wasAway)
            return;
        FadeIn(m_HideObjs, m_HideObjActives);
        status.HidePause();
        change.ShowChangeBtn(playtime: 0.7f);
    }

    /// <summary>Hides the display for a film.</summary>
    public void CutSceneHide()
    {
        HideDisplay();
        Silence();
        uiAimArea.HideAim();
    }

    /// <summary>Brings the display back after a film, even if it was hidden before.</summary>
    public void CutSceneShow()
    {
        wasAway = false;
        HidePause();
    }

    /// <summary>Hides the groups that a wave wants away.</summary>
    public void HideUI() => FadeOut(m_WaveActHideObjs, m_WaveACtHideObjActives);

    public void ShowUI() => FadeIn(m_WaveActHideObjs, m_WaveACtHideObjActives);

    /// <summary>Shows all groups of m_HideObjs again, at once.</summary>
    public void HideInit()
    {
        foreach (var it in m_HideObjs)
            it.Alpha = 1;
    }

    /// <summary>Hides everything but popups, because the player leaves the first flight.</summary>
    public void TutorialSkipFrontCanvasHide()
    {
        canvasFront.SetActive(false);
        canvasFrontMove.SetActive(false);
    }

    /// <summary>Shows the damage of a wingman at the button of its lead.</summary>
    public void WingmanDamage(float value, DAMAGE_FONT_TYPE type, bool isShield, int index)
    {
        if (index >= 0 && index < btnChange.Length)
            damageManger.SetDamage(
                value,
                target: null,
                DAMAGE_ARMOR_TYPE.None,
                bullet: null,
                isShield,
                type,
                isWingman: true,
                trans: btnChange[index].damageTran
            );
    }

    /// <summary>Shows light about the lead as its special skill begins.</summary>
    public void ShowSPSkillPanealEffect()
    {
        string effect = Utility.GetEffectName(SpecialSkillEffect);
        if (effect.Length == 0 || PlayManager.ins.player.OrNull() is not { } lead)
            return;
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            effect,
            lead.tran.Position,
            m_SPSKillPanel,
            static (panel, it) =>
            {
                if (it == null || PlayManager.ins.player.OrNull() is not { } lead)
                    return;
                it.SetParent(panel);
                it.Restart();
                it.tran.LocalScale = Vector3.One;
                var place = lead.tran.Position;
                PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
                it.tran.LocalPosition = place with { Z = 0 };
            }
        );
    }

    /// <summary>A row of the effect table.</summary>
    const int SpecialSkillEffect = 221;

    readonly List<IBattleWidget> widgets = [];

    /// <summary>Whether the display was hidden already when the pause began.</summary>
    bool wasAway;

    // Tweens go by the engine's time. These last as long for the player, however slow a show makes it.
    static float FadeOutTime => 0.3f * Time.Scale;
    static float FadeInTime => 0.1f * Time.Scale;

    void HideDisplay()
    {
        FadeOut(m_HideObjs, m_HideObjActives);
        status.ShowPause();
        change.PauseChangeBtn(time: 0.8f);
    }

    void Silence()
    {
        status.SetAniEnd();
        concentratedAttackController.SoundPause();
    }

    /// <summary>Fades out the groups that are shown.</summary>
    /// <param name="wereShown">Gets which of the groups were shown.</param>
    static void FadeOut(List<Group> groups, bool[] wereShown)
    {
        for (int i = 0; i < wereShown.Length; i++)
        {
            wereShown[i] = groups[i].Node.IsActive;
            if (!wereShown[i])
                continue;
            Tween.Cancel(groups[i]);
            Tween.Alpha(groups[i], 0, FadeOutTime, Ease.OutQuart);
        }
    }

    static void FadeIn(List<Group> groups, bool[] wereShown)
    {
        for (int i = 0; i < wereShown.Length; i++)
            if (wereShown[i])
            {
                Tween.Cancel(groups[i]);
                Tween.Alpha(groups[i], 1, FadeInTime, Ease.OutQuart);
            }
    }
}
