using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The hangar: one ship in its hall, what can be done for it, and the others to choose from. What is done for it stands on pages of
/// their own, each a <see cref="UILobbyShipsPage"/>. Another player's ships are shown without them.
/// </summary>
[One]
public sealed partial class UILobbyShipsInfo : UILobbyPopupBase
{
    /// <summary>What the hangar shows: the ship itself, or one of its pages.</summary>
    public enum ShipsCenterViewMode
    {
        Info,
        Grade,
        Skill,
        Parts,
        Wingman,
        Decal,
        BoosterCard,
        ShipInit,
        Mission,
    }

    public UILobbyShipsInfoTitle m_UILobbyShipsInfoTitle;
    public UILobbyShipInfo m_UILobbyShipInfo;

    public UILobbyShipViewControl uiShipViewControl;

    /// <summary>The horizon and the tabs.</summary>
    public Node objFoot;

    /// <summary>Darkens the floor below the panels.</summary>
    public Node objShade;

    /// <summary>Behind the pages.</summary>
    public Node objBg;

    /// <summary>Instead of the ship's values and the player's other ships, while somebody is visited.</summary>
    public HostHall objHost;

    /// <summary>Lights up when a page has improved the ship.</summary>
    public Animator aniSubBg;

    public ShipsCenterViewMode m_Mode { get; private set; }

    /// <summary>The record id of the ship on show; -1 for none.</summary>
    public int m_ShipSelect { get; private set; } = None;

    /// <summary>Whose ships they are: the player's, or those of somebody who is visited.</summary>
    public P_UserBase userData { get; private set; } = new();

    public bool is_friend => userData is P_UserVisitData;

    public override IReadOnlyList<WindowsName> Windows => [.. windows, WindowsName.Lobby_Hangar_Friend];

    public override bool HasStepInside => m_Mode != ShipsCenterViewMode.Info;

    /// <summary>Something can be raised on a ship.</summary>
    public override MenuSign Sign => new() { HasNews = PLAY_DATA.ins.alram.IsShipUpgrade() };

    /// <summary>Under which a page is noted, to come back to.</summary>
    public static WindowsName WindowOf(ShipsCenterViewMode mode) => windows[(int)mode];

    /// <summary>A page of the hangar by its class.</summary>
    public T? Page<T>()
        where T : UILobbyShipsPage => pages.Values.OfType<T>().FirstOrDefault();

    public override void Init()
    {
        base.Init();
        foreach (var page in Node.GetAllBelow<UILobbyShipsPage>())
        {
            page.Node.SetActive(false);
            pages[page.Mode] = page;
            page.Init();
        }
        m_UILobbyShipsInfoTitle.Init();
        m_UILobbyShipInfo.Init();
        uiShipViewControl.Init();
        InitTabs();
        InitShips();
        JoinShortcuts();
        NetworkManager.Screens.Join(ScreenCall.Ships, this, FollowShip);
        NetworkManager.Screens.Join(ScreenCall.FlagShip, this, WelcomeFlagShip);
        NetworkManager.Screens.Join(ScreenCall.Alarms, this, RefreshTabUpGrade);
    }

    /// <summary>The ship with which the hangar opens next; without one it is the first in the list.</summary>
    public void SetShipSelect(int index) => startShip = index;

    /// <summary>The page with which it opens next.</summary>
    public void SetStartMode(ShipsCenterViewMode mode) => m_StartMode = mode;

    /// <summary>The side whose strongest ship it shows next.</summary>
    public void SetSideTypeFirst(SideType sidetype) => m_StartSideType = sidetype;

    /// <summary>Opens with the player's own ships.</summary>
    public override void Show() => ShowBase(NetworkManager.ins.userData);

    /// <summary>Opens with another player's ships, to look at.</summary>
    public void Show(P_UserVisitData value)
    {
        SetShipSelect(Utility.ToId(value.FlagShip));
        SetStartMode(ShipsCenterViewMode.Info);
        if (PLAY_DATA.ins.dataShip.dic.ContainsKey(startShip))
            ShowBase(value);
    }

    public override void Restore(BeforWindow from)
    {
        SetShipSelect(from.args is [int ship, ..] ? ship : None);
        SetStartMode((ShipsCenterViewMode)Math.Max(0, Array.IndexOf(windows, from.m_Window)));
        if (from.args is [_, P_UserVisitData host])
            ShowBase(host);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            is_friend
                ? new BeforWindow(CURRENT_POPUP, m_ShipSelect, userData)
                : new BeforWindow(CURRENT_POPUP, m_ShipSelect)
        );

