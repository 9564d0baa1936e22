using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Goods of each kind have a popup of their own that tells all about them before they are bought.</summary>
public static class GoodsPopups
{
    /// <param name="closed">Runs when the player closes it without buying.</param>
    public static void Open(SHOP_DATA goods, Action? closed = null)
    {
        switch (goods.RewardType)
        {
            case RewardType.LevelPackData:
                Partner<UILobbyShopLevelPackPopup>.Found!.Show(goods, closed);
                break;
            case RewardType.MemberShip when Purchase.HeldOf(goods) is not null:
                LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyMemberShip>()!.Show(goods));
                break;
            case RewardType.MemberShip:
                Partner<UIMemberShipPopup>.Found!.Show(goods, closed);
                break;
            case RewardType.Subscribe:
                Partner<UILobbyShopSubscribeInfoPopup>.Found!.Show(goods, closed);
                break;
            default:
                if (goods.TabId == ShopTabType.Crystal)
                    Partner<UILobbyShopConfirmPopup>.Found!.Show(goods, closed);
                else
                    Partner<UILobbyShopPackagePopup>.Found!.Show(goods, closed);
                break;
        }
    }

    /// <summary>What is in goods: of a package everything, else the thing itself.</summary>
    public static IReadOnlyList<P_RewardData> ContentsOf(SHOP_DATA goods) =>
        goods.RewardType == RewardType.Item && UIBoxList.ContentsOf(goods.RecordId) is { Count: > 0 } things
            ? things
            : [P_RewardData.Of(goods.RewardType, goods.RecordId, goods.Stack)];
}
