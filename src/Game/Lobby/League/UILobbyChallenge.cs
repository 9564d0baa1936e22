using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The screen of the league: the choice of a side, or the time until the next season. The page of a side is a part of it.
/// </summary>
public sealed class UILobbyChallenge : UILobbyPopupBase
{
    // The background of each side, and a second picture over it during a season.
    public SpriteImageLoader imgLoaderL_Bg;
    public SpriteImageLoader imgLoaderL_Silhouette;
    public SpriteImageLoader imgLoaderD_Bg;
    public SpriteImageLoader imgLoaderD_Silhouette;
    public Animator animIntro;
    public Node objSelectSide;
    public Node objSeasonTime;
    public Text txtSeasonTime;
    public Text txtPoint;

    // Shown between two seasons.
    public Node objWaiting;
    public Node objWaitTime;
    public Text txtWaitTime;
    public Node objNoEntry;
    public Text[] txtPower = [];

    // Each side has one of the following, with the light side's first.
    public ButtonObject2[] btnSide = [];
    public Text[] txtEnter = [];
    public Image[] tagEnter = [];
    public Node[] objPower = [];
    public ChallengeLeagueMark[] LeagueMarks = [];
    public Node[] objLeagueMark = [];
    public Node[] objNewSeason = [];
    public Node objDarkLock;

    /// <summary>Blocks presses while a side opens.</summary>
    public Node objBlank;
    public UILobbyChallengeLeague leaguePage;
    public UIChallengeContinuePopup uiChallengeContinuePopup;

    /// <summary>The rankings for the pages of this screen.</summary>
    public LeagueRankingCache Rankings { get; } = new();

    public override IReadOnlyList<WindowsName> Windows =>
        [WindowsName.Lobby_Challenge, WindowsName.Lobby_Challenge_League];

    /// <summary>The league's state, also when a side's page was the last one open.</summary>
    public override MenuSign Sign => MenuSign.Of(WindowsName.Lobby_Challenge);

    public override bool HasStepInside => leaguePage.IsOpen;

