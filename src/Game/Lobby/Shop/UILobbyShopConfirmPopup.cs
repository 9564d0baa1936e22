using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup for crystals, fuel or credits, and for the free crystals of the day.</summary>
public sealed class UILobbyShopConfirmPopup : UIShopPopup
{
    public UILabel objSaleMark;

    /// <summary>The bonus of the first purchase.</summary>
    public UILabel objFirstBonus;

    /// <summary>The bonus of every purchase.</summary>
    public UILabel objBasicBonus;
    public UILabel labelLeftDay;
    public Text txtExplainNoBonus;

    /// <summary>The bonus of the first purchase, beside the amount.</summary>
    public Text txtBonus;

    /// <summary>A note about goods with a price.</summary>
    public Node objTerm;

    /// <summary>A note about free goods.</summary>
    public Node objTxtFree;

    public override void ClickPurchase()
    {
        var price = GoodsPrice.Of(shopData);
        if (price.Cost > 0 || Purchase.WhyNot(price).Length > 0)
        {
            base.ClickPurchase();
            return;
        }
        // Presents are taken without a question.
        Purchase.Send(shopData, next: Close());
    }

    protected override void Refresh(bool isFirst)
    {
        var price = GoodsPrice.Of(shopData);
        var pack = CrystalPack.Of(shopData);
        bool isFree = price.Cost == 0;
        txtExplainNoBonus.Value = pack.Text;
        txtBonus.SetActive(pack.First > 0);
        txtBonus.Value = $"+{pack.First:#,0}";
        ShowLabel(objSaleMark, shopData.Sale > 0, $"{shopData.Sale}%");
        ShowLabel(objFirstBonus, pack.First > 0, $"{pack.First:#,0}");
        ShowLabel(objBasicBonus, pack.Percent > 0, $"{pack.Percent}%");
        ShowLabel(labelLeftDay, price.Left is not null, price.LeftText);
        objTerm.SetActive(!isFree);
        objTxtFree.SetActive(isFree);
        btnPurchase.SetPrice(price);
        btnPurchase.SetVerb(isFree ? "SM_Btn_Get" : "SM_Btn_Purchase");
        btnPurchase.txt!.SetActive(!isFree);
    }
}
