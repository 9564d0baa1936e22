using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup over a screen. The back key closes the one in front. A closed popup isn't <see cref="IsOpen"/> any more,
/// so that an answer counts when it is given; its sheet still takes a moment to go, and takes no presses meanwhile.
/// </summary>
public abstract class UIPopupBase : Component, IClosable
{
    /// <summary>The whole popup, hidden while it is closed.</summary>
    public Node obj;

    /// <summary>The plane behind the sheet. It keeps presses off the screen below.</summary>
    public ButtonObject? btnLockPlane;

    /// <summary>The button that closes the popup.</summary>
    public ButtonObject? btn;

    /// <summary>
    /// Raised with true when the first popup opens, and with false when the last one has closed. The lobby's idle show waits
    /// meanwhile.
    /// </summary>
    public static event Action<bool>? Opened;

    /// <summary>The open popups.</summary>
    public static IReadOnlyCollection<UIPopupBase> All => open;

    /// <summary>Keeps presses off the popup before the player can have seen it, and while it closes.</summary>
    public Node? objShield;

    public bool IsOpen { get; private set; }

    /// <summary>Opens the popup again on a new day; see <see cref="RenewOnNewDay"/>.</summary>
    protected Action? AskAgain { get; private set; }

    /// <summary>Whether the popup opens again only for new counts, so that it keeps what the player has chosen.</summary>
    protected bool IsAskingAgain { get; private set; }

    /// <summary>Whether the sheet opens and closes with a movement.</summary>
    protected virtual bool IsMoved => true;

    // The order in which the back key is handled: by messages, popups to write in, the input lock, other popups, then screens.
    protected const int MessageOrder = 1000;
    protected const int WriteOrder = 900;
    internal const int LockOrder = 800;
    const int PopupOrder = 100;

    protected virtual int BackOrder => PopupOrder;

    public virtual void Show()
    {
        if (IsOpen)
            return;
        if (!isInitList)
        {
            isInitList = true;
            if (obj.Get<Animator>() is { } found && found.Has(Closing))
                (animator = found).Ended += Leave;
            NetworkManager.Screens.Subscribe(ScreenEvent.NewDay, this, Renew);
            CreateList();
        }
        IsOpen = true;
        // Otherwise the player would go on typing into a field behind the popup.
        typedBefore = InputField.Focused;
        typedBefore.OrNull()?.Leave();
        Shield();
        if (obj.IsActive)
            MoveAgain();
        else
            obj.SetActive(true);
        if (!IsMoved)
            animator.OrNull()?.Play(Opening, from: 1);
        ComeToFront();
        if (open.Count == 1)
            Opened?.Invoke(true);
    }

    /// <summary>
    /// Closes the popup when a new day begins, because it tells what is left today. Call it once the popup is open.
    /// </summary>
    /// <param name="askAgain">Opens the popup again, with the new counts; null if there is nothing to ask any more.</param>
    public void RenewOnNewDay(Action? askAgain = null)
    {
        if (IsOpen)
        {
            isForToday = true;
            AskAgain = askAgain;
        }
    }

