using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A case in the shop's list. The player opens one or ten at once.</summary>
public sealed class UILobbyShopItemLuckyBox : UILobbyShopItemEventMarkBase
{
    public SpriteImageLoader imgLoader;
    public Text txtName;
    public Text txtExplain;

    /// <summary>Tells what ten cases at once contain for certain.</summary>
    public Text txtConfirm;

    /// <summary>The emblem of the case's side. Hidden for cases of neither side.</summary>
    public Image imgSide;
    public UILobbyPriceButton btn1;
    public UILobbyPriceButton btn10;

    /// <summary>Buys tickets for the case, while they are on sale.</summary>
    public UILobbyPriceButton btnPurchaseTicket;
    public Image imgPurchaseTicket;
    public Text txtPurchaseTicket;
    public Text txtPurchaseTicketCount;

    public override void ResetData()
    {
        base.ResetData();
        txtName.Value = Purchase.NameOf(shopData);
        txtExplain.Value = Utility.GetString(shopData.StringId, PLAY_DATA.ins.strShop);
        txtConfirm.SetActive(shopData.Change_10RewardType != RewardType.None);
        txtConfirm.Value = Purchase.PromiseOfTen(shopData);
        bool isOfSide = shopData.Side is SideType.LightSide or SideType.DarkSide;
        imgSide.SetActive(isOfSide);
        if (isOfSide)
            imgSide.Sprite = UIModelThumbs.Current?.GetSpriteSideLobby(shopData.Side);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageName(shopData.ImageId));
        UILuckyBoxTicketCheck.ShowPrice(btn1, shopData, 1);
        UILuckyBoxTicketCheck.ShowPrice(btn10, shopData, UILuckyBoxTicketCheck.VALUE_TEN);
        // Tickets also open a case that is sold out.
        ShowTickets(isClosed: SetLock(isSoldOut: false));
    }

    public void ClickLuckyBox1() => UILuckyBoxTicketCheck.Ask(shopData, 1);

    public void ClickLuckyBox10() => UILuckyBoxTicketCheck.Ask(shopData, UILuckyBoxTicketCheck.VALUE_TEN);

    public void ClickDetail() => LobbyManager.ins.uiLobbyLuckyBoxItemList.Show(shopData);

    public void ClickPurchaseTicket() => Service<UILobbyShopCrystalGetPopup>.Found!.Show(purchaseShopData!);

    SHOP_DATA? purchaseShopData;

    void ShowTickets(bool isClosed)
    {
        purchaseShopData = PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(shopData.LinkGoodsId);
        var ticketPrice = isClosed || purchaseShopData is null ? null : GoodsPrice.Of(purchaseShopData);
        bool isShown = ticketPrice is { IsSoldOut: false };
        btnPurchaseTicket.SetActive(isShown);
        if (!isShown)
            return;
        txtPurchaseTicket.Value = Purchase.NameOf(purchaseShopData!);
        txtPurchaseTicketCount.Value = $"x{purchaseShopData!.Stack}";
        btnPurchaseTicket.SetPrice(ticketPrice!);
        if (PLAY_DATA.ins.dataItem.dic.TryGetValue(purchaseShopData.RecordId, out var ticket))
            imgPurchaseTicket.Sprite = UIModelThumbs.Current?.GetSpriteItem(ticket);
    }
}
