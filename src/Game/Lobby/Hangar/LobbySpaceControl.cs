using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>A place in space behind a screen, instead of the hangar: one at a time, which belongs to the window that asked last.</summary>
[One]
public sealed class LobbySpaceControl : Component
{
    /// <summary>Which place is shown; empty for none.</summary>
    public string strCurSpace { get; private set; } = "";

    /// <param name="value">Its file below "lobbyspaces". One that doesn't exist leaves the dark.</param>
    public void ShowSpace(WindowsName callwindow, string value)
    {
        m_ShowWindow = callwindow;
        if (strCurSpace == value)
            return;
        Crossfade.Begin();
        World.Destroy(curSpace);
        (curSpace, strCurSpace) = (null, value);
        LobbyManager.ins.lobbyShips.cam.Enabled = false;
        curSpace = Template.TryMake($"lobbyspaces/{value.ToLowerInvariant()}", Node);
    }

    /// <summary>Takes it away, unless another window has one by now.</summary>
    public void Hide(WindowsName hidewindow)
    {
        if (strCurSpace.Length == 0 || m_ShowWindow != hidewindow)
            return;
        Crossfade.Begin();
        World.Destroy(curSpace);
        (curSpace, strCurSpace) = (null, "");
        LobbyManager.ins.lobbyShips.cam.Enabled = true;
    }

    Node? curSpace;
    WindowsName m_ShowWindow;
}
