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

    public void ClickBack()
    {
        ShowTop();
        if (fncBackList is [.., var last])
        {
            fncBackList.Remove(last);
            last();
            return;
        }
        var left = LobbyManager.ins.Find(CURRENT_POPUP);
        IS_BEFORE_WINDOW = PLAY_DATA.ins.m_BeforWindowList.Count > 0;
        if (IS_BEFORE_WINDOW)
        {
            left?.Hide();
            PLAY_DATA.ins.BeforWindowMove();
            IS_BEFORE_WINDOW = false;
        }
        else if (left?.Back(false) != false)
            LobbyManager.ins.uiLobby.SetLobbyActive(true);
    }

    public void OnClickHome() => RestLobby();

    /// <summary>Closes everything and opens the main menu.</summary>
    public void RestLobby()
    {
        ShowTop();
        fncBackList.Clear();
        PLAY_DATA.ins.m_BeforWindowList.Clear();
        IS_HOME = true;
        LobbyManager.ins.Find(CURRENT_POPUP)?.Back(true);
        IS_HOME = false;
        LobbyManager.ins.uiLobby.SetLobbyActive(true);
    }

    /// <summary>Lets the open window note itself before another one covers it.</summary>
    public void BackAddBeforeWindow()
    {
        fncBackList.Clear();
        LobbyManager.ins.Find(CURRENT_POPUP)?.BackAddBeforeWindow();
    }

    bool TakeBackKey()
    {
        if (!IsShown || CURRENT_POPUP == WindowsName.Lobby_Main)
            return false;
        ClickBack();
        return true;
    }
}
