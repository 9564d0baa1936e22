using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before the player pays for something.</summary>
public abstract class UIPricePopup : UIPopupBase
{
    public ButtonObject btnOK;
    public Text txtTitle;
    public PriceTag price;

    public void ClickOK()
    {
        var follow = actOK;
        actOK = null;
        Hide();
        follow?.Invoke();
    }

    /// <param name="cost">The price; 0 if there is none.</param>
    protected void Show(RewardType coinType, long cost, Action? valueOK)
    {
        actOK = valueOK;
        price.SetData(coinType, cost);
        Show();
    }

    Action? actOK;
}
