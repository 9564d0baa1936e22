namespace Vimra.Game;

/// <summary>A window that the player has left, with the state to come back to.</summary>
/// <param name="args">The state of the window. Only the window itself reads it.</param>
public sealed partial class BeforWindow(BeforWindow.WindowsName window, params object[] args)
{
    public readonly WindowsName m_Window = window;
    public readonly object[] args = args;

    /// <summary>The window to which the player went from here; None if unknown.</summary>
    public WindowsName LedTo = WindowsName.None;

    /// <summary>The side whose colours the screens had when the player left; null if the lobby wasn't open.</summary>
    public SideType? Side;

    /// <summary>
    /// Opens the popup that was over the window when the player left. It has to search for the popup, which is another object
    /// after a battle.
    /// </summary>
    public Action? Over;
}
