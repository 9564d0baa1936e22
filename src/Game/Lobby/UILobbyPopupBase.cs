using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// A screen that covers the hangar. The lobby finds it by its window's name: a new screen is a class and a file, and says here how
/// it opens again, where its back key leads and what it leaves behind.
/// </summary>
public abstract partial class UILobbyPopupBase : Component
{
    /// <summary>Which window it is. A screen with several pages may change it.</summary>
    public WindowsName CURRENT_POPUP;
    public Node obj;

    /// <summary>Shows the hangar out of focus behind the screen.</summary>
    public Image? rednerTextrue;

    /// <summary>All windows that it stands for.</summary>
    public virtual IReadOnlyList<WindowsName> Windows => [CURRENT_POPUP];

    public bool IsOpen => obj.IsActive;

    /// <summary>A panel of another screen, which opens and closes it: no way leads here, and back doesn't know it.</summary>
    public bool IsPart => Node.Parent?.GetAbove<UILobbyPopupBase>() is not null;

    /// <summary>It has a ground of its own, and not the hangar's.</summary>
    public bool HidesHangar => obj.Get<Image>() is not null;

    /// <summary>What its button on the main menu tells of it.</summary>
    public virtual MenuSign Sign => MenuSign.Of(CURRENT_POPUP);

    /// <summary>Once, when the lobby is built.</summary>
    public virtual void Init()
    {
        InitScroll();
        obj.SetActive(false);
    }

    public virtual void Show()
    {
        // While the menu is still there: a list that fails must not leave an empty hangar.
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
        lobby.ShowStage(false);
        lobby.uiLobby.SetLobbyActive(false);
        lobby.uiTop.ShowTop();
        lobby.uiTop.IS_BEFORE_WINDOW = lobby.uiTop.IS_HOME = false;
        obj.SetActive(true);
        Partner<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
        SubSetCurrentPopup();
    }

    /// <summary>Opens from the main menu. The button may say with which page.</summary>
    public virtual void ShowFrom(UILobbyButton button) => Show();

    public virtual void Hide()
    {
        obj.SetActive(false);
        var top = LobbyManager.ins.uiTop;
        if (!IsPart && !top.IS_BEFORE_WINDOW && !top.IS_HOME)
            HideNext();
    }

    /// <summary>Opens as it was when the player left it.</summary>
    public virtual void Restore(BeforWindow from) => Show();

    /// <summary>
    /// Opens where the player left for a battle, when the lobby opens after it: the mode has said that it is chosen here. False when the
    /// way leads to the menu.
    /// </summary>
    public virtual bool ReturnFromBattle()
    {
        Restore(new BeforWindow(CURRENT_POPUP, PLAY_DATA.ins.STAGE_ID));
        return true;
    }

    /// <summary>Notes itself as a window to come back to, before another one covers it.</summary>
    public virtual void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP));

    /// <summary>One step back. True when the main menu comes next, false when the step stays in the feature.</summary>
    /// <param name="isHome">The player goes straight to the main menu.</param>
    public virtual bool Back(bool isHome)
    {
        Hide();
        return !LobbyManager.ins.IsAnyOpen;
    }

    /// <summary>It has a page of its own to leave, before the player returns to the window before.</summary>
    public virtual bool HasStepInside => false;

    /// <summary>Asks something before the player may leave. True when it does; the answer then runs <paramref name="leave"/>.</summary>
    public virtual bool AskFirst(Action leave) => false;

    /// <summary>Becomes the window that the top bar's buttons act on.</summary>
    protected void SubSetCurrentPopup()
    {
        LobbyManager.ins.uiTop.ChangeBottom(true);
        LobbyManager.ins.uiTop.CURRENT_POPUP = CURRENT_POPUP;
    }

    /// <summary>When it first opens.</summary>
    protected virtual void CreateList() { }

    /// <summary>Opens the screen that it belongs to, when it closes and the player goes neither home nor to a window noted before.</summary>
    protected virtual void HideNext() { }

    bool is_list_init;

    /// <summary>Puts the hangar out of focus behind the screen.</summary>
    protected void SetRenderTextrueBg()
    {
        if (rednerTextrue == null)
            return;
        rednerTextrue.Sprite = LobbyManager.ins.BlurredHangar;
        rednerTextrue.Node.SetActive(rednerTextrue.Sprite is not null);
    }
}