    public override bool Back(bool isHome)
    {
        if (isHome || !HasStepInside)
            return base.Back(isHome);
        ShowShipInfo();
        return false;
    }

    public override void Hide()
    {
        HideData();
        m_Mode = ShipsCenterViewMode.Info;
        // A ship that is still on its way doesn't show itself in the main menu.
        LobbyManager.ins.shipIntro.is_shipinfo_intro = false;
        ForgetNewShips();
        base.Hide();
        userData = NetworkManager.ins.userData;
        m_ShipSelect = None;
    }

    /// <summary>Shows another ship on the open page, or that page anew.</summary>
    public void SetSelect(int index)
    {
        if (!userData.ShipList.ContainsKey($"{index}"))
            return;
        if (index != m_ShipSelect)
        {
            m_ShipSelect = index;
            var intro = LobbyManager.ins.shipIntro;
            intro.is_shipinfo_intro |= m_Mode == ShipsCenterViewMode.Info;
            SetShip();
        }
        // Not every ship has something on each page.
        if (PageFor(m_Mode) != OpenPage)
            ShowShipInfo();
        else
            Refresh();
    }

    /// <summary>Shows the ship itself.</summary>
    public void ShowShipInfo()
    {
        ShowData(ShipsCenterViewMode.Info);
        Partner<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
    }

    /// <summary>Shows a page; the ship itself where it has nothing for this one.</summary>
    /// <param name="part">Where the page opens; -1 leaves that to the page.</param>
    public void ShowData(ShipsCenterViewMode mode, int part = -1)
    {
        HideData();
        var page = PageFor(mode);
        m_Mode = page.OrNull()?.Mode ?? ShipsCenterViewMode.Info;
        CURRENT_POPUP = is_friend ? WindowsName.Lobby_Hangar_Friend : WindowOf(m_Mode);
        SubSetCurrentPopup();
        ResetShipIntro();
        ShowHall();
        page.OrNull()?.Node.SetActive(true);
        RefreshCommonActive();
        Refresh(part);
        var ships = LobbyManager.ins.lobbyShips;
        if (page == null)
            LookAtShip();
        else
            page.Look(ships);
    }

    /// <summary>Brings the eye back to the ship as the hangar shows it.</summary>
    public void LookAtShip()
    {
        var ships = LobbyManager.ins.lobbyShips;
        if (is_friend)
            ships.MoveVisit();
        else
            ships.ReturnToHangar();
    }

    /// <summary>Leaves the ship alone with its name, or brings everything back.</summary>
    public void ShowView(bool isAlone)
    {
        ResetShipIntro();
        m_UILobbyShipInfo.SetActive(!isAlone && !is_friend);
        objCardList.SetActive(!isAlone && !is_friend);
        objHost.SetActive(!isAlone && is_friend);
        m_UILobbyShipsInfoTitle.Place(isLow: !isAlone && is_friend);
        objFoot.SetActive(!isAlone);
        objShade.SetActive(!isAlone);
    }

    /// <summary>Opens the flight logs for the ship on show.</summary>
    public void ShowShipMissionInfo()
    {
        if (!is_friend && userData.ShipList.TryGetValue($"{m_ShipSelect}", out var own))
            LobbyManager.ins.uiLobbyHangarLevelupPopup.Show(own);
    }

    /// <summary>What the ship on show is worth.</summary>
    public ShipAPValue? Value { get; private set; }

    /// <summary>Leaves the ship alone in the picture, to be looked at from all sides.</summary>
    public void ClickLook() => uiShipViewControl.Show();

