namespace Vimra.Game;

public partial class LobbyManager
{
    /// <summary>The strip of ships at the foot of a screen. All screens share it.</summary>
    public UILobbyShipList uiShipList;

    /// <summary>The grid of all ships above the strip. All screens share it.</summary>
    public UILobbyShipGridList uiShipGridList;

    /// <summary>Chooses a companion for battles and errands.</summary>
    public UILobbyPartySelect partySelect;

    /// <summary>Shows all three squads at once, and the squads that the player has saved.</summary>
    public UILobbyShipSelectFullMode uiShipSelectFullMode;

    /// <summary>The settings of the lists of ships. Each screen adds its own.</summary>
    public readonly Dictionary<UILobbyShipList.LIST_MODE, ShipListMode> ShipLists = [];
}
