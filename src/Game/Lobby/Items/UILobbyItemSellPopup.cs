using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks how many of an item to sell, and shows the price. Data tapes are exchanged for points in the same way, and purses opened.
/// </summary>
[SceneSingleton]
public sealed class UILobbyItemSellPopup : UIPopupBase
{
    public Text txtSellTitle;

    /// <summary>The item's name; for data tapes that of the ship, with its pilot before it.</summary>
    public Text txtDescription;
    public Text txtDTPilotName;

    /// <summary>Stands over the price.</summary>
    public Text txtSellDescription;
    public UILobbyItemIcon itemIcon;
    public Image imgSellCoinType;
    public Text txtSellPrice;
    public CountStepper count;

    /// <summary>The number of items that are left.</summary>
    public Text txtKeep;
    public ButtonObject btn_OK;

    public void Show(ITEM_DATA item)
    {
        itemData = item;
        selectedItmeCurStack = Utility.GetItemCount(item.id);
        if (selectedItmeCurStack < 1)
            return;
        var ship = IsDTPoint ? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(item.Value) : null;
        var (question, total, button) = IsDTPoint
            ? ("SM_DataTapeChangeQ", "SM_DataTapeChangeCost", "SM_DataTapeChange")
            : ("SM_ItemSellQ", "SM_ItemSellTotalCost", "SM_ItemSellBtn");
        txtSellTitle.Value = Text.Strings(question);
        txtSellDescription.Value = Text.Strings(total);
        txtDescription.Value = ship is null ? UILobbyItemIcon.NameOf(RewardType.Item, $"{item.id}") : ship.ShipName;
        txtDTPilotName.SetActive(ship is not null);
        txtDTPilotName.Value = ship?.PilotName ?? "";
        btn_OK.txt!.Value = ITEM_DATA_LIST.IsPurse(item.MainType, item.SubType)
            ? PLAY_DATA.ins.setUI.GetUIString(OpenPurse)
            : Text.Strings(button);
        itemIcon.SetItemID(item.id, selectedItmeCurStack);
        imgSellCoinType.Sprite = UIModelThumbs.Current?.GetSpriteItem(item.Sell_CoinType);
        count.SetRange(1, sellMaxCount, 1);
        Refresh();
        Show();
    }

    public void ClickItemSell_Sell()
    {
        // Full credits have a message about sales. That of other currencies is the one for purchases.
        if (
            itemData.Sell_CoinType == RewardType.Money
                ? UILobbyMaxValue.CheckMaxMoneySell(0)
                : UILobbyMaxValue.CheckMaxCharge(itemData.Sell_CoinType)
        )
            NetworkManager.ins.SendItemSell(new Dictionary<string, int> { [$"{itemData.id}"] = count.Count }, Hide);
    }

    protected override void OnCreated() => count.Change.Add(_ => Refresh());

    // The id of the text for the button that opens purses.
    const int OpenPurse = 5701;

    ITEM_DATA itemData;

    /// <summary>The number of such items in all stacks.</summary>
    int selectedItmeCurStack;

    bool IsDTPoint => ITEM_DATA_LIST.IsDataTape(itemData.MainType, itemData.SubType);

    /// <summary>
    /// The most items that can be sold before the player reaches the limit of the currency. The last one may exceed it.
    /// </summary>
    int sellMaxCount
    {
        get
        {
            // Without a limit this is long.MaxValue, so nothing may be added to it.
            long room = Math.Max(0, UILobbyMaxValue.RoomFor(itemData.Sell_CoinType));
            long price = Math.Max(1, itemData.Sell_Price);
            long most = room / price;
            if (room % price > 0)
                most++;
            return (int)Math.Clamp(most, 1, selectedItmeCurStack);
        }
    }

    void Refresh()
    {
        txtSellPrice.Value = $"{(long)count.Count * itemData.Sell_Price:#,0}";
        txtKeep.Value = $"{selectedItmeCurStack - count.Count:#,0}";
    }
}
