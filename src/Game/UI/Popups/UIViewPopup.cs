using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the goods that are to be bought or taken.</summary>
public sealed class UIViewPopup : UIPricePopup
{
    public UILobbyItemIcon item;

    /// <summary>Shown instead of the icon for a boost card.</summary>
    public UILobbyBoostCard boost;
    public Text txtName;

    public void Show(RewardType coinType, long price, P_RewardData reward, Action? valueOK)
    {
        bool isSold = price > 0;
        txtTitle.Value = Text.Strings(isSold ? "SM_Supply_ItemBuy" : "SM_Supply_ItemFreeGet");
        btnOK.txt!.Value = Text.Strings(isSold ? "SM_Supply_BtnItemBuy" : "SM_Supply_BtnItemGet");
        btnOK.m_SoundType = ButtonObject.SoundType.PopupOk;
        item.SetData(reward);
        bool isCard = reward.Type == RewardType.BoostCard;
        item.SetActive(!isCard);
        boost.SetActive(isCard);
        if (isCard)
        {
            boost.SetDataRecordID(Utility.ToId(reward.RecordID));
            boost.SetCount(reward.Stack > 1 ? reward.Stack : 0);
        }
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        Show(coinType, price, valueOK);
    }

    /// <summary>Explains the card, as a press on an icon does.</summary>
    public void ClickCard() => item.OnClickItem();

    /// <summary>Asks before a ship is taken back to its first level.</summary>
    public void ShowShipInit(RewardType coinType, long price, int shipid, Action? valueOK)
    {
        var ship = new P_RewardData { Type = RewardType.Ship, RecordID = $"{shipid}" };
        Show(coinType, price, ship, valueOK);
        txtTitle.Value = Text.Strings("SM_Hanger_InitializationTitle");
        btnOK.txt!.Value = Text.Strings("SM_Hanger_InitializationBtn");
        btnOK.m_SoundType = ButtonObject.SoundType.None;
    }
}
