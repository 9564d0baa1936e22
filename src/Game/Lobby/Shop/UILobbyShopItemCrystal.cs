using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Crystals, fuel and credits in the shop's list, as well as subscriptions and the present of the day.</summary>
public sealed class UILobbyShopItemCrystal : UILobbyShopItemEventMarkBase
{
    public SpriteImageLoader goodsLoader;
    public Text txtName;
    public Text txtExplain;

    /// <summary>The amount in a pack.</summary>
    public Text txtCount;
    public UILabel objFirstBonus;
    public UILabel objBasicBonus;
    public UILobbyPriceButton btnBuy;

    /// <summary>Shown instead of the price while a subscription runs.</summary>
    public Text txtRemainSubscribeTime;

    /// <summary>The button of the present.</summary>
    public Node objFree;

    /// <summary>The dot of a present that can be taken.</summary>
    public Node objBubble;

    /// <summary>Tells that the present has been taken.</summary>
    public Node objComplete;

    public override void ResetData()
    {
        base.ResetData();
        var pack = CrystalPack.Of(shopData);
        bool isPack = shopData.RewardType != RewardType.Subscribe;
        txtName.Value = Purchase.NameOf(shopData);
        txtCount.Value = isPack ? $"{pack.Count:#,0}" : "";
        txtExplain.Value = Utility.GetString(shopData.StringId, PLAY_DATA.ins.strShop);
        goodsLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageSName(shopData.ImageId));
        objFirstBonus.SetActive(isPack && pack.First > 0);
        objFirstBonus.txt.Value = $"{pack.First:#,0}";
        objBasicBonus.SetActive(isPack && pack.Percent > 0);
        objBasicBonus.txt.Value = $"{pack.Percent}%";

        bool isGift = PLAY_DATA.ins.dataShop.IsCrystalFreeData(shopData.Id);
        objFree.SetActive(isGift && !price.IsSoldOut);
        objBubble.SetActive(isGift && !price.IsSoldOut);
        objComplete.SetActive(isGift && price.IsSoldOut);
        bool isCovered = SetLock(price.IsSoldOut);
        // The present stays visible once it has been taken, with a note of its own.
        if (isGift)
            objLock.OrNull()?.SetActive(false);
        btnBuy.SetActive(isGift ? !price.IsSoldOut : !isCovered);
        btnBuy.SetPrice(price);
        btnBuy.ShowPrice(!isGift);
        ShowTime();
    }

    public void ClickBuy() => GoodsPopups.Open(shopData);

    void ShowTime()
    {
        CancelCall(ResetData);
        if (Purchase.HeldOf(shopData) is not { } held)
            return;
        btnBuy.ShowPrice(isShown: false);
        (txtRemainSubscribeTime.Value, float next) = Utility.ShortTimeLeft(held.EndDate);
        After(next, ResetData);
    }
}
