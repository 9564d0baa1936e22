using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the goods that are to be bought or taken.</summary>
public sealed class UIViewPopup : UIPricePopup
{
    public UILobbyItemIcon item;

    /// <summary>A ship, in place of its icon.</summary>
    public UILobbyShipCardM ship;

    /// <summary>A boost card, in place of its icon.</summary>
    public UILobbyBoostCard boost;
    public Text txtName;

    public void Show(RewardType coinType, long price, P_RewardData reward, Action? valueOK)
    {
        bool isSold = price > 0;
        txtTitle.Value = Text.Strings(isSold ? "SM_Supply_ItemBuy" : "SM_Supply_ItemFreeGet");
        btnOK.txt!.Value = Text.Strings(isSold ? "SM_Supply_BtnItemBuy" : "SM_Supply_BtnItemGet");
        btnOK.m_SoundType = ButtonObject.SoundType.PopupOk;
        int id = Utility.ToId(reward.RecordID);
        bool isShip = reward.Type == RewardType.Ship,
            isCard = reward.Type == RewardType.BoostCard;
        item.SetActive(!isShip && !isCard);
        ship.SetActive(isShip);
        boost.SetActive(isCard);
        if (isShip)
            ship.SetData(id, isUserShip: false, isOriginal: true);
        else if (isCard)
        {
            boost.SetDataRecordID(id);
            boost.SetCount(reward.Stack);
        }
        else
            item.SetData(reward);
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        Show(coinType, price, valueOK);
    }

    /// <summary>Asks before a ship is taken back to its first level.</summary>
    public void ShowShipInit(RewardType coinType, long price, int shipid, Action? valueOK)
    {
        Show(coinType, price, P_RewardData.Of(RewardType.Ship, shipid, 1), valueOK);
        ship.SetData(shipid, isUserShip: true);
        txtTitle.Value = Text.Strings("SM_Hanger_InitializationTitle");
        btnOK.txt!.Value = Text.Strings("SM_Hanger_InitializationBtn");
        btnOK.m_SoundType = ButtonObject.SoundType.None;
    }
}
