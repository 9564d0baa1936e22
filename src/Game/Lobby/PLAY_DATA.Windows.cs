namespace Vimra.Game;

/// <summary>The windows that the back key leads through. They outlive a battle.</summary>
public partial class PLAY_DATA
{
    public readonly List<BeforWindow> m_BeforWindowList = [];

    const int LongestWay = 10;

    public void AddBeforeWindowMove(BeforWindow beforwindow)
    {
        m_BeforWindowList.Add(beforwindow);
        if (m_BeforWindowList.Count > LongestWay)
            m_BeforWindowList.RemoveAt(0);
    }

    public void RemoveBeforeWindowMove()
    {
        if (m_BeforWindowList.Count > 0)
            m_BeforWindowList.RemoveAt(m_BeforWindowList.Count - 1);
    }

    /// <summary>The window that the player came from.</summary>
    public BeforWindow.WindowsName GetBeforWindowName() =>
        m_BeforWindowList is [.., var last] ? last.m_Window : BeforWindow.WindowsName.None;

    /// <summary>Where the oldest note of a window stands, for screens that keep theirs up to date; -1 when there is none.</summary>
    public int GetBeforWindowIndex(BeforWindow.WindowsName window) =>
        m_BeforWindowList.FindIndex(it => it.m_Window == window);

    /// <summary>Opens the window that the player came from. False when there is none.</summary>
    public bool BeforWindowMove()
    {
        if (m_BeforWindowList is not [.., var last])
            return false;
        // Before it opens: a window that can't would be tried again and again.
        RemoveBeforeWindowMove();
        LobbyManager.ins.Find(last.m_Window)?.Restore(last);
        last.Over?.Invoke();
        return true;
    }
}
