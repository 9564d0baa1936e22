using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How a store with a few goods deals with the player: the supplies, and the guild's shop.</summary>
public static class SuppliesDeal
{
    /// <summary>Asks before a good is bought. Who has too little is led to more.</summary>
    /// <returns>Whether the player has been asked.</returns>
    public static bool AskToBuy(P_SuppliesData goods, Action buy)
    {
        var price = GoodsPrice.Of(goods);
        if (!IsFree(goods) && PriceTag.BalanceOf(price.CoinType) < price.Cost)
        {
            Purchase.OfferMore(price.CoinType);
            return false;
        }
        LobbyManager.ins.uiViewPopup.Show(price.CoinType, IsFree(goods) ? 0 : price.Cost, goods.RewardData!, buy);
        return true;
    }

    /// <summary>Says of the rewards on screen that they were bought. After them the good is gone from its place.</summary>
    public static void TellBought(P_SuppliesData goods, UILobbySuppliesItem cell)
    {
        var popup = LobbyManager.ins.uiRewardPopup;
        popup.m_Title.Value = Text.Strings(IsFree(goods) ? "SM_ShopFreeRewardPop_Title" : "SM_ShopRewardPop_Title");
        popup.fncOK = cell.SoldOut;
    }

    /// <summary>Asks before the store deals anew, which a day allows only so many times.</summary>
    /// <param name="done">How often it has done so today.</param>
    /// <param name="here">Notes the way back, for players who go for more money.</param>
    public static void AskToDealAnew(CHARGE_DATA charge, int done, Action deal, Action here)
    {
        if (done >= charge.ChargeLimitCount)
            LobbyManager.ins.popup.Show(Text.Strings("SM_DailyInitializationNot"), null);
        else
            LobbyManager.ins.uiRefreshPopup.Show(
                Text.Strings("SM_Initialization_Supply"),
                Text.Strings("SM_Initialization_Count"),
                charge.ChargeLimitCount - done,
                charge.CoinType,
                charge.PriceAfter(done),
                () => LobbyManager.ins.uiCharge.Charge(charge, done + 1, deal, here)
            );
    }

    static bool IsFree(P_SuppliesData goods) => goods.CoinType == RewardType.Max;
}
