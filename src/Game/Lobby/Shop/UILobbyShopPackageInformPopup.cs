using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A popup that opens by itself to recommend goods, or to ask the player to rate the game.</summary>
public sealed partial class UILobbyShopPackageInformPopup : UIShopPopup
{
    public Rect sheet;
    public Node objLayout;
    public UILabel objSaleMark;
    public UIItemRow m_ObjRewardItem;
    public ButtonObject btnDetail;

    /// <summary>The list of everything in the package.</summary>
    public UIPopupItemList contents;

    /// <summary>The layout of the rating, with three pages: the question, thanks, and regret.</summary>
    public Node objLayoutReview;
    public Node objStep01;
    public Node objStep02;
    public Node objStep03;

    /// <param name="closed">Called when the player closes the popup.</param>
    public void ShowReview(Action? closed = null)
    {
        Open(closed);
        eventData = null;
        SetLayout(isReview: true);
        sheet.Height = High;
        imgLoader.LoadGoods(ReviewPicture);
        ShowStep(objStep01);
    }

    public void ClickStep02() => ShowStep(objStep02);

    /// <summary>Offers players who don't like the game to write to its makers, unless the platform has no such page.</summary>
    public void ClickStep03()
    {
        if (PLAY_DATA.ins.launching_btns.Contains("no_connect"))
            ClickCancel();
        else
            ShowStep(objStep03);
    }

    /// <summary>Opens the page on which the game can be rated.</summary>
    public void ClickReview()
    {
        ClickCancel();
        Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
    }

    /// <summary>Opens the page on which the player can write to the makers.</summary>
    public void ClickNoti()
    {
        ClickCancel();
        NetworkManager.ins.SendConnectPage();
    }

    public void ClickDetail() =>
        contents.Show(
            GoodsPopups.ContentsOf(shopData),
            Utility.Fill(Text.Strings("SM_GachaPackageList"), Purchase.NameOf(shopData)),
            ""
        );

    /// <summary>Opens the popup of the goods, which asks before the purchase.</summary>
    public override void ClickPurchase() => GoOn();

    protected override void Refresh(bool isFirst)
    {
        eventData = null;
        SetLayout(isReview: false);
        btnPurchase.SetPrice(GoodsPrice.Of(shopData));
        objSaleMark.SetActive(shopData.Sale > 0);
        objSaleMark.txt.Value = $"{shopData.Sale}";
        if (isFirst)
            SetRewradItem(P_RewardData.Of(shopData.RewardType, shopData.RecordId, shopData.Stack));
    }

    const int MostInSight = 4;

    // The sheet's height, and that without a row of rewards.
    const float High = 928;
    const float Low = 736;

    const string ReviewPicture = "pack_level.jpg";

    /// <summary>Asks for a rating once, when the player has a certain ship, and only if there is a page for ratings.</summary>
    bool ShowReviewOnce(Action closed)
    {
        var data = PLAY_DATA.ins;
        int ship = data.dataSystem.GetInt("ReviewShip", 0);
        string mark = $"{NetworkManager.ins.UserID}_Review";
        if (
            GamePlatformControlManager.Instance.GetUpdataUrl().Length == 0
            || Preferences.GetString(mark).Length > 0
            || !NetworkManager.ins.userData.ShipList.Keys.Any(it =>
                data.dataShip.dic.GetValueOrDefault(Utility.ToId(it))?.ShipGroupId == ship
            )
        )
            return false;
        Preferences.Set(mark, "1");
        ShowReview(closed);
        return true;
    }

    void SetRewradItem(P_RewardData? thing)
    {
        sheet.Height = thing is null ? Low : High;
        m_ObjRewardItem.SetItems(thing is null ? [] : GoodsPopups.ContentsOf(thing).Take(MostInSight));
    }

    void SetLayout(bool isReview)
    {
        objLayout.SetActive(!isReview);
        objLayoutReview.SetActive(isReview);
        imgLoader.SetActive(eventData is null);
        imgEvent.SetActive(eventData is not null);
        btnGet.SetActive(eventData is not null);
        btnDetail.SetActive(eventData is null);
        btnPurchase.SetActive(eventData is null);
        if (eventData is not null)
            objSaleMark.SetActive(false);
    }

    void ShowStep(Node shown)
    {
        foreach (var step in new[] { objStep01, objStep02, objStep03 })
            step.SetActive(step == shown);
    }
}
