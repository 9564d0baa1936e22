using Vimra.Engine;

namespace Vimra.Game;

// Messages of the server, which stay until the player has read them.
public sealed partial class UIToastAlarm
{
    public Node objSystemMSG;
    public Text txtSystemMSG;

    /// <summary>Shows the next message of the server that is due, or waits for the first that will be.</summary>
    public void CheckSystemMessage()
    {
        CancelCall(CheckSystemMessage);
        var hub = NetworkManager.ins;
        var now = hub.GetCurrentTime();
        // The message on screen stays until it has been read. None is heard while the notices are hidden.
        if (objSystemMSG.IsActive || !IsShown)
            return;
        var coming = hub.SystemMessages(isFloating: false).Where(it => !hub.systemChatView.Contains(it.GUID)).ToList();
        if (coming.Find(it => it.BeginDate <= now) is { } message)
            Show(message);
        else if (coming.Count > 0)
            After(Utility.NextLook(coming.Min(static it => it.BeginDate) - now), CheckSystemMessage);
    }

    public void ClickSystemMSG()
    {
        objSystemMSG.SetActive(false);
        CheckSystemMessage();
    }

    // The highest text, in canvas units; a longer one ends with "…". The frame above and below is added to it.
    const float MaxTextHeight = 200;
    const float FrameHeight = 48;

    void Show(P_SystemMessageData message)
    {
        NetworkManager.ins.systemChatView.Add(message.GUID);
        txtSystemMSG.Value = NetworkManager.TextOf(message);
        objSystemMSG.Rect.Height = Math.Min(txtSystemMSG.PreferredHeight, MaxTextHeight) + FrameHeight;
        objSystemMSG.SetActive(true);
        Ring();
    }
}
