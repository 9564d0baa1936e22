using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks for the number of quick flights in a stage that has all its stars.</summary>
[SceneSingleton]
public sealed class UIBattleSkipUsePopup : UIPopupBase
{
    public CountStepper count;
    public Image imgIcon;
    public Text txtTitle;
    public Text txtDesc;
    public Text txtUseCount;
    public Text txtUserTokenCount;
    public Text txtEnterCount;

    /// <param name="entry">The price of a flight, and the number left today.</param>
    /// <param name="action">Called once with the number of flights.</param>
    /// <param name="shopMove">Adds the way back here, in case the player leaves to get more of the currency.</param>
    public void Show(StageEntryFacts entry, Action<int> action, Action shopMove)
    {
        priceOfFlight = entry.Price;
        currency = entry.Coin;
        fncOk = action;
        fncShopMove = shopMove;
        Show();
        imgIcon.Sprite = UIModelThumbs.Current?.GetGoodsSprite(currency);
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), entry.EntriesLeft);
        count.SetRange(1, entry.EntriesLeft, IsAskingAgain ? count.Count : 1);
        SetCountBtn();
    }

    public void ClickOk()
    {
        if (Cost > PriceTag.BalanceOf(currency))
        {
            // Hide forgets the question for a new day, so it is kept for the popup that opens again.
            var onNewDay = AskAgain;
            Hide();
            LobbyManager.ins.uiCharge.Show(currency, fncShopMove, isShort: true, bought: () => ReShow(onNewDay));
            return;
        }
        var send = fncOk;
        fncOk = null;
        Hide();
        send?.Invoke(count.Count);
    }

    protected override void CreateList()
    {
        count.Change.Add(_ => SetCountBtn());
        // The player may have bought more in a popup above this one.
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, SetCountBtn);
        // The bonus that made the flights cheaper may end.
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, Renew);
    }

    int priceOfFlight;

    // Fuel, or the tickets of an event.
    RewardType currency;
    Action<int>? fncOk;
    Action fncShopMove;

    long Cost => (long)priceOfFlight * count.Count;

    /// <summary>Opens the popup with the same count, after more of the currency has been bought.</summary>
    /// <param name="onNewDay">Asks again with the counts of a new day; null if there is nothing to ask then.</param>
    void ReShow(Action? onNewDay)
    {
        Show();
        RenewOnNewDay(onNewDay);
        SetCountBtn();
    }

    void SetCountBtn()
    {
        long held = PriceTag.BalanceOf(currency);
        bool isEnough = Cost <= held,
            isFuel = currency == RewardType.PlayToken;
        txtTitle.Value = Text.Strings(
            (isEnough, isFuel) switch
            {
                (false, true) => "SM_QuickBattle_PTLack",
                (false, false) => "SM_QuickBattle_ETLack",
                (true, true) => "SM_QuickBattle_PTGet",
                _ => "SM_QuickBattle_ETGet",
            }
        );
        txtTitle.Color = Color.Named(isEnough ? "paper" : "danger");
        txtDesc.Value = Utility.Fill(
            Text.Strings(isFuel ? "SM_QuickBattle_Ptgo" : "SM_QuickBattle_ETgo"),
            count.Count,
            Cost
        );
        txtUseCount.Value = $"{Cost:#,0}";
        txtUserTokenCount.Value = $"{held:#,0}";
        txtUserTokenCount.Color = Color.Named(isEnough ? "paper" : "danger");
    }
}
