namespace Vimra.Game;

public partial class LobbyManager
{
    /// <summary>The player's ships at the foot of a screen, and all of them over it. Each screen borrows them for what it needs.</summary>
    public UILobbyShipList uiShipList;
    public UILobbyShipGridList uiShipGridList;

    /// <summary>Chooses who flies along, for battles and errands.</summary>
    public UILobbyPartySelect partySelect;

    /// <summary>All three squads at once, and those that the player keeps.</summary>
    public UILobbyShipSelectFullMode uiShipSelectFullMode;

    /// <summary>What lists of ships are for. Each screen joins with its own.</summary>
    public readonly Dictionary<UILobbyShipList.LIST_MODE, ShipListMode> ShipLists = [];
}
