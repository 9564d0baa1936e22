using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a message is about: its look, and often its title.</summary>
public enum UIMessageType
{
    Normal,
    Warning,
    Success,
    Fail,
    ReadyWingman,
    ReadyWingmanSkill,
    ItemGet,
    Caution,
    Max,
}

/// <summary>The short messages of a battle: one at the top, one in the middle.</summary>
public sealed class UIMessageManger : Component
{
    public UIMessageInfo[] messageInfos = [];
    public Node obj;
    public UIMessage topNormal;
    public UIMessage topAlram;
    public UIMessage centerAlram;

    /// <summary>Keeps room for the banner of a mission that is done.</summary>
    public Node objGapDropMSG;

    // What is open there.
    public UIMessage? activeCenterMsg;
    public UIMessage? activeTopMsg;

    public readonly Dictionary<UIMessageType, string> messageTitle = [];

    /// <summary>Main clock: when the last message of something picked up opened.</summary>
    public double time_drop_item_show = -1;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void Hide() { }

    /// <summary>What is picked up within a second of the last only changes the sentence that is there.</summary>
    [ToBuild]
    public void ShowTopNormalMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    ) { }

    [ToBuild]
    public void ShowTopAlramMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    ) { }

    [ToBuild]
    public void ShowCenterAlramMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    ) { }

    [ToBuild]
    public UIMessageInfo? GetInfo(UIMessageType type) => default;

    [ToBuild]
    public void ResetTop() { }

    [ToBuild]
    public void ResetCenter() { }

    // Nothing is shown for these.
    public void ShowWingmanReady(SHIP_DATA? shipData) { }

    public void ShowWingmanSkillReady(SHIP_DATA? shipData) { }

    public void ShowWingmanHPWarning(SHIP_DATA? shipData, float per, float hideTime) { }
}
