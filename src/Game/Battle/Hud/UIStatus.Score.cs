using Vimra.Engine;

namespace Vimra.Game;

// Shows the battle's score, and the combo that raises it.
public partial class UIStatus
{
    /// <summary>The score that is shown. It counts up to the real one.</summary>
    public double printScore;
    public Text txtScore;
    public Text? m_ComboScoreText;
    public Node? m_ScoreEffectObj;
    public Animator? m_ScoreEffectAni;

    public Image m_ComboLineImg;
    public UIComboMessageObject[] m_ComboTexts = [];

    /// <summary>The score of the flight; in a league, that of the whole day.</summary>
    public double dirScore
    {
        get => Score.dirScore;
        set => Score.dirScore = value;
    }

    /// <summary>The score of this stage alone.</summary>
    public double m_StageScore => Score.m_StageScore;

    /// <summary>Adds the score of a destroyed enemy. Elite ones are named, too.</summary>
    public void AddScore(ENEMY_DATA enemy, int scorepoint)
    {
        Score.Add(scorepoint);
        if (enemy.Grade > 0)
            destroyEnemy.AddDestroy(Utility.GetString(enemy.stringID, PLAY_DATA.ins.strEnemy, isName: true));
    }

    /// <summary>Shows a step of the way from the last score to the new one.</summary>
    /// <param name="value">The share of the way, up to 1.</param>
    public void UpdateScore(float value)
    {
        // The last step is exact: a float has no more than seven digits.
        printScore = value >= 1 ? dirScore : scoreFrom + (dirScore - scoreFrom) * value;
        txtScore.Write((long)Math.Round(printScore), "#,0");
        m_ComboScoreText.OrNull()?.Write((long)Math.Round(printScore), "#,0");
    }

    /// <summary>Starts the light on the score while kills count for more.</summary>
    public void StartScoreEffect()
    {
        ScoreEffectHide();
        m_ScoreEffectObj.OrNull()?.SetActive(true);
    }

    public void EndScoreEffect()
    {
        if (m_ScoreEffectAni == null)
        {
            ScoreEffectHide();
            return;
        }
        m_ScoreEffectAni.Play("UIFX_Score_Flash_End");
        After(m_ScoreEffectAni.LengthOf("UIFX_Score_Flash_End"), this, hideScoreEffect);
    }

    public void ScoreEffectHide()
    {
        CancelCall(hideScoreEffect);
        m_ScoreEffectObj.OrNull()?.SetActive(false);
    }

    /// <summary>Adds a kill to the combo. Nothing counts while the combo's line is hidden.</summary>
    public void AddComboCount(float val)
    {
        if (!objTopHideComboObject.IsActive || !Score.AddCombo(val))
            return;
        Tween.Cancel(objTopHideComboObject);
        Tween.Value(
            objTopHideComboObject,
            Score.m_CommonComboTotalCount,
            Score.m_ComboTotalCount,
            BattleScore.CatchUp,
            this,
            static (it, count) => it.UpdataComboState(count)
        );
    }

    /// <summary>
    /// Moves the combo's count on, which can bring the bonus of a step, and shows how far it is on the way to the next one.
    /// </summary>
    public void UpdataComboState(float val)
    {
        Score.CountTo(val);
        bool isFull = Score.m_CommonComboTotalCount >= Score.m_ComboTotalCountMax;
        m_ComboLineImg.Color = isFull ? Battle.mgrUI.col_hp_yellow : Color.White;
        m_ComboLineImg.Fill = Score.StepShare;
    }

    public int GetComboStep() => Score.m_ComboStep;

    /// <summary>1 when the last kill has reached the next step, which will be seen in a moment; else 0.</summary>
    public int GetComboNextStep() => Score.IsStepNear ? 1 : 0;

    const int ComboSound = 90035;

    static readonly Action<UIStatus> hideScoreEffect = static it => it.ScoreEffectHide();

    /// <summary>The score that was shown when the last points came.</summary>
    double scoreFrom;

    static BattleScore Score => PlayManager.ins.Score;

    void InitScore()
    {
        Score.Begin();
        Score.Grown = CountScore;
        Score.StepPassed = ShowComboStep;
        printScore = 0;
        UpdateScore(0);
    }

    void CountScore()
    {
        scoreFrom = printScore;
        Tween.Cancel(obj);
        Tween.Value(obj, 0, 1, 0.5f, this, static (it, share) => it.UpdateScore(share));
    }

    void ShowComboStep(int step)
    {
        float closing = step > 0 && step <= m_ComboTexts.Length ? m_ComboTexts[step - 1].CloseTop() : 0;
        SoundManager.Instance.UIPlaySound(ComboSound);
        if (step < m_ComboTexts.Length)
            m_ComboTexts[step].PlayTop(closing);
        if (!IsAway)
            Battle.mgrUI.m_UIComboMessage.OrNull()?.Show(step);
    }
}
