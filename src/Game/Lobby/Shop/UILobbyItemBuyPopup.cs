using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how many packs of data tapes to buy for points, up to the number that the ship can use.</summary>
[SceneSingleton]
public sealed class UILobbyItemBuyPopup : UIPopupBase
{
    public UILobbyItemIcon itemIcon;
    public Text txtDescription;

    /// <summary>The points that the player has.</summary>
    public Text txtHaveCoin;
    public CountStepper count;
    public Text txtBuyPrice;

    /// <summary>Opens the popup, unless the player can't buy a single pack.</summary>
    public void Show(GACHASHOP_DATA buyItem)
    {
        int most = GetMaxCount(buyItem, NetworkManager.ins.userData);
        if (most < 1)
            return;
        gachaSHopData = buyItem;
        itemIcon.SetData(buyItem.RewardType, buyItem.RecordId, buyItem.Stack);
        txtDescription.Value = UILobbyItemIcon.NameOf(buyItem.RewardType, buyItem.RecordId);
        txtHaveCoin.Value = $"{NetworkManager.ins.userData.GachaPoint:#,0}";
        count.SetRange(1, most, 1);
        ShowPrice(1);
        Show();
    }

    public void ClickBuy()
    {
        // If there is no room for the items, the player comes back here after making some.
        NetworkManager.ins.beforWindowInvenMove = new BeforWindow(BeforWindow.WindowsName.Lobby_LuckyShop);
        NetworkManager.ins.SendBuyLuckyShop($"{gachaSHopData!.Id}", count.Count, Hide);
    }

    /// <summary>The number of packs that an account can pay for and use; 0 for none.</summary>
    public static int GetMaxCount(GACHASHOP_DATA goods, P_UserData account)
    {
        var ships = PLAY_DATA.ins.dataShip;
        int tape = Utility.ToId(goods.RecordId);
        int stack = Math.Max(1, goods.Stack);
        // The tapes that the player's ship still takes: -1 if it is at the top, 0 if the player doesn't have it.
        int need = ships.GetShipDataTapeMaxNeedCount(tape, account);
        int affordable = Math.Min(account.GachaPoint / Math.Max(1, goods.Cost), C2S_BuyGachaShop.Most);
        int usable =
            need == 0
                ? ships.GetNotHaveShipDataTapeMaxNeedCount(tape) / stack
                : (need - ITEM_DATA_LIST.GetItemAllCount(goods.RecordId, account) + stack - 1) / stack;
        return Math.Clamp(usable, 0, affordable);
    }

    protected override void OnCreated()
    {
        count.Change.Add(ShowPrice);
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, FollowPrice);
    }

    GACHASHOP_DATA? gachaSHopData;

    /// <summary>Updates the popup when an event changes the prices, with the offer for the same tapes.</summary>
    void FollowPrice()
    {
        if (
            !IsOpen
            || UILobbyLuckyShop.Goods.Find(it => it.RecordId == gachaSHopData?.RecordId) is not { } now
            || now == gachaSHopData
        )
            return;
        if (GetMaxCount(now, NetworkManager.ins.userData) > 0)
            Show(now);
        else
            Hide();
    }

    void ShowPrice(int packs) => txtBuyPrice.Value = $"{(long)packs * gachaSHopData!.Cost:#,0}";
}
