using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The pause of a battle. The player can read about the stage and its rewards, change the options, go on or leave. Testers can
/// end the battle as they like.
/// </summary>
[SceneSingleton]
public sealed class UIGamePause : Component, IBattleWidget
{
    public Node obj;
    public Animator aniPopupBg;

    /// <summary>The sheet, which is as high as the page of the stage needs. The options need the full height.</summary>
    public Rect sheet;

    /// <summary>The buttons of the two pages: the stage and the options.</summary>
    public ButtonObject[] btnTabs = [];
    public Tabs pages;
    public Node objInfo;

    /// <summary>The options that count in a battle.</summary>
    public OptionSheet lobbyOption;
    public ButtonObject btnLobby;
    public ButtonObject btnClose;

    /// <summary>For testers: wins the battle, with the counts in the fields below.</summary>
    public ButtonObject btnClear;

    /// <summary>For testers: loses the battle.</summary>
    public ButtonObject btnFail;

    /// <summary>For testers: the enemies that count as destroyed.</summary>
    public InputField inputResultEnemy;

    /// <summary>For testers: the enemies that count as rammed.</summary>
    public InputField inputResultCrash;

    /// <summary>For testers: the landmarks that count as probed.</summary>
    public InputField inputResultProbe;

    /// <summary>The parent of all that is for testers.</summary>
    public Node objTest;

    public Text m_NowStageText;
    public Text m_NowStageTitle;
    public Text m_NowStageDesc;

    /// <summary>The difficulty of a league run.</summary>
    public UIChallengeLodTitle m_UIChallengeLodTitle;
    public UIObjectTxt uiPlanetReward;
    public Node objMission;
    public UIGameStageInfo stageInfo;
    public Node objRewards;
    public Text txtRewardTitle;
    public Image imgRewardTitleFrame;

    /// <summary>Shown if the rewards are those of a first clear.</summary>
    public Node objRewardFrame;
    public UIReuseGrid m_StageRewadItemGrid;

    /// <summary>Whether the pause is open and time stands still.</summary>
    public bool IsTimeHeld => obj.IsActive && !IsPending(Pause);

    public void Init()
    {
        btnTabs[OptionsPage].SetActive(!PLAY_DATA.ins.launching_btns.Contains(LaunchSwitch.NoOptions));
        objTest.SetActive(GamePlatformControlManager.Instance.IsForTesters);
        btnLobby.fncOnClick = _ => ClickLobby();
        btnClose.fncOnClick = _ => OnClickContinue();
        btnClear.fncOnClick = _ => ClickGameComplete();
        btnFail.fncOnClick = _ => ClickGameFail();
        m_UIChallengeLodTitle.Refresh();
        pages.Change.Add(ClickTab);
        m_StageRewadItemGrid.Made = static it =>
            ((UIItemCellListItem)it).m_OnClick = static cell =>
                Battle.mgrUI.uiItemDescPopup.ShowItemIndex(cell.Reward, isAni: false);
        lobbyOption.Change.Add(OnOptionsChanged);
        obj.SetActive(false);
    }

    /// <summary>Opens the pause. Time stops once it is open.</summary>
    public void Show()
    {
        pages.Open = StagePage;
        obj.SetActive(true);
        RestartCall(aniPopupBg.LengthOf("Popup_S_Start"), Pause);
        m_IsPause = Battle.is_Pause;
        Battle.is_Pause = true;
        ShowWords(areShown: false);
        ClickTab(StagePage);
    }

    public void ClickTab(int idx)
    {
        bool isStage = idx == StagePage;
        objInfo.SetActive(isStage);
        lobbyOption.obj.SetActive(!isStage);
        if (isStage)
            SetStageInfo();
        sheet.Height = isStage ? HeightOfStage : HeightOfOptions;
    }

