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

    /// <summary>For an enemy: it counts as it is.</summary>
    public void AddEnemyScore(int scorepoint) => CountScore(scorepoint);

    /// <summary>For anything else; the league adds its bonus.</summary>
    public void AddScore(int scorepoint)
    {
        if (IsLeague && Battle.mgrStage.m_LeagueData is { } league)
        {
            scorepoint = (int)Math.Round(league.GetBonusScorePer * scorepoint);
            scorepoint += (int)(Battle.mgrStage.m_CallengeLodBonusSocrePer * scorepoint);
        }
        CountScore(scorepoint);
    }

    public void UpdateScore(float value)
    {
        // The last step is exact: a float has no more than seven digits.
        printScore = value >= 1 ? dirScore : scoreFrom + (dirScore - scoreFrom) * value;
        txtScore.Write((long)Math.Round(printScore), "#,0");
        m_ComboScoreText.OrNull()?.Write((long)Math.Round(printScore), "#,0");
    }

    /// <summary>While kills count for more.</summary>
    public void StartScoreEffect() => m_ScoreEffectObj.OrNull()?.SetActive(true);

    public void EndScoreEffect()
    {
        if (m_ScoreEffectAni == null)
        {
            ScoreEffectHide();
            return;
        }
        m_ScoreEffectAni.Play("UIFX_Score_Flash_End");
        After(m_ScoreEffectAni.LengthOf("UIFX_Score_Flash_End"), this, static it => it.ScoreEffectHide());
    }

    public void ScoreEffectHide() => m_ScoreEffectObj.OrNull()?.SetActive(false);

    public void AddComboCount(float val)
    {
        if (
            Battle.m_ComboData is null
            || Battle.m_ComboTotalCount >= Battle.m_ComboTotalCountMax
            || !objTopHideComboObject.IsActive
        )
            return;
        Battle.m_ComboTotalCount += val;
        Tween.Cancel(objTopHideComboObject);
        Tween.Value(
            objTopHideComboObject,
            m_CommonComboTotalCount,
            Battle.m_ComboTotalCount,
            0.5f,
            this,
            static (it, count) => it.UpdataComboState(count)
        );
    }

    public void UpdataComboState(float val)
    {
        m_CommonComboTotalCount = MathF.Truncate(val);
        bool isFull = m_CommonComboTotalCount >= Battle.m_ComboTotalCountMax;
        m_ComboLineImg.Color = isFull ? Battle.mgrUI.col_hp_yellow : Color.White;
        int[] steps = Battle.m_ComboCountMaxs;
        if (m_ComboStep < steps.Length && m_CommonComboTotalCount - m_ComboBeforStepTotalCount >= steps[m_ComboStep])
            NextComboStep(steps[m_ComboStep]);
        m_ComboLineImg.Fill =
            isFull || m_ComboStep >= steps.Length
                ? 1
                : (m_CommonComboTotalCount - m_ComboBeforStepTotalCount) / Math.Max(1, steps[m_ComboStep]);
    }

    public int GetComboStep() => m_ComboStep;

    /// <summary>1 when the last kill has reached the next step, which will be seen in a moment; else 0.</summary>
    public int GetComboNextStep() =>
        m_ComboStep < Battle.m_ComboCountMaxs.Length
        && Battle.m_ComboTotalCount - m_ComboBeforStepTotalCount >= Battle.m_ComboCountMaxs[m_ComboStep]
            ? 1
            : 0;

    double scoreFrom;

    void CountScore(int points)
    {
        dirScore += points;
        m_StageScore += points;
        scoreFrom = printScore;
        Tween.Cancel(obj);
        Tween.Value(obj, 0, 1, 0.5f, this, static (it, share) => it.UpdateScore(share));
        Battle.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.StageScoreCount);
    }

    void NextComboStep(int need)
    {
        m_ComboBeforStepTotalCount += need;
        float closing =
            m_ComboStep > 0 && m_ComboStep <= m_ComboTexts.Length ? m_ComboTexts[m_ComboStep - 1].CloseTop() : 0;
        int step = m_ComboStep++;
        SoundManager.Instance.UIPlaySound(90035);
        AddScore(Battle.m_ComboData?.BonusScore.ElementAtOrDefault(step) ?? 0);
        if (step < m_ComboTexts.Length)
            m_ComboTexts[step].PlayTop(closing);
        if (!IsAway)
            Battle.mgrUI.m_UIComboMessage.OrNull()?.Show(step);
    }
}
