using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The end of a league run: first the message that it is over, then its stages with the combo of each, what these add to the
/// score, and the points of the league. The numbers count up, and a press ends that.
/// </summary>
public sealed class UIChallengeResult : Component
{
    /// <summary>The message that the run is over. It stays until the server has answered.</summary>
    public Node m_ChallengeEnd;
    public Animator m_ChallengeEndAnimator;
    public Text m_EndText;

    /// <summary>The parent of all the rest.</summary>
    public Node m_ChallengeResult;
    public Animator m_ChallengeResultAnimator;

    /// <summary>The day's score so far.</summary>
    public Text m_ResultScoreTxt;

    /// <summary>The score of this run alone, under the title.</summary>
    public Text m_ChallengeRoundScoreText;
    public UILabel m_BestScoreObj;
    public UIChallengeLodTitle m_UIChallengeLodTitle;

    /// <summary>The stages that were flown.</summary>
    public UIReuseGrid m_Grid;

    /// <summary>For each of the three highest steps of a combo, what its stages add to the score.</summary>
    public Text[] m_ComboBonusPerText = [];

    /// <summary>For each of these steps, the number of its stages.</summary>
    public Text[] m_ComboBonusCountText = [];

    public Text m_ResultPointTxt;
    public Text m_ResultBonucePointTxt;

    /// <summary>Shown if an event adds to the points.</summary>
    public Node objCPEvent;
    public ButtonObject m_SkipBtn;

    /// <summary>
    /// Called when everything has been counted, and once more when the box has closed: set another one before
    /// <see cref="HideResult"/>.
    /// </summary>
    [NotCopied]
    public Action? m_EndCallback;

    /// <summary>Whether the numbers still count up.</summary>
    [NotCopied]
    public bool m_Result;

    public void Init()
    {
        Hide();
        m_SkipBtn.fncOnClick = _ => CountSkip();
    }

    /// <summary>Shows that the run is over. The server is told when the show of the end has been seen.</summary>
    public void ShowChallengeEnd()
    {
        flight = 1 + Math.Max(FlightsToday, LastRound);
        SetActive(true);
        m_ChallengeEnd.SetActive(true);
        m_ChallengeResult.SetActive(false);
        m_EndText.Value = Text.Strings(RunIsOver);
        m_ChallengeEndAnimator.Play(MessageClips.BarOpens);
        SoundManager.Instance.UIPlaySound(OverSound);
    }

    /// <summary>Shows the numbers in place of the message, because the server has answered.</summary>
    public void CloaeChallengeEnd(S2C_ChallengeEnd data)
    {
        run = data;
        m_ChallengeEndAnimator.Play(MessageClips.BarCloses);
        float seconds = m_ChallengeEndAnimator.LengthOf(MessageClips.BarCloses) + Breath;
        After(seconds - PictureTime, SetBgBlur);
        After(seconds, ShowChallengeScoreSub);
    }

    /// <summary>Shows all numbers at once.</summary>
    public void CountSkip()
    {
        if (!m_Result)
            return;
        StopRoutines();
        counting.OrNull()?.Hide();
        m_Grid.ChangeItem(Stages);
        long final = FinalScore;
        m_ResultScoreTxt.CountTo(final, final, 0);
        m_ChallengeRoundScoreText.CountTo(final - StartScore, final - StartScore, 0, InWords);
        m_ResultScoreTxt.Node.LocalScale = m_ChallengeRoundScoreText.Node.LocalScale = Vector3.One;
        for (int i = 0; i < m_ComboBonusPerText.Length; i++)
        {
            WriteCount(i, CountOf(i));
            WriteBonus(i, 0);
            m_ComboBonusPerText[i].Node.LocalScale = Vector3.One;
        }
        WritePoints(0);
        EndChallengeScoreOpen();
    }

    /// <summary>Closes the box, then calls m_EndCallback.</summary>
    public void HideResult()
    {
        m_ChallengeResultAnimator.Play(MessageClips.BoxCloses);
        After(m_ChallengeResultAnimator.LengthOf(MessageClips.BoxCloses) + Breath, HideResultEnd);
    }

    public void Hide() => SetActive(false);

    // Rows of the sound table: a title, and the results under it.
    const int OverSound = 90039;
    const int ResultSound = 90041;

    /// <summary>A text by its number.</summary>
    const string RunIsOver = "50308";

