using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The page of a player, with the flagship, the profile and the records. Only the player's own page can be changed.
/// </summary>
public sealed partial class UILobbyMyInfo : UILobbyPopupBase, IPilotPage
{
    public Node objMain;
    public Image imgEra;
    public Text txtPilotName;
    public Text txtShipName;
    public ButtonObject btnNickNameEdit;
    public ButtonObject btnProfileEdit;
    public ButtonObject btnThumbnail;
    public Node objThumbnailEdit;
    public Node objBubble;

    /// <summary>Scrolls to the records.</summary>
    public ButtonObject btnUp;
    public ProfileImage profile;
    public Text txtGuildName;
    public Text txtLevel;
    public Text txtExp;
    public Text txtExpMax;
    public Slider sliderExp;
    public Text txtBtnLightAP;
    public Text txtBtnDarkAP;

    /// <summary>
    /// The portrait in the short heading, which replaces the profile while the player scrolls through the records.
    /// </summary>
    public ProfileImage profileShort;

    /// <summary>The name in the short heading.</summary>
    public Text txtShortName;

    /// <summary>The power of Solace's ships in the short heading.</summary>
    public Text txtShortLightAP;

    /// <summary>The power of Vigil's ships in the short heading.</summary>
    public Text txtShortDarkAP;

    /// <summary>The account that the page shows.</summary>
    public P_UserBase userData { get; private set; } = new();

    /// <summary>Whether the page shows another player, whether a friend or not.</summary>
    public bool is_friend => userData is P_UserVisitData;

    public override MenuSign Sign => new() { HasNews = NetworkManager.ins.newThumbnail.Count > 0 };

    public override bool HasStepInside => objShipList.IsActive;

    public override void Init()
    {
        base.Init();
        btnNickNameEdit.fncOnClick = _ => ClickChangeName();
        btnProfileEdit.fncOnClick = _ => ClickChangeComment();
        btnThumbnail.fncOnClick = _ => ClickThumbnail();
        btnUp.fncOnClick = _ => MoveScrollMax();
        BuildRecords();
        InitFlagShip();
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.MyInfoMove] = new() { Open = _ => Show() };
        NetworkManager.Screens.Subscribe(ScreenEvent.Account, this, RefreshOwn);
        NetworkManager.Screens.Subscribe(ScreenEvent.GameRecords, this, UpdateData);
        // The season may end meanwhile.
        NetworkManager.Screens.Subscribe(ScreenEvent.LeagueCalendar, this, UpdateData);
        NetworkManager.Screens.Subscribe(ScreenEvent.Thumbnails, this, ShowNewPortraits);
        NetworkManager.Screens.Subscribe(ScreenEvent.FlagShip, this, FollowFlagShip);
    }

    public override void Show() => ShowBase(NetworkManager.ins.userData);

    /// <summary>Opens the page of another player, which can't be changed.</summary>
    public void Show(P_UserVisitData host) => ShowBase(host);

    public override void Restore(BeforWindow from)
    {
        if (from.args is [P_UserVisitData host, ..])
            Show(host);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            is_friend ? new BeforWindow(CURRENT_POPUP, userData) : new BeforWindow(CURRENT_POPUP)
        );

    public override bool Back(bool isHome)
    {
        if (isHome || !HasStepInside)
            return base.Back(isHome);
        ShowMain();
        return false;
    }

    void ShowBase(P_UserBase whose)
    {
        userData = whose;
        base.Show();
        ResetScroll();
        ShowMain();
        if (is_friend)
            LobbyManager.ins.uiTop.HideTop();
    }

    void ShowMain()
    {
        objShipList.SetActive(false);
        objMain.SetActive(true);
        btnChangeFlagShip.SetActive(!is_friend);
        objThumbnailEdit.SetActive(!is_friend);
        // The page of another player can't be changed.
        btnNickNameEdit.btn.IsInteractable =
            btnProfileEdit.btn.IsInteractable =
            btnThumbnail.btn.IsInteractable =
                !is_friend;
        Refresh();
        ShowFlagShip();
    }

    void RefreshOwn()
    {
        if (IsOpen && !is_friend)
            Refresh();
    }

    void Refresh()
    {
        var account = userData;
        btnNickNameEdit.objAni!.SetActive(!is_friend);
        btnNickNameEdit.txt!.Value = txtShortName.Value = account.Name.Length > 0 ? account.Name : account._id;
        btnProfileEdit.txt!.Value =
            account.Message.Length > 0 ? account.Message
            : is_friend ? ""
            : Text.Strings("SM_Myinfo_Inatruction_Write");
        txtGuildName.Value = Utility.GetGuildName(account.GuildName);
        txtLevel.Value = Utility.Fill(Text.Strings("SM_Level"), account.Level);
        ShowExperience(account);
        txtBtnLightAP.Value = txtShortLightAP.Value = Power(SideType.LightSide);
        txtBtnDarkAP.Value = txtShortDarkAP.Value = Power(SideType.DarkSide);
        if (PLAY_DATA.ins.dataThumbnail.dic.TryGetValue(Utility.ToId(account.Thumbnail), out var portrait))
        {
            var face = PLAY_DATA.ins.dataProfilePilot.GetThumb(portrait.Resource);
            profile.SetProfile(face, isThumnail: true);
            profileShort.SetProfile(face, isThumnail: true);
        }
        ShowNewPortraits();
        UpdateData();
    }

    /// <summary>Shows the experience towards the next level. At the highest level the bar is full and has no numbers.</summary>
    void ShowExperience(P_UserBase account)
    {
        int needed = PLAY_DATA.ins.lvAccount.NeedOf(account.Level);
        txtExp.Value = needed > 0 ? $"{account.Exp:#,0}" : "";
        txtExpMax.Value = needed > 0 ? $"/{needed:#,0}" : "";
        sliderExp.Value = PLAY_DATA.ins.lvAccount.ShareOf(account.Level, account.Exp);
    }

    string Power(SideType side) => $"{userData.BoardData.GetScore(BoardType.AP, side):#,0}";

    void ShowNewPortraits() => objBubble.SetActive(!is_friend && NetworkManager.ins.newThumbnail.Count > 0);

    static bool MayChangeName => PLAY_DATA.ins.dataSystem.IsNickNameChangeCount(NetworkManager.ins.userData.NameChange);

    static void ClickChangeName()
    {
        if (MayChangeName)
            LobbyManager.ins.uiLobbyStringChangePopup.ShowPopup(
                UILobbyStringChangePopup.ChangeMode.AccountNameChange,
                isFirst: false
            );
        else
            LobbyManager.ins.popup.Show(Text.Strings("SM_NickNameCountNot"), null);
    }

    static void ClickChangeComment() =>
        LobbyManager.ins.uiLobbyStringChangePopup.ShowPopup(
            UILobbyStringChangePopup.ChangeMode.ProfileChange,
            isFirst: false
        );

    static void ClickThumbnail() =>
        LobbyManager.ins.uiTop.GoOn(static () => LobbyManager.ins.Find<UILobbyThumbnail>()?.Show());
}
