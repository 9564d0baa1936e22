namespace Vimra.Game;

/// <summary>
/// The score of a battle and its combo. Kills raise the combo, a count follows it, and each step that this count passes brings a
/// bonus. The display decides with: kills raise the combo only while its line is shown, and the animation of that line moves the
/// count on, so that a bonus comes when its step is seen (<see cref="UIStatus.AddComboCount"/>).
/// Each battle has a new one. The next stage of a league takes it over with <see cref="NextStage"/> and <see cref="SetCombo"/>.
/// </summary>
public sealed class BattleScore
{
    /// <summary>Seconds until the count has caught up with a kill.</summary>
    public const float CatchUp = 0.5f;

    /// <summary>The whole score. In the league it goes on from stage to stage.</summary>
    public double dirScore;

    /// <summary>The score of this stage alone.</summary>
    public double m_StageScore;

    /// <summary>The stage's combo; null if it has none.</summary>
    public COMBO_DATA? m_ComboData;

    /// <summary>The points that each step of the combo takes.</summary>
    public int[] m_ComboCountMaxs = [];

    /// <summary>The points that all steps take together.</summary>
    public float m_ComboTotalCountMax;

    /// <summary>The combo points that kills have brought.</summary>
    public float m_ComboTotalCount;

    /// <summary>The count, which follows the combo points.</summary>
    public float m_CommonComboTotalCount;

    /// <summary>The points of the steps that the count has passed.</summary>
    public float m_ComboBeforStepTotalCount;

    /// <summary>The number of steps that the count has passed.</summary>
    public int m_ComboStep;

    /// <summary>Called when the score has grown.</summary>
    public Action Grown = static () => { };

    /// <summary>Called with the index of a step that the count has passed.</summary>
    public Action<int> StepPassed = static _ => { };

    /// <param name="score">The score of the league's day so far.</param>
    public void Begin(double score = 0)
    {
        dirScore = score;
        m_StageScore = 0;
    }

    /// <summary>Starts the stage's score and the count anew, for the next stage of the league.</summary>
    public void NextStage() => m_StageScore = m_CommonComboTotalCount = m_ComboBeforStepTotalCount = m_ComboStep = 0;

    /// <summary>Takes the stage's combo.</summary>
    public void SetCombo(COMMON_STAGE_DATA? stage)
    {
        m_ComboTotalCount = 0;
        m_ComboData = PLAY_DATA.ins.dataCombo.m_Dic.GetValueOrDefault(stage?.ComboID ?? -1);
        m_ComboCountMaxs = m_ComboData?.StepsIn(stage!) ?? [];
        m_ComboTotalCountMax = m_ComboCountMaxs.Sum();
    }

    /// <summary>Adds points as they are. Those of an enemy already follow the rules of the mode.</summary>
    public void Add(int points)
    {
        dirScore += points;
        m_StageScore += points;
        Grown();
        PlayManager.ins.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.StageScoreCount);
    }

    /// <summary>Adds the points of a kill to the combo. False if the stage has no combo, or a full one.</summary>
    public bool AddCombo(float points)
    {
        if (m_ComboData is null || m_ComboTotalCount >= m_ComboTotalCountMax)
            return false;
        m_ComboTotalCount += points;
        return true;
    }

    /// <summary>Moves the count on, past one step at most, and adds the bonus of that step.</summary>
    public void CountTo(float count)
    {
        m_CommonComboTotalCount = MathF.Truncate(count);
        if (!HasPassed(m_CommonComboTotalCount))
            return;
        m_ComboBeforStepTotalCount += m_ComboCountMaxs[m_ComboStep];
        int step = m_ComboStep++;
        int bonus = m_ComboData?.BonusScore.ElementAtOrDefault(step) ?? 0;
        Add(BattleRules.Now.ScoreFor(bonus));
        StepPassed(step);
    }

    /// <summary>Whether kills have reached the next step, which the count will pass in a moment.</summary>
    public bool IsStepNear => HasPassed(m_ComboTotalCount);

    /// <summary>How much of the present step is done, from 0 to 1.</summary>
    public float StepShare =>
        m_CommonComboTotalCount >= m_ComboTotalCountMax || m_ComboStep >= m_ComboCountMaxs.Length
            ? 1
            : (m_CommonComboTotalCount - m_ComboBeforStepTotalCount) / Math.Max(1, m_ComboCountMaxs[m_ComboStep]);

    bool HasPassed(float count) =>
        m_ComboStep < m_ComboCountMaxs.Length && count - m_ComboBeforStepTotalCount >= m_ComboCountMaxs[m_ComboStep];
}
