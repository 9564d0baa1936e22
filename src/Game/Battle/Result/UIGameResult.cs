using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The result of a battle: the outcome, what the flight was worth, and its rewards. It tells the server, and leads back to the
/// lobby or into the next flight.
/// </summary>
/// <remarks>
/// The way there: <see cref="Show"/> opens it empty, and <see cref="ReportEnd"/> tells the server (after a league run, once its
/// end has been seen). The answer comes to <see cref="ShowNetwork"/>, or <see cref="ShowLost"/> if there is none. Both fill the
/// result by <see cref="ShowResultDoing"/>, which first shows the word of success or defeat, then the numbers and buttons.
/// </remarks>
[SceneSingleton]
public sealed partial class UIGameResult : Component, IBattleWidget
{
    public Node obj;
    public Rect rect;

    /// <summary>The last picture of the battle, out of focus.</summary>
    public Node objBlure;

    /// <summary>Darkens that picture for the numbers of a victory.</summary>
    public Node objShade;
    public Node objResult;
    public Node objVictory;
    public Node objDefeat;
    public Animator animSuccess;
    public Animator animDefeat;

    /// <summary>The word of success alone.</summary>
    public Node objSuccess;

    /// <summary>The numbers that come after the word of success.</summary>
    public Node objSuccessResult;
    public Text txtResultVTitle;
    public Text txtResultVTitle01;
    public Text txtResultVTitle02;
    public Text txtResultVStageTitle;
    public Text txtResultVStageNum;
    public Text txtResultDTitle;
    public Text txtResultDTitle01;
    public Text txtResultDTitle02;

    /// <summary>The parents of the cards of the ships that flew, one for each squad.</summary>
    public Rect[] rectResultCardParents = [];

    /// <summary>The cards with all that belongs to them. That of the ace stands higher.</summary>
    public Rect[] rectAceCards = [];

    /// <summary>The word "ace" at each card.</summary>
    public Node[] objAceCardTxts = [];

    /// <summary>The light of an ace at each card.</summary>
    public Node[] objAceCardFX = [];

    /// <summary>Time, score, destroyed enemies, probes and items.</summary>
    public Text[] aryTxtResultValue = [];

    /// <summary>The experience that the ships gain from a lost flight.</summary>
    public Text txtLostExp;

    /// <summary>The step that the combo reached, below the score.</summary>
    public Text txtScoreCombo;

    /// <summary>The stars of the stage, lit as far as they are earned.</summary>
    public UILabel[] stars = [];
    public UIGameStageInfo stageInfo;
    public Node objMission;

    /// <summary>The parts that move down if there are no missions.</summary>
    public Rect[] rectSResult = [];
    public ButtonObject btnReuslt;

    /// <summary>The buttons to go on: after a defeat, after a victory, and after a league run.</summary>
    public ButtonObject[] btnRewardOk = [];

    public UIObjectTxt uiPlanetReward;
    public UIChallengeResult m_UIChallengeResult;

    [NotCopied]
    public bool is_clear;

    /// <summary>Whether the result has been shown. It is shown only once in a battle.</summary>
    [NotCopied]
    public bool is_show;

    /// <summary>The level and the experience of the account before this flight.</summary>
    [NotCopied]
    public int preLv;

    [NotCopied]
    public int preUserExp;

    /// <summary>The answer of the server.</summary>
    [NotCopied]
    public S2C_StageEndBase? dataBase;

    public void Init()
    {
        obj.SetActive(false);
        is_show = false;
        objVictory.SetActive(false);
        objDefeat.SetActive(false);
        btnReuslt.SetActive(false);
        SetButtons(btnRewardOk, areShown: false);
        SetButtons(btnRewardRetry, areShown: false);
        btnReuslt.fncOnClick = _ => ClickResultOk();
        foreach (var it in btnRewardOk)
            it.fncOnClick = _ => ClickRewardOk();
        foreach (var it in btnRewardRetry)
            it.fncOnClick = _ => ClickRewardRetry();
        RetryTooltip.obj.SetActive(false);
        RetryTooltip.txt.Value = "";
        m_UIChallengeResult.Init();
    }

