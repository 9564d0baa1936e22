using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is read during a fight: the lead ship's gauges, clock, score, missions, and the smaller displays among them.</summary>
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

    /// <summary>The gauges.</summary>
    public Node objLayout;

    /// <summary>With the combo's line; a combo counts only while it is shown.</summary>
    public Node objTopHideComboObject;

    // Where other displays hang themselves.
    public Rect rectTLL;
    public Rect rectTR;
    public Rect rectT;
    public Rect rectR;
    public Rect rectL;
    public ButtonObject btnAuto;
    public ButtonObject btnPause;

    /// <summary>Keeps room for a boss's bar.</summary>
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

    [Fresh]
    public UIStatusTekko tekko;

    /// <summary>Takes the display away and brings it back: the number "Pause", the switches "Out" and "Auto".</summary>
    public Animator ani;

    /// <summary>Between <see cref="Show"/> and <see cref="Hide"/>.</summary>
    public bool is_ShowUI;

    // What works on the lead ship, and what its skills have counted: for the tag skill, then for the special one.
    public UIBuffObject[] m_UIBuffs = [];
    public UIBuffObject[] m_UIDeBuffs = [];
    public UIStackObject[] m_UIStacks = [];
    public UILeaderBuff m_UILeaderBuff;

    // They slide out while ships change.
    public UIObject objChangeL;
    public UIObject objChangeR;

    /// <summary>Shown while a warning holds the screen.</summary>
    public Node objWarning;
    public Node[] objWarningBGs = [];

    // Of every bar that tells shield and hull.
    public Color col_shield;
    public Color col_hp;

    // What lessons frame.
    public Rect m_TutorialHpRect;
    public Rect m_TutorialBuffRect;
    public Rect m_TutorialScoreRect;
    public Rect m_TutorialTimeAttactRect;

    public UIStatus()
    {
        (flashing, charging) = (StartTimeColorAni(), UpdateVimraBtn());
        (fuelling, news) = (ChallengeTimeAni(), ShowMissionSuccess());
        (mending, shielding) = (new(UpdateHPAni), new(UpdateShildAni));
    }

    /// <summary>Once in a battle.</summary>
    public void Init()
    {
        InitScore();
        UpdatePrintHP(1, false);
        UpdatePrintShild(1, false);
        tekko = Battle.mgrUI.uiTekko;
        tekko.Init();
        UpdateHP(Lead.data, false);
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
            // Nobody counts on the first flight, and its place is where it can be skipped.
            txtScore.SetActive(false);
            objTopHideComboObject.SetActive(false);
        }
        ScoreEffectHide();
    }

    void IBattleWidget.NextStage() => SetChallengeStageChageInit();

    /// <summary>The league flies on into its next stage; its score goes on.</summary>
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
        if (ani.Get("Pause") != 0)
            ani.Set("Pause", 2);
        else
            ani.Set("Out", false);
        Battle.mgrUI.uiMsg.Show();
        destroyEnemy.StartGame();
        btnFriendSummon.Show();
        Lead.EnableHpWarning();
        Battle.mgrUI.change.InitBtnVimra();
        is_ShowUI = true;
        Battle.mgrUI.change.btnSpecial.ResetUpdate();
        if (m_ChallengePenaltyEffectObj.IsActive)
            PlayPenaltySound();
        else
            HidePenalty();
    }

    public void Hide()
    {
        float pause = ani.Get("Pause");
        if (pause != 0)
            ani.Set("Pause", pause == 2 ? 3 : 1);
        else
            ani.Set("Out", true);
        btnFriendSummon.Hide();
        Battle.mgrUI.m_UIResearch.Hide();
        Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        Battle.mgrUI.uiMsg.Hide();
        foreach (var it in (ReadOnlySpan<SummonPlayer?>)[Battle.playerFriend, Battle.playerSummon])
            if (it != null && it.obj.IsActive)
                it.OuttroMotion();
        is_ShowUI = false;
    }

    /// <summary>Begins to go, for a pause or a cut scene.</summary>
    public void ShowPause()
    {
        wavePrint.ActiveWarning(false);
        ani.Set("Pause", ani.Get("Pause") == 2 ? 3 : 1);
        btnFriendSummon.Hide();
    }

    /// <summary>Has gone at once.</summary>
    public void SetAniEnd()
    {
        ani.Advance(1);
        PausePenaltySound();
    }

    public void HidePause()
    {
        btnFriendSummon.Show();
        wavePrint.ActiveWarning(true);
        ani.Set("Pause", 2);
        UnPausePenaltySound();
    }

    // What runs again and again.
    readonly IEnumerable<Wait> flashing;
    readonly IEnumerable<Wait> charging;
    readonly IEnumerable<Wait> fuelling;
    readonly IEnumerable<Wait> news;
    readonly Steps<(AIR_DATA Data, float Mended)> mending;
    readonly Steps<(AIR_DATA Data, float Mended)> shielding;

    static PlayManager Battle => PlayManager.ins;
    static bool IsBossStage => PLAY_DATA.ins.COMMON_STAGE_DATA is { Mode: COMMON_STAGE_DATA.StageMode.BossStage };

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
        btnFriendSummon.SetBtn(Battle.playerFriend, true, true);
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
