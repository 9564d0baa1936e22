using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What comes after the last enemy: the outcome, what the flight was worth, and what it has brought. It tells the server, and leads back
/// to the lobby or into the next flight.
/// </summary>
[One]
public sealed partial class UIGameResult : Component
{
    public Node obj;
    public Rect rect;

    /// <summary>The last picture of the battle, out of focus.</summary>
    public Node objBlure;
    public Node objResult;
    public Node objVictory;
    public Node objDefeat;
    public Animator animSuccess;
    public Animator animDefeat;

    /// <summary>The word alone, and after it the figures.</summary>
    public Node objSuccess;
    public Node objSuccessResult;
    public Text txtResultVTitle;
    public Text txtResultVTitle01;
    public Text txtResultVTitle02;
    public Text txtResultVStageTitle;
    public Text txtResultVStageNum;
    public Text txtResultDTitle;
    public Text txtResultDTitle01;
    public Text txtResultDTitle02;

    // The ships that flew. The best one stands out.
    public Rect[] rectResultCardParents = [];
    public Rect[] rectAceCards = [];
    public Node[] objAceCardTxts = [];

    /// <summary>Time, score, kills, probes and finds.</summary>
    public Text[] aryTxtResultValue = [];
    public UIGameStageInfo stageInfo;
    public Node objMission;

    /// <summary>What moves down when there are no missions.</summary>
    public Rect[] rectSResult = [];
    public ButtonObject btnReuslt;

    /// <summary>First that of a defeat, then that of a victory.</summary>
    public ButtonObject[] btnRewardOk = [];
    public UIObjectTxt uiPlanetReward;

    /// <summary>How a run in the league has ended.</summary>
    [Fresh]
    public S2C_ChallengeEnd? m_ChallengeData;

    [Fresh]
    public bool is_clear;

    /// <summary>It has been shown: once a battle is enough.</summary>
    [Fresh]
    public bool is_show;

    /// <summary>The account before this flight.</summary>
    [Fresh]
    public int preLv;

    [Fresh]
    public int preUserExp;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(bool value) { }

    /// <summary>Everything is there, and hidden.</summary>
    [ToBuild]
    public void ShowInitObject() { }

    [ToBuild]
    public void SetSuccessText() { }

    [ToBuild]
    public void SetTitleText() { }

    /// <summary>Tells the server how the flight has ended. Without one the result shows at once.</summary>
    [ToBuild]
    public void ShowResult(bool value) { }

    /// <summary>The server has answered.</summary>
    [ToBuild]
    public void ShowNetwork(S2C_StageEndBase reply) { }

    /// <summary>A run in the league is over.</summary>
    [ToBuild]
    public void ShowChallengeEnd() { }

    [ToBuild]
    public void RecieveChallengeEnd(S2C_ChallengeEnd data) { }

    /// <summary>What follows the rewards, one after the other.</summary>
    [ToBuild]
    public void ShowNextPopup() { }

    [ToBuild]
    public void SetOn_FriendPopup() { }

    [ToBuild]
    public void EndFriendAccompanyResult() { }

    [ToBuild]
    public void ClickResultOk() { }

    /// <summary>Leaves for the lobby.</summary>
    [ToBuild]
    public void ClickRewardOk() { }

    /// <summary>The back key.</summary>
    [ToBuild]
    public void Back() { }
}
