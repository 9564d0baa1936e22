using static Vimra.Game.UNLOCK_VIEW_TYPE;

namespace Vimra.Game;

/// <summary>
/// Decides which goods the shop lists and in what order, and which ones have a popup of their own or an icon on the main menu.
/// The rules are in the table of the shop's unlocks. The dates on which the player has seen them are stored on this device.
/// </summary>
public sealed partial class UIShopPackageRelatedPrintCheck
{
    /// <summary>The goods of each tab in their order, by the tab's id.</summary>
    public readonly Dictionary<int, List<SHOP_DATA>> dicShopPrint = [];
    public readonly OrderedDictionary<int, PackagePrintInfo> dicPopupPrint = [];
    public readonly OrderedDictionary<int, PackagePrintInfo> dicIconPrint = [];

    /// <summary>Updates all lists. Called when the lobby opens, and after everything that can unlock or sell out goods.</summary>
    public void SetAllInfo()
    {
        evaluated = ThisHour;
        dicShopPrint.Clear();
        dicPopupPrint.Clear();
        dicIconPrint.Clear();
        foreach (var goods in Data.dataShop.dic.Values)
            if (!IsOfTutorial(goods))
                SetPrint(goods);
        foreach (int tab in dicShopPrint.Keys.ToList())
            dicShopPrint[tab] = SortShopPrint(tab);
    }

    /// <summary>The goods that a tab lists now; an empty list if there are none.</summary>
    public IReadOnlyList<SHOP_DATA> GoodsOf(int tab) => dicShopPrint.GetValueOrDefault(tab) ?? [];

    /// <summary>The hour in which the lists were last updated.</summary>
    DateTime evaluated;

    static DateTime ThisHour => Now.Date.AddHours(Now.Hour);
    static PLAY_DATA Data => PLAY_DATA.ins;
    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>Whether these are the free goods of the guide, which the shop never lists.</summary>
    static bool IsOfTutorial(SHOP_DATA goods) =>
        goods.TabId == ShopTabType.LuckyBox && goods.Id == UILuckyBoxTicketCheck.FreeCase;

    void SetPrint(SHOP_DATA data)
    {
        if (SetShopPrintInfo(data))
            dicShopPrint.GetOrAdd(data.TabId).Add(data);
        if (!Data.dataShopUnlock.dic.TryGetValue(data.UnlockId, out var rule))
            return;
        var popup = new PackagePrintInfo(data, rule);
        if (SetPopupPrintInfo(popup))
            dicPopupPrint[data.Id] = popup;
        var icon = new PackagePrintInfo(data, rule);
        if (SetIconPrintInfo(icon))
            dicIconPrint[data.Id] = icon;
    }

    /// <summary>Whether the shop lists the goods.</summary>
    static bool SetShopPrintInfo(SHOP_DATA shopData)
    {
        if (shopData.IsSell == 0 || shopData.IsLimit && !Data.pickUpEvent.IsPickUp(shopData.Id))
            return false;
        if (shopData.RewardType == RewardType.LevelPackData && !UILevelPackCheck.IsReached(shopData))
            return false;
        return !Data.dataShopUnlock.dic.TryGetValue(shopData.UnlockId, out var rule)
            || (rule.isShopView || Data.ContentsOpen(rule, shop))
                && (rule.shopRemoveType != UNLOCK_REMOVE_TYPE.Remove || !GoodsPrice.Of(shopData).IsSoldOut);
    }

    List<SHOP_DATA> SortShopPrint(int tab)
    {
        // The guide points at its case, so that one comes first.
        int taught = Service<IPractice>.Found is { m_IsTutorial: true } ? UILuckyBoxTicketCheck.TaughtCase : 0;
        var openFirst = dicShopPrint[tab]
            .OrderByDescending(it => it.Id == taught)
            .ThenByDescending(static it => Data.ContentsOpen(it.UnlockId, shop));
        var sorted =
            tab == ShopTabType.LuckyBox
                ? openFirst
                    .ThenByDescending(static it => it.IsLimit)
                    .ThenBy(static it => it.GachaTypes.FirstOrDefault())
                : openFirst.ThenBy(IsKeptSoldOut);
        return [.. sorted.ThenBy(static it => it.Order).ThenBy(static it => it.Id)];
    }

    static bool IsKeptSoldOut(SHOP_DATA goods) =>
        Data.dataShopUnlock.dic.TryGetValue(goods.UnlockId, out var rule)
        && rule.shopRemoveType == UNLOCK_REMOVE_TYPE.notRemove
        && GoodsPrice.Of(goods).IsSoldOut;
}

public partial class PLAY_DATA
{
    public readonly UIShopPackageRelatedPrintCheck shopPackageRelatedPrintCheck = new();
}