    // Texts for a score that is the best one, and for one that isn't.
    const int BestScore = 50310;
    const int UsualScore = 16815;

    /// <summary>The first step of a combo that has a place of its own here, because it adds to the score.</summary>
    const int FirstStep = COMBO_DATA_LIST.FirstWithLeagueBonus;

    /// <summary>Seconds between two steps, so that the first has ended.</summary>
    const float Breath = 0.1f;

    /// <summary>Seconds by which the battle goes out of focus before the numbers come.</summary>
    const float PictureTime = 0.2f;

    /// <summary>Seconds in which score and points count up.</summary>
    const float CountTime = 1;

    /// <summary>Seconds in which the rows make room for the next one.</summary>
    const float RowTime = 0.2f;

    /// <summary>Seconds in which the bonuses of the combos count up.</summary>
    const float BonusTime = 0.3f;

    /// <summary>Seconds in which the score rises by these bonuses.</summary>
    const float FinalTime = 0.4f;

    S2C_ChallengeEnd run = new();

    /// <summary>The number of this run on the day in which it began.</summary>
    int flight;
    SoundHandle counting;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>The score of the day before this run.</summary>
    static long StartScore => (long)Math.Round(Battle.m_ChallengeStartScore);

    static long ShownScore => (long)Math.Round(Battle.mgrUI.status.dirScore);

    /// <summary>
    /// The day's score at the end, as the server has counted it. If a new day has begun since the run did, its record is empty
    /// again.
    /// </summary>
    long FinalScore => Math.Max(run.FinalScore, run.ChallengeData?.GetBattleData(run.Side).CurScore ?? 0);

    /// <summary>The stages of the run, from the first to the last. The answer has the stage and its combo as pairs.</summary>
    IEnumerable<LeagueStageFlown> Stages =>
        run.ComboList.Select((it, i) => new LeagueStageFlown(i, it[0], it[1], i == run.ComboList.Count - 1));

    static P_ChallengeData Leagues => NetworkManager.ins.userData.ChallengeData;

    /// <summary>The count of flights. It begins anew with a day, also while a run goes on.</summary>
    static int FlightsToday => Leagues.GetSeasonData(PLAY_DATA.ins.PLAY_SIDE).DailyPlayCount;

    /// <summary>
    /// The number of the last flight in the day's record, which stays until the run has ended. Flights that were given up in
    /// their first stage aren't in it.
    /// </summary>
    static int LastRound =>
        Leagues.GetBattleData(PLAY_DATA.ins.PLAY_SIDE).ShipData.Select(static it => it.Round).DefaultIfEmpty().Max();

    string FlightWords =>
        Math.Max(flight, FlightsToday) switch
        {
            2 => "SM_Ingame_Challenge_2ndScore",
            3 => "SM_Ingame_Challenge_3rdScore",
            > 3 => "SM_Ingame_Challenge_MoreScore",
            _ => "SM_Ingame_Challenge_1stScore",
        };

    string InWords(long score) => Utility.Fill(Text.Strings(FlightWords), $"{score:#,0}");

    void SetBgBlur()
    {
        Battle.mgrUI.uiresult.SetBlurBackground();
        m_ChallengeEnd.SetActive(false);
    }

    void ShowChallengeScoreSub()
    {
        m_Result = true;
        m_SkipBtn.SetActive(true);
        m_ChallengeResult.SetActive(true);
        m_ChallengeResultAnimator.Play(MessageClips.BoxOpens);
        SoundManager.Instance.UIPlaySound(ResultSound);
        m_BestScoreObj.txt.Value = PLAY_DATA.ins.setUI.GetUIString(run.IsBest ? BestScore : UsualScore);
        m_BestScoreObj.Get<Image>()!.Color = Color.Named(run.IsBest ? "g5" : "soft");
        m_UIChallengeLodTitle.Show(PLAY_DATA.ins.m_ChallengeLod);
        objCPEvent.SetActive(run.EventInfoList.ContainsKey(nameof(HotTimeEventCodeType.CPUp)));
        m_Grid.ClearItem();
        for (int i = 0; i < m_ComboBonusPerText.Length; i++)
        {
            WriteCount(i, 0);
            m_ComboBonusPerText[i].Value = "0%";
        }
        m_ResultScoreTxt.Value = m_ResultPointTxt.Value = "0";
        m_ResultBonucePointTxt.Value = "";
        m_ChallengeRoundScoreText.Value = InWords(ShownScore - StartScore);
        StartRoutine(CountAni(m_ChallengeResultAnimator.LengthOf(MessageClips.BoxOpens)));
    }

