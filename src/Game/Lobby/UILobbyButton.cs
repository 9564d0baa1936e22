using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Leads from the main menu to a feature, which may still be closed.</summary>
public class UILobbyButton : ButtonObject
{
    /// <summary>There is something new or something to take.</summary>
    public Node? objBubble;
    public Text? txtBubble;
    public Node? contentsOpen;
    public Node? contentsLock;
    public UNLOCK_CONTENTS contents;

    /// <summary>What opens.</summary>
    public BeforWindow.WindowsName window = BeforWindow.WindowsName.None;

    /// <summary>The feature is open, and it has a screen.</summary>
    public bool IsOpen =>
        (contents == UNLOCK_CONTENTS.None || PLAY_DATA.ins.ContentsOpen(contents))
        && LobbyManager.ins.Find(window) is not null;

    public void SetLock(bool isLock)
    {
        contentsLock.OrNull()?.SetActive(isLock);
        contentsOpen.OrNull()?.SetActive(!isLock);
        isScaleAnimation_new = !isLock;
    }
}
