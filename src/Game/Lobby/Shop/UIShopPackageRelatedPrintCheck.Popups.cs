namespace Vimra.Game;

// Chooses the popups and icons that are shown next.
public sealed partial class UIShopPackageRelatedPrintCheck
{
    /// <summary>Shows the next popup that is due on a screen. False if there is none.</summary>
    /// <param name="closed">Called when the player has closed the popup without going on to buy.</param>
    public bool ShowPopup(UNLOCK_CONTENTS content, Action? closed = null)
    {
        if (Service<ILobbyTutorials>.Found is { IsTutorial: true })
            return false;
        // New popups can become due every hour.
        if (evaluated != ThisHour)
            SetAllInfo();
        var due = dicPopupPrint
            .Values.Where(it => it.isOpen && it.unlockData.popupPrint == content)
            .OrderBy(static it => it.unlockData.popupOrder)
            .ThenBy(static it => it.shopId)
            .ToList();
        // Only the highest level pack is shown. The lower ones are noted as shown.
        var packs = due.FindAll(static it => it.goods.RewardType == RewardType.LevelPackData);
        foreach (var lower in packs.OrderByDescending(static it => it.goods.RecordId).Skip(1))
        {
            NoteShown(lower);
            due.Remove(lower);
        }
        if (due.Count == 0)
            return false;
        NoteShown(due[0]);
        Open(due[0].goods, closed);
        return true;
    }

    /// <summary>
    /// The packages with an icon on the main menu: first those that were never shown, then those that weren't shown for the
    /// longest time.
    /// </summary>
    public IEnumerable<PackagePrintInfo> Icons =>
        dicIconPrint
            .Values.Where(static it => it.isOpen && it.goods.RewardType != RewardType.LevelPackData)
            .OrderBy(static it => it.lastPrintDate ?? DateTime.MinValue);

    /// <summary>
    /// The icon for the level pack to open first, or else for the last one; null if all rewards have been collected.
    /// </summary>
    public PackagePrintInfo? LevelPack
    {
        get
        {
            var packs = dicIconPrint.Values.Where(IsOfLevelPack).ToList();
            var first = UILevelPackCheck.Current;
            return packs.Find(it => it.goods == first) ?? packs.LastOrDefault();
        }
    }

    /// <summary>Notes that an icon is on the main menu.</summary>
    public static void NoteIcon(PackagePrintInfo icon)
    {
        // The menu refreshes its icons often, but only the first time is stored.
        if (icon.isSeen)
            return;
        icon.isSeen = true;
        icon.firstPrintDate = FirstOpenDateSave(ICON_FIRST_OPEN_DATE, icon.shopId);
        LastOpenDateSave(ICON_LAST_OPEN_DATE, icon.shopId);
    }

    static bool IsOfLevelPack(PackagePrintInfo it) =>
        it.goods.RewardType == RewardType.LevelPackData && !UILevelPackCheck.IsGetAllRewarded(it.goods.RecordId);

    static void NoteShown(PackagePrintInfo popup)
    {
        popup.isOpen = false;
        popup.firstPrintDate = FirstOpenDateSave(POPUP_FIRST_OPEN_DATE, popup.shopId);
        popup.lastPrintDate = LastOpenDateSave(POPUP_LAST_OPEN_DATE, popup.shopId);
    }

    static void Open(SHOP_DATA goods, Action? closed)
    {
        if (goods.RewardType is RewardType.LevelPackData or RewardType.MemberShip)
            GoodsPopups.Open(goods, closed);
        else
            Service<UILobbyShopPackageInformPopup>.Found!.Show(goods, closed);
    }
}
