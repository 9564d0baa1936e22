using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The table of the lobby's windows. Each screen joins with what it is: how it opens, closes and opens again stands in its own class.
/// </summary>
public partial class LobbyManager
{
    /// <summary>The screen of a window; none while that feature doesn't exist.</summary>
    public UILobbyPopupBase? Find(WindowsName window) => panels.GetValueOrDefault(window).OrNull();

    /// <summary>The same by its class.</summary>
    public T? Find<T>()
        where T : UILobbyPopupBase
    {
        foreach (var screen in screens)
            if (screen is T found && found != null)
                return found;
        return null;
    }

    public bool IsAnyOpen => screens.Exists(static it => it != null && it.IsOpen);

    /// <summary>Builds a screen and puts it into the table.</summary>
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
        foreach (var window in screen.Windows)
            panels.TryAdd(window, screen);
    }

    /// <summary>The popups of a screen lie over the top bar too, and below the message box.</summary>
    public void RaisePopups(UILobbyPopupBase screen)
    {
        foreach (var own in screen.Node.GetAllBelow<UIPopupBase>())
            own.Node.SetParent(rectFront.Node, keepPlace: false);
    }

    /// <summary>After a battle: opens the screen that it was started from. False when the main menu comes.</summary>
    public bool ReturnFromBattle()
    {
        var home = PLAY_DATA.ins.LICENSE_GO_ID > 0 ? WindowsName.Lobby_LicenseSelect : PlayMode.Now.Home;
        if (Find(home) is not { } open || !open.ReturnFromBattle())
            return false;
        // It is open again, so back must not lead to it once more.
        var way = PLAY_DATA.ins.m_BeforWindowList;
        int here = way.FindLastIndex(it => Find(it.m_Window) == open);
        if (here >= 0)
            way.RemoveRange(here, way.Count - here);
        return IsAnyOpen;
    }

    /// <summary>Whatever is still open goes, without a step of its own.</summary>
    public void CloseAll()
    {
        foreach (var screen in screens)
            if (screen != null && screen.IsOpen)
                screen.obj.SetActive(false);
    }

    readonly List<UILobbyPopupBase> screens = [];
    readonly Dictionary<WindowsName, UILobbyPopupBase> panels = [];
}
