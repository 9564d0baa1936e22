using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The button that sells something: its price, the tickets that pay instead, or <c>objAni</c> where there is nothing to pay any more.
/// </summary>
public sealed class UILobbyPriceButton : ButtonObject
{
    public Node? objPrice;

    [AllowNull]
    public Node objTicket;

    [AllowNull]
    public Image imgTicket;

    [AllowNull]
    public Text txtTicket;

    /// <param name="count">How many at once.</param>
    public void SetPrice(GoodsPrice price, int count = 1)
    {
        var tag = Get<PriceTag>()!;
        tag.SetData(price.CoinType, price.Total(count), price.TotalBefore(count));
        if (!price.IsForSale)
        {
            tag.imgPrice.SetActive(false);
            tag.txtPrice.Value = Text.Strings("SM_Shop_NotForSale");
        }
        ShowPrice(true);
        // A press tells that there are none left.
        Get<ButtonLook>()!.IsClosed = price.IsSoldOut;
    }

    /// <summary>What a press does, before the price.</summary>
    public void SetVerb(string key) => Get<PriceTag>()!.txtVerb!.Value = Text.Strings(key);

    /// <summary>The price, or <c>objAni</c> in its place.</summary>
    public void ShowPrice(bool isShown)
    {
        objPrice.OrNull()?.SetActive(isShown);
        objTicket.OrNull()?.SetActive(false);
        objAni.OrNull()?.SetActive(!isShown);
    }

    /// <summary>Tickets pay, and their number stands there instead of a price.</summary>
    public void SetTicket(Sprite? sign, string count, bool isEnough)
    {
        ShowPrice(false);
        objAni.OrNull()?.SetActive(false);
        objTicket.SetActive(true);
        Get<ButtonLook>()!.IsClosed = false;
        imgTicket.Sprite = sign;
        txtTicket.Value = count;
        txtTicket.Color = Color.Named(isEnough ? "paper" : "danger");
    }
}
