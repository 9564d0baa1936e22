using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A package in the shop's list. Its popup shows the contents and sells it.</summary>
public sealed class UILobbyShopItemPackage : UILobbyShopItemEventMarkBase
{
    public SpriteImageLoader imgLoader;
    public Text txtName;
    public UILobbyPriceButton btnDetail;

    public override void ResetData()
    {
        base.ResetData();
        txtName.Value = Purchase.NameOf(shopData);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageSName(shopData.ImageId));
        // Goods that the player owns can be opened. Their price is hidden.
        bool isOwned =
            shopData.RewardType == RewardType.LevelPackData && UILevelPackCheck.IsOwned(shopData)
            || Purchase.HeldOf(shopData) is not null;
        btnDetail.SetActive(!SetLock(price.IsSoldOut) || isOwned);
        btnDetail.SetPrice(price);
        btnDetail.ShowPrice(!isOwned);
        if (isOwned)
            objLock.OrNull()?.SetActive(false);
    }

    public void ClickDetail() => GoodsPopups.Open(shopData);
}
