using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A popup that opens by itself to recommend goods, to offer a present, or to ask the player to rate the game.</summary>
public sealed partial class UILobbyShopPackageInformPopup : UIShopPopup
{
    enum Layout
    {
        Goods,
        Present,
        Review,
    }

    public Rect sheet;
    public Node objLayout;
    public UILabel objSaleMark;
    public UIItemRow m_ObjRewardItem;
    public ButtonObject btnDetail;

    /// <summary>The list of everything in the package.</summary>
    public UIPopupItemList contents;

    public void ClickDetail() =>
        contents.Show(
            GoodsPopups.ContentsOf(shopData),
            Utility.Fill(Text.Strings("SM_GachaPackageList"), Purchase.NameOf(shopData)),
            ""
        );

    /// <summary>Opens the popup of the goods, which asks before the purchase.</summary>
    public override void ClickPurchase() => OpenDetails();

    protected override void Refresh(bool isFirst)
    {
        SetLayout(Layout.Goods);
        btnPurchase.SetPrice(GoodsPrice.Of(shopData));
        ShowLabel(objSaleMark, shopData.Sale > 0, $"{shopData.Sale}");
        if (isFirst)
            SetRewradItem(P_RewardData.Of(shopData.RewardType, shopData.RecordId, shopData.Stack));
    }

    const int MaxVisibleRows = 4;

    // The sheet's height with and without a row of rewards.
    const float FullHeight = 928;
    const float HeightWithoutRewards = 736;

    void SetRewradItem(P_RewardData? thing)
    {
        sheet.Height = thing is null ? HeightWithoutRewards : FullHeight;
        m_ObjRewardItem.SetItems(thing is null ? [] : GoodsPopups.ContentsOf(thing).Take(MaxVisibleRows));
    }

    void SetLayout(Layout layout)
    {
        bool isPresent = layout == Layout.Present;
        objLayout.SetActive(layout != Layout.Review);
        objLayoutReview.SetActive(layout == Layout.Review);
        imgLoader.SetActive(!isPresent);
        imgEvent.SetActive(isPresent);
        btnGet.SetActive(isPresent);
        btnDetail.SetActive(!isPresent);
        btnPurchase.SetActive(!isPresent);
        if (isPresent)
            objSaleMark.SetActive(false);
    }
}
