using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A popup over a screen. Its list is built when it first opens. The back key closes the popup that has opened last.</summary>
public abstract class UIPopupBase : Component
{
    public Node obj = null!;
    public ButtonObject? btnLockPlane;

    /// <summary>Closes it.</summary>
    public ButtonObject? btn;

    /// <summary>Told when the first popup opens and when the last one has closed: the lobby's idle show waits meanwhile.</summary>
    public static event Action<bool>? Opened;

    public bool IsOpen => obj.IsActive;

    public virtual void Show()
    {
        if (IsOpen)
            return;
        if (!isInitList)
        {
            isInitList = true;
            CreateList();
        }
        obj.SetActive(true);
        BackKey.Remove(TakeBackKey);
        BackKey.Add(BackOrder, TakeBackKey);
        open.Add(this);
        if (open.Count == 1)
            Opened?.Invoke(true);
    }

    public virtual void Hide()
    {
        if (!IsOpen)
            return;
        obj.SetActive(false);
        BackKey.Remove(TakeBackKey);
        Close();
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

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        Close();
    }

    static readonly HashSet<UIPopupBase> open = [];

    bool isInitList;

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
