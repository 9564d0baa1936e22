using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The paints of ships: which ones there are, which one a ship wears, and how it gets another.</summary>
public static class ShipPaints
{
    /// <summary>The paints for a ship, beginning with its original one.</summary>
    public static IEnumerable<SHIP_DECAL_DATA> Of(SHIP_DATA ship) =>
        (PLAY_DATA.ins.dataShipDecal.dicGroup.GetValueOrDefault(ship.ShipGroupId) ?? [])
            .Select(static it => PLAY_DATA.ins.dataShipDecal.dic[it])
            .Where(static it => it.ShipDecal.Length > 0)
            .OrderBy(static it => it.SlotId);

    /// <summary>The paint that one of the player's ships wears.</summary>
    public static SHIP_DECAL_DATA? On(P_ShipData own) =>
        PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(own.Decal));

    /// <summary>Shows a paint on the ship in the hall. Does nothing while the model there is another ship's.</summary>
    public static void Show(SHIP_DATA? ship, SHIP_DECAL_DATA? decal)
    {
        if (
            decal is not null
            && LobbyManager.ins?.lobbyShips.model.OrNull() is { } model
            && model.str_name == ship?.model
        )
            model.SetMaterial(decal.ShipDecal);
    }

    /// <summary>Asks the server to apply another paint, then shows how the stats change.</summary>
    public static RequestInfo? Change(SHIP_DATA ship, SHIP_DECAL_DATA? before, SHIP_DECAL_DATA decal) =>
        NetworkManager.ins.SendChangeDecal(
            ship.id,
            decal.itemId,
            _ =>
            {
                // The player may have left the lobby meanwhile.
                if (LobbyManager.ins?.m_UIStatsUpAlarm.OrNull() is not { } notes)
                    return;
                if (before is not null)
                    notes.ShowBonuses(before.StatCode, before.StatValue, ship.type_side, sign: -1);
                notes.ShowBonuses(decal.StatCode, decal.StatValue, ship.type_side, sign: 1);
            }
        );
}
