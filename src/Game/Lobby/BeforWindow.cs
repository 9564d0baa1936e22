namespace Vimra.Game;

/// <summary>A window that the player has left and can come back to, in the state in which it was.</summary>
public sealed partial class BeforWindow(BeforWindow.WindowsName window, params object[] args)
{
    public readonly WindowsName m_Window = window;

    /// <summary>The one number that some windows need: a tab, a side or a ship.</summary>
    public int m_ShipIndex;

    /// <summary>What else the window needs to open as it was. Only the window itself reads it.</summary>
    public readonly object[] args = args;

    public BeforWindow(WindowsName window, int shipindex)
        : this(window, (object)shipindex) => m_ShipIndex = shipindex;
}
