namespace Vimra.Game;

/// <summary>Shows what comes up by itself, one after the other.</summary>
public sealed partial class UIShopPackageRelatedPrintCheck
{
    /// <summary>Shows what is due on a screen. False when there is nothing.</summary>
    /// <param name="closed">Runs when the player has closed it, and not when he goes on to buy.</param>
    public bool ShowPopup(UNLOCK_CONTENTS content, Action? closed = null)
    {
        if (Partner<ILobbyTutorials>.Found is { IsTutorial: true })
            return false;
        // Each hour can bring new ones.
        if (evaluated != ThisHour)
            SetAllInfo();
        var due = dicPopupPrint
            .Values.Where(it => it.isOpen && it.unlockData.popupPrint == content)
            .OrderBy(static it => it.unlockData.popupOrder)
            .ThenBy(static it => it.shopId)
            .ToList();
        // Of several level packs the last one counts; the others have had their turn.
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

    /// <summary>The signs of the main menu: those that were never shown come first, then the ones not seen for the longest time.</summary>
    public IEnumerable<PackagePrintInfo> Icons =>
        dicIconPrint
            .Values.Where(static it => it.isOpen && it.goods.RewardType != RewardType.LevelPackData)
            .OrderBy(static it => it.lastPrintDate ?? DateTime.MinValue);

    /// <summary>The sign of the level pack to open first, else of the last one; none when all has been collected.</summary>
    public PackagePrintInfo? LevelPack
    {
        get
        {
            var (packs, first) = (dicIconPrint.Values.Where(IsOfLevelPack).ToList(), UILevelPackCheck.Current);
            return packs.Find(it => it.goods == first) ?? packs.LastOrDefault();
        }
    }

    /// <summary>A sign is on the main menu.</summary>
    public static void NoteIcon(PackagePrintInfo icon)
    {
        // The menu looks at its signs all the time.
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
            Partner<UILobbyShopPackageInformPopup>.Found!.Show(goods, closed);
    }
}
