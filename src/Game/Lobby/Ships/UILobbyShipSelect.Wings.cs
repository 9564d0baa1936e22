namespace Vimra.Game;

// The squad in the hangar: its leader stands there, and the wings hover behind.
public sealed partial class UILobbyShipSelect
{
    void RefreshShip(int place)
    {
        var ships = LobbyManager.ins.lobbyShips;
        int leader = Squads.LeaderOf(place);
        ships.SetShip(Squads.Ships[leader]);
        // The hall of the side is to be seen also when nobody stands there.
        if (Squads.Ships[leader] == Squads.Empty)
            ships.hangar.SetSide(sideType, Math.Max(1, Sortie.Era));
        ships.TurnOnShipModel(true);
        ships.ShowWings(Squads.Ships[leader + 1], Squads.Ships[leader + 2]);
    }

    static void HideWings() => LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
}
