using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The main menu over the hangar, with the player, the flagship and the buttons to all features.</summary>
[SceneSingleton]
public sealed partial class UILobby : Component
{
    public Node obj;
    public Group group;
    public Image imgMark;
    public Text txtFlagShip;
    public Text txtPilot;
    public Text txtID;
    public Text txtLV;

    /// <summary>The experience, and that of the next level.</summary>
    public Text txtExp;
    public Image imgExp;
    public Image imgCampaign;
    public ProfileImage profileThumbnail;

    public UILicenseDisplay uiLicenses;
    public UILobbyTicker ticker;

    /// <summary>Called once, before the screens of the buttons are started.</summary>
    public void Init()
    {
        buttons = obj.GetAllBelow<UILobbyButton>();
        news = [.. LobbyManager.ins.Node.GetAllBelow<ILobbyNews>().OrderBy(static it => it.Order)];
        obj.SetActive(false);
        UIPopupBase.Opened += HoldLoop;
    }

    /// <summary>Called when the lobby opens: opens the screen from which the player left, or the menu.</summary>
    public void Show()
    {
        m_IsShow = true;
        RefreshAccount();
        FoldEtc(isFolded: false, seconds: 0);
        ShowFlagShip();
        if (ReturnToStart())
            LobbyManager.ins.ShowNickChange();
        else if (PLAY_DATA.ins.IS_PLAY_LOBBY_INTRO || LobbyManager.ins.lobbyShips.dataShow is null)
            OpenMenu();
        else
            LobbyManager.ins.shipIntro.inroLogin.ShowIntro(Arrive);
    }

    public void RefreshAccount()
    {
        var account = NetworkManager.ins.userData;
        txtID.Value = account.Name.Length > 0 ? account.Name : account._id;
        string level = Utility.Fill(Text.Strings("SM_Level"), account.Level);
        txtLV.Value = $"{level} · {Utility.GetGuildName(account.GuildName)}";
        int next = PLAY_DATA.ins.lvAccount.NeedOf(account.Level);
        imgExp.Fill = PLAY_DATA.ins.lvAccount.ShareOf(account.Level, account.Exp);
        txtExp.Value = next > 0 ? $"{account.Exp:#,0} / {next:#,0}" : "";
        profileThumbnail.SetPortrait(account.Thumbnail);
    }

    /// <summary>Shows the flagship in the hangar, with its name, its pilot and the mark of its side.</summary>
    public void ShowFlagShip()
    {
        if (Utility.FlagShip is not var (_, ship))
            return;
        txtFlagShip.Value = ship.ShipName;
        txtPilot.Value = ship.PilotName;
        imgMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        imgCampaign.Sprite = Sprite.Find(
            ship.type_side == SideType.DarkSide ? "button-dawn-vigil" : "button-dawn-solace"
        );
        ShowLobbyShipIntro(ship);
    }

    /// <summary>Shows or hides the menu, when a screen closes or opens.</summary>
    /// <param name="isConsumePopup">Whether popups of running events may open too.</param>
    public void SetLobbyActive(bool isActive, bool isConsumePopup = true)
    {
        if (!m_IsShow)
            return;
        bool opens = isActive && !obj.IsActive;
        ShowOrHide(isActive);
        if (opens)
            CheckAttend(isConsumePopup);
    }

    /// <summary>Updates the locks, marks and texts of all buttons.</summary>
    public void UpdateData()
    {
        if (!obj.IsActive)
            return;
        uiLicenses.SetData();
        eventBanner.Show();
        RefreshButtons();
    }

    protected override void OnDestroyed() => UIPopupBase.Opened -= HoldLoop;

    const float FadeSeconds = 0.35f;

    // Whether the lobby has opened. Screens that close before that can't show the menu.
    bool m_IsShow;

    /// <summary>
    /// Opens the menu after a login, when the flagship has arrived, and plays the flagship's own scene. If a league run was
    /// interrupted, the player is asked about it first, and neither gifts nor a guide come before the answer.
    /// </summary>
    void Arrive()
    {
        if (NetworkManager.ins.userData.ChallengeData.IngData.isContinue())
        {
            PLAY_DATA.ins.IS_PLAY_LOBBY_INTRO = true;
            ShowOrHide(isActive: true);
            LobbyManager.ins.Find<UILobbyChallenge>()!.uiChallengeContinuePopup.Show();
        }
        else
            OpenMenu();
        // A guide may have opened another screen.
        if (obj.IsActive)
            ShowFlagShip();
    }

    /// <summary>Opens the menu when the lobby opens.</summary>
    void OpenMenu()
    {
        PLAY_DATA.ins.IS_PLAY_LOBBY_INTRO = true;
        SetLobbyActive(true);
        Service<ILobbyTutorials>.Found?.StartTutorial(BeforWindow.WindowsName.Lobby_Main);
        LobbyManager.ins.ShowNickChange();
    }

    /// <summary>Shows the menu with its present data, or hides it. Gifts and other popups stay away.</summary>
    void ShowOrHide(bool isActive)
    {
        if (isActive != obj.IsActive)
            ChangeActive(isActive);
        if (!isActive)
            return;
        LobbyManager.ins.ShowStage(isShown: true);
        LobbyManager.ins.uiTop.ChangeBottom(false);
        RefreshAccount();
        UpdateData();
        FoldEtc(isFolded: false, seconds: 0);
    }

    /// <summary>Places the flagship. Its arrival is shown if it is new, or each time if the option says so.</summary>
    static void ShowLobbyShipIntro(SHIP_DATA ship)
    {
        var intro = LobbyManager.ins.shipIntro;
        intro.is_lobby_intro =
            PLAY_DATA.ins.IS_PLAY_LOBBY_INTRO
            && (!intro.is_view_lobby_intro || PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_LOBBY_MAIN_ANI));
        Service<IPractice>.Found?.SetTutorialPlayIntro();
        LobbyManager.ins.PlaceFlagShip(ship);
    }

    /// <summary>Fades the menu in and forgets the way back, or hides the menu.</summary>
    void ChangeActive(bool isActive)
    {
        if (isLoop)
        {
            // The next screen sets the camera by itself.
            EndLoop();
            LobbyManager.ins.shipIntro.Reset();
        }
        obj.SetActive(isActive);
        StopLoopWait();
        if (!isActive)
        {
            // The next screen would be empty if the request for the lobby's data has failed.
            NetworkManager.ins.SendLobbyAgain();
            return;
        }
        Tween.Cancel(obj);
        group.Alpha = 0;
        Tween.Alpha(obj, 1, FadeSeconds, Ease.OutQuart);
        LobbyManager.ins.uiTop.ForgetWay();
        ResetLoopWait();
    }
}
