namespace Vimra.Game;

// The squad in the hangar: the lead stands there, and its wingmen hover behind it.
public sealed partial class UILobbyShipSelect
{
    /// <summary>
    /// Stands in the hangar while the left wingman is missing, closed if nobody can fly there. <see cref="btnWingRight"/> does so
    /// for the right one.
    /// </summary>
    public ButtonObject btnWingLeft;
    public ButtonObject btnWingRight;

    /// <summary>Chooses the lead of the open squad.</summary>
    public void ClickShipLeader() => choice.Show(Squads.LeaderOf(sel_pos));

    public void ClickWingLeft() => ClickSelect(Squads.LeaderOf(sel_pos) + 1);

    public void ClickWingRight() => ClickSelect(Squads.LeaderOf(sel_pos) + 2);

    /// <summary>Shows the open squad in the hangar.</summary>
    void RefreshShip()
    {
        var ships = LobbyManager.ins.lobbyShips;
        int leader = Squads.LeaderOf(sel_pos);
        ships.SetShip(Squads.Ships[leader]);
        // The hall must be visible even if the place has no ship.
        if (Squads.Ships[leader] == Squads.Empty)
            ships.hangar.SetSide(sideType, Math.Max(1, Sortie.Era));
        ships.TurnOnShipModel(turnOn: true);
        ships.ShowWings(Squads.Ships[leader + 1], Squads.Ships[leader + 2]);
        Offer(btnWingLeft, leader + 1);
        Offer(btnWingRight, leader + 2);

        void Offer(ButtonObject button, int wing)
        {
            button.SetActive(Squads.Ships[leader] != Squads.Empty && Squads.Ships[wing] == Squads.Empty);
            button.Get<ButtonLook>()!.IsClosed = !Squads.IsUsable(wing);
        }
    }

    static void HideWings() => LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
}
