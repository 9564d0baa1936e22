using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>A button of the main menu that opens a feature, which may still be locked.</summary>
public class UILobbyButton : ButtonObject
{
    /// <summary>Shown if the feature has something new, or something to take.</summary>
    public Node? objBubble;

    /// <summary>Shown while a bonus of one of the types in <see cref="bonuses"/> is running.</summary>
    public Node? objBonus;
    public HotTimeEventType[] bonuses = [];

    /// <summary>Shown while the feature is unlocked.</summary>
    public Node? contentsOpen;

    /// <summary>Shown while the feature is locked.</summary>
    public Node? contentsLock;

    public UNLOCK_CONTENTS contents;

    /// <summary>The window that the button opens.</summary>
    public WindowsName window = WindowsName.None;

    /// <summary>The window that opens instead and leads to <see cref="window"/>, such as the choice of a side.</summary>
    public WindowsName first = WindowsName.None;

    /// <summary>A short text on the state of the feature.</summary>
    public Text? txtState;
    public Image? icon;

    /// <summary>Whether the button is hidden while the feature is locked.</summary>
    public bool IsOnlyOpen;

    /// <summary>Whether the button is shown even if the feature has no screen, because it tells something by itself.</summary>
    public bool IsSign;

    /// <summary>The setting of the platform that hides the button.</summary>
    public string hiddenBy = "";

    /// <summary>The sound of a press; 0 for the usual one.</summary>
    public int sound;

    /// <summary>The state that the feature last returned.</summary>
    public MenuSign Sign { get; private set; } = new();

    /// <summary>Whether the feature is unlocked and has a screen.</summary>
    public bool IsOpen => IsUnlocked && LobbyManager.ins.Find(window) is not null;

    /// <summary>Whether the player has unlocked the feature.</summary>
    public bool IsUnlocked => contents == UNLOCK_CONTENTS.None || PLAY_DATA.ins.ContentsOpen(contents);

    /// <summary>Makes the button look locked or open. A locked feature whose button isn't announced yet has none.</summary>
    public void SetLock(bool isLock)
    {
        obj.SetActive(!isLock || !IsOnlyOpen && (IsUnlocked || PLAY_DATA.ins.ContentsView(contents)));
        contentsLock.OrNull()?.SetActive(isLock);
        contentsOpen.OrNull()?.SetActive(!isLock);
        isScaleAnimation_new = !isLock;
        isClosed = isLock;
        Paint();
    }

    /// <summary>Updates the lock, the marks and the text from the state of the feature.</summary>
    public virtual void Refresh()
    {
        // A button without a window is updated by the code that uses it.
        if (window == WindowsName.None)
            return;
        var screen = LobbyManager.ins.Find(window);
        // Reset first, so that a feature that fails isn't asked again each second.
        Sign = new();
        Sign = screen?.Sign ?? MenuSign.Of(window);
        bool isEmpty = screen is null && !IsSign && Sign is { Text: "", End: null };
        if (isEmpty || Sign.IsOver || PLAY_DATA.ins.launching_btns.Contains(hiddenBy))
        {
            obj.SetActive(false);
            return;
        }
        bool isOpen = IsUnlocked;
        SetLock(!isOpen);
        objBubble.OrNull()?.SetActive(isOpen && Sign.HasNews);
        objBonus.OrNull()?.SetActive(isOpen && Array.Exists(bonuses, PLAY_DATA.ins.hotTimeEvent.IsCheckStartEvent));
        if (ground != null)
            ground.Color = isOpen && Sign.Tint is { } tint ? tint : openGround;
        if (Sign.Icon.Length > 0)
            icon.OrNull()?.SpriteName = Sign.Icon;
        if (txtState != null)
            ShowState(txtState, isOpen);
    }

    /// <summary>Updates the clock, if the button shows one.</summary>
    public void ShowClock(DateTime now)
    {
        if (Sign.End is { } end && txtState.OrNull() is { IsShown: true } clock)
            Utility.WriteRemainTime(clock, end - now);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        nameY = txt.OrNull()?.Rect.Anchored.Y ?? 0;
        ground = Get<Image>();
        openGround = ground.OrNull()?.Color ?? Color.White;
        openText = txt.OrNull()?.Color ?? Color.White;
        stateText = txtState.OrNull()?.Color ?? Color.White;
        openIcon = icon.OrNull()?.Color ?? Color.White;
        btn.Press.Add(isDown =>
        {
            // Some screens colour the name, such as that of a level.
            if (isDown && !isClosed)
            {
                openText = txt.OrNull()?.Color ?? openText;
                openIcon = icon.OrNull()?.Color ?? openIcon;
            }
            Paint();
        });
    }

    // Half the height of the line below the name, in canvas units.
    const float LineBelow = 10;

    bool isClosed;

    // The height of the name in the layout, above the line with the state.
    float nameY;
    Image? ground;

    // The colours of the open button, to which it returns.
    Color openGround;
    Color openText;
    Color stateText;
    Color openIcon;

    /// <summary>The colour of locked buttons.</summary>
    static Color Dim => LobbyManager.ins.uiSideChange.COL_GRAY;

    /// <summary>Colours name and icon: pale while the feature is locked, otherwise bright under the finger.</summary>
    void Paint()
    {
        Color? both =
            isClosed ? Dim
            : btn.IsPressed ? Color.Accent
            : null;
        txt.OrNull()?.Color = both ?? openText;
        icon.OrNull()?.Color = both ?? openIcon;
    }

    /// <summary>Shows the text or the clock of the sign.</summary>
    void ShowState(Text state, bool isOpen)
    {
        // A button without a name shows its state even while it is locked.
        state.SetActive(isOpen || txt == null);
        state.Color = Sign.IsCall ? Color.Accent : Sign.Tint ?? stateText;
        if (Sign.End is null)
            state.Value = Sign.Text;
        else
            ShowClock(NetworkManager.ins.GetCurrentTime());
        if (txt != null)
            PlaceName(isAlone: isOpen && Sign is { Text: "", End: null });
    }

    /// <summary>Moves the name to the middle of the button if there is no text below it.</summary>
    void PlaceName(bool isAlone)
    {
        var at = txt!.Rect.Anchored;
        txt.Rect.Anchored = at with { Y = isAlone ? nameY - LineBelow : nameY };
    }
}
