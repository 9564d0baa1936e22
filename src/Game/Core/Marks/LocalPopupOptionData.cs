namespace Vimra.Game;

/// <summary>Popups that the player doesn't want to see for a while.</summary>
public sealed class LocalPopupOptionData
{
    public Dictionary<PopupName, PopupOptionCheck> dicPopupOption = [];

    public enum PopupName
    {
        ConsumptionEvent,
    }

    public sealed class PopupOptionCheck
    {
        /// <summary>The player has asked to be left alone.</summary>
        public bool IsCheck;

        /// <summary>For how long.</summary>
        public PopupOption Option;
        public DateTime ResetTime;
    }

    /// <summary>Keeps the player's choice when a popup closes. A quiet time that still runs is not made longer.</summary>
    public void PopupOptionResetSave(PopupName name, PopupOption option, bool isCheck)
    {
        bool runs = !IsShow(name) && option == dicPopupOption[name].Option;
        var since = runs ? dicPopupOption[name].ResetTime : NetworkManager.ins.GetCurrentTime();
        dicPopupOption[name] = new PopupOptionCheck
        {
            IsCheck = isCheck,
            Option = option,
            ResetTime = isCheck ? since : default,
        };
    }

    /// <summary>Whether the popup may come.</summary>
    public bool IsShow(PopupName name) =>
        !dicPopupOption.TryGetValue(name, out var choice)
        || !choice.IsCheck
        || PLAY_DATA.ins.DaysBetween(choice.ResetTime, NetworkManager.ins.GetCurrentTime()) >= DaysOf(choice.Option);

    static int DaysOf(PopupOption option) =>
        option switch
        {
            PopupOption.Daily => 1,
            PopupOption.Week => 7,
            PopupOption.Month => 30,
            _ => 0,
        };
}
