namespace Vimra.Game;

// The presentation of a ship that has been built here or has a new grade. The hangar shows its new state already.
public sealed partial class UILobbyShipsInfo
{
    /// <summary>Presents a new grade, then calls done.</summary>
    /// <param name="before">The ship's values before the new grade.</param>
    public static void ShowGrade(P_ShipData ship, ShipAPValue? before, Action done) =>
        // The player may have left the lobby meanwhile.
        LobbyManager.ins?.uiLobbyShipRankUp.Show(ship, before, done);

    /// <summary>Presents a ship that has just been built, then shows it in the hangar, on none of the pages.</summary>
    void ShowBuilt(P_ShipData ship)
    {
        LobbyManager.ins.uiShipGridList.Hide();
        var reward = new P_RewardedData { Type = RewardType.Ship, RecordID = ship.RecordID };
        NetworkManager.ins.ShowShips(
            [reward],
            () =>
            {
                if (!IsOpen)
                    return;
                if (m_Mode != ShipsCenterViewMode.Info)
                    ShowShipInfo();
                // The ship has just been presented, so it gets no scene here.
                m_ShipSelect = Utility.ToId(ship.RecordID);
                SetShip();
                Choose(m_ShipSelect);
            }
        );
    }
}
