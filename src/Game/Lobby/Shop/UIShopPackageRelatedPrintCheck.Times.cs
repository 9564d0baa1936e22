using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

// Decides when popups and icons are shown, and when they are shown again.
public sealed partial class UIShopPackageRelatedPrintCheck
{
    const string POPUP_UNLOCK_DATE = "Popup_UnlockDate_";
    const string POPUP_FIRST_OPEN_DATE = "Popup_FirstPrintDate_";
    const string POPUP_LAST_OPEN_DATE = "Popup_LastPrintDate_";
    const string ICON_FIRST_OPEN_DATE = $"{Icon}_FirstPrintDate_";
    const string ICON_LAST_OPEN_DATE = $"{Icon}_LastPrintDate_";

    // Apart from the rest of the key, because the content check takes texts that begin like this for names of pictures.
    const string Icon = nameof(Icon);

    // The week of the shop's popups begins this long after Monday, 0:00: on Saturday at 15:00.
    static readonly TimeSpan PopupWeekBegin = new(days: 5, hours: 15, minutes: 0, seconds: 0);

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    /// <summary>
    /// Updates a popup. False if it is over, or its condition isn't met yet. Otherwise <see cref="PackagePrintInfo.isOpen"/> tells
    /// whether it is due.
    /// </summary>
    static bool SetPopupPrintInfo(PackagePrintInfo info)
    {
        var rule = info.unlockData;
        if (!IsMet(rule.popupCode, rule, UNLOCK_VIEW_TYPE.popup))
            return false;
        if (rule.popupRemoveType == UNLOCK_REMOVE_TYPE.Remove && WasBought(info.goods))
            return false;
        info.unlockDateTime = FirstOpenDateSave(POPUP_UNLOCK_DATE, info.shopId);
        if (!HasWaited(rule.popupJumpType, info.unlockDateTime, Now))
            return false;
        info.firstPrintDate = Load(POPUP_FIRST_OPEN_DATE, info.shopId);
        info.lastPrintDate = Load(POPUP_LAST_OPEN_DATE, info.shopId);
        info.isOpen =
            info.lastPrintDate is not { } last
            || IsDueAgain((ShopResetType)rule.popupResetType, last, Now)
                && (!IsByTime(rule.popupCode) || HasPassed((ShopResetType)rule.popupValue, last, Now));
        return !info.isOpen
            || IsPrintTimeCheck(info.firstPrintDate, rule.popupPrintTime > 0 ? rule.popupPrintTime : null);
    }

    /// <summary>
    /// Updates an icon on the main menu. False if it is over, or its condition isn't met yet. Otherwise
    /// <see cref="PackagePrintInfo.isOpen"/> tells whether it is shown.
    /// </summary>
    static bool SetIconPrintInfo(PackagePrintInfo info)
    {
        var rule = info.unlockData;
        if (!IsMet(rule.lobbyCode, rule, UNLOCK_VIEW_TYPE.lobby))
            return false;
        bool isSubscription = info.goods.RewardType == RewardType.Subscribe;
        if (
            rule.lobbyRemoveType == UNLOCK_REMOVE_TYPE.Remove
            && (isSubscription ? WasBought(info.goods) : GoodsPrice.Of(info.goods).IsSoldOut)
        )
            return false;
        info.firstPrintDate = Load(ICON_FIRST_OPEN_DATE, info.shopId);
        info.lastPrintDate = Load(ICON_LAST_OPEN_DATE, info.shopId);
        info.isOpen =
            !IsByTime(rule.lobbyCode)
            || info.lastPrintDate is not { } last
            || IsStillOn((ShopResetType)rule.lobbyValue, last, Now);
        return IsPrintTimeCheck(info.firstPrintDate, rule.lobbyPrintTime != -1 ? rule.lobbyPrintTime : null);
    }

