using Vimra.Engine;

namespace Vimra.Game;

// What the flight has brought.
public sealed partial class UIGameResult
{
    public Image imgRewardBgPlane;
    public Node objReward;
    public Text txtRewardStageTitle;
    public Text txtRewardStageNum;
    public Text txtAccuntName;
    public ProfileImage profileThumbnail;
    public UIGameResultExp AccountExp;

    // Money, points of an event, and what the guild gets. Behind some stands what a bonus has added.
    public Text txtRewardCredit;
    public Text txtRewardCreditPassive;
    public Node objCredit;
    public Node objCreditEvent;
    public Text txtRewardEventPoint;
    public Text txtRewardEventPointPassive;
    public Node objEventPoint;
    public Text txtRewardGuildExp;
    public Text txtRewardGuildCotrib;
    public Node objGuildExp;
    public Node objGuildContrib;

    /// <summary>An event adds to the rewards of the stage.</summary>
    public Node objRewardEvent;
    public Text txtRewardTitle;

    /// <summary>The rewards of the stage.</summary>
    public Rect rectReward;

    /// <summary>What was found on the way.</summary>
    public UIReuseGrid etcRewardGrid;
    public Text m_RewardComboText;

    /// <summary>Takes a picture of the battle and lays it, out of focus, behind the result.</summary>
    [ToBuild]
    public void SetBlurBackground() { }

    /// <summary>The account has risen to its new level.</summary>
    [ToBuild]
    public void After_LvUpAni() { }
}
