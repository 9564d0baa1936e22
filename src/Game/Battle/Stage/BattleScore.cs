using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// What a battle is worth: its score, and the combo that adds to it. Each kill brings the combo on. A count follows it, and whatever
/// step this count passes is paid. The display shows both, and decides nothing.
/// </summary>
public sealed class BattleScore
{
    /// <summary>Seconds until the count has caught up with a kill.</summary>
    public const float CatchUp = 0.5f;

    /// <summary>In the league it goes on from stage to stage.</summary>
    public double dirScore;

    /// <summary>Of this stage alone.</summary>
    public double m_StageScore;

    /// <summary>None where the stage has no combo.</summary>
    public COMBO_DATA? m_ComboData;

    /// <summary>The points that each step takes, and all of them together.</summary>
    public int[] m_ComboCountMaxs = [];
    public float m_ComboTotalCountMax;

    /// <summary>What kills have brought.</summary>
    public float m_ComboTotalCount;

    // How far the count has come, what the steps took that it has passed, and how many those are.
    public float m_CommonComboTotalCount;
    public float m_ComboBeforStepTotalCount;
    public int m_ComboStep;

    /// <summary>There is more of it.</summary>
    public Action Grown = static () => { };

    /// <summary>The count has passed a step: tells which.</summary>
    public Action<int> StepPassed = static _ => { };

    /// <param name="score">What the league's day has brought before.</param>
    public void Begin(double score = 0) => (dirScore, m_StageScore) = (score, 0);

    /// <summary>The league flies on: the stage's score and the count start anew.</summary>
    public void NextStage() => m_StageScore = m_CommonComboTotalCount = m_ComboBeforStepTotalCount = m_ComboStep = 0;

    /// <summary>Takes the stage's combo.</summary>
    public void SetCombo(COMMON_STAGE_DATA? stage)
    {
        m_ComboTotalCount = 0;
        m_ComboData = ins.dataCombo.m_Dic.GetValueOrDefault(stage?.ComboID ?? -1);
        m_ComboCountMaxs = m_ComboData?.StepsIn(stage!) ?? [];
        m_ComboTotalCountMax = m_ComboCountMaxs.Sum();
    }

    /// <summary>For an enemy, whose worth is known.</summary>
    public void AddKill(int points)
    {
        dirScore += points;
        m_StageScore += points;
        Grown();
        PlayManager.ins.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.StageScoreCount);
    }

    /// <summary>For anything else.</summary>
    public void Add(int points) => AddKill(BattleRules.Now.Worth(points));

    /// <summary>A kill brings the combo on; false where there is none, or no more of it.</summary>
    public bool AddCombo(float points)
    {
        if (m_ComboData is null || m_ComboTotalCount >= m_ComboTotalCountMax)
            return false;
        m_ComboTotalCount += points;
        return true;
    }

    /// <summary>The count goes on, past one step at most.</summary>
    public void CountTo(float count)
    {
        m_CommonComboTotalCount = MathF.Truncate(count);
        if (!HasPassed(m_CommonComboTotalCount))
            return;
        m_ComboBeforStepTotalCount += m_ComboCountMaxs[m_ComboStep];
        int step = m_ComboStep++;
        Add(m_ComboData?.BonusScore.ElementAtOrDefault(step) ?? 0);
        StepPassed(step);
    }

    /// <summary>A kill has reached the next step, which the count will pass in a moment.</summary>
    public bool IsStepNear => HasPassed(m_ComboTotalCount);

    /// <summary>How much of the present step is done, from 0 to 1.</summary>
    public float StepShare =>
        m_CommonComboTotalCount >= m_ComboTotalCountMax || m_ComboStep >= m_ComboCountMaxs.Length
            ? 1
            : (m_CommonComboTotalCount - m_ComboBeforStepTotalCount) / Math.Max(1, m_ComboCountMaxs[m_ComboStep]);

    bool HasPassed(float count) =>
        m_ComboStep < m_ComboCountMaxs.Length && count - m_ComboBeforStepTotalCount >= m_ComboCountMaxs[m_ComboStep];
}
