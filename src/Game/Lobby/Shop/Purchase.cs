using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The one way to buy goods of the shop, from whichever screen: the limit, what the player has, the question, the request.</summary>
public static class Purchase
{
    /// <param name="count">How many at once.</param>
    /// <param name="ask">Asks the player, and runs what it is given when he agrees; a message box does so otherwise.</param>
    /// <param name="sent">Runs when the player has agreed.</param>
    /// <param name="leave">Runs before the player goes to where he gets what he lacks.</param>
    public static void Ask(
        SHOP_DATA goods,
        int count = 1,
        Action<GoodsPrice, Action>? ask = null,
        Action? sent = null,
        Action? leave = null
    )
    {
        var price = GoodsPrice.Of(goods);
        if (WhyNot(price, count) is { Length: > 0 } why)
            LobbyManager.ins.popup.Show(why, null);
        else if (PriceTag.BalanceOf(price.CoinType) < price.Total(count))
            OfferMore(price.CoinType, leave);
        else if (ask is not null)
            ask(price, Buy);
        else
            LobbyManager.ins.popup.ShowUseMoney(
                QuestionOf(goods),
                price.CoinType,
                price.Total(count),
                Buy,
                "SM_Btn_Purchase"
            );

        void Buy()
        {
            // A new day has begun meanwhile, or the limit is used up: the player hasn't agreed to that.
            if (GoodsPrice.Of(goods) != price)
            {
                Ask(goods, count, ask, sent, leave);
                return;
            }
            Send(goods, count);
            sent?.Invoke();
        }
    }

    /// <summary>Buys what needs no question, such as a present.</summary>
    public static void Send(SHOP_DATA goods, int count = 1) =>
        NetworkManager
            .ins.SendBuyShop($"{goods.Id}", count, goods.Side, GachaTicketType.None)
            ?.OnLost += static () => LobbyManager.ins.Find<UILobbyShop>().OrNull()?.LosePurchase();

    /// <summary>The subscription or membership that the player has of these goods; none when it has ended.</summary>
    public static P_SubscribeData? HeldOf(SHOP_DATA goods)
    {
        var held = NetworkManager.ins.userData.ShopData.SubscribeList.GetValueOrDefault($"{goods.Id}");
        return held?.EndDate > NetworkManager.ins.GetCurrentTime() ? held : null;
    }

    /// <summary>Why goods can't be bought, whatever the player has; empty when they can.</summary>
    public static string WhyNot(GoodsPrice price, int count = 1) =>
        !price.IsForSale ? Text.Strings("SM_Shop_NotForSale")
        : price.Left >= count || price.Left is null ? ""
        : price.Left > 0 ? Utility.Fill(Text.Strings("SM_PurchaseFewLeft"), price.Left)
        : Text.Strings(price.ResetType == ShopResetType.None ? "SM_PurchaseNot" : "SM_PurchaseCountNot");

    /// <summary>The player is short of a currency: to where there is more of it, or a word.</summary>
    /// <param name="leave">Runs before he goes there.</param>
    /// <param name="over">Opens the popup that has asked, when back leads here again.</param>
    public static void OfferMore(RewardType coinType, Action? leave = null, Action? over = null)
    {
        var (text, place, value) = coinType switch
        {
            RewardType.ChallengePoint => ("SM_CPLackChallengeMove", RaderCode.ChallengeMove, "0"),
            RewardType.SocialPoint => ("SM_SPLackFriendMove", RaderCode.FriendMove, "1"),
            RewardType.DataPoint => ("SM_DPLackDTMove", RaderCode.InventoryMove, $"{UILobbyItem.TapeTab}"),
            RewardType.BoostPoint => ("SM_BPLackHangerMove", RaderCode.HangerMove, "0"),
            _ => ("", RaderCode.None, ""),
        };
        var lobby = LobbyManager.ins;
        if (text.Length > 0)
            lobby.popup.ShowSelect(
                Text.Strings(text),
                () =>
                {
                    leave?.Invoke();
                    PLAY_DATA.ins.RaderMove(new(place, value, "", lobby.uiTop.CURRENT_POPUP));
                },
                "SM_Btn_Move"
            );
        else if (coinType is RewardType.Cash or RewardType.CashPurchase)
            lobby.uiCharge.Show(
                coinType,
                () =>
                {
                    leave?.Invoke();
                    lobby.uiTop.NoteWay(over);
                }
            );
        else if (coinType is RewardType.Money or RewardType.MoneyPurchase or RewardType.PlayToken)
        {
            // These are sold in the lobby itself.
            leave?.Invoke();
            lobby.uiCharge.Show(coinType, lobby.uiTop.BackAddBeforeWindow, isShort: true);
        }
        else
            lobby.popup.Show(SYSTEM_UI_STRING.OfError($"SE_Short{coinType}"), null);
    }

    static string QuestionOf(SHOP_DATA goods) => Utility.Fill(Text.Strings("SM_GachaPackagePurchase"), NameOf(goods));

    /// <summary>What goods are called.</summary>
    public static string NameOf(SHOP_DATA goods) =>
        Utility.GetString(goods.StringId, PLAY_DATA.ins.strShop, isName: true);
}