    public virtual void Hide()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        isForToday = false;
        AskAgain = null;
        BackKey.Remove(TakeBackKey);
        if (InputField.Focused.OrNull() is { } field && field.GetAbove<UIPopupBase>() == this)
            field.Leave();
        CancelCall(Unshield);
        objShield.OrNull()?.SetActive(true);
        if (animator != null && IsMoved && obj.IsShown)
            animator.Play(Closing, fade: CutShort);
        else
            obj.SetActive(false);
        Close();
        if (typedBefore.OrNull() is { } behind && behind.GetAbove<UIPopupBase>() is null or { IsOpen: true })
            behind.Focus();
        typedBefore = null;
    }

    /// <summary>Closes a popup that is only for today, and opens it again if there is still something to ask.</summary>
    protected void Renew()
    {
        if (!isForToday)
            return;
        var again = AskAgain;
        // The popup opens in front of all others, but those that lay in front of it before have to stay there.
        var inFront = open[(open.IndexOf(this) + 1)..];
        Hide();
        IsAskingAgain = true;
        try
        {
            again?.Invoke();
        }
        finally
        {
            IsAskingAgain = false;
        }
        foreach (var other in inFront)
            if (other.IsOpen)
                other.ComeToFront();
    }

    /// <summary>Closes all popups, before another screen opens. Messages stay, and so do popups to write in.</summary>
    public static void HideAll()
    {
        foreach (var popup in open.ToArray())
            if (popup.BackOrder <= PopupOrder)
                popup.Hide();
    }

    /// <summary>Lets the player type into a field: at once, or when the popups in front have closed.</summary>
    protected void Type(InputField field)
    {
        var front = open.FirstOrDefault(it => it.BackOrder > BackOrder);
        if (front == null)
            field.Focus();
        else
            front.typedBefore = field;
    }

    /// <summary>Lets the sheet come in once more, with something else on it.</summary>
    protected void MoveAgain()
    {
        Presses.Renew(Node);
        Shield();
        // Without that clip the sheet opens anew, as one that is just closing would disappear otherwise.
        if (animator != null)
            animator.Play(animator.Has(Again) ? Again : Opening);
    }

    /// <summary>Prepares the popup's lists, when it is opened for the first time.</summary>
    protected virtual void CreateList() { }

    /// <summary>Called for the back key while the popup is open.</summary>
    protected virtual void ClickBack() => Hide();

    // The screen may be hidden before the popup has gone: it must not come back with the screen.
    protected override void OnDisabled()
    {
        if (!IsOpen)
            obj.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        IsOpen = false;
        BackKey.Remove(TakeBackKey);
        Close();
    }

    // In the order in which they have opened.
    static readonly List<UIPopupBase> open = [];

    const string Opening = "Open";
    const string Again = "Again";
    const string Closing = "Close";

    // Seconds in which closing takes over from a sheet that is still opening.
    const float CutShort = 0.1f;

    // Seconds in which the player can't have seen the popup yet. A press was meant for the screen below then, unless the finger
    // stays.
    const float Unseen = 0.2f;

    // The field that the player typed into before. It gets the focus back at the end.
    InputField? typedBefore;

    // Moves the sheet in and out; null for popups that open and close at once.
    Animator? animator;

    // Whether the popup has been opened before.
    bool isInitList;

    // Whether the popup tells what is left today.
    bool isForToday;

    /// <summary>
    /// Puts the popup in front of all others of the same order. The back key closes the one in front first.
    /// </summary>
    void ComeToFront()
    {
        foreach (var other in open)
            if (other.BackOrder == BackOrder && other.Node.Parent == Node.Parent && other.Node.Order > Node.Order)
                Node.Order = other.Node.Order;
        BackKey.Remove(TakeBackKey);
        BackKey.Add(BackOrder, TakeBackKey);
        open.Remove(this);
        open.Add(this);
    }

    void Shield()
    {
        if (objShield == null)
            return;
        objShield.SetActive(true);
        RestartCall(Unseen, Unshield);
    }

    void Unshield()
    {
        objShield!.SetActive(false);
        Presses.PassOn(objShield);
    }

    void Leave(string clip)
    {
        if (clip == Closing)
            obj.SetActive(false);
    }

    void Close()
    {
        if (open.Remove(this) && open.Count == 0)
            Opened?.Invoke(false);
    }

    /// <summary>Whether another popup lies in front that opened before this one: it has a canvas further in front.</summary>
    bool IsCovered()
    {
        int canvas = GetAbove<Canvas>()?.Order ?? 0;
        foreach (var other in open)
            if (other.BackOrder == BackOrder && other.IsShown && other.GetAbove<Canvas>()?.Order > canvas)
                return true;
        return false;
    }

    bool TakeBackKey()
    {
        if (!IsShown || !IsOpen || IsCovered())
            return false;
        ClickBack();
        return true;
    }
}
