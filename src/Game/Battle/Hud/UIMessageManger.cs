using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The kinds of messages. Each has its look, and often its title.</summary>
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
public sealed class UIMessageManger : Component, IBattleWidget
{
    public UIMessageInfo[] messageInfos = [];
    public Node obj;
    public UIMessage topNormal;
    public UIMessage topAlram;
    public UIMessage centerAlram;

    /// <summary>Keeps room for the banner of a mission that is done.</summary>
    public Node objGapDropMSG;

    /// <summary>The place in the middle whose message is open; null for none.</summary>
    public UIMessage? activeCenterMsg;

    /// <summary>The place at the top whose message is open; null for none.</summary>
    public UIMessage? activeTopMsg;

    /// <summary>The titles of the kinds that have one of their own. It comes before that of the caller.</summary>
    public readonly Dictionary<UIMessageType, string> messageTitle = [];

    /// <summary>The time by the main clock at which the last message about an item opened.</summary>
    public double time_drop_item_show = -1;

    public Action ResetTop { get; }

    public Action ResetCenter { get; }

    public UIMessageManger()
    {
        ResetTop = () => activeTopMsg = null;
        ResetCenter = () => activeCenterMsg = null;
    }

    public void Init()
    {
        time_drop_item_show = -1;
        topNormal.Init();
        topAlram.Init();
        centerAlram.Init();
        foreach (var it in messageInfos)
            if (PLAY_DATA.ins.strUI.dic.ContainsKey(it.stringID))
                messageTitle.TryAdd(it.type, Text.Strings($"{it.stringID}"));
    }

    public void Show() => obj.SetActive(true);

    public void Hide() => obj.SetActive(false);

    /// <summary>
    /// Shows a message at the top. An item that is picked up within a second of the last one only changes the sentence that is
    /// there.
    /// </summary>
    public void ShowTopNormalMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    )
    {
        if (type == UIMessageType.ItemGet)
        {
            double now = PlayManager.ins.mgrTime.GetTime();
            if (
                activeTopMsg.OrNull()?.msgObj.OrNull() is { type: UIMessageType.ItemGet } open
                && now < time_drop_item_show + ItemsTogether
            )
            {
                open.subtxt.OrNull()?.Value = strText;
                return;
            }
            time_drop_item_show = now;
        }
        activeTopMsg = Open(topNormal, activeTopMsg, type, strText, strTitle, hideTime, shipData, ResetTop);
    }

    public void ShowTopAlramMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    ) => activeTopMsg = Open(topAlram, activeTopMsg, type, strText, strTitle, hideTime, shipData, ResetTop);

    public void ShowCenterAlramMessage(
        UIMessageType type,
        string strText,
        string strTitle,
        float hideTime,
        SHIP_DATA? shipData
    ) => activeCenterMsg = Open(centerAlram, activeCenterMsg, type, strText, strTitle, hideTime, shipData, ResetCenter);

    // Nothing is shown for a wingman that is ready.
    public void ShowWingmanReady(SHIP_DATA? shipData) { }

    public UIMessageInfo? GetInfo(UIMessageType type)
    {
        foreach (var it in messageInfos)
            if (it.type == type)
                return it;
        return null;
    }

    /// <summary>Seconds in which items are told of in one message.</summary>
    const double ItemsTogether = 1;

    UIMessage Open(
        UIMessage place,
        UIMessage? before,
        UIMessageType type,
        string text,
        string title,
        float seconds,
        SHIP_DATA? ship,
        Action end
    )
    {
        before.OrNull()?.DisableMessage();
        return place.SetText(
            type,
            messageTitle.GetValueOrDefault(type) ?? title,
            text,
            seconds,
            ship,
            end,
            GetInfo(type)
        );
    }
}
