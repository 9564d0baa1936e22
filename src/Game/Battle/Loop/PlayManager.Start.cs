using Vimra.Engine;

namespace Vimra.Game;

// The start of a battle, and of the next stage of a league.
public sealed partial class PlayManager
{
    protected override void OnCreated()
    {
        if (Data == null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        if (live != null)
        {
            World.Destroy(Node);
            return;
        }
        live = this;
        Dice = Dice.Unseeded();
        SoundManager.Scene = this;
        Data.IS_CODE_WING = true;
        if (BattleRules.Now.HasFuel)
            SetPenalty();
        BackKey.Add(0, HandleBackKey);
        App.Paused += PauseInBackground;
        ResourceManager.Instance.TextureAllRemove("");
    }

    protected override void OnStarted()
    {
        if (live != this)
            return;
        if (!Safely.Step(this, static it => it.SetUp()))
            // A battle that is built only in part would never end.
            Leave();
        else if (App.IsPaused && player != null)
            // The player has turned to something else while the battle was loading.
            PauseInBackground();
    }

    /// <summary>Goes back to the lobby, because there is nothing to fly.</summary>
    void Leave()
    {
        is_Pause = true;
        mgrUI.change.ClickLobby();
    }

    /// <summary>Builds and opens the battle, and connects it with the server.</summary>
    void SetUp()
    {
        SetPing();
        if (!Build())
        {
            Log.Warning("No ship of the squad can fly.");
            Leave();
            return;
        }
        CutSceneManager.Instance.Forget();
        CutSceneManager.Instance.MakeReady(new StageStory(Data).Films);
        Open();
        mgrCon.Init();
        mgrObject.Init();
        foreach (var root in Scenes.Current.Nodes)
        foreach (var animator in root.GetAllBelow<Animator>())
            animator.Prepare();
        if (Data.IS_GUEST)
            return;
        if (NetworkConnector.ins is { } connector)
            connector.popup = mgrUI.popup;
        NetworkManager.Screens.Subscribe(ScreenEvent.SentAway, this, HoldStill);
        NetworkManager.Screens.Subscribe(ScreenEvent.LeaveBattle, this, Leave);
        NetworkManager.Screens.Subscribe(ScreenEvent.Tuned, this, FollowTuning);
    }

    /// <summary>Builds the battle, but begins nothing yet. False if no ship can fly.</summary>
    public bool Build()
    {
        // Each manager counts on those before it.
        SetLeagueLevel();
        InitData();
        mgrUI.uiAimArea.Init();
        mgrUI.canvasFront.SetActive(true);
        mgrUI.canvasPopup.SetActive(true);
        uiSideChange.SetSide(Data.PLAY_SIDE);
        UIOption.Init();
        mgrCam.Init();
        mgrUI.wingmanEngage.Init();
        mgrEnemy.InitDefault();
        mgrLand.Init();
        mgrStage.Init();
        if (player == null)
            return false;
        mgrUI.Init();
        mgrBullet.Init();
        mgrEffect.Init();
        mgrEnemy.Init();
        mgrIntro.Init();
        mgrBoss.Init();
        mgrWave.Init();
        mgrEpic.Init();
        return true;
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(HandleBackKey);
        App.Paused -= PauseInBackground;
        // The next battle may have begun already.
        if (ReferenceEquals(live, this))
        {
            live = null;
            if (CutSceneManager.CheckInstance())
                CutSceneManager.Instance.Forget();
        }
    }

    /// <summary>Makes everything new that belongs to the whole battle, then to its first stage.</summary>
    public void InitData()
    {
        mgrTime.Init();
        InitStageData();
        playerSummons = new SummonPlayer?[3];
        list_squad = new Player?[Wingmen];
        player_damage = new ulong[CDefine.MaxSquadron];
        m_PlayerSpecialSkill = new PlayerSpecialSkill();
        m_PlayerSpecialSkill.Init();
        m_PlayerLeaderData = new PlayerLeaderData();
        m_AudioListener.OrNull()?.SetActive(false);
    }

    /// <summary>Makes everything new that belongs to one stage.</summary>
    public void InitStageData()
    {
        ComboInit();
        ClearCounts();
        m_TopMainTargetPlayer.Clear();
        m_ChallengeNextStageLoading = is_Boss_CutScene = is_hideUI = false;
        is_Pause = is_play = is_endWave = is_clear = false;
    }

    public void ComboInit() => Score.SetCombo(Data.COMMON_STAGE_DATA);

    /// <summary>
    /// Goes on with the next stage of a league. The ships with their damage, the combo and all clocks go on, too.
    /// </summary>
    public void ChallengeChangeStageStart()
    {
        // As in Build, each manager counts on those before it.
        SetLeagueLevel();
        ClearCounts();
        mgrUI.canvasFront.SetActive(true);
        mgrUI.canvasPopup.SetActive(true);
        mgrCam.SetChallengeStageChageInit();
        is_clear = is_Pause = is_play = is_endWave = m_ShipNoramlSkillsStop = false;
        mgrIntro.is_intro = true;
        mgrIntro.introType = IntroManager.INTROY_TYPE.NONE;
        mgrUI.uiAimArea.Init();
        mgrUI.wingmanEngage.Init();
        mgrBoss.SetChallengeStageChageInit();
        mgrStage.ChallengeStageStart();
        mgrEffect.m_AllHide = false;
        mgrBullet.InitData();
        mgrUI.status.TimeInit();
        mgrUI.SetChallengeStageChageInit();
        mgrWave.Init();
        mgrEnemy.Prewarm();
        CutSceneManager.Instance.m_IsCutSnenePlay = false;
        mgrCon.Init();
        if (mgrWave.CreateFirstEnemy())
            mgrIntro.StartCutSceneIntro();
        else
            // The frame stays closed until the new place has settled.
            After(1, StartIntro);
    }

    /// <summary>Opens the next stage of a league.</summary>
    public void StartIntro() => mgrIntro.BlackOpenStage();

    /// <summary>Takes the ships back from the intro. Without an intro, play begins at once.</summary>
    public void SetPlayerStageTran()
    {
        if (mgrIntro.introAni == null)
        {
            StartPlay();
            return;
        }
        mgrIntro.introAni.ReturnPlayerShip(isPlayerSet: false);
        mgrCam.objCamStageLook.SetActive(true);
    }

    /// <summary>Begins play: from here on the lead is steered.</summary>
    public void StartPlay()
    {
        mgrCam.objCamStageLook.SetActive(true);
        player.OrNull()?.RefreshAutoY();
        mgrIntro.is_intro = false;
    }

    /// <summary>Begins with the film of the script, or as the mode wants it.</summary>
    void Open()
    {
        if (mgrWave.CreateFirstEnemy())
            mgrIntro.StartCutSceneIntro();
        else
            BattleRules.Now.Open(mgrIntro);
    }

    /// <summary>Reads how strong the enemies of a league's stage are. Elsewhere nothing changes.</summary>
    void SetLeagueLevel()
    {
        if (Data.COMMON_STAGE_DATA is CHALLENGE_BATTLE_LIST_DATA run)
            m_ChallengeLevelData = Data.dataChallengeEnemyLevelData.m_Dic.GetValueOrDefault(
                (run.Side, Data.m_ChallengeLeagueType, Data.m_ChallengeStepLevel)
            );
    }

    void ClearCounts()
    {
        DestroyList.Clear();
        CrashList.Clear();
        ProbList.Clear();
        BreakAwayList.Clear();
        DropItemList.Clear();
        m_SummonChildDestroyList.Clear();
        m_PartsSummonChildDestroyList.Clear();
        Array.Clear(m_GrobalCheckVar);
        Array.Clear(AttackedList);
        Array.Clear(UseSpecial);
        Array.Clear(UseTag);
        DropItemCount = GetItemCount = DontDestryEnemy = 0;
        m_BreakAwayTotalCount = m_CrashTotalCount = m_DestroyTotalCount = 0;
    }
}
