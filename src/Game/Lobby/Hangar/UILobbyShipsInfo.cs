using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The hangar's screen: one ship in its hall, its values, and the other ships to choose from. Each kind of upgrade has a page of
/// its own, a <see cref="UILobbyShipsPage"/>. Another player's ships can only be looked at.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyShipsInfo : UILobbyPopupBase
{
    /// <summary>The pages of the hangar; Info is the ship itself. Those from Grade to Decal have tabs, in this order.</summary>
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

    /// <summary>The foot of the screen, with the tabs.</summary>
    public Node objFoot;

    /// <summary>A shade over the floor, behind the panels.</summary>
    public Node objShade;

    /// <summary>The background of the pages.</summary>
    public Node objBg;

    /// <summary>Lights up when a page has improved the ship.</summary>
    public Animator aniSubBg;

    public ShipsCenterViewMode m_Mode { get; private set; }

    /// <summary>The record id of the ship on show; -1 for none.</summary>
    public int m_ShipSelect { get; private set; } = None;

    /// <summary>The power and stats of the ship on show.</summary>
    public ShipAPValue? Value { get; private set; }

    /// <summary>The owner of the ships: the player, or another player who is visited.</summary>
    public P_UserBase userData { get; private set; } = new();

    public bool is_friend => userData is P_UserVisitData;

    public override IReadOnlyList<WindowsName> Windows => [.. windows.Values, WindowsName.Lobby_Hangar_Friend];

    public override bool HasStepInside => m_Mode != ShipsCenterViewMode.Info && m_Mode != goal;

    /// <summary>A dot if any ship can be upgraded.</summary>
    public override MenuSign Sign => new() { HasNews = PLAY_DATA.ins.alram.IsShipUpgrade() };

    /// <summary>The window name of a page, so that back can return to it.</summary>
    public static WindowsName WindowOf(ShipsCenterViewMode mode) => windows[mode];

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
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, FollowShip);
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, RefreshTabUpGrade);
    }

    /// <summary>Sets the record id of the ship with which the hangar opens next; -1 for the first in the list.</summary>
    public void SetShipSelect(int index) => startShip = index;

    /// <summary>Sets the page with which the hangar opens next.</summary>
    public void SetStartMode(ShipsCenterViewMode mode) => m_StartMode = mode;

    /// <summary>Sets the side with which the hangar opens next. It shows the first ship of that side.</summary>
    public void SetSideTypeFirst(SideType sidetype) => m_StartSideType = sidetype;

    /// <summary>Opens with the player's own ships. Choose the ship, the page or the side before, by the methods above.</summary>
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
        SetStartMode(windows.FirstOrDefault(it => it.Value == from.m_Window).Key);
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
        // A late answer can lead on from there. Otherwise the ship would be looked at alone for ever.
        uiShipViewControl.ClickClose();
        HideData();
        m_Mode = ShipsCenterViewMode.Info;
        // A ship that is still loading must not play its scene in the main menu.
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
            LobbyManager.ins.shipIntro.is_shipinfo_intro |= m_Mode == ShipsCenterViewMode.Info;
            SetShip();
        }
        // Some ships have nothing on this page.
        if (PageFor(m_Mode) != OpenPage)
            ShowShipInfo();
        else
            Refresh();
    }

    /// <summary>Shows the ship itself.</summary>
    public void ShowShipInfo()
    {
        ShowData(ShipsCenterViewMode.Info);
        Service<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
    }

    /// <summary>Shows a page, or the ship itself if that page has nothing for it.</summary>
    /// <param name="part">The part of the ship or the slot with which the page opens; -1 lets the page decide.</param>
    public void ShowData(ShipsCenterViewMode mode, int part = -1)
    {
        HideData();
        var page = PageFor(mode);
        m_Mode = page.OrNull()?.Mode ?? ShipsCenterViewMode.Info;
        CURRENT_POPUP = is_friend ? WindowsName.Lobby_Hangar_Friend : WindowOf(m_Mode);
        SubSetCurrentPopup();
        ResetShipIntro();
        var ships = LobbyManager.ins.lobbyShips;
        // The collection shows its ships without a hall.
        ships.MoveHangar();
        ShowHall();
        page.OrNull()?.Node.SetActive(true);
        RefreshCommonActive();
        Refresh(part);
        if (page == null)
            ships.ReturnToHangar();
        else
            page.Look(ships);
        // The top bar with the player's money is of no use on a visit. Each step back shows it again.
        if (is_friend)
            LobbyManager.ins.uiTop.HideTop();
    }

    /// <summary>Hides everything but the ship and its name, or shows it again.</summary>
    public void ShowView(bool isAlone)
    {
        ResetShipIntro();
        m_UILobbyShipInfo.SetActive(!isAlone);
        objCardList.SetActive(!isAlone);
        m_UILobbyShipsInfoTitle.txtFriendNickName.SetActive(!isAlone);
        objFoot.SetActive(!isAlone);
        objShade.SetActive(!isAlone);
    }

    /// <summary>Opens one of the ship's slots for boost cards.</summary>
    /// <param name="index">The index of the slot, from 0.</param>
    public void ShowShipBoostCard(int index)
    {
        if (PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, userData))
            ShowData(ShipsCenterViewMode.BoosterCard, index);
        else
            Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.BoostCardSlot);
    }

    /// <summary>Opens the flight logs for the ship on show.</summary>
    public void ShowShipMissionInfo()
    {
        if (!is_friend && userData.ShipList.TryGetValue($"{m_ShipSelect}", out var own))
            LobbyManager.ins.uiLobbyHangarLevelupPopup.Show(own);
    }

    /// <summary>Opens all details of the ship.</summary>
    public void ClickView()
    {
        if (Ship is { } ship)
            LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true);
    }

    // The id for no ship.
    const int None = -1;

    // How long the power takes to count to that of another ship.
    const float CountSeconds = 0.35f;

    static readonly Dictionary<ShipsCenterViewMode, WindowsName> windows = new()
    {
        [ShipsCenterViewMode.Info] = WindowsName.Lobby_Hanger_Detail,
        [ShipsCenterViewMode.Grade] = WindowsName.Lobby_Hanger_GradeUp,
        [ShipsCenterViewMode.Skill] = WindowsName.Lobby_Hanger_Skills,
        [ShipsCenterViewMode.Parts] = WindowsName.Lobby_Hanger_Parts,
        [ShipsCenterViewMode.Wingman] = WindowsName.Lobby_Hanger_Wingman,
        [ShipsCenterViewMode.Decal] = WindowsName.Lobby_Hanger_Decal,
        [ShipsCenterViewMode.BoosterCard] = WindowsName.Lobby_Hanger_BoostCard,
        [ShipsCenterViewMode.ShipInit] = WindowsName.Lobby_Hangar_ShipInit,
        [ShipsCenterViewMode.Mission] = WindowsName.Lobby_Hanger_Mission,
    };

    readonly Dictionary<ShipsCenterViewMode, UILobbyShipsPage> pages = [];

    // How the hangar opens next. Reset once it is open.
    ShipsCenterViewMode m_StartMode;
    SideType m_StartSideType;
    int startShip = None;

    /// <summary>The page to which a shortcut is about to lead; Info for none.</summary>
    ShipsCenterViewMode startGoal;

    /// <summary>The page to which a shortcut has led. Back leaves the hangar from there. Info for none.</summary>
    ShipsCenterViewMode goal;

    /// <summary>The open page; null while the ship itself is shown.</summary>
    UILobbyShipsPage? OpenPage => pages.GetValueOrDefault(m_Mode);

    SHIP_DATA? Ship => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(m_ShipSelect);

    void ShowBase(P_UserBase account)
    {
        // Guides start by the name of the page, so it must be set before the screen opens.
        CURRENT_POPUP = account is P_UserVisitData ? WindowsName.Lobby_Hangar_Friend : WindowOf(m_StartMode);
        base.Show();
        userData = account;
        RefreshShipList();
        var mode = m_StartMode;
        startShip = None;
        m_StartSideType = SideType.All;
        goal = startGoal;
        m_StartMode = startGoal = ShipsCenterViewMode.Info;
        ShowData(mode);
    }

    /// <summary>Updates the screen after a change of the account. A new grade of the ship has another record id.</summary>
    void FollowShip()
    {
        int ship = is_friend ? 0 : Utility.GetShipRecordId(PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(m_ShipSelect));
        if (ship > 0 && ship != m_ShipSelect)
        {
            m_ShipSelect = ship;
            SetShip();
        }
        int place = List.Rows.PlaceOf(m_ShipSelect);
        RefreshShips();
        if (List.Rows.PlaceOf(m_ShipSelect) != place)
            List.SetShipPosNotMove();
        Refresh();
    }

    /// <summary>Updates the values, the open page and the tabs.</summary>
    /// <param name="part">The part or slot with which a page opens; -1 if it is open already.</param>
    void Refresh(int part = -1)
    {
        if (Ship is not { } ship || !userData.ShipList.TryGetValue($"{ship.id}", out var own))
            return;
        Value = CalculateValue(ship, own);
        m_UILobbyShipsInfoTitle.SetInfo(ship);
        m_UILobbyShipsInfoTitle.RefreshAPprint(CountSeconds);
        if (OpenPage.OrNull() is { } page)
            page.SetInfo(ship.id, part);
        else
            m_UILobbyShipInfo.SetInfo(ship, own);
        SetBothSideShipInfo();
        RefreshTabs();
    }

    /// <summary>Calculates a ship's values. For another player's ship they depend on that player's account.</summary>
    ShipAPValue? CalculateValue(SHIP_DATA ship, P_ShipData own)
    {
        var values = PLAY_DATA.ins.dataTotalAPValue;
        return is_friend ? values.UpdateFriendValue(ship, own, userData) : values.GetUserShipValue(ship.id);
    }

    /// <summary>Shows the panels that belong to the open page, or to the ship itself.</summary>
    void RefreshCommonActive()
    {
        bool isInfo = OpenPage == null;
        bool isAlone = OpenPage.OrNull() is { IsAlone: true };
        m_UILobbyShipInfo.SetActive(isInfo);
        objCardList.SetActive(isInfo);
        objBg.SetActive(!isInfo && !isAlone);
        m_UILobbyShipsInfoTitle.SetActive(!isAlone);
        objFoot.SetActive(!isAlone);
        btnSlideCardList.SetActive(!isInfo && !isAlone);
    }

    /// <summary>Closes the open page, if there is one.</summary>
    void HideData()
    {
        if (pages.TryGetValue(m_Mode, out var page) && page.IsOpen)
            page.Hide();
    }

    /// <summary>Shows the hall again after something has covered it.</summary>
    void ShowHall()
    {
        LobbyManager.ins.lobbyShips.TurnOnShipModel(turnOn: true);
        SetShip();
    }

    /// <summary>Puts the ship on show into the hall.</summary>
    void SetShip()
    {
        if (Ship is { } ship)
            LobbyManager.ins.lobbyShips.SetShip(ship.id);
    }

    /// <summary>Ends a running scene of the ship.</summary>
    void ResetShipIntro()
    {
        if (LobbyManager.ins.shipIntro.is_start_Ani)
            LobbyManager.ins.shipIntro.Reset();
    }

    /// <summary>
    /// The page for a mode; null for the ship itself, and if the page has nothing for the ship. On a visit, only pages with tabs
    /// open.
    /// </summary>
    UILobbyShipsPage? PageFor(ShipsCenterViewMode mode) =>
        (!is_friend || mode <= LastTab) && Ship is { } ship && pages.TryGetValue(mode, out var page) && page.IsFor(ship)
            ? page
            : null;
}
