using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for messages, with a look for each kind. The next message ends the one that is shown.</summary>
public sealed class UIMessage : Component
{
    public Node obj;
    public Rect rect;
    public UIMessageObject[] msgObjects = [];

    /// <summary>The look that is shown.</summary>
    public UIMessageObject? msgObj;

    /// <summary>Called once, when the message has gone; null for none.</summary>
    public Action? resetMsgObj;

    public void Init()
    {
        obj.SetActive(false);
        ObjectDisable();
    }

    /// <summary>Shows a message for some seconds.</summary>
    /// <param name="strMain">The title.</param>
    /// <param name="strSub">The sentence below it.</param>
    /// <param name="shipData">The ship whose pilot speaks; null for none.</param>
    /// <param name="end">Called when the message has gone.</param>
    /// <param name="info">The title and colour that all messages of the kind share; null for none.</param>
    /// <returns>This place.</returns>
    public UIMessage SetText(
        UIMessageType msgType,
        string strMain,
        string strSub,
        float hideTime,
        SHIP_DATA? shipData,
        Action? end,
        UIMessageInfo? info
    )
    {
        CancelCalls();
        obj.SetActive(true);
        msgObj = null;
        foreach (var it in msgObjects)
            if (it.type == msgType)
                msgObj = it;
        if (msgObj == null)
            return this;
        msgObj.obj.SetActive(true);
        resetMsgObj = end;
        msgObj.maintxt.OrNull()?.Value = strMain;
        msgObj.mainAftertxt.OrNull()?.Value = strMain;
        msgObj.subtxt.OrNull()?.Value = strSub;
        ShowPilot(msgObj, shipData, info);
        msgObj.ani.OrNull()?.Play(MessageClips.BarOpens);
        After(hideTime, this, static it => it.DisableAni());
        return this;
    }

    /// <summary>Begins to close the message.</summary>
    public void DisableAni()
    {
        if (msgObj.OrNull()?.ani.OrNull() is not { } ani)
        {
            ObjectDisable();
            return;
        }
        ani.Play(MessageClips.BarCloses);
        After(ani.LengthOf(MessageClips.BarCloses), this, static it => it.ObjectDisable());
    }

    /// <summary>Hides the message, and tells that it has gone.</summary>
    public void ObjectDisable()
    {
        msgObj.OrNull()?.obj.SetActive(false);
        msgObj = null;
        Once.Call(ref resetMsgObj);
    }

    /// <summary>Ends the message at once, because another one comes.</summary>
    public void DisableMessage()
    {
        CancelCalls();
        ObjectDisable();
    }

    protected override void OnDisabled() => ObjectDisable();

    static void ShowPilot(UIMessageObject message, SHIP_DATA? ship, UIMessageInfo? info)
    {
        if (message.objPilot == null)
            return;
        message.objPilot.obj.SetActive(ship is not null);
        if (ship is null)
            return;
        message.objPilot.img.Sprite = UIModelThumbs.PilotIcon(ship.UserIcon);
        message.imgPilotFrame.OrNull()?.Color = info == null ? Color.White : info.pilotFrameColor;
    }
}

/// <summary>The look of one kind of message.</summary>
public sealed class UIMessageObject : Component
{
    public UIMessageType type;
    public Node obj;
    public Animator? ani;

    /// <summary>The pilot who speaks.</summary>
    public UIObject? objPilot;
    public Image? imgPilotFrame;
    public Text? maintxt;
    public Text? mainAftertxt;
    public Text? subtxt;
}

/// <summary>The title and the colour that all messages of a kind share.</summary>
[Holder]
public sealed class UIMessageInfo : Component
{
    public UIMessageType type;

    /// <summary>The number of the title, among the texts of the screens.</summary>
    public int stringID;
    public Color pilotFrameColor = Color.White;
}
