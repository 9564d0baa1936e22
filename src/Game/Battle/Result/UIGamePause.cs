using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The battle stands still. One can read what it is about and what it brings, change the options, go on or leave. Testers can end it
/// as they like.
/// </summary>
[One]
public sealed class UIGamePause : Component
{
    public Node obj;
    public Animator aniPopupBg;

    /// <summary>The stage and the options.</summary>
    public ButtonObject[] btnTabs = [];
    public Node objInfo;
    public UILobbyOption lobbyOption;
    public ButtonObject btnLobby;
    public ButtonObject btnClose;

    // For testers: what they want to have shot down, hit and found.
    public ButtonObject btnClear;
    public ButtonObject btnFail;
    public InputField inputResultEnemy;
    public InputField inputResultCrash;
    public InputField inputResultProbe;
    public Node objTest;
    public ButtonObject btnDev;
    public Text m_NowStageText;
    public Text m_NowStageTitle;
    public Text m_NowStageDesc;
    public UIObjectTxt uiPlanetReward;
    public Node objMission;
    public UIGameStageInfo stageInfo;
    public Text txtRewardTitle;
    public Image imgRewardTitleFrame;

    /// <summary>The rewards are those of a first clear.</summary>
    public Node objRewardFrame;
    public UIReuseGrid m_StageRewadItemGrid;

    [ToBuild]
    public void Init() { }

    /// <summary>Opens it. Time stops when it is open.</summary>
    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void ClickTab(int idx) { }

    /// <summary>Goes on, after a question when options are not saved yet.</summary>
    [ToBuild]
    public void OnClickContinue() { }

    [ToBuild]
    public void PlayContinue() { }

    /// <summary>Closes it and lets time go on. The HUD stays as it is.</summary>
    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void ClickLobby() { }

    [ToBuild]
    public void ClickGameComplete() { }

    [ToBuild]
    public void ClickGameFail() { }
}
