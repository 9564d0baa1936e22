namespace Vimra.Game;

/// <summary>What follows when a ship is won here, or rises in grade. The hangar shows it in its new state already.</summary>
public sealed partial class UILobbyShipsInfo
{
    /// <summary>Presents a new grade, and lets the page go on.</summary>
    /// <param name="before">What the ship was worth.</param>
    public static void ShowGrade(P_ShipData ship, ShipAPValue? before, Action done) =>
        // The player may have left the lobby meanwhile.
        LobbyManager.ins?.uiLobbyShipRankUp.Show(ship, before, done);

    /// <summary>Presents a ship that has just been built, and puts it into the hall.</summary>
    void ShowBuilt(P_ShipData ship)
    {
        var reward = new P_RewardedData { Type = RewardType.Ship, RecordID = ship.RecordID };
        NetworkManager.ins.ShowShips(
            [reward],
            () =>
            {
                if (this != null && IsOpen)
                    Choose(Utility.ToId(ship.RecordID));
            }
        );
    }
}
