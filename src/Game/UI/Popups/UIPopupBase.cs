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
        Opened?.Invoke(true);
    }

    public virtual void Hide()
    {
        if (!IsOpen)
            return;
        obj.SetActive(false);
        BackKey.Remove(TakeBackKey);
        Opened?.Invoke(false);
    }

    protected virtual void CreateList() { }

    // Who is asked for the back key: messages, then what has to be written, then the lock, then popups, then screens.
    protected const int MessageOrder = 1000;
    protected const int WriteOrder = 900;
    internal const int LockOrder = 800;
    const int PopupOrder = 100;

    protected virtual int BackOrder => PopupOrder;

    /// <summary>What the back key does while the popup is open.</summary>
    protected virtual void ClickBack() => Hide();

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    bool isInitList;

    bool TakeBackKey()
    {
        if (!IsShown || !IsOpen)
            return false;
        ClickBack();
        return true;
    }
}
