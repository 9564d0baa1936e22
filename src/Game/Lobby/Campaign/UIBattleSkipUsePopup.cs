using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how often a stage that has all its stars is to be flown without flying it.</summary>
[One]
public sealed class UIBattleSkipUsePopup : UIPopupBase
{
    public CountStepper count;
    public Image imgIcon;
    public Text txtTitle;
    public Text txtDesc;
    public Text txtUseCount;
    public Text txtUserTokenCount;
    public Text txtEnterCount;

    /// <param name="needCount">Tokens for one flight.</param>
    /// <param name="enterCount">Flights that are left today.</param>
    /// <param name="action">Gets the number of flights, once.</param>
    /// <param name="shopMove">Notes the way back, when the player goes to get tokens.</param>
    public void Show(int needCount, int enterCount, RewardType tokenType, Action<int> action, Action shopMove)
    {
        (need, type, fncOk, fncShopMove) = (needCount, tokenType, action, shopMove);
        Show();
        imgIcon.Sprite = UIModelThumbs.Current?.GetGoodsSprite(type);
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), enterCount);
        count.SetRange(1, enterCount, 1);
        SetCountBtn();
    }

    public void ClickOk()
    {
        if (Cost > PriceTag.BalanceOf(type))
        {
            LobbyManager.ins.uiCharge.Show(type, fncShopMove!, isShort: true);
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
        // More tokens have been bought over it.
        NetworkManager.Screens.Join(ScreenCall.Goods, this, SetCountBtn);
    }

    int need;
    RewardType type;
    Action<int>? fncOk;
    Action? fncShopMove;

    long Cost => (long)need * count.Count;

    void SetCountBtn()
    {
        long held = PriceTag.BalanceOf(type);
        bool isEnough = Cost <= held,
            isFuel = type == RewardType.PlayToken;
        txtTitle.Value = Text.Strings(
            isEnough
                ? isFuel
                    ? "SM_QuickBattle_PTGet"
                    : "SM_QuickBattle_ETGet"
                : isFuel
                    ? "SM_QuickBattle_PTLack"
                    : "SM_QuickBattle_ETLack"
        );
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
