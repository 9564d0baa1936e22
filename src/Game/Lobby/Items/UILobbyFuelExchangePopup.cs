using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Turns canisters into fuel: what is in the tank, and what will be.</summary>
[One]
public sealed class UILobbyFuelExchangePopup : UIPopupBase
{
    public Text txtDescription;
    public UILobbyItemIcon itemIcon;
    public Text txtPreFuel;
    public Text txtAftFuel;
    public CountStepper count;

    /// <summary>How many are left.</summary>
    public Text txtKeep;
    public ButtonObject btnUse;

    public void Show(ITEM_DATA item)
    {
        itemData = item;
        itemFullCount = Utility.GetItemCount($"{item.id}");
        if (itemFullCount < 1)
            return;
        itemIcon.SetItemID(item.id, itemFullCount);
        txtDescription.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{item.id}");
        // None is wasted on a full tank.
        long fits = UILobbyMaxValue.RoomFor(RewardType.PlayToken) / Math.Max(1, item.Value);
        count.SetRange(1, (int)Math.Clamp(fits, 1, Math.Min(itemFullCount, Most)), 1);
        Refresh();
        Show();
    }

    public void ClickUse()
    {
        if (UILobbyMaxValue.CheckMaxCharge(RewardType.PlayToken))
            NetworkManager.ins.SendUseItem($"{itemData!.id}", count.Count, Hide);
    }

    protected override void OnCreated()
    {
        count.Change.Add(_ => Refresh());
        // The tank fills up by itself meanwhile.
        NetworkManager.Screens.Join(ScreenCall.Goods, this, Refresh);
    }

    // The server takes no more at once.
    const int Most = 1000;

    ITEM_DATA? itemData;
    int itemFullCount;

    void Refresh()
    {
        int fuel = NetworkManager.ins.CurrentPlayToken;
        txtPreFuel.Value = $"{fuel:#,0}";
        txtAftFuel.Value = $"{fuel + (long)count.Count * itemData!.Value:#,0}";
        txtKeep.Value = $"{itemFullCount - count.Count:#,0}";
        btnUse.txt!.Value = Utility.Fill(Text.Strings("SM_Item_FuelUse"), $"{count.Count:#,0}");
    }
}
