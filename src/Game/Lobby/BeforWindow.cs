namespace Vimra.Game;

/// <summary>A window that the player has left and can come back to, in the state in which it was.</summary>
public sealed partial class BeforWindow(BeforWindow.WindowsName window, params object[] args)
{
    public readonly WindowsName m_Window = window;

    /// <summary>The one number that some windows need: a tab, a side or a ship.</summary>
    public int m_ShipIndex;

    /// <summary>What else the window needs to open as it was. Only the window itself reads it.</summary>
    public readonly object[] args = args;

    /// <summary>The details of an item that lay over the window when a shortcut led away.</summary>
    public RaderPopupData? m_RaderPopupData;

    public BeforWindow(WindowsName window, int shipindex)
        : this(window, (object)shipindex) => m_ShipIndex = shipindex;

    /// <summary>The same window again, without what lay over it.</summary>
    public BeforWindow Again() => new(m_Window, args) { m_ShipIndex = m_ShipIndex };

    /// <summary>An item whose details open again over the window.</summary>
    /// <param name="value">The item.</param>
    /// <param name="isSell">The popup was there to sell it.</param>
    /// <param name="fnc">What closes the window under the popup at the next shortcut.</param>
    public sealed record RaderPopupData(int value, bool isSell, ActionType fnc);
}

/// <summary>Shows what an item is and where it can be had.</summary>
public interface IItemPopup
{
    void ShowItemIndex(int value, bool isSell, BeforWindow beforWindow, BeforWindow.ActionType actionType);
}
