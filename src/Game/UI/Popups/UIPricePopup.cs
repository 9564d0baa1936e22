using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before the player pays for something.</summary>
public abstract class UIPricePopup : UIPopupBase
{
    public ButtonObject btnOK;
    public Text txtTitle;
    public PriceTag price;

    /// <summary>Called if the player closes the popup without paying. Each opening empties it.</summary>
    public Action? fncRefuse;

    public void ClickOK()
    {
        var follow = actOK;
        actOK = null;
        Hide();
        follow?.Invoke();
    }

    public override void Hide()
    {
        var refuse = IsOpen && actOK is not null ? fncRefuse : null;
        base.Hide();
        refuse?.Invoke();
    }

    /// <param name="cost">The price; 0 if there is none.</param>
    protected void Show(RewardType coinType, long cost, Action? valueOK)
    {
        (actOK, fncRefuse) = (valueOK, null);
        price.SetData(coinType, cost);
        Show();
    }

    Action? actOK;
}
