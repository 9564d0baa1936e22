using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for messages, with a look for each kind. The next message ends the one that is there.</summary>
public sealed class UIMessage : Component
{
    public Node obj;
    public Group canvasGroup;
    public Rect rect;
    public UIMessageObject[] msgObjects = [];

    /// <summary>The look that is shown.</summary>
    public UIMessageObject? msgObj;
    public Action? resetMsgObj;

    [ToBuild]
    public void Init() { }

    /// <param name="end">Runs when the message has gone.</param>
    [ToBuild]
    public UIMessage SetText(
        UIMessageType msgType,
        string strMain,
        string strSub,
        float hideTime,
        SHIP_DATA? shipData,
        Action? end,
        UIMessageInfo? info
    ) => default!;

    /// <summary>Begins to close.</summary>
    [ToBuild]
    public void DisableAni() { }

    [ToBuild]
    public void ObjectDisable() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void DisableMessage() { }

    [ToBuild]
    public void ShowMessagelMotion(float hideTime) { }
}

/// <summary>How one kind of message looks in its place.</summary>
[Holder]
public sealed class UIMessageObject : Component
{
    public UIMessageType type;
    public Node obj;
    public Animator? ani;

    /// <summary>Who speaks.</summary>
    public UIObject? objPilot;
    public Image? imgPilotFrame;
    public Text? maintxt;
    public Text? mainAftertxt;
    public Text? subtxt;
}

/// <summary>What all messages of a kind share.</summary>
[Holder]
public sealed class UIMessageInfo : Component
{
    public UIMessageType type;

    /// <summary>The title, among the texts of the screens.</summary>
    public int stringID;
    public Color pilotFrameColor = Color.White;
}