    /// <summary>
    /// Goes on with the battle. If options are not saved yet, a question comes first: after a yes the pause stays.
    /// </summary>
    public void OnClickContinue()
    {
        if (lobbyOption.isChange)
            Battle.mgrUI.popup.ShowSave(Text.Strings(SaveChanges), () => lobbyOption.SendData(null), PlayContinue);
        else
            PlayContinue();
    }

    /// <summary>Closes the pause, and brings the display back if the fight goes on.</summary>
    public void PlayContinue()
    {
        Hide();
        // A battle that has been decided meanwhile goes on to its result.
        if (!Battle.is_Boss_CutScene && !CutSceneManager.Instance.m_IsCutSnenePlay && !Battle.mgrIntro.IsOutro)
            Battle.mgrUI.HidePause();
    }

    /// <summary>Closes the pause and lets time go on, in a show as fast as before. The display stays as it is.</summary>
    public void Hide()
    {
        float? before = IsTimeHeld ? heldSpeed : SpeedOfShow;
        obj.SetActive(false);
        if (hasNewOptions)
            Battle.RefreshStage();
        hasNewOptions = false;
        CancelCall(Pause);
        Battle.mgrUI.CancelShowPause();
        PLAY_DATA.ins.SetTimeScaleOne();
        if (before is { } speed)
            Time.Scale = speed;
        SoundManager.Instance.SoundUnPause();
        if (!m_IsPause)
            Battle.is_Pause = false;
        ShowWords(areShown: true);
    }

    /// <summary>Leaves the battle. A league run ends with that, so the server has to know first.</summary>
    public void ClickLobby()
    {
        if (BattleRules.Now.IsRun && !PLAY_DATA.ins.IS_GUEST && NetworkManager.ins != null)
            NetworkManager.ins.SendChallengeStop();
        else
            Battle.mgrUI.change.ClickLobby();
    }

    /// <summary>For testers: wins the battle, with the counts that they have typed in.</summary>
    public void ClickGameComplete()
    {
        ReadTally(inputResultEnemy, Battle.DestroyList);
        ReadTally(inputResultCrash, Battle.CrashList);
        ReadTally(inputResultProbe, Battle.ProbList);
        End(WaveManager.GameResult.Succese);
    }

    /// <summary>For testers: loses the battle.</summary>
    public void ClickGameFail()
    {
        if (BattleRules.Now.IsRun)
        {
            Battle.mgrCon.SetActiveBtn(false);
            Hide();
            Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        }
        else
            End(WaveManager.GameResult.Fail);
    }

    /// <summary>A text by its number.</summary>
    const string SaveChanges = "40108";
    const int MostRewards = 12;

    // Indices of btnTabs.
    const int StagePage = 0;
    const int OptionsPage = 1;
    const float HeightOfOptions = 760;

    // The upper part of the page of the stage: the words with the stars, with the reward of a planet, or alone.
    const float HeightWithStars = 442;
    const float HeightWithPlanet = 214;
    const float HeightOfWords = 154;

    // The lower part of the page of the stage: from the rewards down to the buttons, or the buttons alone.
    const float HeightOfRewards = 318;
    const float HeightOfButtons = 128;

    /// <summary>Whether the battle stood still before the pause, so that it has to do so after it.</summary>
    bool m_IsPause;

    /// <summary>Whether options have been changed. The battle takes them over when it goes on.</summary>
    bool hasNewOptions;

    /// <summary>How fast time passed in the show that the pause interrupts; null if there was none.</summary>
    float? heldSpeed;

    /// <summary>The height that the page of the stage needs.</summary>
    float HeightOfStage => HeightAboveRewards + (objRewards.IsActive ? HeightOfRewards : HeightOfButtons);

    float HeightAboveRewards =>
        objMission.IsActive && stageInfo.missions.Any(static it => it.Node.IsActive) ? HeightWithStars
        : uiPlanetReward.obj.IsActive ? HeightWithPlanet
        : HeightOfWords;

