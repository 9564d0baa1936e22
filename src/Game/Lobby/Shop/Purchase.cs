using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Buys goods of the shop, for all screens. Checks the limit and the player's money, asks the player, and sends the request.
/// </summary>
public static class Purchase
{
    /// <param name="count">How many are bought at once.</param>
    /// <param name="question">What the player is asked; null for the usual question.</param>
    /// <param name="sent">Called when the request has been sent.</param>
    /// <param name="next">Called when the player has seen the goods, or if the purchase fails.</param>
    /// <param name="offerMore">Offers more of a currency that the player lacks; null for the shop's usual offer.</param>
    public static void Ask(
        SHOP_DATA goods,
        int count = 1,
        string? question = null,
        Action? sent = null,
        Action? next = null,
        Action<RewardType>? offerMore = null
    )
    {
        var price = GoodsPrice.Of(goods);
        if (WhyNot(price, count) is { Length: > 0 } why)
            LobbyManager.ins.popup.Show(why);
        else if (PriceTag.BalanceOf(price.CoinType) < price.Total(count))
            (offerMore ?? OfferMoreInShop)(price.CoinType);
        else
            LobbyManager.ins.popup.ShowUseMoney(question ?? QuestionOf(goods), price.CoinType, price.Total(count), Buy);

        void Buy()
        {
            // The price has changed since the player agreed, for example with a new day, so ask again.
            if (GoodsPrice.Of(goods) != price)
            {
                Ask(goods, count, question, sent, next, offerMore);
                return;
            }
            Send(goods, count, next);
            sent?.Invoke();
        }
    }

    /// <summary>Buys without a question, for example a present.</summary>
    public static void Send(SHOP_DATA goods, int count = 1, Action? next = null) =>
        NetworkManager.ins.SendBuyShop($"{goods.Id}", count, goods.Side, GachaTicketType.None, next);

    /// <summary>The player's running subscription or membership for these goods; null if there is none or it has ended.</summary>
    public static P_SubscribeData? HeldOf(SHOP_DATA goods)
    {
        var held = NetworkManager.ins.userData.ShopData.SubscribeList.GetValueOrDefault($"{goods.Id}");
        return held?.EndDate > NetworkManager.ins.GetCurrentTime() ? held : null;
    }

    /// <summary>Why goods can't be bought, apart from the player's money; empty if they can.</summary>
    public static string WhyNot(GoodsPrice price, int count = 1) =>
        !price.IsForSale ? Text.Strings("SM_Shop_NotForSale")
        : price.Left >= count || price.Left is null ? ""
        : price.Left > 0 ? Utility.Fill(Text.Strings("SM_PurchaseFewLeft"), price.Left)
        : Text.Strings(price.ResetType == ShopResetType.None ? "SM_PurchaseNot" : "SM_PurchaseCountNot");

    /// <summary>Tells the player that a currency is missing, and offers the way to get more.</summary>
    /// <param name="leave">Called before the player goes there.</param>
    public static void OfferMore(RewardType coinType, Action? leave = null)
    {
        var lobby = LobbyManager.ins;
        switch (coinType)
        {
            case RewardType.ChallengePoint when !PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Challenge):
                lobby.popup.ShowSelectNone(
                    Text.Strings("SM_CPLackChallengeMove"),
                    static () => Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.Challenge),
                    "SM_Btn_Move"
                );
                break;
            case RewardType.ChallengePoint:
                OfferWay("SM_CPLackChallengeMove", RaderCode.ChallengeMove, "0");
                break;
            case RewardType.SocialPoint:
                OfferWay("SM_SPLackFriendMove", RaderCode.FriendMove, "1");
                break;
            case RewardType.DataPoint:
                OfferWay("SM_DPLackDTMove", RaderCode.InventoryMove, $"{UILobbyItem.TapeTab}");
                break;
            case RewardType.BoostPoint:
                OfferWay("SM_BPLackHangerMove", RaderCode.HangerMove, "0");
                break;
            case RewardType.Cash or RewardType.CashPurchase:
                OfferCrystals(leave);
                break;
            case RewardType.Money or RewardType.MoneyPurchase or RewardType.PlayToken:
                // These can be bought in a popup of the lobby, which leads to the shop only without the crystals for it.
                lobby.uiCharge.Show(
                    coinType,
                    () =>
                    {
                        leave?.Invoke();
                        lobby.uiTop.BackAddBeforeWindow();
                    },
                    isShort: true
                );
                break;
            case RewardType.GuildPoint:
                lobby.popup.Show(Text.Strings("SM_GuildShop_GpLack"));
                break;
            default:
                lobby.popup.Show(SYSTEM_UI_STRING.OfError($"SE_Short{coinType}"));
                break;
        }

        // The page is written as in the table of shortcuts.
        void OfferWay(string question, RaderCode place, string page) =>
            lobby.popup.ShowSelect(
                Text.Strings(question),
                () =>
                {
                    leave?.Invoke();
                    PLAY_DATA.ins.RaderMove(new(place, page, "", lobby.uiTop.CURRENT_POPUP));
                },
                "SM_Btn_Move"
            );
    }

    /// <summary>Tells the player that crystals are missing, and offers the way to the shop.</summary>
    /// <param name="leave">Called before the player goes there.</param>
    /// <param name="reopen">Opens a popup over the present window again when the player comes back.</param>
    public static void OfferCrystals(Action? leave = null, Action? reopen = null)
    {
        var lobby = LobbyManager.ins;
        lobby.uiCharge.Show(
            RewardType.Cash,
            () =>
            {
                leave?.Invoke();
                // The shop itself only changes its tab.
                if (lobby.uiTop.CURRENT_POPUP != BeforWindow.WindowsName.Lobby_Shop)
                    lobby.uiTop.NoteWay(reopen);
            }
        );
    }

    /// <summary>Writes the words of a purchase, or of a present, above what the player has got.</summary>
    public static void WriteThanks(Text title, Text desc, bool isFree)
    {
        title.Value = Text.Strings(isFree ? "SM_ShopFreeRewardPop_Title" : "SM_ShopRewardPop_Title");
        desc.Value = Text.Strings(isFree ? "SM_ShopFreeRewardPop_Text" : "SM_ShopRewardPop_Text");
    }

    // Crystals also buy credits, so the shop leads to its crystals for both.
    static void OfferMoreInShop(RewardType coinType) =>
        OfferMore(coinType == RewardType.Money ? RewardType.Cash : coinType);

    static string QuestionOf(SHOP_DATA goods) => Utility.Fill(Text.Strings("SM_GachaPackagePurchase"), NameOf(goods));

    /// <summary>The name of goods.</summary>
    public static string NameOf(SHOP_DATA goods) =>
        Utility.GetString(goods.StringId, PLAY_DATA.ins.strShop, isName: true);

    /// <summary>What ten cases at once contain for certain, as text; empty for other goods.</summary>
    public static string PromiseOfTen(SHOP_DATA goods) =>
        // Unlike the name, it stands in the row with the id of the goods.
        PLAY_DATA.ins.strShop.dic.GetValueOrDefault(goods.Id)?.Value2
        ?? "";
}