    /// <summary>Opens the result, once in a battle. An open pause closes for that.</summary>
    /// <param name="value">Whether the battle is won.</param>
    public void Show(bool value)
    {
        if (is_show)
            return;
        is_show = true;
        is_clear = value;
        Battle.mgrUI.CancelShowPause();
        if (Battle.mgrUI.pause.obj.IsActive)
            Battle.mgrUI.pause.Hide();
        Battle.mgrUI.status.HideMissionNews();
        ShowInitObject();
        ShowResult(value);
    }

    /// <summary>Shows the result with all its parts hidden.</summary>
    public void ShowInitObject()
    {
        if (obj.IsActive)
            return;
        obj.SetActive(true);
        foreach (
            var it in (ReadOnlySpan<Node>)
                [objBlure, objResult, objVictory, objDefeat, objSuccess, objSuccessResult, objReward, btnReuslt.Node]
        )
            it.SetActive(false);
        SetButtons(btnRewardOk, areShown: false);
        SetButtons(btnRewardRetry, areShown: false);
    }

    public void SetSuccessText() => txtResultVTitle.Value = Text.Strings("SM_Ingame_Succese");

    /// <summary>Writes the names of the stage, and the combo. A league run has titles of its own.</summary>
    public void SetTitleText()
    {
        if (BattleRules.Now.IsRun)
            return;
        var words = StageWords.Now;
        txtResultVTitle01.Value = PlayMode.Now.TitleOfVictory;
        txtResultDTitle01.Value = PlayMode.Now.TitleOfDefeat;
        txtResultDTitle02.Value = words.Description;
        txtResultVStageTitle.Value = words.Name;
        txtResultVStageNum.Value = words.CaptionBefore;
        ShowCombo();
    }

    /// <summary>
    /// Ends the flight, but shows nothing yet: keeps the levels of before, and tells the server. A league run is told later, when
    /// its end has been seen.
    /// </summary>
    public void ShowResult(bool value)
    {
        if (Data.IsServed)
        {
            AccountExp.beforeLv = preLv = Account.Level;
            preUserExp = Account.Exp;
        }
        if (!BattleRules.Now.IsRun)
            ReportEnd(value);
    }

    /// <summary>Tells the server how the flight has ended. If no server waits for that, the numbers are shown at once.</summary>
    public void ReportEnd(bool isWon)
    {
        if (Data.IsServed)
        {
            PlayMode.Now.SendStageEnd(isWon, ShowLost);
            return;
        }
        m_UIChallengeResult.Hide();
        ShowOutcome(withShips: Data.Flight.IsSample);
        // Without a server nobody has counted stars.
        MakeRoom(hasMissions: false);
    }

    /// <summary>Shows the result that the server has answered.</summary>
    public void ShowNetwork(S2C_StageEndBase reply)
    {
        dataBase = reply;
        ShowOutcome(withShips: true);
        bool hasMissions = PlayMode.Now.HasMissions && Battle.mgrStage.m_MissionList.Count > 0;
        MakeRoom(hasMissions);
        if (is_clear && hasMissions)
        {
            stageInfo.RefreshData(isResult: true);
            ShowStars();
        }
        ShowNote(BattleRules.Now.PlanetReward, isSeen: is_clear);
        CheckRetry();
    }

    /// <summary>
    /// Goes on from the numbers: to ships that were won, then to the rewards. Flights without rewards end here.
    /// </summary>
    public void ClickResultOk()
    {
        if (Data.IsToolFlight || Data.Flight.IsSample || isLost)
        {
            Battle.mgrUI.change.ClickLobby();
            return;
        }
        objSuccessResult.SetActive(false);
        if (Battle.mgrUI.m_GetShip.OrNull() is { } show && show.GetShipListCheck())
        {
            SetBattlePicture(false);
            show.StartGetShip(GetShipCallBack);
        }
        else
            ShowReward();
        Battle.mgrUI.uiToastAlarm.OrNull()?.StartCheckRoutine();
    }

    /// <summary>Leaves for the lobby. After a league run, the rewards come first.</summary>
    public void ClickRewardOk()
    {
        if (m_UIChallengeResult.Node.IsActive)
        {
            SetButtons(btnRewardOk, areShown: false);
            m_UIChallengeResult.m_EndCallback = ShowReward;
            m_UIChallengeResult.HideResult();
            return;
        }
        Data.PLAY_RETRAY_STAGE = -1;
        Battle.mgrUI.change.ClickLobby();
    }

