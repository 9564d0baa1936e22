using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The score, and the combo that raises it.</summary>
public partial class UIStatus
{
    /// <summary>The battle's score; in the league it goes on from stage to stage.</summary>
    public double dirScore;

    /// <summary>What is shown of it: it counts up.</summary>
    public double printScore;

    /// <summary>Of this stage alone.</summary>
    public double m_StageScore;
    public Text txtScore;
    public Text? m_ComboScoreText;
    public Node? m_ScoreEffectObj;
    public Animator? m_ScoreEffectAni;

    public Image m_ComboLineImg;
    public UIComboMessageObject[] m_ComboTexts = [];

    // The combo as it is shown: all of it, what its steps so far took, and how many those are.
    public float m_CommonComboTotalCount;
    public float m_ComboBeforStepTotalCount;
    public int m_ComboStep;

    /// <summary>For an enemy.</summary>
    [ToBuild]
    public void AddScore(ENEMY_DATA vData, int scorepoint) { }

    /// <summary>For anything else; the league adds its bonus.</summary>
    [ToBuild]
    public void AddScore(int scorepoint) { }

    [ToBuild]
    public void UpdateScore(float value) { }

    /// <summary>While kills count for more.</summary>
    [ToBuild]
    public void StartScoreEffect() { }

    [ToBuild]
    public void EndScoreEffect() { }

    [ToBuild]
    public void ScoreEffectHide() { }

    [ToBuild]
    public void AddComboCount(float val) { }

    [ToBuild]
    public void UpdataComboState(float val) { }

    [ToBuild]
    public int GetComboStep() => default;

    /// <summary>1 when the last kill has reached the next step, which will be seen in a moment; else 0.</summary>
    [ToBuild]
    public int GetComboNextStep() => default;
}
