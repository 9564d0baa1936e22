using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup that sells goods, with their picture, name and price. If it has opened by itself, the next such popup follows when the
/// player closes it.
/// </summary>
[SceneSingleton]
public abstract class UIShopPopup : UIPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtDesc;
    public UILobbyPriceButton btnPurchase;

    /// <summary>The list of contents.</summary>
    public ScrollView? scroll;

    /// <summary>The line between the list and the picture. It appears once the list is scrolled.</summary>
    public Node? objTopLine;

    /// <summary>The goods that are for sale. Only for a popup that was opened with goods.</summary>
    public SHOP_DATA shopData => goods!;

    /// <param name="closed">
    /// Called when the player closes the popup without going on to buy. The back key doesn't call it for level packs.
    /// </param>
    public void Show(SHOP_DATA goods, Action? closed = null)
    {
        Open(closed);
        ShowGoods(goods);
    }

    /// <summary>Buys the goods and closes the popup. The next action waits until the player has seen the goods.</summary>
    public virtual void ClickPurchase() => Purchase.Ask(shopData, sent: Hide, next: follow);

    public void ClickCancel() => Close()?.Invoke();

    /// <summary>Goes on to another popup for the same goods, which takes over the next action.</summary>
    protected void OpenDetails() => GoodsPopups.Open(shopData, Close());

    public override void Hide()
    {
        base.Hide();
        follow = null;
    }

    /// <summary>Updates the popup for the current goods.</summary>
    /// <param name="isFirst">Whether the goods have just been opened.</param>
    protected abstract void Refresh(bool isFirst);

    /// <returns>The next action, which the caller has to call.</returns>
    protected Action? Close()
    {
        var next = follow;
        Hide();
        return next;
    }

    /// <summary>Opens the popup without goods.</summary>
    protected void Open(Action? closed)
    {
        Show();
        goods = null;
        follow = closed;
    }

    protected void ShowGoods(SHOP_DATA value)
    {
        goods = value;
        txtTitle.Value = Purchase.NameOf(value);
        txtDesc.Value = Utility.GetString(value.StringId, PLAY_DATA.ins.strShop);
        Refresh(isFirst: true);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetImageName(value.ImageId));
    }

    protected static void ShowLabel(UILabel label, bool isShown, string text)
    {
        label.SetActive(isShown);
        label.txt.Value = text;
    }

    protected override void ClickBack() => ClickCancel();

    protected override void OnCreated()
    {
        btn!.btn.Click.Add(ClickCancel);
        btnLockPlane!.btn.Click.Add(ClickCancel);
        btnPurchase.btn.Click.Add(ClickPurchase);
        NetworkManager.Screens.Subscribe(ScreenEvent.Shop, this, RefreshOpen);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshOpen);
        if (scroll.OrNull() is { } list)
            list.Change.Add(_ => objTopLine.OrNull()?.SetActive(list.Offset.Y > 1));
    }

    /// <summary>The goods that are for sale; null while the popup shows something else.</summary>
    SHOP_DATA? goods;

    /// <summary>The next action, for example another popup. Called once, when the player is done with this one.</summary>
    Action? follow;

    void RefreshOpen()
    {
        if (IsOpen && goods is not null)
            Refresh(isFirst: false);
    }
}