    /// <summary>
    /// Whether a rule has no condition to meet. Its value is the period after which the popup or icon is shown again.
    /// </summary>
    static bool IsByTime(UNLOCK_CONTENS_CODE code) => code == UNLOCK_CONTENS_CODE.TimeLogin;

    static bool IsMet(UNLOCK_CONTENS_CODE code, SHOP_UNLOCK_DATA rule, UNLOCK_VIEW_TYPE view) =>
        IsByTime(code) || code != UNLOCK_CONTENS_CODE.None && Data.ContentsOpen(rule, view);

    static bool WasBought(SHOP_DATA goods) => Account.ShopData.History.ContainsKey($"{goods.Id}");

    /// <summary>
    /// Whether a popup has waited long enough: some appear only on the day or in the week after their condition was met.
    /// </summary>
    internal static bool HasWaited(UNLOCK_JUMP_TYPE wait, DateTime unlocked, DateTime now) =>
        wait switch
        {
            UNLOCK_JUMP_TYPE.day => now.Date > unlocked.Date,
            UNLOCK_JUMP_TYPE.week => HasPassed(ShopResetType.Weekly, unlocked, now),
            _ => true,
        };

    /// <param name="reset">How often the popup is shown; None for once.</param>
    internal static bool IsDueAgain(ShopResetType reset, DateTime last, DateTime now) =>
        reset switch
        {
            ShopResetType.None => false,
            ShopResetType.Weekly => HasPassed(reset, last - PopupWeekBegin, now - PopupWeekBegin),
            // Comes back a day late, on the second. Whoever saw it on the first has seen it for that month.
            ShopResetType.Monthly => HasPassed(reset, last, now.AddDays(-1)),
            _ => HasPassed(reset, last, now),
        };

    /// <summary>Whether a new day, a new week (on Monday) or a new month has begun since the last time.</summary>
    static bool HasPassed(ShopResetType period, DateTime last, DateTime now) =>
        period switch
        {
            ShopResetType.Daily => !Data.IsSameDay(last, now),
            ShopResetType.Weekly => last < Monday(now),
            ShopResetType.Monthly => MonthOf(last) < MonthOf(now),
            _ => true,
        };

    /// <summary>
    /// Whether an icon with a period is shown. One for a day comes back with each new day. One for a week or a month stays until that
    /// ends.
    /// </summary>
    static bool IsStillOn(ShopResetType period, DateTime last, DateTime now) =>
        period is ShopResetType.Weekly or ShopResetType.Monthly
            ? !HasPassed(period, last, now)
            : HasPassed(period, last, now);

    /// <summary>Whether a popup or icon still appears.</summary>
    /// <param name="fistOpenDate">The time when it was first shown; null if it hasn't been.</param>
    /// <param name="printTime">The hours for which it appears from then on; null for ever.</param>
    static bool IsPrintTimeCheck(DateTime? fistOpenDate, int? printTime) =>
        fistOpenDate is null || printTime is null || fistOpenDate.Value.AddHours(printTime.Value) > Now;

    /// <summary>The beginning of the week.</summary>
    static DateTime Monday(DateTime now) => now.Date.AddDays(-(((int)now.DayOfWeek + 6) % 7));

    static int MonthOf(DateTime day) => day.Year * 12 + day.Month;

    /// <summary>A stored date; null if there is none or it can't be read.</summary>
    static DateTime? Load(string format, int shopId) =>
        DateTime.TryParse(
            Preferences.GetString(Key(format, shopId)),
            CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind,
            out var date
        )
            ? date
            : null;

    static DateTime FirstOpenDateSave(string format, int shopId) =>
        Load(format, shopId) ?? LastOpenDateSave(format, shopId);

    static DateTime LastOpenDateSave(string format, int shopId)
    {
        Preferences.Set(Key(format, shopId), Now.ToString("O", CultureInfo.InvariantCulture));
        return Now;
    }

    static string Key(string format, int shopId) => $"{NetworkManager.ins.UserID}_{format}_{shopId}";
}
