using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The part of the top bar that handles the back and home buttons.
public sealed partial class UILobbyTop
{
    /// <summary>The open window.</summary>
    public WindowsName CURRENT_POPUP = WindowsName.Lobby_Main;

    /// <summary>
    /// Whether the window closes because the player goes straight to the main menu or on to another window. The closing one then
    /// opens none itself. The next window that opens resets it.
    /// </summary>
    public bool IS_HOME;

    /// <summary>Whether the window closes because the one before it has opened again. Reset like <see cref="IS_HOME"/>.</summary>
    public bool IS_BEFORE_WINDOW;

    /// <summary>The actions of overlays that take the back key before the window does; the last one first.</summary>
    public readonly List<Action> fncBackList = [];

    /// <summary>Lets an overlay take the next press of the back key.</summary>
    public void AddBack(Action close)
    {
        IS_SHOW_TOP = objTop.IsActive;
        fncBackList.Add(close);
    }

    /// <summary>Removes the action of an overlay that has closed by itself.</summary>
    public void FncBackList_LastestRemove(Action close) => fncBackList.Remove(close);

    /// <summary>Goes one step back.</summary>
    public void ClickBack()
    {
        if (fncBackList is [.., var overlay])
        {
            objTop.SetActive(IS_SHOW_TOP);
            fncBackList.RemoveAt(fncBackList.Count - 1);
            overlay();
            return;
        }
        if (AsksFirst(ClickBack))
            return;
        var lobby = LobbyManager.ins;
        ShowTop();
        FadeFromWindow();
        bool isMain;
        try
        {
            isMain = Leave(lobby.Find(CURRENT_POPUP));
        }
        catch (Exception error)
        {
            Log.Error(error, $"Back from {CURRENT_POPUP}");
            lobby.CloseAll();
            isMain = true;
        }
        // If no screen has opened, the main menu does.
        if (isMain || !lobby.IsAnyOpen)
            ShowMain();
    }

    /// <summary>Leaves the open window for another one, from which back leads here again.</summary>
    public void GoOn(Action open)
    {
        if (AsksFirst(() => GoOn(open)))
            return;
        MakeWay();
        Arrive(open);
    }

    /// <summary>
    /// Whether the open window asks a question before it closes. The answer then runs <paramref name="leave"/>.
    /// </summary>
    public bool AsksFirst(Action leave) => LobbyManager.ins.Find(CURRENT_POPUP)?.AskFirst(leave) == true;

    /// <summary>Closes the open window before another one opens, and remembers it for the way back.</summary>
    /// <param name="over">Opens a popup over this window again when the player comes back.</param>
    public void MakeWay(Action? over = null)
    {
        FadeFromWindow();
        NoteWay(over);
        HidePopup(isHome: true);
    }

    /// <summary>Remembers the open window for the way back.</summary>
    /// <param name="over">Opens a popup over this window again when the player comes back.</param>
    public void NoteWay(Action? over)
    {
        var way = PLAY_DATA.ins.m_BeforWindowList;
        var before = way.LastOrDefault();
        BackAddBeforeWindow();
        if (way.LastOrDefault() is { } here && here != before)
            here.Over = over;
    }

    /// <summary>
    /// Closes the open window before another one opens, in the caller's own way. The caller also remembers the way back.
    /// </summary>
    public void MakeWayBy(Action close)
    {
        FadeFromWindow();
        IS_HOME = true;
        close();
        fncBackList.Clear();
    }

    /// <summary>Opens a screen and closes all others, with their popups. If it fails to open, the main menu opens.</summary>
    public void Arrive(Action open)
    {
        UIPopupBase.HideAll();
        LobbyManager.ins.CloseAll();
        try
        {
            open();
        }
        catch (Exception error)
        {
            Log.Error(error, $"On from {CURRENT_POPUP}");
        }
        if (PLAY_DATA.ins.m_BeforWindowList is [.., { LedTo: WindowsName.None } last])
            last.LedTo = CURRENT_POPUP;
        var lobby = LobbyManager.ins;
        if (!lobby.IsAnyOpen && !lobby.uiLobby.obj.IsActive)
            ShowMain();
    }

    public void OnClickHome()
    {
        if (!AsksFirst(OnClickHome))
            MoveLobbyMain();
    }

    /// <summary>Returns to the main menu from any screen.</summary>
    /// <param name="isNonTutorial">Whether no guide may begin there.</param>
    /// <param name="isConsumePopup">Whether the menu may open popups of running events.</param>
    public void MoveLobbyMain(bool isNonTutorial = false, bool isConsumePopup = true)
    {
        RestLobby(isConsumePopup);
        LobbyManager.ins.uiLobby.ShowFlagShip();
        // A guide that starts here can open another screen.
        if (!isNonTutorial)
            Service<ILobbyTutorials>.Found?.StartTutorial(WindowsName.Lobby_Main);
    }

