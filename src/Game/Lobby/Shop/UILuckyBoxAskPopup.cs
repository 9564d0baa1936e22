using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks before cases are opened. Shows what they contain for certain, the rarest possible rewards, and the player's money or
/// tickets.
/// </summary>
[One]
public sealed class UILuckyBoxAskPopup : UIPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtName;

    /// <summary>Tells what is certain, or that the player has all ships of the cases.</summary>
    public Text txtConfirm;
    public UIItemRow rewards;

    // The icons of the currency or ticket, beside the player's amount and the price.
    public Image[] imgMoney = [];
    public Text txtHave;
    public Text txtMoneyCount;

    /// <param name="sign">The icon of the currency or ticket.</param>
    /// <param name="open">Called when the player agrees.</param>
    public void Show(SHOP_DATA goods, int count, Sprite? sign, long cost, long have, Action open)
    {
        (shopData, agreed) = (goods, open);
        var words = PLAY_DATA.ins.strShop;
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetTapImageName(goods.ImageId));
        txtTitle.Value = Utility.Fill(Text.Strings(count == 1 ? "SM_GachaGoOne" : "SM_GachaGo"), count);
        txtName.Value = Purchase.NameOf(goods);
        var inside = PLAY_DATA.ins.dataReward.dicGroup.GetValueOrDefault(goods.RecordId, []);
        var ships = inside.FindAll(static it => it.RewardType == RewardType.Ship);
        txtConfirm.Value =
            ships.Count > 0 && ships.TrueForAll(static it => UILobbyLuckyBoxItemList.TwinOf(it) is not null)
                ? Text.Strings("SM_Shop_ShipsToTapes")
            : count > 1 && goods.Change_10RewardType != RewardType.None
                ? words.dic.GetValueOrDefault(goods.Id)?.Value2 ?? ""
            : Utility.GetString(goods.StringId, words);
        rewards.SetItems(inside.OrderBy(static it => it.Rate).Take(MostInSight).Select(static it => it.Reward));
        foreach (var it in imgMoney)
            it.Sprite = sign;
        txtHave.Value = $"{have:#,0}";
        txtMoneyCount.Value = $"{cost:#,0}";
        Show();
    }

    public void ClickOpen()
    {
        Hide();
        agreed!();
    }

    public void ClickDetail() => LobbyManager.ins.uiLobbyLuckyBoxItemList.Show(shopData!);

    const int MostInSight = 4;

    SHOP_DATA? shopData;
    Action? agreed;
}
