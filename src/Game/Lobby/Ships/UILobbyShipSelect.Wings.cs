namespace Vimra.Game;

// The squad in the hangar: the lead stands there, and its wingmen hover behind it.
public sealed partial class UILobbyShipSelect
{
    // Stand in the hangar where a wingman is missing.
    public ButtonObject btnWingLeft;
    public ButtonObject btnWingRight;

    /// <summary>Chooses the lead of the open squad.</summary>
    public void ClickShipLeader() => choice.Show(Squads.LeaderOf(sel_pos));

    public void ClickWingLeft() => choice.Show(Squads.LeaderOf(sel_pos) + 1);

    public void ClickWingRight() => choice.Show(Squads.LeaderOf(sel_pos) + 2);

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
        btnWingLeft.SetActive(IsMissing(leader + 1));
        btnWingRight.SetActive(IsMissing(leader + 2));

        bool IsMissing(int wing) =>
            Squads.Ships[leader] != Squads.Empty && Squads.Ships[wing] == Squads.Empty && Squads.IsUsable(wing);
    }

    static void HideWings() => LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
}
