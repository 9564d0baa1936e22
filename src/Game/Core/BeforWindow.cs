namespace Vimra.Game;

/// <summary>A window that the player has left and can come back to, in the state in which it was.</summary>
/// <param name="args">What the window needs for that. Only the window itself reads it.</param>
public sealed partial class BeforWindow(BeforWindow.WindowsName window, params object[] args)
{
    public readonly WindowsName m_Window = window;
    public readonly object[] args = args;

    /// <summary>The window that the player went to from here; none when that is not known.</summary>
    public WindowsName LedTo = WindowsName.None;

    /// <summary>
    /// Opens a popup that lay over the window when the player left. It has to look for the popup: after a battle that is another one.
    /// </summary>
    public Action? Over;
}