    /// <summary>
    /// How fast time passes in a show. In a fight it passes as fast as the player has chosen, and this is null.
    /// </summary>
    static float? SpeedOfShow =>
        Time.Scale is > 0 and var speed && speed != PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.PLAY_SPEED) ? speed : null;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>
    /// Fades speech, lessons and the word about the next stage, because they are where the name of the stage is. If they were
    /// hidden, they would be cut off, and the battle would wait for their end.
    /// </summary>
    static void ShowWords(bool areShown)
    {
        float alpha = areShown ? 1 : 0;
        Battle.mgrUI.uiShortDialogue.m_CanvasGroup.Alpha = alpha;
        if (Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lessons)
            lessons.group.Alpha = alpha;
        if (Battle.mgrUI.m_UIChallengeNextStage.OrNull() is { } next)
            next.group.Alpha = alpha;
    }

    void OnOptionsChanged()
    {
        // The server may agree when the pause is closed already, or the battle has been left.
        if (!obj.IsActive)
            Battle.OrNull()?.RefreshStage();
        else if (lobbyOption.isChange)
            hasNewOptions = true;
    }

    void Pause()
    {
        heldSpeed = SpeedOfShow;
        Time.Scale = 0;
        SoundManager.Instance.SoundPause();
    }

    void End(WaveManager.GameResult result)
    {
        Battle.mgrCon.SetActiveBtn(false);
        Hide();
        Battle.mgrWave.NextWaveGameEnd(result, 0);
    }

    /// <summary>
    /// Replaces a count by the JSON that a tester has typed in, such as {"101": 3}. An empty field changes nothing.
    /// </summary>
    static void ReadTally(InputField from, Dictionary<string, int> tally)
    {
        try
        {
            if (
                from.Value.Length == 0
                || JsonSerializer.Deserialize<Dictionary<string, int>>(from.Value) is not { } told
            )
                return;
            tally.Clear();
            foreach (var (id, count) in told)
                tally[id] = count;
        }
        catch (JsonException)
        {
            // If testers mistype something, the counts stay as they were.
        }
    }

    void SetStageInfo()
    {
        var words = StageWords.Now;
        m_NowStageText.Value = words.Caption;
        m_NowStageTitle.Value = words.Name;
        m_NowStageDesc.Value = words.Description;
        objMission.SetActive(PlayMode.Now.HasMissions && !PLAY_DATA.ins.IS_GUEST);
        stageInfo.RefreshData(isResult: false);
        uiPlanetReward.txt.Value = BattleRules.Now.PlanetReward;
        uiPlanetReward.obj.SetActive(uiPlanetReward.txt.Value.Length > 0);
        ShowRewards();
    }

    void ShowRewards()
    {
        var (groups, isFirst) = RewardsOf(PLAY_DATA.ins);
        // The amounts are told after the flight.
        m_StageRewadItemGrid.ChangeItem(
            PLAY_DATA
                .ins.dataReward.Preview(groups)
                .Take(MostRewards)
                .Select(static it => new UIItemCellListData(new() { Type = it.Type, RecordID = it.RecordID }))
        );
        objRewardFrame.SetActive(isFirst);
        objRewards.SetActive(groups.Length > 0);
        txtRewardTitle.Value = UIGameResult.TitleOfRewards(isFirst);
    }

    /// <summary>The rewards of the stage, and whether they are only for the first clear.</summary>
    static (string Groups, bool IsFirst) RewardsOf(PLAY_DATA data)
    {
        if (data.IS_GUEST || PlayMode.Now.Stage(data.STAGE_ID) is not STAGE_DATA_BASE stage)
            return ("", IsFirst: false);
        return stage switch
        {
            STAGE_DATA it when !data.m_ClearStage.Contains(it.Id) => (it.First_RewardGroupId, IsFirst: true),
            EPIC_STAGE_DATA it when PlayMode.Now.ProgressOf(it) is not { Clear: true } => (
                it.First_RewardGroupId,
                IsFirst: true
            ),
            LICENSE_STAGE_DATA it => (it.First_RewardGroupId, IsFirst: false),
            _ => (stage.RewardGroupId, IsFirst: false),
        };
    }
}
