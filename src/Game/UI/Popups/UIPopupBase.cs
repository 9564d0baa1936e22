using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A popup over a screen. Its list is built when it first opens.</summary>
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
        Opened?.Invoke(true);
    }

    public virtual void Hide()
    {
        if (!IsOpen)
            return;
        obj.SetActive(false);
        Opened?.Invoke(false);
    }

    protected virtual void CreateList() { }

    bool isInitList;
}