    public override void Init()
    {
        base.Init();
        leaguePage.Init(this);
        for (int i = 0; i < btnSide.Length; i++)
        {
            var side = sides[i];
            btnSide[i].fncOnClick = _ => ClickSide(side);
        }
        NetworkManager.Screens.Subscribe(ScreenEvent.League, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.LeagueCalendar, this, Tick);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, Refresh);
        NetworkConnector.Answers.Subscribe(
            nameof(ResponseException.ChallengeLobby),
            this,
            BeginAgain,
            alsoHidden: true
        );
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.ChallengeMove] = new() { Open = _ => Show() };
    }

    /// <summary>Opens the screen with the choice of a side.</summary>
    public override void Show() => ChallengeShow(SideType.All);

    /// <param name="side">The side whose page opens at once, if a season is running; <see cref="SideType.All"/> for the
    /// choice.</param>
    public void ChallengeShow(SideType side)
    {
        if (!IsOpen)
            Rankings.Clear();
        CURRENT_POPUP = WindowsName.Lobby_Challenge;
        leaguePage.Hide();
        base.Show();
        ShowPage();
        if (sides.Contains(side) && IsSeason)
            ClickSide(side);
    }

    public override void Hide()
    {
        CancelCall(Tick);
        leaguePage.Hide();
        base.Hide();
    }

    public override bool Back(bool isHome)
    {
        if (isHome || !leaguePage.IsOpen)
            return base.Back(isHome);
        Show();
        return false;
    }

    public override void Restore(BeforWindow from) =>
        ChallengeShow(
            from.args is [SideType side, ..] ? side
            : from.m_Window == WindowsName.Lobby_Challenge_League ? curSide
            : SideType.All
        );

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            leaguePage.IsOpen ? new BeforWindow(CURRENT_POPUP, curSide) : new BeforWindow(CURRENT_POPUP)
        );

    public override bool ReturnFromBattle()
    {
        ChallengeShow(PLAY_DATA.ins.PLAY_SIDE);
        // The run was interrupted.
        if (NetworkManager.ins.userData.ChallengeData.IngData.isContinue())
            uiChallengeContinuePopup.Show();
        return true;
    }

    /// <summary>Opens the page of a side, with the ranking of the player's group.</summary>
    public void ClickSide(SideType side)
    {
        if (!IsSeason)
            return;
        if (IsClosed(side))
        {
            LobbyManager.ins.popup.Show(Text.Strings(PLAY_DATA.SM_SideShipNotHave), null);
            return;
        }
        curSide = side;
        objBlank.SetActive(true);
        Rankings.Get(ChallengeRankingType.SeasonGroup, side, OpenPage, () => objBlank.SetActive(false));

        void OpenPage(S2C_ChallengeRanking places)
        {
            objBlank.SetActive(false);
            if (!IsOpen || side != curSide || leaguePage.IsOpen || !IsSeason)
                return;
            objSelectSide.SetActive(false);
            CURRENT_POPUP = WindowsName.Lobby_Challenge_League;
            SubSetCurrentPopup();
            LobbyManager.ins.uiTop.ShowTop();
            LobbyManager.ins.uiSideChange.SetSide(side);
            leaguePage.Show(places);
            Preferences.Delete(CHALLENGE_NEWSEASON);
            Service<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
            // A guide must start before the news, which wait for its end.
            leaguePage.StartRoutine(leaguePage.ShowNews());
        }
    }

    /// <summary>Opens the store that takes the league's points.</summary>
    public void ClickPoint() =>
        LobbyManager.ins.uiTop.GoOn(static () =>
            LobbyManager
                .ins.Find<UILobbySupplies>()!
                .ShowIndex(PLAY_DATA.ins.dataSuppliseTab.GetTypeIndex(RewardType.ChallengePoint))
        );

    /// <summary>
    /// The key of the setting that the sound of a new season has been played. It is deleted when the player opens a side's page.
    /// </summary>
    const string CHALLENGE_NEWSEASON = "CHALLENGE_NEWSEASON";
    const int NewSeasonSound = 90014;

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];

    // The side whose page was opened last, or is being opened.
    SideType curSide = SideType.LightSide;

    // Whether the screen shows a running season, and the number of the season.
    (bool IsSeason, int Number) shown;

    static P_ChallengeSystemData Calendar => NetworkManager.ins.ChallengeSystemData;

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    static bool IsSeason => Calendar.IsOpen(Now);

    /// <summary>Whether a side is locked. Only the dark one can be, as long as the player has no ships for it.</summary>
    static bool IsClosed(SideType side) => side == SideType.DarkSide && Utility.IsShowShipEmpty(side);

    /// <summary>Restarts the screen after the server has refused a request because the season has changed.</summary>
    void BeginAgain()
    {
        NetworkManager.ins.SendChallengeSystemData();
        LobbyManager.ins.uiTop.Arrive(Show);
    }

    void ShowPage()
    {
        LobbyManager.ins.uiTop.HideTop();
        objSelectSide.SetActive(true);
        objBlank.SetActive(false);
        Load(imgLoaderL_Bg, "SideSelect_BG_Light.png");
        Load(imgLoaderD_Bg, "SideSelect_BG_Dark.png");
        Tick();
        Refresh();
        Every(1, Tick);
    }

    static void Load(SpriteImageLoader picture, string file) =>
        picture.Load(ResourceManager.TEXTURE_LOBBY_PATH, file, SpriteImageLoader.KeepSize);

    /// <summary>Updates the countdowns, and the screen when a season begins or ends. Called each second.</summary>
    void Tick()
    {
        if (!IsOpen)
            return;
        var now = (IsSeason, Calendar.SeasonNO);
        if (shown != now)
        {
            shown = now;
            Rankings.Clear();
            if (leaguePage.IsOpen)
            {
                UIPopupBase.HideAll();
                LobbyManager.ins.popup.Show(
                    Text.Strings(IsSeason ? "SM_ChallengeSeasonFinish" : "SM_ChallengeSeasonPlaynot"),
                    Show
                );
                return;
            }
            Refresh();
        }
        var next = Now < Calendar.SeasonBeginDate ? Calendar.SeasonBeginDate : Calendar.NextSeasonBeginDate;
        Utility.WriteRemainTime(txtSeasonTime, Calendar.SeasonEndDate - Now);
        Utility.WriteRemainTime(txtWaitTime, next - Now);
        objNoEntry.SetActive(next <= Now);
        objWaitTime.SetActive(next > Now);
        if (leaguePage.IsOpen)
            leaguePage.Tick();
    }

    void Refresh()
    {
        if (!IsOpen)
            return;
        if (leaguePage.IsOpen)
        {
            leaguePage.Refresh();
            return;
        }
        var account = NetworkManager.ins.userData;
        bool isSeason = shown.IsSeason;
        bool hasPower = PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP);
        txtPoint.Value = $"{account.ChallengePoint:#,0}";
        objWaiting.SetActive(!isSeason);
        objSeasonTime.SetActive(isSeason);
        animIntro.SetActive(isSeason);
        objDarkLock.SetActive(isSeason && IsClosed(SideType.DarkSide));
        foreach (var it in objPower)
            it.SetActive(hasPower);
        for (int i = 0; i < sides.Length; i++)
            ShowSide(i, isSeason, account);
        if (!isSeason)
            return;
        Load(imgLoaderL_Silhouette, "SideSelect_Silhouette_Light.png");
        Load(imgLoaderD_Silhouette, "SideSelect_Silhouette_Dark.png");
        if (Array.TrueForAll(sides, it => account.ChallengeData.GetSeasonData(it).New))
            GreetSeason();
    }

    /// <param name="i">The index of the side in <see cref="sides"/>.</param>
    void ShowSide(int i, bool isSeason, P_UserData account)
    {
        var side = sides[i];
        var button = btnSide[i];
        var season = account.ChallengeData.GetSeasonData(side);
        bool isClosed = IsClosed(side);
        string power = $"{account.BoardData.GetScore(BoardType.AP, side):#,0}";
        button.objAni!.SetActive(isSeason && !isClosed);
        button.txt!.Value = txtPower[i].Value = power;
        button.txt2!.Value = PLAY_DATA.ins.dataChallenge.NameOf(side, season.LeagueType);
        button.objAni2!.SetActive(PLAY_DATA.ins.hotTimeEvent.IsSideEventLabel(HotTimeEventType.ChallengeEvent, side));
        objNewSeason[i].SetActive(season.New && !isClosed);
        objLeagueMark[i].SetActive(!season.New && season.GroupNO > 0 && !isClosed);
        LeagueMarks[i].SetData(side, season.LeagueType);
        int left = UILobbyChallengeLeague.PlaysLeft(side);
        txtEnter[i].Value = Utility.Fill(Text.Strings("SM_EnterCount"), left);
        tagEnter[i].Color = Color.Named(
            left == 0 ? "danger"
            : side == SideType.LightSide ? "solace"
            : "vigil"
        );
    }

    /// <summary>Plays the sound of a new season, once.</summary>
    static void GreetSeason()
    {
        if (Preferences.Has(CHALLENGE_NEWSEASON))
            return;
        Preferences.Set(CHALLENGE_NEWSEASON, 1);
        SoundManager.Instance.UIPlaySound(NewSeasonSound);
    }
}
