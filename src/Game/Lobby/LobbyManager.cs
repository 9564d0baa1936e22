using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of the lobby. Its screens reach each other through its fields.</summary>
[SceneSingleton]
public partial class LobbyManager : Component
{
    /// <summary>The current lobby; null while another scene is open.</summary>
    public static LobbyManager ins => live.OrNull()!;

    public UIModelThumbs uiSprites;
    public UILobby uiLobby;
    public UILobbyTop uiTop;
    public UIPopup popup;
    public UILobbyStringChangePopup uiLobbyStringChangePopup;
    public UITooltip uiTooltip;
    public UIStatsUpAlarm m_UIStatsUpAlarm;
    public UIToastAlarm uiToastAlarm;
    public UIStageOpenPopup uiStageOpenPopup;
    public UIRaderPopup raderPopup;

    /// <summary>Asks before the player buys or takes something.</summary>
    public UIViewPopup uiViewPopup;

    /// <summary>Asks before a list of goods is renewed.</summary>
    public UIRefreshPopup uiRefreshPopup;
    public UIRewardPopup uiRewardPopup;
    public UIItemDescPopup uiItemDescPopup;
    public UISelectBoxPopup uiSelectBoxPopup;
    public UILobbyCharge uiCharge;
    public UIHotTimeEventAllViewPopup uiHotTimeEventAllViewPopup;
    public UILoading loading;
    public LoginUiTost m_LoginUiTost;

    /// <summary>Opens the scene of a battle.</summary>
    public UILobbySceneLoading uiSceneLoading;

    /// <summary>The parent of most screens.</summary>
    public Rect rectFront;

    /// <summary>Lies in front of everything.</summary>
    public Rect rectOver;

    /// <summary>Whether the lobby has been built. Keys and clocks do nothing before.</summary>
    public bool m_IsInint { get; private set; }

    /// <summary>Builds the lobby once, and opens the main menu or the screen from which the player left.</summary>
    public void Init()
    {
        if (m_IsInint)
            return;
        m_IsInint = true;
        // The window may have been minimised while the lobby was loading.
        NotePause();
        Time.Scale = 1;
        SoundManager.Instance.SetLobbyBgm();
        InitScreens();
        // The menu works without its picture.
        TryTo(ShowHangar, "The hangar");
        // If the way back or the flagship's scene fails, the menu opens all the same.
        if (!TryTo(uiLobby.Show, "The main menu"))
            uiLobby.SetLobbyActive(true);
        SubscribeToChanges();
        uiToastAlarm.StartCheckRoutine();
        uiToastAlarm.CheckSystemMessage();
        SetAdsState();
        Every(Second, Tick);
        // There is no server if the lobby is opened by itself.
        if (NetworkManager.ins.AuthUrl.Length > 0)
            NetworkManager.ins.SendLobby();
    }

    /// <summary>Asks a player without a name for one.</summary>
    public void ShowNickChange()
    {
        if (NetworkManager.ins.userData.Name.Length == 0)
            uiLobbyStringChangePopup.ShowPopup(
                UILobbyStringChangePopup.ChangeMode.AccountNameChange,
                isFirst: true,
                uiLobby.ShowNews
            );
    }

    protected override void OnCreated()
    {
        live = this;
        SoundManager.Scene = this;
        AttributionManger.Instance.SendData(AttributionManger.Main_lobby_enter);
        BackKey.Add(QuitOrder, AskToQuit);
        App.Paused += NotePause;
        App.Resumed += LeaveOldRecords;
    }

    protected override void OnStarted()
    {
        // Without a session, the game starts from the beginning.
        if (PLAY_DATA.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
        else if (NetworkManager.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOGIN);
        else
            Init();
    }

    protected override void OnUpdate()
    {
        if (!m_IsInint)
            return;
        PLAY_DATA.ins.hotTimeEvent.UpdateRenewalData();
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(AskToQuit);
        App.Paused -= NotePause;
        App.Resumed -= LeaveOldRecords;
        if (live == this)
            live = null;
    }

    // The back key asks to quit only after all popups and windows have had their turn.
    const int QuitOrder = -1000;

    static LobbyManager? live;

    // The changes that can affect a mark on the main menu.
    static readonly ScreenEvent[] menuChanges =
    [
        ScreenEvent.Alarms,
        ScreenEvent.Banners,
        ScreenEvent.LobbyEntered,
        ScreenEvent.HotTime,
        ScreenEvent.Mails,
        ScreenEvent.Quests,
        ScreenEvent.Shop,
        ScreenEvent.Scouts,
        ScreenEvent.Supplies,
        ScreenEvent.Friends,
        ScreenEvent.Chat,
        ScreenEvent.Guild,
        ScreenEvent.Notices,
        ScreenEvent.Events,
        ScreenEvent.EventStages,
        ScreenEvent.MissionEvents,
        ScreenEvent.ResourceEvents,
        ScreenEvent.League,
        ScreenEvent.LeagueCalendar,
        ScreenEvent.LevelUp,
    ];

    void InitScreens()
    {
        loading.Init();
        popup.Init();
        NetworkConnector.ins?.popup = popup;
        uiItemDescPopup.ShowBox = box => uiLobbyItemPopup.ShowItemIndex(box);
        uiSceneLoading.Init();
        shipIntro.Init();
        uiTop.Init();
        uiLobby.Init();
        foreach (var screen in rectFront.Node.GetAllBelow<UILobbyPopupBase>())
            Join(screen);
    }

    /// <summary>Runs a step whose failure must not stop the lobby. Returns whether it has succeeded.</summary>
    /// <param name="name">What failed, for the log.</param>
    static bool TryTo(Action step, string name)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, name);
            return false;
        }
    }

    void SubscribeToChanges()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, () => uiTop.RefreshTop(isInit: false));
        NetworkManager.Screens.Subscribe(ScreenEvent.Account, this, uiLobby.RefreshAccount);
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, uiLobby.RefreshAccount);
        NetworkManager.Screens.Subscribe(ScreenEvent.FlagShip, this, GreetFlagShip);
        NetworkManager.Screens.Subscribe(ScreenEvent.ShipLevelUp, this, lobbyShips.ShowNewLevel);
        NetworkManager.Screens.Subscribe(ScreenEvent.Tuned, this, NetworkManager.ins.TellShips);
        NetworkManager.Screens.Subscribe(ScreenEvent.Adverts, this, SetAdsState);
        // A new day brings new adverts and refills.
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, SetAdsState);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, uiTop.ShowRefills);
        NetworkManager.Screens.Subscribe(ScreenEvent.LoginTimeEvent, this, CheckLoginTimeEvent);
        // The flagship's arrival is shown again after the next login.
        NetworkManager.Screens.Subscribe(
            ScreenEvent.LogOut,
            this,
            static () => PLAY_DATA.ins.IS_PLAY_LOBBY_INTRO = false
        );
        foreach (var change in menuChanges)
            NetworkManager.Screens.Subscribe(change, this, uiLobby.UpdateData);
    }

    void GreetFlagShip()
    {
        shipIntro.is_view_lobby_intro = false;
        UIBackReset();
        // Other screens look at the ship in their own way. After them, the menu presents it when it opens.
        if (uiLobby.obj.IsActive)
            uiLobby.ShowFlagShip();
    }

    bool AskToQuit()
    {
        if (!m_IsInint || !uiLobby.obj.IsActive)
            return false;
        if (!uiLobby.isLoop)
            popup.ShowSelect(Text.Strings("SM_GameEnd"), App.Quit);
        return true;
    }
}
