using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A screen that covers the hangar. The lobby finds it by its window's name: a new screen is a class and a file, and says here how
/// it opens again, where its back key leads and what it leaves behind.
/// </summary>
public abstract class UILobbyPopupBase : Component
{
    /// <summary>Which window it is.</summary>
    public BeforWindow.WindowsName CURRENT_POPUP;
    public Node obj = null!;

    /// <summary>Once, when the lobby is built.</summary>
    public virtual void Init() => obj.SetActive(false);

    public virtual void Show()
    {
        var lobby = LobbyManager.ins;
        lobby.uiLobby.SetLobbyActive(false);
        lobby.lobbyShips.TurnOnShipModel(false);
        lobby.uiTop.IS_BEFORE_WINDOW = lobby.uiTop.IS_HOME = false;
        if (!is_list_init)
        {
            is_list_init = true;
            CreateList();
        }
        obj.SetActive(true);
        SubSetCurrentPopup();
    }

    public virtual void Hide()
    {
        obj.SetActive(false);
        var top = LobbyManager.ins.uiTop;
        if (!top.IS_BEFORE_WINDOW && !top.IS_HOME)
            HideNext();
    }

    /// <summary>Opens as it was when the player left it.</summary>
    public virtual void Restore(BeforWindow from) => Show();

    /// <summary>Notes itself as a window to come back to, before another one covers it.</summary>
    public virtual void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP));

    /// <summary>One step back. True when the main menu comes next, false when the step stays in the feature.</summary>
    /// <param name="isHome">The player goes straight to the main menu.</param>
    public virtual bool Back(bool isHome)
    {
        Hide();
        return true;
    }

    /// <summary>Becomes the window that the top bar's buttons act on.</summary>
    protected void SubSetCurrentPopup()
    {
        LobbyManager.ins.uiTop.ChangeBottom(true);
        LobbyManager.ins.uiTop.CURRENT_POPUP = CURRENT_POPUP;
    }

    protected virtual void CreateList() { }

    /// <summary>What opens when it closes by itself.</summary>
    protected virtual void HideNext() { }

    bool is_list_init;
}
