using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The display during a fight: the gauges of the lead, clock, score, missions, and the smaller displays among them.
/// </summary>
public sealed partial class UIStatus : Component, IBattleWidget
{
    public const string STR_TIME = "{0:D2}:{1:D2}:{2:D2}";
    public const string STR_SHIELD = "SHIELD";
    public const string STR_HP = "HP";
    public const string STR_STAR01 = "icon_star_01";
    public const string STR_STAR02 = "icon_star_02";
    public const string STR_ADDTIME = "+{0}Sec";
    public const string STR_PER = "%";
    public const string STR_LAST_ONE = "1%";
    public const string STR_LAST_ZERO = "0%";

    public Node obj;
    public Rect rect;

    /// <summary>The parent of the gauges.</summary>
    public Node objLayout;

    /// <summary>The part with the combo's line. A combo counts only while this is shown.</summary>
    public Node objTopHideComboObject;

    // The parents of other displays.
    public Rect rectTLL;
    public Rect rectTR;
    public Rect rectT;
    public Rect rectR;
    public Rect rectL;
    public ButtonObject btnAuto;
    public ButtonObject btnPause;

    /// <summary>Keeps room for the bar of a boss.</summary>
    public Node objUIBossGap;
    public Node missionNews;
    public UIStatusMode statusMode;
    public UIStatusModeFront statusModeFront;
    public UIGameWavePrint wavePrint;
    public UIBtnSummonPlayer btnFriendSummon;
    public UIGameEpicEvent epicEvent;
    public UIGameUser user;
    public UIGameBossIntro bossIntro;
    public UIGameSubCamera subCamera;
    public UIGameCountDown countdown;
    public UIGameDistancePoint distancePoint;
    public UIGameDestroyEnemy destroyEnemy;

    [NotCopied]
    public UIStatusTekko tekko;

    /// <summary>
    /// Hides the display and brings it back, by the number "Pause" and the switch "Out". The switch "Auto" is only turned off: no
    /// clip waits for it at present.
    /// </summary>
    public Animator ani;

    /// <summary>Whether the display is shown, from <see cref="Show"/> to <see cref="Hide"/>.</summary>
    public bool is_ShowUI;

    /// <summary>The places for buffs of the lead.</summary>
    public UIBuffObject[] m_UIBuffs = [];

    /// <summary>The places for debuffs of the lead.</summary>
    public UIBuffObject[] m_UIDeBuffs = [];

    /// <summary>The counts of the lead's tag skill (0) and special skill (1).</summary>
    public UIStackObject[] m_UIStacks = [];

    public UILeaderBuff m_UILeaderBuff;

    // The parts that slide out while ships change.
    public UIObject objChangeL;
    public UIObject objChangeR;

    /// <summary>Shown while a warning holds the screen.</summary>
    public Node objWarning;
    public Node[] objWarningBGs = [];

    /// <summary>The colour of the shield on all bars.</summary>
    public Color col_shield;

    /// <summary>The colour of the hull on all bars.</summary>
    public Color col_hp;

    // The parts that lessons frame.
    public Rect m_TutorialHpRect;
    public Rect m_TutorialBuffRect;
    public Rect m_TutorialScoreRect;
    public Rect m_TutorialTimeAttactRect;

    public UIStatus()
    {
        flashing = StartTimeColorAni();
        charging = UpdateVimraBtn();
        fuelling = ChallengeTimeAni();
        news = ShowMissionSuccess();
        raisingHull = new(UpdateHPAni);
        raisingShield = new(UpdateShildAni);
    }

    /// <summary>Prepares the display. Called once in a battle.</summary>
    public void Init()
    {
        InitScore();
        UpdatePrintHP(1, is_set: false);
        UpdatePrintShild(1, is_set: false);
        tekko = Battle.mgrUI.uiTekko;
        tekko.Init();
        UpdateHP(Lead.data, is_set: false);
        UpdateVP(Lead.data);
        objWarning.SetActive(false);
        objLayout.SetActive(false);
        m_HpShildGroup.Alpha = m_VimraGroup.Alpha = Resting;
        TimeInit();
        StopRoutine(m_Coroutine);
        if (BattleRules.Now.HasFullDisplay)
            m_Coroutine = StartRoutine(DoPrintTime());
        EndMissionNews();
        InitParts();
        InitEffects();
        SetParent(Battle.mgrUI.change.uiBottom, rectR);
        SetParent(epicEvent.btnShot, rectR);
        is_ShowUI = false;
        InitLeague();
        if (!BattleRules.Now.HasFullDisplay)
        {
            btnAuto.SetActive(false);
            btnPause.SetActive(false);
        }
        ScoreEffectHide();
    }

    void IBattleWidget.NextStage() => SetChallengeStageChageInit();

