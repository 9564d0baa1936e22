using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The login to the game server. A returning player is logged in without a press.</summary>
public sealed partial class UILoginScene : Component, ILoginScene
{
    public const string AgreementKey = "AGREEMENT_KEY";
    const string AutoLoginKey = NetworkConnector.AutoLoginKey;

    public ButtonObject btnGuest;

    /// <summary>The guest button used if there is a login button above it. It is less bright.</summary>
    public ButtonObject btnGuestToo;

    /// <summary>Opens the choice of a login provider. If there is only one, it is used at once.</summary>
    public ButtonObject btnAccountLink;
    public ButtonObject btnGoole;
    public ButtonObject btnLine;
    public ButtonObject btnGameCenter;
    public Node objLogin;
    public Node objAccountLink;
    public ButtonObject btnClearCache;
    public ButtonObject btnAgreement;
    public Text txtVer;

    /// <summary>The buttons, hidden until the terms are accepted.</summary>
    public Node m_AllBtnparent;

    /// <summary>Blocks presses during the login.</summary>
    public Node objLockPlane;
    public UILoading loading;
    public UIPopup popup;
    public UIAgreePopup m_UIAgreePopup;
    public LoginUiTost m_LoginUiTost;

    public void ClickGuest() => popup.ShowSelect(Text.Strings("SM_JoinGuest"), SocialGust);

    public void ClickAccountLink()
    {
        if (offered is [var only])
            ClickProvider(only);
        else
            ActiveButton(isLogin: false);
    }

    public void ClickCancel() => ActiveButton(isLogin: true);

    /// <param name="provider">The provider's name on the platform.</param>
    public void ClickProvider(string provider)
    {
        if (provider == GamePlatformControlManager.Google)
            AttributionManger.Instance.SendData(AttributionManger.Account_google);
        Login(provider);
    }

    /// <summary>Opens the privacy policy.</summary>
    public void ClickAgreement() => GamePlatformControlManager.Instance.ShowAgreement(UIAgreePopup.Privacy);

