/*
 * Turns a chosen number of one item into fuel. Show stores the item and the player's stock of it,
 * Refresh works out the texts from these, the stepper and the current fuel, and ClickUse sends the
 * request.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup to turn canisters into fuel. Shows the fuel before and after.</summary>
[SceneSingleton]
public sealed class UILobbyFuelExchangePopup : UIPopupBase
{
    public Text txtDescription;
    public UILobbyItemIcon itemIcon;
    public Text txtPreFuel;
    public Text txtAftFuel;
    public CountStepper count;

    /// <summary>The number of canisters that are left.</summary>
    public Text txtKeep;
    public ButtonObject btnUse;

    public void Show(ITEM_DATA item)
    {
        itemData = item;
        itemFullCount = Utility.GetItemCount(item.id);
        // With no stock the popup stays closed, as the range below starts at 1.
        if (itemFullCount < 1)
            return;
        itemIcon.SetItemID(item.id, itemFullCount);
        txtDescription.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{item.id}");
        // A stock above C2S_UseItem.Most can't be chosen in one go.
        count.SetRange(1, Math.Min(itemFullCount, C2S_UseItem.Most), 1);
        Refresh();
        Show();
    }

    public void ClickUse()
    {
        // Hide is handed over as the callback, not called here.
        if (UILobbyMaxValue.CheckMaxCharge(RewardType.PlayToken))
            NetworkManager.ins.SendUseItem($"{itemData.id}", count.Count, Hide);
    }

    protected override void OnCreated()
    {
        count.Change.Add(_ => Refresh());
        // Fuel also comes back with time, while the popup is open.
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, Refresh);
    }

    ITEM_DATA itemData;
    int itemFullCount;

    void Refresh()
    {
        int fuel = NetworkManager.ins.CurrentPlayToken;
        txtPreFuel.Value = $"{fuel:#,0}";
        // The cast makes the product a long, so it can't overflow int. With 50 fuel and 3
        // canisters of 20 each, this shows 110.
        txtAftFuel.Value = $"{fuel + (long)count.Count * itemData.Value:#,0}";
        txtKeep.Value = $"{itemFullCount - count.Count:#,0}";
        btnUse.txt!.Value = Utility.Fill(Text.Strings("SM_Item_FuelUse"), $"{count.Count:#,0}");
    }
}
