using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is read during a fight: the lead ship's gauges, clock, score, missions, and the smaller displays among them.</summary>
public sealed partial class UIStatus : Component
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
    public Node objAuto;

    /// <summary>Keeps room for a boss's bar.</summary>
    public Node objUIBossGap;
    public UIStatusMode statusMode;
    public UIStatusModeFront statusModeFront;
    public UIGameDestroyEnemy destroyEnemy;
    public UIGameWavePrint wavePrint;
    public UIBtnSummonPlayer btnFriendSummon;
    public UIGameEpicEvent epicEvent;
    public UIGameUser user;
    public UIGameBossIntro bossIntro;
    public UIGameSubCamera subCamera;
    public UIGameCountDown countdown;
    public UIGameDistancePoint distancePoint;

    [Fresh]
    public UIStatusTekko tekko;
    public Text txtType;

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

    /// <summary>Once in a battle.</summary>
    [ToBuild]
    public void Init() { }

    /// <summary>The league flies on into its next stage; its score goes on.</summary>
    [ToBuild]
    public void SetChallengeStageChageInit() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void Hide() { }

    /// <summary>Begins to go, for a pause or a cut scene.</summary>
    [ToBuild]
    public void ShowPause() { }

    /// <summary>Has gone at once.</summary>
    [ToBuild]
    public void SetAniEnd() { }

    [ToBuild]
    public void HidePause() { }

    [ToBuild]
    public void SetHideSetInteger() { }
}