    /// <summary>Closes everything and opens the main menu, also when a screen fails to close.</summary>
    public void RestLobby(bool isConsumePopup = true)
    {
        FadeFromWindow();
        ShowTop();
        try
        {
            // A screen can end by itself while the player is in one of its popups.
            UIPopupBase.HideAll();
            HidePopup(isHome: true);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Home from {CURRENT_POPUP}");
        }
        LobbyManager.ins.CloseAll();
        IS_HOME = false;
        LobbyManager.ins.uiLobby.SetLobbyActive(true, isConsumePopup);
    }

    /// <summary>Forgets the way back, because the player is in the main menu.</summary>
    public void ForgetWay()
    {
        CURRENT_POPUP = WindowsName.Lobby_Main;
        fncBackList.Clear();
        PLAY_DATA.ins.m_BeforWindowList.Clear();
        PLAY_DATA.ins.m_BeforRaderWindow = WindowsName.None;
    }

    /// <summary>Closes the open window. Returns whether the main menu comes next.</summary>
    /// <param name="isHome">See <see cref="IS_HOME"/>.</param>
    public bool HidePopup(bool isHome)
    {
        IS_HOME = isHome;
        return LobbyManager.ins.Find(CURRENT_POPUP)?.Back(isHome) ?? true;
    }

    /// <summary>Lets the open window remember itself for the way back, before another one opens.</summary>
    public void BackAddBeforeWindow()
    {
        fncBackList.Clear();
        LobbyManager.ins.Find(CURRENT_POPUP)?.BackAddBeforeWindow();
    }

    // Whether the currencies were shown when the last overlay opened.
    bool IS_SHOW_TOP = true;

    /// <summary>Fades from a window that hides the hangar, which would otherwise appear too suddenly.</summary>
    void FadeFromWindow()
    {
        if (LobbyManager.ins.Find(CURRENT_POPUP) is { HidesHangar: true, IsOpen: true })
            Crossfade.Begin();
    }

    /// <summary>Opens the window before, or closes this one. Returns whether the main menu comes next.</summary>
    /// <param name="screen">The screen of the open window; null if it has none.</param>
    bool Leave(UILobbyPopupBase? screen)
    {
        var data = PLAY_DATA.ins;
        // Windows without a screen are skipped.
        while (data.m_BeforWindowList.Count > 0 && LobbyManager.ins.Find(data.GetBeforWindowName()) is null)
            data.RemoveBeforeWindowMove();
        var window = CURRENT_POPUP;
        IS_BEFORE_WINDOW = false;
        bool leavesPage = IsStepInside(screen);
        // A page has closed, and its screen or another one of the feature is still open.
        if (leavesPage && !HidePopup(isHome: false))
            return false;
        bool hasReopened = data.BeforWindowMove();
        if (!hasReopened)
            return leavesPage || HidePopup(isHome: false);
        // Both windows may belong to one screen, which then stays open.
        if (!leavesPage && LobbyManager.ins.Find(CURRENT_POPUP) != screen)
            CloseBehind(window);
        return false;
    }

    /// <summary>Closes a window after the one before it has opened again.</summary>
    void CloseBehind(WindowsName window)
    {
        var opened = CURRENT_POPUP;
        // The window closes as the current one, which it was until now.
        CURRENT_POPUP = window;
        IS_BEFORE_WINDOW = true;
        HidePopup(isHome: false);
        IS_BEFORE_WINDOW = false;
        CURRENT_POPUP = opened;
    }

    /// <summary>
    /// Whether back stays inside the feature: there is a page to leave, or a screen that the player opened after the remembered
    /// window.
    /// </summary>
    bool IsStepInside(UILobbyPopupBase? screen) =>
        PLAY_DATA.ins.m_BeforWindowList is [.., var last]
        && (
            screen.OrNull() is { HasStepInside: true } open && !HasLedToItself(open, last)
            || last.LedTo != WindowsName.None && last.LedTo != CURRENT_POPUP
        );

    /// <summary>
    /// Whether a shortcut has led from one page of a screen to another, so that back returns to the first.
    /// </summary>
    bool HasLedToItself(UILobbyPopupBase screen, BeforWindow last) =>
        !screen.GoesBackByPages && LobbyManager.ins.Find(last.m_Window) == screen && last.LedTo == CURRENT_POPUP;

    void ShowMain()
    {
        LobbyManager.ins.uiLobby.ShowFlagShip();
        LobbyManager.ins.uiLobby.SetLobbyActive(true);
        Service<ILobbyTutorials>.Found?.StartTutorial(WindowsName.Lobby_Main);
    }

    bool TakeBackKey()
    {
        if (!IsShown || CURRENT_POPUP == WindowsName.Lobby_Main)
            return false;
        ClickBack();
        return true;
    }
}