    /// <summary>Handles the back key.</summary>
    public void Back()
    {
        if (objSuccess.IsShown)
            return;
        if (objSuccessResult.IsShown)
            ClickResultOk();
        else if (m_UIChallengeResult.m_Result)
            m_UIChallengeResult.CountSkip();
        else if (Array.Exists(btnRewardOk, static it => it.Node.IsActive))
            ClickRewardOk();
        // Over the rewards, the way out is only missing until a new level has been celebrated.
        else if (!m_UIChallengeResult.Node.IsActive && !objReward.IsActive)
        {
            CancelCall(ActiveButton);
            ActiveButton();
        }
    }

    const int OpenSound = 90041;

    // Seconds from the opened numbers until the missions stand.
    const float MissionsStandAfter = 2.2f;

    /// <summary>How far each part of <see cref="rectSResult"/> moves down if there are no missions.</summary>
    static readonly float[] roomOfMissions = [128, 132];

    /// <summary>The heights of these parts in their file; null until they are needed.</summary>
    float[]? heights;

    // Whether the report was lost, so that the flight has brought nothing to show.
    bool isLost;

    static PLAY_DATA Data => PLAY_DATA.ins;
    static PLAYMODE Mode => Data.m_PlayMode;
    static PlayManager Battle => PlayManager.ins;
    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>Whether the stage can be flown once more. Only the server's answer tells what speaks against it.</summary>
    bool ableRetry => dataBase is not null && PlayMode.Now.CanRepeat;

    /// <summary>Shows the missions, or lets the other parts take their room.</summary>
    void MakeRoom(bool hasMissions)
    {
        objMission.SetActive(hasMissions);
        heights ??= [.. rectSResult.Select(static it => it.Anchored.Y)];
        for (int i = 0; i < heights.Length && i < roomOfMissions.Length; i++)
        {
            float y = hasMissions ? heights[i] : heights[i] - roomOfMissions[i];
            rectSResult[i].Anchored = rectSResult[i].Anchored with { Y = y };
        }
    }

    /// <summary>Shows the result without rewards and lets the player out, as the server has not taken the report.</summary>
    void ShowLost()
    {
        isLost = true;
        m_UIChallengeResult.Hide();
        // A league run has no screen for numbers alone.
        is_clear &= !BattleRules.Now.IsRun;
        ShowOutcome(withShips: true);
        // Nobody has counted stars. The other parts keep their places.
        objMission.SetActive(false);
        string lost = Text.Strings("SM_ReportLost");
        ShowNote(lost, isSeen: true);
        txtResultDTitle02.Value = lost;
        CheckRetry();
    }

    /// <summary>Shows how the battle has ended, with the names of its stage.</summary>
    /// <param name="withShips">Whether the ships that flew are shown, too.</param>
    void ShowOutcome(bool withShips)
    {
        ShowResultDoing();
        SetTitleText();
        if (withShips)
            ShowShips();
    }

    /// <summary>Shows a line below the numbers of a victory, unless it is empty.</summary>
    void ShowNote(string text, bool isSeen)
    {
        uiPlanetReward.txt.Value = text;
        uiPlanetReward.obj.SetActive(isSeen && text.Length > 0);
    }

    static void SetButtons(ButtonObject[] buttons, bool areShown)
    {
        foreach (var it in buttons)
            it.SetActive(areShown);
    }

    /// <summary>Shows the outcome: after a victory its word and then the numbers, after a defeat both at once.</summary>
    void ShowResultDoing()
    {
        objBlure.SetActive(false);
        objResult.SetActive(true);
        objVictory.SetActive(is_clear);
        objDefeat.SetActive(!is_clear);
        FillValues();
        Battle.mgrUI.status.statusModeFront.HideAlarm();
        Battle.mgrUI.status.statusMode.HideAlarm();
        if (is_clear)
        {
            SetSuccessText();
            objSuccess.SetActive(true);
            animSuccess.Play(MessageClips.BarCloses);
            After(animSuccess.LengthOf(MessageClips.BarCloses), ActiveSuccessResultPopup);
            return;
        }
        txtResultDTitle.Value = Text.Strings("SM_Ingame_Fail");
        animDefeat.Play(MessageClips.BoxOpens);
        After(Battle.mgrIntro.endAni.GetAniTime() + IntroManager.EndPoseTime, ActiveButton);
    }

