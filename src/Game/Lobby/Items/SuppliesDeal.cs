using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The purchases in stores with a few changing goods: the supplies and the guild's shop.</summary>
public static class SuppliesDeal
{
    /// <summary>Asks before a purchase. If the player has too little money, offers more of it instead.</summary>
    /// <returns>Whether the player has been asked.</returns>
    public static bool AskToBuy(P_SuppliesData goods, Action buy)
    {
        var price = GoodsPrice.Of(goods);
        if (!goods.IsFree && PriceTag.BalanceOf(price.CoinType) < price.Cost)
        {
            Purchase.OfferMore(price.CoinType);
            return false;
        }
        LobbyManager.ins.uiViewPopup.Show(price.CoinType, goods.IsFree ? 0 : price.Cost, goods.RewardData!, buy);
        return true;
    }

    /// <summary>Gives the popup of rewards the words of a purchase. When it closes, the goods are marked as sold.</summary>
    public static void TellBought(P_SuppliesData goods, UILobbySuppliesItem cell)
    {
        var popup = LobbyManager.ins.uiRewardPopup;
        Purchase.WriteThanks(popup.m_Title, popup.m_Desc, goods.IsFree);
        popup.fncOK = cell.SoldOut;
    }

    /// <summary>
    /// Shows the price of new goods on the button that brings them. It looks closed once the day's last ones have come.
    /// </summary>
    /// <param name="renewals">How often the store has been renewed today.</param>
    public static void ShowRenewal(ButtonObject button, CHARGE_DATA charge, int renewals)
    {
        button.Get<PriceTag>()!.SetData(charge.CoinType, charge.PriceAfter(renewals));
        button.Get<ButtonLook>()!.IsClosed = renewals >= charge.ChargeLimitCount;
    }

    /// <summary>Asks before the store gets new goods, which is possible only a few times a day.</summary>
    /// <param name="renewals">How often the store has been renewed today.</param>
    /// <param name="renew">Requests the new goods.</param>
    /// <param name="addWayBack">Called before the player leaves the store to get more money.</param>
    public static void AskToRenew(CHARGE_DATA charge, int renewals, Action renew, Action addWayBack)
    {
        if (renewals >= charge.ChargeLimitCount)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_DailyInitializationNot"));
            return;
        }
        var popup = LobbyManager.ins.uiRefreshPopup;
        popup.Show(
            Text.Strings("SM_Initialization_Supply"),
            Text.Strings("SM_Initialization_Count"),
            charge.ChargeLimitCount - renewals,
            charge.CoinType,
            charge.PriceAfter(renewals),
            () => LobbyManager.ins.uiCharge.Charge(charge, chargeIdx: renewals + 1, renew, addWayBack)
        );
        popup.RenewOnNewDay();
    }
}
