namespace Vimra.Game;

// The popups for items that several screens use.
public partial class LobbyManager
{
    /// <summary>All details of an item.</summary>
    public UILobbyItemPopup uiLobbyItemPopup;
    public UILobbyItemUsePopup uiLobbyItemUsePopup;
    public UILobbyFuelExchangePopup uiLobbyFuelExchangePopup;
    public UILobbyItemSellPopup uiLobbyItemSellPopup;
    public UILobbyItemSellConfirmPopup uiLobbyItemSellConfirmPopup;
    public UILobbyLuckyBoxItemList uiLobbyLuckyBoxItemList;
    public UILobbyItemBuyPopup uiLobbyItemBuyPopup;

    /// <summary>Opens the details of a reward.</summary>
    public void Explain(P_RewardData reward) => uiItemDescPopup.ShowItemIndex(reward, isAni: false);
}
