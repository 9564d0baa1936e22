using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before chosen items are sold. Shows the sum for each currency.</summary>
[SceneSingleton]
public sealed class UILobbyItemSellConfirmPopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtDesc;
    public UILabel[] txtArrPrice = [];
    public ButtonObject btnConfirm;

    /// <summary>Asks before whole stacks are sold. Does nothing if there are none.</summary>
    public void Show(IReadOnlyCollection<P_ItemData> items)
    {
        var counts = new OrderedDictionary<string, int>();
        foreach (var it in items)
            counts[it.RecordID] = counts.GetValueOrDefault(it.RecordID) + it.Stack;
        Show(
            "SM_InventoryItemSellAll",
            desc: "",
            "SM_ItemSellBtn",
            [.. items.Select(static it => ItemOf(it).Sell_CoinType).Distinct().Select(it => (it, Worth(items, it)))],
            () => NetworkManager.ins.SendItemSell(counts, Hide)
        );
    }

    /// <summary>Asks before boost cards are sold. The dictionary has the points of each card by its own id.</summary>
    /// <param name="sell">Called when the player agrees.</param>
    public void Show(IReadOnlyDictionary<string, int> cards, Action sell) =>
        Show(
            "SM_BoostCard_Sell",
            "SM_BoostCard_SellDesc",
            "SM_BoostCard_Sell",
            cards.Count == 0 ? [] : [(RewardType.BoostPoint, cards.Values.Sum(static it => (long)it))],
            sell
        );

    public void ClickConfirm() => confirmed?.Invoke();

    /// <summary>The sum that items bring in one currency.</summary>
    public static long Worth(IEnumerable<P_ItemData> items, RewardType coinType) =>
        items.Sum(it => ItemOf(it).Sell_CoinType == coinType ? (long)ItemOf(it).Sell_Price * it.Stack : 0);

    Action? confirmed;

    static ITEM_DATA ItemOf(P_ItemData it) => PLAY_DATA.ins.dataItem.dic[Utility.ToId(it.RecordID)];

    /// <param name="desc">The key of the sentence below the title; empty for none.</param>
    /// <param name="verb">The key of the button's text.</param>
    /// <param name="totals">The sum for each currency. If there is none, the popup stays closed.</param>
    void Show(string title, string desc, string verb, (RewardType Type, long Sum)[] totals, Action sell)
    {
        if (totals.Length == 0)
            return;
        confirmed = sell;
        txtTitle.Value = Text.Strings(title);
        btnConfirm.txt!.Value = Text.Strings(verb);
        txtDesc.Value = desc.Length == 0 ? "" : Text.Strings(desc);
        txtArrPrice.ShowEach(
            totals,
            static (place, total) =>
            {
                place.txt.Value = $"{total.Sum:#,0}";
                place.img.Sprite = UIModelThumbs.Current?.GetSpriteItem(total.Type);
            }
        );
        Show();
    }
}