    /// <summary>Writes what the flight was worth, in the order of <see cref="aryTxtResultValue"/>.</summary>
    void FillValues()
    {
        double seconds = Math.Max(0, (Data.COMMON_STAGE_DATA?.TimeLimit ?? 0) - Battle.mgrUI.status.curTime);
        var time = TimeSpan.FromSeconds(seconds);
        string[] values =
        [
            Utility.Fill(
                Text.Strings(SM_TimeCount),
                $"{(int)time.TotalMinutes:D2}",
                $"{time.Seconds:D2}",
                $"{time.Milliseconds / 10:D2}"
            ),
            $"{Math.Round(Battle.mgrUI.status.dirScore):#,0}",
            $"{Battle.DestroyList.Values.Sum():#,0}",
            $"{Battle.ProbList.Values.Sum():#,0}",
            $"{Battle.DropItemCount:#,0}",
        ];
        for (int i = 0; i < aryTxtResultValue.Length && i < values.Length; i++)
            aryTxtResultValue[i].Value = values[i];
        int trained = Earned
            .Where(static it => it.Type == RewardType.ShipExp)
            .Select(static it => it.Stack)
            .DefaultIfEmpty()
            .Max();
        txtLostExp.Value = trained > 0 ? Utility.Fill(Text.Strings("SM_Ingame_LostExp"), trained) : "";
    }

    /// <summary>Shows the step that the combo reached, which has a word of its own.</summary>
    void ShowCombo()
    {
        txtResultVTitle02.Value = txtScoreCombo.Value = "";
        txtResultVTitle02.Color = Color.White;
        if (Battle.m_ComboData is null)
            return;
        int step = NetworkManager.ComboStep(Battle.m_ComboTotalCount, Battle.m_ComboCountMaxs);
        if (step > 0)
            txtResultVTitle02.Value = Text.Strings($"{COMBO_DATA_LIST.StepNames + step}");
        if (Battle.m_ComboTotalCount >= Battle.m_ComboTotalCountMax)
            txtResultVTitle02.Color = Battle.mgrUI.col_hp_yellow;
        txtScoreCombo.Value = txtResultVTitle02.Value;
    }

    void ShowStars()
    {
        var missions = Battle.mgrStage.m_MissionList;
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].SetActive(i < missions.Count);
            if (i >= missions.Count)
                continue;
            bool isEarned = stageInfo.IsCleared(i);
            stars[i].img.Sprite = Sprite.Find(isEarned ? UIStatus.STR_STAR01 : "star-off");
            stars[i].txt.Value = UIGameStageInfo.NameOf(i);
            stars[i].txt.Color = Color.Named(isEarned ? "paper" : "dim");
        }
    }

    /// <summary>Shows the numbers of a victory over the last picture of the battle.</summary>
    void ActiveSuccessResultPopup()
    {
        SoundManager.Instance.UIPlaySound(OpenSound);
        Crossfade.Begin();
        objSuccess.SetActive(false);
        StartRoutine(Open());

        IEnumerator<Wait> Open()
        {
            yield return Wait.EndOfFrame;
            TakePicture();
            objBlure.SetActive(true);
            // Some departures end with a closed frame.
            Battle.mgrIntro.FinishIntro();
            objSuccessResult.SetActive(true);
            btnReuslt.SetActive(true);
            After(MissionsStandAfter, ShowMissions);
        }
    }

    void ShowMissions()
    {
        if (objSuccessResult.IsActive)
            stageInfo.Shine();
    }

    /// <summary>Shows the buttons to go on, because everything has been seen.</summary>
    void ActiveButton()
    {
        SetButtons(btnRewardOk, areShown: true);
        SetButtons(btnRewardRetry, ableRetry);
    }

    void GetShipCallBack()
    {
        SetBattlePicture(true);
        ShowReward();
    }

    /// <summary>Shows or hides the battle, because a ship that was won is shown alone.</summary>
    static void SetBattlePicture(bool isShown)
    {
        Battle.mgrCam.ShowBattle(isShown);
        Battle.mgrIntro.endAni.camStage.Enabled = false;
        Battle.mgrIntro.endAni.camBg.Enabled = false;
        Battle.mgrStage.bgSpace.OrNull()?.SetActive(isShown);
    }
}
