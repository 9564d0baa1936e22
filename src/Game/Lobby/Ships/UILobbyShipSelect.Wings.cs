namespace Vimra.Game;

// The squad in the hangar: the lead stands there, and its wingmen hover behind it.
public sealed partial class UILobbyShipSelect
{
    void RefreshShip(int place)
    {
        var ships = LobbyManager.ins.lobbyShips;
        int leader = Squads.LeaderOf(place);
        ships.SetShip(Squads.Ships[leader]);
        // The hall must be visible even if the place has no ship.
        if (Squads.Ships[leader] == Squads.Empty)
            ships.hangar.SetSide(sideType, Math.Max(1, Sortie.Era));
        ships.TurnOnShipModel(true);
        ships.ShowWings(Squads.Ships[leader + 1], Squads.Ships[leader + 2]);
    }

    static void HideWings() => LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
}
