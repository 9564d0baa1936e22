using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The inventory and its popups, as their files have them, over an empty lobby and with the game's own tables.</summary>
public abstract class ItemTest : PopupTest
{
    // Items of the game, one of each kind. A purse is opened by selling it.
    protected const string Wiring = "3102";
    protected const string Core = "3104";
    protected const string TernTape = "2101";
    protected const string Canister = "5401";
    protected const string MaterialBox = "5303";
    protected const string Purse = "1101";
    protected const string CaseTicket = "5711";

    protected LobbyManager Lobby { get; }

    protected ItemTest()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount
            11,1,1,1,{TernTape},10
            12,1,2,1,{TernTape},20
            13,1,3,1,{TernTape},50
            14,1,4,1,{TernTape},100
            15,1,5,1,{TernTape},200
            """;
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.uiLobby = new Node("menu").Add<UILobby>();
        Lobby.uiLobby.Enabled = false;
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.uiLobbyItemSellPopup = Make<UILobbyItemSellPopup>("items/sell");
        Lobby.uiLobbyItemUsePopup = Make<UILobbyItemUsePopup>("items/use");
        Lobby.uiLobbyFuelExchangePopup = Make<UILobbyFuelExchangePopup>("items/fuel");
        Lobby.uiLobbyItemPopup = Make<UILobbyItemPopup>("items/item");
    }

    /// <summary>Gives the player stacks of an item.</summary>
    protected void Own(string record, params int[] stacks)
    {
        foreach (int stack in stacks)
        {
            string id = $"{Hub.userData.ItemList.Count + 1}";
            Hub.userData.ItemList[id] = new()
            {
                ItemID = id,
                RecordID = record,
                Stack = stack,
            };
        }
    }
}
