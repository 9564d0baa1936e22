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
        Fly(wingmen[0], places[0], left);
        Fly(wingmen[1], places[1], right);
    }

    readonly Wingman[] wingmen = [new(), new()];

    sealed class Wingman
    {
        /// <summary>The id of the ship, already while it loads; <see cref="Squads.Empty"/> for none.</summary>
        public int Ship = Squads.Empty;
        public Routine Load;

        /// <summary>The ship's model; null while it loads.</summary>
        public ShipModel? Model;
    }

    void Fly(Wingman wingman, Node place, int ship)
    {
        if (wingman.Ship == ship)
        {
            // Asking again keeps the package of a ship that is there already.
            if (wingman.Model.OrNull() is { } there)
                PLAY_DATA.ins.StartRoutine(ResourceManager.Instance.BundleLoadAsyncShipModel(there.str_name));
            return;
        }
        wingman.Ship = ship;
        wingman.Load.Stop();
        World.Destroy(wingman.Model.OrNull()?.Node);
        wingman.Model = null;
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row))
            wingman.Load = PLAY_DATA.ins.StartRoutine(
                ShipsPrefabs.SetShipModel(row.model, ship, it => Take(wingman, place, it), isLanding: false)
            );
    }

    void Take(Wingman wingman, Node place, ShipModel ship)
    {
        if (this == null)
        {
            World.Destroy(ship.Node);
            return;
        }
        wingman.Model = ship;
        ship.Node.SetParent(place, keepPlace: false);
        ship.Node.ResetPose();
        ship.SetLODOne();
        ship.JumpTo("LobbyWingOpen");
    }
}
