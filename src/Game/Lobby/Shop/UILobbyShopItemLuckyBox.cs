using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A case in the shop's list, which is opened once or ten times.</summary>
public sealed class UILobbyShopItemLuckyBox : UILobbyShopItemEventMarkBase
{
    public SpriteImageLoader imgLoader;
    public Text txtName;
    public Text txtExplain;
    public UILobbyPriceButton btn1;
    public UILobbyPriceButton btn10;

    public override void ResetData()
    {
        base.ResetData();
        txtName.Value = Purchase.NameOf(shopData);
        txtExplain.Value = Utility.GetString(shopData.StringId, PLAY_DATA.ins.strShop);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageName(shopData.ImageId));
        btn1.SetPrice(price);
        btn10.SetPrice(price, 10);
        SetLock(price);
    }

    public void ClickLuckyBox1() => Buy(1);

    public void ClickLuckyBox10() => Buy(10);

    void Buy(int count) => Purchase.Ask(shopData, count, Utility.Fill(Text.Strings("SM_GachaGo"), count));
}
