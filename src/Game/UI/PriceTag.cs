using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A price: the sign of the currency and the amount, in red while the player has less than that. In a sale the old price is shown
/// too, struck through.
/// </summary>
public sealed class PriceTag : Component
{
    public Image imgPrice;
    public Text txtPrice;

    /// <summary>The price before a sale, struck through.</summary>
    public Text? txtOld;

    /// <summary>Tells what a press on the button does, such as "Buy".</summary>
    public Text? txtVerb;

    /// <summary>Whether the player has enough to pay. The server checks it again.</summary>
    public bool IsEnough { get; private set; } = true;

    /// <param name="price">The amount; 0 for free things.</param>
    /// <param name="before">The price before a sale; 0 if there is none.</param>
    public void SetData(RewardType coinType, long price, long before = 0)
    {
        textColor ??= txtPrice.Color;
        signColor ??= imgPrice.Color;
        IsEnough = price <= BalanceOf(coinType);
        imgPrice.SetActive(price > 0);
        sign = UIModelThumbs.Current?.GetGoodsSprite(coinType);
        txtPrice.Value = price > 0 ? Shown(price) : Text.Strings(PLAY_DATA.SM_Tutorial_ScoutFree);
        ShowIsEnough();
        if (txtOld == null)
            return;
        txtOld.SetActive(before > price);
        txtOld.Value = Shown(before);
    }

    /// <summary>Leaves only the verb, while nothing is chosen that has a price.</summary>
    public void Clear()
    {
        imgPrice.SetActive(false);
        txtOld.OrNull()?.SetActive(false);
        txtPrice.Value = "";
    }

    /// <summary>How much of a currency the player has.</summary>
    public static long BalanceOf(RewardType coinType)
    {
        var hub = NetworkManager.ins;
        return coinType switch
        {
            RewardType.PlayToken => hub.CurrentPlayToken,
            RewardType.EventTicket => hub.CurrentEventTicket,
            _ => hub.userData.Held(coinType) ?? long.MaxValue,
        };
    }

    // The first price that is written shorter, such as 1.2M.
    const int FirstShortened = 1_000_000;

    // The colours in the screen's file, for prices that the player can pay.
    Color? textColor;
    Color? signColor;

    // The currency's sign in its own colour.
    Sprite? sign;

    static string Shown(long price) =>
        price < FirstShortened ? $"{price:#,0}" : PLAY_DATA.ins.QuantityChange("MaxCurrency_Item", $"{price}");

    void ShowIsEnough()
    {
        txtPrice.Color = IsEnough ? textColor!.Value : Color.Named("danger");
        imgPrice.Color = IsEnough ? signColor!.Value : Color.Named("danger");
        imgPrice.Sprite = IsEnough ? sign : sign?.Plain;
        var look = GetAbove<ButtonLook>();
        if (look == null || !look.isBright || look.ground == null)
            return;
        // Red can't be read on a bright button, so the button becomes a quiet one.
        look.ground.SpriteName = IsEnough ? "button" : "button-line";
        // A closed button stays dimmed.
        look.ground.Color = (IsEnough ? Color.Accent : Color.White).WithAlpha(look.ground.Alpha);
        foreach (var other in new[] { txtVerb, txtOld })
            if (other != null)
                other.Color = Color.Named(IsEnough ? "night" : "soft");
    }
}
