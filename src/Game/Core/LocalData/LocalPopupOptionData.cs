namespace Vimra.Game;

/// <summary>The popups that the player has switched off for a while.</summary>
public sealed class LocalPopupOptionData
{
    public Dictionary<PopupName, PopupOptionCheck> dicPopupOption = [];

    public enum PopupName
    {
        ConsumptionEvent,
    }

    public sealed class PopupOptionCheck
    {
        /// <summary>Whether the player has switched the popup off.</summary>
        public bool IsCheck;

        /// <summary>The time for which the popup is switched off.</summary>
        public PopupOption Option;
        public DateTime ResetTime;
    }

    /// <summary>
    /// Stores the player's choice when a popup is closed. The same choice again doesn't make a running time longer.
    /// </summary>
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

    /// <summary>Whether the popup may open.</summary>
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
