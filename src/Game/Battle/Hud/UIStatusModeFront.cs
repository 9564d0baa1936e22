using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The opening of a stage: its name and its missions. Then the display comes, and play begins.</summary>
public sealed class UIStatusModeFront : Component
{
    public Node objFront;

    /// <summary>Shown only if something is to be defended.</summary>
    public Node objType;
    public UIObject uiEra;
    public Node objDefence;
    public Text txtDefenceShip;
    public UIObjectTxt uiPlanet;
    public ButtonObject btnSkip;
    public Animator ani;
    public UIGameStageInfo stageInfo;
    public Node objMission;

    /// <summary>A warning while the stage is flown.</summary>
    public Node objWarning;
    public Text txtWarningDesc;
    public Group groupWarning;

    /// <summary>The clip that <see cref="ShowStartAni"/> plays next: the opening, then the closing; empty after that.</summary>
    public string aniName = "";

    /// <summary>The time from which the opening can be skipped, by the engine's clock; -1 for never.</summary>
    public double timeStart = -1;

    /// <summary>Seconds that closing takes.</summary>
    public float timeClose;

    /// <summary>Whether no missions are shown.</summary>
    public bool Is_Skip;
    public UIChallengeLodTitle m_UIChallengeLodTitle;

    public void Init()
    {
        Status.statusMode.Init();
        aniName = Opening;
        timeStart = -1;
        HideAlarm();
        objFront.SetActive(false);
        btnSkip.fncOnClick = _ => ClickSkip();
        btnSkip.SetActive(false);
    }

    /// <summary>Shows the opening.</summary>
    /// <param name="isStart">Whether this is the start of the battle, so that the wingmen still have to fly off.</param>
    /// <returns>False if there is none: then the caller has to begin the fight.</returns>
    public bool SetMode(bool isStart)
    {
        var data = PLAY_DATA.ins;
        if (data.IS_GUEST || !BattleRules.Now.HasFullDisplay)
        {
            objFront.SetActive(false);
            Battle.mgrCam.objCamStageLook.SetActive(true);
            return false;
        }
        ShowWhere(data);
        objType.SetActive(data.COMMON_STAGE_DATA is { Mode: COMMON_STAGE_DATA.StageMode.DefenceStage });
        stageInfo.RefreshData(isResult: false);
        txtDefenceShip.Value = StageWords.NameInOpening;
        stageInfo.fncFinish = ShowUI;
        objFront.SetActive(true);
        hasBegun = false;
        Is_Skip = !PlayMode.Now.HasMissions;
        objMission.SetActive(!Is_Skip);
        timeClose = ani.LengthOf(Closing);
        aniName = Opening;
        ShowStartAni();
        aniName = Closing;
        timeStart = Time.Now + ani.LengthOf(Opening);
        After(ani.LengthOf(Opening) + ReadingTime, ShowStartAni);
        After(ani.LengthOf(Opening) + ReadingTime, ShowUI);
        btnSkip.SetActive(true);
        if (isStart)
            Battle.mgrIntro.introAni.OrNull()?.HideWingShip();
        SoundManager.Instance.UIPlaySound(OpenSound);
        Battle.mgrWave.start_time = -1;
        return true;
    }

    /// <summary>Closes the opening now, if it has opened.</summary>
    public void ClickSkip()
    {
        if (timeStart < 0 || timeStart > Time.Now || aniName.Length == 0)
            return;
        Battle.mgrIntro.introAni.OrNull()?.objCam.SetActive(false);
        CancelCall(ShowStartAni);
        CancelCall(ShowUI);
        ShowStartAni();
        ShowUI();
    }

    /// <summary>Plays the next clip. The opening is hidden when it has closed.</summary>
    public void ShowStartAni()
    {
        if (aniName == Closing)
        {
            btnSkip.SetActive(false);
            After(timeClose + AfterClosing, HideFront);
        }
        ani.Play(aniName);
        aniName = "";
    }

    /// <summary>Hides the opening, and lets the waves come.</summary>
    public void HideFront()
    {
        Battle.mgrWave.start_time = Battle.mgrTime.GetTime();
        objFront.SetActive(false);
    }

    /// <summary>Begins the fight, once.</summary>
    public void ShowUI()
    {
        CancelCall(ShowUI);
        // This may be called twice: by a press, and by the end of the clip.
        if (hasBegun)
            return;
        hasBegun = true;
        ShowUIBase();
    }

    /// <summary>Shows the display and begins to play.</summary>
    public void ShowUIBase()
    {
        btnSkip.SetActive(false);
        Battle.is_play = true;
        Battle.mgrUI.BeginFight();
        Battle.mgrIntro.introAni.OrNull()?.EndWingFlight();
        Battle.StartPlay();
        Battle.mgrIntro.IntroSquad();
    }

    /// <summary>Shows for a while that what is defended is under fire.</summary>
    public void ShowAlarm()
    {
        txtWarningDesc.Value = UIStatusMode.UnderFire;
        Tween.Cancel(groupWarning);
        groupWarning.Alpha = 0;
        objWarning.SetActive(true);
        Tween.Alpha(groupWarning, 1, 0.5f);
        Tween.Alpha(groupWarning, 0, 0.5f, delay: 3, done: HideAlarm);
    }

    public void HideAlarm() => objWarning.SetActive(false);

    const string Opening = "UIStageMissionInfo_Open";
    const string Closing = "UIStageMissionInfo_Close";
    const int OpenSound = 90022;

    /// <summary>Seconds in which the stars of the stage can be read.</summary>
    const float ReadingTime = 3;

    /// <summary>Seconds from the end of the closing clip until the waves come.</summary>
    const float AfterClosing = 0.2f;

    /// <summary>Whether play has begun since the opening was last shown.</summary>
    bool hasBegun;

    /// <summary>Shows what the name alone doesn't tell: the era of a licence, the planet, the difficulty of a league.</summary>
    void ShowWhere(PLAY_DATA data)
    {
        var licence = data.COMMON_STAGE_DATA is LICENSE_STAGE_DATA flight
            ? data.dataLicenseData.dic.GetValueOrDefault(flight.LicenseID)
            : null;
        uiEra.SetActive(licence is not null);
        if (licence is not null)
            uiEra.img.Sprite = UIModelThumbs.Current?.GetPlayLobbySpriteFormAndClassMark(
                licence.EraType,
                data.PLAY_SIDE
            );
        uiPlanet.txt.Value = BattleRules.Now.Planet;
        uiPlanet.SetActive(uiPlanet.txt.Value.Length > 0);
        m_UIChallengeLodTitle.Refresh();
    }

    static PlayManager Battle => PlayManager.ins;
    static UIStatus Status => PlayManager.ins.mgrUI.status;
}
