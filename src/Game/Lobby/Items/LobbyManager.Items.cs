namespace Vimra.Game;

// The popups for items that several screens use.
public partial class LobbyManager
{
    public UILobbyItemPopup uiLobbyItemPopup;
    public UILobbyItemUsePopup uiLobbyItemUsePopup;
    public UILobbyFuelExchangePopup uiLobbyFuelExchangePopup;
    public UILobbyItemSellPopup uiLobbyItemSellPopup;
    public UILobbyItemSellConfirmPopup uiLobbyItemSellConfirmPopup;
    public UILobbyLuckyBoxItemList uiLobbyLuckyBoxItemList;
    public UILobbyItemBuyPopup uiLobbyItemBuyPopup;

    /// <summary>Opens the details of a reward.</summary>
    public void Explain(P_RewardData reward)
    {
        var (data, id) = (PLAY_DATA.ins, Utility.ToId(reward.RecordID));
        if (reward.Type == RewardType.Ship && data.dataShip.dic.TryGetValue(id, out var ship))
            uiPopupShipDetail.Show(ship, isUserShip: false, null, null);
        else if (reward.Type == RewardType.BoostCard && data.dataBoostCard.m_Dic.TryGetValue(id, out var card))
            uiBoostCardSkillDetailPopup.Show(card);
        else
            uiItemDescPopup.ShowItemIndex(reward, isAni: false);
    }
}
