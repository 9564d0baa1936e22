using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks before an errand is finished at once for crystals. The price falls with time, even while the popup is open.
/// </summary>
public sealed class UIScoutFastClearConfirmPopup : UIPopupBase
{
    public Text txtScoutName;
    public PriceTag price;

    /// <summary>The errand to finish; null while the popup is closed.</summary>
    [NotCopied]
    public ScoutErrand? fastClearScoutData;

    /// <summary>Called with the errand and its price when the player agrees.</summary>
    [NotCopied]
    public Action<SCOUT_DATA, int>? Confirmed;

    public void Show(ScoutErrand errand)
    {
        fastClearScoutData = errand;
        txtScoutName.Value = Utility.GetString(errand.Scout.stringID, PLAY_DATA.ins.strScout, isName: true);
        ShowCost();
        Show();
        Every(1, ShowCost);
    }

    /// <summary>Agrees to the price, or offers crystals if the player has too few.</summary>
    public void ClickAWCCPConfirm()
    {
        if (fastClearScoutData is not { } errand)
            return;
        // Worked out once: the price falls with time, and Hide forgets the errand.
        int cost = Cost;
        if (cost > PriceTag.BalanceOf(RewardType.Cash))
        {
            Purchase.OfferCrystals();
            return;
        }
        Hide();
        Confirmed?.Invoke(errand.Scout, cost);
    }

    public override void Hide()
    {
        CancelCall(ShowCost);
        fastClearScoutData = null;
        base.Hide();
    }

    /// <summary>The price in crystals now; 0 if the ships are back.</summary>
    int Cost =>
        fastClearScoutData is { Flight: { } flight } errand
            ? ScoutCrew.CostOf(errand.Scout, flight.EndDate - NetworkManager.ins.GetCurrentTime())
            : 0;

    /// <summary>Updates the price, or closes the popup if the ships are back. A guide waits for the answer even then.</summary>
    void ShowCost()
    {
        if (fastClearScoutData is { State: not UILobbyScout.SCOUT_STATE.InProgress, IsOfGuide: false })
            Hide();
        else
            price.SetData(RewardType.Cash, Cost);
    }
}
