using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>Where the back and home buttons lead.</summary>
public sealed partial class UILobbyTop
{
    /// <summary>The window that is open.</summary>
    public WindowsName CURRENT_POPUP = WindowsName.Lobby_Main;

    /// <summary>It closes because the player goes straight to the main menu.</summary>
    public bool IS_HOME;

    /// <summary>It closes because the window before it has opened again.</summary>
    public bool IS_BEFORE_WINDOW;

    /// <summary>What overlays want to do before the window itself takes the back key; the last one first.</summary>
    public readonly List<Action> fncBackList = [];

    /// <summary>Lets an overlay take the next back key.</summary>
    public void AddBack(Action close)
    {
        IS_SHOW_TOP = objTop.IsActive;
        fncBackList.Add(close);
    }

    /// <summary>An overlay has closed by itself.</summary>
    public void FncBackList_LastestRemove(Action close) => fncBackList.Remove(close);

    /// <summary>One step back.</summary>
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
        // A step that leads to a screen which doesn't exist yet must not end in front of nothing.
        if (isMain || !lobby.IsAnyOpen)
            ShowMain();
    }

    /// <summary>Leaves the open window for another one. Back leads here again.</summary>
    public void GoOn(Action open)
    {
        if (AsksFirst(() => GoOn(open)))
            return;
        MakeWay();
        Arrive(open);
    }

    /// <summary>The open window has a question before the player may leave; the answer leads on.</summary>
    public bool AsksFirst(Action leave) => LobbyManager.ins.Find(CURRENT_POPUP)?.AskFirst(leave) == true;

    /// <summary>Closes the open window, for another one to come.</summary>
    /// <param name="over">Opens a popup that lies over it, when back leads here again.</param>
    public void MakeWay(Action? over = null)
    {
        FadeFromWindow();
        NoteWay(over);
        HidePopup(true);
    }

    /// <summary>Notes the open window, so that back leads here again.</summary>
    /// <param name="over">Opens a popup that lies over it.</param>
    public void NoteWay(Action? over)
    {
        var way = PLAY_DATA.ins.m_BeforWindowList;
        var before = way.LastOrDefault();
        BackAddBeforeWindow();
        if (way.LastOrDefault() is { } here && here != before)
            here.Over = over;
    }

    /// <summary>The same for whoever closes it himself, and notes the way back.</summary>
    public void MakeWayBy(Action close)
    {
        FadeFromWindow();
        // What closes now opens nothing: neither the screen that it belongs to nor a window noted before.
        IS_HOME = true;
        close();
        fncBackList.Clear();
    }

    /// <summary>Opens a screen, alone and with no popup left over it. Where nothing comes of it, the player stands in the main menu.</summary>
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

    /// <summary>Back to the main menu from wherever the player is.</summary>
    /// <param name="isConsumePopup">The menu may bring up what is new.</param>
    public void MoveLobbyMain(bool isNonTutorial = false, bool isConsumePopup = true)
    {
        RestLobby(isConsumePopup);
        LobbyManager.ins.uiLobby.ShowFlagShip();
        // It may lead on to another screen.
        if (!isNonTutorial)
            Partner<ILobbyTutorials>.Found?.StartTutorial(WindowsName.Lobby_Main);
    }

    /// <summary>Closes everything and opens the main menu, also when a screen fails to close.</summary>
    public void RestLobby(bool isConsumePopup = true)
    {
        FadeFromWindow();
        ShowTop();
        try
        {
            HidePopup(true);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Home from {CURRENT_POPUP}");
        }
        LobbyManager.ins.CloseAll();
        IS_HOME = false;
        LobbyManager.ins.uiLobby.SetLobbyActive(true, isConsumePopup);
    }

    /// <summary>The player stands in the main menu: no way leads back from there.</summary>
    public void BeginWay()
    {
        CURRENT_POPUP = WindowsName.Lobby_Main;
        fncBackList.Clear();
        PLAY_DATA.ins.m_BeforWindowList.Clear();
        PLAY_DATA.ins.m_BeforRaderWindow = WindowsName.None;
    }

    /// <summary>Closes the window that is open. True when the main menu comes next.</summary>
    public bool HidePopup(bool isHome)
    {
        IS_HOME = isHome;
        return LobbyManager.ins.Find(CURRENT_POPUP)?.Back(isHome) ?? true;
    }

    /// <summary>Lets the open window note itself before another one covers it.</summary>
    public void BackAddBeforeWindow()
    {
        fncBackList.Clear();
        LobbyManager.ins.Find(CURRENT_POPUP)?.BackAddBeforeWindow();
    }

    /// <summary>A window that covers the hangar must not leave it in broad light at once.</summary>
    void FadeFromWindow()
    {
        if (LobbyManager.ins.Find(CURRENT_POPUP) is { HidesHangar: true, IsOpen: true })
            Crossfade.Begin();
    }

    // Whether the money was to be seen when the last overlay opened.
    bool IS_SHOW_TOP = true;

    /// <summary>Opens the window before, or closes this one. True when the main menu comes next.</summary>
    bool Leave(UILobbyPopupBase? left)
    {
        var data = PLAY_DATA.ins;
        // Windows without a screen lead nowhere.
        while (data.m_BeforWindowList.Count > 0 && LobbyManager.ins.Find(data.GetBeforWindowName()) is null)
            data.RemoveBeforeWindowMove();
        var before = CURRENT_POPUP;
        IS_BEFORE_WINDOW = false;
        bool isClosed = IsStepInside(left);
        if (isClosed && !HidePopup(false))
            return false;
        if (!data.BeforWindowMove())
            return isClosed || HidePopup(false);
        // The one before is open already: now this one closes, and leads nowhere. Both may be windows of one screen.
        var opened = CURRENT_POPUP;
        if (LobbyManager.ins.Find(opened) != left && !isClosed)
        {
            IS_BEFORE_WINDOW = true;
            CURRENT_POPUP = before;
            HidePopup(false);
            IS_BEFORE_WINDOW = false;
            CURRENT_POPUP = opened;
        }
        return false;
    }

    /// <summary>The window before is further away: first come pages of this one, and screens that the player has gone through by hand.</summary>
    bool IsStepInside(UILobbyPopupBase? left) =>
        PLAY_DATA.ins.m_BeforWindowList is [.., var last]
        && (left.OrNull() is { HasStepInside: true } || last.LedTo != WindowsName.None && last.LedTo != CURRENT_POPUP);

    void ShowMain()
    {
        LobbyManager.ins.uiLobby.ShowFlagShip();
        LobbyManager.ins.uiLobby.SetLobbyActive(true);
        Partner<ILobbyTutorials>.Found?.StartTutorial(WindowsName.Lobby_Main);
    }

    bool TakeBackKey()
    {
        if (!IsShown || CURRENT_POPUP == WindowsName.Lobby_Main)
            return false;
        ClickBack();
        return true;
    }
}
