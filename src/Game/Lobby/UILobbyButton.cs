using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>Leads from the main menu to a feature, which may still be closed.</summary>
public class UILobbyButton : ButtonObject
{
    /// <summary>There is something new or something to take.</summary>
    public Node? objBubble;
    public Text? txtBubble;

    /// <summary>A bonus of one of these kinds runs there.</summary>
    public Node? objBonus;
    public HotTimeEventType[] bonuses = [];
    public Node? contentsOpen;
    public Node? contentsLock;
    public UNLOCK_CONTENTS contents;

    /// <summary>What opens.</summary>
    public WindowsName window = WindowsName.None;

    /// <summary>What opens before it, if anything: the choice of a side.</summary>
    public WindowsName first = WindowsName.None;

    /// <summary>Its name, where <see cref="ButtonObject.txt"/> tells how the feature stands.</summary>
    public Text? txtName;
    public Image? icon;

    /// <summary>While it is closed there is no button at all.</summary>
    public bool IsOnlyOpen;

    /// <summary>The platform's switch that takes the button away.</summary>
    public string hiddenBy = "";

    /// <summary>What it sounds like instead of the usual press; 0 for that.</summary>
    public int sound;

    /// <summary>The feature is open, and it has a screen.</summary>
    public bool IsOpen => IsUnlocked && LobbyManager.ins.Find(window) is not null;

    /// <summary>The player has come far enough for it.</summary>
    public bool IsUnlocked => contents == UNLOCK_CONTENTS.None || PLAY_DATA.ins.ContentsOpen(contents);

    public void SetLock(bool isLock)
    {
        obj.SetActive(!isLock || !IsOnlyOpen && (IsUnlocked || PLAY_DATA.ins.ContentsView(contents)));
        contentsLock.OrNull()?.SetActive(isLock);
        contentsOpen.OrNull()?.SetActive(!isLock);
        isScaleAnimation_new = !isLock;
        if (Label is { } label)
            label.Color = isLock ? Dim : openText;
        if (icon.OrNull() is { } picture)
            picture.Color = isLock ? Dim : openIcon;
    }

    /// <summary>Brings lock, mark and word to what the feature says of itself.</summary>
    public void Refresh()
    {
        // Whoever put a button without a window there looks after it.
        if (window == WindowsName.None)
            return;
        if (PLAY_DATA.ins.launching_btns.Contains(hiddenBy))
        {
            obj.SetActive(false);
            return;
        }
        var screen = LobbyManager.ins.Find(window);
        bool isOpen = screen is not null && IsUnlocked;
        SetLock(!isOpen);
        objBubble.OrNull()?.SetActive(isOpen && (screen!.HasNews || LobbySigns.HasNews(window)));
        objBonus.OrNull()?.SetActive(isOpen && Array.Exists(bonuses, PLAY_DATA.ins.hotTimeEvent.IsCheckStartEvent));
        if (txtName == null)
            return;
        if (isOpen)
        {
            var (state, isCall) = LobbySigns.StateOf(screen!);
            ShowState(state, isCall ? Color.AccentNow : stateText);
            return;
        }
        txt!.SetActive(false);
        PlaceName(isAlone: false);
    }

    /// <summary>Tells below the name how the feature stands, also while its screen is closed.</summary>
    public void ShowState(string state, Color color)
    {
        contentsLock.OrNull()?.SetActive(false);
        txt!.SetActive(true);
        (txt.Value, txt.Color) = (state, color);
        PlaceName(isAlone: state.Length == 0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (txtName != null)
            nameY = txtName.Rect.Anchored.Y;
        openText = Label?.Color ?? Color.White;
        stateText = txt.OrNull()?.Color ?? Color.White;
        openIcon = icon.OrNull()?.Color ?? Color.White;
    }

    // Half the height of the word below the name.
    const float LineBelow = 10;

    static Color Dim => LobbyManager.ins.uiSideChange.COL_GRAY;

    Text? Label => txtName.OrNull() ?? txt.OrNull();

    /// <summary>A name alone stands in the middle.</summary>
    void PlaceName(bool isAlone)
    {
        var at = txtName!.Rect.Anchored;
        txtName.Rect.Anchored = at with { Y = isAlone ? nameY - LineBelow : nameY };
    }

    float nameY;
    Color openText;
    Color stateText;
    Color openIcon;
}
