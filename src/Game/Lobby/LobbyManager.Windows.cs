using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

// The part of the lobby that knows its windows. How a window opens, closes and opens again is up to its own class.
public partial class LobbyManager
{
    /// <summary>The screen of a window; null if the feature doesn't exist.</summary>
    public UILobbyPopupBase? Find(WindowsName window) => panels.GetValueOrDefault(window).OrNull();

    /// <summary>The screen of a class; null if the feature doesn't exist.</summary>
    public T? Find<T>()
        where T : UILobbyPopupBase
    {
        foreach (var screen in screens)
            // A destroyed screen still has its class, but equals null.
            if (screen is T found && found != null)
                return found;
        return null;
    }

    public bool IsAnyOpen => screens.Exists(static it => it != null && it.IsOpen);

    /// <summary>Starts a screen and adds it to the lobby's windows.</summary>
    public void Join(UILobbyPopupBase screen)
    {
        if (screen.IsPart)
            return;
        try
        {
            screen.Init();
            foreach (var part in screen.Node.GetAllBelow<UILobbyPopupBase>())
                if (part != screen)
                    part.Init();
        }
        catch (Exception error)
        {
            // One broken screen must not keep the player out of the lobby.
            Log.Error(error, $"{screen}");
            screen.obj.SetActive(false);
            return;
        }
        screens.Add(screen);
        RaisePopups(screen);
        // If two screens have the same window, the first one keeps it.
        foreach (var window in screen.Windows)
            panels.TryAdd(window, screen);
    }

    /// <summary>Moves the popups of a screen in front of the top bar, but behind the message box.</summary>
    public void RaisePopups(UILobbyPopupBase screen)
    {
        foreach (var own in screen.Node.GetAllBelow<UIPopupBase>())
            own.Node.SetParent(rectFront.Node, keepPlace: false);
    }

    /// <summary>Opens the screen from which the last battle was started. Returns false if the main menu opens instead.</summary>
    public bool ReturnFromBattle()
    {
        // A licence that the player has chosen after the battle comes before the battle's own screen.
        var home = PLAY_DATA.ins.LICENSE_GO_ID > 0 ? WindowsName.Lobby_LicenseSelect : PlayMode.Now.Home;
        if (Find(home) is not { } open || !open.ReturnFromBattle())
            return false;
        // Back must not lead to this screen, because it is open already.
        var way = PLAY_DATA.ins.m_BeforWindowList;
        int here = way.FindLastIndex(it => Find(it.m_Window) == open);
        if (here >= 0)
            way.RemoveRange(here, way.Count - here);
        return IsAnyOpen;
    }

    /// <summary>Closes all open screens, without a step back for each.</summary>
    public void CloseAll()
    {
        foreach (var screen in screens)
            if (screen != null && screen.IsOpen)
                screen.obj.SetActive(false);
    }

    readonly List<UILobbyPopupBase> screens = [];
    readonly Dictionary<WindowsName, UILobbyPopupBase> panels = [];
}
