using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets the player keep a popup away for a day, a week or a month.</summary>
public sealed class UIPopupTermOption : Component
{
    public Node obj;
    public Switch check;
    public Text txt;

    /// <summary>Called after each press.</summary>
    public Action<bool>? fncClick;

    public bool isCheck => check.IsOn;

    /// <summary>Begins unticked. A popup without a term can't be kept away.</summary>
    public void SetData(PopupOption option)
    {
        check.IsOn = false;
        obj.SetActive(option != PopupOption.None);
        txt.Value = option switch
        {
            PopupOption.Daily => Text.Strings("SM_EventConsume_DailyViewNot"),
            PopupOption.Week => Text.Strings("SM_EventConsume_WeekViewNot"),
            PopupOption.Month => Text.Strings("SM_EventConsume_MonthViewNot"),
            _ => "",
        };
    }

    public void ClickCheck() => fncClick?.Invoke(isCheck);
}
