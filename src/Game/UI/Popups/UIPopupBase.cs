using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup over a screen. Its list is built when it first opens. The back key closes the popup that has opened last. For the game it
/// is closed at once, so that an answer counts when it is given; the sheet takes a moment to go, and takes no presses meanwhile.
/// </summary>
public abstract class UIPopupBase : Component
{
    public Node obj;
    public ButtonObject? btnLockPlane;

    /// <summary>Closes it.</summary>
    public ButtonObject? btn;

    /// <summary>Told when the first popup opens and when the last one has closed: the lobby's idle show waits meanwhile.</summary>
    public static event Action<bool>? Opened;

    /// <summary>Those that are open.</summary>
    public static IReadOnlyCollection<UIPopupBase> All => open;

    /// <summary>Keeps presses off it before it can have been seen, and while it closes.</summary>
    public Node? objShield;

    public bool IsOpen { get; private set; }

    public virtual void Show()
    {
        if (IsOpen)
            return;
        if (!isInitList)
        {
            isInitList = true;
            if (obj.Get<Animator>() is { } found && found.Has(Closing))
                (animator = found).Ended += Leave;
            CreateList();
        }
        IsOpen = true;
        // What is typed would go to a field that lies behind.
        typedBefore = InputField.Focused;
        typedBefore.OrNull()?.Leave();
        Shield();
        if (obj.IsActive)
            MoveAgain();
        else
            obj.SetActive(true);
        if (!IsMoved)
            animator.OrNull()?.Play(Opening, from: 1);
        // What has opened last lies in front, and the back key means what lies there.
        foreach (var other in open)
            if (other.BackOrder == BackOrder && other.Node.Parent == Node.Parent && other.Node.Order > Node.Order)
                Node.Order = other.Node.Order;
        BackKey.Add(BackOrder, TakeBackKey);
        open.Add(this);
        if (open.Count == 1)
            Opened?.Invoke(true);
    }

    public virtual void Hide()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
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

    /// <summary>Closes all popups, before another screen opens. Messages and what has to be answered stay.</summary>
    public static void HideAll()
    {
        foreach (var popup in open.ToArray())
            if (popup.BackOrder <= PopupOrder)
                popup.Hide();
    }

    /// <summary>The player can type at once, or when what lies in front has been answered.</summary>
    protected void Type(InputField field)
    {
        var front = open.FirstOrDefault(it => it.BackOrder > BackOrder);
        if (front == null)
            field.Focus();
        else
            front.typedBefore = field;
    }

    /// <summary>The sheet opens and closes with a movement, or is there and gone at once.</summary>
    protected virtual bool IsMoved => true;

    /// <summary>The sheet comes once more, with something else on it.</summary>
    protected void MoveAgain()
    {
        Presses.Renew(Node);
        Shield();
        animator.OrNull()?.Play("Again");
    }

    protected virtual void CreateList() { }

    // Who is asked for the back key: messages, then what has to be written, then the lock, then popups, then screens.
    protected const int MessageOrder = 1000;
    protected const int WriteOrder = 900;
    internal const int LockOrder = 800;
    internal const int PopupOrder = 100;

    protected virtual int BackOrder => PopupOrder;

    /// <summary>What the back key does while the popup is open.</summary>
    protected virtual void ClickBack() => Hide();

    // What lies below it is hidden before it has gone: it must not come back with that.
    protected override void OnDisabled()
    {
        if (!IsOpen)
            obj.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        Close();
    }

    static readonly HashSet<UIPopupBase> open = [];

    const string Opening = "Open";
    const string Closing = "Close";

    // Seconds in which closing takes over from a sheet that is still opening.
    const float CutShort = 0.1f;

    // Seconds in which nobody can have read what has come: a press was meant for what lay there before, unless it stays.
    const float Unseen = 0.2f;

    // The field that this popup has taken the keys from.
    InputField? typedBefore;
    Animator? animator;
    bool isInitList;

    void Shield()
    {
        if (objShield == null)
            return;
        objShield.SetActive(true);
        CancelCall(Unshield);
        After(Unseen, Unshield);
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

    bool TakeBackKey()
    {
        if (!IsShown || !IsOpen)
            return false;
        ClickBack();
        return true;
    }
}
