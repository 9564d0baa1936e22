using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// How a run in the league has ended: its stages with the combo of each, what these add to the score, and the points of the league. It
/// counts up, and a press ends that.
/// </summary>
public sealed class UIChallengeResult : Component
{
    /// <summary>The day's score so far, and under the title that of this run alone.</summary>
    public Text m_ResultScoreTxt;
    public Text m_ChallengeRoundScoreText;
    public UILabel m_BestScoreObj;
    public UIChallengeLodTitle m_UIChallengeLodTitle;

    /// <summary>The stages that were flown.</summary>
    public UIReuseGrid m_Grid;

    // For each of the three highest steps of a combo: what its stages add, and how many they are.
    public Text[] m_ComboBonusPerText = [];
    public Text[] m_ComboBonusCountText = [];

    public Text m_ResultPointTxt;
    public Text m_ResultBonucePointTxt;

    /// <summary>An event adds to the points.</summary>
    public Node objCPEvent;
    public ButtonObject m_SkipBtn;

    /// <summary>Runs when everything has been counted.</summary>
    [Fresh]
    public Action? m_EndCallback;

    /// <summary>It still counts.</summary>
    [Fresh]
    public bool m_Result;

    public void Init()
    {
        SetActive(false);
        m_SkipBtn.fncOnClick = _ => CountSkip();
    }

    public void Show(S2C_ChallengeEnd data)
    {
        run = data;
        m_Result = true;
        SetActive(true);
        m_SkipBtn.SetActive(true);
        m_BestScoreObj.txt.Value = PLAY_DATA.ins.setUI.GetUIString(data.IsBest ? BestScore : UsualScore);
        m_BestScoreObj.Get<Image>()!.Color = Color.Named(data.IsBest ? "g5" : "soft");
        m_UIChallengeLodTitle.Show(PLAY_DATA.ins.m_ChallengeLod);
        objCPEvent.SetActive(data.EventInfoList.ContainsKey(nameof(HotTimeEventCodeType.CPUp)));
        m_Grid.ChangeItem([.. data.ComboList.Select(static (it, i) => new LeagueStageFlown(i + 1, it[0], it[1]))]);
        m_Grid.PlayIntro();
        for (int i = 0; i < m_ComboBonusPerText.Length; i++)
            (m_ComboBonusPerText[i].Value, m_ComboBonusCountText[i].Value) = ("0%", "x0");
        StartRoutine(CountAni());
    }

    /// <summary>Shows all of it at once.</summary>
    public void CountSkip()
    {
        if (!m_Result)
            return;
        StopRoutines();
        Write(0);
        End();
    }

    // Names of a score that is the best one, and of one that isn't.
    const int BestScore = 50310;
    const int UsualScore = 16815;

    /// <summary>The first step of a combo that has a place of its own here.</summary>
    const int FirstStep = 4;

    const float CountTime = 1;
    const float BonusTime = 0.3f;

    S2C_ChallengeEnd run = new();

    static PlayManager Battle => PlayManager.ins;

    static string FlightWords =>
        NetworkManager.ins.userData.ChallengeData.GetSeasonData(PLAY_DATA.ins.PLAY_SIDE).DailyPlayCount switch
        {
            2 => "SM_Ingame_Challenge_2ndScore",
            3 => "SM_Ingame_Challenge_3rdScore",
            > 3 => "SM_Ingame_Challenge_MoreScore",
            _ => "SM_Ingame_Challenge_1stScore",
        };

    /// <summary>The run's own score, then what combos add, and the points.</summary>
    IEnumerator<Wait> CountAni()
    {
        long start = (long)Battle.m_ChallengeStartScore,
            flown = (long)Math.Round(Battle.mgrUI.status.dirScore);
        m_ResultScoreTxt.CountTo(start, flown, CountTime);
        m_ChallengeRoundScoreText.Value = Utility.Fill(Text.Strings(FlightWords), $"{flown - start:#,0}");
        WritePoints(CountTime);
        yield return Wait.Seconds(CountTime);
        for (int i = 0; i < m_ComboBonusPerText.Length; i++)
            if (WriteBonus(i, BonusTime))
                yield return Wait.Seconds(BonusTime);
        Write(CountTime / 2);
        yield return Wait.Seconds(CountTime / 2);
        End();
    }

    /// <summary>What the server has made of it counts.</summary>
    void Write(float seconds)
    {
        long start = (long)Battle.m_ChallengeStartScore;
        m_ResultScoreTxt.CountTo((long)Math.Round(Battle.mgrUI.status.dirScore), run.FinalScore, seconds);
        m_ChallengeRoundScoreText.Value = Utility.Fill(Text.Strings(FlightWords), $"{run.FinalScore - start:#,0}");
        for (int i = 0; i < m_ComboBonusPerText.Length && seconds == 0; i++)
            WriteBonus(i, 0);
        if (seconds == 0)
            WritePoints(0);
    }

    /// <returns>Whether a stage has come so far.</returns>
    bool WriteBonus(int place, float seconds)
    {
        int step = FirstStep + place,
            count = run.ComboList.Count(it => it[1] == step),
            each = (int)PLAY_DATA.ins.dataSystem.GetValue($"ComboScoreBonusPerGrade{step}", 0);
        m_ComboBonusCountText[place].Value = $"x{count}";
        m_ComboBonusPerText[place].CountTo(0, each * count, seconds, static it => $"{it}%");
        return count > 0;
    }

    void WritePoints(float seconds)
    {
        int all = run.Point?.Stack ?? 0,
            own = run.Point?.Orig?.Stack ?? all;
        m_ResultPointTxt.CountTo(0, own, seconds);
        m_ResultBonucePointTxt.Value = all > own ? $"+{all - own:#,0}" : "";
    }

    void End()
    {
        m_Result = false;
        m_SkipBtn.SetActive(false);
        m_EndCallback?.Invoke();
    }
}

/// <summary>A stage of a run: its place in it, its row in the list of the league, and how far the combo came.</summary>
public sealed record LeagueStageFlown(int Number, int Stage, int Combo);

/// <summary>Shows one.</summary>
public sealed class ChallengeResultItem : UIReuseScrollViewCell<LeagueStageFlown>
{
    /// <summary>Where it was flown.</summary>
    public Image m_Place;

    /// <summary>Leads here from the stage before.</summary>
    public Node m_Way;
    public Text m_StageText;
    public Text m_ComboText;

    public override void ResetData()
    {
        var tables = PLAY_DATA.ins;
        m_Way.SetActive(m_Data.Number > 1);
        var row = tables.dataChallengeBattleListData.m_Dic.GetValueOrDefault(m_Data.Stage);
        m_StageText.Value = row is null
            ? ""
            : Utility.GetString(row.StringId, tables.strChallengeBattleList, isName: true);
        m_Place.SpriteName = tables.dataMap.dic.GetValueOrDefault(row?.MapId ?? 0)?.Map ?? "";
        m_ComboText.Value = tables.setUI.GetUIString(m_Data.Combo > 0 ? FirstStep + m_Data.Combo : NoCombo);
        m_ComboText.Color = Color.Named(m_Data.Combo >= High ? "g5" : "soft");
    }

    // Names of combos follow this one; from there on they add to the score.
    const int FirstStep = 50018;
    const int NoCombo = 50316;
    const int High = 4;
}
