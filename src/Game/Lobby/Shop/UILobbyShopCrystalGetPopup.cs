using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows crystals that the player has just got, or offers single goods for another screen, such as the tickets of a case.
/// </summary>
[SceneSingleton]
public sealed class UILobbyShopCrystalGetPopup : UIPopupBase
{
    // Shown for crystals that the player has got.
    public Node m_ObjRewards;
    public SpriteImageLoader goodsLoader;
    public Text txtTitle;
    public Text txtExplain;
    public Text txtCashCount;

    // Shown for goods that are offered.
    public Node m_ObjPurchases;
    public SpriteImageLoader shopLoader;
    public Text txtShopName;
    public Text txtShopPeriod;
    public UIShopPackageItem shopItem;
    public UILobbyPriceButton btnBuy;

    /// <param name="goodsName">The name of the picture of the goods.</param>
    /// <param name="isFree">Whether the crystals are the present of the day.</param>
    /// <param name="closed">Called when the player has closed the popup.</param>
    public void Show(List<P_RewardedData> value, string goodsName, bool isFree, Action? closed = null)
    {
        follow = closed;
        ShowForm(isGet: true);
        goodsLoader.LoadGoods(goodsName);
        Purchase.WriteThanks(txtTitle, txtExplain, isFree);
        long crystals = value
            .Where(static it => it.Type is RewardType.Cash or RewardType.CashPurchase)
            .Sum(static it => (long)it.Stack);
        txtCashCount.Value = $"{crystals:#,0}";
        SoundManager.Instance.UIPlaySound(SoundManager.RewardSound);
        Show();
    }

    public void Show(SHOP_DATA shopLinkData)
    {
        shopData = shopLinkData;
        ShowForm(isGet: false);
        shopLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageName(shopLinkData.ImageId));
        txtShopName.Value = Purchase.NameOf(shopLinkData);
        shopItem.UpdateData(P_RewardData.Of(shopLinkData.RewardType, shopLinkData.RecordId, shopLinkData.Stack));
        ShowPrice();
        Show();
    }

    public void OnClickBuy() => Purchase.Ask(shopData!, sent: Hide);

    public override void Hide()
    {
        base.Hide();
        shopData = null;
        Once.Call(ref follow);
    }

    protected override void OnCreated() => NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, ShowPrice);

    SHOP_DATA? shopData;
    Action? follow;

    void ShowForm(bool isGet)
    {
        m_ObjRewards.SetActive(isGet);
        m_ObjPurchases.SetActive(!isGet);
    }

    void ShowPrice()
    {
        if (shopData is null)
            return;
        var price = GoodsPrice.Of(shopData);
        txtShopPeriod.Value = price.LeftText;
        btnBuy.SetPrice(price);
    }
}