    /// <summary>Tells everything about the ship.</summary>
    public void ClickView()
    {
        if (Ship is { } ship)
            LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true, null, null);
    }

    const int None = -1;

    // By the mode that each stands for.
    static readonly WindowsName[] windows =
    [
        WindowsName.Lobby_Hanger_Detail,
        WindowsName.Lobby_Hanger_GradeUp,
        WindowsName.Lobby_Hanger_Skills,
        WindowsName.Lobby_Hanger_Parts,
        WindowsName.Lobby_Hanger_Wingman,
        WindowsName.Lobby_Hanger_Decal,
        WindowsName.Lobby_Hanger_BoostCard,
        WindowsName.Lobby_Hangar_ShipInit,
        WindowsName.Lobby_Hanger_Mission,
    ];

    readonly Dictionary<ShipsCenterViewMode, UILobbyShipsPage> pages = [];
    ShipsCenterViewMode m_StartMode;
    SideType m_StartSideType;
    int startShip = None;

    const float CountSeconds = 0.35f;

    UILobbyShipsPage? OpenPage => pages.GetValueOrDefault(m_Mode);

    SHIP_DATA? Ship => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(m_ShipSelect);

    void ShowBase(P_UserBase account)
    {
        // Guides go by the page that opens.
        CURRENT_POPUP = account is P_UserVisitData ? WindowsName.Lobby_Hangar_Friend : WindowOf(m_StartMode);
        base.Show();
        userData = account;
        RefreshShipList();
        var mode = m_StartMode;
        (startShip, m_StartSideType, m_StartMode) = (None, SideType.All, ShipsCenterViewMode.Info);
        ShowData(mode);
        if (!is_friend)
            return;
        // The player's money is of no use here.
        LobbyManager.ins.uiTop.HideTop();
        objHost.Show(account);
    }

    /// <summary>The account has changed. The next grade of a ship has a record of its own.</summary>
    void FollowShip()
    {
        int ship = is_friend ? 0 : Utility.GetShipRecordId(PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(m_ShipSelect));
        if (ship > 0 && ship != m_ShipSelect)
        {
            m_ShipSelect = ship;
            SetShip();
        }
        RefreshShips();
        Refresh();
    }

    /// <summary>Brings everything to what the ship is now.</summary>
    /// <param name="part">Where an opening page opens.</param>
    void Refresh(int part = -1)
    {
        if (Ship is not { } ship || !userData.ShipList.TryGetValue($"{ship.id}", out var own))
            return;
        Value = Reckon(ship, own);
        m_UILobbyShipsInfoTitle.SetInfo(ship);
        m_UILobbyShipsInfoTitle.RefreshAPprint(CountSeconds);
        if (OpenPage.OrNull() is { } page)
            page.SetInfo(ship.id, part);
        else
            m_UILobbyShipInfo.SetInfo(ship, own);
        SetBothSideShipInfo();
        RefreshTabs();
    }

    /// <summary>Another player's records count for his ships.</summary>
    ShipAPValue? Reckon(SHIP_DATA ship, P_ShipData own)
    {
        var values = PLAY_DATA.ins.dataTotalAPValue;
        return is_friend ? values.UpdateFriendValue(ship, own, userData) : values.GetUserShipValue(ship.id);
    }

    /// <summary>The ship itself has its values and the others below it; a page has its own things there.</summary>
    void RefreshCommonActive()
    {
        bool isInfo = OpenPage == null,
            isAlone = OpenPage.OrNull() is { IsAlone: true };
        m_UILobbyShipInfo.SetActive(isInfo && !is_friend);
        objCardList.SetActive(isInfo && !is_friend);
        objHost.SetActive(is_friend);
        m_UILobbyShipsInfoTitle.Place(isLow: is_friend);
        objBg.SetActive(!isInfo && !isAlone);
        m_UILobbyShipsInfoTitle.SetActive(!isAlone);
        objFoot.SetActive(!isAlone);
        btnSlideCardList.SetActive(OpenPage.OrNull() is { IsAlone: false });
    }

    // It is greeted in the main menu.
    void WelcomeFlagShip()
    {
        // A flagship that was chosen elsewhere is welcomed there.
        if (!IsOpen)
            return;
        Crossfade.Begin();
        LobbyManager.ins.uiTop.MoveLobbyMain();
    }

    void HideData()
    {
        if (pages.TryGetValue(m_Mode, out var page) && page.IsOpen)
            page.Hide();
    }

    /// <summary>What has covered the hall has left it dark.</summary>
    void ShowHall()
    {
        LobbyManager.ins.lobbyShips.TurnOnShipModel(true);
        SetShip();
    }

    /// <summary>Puts the ship on show into the hall.</summary>
    void SetShip()
    {
        if (Ship is { } ship)
            LobbyManager.ins.lobbyShips.SetShip(ship.id);
    }

    /// <summary>A ship that is showing itself goes back to its place.</summary>
    void ResetShipIntro()
    {
        if (LobbyManager.ins.shipIntro.is_start_Ani)
            LobbyManager.ins.shipIntro.Reset();
    }

    UILobbyShipsPage? PageFor(ShipsCenterViewMode mode) =>
        !is_friend && Ship is { } ship && pages.TryGetValue(mode, out var page) && page.IsFor(ship) ? page : null;
}
