using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>Leads from the main menu to a feature, which may still be closed.</summary>
public class UILobbyButton : ButtonObject
{
    /// <summary>There is something new or something to take.</summary>
    public Node? objBubble;

    /// <summary>A bonus of one of these kinds runs there.</summary>
    public Node? objBonus;
    public HotTimeEventType[] bonuses = [];
    public Node? contentsOpen;
    public Node? contentsLock;

    /// <summary>Beside the lock: from which level on it is open.</summary>
    public Text? txtLock;
    public UNLOCK_CONTENTS contents;

    /// <summary>What opens.</summary>
    public WindowsName window = WindowsName.None;

    /// <summary>What opens before it, if anything: the choice of a side.</summary>
    public WindowsName first = WindowsName.None;

    /// <summary>Tells how the feature stands.</summary>
    public Text? txtState;
    public Image? icon;

    /// <summary>While it is closed there is no button at all.</summary>
    public bool IsOnlyOpen;

    /// <summary>It tells something itself, so it is there also without a screen behind it.</summary>
    public bool IsSign;

    /// <summary>The platform's switch that takes the button away.</summary>
    public string hiddenBy = "";

    /// <summary>What it sounds like instead of the usual press; 0 for that.</summary>
    public int sound;

    /// <summary>What the feature last said of itself.</summary>
    public MenuSign Sign { get; private set; } = new();

    /// <summary>The feature is open, and it has a screen.</summary>
    public bool IsOpen => IsUnlocked && LobbyManager.ins.Find(window) is not null;

    /// <summary>The player has come far enough for it.</summary>
    public bool IsUnlocked => contents == UNLOCK_CONTENTS.None || PLAY_DATA.ins.ContentsOpen(contents);

    public void SetLock(bool isLock)
    {
        obj.SetActive(!isLock || !IsOnlyOpen && (IsUnlocked || PLAY_DATA.ins.ContentsView(contents)));
        contentsLock.OrNull()?.SetActive(isLock);
        txtLock
            .OrNull()
            ?.Value = PLAY_DATA.ins.LevelThatOpens(contents) is > 0 and var level
                ? Utility.Fill(Text.Strings("SM_Level"), level)
                : Text.Strings("SM_Menu_Later");
        contentsOpen.OrNull()?.SetActive(!isLock);
        isScaleAnimation_new = !isLock;
        if (txt.OrNull() is { } label)
            label.Color = isLock ? Dim : openText;
        if (icon.OrNull() is { } picture)
            picture.Color = isLock ? Dim : openIcon;
    }

    /// <summary>Brings lock, marks and word to what the feature says of itself.</summary>
    public virtual void Refresh()
    {
        // Whoever put a button without a window there looks after it.
        if (window == WindowsName.None)
            return;
        var screen = LobbyManager.ins.Find(window);
        // One that fails to tell anything is not asked again each second.
        Sign = new();
        Sign = screen?.Sign ?? MenuSign.Of(window);
        if (
            screen is null && !IsSign && Sign is { Text: "", End: null }
            || Sign.IsOver
            || PLAY_DATA.ins.launching_btns.Contains(hiddenBy)
        )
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
        if (txtState == null)
            return;
        // Where there is no name, the time tells what it is.
        txtState.SetActive(isOpen || txt == null);
        txtState.Color = Sign.IsCall ? Color.Accent : Sign.Tint ?? stateText;
        if (Sign.End is null)
            txtState.Value = Sign.Text;
        else
            ShowClock(NetworkManager.ins.GetCurrentTime());
        if (txt != null)
            PlaceName(isAlone: isOpen && Sign is { Text: "", End: null });
    }

    /// <summary>Lets the clock run, if there is one.</summary>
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
    }

    // Half the height of the word below the name.
    const float LineBelow = 10;

    /// <summary>The account level that it waits for; 0 when it waits for something else.</summary>
    static Color Dim => LobbyManager.ins.uiSideChange.COL_GRAY;

    /// <summary>A name alone stands in the middle.</summary>
    void PlaceName(bool isAlone)
    {
        var at = txt!.Rect.Anchored;
        txt.Rect.Anchored = at with { Y = isAlone ? nameY - LineBelow : nameY };
    }

    float nameY;
    Image? ground;
    Color openGround;
    Color openText;
    Color stateText;
    Color openIcon;
}
