using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Comes up by itself: goods that the player may like. It also asks how one likes the game.</summary>
public sealed partial class UILobbyShopPackageInformPopup : UIShopPopup
{
    public Node objLayout;
    public UILabel objSaleMark;
    public UIItemRow m_ObjRewardItem;
    public ButtonObject btnDetail;

    /// <summary>All that is in a package, with its names.</summary>
    public UIPopupItemList contents;

    /// <summary>The question, and its pages: how it is, thanks, and sorry.</summary>
    public Node objLayoutReview;
    public Node objStep01;
    public Node objStep02;
    public Node objStep03;

    /// <param name="closed">Runs when the player closes it.</param>
    public void ShowReview(Action? closed = null)
    {
        Open(closed);
        eventData = null;
        SetLayout(isReview: true);
        imgLoader.LoadGoods(ReviewPicture);
        ShowStep(objStep01);
    }

    public void ClickStep02() => ShowStep(objStep02);

    /// <summary>Who doesn't like it may tell us why, where there is somebody to write to.</summary>
    public void ClickStep03()
    {
        if (PLAY_DATA.ins.launching_btns.Contains("no_connect"))
            ClickCancel();
        else
            ShowStep(objStep03);
    }

    /// <summary>To where the game can be rated.</summary>
    public void ClickReview()
    {
        ClickCancel();
        Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
    }

    /// <summary>To where the player can write to us.</summary>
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

    /// <summary>On to the popup of the goods, which has the last word on the price.</summary>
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
    const string ReviewPicture = "pack_level.jpg";

    /// <summary>Asks once, when the player has a certain ship, and only where the game can be rated.</summary>
    bool ShowReviewOnce(Action closed)
    {
        var data = PLAY_DATA.ins;
        long ship = data.dataSystem.GetMost("ReviewShip");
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

    void SetRewradItem(P_RewardData? thing) =>
        m_ObjRewardItem.SetItems(thing is null ? [] : GoodsPopups.ContentsOf(thing).Take(MostInSight));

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
