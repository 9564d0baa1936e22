using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of the lobby. Its screens reach each other through its fields.</summary>
[One]
public partial class LobbyManager : Component
{
    /// <summary>The live lobby; nothing elsewhere.</summary>
    public static LobbyManager ins => live.OrNull()!;

    public UIModelThumbs uiSprites = null!;
    public UILobby uiLobby = null!;
    public UILobbyTop uiTop = null!;
    public UIPopup popup = null!;
    public UILobbyStringChangePopup uiLobbyStringChangePopup = null!;
    public UITooltip uiTooltip = null!;
    public UILoading loading = null!;

    /// <summary>The area of most screens, and the one over everything.</summary>
    public Rect rectFront = null!;
    public Rect rectOver = null!;

    /// <summary>The screen of a window; none while that feature doesn't exist.</summary>
    public UILobbyPopupBase? Find(BeforWindow.WindowsName window) => panels.GetValueOrDefault(window).OrNull();

    /// <summary>Builds the lobby once, and shows the main menu.</summary>
    public void Init()
    {
        loading.Init();
        popup.Init();
        uiSprites.Init();
        var screens = rectFront.Node.GetAllBelow<UILobbyPopupBase>();
        foreach (var screen in screens)
        {
            screen.Init();
            panels.TryAdd(screen.CURRENT_POPUP, screen);
        }
        uiTop.Init();
        uiLobby.Init();
        ShowHangar();
        uiLobby.Show();
        ShowNickChange();
        NetworkManager.ins.SendLobby();
        NetworkManager.Screens.Join(ScreenCall.Goods, this, () => uiTop.RefreshTop(false));
        NetworkManager.Screens.Join(ScreenCall.Account, this, uiLobby.RefreshAccount);
        NetworkManager.Screens.Join(ScreenCall.FlagShip, this, uiLobby.ShowFlagShip);
    }

    /// <summary>Asks a player without a name for one.</summary>
    public void ShowNickChange()
    {
        if (NetworkManager.ins.userData.Name.Length == 0)
            uiLobbyStringChangePopup.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, true);
    }

    protected override void OnCreated() => live = this;

    protected override void OnStarted()
    {
        // Whoever opens the lobby without a session has to begin at the beginning.
        if (PLAY_DATA.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
        else if (NetworkManager.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOGIN);
        else
            Init();
    }

    protected override void OnDestroyed()
    {
        if (live == this)
            live = null;
    }

    static LobbyManager? live;

    readonly Dictionary<BeforWindow.WindowsName, UILobbyPopupBase> panels = [];
}
