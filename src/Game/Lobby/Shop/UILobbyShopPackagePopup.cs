/*
 * Sells a package: the popup's refresh passes the contents to the grid on the first call only, and
 * renews price, time left and sale mark on each call. Each cell then draws one reward from its own
 * data.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup of a package, which lists its contents and sells it.</summary>
public sealed class UILobbyShopPackagePopup : UIShopPopup
{
    public UIReuseGrid grid;
    public UILabel leftDayLabel;
    public UILabel objSaleMark;

    protected override void Refresh(bool isFirst)
    {
        // Later refreshes leave the list as it is and don't replay the intro.
        if (isFirst)
        {
            grid.ChangeItem(GoodsPopups.ContentsOf(shopData));
            grid.PlayIntro();
        }
        var price = GoodsPrice.Of(shopData);
        ShowLabel(leftDayLabel, price.Left is not null, price.LeftText);
        ShowLabel(objSaleMark, shopData.Sale > 0, $"{shopData.Sale}");
        btnPurchase.SetPrice(price);
    }
}

/// <summary>An item of a package: its name, kind and number.</summary>
public sealed class UIShopPackageItem : UIReuseScrollViewCell<P_RewardData>
{
    public UILobbyItemIcon item;
    public Text txtName;
    public Text txtDesc;
    public Text txtStack;

    public override void ResetData()
    {
        item.SetData(m_Data);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data);
        txtDesc.Value = UILobbyItemIcon.KindOf(m_Data);
        txtDesc.SetActive(txtDesc.Value.Length > 0);
        // A stack of 0 or less leaves the text empty; 1500 is shown with a group separator, as in
        // 1,500.
        txtStack.Value = m_Data.Stack > 0 ? $"{m_Data.Stack:#,0}" : "";
    }
}