    /// <summary>Prepares the display for the next stage of a league. The score goes on.</summary>
    public void SetChallengeStageChageInit()
    {
        Score.NextStage();
        m_ComboLineImg.Fill = 0;
        objWarning.SetActive(false);
        objLayout.SetActive(false);
        statusModeFront.Init();
        countdown.Init();
        distancePoint.Init();
        tekko.Init();
        m_MissionSuccessTextList.Clear();
        EndMissionNews();
        ScoreEffectHide();
        for (int i = 0; i < m_MissionStars.Length; i++)
            ResetMissionStar(i);
        InitEffects();
        PlaceLeague();
        is_ShowUI = false;
    }

    public void Show()
    {
        objLayout.SetActive(true);
        startTime = Time.Local;
        if (ani.Get(PauseState) != NeverPaused)
            ani.Set(PauseState, Back);
        // The display may have been hidden before the pause or the film.
        IsOut = false;
        Battle.mgrUI.uiMsg.Show();
        destroyEnemy.StartGame();
        btnFriendSummon.Show();
        Lead.EnableHpWarning();
        Battle.mgrUI.panelEffect.CheckWarning();
        Battle.mgrUI.change.InitBtnVimra();
        SetShown(true);
        Battle.mgrUI.change.btnSpecial.ResetUpdate();
        if (m_ChallengePenaltyEffectObj.IsActive)
            PlayPenaltySound();
        else
            HidePenalty();
    }

    public void Hide()
    {
        if (ani.Get(PauseState) != NeverPaused)
            GoAway();
        else
            IsOut = true;
        btnFriendSummon.Hide();
        m_UILeaderBuff.SetActiveToolTip(false);
        Battle.mgrUI.m_UIResearch.Hide();
        Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        Battle.mgrUI.uiMsg.Hide();
        foreach (var it in (ReadOnlySpan<SummonPlayer?>)[Battle.playerFriend, Battle.playerSummon])
            if (it != null && it.obj.IsActive)
                it.OuttroMotion();
        SetShown(false);
    }

    /// <summary>Begins to hide the display, for a pause or a cut scene.</summary>
    public void ShowPause()
    {
        wavePrint.ActiveWarning(false);
        GoAway();
        btnFriendSummon.Hide();
        m_UILeaderBuff.SetActiveToolTip(false);
    }

    /// <summary>Ends the animation of the display at once.</summary>
    public void SetAniEnd()
    {
        ani.Advance(1);
        PausePenaltySound();
    }

    public void HidePause()
    {
        btnFriendSummon.Show();
        wavePrint.ActiveWarning(true);
        ani.Set(PauseState, Back);
    }

    /// <summary>The number by which the animator hides the display for a pause and brings it back.</summary>
    const string PauseState = "Pause";

    // Its values. The clip of the first pause differs from that of later ones.
    const int NeverPaused = 0;
    const int FirstAway = 1;
    const int Back = 2;
    const int AwayAgain = 3;

    // Steps that are run again and again.
    readonly IEnumerable<Wait> flashing;
    readonly IEnumerable<Wait> charging;
    readonly IEnumerable<Wait> fuelling;
    readonly IEnumerable<Wait> news;
    readonly RoutinePool<Repair> raisingHull;
    readonly RoutinePool<Repair> raisingShield;

    static PlayManager Battle => PlayManager.ins;

    void GoAway() => ani.Set(PauseState, ani.Get(PauseState) == Back ? AwayAgain : FirstAway);

    /// <summary>Buttons that can't be seen would take the finger that steers.</summary>
    void SetShown(bool value) => is_ShowUI = objLayout.Get<Group>()!.TakesPresses = value;

    static void SetParent(Node? it, Rect to)
    {
        if (it != null)
            it.SetParent(to);
    }

    void InitParts()
    {
        statusModeFront.Init();
        wavePrint.Init();
        epicEvent.Init();
        user.Init();
        bossIntro.Init();
        subCamera.Init();
        distancePoint.Init();
        destroyEnemy.Init();
        btnFriendSummon.Init();
        btnFriendSummon.SetBtn(Battle.playerFriend, isFriend: true, setVimraSkill: true);
        btnFriendSummon.Show();
        Battle.m_PlayerLeaderData.SetLeaderData(Lead, Lead.data_ship);
        m_UILeaderBuff.SetLeaderBuff();
        m_UILeaderBuff.ActiveBuff(Lead);
    }

    void InitEffects()
    {
        foreach (var it in m_MissionStarEffs)
            it.SetActive(false);
        foreach (var it in m_UIBuffs)
            it.Hide();
        foreach (var it in m_UIDeBuffs)
            it.Hide();
        foreach (var it in m_UIStacks)
            it.Hide();
        foreach (var it in m_ComboTexts)
            it.InitTop();
        m_AddTimeObj.OrNull()?.SetActive(false);
    }
}
