using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The wingmen of a squad, who hover behind their lead in the hangar.</summary>
public sealed class SquadWings : Component
{
    /// <summary>The places of the wingmen: first the left one, then the right one.</summary>
    public Node[] places = [];

    /// <summary>
    /// Shows the wingmen. Call it after each change of the lead: the lead's loading would otherwise unload their packages.
    /// </summary>
    /// <param name="left">The ship's id; <see cref="Squads.Empty"/> for none.</param>
    public void Show(int left, int right)
    {
        Fly(0, left);
        Fly(1, right);
    }

    // For each wingman: the id of the ship, already while it loads; its loading; and its model.
    readonly int[] flying = [Squads.Empty, Squads.Empty];
    readonly Routine?[] loads = new Routine?[2];
    readonly ShipModel?[] models = new ShipModel?[2];

    void Fly(int wing, int ship)
    {
        if (flying[wing] == ship)
        {
            // Asking again keeps the package of a ship that is there already.
            if (models[wing].OrNull() is { } there)
                PLAY_DATA.ins.StartRoutine(ResourceManager.Instance.BundleLoadAsyncShipModel(there.str_name));
            return;
        }
        flying[wing] = ship;
        loads[wing]?.Stop();
        World.Destroy(models[wing].OrNull()?.Node);
        models[wing] = null;
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row))
            loads[wing] = PLAY_DATA.ins.StartRoutine(
                ShipsPrefabs.SetShipModel(row.model, ship, it => Take(wing, it), isLanding: false)
            );
    }

    void Take(int wing, ShipModel ship)
    {
        if (this == null)
        {
            World.Destroy(ship.Node);
            return;
        }
        models[wing] = ship;
        ship.Node.SetParent(places[wing], keepPlace: false);
        ship.Node.ResetPose();
        ship.SetLODOne();
        ship.JumpTo("LobbyWingOpen");
    }
}
