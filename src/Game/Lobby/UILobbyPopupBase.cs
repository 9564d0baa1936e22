using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The base of the lobby's screens, which the lobby finds by the names of their windows. A new screen overrides how it opens
/// again, where back leads and what it remembers.
/// </summary>
public abstract partial class UILobbyPopupBase : Component, IClosable
{
    /// <summary>The window of the screen. A screen with several pages may change it.</summary>
    public WindowsName CURRENT_POPUP;
    public Node obj;

    /// <summary>The picture of the blurred hangar behind the screen.</summary>
    public Image? rednerTextrue;

    /// <summary>All windows that the screen shows.</summary>
    public virtual IReadOnlyList<WindowsName> Windows => [CURRENT_POPUP];

    public bool IsOpen => obj.IsActive;

    /// <summary>Whether this is a panel of another screen, which opens and closes it. Shortcuts and back ignore it.</summary>
    public bool IsPart => Node.Parent?.GetAbove<UILobbyPopupBase>() is not null;

    /// <summary>Whether the screen has its own background instead of the hangar.</summary>
    public bool HidesHangar => obj.Get<Image>() is not null;

    /// <summary>The state that the button on the main menu shows.</summary>
    public virtual MenuSign Sign => MenuSign.Of(CURRENT_POPUP);

    /// <summary>Called once, when the lobby is built.</summary>
    public virtual void Init()
    {
        InitScroll();
        obj.SetActive(false);
    }

    public virtual void Show()
    {
        // Done while the menu is still open, because an error here would otherwise leave the player in an empty hangar.
        if (!is_list_init)
        {
            CreateList();
            is_list_init = true;
        }
        if (IsPart)
        {
            obj.SetActive(true);
            return;
        }
        var lobby = LobbyManager.ins;
        if (HidesHangar)
            Crossfade.Begin();
        SetRenderTextrueBg();
        lobby.ShowStage(isShown: false);
        lobby.uiLobby.SetLobbyActive(false);
        lobby.uiTop.ShowTop();
        // Both flags told how the window before this one had to close. If they stayed set, this one couldn't lead back: see Hide.
        lobby.uiTop.IS_BEFORE_WINDOW = lobby.uiTop.IS_HOME = false;
        obj.SetActive(true);
        BeginGuide();
        SubSetCurrentPopup();
    }

    /// <summary>Opens the screen from the main menu. The button can choose the page.</summary>
    public virtual void ShowFrom(UILobbyButton button) => Show();

    /// <summary>
    /// Closes the screen. Unless the top bar has noted that another window is opening or has opened, the screen before this one
    /// opens.
    /// </summary>
    public virtual void Hide()
    {
        obj.SetActive(false);
        var top = LobbyManager.ins.uiTop;
        if (!IsPart && !top.IS_BEFORE_WINDOW && !top.IS_HOME)
            HideNext();
    }

    /// <summary>Opens the screen as the player left it.</summary>
    public virtual void Restore(BeforWindow from) => Show();

    /// <summary>Opens the screen after a battle that was started from it. Returns false if the main menu opens instead.</summary>
    public virtual bool ReturnFromBattle()
    {
        Restore(new BeforWindow(CURRENT_POPUP, PLAY_DATA.ins.STAGE_ID));
        return true;
    }

    /// <summary>Remembers this window for the way back, before another one opens.</summary>
    public virtual void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP));

    /// <summary>Goes one step back. Returns true if the main menu comes next, false if the player stays in the feature.</summary>
    /// <param name="isHome">Whether the player goes straight to the main menu or on to another window.</param>
    public virtual bool Back(bool isHome)
    {
        Hide();
        return !LobbyManager.ins.IsAnyOpen;
    }

    /// <summary>Whether back first leaves a page inside this screen.</summary>
    public virtual bool HasStepInside => false;

    /// <summary>
    /// Whether back goes page by page even if a shortcut has led from one page of this screen to another. Otherwise it returns to
    /// the page where the shortcut began.
    /// </summary>
    public virtual bool GoesBackByPages => false;

    /// <summary>
    /// Asks the player a question before the screen closes, if necessary. Returns whether it does; the answer then runs
    /// <paramref name="leave"/>.
    /// </summary>
    public virtual bool AskFirst(Action leave) => false;

    /// <summary>The seconds after which a screen requests again what other players change while the player looks.</summary>
    protected const float RefreshSeconds = 10;

    /// <summary>Begins a guide that is due here. Called when the screen has opened.</summary>
    protected virtual void BeginGuide() => Service<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);

    /// <summary>Makes this the window on which the buttons of the top bar act.</summary>
    protected void SubSetCurrentPopup()
    {
        LobbyManager.ins.uiTop.ChangeBottom(true);
        LobbyManager.ins.uiTop.CURRENT_POPUP = CURRENT_POPUP;
    }

    /// <summary>
    /// Goes one step back, because the answer that fills the screen hasn't come: set it as <see cref="RequestInfo.OnLost"/>. The
    /// message box tells the player why.
    /// </summary>
    protected void LeaveEmpty()
    {
        if (IsOpen)
            LobbyManager.ins.uiTop.ClickBack();
    }

    /// <summary>Called when the screen opens for the first time.</summary>
    protected virtual void CreateList() { }

    /// <summary>
    /// Opens the screen that comes before this one. Called when the player goes back and this screen closes, unless a remembered
    /// window has opened.
    /// </summary>
    protected virtual void HideNext() { }

    /// <summary>Shows the blurred hangar behind the screen.</summary>
    protected void SetRenderTextrueBg()
    {
        if (rednerTextrue == null)
            return;
        rednerTextrue.Sprite = LobbyManager.ins.BlurredHangar;
        rednerTextrue.Node.SetActive(rednerTextrue.Sprite is not null);
    }

    // Whether CreateList has been called.
    bool is_list_init;
}
