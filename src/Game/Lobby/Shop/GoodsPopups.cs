using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Opens the popup that describes goods before they are bought. Each kind of goods has its own.</summary>
public static class GoodsPopups
{
    /// <param name="closed">
    /// Called when the player closes the popup without buying, or if it can't open. The back key doesn't call it for level packs.
    /// </param>
    public static void Open(SHOP_DATA goods, Action? closed = null)
    {
        if (!IsWhole(goods))
        {
            Log.Error($"The tables lack what is in the goods {goods.Id}.");
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(nameof(Result.SE_DataMismatchShop)));
            closed?.Invoke();
            return;
        }
        switch (goods.RewardType)
        {
            case RewardType.LevelPackData:
                Service<UILobbyShopLevelPackPopup>.Found!.Show(goods, closed);
                break;
            case RewardType.MemberShip when Purchase.HeldOf(goods) is not null:
                LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyMemberShip>()!.Show(goods));
                break;
            case RewardType.MemberShip:
                Service<UIMemberShipPopup>.Found!.Show(goods, closed);
                break;
            case RewardType.Subscribe:
                Service<UILobbyShopSubscribeInfoPopup>.Found!.Show(goods, closed);
                break;
            default:
                if (goods.TabId == ShopTabType.Crystal)
                    Service<UILobbyShopConfirmPopup>.Found!.Show(goods, closed);
                else
                    Service<UILobbyShopPackagePopup>.Found!.Show(goods, closed);
                break;
        }
    }

    /// <summary>Whether the tables have everything that the popup must show. Otherwise the goods can't be bought.</summary>
    static bool IsWhole(SHOP_DATA goods)
    {
        var data = PLAY_DATA.ins;
        return goods.RewardType switch
        {
            RewardType.LevelPackData => data.dataLevelPack.dicGroup.ContainsKey(goods.RecordId),
            RewardType.MemberShip => data.dataMemberShipPack.dic.ContainsKey(goods.RecordId),
            RewardType.Subscribe => data.dataSubscribe.groupDic.ContainsKey(goods.RecordId),
            RewardType.Item => data.dataItem.dic.ContainsKey(goods.RecordId),
            _ => true,
        };
    }

    /// <summary>The contents of a package, or the item itself for other goods.</summary>
    public static IReadOnlyList<P_RewardData> ContentsOf(SHOP_DATA goods) =>
        ContentsOf(P_RewardData.Of(goods.RewardType, goods.RecordId, goods.Stack));

    public static IReadOnlyList<P_RewardData> ContentsOf(P_RewardData thing) =>
        thing.Type == RewardType.Item && BoxContents.Of(Utility.ToId(thing.RecordID)) is { Count: > 0 } things
            ? things
            : [thing];
}
