using Vimra.Engine;

namespace Vimra.Game;

// The part of the game's data that remembers the windows for the way back. They are kept during a battle.
public partial class PLAY_DATA
{
    /// <summary>The windows that lead back, the last one first to open again.</summary>
    public readonly List<BeforWindow> m_BeforWindowList = [];

    // The number of windows that are remembered. Then the oldest is forgotten.
    const int LongestWay = 10;

    /// <summary>Remembers a window for the way back, with the side that is shown now.</summary>
    public void AddBeforeWindowMove(BeforWindow beforwindow)
    {
        beforwindow.Side = LobbyManager.ins.OrNull()?.uiSideChange.CURRENT_SIDE;
        m_BeforWindowList.Add(beforwindow);
        if (m_BeforWindowList.Count > LongestWay)
            m_BeforWindowList.RemoveAt(0);
    }

    /// <summary>Forgets the window from which the player came.</summary>
    public void RemoveBeforeWindowMove()
    {
        if (m_BeforWindowList.Count > 0)
            m_BeforWindowList.RemoveAt(m_BeforWindowList.Count - 1);
    }

    /// <summary>The window from which the player came.</summary>
    public BeforWindow.WindowsName GetBeforWindowName() =>
        m_BeforWindowList is [.., var last] ? last.m_Window : BeforWindow.WindowsName.None;

    /// <summary>The index of a window's oldest entry, for screens that keep it up to date; -1 if there is none.</summary>
    public int GetBeforWindowIndex(BeforWindow.WindowsName window) =>
        m_BeforWindowList.FindIndex(it => it.m_Window == window);

    /// <summary>Opens the window from which the player came. Returns false if there is none.</summary>
    public bool BeforWindowMove()
    {
        if (m_BeforWindowList is not [.., var last])
            return false;
        // Removed before the window opens. If it fails to open, back would otherwise try it again and again.
        RemoveBeforeWindowMove();
        // The window may have led to things of the other side.
        if (last.Side is { } side)
            LobbyManager.ins.uiSideChange.SetSide(side);
        LobbyManager.ins.Find(last.m_Window)?.Restore(last);
        last.Over?.Invoke();
        return true;
    }
}
