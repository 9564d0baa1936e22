using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup that sells goods: their picture and name, and a price at the foot. It may have come up by itself: then what comes after it
/// follows when the player closes it.
/// </summary>
[One]
public abstract class UIShopPopup : UIPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtDesc;
    public UILobbyPriceButton btnPurchase;

    /// <summary>The list of what there is, and the line that parts it from the picture once it is scrolled.</summary>
    public ScrollView? scroll;
    public Node? objTopLine;

    /// <summary>What is for sale; none while it shows something else.</summary>
    public SHOP_DATA shopData { get; private set; }

    /// <param name="closed">Runs when the player closes it, and not when he goes on to buy.</param>
    public void Show(SHOP_DATA goods, Action? closed = null)
    {
        Open(closed);
        Turn(goods);
    }

    public virtual void ClickPurchase() => Purchase.Ask(shopData, sent: Leave);

    public void ClickCancel() => Close()?.Invoke();

    /// <summary>The goods are on their way. What was to follow waits until the player has seen them.</summary>
    protected void Leave()
    {
        var next = Close();
        LobbyManager.ins.Find<UILobbyShop>().OrNull()?.next = next;
    }

    /// <summary>Goes on to another popup of the same goods. What was to follow this one follows that.</summary>
    protected void GoOn() => GoodsPopups.Open(shopData, Close());

    public override void Hide()
    {
        base.Hide();
        follow = null;
    }

    /// <summary>Shows the goods as they stand now.</summary>
    /// <param name="isFirst">They have just come on screen.</param>
    protected abstract void Refresh(bool isFirst);

    /// <returns>What was to follow: whoever closes it sees to that.</returns>
    protected Action? Close()
    {
        var next = follow;
        Hide();
        return next;
    }

    /// <summary>Opens without goods.</summary>
    protected void Open(Action? closed)
    {
        Show();
        shopData = null!;
        follow = closed;
    }

    /// <summary>Shows other goods.</summary>
    protected void Turn(SHOP_DATA goods)
    {
        shopData = goods;
        txtTitle.Value = Purchase.NameOf(goods);
        txtDesc.Value = Utility.GetString(goods.StringId, PLAY_DATA.ins.strShop);
        Refresh(isFirst: true);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageName(goods.ImageId));
    }

    protected override void ClickBack() => ClickCancel();

    protected override void OnCreated()
    {
        btn!.btn.Click.Add(ClickCancel);
        btnLockPlane!.btn.Click.Add(ClickCancel);
        btnPurchase.btn.Click.Add(ClickPurchase);
        NetworkManager.Screens.Join(ScreenCall.Shop, this, RefreshOpen);
        NetworkManager.Screens.Join(ScreenCall.Goods, this, RefreshOpen);
        if (scroll.OrNull() is { } list)
            list.Change.Add(_ => objTopLine.OrNull()?.SetActive(list.Offset.Y > 1));
    }

    Action? follow;

    void RefreshOpen()
    {
        if (IsOpen && shopData is not null)
            Refresh(isFirst: false);
    }
}