    /// <summary>Deletes everything that can be downloaded again, and returns to the scene that downloads it.</summary>
    public void ClickClearCache()
    {
        string folder = ResourceManager.CacheFolder;
        string told = "SM_CacheCleared";
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache: {error.Message}");
            told = "SM_CacheNotCleared";
        }
        // Even after an error, some files may be gone, so the game starts again.
        popup.Show(Text.Strings(told), PLAY_DATA.Restart);
    }

    /// <summary>Called after the last answer of the login: opens the lobby.</summary>
    public void GoLobby()
    {
        KeepDeveloper();
        PLAY_DATA.ins.IS_LOGIN = true;
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.LOBBY);
    }

    protected override void OnStarted()
    {
        if (PLAY_DATA.ins == null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        UIOption.Init();
        UIVideoBg.Begin();
        txtVer.Value = "v" + App.Version;
        loading.Init();
        popup.Init(ShowPopup);
        NetworkConnector.ins.popup = popup;
        m_LoginUiTost.Hide();
        m_UIAgreePopup.m_AgreeCallback = AgreementAgree;
        m_UIAgreePopup.m_AllAgreeCallback = AllAgreementAgree;
        m_UIAgreePopup.m_AgreeItemClickCallback = m_LoginUiTost.Show;
        ShowSwitches();
        InitDeveloper();
        bool isBack = Preferences.Has(AutoLoginKey) && GamePlatformControlManager.Instance.isBeforLogin();
        m_AllBtnparent.SetActive(HasAgreed && !isBack);
        if (!HasAgreed)
            m_UIAgreePopup.Show();
        else if (isBack)
            Login(LastProvider);
        BackKey.Add(0, AskToQuit);
        AttributionManger.Instance.SendData(AttributionManger.Account_enter);
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(AskToQuit);
        World.Destroy(UIVideoBg.ins?.Node);
    }

    // The name that stands for the provider of the last login.
    const string LastProvider = "";

    static bool HasAgreed => Preferences.Has(AgreementKey);

    /// <summary>
    /// Called when a message opens. The login has failed or the player has interrupted it, so the buttons return.
    /// </summary>
    void ShowPopup()
    {
        objLockPlane.SetActive(false);
        m_AllBtnparent.SetActive(HasAgreed);
    }

    // The login providers that the platform has switched on.
    string[] offered = [];

    /// <summary>Shows the buttons that the platform has switched on.</summary>
    void ShowSwitches()
    {
        var on = PLAY_DATA.ins.launching_btns;
        // A platform without switches offers whatever works anywhere.
        bool isUnknown = on.Count == 0;
        (ButtonObject Button, string Provider, string Switch)[] providers =
        [
            (btnGoole, GamePlatformControlManager.Google, LaunchSwitch.Google),
            (btnLine, "line", LaunchSwitch.Line),
            (btnGameCenter, "iosgamecenter", LaunchSwitch.GameCenter),
        ];
        foreach (var it in providers)
            it.Button.obj.SetActive(on.Contains(it.Switch));
        offered = [.. providers.Where(it => on.Contains(it.Switch)).Select(static it => it.Provider)];
        // Apple's login has no button here. If it is the only one, the platform's usual provider stands for it.
        if (offered.Length == 0 && (isUnknown || on.Contains(LaunchSwitch.Apple)))
            offered = [GamePlatformControlManager.Google];
        bool hasGuest = isUnknown || on.Contains(LaunchSwitch.Guest);
        btnAccountLink.obj.SetActive(offered.Length > 0);
        btnGuest.obj.SetActive(hasGuest && offered.Length == 0);
        btnGuestToo.obj.SetActive(hasGuest && offered.Length > 0);
        btnClearCache.obj.SetActive(isUnknown || on.Contains(LaunchSwitch.ClearCache));
        btnAgreement.obj.SetActive(isUnknown || on.Contains(LaunchSwitch.Agreement));
        ActiveButton(isLogin: true);
    }

    /// <summary>Shows the login buttons or the choice of a provider.</summary>
    /// <param name="isLogin">Whether to show the login buttons instead of the providers.</param>
    void ActiveButton(bool isLogin)
    {
        objLogin.SetActive(isLogin);
        objUnit.SetActive(isLogin && PLAY_DATA.ins.launching_btns.Contains(LaunchSwitch.AccountInput));
        objAccountLink.SetActive(!isLogin);
    }

    void Login(string provider)
    {
        objLockPlane.SetActive(true);
        var platform = GamePlatformControlManager.Instance;
        platform.m_LoginCallback = SocialLogin;
        platform.Login(provider);
    }

    void SocialGust()
    {
        AttributionManger.Instance.SendData(AttributionManger.Account_guest);
        Login(GamePlatformControlManager.Guest);
    }

    /// <summary>Called when the platform has logged the player in: goes on to the game server.</summary>
    /// <param name="error">The platform's error code; 0 for none.</param>
    void SocialLogin(int error)
    {
        if (error != 0)
        {
            popup.ShowGamePlatformError(error);
            ActiveButton(isLogin: true);
            return;
        }
        Preferences.Set(AutoLoginKey, "TRUE");
        NetworkManager.ins.SendAuth(this, "", IF_Server.Value);
    }

    /// <param name="isall">Whether the player has accepted the optional item too.</param>
    void AgreementAgree(bool isall)
    {
        // Only whether there is a value is read; 2 tells that the optional item was accepted, too.
        Preferences.Set(AgreementKey, isall ? 2 : 1);
        // A player who has accepted only the required items gets no messages.
        Preferences.Set(LocalPushManager.PushNightKey, isall ? 1 : 0);
        Preferences.Set(LocalPushManager.PushAdKey, isall ? 1 : 0);
        m_UIAgreePopup.Hide();
        m_AllBtnparent.SetActive(true);
    }

    void AllAgreementAgree(string terms, string messages)
    {
        AgreementAgree(isall: true);
        m_LoginUiTost.Show(terms, messages);
    }

    /// <summary>Asks whether to quit. A running login continues behind the question.</summary>
    bool AskToQuit()
    {
        bool isUnderWay = objLockPlane.IsActive;
        bool hasButtons = m_AllBtnparent.IsActive;
        popup.ShowSelect(Text.Strings("SM_GameEnd"), App.Quit, ShowWaiting, "");
        objLockPlane.SetActive(isUnderWay);
        m_AllBtnparent.SetActive(hasButtons);
        return true;
    }

    void ShowWaiting()
    {
        if (objLockPlane.IsActive)
            loading.Show();
    }
}
