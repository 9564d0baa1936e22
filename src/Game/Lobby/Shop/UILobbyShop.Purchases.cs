/*
 * Picks how a finished purchase is presented, and which popup the lobby shows next. ShowPurchase
 * takes the first branch that fits the tab, the delivery and the reward type, and passes next on
 * to the popup chosen, or calls it at once where there is nothing to show. Memberships and
 * subscription days share ShowRewards, which fills the common reward popup.
 */
using Vimra.Engine;

namespace Vimra.Game;

// Shows the rewards of a purchase, and the popups with offers on the main menu.
public sealed partial class UILobbyShop : IShopCounter, ILobbyNews
{
    const int PurchaseSound = 90019;

    public int Order => 0;
    public bool IsEvent => false;

    public void ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply, Action? next)
    {
        // Scrolls the open tab's list back to its start, except after buying a case, which leaves
        // the list in place.
        if (goods.TabId != ShopTabType.LuckyBox)
            ScrollToTop();
        // The order matters: goods that come by mail can be of any kind.
        if (goods.TabId == ShopTabType.LuckyBox && goods.RewardType == RewardType.RewardData)
            Service<UILobbyLuckyBoxResult>.Found!.ShowPurchase(goods, reply, next);
        else if (goods.IsByMail)
            ShowMailed(goods, next);
        else if (goods.RewardType == RewardType.LevelPackData)
            next?.Invoke();
        else if (goods.RewardType == RewardType.Subscribe)
            NetworkManager.ins.SendMailList(() => ShowFirstDay(goods, next), next);
        else if (goods.RewardType == RewardType.MemberShip)
            ShowMembership(goods, reply.RewardedList, next);
        else if (goods.RewardType is RewardType.Cash or RewardType.CashPurchase)
            Service<UILobbyShopCrystalGetPopup>.Found!.Show(
                reply.RewardedList,
                PLAY_DATA.ins.dataShopImageData.GetImageSName(goods.ImageId),
                PLAY_DATA.ins.dataShop.IsCrystalFreeData(goods.Id),
                next
            );
        else if (goods.TabId == ShopTabType.Package)
        {
            NetworkManager.ins.ShowRewardData(reply.RewardedList);
            // The popup gets next as its callback, so the following step waits for the player. A
            // null next replaces any callback set earlier.
            LobbyManager.ins.uiRewardPopup.fncOK = next;
        }
        else
            next?.Invoke();
    }

    /// <summary>
    /// The subscription rewards are tried only if no offer was shown. CheckSubscribeReward returns
    /// false without calling closed when it shows nothing.
    /// </summary>
    public bool ShowNext(Action closed) =>
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.ShowPopup(UNLOCK_CONTENTS.Lobby, closed)
        || CheckSubscribeReward(closed);

    /// <summary>
    /// The contents are read from the goods and not from the server's reply, as the rewards
    /// themselves arrive by mail.
    /// </summary>
    static void ShowMailed(SHOP_DATA goods, Action? follow)
    {
        SoundManager.Instance.UIPlaySound(PurchaseSound);
        Service<UIShopPackageRewardPopup>.Found!.SetItems(
            GoodsPopups.ContentsOf(goods),
            Utility.Fill(Text.Strings("SM_GachaPackageGet"), Purchase.NameOf(goods)),
            Text.Strings("SM_GachaPackageMailGet"),
            follow
        );
    }

    /// <summary>Shows the first reward of a new membership, then its screen with the rewards of each day.</summary>
    static void ShowMembership(SHOP_DATA goods, List<P_RewardedData> rewards, Action? next)
    {
        ShowRewards(rewards, Text.Strings("SM_MemberShip_Purchase"), Text.Strings("SM_MemberShip_QuestReward"));
        LobbyManager.ins.uiRewardPopup.fncOK = () => GoodsPopups.Open(goods, next);
    }

    /// <summary>
    /// Leaves fncOK untouched, so callers such as ShowMembership and ShowDay must set it themselves
    /// afterwards.
    /// </summary>
    static void ShowRewards(IEnumerable<P_RewardData> rewards, string title, string desc)
    {
        var popup = LobbyManager.ins.uiRewardPopup;
        // Rewards that already are P_RewardedData pass through as they are; others are copied with
        // only their type, id and amount.
        popup.SetItems([
            .. rewards.Select(static it =>
                it as P_RewardedData
                ?? new P_RewardedData
                {
                    Type = it.Type,
                    RecordID = it.RecordID,
                    Stack = it.Stack,
                }
            ),
        ]);
        popup.m_Title.Value = title;
        popup.m_Desc.Value = desc;
    }
}
