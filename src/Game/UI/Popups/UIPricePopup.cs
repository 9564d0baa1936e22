using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before the player pays for something.</summary>
public abstract class UIPricePopup : UIPopupBase
{
    public ButtonObject btnOK = null!;
    public Text txtTitle = null!;
    public PriceTag price = null!;

    public void ClickOK()
    {
        // The second press of a double click on the goods must not buy them.
        if (IsMoving)
            return;
        var follow = actOK;
        actOK = null;
        Hide();
        follow?.Invoke();
    }

    /// <param name="cost">0 for what is free.</param>
    protected void Show(RewardType coinType, long cost, Action? valueOK)
    {
        actOK = valueOK;
        price.SetData(coinType, cost);
        Show();
    }

    Action? actOK;
}

/// <summary>Shows the goods that are to be bought or taken.</summary>
public sealed class UIViewPopup : UIPricePopup
{
    public UILobbyItemIcon item = null!;
    public Text txtName = null!;

    public void Show(RewardType coinType, long price, P_RewardData reward, Action? valueOK)
    {
        bool isSold = price > 0;
        txtTitle.Value = Text.Strings(isSold ? "SM_Supply_ItemBuy" : "SM_Supply_ItemFreeGet");
        btnOK.txt!.Value = Text.Strings(isSold ? "SM_Supply_BtnItemBuy" : "SM_Supply_BtnItemGet");
        btnOK.m_SoundType = ButtonObject.SoundType.PopupOk;
        item.SetData(reward);
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        Show(coinType, price, valueOK);
    }

    /// <summary>The same for a ship that is taken back to its first level.</summary>
    public void ShowShipInit(RewardType coinType, long price, int shipid, Action? valueOK)
    {
        var ship = new P_RewardData { Type = RewardType.Ship, RecordID = $"{shipid}" };
        Show(coinType, price, ship, valueOK);
        txtTitle.Value = Text.Strings("SM_Hanger_InitializationTitle");
        btnOK.txt!.Value = Text.Strings("SM_Hanger_InitializationBtn");
        btnOK.m_SoundType = ButtonObject.SoundType.None;
    }
}

/// <summary>Asks before a list of goods is filled anew for money.</summary>
public sealed class UIRefreshPopup : UIPricePopup
{
    public Text txtComment = null!;

    /// <param name="comment">Takes how often it can still be done.</param>
    public void Show(string title, string comment, int count, RewardType coinType, long price, Action? valueOK)
    {
        txtTitle.Value = title;
        txtComment.Value = Utility.Fill(comment, count);
        Show(coinType, price, valueOK);
    }
}
