using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A button that sells something. It shows the price, the tickets that pay instead, or <c>objAni</c> if there is nothing left to
/// pay.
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

    /// <param name="count">The number of goods that are bought at once.</param>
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
        // The button only looks disabled: a press on it tells that there are too few left.
        Get<ButtonLook>()!.IsClosed = price.Left < count;
    }

    /// <summary>Sets the word before the price, which tells what a press does.</summary>
    public void SetVerb(string key) => Get<PriceTag>()!.txtVerb!.Value = Text.Strings(key);

    /// <summary>Shows the price, or <c>objAni</c> in its place. Without a price nothing can be sold out.</summary>
    public void ShowPrice(bool isShown)
    {
        if (!isShown)
            Get<ButtonLook>()!.IsClosed = false;
        objPrice.OrNull()?.SetActive(isShown);
        objTicket.OrNull()?.SetActive(false);
        objAni.OrNull()?.SetActive(!isShown);
    }

    /// <summary>Shows a number of tickets instead of a price.</summary>
    public void SetTicket(Sprite? sign, string count, bool isEnough)
    {
        ShowPrice(false);
        objAni.OrNull()?.SetActive(false);
        objTicket.SetActive(true);
        imgTicket.Sprite = sign;
        txtTicket.Value = count;
        txtTicket.Color = Color.Named(isEnough ? "paper" : "danger");
    }
}
