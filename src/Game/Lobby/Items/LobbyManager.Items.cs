namespace Vimra.Game;

// What several screens show and sell of the player's things.
public partial class LobbyManager
{
    public UILobbyItemPopup uiLobbyItemPopup;
    public UILobbyItemUsePopup uiLobbyItemUsePopup;
    public UILobbyFuelExchangePopup uiLobbyFuelExchangePopup;
    public UILobbyItemSellPopup uiLobbyItemSellPopup;
    public UILobbyItemSellConfirmPopup uiLobbyItemSellConfirmPopup;
    public UILobbyLuckyBoxItemList uiLobbyLuckyBoxItemList;
    public UILobbyItemBuyPopup uiLobbyItemBuyPopup;
}