    /// <summary>
    /// Shows the score as it was flown and the points, then one stage after the other, and at last what their combos add.
    /// </summary>
    IEnumerator<Wait> CountAni(float delay)
    {
        yield return Wait.Seconds(delay);
        m_ResultScoreTxt.CountTo(StartScore, ShownScore, CountTime);
        WritePoints(CountTime);
        counting = SoundManager.Instance.PlayCount(CountTime, Node);
        yield return Wait.Seconds(CountTime);

        var counts = new int[m_ComboBonusCountText.Length];
        // The stages are added from the last one on. The list fills from below, and ends in the order in which they were flown.
        foreach (var stage in Stages.Reverse())
        {
            if (m_Grid.MaxCellData > 0)
            {
                m_Grid.InsertItem(0, stage, RowTime);
                HideRow(stage);
                yield return Wait.Seconds(RowTime);
            }
            else
                m_Grid.AddItem(stage);
            int place = stage.Combo - FirstStep;
            if (m_Grid.GetScrollViewCell(stage) is ChallengeResultItem row)
                yield return Wait.Seconds(row.IntroEffect());
            if (place >= 0 && place < counts.Length)
                WriteCount(place, ++counts[place]);
        }

        for (int i = 0; i < m_ComboBonusPerText.Length; i++)
            if (CountOf(i) > 0)
            {
                WriteBonus(i, BonusTime);
                Pulse(m_ComboBonusPerText[i], scale: 1.1f, up: 0.1f, down: 0.1f);
            }
        yield return Wait.Seconds(BonusTime + Breath);
        if (FinalScore != ShownScore)
        {
            m_ResultScoreTxt.CountTo(ShownScore, FinalScore, FinalTime);
            m_ChallengeRoundScoreText.CountTo(ShownScore - StartScore, FinalScore - StartScore, FinalTime, InWords);
            counting = SoundManager.Instance.PlayCount(FinalTime, Node);
            Pulse(m_ResultScoreTxt, scale: 1.15f, up: 0.2f, down: 0.5f);
            Pulse(m_ChallengeRoundScoreText, scale: 1.15f, up: 0.2f, down: 0.5f);
            yield return Wait.Seconds(FinalTime);
        }
        EndChallengeScoreOpen();
    }

    /// <summary>Hides a new row until the others have made room for it.</summary>
    void HideRow(LeagueStageFlown stage)
    {
        if (m_Grid.GetScrollViewCell(stage) is ChallengeResultItem row)
            row.m_CanvasGroup.Alpha = 0;
    }

    /// <summary>Lets a text grow, and shrink again, in the seconds for each.</summary>
    static void Pulse(Text text, float scale, float up, float down)
    {
        Tween.Scale(text.Node, scale, up, Ease.OutQuart);
        Tween.Scale(text.Node, 1, down, Ease.OutQuart, delay: up);
    }

    /// <summary>The number of stages whose combo ended on a step.</summary>
    /// <param name="place">The index of the step in m_ComboBonusCountText.</param>
    int CountOf(int place) => Stages.Count(it => it.Combo == FirstStep + place);

    void WriteCount(int place, int count) => m_ComboBonusCountText[place].Value = $"x{count}";

    void WriteBonus(int place, float seconds)
    {
        int percent = PLAY_DATA.ins.dataSystem.GetInt($"ComboScoreBonusPerGrade{FirstStep + place}", 0);
        m_ComboBonusPerText[place].CountTo(0, percent * CountOf(place), seconds, static it => $"{it}%");
    }

    void WritePoints(float seconds)
    {
        int all = run.Point?.Stack ?? 0;
        int own = run.Point?.Orig?.Stack ?? all;
        m_ResultPointTxt.CountTo(0, own, seconds);
        m_ResultBonucePointTxt.Value = "";
        if (all > own)
            m_ResultBonucePointTxt.CountTo(0, all - own, seconds, static it => $"+{it:#,0}");
    }

    void EndChallengeScoreOpen()
    {
        m_SkipBtn.SetActive(false);
        m_Result = false;
        m_EndCallback?.Invoke();
    }

    void HideResultEnd()
    {
        Hide();
        m_EndCallback?.Invoke();
    }
}
